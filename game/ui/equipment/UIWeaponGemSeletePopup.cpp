/*
 * Lets the player try out gems in a weapon's slots and sends the outcome as one request.
 * InitComponent takes the weapon named in UIValue, keeps a copy of its four gem UIDs and gathers
 * the gems that may be used. Taps on slots and gems, automatic filling and removal then write
 * straight into the weapon's SlotGemUID, and Renewal draws that state against the copy.
 * OnClick_ChangeBtn sends the slots, and a successful reply makes them the new copy. OnClickClose
 * and OnDisabled write the copy back into the weapon, so it must be up to date before they run.
 */
#include <algorithm>
#include <array>

#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UIGemOptUnit.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/UIStatusUnit.h"
#include "game/ui/inventory/UIItemPanel.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;

// Puts gems into a weapon's slots. The weapon holds each change at once; without Apply it gets back what it had.
class UIWeaponGemSeletePopup : public FComponent, public ItemSlotOwner {
  CLASS(UIWeaponGemSeletePopup, FComponent)
 public:
  Part<FList> _ItemListInstance;
  Part<UIStatusUnit> kStatusUnit_HP, kStatusUnit_ATK, kStatusUnit_DEF, kStatusUnit_CRI;  // of all gems in it
  Part<SceneObject> kInfo;                                                               // the chosen gem
  Part<TextLabel> kNameLabel, kLevelLabel;
  Part<UIStatusUnit> kMainStatusUnit, kSubStatusUnit;
  std::vector<Part<UIGemOptUnit>> kGemOptUnitList;
  Part<SceneObject> kSelete;  // lies around the chosen slot
  std::vector<Part<SceneObject>> kEmptyList;
  std::vector<Part<AtlasSprite>> kLockList;
  std::vector<Part<TextureView>> kGemTexList;
  std::vector<Part<PushButton>> kSeleteBtnList;

  // With no gem chosen this gives -1, whereas an empty weapon slot holds 0; the two marks are not
  // interchangeable.
  std::int64_t SeleteGemUID() const { return _gemdata ? _gemdata->GemUID : -1; }
  void SetSeleteGemUID(std::int64_t uid);
  void OnClick_SeleteBtn(int index);
  void OnClick_ChangeBtn();
  void OnClick_GemAutoEpuipBtn();
  void OnClick_GemRemoveBtn();
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void OnDisabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;
  int ChosenCount(const UIItemListSlot& slot) const override {
    return slot.gemdata() && slot.gemdata()->GemUID == SeleteGemUID() ? 1 : 0;
  }
  void OnClick_Slot(UIItemListSlot& slot) override {
    if (slot.gemdata()) SetSeleteGemUID(slot.gemdata()->GemUID);
  }

 private:
  using Slots = std::array<std::int64_t, 4>;
  void SetEquipSlot(int slot);
  void ShowTotals();
  void ShowGem();
  void ShowSlots();
  void OnNetGemWeaponEquip(int result, const PktMsgType* reply);
  int _GetItemElementCount() { return static_cast<int>(_gemlist.size()); }
  void _UpdateItemListSlot(int index, UIItemListSlot& slot) {
    slot.UpdateSlot(UIItemListSlot::ePosType::Gem_SeleteList, index, _gemlist[static_cast<std::size_t>(index)]);
  }

  std::shared_ptr<WeaponData> _weapondata;
  // Filled in InitComponent alone, so a gem taken out while trying stays listed and can be put
  // back.
  RecordList<GemData> _gemlist;  // free ones, and its own
  std::shared_ptr<GemData> _gemdata;
  Slots _slotgemuid{};  // as they were
  // It is -1 while no slot is chosen, otherwise an index below the number of open sockets, which
  // SetEquipSlot checks.
  int _equipslot = -1;
};
DESCRIBE(UIWeaponGemSeletePopup, _ItemListInstance, kStatusUnit_HP, kStatusUnit_ATK, kStatusUnit_DEF, kStatusUnit_CRI,
         kInfo, kNameLabel, kLevelLabel, kMainStatusUnit, kSubStatusUnit, kGemOptUnitList, kSelete, kEmptyList,
         kLockList, kGemTexList, kSeleteBtnList)
OPERATIONS(UIWeaponGemSeletePopup, OnClick_SeleteBtn, OnClick_ChangeBtn, OnClick_GemAutoEpuipBtn, OnClick_GemRemoveBtn,
           OnClick_BackBtn)
REGISTER_CLASS(UIWeaponGemSeletePopup)

void UIWeaponGemSeletePopup::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->Shows(this, &UIWeaponGemSeletePopup::_GetItemElementCount,
                           &UIWeaponGemSeletePopup::_UpdateItemListSlot);
}

void UIWeaponGemSeletePopup::InitComponent() {
  GameInfo& info = GameInfo::Instance();
  _weapondata = info.GetWeaponData(UIValue::Instance().GetValueOr<std::int64_t>(Param::WeaponUID, 0));
  // What an earlier weapon left behind is dropped before the early return, so a missing weapon
  // leaves no gem chosen and an empty list.
  _gemdata = nullptr;
  _equipslot = -1;
  _gemlist.clear();
  if (!_weapondata) return;
  // The copy must be taken before SetEquipSlot or a tap can run, because later changes go into the
  // weapon itself.
  _slotgemuid = _weapondata->SlotGemUID;
  for (const auto& gem : info.GemList()) {
    // A gem is offered if no weapon holds it or if the holder is this very weapon; one that sits
    // in another weapon is left out.
    const auto holder = info.GetEquipGemWeaponData(gem->GemUID);
    if (!holder || holder == _weapondata) _gemlist.push_back(gem);
  }
  // SortUp is a static of GemData, so a value set elsewhere would still stand here; it is set
  // right before the sort for that reason.
  GemData::SortUp = true;
  std::ranges::stable_sort(_gemlist,
                           [](const auto& a, const auto& b) { return GemData::CompareFuncGradeLevel(*a, *b) < 0; });
  _ItemListInstance->UpdateList(true);
  // The list is filled before this, since SetEquipSlot may scroll it to the gem of the slot; -1
  // means that no slot was named.
  if (const int slot = UIValue::Instance().GetValueOr(Param::WeaponGemIndex, -1); slot != -1) SetEquipSlot(slot);
}

// ---- Choosing

void UIWeaponGemSeletePopup::SetEquipSlot(int slot) {
  // The bound is the number of open sockets, not the size of the array: with two open, 0 and 1
  // pass and 2 is refused although SlotGemUID has four places.
  if (!_weapondata || slot < 0 || slot >= static_cast<int>(OpenSockets(*_weapondata).size())) return;
  _equipslot = slot;
  // Only a gem that is found replaces _gemdata; otherwise the gem chosen before stays.
  if (const auto gem = GameInfo::Instance().GetGemData(_weapondata->SlotGemUID.at(slot))) {
    _gemdata = gem;
    const auto place = std::ranges::find(_gemlist, gem) - _gemlist.begin();
    if (_ItemListInstance->IsScroll()) _ItemListInstance->SetFocus(static_cast<int>(place), false);
  }
  Renewal(true);
}

// The gem comes into the chosen slot, out of any other one; that of the slot itself is taken out.
void UIWeaponGemSeletePopup::SetSeleteGemUID(std::int64_t uid) {
  const auto gem = GameInfo::Instance().GetGemData(uid);
  if (!gem || !_weapondata) return;
  // With no slot chosen the weapon and _gemdata stay as they are and the popup is just redrawn.
  if (_equipslot != -1) {
    Slots& slots = _weapondata->SlotGemUID;
    // This is read before replace clears the UID, or it would be false each time. With slots {11,
    // 22, 0, 0} and slot 2 chosen, gem 11 gives {0, 22, 11, 0}; with slot 0 chosen, the same gem
    // gives {0, 22, 0, 0} and no gem is chosen any more.
    const bool isThere = slots.at(_equipslot) == uid;
    std::ranges::replace(slots, uid, std::int64_t{0});
    if (!isThere) slots.at(_equipslot) = uid;
    _gemdata = isThere ? nullptr : gem;
  }
  Renewal(true);
}

void UIWeaponGemSeletePopup::OnClick_SeleteBtn(int index) {
  if (!_weapondata) return;
  // The first tap chooses a slot. A second tap passes the slot's own gem to SetSeleteGemUID, which
  // finds it there and takes it out.
  if (index == _equipslot)
    SetSeleteGemUID(_weapondata->SlotGemUID.at(index));
  else
    SetEquipSlot(index);
}

void UIWeaponGemSeletePopup::OnClick_GemAutoEpuipBtn() {
  if (!_weapondata) return;
  std::vector<std::int64_t> gems;
  std::vector<int> slots;
  GemData::SortUp = true;  // the best ones
  if (GameSupport::GetGemAutoEpuipList(*_weapondata, gems, slots) == 0) return;
  // The two lists run in step: gems[i] goes into slots[i], and slots that are not named keep their
  // gem.
  for (std::size_t i = 0; i < gems.size(); ++i) _weapondata->SlotGemUID.at(slots[i]) = gems[i];
  Renewal(true);
}

void UIWeaponGemSeletePopup::OnClick_GemRemoveBtn() {
  if (!_weapondata || GameSupport::IsWeaponGemSlotAllEmpty(*_weapondata)) return;
  // A 0 marks an empty slot. The removal is a trial like the rest and reaches the server only
  // through OnClick_ChangeBtn.
  _weapondata->SlotGemUID.fill(0);
  _gemdata = nullptr;
  Renewal(true);
}

// ---- What it shows

void UIWeaponGemSeletePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // ShowTotals and ShowSlots use _weapondata without a test of their own and rely on this one.
  if (!_weapondata || !_weapondata->TableData) return;
  ShowTotals();
  ShowGem();
  ShowSlots();
  _ItemListInstance->RefreshNotMove();
}

void UIWeaponGemSeletePopup::ShowTotals() {
  GameSupport::Stats before{}, now{};
  // Both sums are made afresh, so each line gets the old and the new value: if ATK from gems was
  // 120 and is now 150, it is handed 120 and 150.
  GameSupport::GetGemTotalStat(_slotgemuid, before);
  GameSupport::GetGemTotalStat(_weapondata->SlotGemUID, now);
  const auto show = [&](const Part<UIStatusUnit>& line, eTEXTID name, eCHARABILITY value) {
    line->InitStatusUnit(+name, before[+value], now[+value], 0);
  };
  show(kStatusUnit_HP, eTEXTID::STAT_HP, eCHARABILITY::HP);
  show(kStatusUnit_ATK, eTEXTID::STAT_ATK, eCHARABILITY::ATK);
  show(kStatusUnit_DEF, eTEXTID::STAT_DEF, eCHARABILITY::DEF);
  show(kStatusUnit_CRI, eTEXTID::STAT_CRI, eCHARABILITY::CRI);
}

void UIWeaponGemSeletePopup::ShowGem() {
  // The panel is switched before the return, so it also goes dark when the chosen gem has just
  // been taken out.
  kInfo->SwitchOn(_gemdata && _gemdata->TableData);
  if (!_gemdata || !_gemdata->TableData) return;
  const GameTable::Gem::Param& row = *_gemdata->TableData;
  FLocalizeString::SetLabel(kNameLabel, row.Name);
  FLocalizeString::SetLabel(kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, _gemdata->Level,
                                                                   GameSupport::GetGemMaxLevel(), false, false));
  ShowGemStats(kMainStatusUnit, kSubStatusUnit, *_gemdata);
  ShowOptions(kGemOptUnitList, _gemdata);
}

void UIWeaponGemSeletePopup::ShowSlots() {
  constexpr float kSmall = 0.8f;
  const int open = static_cast<int>(OpenSockets(*_weapondata).size());
  kSelete->SwitchOn(_equipslot != -1);
  // The loop stops at the shorter of buttons and slots. The lock, texture and empty lists are read
  // with the same index, so they need at least as many entries as that.
  for (int i = 0; i < static_cast<int>(std::min(kSeleteBtnList.size(), _weapondata->SlotGemUID.size())); ++i) {
    // Slots from open upwards show the lock instead of the button and no gem: with open at 3, only
    // index 3 is locked.
    const auto gem = i < open ? GameInfo::Instance().GetGemData(_weapondata->SlotGemUID[i]) : nullptr;
    const bool chosen = i == _equipslot;
    kLockList[i].Show(i >= open);
    kSeleteBtnList[i].Show(i < open);
    kGemTexList[i].Show(gem && gem->TableData);
    if (gem && gem->TableData) kGemTexList[i]->texture = LoadIcon("Item/" + gem->TableData->Icon);
    SceneObject& place = *kEmptyList[i];
    place.SetLocalScale(Vec3::One() * (chosen ? 1 : kSmall));
    // The marker takes over a local position, so it fits only while it and the places share the
    // same parent space.
    if (chosen) kSelete->SetLocalPosition(place.local().position);
  }
}

// ---- The change

void UIWeaponGemSeletePopup::OnClick_ChangeBtn() {
  if (!_weapondata || bClose()) return;
  const Slots gems = _weapondata->SlotGemUID;
  // Nothing differs from the copy, so the popup closes without a request.
  if (gems == _slotgemuid) return OnClickClose();
  // All four slots are sent, empty ones as 0, with the slot numbers in the same order; a removed
  // gem is thereby reported too.
  GameInfo::Instance().Send_ReqApplyGemInWeapon(_weapondata->WeaponUID, gems, {0, 1, 2, 3},
                                                Bound(this, &UIWeaponGemSeletePopup::OnNetGemWeaponEquip));
}

void UIWeaponGemSeletePopup::OnNetGemWeaponEquip(int result, const PktMsgType*) {
  // On a failure the popup stays open with the tried gems, and the copy still holds the old ones.
  if (result != 0) return;
  // This has to come before the close, because OnDisabled writes the copy into the weapon and
  // would otherwise undo the applied gems.
  _slotgemuid = _weapondata->SlotGemUID;
  if (_manager) {
    _manager->InitComponent("WeaponInfoPopup");
    if (auto* inventory = _manager->GetActiveUI<UIItemPanel>("ItemPanel")) inventory->RefreshList();
  }
  RenewLobby({"WeaponInfoPopup", "CharInfoPanel", "CharWeaponSeletePopup"});
  Base::OnClickClose();
}

void UIWeaponGemSeletePopup::OnClickClose() {
  // A close already under way is left alone, so the slots are not written a second time from here.
  if (bClose()) return;
  if (_weapondata) _weapondata->SlotGemUID = _slotgemuid;
  Base::OnClickClose();
}

// Popups that are hidden all at once, as by a notice, keep no change that was not applied, either.
void UIWeaponGemSeletePopup::OnDisabled() {
  if (_weapondata) _weapondata->SlotGemUID = _slotgemuid;
  Base::OnDisabled();
}
