/*
 * A blow to an enemy goes from the base class through one shared hit parameter to the action,
 * gauge and target changes that follow. OnHit fills mActionParamHit, and React then picks flinch,
 * stun, shield recovery or death from the hit state. Shield recovery and aggro run as timed
 * routines whose handles are members, and starting one halts its predecessor first. The behaviour
 * tree is stopped before a Hit action is commanded, and after any cancel, since ending an action
 * can start the tree again.
 */
#include "engine/scene/Clock.h"
#include "game/app/SoundManager.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/Tables.h"
#include "game/ui/battle/UIHpBar.h"

// True only when this blow broke the shield and the data row gives that break an effect. A unit
// with a parent and a blow of OnlyEffect both leave after the base's work, so neither touches the
// shared parameter or the current action.
bool Enemy::OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
                  eHitState& hitState, Projectile* projectile, bool isUltimateSkill) {
  const bool broken = Base::OnHit(by, toExecuteType, event, damage, isCritical, hitState, projectile, isUltimateSkill);
  if (m_parent) return false;
  if (m_grade == eGrade::Boss) ShowOnBossGauge();
  if (hitState == eHitState::OnlyEffect) return false;
  const bool stuns = broken && m_data && m_data->ShieldBreakEffect != +eShieldBreakEffectType::Nothing;

  const float jumpPower = by.GetAirAttackJumpPower() * floatingJumpPowerRatio;
  const float cutFrame = by.aniEvent() ? by.aniEvent()->GetCurCutFrameLength() : 0;
  // A null event falls back to a default-built sEvent, so the fields below can be read either way.
  static const sEvent kNone;
  const sEvent& how = event ? *event : kNone;
  // One parameter object is refilled for every blow that gets this far. React and the running
  // action read it, so it must be complete before React is called.
  mActionParamHit->Set(&by, how.behaviour, jumpPower, how.hitDir, how.hitEffectId, isCritical, cutFrame, hitState,
                       how.atkAttr);
  React(by, stuns);

  if (m_curHp <= 0) {
    Halt(std::exchange(mCrAggro, {}));
  } else if (mAI && mAI->CheckAggro && m_curHp / m_maxHp <= mAI->AggroHpPercentage) {
    // At 300 of 600 HP the share is 0.5, so with AggroHpPercentage at 0.6 the enemy turns on its
    // attacker. Halting first restarts the time on each such blow and keeps two routines from
    // setting the target against each other.
    Halt(std::exchange(mCrAggro, {}));
    Run(UpdateAggro(&by), mCrAggro);
  }
  if (m_data && !m_data->HitSnd.empty())
    SoundManager::Instance().PlaySnd(SoundManager::eSoundType::Monster, std::string("HitSnd"));
  return stuns;
}

// What it does next: it flinches, is stunned, dies, or goes on.
void Enemy::React(Unit& by, bool stuns) {
  if (!m_actionSystem) return;
  const eHitState hitState = mActionParamHit->hitState;
  // A running counter attack is told of the blow with null and keeps going; flinch, stun and death
  // below are not reached.
  if (auto* counter = m_actionSystem->GetCurrentAction<ActionEnemyCounterAttackBase>()) {
    counter->OnUpdating(nullptr);
    return;
  }
  // Only blows of OnlyDamage get past the next two steps, so the stun, recovery and death branches
  // belong to them. A Success blow from a unit without an action system goes to the current action
  // instead of to Flinch.
  if (hitState == eHitState::Success && by.actionSystem()) return Flinch(by.actionSystem()->IsCurrentSkillAction());
  if (hitState != eHitState::OnlyDamage) {
    if (ActionBase* current = m_actionSystem->currentAction()) current->OnUpdating(mActionParamHit);
    return;
  }

  if (stuns) {
    m_actionSystem->CancelCurrentAction();
    StopBT();
    // The shared parameter is rewritten as an upward stun, whatever the attacker's event said,
    // before the Hit action receives it.
    mActionParamHit->attackerBehaviour = eBehaviour::StunAttack;
    mActionParamHit->hitDir = eHitDirection::Up;
    CommandAction(eActionCommand::Hit, mActionParamHit);
    Halt(std::exchange(m_crChargeShield, {}));
  } else if (m_curHp > 0) {
    // Each blow that leaves some shield starts the wait before recovery from the beginning.
    if (m_curShield > 0) StartChargeShield();
  } else {
    Fall();
  }
}

// A flinch that goes on takes up most blows; others, and those of skills, begin it anew.
void Enemy::Flinch(bool bySkill) {
  StopBT();
  auto* running = m_actionSystem->GetCurrentAction<ActionHit>();
  if (bySkill) {
    reserveStun = false;
    // A skill cuts off everything but a stun. Clearing running makes the test below choose a new
    // flinch; a stun that is kept takes the skill's blow through OnUpdating.
    if (!running || running->State != ActionHit::eState::Stun) {
      m_actionSystem->CancelCurrentAction();
      running = nullptr;
    }
  }
  // In Normal, a blow of eBehaviour::Attack is taken up by the running flinch, while another
  // behaviour starts a new one. A flinch that is standing up is always replaced.
  const bool again =
      !running || running->State == ActionHit::eState::StandUp ||
      (running->State == ActionHit::eState::Normal && mActionParamHit->attackerBehaviour != eBehaviour::Attack);
  if (!again) return running->OnUpdating(mActionParamHit);
  m_actionSystem->CancelCurrentAction();
  StopBT();  // the flinch that ended has begun it again
  CommandAction(eActionCommand::Hit, mActionParamHit);
}

// One that lies already stays down.
void Enemy::Fall() {
  // The state of the hit action is read before the cancel, so the kind of death rests on how the
  // blow found the enemy. Without Float or Down the Die action gets a null parameter.
  const auto* hit = m_actionSystem->GetAction<ActionHit>(eActionCommand::Hit);
  const bool down = hit && (hit->State == ActionHit::eState::Float || hit->State == ActionHit::eState::Down);
  auto param = down ? std::make_shared<ActionParamDie>(ActionParamDie::eState::Down, nullptr) : nullptr;
  m_actionSystem->CancelCurrentAction();
  CommandAction(eActionCommand::Die, param);
}

// Serves EndDotShieldDmg, where no blow is at hand. It builds its own parameter from the
// remembered attacker and event, with zeros where they are missing, and leaves mActionParamHit as
// the last blow set it.
void Enemy::StunAfterShieldBreak() {
  Halt(std::exchange(m_crChargeShield, {}));
  if (m_actionSystem) m_actionSystem->CancelCurrentAction();
  StopBT();
  const float jumpPower = m_attacker ? m_attacker->GetAirAttackJumpPower() * floatingJumpPowerRatio : 0;
  const int effect = m_attackerAniEvent ? m_attackerAniEvent->hitEffectId : 0;
  CommandAction(eActionCommand::Hit,
                std::make_shared<ActionParamHit>(m_attacker, eBehaviour::StunAttack, jumpPower, eHitDirection::Up,
                                                 effect, false, 0.0f, eHitState::Success, EAttackAttr::NORMAL));
}

// The event must not be null and is changed in place for the base call. With atkRange 2 and
// AttackRangeAllowGap 1.5 the base sees 3, then the saved 2 is put back; otherwise the range would
// grow with every attack.
bool Enemy::OnAttack(AniEventRef event, float atkRatio, bool notAniEventAtk) {
  const float range = event->atkRange;
  event->atkRange *= Tables::Battle().AttackRangeAllowGap;
  const bool hit = Base::OnAttack(event, atkRatio, notAniEventAtk);
  event->atkRange = range;
  return hit;
}

// ---- Immunities

bool Enemy::IsImmuneFloat() const {
  return m_data && m_data->Immune_Fly;
}
bool Enemy::IsImmuneDown() const {
  return m_data && m_data->Immune_Down;
}
bool Enemy::IsImmuneKnockback() const {
  return m_data && m_data->Immune_KnockBack;
}
eKnockBackType Enemy::GetKnockBackType() const {
  return m_data ? eKnockBackType(m_data->KnockBack_Type) : eKnockBackType::None;
}

// ---- Hit points and shield, as the player sees them

void Enemy::AddHp(eToExecuteType toExecuteType, float amount) {
  Base::AddHp(toExecuteType, amount);
  UpdateShieldGauge();
}
void Enemy::AddHpPercentage(eToExecuteType toExecuteType, float addPercentage) {
  Base::AddHpPercentage(toExecuteType, addPercentage);
  UpdateShieldGauge();
}
void Enemy::AddHpPerCost(eToExecuteType toExecuteType, float addPercentage) {
  Base::AddHpPerCost(toExecuteType, addPercentage);
  UpdateShieldGauge();
}
void Enemy::SubHp(float damage, bool isCritical) {
  Base::SubHp(damage, isCritical);
  UpdateShieldGauge();
}
bool Enemy::SubShield(float sub) {
  if (!Base::SubShield(sub)) return false;
  UpdateShieldGauge();
  return true;
}

// Epic enemies show the shield on their own bar. The shared gauge is refreshed here only for the
// boss the world currently names, while OnHit shows any parentless enemy of Boss grade that is
// struck.
void Enemy::UpdateShieldGauge() {
  World* world = World::Current();
  if (!world || !world->Player) return;
  if (m_grade == eGrade::Epic) mUIHpBar->UpdateShield();
  if (m_grade == eGrade::Boss && world->Boss == this) ShowOnBossGauge();
}

void Enemy::ShowOnBossGauge() {
  World* world = World::Current();
  if (world && world->Player) world->Player->UpdateTargetHp(this);
}

void Enemy::EndDotShieldDmg() {
  if (m_curShield > 0 || (m_data && m_data->ShieldBreakEffect == +eShieldBreakEffectType::Nothing)) {
    StartChargeShield();
  } else {
    BreakShield();
    StunAfterShieldBreak();
  }
}

// Both shield routines are halted, so that only one of them writes m_curShield.
void Enemy::StartChargeShield() {
  Halt(std::exchange(m_crRestoreShield, {}));
  Halt(std::exchange(m_crChargeShield, {}));
  Run(UpdateChargeShield(), m_crChargeShield);
}

Routine Enemy::UpdateChargeShield() {
  co_yield Seconds(Tables::Battle().SuperArmorRegenStartTime);
  // A full shield of 300 with a SuperArmorRegenSpeedTime of 6 recovers 50 a second, so a frame of
  // 0.02 seconds adds 1. The last step is capped at the maximum.
  const float perSecond = m_maxShield / Tables::Battle().SuperArmorRegenSpeedTime;
  while (m_curShield < m_maxShield) {
    // What eats the shield also ends its recovery, until a later hit begins it anew.
    if (m_cmptBuffDebuff->IsExecution(eEventType::EVENT_DEBUFF_DOT_SHIELD_DMG)) break;
    m_curShield = std::min(m_maxShield, m_curShield + perSecond * Clock::FrameTime());
    UpdateShieldGauge();
    co_yield NextFrame();
  }
  // Reached after a full recovery and after the break alike, so the handle doesn't outlast the
  // routine.
  m_crChargeShield = {};
}

// The attacker is taken as a Ref by value because the routine lives on after OnHit has returned.
// Halting it early leaves the target as it is; only running to the end hands it over to
// otherObject, or to none.
Routine Enemy::UpdateAggro(Ref<Unit> attacker) {
  SetMainTarget(attacker.get());
  for (float time = 0; time < mAI->AggroEndTime; time += Clock::FrameTime()) co_yield NextFrame();
  World* world = World::Current();
  SetMainTarget(world && world->EnemyMgr ? world->EnemyMgr->otherObject.get() : nullptr);
  mCrAggro = {};
}
