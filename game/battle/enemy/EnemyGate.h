#pragma once
#include "game/battle/enemy/Enemy.h"

class SoundClip;

// A gate that a spawn point puts up: it loses HP and never reacts.
class EnemyGate : public Enemy {
  CLASS(EnemyGate, Enemy)
 public:
  Ref<SoundClip> SndHit;
  Ref<BattleSpawnPoint> SpawnPoint;

  void SetSpawnPoint(const Ref<BattleSpawnPoint>& spawnPoint) { SpawnPoint = spawnPoint; }
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void Reborn() override;
  bool OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
             eHitState& hitState, Projectile* projectile, bool isUltimateSkill) override;
};
DESCRIBE(EnemyGate, SndHit)
