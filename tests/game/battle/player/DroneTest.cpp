/*
 * Checks that Dalva's drone follows her, has a target, hurts the enemies while the attack button
 * is held and returns to following. The constructor plays until the first wave has appeared; the
 * test then reads the drone's state and compares the enemies' summed hit points before and after.
 */
#include <gtest/gtest.h>

#include "game/app/BaseCustomInput.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/heroines/Dalva.h"
#include "game/battle/player/DroneUnit.h"
#include "game/battle/world/World.h"
#include "tests/support/GameRun.h"

namespace {

// Dalva and her drone, in front of the first wave.
struct DroneTest : testing::Test {
  DroneTest() {
    constexpr int kDalva = 8;
    run.StartStage(1, kDalva);
    // Null if the heroine is of another class, which is why the test asserts her before it touches
    // the drone.
    her = dynamic_cast<Dalva*>(run.heroine());
    run.Stick(0, 1);
    run.WaitFor([&] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(1.5f);
  }
  float HpOfEnemies() {
    float sum = 0;
    for (const Ref<Unit>& enemy : run.world()->EnemyMgr->GetActiveEnemies(her)) sum += enemy->curHp();
    return sum;
  }

  GameRun run;
  Dalva* her;
};

TEST_F(DroneTest, ItKeepsItsPlaceAndFiresWhileTheButtonIsHeld) {
  ASSERT_TRUE(her && her->Drone);
  DroneUnit& drone = *her->Drone;
  EXPECT_TRUE(drone.IsActivate());
  EXPECT_TRUE(drone.actionSystem()->IsCurrentAction(eActionCommand::DroneFollowOwner));
  EXPECT_LT(Distance(drone.object().World().position, her->object().World().position), 4);
  EXPECT_TRUE(drone.mainTarget());
  const float before = HpOfEnemies();
  // Held for two seconds; afterwards a tenth of a second must be enough to fall back to following.
  run.Press(eKeyKind::Attack, 2);
  EXPECT_LT(HpOfEnemies(), before);
  run.Seconds(0.1f);
  EXPECT_TRUE(drone.actionSystem()->IsCurrentAction(eActionCommand::DroneFollowOwner));
}

}  // namespace
