/*
 * A leaf of the behaviour tree that puts one question and leaves the verdict in btState, where a
 * sequence or selector reads it. The node is filled through either Set, from the tree's text or
 * from ready values, and Invoke can then ask again on each run. What it compares with, and how,
 * stays in the node between runs.
 */
#pragma once
#include <string>
#include <string_view>
#include <variant>

#include "game/battle/enemy/ai/BTNode.h"

// With its underlying type fixed here, the enum can be a member held by value without its full
// definition.
enum class eCompareType : std::int32_t;

// What trees may ask.
ENUM(eOwnerReferenceValue, std::int32_t, None, CurHp, CurHpPercentage, CurSpPercentage, AniSpeed, HasTarget,
     HasHitTarget, IsTarget, InAttackRange, IsNoAttack, IsReachTarget, IsState, IsAttacking, HasParts, HasAction,
     CheckDistance, CheckCurrentAction, GlobalRandomValue1, GlobalRandomValue2, GlobalRandomValue3, GlobalRandomValue4,
     GlobalRandomValue5, LocalRandomValue, IsAttack, HasMesh, HasMinion, IsSummoningMinion, IsAllMinionDead, IsHit,
     IsActionPlaying, IsContinuingDash, IsTargetActionPlaying, IsSlow, IsTargetSlow, HasChargingAttack,
     HasHoldingDefBtnAttack, HasRushAttack, HasTeleport, HasAttackDuringAttack, IsTiverneChargeComboAttack,
     HasActiveWeaponSkill, HasSupporterActiveSkill, IsRepeatSkill, CheckTimingHoldFrame, IsTargetHoldingGround)

// Asks one question about its unit, its target or the tree's rolls, and ends at once.
class BTCondition : public BTNode {
 public:
  using Value = std::variant<std::monostate, bool, int, float, std::string, Ref<Unit>>;

  using BTNode::BTNode;
  bool Set(std::string_view reference, const std::string* value, std::string_view compare, std::string_view param);
  void Set(eOwnerReferenceValue reference, Value value, eCompareType compare);
  Routine Invoke(BTRoot* root) override;

 private:
  eBTState Ask(BTRoot& root);
  template <class T>
  eBTState CheckValueType(T ownerRefValue) const;
  eBTState CheckBoolType(bool ownerRefValue) const;
  eBTState CheckSkill(eActionCommand command) const;
  eBTState CheckObjectType(const Unit* unit) const;

  eCompareType m_eCompareType{};
  eOwnerReferenceValue m_eOwnerRefValue{};
  // Holds std::monostate until something is stored, which keeps "no value" apart from false, 0 and
  // an empty string.
  Value m_value;
  std::string m_param;
  eActionCommand m_command{};  // that the parameter or the value names
};
