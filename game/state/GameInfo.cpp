/*
 * Builds the account model and starts its tables. The constructor makes an empty object for each
 * single record that the accessors dereference, so these work before a login. Just the pass
 * missions stay unset, which is why their accessor returns a pointer. Once created, the object is
 * kept across scenes and loads the tables if their bundle is there.
 */
#include "game/state/GameInfo.h"

#include "game/app/AssetBundleMgr.h"
#include "game/data/AchieveData.h"
#include "game/data/ArenaRankingListData.h"
#include "game/data/BadgeData.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/CommunityData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/GemData.h"
#include "game/data/InfluenceData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/StoreData.h"
#include "game/data/TeamData.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserBattleData.h"
#include "game/data/UserBuffEffectData.h"
#include "game/data/UserData.h"
#include "game/data/UserMonthlyData.h"
#include "game/data/WeaponData.h"
#include "game/state/GameResultData.h"

REGISTER_CLASS(GameInfo)

GameInfo::GameInfo()
    : _serverdata(std::make_unique<::ServerData>()),
      _userdata(std::make_unique<::UserData>()),
      _userbattledata(std::make_unique<::UserBattleData>()),
      _matchteam(std::make_unique<TeamData>()),
      _arenaRankingList(std::make_unique<::ArenaRankingListData>()),
      _arenaRankerDetialData(std::make_unique<TeamData>()),
      _communityData(std::make_unique<::CommunityData>()),
      _friendRoomSlotData(std::make_unique<RoomThemeSlotData>()),
      _userMonthlyData(std::make_unique<::UserMonthlyData>()),
      _userBuffEffectData(std::make_unique<::UserBuffEffectData>()),
      _weekMissionData(std::make_unique<::WeekMissionData>()),
      _influenceMissionData(std::make_unique<::InfluenceMissionData>()),
      _influenceData(std::make_unique<::InfluenceData>()),
      _influenceRankData(std::make_unique<::InfluenceRankData>()),
      _useRoomThemeData(std::make_unique<RoomThemeSlotData>()),
      _roomThemeSlotDetail(std::make_unique<PktInfoRoomThemeSlotDetail>()),
      _gameResultData(std::make_unique<::GameResultData>()),
      _facilityResultData(std::make_unique<::FacilityResultData>()) {}

// Stands here, after the includes of the records, because unique_ptr needs their full definitions
// to delete them. The header merely names these types.
GameInfo::~GameInfo() = default;

void GameInfo::OnCreated() {
  KeepAcrossScenes();
  // The bundle isn't necessarily loaded when this object is created. Loading without this test
  // would look for tables that aren't there yet.
  if (AssetBundleMgr::Instance().IsLoadedAssetBundle("system")) LoadTable();  // else the title does
}
