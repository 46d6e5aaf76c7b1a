/*
 * Runs the part of the details popup that is the same for each kind of equipment, while virtual
 * methods supply what differs. InitComponent reads from the shared UIValue which thing to show,
 * and a derived Renewal then fills the popup through ShowLooks, ShowMenu and ShowHolder. A uid of
 * -1 means a mere table row, for which the actions stay hidden or do nothing.
 */
#include "game/ui/equipment/UIEquipInfoPopup.h"

#include <algorithm>

#include "game/rules/GameSupport.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"
#include "game/ui/inventory/UIItemPanel.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;

static UIItemPanel* Inventory(FManager* screens) {
  return screens ? screens->GetActiveUI<UIItemPanel>("ItemPanel") : nullptr;
}

void UIEquipInfoPopup::OnCreated() {
  Base::OnCreated();
  kLockToggle->EventCallBack = Bound(this, &UIEquipInfoPopup::OnLockToggleSelect);
}

void UIEquipInfoPopup::InitComponent() {
  const Keys keys = KindKeys();
  _uid = UIValue::Instance().GetValueOr<std::int64_t>(keys.uid, -1);
  // Take gets -1 and a row when no uid was set. If it fails, the uid is dropped so that IsOwned
  // turns false.
  if (!Take(_uid, UIValue::Instance().GetValueOr(keys.row, 0))) _uid = -1;
  SetToggleInfo(true);
}

void UIEquipInfoPopup::SetToggleInfo(bool info) {
  kInfo->SwitchOn(info);
  kAcquisition->SwitchOn(!info);
}

// ---- What it shows

void UIEquipInfoPopup::ShowLooks(const Looks& looks) {
  FLocalizeString::SetLabel(kNameLabel, looks.name);
  FLocalizeString::SetLabel(
      kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, looks.level, looks.highest, false, false));
  ShowGrade(kGradeSpr, looks.grade);
  ShowGauge(kExpGaugeUnit, looks.gauge);
  kAcquisitionInfoUnit->UpdateSlot(looks.acquisition);
  kAcquisitionTabBtn.Show(looks.acquisition > 0);
}

void UIEquipInfoPopup::ShowMenu(bool locked, bool fullLevel, bool fullWake) {
  kMenu->SwitchOn(IsOwned());
  kLockToggle.Show(IsOwned());
  if (IsOwned()) kLockToggle->SetToggle(locked ? 1 : 0, SelectEvent::Code);
  // These two take turns: levelling up is offered below the highest level, grading up once it is
  // reached.
  kLevelUpBtn.Show(IsOwned() && !fullLevel);
  kGradeUpBtn.Show(IsOwned() && fullLevel);
  kGradeUpBtn->SwitchOn(!fullWake);
  const bool steps = IsOwned() && Inventory(_manager.get()) && OwnedCount() > 1;
  kArrow_LBtn.Show(steps);
  kArrow_RBtn.Show(steps);
}

void UIEquipInfoPopup::ShowHolder(const std::string& icon, const std::string& name) {
  kEquipBtn.Show(!name.empty());
  if (name.empty()) return;
  kEquipTex->texture = LoadIcon("Set/" + icon);
  FLocalizeString::SetLabel(kEquipLabel, name);
}

// ---- What can be done with it

void UIEquipInfoPopup::Open(const char* popup) {
  UIValue::Instance().SetValue(KindKeys().uid, _uid);
  if (_manager) _manager->ShowUI(popup, true);
}

void UIEquipInfoPopup::OnClick_SellBtn() {
  if (!IsOwned() || bClose()) return;
  const Keys keys = KindKeys();
  // KeptBy gives a text id, so any value but 0 both stops the sale and says why.
  if (const int reason = KeptBy()) return Toast(reason, {Text(keys.name)});
  UIValue::Instance().SetValue(Param::SellSingleType, keys.sold);
  UIValue::Instance().SetValue(Param::SellSingleUID, _uid);
  Open("SellSinglePopup");
}

// A tap asks for the change; the toggle follows the record.
bool UIEquipInfoPopup::OnLockToggleSelect(int nSelect, SelectEvent type) {
  const bool lock = nSelect != 0;
  if (type != SelectEvent::Click)
    _locked = lock;
  else if (IsOwned())
    SendLock(lock, Bound(this, &UIEquipInfoPopup::OnNetLock));
  // A tap on an unlocked thing compares true with a _locked of false and returns false. Once the
  // record has changed, ShowMenu sets the toggle from code, and that brings _locked along.
  return _locked == lock;
}

void UIEquipInfoPopup::OnNetLock(int result, const PktMsgType*) {
  constexpr int kChanged = 3050;
  if (result != 0) return;
  Toast(kChanged);
  Renewal(true);
  RenewLobby({"CharWeaponSeletePopup", "CharCardSeletePopup"});  // their lists mark it, too
  if (UIItemPanel* inventory = Inventory(_manager.get())) inventory->RefreshList();
}

// The inventory may list fewer than the player owns: beyond its end nothing happens. What has risen since may stand
// elsewhere in it.
void UIEquipInfoPopup::Step(int direction) {
  const UIItemPanel* inventory = Inventory(_manager.get());
  const int owned = OwnedCount();
  if (!inventory || owned == 0) return;
  const Uids shown = Shown(*inventory);
  const auto found = std::ranges::find(shown, _uid);
  const int place = found == shown.end() ? -1 : static_cast<int>(found - shown.begin());
  // Wraps at both ends. With 5 owned, left from place 0 gives (-1 + 5) % 5 = 4, and right from
  // place 4 gives 10 % 5 = 0. A thing not found has place -1, which max keeps from sinking to -2,
  // so left still leads to 4.
  const auto next = static_cast<std::size_t>((std::max(place + direction, -1) + owned) % owned);
  if (next >= shown.size() || shown[next] == 0) return;
  UIValue::Instance().SetValue(KindKeys().uid, shown[next]);
  // Reads the uid that was just set, so it has to come after SetValue and before Renewal.
  InitComponent();
  Renewal(true);
}
