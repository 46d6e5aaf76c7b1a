/*
 * Shows one heroine of another player with her rank, skills, cards, weapons and gems.
 * InitComponent lets FindBuild turn the parameters in UIValue into one TeamCharData, whichever
 * mode it comes from, and poses her in the shared character view; Renewal then draws everything
 * from _build. Tapping a gem goes through SeleteGem, which redraws only the tooltip. Without a
 * usable build nothing is drawn and the popup closes itself. OnDisabled gives the shared view back
 * as it was found.
 */
#include <array>

#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/data/TeamData.h"
#include "game/data/TimeAttackData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/CardSkillView.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UISkillListSlot.h"
#include "game/ui/character/WeaponViews.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UIGemOptUnit.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/UIUserCharListSlot.h"

using Param = UIValue::EParamType;

// Another player's heroine, with all that she carries: of a ranking, or of the opponent in the arena. UIValue names
// her.
class UIUserCharDetailPopup : public FComponent {
  CLASS(UIUserCharDetailPopup, FComponent)
 public:
  Part<TextLabel> kNameLabel, kLevelLabel;
  Part<AtlasSprite> kGradeSpr;
  Part<SceneObject> kRank;
  Part<AtlasSprite> kRankFirstSpr, kRankSpr;  // of the first, and of all others
  Part<TextLabel> kRankLabel;
  std::vector<Part<UISkillListSlot>> kSkillListSlots;

  std::vector<Part<UIItemListSlot>> kCardSlots;
  Part<SceneObject> kMainSkill;  // of the card in the first place
  Part<TextLabel> kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDescLabel;

  Part<SceneObject> kWeapon;
  Part<UIItemListSlot> kWeaponSlot, kSubWeaponSlot;
  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel;
  Part<AtlasSprite> kSPIconSpr;
  Part<TextLabel> kSPLabel;
  std::vector<Part<TextureView>> kGemTexList, kSubGemTexList;
  std::vector<Part<PushButton>> kGemChangeBtnList, kSubGemChangeBtnList;
  std::vector<Part<AtlasSprite>> kGemSlotLockList, kSubGemSlotLockList;

  Part<SceneObject> kGemToolTip;
  Part<TextLabel> kGemNameLabel;
  Part<UIStatusUnit> kGemMainStatusUnit, kGemSubStatusUnit;
  std::vector<Part<UIGemOptUnit>> kGemOptUnitList;

  void OnClick_GemChangeBtn(int index) { SeleteGem(index, -1); }
  void OnClick_SubGemChangeBtn(int index) { SeleteGem(-1, index); }
  void OnClick_HideToolTip() { SeleteGem(-1, -1); }
  void OnClick_BackBtn() { OnClickClose(); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnDisabled() override;

 private:
  std::shared_ptr<TeamCharData> FindBuild();
  void ShowRank();
  void ShowCards();
  void ShowWeapons();
  void SeleteGem(int gem, int subGem);
  std::shared_ptr<GemData> SeletedGem() const;
  void ShowToolTip();

  // Null, or a build whose CharData and TableData are both set; InitComponent sees to that, and
  // the drawing methods rely on it.
  std::shared_ptr<TeamCharData> _build;
  int _rank = 0;  // 0: none is told
  bool _hidesGems = false;
  int _seletegemindex = -1, _selectSubGemIndex = -1;  // whose values are told; one of them at most
  // True only if this popup switched the character view on, and so has to switch it off.
  bool _viewWasOff = false;
};
DESCRIBE(UIUserCharDetailPopup, kNameLabel, kLevelLabel, kGradeSpr, kRank, kRankFirstSpr, kRankSpr, kRankLabel,
         kSkillListSlots, kCardSlots, kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel,
         kMainSkillDescLabel, kWeapon, kWeaponSlot, kSubWeaponSlot, kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel,
         kSPIconSpr, kSPLabel, kGemTexList, kSubGemTexList, kGemChangeBtnList, kSubGemChangeBtnList, kGemSlotLockList,
         kSubGemSlotLockList, kGemToolTip, kGemNameLabel, kGemMainStatusUnit, kGemSubStatusUnit, kGemOptUnitList)
OPERATIONS(UIUserCharDetailPopup, OnClick_GemChangeBtn, OnClick_SubGemChangeBtn, OnClick_HideToolTip, OnClick_BackBtn)
REGISTER_CLASS(UIUserCharDetailPopup)

// ---- Whom it shows

// The record that the screen before it has asked for.
std::shared_ptr<TeamCharData> UIUserCharDetailPopup::FindBuild() {
  UIValue& values = UIValue::Instance();
  GameInfo& info = GameInfo::Instance();
  const auto type = values.GetValueOr(Param::RankUserType, eRankUserType::NONE);
  // The gems of an arena opponent stay hidden unless it is a match between friends. Only the
  // presence of IsFriendPVP counts here, not its value.
  _hidesGems = type == eRankUserType::ARENA_ENEMY && !values.ContainsKey(Param::IsFriendPVP);
  // Cleared first, so that no rank of an earlier heroine remains when no record is found.
  _rank = 0;
  if (type == eRankUserType::TIMEATTACK) {
    const auto record = info.GetTimeAttackRankUserData(values.GetValueOr(Param::TimeAttackRankStageID, 0),
                                                       values.GetValueOr<std::int64_t>(Param::TimeAttackRankUUID, 0));
    if (!record) return nullptr;
    _rank = record->Rank;
    // A time attack record keeps its parts side by side, so they are gathered into the shape the
    // arena teams already have. The order must follow the fields of TeamCharData, as nothing names
    // them here.
    return std::make_shared<TeamCharData>(TeamCharData{record->CharData,
                                                       record->WeaponData,
                                                       record->SubWeaponData,
                                                       record->CardList,
                                                       record->MainGemList,
                                                       record->SubGemList,
                                                       {}});
  }
  if (type != eRankUserType::ARENA && type != eRankUserType::ARENA_ENEMY) return nullptr;
  const TeamData& team = type == eRankUserType::ARENA ? info.ArenaRankerDetialData() : info.MatchTeam();
  // A missing slot gives -1, which as an unsigned number is larger than any team, so the one
  // comparison below turns away both a missing place and one past the end.
  const auto place = static_cast<std::size_t>(values.GetValueOr(Param::ArenaTeamCharSlot, -1));
  _rank = team.Rank;
  // The place itself may also hold null; InitComponent treats that like no record at all.
  return place < team.charlist.size() ? team.charlist[place] : nullptr;
}

void UIUserCharDetailPopup::InitComponent() {
  _build = FindBuild();
  // A selection belongs to the heroine shown before, so the tooltip starts closed for the new one.
  _seletegemindex = _selectSubGemIndex = -1;
  // Renewal reads CharData and its table row without asking, so a build lacking either is dropped
  // here.
  if (_build && (!_build->CharData || !_build->CharData->TableData)) _build = nullptr;
  // The close is handed to Later instead of being called in the middle of the popup's own set-up.
  // Until it comes, Renewal finds no build and returns.
  if (!_build) return Later("OnClickClose", 0, &UIUserCharDetailPopup::OnClickClose);

  const CharData& character = *_build->CharData;
  RenderTargetChar& view = RenderTargetChar::Instance();
  // Has to be read before the next line switches the view on, or it would never be true.
  _viewWasOff = !view.object().ownSwitch();
  view.object().SwitchOn(true);
  view.InitRenderTargetChar(character.TableID, character.CUID, _build->CharData, true, eCharacterType::Character);
  // The costume is put on after the model has been set up, with the colour and state the other
  // player chose.
  view.SetCostumeBody(character.EquipCostumeID, character.CostumeColor, character.CostumeStateFlag);
}

void UIUserCharDetailPopup::OnDisabled() {
  // The exchange clears the flag, so being disabled twice switches the view off only once.
  // HasInstance is asked because the view may already be gone, for example when the scene is left.
  if (std::exchange(_viewWasOff, false) && RenderTargetChar::HasInstance())
    RenderTargetChar::Instance().object().SwitchOn(false);
  Base::OnDisabled();
}

// ---- What it shows

void UIUserCharDetailPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_build) return;
  const CharData& character = *_build->CharData;
  FLocalizeString::SetLabel(kNameLabel, character.TableData->Name);
  FLocalizeString::SetLabel(kLevelLabel,
                            GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, character.Level,
                                                      GameSupport::GetCharMaxLevel(character.Grade), false, false));
  ShowCharGrade(kGradeSpr, character.Grade);
  // The index serves both as the slot's place and as the number of the equipped skill. The cards
  // go along with the character, as each slot is given both.
  for (int i = 0; i < static_cast<int>(kSkillListSlots.size()); ++i)
    kSkillListSlots[i]->UpdateSlot(UISkillListSlot::ePOS::RANKING, i, EquippedSkill(character, i), _build->CharData,
                                   _build->CardList, false);
  ShowRank();
  ShowCards();
  ShowWeapons();
  ShowToolTip();
}

void UIUserCharDetailPopup::ShowRank() {
  // Rank 0 means that none is known and hides the whole block. Otherwise exactly one of the two
  // sprites shows: rank 1 has its own, rank 2 and below share the other.
  kRank->SwitchOn(_rank >= 1);
  kRankFirstSpr.Show(_rank == 1);
  kRankSpr.Show(_rank != 1);
  FLocalizeString::SetLabel(kRankLabel, Phrase::kPlace, {FLocalizeString::Filled("{0:N0}", {_rank})});
}

void UIUserCharDetailPopup::ShowCards() {
  for (std::size_t i = 0; i < kCardSlots.size(); ++i) {
    const auto card = _build->GetCardData(static_cast<int>(i));
    // Slots without a card are hidden, not skipped, since they may still show a card of the
    // heroine before.
    kCardSlots[i].Show(card != nullptr);
    if (!card) continue;
    kCardSlots[i]->UpdateSlot(UIItemListSlot::ePosType::Info, -1, card);
    kCardSlots[i]->SetSortLabel(*card, UIItemPanel::eSortType::SkillLevel);
  }
  // The main skill is that of the card in place 0, even if other places are filled; with that
  // place empty, null is passed on.
  CardSkillView{kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDescLabel}.Show(
      _build->GetCardData(0).get());
}

void UIUserCharDetailPopup::ShowWeapons() {
  // Draws one weapon with its sockets, and serves the main and the second weapon alike.
  const auto show = [this](const Part<UIItemListSlot>& slot, const std::shared_ptr<WeaponData>& weapon,
                           const RecordList<GemData>& gems, const GemSockets& sockets) {
    slot.Show(weapon != nullptr);
    // Comes before the check for a missing weapon, so that the sockets are redrawn even then and
    // keep no gems of an earlier heroine. Hidden gems are passed as no weapon and an empty list,
    // just as if there were none.
    sockets.Show(_hidesGems || gems.empty() ? nullptr : weapon.get(), _hidesGems ? RecordList<GemData>() : gems);
    if (!weapon) return;
    slot->UpdateSlot(UIItemListSlot::ePosType::Info, -1, weapon);
    slot->SetSortLabel(*weapon, UIItemPanel::eSortType::SkillLevel);
  };
  show(kWeaponSlot, _build->MainWeaponData, _build->MainGemList, {kGemTexList, kGemChangeBtnList, kGemSlotLockList});
  show(kSubWeaponSlot, _build->SubWeaponData, _build->SubGemList,
       {kSubGemTexList, kSubGemChangeBtnList, kSubGemSlotLockList});
  // Follows the main weapon alone: the skill told below is its skill, and a second weapon doesn't
  // bring the block up.
  kWeapon->SwitchOn(_build->MainWeaponData != nullptr);
  WeaponSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel, kSPIconSpr, kSPLabel}.Show(
      _build->MainWeaponData.get());
}

// ---- A gem's values

std::shared_ptr<GemData> UIUserCharDetailPopup::SeletedGem() const {
  // Finds the gem for whichever index is set, the main weapon's first. Gives null for no
  // selection, for a place past the end of the list, for an empty place and for a gem without its
  // table row, so callers may read TableData freely.
  if (!_build || (_seletegemindex < 0 && _selectSubGemIndex < 0)) return nullptr;
  const bool main = _seletegemindex >= 0;
  const RecordList<GemData>& gems = main ? _build->MainGemList : _build->SubGemList;
  const auto place = static_cast<std::size_t>(main ? _seletegemindex : _selectSubGemIndex);
  const auto gem = place < gems.size() ? gems[place] : nullptr;
  return gem && gem->TableData ? gem : nullptr;
}

void UIUserCharDetailPopup::SeleteGem(int gem, int subGem) {
  // The new choice is tried first and taken back if there is no gem. With gem 1 open, a tap on
  // empty place 3 sets 3, finds nothing and returns to 1. Passing -1 twice is no such miss: it
  // clears the choice and closes the tooltip.
  const int before = std::exchange(_seletegemindex, gem), subBefore = std::exchange(_selectSubGemIndex, subGem);
  if (!SeletedGem() && (gem >= 0 || subGem >= 0)) {  // an empty place
    _seletegemindex = before;
    _selectSubGemIndex = subBefore;
  }
  ShowToolTip();
}

// Called from Renewal as well as from a tap, so it must also be able to close the tooltip when
// nothing is selected.
void UIUserCharDetailPopup::ShowToolTip() {
  const auto gem = SeletedGem();
  kGemToolTip->SwitchOn(gem != nullptr);
  if (!gem) return;
  FLocalizeString::SetLabel(kGemNameLabel, gem->TableData->Name);
  ShowGemStats(kGemMainStatusUnit, kGemSubStatusUnit, *gem);
  ShowOptions(kGemOptUnitList, gem);
}
