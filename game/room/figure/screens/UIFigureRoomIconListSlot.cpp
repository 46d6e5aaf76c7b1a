/*
 * Shows one figure of the table and lets the player buy it, place it or take it away. UpdateSlot
 * stores the figure's ID, on which the button handlers then act, so it has to run before them.
 * Placing and removing both go through Place, which changes the scene and then has the panel renew
 * its lists.
 */
#include "game/room/figure/screens/UIFigureRoomIconListSlot.h"

#include <algorithm>

#include "game/data/GameTable_Rooms.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/screens/FigureRoomScreens.h"
#include "game/room/figure/screens/UIFigureRoomPanel.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"

REGISTER_CLASS(UIFigureRoomIconListSlot)

static bool Stands(int figure) {
  // Being in the scene's list isn't enough: the figure must also have its placement flag set.
  const FigureRoomScene* room = FigureRoomScene::Current();
  return room && std::ranges::any_of(room->ListFigureInfo, [figure](const auto& info) {
           return info->data.placement && info->data.tableId == figure;
         });
}

void UIFigureRoomIconListSlot::UpdateSlot(const GameTable::RoomFigure::Param& figure) {
  m_tableId = figure.ID;
  if (Texture* icon = FigureIcon(figure)) texIcon->texture = icon;
  const bool owned = GameInfo::Instance().HasFigure(figure.ID), stands = owned && Stands(figure.ID);
  sprDisable.Show(!owned);
  btnBuy.Show(!owned);
  sprSet.Show(stands);
  btnSub.Show(stands);
}

void UIFigureRoomIconListSlot::OnBtnClick() {
  constexpr int kNoRoom = 3045;
  const auto* panel = ParentGO->Own<UIFigureRoomPanel>();
  // The sprite doubles as the mark of ownership that UpdateSlot left, so a figure that isn't owned
  // stops here.
  if (!panel || sprDisable->Live()) return;
  if (!panel->PossibleToSet()) return Toast(kNoRoom);
  Place(true);
}

void UIFigureRoomIconListSlot::OnBtnSub() {
  Place(false);
}

void UIFigureRoomIconListSlot::Place(bool placement) {
  FigureRoomScene* room = FigureRoomScene::Current();
  auto* panel = ParentGO->Own<UIFigureRoomPanel>();
  if (!room || !panel) return;
  room->PlacementFigure(m_tableId, placement);
  // The panel's count and its limit come from lists made earlier; without this they would still
  // show the state before the change.
  panel->Renewal(true);
}

void UIFigureRoomIconListSlot::OnBtnBuy() {
  auto* panel = ParentGO->Own<UIFigureRoomPanel>();
  const GameTable::RoomFigure::Param* figure = Tables::Game().FindRoomFigure(m_tableId);
  if (panel && figure) OfferRoomWare(*panel, RoomWare(eREWARDTYPE::ROOMFIGURE, m_tableId), FigureIconPath(*figure));
}
