/*
 * Plays story talks to their end and checks what the popup shows on the way and what state the
 * game is left in. The lobby tests write their own rows, open them through StoryStage and tap line
 * by line. The fight tests start stage 2 in a GameRun, wait for its talk and look at camera, pause
 * and heroine. Talk() finds the popup afresh, so a null from it is the sign that the talk is over.
 */
#include "engine/animation/StatePlayer.h"
#include "engine/render/SceneCamera.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/story/talk/UIStoryCommunicationPopup.h"
#include "tests/game/story/StoryStage.h"
#include "tests/support/GameRun.h"

namespace {

// In the lobby, where a figure stands in for the heroine.
class TalkTest : public StoryStage {
 protected:
  void Begin(const std::string& rows) {
    Write({rows}, R"("kind": "talk", "cast": {"Rina": ["", 0], "Veyra": ["Full_char_veyra", 1]})");
    Open(StoryFolder::kFirst);
    talk = manager->GetActiveUI<UIStoryCommunicationPopup>("StoryCommunicationPopup");
    ASSERT_TRUE(talk);
    Seconds(0.4f);
  }
  std::string Text() const { return talk->kMainTalk->kTextLabel->kLabel->text; }
  // Joins the live entries only, in list order. A space follows each entry, so expected texts end
  // with one.
  std::string Logged() const {
    std::string lines;
    for (const auto& item : talk->kStoryCommunicationLogList->ListItem())
      if (item.mGameObject->Live())
        lines += item.mGameObject->Own<UIStoryCommunicationUnit>()->kTextLabel->kLabel->text + " ";
    return lines;
  }
  void Next() { Tap(talk.get(), "OnClick_NextBtn"); }

  Ref<UIStoryCommunicationPopup> talk;
};

TEST_F(TalkTest, LinesComeOneByOneAndTheLastOnesStayAboveThem) {
  Begin(
      R"(["Rina", "One, the first."], ["Veyra", "Two."], ["Rina", "Three."], ["Veyra", "Four."], ["Rina", "Five, and nothing else."])");
  const auto& box = *talk->kMainTalk;
  EXPECT_EQ(box.kNPCTalk->kSoloTalk->kVoiceOnlyNameLb->kLabel->text, "Rina");
  Next();
  EXPECT_EQ(Text(), "One, the first.") << "the first tap completes it";
  Next();
  EXPECT_TRUE(box.kPlayerTalk->kSoloTalk->kCharTex->Live());
  EXPECT_TRUE(box.kPlayerTalk->kSoloTalk->kCharTex->texture);
  EXPECT_FALSE(box.kNPCTalk->kSoloTalk->object().Live());
  // A line takes two taps: one completes it, the next moves on. Six taps from the unfinished
  // "Two." therefore leave "Five" just begun, with three finished lines above it and "One" gone
  // from the log. The two taps after that complete "Five" and close the talk.
  for (int taps = 0; taps < 6; ++taps) Next();
  Seconds(0.2f);
  EXPECT_EQ(Logged(), "Two. Three. Four. ");
  Next();
  Next();
  Seconds(3);
  EXPECT_FALSE(manager->IsActiveUI("StoryCommunicationPopup"));
  EXPECT_EQ(ended, 1);
}

TEST_F(TalkTest, ASkippedOneEndsOnce) {
  Begin(R"(["Rina", "One."], ["Veyra", "Two."])");
  Tap(talk.get(), "OnClick_SkipBtn");
  Seconds(3);
  EXPECT_FALSE(manager->IsActiveUI("StoryCommunicationPopup"));
  EXPECT_FALSE(talk->kMainTalk->kRoot->ownSwitch()) << "an empty box would stay while the screen fades";
  EXPECT_TRUE(talk->kCharRoot->children().empty());
  EXPECT_EQ(ended, 1);
}

// In a fight the camera goes to the heroine and comes back.
struct StageTalk : testing::Test {
  explicit StageTalk(bool seen = false) : run(1, seen) {
    // Has to come before StartStage, as the constructor then waits for the talk to open.
    run.skipsStories = false;
    run.StartStage(2);
    run.WaitFor([this] { return run.ScreenIsOpen("StoryCommunicationPopup"); });
    run.Seconds(1);
  }
  static UIStoryCommunicationPopup* Talk() {
    return FManager::Current()->GetActiveUI<UIStoryCommunicationPopup>("StoryCommunicationPopup");
  }
  GameRun run;
};

TEST_F(StageTalk, HandsTheFightBackWhenItEnds) {
  ASSERT_TRUE(Talk());
  const SceneCamera& lens = *run.world()->InGameCamera->MainCamera();
  EXPECT_TRUE(lens.Live());
  EXPECT_EQ(lens.fieldOfView, 30);
  EXPECT_FALSE(run.ScreenIsOpen("GamePlayPanel"));
  // The condition itself does the tapping, once per poll, so the number of lines need not be
  // known. The tap may close the popup, hence the second lookup.
  EXPECT_TRUE(run.WaitFor([] {
    if (Talk()) Hand::Tap(Talk()->object(), "OnClick_NextBtn");
    return !Talk();
  }));
  EXPECT_TRUE(run.WaitFor([this] { return !run.world()->IsPause; }));
  EXPECT_TRUE(run.ScreenIsOpen("GamePlayPanel"));
  EXPECT_NE(lens.fieldOfView, 30);
  EXPECT_FALSE(run.heroine()->LockChangeFace);
}

TEST_F(StageTalk, SheListensAndAnswersWithGestures) {
  const AniEvent& body = *run.heroine()->aniEvent();
  EXPECT_NE(body.IsAniPlaying(eAnimation::Communication_Idle), eAniPlayingState::None);
  for (const ScenarioParam& row : ScenarioMgr::Instance().Scenarios()) {
    eAnimation gesture{};
    // A Value2 that names no eAnimation passes; one that does must exist on the heroine's body.
    EXPECT_TRUE(!FromName(row.Value2, gesture) || body.HasAni(gesture)) << row.Value2;
  }
}

// GALLERY=1 ./tests --gtest_filter=TalkPictures.*
struct TalkPictures : StageTalk {
  // The pointer becomes the bool, so any value counts as set, even 0. This fixture is built before
  // the body can skip, so the stage starts either way.
  TalkPictures() : StageTalk(std::getenv("GALLERY")) {}
};

TEST_F(TalkPictures, TheRadioOfTheSecondStage) {
  if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  for (int line = 0; Talk() && line < 8; ++line) {
    run.Seconds(1.5f);
    if (Talk()) KeepPicture(Screen::Read(), "talk_" + std::to_string(line));
    if (Talk()) Hand::Tap(Talk()->object(), "OnClick_NextBtn");
  }
}

}  // namespace
