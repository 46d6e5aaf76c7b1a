/*
 * Plays the first stage with touches alone: one finger drags to move the heroine, another taps the
 * buttons to strike and pause. The touches are injected at places on the screen, so the panel's
 * layout, the touch input and her reactions are checked as one chain. Each step looks at the
 * outcome in the world, not at the input's state.
 */
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/ui/LayerCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/CustomMobileInput.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/World.h"
#include "game/ui/framework/FManager.h"
#include "tests/support/GameRun.h"

namespace {

TEST(ThumbsTest, OnAPhoneTheyMoveHerStrikeAndPause) {
  GameRun run;
  AppMgr& app = AppMgr::Instance();
  app.configData->m_ServiceType = Config::eServiceType::Global;
  // The touch input is in place before the stage starts, so the fight begins with the phone's
  // controls.
  app.CustomInput = app.object().Attach<CustomMobileInput>();
  app.CustomInput->Init(false);
  run.StartStage(1);
  run.Seconds(5);  // she enters
  // The values serve as ids, which tie the phases of one touch together.
  enum Thumb { Left, Right };
  const auto touch = [&run](Thumb thumb, Finger::Phase phase, Vec2 at) {
    Input::InjectTouch(thumb, phase, at);
    run.Seconds(0.06f);
  };
  const auto tap = [&](const char* button) {
    const SceneObject* object = FManager::Current()->GetUI("GamePlayPanel")->object().FindBelow(button);
    // The place is worked out from the button itself, so the test follows when the layout changes.
    const Vec3 at = LayerCamera::Main()->ToScreen(object->World().position);
    touch(Right, Finger::Phase::Began, {at.x, at.y});
    touch(Right, Finger::Phase::Ended, {at.x, at.y});
    run.Seconds(0.2f);
  };
  const auto place = [&run] { return run.heroine()->object().World().position; };

  const Vec3 start = place();
  touch(Left, Finger::Phase::Began, {200, 160});
  // A drag of 100 pixels upwards, held for a second, must bring her more than 2 units away.
  touch(Left, Finger::Phase::Moved, {200, 260});
  run.Seconds(1);
  touch(Left, Finger::Phase::Ended, {200, 260});
  EXPECT_GT(Distance(place(), start), 2);

  run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(0)->object().World().position, {});
  ASSERT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() > 0; }));
  run.Seconds(1.5f);  // they appear
  const auto& enemies = run.world()->EnemyMgr->listEnemy();
  // Passes over empty entries and enemies that aren't active yet.
  const auto enemy = std::ranges::find_if(enemies, [](const Ref<Unit>& one) { return one && one->IsActivate(); });
  const Vec3 there = (*enemy)->object().World().position;
  // She stands 1.6 units to the enemy's left and looks right, so that her blows go towards it.
  run.heroine()->SetInitialPosition(there - Vec3{1.6f, 0, 0}, LookRotation(Vec3::Right()));
  const float before = (*enemy)->curHp();
  for (int blow = 0; blow < 3; ++blow) tap("Attack");
  EXPECT_LT((*enemy)->curHp(), before);
  tap("Pause");
  EXPECT_TRUE(run.ScreenIsOpen("GameStoryPausePopup"));
}

}  // namespace
