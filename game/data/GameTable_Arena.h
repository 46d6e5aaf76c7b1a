#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameTable.h"

struct GameTable::ArenaGrade::Param {
  int GradeID{};
  int Name{};        // text id of the grade name
  std::string Icon;  // grade sprite name
  int Grade{};       // grade number
  int Tier{};        // tier within the grade
  int MatchPrice{};  // gold price of an opponent search at this grade
  int ReqScore{};    // score from which the grade applies
};
DESCRIBE(GameTable::ArenaGrade::Param, GradeID, Name, Icon, Grade, Tier, MatchPrice, ReqScore)

struct GameTable::ArenaReward::Param {
  int RewardOrder{};    // order of the reward line
  int RewardType{};     // eArenaRewardType: NONE 0, RANK 1, GRADE 2
  int RewardValue{};    // for RANK lines the last rank covered
  int RewardGroupID{};  // reward group
};
DESCRIBE(GameTable::ArenaReward::Param, RewardOrder, RewardType, RewardValue, RewardGroupID)

struct GameTable::ArenaTower::Param {
  int ID{};           // floor id
  std::string BGImg;  // background image
  int Name{};         // text id of the floor name
  int Desc{};
  int Type{};            // 1: boss floor (the list marks it)
  std::string Scene;     // battle scene loaded for the floor
  std::string LevelPB;   // level object template
  int ClearCondition{};  // clear mode of the world, as Stages.ClearCondition
  int MissionDesc{};     // text id of the floor goal; used when greater than 0
  int ConditionValue{};  // value of the clear mode, as Stages.ConditionValue
  std::string BGM;       // background music
  int LoadingTip{};      // loading-tip group
  int RewardType{};      // kind of the floor reward, eREWARDTYPE
  int RewardIndex{};     // table id of the reward
  int RewardValue{};     // amount of the reward
};
DESCRIBE(GameTable::ArenaTower::Param, ID, BGImg, Name, Desc, Type, Scene, LevelPB, ClearCondition, MissionDesc,
         ConditionValue, BGM, LoadingTip, RewardType, RewardIndex, RewardValue)

struct GameTable::NPCUserData::Param {
  int ID{};        // computer user id
  int MarkID{};    // profile mark
  int UserRank{};  // account rank
  int NickName{};
  int Score{};  // arena score
  int Grade{};  // arena grade
  int Tier{};
  int TeamPower{};
};
DESCRIBE(GameTable::NPCUserData::Param, ID, MarkID, UserRank, NickName, Score, Grade, Tier, TeamPower)
