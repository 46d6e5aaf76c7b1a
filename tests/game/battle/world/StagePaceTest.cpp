#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <iostream>

#include "game/app/Beginner.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "tests/support/GameRun.h"

namespace {

struct Case {
  int stage, level;  // that she has by then, if she played each stage before once: the story first, then what is hard
};
std::ostream& operator<<(std::ostream& out, const Case& one) {
  return out << "Stage" << one.stage;
}

// The share of her health that is left when the stage is won, or nothing.
float Play(const Case& one, std::uint64_t seed) {
  constexpr float kPatience = 300;
  GameRun run(seed);
  run.Grow(1, one.level);
  run.account.Goods(eGOODSTYPE::AP) = 100;
  run.StartStage(one.stage);
  Beginner player([&run](float seconds) { run.Seconds(seconds); });
  while (!run.world()->IsEndGame && run.world()->ProgressTime < kPatience) player.Play();
  const float left = run.world()->IsEndGame ? run.heroine()->curHp() / run.heroine()->maxHp() : 0;
  std::cout << one << ": " << std::lround(run.world()->ProgressTime) << " s, " << std::lround(100 * left) << "% left\n";
  return left;
}

bool WinsWithin(int tries, const Case& one) {
  for (int seed = 1; seed <= tries; ++seed)
    if (Play(one, seed) > 0) return true;
  return false;
}

// PACE=5 in the environment plays each stage five times and tells how it went.
class StagePace : public testing::TestWithParam<Case> {};

TEST_P(StagePace, ABeginnerWinsWithinSixTries) {
  if (const char* times = std::getenv("PACE"))
    for (int seed = 1; seed <= std::atoi(times); ++seed) Play(GetParam(), seed);
  else
    EXPECT_TRUE(WinsWithin(6, GetParam()));
}
INSTANTIATE_TEST_SUITE_P(Story, StagePace,
                         testing::Values(Case{1, 1}, Case{2, 2}, Case{3, 3}, Case{4, 4}, Case{5, 4}, Case{6, 5},
                                         Case{7, 5}, Case{8, 6}, Case{9, 6}, Case{10, 7}, Case{101, 9}, Case{102, 10},
                                         Case{103, 10}, Case{104, 11}, Case{105, 11}, Case{201, 15}, Case{202, 15},
                                         Case{203, 15}, Case{204, 16}, Case{205, 16}, Case{106, 12}, Case{107, 12},
                                         Case{108, 13}, Case{109, 13}, Case{110, 14}, Case{206, 17}, Case{207, 17},
                                         Case{208, 18}, Case{209, 18}, Case{210, 19}, Case{40001, 3}, Case{60021, 3},
                                         Case{60031, 3}, Case{60013, 9}, Case{70002, 4}),
                         testing::PrintToStringParamName());

}  // namespace
