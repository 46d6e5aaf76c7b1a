#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameTable.h"

struct GameTable::Weapon::Param {
  int ID{};  // weapon table id (the TableID of a weapon record)
  int Name{};
  int Desc{};
  std::string Icon;             // icon name
  std::string ModelR;           // model attached to the right hand
  std::string ModelL;           // model attached to the left hand
  std::string SubModelR;        // second right-hand model
  std::string SubModelL;        // second left-hand model
  std::string Sub2ModelR;       // third right-hand model
  std::string Sub2ModelL;       // third left-hand model
  std::string AddedUnitWeapon;  // extra weapon object created on the unit
  int CharacterID{};            // character the weapon is made for
  std::string WpnDepotSetFlag;  // weapon depot set membership
  int Grade{};                  // grade (frame sprite "itemfrm_" + grade in slots)
  int BaseStatSet{};
  int SellPrice{};        // gold received when sold
  int SellMPoint{};       // supporter points (goods kind SUPPORTERPOINT 2) received when sold
  int LevelUpGroup{};     // experience curve in LevelUps
  int Exp{};              // experience value
  int ATK{};              // attack at level 1
  int CRI{};              // critical value at level 1
  float IncATK{};         // attack added per level above 1
  float IncCRI{};         // critical value added per level above 1
  int SkillEffectName{};  // text id of the weapon skill's name
  int SkillEffectDesc{};  // text id of the weapon skill's description (a format)
  int WpnBOWorkType{};    // the weapon skill counts 1: always, 2: with the action WpnBOWorkTypeValue, else never
  std::string WpnBOWorkTypeValue;  // action command name for WpnBOWorkType 2
  int WpnAddBOSetID1{};            // battle-option set of the weapon skill; used when 1 or more
  int WpnAddBOSetID2{};            // second battle-option set; used when 1 or more
  int UseSP{};                     // SP the weapon skill uses; 0 or less: the weapon skill cannot be activated
  int WakeReqGroup{};              // cost group in ItemReqLists for awakening
  int EnchantGroup{};              // enchant group in Enchants
  int AcquisitionID{};             // acquisition-route group
  int PreVisible{};                // non-zero: shown before it is owned
};
DESCRIBE(GameTable::Weapon::Param, ID, Name, Desc, Icon, ModelR, ModelL, SubModelR, SubModelL, Sub2ModelR, Sub2ModelL,
         AddedUnitWeapon, CharacterID, WpnDepotSetFlag, Grade, BaseStatSet, SellPrice, SellMPoint, LevelUpGroup, Exp,
         ATK, CRI, IncATK, IncCRI, SkillEffectName, SkillEffectDesc, WpnBOWorkType, WpnBOWorkTypeValue, WpnAddBOSetID1,
         WpnAddBOSetID2, UseSP, WakeReqGroup, EnchantGroup, AcquisitionID, PreVisible)

struct GameTable::Gem::Param {
  int ID{};  // gem table id
  int Name{};
  int Desc{};
  std::string Icon;  // icon name
  int MainType{};    // main stat: 1 HP, 2 ATK, 3 DEF, 4 CRI
  int SubType{};     // second stat, same numbering
  int Grade{};
  int SellPrice{};  // gold received when sold
  int HP{};         // hit points at level 1
  int ATK{};        // attack at level 1
  int DEF{};        // defence at level 1
  int CRI{};        // critical value at level 1
  float IncHP{};    // added per level above 1
  float IncATK{};
  float IncDEF{};
  float IncCRI{};
  int LevelUpGroup{};      // experience curve in LevelUps
  int Exp{};               // experience value
  int WakeReqGroup{};      // cost group in ItemReqLists for awakening
  int RandOptGroup{};      // group of random options in GemRandOpts
  int OptResetReqGroup{};  // cost group in ItemReqLists for resetting options
  int AcquisitionID{};     // acquisition-route group
};
DESCRIBE(GameTable::Gem::Param, ID, Name, Desc, Icon, MainType, SubType, Grade, SellPrice, HP, ATK, DEF, CRI, IncHP,
         IncATK, IncDEF, IncCRI, LevelUpGroup, Exp, WakeReqGroup, RandOptGroup, OptResetReqGroup, AcquisitionID)

struct GameTable::GemRandOpt::Param {
  int GroupID{};  // option group
  int ID{};       // option id (stored on the gem record per option slot)
  int Name{};
  int Desc{};              // text id of the description, a format with one number
  std::string EffectType;  // stat effect of the option, applied to the unit in battle
  int Min{};               // lowest rolled value
  int Max{};               // highest rolled value
  float Value{};           // value per rolled step
  int RndStep{};           // divisor of the stored value for the option's gauge
};
DESCRIBE(GameTable::GemRandOpt::Param, GroupID, ID, Name, Desc, EffectType, Min, Max, Value, RndStep)

struct GameTable::BadgeOpt::Param {
  int OptionID{};  // badge option id (stored on badge records)
  int Name{};
  int Desc{};               // text id of the description, a format
  std::string Icon;         // icon name ("Icon/Item/" + name in the "icon" package)
  std::string EffectType;   // the second of its parts between "_" names an eBadgeOptType
  int IncEffectValue{};     // effect for each step of value and level
  float BattlePowerRate{};  // team power per step: BattlePowerRate x (option value + badge level)
};
DESCRIBE(GameTable::BadgeOpt::Param, OptionID, Name, Desc, Icon, EffectType, IncEffectValue, BattlePowerRate)

struct GameTable::Enchant::Param {
  int GroupID{};        // enchant group (Weapons.EnchantGroup)
  int Level{};          // enchant level
  int IncreaseValue{};  // increase granted at this level
  int Prob{};           // success chance
  int ItemReqListID{};  // cost group in ItemReqLists
};
DESCRIBE(GameTable::Enchant::Param, GroupID, Level, IncreaseValue, Prob, ItemReqListID)

struct GameTable::ItemReqList::Param {
  int Group{};       // cost group
  int Level{};       // step within the group
  int ItemID1{};     // first material item table id; -1 for none
  int Count1{};      // count of the first material
  int ItemID2{};     // second material; -1 for none
  int Count2{};      // its count
  int ItemID3{};     // third material; -1 for none
  int Count3{};      // its count
  int ItemID4{};     // fourth material; -1 for none
  int Count4{};      // its count
  int Gold{};        // gold cost (goods kind GOLD 0 of eGOODSTYPE)
  int GoodsValue{};  // points cost of the step (for character skills: the character's passive points)
  int LimitLevel{};  // level the owner must have reached for the step
};
DESCRIBE(GameTable::ItemReqList::Param, Group, Level, ItemID1, Count1, ItemID2, Count2, ItemID3, Count3, ItemID4,
         Count4, Gold, GoodsValue, LimitLevel)
