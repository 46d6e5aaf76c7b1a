/*
 * Reviews, web pages, localized pictures, model points, gems and friend suggestions are tried here
 * against a stand-alone configuration and the shared GameInfo. Most tests change the service type
 * or the account first and then ask GameSupport again, so the order of steps inside a test
 * matters. The friend search runs on a different fixture, which records the requests that go out.
 */
#include "engine/assets/Packer.h"
#include "engine/assets/PictureFiles.h"
#include "engine/services/Device.h"
#include "game/app/Config.h"
#include "game/data/CommunityData.h"
#include "game/data/GameConfig.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "tests/game/state/RequestsFixture.h"
#include "tests/support/ScreenStage.h"

class CommunityTest : public ScreenStage {
 protected:
  CommunityTest() {
    service.m_resLoadType = eResLoadType::AssetBundle_Local;
    // The application manager keeps a pointer to this member, so changes a test makes to the
    // service type are seen by the next call.
    AppMgr::Instance().configData = &service;
    manager->GetUI("MessagePopup");
  }
  Config service;
  GameInfo& info = GameInfo::Instance();
};

TEST_F(CommunityTest, PlayersAreAskedForAReviewOnce) {
  service.m_ServiceType = Config::eServiceType::Steam;
  service.m_SteamAppID = 7;
  service.m_ApplicationID = "game.test";
  // The popup needs some frames to appear, so half a second passes before it is looked for.
  // Existing but no longer live counts as not asked.
  const auto asked = [this] {
    GameSupport::ShowReviewPopup();
    Seconds(0.5f);
    UIMessagePopup* popup = MessagePopup::GetMessagePopup();
    return popup && popup->object().Live();
  };
  info.DoInitGame(true);
  // One level below the opening rank must stay silent, and the increment further down reaches it
  // exactly.
  info.UserData().Level = Tables::Config().ReviewOpenRank - 1;
  EXPECT_FALSE(asked());
  info.UserData().Level++;
  ASSERT_TRUE(asked());
  Tap(MessagePopup::GetMessagePopup(), "OnClickYes");
  Seconds(0.5f);
  // Both addresses are expected in this order from a single tap, the market page first and then
  // the Steam one.
  EXPECT_EQ(Device::Current().openedAddresses,
            (std::vector<std::string>{"market://details?id=game.test", "steam://store/7"}));
  EXPECT_FALSE(asked());
}

TEST_F(CommunityTest, PagesAndPicturesFollowTheLanguageOutsideJapan) {
  GameConfig config;
  // The position in this list stands for the language, and the third entry is the one expected
  // below.
  config.WebLanguageAddrList = {"ko", "ja", "en"};
  Tables::SetConfig(config);
  PackageWriter writer;
  writer.Add("Banner/one.png", ToPng(Picture(1, 1)));
  writer.Add("Banner/one-ENG.png", ToPng(Picture(1, 1)));
  std::string error;
  AssetBundleMgr::Instance().AddAssetBundle("banner", AssetPackage::Open("banner", writer.Finish(error)));
  auto* view = NewObject("View", root)->Attach<TextureView>();
  // The view keeps its texture between calls, so each call has to replace what the last one
  // showed.
  const auto shown = [view](bool localized) {
    GameSupport::LoadLocalizeTexture(view, "banner", "Banner/one.png", localized);
    return view->texture ? view->texture->name : "nothing";
  };
  EXPECT_EQ(GameSupport::GetServiceTypeWebAddr("http://news/"), "http://news/");
  EXPECT_EQ(shown(true), "one.png");
  service.m_ServiceType = Config::eServiceType::Global;
  EXPECT_EQ(GameSupport::GetServiceTypeWebAddr("http://news/"), "http://news/en");
  EXPECT_EQ(shown(true), "one-ENG.png");
  EXPECT_EQ(shown(false), "one.png");
}

TEST_F(CommunityTest, PointsOfModelsAndGemsForAWeaponAreFound) {
  SceneObject* model = NewObject("Model", root);
  // A point with the right name sits under a switched-off parent and comes first, so the search
  // has to pass over it and go on to the live arm.
  NewObject("sub_weapon_R_2", NewObject("Off", model))->parent()->SwitchOn(false);
  SceneObject* hand = NewObject("sub_weapon_R_2", NewObject("Arm", model));
  EXPECT_EQ(GameSupport::GetSubWeaponBoneOrNull(*model, false, 2), hand);
  EXPECT_EQ(GameSupport::GetSubWeaponBoneOrNull(*model, true, 2), nullptr);

  for (int gem : {1, 2, 3}) info.GemList().push_back(std::make_shared<GemData>(gem, 0));
  for (int weapon : {7, 8}) {
    info.WeaponList().push_back(std::make_shared<WeaponData>(weapon, 0));
    // Weapon 7 takes gem 1 and weapon 8 takes gem 2, while gem 3 stays free. For weapon 7 its own
    // gem and the free one count, which makes 2.
    info.WeaponList().back()->SlotGemUID[1] = weapon - 6;
  }
  EXPECT_EQ(GameSupport::IsWeaponEquipGemCount(7), 2);
}

// ---- Suggestions of friends

using FriendSearch = RequestsFixture;

TEST_F(FriendSearch, AsksAgainOnlyAfterAPause) {
  const DateTime start = DateTime::Of(2024, 5, 1, 12);
  // The pause ends at exactly three seconds: second 2 sends nothing, second 3 sends the same
  // request again.
  for (auto [second, request] : {std::pair(0, "ReqFriendSuggestList {sugUids_:{uids_:[8001]}}"),
                                 {2, ""},
                                 {3, "ReqFriendSuggestList {sugUids_:{uids_:[8001]}}"}}) {
    SetClock(start.AddSeconds(second), {});
    sent.clear();
    GameSupport::ShowFriendPopupWithSerachFriendList("8001", false);
    EXPECT_EQ(sent, request) << second;
    if (!sent.empty()) {
      // The answer arrives before the clock moves on, so the silence at second 2 can't come from a
      // request still waiting.
      EXPECT_TRUE(account.RecvAckFriendSuggestList({}));
    }
  }
}
