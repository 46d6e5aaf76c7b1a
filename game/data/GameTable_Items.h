#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameTable.h"

struct GameTable::Card::Param {
  int ID{};  // card table id (the TableID of a card record)
  int Name{};
  int Desc{};
  int Greetings{};   // greeting of a newly obtained card, counted in the gacha result; -1 for none
  std::string Icon;  // icon name, loaded as "Icon/Item/{0}.png"
  int Type{};        // card type, eCARDTYPE
  int Grade{};
  int BaseStatSet{};  // base stat set shown in the gacha details
  int SellPrice{};    // gold received when sold
  int SellMPoint{};   // supporter points received when sold
  int HP{};           // hit points at level 1
  int DEF{};          // defence at level 1
  float IncHP{};      // added per level above 1
  float IncDEF{};
  int LevelUpGroup{};             // experience curve in LevelUps
  int Exp{};                      // experience value
  int FavorGroup{};               // favour curve: the LevelUps group whose rows by level give the favour experience
  int SkillEffectName{};          // text id of the support skill's name
  int SkillEffectDesc{};          // text id of the support skill's description (a format)
  int SptBOWorkType{};            // 1: the support skill is an active skill
  int SptAddBOSetID1{};           // battle-option set of the support skill; used when 1 or more
  int SptAddBOSetID2{};           // second set; used when 1 or more
  int CoolTime{};                 // cool-down of the main skill
  int MainSkillEffectName{};      // text id of the main skill's name (when the card is the main supporter)
  int MainSkillEffectDesc{};      // text id of the main skill's description (a format)
  int SptMainBOSetID1{};          // battle-option set of the main skill; used when 1 or more
  int SptMainBOSetID2{};          // second set; used when 1 or more
  std::string SptSvrOptType;      // kind of the support option outside battle
  int SptSvrOptValue{};           // option value at skill level 1
  float SptSvrOptIncValue{};      // per skill level above 1
  std::string SptSvrMainOptType;  // kind of the main option
  int SptSvrMainOptValue{};       // main option value at skill level 1
  float SptSvrMainOptIncValue{};  // per skill level above 1
  int ScenarioGroupID{};          // story scenario group of the card's favour scenes
  int WakeReqGroup{};             // cost group in ItemReqLists for awakening
  int EnchantGroup{};
  int AcquisitionID{};     // acquisition-route group (Acquisitions)
  std::string SpriteIcon;  // sprite icon used by the favour scenes
  int Changeable{};        // changeable flag
  int PreVisible{};        // non-zero: shown before it is owned
};
DESCRIBE(GameTable::Card::Param, ID, Name, Desc, Greetings, Icon, Type, Grade, BaseStatSet, SellPrice, SellMPoint, HP,
         DEF, IncHP, IncDEF, LevelUpGroup, Exp, FavorGroup, SkillEffectName, SkillEffectDesc, SptBOWorkType,
         SptAddBOSetID1, SptAddBOSetID2, CoolTime, MainSkillEffectName, MainSkillEffectDesc, SptMainBOSetID1,
         SptMainBOSetID2, SptSvrOptType, SptSvrOptValue, SptSvrOptIncValue, SptSvrMainOptType, SptSvrMainOptValue,
         SptSvrMainOptIncValue, ScenarioGroupID, WakeReqGroup, EnchantGroup, AcquisitionID, SpriteIcon, Changeable,
         PreVisible)

struct GameTable::CardFormation::Param {
  int ID{};  // formation id
  int Name{};
  int Desc{};
  int CardID1{};            // first card of the set
  int CardID2{};            // second card
  int CardID3{};            // third card
  float GetHP{};            // hit-point term for obtaining
  float LevelHP{};          // hit-point term by level
  float FavorHP{};          // hit-point term by favour
  int FormationBOSetID1{};  // battle-option set given to the player in stages while the formation is active
  int FormationBOSetID2{};  // second such set
};
DESCRIBE(GameTable::CardFormation::Param, ID, Name, Desc, CardID1, CardID2, CardID3, GetHP, LevelHP, FavorHP,
         FormationBOSetID1, FormationBOSetID2)

struct GameTable::Item::Param {
  int ID{};  // item table id
  int Name{};
  int Desc{};
  std::string Icon;     // icon name ("Icon/Item/" + name in the "icon" package)
  int Type{};           // eITEMTYPE: MATERIAL 0, USE 1, EVENT 2
  int SubType{};        // eITEMSUBTYPE, numbered within the type
  int Grade{};          // grade (frame sprite "itemfrm_" + grade)
  int SellPrice{};      // gold received when sold; 0: not sellable
  int Value{};          // the item's amount, by kind: for a facility speed-up item the minutes it removes
  int AcquisitionID{};  // acquisition-route group
};
DESCRIBE(GameTable::Item::Param, ID, Name, Desc, Icon, Type, SubType, Grade, SellPrice, Value, AcquisitionID)

struct GameTable::UserMark::Param {
  int ID{};  // mark id (owned marks are a list of these ids)
  int Name{};
  int Desc{};
  int GetDesc{};        // text id telling how the mark is obtained
  std::string Icon;     // icon, loaded from the "icon" package as "Icon/User/" + name + ".png"
  std::string ConType;  // condition kind
  int ConIndex{};       // condition target
  int ConValue{};       // condition value
  int OrderNum{};       // sort order in the mark list
  int PreVisible{};     // non-zero: listed before it is owned
};
DESCRIBE(GameTable::UserMark::Param, ID, Name, Desc, GetDesc, Icon, ConType, ConIndex, ConValue, OrderNum, PreVisible)

struct GameTable::Buff::Param {
  int ID{};  // buff table id
  int Name{};
  std::string Type;  // member name of eBuffEffectType: NONE 0, Buff_SkillSlot 1, Buff_MaxAP 2
  int Condition{};   // condition value the buff applies to (matched together with the type)
  int Value{};       // buff value
};
DESCRIBE(GameTable::Buff::Param, ID, Name, Type, Condition, Value)
