#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// Models and clips name the members by text.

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

ENUM(eAniPlayingState, std::int32_t, None, Blending, Playing, End, OnEndAction)

// The handles of a unit's inverse kinematics.
ENUM(eBipedIK, std::int32_t, Body, LeftHand, LeftShoulder, RightHand, RightShoulder, LeftFoot, LeftThigh, RightFoot,
     RightThigh, Count)
