#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// Enumerations that all of the battle shares. Tables, behaviour trees, models and packages name their members by text.

// What a unit can be told to do. Members in underscores bound the classes of commands.
ENUM(eActionCommand, std::int32_t, None, Idle, Appear, ___StartMove, MoveByDirection, MoveToTarget, HangingAround, Jump,
     Defence, ___EndMove, __StartHit, Hit, Floating, KnockBack, Stun, StandUp, Down, Die, __EndHit, __StartAttack,
     Attack01, Attack02, Attack03, Attack04, Attack05, Attack06, Attack07, Attack08, Attack09, __EndAttack, JumpAttack,
     AirShotAttack, __StartSkill, ChargingAttack, ChargingAttack2, RushAttack, AttackDuringAttack, AirDownAttack,
     HoldingDefBtnAttack, ExtreamEvade, CounterAttack, Teleport, TeleportAttack, UpperJump, GroundSkillCombo,
     EmergencyAttack, TimingHoldAttack, __EndSkill, __StartUSkill, USkill01, __EndUSkill, __StartQTE, QTEFromEvade,
     QTEFromUpperAttack, QTEFromDownAttack, QTEFromStrongAttack, __EndQTE, __StartCloneAttack, CloneHomingAttack,
     CloneAttack, __EndCloneAttack, ActionForPlayerSkill, LobbyMoveByDirection, LobbyDroneMoveByDirection,
     ChangeToMorvith, Disappear, AcrossArea, Wait, BackDash, Threat, AttackPattern, __StartBossSkill,
     TBossLegFollowTarget, BehimosBreath, BehimosDownhill, WheelAttack, Summon, ThrowChain, HideAndAttack,
     __EndBossSkill, Immune, Dash, __StartWpnSkill, WpnBrandish, WpnVeyraDemonSword, WpnVeyraEgergencyWhirlWind,
     WpnNadrelWhirlwind, WpnNadrelPhantomKnife, WpnPendraFireBall, WpnSnakeLadySword, WpnWessaBrandish,
     WpnBlackDragonSword, WpnSwimSuitSword, WpnWhirlWind, WpnCasting, WpnExtreamEvade, WpnHalloween, WpnRushAttack,
     __EndWpnSkill, __StartSupporterSkill, SupporterHolvaneTornado, SupporterOstrelBlackhole,
     SupporterOstrelBlackholeExplosion, SupporterTarsenBatAttack, SupporterBelvinStunTornado, SupporterDalvaDrone,
     SupporterTiverneBlackholeExplosion, SupporterPendraChainAttack, SupporterWessaDraggedAttack,
     SupporterTomiraRocketAttack, SupporterTomiraRocketAttackOnEvade, SupporterQueltaPjtAttack, SupporterPeluneIce,
     SupporterDromaIce, __EndSupporterSkill, LobbyTouchAction01, LobbyTouchAction02, LobbyTouchAction03, BrokenWings,
     StatSpeedUp, BrokenArm, ToGroggy, UseBattleOption, TeleportForward, TeleportBack, DroneFollowOwner,
     DroneLaserAttack, Nothing = 9998, RemoveAction)

// What an attack, or another event of an animation, does.
ENUM(eBehaviour, std::int32_t, None, Attack, UpperAttack, KnockBackAttack, FastFallAttack, SpecialAttack, DownAttack,
     BoundingAttack, StunAttack, GroggyAttack, StepForward, Hit, Projectile, DragAttack, StrongAttack, ChangeColor,
     Jump, All, AnyAttack)

// From a unit's own point of view.
ENUM(eDirection, std::int32_t, None, Left, Right, LeftForward, RightForward, Back, LeftBack, RightBack, Forward,
     ToTarget, FromTarget)

// The states of a unit's animation.
ENUM(eAnimation, std::int32_t, None, Idle01, Idle02, Idle03, Idle04, AttackIdle01, Run, Jump01, Jump02, Jump03, Dash,
     Hit, FloatingHit, KnockBack, Die, Stun, Appear, FloatingStart, Floating, FloatingEnd, Win, AirChase, Attack01,
     Attack02, Attack03, Attack04, Attack05, JumpAttack, AirAttack01, AirAttack02, AirAttack03, AirAttack04,
     GestureSkill01, GestureSkill02, PrepareGestureSkill03, GestureSkill03, FinishGestureSkill03,
     PrepareUltimateSkill01, UltimateSkill01, UltimateSkill01AtkEnd, FinishUltimateSkill01, Skill01, Skill02, Whirlwind,
     DemonSwordSkill, NadrelPhantomKnife, Walk, PrepareSlowFallingAttack, SlowFallingAttack, FinishSlowFallingAttack,
     PendraFireBall, TeleportEnd, RushAttack2, AirShot01, AirShot02, AirShot03, Jump2nd01, AirDash, ChargingAttack2,
     PrepareAirShot, FinishAirShot, StompingEnd, CloneAttack01, CloneAttack02, GroundSkillCombo01, GroundSkillCombo02,
     GroundSkillCombo03, GroundSkillCombo04, PrepareGroundSkillCombo, FinishGroundSkillCombo, Down, DownHit, DownIdle,
     StandUp, StoryIdle01, StoryAkimbo, StoryBorder, FloatingFall, DieIdle, Hit02, Hit03, Hit04, DownDie, RunStop,
     Defence, RushAttack, ChargeEnd2, ChargeEnd, CloneRushAttack, BackDash, RunFast, CloneAttackEnd, CloneAttackPrepare,
     StompingPrepare, Threat, UpperAttack01, RushAttackRepeat, RushAttackRepeatFinish, TurnLeft, TurnRight, RunBack,
     ChargingAttack, ImmuneFloat, ImmuneDown, ImmuneKnockBack, Attack05_1, GestureSkill03_1, DashOnHit, Bounding,
     Lobby_Facility_EXP, Lobby_Facility_Skill, LobbyTouchMotion01, LobbyTouchMotion02, LobbyTouchMotion03,
     Lobby_Costume, Lobby_Weapon, Lobby_Weapon_Idle, Brandish, FlyIdle, FlyMove, FlyLanding, Race_LeftMove,
     Race_RightMove, Race_Jump, Race_Idle, Race_Failed, Race_BoostStart, Race_Boosting, Race_BoostEnd,
     Race_BoostLeftMove, Race_BoostRightMove, Race_BoostJumpEnd, Attack06, Attack07, Attack08, Attack09, ChargeBrandish,
     DownAttack, JumpAttack2, BearRushAttack, BearRushAttack2, USkillEnd, AirShot04, AirShot05, AirShot06, DownAttack2,
     StartThrowChain, EndThrowChain, AcrossArea1_2, AcrossArea2_2, AcrossArea2_5, AcrossArea3_4_1, AcrossArea3_4_2,
     AcrossArea3_4_3, AcrossArea3_5, AcrossArea4_3, AcrossArea4_4_1, AcrossArea4_4_2, AcrossArea4_5, AcrossArea2_4,
     Communication_Start, Communication_Idle, Communication_End, AcrossArea2_5_1, Hit01, Fury01, Angry01, Curious01,
     Confusion01, Surprised01, Salute01, Hi01, Shy01, Protect01, Disappoint01, Threat01, Order01, Order02,
     AcrossArea5_1, Fury01_Idle, Threat01_Idle, Order01_Idle, Idle05, Crying01, GestureSkill03_2, ChargeEnd3,
     ChargeEnd4, Lobby_Selete, Lobby_Selete_Idle, SnakeLadySword, BlackDragonSword, SwimSuitSword, Attack04_1,
     ChargeBrandish2, Teleport, TeleportAttack, GestureSkill03_02, BrandishEnd, Attack01_Loop, Attack02_Loop,
     Attack03_Loop, Attack04_Loop, Attack05_Loop, ChargingStart, RushAttack3, RushAttackRepeat2, EvadeDouble,
     EvadeDouble_1, Counter, CounterAttack, EvadeDouble_2, CounterAttack2, FightPose01, DownAttack3, ComboAttack,
     ComboAttackRepeat, ComboAttackFinish, USkillAttack01, USkillAttack02, USkillAttack03, USkillAttack04, USkillRun,
     USkillIdle, Idle02_nod, Idle02_shake, Idle03_nod, Idle03_shake, Surprised01_Idle, ThrowShot, ThrowIdle, KickShot,
     KickIdle, CastingBuff, TeleportAttack2, WSkillHalloween, JumpAttack3, EvadeCharge2, EvadeCounter, EvadeTiming,
     EvadeDouble2, AttackCharge2, AttackCharge2_1, DashAttack2, AttackCharge, AttackCharge_1, AttackCharge_2,
     EvadeCharge, EvadeCharge2_1, DashAttack, DashAttack_1, ArenaWin, EvadeTiming_1, AttackHold, AttackHold_1,
     AttackHold_2, Max)

// The states of its face.
ENUM(eFaceAnimation, std::int32_t, None, Idle01, Idle02, Idle03, Touch01, Touch02, Touch03, Facility, Costume, Weapon,
     Weapon_Idle, Selete, Selete_Idle, Win, FaceIdle, FaceSmile, FaceSurprise, FaceShy, FaceSerious, FaceAngry,
     FaceAngry02, FacePanic, FaceSerious02, FaceSurprise02, MouthIdle, MouthAngry, MouthAngry02, MouthPanic,
     MouthSerious, MouthShy, MouthSmile, MouthSurprise, MouthSerious02, MouthSurprise02, Stretching, Curious, Boring,
     WinIdle, Max)

// The handles of a unit's inverse kinematics.
ENUM(eBipedIK, std::int32_t, Body, LeftHand, LeftShoulder, RightHand, RightShoulder, LeftFoot, LeftThigh, RightFoot,
     RightThigh, Count)

// The element of an attack.
ENUM(EAttackAttr, std::int32_t, NONE, NORMAL, FIRE, ICE, ELECTRIC, POISON, BLEEDING)

// Where an attack without a box reaches.
ENUM(eAttackDirection, std::int32_t, Front, Back, Around, Angle, Skip)

// Where a hit pushes its target.
ENUM(eHitDirection, std::int32_t, None, Left, Right, Down, Up)

// What happened in a battle. Members that begin with "_END_" close a range.
ENUM(eEventType, std::int32_t, EVENT_NONE = 0, EVENT_PLAYER_INPUT_DIR, EVENT_PLAYER_INPUT_DIR_AUTO,
     EVENT_PLAYER_INPUT_JUMP, EVENT_PLAYER_INPUT_DEFENCE, EVENT_PLAYER_INPUT_ATK, EVENT_PLAYER_INPUT_CHARGE_ATK_START,
     EVENT_PLAYER_INPUT_CHARGE_ATK_END, EVENT_PLAYER_INPUT_SPECIAL_ATK, EVENT_PLAYER_INPUT_ATK_PRESS_START,
     EVENT_PLAYER_INPUT_ATK_PRESS_END, EVENT_PLAYER_INPUT_ATK_TOUCH_END, EVENT_PLAYER_INPUT_ULTIMATE_SKILL,
     EVENT_PLAYER_INPUT_WEAPON_SKILL, _END_EVENT_PLAYER_INPUT = 99, EVENT_GAME_PLAYER_DEAD, EVENT_GAME_ENEMY_DEAD,
     EVENT_GAME_ALL_ENEMY_DEAD, EVENT_GAME_ENEMY_BOSS_APPEAR, EVENT_GAME_ENEMY_BOSS_DIE, EVENT_GAME_OTHER_OBJECT_DEAD,
     EVENT_GAME_PASS_PORTAL, EVENT_GAME_END_TIMER, _END_EVENT_GAME = 199, EVENT_BATTLE_ON_MELEE_ATTACK,
     EVENT_BATTLE_ON_PROJECTILE_ATTACK, EVENT_BATTLE_ON_DIRECT_HIT, EVENT_BATTLE_DAMAGE_ONCE,
     EVENT_BATTLE_STACK_ON_HIT_DAMAGE_ONCE, EVENT_BATTLE_STACK_ON_COMBO_POWER_UP, EVENT_BATTLE_ON_HITTER_DIE,
     _END_EVENT_BATTLE = 299, EVENT_ACTION_COMMAND_FROM_BATTLE_OPTION, EVENT_ACTION_FIRE_PROJECTILE,
     EVENT_ACTION_SET_SPRINT_START_TIME_RATE, EVENT_ACTION_SET_ONLY_LAST_MELEE_ATTACK,
     EVENT_ACTION_SET_LAST_MELEE_ATTACK_KNOCKBACK, EVENT_ACTION_HIT_ATTACK, EVENT_ACTION_HIT_UPPER_ATTACK,
     EVENT_ACTION_HIT_KNOCKBACK_ATTACK, EVENT_ACTION_HIT_DOWN_ATTACK, EVENT_ACTION_HIT_STUN_ATTACK,
     EVENT_ACTION_HIT_GROGGY_ATTACK, EVENT_ACTION_REFLECTION, EVENT_ACTION_REFLECTION_AROUND, EVENT_ATTACK_ADD,
     EVENT_ITEM_DROP, EVENT_COMBO_RESET_BY_HIT, EVENT_SUPPORTER_COOL_TIME_DECREASE,
     EVENT_SUPPORTER_COOL_TIME_DECREASE_IN_REAL_TIME, EVENT_SKILL_COOL_TIME_DECREASE,
     EVENT_SKILL_ACTION_COOL_TIME_DECREASE, EVENT_SP_REGEN_INC_RATE, EVENT_SET_ADD_ACTION, _END_EVENT_ACTION = 399,
     EVENT_QTE_SUCCESS_EVADE, EVENT_QTE_HIT_DOWN_ATTACK, EVENT_QTE_HIT_KNOCKBACK_ATTACK, EVENT_QTE_HIT_UPPER_ATTACK,
     EVENT_QTE_END, _END_EVENT_QTE = 499, EVENT_SKILL_CLONE_ATTACK, EVENT_SKILL_DOWN_ATTACK, _END_EVENT_SKILL = 599,
     EVENT_ENEMY_SNAKELADY_CHANGE_ACTION, _END_EVENT_ENEMY = 699, EVENT_STAT_CRITICAL_RATE_UP,
     EVENT_STAT_CRITICAL_RATE_DOWN, EVENT_STAT_CRITICAL_DMG_UP, EVENT_STAT_CRITICAL_DMG_DOWN,
     EVENT_STAT_CRITICAL_RESIST_UP, EVENT_STAT_CRITICAL_RESIST_DOWN, EVENT_STAT_CRITICAL_DEF_UP,
     EVENT_STAT_CRITICAL_DEF_DOWN, EVENT_STAT_SPEED_UP, EVENT_STAT_SPEED_DOWN, EVENT_STAT_ATKPOWER_TO_SHIELD_RATE_UP,
     EVENT_STAT_ATKPOWER_TO_SHIELD_RATE_DOWN, EVENT_STAT_ULTIMATESKILL_ATKPOWER_RATE_UP,
     EVENT_STAT_ULTIMATESKILL_ATKPOWER_RATE_DOWN, EVENT_STAT_DMG_RATE_DOWN, EVENT_STAT_DMG_RATE_UP,
     EVENT_STAT_ATKPOWER_RATE_UP, EVENT_STAT_ATKPOWER_RATE_UP_ONCE, EVENT_STAT_ATKPOWER_RATE_DOWN,
     EVENT_STAT_HEAL_RATE_UP, EVENT_STAT_HEAL_RATE_DOWN, EVENT_STAT_DEMONS_AURA, EVENT_STAT_TIME_DEBUFF_REDUCE,
     EVENT_STAT_TIME_DEBUFF_PROMOTE, EVENT_STAT_SP_ADD_INC_RATE, EVENT_STAT_SP_ADD_DEC_RATE, _END_EVENT_STAT = 799,
     EVENT_BUFF_SPEED_UP, EVENT_BUFF_BLOODSUCKING, EVENT_BUFF_DOT_HEAL, EVENT_BUFF_HEAL, EVENT_BUFF_DOT_HEAL_ABS,
     EVENT_BUFF_HEAL_ABS, EVENT_BUFF_DOT_HEAL_COST_HP, EVENT_BUFF_HEAL_COST_HP, EVENT_BUFF_DOT_HEAL_COST_HP_CONDI,
     EVENT_BUFF_ADD_SP, EVENT_BUFF_DMG_RATE_DOWN, EVENT_BUFF_ATKPOWER_RATE_UP, EVENT_BUFF_ATKPOWER_TO_SHIELD_RATE_UP,
     EVENT_BUFF_ULTIMATESKILL_ATKPOWER_RATE_UP, EVENT_BUFF_HEAL_RATE_UP, EVENT_BUFF_CRITICAL_RATE_UP,
     EVENT_BUFF_CRITICAL_DMG_UP, EVENT_BUFF_CRITICAL_RESIST_UP, EVENT_BUFF_CRITICAL_DEF_UP, EVENT_BUFF_REFLECTION,
     EVENT_BUFF_REFLECTION_AROUND, EVENT_BUFF_RANDOM_KNOCKBACK, EVENT_BUFF_SUPER_ARMOR,
     EVENT_BUFF_CONDITIONAL_SUPER_ARMOR, EVENT_BUFF_INCREASE_SUPER_ARMOR_BY_SKILL, EVENT_BUFF_IGNORE_CRI_RATE,
     EVENT_BUFF_CLEAR_DEBUFF, EVENT_BUFF_REMOVE_DEBUFF, EVENT_BUFF_REMOVE_DEBUFF_AND_INCAPABLE,
     EVENT_BUFF_HOLD_POSITION, EVENT_BUFF_DOT_DMG_TO_TARGET, EVENT_BUFF_ATTACK_TO_TARGET, EVENT_BUFF_TIME_DEBUFF_REDUCE,
     EVENT_BUFF_SP_ADD_INC_RATE, EVENT_BUFF_ADD_MAX_HP, EVENT_DEBUFF_SPEED_DOWN,
     EVENT_DEBUFF_SPEED_DOWN_AND_SKIP_CUR_ANI, EVENT_DEBUFF_DOT_DMG, EVENT_DEBUFF_DMG_RATE_UP,
     EVENT_DEBUFF_ATKPOWER_RATE_DOWN, EVENT_DEBUFF_ATKPOWER_TO_SHIELD_RATE_DOWN,
     EVENT_DEBUFF_ULTIMATESKILL_ATKPOWER_RATE_DOWN, EVENT_DEBUFF_HEAL_RATE_DOWN, EVENT_DEBUFF_CRITICAL_RATE_DOWN,
     EVENT_DEBUFF_CRITICAL_DMG_DOWN, EVENT_DEBUFF_CRITICAL_RESIST_DOWN, EVENT_DEBUFF_CRITICAL_DEF_DOWN,
     EVENT_DEBUFF_DOT_SHIELD_DMG, EVENT_DEBUFF_BREAK_SHIELD, EVENT_DEBUFF_SKIP_ATTACK, EVENT_DEBUFF_HOLD_POSITION,
     EVENT_DEBUFF_TIME_DEBUFF_PROMOTE, EVENT_DEBUFF_CLEAR_BUFF, EVENT_DEBUFF_REMOVE_BUFF, EVENT_DEBUFF_DECREASE_SP,
     EVENT_DEBUFF_SP_ADD_DEC_RATE, EVENT_DEBUFF_MOVEMENT_INVERSE, EVENT_DEBUFF_FREEZE, EVENT_IMMUNE_ATKATTR = 900,
     EVENT_IMMUNE_ATKPOWER_RATE_DOWN, EVENT_IMMUNE_DMG_RATE_UP, EVENT_IMMUNE_SPEED_DOWN, _END_EVENT_BUFF = 999,
     EVENT_LOBBY_START_FIGURE_EDIT = 1100, EVENT_LOBBY_END_FIGURE_EDIT, _END_EVENT_LOBBY = 1199, EVENT_RACE_FAILED,
     EVENT_RACE_SUCCESS, _END_EVENT_RACE = 1299)

// Who is told of it; several may be added up.
ENUM(eEventSubject, std::int32_t, None = 0, Self = 2, Player = 4, MainTarget = 8, HitTargetList = 16, HitTargetDie = 32,
     OnHitTargetDie = 64, ActiveEnemies = 128, ActiveEnemiesInRange = 256, Caster = 512, Attacker = 1024, Action = 2048,
     FireProjectile = 4096, World = 8192, Lobby = 16384, All = 2147483647)

ENUM(eCharacterType, std::int32_t, None, Character, Monster, Supporter, Other, Figure)
ENUM(eSuperArmor, std::int32_t, None, Lv1, Lv2, Invincible)
ENUM(eHitState, std::int32_t, Success, Fail, Evade, OnlyDamage, OnlyEffect, Crash)
ENUM(eGrade, std::int32_t, None, Normal, Epic, Boss)
ENUM(eMonType, std::int32_t, None, Human, Machine, Devil)
ENUM(eAxisType, std::int32_t, Z, X, None)
ENUM(eKnockBackType, std::int32_t, None, Normal, KnockDown)
ENUM(ESuperArmorConditionType, std::int32_t, NONE, GRADE, MON_TYPE)
ENUM(eStartMovingPositionState, std::int32_t, None, Start, End)
ENUM(eToExecuteType, std::int32_t, Unit, Supporter, Weapon, Item)
ENUM(eBOTimingType, std::int32_t, None, Use, UseAction, AddCall, OnHit, OnAttack, OnNormalAttack, OnSkillAttack,
     OnSkillEnd, OnCriAttack, OnCriNormalAttack, OnCriSkillAttack, OnMaxSP, OnEvade, OnEmergencyEvade, GetItem, OnDie,
     StartSkill, DuringSkill, OnStartAddAction, GameStart, MaxSP, ManualCall)
ENUM(eActionCondition, std::int32_t, None, Grounded, Jumping, NoUsingSkill, NoUsingQTE, NoUsingUSkill, All, UseSkill,
     UseQTE, UseUSkill)
ENUM(eAniPlayingState, std::int32_t, None, Blending, Playing, End, OnEndAction)
ENUM(eClearMode, std::int32_t, None, BossDie, AllEnemyDead, MonsterCount)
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
     DebuffTimeReduce, DebuffTimePromote, SetAddAction, MovementInverse, AddMaxHp, Freeze)
ENUM(eBOConditionType, std::int32_t, None, Groggy, Down, HoldPosition, CancelOnHit, OnEmergencyEvade, HasBuff,
     HasDebuff, HasDebuffGroggy, HasDotAddiction, HasDotBleeding, HasDotFlame, ComboCountAsValue, MonTypeHuman,
     MonTypeMachine, MonTypeDevil, MonGradeNormal, MonGradeEpic, MonGradeBoss, SelfTypeHuman, SelfTypeMachine,
     SelfTypeDevil, UnitTypePlayer, UnitTypeEnemy, NormalAttacking, MeleeAttack, RangeAttack, CharTypeVeyra,
     CharTypeNadrel, CharTypePendra, CharTypeWessa, CharTypeTiverne, CharTypeQuelta, CharTypeFerrow, CharTypeDalva,
     CharTypeZorrel, CharTypeHalvi, CharTypeTomira, CharTypePelune, CharTypeSoveth, CharTypeUlvet, Character,
     NadrelChargeAttack, TiverneChargeAttack, WessaRushAttack, SovethComboAttack)
ENUM(eBOAtkConditionType, std::int32_t, None, MeleeAttack, RangeAttack, NormalAttack, SkillAttack, SkillAction,
     UltimateSkill, WeaponSkill)
