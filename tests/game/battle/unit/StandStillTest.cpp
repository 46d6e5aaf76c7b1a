// A unit that the battle has paused stands still until the battle goes on, whatever ends meanwhile.
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/buffs/BuffEnums.h"
#include "tests/game/battle/unit/Fight.h"

namespace {

// Starts a slow or a hit pause on a fighter, pauses the fighter on top of it and runs frames until
// the shorter effect is over. The animation speed has to read 0 then, and 1 after Resume. The last
// test leaves Resume out: taking the fighter out of use and back in must clear both kinds of pause
// by itself.
class StandStillTest : public Fight {};

TEST_F(StandStillTest, ASlowThatEndsDoesntWakeIt) {
  TestFighter* hound = Hound();
  auto option = std::make_shared<sBattleOptionData>();
  option->buffDebuffType = eBuffDebuffType::Debuff;
  auto slow = std::make_shared<BuffEvent>(option);
  slow->Set(1, eEventSubject::Self, eEventType::EVENT_DEBUFF_SPEED_DOWN, hound, 0.5f, 0, 0, 0.3f, 0, 0, 0, {});
  hound->OnEvent(slow);
  EXPECT_FLOAT_EQ(hound->aniEvent()->aniSpeed(), 0.5f);
  hound->Pause();
  Steps(30);
  EXPECT_EQ(hound->aniEvent()->aniSpeed(), 0);
  hound->Resume();
  // Not 0.5: the slow ran out during the pause, so Resume mustn't bring back the speed that Pause
  // had found.
  EXPECT_EQ(hound->aniEvent()->aniSpeed(), 1);
}

TEST_F(StandStillTest, NorDoesTheEndOfAHitPause) {
  TestFighter* hound = Hound();
  hound->StartPauseFrame(false, 1.75f, false);
  EXPECT_TRUE(hound->aniEvent()->isPauseFrame());
  hound->Pause();
  Steps(30);
  EXPECT_EQ(hound->aniEvent()->aniSpeed(), 0);
  hound->Resume();
  EXPECT_EQ(hound->aniEvent()->aniSpeed(), 1);
}

TEST_F(StandStillTest, OnceItIsUsedAgainItMoves) {
  TestFighter* hound = Hound();
  hound->Pause();
  hound->Deactivate();
  hound->Activate();
  EXPECT_EQ(hound->aniEvent()->aniSpeed(), 1);
  EXPECT_GT(hound->PlayAni(eAnimation::Run), 0);
  EXPECT_FALSE(hound->isPause()) << "a heroine couldn't be hurt";

  hound->StartPauseFrame(false, 1.75f, false);  // it falls within a hit pause
  hound->m_curHp = 0;
  hound->Deactivate();
  hound->Activate();
  EXPECT_FALSE(hound->aniEvent()->isPauseFrame()) << "its blows would never fall";
  EXPECT_FALSE(hound->isPauseFrame());
}

}  // namespace
