/*
 * Starts a real stage for heroines 1 to 13 in turn, walks each to an enemy and checks that her
 * attack button costs it health. Two more tests take whichever heroine StartStage picks by itself:
 * one ends her run just as the stick is let go, the other pauses a cut scene and reads her time
 * step. Each test builds its own GameRun, and StartStage comes before any use of the heroine.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/Screen.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"

namespace {

// In the order of the ids, which start at 1: id 8 reads kNames[7], "Dalva".
constexpr const char* kNames[] = {"Veyra", "Nadrel", "Pendra", "Wessa",  "Tiverne", "Quelta", "Ferrow",
                                  "Dalva", "Zorrel", "Halvi",  "Tomira", "Pelune",  "Soveth"};

class HeroinesTest : public testing::TestWithParam<int> {
 protected:
  static Unit* NearestEnemy(GameRun& run) {
    return run.world()->EnemyMgr->GetNearestTarget(run.heroine(), false, false, false, 0);
  }
  // In front of an enemy that waits for her.
  static Unit* Meet(GameRun& run, float distance) {
    run.Stick(0, 1);
    run.WaitFor([&] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(1.5f);  // they appear
    Unit* enemy = NearestEnemy(run);
    if (!enemy) return nullptr;
    const Vec3 there = enemy->object().World().position;
    // She stands on the side of smaller x and looks along +x, so towards the enemy. With distance
    // 1.6 and an enemy at x = 10 she is put at x = 8.4.
    run.heroine()->SetInitialPosition(there - Vec3{distance, 0, 0}, LookRotation(Vec3::Right()));
    run.Seconds(0.1f);
    return enemy;
  }
};

// GALLERY=1 keeps a picture of each in the middle of her combo.
TEST_P(HeroinesTest, CanBePickedAndFights) {
  const bool seen = std::getenv("GALLERY");
  GameRun run(1, seen);
  run.StartStage(1, GetParam());
  ASSERT_TRUE(run.heroine());
  EXPECT_EQ(run.heroine()->object().name.substr(0, 5), std::string(kNames[GetParam() - 1]).substr(0, 5));
  Unit* enemy = Meet(run, 1.6f);
  ASSERT_TRUE(enemy);
  const float before = enemy->curHp();
  constexpr int kDalva = 8;  // her drone fires while the button is held
  for (int press = 0; press < 8; ++press) {
    run.Press(eKeyKind::Attack, GetParam() == kDalva ? 1 : 0.06f);
    run.Seconds(0.2f);
    if (seen && press == 2) KeepPicture(Screen::Read(), std::string("fights_") + kNames[GetParam() - 1]);
  }
  EXPECT_LT(enemy->curHp(), before);
}
// Range leaves out its end, so the ids are 1 to 13, one for each name.
INSTANTIATE_TEST_SUITE_P(All, HeroinesTest, testing::Range(1, 14),
                         [](const auto& info) { return std::string(kNames[info.param - 1]); });

// A supporter's skill, say.
TEST(HeroineOnTheRun, StopsEvenIfAnActionEndsAsTheStickIsLetGo) {
  GameRun run;
  run.StartStage(1);
  run.Stick(0, 1);
  run.Seconds(0.5f);
  ASSERT_TRUE(run.heroine()->actionSystem()->IsCurrentAction(eActionCommand::MoveByDirection));
  // No frame runs between this and the release of the stick, so she meets both changes in the same
  // update.
  run.heroine()->OnEndAction();
  run.Stick(0, 0);
  run.Seconds(1);
  EXPECT_FALSE(run.heroine()->actionSystem()->currentAction());
}

TEST(HeroineInACutScene, TimeStandsStillForHerWhileItIsPaused) {
  GameRun run;
  run.StartStage(1);
  ASSERT_TRUE(run.heroine()->PlayDirector("Win01"));
  run.Seconds(0.1f);
  ASSERT_TRUE(Director::CurrentPlaying);
  EXPECT_GT(run.heroine()->fixedDeltaTime(), 0);
  Director::CurrentPlaying->Pause();
  EXPECT_EQ(run.heroine()->fixedDeltaTime(), 0);
  Director::CurrentPlaying->Resume();
  EXPECT_GT(run.heroine()->fixedDeltaTime(), 0);
}

}  // namespace
