/*
 * Lists the weapons that are free, lets the player pick one and starts the facility's work on it.
 * InitComponent takes the facility from UIValue, builds the sorted list and selects its first
 * entry. The slots report clicks to this popup as their owner and ask it which of them is chosen,
 * so the selection lives here and not in the slots. The button hands the choice to FacilityWork,
 * and the popup closes once the server has agreed.
 */
#include <algorithm>

#include "game/data/FacilityData.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/WeaponData.h"
#include "game/room/facility/FacilityWork.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIItemListSlot.h"

using Key = UIValue::EParamType;

// Which weapon a place of the forge works on. The work begins with the choice.
class UIFacilityWeaponSeletePopup : public FComponent, public ItemSlotOwner {
  CLASS(UIFacilityWeaponSeletePopup, FComponent)
 public:
  Part<PushButton> kChangeBtn;
  Part<TextLabel> kChangeBtnLabel;
  Part<FList> ItemListInstance;

  // With nothing selected this is -1, which ChosenCount compares with the uid of each slot's
  // weapon.
  std::int64_t SeleteWeaponUID() const { return weapondata ? weapondata->WeaponUID : -1; }
  void SetSeleteWeaponUID(std::int64_t uid);
  void OnClick_ChangeBtn();
  void OnClick_CloseBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

  // A slot counts as chosen by its weapon's uid, not by its place in the list, so the mark stays
  // right when slots are reused in scrolling. An empty slot gives 0.
  int ChosenCount(const UIItemListSlot& slot) const override {
    return slot.weapondata() && slot.weapondata()->WeaponUID == SeleteWeaponUID() ? 1 : 0;
  }
  void OnClick_Slot(UIItemListSlot& slot) override {
    if (slot.weapondata()) SetSeleteWeaponUID(slot.weapondata()->WeaponUID);
  }

 private:
  void FillList();
  void OnNetFacilityUse(int result, const PktMsgType* reply);
  int _GetItemElementCount() { return static_cast<int>(weaponlist.size()); }
  // The index is not checked; it has to stay below _GetItemElementCount, so the list widget must
  // be updated whenever weaponlist changes.
  void _UpdateItemListSlot(int index, UIItemListSlot& slot) {
    slot.UpdateSlot(UIItemListSlot::ePosType::FacilityWeapon_SeleteList, index, weaponlist[index]);
  }

  RecordList<WeaponData> weaponlist;
  std::shared_ptr<FacilityData> facilitydata;
  std::shared_ptr<WeaponData> weapondata;  // the selected one
};
DESCRIBE(UIFacilityWeaponSeletePopup, kChangeBtn, kChangeBtnLabel, ItemListInstance)
OPERATIONS(UIFacilityWeaponSeletePopup, OnClick_ChangeBtn, OnClick_CloseBtn)
REGISTER_CLASS(UIFacilityWeaponSeletePopup)

void UIFacilityWeaponSeletePopup::OnCreated() {
  Base::OnCreated();
  ItemListInstance->Shows(this, &UIFacilityWeaponSeletePopup::_GetItemElementCount,
                          &UIFacilityWeaponSeletePopup::_UpdateItemListSlot);
}

// The id is used up here, so whoever opens the popup must set FacilityID each time. With an
// unknown facility the list stays empty and nothing is selected.
void UIFacilityWeaponSeletePopup::InitComponent() {
  UIValue& values = UIValue::Instance();
  weaponlist.clear();
  facilitydata = GameInfo::Instance().GetFacilityData(values.GetValueOr(Key::FacilityID, 0));
  values.RemoveValue(Key::FacilityID);
  if (facilitydata) FillList();
  weapondata = weaponlist.empty() ? nullptr : weaponlist.front();
  // Comes last, because the widget reads weaponlist and the selection through this popup.
  ItemListInstance->UpdateList(true);
}

// Leaves out weapons that are at work in a facility and those that a heroine carries.
void UIFacilityWeaponSeletePopup::FillList() {
  GameInfo& info = GameInfo::Instance();
  for (const auto& weapon : info.WeaponList())
    if (!info.GetEquipWeaponFacilityData(weapon->WeaponUID) && !info.GetEquipWeaponCharData(weapon->WeaponUID))
      weaponlist.push_back(weapon);
  // A static of WeaponData, so the setting outlasts this sort and is shared with other users of
  // it.
  WeaponData::SortUp = true;
  // The comparison gives a signed number and the sort wants a yes or no: -1 means before, while 0
  // and 1 do not. Weapons that compare equal keep their order from WeaponList.
  std::ranges::stable_sort(weaponlist,
                           [](const auto& a, const auto& b) { return WeaponData::CompareFuncGradeLevel(*a, *b) < 0; });
}

// An unknown uid leaves the selection as it was. A known one redraws the popup, which moves the
// mark.
void UIFacilityWeaponSeletePopup::SetSeleteWeaponUID(std::int64_t uid) {
  const auto weapon = GameInfo::Instance().GetWeaponData(uid);
  if (!weapon) return;
  weapondata = weapon;
  Renewal(true);
}

void UIFacilityWeaponSeletePopup::Renewal(bool bChildren) {
  constexpr int kChoose = 1118;
  Base::Renewal(bChildren);
  if (!facilitydata) return;
  // Without a weapon there is nothing to begin, so the button goes away and the rest is skipped.
  kChangeBtn.Show(weapondata != nullptr);
  if (!weapondata) return;
  FLocalizeString::SetLabel(kChangeBtnLabel, kChoose);
  ItemListInstance->RefreshNotMove();
}

void UIFacilityWeaponSeletePopup::OnClick_ChangeBtn() {
  if (!bClose() && facilitydata && weapondata)
    FacilityWork::Begin(*facilitydata, weapondata->WeaponUID, 1,
                        Bound(this, &UIFacilityWeaponSeletePopup::OnNetFacilityUse));
}

// On failure the popup stays open with the selection intact. On success the begun work is shown
// first, and then the popup closes.
void UIFacilityWeaponSeletePopup::OnNetFacilityUse(int result, const PktMsgType*) {
  if (result != 0) return;
  FacilityWork::ShowBegun(facilitydata);
  OnClickClose();
}
