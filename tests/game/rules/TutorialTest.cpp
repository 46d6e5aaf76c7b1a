/*
 * Checks where the account's tutorial state places the player and what showing a step writes for
 * the screens. Game state and UIValue are singletons, so the constructor resets both before a
 * test; the tests then set a state, call GameSupport and read the values back.
 */
#include "game/app/Config.h"
#include "game/data/AccountEnums.h"
#include "game/data/CharData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIValue.h"
#include "tests/support/ScreenStage.h"

class TutorialRules : public ScreenStage {
 protected:
  using Key = UIValue::EParamType;
  TutorialRules() {
    info.DoInitGame(true);
    UIValue::Instance().ClearParameter();
  }
  // -1 stands for a missing key, which keeps it apart from a real 0 such as the card slot in state
  // 6.
  static int Value(Key key) { return UIValue::Instance().GetValueOr(key, -1); }
  bool IsOverlayOpen() { return manager->IsActiveUI("TutorialPopup"); }
  GameInfo& info = GameInfo::Instance();
  UserData& user = info.UserData();
};

TEST_F(TutorialRules, TheFirstOneGoesOnInBattlesAndInTheLobby) {
  const std::string expected = "BLLLBLLLBLL-L";  // by state: battle, lobby, none
  for (int state = 0; state < static_cast<int>(expected.size()); ++state) {
    user.SetTutorial(state, 3);
    const char at = GameSupport::IsInGameTutorial() ? 'B' : GameSupport::IsInLobbyTutorial() ? 'L' : '-';
    EXPECT_EQ(at, expected[state]) << state;
    EXPECT_EQ(GameSupport::IsTutorial(), at != '-') << state;
  }
}

TEST_F(TutorialRules, TheLobbyShowsWhatAStepNeeds) {
  GameSupport::TutorialNext();
  auto main = std::make_shared<CharData>();
  main->CUID = user.MainCharUID = 77;
  main->TableID = 4;
  info.CharList().push_back(main);
  // The order matters: values stay from round to round, so state 10, which expects no tab, comes
  // first, and state 6, which sets the card slot, comes last.
  for (auto [state, tab] : {std::pair(10, -1), {2, 3}, {6, 2}}) {
    user.SetTutorial(state, 0);
    GameSupport::ShowTutorial();
    EXPECT_TRUE(IsOverlayOpen());
    EXPECT_EQ(Value(Key::TutorialState), state);
    EXPECT_EQ(Value(Key::TutorialStep), 1);
    EXPECT_EQ(Value(Key::CharInfoTab), tab);
    EXPECT_EQ(Value(Key::CharSelUID), tab < 0 ? -1 : 77);
    EXPECT_EQ(Value(Key::CharEquipCardSlot), state == 6 ? 0 : -1);
  }
}

TEST_F(TutorialRules, AFeatureIsExplainedOnce) {
  EXPECT_TRUE(GameSupport::ShowTutorialFlag(eTutorialFlag::WEAPON));
  EXPECT_TRUE(IsOverlayOpen());
  EXPECT_EQ(Value(Key::TutorialState), 1009);
  user.DoOnTutorialFlag(+eTutorialFlag::WEAPON);
  EXPECT_FALSE(GameSupport::ShowTutorialFlag(eTutorialFlag::WEAPON));
}
