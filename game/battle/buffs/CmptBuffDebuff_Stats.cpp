/*
 * Changes stats, heals, and wears down hit points, shield or skill points while a buff runs. Each
 * routine loops on GoesOn with one NextStep per pass and calls Finish after the loop. Its time
 * moves either step by step in GoesOn or in whole ticks through PassTick. Stat changes live in the
 * owner's UnitBuffStats under the id of the run, and the OnRemove handler takes them back when
 * RemoveExecute ends it. Removal from outside halts a routine, so code behind its loop is then not
 * reached.
 */
#include <algorithm>
#include <functional>
#include <utility>

#include "engine/scene/Clock.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/story/cutscene/Director.h"

using enum eEventType;
using Stat = UnitBuffStats::eBuffStatType;

// ---- Stats

bool CmptBuffDebuff::IsStatEffect(eEventType eventType) {
  // Permanent stat events have a row too, but only the timed ones run as a routine.
  const UnitBuffStats::StatEvent* effect = UnitBuffStats::StatEventOf(eventType);
  return effect && effect->timed == eventType;
}

void CmptBuffDebuff::AddStat(const sExecute& run, int stackCount) {
  const BuffEvent& event = *run.buffEvt;
  const UnitBuffStats::StatEvent& effect = *UnitBuffStats::StatEventOf(event.eventType);
  if (UnitBuffStats* stats = m_owner->unitBuffStats())
    stats->AddBuffStatAndStackOnExecute(event, effect.stat, effect.change, event.id, run.value, stackCount, false);
  if (effect.stat == Stat::Speed) m_owner->SetSpeedRateByCalcBuff(run.option().toExecuteType, true);
}

Routine CmptBuffDebuff::UpdateStat(int id, Execution run) {
  const Stat stat = UnitBuffStats::StatEventOf(run->buffEvt->eventType)->stat;
  const bool speed = stat == Stat::Speed, damage = stat == Stat::Damage;
  // Speed and damage may hang on the skill, and attack power may stay open without a duration. The
  // other stats need a duration above 0 to last at all.
  const eEnd end = speed || damage ? eEnd::WithSkill : stat == Stat::AttackPower ? eEnd::Open : eEnd::Fixed;
  const bool whileHeld = damage && run->option().preConditionType == eBOConditionType::HoldPosition;
  // Set before the entry is added, so that a removal at a later point takes the entry back.
  run->OnRemove =
      std::bind_front(speed ? &CmptBuffDebuff::OnRemoveUpdateSpeed : &CmptBuffDebuff::OnRemoveBuffStat, this);
  PlayEffect(run->buffEvt->effId, *run);
  AddStat(*run, -1);

  while (GoesOn(*run, end) && !(whileHeld && m_owner->holdPositionRef <= 0)) {
    // Passes the full count, not a difference: two overlaps between steps raise it from 1 to 3,
    // and one call sets 3.
    if (std::exchange(run->changeStackCount, false)) AddStat(*run, run->curStackCount);
    co_yield NextStep();
  }
  // The animation is skipped when the slowdown ends by itself, not when it is removed from
  // outside.
  const bool skipsAni = run->buffEvt->eventType == EVENT_DEBUFF_SPEED_DOWN_AND_SKIP_CUR_ANI;
  if (skipsAni && m_owner && m_owner->curHp() > 0) m_owner->SkipCurrentAni();
  Finish(id, run);
}

bool CmptBuffDebuff::OnRemoveBuffStat(int id) {
  if (m_owner && m_owner->unitBuffStats()) m_owner->unitBuffStats()->RemoveBuffStat(id);
  return true;
}
bool CmptBuffDebuff::OnRemoveUpdateSpeed(int id) {
  // The entry must go before the speed is worked out, or it would still count. The run can still
  // be found, since RemoveExecute erases it later.
  OnRemoveBuffStat(id);
  const Execution run = FindBuffDebuffByIdOrNull(id);
  if (m_owner) m_owner->SetSpeedRateByCalcBuff(run ? run->option().toExecuteType : eToExecuteType::Unit, true);
  return true;
}

// ---- Damage and healing

Routine CmptBuffDebuff::UpdateDotDmg(int id, Execution run) {
  const BuffEvent& event = *run->buffEvt;
  const auto hit = std::make_shared<sEvent>();
  hit->hitDir = eHitDirection::None;
  hit->hitEffectId = event.effId;
  hit->pauseFrame = 0;  // whoever caused it long does something else
  hit->atkAttr = static_cast<EAttackAttr>(static_cast<int>(event.value2));
  PlayEffect(event.effId2, *run);
  const bool ofLastHit = run->option().atkConditionType == eBOAtkConditionType::SkillAttack;
  float power = 0;
  // Read once at the start, so later changes of the sender's power do not reach the ticks. Without
  // a sender it stays 0.
  if (event.sender) power = ofLastHit ? event.sender->lastAttackPower : event.sender->attackPower();

  while (GoesOn(*run, eEnd::Ticks)) {
    // Behind a cut scene all its time counts as one tick.
    const float passed = Director::IsPlaying ? 0 : PassTick(*run);
    // Time piles up here while PassTick is not called. After a scene of 8 with a tick of 1, the
    // next step sends one attack and counts the whole 8 as spent.
    if (Director::IsPlaying) run->checkTick += Clock::kStepTime;
    run->checkDuration += passed;
    if (passed > 0) {
      const std::shared_ptr<AttackEvent> attack = FreeAttackEvent();
      // A power of 200 with a value of 0.1 and 3 stacks gives 60.
      attack->SetWithSingleTarget(EVENT_BATTLE_ON_DIRECT_HIT, event.sender.get(), run->option().toExecuteType, hit,
                                  power * run->value * static_cast<float>(run->curStackCount), eAttackDirection::Skip,
                                  false, 0, 0, m_owner->MainCollider.get(), 0, true, false, true, 0, false);
      EventMgr::Instance().SendEvent(attack);
    }
    co_yield NextStep();
  }
  Finish(id, run);
}

Routine CmptBuffDebuff::UpdateDotHeal(int id, Execution run) {
  if (run->buffEvt->eventType == EVENT_BUFF_BLOODSUCKING) {
    // Fixed at the start: a last attack of 500 with a value of 0.2 heals 100 per stack.
    run->value = m_owner->lastAttackPower * run->buffEvt->value;
    if (run->buffEvt->duration < 0) Heal(*run);  // once
  }
  while (GoesOn(*run, eEnd::Ticks)) {
    const float passed = PassTick(*run);
    run->checkDuration += passed;
    if (passed > 0) Heal(*run);
    co_yield NextStep();
  }
  Finish(id, run);
}

void CmptBuffDebuff::Heal(const sExecute& run) {
  const eToExecuteType type = run.option().toExecuteType;
  switch (run.buffEvt->eventType) {
    case EVENT_BUFF_BLOODSUCKING:
      m_owner->AddHp(type, run.value * static_cast<float>(run.curStackCount));
      break;
    case EVENT_BUFF_DOT_HEAL:
      m_owner->AddHpPercentage(type, run.value);
      break;
    case EVENT_BUFF_DOT_HEAL_ABS:
      m_owner->AddHp(type, run.value);
      break;
    default:
      m_owner->AddHpPerCost(type, run.value);
  }
}

// Lasts while enough of the hit points is left.
Routine CmptBuffDebuff::UpdateDotHealCostHPCondi(int id, Execution run) {
  // The duration plays no part. With value2 at 0.3 and a maximum of 1000, it ends below 300.
  // GoesOn comes first because it tests the owner.
  while (GoesOn(*run, eEnd::Removal) && m_owner->curHp() >= run->buffEvt->value2 * m_owner->maxHp()) {
    if (PassTick(*run) > 0) Heal(*run);
    co_yield NextStep();
  }
  Finish(id, run);
}

// ---- The shield and skill points

Routine CmptBuffDebuff::UpdateShieldDmg(int id, Execution run) {
  while (m_owner && m_owner->curShield() > 0 && GoesOn(*run, eEnd::Fixed)) {
    // With a step of 0.25 a tick of 1 makes 4 steps, so a value of 40 takes 10 in each. The lower
    // bound of 1 keeps a tick of 0 from dividing by zero.
    const float steps = std::max(1.0f, run->buffEvt->tick / Clock::kStepTime);  // over which the value is spread
    m_owner->SubShield(run->value * static_cast<float>(run->curStackCount) / steps);
    co_yield NextStep();
  }
  if (m_owner && m_owner->curShield() <= 0) SendAfterShieldBreak(*run);
  Finish(id, run);
}

void CmptBuffDebuff::SendAfterShieldBreak(const sExecute& run) {
  const sBattleOptionData& option = run.option();
  const std::shared_ptr<sBattleOptionData> next = option.dataOnEndCall;
  if (!next || !next->evt) return;
  const auto type = static_cast<EffectManager::eType>(option.effType);
  Unit* sender = run.buffEvt->sender.get();
  if (option.effId1 > 0 && sender)
    EffectManager::Instance().Play(m_owner.get(), sender, option.effId1, type, option.effId2, type);
  // Worked out from the option's value, not from the event's last one, so repeated breaks do not
  // multiply it further.
  next->evt->value = next->value * static_cast<float>(run.curStackCount);
  EventMgr::Instance().SendEvent(next->evt);
}

Routine CmptBuffDebuff::UpdateDecreaseSP(int id, Execution run) {
  // Without a duration it takes all but what comes back within a second.
  const auto* player = dynamic_cast<const Player*>(m_owner.get());
  const float chargePerSec = player ? player->SpPerSecond() : 0;
  // With 5 coming back per second, a run without a duration stops at 5 or less. For units that are
  // not players the limit is 0.
  while (GoesOn(*run, eEnd::Open) && (run->buffEvt->duration > 0 || m_owner->curSp() > chargePerSec)) {
    if (PassTick(*run) > 0) m_owner->UseSp(run->value, true);
    co_yield NextStep();
  }
  Finish(id, run);
}
