#pragma once
#include "game/battle/unit/Unit.h"

// The fighting unit of a heroine.
class Player : public Unit {
  CLASS(Player, Unit)
 public:
  void SetData(int tableId) override;
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
};
