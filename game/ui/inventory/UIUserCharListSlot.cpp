#include "game/ui/inventory/UIUserCharListSlot.h"

#include "engine/base/Log.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/TimeAttackData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"

REGISTER_CLASS(UIUserCharListSlot)

void UIUserCharListSlot::ShowValues(bool shown) {
  kGradeSpr.Show(shown);
  kLevelLabel.Show(shown);
}

void UIUserCharListSlot::ShowIcon(const CharData& chardata, int costume) {
  kIconTex->texture =
      LoadIcon("Char/MainSlot/MainSlot_" + chardata.TableData->Icon + "_" + std::to_string(costume) + ".png");
}

void UIUserCharListSlot::UpdateSlot(const std::shared_ptr<CharData>& chardata) {
  if (chardata && !chardata->TableData) return;
  _chardata = chardata;
  kBG->SwitchOn(true);
  kMyBG->SwitchOn(false);
  ShowValues(chardata != nullptr);
  kIconTex->texture = nullptr;
  if (!chardata) return;
  FLocalizeString::SetLabel(kLevelLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {chardata->Level});
  kGradeSpr->sprite = FLocalizeString::Filled("grade_{0:D2}", {chardata->Grade});
  ShowIcon(*chardata, chardata->EquipCostumeID);
}

void UIUserCharListSlot::UpdateSlot(const TimeAttackClearData& record) {
  const auto chardata = GameInfo::Instance().GetCharData(record.CharCUID);
  if (!chardata || !chardata->TableData) return;
  _chardata = chardata;
  kBG->SwitchOn(false);
  kMyBG->SwitchOn(true);
  ShowValues(false);
  ShowIcon(*chardata, chardata->TableData->InitCostume);
}

// ---- Teams of the arena

void UIUserCharListSlot::UpdateArenaTeamSlot(int, const std::shared_ptr<CharData>&, bool, bool) {
  NOT_BUILT;
}

void UIUserCharListSlot::UpdateArenaEnemyDetial(int, const std::shared_ptr<CharData>&) {
  NOT_BUILT;
}

void UIUserCharListSlot::SetSynastry(std::int64_t, const TeamCharData*) {
  NOT_BUILT;
}

void UIUserCharListSlot::OnClick_Slot() {
  NOT_BUILT;
}

void UIUserCharListSlot::OnBtnShowFriendCharDetail() {
  NOT_BUILT;
}
