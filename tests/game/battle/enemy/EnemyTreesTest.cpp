#include <algorithm>
#include <filesystem>
#include <sstream>
#include <string>
#include <vector>

#include "game/battle/unit/CmptMovement.h"
#include "tests/game/battle/enemy/EnemyStage.h"
#include "tests/support/ContentFolder.h"

namespace {

// Every tree that enemies have in content/ai, with the first monster of the table that has it.
struct EnemyTreesTest : EnemyStage, testing::WithParamInterface<std::string> {
  static int FirstWith(const std::string& tree) {
    for (const auto& row : Tables::Client().Monsters)
      if (row.AI == tree && row.EnemyType == 1) return row.ID;
    return 0;
  }
  static std::vector<std::string> Trees() {
    std::vector<std::string> trees;
    std::error_code none;  // started outside the project
    for (const auto& file : std::filesystem::directory_iterator(ContentFolder() / "ai/AI", none)) {
      const std::string name = file.path().stem().string();
      if (name.starts_with("Enemy_") || name.starts_with("Boss_")) trees.push_back(name);
    }
    std::ranges::sort(trees);
    return trees;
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
  const bool strikes = GetParam() != "Enemy_Runner" && GetParam() != "Boss_StriderTurret";  // that only on its legs
  EXPECT_TRUE(!strikes || her->damages.size() >= 3) << her->damages.size();
}

INSTANTIATE_TEST_SUITE_P(All, EnemyTreesTest, testing::ValuesIn(EnemyTreesTest::Trees()),
                         [](const auto& info) { return info.param; });

}  // namespace
