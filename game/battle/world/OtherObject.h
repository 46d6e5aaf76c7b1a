#pragma once
#include "game/battle/unit/Unit.h"
#include "game/data/GameClientTable.h"

class Texture;

// What a stage asks the player to protect. It doesn't fight; its death loses the stage.
class OtherObject : public Unit {
  CLASS(OtherObject, Unit)
 public:
  float FearDistance = 5;  // metres: enemies that are nearer frighten it

  const GameClientTable::Monster::Param* Data = nullptr;
  Ref<Texture> Portrait;
  int HitCount = 0;  // hits that it felt

  void SetData(int tableId) override;
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void OnFixedStep() override;
  bool OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
             eHitState& hitState, Projectile* projectile, bool isUltimateSkill) override;
  void OnHitEnd();

 private:
  bool mbFear = false;
};
DESCRIBE(OtherObject, FearDistance)
