#include "game/battle/enemy/EnemyGate.h"

#include "engine/audio/SoundClip.h"
#include "engine/base/Log.h"
#include "engine/render/ModelPart.h"

REGISTER_CLASS(EnemyGate)

void EnemyGate::SetSpawnPoint(BattleSpawnPoint*) {
  NOT_BUILT;
}
void EnemyGate::Init(int, eCharacterType, const std::string&) {
  NOT_BUILT;
}
bool EnemyGate::OnHit(Unit&, eToExecuteType, AniEventRef, float, bool&, eHitState&, Projectile*, bool) {
  NOT_BUILT;
  return {};
}
