/*
 * Lists the mission slots of the game table, one row for each, and frees the unsent cards when the
 * panel is disabled. InitComponent() rebuilds the list, while Renewal() refills it through
 * RefreshNotMove().
 */
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/room/dispatch/UICardDispatchListSlot.h"
#include "game/state/GameInfo.h"

// Sends supporters on missions that take hours, from slots which open one after the other.
class UICardDispatchPanel : public FComponent {
  CLASS(UICardDispatchPanel, FComponent)
 public:
  Part<FList> _listSlot;

  void OnCreated() override;
  void InitComponent() override { _listSlot->UpdateList(true); }
  void Renewal(bool bChildren) override;
  void OnDisabled() override;

 private:
  void ReleaseSupports();
  int SlotCount() { return static_cast<int>(Tables::Game().CardDispatchSlots.size()); }
  void UpdateListSlot(int index, UICardDispatchListSlot& row);
};
DESCRIBE(UICardDispatchPanel, _listSlot)
REGISTER_CLASS(UICardDispatchPanel)

void UICardDispatchPanel::OnCreated() {
  Base::OnCreated();
  _listSlot->InitBottomFixing();
  _listSlot->Shows(this, &UICardDispatchPanel::SlotCount, &UICardDispatchPanel::UpdateListSlot);
}

void UICardDispatchPanel::UpdateListSlot(int index, UICardDispatchListSlot& row) {
  // Rows count from 0 and slots from 1, so row 0 shows slot 1. A missing table entry leaves the
  // row untouched.
  const GameTable::CardDispatchSlot::Param* slot = Tables::Game().FindCardDispatchSlot(index + 1);
  if (slot) row.UpdateSlot(index, slot);
}

void UICardDispatchPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  _listSlot->RefreshNotMove();
}

void UICardDispatchPanel::OnDisabled() {
  Base::OnDisabled();
  ReleaseSupports();
}

// Cards that were placed, but not sent, are free again.
void UICardDispatchPanel::ReleaseSupports() {
  // A mission under way keeps its cards; the rest were placed on the client alone, and would stay
  // taken if they were not released here.
  for (const auto& dispatch : GameInfo::Instance().Dispatches())
    if (!dispatch->IsUnderWay()) dispatch->ReleaseCards();
}
