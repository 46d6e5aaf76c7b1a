/*
 * Plays from the title through the first fight to the lobby, then enters another stage from the
 * story list and checks that winning it brings gold. Each step works by polling: Until runs the
 * client until a condition holds, and Tap repeats TapNow until a button has taken the tap.
 * Conditions therefore act as well as ask.
 */
#include "game/battle/world/BattleAreaManager.h"
#include "game/data/StageClearData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/UIStoryPanel.h"
#include "tests/game/ui/title/TitleClient.h"
#include "tests/support/GameRun.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// One evening with the game, from the title on, by taps alone; only the fights are won by force.
class Evening {
 public:
  explicit Evening(const std::string& folder) : run_(folder) {}

  void StartAsNewPlayer() {
    run_.AcceptTerms();
    Tap("MessagePopup", "OnClickYes");  // what has to be downloaded
    Start();
    Tap("FirstCharSelectPopup", "OnClick_CharSeleteBtn", 1);
    Tap("FirstCharSelectPopup", "OnClick_OKBtn");
    Tap("MessagePopup", "OnClickYes");
  }
  void Start() {
    ASSERT_TRUE(run_.Waits());
    run_.Enter();
  }
  // A condition such as TapNow presses a button when it succeeds, so asking it again could press
  // twice; done cuts off the later calls.
  bool Until(const std::function<bool()>& so) {  // not asked again once it is
    bool done = false;
    run_.Until([&] { return done = done || so(); });
    return done;
  }
  static bool IsOpen(const char* screen) { return FManager::Current() && FManager::Current()->IsActiveUI(screen); }

  // Once the screen stands and offers that button.
  void Tap(const char* screen, const char* operation, int argument = 0) {
    ASSERT_TRUE(Until([=] { return TapNow(screen, operation, argument); })) << screen << " " << operation;
  }
  static bool TapNow(const char* screen, const char* operation, int argument = 0) {
    FComponent* open = FManager::Current() ? FManager::Current()->GetActiveUI(screen) : nullptr;
    // A screen that is still moving or already closing takes no tap. False means that nothing was
    // pressed, so the caller may try again.
    const bool stands = open && !open->IsPlayAnimtion() && !open->bClose();
    PushButton* button = stands ? ButtonFor(open->object(), operation, argument) : nullptr;
    if (!button || !button->Live()) return false;
    button->Tap();
    return true;
  }
  // The place counts from zero, so 1 is the second entry of the list.
  void TapStage(int place) {
    ASSERT_TRUE(Until([] { return IsOpen("StoryPanel") && !IsOpen("BattleResultPopup"); }));
    const auto& stages = FManager::Current()->GetUI<UIStoryPanel>("StoryPanel")->kStoryUnitList;
    stages[static_cast<std::size_t>(place)]->Own<PushButton>()->Tap();
  }

  // From the first step to the lobby.
  void WinAndReturn() {
    // areas() can be null before the fight's scene stands, so it is tested before it is followed.
    ASSERT_TRUE(Until([] { return GameRun::areas() && GameRun::areas()->object().Live(); }));
    ASSERT_TRUE(Until([] {
      if (FComponent* help = FManager::Current()->GetActiveUI("GamePlayHelpPopup")) help->OnClickClose();
      return GameRun::FightOn();
    }));
    ASSERT_TRUE(Until([] {
      TapNow("GameResultPanel", "OnClick_Exit");
      TapNow("BattleResultPopup", "OnClick_Confirm");  // the first tap only hurries it on
      return IsOpen("StoryPanel") && !IsOpen("BattleResultPopup");
    }));
  }

 private:
  TitleClient run_;
};

std::int64_t Goods(eGOODSTYPE type) {
  return GameInfo::Instance().UserData().Goods[+type];
}

TEST(CircleTest, FromFightToFight) {
  TemporaryFolder folder;
  Evening evening(folder.path);
  evening.StartAsNewPlayer();
  evening.WinAndReturn();
  evening.TapStage(1);
  evening.Tap("StageDetailPopup", "OnClick_StartBtn");
  // Read between the start and the win, so that the comparison measures what the fight brings.
  const std::int64_t gold = Goods(eGOODSTYPE::GOLD);
  evening.WinAndReturn();
  EXPECT_GT(Goods(eGOODSTYPE::GOLD), gold);
}

}  // namespace
