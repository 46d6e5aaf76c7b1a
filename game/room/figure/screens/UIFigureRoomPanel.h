#pragma once
#include "game/ui/framework/Screen.h"

struct FigureData;

// The figure room's main menu: its theme and functions, and the figures that stand in it.
class UIFigureRoomPanel : public FComponent {
  CLASS(UIFigureRoomPanel, FComponent)
 public:
  bool PossibleToSet() const;     // there is room for one more
  void SaveIconIndex(int index);  // the list goes back there after a purchase
  void SelectFigureMoveToEditMode(const FigureData& data);
  void AllRoomThemeFuncOff();
  void OnBtnBackToLobby();  // asks whether to save
  void DoorToLobby();
};
