/*
 * Sets a group of enemies on an arc around the heroine, with their own behaviour, and looks at
 * them frame by frame for thirty seconds. It counts who strikes and how close they stand, and
 * judges the shares at the end, so a few bad frames are allowed.
 */
#include "game/battle/unit/CmptMovement.h"
#include "tests/game/battle/enemy/EnemyStage.h"

namespace {

struct EnemyGroupsTest : EnemyStage, testing::WithParamInterface<std::vector<int>> {
  static float RadiusOf(const Enemy& enemy) { return enemy.MainCollider->radius() * enemy.scale(); }
};

// Half a minute against a heroine who stands or walks about.
TEST_P(EnemyGroupsTest, TheyTakeTurnsAndKeepApart) {
  std::vector<Enemy*> group;
  for (int id : GetParam()) {
    // Five of them stand at -100, -60, -20, 20 and 60 degrees.
    const float angle = 40.0f * static_cast<float>(group.size()) - 100;
    group.push_back(Spawn(id, Euler({0, angle, 0}) * Vec3{0, 0, 7}));
  }
  Seconds(3);
  std::vector<bool> struck(group.size());
  int steps = 0, crowded = 0, pairs = 0, inside = 0;
  for (float time = 0; time < 30; time += 0.02f, ++steps) {
    // She stands for four seconds, walks for four to one side, stands again and walks to the
    // other: -x from 4 to 8, +x from 12 to 16.
    if (static_cast<int>(time / 4) % 2)
      her->cmptMovement()->UpdatePosition(static_cast<int>(time / 8) % 2 ? Vec3{1, 0, 0} : Vec3{-1, 0, 0}, 3, true);
    account.engine.Frame(0.02f);
    std::size_t striking = 0;
    for (std::size_t i = 0; i < group.size(); ++i) {
      const bool strikes = group[i]->actionSystem()->IsCurrentAnyAttackAction();
      striking += strikes;
      struck[i] = struck[i] || strikes;
      for (std::size_t k = 0; k < i; ++k, ++pairs) {
        const float apart = Distance(group[i]->object().World().position, group[k]->object().World().position);
        inside += apart < 0.75f * (RadiusOf(*group[i]) + RadiusOf(*group[k]));
      }
    }
    // Of five, three may strike at once (6 is not more than 6), but four are too many (8 > 6).
    crowded += 2 * striking > group.size() + 1;
  }
  EXPECT_GE(std::ranges::count(struck, true), std::ssize(group) - 1);
  EXPECT_LT(crowded, steps / 6) << "more than half of them strike at once";
  EXPECT_LT(inside, pairs / 50) << "they stand inside one another";
}

INSTANTIATE_TEST_SUITE_P(All, EnemyGroupsTest,
                         testing::Values(std::vector{101, 101, 101, 101, 101},
                                         std::vector{105, 110, 112, 107, 107, 111},
                                         std::vector{107, 107, 107, 107, 107, 107}, std::vector{115, 116, 117, 118},
                                         std::vector{203, 101, 101}, std::vector{104, 121, 122, 123, 124},
                                         std::vector{201, 202, 204}, std::vector{127, 127, 128, 127, 128}));

}  // namespace
