/*
 * Runs the effects that limit or protect a unit, freeze it, strike back at its attackers or reach
 * out to enemies around it. Each routine sets its effect up, then asks GoesOn once a step whether
 * to continue, and calls Finish when the answer is no. Those that change the state of the unit or
 * the stick leave an undo in OnRemove, which has to work even when the unit is already gone. The
 * routines that strike at intervals let PassTick measure their time. Hits and debuffs for others
 * leave through OnAttack or the EventMgr.
 */
#include <algorithm>
#include <functional>
#include <utility>

#include "engine/base/Random.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/story/cutscene/Director.h"

using enum eEventType;
using eType = EffectManager::eType;

// ---- Held in place

Routine CmptBuffDebuff::UpdateHoldPosition(int id, Execution run) {
  // Holds are counted in holdPositionRef, so several can overlap; each routine adds one and its
  // release takes one away.
  run->OnRemove = std::bind_front(&CmptBuffDebuff::ReleaseHoldPosition, this);
  ++m_owner->holdPositionRef;
  // A unit in the air is not fixed yet, or it would hang there.
  bool kinematicLater = !m_owner->isGrounded;
  if (!kinematicLater) m_owner->SetKinematicRigidBody(true, false);
  PlayEffect(run->buffEvt->effId, *run);

  // Its body may belong to a cut scene, which has to end first
  while (GoesOn(*run, eEnd::Open) || (Director::IsPlaying && m_owner && m_owner->curHp() > 0)) {
    // Waits for the landing, then fixes the body once. A hold whose duration isn't above 0 skips
    // this, so a unit caught in the air by it stays as it is.
    if (kinematicLater && run->buffEvt->duration > 0 && m_owner->isGrounded) {
      m_owner->SetKinematicRigidBody(true, false);
      kinematicLater = false;
    }
    co_yield NextStep();
  }
  // The effects are left to ReleaseHoldPosition, which stops them together when the last hold
  // ends.
  Finish(id, run, true);
}

// The last one that held it lets go, and takes along what all of them showed.
bool CmptBuffDebuff::ReleaseHoldPosition(int id) {
  if (!m_owner) return true;
  // Looked up by id, so the entry must still be listed; otherwise its effect is not noted and no
  // closing effect is played.
  const Execution run = FindBuffDebuffByIdOrNull(id);
  if (run && run->buffEvt->effId > 0) mHoldEffects.emplace_back(run->buffEvt->effId, run->option().effType);
  m_owner->holdPositionRef = std::max(0, m_owner->holdPositionRef - 1);
  // With two holds, the first release takes the count from 2 to 1 and leaves here with its effect
  // noted. The second reaches 0, frees the body and stops both effects.
  if (m_owner->holdPositionRef > 0) return true;
  // During a cut scene the body is left alone, as the scene may be using it.
  if (!Director::IsPlaying) m_owner->SetKinematicRigidBody(false, false);
  // The exchange empties the list before the loop, so the next series of holds starts with none.
  for (const auto& [effect, type] : std::exchange(mHoldEffects, {}))
    EffectManager::Instance().StopEffImmediate(effect, static_cast<eType>(type), nullptr);
  if (run) PlayEffect(run->buffEvt->effId2, *run);
  return true;
}

// ---- What it may do

Routine CmptBuffDebuff::UpdateSkipAttack(int id, Execution run) {
  // The undo has its own handle on the unit and tests it, since it may be called after the unit
  // has gone.
  run->OnRemove = [owner = m_owner](int) {
    if (owner) owner->skipAttack = false;
    return true;
  };
  m_owner->skipAttack = true;
  PlayEffect(run->buffEvt->effId, *run);
  while (GoesOn(*run, eEnd::Open)) co_yield NextStep();
  Finish(id, run);
}

Routine CmptBuffDebuff::UpdateSuperArmor(int id, Execution run) {
  // The value is cut to a whole number before it names an armour, so 2.9 counts as 2. The id that
  // comes back tells the undo which change to take back, which is why it is needed before OnRemove
  // is set.
  run->ChangedSuperArmorId = m_owner->SetSuperArmor(static_cast<eSuperArmor>(static_cast<int>(run->value)));
  run->OnRemove = [owner = m_owner, changed = run->ChangedSuperArmorId](int) {
    if (owner && changed) owner->RestoreSuperArmor(changed);  // 0: a stronger one stood and still stands
    return true;
  };
  PlayEffect(run->buffEvt->effId, *run, true);
  while (GoesOn(*run, eEnd::WithSkill)) co_yield NextStep();
  Finish(id, run);
}

Routine CmptBuffDebuff::UpdateConditionalSuperArmor(int id, Execution run) {
  // For this event, value chooses the condition and value2 what goes with it; both lose their
  // fraction.
  const int compared = static_cast<int>(run->buffEvt->value2);
  m_owner->ConditionalSuperArmor.Set(static_cast<ESuperArmorConditionType>(static_cast<int>(run->buffEvt->value)),
                                     compared, static_cast<eSuperArmor>(compared));
  run->OnRemove = [owner = m_owner](int) {
    if (owner) owner->ConditionalSuperArmor = {};
    return true;
  };
  while (GoesOn(*run, eEnd::Open)) co_yield NextStep();
  Finish(id, run);
}

// The stick belongs to the whole application.
static void InvertStick(bool inverse) {
  // During shutdown the application or its input may be gone already; then there is nothing to
  // turn.
  BaseCustomInput* input = AppMgr::HasInstance() ? AppMgr::Instance().CustomInput.get() : nullptr;
  if (input) input->InverseXAxis = input->InverseYAxis = inverse;
}

Routine CmptBuffDebuff::UpdateMovementInverse(int id, Execution run) {
  // Needs no unit: the stick has to be turned back even if the unit that was confused no longer
  // exists.
  run->OnRemove = [](int) {
    InvertStick(false);
    return true;
  };
  InvertStick(true);
  while (GoesOn(*run, eEnd::Open)) co_yield NextStep();
  Finish(id, run);
}

// ---- Frozen

static constexpr int kFreezeEffect = 8001;
static constexpr Colour kFreezeColour{0.6f, 0.85f, 0.92f, 1};
static constexpr float kFreezeRimMax = 0.2f;

// Stops a unit by a speed debuff of overwhelming size, and tints its model for as long as that
// lasts. The loop follows changes of the stack and renews the tint.
Routine CmptBuffDebuff::UpdateFreeze(int id, Execution run) {
  run->OnRemove = std::bind_front(&CmptBuffDebuff::OnRemoveUpdateFreeze, this);
  EffectManager::Instance().Play(m_owner.get(), kFreezeEffect, eType::Common, 0, true);
  AddFreeze(*run, -1);
  if (AniEvent* model = m_owner->aniEvent().get())
    model->SetFlash(kFreezeColour, 0, kFreezeRimMax, run->buffEvt->duration);

  while (GoesOn(*run, eEnd::WithSkill)) {
    // The exchange clears the mark, so a change of the stack is applied once and not again in the
    // next step.
    if (std::exchange(run->changeStackCount, false)) AddFreeze(*run, run->curStackCount);
    // A hit shows another colour for a moment.
    AniEvent* model = m_owner->aniEvent().get();
    // An exact comparison will do, because the colour written below is this same constant. The
    // model is fetched anew in each step and may be missing.
    if (model && model->GetShaderColor("_RimColor", 0) != kFreezeColour) {
      model->SetShaderColor("_RimColor", kFreezeColour);
      model->SetShaderFloat("_RimMin", 0);
      model->SetShaderFloat("_RimMax", kFreezeRimMax);
    }
    co_yield NextStep();
  }
  Finish(id, run);
}

// Enters the slowdown under the id of the buff, by which OnRemoveUpdateFreeze takes it out again.
// The speed is set afterwards, so that it takes the new entry into account.
void CmptBuffDebuff::AddFreeze(const sExecute& run, int stackCount) {
  constexpr float kStandstill = 10;  // far more than all that may speed it up
  if (UnitBuffStats* stats = m_owner->unitBuffStats())
    stats->AddBuffStatAndStackOnExecute(*run.buffEvt, UnitBuffStats::eBuffStatType::Speed,
                                        UnitBuffStats::eIncreaseType::Decrease, run.buffEvt->id, kStandstill,
                                        stackCount, false);
  m_owner->SetSpeedRateByCalcBuff(run.option().toExecuteType, false);
}

// Undoes the parts of UpdateFreeze: effect, speed and colour.
bool CmptBuffDebuff::OnRemoveUpdateFreeze(int id) {
  if (!m_owner) return true;
  EffectManager::Instance().StopEffImmediate(kFreezeEffect, eType::Common, &m_owner->object());
  // The slowdown must leave the stats before the speed is set anew below, or the unit would stay
  // frozen.
  OnRemoveBuffStat(id);
  const Execution run = FindBuffDebuffByIdOrNull(id);
  // If the entry is no longer listed, the speed is worked out as for a Unit target.
  m_owner->SetSpeedRateByCalcBuff(run ? run->option().toExecuteType : eToExecuteType::Unit, false);
  if (AniEvent* model = m_owner->aniEvent().get()) model->SetOriginalShaderColor();
  return true;
}

// ---- Striking back

// One decision for each reaction to a hit.
Routine CmptBuffDebuff::UpdateReflection(int id, Execution run) {
  // 0 or less means that every reaction is answered; 30 means that rolls below 30 are.
  const int chance = run->option().randomStart;
  const float everyStrong = run->buffEvt->value3;  // which reflection is a strong one; 0: none
  bool decided = false;
  int count = 0;
  while (GoesOn(*run, eEnd::Open)) {
    const ActionSystem* actions = m_owner->actionSystem().get();
    const bool isHit = actions && actions->IsCurrentAction(eActionCommand::Hit);
    // Once the unit leaves its hit action, the next hit may be decided on. Further hits during the
    // same reaction bring no new roll.
    if (!isHit) decided = false;
    // Without a known attacker nothing is decided yet, so the next step asks again. A failed roll
    // does count as a decision.
    if (isHit && !decided && m_owner->attacker()) {
      decided = true;
      if (chance <= 0 || Random::Whole(0, 100) < chance) {
        ++count;
        // With value3 at 3, two plain reflections are followed by a strong one, and the count
        // starts over. Failed rolls don't count.
        const bool strong = everyStrong > 0 && static_cast<float>(count) >= everyStrong;
        if (strong) count = 0;
        Reflect(*run, strong);
      }
    }
    co_yield NextStep();
  }
  Finish(id, run);
}

// Sends one reflection, either to the attacker alone or all around the unit. The attacker must be
// there: UpdateReflection has tested it just before the call.
void CmptBuffDebuff::Reflect(const sExecute& run, bool strong) {
  const BuffEvent& event = *run.buffEvt;
  const sBattleOptionData& option = run.option();
  const bool around = event.eventType == EVENT_BUFF_REFLECTION_AROUND;
  const Ref<Unit> attacker = m_owner->attacker();
  const auto behaviour = strong ? static_cast<eBehaviour>(static_cast<int>(event.value2)) : eBehaviour::Attack;
  // A strong one doubles the ratio: 0.3 becomes 0.6. It also takes its behaviour from value2 and
  // its effect from effId2.
  const float ratio = strong ? 2 * run.value : run.value;
  const int effId = strong ? event.effId2 : event.effId;
  const auto effType = static_cast<eType>(option.effType);
  // A Common effect appears on this unit, other types on the attacker.
  if (effId > 0)
    EffectManager::Instance().Play(effType == eType::Common ? m_owner.get() : attacker.get(), effId, effType);

  // Targets keep the event that hit them, so each reflection has its own.
  if (!around) {
    const auto hit = AniEvent::CreateEvent(behaviour, 1, eHitDirection::None, eAttackDirection::Skip, 0, 0, 1);
    // Aimed at the attacker's main collider, with a share of this unit's own attack power.
    const std::shared_ptr<AttackEvent> attack = FreeAttackEvent();
    attack->SetWithSingleTarget(EVENT_BATTLE_ON_DIRECT_HIT, m_owner.get(), option.toExecuteType, hit,
                                ratio * m_owner->attackPower(), eAttackDirection::Skip, false, 0, 0,
                                attacker->MainCollider.get(), 0, true, false, false, 0, false);
    EventMgr::Instance().SendEvent(attack);
    return;
  }
  const auto hit =
      AniEvent::CreateEvent(behaviour, 1, eHitDirection::None, eAttackDirection::Around, 360, option.targetValue, 1);
  // The unit strikes by itself here, so the ratio is passed as it is and not multiplied by its
  // attack power first.
  m_owner->OnAttack(hit, ratio, true);
  const std::shared_ptr<sBattleOptionData> next = option.dataOnEndCall;
  // A follow-up belongs to the reflection around only, and is sent at once with each one.
  if (option.addCallTiming != eBOAddCallTiming::OnSend || !next || !next->evt) return;
  if (next->startEffId > 0)
    EffectManager::Instance().Play(m_owner.get(), next->startEffId, static_cast<eType>(next->effType));
  next->useTime = DateTime::Now();
  EventMgr::Instance().SendEvent(next->evt);
}

// ---- Striking at intervals

Routine CmptBuffDebuff::UpdateRandomKnockback(int id, Execution run) {
  // One description of the hit serves all the strikes of this run.
  const auto hit = AniEvent::CreateEvent(eBehaviour::KnockBackAttack, 1, eHitDirection::None, eAttackDirection::Around,
                                         360, run->option().targetValue, 1);
  while (GoesOn(*run, eEnd::Removal)) {
    // PassTick stands first because it has to be called in each step to keep count of the time. A
    // roll is made only when a tick ends.
    if (PassTick(*run) > 0 && Random::Whole(0, 100) <= static_cast<int>(run->value)) m_owner->OnAttack(hit, 1, false);
    co_yield NextStep();
  }
  Finish(id, run);
}

// What a sender gives to the enemies around it: an event of its own, since several may run at once.
static std::shared_ptr<BuffEvent> EventForTargets(const BuffEvent& event, Unit* caster) {
  const sBattleOptionData& option = *event.battleOptionData;
  const auto sent = std::make_shared<BuffEvent>();
  sBattleOptionData& data = *sent->battleOptionData;
  data.buffDebuffType = eBuffDebuffType::Debuff;
  data.effType = option.effType;
  data.preConditionType = option.preConditionType;
  data.conditionType = option.conditionType;
  data.atkConditionType = option.atkConditionType;

  // Its second value is the radius, its third how many it reaches.
  constexpr auto kInRange = eEventSubject::ActiveEnemiesInRange;
  // The other two kinds pass on the sender's duration; here its value stands in that place, so the
  // targets' hold can differ in length from the time the sender keeps sending.
  if (event.eventType == EVENT_BUFF_HOLD_POSITION)
    sent->Set(event.id, kInRange, EVENT_DEBUFF_HOLD_POSITION, caster, 0, event.value2, event.value3, event.value, 0,
              event.effId, event.effId2, eBuffIconType::Debuff_Nomove);
  else if (event.eventType == EVENT_BUFF_DOT_DMG_TO_TARGET)
    sent->Set(event.id, kInRange, EVENT_DEBUFF_DOT_DMG, caster, event.value, event.value2, option.targetValue,
              event.duration, event.value3, event.effId, event.effId2, eBuffIconType::Debuff_Bleeding);
  else
    sent->Set(event.id, kInRange, EVENT_ACTION_HIT_ATTACK, caster, event.value, event.value2, option.targetValue,
              event.duration, event.value3, event.effId, event.effId2, eBuffIconType::None);
  return sent;
}

// Sends the same prepared event again at each tick whose roll succeeds.
Routine CmptBuffDebuff::UpdateSendToTarget(int id, Execution run) {
  const std::shared_ptr<BuffEvent> sent = EventForTargets(*run->buffEvt, m_owner.get());
  // 0 never sends here, unlike in UpdateReflection, where 0 always answers.
  const int chance = run->option().randomStart;  // below 0: always
  // A sender of holds stops when its duration is over; the other kinds go on until they are
  // removed or the unit dies.
  const eEnd end = run->buffEvt->eventType == EVENT_BUFF_HOLD_POSITION ? eEnd::Open : eEnd::Removal;
  while (GoesOn(*run, end)) {
    // As above, PassTick comes before the roll so that no step is missed.
    if (PassTick(*run) > 0 && (chance < 0 || Random::Whole(0, 100) < chance)) EventMgr::Instance().SendEvent(sent);
    co_yield NextStep();
  }
  Finish(id, run);
}
