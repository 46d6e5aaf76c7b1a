/*
 * Picks the records of a battle option that belong to a given moment and sends their events, at
 * once or after a delay. Execute filters the list by timing, checks that the skill concerned is at
 * work, rolls each record's chance and hands the survivors to DoSendEvent, directly or through the
 * SendEvent routine. DoSendEvent shows the effect, settles the value, sends the event and may pass
 * on to a follow-up record. Sent events can change the list or end the option, so the code works
 * on copies and shared pointers, and asks mSelf whether the option still stands.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOption.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"

// Whether the skill that a moment concerns is at work: it runs, or its projectile still flies.
static bool IsSkillAtWork(const Unit* owner, int actionTableId, bool isProjectile) {
  const auto has = [&](const Ref<ActionSystem>& actions) {
    return actions && actions->GetActionOrNullByTableId<ActionSelectSkillBase>(actionTableId);
  };
  if (!owner || !owner->actionSystem()) return false;
  // For a projectile, ids below -1 are looked up in the second action system, where an action of a
  // general kind is enough.
  if (isProjectile && actionTableId < -1 && owner->actionSystem2())
    return owner->actionSystem2()->GetActionOrNullByTableId<ActionBase>(actionTableId);

  const auto* current = dynamic_cast<const ActionSelectSkillBase*>(owner->actionSystem()->currentAction());
  // Another skill, or none, is running now. With id 120 while 200 runs, a projectile still counts
  // if action 120 can be found; anything else does not.
  if (!current || (actionTableId > 0 && actionTableId != current->TableId))
    return isProjectile && has(owner->actionSystem());
  // Here an id above 0 already equals the current one. -1 accepts whichever skill runs.
  return actionTableId == current->TableId || actionTableId == -1;
}

void BattleOption::Execute(eBOTimingType timingType, int actionTableId, bool isProjectile,
                           bool skipRepeatBattleOption) {
  // What they cause may execute others, and change the list.
  std::vector<std::shared_ptr<sBattleOptionData>> chosen;
  for (const auto& data : ListBattleOptionData)
    if (data->timingType == timingType && !(skipRepeatBattleOption && data->repeat)) chosen.push_back(data);
  if (chosen.empty()) return;

  const bool ofSkill = timingType == eBOTimingType::OnSkillAttack || timingType == eBOTimingType::StartSkill ||
                       timingType == eBOTimingType::DuringSkill;
  // One failed check drops the whole batch, before a chance is rolled or a delay begins.
  if (ofSkill && !IsSkillAtWork(mOwner.get(), actionTableId, isProjectile)) return;

  // A copy of the pointer, since the member goes when the option does. What it points to turns
  // null then.
  const std::shared_ptr<BattleOption*> self = mSelf;
  for (const auto& data : chosen) {
    // A negative randomStart means no roll, and the start of the game ignores chances.
    const bool byChance = timingType != eBOTimingType::GameStart && data->randomStart >= 0;
    // With randomStart 30, rolls of 0 to 29 pass; with 0 none does. Each record has its own roll.
    if (byChance && Random::Whole(0, 100) >= data->randomStart) continue;
    // An event sent in an earlier round may have ended this option, so this comes before mOwner is
    // touched.
    if (!*self) return;
    // The owner runs the wait. Without an owner, a delayed record is sent at once.
    if (mOwner && data->startDelay > 0)
      mOwner->Run(SendEvent(self, timingType, data));
    else
      DoSendEvent(timingType, data);
  }
}

// Takes its arguments by value, because it goes on after Execute has returned. If the option ends
// during the wait, nothing is sent.
Routine BattleOption::SendEvent(std::shared_ptr<BattleOption*> self, eBOTimingType timingType,
                                std::shared_ptr<sBattleOptionData> boData) {
  co_yield Seconds(boData->startDelay);
  if (*self) (*self)->DoSendEvent(timingType, boData);
}

static void Send(sBattleOptionData& data) {
  // Stamped before sending, so that receivers already find the new time.
  data.useTime = DateTime::Now();
  if (data.evt) EventMgr::Instance().SendEvent(data.evt);
}

void BattleOption::DoSendEvent(eBOTimingType timingType, const std::shared_ptr<sBattleOptionData>& boData) {
  const std::shared_ptr<sBattleOptionData> data = boData;  // a receiver may drop the caller's own
  const std::shared_ptr<BaseEvent> event = data->evt;
  // Several delayed sends of one useOnce record may be waiting; the first marks it as used and the
  // later ones stop here.
  if (!event || (data->useOnce && data->use)) return;
  data->use = true;
  World* world = World::Current();
  Unit* shownOn = event->sender ? event->sender.get() : world ? world->Player.get() : nullptr;
  if (data->startEffId > 0 && shownOn)
    EffectManager::Instance().Play(shownOn, data->startEffId, static_cast<EffectManager::eType>(data->effType));

  const bool uses = timingType == eBOTimingType::Use;
  if (uses && data->conditionType == eBOConditionType::ComboCountAsValue) {
    const float combo = mOwner ? static_cast<float>(mOwner->comboCount()) : 0;
    // With targetValue 10, value 0.5 and a combo of 14, this gives 10 * 0.5 = 5. The product
    // replaces the old value, so repeated uses don't build up. The combo is read before it is
    // cleared below.
    event->value = std::min(data->targetValue, combo) * data->value;
    if (event->sender) event->sender->ClearCombo();
  }
  if (data->useOnce) {  // before it is sent: what it causes may come back here
    FSaveData::Instance().AddUsedBOSetId(data->battleOptionSetId);
    // The local pointer keeps the record alive for the rest of this call.
    std::erase(ListBattleOptionData, data);
  }
  Send(*data);

  const std::shared_ptr<sBattleOptionData> next = data->dataOnEndCall;
  if (!next || !next->evt || data->addCallTiming != eBOAddCallTiming::OnStart) return;
  // The combo may be cleared by now, so the follow-up takes over the value worked out above
  // instead of counting again.
  if (uses && next->conditionType == eBOConditionType::ComboCountAsValue) next->evt->value = event->value;
  // Fetched anew, as the event just sent may have changed the world. From the send on, no member
  // of this option is used.
  world = World::Current();
  if (next->startDelay > 0 && world)
    world->Run(DelayedAddCall(next));
  else
    Send(*next);
}

// It sends the event even if the option is gone by then.
Routine BattleOption::DelayedAddCall(std::shared_ptr<sBattleOptionData> data) {
  // Held from the start, so the event that goes out is the one the record had when the wait began.
  const std::shared_ptr<BaseEvent> event = data->evt;
  // Counts in whole steps of the clock, so a delay that is no multiple of a step is rounded up.
  for (float passed = 0; passed < data->startDelay; passed += Clock::kStepTime) co_yield NextStep();
  data->useTime = DateTime::Now();
  if (event) EventMgr::Instance().SendEvent(event);
}
