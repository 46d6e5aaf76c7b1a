#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/Screen.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"

namespace {

// The first fight as a new player sees it, kept for people to look at: GALLERY=1 ./tests --gtest_filter=StagePictures.*
TEST(StagePictures, TheFirstFight) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  GameRun run(1, true);
  int taken = 0;
  auto keep = [&] { KeepPicture(Screen::Read(), "fight_" + std::to_string(taken++)); };
  run.StartAsNewPlayer();
  run.Seconds(1);
  keep();
  if (run.ScreenIsOpen("GamePlayHelpPopup")) run.world()->OnCloseHelpPopup();
  run.Seconds(1);
  keep();
  for (int i = 0; i < 40 && !run.ScreenIsOpen("GameResultPanel"); ++i) {
    run.Stick(0, run.EnemiesAlive() ? 0 : 1);
    for (int blow = 0; blow < 4; ++blow) run.Press(eKeyKind::Attack, 0.25f);
    keep();
  }
}

}  // namespace
