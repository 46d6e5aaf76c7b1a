#include <gtest/gtest.h>

#include <algorithm>

#include "engine/ui/Panel.h"
#include "engine/ui/TemplateMaker.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/data/CardData.h"
#include "game/data/GemData.h"
#include "game/data/RewardData.h"
#include "game/data/WeaponData.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/story/cutscene/GachaDirector.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/UIValue.h"
#include "tests/support/GameRun.h"

namespace {

// The lobby's own scenes, as they come with the game.
struct DrawTest : testing::Test {
  DrawTest() {
    AppMgr::Instance().SceneType = AppMgr::eSceneType::Title;
    AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
    run.WaitFor([this] { return run.ScreenIsOpen("MainPanel"); });
  }
  static DirectorUIManager& Director() { return DirectorUIManager::Instance(); }
  static bool LobbyIsSeen() { return FManager::Current()->GetUI("MainPanel")->Own<Panel>()->switchedOn(); }
  GameRun run;
};

TEST_F(DrawTest, LightsTellWhatComesUntilATapOpensOneAfterTheOther) {
  constexpr int kTenfold = 5;  // of the store
  run.account.Goods(eGOODSTYPE::CASH) = 10'000;
  run.account.info().Send_ReqStorePurchase(kTenfold, true, run.account.Answer());
  ASSERT_EQ(run.account.info().RewardList().size(), 10u);
  Director().PlayGacha(3);
  run.Seconds(6);
  EXPECT_FALSE(LobbyIsSeen());
  EXPECT_FALSE(run.ScreenIsOpen("GachaConfirmPopup")) << "it waits for the player";
  const auto scenes = Scenes::FindAll<GachaDirector>();
  EXPECT_TRUE(std::ranges::any_of(scenes, [](auto* scene) { return scene->listGrade().size() == 10; }));

  run.Press(eKeyKind::Select);
  int opened = 0, last = -1;
  EXPECT_TRUE(run.WaitFor([&] {
    const int now = UIValue::Instance().GetValueOr(UIValue::EParamType::GachaRewardIndex, -1);
    if (run.ScreenIsOpen("GachaConfirmPopup") && std::exchange(last, now) != now) ++opened;
    return run.ScreenIsOpen("GachaResultPopup");
  }));
  EXPECT_EQ(opened, 10);
  EXPECT_TRUE(LobbyIsSeen());
}

TEST_F(DrawTest, WhatAwakensIsSeenUntilThePlayerHasReadWhatChanged) {
  NetLocalSvr& server = run.account.server();
  GameInfo& info = run.account.info();
  const std::pair<std::function<void()>, const char*> things[] = {
      {[&] { Director().PlayCardWakeUp(info.GetCardData(server.AddCard(7))); }, "ResultCardGradeUpPopup"},
      {[&] { Director().PlayGemWakeUp(info.GetGemData(server.AddGem(1))); }, "ResultGemGradeUpPopup"},
      {[&] { Director().PlayWeaponWakeUp(info.GetWeaponData(server.AddWeapon(1002))); }, "ResultWeaponGradeUpPopup"}};
  for (const auto& [awaken, result] : things) {
    ASSERT_TRUE(Director().LoadItemWakeUp());
    awaken();
    run.Seconds(1);
    EXPECT_FALSE(run.ScreenIsOpen(result));
    run.Seconds(9);
    EXPECT_TRUE(run.ScreenIsOpen(result));
    EXPECT_FALSE(LobbyIsSeen());
    EXPECT_EQ(run.Tap(result, "OnClick_ConfirmBtn"), "");
    run.Seconds(0.5f);
    EXPECT_FALSE(run.ScreenIsOpen(result));
    EXPECT_TRUE(LobbyIsSeen());
  }
}

}  // namespace
