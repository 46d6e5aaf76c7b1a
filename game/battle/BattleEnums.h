#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// Enumerations that all of the battle shares. Tables, behaviour trees, models and packages name their members by text.

// What an attack, or another event of an animation, does.
ENUM(eBehaviour, std::int32_t, None, Attack, UpperAttack, KnockBackAttack, FastFallAttack, SpecialAttack, DownAttack,
     BoundingAttack, StunAttack, GroggyAttack, StepForward, Hit, Projectile, DragAttack, StrongAttack, ChangeColor,
     Jump, All, AnyAttack)

// From a unit's own point of view.
ENUM(eDirection, std::int32_t, None, Left, Right, LeftForward, RightForward, Back, LeftBack, RightBack, Forward,
     ToTarget, FromTarget)

// The element of an attack.
ENUM(EAttackAttr, std::int32_t, NONE, NORMAL, FIRE, ICE, ELECTRIC, POISON, BLEEDING)

// Where an attack without a box reaches.
ENUM(eAttackDirection, std::int32_t, Front, Back, Around, Angle, Skip)

// Where a hit pushes its target.
ENUM(eHitDirection, std::int32_t, None, Left, Right, Down, Up)

// Who is told of an event; several may be added up.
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
ENUM(eClearMode, std::int32_t, None, BossDie, AllEnemyDead, MonsterCount)
