/*
 * Receives the events sent to a unit and turns them into actions, hits, healing, buffs or
 * immunities. OnEvent first drops what the unit is inactive for or immune to, then picks a handler
 * by the range in which the event type lies, and what is left goes to the stat buffs. A result of
 * true means that the event is settled, even if it was dropped, while false tells the caller that
 * it was not fully dealt with here. Direct hits and reflections leave again as attack events
 * through EventMgr, mostly in the shared m_atkEvent.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/World.h"

namespace {

using enum eEventType;

// Both ends count as inside. The answer rests on the order of the enumerators, so moving one in
// eEventType can send its events to another handler.
bool IsBetween(eEventType type, eEventType first, eEventType last) {
  return first <= type && type <= last;
}

eBehaviour BehaviourOf(eEventType hit) {
  switch (hit) {
    case EVENT_ACTION_HIT_UPPER_ATTACK:
      return eBehaviour::UpperAttack;
    case EVENT_ACTION_HIT_KNOCKBACK_ATTACK:
      return eBehaviour::KnockBackAttack;
    case EVENT_ACTION_HIT_DOWN_ATTACK:
      return eBehaviour::DownAttack;
    case EVENT_ACTION_HIT_STUN_ATTACK:
      return eBehaviour::StunAttack;
    case EVENT_ACTION_HIT_GROGGY_ATTACK:
      return eBehaviour::GroggyAttack;
    default:
      return eBehaviour::Attack;
  }
}

// Ids below 1 stand for no effect, so callers can pass an unset 0.
void PlayEffect(Unit& unit, int id, int type) {
  if (id >= 1) EffectManager::Instance().Play(&unit, id, static_cast<EffectManager::eType>(type));
}

}  // namespace

bool Unit::OnEvent(const std::shared_ptr<BaseEvent>& event) {
  eEventType type = event->eventType;
  if (!IsActivate()) return true;
  // The list holds whole event types, filled by AddImmunity. A match ends here with true, as if
  // the event had been handled, so no handler sees it.
  if (std::find(ListImmuneDebuffType.begin(), ListImmuneDebuffType.end(), type) != ListImmuneDebuffType.end())
    return true;
  if (const sBattleOptionData* data = event->battleOptionData.get()) {
    // Such an option is meant for one character: targetValue holds a table id, and units with
    // another id ignore the event.
    bool forHeroine = data->preConditionType == eBOConditionType::Character;
    if (forHeroine && static_cast<int>(data->targetValue) != m_tableId) return true;
    // An invincible unit shrugs off debuffs, except those timed for the start of an added action.
    if (CurrentSuperArmor == eSuperArmor::Invincible && data->buffDebuffType == eBuffDebuffType::Debuff &&
        data->timingType != eBOTimingType::OnStartAddAction)
      return true;
  }

  // The ranges are tested before the cast to BuffEvent, because action events and immunities need
  // not be of that class and would be turned away by it.
  if (IsBetween(type, EVENT_ACTION_COMMAND_FROM_BATTLE_OPTION, _END_EVENT_ACTION)) return OnActionEvent(event);
  if (IsBetween(type, EVENT_IMMUNE_ATKATTR, EVENT_IMMUNE_SPEED_DOWN)) return AddImmunity(*event);
  auto buff = std::dynamic_pointer_cast<BuffEvent>(event);
  if (!buff) return false;
  if (IsBetween(type, _END_EVENT_STAT, _END_EVENT_BUFF)) return OnBuffEvent(buff);
  const UnitBuffStats::StatEvent* change = UnitBuffStats::StatEventOf(type);
  if (!change) return false;
  if (m_buffStats) m_buffStats->AddBuffStatAndStack(*buff, change->stat, change->change, change->once);
  // Speed alone is worked out again at once; a change to any other stat is just stored in
  // m_buffStats here.
  if (change->stat == UnitBuffStats::eBuffStatType::Speed)
    SetSpeedRateByCalcBuff(buff->battleOptionData->toExecuteType, true);
  return true;
}

// An event whose class doesn't match its type does nothing but still counts as handled, since the
// casts guard the work and not the result.
bool Unit::OnActionEvent(const std::shared_ptr<BaseEvent>& event) {
  const std::shared_ptr<sBattleOptionData>& data = event->battleOptionData;
  switch (event->eventType) {
    case EVENT_ACTION_COMMAND_FROM_BATTLE_OPTION:
      if (auto action = std::dynamic_pointer_cast<ActionEvent>(event))
        CommandAction(action->ActionCommand, std::make_shared<ActionParamFromBO>(data));
      return true;
    case EVENT_ACTION_FIRE_PROJECTILE:
      if (auto projectiles = std::dynamic_pointer_cast<ProjectileEvent>(event)) FireProjectiles(*projectiles);
      return true;
    case EVENT_ACTION_REFLECTION:
    case EVENT_ACTION_REFLECTION_AROUND:
      Reflect(*event);
      return true;
    case EVENT_ITEM_DROP:
      if (!BattleAround::InArena() && Random::Whole(0, 100) <= static_cast<int>(event->value))
        DropItemBySkill(static_cast<int>(event->value2), static_cast<int>(event->value3));
      return true;
    case EVENT_SET_ADD_ACTION:
      SetAddAction(*data);
      return true;
    default:
      break;
  }
  // The cases above have returned by now, so what remains must be one of the hit types, which
  // BehaviourOf then maps to a behaviour.
  if (!IsBetween(event->eventType, EVENT_ACTION_HIT_ATTACK, EVENT_ACTION_HIT_GROGGY_ATTACK)) return false;
  TakeDirectHit(event);
  return true;
}

// The next action of that class is followed by an added one.
void Unit::SetAddAction(const sBattleOptionData& data) {
  ActionBase* current = m_actionSystem ? m_actionSystem->currentAction() : nullptr;
  if (!current) return;
  // The class is found by its name: a condition called X looks for ActionX. Renaming either the
  // class or the enumerator breaks the match without an error.
  std::string name = "Action" + std::string(NameOf(data.conditionType));
  for (ActionSelectSkillBase* skill : object().OwnAll<ActionSelectSkillBase>()) {
    const ClassInfo* info = FindClass(typeid(*skill));
    // The table id must match too, so that other skills built on the same class stay as they are.
    if (info && info->name == name && skill->TableId == current->TableId) skill->SetAddAction = true;
  }
}

// value2 chooses the targets: above 1 all of the sender's targets, otherwise just its main one,
// and 0 or less fires nothing. Each projectile goes to the target at the same index.
void Unit::FireProjectiles(const ProjectileEvent& event) {
  Unit* sender = event.sender.get();
  if (!sender || event.value2 <= 0) return;
  ColliderList targets;
  if (event.value2 > 1)
    targets = sender->GetTargetColliderList();
  else if (UnitCollider* target = sender->GetMainTargetCollider(true))
    targets.emplace_back(target);
  // The shorter list decides: 3 targets and 2 projectiles give 2 shots. For a single target the
  // count is at most 1 even when no projectile exists, which is why the loop checks the list's
  // size again.
  std::size_t count = std::min(targets.size(), event.value2 > 1 ? event.ListProjectile.size() : 1);
  for (std::size_t i = 0; i < count && i < event.ListProjectile.size(); ++i) {
    Projectile* projectile = event.ListProjectile[i].get();
    // A projectile still in flight is skipped and its target goes without; the pairs don't move
    // up.
    if (!projectile || projectile->IsActivate() || !targets[i]) continue;
    sProjectileInfo info = AniEvent::CreateProjectileInfo(projectile);
    info.addedPosition = GetCenterPos() - object().World().position;
    info.notAniEventAtk = true;
    projectile->Fire(sender, event.battleOptionData->toExecuteType,
                     AniEvent::CreateEvent(eBehaviour::Projectile, 0, {}, eAttackDirection::Skip, 0, 0, event.value),
                     info, targets[i]->Owner.get(), -1);
  }
}

// Turns the event into an attack on this unit by the sender. The strength is a factor on the
// sender's attack power: 0.5 with a power of 2000 asks for 1000 damage, before CalcDamage has its
// say.
void Unit::TakeDirectHit(const std::shared_ptr<BaseEvent>& event) {
  const sBattleOptionData& data = *event->battleOptionData;
  int effectId = 0;
  float amount = 0;
  // An action event takes its factor from the option data, a buff event carries its own. Any other
  // class leaves it at 0.
  if (auto action = std::dynamic_pointer_cast<ActionEvent>(event)) {
    effectId = action->EffId;
    amount = data.value;
  } else if (auto buff = std::dynamic_pointer_cast<BuffEvent>(event)) {
    effectId = buff->effId;
    amount = buff->value;
  }
  // Played before the sender is checked, so the effect shows even if no hit follows.
  PlayEffect(*this, effectId, data.effType);

  Unit* sender = event->sender.get();
  if (!sender) return;
  auto hit = std::make_shared<sEvent>();
  hit->behaviour = BehaviourOf(event->eventType);
  // Falls back to 1 because OnHit plays a damage-only effect just for ids from 1 up.
  hit->hitEffectId = data.effId2 ? data.effId2 : 1;
  // The world keeps a late one, whatever becomes of this unit.
  World* world = World::Current();
  bool late = data.value3 > 0 && world;
  // A delayed hit needs an event of its own: m_atkEvent is reused by the next direct hit or
  // reflection, which would overwrite it during the wait.
  std::shared_ptr<AttackEvent> attack = late ? std::make_shared<AttackEvent>() : m_atkEvent;
  attack->SetWithSingleTarget(EVENT_BATTLE_ON_DIRECT_HIT, sender, data.toExecuteType, hit,
                              amount * sender->m_attackPower, eAttackDirection::Skip, false, 0, 0, MainCollider.get(),
                              0, true, false, false, 0, false);
  if (late)
    world->Run(DealyedSendAttackEvent(data.value3, attack));
  else
    EventMgr::Instance().SendEvent(attack);
}

// Hits back whoever hit this unit last, or all around it.
void Unit::Reflect(const BaseEvent& event) {
  if (!m_attacker) return;
  const sBattleOptionData& data = *event.battleOptionData;
  bool around = event.eventType == EVENT_ACTION_REFLECTION_AROUND;
  PlayEffect(*this, data.effId1, data.effType);
  ColliderList targets;
  if (around)
    targets = GetEnemyColliderList();
  else
    targets.push_back(m_attacker->MainCollider);
  // The damage comes from the attacker's own power, not from this unit's: a power of 1000 and a
  // value of 0.3 send back 300. With the around type, every target gets that same figure.
  m_atkEvent->Set(
      EVENT_BATTLE_ON_DIRECT_HIT, this, data.toExecuteType,
      AniEvent::CreateEvent(eBehaviour::Attack, 1, {}, eAttackDirection::Skip, 0, around ? data.targetValue : 0, 1),
      m_attacker->m_attackPower * data.value, eAttackDirection::Skip, false, 0, 0, &targets, 0, true, false, false, 0,
      false);
  EventMgr::Instance().SendEvent(m_atkEvent);
}

// False doesn't mean that nothing was done: several cases change the unit and still return false,
// so the caller must not take it for a failure.
bool Unit::OnBuffEvent(const std::shared_ptr<BuffEvent>& event) {
  eToExecuteType executeType = event->battleOptionData->toExecuteType;
  int count = static_cast<int>(event->value);
  bool hasShield = m_maxShield > 0 && m_curShield > 0;
  switch (event->eventType) {
    case EVENT_BUFF_HEAL:
      AddHpPercentage(executeType, event->value);
      return true;
    case EVENT_BUFF_HEAL_ABS:
      AddHp(executeType, event->value);
      return true;
    case EVENT_BUFF_HEAL_COST_HP:
      // The amount is a share of the lost HP, which is largest at 0 HP, so a dead unit has to be
      // kept out.
      if (m_curHp > 0) AddHpPerCost(executeType, event->value);
      return true;
    // Named here to keep them from the default case, which would hand them to m_cmptBuffDebuff.
    case EVENT_BUFF_ADD_SP:
    case EVENT_BUFF_INCREASE_SUPER_ARMOR_BY_SKILL:
    case EVENT_BUFF_ADD_MAX_HP:
      return false;
    case EVENT_BUFF_IGNORE_CRI_RATE:
      // CalcDamage multiplies the critical chance by this, so at 0 no roll succeeds. A critical
      // forced by decideCritical still happens.
      m_fixCriticalRate = 0;
      return false;
    case EVENT_BUFF_CLEAR_DEBUFF:
      m_cmptBuffDebuff->ClearAllDebuff();
      return true;
    case EVENT_BUFF_REMOVE_DEBUFF:
      m_cmptBuffDebuff->RemoveDebuff(count, false);
      return false;
    case EVENT_BUFF_REMOVE_DEBUFF_AND_INCAPABLE:
      m_cmptBuffDebuff->RemoveDebuff(count, true);
      return false;
    case EVENT_DEBUFF_DOT_SHIELD_DMG:
      // The callback lets the unit finish up when the component ends the effect.
      if (hasShield) m_cmptBuffDebuff->Execute(event, Bound(this, &Unit::EndDotShieldDmg));
      return true;
    case EVENT_DEBUFF_BREAK_SHIELD:
      // A shield that is already down must not break again, or the stun would be repeated.
      if (hasShield) {
        BreakShield();
        UpdateShieldGauge();
        StunAfterShieldBreak();
      }
      return true;
    case EVENT_DEBUFF_CLEAR_BUFF:
      m_cmptBuffDebuff->ClearAllBuff();
      return true;
    case EVENT_DEBUFF_REMOVE_BUFF:
      m_cmptBuffDebuff->RemoveBuff(count);
      return false;
    default:
      m_cmptBuffDebuff->Execute(event);
      return true;
  }
}

// Each debuff immunity covers two event types, the debuff and the matching stat change, as either
// can bring the same drop. Attack attributes go to a separate list, which OnHit reads.
bool Unit::AddImmunity(const BaseEvent& event) {
  auto add = [this](std::initializer_list<eEventType> types) {
    ListImmuneDebuffType.insert(ListImmuneDebuffType.end(), types);
  };
  switch (event.eventType) {
    case EVENT_IMMUNE_ATKATTR:
      ListImmuneAtkAttr.push_back(static_cast<EAttackAttr>(static_cast<int>(event.value)));
      break;
    case EVENT_IMMUNE_ATKPOWER_RATE_DOWN:
      add({EVENT_DEBUFF_ATKPOWER_RATE_DOWN, EVENT_STAT_ATKPOWER_RATE_DOWN});
      break;
    case EVENT_IMMUNE_DMG_RATE_UP:
      add({EVENT_DEBUFF_DMG_RATE_UP, EVENT_STAT_DMG_RATE_UP});
      break;
    // Stands for the speed immunity, the last type in the range that OnEvent lets in. A new type
    // placed within that range would end up here unless it gets its own case.
    default:
      add({EVENT_DEBUFF_SPEED_DOWN, EVENT_STAT_SPEED_DOWN});
  }
  return true;
}

// The event is taken by value so that the waiting coroutine holds its own share of it. The body
// uses no member, since the unit may be gone when the delay ends.
Routine Unit::DealyedSendAttackEvent(float delay, std::shared_ptr<AttackEvent> attackEvt) {
  co_yield Seconds(delay);
  EventMgr::Instance().SendEvent(attackEvt);
}

bool Unit::HasBuff() const {
  return m_cmptBuffDebuff && m_cmptBuffDebuff->HasBuff();
}
bool Unit::HasDebuff() const {
  return m_cmptBuffDebuff && m_cmptBuffDebuff->HasDebuff();
}
bool Unit::HasBuffIcon(eBuffIconType buffIconType) const {
  return m_cmptBuffDebuff && m_cmptBuffDebuff->HasBuffIcon(buffIconType);
}
