#pragma once
#include "engine/scene/Component.h"
#include "game/data/GameTable.h"

// A thing of the figure room that the player switches on and off: snow before the window, fireworks. The name of its
// object is its key.
class FigureRoomFunc : public Component {
  CLASS(FigureRoomFunc, Component)
 public:
  int renderQueue = 0;  // of its materials

  const GameTable::RoomFunc::Param* Param = nullptr;

  void Init();
  void Activate();
  void Deactivate();
};
DESCRIBE(FigureRoomFunc, renderQueue)
