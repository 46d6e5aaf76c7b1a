#include <sstream>

#include "game/battle/unit/CmptMovement.h"
#include "tests/game/battle/enemy/EnemyStage.h"

namespace {

// Every tree of the table, with the first monster that has it.
struct EnemyTreesTest : EnemyStage, testing::WithParamInterface<const char*> {
  static int FirstWith(const std::string& tree) {
    for (const auto& row : Tables::Client().Monsters)
      if (row.AI == tree && row.EnemyType == 1) return row.ID;
    return 0;
  }

  // From side to side, as a player who has seen the blow coming.
  void MoveHer(float time) {
    constexpr float kLeg = 1.5f, kSpeed = 3;
    const Vec3 way = static_cast<int>(time / kLeg) % 2 ? Vec3{1, 0, 0} : Vec3{-1, 0, 0};
    if (her->isGrounded) her->cmptMovement()->UpdatePosition(way, kSpeed, true);
  }
};

TEST_P(EnemyTreesTest, RunsForAMinuteWithoutAnErrorAndHurtsHer) {
  const int id = FirstWith(GetParam());
  ASSERT_TRUE(id) << "no monster has this tree";
  testing::internal::CaptureStderr();
  ASSERT_TRUE(Spawn(id, {0, 0, 7}));
  for (float time = 0; time < 60; time += 0.02f) {
    MoveHer(time);
    account.engine.Frame(0.02f);
  }
  std::istringstream told(testing::internal::GetCapturedStderr());
  for (std::string line; std::getline(told, line);) EXPECT_TRUE(line.ends_with("isn't open")) << line;
  EXPECT_GE(her->damages.size(), 3u);
}

INSTANTIATE_TEST_SUITE_P(All, EnemyTreesTest,
                         testing::Values("Enemy_Melee", "Enemy_Rush", "Enemy_Shooter", "Enemy_Guard", "Enemy_Caller",
                                         "Enemy_Heavy", "Enemy_Stalker", "Enemy_Trickster", "Enemy_Pack", "Enemy_Duel",
                                         "Enemy_Echo", "Enemy_Boss", "Enemy_Warlord", "Boss_Winged", "Boss_StriderLegs",
                                         "Boss_Grisel", "Boss_GriselCreature", "Boss_Halvi"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
