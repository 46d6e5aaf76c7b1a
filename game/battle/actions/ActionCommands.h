#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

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

ENUM(eActionCondition, std::int32_t, None, Grounded, Jumping, NoUsingSkill, NoUsingQTE, NoUsingUSkill, All, UseSkill,
     UseQTE, UseUSkill)
