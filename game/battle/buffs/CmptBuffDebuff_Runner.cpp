/*
 * Starts, stacks, times and removes the buffs and debuffs of one unit, each run being a routine on
 * the world. Execute picks the routine for an event and enters the run in mDicExecute under the
 * event's id. GoesOn and PassTick keep its time, and Finish leads a routine that is over into
 * RemoveExecute, which removal from outside also uses. A repeating run then moves to
 * mDicExecuteRepeat, where WaitRepeatAndExecute waits and hands the event to Execute again. Both
 * maps are keyed by id, so a second event with an active id either stacks or replaces the run.
 */
#include <algorithm>
#include <limits>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/HitStun.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/World.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(CmptBuffDebuff)

using enum eEventType;
using sExecute = CmptBuffDebuff::sExecute;

static bool Is(const sExecute& run, eBuffDebuffType type) {
  return run.option().buffDebuffType == type;
}

// ---- One that runs

// A unit that shortens its debuffs has spent a part of their time from the start.
static float SpentTime(Unit& owner, const BuffEvent& event) {
  const sBattleOptionData& option = *event.battleOptionData;
  const bool changes = option.buffDebuffType == eBuffDebuffType::Debuff && event.duration > 0;
  // A debuff of 10 on an owner whose reduce value is 0.2 starts at 2, so 8 remain. Negative
  // durations are left alone.
  return changes ? event.duration * owner.GetDebuffTimeReduceValue(option.toExecuteType) : 0;
}

// Members are initialised in the order of their declaration, so buffEvt must be declared ahead of
// value, checkDuration and repeatDelay, which read it.
CmptBuffDebuff::sExecute::sExecute(Unit& owner, std::shared_ptr<BuffEvent> event, std::function<void()> callbackOnEnd,
                                   std::shared_ptr<sActiveIconInfo> icon)
    : buffEvt(std::move(event)),
      value(buffEvt->value),
      checkDuration(SpentTime(owner, *buffEvt)),
      repeatDelay(option().repeatDelay),
      OnEnd(std::move(callbackOnEnd)),
      uiIconInfo(std::move(icon)) {
  const ActionSystem* actions = owner.actionSystem().get();
  // GoesOn may tie the run to this skill. It is null if the owner's current action is of another
  // type.
  StartOwnerAction = actions ? dynamic_cast<ActionSelectSkillBase*>(actions->currentAction()) : nullptr;
}

// Needs no null test because OwnEvent gives events without option data a default one.
const sBattleOptionData& CmptBuffDebuff::sExecute::option() const {
  return *buffEvt->battleOptionData;
}

void CmptBuffDebuff::sExecute::Overlap(Unit& owner, bool& buffIconAdd) {
  // The time starts again even when the stack is already full.
  checkDuration = SpentTime(owner, *buffEvt);
  // An icon still running starts over; for one that has ended, buffIconAdd asks the caller to show
  // a new one.
  if (uiIconInfo && Component::Running(uiIconInfo->cr))
    uiIconInfo->ResetCheckDuration();
  else if (uiIconInfo)
    buffIconAdd = true;
  if (curStackCount >= option().maxStack) return;
  ++curStackCount;
  changeStackCount = true;
}

// ---- Beginning and end

CmptBuffDebuff::Effect CmptBuffDebuff::EffectOf(eEventType eventType) {
  // A timed stat event needs just a row in the stat table and no case below. Null makes Execute
  // log an error and start nothing.
  if (IsStatEffect(eventType)) return &CmptBuffDebuff::UpdateStat;
  switch (eventType) {
    case EVENT_BUFF_BLOODSUCKING:
    case EVENT_BUFF_DOT_HEAL:
    case EVENT_BUFF_DOT_HEAL_ABS:
    case EVENT_BUFF_DOT_HEAL_COST_HP:
      return &CmptBuffDebuff::UpdateDotHeal;
    case EVENT_BUFF_DOT_HEAL_COST_HP_CONDI:
      return &CmptBuffDebuff::UpdateDotHealCostHPCondi;
    case EVENT_DEBUFF_DOT_DMG:
      return &CmptBuffDebuff::UpdateDotDmg;
    case EVENT_DEBUFF_DOT_SHIELD_DMG:
      return &CmptBuffDebuff::UpdateShieldDmg;
    case EVENT_DEBUFF_DECREASE_SP:
      return &CmptBuffDebuff::UpdateDecreaseSP;
    case EVENT_BUFF_REFLECTION:
    case EVENT_BUFF_REFLECTION_AROUND:
      return &CmptBuffDebuff::UpdateReflection;
    case EVENT_BUFF_RANDOM_KNOCKBACK:
      return &CmptBuffDebuff::UpdateRandomKnockback;
    case EVENT_BUFF_SUPER_ARMOR:
      return &CmptBuffDebuff::UpdateSuperArmor;
    case EVENT_BUFF_CONDITIONAL_SUPER_ARMOR:
      return &CmptBuffDebuff::UpdateConditionalSuperArmor;
    case EVENT_BUFF_HOLD_POSITION:
    case EVENT_BUFF_DOT_DMG_TO_TARGET:
    case EVENT_BUFF_ATTACK_TO_TARGET:
      return &CmptBuffDebuff::UpdateSendToTarget;
    case EVENT_DEBUFF_SKIP_ATTACK:
      return &CmptBuffDebuff::UpdateSkipAttack;
    case EVENT_DEBUFF_HOLD_POSITION:
      return &CmptBuffDebuff::UpdateHoldPosition;
    case EVENT_DEBUFF_MOVEMENT_INVERSE:
      return &CmptBuffDebuff::UpdateMovementInverse;
    case EVENT_DEBUFF_FREEZE:
      return &CmptBuffDebuff::UpdateFreeze;
    default:
      return nullptr;
  }
}

// Senders fill their event again and again. That of an option stays shared: its owner changes the running buff with it.
static std::shared_ptr<BuffEvent> OwnEvent(const std::shared_ptr<BuffEvent>& event) {
  const auto& option = event->battleOptionData;
  if (option && option->evt == event) return event;
  // The option data is copied as well, or a sender refilling it would change a buff in progress.
  // The default one lets later code dereference it untested.
  auto copy = std::make_shared<BuffEvent>(*event);
  copy->SetBattleOptionData(option ? std::make_shared<sBattleOptionData>(*option)
                                   : std::make_shared<sBattleOptionData>());
  return copy;
}

static bool IsSuperArmor(eBOFuncType type) {
  return type == eBOFuncType::SuperArmor || type == eBOFuncType::SuperArmorTimeInc ||
         type == eBOFuncType::ConditionalSuperArmor;
}

// Starts a run or stacks onto the one active under the same id. The checks that refuse an event
// return without calling callbackOnEnd.
void CmptBuffDebuff::Execute(const std::shared_ptr<BuffEvent>& evt, std::function<void()> callbackOnEnd) {
  const Effect effect = EffectOf(evt->eventType);
  if (!effect) {
    LogErrorOnce(std::string(NameOf(evt->eventType)) +
                 " does nothing: it needs a row in UnitBuffStats.cpp, or a routine in CmptBuffDebuff::EffectOf");
    return;
  }
  World* world = World::Current();
  // Negative durations pass, because GoesOn reads them as open or bound to a skill for some
  // effects.
  if (Unused || !m_owner || !world || evt->duration == 0) return;
  const std::shared_ptr<BuffEvent> event = OwnEvent(evt);
  const sBattleOptionData& option = *event->battleOptionData;
  if (option.timingType != eBOTimingType::GameStart &&
      !GameSupport::IsBOConditionCheck(option.preConditionType, m_owner.get()))
    return;
  // Without a shield UpdateShieldDmg would skip its loop and at once send the event meant for a
  // broken shield.
  if (event->eventType == EVENT_DEBUFF_DOT_SHIELD_DMG && m_owner->curShield() <= 0) return;

  const int id = event->id;
  if (const Execution running = FindBuffDebuffByIdOrNull(id)) {
    // From a maximum of 2 the active run is extended, and the new event and callback are dropped.
    // Below that the old run ends in full, callback included, before the new one starts.
    if (option.maxStack >= 2) {
      bool addIcon = false;
      running->Overlap(*m_owner, addIcon);
      if (addIcon) running->uiIconInfo = ShowOwnerBuffDebuffIcon(*event);
      return;
    }
    RemoveExecute(id, false, false);
  } else if (IsSuperArmor(option.funcType)) {
    RemoveSuperArmorBuff(id);
  }

  const auto run =
      std::make_shared<sExecute>(*m_owner, event, std::move(callbackOnEnd), ShowOwnerBuffDebuffIcon(*event));
  // Entered before the routine starts, because Finish acts only on a run it finds here under its
  // id.
  mDicExecute[id] = run;
  world->Run((this->*effect)(id, run), run->cr);
}

// An unknown id does nothing. manualHideEff leaves the effects playing, and forceRemove keeps a
// repeating run from coming back.
void CmptBuffDebuff::RemoveExecute(int id, bool manualHideEff, bool forceRemove) {
  const Execution run = FindBuffDebuffByIdOrNull(id);
  if (!run) return;
  // Must come while the run is still in the map, where OnRemoveUpdateSpeed looks it up. Emptying
  // the member first keeps a nested call from running the handler twice.
  if (const auto release = std::exchange(run->OnRemove, {})) release(id);
  if (run->uiIconInfo) run->uiIconInfo->checkDuration = run->uiIconInfo->duration;
  Halt(run->cr);
  run->cr = {};
  if (!manualHideEff)
    for (int effId : {run->buffEvt->effId, run->buffEvt->effId2})
      if (effId > 0)
        EffectManager::Instance().StopEffImmediate(effId, static_cast<EffectManager::eType>(run->option().effType),
                                                   nullptr);

  // The callback may come back here.
  const auto callback = std::exchange(run->OnEnd, {});
  if (callback) callback();
  run->StartOwnerAction = nullptr;
  // If the callback removed this run or started another under the id, the entry is no longer this
  // run's to erase.
  if (FindBuffDebuffByIdOrNull(id) != run) return;
  mDicExecute.Erase(id);
  World* world = World::Current();
  if (!run->option().repeat || forceRemove || !world) return;

  // An older waiting run is halted before its entry is overwritten, or its routine would go on
  // with no entry to stop it by.
  StopRepeat(id);
  // Put back so that the end of the next round is reported too.
  run->OnEnd = callback;
  mDicExecuteRepeat[id] = run;
  world->Run(WaitRepeatAndExecute(id, run), run->crRepeat);
}

// At least one step: a buff that ends at once would come back for ever.
Routine CmptBuffDebuff::WaitRepeatAndExecute(int id, Execution execute) {
  float passed = 0;
  do {
    passed += Clock::kStepTime;
    co_yield NextStep();
  } while (passed < execute->repeatDelay);
  // The entry goes first, since Execute may reach StopRepeat for this id, which would halt this
  // routine in the middle of its work.
  mDicExecuteRepeat.Erase(id);
  Execute(execute->buffEvt, execute->OnEnd);
}

void CmptBuffDebuff::StopRepeat(int id) {
  const Execution* waiting = mDicExecuteRepeat.Find(id);
  if (!waiting) return;
  Halt((*waiting)->crRepeat);
  mDicExecuteRepeat.Erase(id);
}

// ---- What their routines share

bool CmptBuffDebuff::GoesOn(sExecute& run, eEnd end) const {
  constexpr float kAsLongAsSkill = -2;
  if (!m_owner || m_owner->curHp() <= 0) return false;
  const float duration = run.buffEvt->duration;
  const ActionSelectSkillBase* skill = run.StartOwnerAction.get();
  switch (end) {
    case eEnd::WithSkill:
      if (duration > 0) break;
      // At -2 the run lasts until the skill ends, and stops at once if there was none. Other
      // durations below 0 last until the skill asks to quit, or until removal if there was none.
      return duration == kAsLongAsSkill ? skill && !skill->IsSkillEnd : !skill || !skill->ForceQuitBuffDebuff;
    case eEnd::Open:
      if (duration > 0) break;
      return true;
    case eEnd::Fixed:
      // Tests first and adds afterwards, while the shared path below adds first. With a step of
      // 0.25 and a duration of 0.5, this one passes at 0 and 0.25, the other only at 0.25. A
      // negative duration fails at once.
      return std::exchange(run.checkDuration, run.checkDuration + Clock::kStepTime) < duration;
    case eEnd::Ticks:
      // The caller advances the time by what PassTick returns.
      return run.checkDuration < duration;
    case eEnd::Removal:
      return true;
  }
  run.checkDuration += Clock::kStepTime;
  return run.checkDuration < duration;
}

// Returns the time gathered once a tick is due, else 0. With a tick of 0.5 and steps of 0.2, the
// third step returns 0.6 and starts again from 0, so the overshoot still counts towards the
// duration.
float CmptBuffDebuff::PassTick(sExecute& run) {
  run.checkTick += Clock::kStepTime;
  return run.checkTick >= run.buffEvt->tick ? std::exchange(run.checkTick, 0.0f) : 0;
}

void CmptBuffDebuff::Finish(int id, const Execution& run, bool manualHideEff) {
  // A newer run may have taken over the id, and a routine that ends late must not remove it.
  if (FindBuffDebuffByIdOrNull(id) == run) RemoveExecute(id, manualHideEff, false);
}

void CmptBuffDebuff::PlayEffect(int effId, const sExecute& run, bool skipRegistStop) const {
  const auto type = static_cast<EffectManager::eType>(run.option().effType);
  if (effId > 0) EffectManager::Instance().Play(m_owner.get(), effId, type, 0, skipRegistStop);
}

// Uses the last event again, unless somebody still refers to it.
std::shared_ptr<AttackEvent> CmptBuffDebuff::FreeAttackEvent() {
  if (!mAtkEvt || mAtkEvt.use_count() > 1) mAtkEvt = std::make_shared<AttackEvent>();
  return mAtkEvt;
}

// ---- Icons

std::shared_ptr<sActiveIconInfo> CmptBuffDebuff::ShowOwnerBuffDebuffIcon(const BuffEvent& evt) {
  if (evt.buffIconType == eBuffIconType::None || !m_owner) return {};
  const float shown = evt.duration - SpentTime(*m_owner, evt);
  const bool flash = evt.battleOptionData->buffIconFlash;
  const World* world = World::Current();
  const UIGamePlayPanel* panel = world ? world->UIPlay.get() : nullptr;
  // A boss shows its icons in the panel only while it is the current target, and otherwise in its
  // own row.
  if (panel && m_owner->grade() == eGrade::Boss && panel->CurrentActiveTarget() == m_owner)
    return panel->buffDebuffIcon->Add(evt.buffIconType, shown, flash);
  const auto& row = m_owner->uiBuffDebuffIcon();
  return row ? row->Add(evt.buffIconType, shown, flash) : nullptr;
}

// ---- What runs

template <class Test>
static std::shared_ptr<sExecute> First(const SlotMap<int, std::shared_ptr<sExecute>>& map, Test test) {
  std::shared_ptr<sExecute> found;
  map.ForEach([&](int id, const std::shared_ptr<sExecute>& run) {
    if (!found && test(id, *run)) found = run;
  });
  return found;
}

// The queries from here on see active runs, not those waiting to repeat.
bool CmptBuffDebuff::IsExecution(eEventType eventType) const {
  return First(mDicExecute, [&](int, const sExecute& run) { return run.buffEvt->eventType == eventType; }) != nullptr;
}
bool CmptBuffDebuff::HasBuff() const {
  return First(mDicExecute, [](int, const sExecute& run) { return Is(run, eBuffDebuffType::Buff); }) != nullptr;
}
bool CmptBuffDebuff::HasDebuff() const {
  return First(mDicExecute, [](int, const sExecute& run) { return Is(run, eBuffDebuffType::Debuff); }) != nullptr;
}
bool CmptBuffDebuff::HasDebuff(eEventType eventType) const {
  return First(mDicExecute, [&](int, const sExecute& run) {
           return Is(run, eBuffDebuffType::Debuff) && run.buffEvt->eventType == eventType;
         }) != nullptr;
}
bool CmptBuffDebuff::HasBuffIcon(eBuffIconType bufficon) const {
  return First(mDicExecute, [&](int, const sExecute& run) { return run.buffEvt->buffIconType == bufficon; }) != nullptr;
}
std::shared_ptr<sExecute> CmptBuffDebuff::FindBuffDebuffByFuncTypeOrNull(eBOFuncType funcType, int exceptId) const {
  return First(mDicExecute,
               [&](int id, const sExecute& run) { return id != exceptId && run.option().funcType == funcType; });
}
std::shared_ptr<sExecute> CmptBuffDebuff::FindBuffDebuffByIdOrNull(int id) const {
  const Execution* run = mDicExecute.Find(id);
  return run ? *run : nullptr;
}

// ---- Removing them

void CmptBuffDebuff::RemoveSuperArmorBuff(int execeptId) {
  // Returns after the first match, so a call removes at most one run, and a repeating one may come
  // back.
  for (eBOFuncType type : {eBOFuncType::SuperArmor, eBOFuncType::SuperArmorTimeInc, eBOFuncType::ConditionalSuperArmor})
    if (const Execution run = FindBuffDebuffByFuncTypeOrNull(type, execeptId))
      return RemoveExecute(run->buffEvt->id, false, false);
}

// waitingToo: also those that pass among the ones that only wait to run again.
template <class Test>
void CmptBuffDebuff::Remove(Test test, int num, bool waitingToo) {
  // Ids are gathered first because RemoveExecute changes the map, and its callbacks may start or
  // end further runs.
  std::vector<int> ids, waiting;
  mDicExecute.ForEach([&](int id, const Execution& run) {
    // Takes the first num matches in the map's order; 0 or less takes none.
    if (std::ssize(ids) < num && test(*run)) ids.push_back(id);
  });
  for (int id : ids) RemoveExecute(id, false, true);
  mDicExecuteRepeat.ForEach([&](int id, const Execution& run) {
    if (waitingToo ? test(*run) : std::find(ids.begin(), ids.end(), id) != ids.end()) waiting.push_back(id);
  });
  for (int id : waiting) StopRepeat(id);
}
static constexpr int kAll = std::numeric_limits<int>::max();

void CmptBuffDebuff::Clear() {
  Remove([](const sExecute&) { return true; }, kAll, true);
  // Callbacks may have started new runs during the removal, and these stay.
  if (mDicExecute.empty()) mDicExecute.Clear();  // new ones are in order again
}
void CmptBuffDebuff::ClearAllRepeat() {
  Remove([](const sExecute& run) { return run.option().repeat; }, kAll, true);
}
void CmptBuffDebuff::ClearAllDebuff() {
  Remove([](const sExecute& run) { return Is(run, eBuffDebuffType::Debuff); }, kAll, true);
}
void CmptBuffDebuff::ClearAllBuff() {
  Remove([](const sExecute& run) { return Is(run, eBuffDebuffType::Buff); }, kAll, true);
}
void CmptBuffDebuff::RemoveDebuff(eEventType eventType) {
  const auto test = [&](const sExecute& run) {
    return Is(run, eBuffDebuffType::Debuff) && run.buffEvt->eventType == eventType;
  };
  Remove(test, kAll, true);
}
void CmptBuffDebuff::RemoveDebuffById(int id) {
  Remove([&](const sExecute& run) { return Is(run, eBuffDebuffType::Debuff) && run.buffEvt->id == id; }, 1, false);
}
void CmptBuffDebuff::RemoveBuff(int num) {
  Remove([](const sExecute& run) { return Is(run, eBuffDebuffType::Buff); }, num, false);
}

// A stun counts as a debuff, and goes first.
void CmptBuffDebuff::RemoveDebuff(int num, bool withRemoveIncapable) {
  const ActionSystem* actions = m_owner ? m_owner->actionSystem().get() : nullptr;
  const auto* hit = actions ? dynamic_cast<const ActionHit*>(actions->currentAction()) : nullptr;
  if (HitStun* stun = withRemoveIncapable && hit ? hit->GetCurrentStunHitOrNull() : nullptr) {
    stun->Terminate();
    // With num at 2, a stunned owner loses the stun and one debuff.
    --num;
  }
  Remove([](const sExecute& run) { return Is(run, eBuffDebuffType::Debuff); }, num, false);
}

// The routines run on the world, and an inverted stick would stay so for the whole run.
void CmptBuffDebuff::OnDestroyed() {
  // Routines are members and would go on using a destroyed component. The other OnRemove handlers
  // and the end callbacks are not called here.
  mDicExecute.ForEach([](int id, const Execution& run) {
    if (run->buffEvt->eventType == EVENT_DEBUFF_MOVEMENT_INVERSE && run->OnRemove) run->OnRemove(id);
    Halt(run->cr);
  });
  mDicExecuteRepeat.ForEach([](int, const Execution& run) { Halt(run->crRepeat); });
}
