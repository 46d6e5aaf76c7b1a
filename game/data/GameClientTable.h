#pragma once
#include <string>
#include <string_view>

#include "game/data/TableSheet.h"

// What only the client needs: monsters, battle options, drops, effects, books, help, tutorial and menus.
// Each line SHEET(Stages, Stage) stands for one sheet, as DECLARE_SHEET tells.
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
};
