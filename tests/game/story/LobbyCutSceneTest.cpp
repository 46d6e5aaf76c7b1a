#include "engine/animation/TimelinePlayer.h"
#include "engine/assets/Packer.h"
#include "engine/input/Input.h"
#include "game/app/BaseCustomInput.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/story/cutscene/Director.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/story/cutscene/UIDirectorCommonPopup.h"
#include "game/ui/framework/UIValue.h"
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
    std::string rewards;
    for (int i = 0; i < kDrawn; ++i)
      rewards += std::string(i ? ", " : "") + R"({"components": [{"class": "GachaItem"}]})";
    writer.Add("director/drt_gacha_10s.prefab",
               R"({"components": [{"class": "TimelinePlayer", "duration": 2},
                 {"class": "GachaDirector", "loopStartTime": 0.5, "loopEndTime": 1}], "children": [)" +
                   rewards + "]}");
    for (const char* rarity : {"n", "sr", "ur"})
      writer.Add(std::string("director/drt_gacha_open_") + rarity + ".prefab",
                 scene + R"(, {"class": "GachaItemOpen"}]})");
    for (const char* screen : {"GachaConfirmPopup", "GachaResultPopup"})
      writer.Add(std::string("ui/") + screen + ".prefab",
                 R"({"components": [{"class": "Panel"}, {"class": "FComponent"}]})");
    std::string error;
    AssetPackage* package = AssetPackage::Open("director", writer.Finish(error));
    AssetBundleMgr::Instance().AddAssetBundle("director", package);
    for (const char* screen : {"GachaConfirmPopup", "GachaResultPopup"})
      manager->PrefabLoadList.emplace_back(package->Find<ObjectTemplate>(std::string(screen) + ".prefab"));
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

  // Buys ten rewards; their scene begins with the answer.
  void Draw() {
    constexpr int kTenfold = 5;  // of the store
    GameInfo& info = GameInfo::Instance();
    info.LoadTable();
    info.DoInitGame(false);
    info.Send_ReqLogin({});
    info.UserData().SetTutorial(+eTutorialState::TUTORIAL_STATE_EndTutorial, 0);
    info.Send_ReqStorePurchase(kTenfold, true, [this](int result, const PktMsgType*) {
      EXPECT_EQ(result, 0);
      scenes.PlayGacha(3);
    });
    ASSERT_EQ(info.RewardList().size(), kDrawn);
  }
  void TapScreen() {
    const int key = AppMgr::Instance().CustomInput->GetKeyMapping(eKeyKind::Select)->GetPCKey();
    for (const bool down : {true, false}) {
      Input::InjectKey(key, down);
      Seconds(0.04f);
    }
  }
  // Which rewards are opened until then, in order.
  std::vector<int> OpenedUntil(const std::function<bool(std::size_t count)>& so) {
    std::vector<int> opened;
    for (int i = 0; i < 2000 && !so(opened.size()); ++i) {
      Seconds(0.02f);
      const int now = UIValue::Instance().GetValueOr(UIValue::EParamType::GachaRewardIndex, -1);
      if (manager->IsActiveUI("GachaConfirmPopup") && (opened.empty() || opened.back() != now)) opened.push_back(now);
    }
    return opened;
  }

  static constexpr int kDrawn = 10;
  UIDirectorCommonPopup* popup;
  FComponent* lobby;
  DirectorUIManager& scenes = DirectorUIManager::Instance();
};

TEST_F(LobbyCutSceneTest, ANewHeroineIsShownUntilThePlayerTaps) {
  auto* row = const_cast<GameTable::Character::Param*>(Tables::Game().FindCharacter(1));
  row->BuyDrt = "";
  int told = 0;
  EXPECT_FALSE(scenes.PlayCharBuy(1, [&] { ++told; }));
  EXPECT_EQ(std::exchange(told, 0), 1) << "there is nothing to show, and nobody may wait for it";
  EXPECT_TRUE(LobbyIsSeen());

  row->BuyDrt = "buy";
  EXPECT_TRUE(scenes.PlayCharBuy(1, [&] { ++told; }));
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

TEST_F(LobbyCutSceneTest, ADrawWaitsForATapOpensItsRewardsInOrderAndShowsThemAll) {
  Draw();
  Seconds(4);
  EXPECT_FALSE(LobbyIsSeen());
  EXPECT_FALSE(manager->IsActiveUI("GachaConfirmPopup"));
  TapScreen();
  const auto opened = OpenedUntil([this](std::size_t) { return manager->IsActiveUI("GachaResultPopup"); });
  EXPECT_EQ(opened, (std::vector{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}));
  EXPECT_FALSE(manager->IsActiveUI("GachaConfirmPopup"));
  EXPECT_TRUE(LobbyIsSeen());
}

TEST_F(LobbyCutSceneTest, ASkippedDrawShowsAllAtOnce) {
  Draw();
  Seconds(1);
  TapScreen();
  OpenedUntil([](std::size_t count) { return count == 3; });
  scenes.SkipGacha();
  EXPECT_TRUE(manager->IsActiveUI("GachaResultPopup"));
  EXPECT_TRUE(LobbyIsSeen());
  Seconds(3);
  EXPECT_FALSE(manager->IsActiveUI("GachaConfirmPopup")) << "no other reward is opened";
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
