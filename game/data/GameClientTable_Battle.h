#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameClientTable.h"

struct GameClientTable::Monster::Param {
  int ID{};  // monster table id (the id an enemy unit is created with, unit kind Monster 2)
  int Name{};
  int Level{};
  int EnemyType{};           // enemy kind
  int HPShow{};              // how the boss hit-point gauge is shown (passed to the play panel)
  int MonType{};             // type class
  int Grade{};               // grade of the enemy
  std::string MonBOSetList;  // battle-option set ids of the enemy (as Characters.CharBOSetList)
  std::string BossAppear;    // boss appearance cut scene
  int BattlePower{};         // combat power shown for the enemy
  std::string BaseStatSet;
  int MaxHP{};          // hit points
  float AttackPower{};  // attack
  int DefenceRate{};
  int CriticalRate{};
  int Shield{};             // shield points (negative counts as 0)
  int ShieldBreakEffect{};  // what a shield break does; 2: the enemy becomes groggy
  int AttackSight{};        // attack sight range
  float MoveSpeed{};        // forward speed
  float BackwardSpeed{};
  float HitRecovery{};
  float AttackDelay{};       // delay between attacks
  float AttackProb{};        // attack chance
  int DefaultSuperArmor{};   // default super-armour level
  int DropObjID{};           // dropped object
  int AllDropItemID{};       // RandomDrops group of which every row drops
  int AllDropItemValue{};    // how many times each row of AllDropItemID drops
  int RandomDropItemID{};    // RandomDrops group whose rows drop by chance
  int RandomItemValue{};     // how many times each row of RandomDropItemID is rolled
  std::string AI;            // behaviour-tree name given to the enemy's AI controller
  std::string ModelPb;       // model object template name
  int Platform{};            // 1: the model has a variant for that build
  std::string Texture;       // replacement main texture
  float Scale{};             // model scale
  int RimlightColor_R{};     // rim light red
  int RimlightColor_G{};     // rim light green
  int RimlightColor_B{};     // rim light blue
  int RimlightValue{};       // rim light strength
  std::string Portrait;      // portrait, loaded from the "icon" package as "icon/monster/" + name
  std::string AttachEffect;  // effect attached to the model
  float PushWeight{};
  bool Immune_KnockBack{};      // ignores knock-back
  bool Immune_Fly{};            // ignores being launched into the air
  bool Immune_Down{};           // ignores knock-down
  std::string FxSndArmorHit;    // sound when its armour is hit
  std::string FxSndArmorBreak;  // sound when its armour breaks
  std::string Hit_01;           // hit reaction animation of hit slot 1
  std::string Hit_02;           // hit reaction of slot 2
  std::string Hit_03;           // hit reaction of slot 3
  std::string Hit_04;           // hit reaction of slot 4
  std::string HitSnd;           // hit sound
  std::string EffShield;        // shield effect
  std::string EffShieldBreak;   // shield break effect
  std::string EffShieldAttack;  // shield hit effect
  int Child{};                  // child monster created with this one when greater than 0
  std::string EffBossHit;       // effect when the boss is hit
  std::string DieDrt;           // death cut scene, registered under "BossDie" unless the unit already has one
  int ChangeId{};               // monster the enemy changes into (a second enemy created with that id)
  bool FixedCamera{};           // fixed-camera flag
  int KnockBack_Type{};         // knock-back kind; 0 when the enemy has no data
  std::string MinionId;         // monster ids the enemy summons
};
DESCRIBE(GameClientTable::Monster::Param, ID, Name, Level, EnemyType, HPShow, MonType, Grade, MonBOSetList, BossAppear,
         BattlePower, BaseStatSet, MaxHP, AttackPower, DefenceRate, CriticalRate, Shield, ShieldBreakEffect,
         AttackSight, MoveSpeed, BackwardSpeed, HitRecovery, AttackDelay, AttackProb, DefaultSuperArmor, DropObjID,
         AllDropItemID, AllDropItemValue, RandomDropItemID, RandomItemValue, AI, ModelPb, Platform, Texture, Scale,
         RimlightColor_R, RimlightColor_G, RimlightColor_B, RimlightValue, Portrait, AttachEffect, PushWeight,
         Immune_KnockBack, Immune_Fly, Immune_Down, FxSndArmorHit, FxSndArmorBreak, Hit_01, Hit_02, Hit_03, Hit_04,
         HitSnd, EffShield, EffShieldBreak, EffShieldAttack, Child, EffBossHit, DieDrt, ChangeId, FixedCamera,
         KnockBack_Type, MinionId)

struct GameClientTable::RandomDrop::Param {
  int GroupID{};           // drop group
  int DropItemIndex{};     // dropped object (DropItems.ID)
  int DropItemValueMin{};  // smallest count
  int DropItemValueMax{};  // largest count (capped by the battle setting MaxDropItemNum)
  int Prob{};              // chance in percent for the chance group
};
DESCRIBE(GameClientTable::RandomDrop::Param, GroupID, DropItemIndex, DropItemValueMin, DropItemValueMax, Prob)

struct GameClientTable::DropItem::Param {
  int ID{};               // drop object id
  int Type{};             // kind of pick-up
  int ItemAddBOSetID1{};  // battle-option set applied to the player when it is picked up
  std::string ModelPb;    // object template, created from the "item" package as name + ".prefab"
};
DESCRIBE(GameClientTable::DropItem::Param, ID, Type, ItemAddBOSetID1, ModelPb)

struct GameClientTable::BattleOption::Param {
  int ID{};                     // battle option id
  std::string CheckTimingType;  // when it is checked, BattleOption.eBOTimingType
  std::string BOPreCondType;    // pre-condition, BattleOption.eBOConditionType
  std::string BOCondType;       // condition, BattleOption.eBOConditionType
  std::string BOAtkCondType;    // attack condition, BattleOption.eBOAtkConditionType
  std::string BOTarType;        // target, BattleOption.eBOTargetType
  float BOTarValue{};           // target value (range or count)
  std::string BOBuffType;       // buff or debuff, eBuffDebuffType: None 0, Buff 1, Debuff 2
  std::string BOFuncType;       // function, BattleOption.eBOFuncType
  std::string BOAddCallTiming;  // when the added set is called, BattleOption.eBOAddCallTiming
  int BOAddBOSetID{};           // battle-option set called in addition; used when greater than 0
  int BOBuffIconType{};         // buff icon, eBuffIconType (negative members are debuffs)
  int BuffIconFlash{};          // non-zero: the icon flashes
  int Repeat{};                 // number of repeats
  float RepeatDelay{};          // delay between repeats
};
DESCRIBE(GameClientTable::BattleOption::Param, ID, CheckTimingType, BOPreCondType, BOCondType, BOAtkCondType, BOTarType,
         BOTarValue, BOBuffType, BOFuncType, BOAddCallTiming, BOAddBOSetID, BOBuffIconType, BuffIconFlash, Repeat,
         RepeatDelay)

struct GameClientTable::BattleOptionSet::Param {
  int ID{};                  // set id
  std::string Desc;          // designer's description
  int BattleOptionID{};      // the option (BattleOptions.ID)
  float BOStartDelay{};      // delay before the option starts
  int BORandomStart{};       // random start value
  int BOFuncValue{};         // function value at level 1
  int BOFuncValue2{};        // second function value
  int BOFuncValue3{};        // third function value
  float BOFuncIncValue{};    // added to BOFuncValue per level above 1
  float BOBuffDurTime{};     // buff duration
  float BOBuffTurnTime{};    // buff turn time
  int BOBuffStackValue{};    // stack count
  int BOReferenceSetID{};    // set referred to
  std::string BOAction;      // action class name without its "Action" prefix
  std::string BOProjectile;  // projectile name
  int BOEffectType{};        // effect kind
  int BOStartEffectId{};     // effect at the start
  int BOEndEffectId{};       // effect at the end
  int BOEffectIndex{};       // effect index
  int BOEffectIndex2{};      // second effect index
  int UseOnce{};             // use-once flag
};
DESCRIBE(GameClientTable::BattleOptionSet::Param, ID, Desc, BattleOptionID, BOStartDelay, BORandomStart, BOFuncValue,
         BOFuncValue2, BOFuncValue3, BOFuncIncValue, BOBuffDurTime, BOBuffTurnTime, BOBuffStackValue, BOReferenceSetID,
         BOAction, BOProjectile, BOEffectType, BOStartEffectId, BOEndEffectId, BOEffectIndex, BOEffectIndex2, UseOnce)

struct GameClientTable::CommonEffect::Param {
  int ID{};                  // effect id
  int Type{};                // effect kind
  int UnitType{};            // kind of unit the effect belongs to
  int UnitTableId{};         // table id of that unit
  std::string EffectPrefab;  // effect object template; empty rows are skipped
  std::string Attach;        // bone or anchor the effect attaches to
  int Follow{};              // 1: the effect follows its anchor
  std::string Sound;         // sound played with it
  int MixerIndex{};          // mixer group of the sound
  std::string CameraAni;     // camera animation played with it
  float PosX{};              // position offset x
  float PosY{};              // position offset y
  float PosZ{};              // position offset z
  float RotX{};              // rotation x
  float RotY{};              // rotation y
  float RotZ{};              // rotation z
};
DESCRIBE(GameClientTable::CommonEffect::Param, ID, Type, UnitType, UnitTableId, EffectPrefab, Attach, Follow, Sound,
         MixerIndex, CameraAni, PosX, PosY, PosZ, RotX, RotY, RotZ)

struct GameClientTable::HelpBuffDebuff::Param {
  int ID{};          // entry id
  int Desc{};        // text id of the explanation
  std::string Icon;  // texture, loaded as "UI/UITexture/{0}"
  int BuffType{};    // eBuffDebuffType: 1 buff, 2 debuff (the help lists them on separate pages)
};
DESCRIBE(GameClientTable::HelpBuffDebuff::Param, ID, Desc, Icon, BuffType)
