/*
 * Checks that a level prefab loaded from the background package comes out with its lists and links
 * filled, and that the World ends a battle on the right events. The level test goes through
 * AssetBundleMgr and ResourceMgr, so the package has to be added before anything is created from
 * it. The rule tests need no level: they set ClearMode and ClearConditionValue on the World and
 * hand events straight to OnEvent.
 */
#include <gtest/gtest.h>

#include "engine/assets/DataFiles.h"
#include "engine/scene/Engine.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/BattleSpawnGroup.h"
#include "game/battle/world/BattleSpawnPoint.h"
#include "game/battle/world/World.h"

namespace {

TEST(LevelTest, AShortTextBecomesALevelWithAllItsListsFilled) {
  Engine engine;
  AssetBundleMgr::Instance().AddAssetBundle("background", AssetPackage::Open(PackageFolder() + "/background"));
  auto* level = ResourceMgr::Instance().CreateFromAssetBundle<BattleAreaManager>(
      "background", "BackGround/StageLevel/Level_Street_01.prefab");
  ASSERT_TRUE(level);
  ASSERT_EQ(level->kBattleAreaList.size(), 2u);
  const BattleArea* first = level->GetBattleArea(0);
  EXPECT_FALSE(first->kEnterBarricade) << "she must get in";
  EXPECT_TRUE(first->kExitBarricade);
  EXPECT_TRUE(level->GetBattleArea(1)->kEnterBarricade);
  EXPECT_EQ(first->BattleAreaMgr, level);

  const BattleSpawnPoint& point = *first->GetBattleSpawnGroup(1)->kSpawnPointList.at(0);  // "102 x4 every 2 at -3,0"
  // The quoted spawn text is taken apart into fields: 102 is the monster, x4 the greatest count,
  // and -3,0 the place, which in the world is x -3 with y and z 0.
  EXPECT_EQ(point.kMonsterID, 102);
  EXPECT_EQ(point.GetMaxMonsterCount(), 4);
  EXPECT_EQ(point.object().World().position, (Vec3{-3, 0, 0}));
  EXPECT_EQ(level->m_startPoint->World().position, (Vec3{-22, 0, 0}));
}

TEST(WorldRulesTest, EachEventEndsOnlyTheBattlesThatItCanEnd) {
  using Type = eEventType;
  struct Case {
    eClearMode mode;
    Type event;
    bool ends;
  };
  const Case cases[] = {{eClearMode::AllEnemyDead, Type::EVENT_GAME_ALL_ENEMY_DEAD, true},
                        {eClearMode::BossDie, Type::EVENT_GAME_ALL_ENEMY_DEAD, false},
                        {eClearMode::BossDie, Type::EVENT_GAME_ENEMY_BOSS_DIE, true},
                        {eClearMode::AllEnemyDead, Type::EVENT_GAME_ENEMY_BOSS_DIE, false},
                        {eClearMode::BossDie, Type::EVENT_GAME_PLAYER_DEAD, true},
                        {eClearMode::AllEnemyDead, Type::EVENT_GAME_END_TIMER, true},
                        {eClearMode::MonsterCount, Type::EVENT_GAME_ENEMY_DEAD, false},
                        {eClearMode::None, Type::EVENT_GAME_PASS_PORTAL, true}};
  for (const Case& one : cases) {
    // IsEndGame isn't set back by hand, so each case relies on its own Engine for a World in which
    // nothing has ended yet.
    Engine engine;
    World& world = World::Instance();
    world.ClearMode = one.mode;
    // Two deaths are asked for, so the single EVENT_GAME_ENEMY_DEAD in the MonsterCount case must
    // leave the battle running.
    world.ClearConditionValue = 2;
    auto event = std::make_shared<BaseEvent>();
    event->eventType = one.event;
    world.OnEvent(event);
    EXPECT_EQ(world.IsEndGame, one.ends) << NameOf(one.mode) << " " << NameOf(one.event);
  }
}

TEST(WorldRulesTest, TheNthDeathWinsAndTheNextOneDoesntCount) {
  Engine engine;
  World& world = World::Instance();
  world.ClearMode = eClearMode::MonsterCount;
  world.ClearConditionValue = 2;
  auto death = std::make_shared<BaseEvent>();
  death->eventType = eEventType::EVENT_GAME_ENEMY_DEAD;
  // The second death reaches the value of 2 and ends the game; the third arrives after the end and
  // must not raise DieMonsterCount to 3.
  for (int i = 0; i < 3; ++i) world.OnEvent(death);
  EXPECT_TRUE(world.IsEndGame);
  EXPECT_EQ(world.DieMonsterCount, 2);
}

}  // namespace
