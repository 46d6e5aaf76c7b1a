#include <gtest/gtest.h>

#include "game/battle/player/Player.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"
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

}  // namespace
