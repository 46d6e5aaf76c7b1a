/*
 * Turns the attack moments of a unit into battle events and runs the battle options that follow
 * from a strike. OnAttack fills m_atkEvent for melee; OnFire launches projectiles, and
 * OnProjectileHit fills the same event when one lands, after which EventMgr sends it.
 * OnSuccessAttack and OnOnlyDamageAttack take the outcome and sort it into skill or normal,
 * critical or not. The event object is reused, so what one attack wrote holds only until the next
 * one is set.
 */
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/player/AttachObject.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/player/DroneUnit.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/Projectile.h"

// OnAttack multiplies this once more by its own atkRatio: a power of 200 with 1.5 in the event and
// 0.5 from the caller gives 150.
float Unit::GetAttackPower(const sEvent& event) const {
  return m_attackPower * event.atkRatio;
}

// Attacks of ultimate skills reach all in their box, whatever the direction.
bool Unit::OnAttack(AniEventRef event, float atkRatio, bool notAniEventAtk) {
  // A strike that doesn't come from an animation event leaves the remembered event and the success
  // flag to the swing that may be under way.
  if (!notAniEventAtk) {
    m_onAttackAniEvent = event;
    curSuccessAttack = false;
  }
  m_atkDir = event->atkDirection;
  if (m_actionSystem && m_actionSystem->IsCurrentUSkillAction()) m_atkDir = eAttackDirection::Skip;
  m_atkEvent->Set(eEventType::EVENT_BATTLE_ON_MELEE_ATTACK, this, eToExecuteType::Unit, event,
                  GetAttackPower(*event) * atkRatio, m_atkDir, decideCritical, 0, 0, nullptr, 0, notAniEventAtk, false,
                  false, 0, false);
  EventMgr::Instance().SendEvent(m_atkEvent);
  return true;
}

// Plays the effects and sounds of the event itself before it strikes, and the strike counts as one
// of an animation event, so curSuccessAttack starts over.
bool Unit::OnAttackOnEndAction(AniEventRef event) {
  m_aniEvent->PlayEventParticles(event->effects, true);
  m_aniEvent->PlaySound(event->soundEffs);
  return OnAttack(event, 1, false);
}

// Runs the options of all moments that an attack stands for.
static void ReportAttack(Unit& unit, sEvent& event, bool isSkill, int actionTableId, bool isProjectile, bool isCritical,
                         Projectile* projectile) {
  using enum eBOTimingType;
  if (event.atkEndFrame > 0) event.startEvent = true;  // its window doesn't strike again
  // The general moments run before the specific ones and get 0 for the action, while the specific
  // ones get its table id. A critical hit of a skill runs four: OnAttack, OnCriAttack,
  // OnSkillAttack and OnCriSkillAttack. A plain normal hit runs two.
  unit.ExecuteBattleOption(eBOTimingType::OnAttack, 0, isProjectile, false, projectile);
  if (isCritical) unit.ExecuteBattleOption(OnCriAttack, 0, isProjectile, false, projectile);
  unit.ExecuteBattleOption(isSkill ? OnSkillAttack : OnNormalAttack, actionTableId, isProjectile, false, projectile);
  if (isCritical)
    unit.ExecuteBattleOption(isSkill ? OnCriSkillAttack : OnCriNormalAttack, actionTableId, isProjectile, false,
                             projectile);
}

void Unit::OnSuccessAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                           bool isCritical, Projectile* projectile) {
  // Damage without an animation event behind it runs no options.
  if (notAniEventAtk) return;
  // Without an action system the strike counts as a skill.
  bool isSkill = !m_actionSystem || !m_actionSystem->IsCurrentNormalAttackAction();
  // A projectile can land when its unit is already in another action, so the action that fired it
  // decides and not the current one. A combo attack under a normal attack command is normal, and
  // so is an id that finds no skill.
  if (isProjectile && actionTableId > 0 && m_actionSystem) {
    auto* skill = m_actionSystem->GetActionOrNullByTableId<ActionSelectSkillBase>(actionTableId);
    isSkill =
        skill && !(dynamic_cast<ActionComboAttack*>(skill) && ActionSystem::IsNormalAttackAction(skill->actionCommand));
  }
  ReportAttack(*this, *event, isSkill, actionTableId, isProjectile, isCritical, projectile);
}

void Unit::OnOnlyDamageAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                              bool isCritical, Projectile* projectile) {
  if (notAniEventAtk) return;
  bool isSkill = !m_actionSystem || !m_actionSystem->IsCurrentNormalAttackAction();
  // Here the id alone decides: whatever skill is found for it counts as one, a combo attack too.
  if (isProjectile && actionTableId > 0 && m_actionSystem)
    isSkill = m_actionSystem->GetActionOrNullByTableId<ActionSelectSkillBase>(actionTableId);
  ReportAttack(*this, *event, isSkill, actionTableId, isProjectile, isCritical, projectile);
}

void Unit::EndBattleOption(int battleOptionSetId) {
  if (m_buffStats) m_buffStats->RemoveBuffStat(battleOptionSetId);
  m_cmptBuffDebuff->RemoveExecute(battleOptionSetId, false, false);
}

// False means that there was no target. With a target the result is true, even if no projectile
// was free to go.
bool Unit::OnFire(AniEventRef event) {
  UnitCollider* target = GetMainTargetCollider(false);
  if (!target) return false;
  ActionBase* action = m_actionSystem ? m_actionSystem->currentAction() : nullptr;
  int fired = 0;
  for (const sProjectileInfo& info : event->projectiles) {
    // Only launches are counted, not entries passed over. With a projectileSize of 2 and four
    // entries of which the first is still flying, the second and third are fired.
    if (fired >= event->projectileSize) break;
    if (!info.projectile || info.projectile->IsActivate()) continue;
    info.projectile->Fire(this, eToExecuteType::Unit, event, info, target->Owner.get(), action ? action->TableId : -1,
                          nullptr, action);
    ++fired;
  }
  return true;
}

void Unit::OnProjectileHit(Projectile* projectile, UnitCollider* targetCollider, bool notAniEventAtk) {
  using enum Projectile::EProjectileAtkAttr;
  const AniEventRef event = projectile->evt();
  float power = GetAttackPower(*event);
  // The attribute of the projectile decides what the hit does to its target. It is written into
  // the event because that is what the receivers get; the default case keeps the behaviour the
  // event already has.
  switch (projectile->ProjectileAtkAttr) {
    case KNOCKBACK:
      event->behaviour = eBehaviour::KnockBackAttack;
      break;
    case DOWN:
      event->behaviour = eBehaviour::DownAttack;
      break;
    case UPPER:
      event->behaviour = eBehaviour::UpperAttack;
      break;
    case STUN:
      event->behaviour = eBehaviour::StunAttack;
      break;
    case GROGGY:
      event->behaviour = eBehaviour::GroggyAttack;
      break;
    default:
      break;
  }
  event->atkAttr = projectile->AttackAttr;
  event->isRangeAttack = true;

  auto* drone = dynamic_cast<DroneUnit*>(this);
  // A drone of a character strikes in the name of its owner, though the power above was taken from
  // the drone itself.
  bool forOwner = drone && drone->DroneType == DroneUnit::eDroneType::ByCharacter && drone->Owner;
  m_atkEvent->SetWithSingleTarget(eEventType::EVENT_BATTLE_ON_PROJECTILE_ATTACK, forOwner ? drone->Owner.get() : this,
                                  projectile->ToExecuteType, event, power, m_atkDir, false, 0, 0, targetCollider, 0,
                                  notAniEventAtk, false, false, 0, false);
  // Not among the arguments of SetWithSingleTarget, so it has to be filled in before the event is
  // sent.
  m_atkEvent->projectile = projectile;
  EventMgr::Instance().SendEvent(m_atkEvent);
  // The behaviour chosen above is for this one hit; the next one with the same event starts from
  // Projectile again.
  event->behaviour = eBehaviour::Projectile;
}

// Supporter commands go to the second action system if there is one, and then the result is null
// even when the action was started. Callers can't read null as a refusal there.
ActionBase* Unit::CommandAction(eActionCommand actionCommand, ActionParam param) {
  if (m_actionSystem2 && ActionSystem::IsSupporterAction(actionCommand)) {
    m_actionSystem2->DoAction(actionCommand, param, true);
    return nullptr;
  }
  return m_actionSystem ? m_actionSystem->DoAction(actionCommand, param, true) : nullptr;
}

// An attachedEffId of 0 means that the weapon carries no effect, so a second stop does nothing.
static void StopWeaponEffect(AttachObject& weapon) {
  if (weapon.attachedEffId > 0)
    EffectManager::Instance().StopEffImmediate(weapon.attachedEffId, EffectManager::eType::Common, &weapon.object());
  weapon.attachedEffId = 0;
}
void Unit::SetAtkPowerUpRate(const BuffEvent& event) {
  if (event.effId <= 0) return;
  for (auto slot : {AttachObject::eTYPE::WEAPON_R, AttachObject::eTYPE::WEAPON_L}) {
    AttachObject* weapon = m_costumeUnit->GetAttachObject(slot);
    // The same effect is left running, so repeating the buff doesn't restart it. A different one
    // replaces the old, since a weapon remembers a single id and could no longer stop the first.
    if (!weapon || weapon->attachedEffId == event.effId) continue;
    StopWeaponEffect(*weapon);
    weapon->attachedEffId = event.effId;
    EffectManager::Instance().Play(&weapon->object(), event.effId, EffectManager::eType::Common);
  }
}
void Unit::ClearAtkPowerUpRate() {
  for (auto slot : {AttachObject::eTYPE::WEAPON_R, AttachObject::eTYPE::WEAPON_L})
    if (AttachObject* weapon = m_costumeUnit->GetAttachObject(slot)) StopWeaponEffect(*weapon);
}
