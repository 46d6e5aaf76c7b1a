#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameTable.h"

struct GameTable::Achieve::Param {
  int GroupID{};     // achievement group
  int GroupOrder{};  // step within the group, from 1
  int Name{};        // text id of the name, a format
  int Desc{};
  int AchieveKind{};         // tab of the achievement list
  std::string AchieveType;   // what is counted (for example "AM_Adv_StoryClear")
  int AchieveIndex{};        // index the count refers to
  int AchieveValue{};        // count that completes the step
  int RewardGoods{};         // reward goods, eGOODSTYPE
  int RewardValue{};         // amount of the reward goods
  int RewardAchievePoint{};  // achievement points added when the reward is taken
};
DESCRIBE(GameTable::Achieve::Param, GroupID, GroupOrder, Name, Desc, AchieveKind, AchieveType, AchieveIndex,
         AchieveValue, RewardGoods, RewardValue, RewardAchievePoint)

struct GameTable::DailyMission::Param {
  int GroupID{};  // mission group
  int Day{};      // day of the set
  int No{};       // number within the day
  int Desc{};
  std::string MissionType;  // what is counted
  int MissionValue{};       // count to reach
  int RewordGroupID{};      // reward group
};
DESCRIBE(GameTable::DailyMission::Param, GroupID, Day, No, Desc, MissionType, MissionValue, RewordGroupID)

struct GameTable::DailyMissionSet::Param {
  int ID{};  // set id
  int Name{};
  int Desc{};
  std::string StartTime;  // start, a time text
  std::string EndTime;    // end, a time text
  int EventTarget{};
  int RewordGroupID{};  // reward group
};
DESCRIBE(GameTable::DailyMissionSet::Param, ID, Name, Desc, StartTime, EndTime, EventTarget, RewordGroupID)

struct GameTable::WeeklyMissionSet::Param {
  int SetID{};
  std::string WMCon0;   // condition of mission 0: a member name of eMISSIONTYPE
  std::string WMCon1;   // condition of mission 1
  std::string WMCon2;   // condition of mission 2
  std::string WMCon3;   // condition of mission 3
  std::string WMCon4;   // condition of mission 4
  std::string WMCon5;   // condition of mission 5
  std::string WMCon6;   // condition of mission 6
  int WMCnt0{};         // count that completes mission 0
  int WMCnt1{};         // count of mission 1
  int WMCnt2{};         // count of mission 2
  int WMCnt3{};         // count of mission 3
  int WMCnt4{};         // count of mission 4
  int WMCnt5{};         // count of mission 5
  int WMCnt6{};         // count of mission 6
  int RewardGroupID{};  // reward group (Randoms.GroupID)
};
DESCRIBE(GameTable::WeeklyMissionSet::Param, SetID, WMCon0, WMCon1, WMCon2, WMCon3, WMCon4, WMCon5, WMCon6, WMCnt0,
         WMCnt1, WMCnt2, WMCnt3, WMCnt4, WMCnt5, WMCnt6, RewardGroupID)

struct GameTable::PassSet::Param {
  int PassID{};
  std::string StartTime;   // start of the pass season, a time text
  std::string EndTime;     // end of the season, a time text
  int N_RewardID{};        // Randoms group of the N pass rewards
  int SendMailTypeID_N{};  // mail type of the N pass rewards, eMailType
  int S_RewardID{};        // Randoms group of the S pass rewards
  int SendMailTypeID_S{};  // mail type of the S pass rewards
  int PassStoreID{};       // store row of the pass (the player's purchase of it is checked by this id)
};
DESCRIBE(GameTable::PassSet::Param, PassID, StartTime, EndTime, N_RewardID, SendMailTypeID_N, S_RewardID,
         SendMailTypeID_S, PassStoreID)

struct GameTable::PassMission::Param {
  int ID{};                // pass mission id
  int PassID{};            // pass it belongs to
  std::string ActiveTime;  // active time, a time text
  int Desc{};
  std::string MissionType;  // what is counted
  int MissionIndex{};       // index the count refers to
  int MissionValue{};       // count that completes it (the progress gauge shows 1 - progress / MissionValue)
  int RewardPoint{};        // pass points given
};
DESCRIBE(GameTable::PassMission::Param, ID, PassID, ActiveTime, Desc, MissionType, MissionIndex, MissionValue,
         RewardPoint)

struct GameTable::LoginBonus::Param {
  int LoginGroupID{};    // bonus group
  int LoginCnt{};        // login day within the group
  int RewardGroupID{};   // reward group (Randoms.GroupID)
  int SendMailTypeID{};  // mail type the reward is sent with, eMailType
  std::string BGimg;     // background, a localised texture of the "icon" package
  int NextGroupID{};     // group that follows when this one is finished; 0 for none
};
DESCRIBE(GameTable::LoginBonus::Param, LoginGroupID, LoginCnt, RewardGroupID, SendMailTypeID, BGimg, NextGroupID)

struct GameTable::MonthlyFee::Param {
  int MonthlyFeeID{};    // subscription id (the ProductIndex of its store row)
  int RewardID{};        // reward group
  int D_RewardID{};      // Randoms group whose products the subscription's store slot lists
  int SendMailTypeID{};  // mail type of the rewards
};
DESCRIBE(GameTable::MonthlyFee::Param, MonthlyFeeID, RewardID, D_RewardID, SendMailTypeID)

struct GameTable::RankUPReward::Param {
  int RewardRank{};      // account rank reached
  int RewardGroupID{};   // reward group (Randoms.GroupID)
  int SendMailTypeID{};  // mail type of the reward
  int MessageString{};   // text id of the rank-up message, a format
};
DESCRIBE(GameTable::RankUPReward::Param, RewardRank, RewardGroupID, SendMailTypeID, MessageString)
