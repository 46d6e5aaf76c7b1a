#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameTable.h"

struct GameTable::Character::Param {
  int ID{};  // character table id
  int Name{};
  int Desc{};
  std::string Icon;           // icon name of the unit (portrait in lists, battle HUD)
  std::string Model;          // model path made of a folder and a name
  int WakeReqGroup{};         // cost group in ItemReqLists for a grade-up
  int MonType{};              // type class of the unit (also kept on the player unit)
  std::string CharBOSetList;  // comma-separated battle-option set ids that the player unit runs
  float MoveSpeed{};          // movement speed of the player unit
  int HP{};                   // hit points at level 1
  int ATK{};                  // attack at level 1
  int DEF{};                  // defence at level 1
  int CRI{};                  // critical value at level 1
  float IncHP{};              // hit points added per level above 1
  float IncATK{};             // attack added per level above 1
  float IncDEF{};             // defence added per level above 1
  float IncCRI{};             // critical value added per level above 1
  int InitSelect{};           // initial selection value
  int InitWeapon{};           // weapon table id given and equipped when the character is obtained
  int InitCostume{};          // costume table id given and worn when the character is obtained
  int InitAddStageID{};       // stage recorded for the account
  int InitSkillSlot1{};       // skill learned (level 1) and put in skill slot 1 when the character is obtained
  int InitSkillSlot2{};
  int InitSkillSlot3{};
  int InitSkillSlot4{};
  std::string StartDrt;            // cut-scene ("director") name registered on the player unit under "Start"
  std::string WinDrt_01;           // cut scene registered under "Win01"
  std::string WinDrt_02;           // second win cut scene
  std::string GroggyDrt_02;        // cut scene registered under "Groggy"
  std::string ResurrectionDrt_02;  // cut scene registered under "Resurrection"
  std::string DieDrt_02;           // cut scene registered under "Die"
  std::string USkillDrt_01;        // cut scene registered under "USkill01" (ultimate skill)
  std::string FxSndArmorHit;       // sound played when the unit's armour is hit
  std::string FxSndArmorBreak;     // sound played when the armour breaks
  std::string EffTarget;           // effect name marking the unit as a target
  std::string EffShield;           // shield effect
  std::string EffShieldBreak;      // shield break effect
  std::string EffShieldAttack;     // shield hit effect
  std::string Hit_01;              // hit reaction animation name of hit slot 1, parsed to an animation
  std::string Hit_02;              // hit reaction of slot 2
  std::string Hit_03;              // hit reaction of slot 3
  std::string Hit_04;              // hit reaction of slot 4
  int ScenarioGroupID{};           // story scenario group of the character's favour scenes
  std::string BuyDrt;              // cut scene played when the character is obtained, loaded as "director/{0}.prefab"
  std::string GradeUpDrt;          // cut scene played on grade-up
  std::string Face;                // face animation set name passed to the player unit at creation
  std::string SpriteIcon;          // sprite icon name used by the story and favour scenes
  std::string AI;                  // AI name
};
DESCRIBE(GameTable::Character::Param, ID, Name, Desc, Icon, Model, WakeReqGroup, MonType, CharBOSetList, MoveSpeed, HP,
         ATK, DEF, CRI, IncHP, IncATK, IncDEF, IncCRI, InitSelect, InitWeapon, InitCostume, InitAddStageID,
         InitSkillSlot1, InitSkillSlot2, InitSkillSlot3, InitSkillSlot4, StartDrt, WinDrt_01, WinDrt_02, GroggyDrt_02,
         ResurrectionDrt_02, DieDrt_02, USkillDrt_01, FxSndArmorHit, FxSndArmorBreak, EffTarget, EffShield,
         EffShieldBreak, EffShieldAttack, Hit_01, Hit_02, Hit_03, Hit_04, ScenarioGroupID, BuyDrt, GradeUpDrt, Face,
         SpriteIcon, AI)

struct GameTable::CharacterSkillPassive::Param {
  int ID{};           // skill table id
  int CharacterID{};  // owning character (Characters.ID)
  int Name{};
  int Desc{};
  int Slot{};                  // skill slot the skill belongs to
  std::string Icon;            // icon sprite name
  std::string UpIcon;          // icon of the upgraded form (cool-time display in battle)
  std::string SkillMovie;      // preview video name
  int CommandIndex{};          // index of the input command picture shown for the skill
  int Type{};                  // eCHARSKILLPASSIVETYPE
  int MaxLevel{};              // highest skill level
  int NextID{};                // next skill of an upgrade chain
  int ParentsID{};             // skill this one upgrades; -1 for a root skill
  int CondType{};              // eCHARSKILLCONDITION: what must hold to unlock
  int CondValue{};             // threshold of CondType: the counted cards (or the main card's type) must reach it
  int GroupID{};               // skill group; 0 for none (only values above 0 are treated as a group)
  int ItemReqListID{};         // cost group in ItemReqLists for learning or levelling
  std::string Effect;          // stat effect of a passive: parts separated by "_"
  std::string SkillAction;     // action class name without its "Action" prefix, resolved by name at run time
  std::string ReplacedAction;  // action that this skill replaces
  float Value1{};              // first value at skill level 1
  float Value2{};              // second value at skill level 1
  float Value3{};              // third value (no level increase)
  float IncValue1{};           // Value1 added per skill level above 1 (value = Value1 + IncValue1 x (level - 1))
  float IncValue2{};           // Value2 added per skill level above 1
  int CharAddBOSetID1{};       // battle-option set added while the skill is owned; used when greater than 0
  int CharAddBOSetID2{};       // second such set
  int AddBOSetActionIndex{};   // index of the action step from which the added sets apply
  int VoiceID{};               // voice id used when the skill's name is shown in battle
  float CoolTime{};            // cool-down in seconds
  int LastAtkSuperArmor{};     // super-armour level during the last attack of the skill
};
DESCRIBE(GameTable::CharacterSkillPassive::Param, ID, CharacterID, Name, Desc, Slot, Icon, UpIcon, SkillMovie,
         CommandIndex, Type, MaxLevel, NextID, ParentsID, CondType, CondValue, GroupID, ItemReqListID, Effect,
         SkillAction, ReplacedAction, Value1, Value2, Value3, IncValue1, IncValue2, CharAddBOSetID1, CharAddBOSetID2,
         AddBOSetActionIndex, VoiceID, CoolTime, LastAtkSuperArmor)

struct GameTable::Costume::Param {
  int ID{};           // costume table id
  int CharacterID{};  // character that wears it
  int Name{};
  std::string Icon;   // icon name
  std::string Model;  // costume model name
  std::string HairModel;
  int ColorCnt{};  // number of colour variants
  int Grade{};
  int HP{};                // hit points bonus
  int ATK{};               // attack bonus
  int DEF{};               // defence bonus
  int CRI{};               // critical bonus
  int StoreID{};           // store row that sells it
  int OrderNum{};          // sort order in the costume list
  int PreVisible{};        // non-zero: listed before it is owned
  std::string LobbyOnly;   // names of model parts shown only in the lobby (hidden in battle)
  std::string InGameOnly;  // names of model parts shown only in battle
};
DESCRIBE(GameTable::Costume::Param, ID, CharacterID, Name, Icon, Model, HairModel, ColorCnt, Grade, HP, ATK, DEF, CRI,
         StoreID, OrderNum, PreVisible, LobbyOnly, InGameOnly)

struct GameTable::AwakeSkill::Param {
  int ID{};         // awakening skill table id
  std::string Etc;  // designer's note
  int Name{};
  int Desc{};                 // text id of the description (a format with the value)
  std::string Icon;           // icon name, loaded from the "icon" package as "Icon/CharAwakenSkill/" + name + ".png"
  int ItemReqListID{};        // cost group in ItemReqLists
  int MaxLevel{};             // highest level
  int SptAddBOSetID1{};       // battle-option set given to the player in stages
  int SptAddBOSetID2{};       // second such set
  std::string SptSvrOptType;  // kind of the value
  int SptSvrOptValue{};       // value at level 1
  float SptSvrOptIncValue{};  // value added per level
};
DESCRIBE(GameTable::AwakeSkill::Param, ID, Etc, Name, Desc, Icon, ItemReqListID, MaxLevel, SptAddBOSetID1,
         SptAddBOSetID2, SptSvrOptType, SptSvrOptValue, SptSvrOptIncValue)

struct GameTable::LevelUp::Param {
  int Group{};  // curve id
  int Level{};
  int Exp{};     // experience of this level
  int Value1{};  // extra value of the level (for the account curve: the maximum action points)
};
DESCRIBE(GameTable::LevelUp::Param, Group, Level, Exp, Value1)
