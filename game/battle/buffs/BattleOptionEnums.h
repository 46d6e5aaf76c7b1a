#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// When battle options fire, and on which conditions. Tables name the members by text.

ENUM(eBOTimingType, std::int32_t, None, Use, UseAction, AddCall, OnHit, OnAttack, OnNormalAttack, OnSkillAttack,
     OnSkillEnd, OnCriAttack, OnCriNormalAttack, OnCriSkillAttack, OnMaxSP, OnEvade, OnEmergencyEvade, GetItem, OnDie,
     StartSkill, DuringSkill, OnStartAddAction, GameStart, MaxSP, ManualCall)

ENUM(eBOConditionType, std::int32_t, None, Groggy, Down, HoldPosition, CancelOnHit, OnEmergencyEvade, HasBuff,
     HasDebuff, HasDebuffGroggy, HasDotAddiction, HasDotBleeding, HasDotFlame, ComboCountAsValue, MonTypeHuman,
     MonTypeMachine, MonTypeDevil, MonGradeNormal, MonGradeEpic, MonGradeBoss, SelfTypeHuman, SelfTypeMachine,
     SelfTypeDevil, UnitTypePlayer, UnitTypeEnemy, NormalAttacking, MeleeAttack, RangeAttack, CharTypeVeyra,
     CharTypeNadrel, CharTypePendra, CharTypeWessa, CharTypeTiverne, CharTypeQuelta, CharTypeFerrow, CharTypeDalva,
     CharTypeZorrel, CharTypeHalvi, CharTypeTomira, CharTypePelune, CharTypeSoveth, CharTypeUlvet, Character,
     NadrelChargeAttack, TiverneChargeAttack, WessaRushAttack, SovethComboAttack)

ENUM(eBOAtkConditionType, std::int32_t, None, MeleeAttack, RangeAttack, NormalAttack, SkillAttack, SkillAction,
     UltimateSkill, WeaponSkill)
