/*
 * Fills a row of the edit panel's action list and passes its taps to that panel, found through
 * ParentGO. FillAni in the panel supplies the action and whether the posed figure has it. The row
 * keeps a pointer to that action, which the later taps use.
 */
#include "game/room/figure/screens/UIFigureRoomAniListSlot.h"

#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/room/figure/screens/FigureRoomScreens.h"
#include "game/room/figure/screens/UIFigureRoomEditModePanel.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(UIFigureRoomAniListSlot)

void UIFigureRoomAniListSlot::UpdateSlot(const GameTable::RoomAction::Param& action, bool used) {
  param = &action;
  FLocalizeString::SetLabel(lbName, action.Name);
  const bool owned = GameInfo::Instance().IsRoomAction(action.ID);
  sprDisable.Show(!owned);
  btnBuy.Show(!owned);
  sprSet.Show(used);
  btnSub.Show(used);
}

void UIFigureRoomAniListSlot::OnBtnClick() {
  auto* panel = ParentGO->Own<UIFigureRoomEditModePanel>();
  // The live sprDisable set by UpdateSlot marks an action that isn't owned, so tapping such a row
  // plays nothing.
  if (panel && param && !sprDisable->Live()) panel->OnSelectFigureActionSlot(*param);
}
void UIFigureRoomAniListSlot::OnBtnSub() {
  if (auto* panel = ParentGO->Own<UIFigureRoomEditModePanel>()) panel->OnUnselectFigureActionSlot();
}
void UIFigureRoomAniListSlot::OnBtnBuy() {
  auto* panel = ParentGO->Own<UIFigureRoomEditModePanel>();
  if (panel && param) OfferRoomWare(*panel, Tables::Game().FindStoreRoom(param->StoreRoomID));
}
