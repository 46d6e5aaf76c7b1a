#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "game/data/SheetKeys.h"

// What only the client needs: monsters, battle options, drops, effects, books, help, tutorial and menus.
// Each line SHEET(Stages, Stage) stands for the sheet Stages with rows of class Stage::Param, in the order of the data,
// and for its look-ups: FindStage by key (the first row whose first field is KeyValue), FindStage by a test on a row,
// and FindAllStage, which lists every row that passes.
#define GAME_CLIENT_TABLE_SHEETS(SHEET)        \
  SHEET(Acquisitions, Acquisition)             \
  SHEET(BattleOptions, BattleOption)           \
  SHEET(BattleOptionSets, BattleOptionSet)     \
  SHEET(Books, Book)                           \
  SHEET(BookMonsters, BookMonster)             \
  SHEET(Chapters, Chapter)                     \
  SHEET(CommonEffects, CommonEffect)           \
  SHEET(DropItems, DropItem)                   \
  SHEET(GachaTabs, GachaTab)                   \
  SHEET(HelpBuffDebuffs, HelpBuffDebuff)       \
  SHEET(HelpCharInfos, HelpCharInfo)           \
  SHEET(HelpEnemyInfos, HelpEnemyInfo)         \
  SHEET(HowToBeStrongs, HowToBeStrong)         \
  SHEET(LoadingTips, LoadingTip)               \
  SHEET(Menus, Menu)                           \
  SHEET(MiniGameShoots, MiniGameShoot)         \
  SHEET(Monsters, Monster)                     \
  SHEET(NPCCharRnds, NPCCharRnd)               \
  SHEET(RandomDrops, RandomDrop)               \
  SHEET(StageMissions, StageMission)           \
  SHEET(StageBOSets, StageBOSet)               \
  SHEET(StoreDisplayGoodss, StoreDisplayGoods) \
  SHEET(Tutorials, Tutorial)                   \
  SHEET(WpnDepotSets, WpnDepotSet)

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

// The row classes stand in GameClientTable_Battle.h and its neighbours, all together in GameClientTable_Rows.h.
class GameClientTable {
 public:
  GameClientTable();
  ~GameClientTable();
  GameClientTable(const GameClientTable&) = delete;
  GameClientTable& operator=(const GameClientTable&) = delete;

  // Reads a set from the text of its asset; none, with a reason that names sheet, row and column, when anything in it
  // is wrong. Rows are pointed at, so a set lives as long as the program; the same text gives the same set again.
  static const GameClientTable* Load(std::string_view text, const std::string& file, std::string& error);

  GAME_CLIENT_TABLE_SHEETS(DECLARE_SHEET)

  bool Read(Json sheets, std::string& error);
};
#undef DECLARE_SHEET
