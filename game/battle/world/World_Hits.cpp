#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"

std::vector<UnitCollider*> World::InHitBox(const AttackEvent& attack) const {
  const Unit& attacker = *attack.sender;
  const sEvent& event = *attack.aniEvent;
  const Place& place = attacker.object().World();
  Vec3 anchor = place.position, turn;
  SceneObject* bone = attacker.aniEvent() ? attacker.aniEvent()->GetBoneByName(event.hitBoxBoneName) : nullptr;
  if (bone) anchor = bone->World().position;
  if (bone && event.useBoneRot) {
    anchor += bone->Forward() * (event.hitBoxSize.z / 2);
    turn = EulerAngles(bone->World().rotation);
  }
  Quat rotation = event.useBoneRot ? Euler(turn + event.hitBoxRotation) : Euler({0, EulerAngles(place.rotation).y, 0});
  std::uint32_t mask = Utility::GetEnemyLayer(attacker.object().layer) | 1u << +eLayer::EnvObject;
  std::vector<UnitCollider*> found;
  for (Shape* shape :
       Physics::InBox(anchor + place.rotation * event.hitBoxPosition, event.hitBoxSize * 0.5f, rotation, mask))
    if (auto* collider = shape->Own<UnitCollider>()) found.push_back(collider);
  return found;
}

void World::CheckMeleeAttack(const AttackEvent& attack) {
  if (Director::IsPlaying || IsEndGame || (ClearMode == eClearMode::BossDie && IsBossDead)) return;
  mListHitTarget.clear();
  const sEvent& event = *attack.aniEvent;
  bool success = false, critical = false;
  for (UnitCollider* collider : InHitBox(attack)) {
    Unit* target = collider->Owner.get();
    if (!target || !target->IsActivate() || !target->IsShowMesh || target->isDying) continue;
    if (std::find(mListHitTarget.begin(), mListHitTarget.end(), target) != mListHitTarget.end()) continue;
    eHitState state = eHitState::Fail;
    eSuperArmor armour = target->CurrentSuperArmor;
    bool special = Utility::IsSpecialAttack(event.behaviour, nullptr);
    if (armour == eSuperArmor::Invincible || target->TemporaryInvincible) {
      state = eHitState::OnlyEffect;
    } else if (armour == eSuperArmor::Lv2 || (armour == eSuperArmor::Lv1 && (!special || attack.notAniEventAtk))) {
      state = eHitState::OnlyDamage;
    } else if (target->reserveStun) {
      continue;
    } else {
      state = eHitState::Success;
      success = true;
    }
    mListHitTarget.emplace_back(target);
    critical = attack.isCritical;
    target->OnHit(*attack.sender, attack.ToExecuteType, attack.aniEvent, attack.atkPower, critical, state, nullptr,
                  attack.isUltimateSkill);
    ++collider->HitCount;
  }
  if (mListHitTarget.empty()) return;
  Unit& attacker = *attack.sender;
  attacker.SetListTarget(mListHitTarget);
  auto* skill = attacker.actionSystem() ? attacker.actionSystem()->GetCurrentAction<ActionSelectSkillBase>() : nullptr;
  int tableId = skill ? skill->TableId : 0;
  if (success)
    attacker.OnSuccessAttack(attack.aniEvent, attack.notAniEventAtk, tableId, false, critical, nullptr);
  else
    attacker.OnOnlyDamageAttack(attack.aniEvent, attack.notAniEventAtk, tableId, false, critical, nullptr);
}

void World::CheckProjectileHit(const AttackEvent&) {
  NOT_BUILT;
}
void World::CheckDirectHit(const AttackEvent&) {
  NOT_BUILT;
}
void World::DamageOnce(const std::shared_ptr<AttackEvent>&) {
  NOT_BUILT;
}
Routine World::DelayedDamageOnce(std::shared_ptr<AttackEvent>) {
  NOT_BUILT;
  co_return;
}
