/*
 * Fills an offline account in the folder named by RICH and saves it, and is skipped when RICH is
 * unset. The user's level and goods are set straight in GameInfo, while characters, gear and items
 * are added through the NetLocalSvr of the same run. Characters must be added before the loop that
 * raises them, and SaveLocalData() stands last so that it takes in every change above it.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "tests/support/OfflineAccount.h"

namespace {

// A row's Exp is read as the point where the next level begins, so level 40 takes the row of level
// 39. Where no such row exists the answer is 0.
int ExpOfLevel(int group, int level) {  // at which it begins
  const auto* row =
      Tables::Game().FindLevelUp([=](auto& each) { return each.Group == group && each.Level + 1 == level; });
  return row ? row->Exp : 0;
}

// An account for people who try things: everybody is there, all doors are open, and it can pay for all.
// RICH=folder ./tests --gtest_filter=RichAccount.*, then ./run --data folder
TEST(RichAccount, IsMade) {
  const char* folder = std::getenv("RICH");
  if (!folder) GTEST_SKIP();
  constexpr int kLevel = 40;
  OfflineAccount run(folder);
  GameInfo& info = run.info();
  NetLocalSvr& server = run.server();
  const GameTable& tables = Tables::Game();

  UserData& user = info.UserData();
  user.Level = kLevel;
  user.Exp = ExpOfLevel(Tables::Config().AccountLevelUpGroup, kLevel);
  user.SetTutorial(+eTutorialState::TUTORIAL_STATE_EndTutorial, 1);
  user.TutorialFlag = -1;
  user.ArenaPrologueValue = 100;
  for (const eGOODSTYPE goods : {eGOODSTYPE::GOLD, eGOODSTYPE::CASH, eGOODSTYPE::AP, eGOODSTYPE::BP})
    run.Goods(goods) = goods == eGOODSTYPE::GOLD ? 50'000'000 : goods == eGOODSTYPE::CASH ? 500'000 : 999;
  // Lifts the other goods to at least 5000 and leaves larger sums alone. AP and BP are left out,
  // or their 999 would become 5000 too.
  for (int goods = 0; goods < +eGOODSTYPE::COUNT; ++goods)
    if (user.Goods[goods] < 5000 && goods != +eGOODSTYPE::AP && goods != +eGOODSTYPE::BP) user.Goods[goods] = 5000;

  for (const GameTable::Character::Param& row : tables.Characters) server.AddChar(row.ID);
  for (const std::shared_ptr<CharData>& heroine : info.CharList()) {
    heroine->Level = kLevel;
    heroine->Exp = ExpOfLevel(Tables::Config().CharLevelUpGroup, kLevel);
    // Raises the grade to 3 but never lowers a higher one.
    heroine->Grade = std::max(heroine->Grade, 3);
    heroine->PassviePoint = 200;
  }
  // Relies on the loops above: the character of table ID 1 must be in the list by now, since the
  // result is used without a check.
  if (user.MainCharUID == 0) user.MainCharUID = info.GetCharDataByTableID(1)->CUID;
  for (const GameTable::Costume::Param& row : tables.Costumes) server.AddCostume(row.ID);
  for (const GameTable::Weapon::Param& row : tables.Weapons) server.AddWeapon(row.ID);
  for (const GameTable::Card::Param& row : tables.Cards)
    for (int i = 0; i < 2; ++i) server.AddCard(row.ID);
  for (const GameTable::Gem::Param& row : tables.Gems) server.AddGem(row.ID);
  for (const GameTable::Item::Param& row : tables.Items) server.AddItem(row.ID, 200);

  for (const GameTable::Stage::Param& row : tables.Stages) {
    // Stages that already have a record keep it, so none gets a second one.
    const bool known =
        FirstRecord(info.StageClearList(), [&](auto& clear) { return clear.TableID == row.ID; }) != nullptr;
    if (!known) info.StageClearList().push_back(std::make_shared<StageClearData>(row.ID));
  }
  // Goes over old and new records alike and enters all three missions of the stage. A record whose
  // stage is not in the table stays as it is.
  for (const std::shared_ptr<StageClearData>& clear : info.StageClearList())
    if (const auto* row = tables.FindStage(clear->TableID))
      clear->Mission = {row->Mission_00, row->Mission_01, row->Mission_02};
  server.SaveLocalData();
}

}  // namespace
