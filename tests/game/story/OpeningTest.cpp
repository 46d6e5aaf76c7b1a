#include <gtest/gtest.h>

#include "game/app/AppMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/framework/FComponent.h"
#include "game/ui/framework/FManager.h"
#include "tests/support/GameRun.h"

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

TEST(OpeningTest, TheLastStageOfTheChapterEndsWithAStoryAndThenTheLobbyComes) {
  GameRun run;
  run.StartStage(5);
  run.KillAllEnemies();
  ASSERT_TRUE(run.WaitFor([&] {
    if (FComponent* result = FManager::Current()->GetActiveUI("GameResultPanel")) result->Call("OnClick_Exit");
    return run.ScreenIsOpen("StroyPopup");
  }));
  run.Seconds(3);
  GameRun::SkipStory();
  EXPECT_TRUE(run.WaitFor([] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; }));
}

}  // namespace
