
#include "engine/base/Log.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/Projectile.h"

bool Unit::OnAttack(AniEventRef event, float atkRatio, bool notAniEventAtk) {
  if (!notAniEventAtk) {
    m_onAttackAniEvent = event;
    curSuccessAttack = false;
    curHitState = eHitState::Fail;
  }
  m_atkDir = event->atkDirection;
  if (m_actionSystem && m_actionSystem->IsCurrentUSkillAction()) m_atkDir = eAttackDirection::Skip;
  m_atkEvent->Set(eEventType::EVENT_BATTLE_ON_MELEE_ATTACK, this, eToExecuteType::Unit, event,
                  GetAttackPower(*event) * atkRatio, m_atkDir, decideCritical, 0, 0, nullptr, 0, notAniEventAtk, false,
                  false, 0, false);
  EventMgr::Instance().SendEvent(m_atkEvent);
  return true;
}

bool Unit::OnAttackOnEndAction(AniEventRef) {
  NOT_BUILT;
  return {};
}
float Unit::GetAttackPower(const sEvent& event) const {
  return m_attackPower * event.atkRatio;
}

void Unit::OnSuccessAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                           bool isCritical, Projectile* projectile) {
  if (notAniEventAtk) return;
  if (!event->startEvent && event->atkEndFrame > 0) event->startEvent = true;
  ExecuteBattleOption(eBOTimingType::OnAttack, 0, isProjectile, false, projectile);
  if (isCritical) ExecuteBattleOption(eBOTimingType::OnCriAttack, 0, isProjectile, false, projectile);
  bool normal = m_actionSystem && m_actionSystem->IsCurrentNormalAttackAction();
  ExecuteBattleOption(normal ? eBOTimingType::OnNormalAttack : eBOTimingType::OnSkillAttack, actionTableId,
                      isProjectile, false, projectile);
}

void Unit::OnOnlyDamageAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                              bool isCritical, Projectile* projectile) {
  Unit::OnSuccessAttack(event, notAniEventAtk, actionTableId, isProjectile, isCritical, projectile);
}

void Unit::EndBattleOption(int) {
  NOT_BUILT;
}
bool Unit::OnFire(AniEventRef) {
  NOT_BUILT;
  return {};
}
void Unit::OnProjectileHit(Projectile*, UnitCollider*, bool) {
  NOT_BUILT;
}
ActionBase* Unit::CommandAction(eActionCommand command, ActionParam param) {
  return m_actionSystem ? m_actionSystem->DoAction(command, param, true) : nullptr;
}

void Unit::SetAtkPowerUpRate(const BuffEvent&) {
  NOT_BUILT;
}
void Unit::ClearAtkPowerUpRate() {
  NOT_BUILT;
}
