#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

// A face, or a motion, that the posed figure can take.
class UIFigureRoomAniListSlot : public FSlot {
  CLASS(UIFigureRoomAniListSlot, FSlot)
 public:
  Part<TextLabel> lbName;
  Part<AtlasSprite> sprDisable, sprSet;  // it isn't owned; the figure has it
  Part<PushButton> btnBuy, btnSub;

  void UpdateSlot(const GameTable::RoomAction::Param& action, bool used);
  void OnBtnClick();
  void OnBtnSub();
  void OnBtnBuy();

 private:
  const GameTable::RoomAction::Param* param = nullptr;
};
DESCRIBE(UIFigureRoomAniListSlot, lbName, sprDisable, sprSet, btnBuy, btnSub)
OPERATIONS(UIFigureRoomAniListSlot, OnBtnClick, OnBtnSub, OnBtnBuy)
