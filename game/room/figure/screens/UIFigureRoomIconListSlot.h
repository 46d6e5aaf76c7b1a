#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

// A figure that can be placed in the room.
class UIFigureRoomIconListSlot : public FSlot {
  CLASS(UIFigureRoomIconListSlot, FSlot)
 public:
  Part<AtlasSprite> sprDisable, sprSet;  // it isn't owned; it stands
  Part<TextureView> texIcon;
  Part<PushButton> btnBuy, btnSub;

  void UpdateSlot(const GameTable::RoomFigure::Param& figure);
  void OnBtnClick();
  void OnBtnSub();
  void OnBtnBuy();

 private:
  void Place(bool placement);
  int m_tableId = 0;
};
DESCRIBE(UIFigureRoomIconListSlot, sprDisable, sprSet, texIcon, btnBuy, btnSub)
OPERATIONS(UIFigureRoomIconListSlot, OnBtnClick, OnBtnSub, OnBtnBuy)
