/*
 * Plays battle effects from a small table made for the test and looks for their particles in the
 * scene. The fixture opens the packages, sets the limit and the table, and calls LoadEffs last, as
 * that works from them. The tests then follow effects through their place, their end and their
 * number.
 */
#include "engine/effects/Particles.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/GameClientTable.h"
#include "game/data/Tables.h"
#include "tests/support/BattleStage.h"

namespace {

using eType = EffectManager::eType;

struct EffectManagerTest : BattleStage {
  EffectManagerTest() {
    OpenPackages({"effect", "sound"});
    world->EnemyMgr->maxMonsterCountInSpawnGroup = 3;
    std::string error;
    const GameClientTable* table = GameClientTable::Load(
        R"({"CommonEffects": {"columns": ["ID", "Type", "UnitType", "UnitTableId", "EffectPrefab", "Follow", "PosY"], "rows": [
      [1, 1, 0, 0, "Effect/Common/Hit_Blade", 0, 1], [5, 4, 0, 0, "Effect/Common/Glow", 1, 1], [6, 4, 3, 77, "Effect/Common/Hit_Ice", 0, 0]]}})",
        "effects", error);
    EXPECT_TRUE(table) << error;
    // A failed EXPECT doesn't leave the constructor, so a null table has to be kept out here.
    if (table) Tables::SetClient(*table);
    EffectManager::Instance().LoadEffs();
  }
  // The manager outlives a test, so its effects have to go before the stage does.
  ~EffectManagerTest() override { EffectManager::Instance().Release(); }
  static std::vector<Particles*> Shown() {
    std::vector<Particles*> shown;
    for (Particles* particles : Scenes::FindAll<Particles>())
      if (particles->object().name.starts_with("Hit_Blade")) shown.push_back(particles);
    return shown;
  }
};

TEST_F(EffectManagerTest, HitsShowWhereTheyHitAndEndByThemselves) {
  EffectManager& effects = EffectManager::Instance();
  // The table has no row 99, and 0 says that nothing was played.
  EXPECT_EQ(effects.Play(player, 99, eType::Common), 0);
  player->object().SetPosition({4, 0, 2});
  EXPECT_GT(effects.Play(player, 1, eType::Each_Monster_Critical_Hit), 0);  // has no look of its own
  ASSERT_EQ(Shown().size(), 1u);
  // Her place with the row's PosY of 1 added to the height.
  EXPECT_EQ(Shown()[0]->object().World().position, (Vec3{4, 1, 2}));
  Seconds(1);
  EXPECT_TRUE(Shown().empty());

  // A fourth one takes the place of one of the three.
  for (int i = 0; i < 4; ++i) effects.Play(Vec3{static_cast<float>(i), 0, 0}, 1, eType::Each_Monster_Normal_Hit);
  EXPECT_EQ(Shown().size(), 3u);
  effects.StopAll();
  EXPECT_TRUE(Shown().empty());
}

TEST_F(EffectManagerTest, AnEffectFollowsHerAndEndsWithHer) {
  EffectManager& effects = EffectManager::Instance();
  effects.Play(player, 5, eType::Common);
  // Its row has Follow set, so the effect hangs below her object.
  Particles* glow = player->object().Below<Particles>();
  ASSERT_TRUE(glow);
  Seconds(3);  // it loops
  EXPECT_TRUE(glow->Live());
  effects.StopEffImmediate(5, eType::Common, nullptr);
  EXPECT_FALSE(glow->object().ownSwitch());

  effects.Play(player, 1, eType::Each_Monster_Normal_Hit, 3);
  Seconds(1);
  // Without the 3 it would be over by now, as in the test above.
  EXPECT_EQ(Shown().size(), 1u);
  player->SetHp(0, 1000);
  Seconds(0.06f);
  EXPECT_TRUE(Shown().empty());
}

}  // namespace
