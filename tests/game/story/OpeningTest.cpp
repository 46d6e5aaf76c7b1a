#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/Screen.h"
#include "engine/ui/Hand.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/framework/FComponent.h"
#include "game/ui/framework/FManager.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"

namespace {

// What a player sees of a stage before it begins, in order.
struct Opening {
  explicit Opening(GameRun& run) {
    run.watch = [this, &run] {
      const std::string now = Seen(run);
      if (now.empty() || (" " + seen + " ").ends_with(" " + now + " ")) return;
      seen += (seen.empty() ? "" : " ") + now;
    };
  }
  static std::string Seen(const GameRun& run) {
    if (run.ScreenIsOpen("FirstCharSelectPopup")) return "choice";
    if (run.ScreenIsOpen("StroyPopup")) return "story";
    if (Director::IsPlaying) return Director::CurrentPlaying == run.world()->GetDirector("Start") ? "street" : "entry";
    return GameRun::areas() && GameRun::areas()->object().Live() ? "fight" : "";
  }
  std::string seen;
};

TEST(OpeningTest, TheFirstStageShowsTheStreetTheHeroineAndTheStoryBeforeTheFight) {
  {
    GameRun run;
    const Opening opening(run);
    run.StartAsNewPlayer();
    EXPECT_EQ(opening.seen, "street choice street entry story fight");
  }
  GameRun run;
  const Opening opening(run);
  run.StartStage(1);
  EXPECT_EQ(opening.seen, "street entry story fight");
}

// GALLERY=1 keeps a picture.
void WatchEnding(int stage, const char* player) {
  const bool seen = std::getenv("GALLERY");
  GameRun run(1, seen);
  run.StartStage(stage);
  run.KillAllEnemies();
  ASSERT_TRUE(run.WaitFor([&] {
    for (const auto& [screen, button] :
         {std::pair{"GameRewardPopup", "OnClick_ConfirmBtn"}, std::pair{"GameResultPanel", "OnClick_Exit"}})
      if (FComponent* result = FManager::Current()->GetActiveUI(screen)) Hand::Tap(result->object(), button);
    return run.ScreenIsOpen(player);
  }));
  run.Seconds(4);
  EXPECT_FALSE(run.ScreenIsOpen("GameOffPopup")) << "it would lie over the story";
  EXPECT_TRUE(AppMgr::Instance().CustomInput->IsShowCursor) << "nobody could read on";
  if (seen) KeepPicture(Screen::Read(), std::string("ending_") + player);
  GameRun::SkipStory();
  EXPECT_TRUE(run.WaitFor([] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; }));
}
TEST(EndingTest, BehindTheFirstFightSomebodyWaitsForHer) {
  WatchEnding(1, "BookCardCinemaPopup");
}
TEST(EndingTest, BehindTheLastOneTheStoryGoesOn) {
  WatchEnding(5, "StroyPopup");
}

}  // namespace
