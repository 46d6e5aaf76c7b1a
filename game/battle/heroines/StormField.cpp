/*
 * Keeps an evading buff running and sets off discharges at intervals while it lasts. OnStart
 * begins the buff, its steps arrive in OnEvadingBuffStep, and the subclass says through Interval
 * and Discharge how often something happens and what. Around and Strike are the tools for it: one
 * gathers the targets near a place, the other sends a single hit event for all of them.
 */
#include "game/battle/heroines/StormField.h"

#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"

void StormField::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  m_nextDischarge = 0;
  StartEvadingBuff(Duration());
}

float StormField::Duration() const {
  return Tables::Battle().BuffDuration + (mParam ? mParam->AddedDuration : 0);
}

void StormField::OnEvadingBuffStep(float passed) {
  if (passed < m_nextDischarge) return;
  // Counted from this discharge, not from when it was due: one at 0.52 seconds with an interval of
  // 0.5 puts the next at 1.02 or later.
  m_nextDischarge = passed + Interval();
  Discharge();
}

StormField::Targets StormField::Around(Vec3 place, float radius) {
  Targets targets;
  for (const auto& target : m_owner->GetTargetColliderListByAround(place, radius)) targets.emplace_back(target);
  if (BaseEnemyMgr* enemies = BattleAround::Enemies()) enemies->SortListTargetByNearDistance(m_owner.get(), targets);
  return targets;
}

void StormField::Strike(const Targets& targets, eBehaviour behaviour, int hitEffect, float ratio) {
  if (targets.empty()) return;  // the world would look for some
  auto blow = AniEvent::CreateEvent(behaviour, hitEffect, eHitDirection::None, "None", {}, {}, {});
  blow->isRangeAttack = true;
  mAtkEvt->Set(eEventType::EVENT_BATTLE_ON_DIRECT_HIT, m_owner.get(), eToExecuteType::Unit, blow,
               m_owner->attackPower() * ratio, eAttackDirection::Skip, false, 0, 0, &targets, 0, false, false, false,
               TableId, true);
  EventMgr::Instance().SendEvent(mAtkEvt);
}
