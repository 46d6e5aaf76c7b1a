/*
 * Shows what teaching or raising a skill costs and brings, and sends the request for it. The
 * heroine and the skill aren't stored here but looked up through UIValue each time, so both values
 * must be set before Renewal. Renewal draws one of two layouts, for skills that grow and for those
 * that are learnt once. OnClick_UpgradeBtn tests everything again before it sends, and a
 * successful reply renews the lobby screens, plays the effect on the slot named through
 * SetSkillSlot and closes the popup.
 */
#include "game/ui/character/UISkillPassvieLeveUpPopup.h"

#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UISkillLevelUpListSlot.h"
#include "game/ui/character/UISkillSeleteListSlot.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UISkillPassvieLeveUpPopup)

using Param = UIValue::EParamType;

// Without a stored value the lookup runs with 0, and the one for the skill with -1. Renewal and
// OnClick_UpgradeBtn both test the results for null.
static std::shared_ptr<CharData> Heroine() {
  return GameInfo::Instance().GetCharData(UIValue::Instance().GetValueOr<std::int64_t>(Param::CharSelUID, 0));
}
static const SkillRow* Skill() {
  return Tables::Game().FindCharacterSkillPassive(UIValue::Instance().GetValueOr(Param::CharSkillPassiveID, -1));
}

// Each overload clears the other's reference, so the effect can't also play on a slot left over
// from an earlier opening.
void UISkillPassvieLeveUpPopup::SetSkillSlot(UISkillLevelUpListSlot* slot) {
  _sendskillslot = slot;
  _sendskillseleteslot = {};
}
void UISkillPassvieLeveUpPopup::SetSkillSlot(UISkillSeleteListSlot* slot) {
  _sendskillslot = {};
  _sendskillseleteslot = slot;
}

void UISkillPassvieLeveUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const auto character = Heroine();
  const SkillRow* row = Skill();
  if (!character || !row) return;
  // This relies on the order of the enum: all types up to UPGRADE_ULTIMATE count as growing. A new
  // type has to be put on the right side of it.
  const bool grows = row->Type <= +eCHARSKILLPASSIVETYPE::UPGRADE_ULTIMATE;
  // For a skill that doesn't grow nothing is looked up, so the level stays 0 and ShowCost shows
  // the price of the first step.
  const PassiveData* learnt = grows ? LearntSkill(*character, row->ID) : nullptr;
  const int level = learnt ? learnt->SkillLevel : 0;
  kUpgrade->SwitchOn(grows);
  kSelect->SwitchOn(!grows);
  // Both layouts get the icon and the name, whichever of them is visible.
  kSkillSpr->sprite = kSelectSkillIconSpr->sprite = row->Icon;
  FLocalizeString::SetLabel(kNameLabel, row->Name);
  FLocalizeString::SetLabel(kSelectNameLabel, row->Name);
  if (grows) ShowGrowth(*row, level);
  ShowCost(*character, *row, level);
}

// ---- What it does, and will do

static std::string LevelText(int level, int most) {
  return Text(level < most ? +eTEXTID::LEVEL_TXT_NOW_LV : +eTEXTID::LEVEL_TXT_NOW_LV_MAX, {level});
}

static std::string EffectText(const SkillRow& row, int level) {
  // Value1 is the effect at level 1, and each further level adds IncValue1. With 50 and 10, level
  // 3 gives 50 + 10 * 2 = 70, which the next line turns from thousandths into 7 percent. Level 0,
  // not learnt yet, gives 0.
  const float effect = level > 0 ? row.Value1 + row.IncValue1 * static_cast<float>(level - 1) : 0;
  const float percent = effect / 1'000 * 100;
  const std::string value = Text(+eTEXTID::GREEN_TEXT_COLOR, {Text(+eTEXTID::PERCENT_ONE_POINT_TEXT, {percent})});
  return Text(row.Desc, {value});
}

void UISkillPassvieLeveUpPopup::ShowGrowth(const SkillRow& row, int level) {
  FLocalizeString::SetLabel(kBefore_LevelLabel, LevelText(level, row.MaxLevel));
  FLocalizeString::SetLabel(kNext_LevelLabel, LevelText(level + 1, row.MaxLevel));
  FLocalizeString::SetLabel(kBefore_DecsLabel, EffectText(row, level));
  // The level is capped here, so at the top the text describes the highest level and not one
  // beyond it.
  FLocalizeString::SetLabel(kNext_DecsLabel, EffectText(row, std::min(level + 1, row.MaxLevel)));
}

void UISkillPassvieLeveUpPopup::ShowCost(const CharData& character, const SkillRow& row, int level) {
  constexpr int kFromLevel = 1365;
  const GameTable::ItemReqList::Param* cost = CostAt(row.ItemReqListID, level);
  // With a LimitLevel of 30, a heroine of level 29 sees the disabled sign and one of level 30 the
  // button. A lack of gold or points doesn't hide the button; it changes the text style of the
  // price and is refused at the tap.
  const bool tooEarly = cost && character.Level < cost->LimitLevel;
  kPoint->SwitchOn(cost);
  kGold->SwitchOn(cost);
  kUpgradeBtn.Show(cost && !tooEarly);
  kDisableSpr.Show(tooEarly);
  // Without a cost row the prices, the button and the disabled sign are all off by now, and the
  // lines below need the row.
  if (!cost) return;
  const auto price = [](bool enough) { return +(enough ? eTEXTID::GOODSTEXT_W : eTEXTID::GOODSTEXT_R); };
  const bool rich = GameInfo::Instance().UserData().IsGoods(eGOODSTYPE::GOLD, cost->Gold);
  FLocalizeString::SetLabel(kGoldLabel, price(rich), {cost->Gold});
  // Having exactly the price is enough: 3 points pay for a step that costs 3.
  FLocalizeString::SetLabel(kPointLabel, price(character.PassviePoint >= cost->GoodsValue), {cost->GoodsValue});
  if (tooEarly) FLocalizeString::SetLabel(kDisableLabel, kFromLevel, {cost->LimitLevel});
}

// ---- The step

void UISkillPassvieLeveUpPopup::OnClick_UpgradeBtn() {
  constexpr int kTooEarly = 3008;
  const auto character = Heroine();
  const SkillRow* row = Skill();
  if (!character || !row || bClose()) return;
  // Looked up afresh, as the heroine may have changed since the popup was drawn. A skill not
  // learnt yet has no entry and pays the cost for level 0.
  const PassiveData* learnt = LearntSkill(*character, row->ID);
  if (learnt && learnt->SkillLevel >= row->MaxLevel) return Toast(Refusal::kTopGrade);
  const GameTable::ItemReqList::Param* cost = CostAt(row->ItemReqListID, learnt ? learnt->SkillLevel : 0);
  if (!cost) return;
  // The tests run from level to points to gold, and each one returns, so one tap gives one reason
  // at most from here.
  if (character->Level < cost->LimitLevel) return Toast(kTooEarly);
  if (character->PassviePoint < cost->GoodsValue) return Toast(Refusal::kTooFewPoints);
  if (!GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, cost->Gold)) return;
  GameInfo::Instance().Send_ReqLvUpSkill(character->CUID, row->ID,
                                         Bound(this, &UISkillPassvieLeveUpPopup::OnNetCharSkillPassiveOpen));
}

void UISkillPassvieLeveUpPopup::OnNetCharSkillPassiveOpen(int result, const PktMsgType*) {
  // After a failure the popup stays open and the slots stay remembered, so a second try can still
  // play the effect.
  if (result != 0) return;
  // The references are taken out and cleared before the screens are renewed. The effects start
  // after the renewal, because UISkillSeleteListSlot switches its effect off when it is enabled.
  const auto raised = std::exchange(_sendskillslot, {});
  const auto taught = std::exchange(_sendskillseleteslot, {});
  RenewLobby({"TopPanel", "GoodsPopup", "CharInfoPanel", "CharSkillSeletePopup"});
  if (raised) raised->ShowEffect();
  if (taught) taught->ShowEffect();
  if (GameSupport::IsTutorial()) GameSupport::TutorialNext();
  OnClickClose();
}
