/*
 * Answers one yes-or-no question about a unit, its target or the stage for a behaviour tree. At
 * load, Set turns the file's texts into a question, a typed value, a comparison and a command;
 * later Invoke calls Ask, which fetches the current state and compares it with the value. The type
 * of the stored value matters as much as its content, since nothing is converted when comparing.
 * Most questions only read, but the global rolls add to sums kept in the root, and IsAttack can
 * reset the owner's tree.
 */
#include "game/battle/enemy/ai/BTCondition.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/EnemyParts.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/Tables.h"
#include "game/ui/battle/UIGamePlayPanel.h"

using Question = eOwnerReferenceValue;

namespace {
// Units are bound at load: those that the stage has then.
BTCondition::Value ValueOf(const std::string& text) {
  // The order of these trials decides the type: unit names come first, then flags, whole numbers,
  // fractions, and last plain text. So "50" is held as an int, "0.5" as a float and "Teleport" as
  // text.
  World* world = World::Current();
  // A unit that isn't there gives an empty Value, and Ask then fails whatever the comparison is.
  auto unit = [](Unit* found) { return found ? BTCondition::Value(Ref<Unit>(found)) : BTCondition::Value(); };
  if (text == "Player") return unit(world ? world->Player.get() : nullptr);
  if (text == "OtherObject") return unit(world && world->EnemyMgr ? world->EnemyMgr->otherObject.get() : nullptr);
  if (text == "true" || text == "false") return text == "true";
  if (int whole = 0; ToNumber(text, whole)) return whole;
  if (float real = 0; ToNumber(text, real)) return real;
  return text;
}

// A comparison outside the six listed gives false, which the callers turn into Fail.
template <class T>
bool Holds(eCompareType compare, const T& a, const T& b) {
  switch (compare) {
    case eCompareType::Equal:
      return a == b;
    case eCompareType::NotEqual:
      return !(a == b);
    case eCompareType::Less:
      return a < b;
    case eCompareType::LessEqual:
      return a <= b;
    case eCompareType::Greater:
      return a > b;
    case eCompareType::GreaterEqual:
      return a >= b;
    default:
      return false;
  }
}
}  // namespace

// False means an unknown question or comparison, and the loader makes an error of it. An empty
// comparison is allowed and keeps the present one.
bool BTCondition::Set(std::string_view reference, const std::string* value, std::string_view compare,
                      std::string_view param) {
  if (!MemberByText(reference, m_eOwnerRefValue)) return false;
  if (!compare.empty() && !MemberByText(compare, m_eCompareType)) return false;
  m_value = value ? ValueOf(*value) : Value();
  m_param = param;
  // The command comes from the value for these two questions and from the parameter for the
  // others, with the value as a stand-by when the parameter is empty. InAttackRange with value
  // "true" and parameter "Attack01" thus compares with true and checks the range of Attack01. An
  // unknown command name doesn't make Set fail.
  const bool names = m_eOwnerRefValue == Question::HasAction || m_eOwnerRefValue == Question::CheckCurrentAction;
  FromName(value && (names || param.empty()) ? std::string_view(*value) : param, m_command);
  return true;
}

// For conditions built in code. The parameter and the command stay as they were, so questions that
// read m_param or m_command need the other Set.
void BTCondition::Set(eOwnerReferenceValue reference, Value value, eCompareType compare) {
  m_eOwnerRefValue = reference;
  m_value = std::move(value);
  m_eCompareType = compare;
}

// Finishes without waiting a frame, so the result is in btState as soon as the routine has run.
// The root must not be null.
Routine BTCondition::Invoke(BTRoot* root) {
  btState = Ask(*root);
  co_return;
}

// The value must be held in exactly the type asked for. IsSlow asks with a bool, so a value of
// "1", held as an int, gives Fail even when the unit is slow; "true" is needed.
template <class T>
BTNode::eBTState BTCondition::CheckValueType(T ownerRefValue) const {
  const T* value = std::get_if<T>(&m_value);
  return value && Holds(m_eCompareType, ownerRefValue, *value) ? eBTState::Success : eBTState::Fail;
}

// Ordering is refused for flags; otherwise Greater would hold for true against false, as C++
// orders them.
BTNode::eBTState BTCondition::CheckBoolType(bool ownerRefValue) const {
  const bool order = m_eCompareType != eCompareType::Equal && m_eCompareType != eCompareType::NotEqual;
  return order ? eBTState::Fail : CheckValueType(ownerRefValue);
}

// The unit may be null. With NotEqual, having no target then counts as differing from a bound unit
// that is still there, and gives Success.
BTNode::eBTState BTCondition::CheckObjectType(const Unit* unit) const {
  const auto* value = std::get_if<Ref<Unit>>(&m_value);
  if (!value) return eBTState::Fail;
  const bool same = value->get() == unit;
  const bool holds = m_eCompareType == eCompareType::Equal ? same : m_eCompareType == eCompareType::NotEqual && !same;
  return holds ? eBTState::Success : eBTState::Fail;
}

// Whether a skill may be used now, and reaches.
BTNode::eBTState BTCondition::CheckSkill(eActionCommand command) const {
  auto* skill = m_owner->actionSystem()->GetAction<ActionSelectSkillBase>(command);
  // A unit that lacks the skill gives Fail even to a condition that asks for false. Such a
  // condition succeeds only if the skill exists but can't be used now or doesn't reach.
  return skill ? CheckBoolType(skill->PossibleToUseInAI() && m_owner->CheckTargetDist(command)) : eBTState::Fail;
}

BTNode::eBTState BTCondition::Ask(BTRoot& root) {
  Unit& owner = *m_owner;
  // These checks come before every question, so even one that ignores its value, such as
  // HasMinion, needs a value in the file. They also let the cases below use the action system
  // without testing it.
  if (owner.curHp() <= 0 || m_value.index() == 0 || !owner.actionSystem()) return eBTState::Fail;

  const Unit& body = owner.parent() ? *owner.parent() : owner;  // a boss's piece has the boss's points
  ActionSystem& actions = *owner.actionSystem();
  // Answers made with this ignore the value and the comparison. HasMinion set to "false" still
  // succeeds when there are minions, so such a question can't be turned round in the file.
  auto fixed = [](bool holds) { return holds ? eBTState::Success : eBTState::Fail; };
  // Looked up only when a case asks for it. Some cases below use owner.mainTarget() instead, which
  // doesn't go through a collider.
  auto targetCollider = [&] { return owner.GetMainTargetCollider(false, 0, false, false); };
  auto target = [&]() -> Unit* {
    UnitCollider* collider = targetCollider();
    return collider ? collider->Owner.get() : nullptr;
  };
  // Null for other kinds of unit. The cases that use enemy or player then give Fail, also to a
  // condition that asks for false.
  auto* enemy = dynamic_cast<Enemy*>(&owner);
  auto* player = dynamic_cast<Player*>(&owner);
  const std::string* text = std::get_if<std::string>(&m_value);
  const AniEvent* ani = owner.aniEvent().get();

  switch (m_eOwnerRefValue) {
    // ---- Numbers
    case Question::CurHp:
      return CheckValueType(body.curHp());
    case Question::CurHpPercentage:
      // In percent: 30 of 120 points gives 25.
      return CheckValueType(body.curHp() / body.maxHp() * 100);
    case Question::CurSpPercentage:
      return CheckValueType(body.curSp() / Tables::Battle().USMaxSP * 100);
    case Question::AniSpeed:
      return CheckValueType(ani ? ani->aniSpeed() : 1);
    // Height is left out, so a target straight above counts as being at distance 0. Without a
    // target the answer is Fail for every comparison.
    case Question::CheckDistance: {
      const Unit* at = target();
      if (!at) return eBTState::Fail;
      return CheckValueType(
          Utility::GetDistanceWithoutY(at->object().World().position, owner.object().World().position));
    }
    case Question::LocalRandomValue:
      // Rolled anew at each asking, so two such conditions in a row are independent, unlike the
      // global rolls below.
      return CheckValueType(Random::Whole(1, 101));
    case Question::GlobalRandomValue1:
    case Question::GlobalRandomValue2:
    case Question::GlobalRandomValue3:
    case Question::GlobalRandomValue4:
    case Question::GlobalRandomValue5: {
      // Conditions on one roll add up, so that they share out the whole.
      BTRoot::RandomValue& roll = root.RandomValues[+m_eOwnerRefValue - +Question::GlobalRandomValue1];
      const int* share = std::get_if<int>(&m_value);
      if (!share) return eBTState::Fail;
      // With a roll of 60 and shares of 30, 30 and 40, the first condition reaches 30 and fails,
      // and the second reaches 60 and succeeds. The sum stays in the root, so asking the same
      // condition again adds its share again. The comparison given in the file plays no part.
      roll.Check += *share;
      return fixed(roll.Check >= roll.Value);
    }

    // ---- The target
    case Question::HasTarget: {
      const Unit* at = target();
      if (!at) return CheckBoolType(false);
      const ActionSystem* its = at->actionSystem().get();
      // A target that is in a QTE or USkill action gives Fail, as if it were out of bounds for
      // now. One without an action system passes.
      return fixed(!its || (!its->IsCurrentQTEAction() && !its->IsCurrentUSkillAction()));
    }
    case Question::IsTarget:
      return CheckObjectType(target());
    case Question::InAttackRange:
      return CheckBoolType(owner.CheckTargetDist(m_command));
    case Question::IsReachTarget: {
      const Unit* at = target();
      float reach = 0;
      // Here the parameter is a distance and not a command: "3" asks whether the target is at most
      // 3 away. A parameter that isn't a number gives Fail.
      if (!at || !ToNumber(m_param, reach)) return eBTState::Fail;
      return CheckBoolType(owner.GetDistance(at) <= reach);
    }
    case Question::IsTargetActionPlaying: {
      const Unit* at = owner.mainTarget();
      if (!at) return eBTState::Fail;
      // A target without an action system counts as not playing the action, so a condition asking
      // for false succeeds; a missing target fails either way.
      return CheckBoolType(at->actionSystem() && at->actionSystem()->IsCurrentAction(m_command));
    }
    case Question::IsTargetHoldingGround: {  // it strikes, or lets others strike for it, and doesn't move
      const Unit* at = owner.mainTarget();
      if (!at) return eBTState::Fail;
      const ActionBase* its = at->actionSystem() ? at->actionSystem()->currentAction() : nullptr;
      // A target with no current action, or with no action system at all, also counts as holding
      // its ground.
      return CheckBoolType(!its || its->actionCommand == eActionCommand::Attack01);
    }
    case Question::IsTargetSlow: {
      const Unit* at = owner.mainTarget();
      if (!at || !ani) return eBTState::Fail;
      return CheckBoolType(at->aniEvent() && at->aniEvent()->aniSpeed() < 1);
    }

    // ---- What it does
    case Question::HasHitTarget:
      return CheckBoolType(owner.HasHitTarget());
    case Question::IsNoAttack:
      return CheckBoolType(owner.isNoAttack());
    case Question::IsAttacking:
      return fixed(!actions.IsCurrentAnyAttackAction());
    case Question::HasAction:
      // The value must have been held as text, so a name that reads as a number or a flag never
      // matches.
      return fixed(text && actions.HasAction(m_command));
    case Question::CheckCurrentAction:
      return fixed(text && actions.BeforeActionCommand == m_command);
    case Question::IsAttack: {
      const eBTState state = CheckBoolType(owner.curSuccessAttack);
      // A Fail here does more than answer: it resets the owner's tree. The state is worked out
      // beforehand, so the reset can't change what is returned.
      if (state == eBTState::Fail) owner.ResetBT();
      return state;
    }
    case Question::IsHit: {
      auto* hit = dynamic_cast<ActionHit*>(actions.currentAction());
      // Only the Normal state answers true. A unit that is floating, down or stunned answers
      // false, and one without a hit action gives Fail.
      return hit ? CheckBoolType(hit->State == ActionHit::eState::Normal) : eBTState::Fail;
    }
    case Question::IsActionPlaying:
      return CheckBoolType(actions.IsCurrentAction(m_command));
    case Question::IsSlow:
      return ani ? CheckBoolType(ani->aniSpeed() < 1) : eBTState::Fail;
    case Question::CheckTimingHoldFrame: {
      const sAniInfo* info = ani ? ani->GetAniInfo(ani->curAniType()) : nullptr;
      // A hold frame of 0 or less counts as none; without that test every frame from 0 on would
      // pass. With a hold frame of 12, frame 15 succeeds and frame 11 fails.
      return fixed(info && info->timingHoldFrame > 0 && ani->GetCurrentFrame() >= info->timingHoldFrame);
    }

    // ---- Enemies
    case Question::HasMesh:
      return fixed(text && ani && ani->HasMesh(*text));
    case Question::HasParts: {
      auto* piece = dynamic_cast<EnemyParts*>(&owner);
      return piece ? CheckBoolType(piece->hasParts()) : eBTState::Fail;
    }
    case Question::HasMinion:
      return fixed(enemy && !enemy->ListMinion.empty());
    case Question::IsSummoningMinion:
      return enemy ? CheckBoolType(enemy->SummoningMinion) : eBTState::Fail;
    case Question::IsAllMinionDead:
      return fixed(enemy && enemy->IsAllMinionDead());

    // ---- Heroines
    case Question::IsContinuingDash:
      return player ? CheckBoolType(player->ContinuingDash) : eBTState::Fail;
    case Question::HasChargingAttack:
      return CheckSkill(eActionCommand::ChargingAttack);
    case Question::HasHoldingDefBtnAttack:
      return CheckSkill(eActionCommand::HoldingDefBtnAttack);
    case Question::HasRushAttack:
      return CheckSkill(eActionCommand::RushAttack);
    case Question::HasTeleport:
      return CheckSkill(eActionCommand::Teleport);
    case Question::HasAttackDuringAttack:
      return CheckSkill(eActionCommand::AttackDuringAttack);
    case Question::IsTiverneChargeComboAttack: {
      auto* combo = dynamic_cast<ActionComboAttack*>(actions.currentAction());
      // The class is told by its registered name, from the object's actual type, so this file
      // needs no header for it. An unregistered class gives Fail.
      const ClassInfo* kind = combo ? FindClass(typeid(*combo)) : nullptr;
      return fixed(kind && kind->name == "ActionTiverneComboAttack" && !combo->IsLastAttack());
    }
    case Question::HasActiveWeaponSkill:
      return player ? CheckBoolType(player->HasWeaponActiveSkill() && player->IsActiveWeaponSkill()) : eBTState::Fail;
    case Question::HasSupporterActiveSkill: {
      if (!player) return eBTState::Fail;
      World* world = World::Current();
      // Readiness is read from the cool-time sprite on the play panel: any fill above 0 means not
      // ready. Without a world it is not ready either, and the answer is false, not Fail.
      const bool ready = world && world->UIPlay->sprSupporterCoolTime->fill <= 0;
      return CheckBoolType(player->boSupporter() && player->boSupporter()->HasActiveSkill() && ready);
    }
    case Question::IsRepeatSkill: {
      auto* skill = dynamic_cast<ActionSelectSkillBase*>(actions.currentAction());
      return skill ? CheckBoolType(skill->IsRepeatSkill) : eBTState::Fail;
    }
    // Set accepts every name the enum knows, so a question without a case above loads without an
    // error and then always fails.
    default:
      return eBTState::Fail;
  }
}
