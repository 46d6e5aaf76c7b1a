#pragma once
#include <string>
#include <string_view>

#include "game/data/TableSheet.h"

// The game's data: characters, equipment, items, stages, stores, rewards, missions, events and rooms.
// Each line SHEET(Stages, Stage) stands for one sheet, as DECLARE_SHEET tells.
#define GAME_TABLE_SHEETS(SHEET)                       \
  SHEET(Achieves, Achieve)                             \
  SHEET(ArenaGrades, ArenaGrade)                       \
  SHEET(ArenaRewards, ArenaReward)                     \
  SHEET(ArenaTowers, ArenaTower)                       \
  SHEET(AwakeSkills, AwakeSkill)                       \
  SHEET(BadgeOpts, BadgeOpt)                           \
  SHEET(Buffs, Buff)                                   \
  SHEET(Cards, Card)                                   \
  SHEET(CardDispatchSlots, CardDispatchSlot)           \
  SHEET(CardDispatchMissions, CardDispatchMission)     \
  SHEET(CardFormations, CardFormation)                 \
  SHEET(Characters, Character)                         \
  SHEET(CharacterSkillPassives, CharacterSkillPassive) \
  SHEET(Costumes, Costume)                             \
  SHEET(DailyMissions, DailyMission)                   \
  SHEET(DailyMissionSets, DailyMissionSet)             \
  SHEET(Enchants, Enchant)                             \
  SHEET(EventExchangeRewards, EventExchangeReward)     \
  SHEET(EventResetRewards, EventResetReward)           \
  SHEET(EventSets, EventSet)                           \
  SHEET(Facilitys, Facility)                           \
  SHEET(FacilityItemCombines, FacilityItemCombine)     \
  SHEET(Gems, Gem)                                     \
  SHEET(GemRandOpts, GemRandOpt)                       \
  SHEET(InfluenceInfos, InfluenceInfo)                 \
  SHEET(InfluenceMissions, InfluenceMission)           \
  SHEET(InfluenceMissionSets, InfluenceMissionSet)     \
  SHEET(InfluenceRanks, InfluenceRank)                 \
  SHEET(Items, Item)                                   \
  SHEET(ItemReqLists, ItemReqList)                     \
  SHEET(LevelUps, LevelUp)                             \
  SHEET(LobbyThemes, LobbyTheme)                       \
  SHEET(LoginBonuss, LoginBonus)                       \
  SHEET(MonthlyFees, MonthlyFee)                       \
  SHEET(NPCUserDatas, NPCUserData)                     \
  SHEET(PassSets, PassSet)                             \
  SHEET(PassMissions, PassMission)                     \
  SHEET(Randoms, Random)                               \
  SHEET(RankUPRewards, RankUPReward)                   \
  SHEET(RoomActions, RoomAction)                       \
  SHEET(RoomFigures, RoomFigure)                       \
  SHEET(RoomFuncs, RoomFunc)                           \
  SHEET(RoomThemes, RoomTheme)                         \
  SHEET(RotationGachas, RotationGacha)                 \
  SHEET(ServerMergeSets, ServerMergeSet)               \
  SHEET(Stages, Stage)                                 \
  SHEET(Stores, Store)                                 \
  SHEET(StoreRooms, StoreRoom)                         \
  SHEET(UserMarks, UserMark)                           \
  SHEET(Weapons, Weapon)                               \
  SHEET(WeeklyMissionSets, WeeklyMissionSet)

// The row classes stand in GameTable_Characters.h and its neighbours, all together in GameTable_Rows.h.
class GameTable {
 public:
  GameTable();
  ~GameTable();
  GameTable(const GameTable&) = delete;
  GameTable& operator=(const GameTable&) = delete;

  // Reads a set from the text of its asset; none, with a reason that names sheet, row and column, when anything in it
  // is wrong. Rows are pointed at, so a set lives as long as the program; the same text gives the same set again.
  static const GameTable* Load(std::string_view text, const std::string& file, std::string& error);

  GAME_TABLE_SHEETS(DECLARE_SHEET)
};
