#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameTable.h"

struct GameTable::EventSet::Param {
  int EventID{};              // event id (the TableID of an event record)
  int EventType{};            // reward kind of the event, eEventRewardKind: _NONE_ 0, RESET_LOTTERY 1, MISSION 2
  std::string StartTime;      // start of the event, a time text
  std::string EndTime;        // end of the event (rewards can still be taken until then)
  std::string PlayOpenTime;   // opening of its stages
  std::string PlayCloseTime;  // closing of its stages
  int EventItemID1{};         // first event item
  int EventItemID2{};         // second event item
  int EventItemID3{};         // third event item
  int EventItemID4{};         // fourth event item
  int EventItemID5{};         // fifth event item
  int EventItemID6{};         // sixth event item
  int Name{};                 // text id of the event name
  int Desc{};
  std::string MainBGSpr;        // main background sprite
  std::string BannerBGSprNOW;   // banner background while the event runs
  std::string BannerBGSprPAST;  // banner background after it ended
  std::string StageBG;          // background of the event's stage list
  std::string EventRuleBG;      // background of the rules page
};
DESCRIBE(GameTable::EventSet::Param, EventID, EventType, StartTime, EndTime, PlayOpenTime, PlayCloseTime, EventItemID1,
         EventItemID2, EventItemID3, EventItemID4, EventItemID5, EventItemID6, Name, Desc, MainBGSpr, BannerBGSprNOW,
         BannerBGSprPAST, StageBG, EventRuleBG)

struct GameTable::EventExchangeReward::Param {
  int EventID{};       // event
  int RewardStep{};    // step of the exchange list
  int ReqItemID1{};    // first item paid
  int ReqItemCnt1{};   // its count
  int ReqItemID2{};    // second item paid
  int ReqItemCnt2{};   // its count
  int ReqItemID3{};    // third item paid
  int ReqItemCnt3{};   // its count
  int ProductType{};   // kind of what is received, eREWARDTYPE
  int ProductIndex{};  // table id of what is received
  int ProductValue{};  // amount received
  int ExchangeCnt{};   // how often it can be exchanged; 0: without limit (the list shows the unlimited mark)
  int IndexID{};       // entry index used by story-linked exchange lists
};
DESCRIBE(GameTable::EventExchangeReward::Param, EventID, RewardStep, ReqItemID1, ReqItemCnt1, ReqItemID2, ReqItemCnt2,
         ReqItemID3, ReqItemCnt3, ProductType, ProductIndex, ProductValue, ExchangeCnt, IndexID)

struct GameTable::EventResetReward::Param {
  int EventID{};       // event
  int RewardStep{};    // box number (the box reached after resets)
  int ProductType{};   // kind of the prize, eREWARDTYPE
  int ProductIndex{};  // table id of the prize
  int ProductValue{};  // amount of the prize
  int RewardRate{};
  int RewardCnt{};  // how many of this prize the box holds (the remaining count starts from it)
  int ResetFlag{};  // 1: the prize is shown as the box's rare prize
};
DESCRIBE(GameTable::EventResetReward::Param, EventID, RewardStep, ProductType, ProductIndex, ProductValue, RewardRate,
         RewardCnt, ResetFlag)

struct GameTable::InfluenceMissionSet::Param {
  int ID{};    // contest id
  int Name{};  // text id of the contest name
  int Desc{};
  std::string StartTime;   // start, a time text
  std::string EndTime;     // end of the missions
  std::string RewordTime;  // reward time, a time text read as an end time
  int RewordGroupID{};     // reward group of the whole contest
  int EventItemID{};       // event item of the contest
};
DESCRIBE(GameTable::InfluenceMissionSet::Param, ID, Name, Desc, StartTime, EndTime, RewordTime, RewordGroupID,
         EventItemID)

struct GameTable::InfluenceInfo::Param {
  int GroupID{};  // contest (InfluenceMissionSets.ID)
  int No{};       // faction number within the contest
  int Name{};     // text id of the faction name
  int Desc{};
  std::string Icon;     // faction icon, a name within the screen's icon path
  int RewordGroupID{};  // reward group of the faction (Randoms.GroupID)
};
DESCRIBE(GameTable::InfluenceInfo::Param, GroupID, No, Name, Desc, Icon, RewordGroupID)

struct GameTable::InfluenceMission::Param {
  int GroupID{};            // contest
  int No{};                 // mission number
  int Desc{};               // text id of the description, a format with MissionValue
  std::string MissionType;  // what is counted, a member name of eMISSIONTYPE compared without regard to case
  int MissionValue{};       // count that completes it
  int RewordGroupID{};      // reward group (Randoms.GroupID)
};
DESCRIBE(GameTable::InfluenceMission::Param, GroupID, No, Desc, MissionType, MissionValue, RewordGroupID)

struct GameTable::InfluenceRank::Param {
  int RewardOrder{};    // order of the reward line
  int RewardType{};     // kind of the line
  int RewardValue{};    // bound the line applies to
  int RewardGroupID{};  // reward group (Randoms.GroupID)
};
DESCRIBE(GameTable::InfluenceRank::Param, RewardOrder, RewardType, RewardValue, RewardGroupID)
