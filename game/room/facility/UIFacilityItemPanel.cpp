/*
 * Shows a building with several places to work, and lets the player run each place by itself. The
 * panel gathers the facilities that share one ParentsID and hands one to each unit by its TableID;
 * the first stands for the building's name, level and lock. A unit passes its widgets to
 * FacilityWork, which draws the work and sends most requests, and the answers come back to the
 * unit's OnNet methods. Those renew the panel through the lobby, so the units are filled again
 * from the account's data. An upgrade concerns the whole building and has to wait until no place
 * is at work.
 */
#include <algorithm>

#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/room/facility/FacilityWork.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Markers.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"

using Key = UIValue::EParamType;

// The effect type that decides what Selete means: the uid of a weapon in a forge, the id of a
// recipe in any other building of this kind.
static constexpr const char* kForgesWeapons = "FAC_WEAPON_EXP";

// One of the places to work in a building; the building's level opens them one by one.
class UIFacilityItemUnit : public FUnit {
  CLASS(UIFacilityItemUnit, FUnit)
 public:
  Part<SceneObject> kInfo, kLock;
  Part<AtlasSprite> kLockSpr;
  Part<TextLabel> kLockLevelLabel, kTitleLabel, kDescLabel;
  Part<UIGaugeUnit> kTimeGaugeUnit;
  Part<UIItemListSlot> kItemListSlot;  // the weapon, or what is made
  Part<TextureView> kIconTex;          // the supporter that helps
  Part<AtlasSprite> kIconBgSpr;
  Part<PushButton> kConfirmBtn, kStartBtn, kChangeBtn, kSpeedBtn, kStopBtn;
  Part<TextLabel> kConfirmBtnLabel;

  void UpdateSlot(int tableid);

  void OnClick_ConfirmBtn();
  void OnClick_ItemChanegeBtn();
  void OnClick_SuppoterChanegeBtn();
  void OnClick_SpeedBtn();

  void OnFrame() override;

 private:
  bool IsOpen() const;
  FacilityWork::Widgets Work() const;
  void ShowTarget();
  bool AnyWeaponIsFree() const;
  void OnNetFacilityUse(int result, const PktMsgType* reply);
  void OnNetFacilityCancel(int result, const PktMsgType* reply);
  void OnNetFacilityComplete(int result, const PktMsgType* reply);

  // Null until UpdateSlot finds a place with a table row. The handlers go through IsOpen, which
  // tests for that.
  std::shared_ptr<FacilityData> facilitydata;
};
DESCRIBE(UIFacilityItemUnit, kInfo, kLock, kLockSpr, kLockLevelLabel, kTitleLabel, kDescLabel, kTimeGaugeUnit,
         kItemListSlot, kIconTex, kIconBgSpr, kConfirmBtn, kStartBtn, kChangeBtn, kSpeedBtn, kStopBtn, kConfirmBtnLabel)
OPERATIONS(UIFacilityItemUnit, OnClick_ConfirmBtn, OnClick_ItemChanegeBtn, OnClick_SuppoterChanegeBtn, OnClick_SpeedBtn)
REGISTER_CLASS(UIFacilityItemUnit)

// A building with several places to work, where weapons are forged or things are made.
class UIFacilityItemPanel : public FComponent {
  CLASS(UIFacilityItemPanel, FComponent)
 public:
  Part<TextLabel> kLevelLabel, kNameLabel, kDescLabel, kInfoEffectTitleLabel, kInfoEffectDescLabel;
  Part<SceneObject> kInfo, kLock;
  Part<AtlasSprite> kLockSpr;
  Part<TextLabel> kLockLevelLabel;
  Part<PushButton> kActiveBtn, kUpgradeBtn;
  Part<SceneObject> kLevelUpEff;
  std::vector<Part<UIFacilityItemUnit>> kFacilityItemUnitList;
  std::vector<Part<FIndex>> kFacilityBtns;

  void OnClick_UpgradeBtn();
  void OnClick_ActiveBtn();
  void OnClick_MoveFacility(int idx);

  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  std::vector<std::shared_ptr<FacilityData>> facilitydata;  // its places; the first one stands for the building
  // The level when last shown, or -1 when there is nothing to compare with.
  int prevLv = -1;
};
DESCRIBE(UIFacilityItemPanel, kLevelLabel, kNameLabel, kDescLabel, kInfoEffectTitleLabel, kInfoEffectDescLabel, kInfo,
         kLock, kLockSpr, kLockLevelLabel, kActiveBtn, kUpgradeBtn, kLevelUpEff, kFacilityItemUnitList, kFacilityBtns)
OPERATIONS(UIFacilityItemPanel, OnClick_UpgradeBtn, OnClick_ActiveBtn, OnClick_MoveFacility)
REGISTER_CLASS(UIFacilityItemPanel)

// ---- The building

void UIFacilityItemPanel::InitComponent() {
  UIValue& values = UIValue::Instance();
  GameInfo& info = GameInfo::Instance();
  if (!values.ContainsKey(Key::FacilityID)) return;
  const int id = values.GetValueOr<int>(Key::FacilityID, 0);
  const auto asked = info.GetFacilityData(id);
  if (!asked || !asked->TableData) return;
  // The id may belong to any place of the building, since they all carry the same ParentsID.
  const int building = asked->TableData->ParentsID;
  // Has to be tested before the list is cleared. Going from a building of level 3 to one of level
  // 5 would otherwise look like a rise in level and switch on the effect.
  if (!facilitydata.empty() && facilitydata.front()->TableData->ParentsID != building) prevLv = -1;
  facilitydata.clear();
  // The order of the account's list is kept. It decides which place stands for the building and
  // which unit shows which place.
  for (const auto& each : info.FacilityList())
    if (each->TableData && each->TableData->ParentsID == building) facilitydata.push_back(each);

  const int level = facilitydata.front()->Level;
  // Off at the first opening, when prevLv is -1. Later it is on if the level differs from the one
  // last shown.
  kLevelUpEff->SwitchOn(prevLv >= 0 && prevLv != level);
  prevLv = level;
  FLocalizeString::SetLabel(kInfoEffectTitleLabel, asked->TableData->EffectDesc);
  FLocalizeString::SetLabel(kInfoEffectDescLabel, +eTEXTID::GOODSTEXT,
                            {GameSupport::GetFacilityEffectValue(*asked, false)});
  // Both labels need their texts first, because the position depends on where the title ends.
  FacilityWork::PutBehind(*kInfoEffectTitleLabel, *kInfoEffectDescLabel);
}

void UIFacilityItemPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (facilitydata.empty()) return;
  const FacilityData& building = *facilitydata.front();
  const GameTable::Facility::Param& row = *building.TableData;
  // Finds the first place whose row has a highest level. The upgrade button is judged by that
  // place, not by the one in front.
  const auto levels = std::find_if(facilitydata.begin(), facilitydata.end(),
                                   [](const auto& place) { return place->TableData->MaxLevel != 0; });
  FLocalizeString::SetLabel(kNameLabel, row.Name);
  FLocalizeString::SetLabel(kDescLabel, row.Desc);
  FacilityWork::MarkShown(kFacilityBtns, building);

  const bool built = building.Level >= 1, forge = built && row.EffectType == kForgesWeapons;
  // Before the building is built the button is hidden without a look at levels, which may be the
  // end iterator then: the && stops at built. If it is built and no place has a highest level, the
  // button is left as it is.
  if (!built || levels != facilitydata.end())
    kUpgradeBtn.Show(built && (*levels)->Level < (*levels)->TableData->MaxLevel);
  kInfo->SwitchOn(built);
  kLock->SwitchOn(!built);
  kInfoEffectTitleLabel.Show(forge);
  kInfoEffectDescLabel.Show(forge);
  if (!built) {
    FLocalizeString::SetLabel(kLevelLabel, "");
    // Leaves here, so the units are not filled while the building is locked.
    return FacilityWork::ShowLocked(building, kActiveBtn, kLockSpr, kLockLevelLabel);
  }
  FLocalizeString::SetLabel(kLevelLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {building.Level});
  FacilityWork::PutBehind(*kNameLabel, *kLevelLabel);
  // The panel may have more units than the building has places, or fewer. With 4 units and 3
  // places the first 3 are filled.
  for (std::size_t i = 0; i < std::min(kFacilityItemUnitList.size(), facilitydata.size()); ++i)
    kFacilityItemUnitList[i]->UpdateSlot(facilitydata[i]->TableID);
}

void UIFacilityItemPanel::OnClick_UpgradeBtn() {
  constexpr int kAtWork = 3024;
  if (bClose() || facilitydata.empty()) return;
  // One place at work is enough to refuse, even if the others are idle.
  const bool working = std::ranges::any_of(facilitydata, [](const auto& place) { return place->IsWorking(); });
  if (working) return Toast(kAtWork);
  FacilityWork::OpenUpgrade(*facilitydata.front());
}

void UIFacilityItemPanel::OnClick_ActiveBtn() {
  if (bClose() || facilitydata.empty()) return;
  const int needed = facilitydata.front()->TableData->FacilityOpenUserRank;
  if (GameInfo::Instance().UserData().Level < needed) return Toast(Refusal::kOpensAtLevel, {needed});
  FacilityWork::OpenUpgrade(*facilitydata.front());
}

void UIFacilityItemPanel::OnClick_MoveFacility(int idx) {
  if (!bClose() && !facilitydata.empty()) FacilityWork::MoveTo(idx, *facilitydata.front());
}

// ---- One place

FacilityWork::Widgets UIFacilityItemUnit::Work() const {
  // The order must be that of the fields in Widgets. Several neighbours have the same type, so two
  // swapped labels or buttons would still compile and show in the wrong place. The struct holds
  // references, so it must not outlive the unit.
  return {kTitleLabel, kDescLabel,       kTimeGaugeUnit, kIconTex,  kIconBgSpr,
          kConfirmBtn, kConfirmBtnLabel, kChangeBtn,     kSpeedBtn, kStopBtn};
}

bool UIFacilityItemUnit::IsOpen() const {
  return facilitydata && facilitydata->IsOpenOrWorking();
}

void UIFacilityItemUnit::UpdateSlot(int tableid) {
  facilitydata = GameInfo::Instance().GetFacilityData(tableid);
  // Dropping a place without a table row makes IsOpen false, so that clicks and frames do nothing
  // until the next update.
  if (!facilitydata || !facilitydata->TableData) return facilitydata.reset();
  kInfo->SwitchOn(IsOpen());
  kLock->SwitchOn(!IsOpen());
  kStartBtn.Show(false);
  // Written even for an open place, as it lies with the lock, which is hidden then.
  FLocalizeString::SetLabel(kLockLevelLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {facilitydata->TableData->SlotOpenFacilityLv});
  if (!IsOpen()) return;
  ShowTarget();
  FacilityWork::Show(*facilitydata, Work());
}

// Starts from false, so that the slot is hidden when nothing was chosen and also when the weapon,
// recipe or product cannot be found.
void UIFacilityItemUnit::ShowTarget() {
  bool shown = false;
  if (facilitydata->Selete != 0 && facilitydata->TableData->EffectType == kForgesWeapons) {
    const auto weapon = GameInfo::Instance().GetWeaponData(facilitydata->Selete);
    shown = weapon != nullptr;
    if (weapon) kItemListSlot->UpdateSlot(UIItemListSlot::ePosType::Info, 0, weapon);
  } else if (facilitydata->Selete != 0) {
    const auto* recipe = Tables::Game().FindFacilityItemCombine(static_cast<int>(facilitydata->Selete));
    const GameTable::Item::Param* product = recipe ? Tables::Game().FindItem(recipe->ItemID) : nullptr;
    shown = product != nullptr;
    if (product) {
      kItemListSlot->UpdateSlot(UIItemListSlot::ePosType::Info, 0, product);
      // The whole yield: a recipe that gives 2 and is made 5 times shows 10.
      kItemListSlot->SetCountLabel(Text(+eTEXTID::GOODSTEXT, {recipe->ItemCnt * facilitydata->OperationCnt}));
    }
  }
  kItemListSlot.Show(shown);
}

void UIFacilityItemUnit::OnFrame() {
  // An idle place has no time that runs, so what UpdateSlot drew can stand.
  if (IsOpen() && facilitydata->IsWorking()) FacilityWork::ShowTime(*facilitydata, Work());
}

void UIFacilityItemUnit::OnClick_ConfirmBtn() {
  constexpr int kWhatWasChosen = -1;
  // One button with three meanings. At work it fetches or stops, and the two outcomes have
  // separate handlers; idle with nothing chosen, it opens the choice; otherwise it begins again
  // with the earlier choice.
  if (!IsOpen()) return;
  if (facilitydata->IsWorking())
    return FacilityWork::FetchOrStop(*facilitydata, Bound(this, &UIFacilityItemUnit::OnNetFacilityComplete),
                                     Bound(this, &UIFacilityItemUnit::OnNetFacilityCancel));
  if (facilitydata->Selete == 0) return OnClick_ItemChanegeBtn();
  // Sends -1 in place of a target, along with the count of the last time.
  GameInfo::Instance().Send_ReqFacilityOperation(facilitydata->TableID, kWhatWasChosen, facilitydata->OperationCnt,
                                                 Bound(this, &UIFacilityItemUnit::OnNetFacilityUse));
}

// One for each heroine stays at home.
bool UIFacilityItemUnit::AnyWeaponIsFree() const {
  GameInfo& info = GameInfo::Instance();
  const auto& weapons = info.WeaponList();
  // With 5 heroines, 5 weapons are too few and the search does not even start; from 6 on, one
  // weapon that is free is enough.
  return weapons.size() > info.CharList().size() &&
         std::any_of(weapons.begin(), weapons.end(), [&](const std::shared_ptr<WeaponData>& weapon) {
           // The weapon chosen for this place counts as free here, whichever facility or heroine
           // lookup would find it. Another one must be with neither.
           return weapon->WeaponUID == facilitydata->Selete || (!info.GetEquipWeaponFacilityData(weapon->WeaponUID) &&
                                                                !info.GetEquipWeaponCharData(weapon->WeaponUID));
         });
}

void UIFacilityItemUnit::OnClick_ItemChanegeBtn() {
  constexpr int kNoFreeWeapon = 3039;
  // What a place works on cannot be exchanged while the work runs.
  if (!IsOpen() || facilitydata->IsWorking()) return;
  const bool forge = facilitydata->TableData->EffectType == kForgesWeapons;
  if (forge && !AnyWeaponIsFree()) return Toast(kNoFreeWeapon);
  // Set before the screen opens, because the popup for recipes reads it in its InitComponent.
  UIValue::Instance().SetValue(Key::FacilityID, facilitydata->TableID);
  OpenScreen(forge ? "FacilityWeaponSeletePopup" : "FacilityItemCombinePopup");
}

void UIFacilityItemUnit::OnClick_SuppoterChanegeBtn() {
  if (IsOpen()) FacilityWork::ChooseSupporter(*facilitydata);
}

void UIFacilityItemUnit::OnClick_SpeedBtn() {
  // Shares its handler with fetching, so work that was hastened to its end also leads to the
  // result popup.
  if (IsOpen()) FacilityWork::SpeedUp(*facilitydata, Bound(this, &UIFacilityItemUnit::OnNetFacilityComplete));
}

void UIFacilityItemUnit::OnNetFacilityUse(int result, const PktMsgType*) {
  // After a failure nothing was begun, and the place stays as it was drawn.
  if (result == 0) FacilityWork::ShowBegun(facilitydata);
}

void UIFacilityItemUnit::OnNetFacilityCancel(int result, const PktMsgType*) {
  constexpr int kStopped = 3027;
  if (result != 0) return;
  // Also reached from OnNetFacilityComplete, when the reply to fetching or hastening says that the
  // work was stopped.
  FacilityWork::ShowInRoom(facilitydata);
  Toast(kStopped);
  RenewLobby({"FacilityItemPanel", "TopPanel"});  // what it cost was paid back
}

void UIFacilityItemUnit::OnNetFacilityComplete(int result, const PktMsgType* reply) {
  if (result != 0) return;
  // Tested before anything else is shown, since stopped work must not open the result popup.
  if (FacilityWork::WasStopped(reply)) return OnNetFacilityCancel(result, reply);
  FacilityWork::ShowInRoom(facilitydata);
  RenewLobby({"FacilityItemPanel"});
  // Opened after the panel was renewed, which by then shows the place as it is after the work.
  OpenScreen("FacilityResultPopup");
}
