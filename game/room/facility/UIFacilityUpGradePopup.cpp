/*
 * Shows what the next level of a building gives and costs, and asks the server for it.
 * InitComponent finds the building, Renewal fills in the comparison and notes whether the
 * materials suffice, and the button checks level, materials and gold before it sends. The reply
 * hands over to the building's room in the lobby, which plays either the first activation or an
 * upgrade. Closing without an upgrade brings back the panels that belong to the current screen.
 */
#include "game/data/AccountEnums.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Rooms.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/Requirements.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyFacility.h"
#include "game/ui/lobby/LobbyScreens.h"

using Key = UIValue::EParamType;

// The next level of a building, and what it costs. To build it is its first.
class UIFacilityUpGradePopup : public FComponent {
  CLASS(UIFacilityUpGradePopup, FComponent)
 public:
  Part<TextLabel> kNameLabel, kLevelLabel;
  Part<TextLabel> kText00Label, kNow00Label, kNext00Label, kDiff00Label;  // the level
  Part<TextLabel> kText01Label, kNow01Label, kNext01Label, kDiff01Label;  // its effect
  Part<UIGoodsUnit> kGoodsUnit;
  std::vector<Part<UIItemListSlot>> kMatList;

  void OnClick_SeleteBtn();
  void OnClick_CloseBtn() { OnClickClose(); }
  void FacilityTutorialFlag();

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;

 private:
  // The present level picks the row, so at level 3 this is the price of reaching 4. It can be
  // null, which both callers check; facilitydata and its table row must be there already.
  const GameTable::ItemReqList::Param* Cost() const {
    return CostAt(facilitydata->TableData->LevelUpItemReq, facilitydata->Level);
  }
  void OnNetFacilityLevelUp(int result, const PktMsgType* reply);

  std::shared_ptr<FacilityData> facilitydata;  // the building
  // Written by Renewal and trusted by the button, so Renewal has to run again after the stock of
  // materials changes.
  bool bmat = false;                           // its materials are there
};
DESCRIBE(UIFacilityUpGradePopup, kNameLabel, kLevelLabel, kText00Label, kNow00Label, kNext00Label, kDiff00Label,
         kText01Label, kNow01Label, kNext01Label, kDiff01Label, kGoodsUnit, kMatList)
OPERATIONS(UIFacilityUpGradePopup, OnClick_SeleteBtn, OnClick_CloseBtn, FacilityTutorialFlag)
REGISTER_CLASS(UIFacilityUpGradePopup)

// The id may be that of one of its places.
void UIFacilityUpGradePopup::InitComponent() {
  // Without an id the building of the last opening is kept.
  if (!UIValue::Instance().ContainsKey(Key::FacilityID)) return;
  GameInfo& info = GameInfo::Instance();
  const auto asked = info.GetFacilityData(UIValue::Instance().GetValueOr(Key::FacilityID, 0));
  // The way always leads through ParentsID, even when the id is that of the building, so a
  // building's own row has to name itself there.
  facilitydata = asked && asked->TableData ? info.GetFacilityData(asked->TableData->ParentsID) : nullptr;
}

void UIFacilityUpGradePopup::Renewal(bool bChildren) {
  constexpr int kLevelOfMost = 212, kLevel = 1099;
  constexpr const char* kNumber = "{0:N0}";
  Base::Renewal(bChildren);
  if (!facilitydata || !facilitydata->TableData) return;
  const FacilityData& building = *facilitydata;
  FLocalizeString::SetLabel(kNameLabel, building.TableData->Name);
  FLocalizeString::SetLabel(kLevelLabel, kLevelOfMost, {building.Level, building.TableData->MaxLevel});

  FLocalizeString::SetLabel(kText00Label, kLevel);
  FLocalizeString::SetLabel(kNow00Label, kNumber, {building.Level});
  FLocalizeString::SetLabel(kNext00Label, kNumber, {building.Level + 1});
  FLocalizeString::SetLabel(kDiff00Label, kNumber, {1});
  // Both values are worked out from the level, not stored. If level 2 gives 10 and level 3 gives
  // 15, the row reads 10, 15 and a difference of 5.
  const int now = building.GetEffectValue(building.Level), next = building.GetEffectValue(building.Level + 1);
  FLocalizeString::SetLabel(kText01Label, building.TableData->EffectDesc);
  FLocalizeString::SetLabel(kNow01Label, kNumber, {now});
  FLocalizeString::SetLabel(kNext01Label, kNumber, {next});
  FLocalizeString::SetLabel(kDiff01Label, kNumber, {next - now});

  // The result covers the materials only; gold is checked when the button is pressed.
  if (const GameTable::ItemReqList::Param* cost = Cost()) bmat = ShowRequirements(cost, kMatList, kGoodsUnit);
}

// The checks run from the final to the curable: top level, then materials, then gold. A press
// while the popup closes is ignored, and so is one for a level that has no cost row.
void UIFacilityUpGradePopup::OnClick_SeleteBtn() {
  if (bClose() || !facilitydata) return;
  if (facilitydata->Level >= facilitydata->TableData->MaxLevel) return Toast(Refusal::kTopGrade);
  const GameTable::ItemReqList::Param* cost = Cost();
  if (!cost) return;
  if (!bmat) return Toast(Refusal::kNoMaterials);
  if (!GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, cost->Gold)) return;
  GameInfo::Instance().Send_ReqFacilityUpgrade(facilitydata->TableID,
                                               Bound(this, &UIFacilityUpGradePopup::OnNetFacilityLevelUp));
}

// The room shows the new level to itself, and brings the panels back.
void UIFacilityUpGradePopup::OnNetFacilityLevelUp(int result, const PktMsgType* reply) {
  // The delay before the lesson, so that the room's activation is seen first.
  constexpr float kUntilLesson = 2;
  // After a failure the popup stays open and nothing has changed, so the player can try again.
  if (result != 0) return;
  for (const char* panel : {"TopPanel", "FacilityPanel", "FacilityItemPanel"}) _manager->HideUI(panel, false);
  LobbyFacility* room = Lobby::Instance().GetLobbyFacility(facilitydata->TableData->ParentsID);
  // With no room to play the scene, this class's own OnClickClose runs and puts the panels hidden
  // above back.
  if (!room) return OnClickClose();
  // The level is read after the reply and counts as the new one: 1 means the building has just
  // been built, anything higher that it was improved.
  if (facilitydata->Level == 1) {
    room->FacilityActivation(facilitydata, dynamic_cast<const PktInfoFacilityUpgrade*>(reply));
    // A call still waiting is dropped first, so that the lesson is not shown twice.
    DropCalls("FacilityTutorialFlag");
    Later("FacilityTutorialFlag", kUntilLesson, &UIFacilityUpGradePopup::FacilityTutorialFlag);
  } else {
    room->SetFacilityUpGrade(facilitydata);
  }
  // The base version is called on purpose: the override would show the panels at once, over the
  // room's scene.
  Base::OnClickClose();
}

// The lessons bear the same names as the effect types, so "FAC_CHAR_SP" finds
// eTutorialFlag::FAC_CHAR_SP. A type without a namesake in this list shows no lesson.
void UIFacilityUpGradePopup::FacilityTutorialFlag() {
  const std::string& type = facilitydata->TableData->EffectType;
  for (eTutorialFlag lesson : {eTutorialFlag::FAC_CHAR_EXP, eTutorialFlag::FAC_CHAR_SP, eTutorialFlag::FAC_ITEM_COMBINE,
                               eTutorialFlag::FAC_WEAPON_EXP})
    if (type == NameOf(lesson)) GameSupport::ShowTutorialFlag(lesson);
}

// TopPanel returns in either case, but of the two facility panels only the one whose screen is
// open. Outside the lobby, where there is no LobbyUIManager, the popup just closes.
void UIFacilityUpGradePopup::OnClickClose() {
  using PanelType = LobbyUIManager::ePANELTYPE;
  if (const LobbyUIManager* screens = LobbyUIManager::Instance()) {
    _manager->ShowUI("TopPanel", true);
    if (screens->PanelType() == PanelType::FACILITY) _manager->ShowUI("FacilityPanel", true);
    if (screens->PanelType() == PanelType::FACILITYITEM) _manager->ShowUI("FacilityItemPanel", true);
  }
  Base::OnClickClose();
}
