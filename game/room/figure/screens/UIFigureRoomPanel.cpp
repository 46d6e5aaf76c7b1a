#include "game/room/figure/screens/UIFigureRoomPanel.h"

#include "engine/base/Log.h"

bool UIFigureRoomPanel::PossibleToSet() const {
  NOT_BUILT;
  return false;
}
void UIFigureRoomPanel::SaveIconIndex(int) {
  NOT_BUILT;
}
void UIFigureRoomPanel::SelectFigureMoveToEditMode(const FigureData&) {
  NOT_BUILT;
}
void UIFigureRoomPanel::AllRoomThemeFuncOff() {
  NOT_BUILT;
}
void UIFigureRoomPanel::OnBtnBackToLobby() {
  NOT_BUILT;
}
void UIFigureRoomPanel::DoorToLobby() {
  NOT_BUILT;
}
