/*
 * Lists the whole roster and sums it up in two labels. Enabling rebuilds _charlist, a list of
 * table rows with the owned heroines in front; the list view then asks for the count and has each
 * slot filled by index. Renewal redraws the slots and both labels.
 */
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/UICharListSlot.h"

// All heroines: those that the player has, then those that she could get.
class UICharMainPanel : public FComponent {
  CLASS(UICharMainPanel, FComponent)
 public:
  Part<TextLabel> kCharLabel, kAPLabel;  // how many she has, and the action points that they add
  Part<FList> _CharListInstance;

  void OnCreated() override;
  void OnEnabled() override;
  void Renewal(bool bChildren) override;

 private:
  int _GetCharElementCount() { return static_cast<int>(_charlist.size()); }
  void _UpdateCharListSlot(int index, UICharListSlot& slot) {
    slot.UpdateSlot(UICharListSlot::ePos::Main, index, *_charlist[index]);
  }
  std::vector<const GameTable::Character::Param*> _charlist;
};
DESCRIBE(UICharMainPanel, kCharLabel, kAPLabel, _CharListInstance)
REGISTER_CLASS(UICharMainPanel)

void UICharMainPanel::OnCreated() {
  Base::OnCreated();
  _CharListInstance->Shows(this, &UICharMainPanel::_GetCharElementCount, &UICharMainPanel::_UpdateCharListSlot);
}

void UICharMainPanel::OnEnabled() {
  // Rebuilt at every enabling, so a heroine gained since the last time moves from the second group
  // to the first.
  _charlist.clear();
  GameInfo::Instance().GetCharListTableData(_charlist);
  // The reference matters: &row must be the address of the table's own entry, since a copy would
  // leave a dangling pointer in _charlist.
  for (const GameTable::Character::Param& row : Tables::Game().Characters)
    if (!GameInfo::Instance().GetCharDataByTableID(row.ID)) _charlist.push_back(&row);
  Base::OnEnabled();
}

void UICharMainPanel::Renewal(bool bChildren) {
  constexpr int kOwned = 1578, kPoints = 1579;
  Base::Renewal(bChildren);
  _CharListInstance->UpdateList(true);
  FLocalizeString::SetLabel(kCharLabel, kOwned,
                            {GameInfo::Instance().CharList().size(), Tables::Game().Characters.size()});
  // The third number is the difference: 120 and 90 give 120, 90, 30.
  const int all = GameSupport::GetMaxAP(true), own = GameSupport::GetMaxAP(false);
  FLocalizeString::SetLabel(kAPLabel, kPoints, {all, own, all - own});
}
