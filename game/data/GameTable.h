#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "game/data/SheetKeys.h"

// The game's data: characters, equipment, items, stages, stores, rewards, missions, events and rooms.
// Each line SHEET(Stages, Stage) stands for the sheet Stages with rows of class Stage::Param, in the order of the data,
// and for its look-ups: FindStage by key (the first row whose first field is KeyValue), FindStage by a test on a row,
// and FindAllStage, which lists every row that passes.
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

#define DECLARE_SHEET(SHEET, ROW)                                                                         \
 public:                                                                                                  \
  struct ROW {                                                                                            \
    struct Param;                                                                                         \
  };                                                                                                      \
  std::vector<ROW::Param> SHEET;                                                                          \
  const ROW::Param* Find##ROW(int KeyValue) const;                                                        \
  const ROW::Param* Find##ROW(const std::function<bool(const ROW::Param&)>& match) const;                 \
  std::vector<const ROW::Param*> FindAll##ROW(const std::function<bool(const ROW::Param&)>& match) const; \
                                                                                                          \
 private:                                                                                                 \
  SheetKeys SHEET##Keys_;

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

  bool Read(Json sheets, std::string& error);
};
#undef DECLARE_SHEET
