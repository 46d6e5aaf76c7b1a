/*
 * Decides whether the condition of a battle option holds for a unit at the moment of the call.
 * Conditions that merely label an option pass at once, even without a unit. The others are
 * answered from what the unit is and does right now: its current action, its buffs, its table
 * data, its class and the attack event it holds. Nothing is stored or changed here, so an answer
 * may differ on the next call.
 */
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/rules/GameSupport.h"

using enum eBOConditionType;

// Those that only mark an option, and are read elsewhere.
static bool IsMark(eBOConditionType condition) {
  switch (condition) {
    case None:
    case CancelOnHit:
    case OnEmergencyEvade:
    case ComboCountAsValue:
    case SelfTypeHuman:
    case SelfTypeMachine:
    case SelfTypeDevil:
      return true;
    default:
      // A number outside the range from None to CharTypeZorrel counts as a mark too, so an unknown
      // condition lets its option through instead of blocking it. The bounds hold only while these
      // two stay the lowest and highest values.
      return condition < None || condition > CharTypeZorrel;
  }
}

bool GameSupport::IsBOConditionCheck(eBOConditionType conditionType, const Unit* unit) {
  if (IsMark(conditionType)) return true;
  // Must follow the test for marks, which need no unit; from here on a missing unit fails the
  // condition.
  if (!unit) return false;
  const Unit& owner = *unit;
  const ActionSystem* actions = owner.actionSystem().get();
  // Stays null without an action system or while the current action is something other than a hit,
  // and Groggy and Down are then false.
  const auto* hit = actions ? dynamic_cast<const ActionHit*>(actions->currentAction()) : nullptr;
  const bool stunned = hit && hit->State == ActionHit::eState::Stun;
  const sEvent* attack = owner.onAtkAniEvt().get();

  switch (conditionType) {
    case Groggy:
      return stunned;
    case Down:
      return hit && hit->IsDownState();
    case HoldPosition:
      return owner.holdPositionRef > 0;
    case HasBuff:
      return owner.HasBuff();
    case HasDebuff:
      return owner.HasDebuff();
    case HasDebuffGroggy:
      return stunned || owner.HasDebuff();
    case HasDotAddiction:
      return owner.HasBuffIcon(eBuffIconType::Debuff_Addiction);
    case HasDotBleeding:
      return owner.HasBuffIcon(eBuffIconType::Debuff_Bleeding);
    case HasDotFlame:
      return owner.HasBuffIcon(eBuffIconType::Debuff_Flame);
    case MonTypeHuman:
      return owner.monType() == eMonType::Human;
    case MonTypeMachine:
      return owner.monType() == eMonType::Machine;
    case MonTypeDevil:
      return owner.monType() == eMonType::Devil;
    case MonGradeNormal:
      return owner.grade() == eGrade::Normal;
    case MonGradeEpic:
      return owner.grade() == eGrade::Epic;
    case MonGradeBoss:
      return owner.grade() == eGrade::Boss;
    case UnitTypePlayer:
      return dynamic_cast<const Player*>(&owner);
    case UnitTypeEnemy:
      return dynamic_cast<const Enemy*>(&owner);
    case NormalAttacking:
      return actions && actions->IsCurrentNormalAttackAction();
    // Without an attack event both this and RangeAttack are false, so one is not the negation of
    // the other.
    case MeleeAttack:
      return attack && !attack->isRangeAttack;
    case RangeAttack:
      return attack && attack->isRangeAttack;
    // The third of these, CharTypePendra, gives 2 + 1 = 3 as long as the values run on without a
    // gap. The cast keeps out an enemy that happens to have the same table id.
    case CharTypeVeyra:
    case CharTypeNadrel:
    case CharTypePendra:
    case CharTypeWessa:
    case CharTypeTiverne:
    case CharTypeQuelta:
    case CharTypeFerrow:
    case CharTypeDalva:
    case CharTypeZorrel:
      // In the order of the heroines' table ids, from 1.
      return dynamic_cast<const Player*>(&owner) && owner.tableId() == +conditionType - +CharTypeVeyra + 1;
    default:
      return true;
  }
}
