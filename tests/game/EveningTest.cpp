/*
 * Plays whole sessions through the lobby's buttons: fights, rewards, lessons, mail, a second
 * session on the same folder, the daily and timed stages; it also checks how points refill as the
 * clock moves. Evening drives a TitleClient from the title on, while the tests built on GameRun
 * borrow its static helpers. Those helpers are made to be polled: each tries its taps and tells
 * whether it got there. Why the last tap was refused stays in the shared hindrance, which the
 * failure messages print.
 */
#include <cstdlib>
#include <fstream>

#include "engine/scene/Scenes.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UIStoryPanel.h"
#include "tests/game/ui/title/TitleClient.h"
#include "tests/support/GameRun.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// One evening with the game, from the title on, by taps alone; only the fights are won by force.
class Evening {
 public:
  explicit Evening(const std::string& folder) : run_(folder) {}

  void StartAsNewPlayer() {
    run_.AcceptTerms();
    Start();
    Tap("FirstCharSelectPopup", "OnClick_CharSeleteBtn", 1);
    Tap("FirstCharSelectPopup", "OnClick_OKBtn");
    Tap("MessagePopup", "OnClickYes");
  }
  void Start() {
    ASSERT_TRUE(run_.Waits());
    run_.Enter();
  }
  bool Until(const std::function<bool()>& so) { return run_.Until(so); }
  static bool IsOpen(const char* screen) { return FManager::Current() && FManager::Current()->IsActiveUI(screen); }

  // Once the screen stands and offers that button.
  void Tap(const char* screen, const char* operation, int argument = 0) {
    // The message is put together only when the wait has failed, so hindrance then holds the
    // reason of the last try.
    ASSERT_TRUE(Until([=] { return TapSoon(screen, operation, argument); })) << screen << ": " << hindrance;
  }
  // Behind the greeting of the day.
  static bool TapSoon(const char* screen, const char* operation, int argument = 0) {
    // Tried on each pass, as the greeting may or may not be there. It has to come first: both taps
    // write hindrance, and the one that was asked for must write last.
    TapNow("DailyLoginBonusPopup", "OnClick_BGBtn");
    return TapNow(screen, operation, argument);
  }
  static bool TapNow(const char* screen, const char* operation, int argument = 0) {
    FComponent* open = FManager::Current() ? FManager::Current()->GetActiveUI(screen) : nullptr;
    const bool stands = open && !open->IsPlayAnimtion() && !open->bClose();
    // Hand::Tap gives back an empty text when the tap was taken, else what stood in its way.
    hindrance = stands ? Hand::Tap(open->object(), operation, argument) : "it isn't open";
    return hindrance.empty();
  }
  void TapStage(int place) {
    ASSERT_TRUE(Until([] { return IsOpen("StoryPanel") && !IsOpen("BattleResultPopup"); }));
    const auto& stages = FManager::Current()->GetUI<UIStoryPanel>("StoryPanel")->kStoryUnitList;
    ASSERT_TRUE(Until([&] { return Hand::Tap(stages[place]->Own<PushButton>()).empty(); }));
  }

  static inline std::string hindrance;  // of the last tap

  // From the first step to that screen of the lobby.
  void WinAndReturn(const char* to = "StoryPanel") {
    // Three waits in a fixed order: the battle area goes live while stories are skipped, FightOn
    // wins, and LeavesResult taps through the rewards until the wanted screen stands. After the
    // very first fight that screen is TutorialPopup, since the lessons come before the stages.
    ASSERT_TRUE(Until([] {
      GameRun::SkipStory();
      return GameRun::areas() && GameRun::areas()->object().Live();
    }));
    ASSERT_TRUE(Until([] {
      TapNow("GamePlayHelpPopup", "OnClick_BGBtn");
      return GameRun::FightOn();
    }));
    ASSERT_TRUE(Until([to] { return LeavesResult(to); }));
  }
  // The lessons behind the first victory put a supporter at her side, who learns something, too.
  void LearnAndGoToStory() {
    // The caller must arrive with the popup open, as WinAndReturn("TutorialPopup") leaves it;
    // otherwise this wait would be over at once. A lesson takes either the one tap or the other,
    // so the second is tried when the first is refused.
    ASSERT_TRUE(Until([] {
      if (!TapNow("TutorialPopup", "OnClickMaskBtn")) TapNow("TutorialPopup", "OnClickBG");
      return !IsOpen("TutorialPopup");
    }));
    const auto supporter = GameInfo::Instance().GetCardData(GameInfo::Instance().GetMainChar()->EquipCard[0]);
    // Ends the method before Level is read if the slot gave no card.
    ASSERT_TRUE(supporter);
    EXPECT_GT(supporter->Level, 1);
    Tap("MailBoxPopup", "OnClick_closeBtn");
    GoToStory();
  }
  void GoToStory() {
    Tap("MainPanel", "OnClick_StoryBtn");
    Tap("StoryMainPanel", "OnClick_MainStoryBtn");
    ASSERT_TRUE(Until([] { return IsOpen("StoryPanel"); }));
  }
  // Through all that tells what was won; true once the stages are seen again.
  static bool LeavesResult(const char* stages = "StoryPanel") {
    GameRun::SkipStory();
    // The popup is tried first and the panel only when the popup took no tap, so one pass never
    // presses both. None of these screens has to appear; a refused tap just leaves the work to the
    // next pass.
    if (!TapNow("GameRewardPopup", "OnClick_ConfirmBtn")) TapNow("GameResultPanel", "OnClick_Exit");
    if (!TapNow("UserRankUpPopup", "OnClick_NextBtn"))
      TapNow("BattleResultPopup", "OnClick_Confirm");  // the first tap only hurries it on
    // The stages can count as open while the result popup is still there, so both are asked.
    return IsOpen(stages) && !IsOpen("BattleResultPopup");
  }

 private:
  TitleClient run_;
};

// The mark on the lobby's mail button.
bool MailWaits() {
  const auto& marks = NotificationManager::Instance().kNoticeSprList;
  return marks[+NotificationManager::eTYPE::MAIL]->Live();
}

// What waits there is taken, and the mark is gone.
void ReadTheMail(Evening& evening) {
  // Mail has to be waiting or on its way: without the mark this wait fails and nothing is tapped.
  ASSERT_TRUE(evening.Until(MailWaits));
  evening.Tap("MainPanel", "OnClick_MailBox");
  evening.Tap("MailBoxPopup", "OnClick_AllConfirmBtn");
  evening.Tap("RewardListPopup", "OnClick_CloseBtn");
  evening.Tap("MailBoxPopup", "OnClick_closeBtn");
  EXPECT_TRUE(evening.Until([] { return !MailWaits() && !Evening::IsOpen("MailBoxPopup"); }));
}

std::int64_t Goods(eGOODSTYPE type) {
  return GameInfo::Instance().UserData().Goods[+type];
}

TEST(EveningTest, FromFightToFightWithANightBetween) {
  TemporaryFolder folder;
  // Written by fight and once more at the end of the first session; the second session must begin
  // with the same sum.
  std::int64_t gold = 0;
  const auto fight = [&](Evening& evening, int place) {
    // Read before the stage is entered, because the start takes the price of the ticket.
    const std::int64_t points = Goods(eGOODSTYPE::AP);
    evening.TapStage(place);
    evening.Tap("StageDetailPopup", "OnClick_StartBtn");
    ASSERT_TRUE(evening.Until([] { return Goods(eGOODSTYPE::AP) > 0 && !Evening::IsOpen("StageDetailPopup"); }));
    // Places count from zero and stages from one: place 1 is stage 2, so the points must fall by
    // exactly that stage's Ticket.
    EXPECT_EQ(Goods(eGOODSTYPE::AP), points - Tables::Game().FindStage(place + 1)->Ticket);
    gold = Goods(eGOODSTYPE::GOLD);
    evening.WinAndReturn();
    EXPECT_GT(Goods(eGOODSTYPE::GOLD), gold);
    EXPECT_TRUE(IsStageCleared(place + 1));
  };
  const auto isOpen = [](std::size_t place) {
    return FManager::Current()->GetUI<UIStoryPanel>("StoryPanel")->kStoryUnitList[place]->IsActive();
  };
  {
    // The block ends this client before the second one is made on the same folder, so the two
    // never use it at once.
    Evening first(folder.path);
    first.StartAsNewPlayer();
    first.WinAndReturn("TutorialPopup");
    first.LearnAndGoToStory();
    // With stage 1 won, place 1 (stage 2) is open and place 2 is not. Each further victory moves
    // this border by one.
    EXPECT_TRUE(isOpen(1) && !isOpen(2));
    fight(first, 1);
    EXPECT_TRUE(isOpen(2) && !isOpen(3));
    gold = Goods(eGOODSTYPE::GOLD);
  }
  Evening second(folder.path);
  second.Start();
  EXPECT_EQ(Goods(eGOODSTYPE::GOLD), gold);
  ReadTheMail(second);
  second.GoToStory();
  fight(second, 2);
  EXPECT_TRUE(isOpen(3) && !isOpen(4));

  // The back key leads out, one step each time.
  const auto back = [&](auto arrived) {
    FManager::Current()->OnEscape();
    EXPECT_TRUE(second.Until(arrived));
  };
  second.Until([] { return !Evening::IsOpen("NoticePopup"); });  // what the stage has opened
  back([] { return Evening::IsOpen("StoryMainPanel"); });
  // A screen counts as open while it is still moving in, so its animation is waited out before the
  // next key.
  second.Until([] { return !FManager::Current()->GetActiveUI("StoryMainPanel")->IsPlayAnimtion(); });
  back([] { return Evening::IsOpen("MainPanel"); });
  second.Until([] { return !FManager::Current()->GetActiveUI("MainPanel")->IsPlayAnimtion(); });
  ReadTheMail(second);           // the reward of another level
  // Here the key is pressed anew on each pass, unlike in back, because something else may close
  // before the question appears.
  EXPECT_TRUE(second.Until([] {  // the board of news closes first; then she is asked whether to quit
    FManager::Current()->OnEscape();
    return Evening::IsOpen("MessagePopup");
  }));
}

std::size_t Objects() {
  std::size_t count = 0;
  // Both callbacks return true each time so that the visit goes on: ++count > 0 counts and says
  // yes in one expression, and the comma drops the result of VisitBranch.
  Scenes::VisitRoots(
      [&](SceneObject& root) { return root.VisitBranch([&](SceneObject&) { return ++count > 0; }), true; });
  return count;
}
long Megabytes() {
  long all = 0, used = 0;
  std::ifstream("/proc/self/statm") >> all >> used;
  // The second number in statm is the resident memory in pages. With pages of 4 KB, 25600 of them
  // make 100 MB. If the file can't be read, used stays 0.
  return used * 4 / 1024;
}

// ROUNDS=30 measures longer, and tells the memory.
TEST(EveningTest, FightsAndLobbiesLeaveNothingBehind) {
  const char* wanted = std::getenv("ROUNDS");
  // Without ROUNDS the rounds 0, 1 and 2 are played. A text that holds no number becomes 0, which
  // leaves the reference round alone.
  const int rounds = wanted ? std::atoi(wanted) : 2;
  GameRun run;
  std::size_t objects = 0;
  for (int round = 0; round <= rounds; ++round) {
    run.StartStage(1);
    run.KillAllEnemies();
    ASSERT_TRUE(run.WaitFor([] { return Evening::LeavesResult(); })) << round;
    run.Seconds(8);                                 // notices go by themselves
    FManager::Current()->GetUI("UserRankUpPopup");  // it is there whether she has risen or not
    // Round 0 is the measure, since it already contains the screens that are made on first use.
    // Later rounds may exceed it by five objects, however many rounds there are, so a steady leak
    // shows when there are more.
    if (round == 0) objects = Objects();
    EXPECT_LE(Objects(), objects + 5) << round;  // a notice more or less
    if (wanted) std::printf("round %d: %zu objects, %ld MB\n", round, Objects(), Megabytes());
  }
}

TEST(EveningTest, DailyStagesAndThoseAgainstTheClockAreFoughtFromTheirScreens) {
  GameRun run;
  AppMgr::Instance().configData->_Tutorial = false;
  run.StartStage(1);
  run.KillAllEnemies();
  ASSERT_TRUE(run.WaitFor([] { return Evening::LeavesResult(); }));
  GameInfo& info = run.account.info();
  info.UserData().MainCharUID = info.CharList().front()->CUID;
  const auto tap = [&run](const char* screen, const char* operation, int argument = 0) {
    ASSERT_TRUE(run.WaitFor([=] { return Evening::TapSoon(screen, operation, argument); }))
        << screen << ": " << Evening::hindrance;
  };
  const auto fight = [&](const char* panel) {
    tap("StageDetailPopup", "OnClick_StartBtn");
    ASSERT_TRUE(run.WaitFor([] { return GameRun::areas() && GameRun::areas()->object().Live(); }));
    run.KillAllEnemies();
    // Waits for the panel from which the stage was entered, not for the story's list.
    ASSERT_TRUE(run.WaitFor([panel] { return Evening::LeavesResult(panel); })) << panel;
  };
  const auto choose = [&run](const char* operation) {  // as the buttons do, once they are open
    // Goes straight to the story menu without the main panel, and then calls the operation on the
    // component itself, so no button has to be ready.
    LobbyUIManager::Instance()->SetPanelType(LobbyUIManager::ePANELTYPE::STORYMAIN);
    ASSERT_TRUE(run.WaitFor([] { return Evening::IsOpen("StoryMainPanel"); }));
    FManager::Current()->GetUI("StoryMainPanel")->Call(operation);
  };
  choose("OnClick_DairyBtn");
  tap("DailyPanel", "OnClick_Slot");
  fight("DailyPanel");
  EXPECT_TRUE(IsStageCleared(60011));
  choose("OnClick_TimeAttackBtn");
  tap("TimeAttackPanel", "OnClick_EnterBtn");
  fight("TimeAttackPanel");
  EXPECT_TRUE(info.GetTimeAttackClearData(80001));
}

TEST(EveningTest, PointsComeBackWithTime) {
  OfflineAccount run;
  const DateTime start = DateTime::Of(2026, 12, 23, 12);
  SetClock(start, {});
  // Twelve frames of 0.1 seconds make 1.2, just over the second after which the points are counted
  // again.
  for (int i = 0; i < 12; ++i) run.engine.Frame(0.1f);
  const std::int64_t most = Goods(eGOODSTYPE::AP);
  run.Goods(eGOODSTYPE::AP) -= 6;
  const auto after = [&](int seconds) {
    // The offset counts from start, not from the call before, so the calls below must go forward
    // in time.
    SetClock(start.AddSeconds(seconds), {});
    for (int i = 0; i < 12; ++i) run.engine.Frame(0.1f);
    return Goods(eGOODSTYPE::AP) - most;
  };
  const int wait = Tables::Config().APUpdateTimeSec;
  // Five seconds on either side of the border: shortly before one wait nothing has come back,
  // shortly after it one point has. Three waits bring three, so -6 becomes -3. Ninety would bring
  // far more than the six that are missing, but the sum stops where it began.
  EXPECT_EQ(after(wait - 5), -6);
  EXPECT_EQ(after(wait + 5), -5);
  EXPECT_EQ(after(3 * wait + 5), -3);
  EXPECT_EQ(after(90 * wait), 0);
}

}  // namespace
