#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameClientTable.h"

struct GameClientTable::Chapter::Param {
  int ID{};    // chapter number
  int Name{};  // text id of the chapter name
  int Desc{};
  std::string Bg;  // background image of the loading popup for the chapter's stages
};
DESCRIBE(GameClientTable::Chapter::Param, ID, Name, Desc, Bg)

struct GameClientTable::StageMission::Param {
  int ID{};                          // mission id (Stages.Mission_00 to Mission_02)
  int Desc{};                        // text id of the goal, a format with ConditionValue
  std::string MissionCondition;      // member name of eStageClearCondition: NONE 0, STAGE_CLEAR 1
  std::string ConditionCompareType;  // member name of eCompareType: None 0, Equal 1, NotEqual 2, Less 3
  int ConditionValue{};              // value the measured quantity is compared with
};
DESCRIBE(GameClientTable::StageMission::Param, ID, Desc, MissionCondition, ConditionCompareType, ConditionValue)

struct GameClientTable::StageBOSet::Param {
  int Group{};                 // group id (Stages.StageBOSet)
  int Desc{};                  // text id of the characteristic shown in the stage details
  std::string StageBOSetList;  // battle-option set ids separated by commas
};
DESCRIBE(GameClientTable::StageBOSet::Param, Group, Desc, StageBOSetList)

struct GameClientTable::HelpEnemyInfo::Param {
  int ID{};         // entry id
  int StageType{};  // stage mode, eSTAGETYPE
  int StageID{};    // stage the entry belongs to
  int Name{};       // text id of the enemy's name
  int Desc{};
  int MonType{};     // type class; its name is the text id MonType + 10000
  int Grade{};       // grade, an index into the help screen's list of grade colours
  std::string Icon;  // icon, loaded as "Icon/{0}"
};
DESCRIBE(GameClientTable::HelpEnemyInfo::Param, ID, StageType, StageID, Name, Desc, MonType, Grade, Icon)
