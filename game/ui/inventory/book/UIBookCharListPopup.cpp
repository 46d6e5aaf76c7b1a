/*
 * Lists the player's heroines in the book and counts them against all in the table. OnCreated
 * hands the list its two callbacks, InitComponent fills _charlist and has the list rebuilt, and
 * Renewal updates the counts and redraws the slots. Both callbacks read _charlist, so a change to
 * it has to be followed by UpdateList.
 */
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/UICharListSlot.h"
#include "game/ui/inventory/book/BookPage.h"

// The heroines that the book tells about: those of the player.
class UIBookCharListPopup : public BookList {
  CLASS(UIBookCharListPopup, BookList)
 public:
  Part<FList> _CharListInstance;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  int _GetCharElementCount() { return static_cast<int>(_charlist.size()); }
  void _UpdateCharListSlot(int index, UICharListSlot& slot) {
    slot.UpdateSlot(UICharListSlot::ePos::BookCharList, index, *_charlist[index]);
  }

  std::vector<const GameTable::Character::Param*> _charlist;
};
DESCRIBE(UIBookCharListPopup, _CharListInstance)
REGISTER_CLASS(UIBookCharListPopup)

void UIBookCharListPopup::OnCreated() {
  Base::OnCreated();
  _CharListInstance->Shows(this, &UIBookCharListPopup::_GetCharElementCount, &UIBookCharListPopup::_UpdateCharListSlot);
}

void UIBookCharListPopup::InitComponent() {
  // Emptied first, so that nothing from an earlier showing stays when GameInfo fills it.
  _charlist.clear();
  GameInfo::Instance().GetCharListTableData(_charlist);
  _CharListInstance->UpdateList(true);
}

void UIBookCharListPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  FLocalizeString::SetLabel(kOwnedLabel, "{0:N0}", {GameInfo::Instance().CharList().size()});
  FLocalizeString::SetLabel(kTotalLabel, "/{0:N0}", {Tables::Game().Characters.size()});
  _CharListInstance->RefreshNotMove();  // her scene was seen meanwhile
}
