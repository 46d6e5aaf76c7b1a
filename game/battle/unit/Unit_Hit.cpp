#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/Projectile.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"

// Without secondary stats and buffs: damage = power x spread x (1 - defence), times 1.75 when critical.
float Unit::CalcDamage(Unit& by, eToExecuteType toExecuteType, float damage, bool& isCritical, bool, bool skipCritical,
                       Projectile* projectile, bool) {
  const BattleConfig& config = Tables::Battle();
  by.LastProjectile = projectile;
  float value = damage;
  auto* skill = by.actionSystem() ? by.actionSystem()->GetCurrentAction<ActionSelectSkillBase>() : nullptr;
  if (toExecuteType == eToExecuteType::Unit && skill && skill->MaxCoolTime > 0) {
    value += value * by.IncreaseSkillAtkValue;
    value += value * config.CharSkillDmgRatio;
  }
  isCritical = by.decideCritical;
  if (!skipCritical && !isCritical)
    isCritical = by.m_criticalRate * by.m_fixCriticalRate > static_cast<float>(Random::Whole(0, 10'000));
  if (isCritical) value *= config.CriticalDmgRatio;
  value *= Random::Real(config.MinDmgRndRatio, config.MaxDmgRndRatio);
  value -= value * std::min(1.0f, m_defenceRate / 10'000);
  return by.lastAttackPower = std::max(0.0f, value);
}

bool Unit::OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
                 eHitState& hitState, Projectile* projectile, bool isUltimateSkill) {
  if (ignoreHit || !IsActivate() || m_curHp <= 0) return false;
  if (CurrentSuperArmor == eSuperArmor::Invincible && !isUltimateSkill) hitState = eHitState::OnlyEffect;
  m_attacker = &by;
  m_attackerAniEvent = event;
  bool pausesAttacker = !event->isRangeAttack && !projectile;
  if (hitState == eHitState::OnlyEffect) {
    if (pausesAttacker) by.StartPauseFrame(false, event->pauseFrame, true);
    return false;
  }
  bool critical = false;
  float taken =
      CalcDamage(by, toExecuteType, damage, critical, event->isRangeAttack, false, projectile, isUltimateSkill);
  isCritical = critical;
  SubHp(taken, isCritical);
  if (m_curHp < 1) m_curHp = 0;
  if (m_curHp <= 0 && !m_lockDie) {
    hitState = eHitState::Success;
    return false;
  }
  if (hitState == eHitState::OnlyDamage && pausesAttacker) by.StartPauseFrame(false, event->pauseFrame, true);
  if (hitState == eHitState::Success) by.curSuccessAttack = true;
  ExecuteBattleOption(eBOTimingType::OnHit, 0, false, false, nullptr);
  return false;
}

void Unit::StartPauseFrame(bool isCritical, float pauseFrame, bool isAttacker) {
  if (withoutAniEvent || m_curHp <= 0 || !IsActivate()) return;
  const BattleConfig& config = Tables::Battle();
  if (config.SamePauseFrameOnHit || !isAttacker) pauseFrame *= config.PauseFrameGapRatio;
  if (isCritical) pauseFrame *= config.CriticalPauseFrameRatio;
  StopPauseFrame();
  m_pauseFrame = true;
  m_pauseFrameRate = pauseFrame;
  Run(PauseFrame(), "PauseFrame");
}

void Unit::PlayHitEffect() {
  NOT_BUILT;
}
eAnimation Unit::GetHitAni(eHitDirection) const {
  NOT_BUILT;
  return {};
}
bool Unit::HasHitAni() const {
  NOT_BUILT;
  return {};
}
void Unit::Dragged(Unit*) {
  NOT_BUILT;
}
Routine Unit::PauseFrame() {
  m_aniEvent->PauseFrame();
  co_yield Seconds(m_pauseFrameRate / 30);
  m_aniEvent->Resume();
  m_pauseFrame = false;
}
