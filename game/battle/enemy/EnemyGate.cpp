/*
 * Keeps a gate at super armour Lv2 from its set-up through each rebirth, marks its buff component
 * as unused and adds a sound to the common handling of hits.
 */
#include "game/battle/enemy/EnemyGate.h"

#include "engine/audio/SoundClip.h"
#include "engine/render/ModelPart.h"
#include "game/app/SoundManager.h"
#include "game/battle/buffs/CmptBuffDebuff.h"

REGISTER_CLASS(EnemyGate)

void EnemyGate::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  Base::Init(tableId, type, faceAniControllerPath);
  m_cmptBuffDebuff->Unused = true;
  ForceSetSuperArmor(eSuperArmor::Lv2);
}

// Its life begins without a shield, which would take the armour off again.
void EnemyGate::Reborn() {
  Base::Reborn();
  ForceSetSuperArmor(eSuperArmor::Lv2);
}

bool EnemyGate::OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
                      eHitState& hitState, Projectile* projectile, bool isUltimateSkill) {
  // The result is the base's alone; the sound follows each hit, whatever that result is.
  const bool broken = Base::OnHit(by, toExecuteType, event, damage, isCritical, hitState, projectile, isUltimateSkill);
  SoundManager::Instance().PlayFxSnd(SndHit.get());
  return broken;
}
