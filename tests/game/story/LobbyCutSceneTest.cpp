#include "engine/animation/TimelinePlayer.h"
#include "engine/assets/Packer.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/story/cutscene/Director.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/story/cutscene/UIDirectorCommonPopup.h"
#include "tests/support/ScreenStage.h"

namespace {

// The lobby's cut scenes, each two seconds long.
struct LobbyCutSceneTest : ScreenStage {
  LobbyCutSceneTest() {
    PackageWriter writer;
    const std::string scene = R"({"components": [{"class": "TimelinePlayer", "duration": 2}, {"class": "Director"})";
    for (const char* name : {"buy", "drt_item_gradeup", "drt_gacha_gold"})
      writer.Add(std::string("director/") + name + ".prefab", scene + "]}");
    writer.Add("director/drt_item_outlook_change.prefab",
               R"({"components": [{"class": "TimelinePlayer", "duration": 2, "end": "Hold"}, {"class": "Director"}]})");
    writer.Add("director/drt_gacha_01s.prefab",
               R"({"components": [{"class": "TimelinePlayer", "duration": 2},
                 {"class": "GachaDirector", "loopStartTime": 0.5, "loopEndTime": 1}]})");
    std::string error;
    AssetBundleMgr::Instance().AddAssetBundle("director", AssetPackage::Open("director", writer.Finish(error)));
    popup = Open<UIDirectorCommonPopup>("DirectorCommonPopup");
    popup->SetUIActive(false, false);
    lobby = manager->ShowUI("NoticePopup", false);
  }
  bool LobbyIsSeen() const { return lobby->Own<Panel>()->switchedOn(); }
  std::string Buttons() const {
    std::string seen;
    if (popup->kSkipBtn->Live()) seen += "skip ";
    if (popup->kConfirmBtn->Live()) seen += "confirm ";
    if (popup->kTapToNextBtn->Live()) seen += "tap ";
    return seen;
  }

  UIDirectorCommonPopup* popup;
  FComponent* lobby;
  DirectorUIManager& scenes = DirectorUIManager::Instance();
};

TEST_F(LobbyCutSceneTest, ANewHeroineIsShownUntilThePlayerTaps) {
  auto* row = const_cast<GameTable::Character::Param*>(Tables::Game().FindCharacter(1));
  row->BuyDrt = "";
  int told = 0;
  scenes.PlayCharBuy(1, [&] { ++told; });
  EXPECT_TRUE(LobbyIsSeen()) << "there is nothing to show";

  row->BuyDrt = "buy";
  scenes.PlayCharBuy(1, [&] { ++told; });
  Seconds(0.5f);
  EXPECT_FALSE(LobbyIsSeen());
  EXPECT_EQ(Buttons(), "");
  Seconds(4);
  EXPECT_FALSE(LobbyIsSeen());
  EXPECT_EQ(Buttons(), "tap ");
  EXPECT_EQ(told, 0);
  Tap(popup, "OnClick_TapToNextBtn");
  Seconds(1);
  EXPECT_TRUE(LobbyIsSeen());
  EXPECT_FALSE(popup->object().Live());
  EXPECT_EQ(told, 1);
  row->BuyDrt = "";
}

TEST_F(LobbyCutSceneTest, ANewLookIsConfirmedAtTheEnd) {
  scenes.PlayMaxLevel();
  Seconds(1);
  EXPECT_FALSE(LobbyIsSeen());
  EXPECT_EQ(Buttons(), "");
  Seconds(2);
  EXPECT_EQ(Buttons(), "confirm ");
  Tap(popup, "OnClick_ConfirmBtn");
  Seconds(1);
  EXPECT_TRUE(LobbyIsSeen());
  EXPECT_FALSE(popup->object().Live());
}

TEST_F(LobbyCutSceneTest, AnAwakeningEndsWhenItsResultIsConfirmed) {
  scenes.PlayGemWakeUp(nullptr);
  Seconds(0.5f);
  EXPECT_FALSE(LobbyIsSeen());
  scenes.OnClick_Next();
  Seconds(1);
  EXPECT_TRUE(LobbyIsSeen());
}

TEST_F(LobbyCutSceneTest, AGoldDrawShowsWhatCameOfItAndBringsTheLobbyBack) {
  scenes.PlayGachaGold();
  scenes.OnClick_Next();  // ends nothing here
  Seconds(0.5f);
  EXPECT_FALSE(LobbyIsSeen());
  scenes.SkipGachaGold();
  Seconds(0.5f);
  EXPECT_TRUE(LobbyIsSeen());
}

}  // namespace
