#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// What battle options do, and how a buff or a debuff is shown. Tables name the members by text.

ENUM(eBOFuncType, std::int32_t, None, SprintTimeCut, OnlyLastAttack, LastAttackKnockBack, CriRateUp, CriRateDown,
     CriDmgUp, CriDmgDown, CriResistUp, CriResistDown, CriDefUp, CriDefDown, ClearDebuff, RemoveDebuff,
     RemoveDebuffAndIncapable, ClearBuff, RemoveBuff, IgnoreCriRate, DotDmg, BloodSucking, DotHeal, Heal, DotHealAbs,
     HealAbs, DotHealCostHP, HealCostHP, DotHealCostHPCondiHP, AddSP, AddSPPercentage, DecreaseSP, DecreaseSPPercentage,
     SpeedUp, SpeedDown, AtkPowerRateUpToShield, AtkPowerRateDownToShield, UltimateSkillAtkPowerRateUp,
     UltimateSkillAtkPowerRateDown, DmgRateDown, DmgRateUp, AtkPowerRateUp, AtkPowerRateDown, AtkPowerRateUpOnce,
     HealRateUp, HealRateDown, DotShieldDmg, CommandAction, FireProjectile, Reflection, ReflectionAround,
     RandomKnockback, Attack, UpperAttack, KnockBackAttack, DownAttack, StunAttack, GroggyAttack, HoldPosition,
     SendHoldPositionToTarget, SendDotDmgToTarget, SendAttackToTarget, AddDropItemRate, AddDropItemCnt, SuperArmor,
     SuperArmorTimeInc, ConditionalSuperArmor, IncreaseSuperArmorDurationBySkill, AddAttack, ComboResetByHit,
     SkipEnemyAttack, DecreaseSupporterCoolTime, DecreaseSupporterCoolTimeInRealTime, DecreaseSkillCoolTime,
     DecreaseActionSkillCoolTime, IncreaseSPRegenRate, IncreaseSPAddRate, DecreaseSPAddRate, IncreaseSPAddRateTimeInc,
     DecreaseSPAddRateTimeInc, ImmuneAttackAttr, ImmuneAtkPowerRateDown, ImmuneDmgRateUp, ImmuneSpeedDown,
     DebuffTimeReduce, DebuffTimePromote, SetAddAction, MovementInverse, AddMaxHp, Freeze, COUNT)

ENUM(eBuffDebuffType, std::int32_t, None, Buff, Debuff)

// Tables give the numbers of these: a new debuff comes first with the next lower one, a new buff last. Their icons are
// sprites of the same name, which tools/art/sprites draws.
ENUM(eBuffIconType, std::int32_t, Debuff_Temp3 = -18, Debuff_Freeze, Debuff_Confusion, Debuff_DebuffTimePromote,
     Debuff_CriDmg, Debuff_WeaponSkill, Debuff_SupporterSkill, Debuff_Recovery, Debuff_Nomove, Debuff_Noattack,
     Debuff_HPMinus, Debuff_Flame, Debuff_Def, Debuff_Cri, Debuff_Bleeding, Debuff_Speed, Debuff_Atk, Debuff_Addiction,
     None, Buff_Atk, Buff_Speed, Buff_Cri, Buff_Def, Buff_HPPlus, Buff_Recovery, Buff_SupporterSkill, Buff_WeaponSkill,
     Buff_Superarmor, Buff_Invin, Buff_CriDmg, Buff_DebuffTimeReduce, Buff_Temp1, Buff_Temp2, Buff_Temp3)
