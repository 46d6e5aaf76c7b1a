/*
 * Decides whom an attack reaches and how it lands, then tells both sides. World::Hit copies the
 * event's record and passes it on by event type to a melee, projectile, direct or delayed check.
 * The first three derive an eHitState for a target from invincibility, super armour and a reserved
 * stun, call OnHit with it, then set the attacker's target list and report back. Melee and direct
 * hits share HitAll, while a projectile strikes a single collider. Delayed damage picks its
 * targets first, waits as a routine and then hits them without working out a state.
 */
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/HitBox.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"

using Colliders = std::vector<Ref<UnitCollider>>;

// ---- Who is reached

static std::uint32_t HitLayers(int attackerLayer) {
  auto bit = [](eLayer layer) { return 1u << +layer; };
  switch (static_cast<eLayer>(attackerLayer)) {
    case eLayer::Player:
    case eLayer::PlayerClone:
      return bit(eLayer::Enemy) | bit(eLayer::EnvObject) | bit(eLayer::EnemyGate);
    case eLayer::Enemy:
    case eLayer::EnvObject:
    case eLayer::EnemyClone:
      return bit(eLayer::Player) | bit(eLayer::OtherObject) | bit(eLayer::EnvObject);
    default:
      return bit(eLayer::Default) | bit(eLayer::EnvObject);
  }
}

static bool IsFigure(const UnitCollider& collider) {
  return collider.Owner && collider.Owner->charType() == eCharacterType::Figure;
}

static Colliders InHitBox(const AttackEvent& attack) {
  const HitBox box = HitBoxOf(*attack.sender, *attack.aniEvent);
  Colliders found;
  for (Shape* shape : Physics::InBox(box.centre, box.half, box.rotation, HitLayers(attack.sender->object().layer)))
    if (auto* collider = shape->Own<UnitCollider>(); collider && !IsFigure(*collider)) found.emplace_back(collider);
  return found;
}

// Stands in for InHitBox when the event has no box size: the sender's own candidates are narrowed
// by direction, angle and range, with no layer mask.
static Colliders InRange(const AttackEvent& attack) {
  Colliders found;
  for (const Ref<UnitCollider>& collider : attack.sender->GetTargetColliderList(false))
    if (collider && !IsFigure(*collider) &&
        attack.sender->IsTargetInAttackRange(collider.get(), attack.atkDir, attack.aniEvent->atkDirAngle,
                                             attack.aniEvent->atkRange))
      found.push_back(collider);
  return found;
}

static bool ActsBeyondReach(const Unit& unit) {
  const ActionSystem* actions = unit.actionSystem().get();
  return actions && (actions->IsCurrentQTEAction() || actions->IsCurrentUSkillAction());
}

static bool CanBeHit(const Unit* target) {
  return target && target->IsActivate() && target->IsShowMesh && !ActsBeyondReach(*target) && !target->isDying;
}

// ---- How it lands. Fail: not at all.

static bool IsInvincible(const Unit& target) {
  return target.CurrentSuperArmor == eSuperArmor::Invincible || target.TemporaryInvincible;
}

// A unit with a stun in reserve is not hit at all: on Fail the callers skip its OnHit.
static eHitState HitOrStun(const Unit& target) {
  return target.reserveStun ? eHitState::Fail : eHitState::Success;
}

// Invincibility is asked first, then Lv2 before Lv1. A special attack gets through Lv1 and goes on
// to HitOrStun, but Lv2 still turns it into OnlyDamage. notAniEventAtk takes the special rank
// away, so such an attack does only damage to Lv1 as well.
static eHitState MeleeState(const AttackEvent& attack, const Unit& target) {
  if (IsInvincible(target)) return eHitState::OnlyEffect;
  const bool special = Utility::IsSpecialAttack(attack.aniEvent->behaviour, nullptr) && !attack.notAniEventAtk;
  if (target.CurrentSuperArmor == eSuperArmor::Lv2) return eHitState::OnlyDamage;
  if (target.CurrentSuperArmor == eSuperArmor::Lv1 && !special) return eHitState::OnlyDamage;
  return HitOrStun(target);
}

static eHitState ProjectileState(const AttackEvent& attack, const Unit& target) {
  using Kind = Projectile::EProjectileAtkAttr;
  const Projectile* projectile = attack.projectile.get();
  const eSuperArmor armour = target.CurrentSuperArmor;
  if (IsInvincible(target)) return eHitState::OnlyEffect;
  // Compares armour by number, so it rests on the order of eSuperArmor's values. It returns before
  // HitOrStun, so a groggy attack succeeds even on a unit with reserveStun, and it stands before
  // the ONLY_DAMAGE test, so such a projectile can succeed too.
  if (+armour <= +eSuperArmor::Lv1 && attack.aniEvent->behaviour == eBehaviour::GroggyAttack) return eHitState::Success;
  if (projectile && projectile->ProjectileAtkAttr == Kind::ONLY_DAMAGE) return eHitState::OnlyDamage;
  if (armour == eSuperArmor::Lv2) return eHitState::OnlyDamage;
  // A NORMAL projectile loses the special rank whatever its behaviour, so Lv1 armour reduces it to
  // OnlyDamage.
  const bool special = Utility::IsSpecialAttack(attack.aniEvent->behaviour, projectile) && !attack.notAniEventAtk &&
                       !(projectile && projectile->ProjectileAtkAttr == Kind::NORMAL);
  if (armour == eSuperArmor::Lv1 && !special) return eHitState::OnlyDamage;
  return HitOrStun(target);
}

// Ultimate skills pierce everything but in the arena.
static eHitState DirectState(const AttackEvent& attack, const Unit& target, eSTAGETYPE stage) {
  // Invincibility stops an ultimate skill only in STAGE_PVP. Armour doesn't count against it in
  // either case, but reserveStun still does through HitOrStun.
  if ((stage == eSTAGETYPE::STAGE_PVP || !attack.isUltimateSkill) && IsInvincible(target)) return eHitState::OnlyEffect;
  if (attack.isUltimateSkill) return HitOrStun(target);
  if (attack.onlyDamageHit) return eHitState::OnlyDamage;
  return MeleeState(attack, target);
}

// ---- The hits

// Its sender may fill the record again before the last target has been hit: by striking back, for one.
void World::Hit(const std::shared_ptr<AttackEvent>& sent) {
  const auto attack = std::make_shared<AttackEvent>(*sent);
  if (attack->eventType == eEventType::EVENT_BATTLE_ON_MELEE_ATTACK) CheckMeleeAttack(*attack);
  if (attack->eventType == eEventType::EVENT_BATTLE_ON_PROJECTILE_ATTACK) CheckProjectileHit(*attack);
  if (attack->eventType == eEventType::EVENT_BATTLE_ON_DIRECT_HIT) CheckDirectHit(*attack);
  // Gets the shared pointer and not a reference, because its routine still reads the record after
  // Hit has returned.
  if (attack->eventType == eEventType::EVENT_BATTLE_DAMAGE_ONCE) DamageOnce(attack);
}

// Yields 0 when the attacker has no action system or its current action is not a skill.
static int CurrentSkillId(const Unit& attacker) {
  ActionSystem* actions = attacker.actionSystem().get();
  const auto* skill = actions ? actions->GetCurrentAction<ActionSelectSkillBase>() : nullptr;
  return skill ? skill->TableId : 0;
}

// Hits each unit among the candidates once, and tells the attacker how it went. Its targets may strike back meanwhile.
void World::HitAll(const AttackEvent& attack, const Colliders& candidates,
                   const std::function<eHitState(const Unit&)>& stateOf, int skillId) {
  const Ref<Unit> attacker = attack.sender;
  const Unit::AniEventRef aniEvent = attack.aniEvent;
  std::vector<Ref<Unit>> hit;
  bool success = false, critical = false;
  for (const Ref<UnitCollider>& collider : candidates) {
    Unit* target = collider ? collider->Owner.get() : nullptr;
    if (!target || !attacker) continue;
    // A unit may own several colliders. OnHit runs for the first, but each adds to its own
    // HitCount: three colliders of one unit give one OnHit and three counts. A unit that failed is
    // not entered in the list, so its next collider asks stateOf anew.
    if (std::find(hit.begin(), hit.end(), target) == hit.end()) {
      if (!CanBeHit(target)) continue;
      eHitState state = stateOf(*target);
      if (state == eHitState::Fail) continue;
      success |= state == eHitState::Success;
      hit.emplace_back(target);
      critical = attack.isCritical;
      target->OnHit(*attacker, attack.ToExecuteType, aniEvent, attack.atkPower, critical, state, nullptr,
                    attack.isUltimateSkill);
    }
    if (collider) ++collider->HitCount;
  }
  // With nobody hit, the attacker keeps its former target list and gets no report.
  if (hit.empty() || !attacker) return;

  attacker->SetListTarget(hit);
  // One Success is enough: two targets with OnlyDamage and one with Success are reported as a
  // success. A round of nothing but OnlyEffect goes to OnOnlyDamageAttack.
  if (success)
    attacker->OnSuccessAttack(aniEvent, attack.notAniEventAtk, skillId, attack.IsProjectile, critical, nullptr);
  else
    attacker->OnOnlyDamageAttack(aniEvent, attack.notAniEventAtk, skillId, attack.IsProjectile, critical, nullptr);
}

bool World::HitsCount() const {
  return !Director::IsPlaying && !IsEndGame && !(ClearMode == eClearMode::BossDie && IsBossDead);
}

void World::CheckMeleeAttack(const AttackEvent& attack) {
  if (!HitsCount() || !attack.sender || !attack.aniEvent) return;
  const bool hasBox = attack.aniEvent->hitBoxSize != Vec3();
  auto stateOf = [&](const Unit& target) { return MeleeState(attack, target); };
  HitAll(attack, hasBox ? InHitBox(attack) : InRange(attack), stateOf, CurrentSkillId(*attack.sender));
}

void World::CheckProjectileHit(const AttackEvent& attack) {
  if (!HitsCount() || !attack.sender || !attack.aniEvent || attack.listTargetCollider.empty()) return;
  // Only the first collider of the list is struck.
  const Ref<UnitCollider> collider = attack.listTargetCollider[0];
  const Ref<Unit> attacker = attack.sender;
  Unit* target = collider ? collider->Owner.get() : nullptr;
  if (!CanBeHit(target)) return;
  eHitState state = ProjectileState(attack, *target);
  if (state == eHitState::Fail) return;
  const Ref<Projectile> projectile = attack.projectile;
  const int skillId = projectile ? projectile->OwnerActionTableId : 0;
  bool critical = attack.isCritical;
  target->OnHit(*attacker, attack.ToExecuteType, attack.aniEvent, attack.atkPower, critical, state, projectile.get(),
                attack.isUltimateSkill);
  if (collider) ++collider->HitCount;
  if (!attacker) return;

  attacker->SetListTarget({Ref<Unit>(target)});
  // Unlike in HitAll, OnlyEffect gives no report here, though the target list is already set.
  if (state == eHitState::Success)
    attacker->OnSuccessAttack(attack.aniEvent, attack.notAniEventAtk, skillId, true, critical, projectile.get());
  if (state == eHitState::OnlyDamage)
    attacker->OnOnlyDamageAttack(attack.aniEvent, attack.notAniEventAtk, skillId, true, critical, projectile.get());
}

void World::CheckDirectHit(const AttackEvent& attack) {
  // Doesn't ask HitsCount: of its conditions only Director::IsPlaying counts here, so a direct hit
  // still lands after IsEndGame.
  if (Director::IsPlaying || !attack.sender || !attack.aniEvent) return;
  auto stateOf = [&](const Unit& target) { return DirectState(attack, target, StageType); };
  const int current = CurrentSkillId(*attack.sender);
  // The running skill's id goes first, then the event's own. A negative ActionTableId such as -1
  // becomes 0, the value for no skill.
  HitAll(attack, attack.listTargetCollider, stateOf, current ? current : std::max(attack.ActionTableId, 0));
}

// ---- Damage that comes later, once

void World::DamageOnce(const std::shared_ptr<AttackEvent>& attack) {
  // Stops a routine that is still waiting, so its damage is dropped and the newest event's takes
  // its place.
  Halt(mCrDamageOnce);
  Run(DelayedDamageOnce(attack), mCrDamageOnce);
}

static void ShowAttackerEffect(const AttackEvent& attack) {
  using Type = EffectManager::eType;
  const auto type = static_cast<Type>(attack.attackerEffType);
  if (type == Type::Common) EffectManager::Instance().Play(attack.sender.get(), attack.attackerEffId, type);
  if (type != Type::Common_Show_CenterOfEnemies) return;

  Vec3 centre;
  float count = 0;
  for (const Ref<UnitCollider>& collider : attack.listTargetCollider) {
    const Unit* target = collider ? collider->Owner.get() : nullptr;
    if (!target || !target->IsActivate()) continue;
    centre += target->object().World().position;
    ++count;
  }
  if (count == 0) return;
  // The mean of the active targets: x of 2 and 6 sum to 8, and times 1/2 that gives 4. The height
  // is then the sender's, so targets in the air don't lift the effect.
  centre = centre * (1 / count);
  centre.y = attack.sender->object().World().position.y;
  EffectManager::Instance().Play(centre, attack.attackerEffId, type);
}

// Takes the pointer by value, so the routine's own frame keeps the record alive across the wait.
Routine World::DelayedDamageOnce(std::shared_ptr<AttackEvent> attack) {
  if (IsEndGame || !attack->sender || attack->listTargetCollider.empty()) co_return;
  ShowAttackerEffect(*attack);

  std::vector<Ref<Unit>> targets;
  for (const Ref<UnitCollider>& collider : attack->listTargetCollider) {
    Unit* target = collider ? collider->Owner.get() : nullptr;
    // The choice falls before the delay and isn't repeated after it, so a unit that turns
    // invincible meanwhile is still hit. Unlike CanBeHit it wants HP left and bars invincible
    // units, but doesn't look at IsShowMesh.
    if (target && target->IsActivate() && target->curHp() > 0 && !ActsBeyondReach(*target) && !target->isDying &&
        !IsInvincible(*target))
      targets.emplace_back(target);
  }
  if (!targets.empty()) attack->sender->SetListTarget(targets);

  co_yield Seconds(attack->delay);
  for (const Ref<Unit>& target : targets) {
    if (!target || !attack->sender) continue;
    bool critical = attack->isCritical;
    auto state = eHitState::Success;
    target->OnHit(*attack->sender, attack->ToExecuteType, attack->aniEvent, attack->atkPower, critical, state, nullptr,
                  attack->isUltimateSkill);
  }
}
