/*
 * Collects filter choices for the inventory and hands them to the UIItemPanel when the popup
 * closes. InitComponent shows the bars that suit the panel's present tab and resets the choices if
 * that was asked for. Four bars take several buttons at once and keep their state as bits in the
 * _...Filter fields, which MultiTabCheck updates; the others are read from their selected button
 * at closing. Badges have two effect selectors instead, moved by Step and drawn by Renewal.
 * Confirming and cancelling both end in OnClickClose, but cancelling resets the choices first.
 */
#include "game/ui/inventory/UIItemFilterPopup.h"

#include <algorithm>

#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"

using eTabType = UIItemPanel::eTabType;

// A heroine, by whose weapons the list is narrowed down.
class UIWeaponTypeSlot : public FSlot {
  CLASS(UIWeaponTypeSlot, FSlot)
 public:
  Part<TextLabel> kNameLabel;
  Part<TextureView> kIconTex;

  void UpdateSlot(int idx, const GameTable::Character::Param& row) {
    _index = idx;
    FLocalizeString::SetLabel(kNameLabel, row.Name);
    kIconTex->texture = LoadIcon("Set/Set_Chara_" + row.Icon + ".png");
  }
  void OnClick_Slot() {
    // The click goes to the tab bar as if its own button had been pressed, so the heroines follow
    // the same rules as the other bars with many choices.
    if (auto* popup = ParentGO ? ParentGO->Own<UIItemFilterPopup>() : nullptr)
      popup->kWeaponTypeTab->OnClickTab(_index);
  }

 private:
  int _index = 0;  // among the buttons of its tab bar
};
DESCRIBE(UIWeaponTypeSlot, kNameLabel, kIconTex)
OPERATIONS(UIWeaponTypeSlot, OnClick_Slot)
REGISTER_CLASS(UIWeaponTypeSlot)
REGISTER_CLASS(UIItemFilterPopup)

void UIItemFilterPopup::OnCreated() {
  Base::OnCreated();
  Watch(kRareTab, &UIItemFilterPopup::_rareFilter);
  Watch(kWeaponTypeTab, &UIItemFilterPopup::_weaponCharFilter);
  Watch(kCardTypeTab, &UIItemFilterPopup::_cardTypeFilter);
  Watch(kGemTypeTab, &UIItemFilterPopup::_gemTypeFilter);
  kWeaponTypeList->Shows(this, &UIItemFilterPopup::_GetWeaponTypeElementCount,
                         &UIItemFilterPopup::_UpdateWeaponTypeListSlot);
}

// ---- Bars of which many buttons can be chosen: the first one stands for all

void UIItemFilterPopup::Watch(const Part<FTab>& tab, eFilterFlag UIItemFilterPopup::*filter) {
  tab->multiTab = true;
  tab->EventCallBack = Bound(this, [this, bar = tab.get(), filter](int nSelect, SelectEvent type) {
    return MultiTabCheck(*bar, this->*filter, nSelect, type);
  });
}

// Returns true where the filter changed and false where it stays as it was. Events other than
// clicks leave it alone.
bool UIItemFilterPopup::MultiTabCheck(FTab& tab, eFilterFlag& filter, int nSelect, SelectEvent type) {
  if (type != SelectEvent::Click) return false;
  if (nSelect == 0) {
    if (filter == eFilterFlag::ALL) return false;
    filter = eFilterFlag::ALL;
    // Choosing the first button puts out the single choices, as it already covers them.
    tab.DisableTabAnotherIndex(0);
    return true;
  }
  const bool none = filter == eFilterFlag::ALL || filter == eFilterFlag::NONE;
  // Button n owns bit n - 1, and a click flips it. With buttons 1 and 3 on, the filter is 5:
  // clicking 3 gives 1, clicking 2 gives 7. From ALL or NONE the count starts at 0, so clicking 2
  // gives 2 alone.
  const int left = (none ? 0 : +filter) ^ (1 << (nSelect - 1));
  if (left == 0) return false;  // the last one stays
  filter = static_cast<eFilterFlag>(left);
  // A single choice ends the state in which the first button stands for all.
  tab.DisableTab(0);
  return true;
}

// ---- What fits the inventory's tab

void UIItemFilterPopup::InitComponent() {
  enum { kAnyAwakening = 1407, kNotAwakened, kAnyEnhancement, kNotEnhanced };
  enum { kLowest = 1, kHighest = 4 };  // grades: supporters have no lowest, gems no highest one
  if (!_itemPanel && _manager) _itemPanel = _manager->GetActiveUI<UIItemPanel>("ItemPanel");
  // Without the panel there is no tab to fit. _defaultTab is left as it is, so a pending reset
  // still happens at a later opening.
  if (!_itemPanel) return;
  const eTabType shown = _itemPanel->TabType();
  const bool weapons = shown == eTabType::TabType_Weapon, gems = shown == eTabType::TabType_Gem;
  const bool cards = shown == eTabType::TabType_Card, badges = shown == eTabType::TabType_Badge;
  kMainFilter->SwitchOn(!badges);
  kBadgeFilter->SwitchOn(badges);
  kSkillLvTab.Show(!gems);
  kWakeTab.Show(!gems);
  kGemWakeTab.Show(gems);
  kGemTypeTab.Show(gems);
  kCardTypeTab.Show(cards);
  kWeaponTypeTab.Show(weapons);
  kRareTab->SetEnabled(kLowest, !cards, false);
  kRareTab->SetEnabled(kHighest, !gems, false);
  kWakeTab->SetTabLabel(0, Text(weapons ? kAnyEnhancement : kAnyAwakening));
  kWakeTab->SetTabLabel(1, Text(weapons ? kNotEnhanced : kNotAwakened));
  // The heroines' buttons are added by _UpdateWeaponTypeListSlot; once they are there, the list is
  // not built again.
  if (weapons && kWeaponTypeTab->kBtnList.size() < 2) kWeaponTypeList->UpdateList(true);
  // The flag is used up here, so the next opening keeps its choices unless SetDefailtTab sets it
  // again. The reset comes after the list is built, when the heroines' buttons exist.
  if (std::exchange(_defaultTab, false)) Reset();
}

// The filters go to NONE before the clicks, because MultiTabCheck turns down a click on button 0
// while the filter is already ALL. From NONE it accepts the click, sets ALL and puts out the other
// buttons.
void UIItemFilterPopup::Reset() {
  for (eFilterFlag* filter : {&_rareFilter, &_weaponCharFilter, &_cardTypeFilter, &_gemTypeFilter})
    *filter = eFilterFlag::NONE;
  for (const Part<FTab>& tab : {kRareTab, kWeaponTypeTab, kCardTypeTab, kGemTypeTab, kLvTab, kSkillLvTab, kWakeTab,
                                kGemWakeTab, kBadgeLvTab, kBadgeLvUpCntTab})
    tab->SetTab(0, SelectEvent::Click);
  _badgeMainOptID = _badgeSubOptID = -1;
}

int UIItemFilterPopup::_GetWeaponTypeElementCount() {
  return static_cast<int>(Tables::Game().Characters.size());
}

void UIItemFilterPopup::_UpdateWeaponTypeListSlot(int index, UIWeaponTypeSlot& slot) {
  // Button 0 stands for all, so the heroine in row 2 becomes button 3 and bit 2 of
  // _weaponCharFilter, which has the value 4.
  slot.UpdateSlot(index + 1, Tables::Game().Characters[index]);
  auto& buttons = kWeaponTypeTab->kBtnList;
  // The same slot can be updated again; adding it twice would shift the buttons after it away from
  // their heroines' bits.
  const bool known =
      std::ranges::any_of(buttons, [&](const Part<SceneObject>& button) { return button.get() == &slot.object(); });
  if (!known) buttons.emplace_back(&slot.object());
}

// ---- The effects of badges

void UIItemFilterPopup::Step(int& option, int direction) {
  const int count = static_cast<int>(Tables::Game().BadgeOpts.size());
  // Walks in a ring over -1 for all and the rows 0 to count - 1. With 5 rows, a step left from -1
  // gives 5 % 6 - 1 = 4, and a step right from 4 gives 12 % 6 - 1 = -1. Adding count + 1 keeps the
  // left side of % from going negative, and an empty table stays at -1.
  option = (option + 1 + direction + count + 1) % (count + 1) - 1;
  Renewal(true);
}

void UIItemFilterPopup::Renewal(bool bChildren) {
  constexpr int kNames = 100'000;  // from a row's description to the name
  Base::Renewal(bChildren);
  if (!_itemPanel || _itemPanel->TabType() != eTabType::TabType_Badge) return;
  const auto show = [](int option, const Part<SceneObject>& all, const Part<TextureView>& icon,
                       const Part<TextLabel>& name) {
    // The option is a place among the rows, not an OptionID, and below 0 there is no row to read.
    const GameTable::BadgeOpt::Param* row = option < 0 ? nullptr : &Tables::Game().BadgeOpts[option];
    all->SwitchOn(!row);
    icon.Show(row);
    if (row) icon->texture = GameSupport::GetBadgeIcon(row);
    FLocalizeString::SetLabel(name, row ? Text(row->Desc + kNames) : "-");
  };
  show(_badgeMainOptID, kMainOptAll, kMainOptTex, kMainOptLabel);
  show(_badgeSubOptID, kSubOptAll, kSubOptTex, kSubOptLabel);
}

// ---- The inventory follows

void UIItemFilterPopup::OnClick_CancelBtn() {
  if (bClose()) return;
  // Cancelling does not bring back the earlier filter: the cleared choices are what OnClickClose
  // then gives to the panel.
  Reset();
  OnClickClose();
}

void UIItemFilterPopup::OnClickClose() {
  // A popup that is already closing does not set the panel's filter a second time.
  if (_itemPanel && !bClose()) {
    // The place of the selected button is taken as the enum's value, so the order of the buttons
    // has to match the enums.
    const auto level = static_cast<eLvFilter>(kLvTab->kSelectTab);
    const auto skill = static_cast<eSkillLvFilter>(kSkillLvTab->kSelectTab);
    const auto wake = static_cast<eWakeFilter>(kWakeTab->kSelectTab);
    // Turns the place among the rows into the OptionID that the panel is given; -1 stays -1 for
    // all.
    const auto badgeOption = [](int place) { return place < 0 ? -1 : Tables::Game().BadgeOpts[place].OptionID; };
    switch (_itemPanel->TabType()) {
      case eTabType::TabType_Weapon:
        _itemPanel->SetFilterWeapon(_rareFilter, level, skill, wake, _weaponCharFilter);
        break;
      case eTabType::TabType_Gem:
        _itemPanel->SetFilterGem(_rareFilter, level, static_cast<eWakeFilter>(kGemWakeTab->kSelectTab), _gemTypeFilter);
        break;
      case eTabType::TabType_Card:
        _itemPanel->SetFilterCard(_rareFilter, level, skill, wake, _cardTypeFilter);
        break;
      case eTabType::TabType_Badge:
        _itemPanel->SetFilterBadge(static_cast<eBadgeLvFilter>(kBadgeLvTab->kSelectTab),
                                   static_cast<eBadgeLvFilter>(kBadgeLvUpCntTab->kSelectTab),
                                   badgeOption(_badgeMainOptID), badgeOption(_badgeSubOptID));
        break;
      default:
        break;
    }
  }
  Base::OnClickClose();
}
