/*
 * Plays the lobby end to end as a user would and checks screens, account and scene afterwards. The
 * fixture starts an offline account, enters the lobby from the title and offers helpers that press
 * buttons by name, step the engine and read what is shown. Tests often write the account directly
 * through the run member, then tap or renew a screen, since screens show such changes only when
 * they are renewed. Time passes only while frames are stepped, so a wait stands between an action
 * and the check of its result. Two tests at the end do without the fixture, because one needs its
 * own save folder and the other a bare engine.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>

#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/render/Window.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Hand.h"
#include "engine/ui/TemplateMaker.h"
#include "engine/ui/TextLabel.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/ui/character/CharViewer.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/character/UICharSkillSeletePopup.h"
#include "game/ui/character/UISkillLevelUpListSlot.h"
#include "game/ui/character/UISkillListSlot.h"
#include "game/ui/character/UISkillSeleteListSlot.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/UIMessageToastPopup.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UIMainPanel.h"
#include "game/ui/lobby/UITopPanel.h"
#include "game/ui/store/gacha/UIGachaPanel.h"
#include "game/ui/title/UILanguageSeletePopup.h"
#include "tests/support/GameRun.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

// The lobby as the player finds it, with everything that the game brings.
class LobbyTest : public testing::Test {
 protected:
  // The order counts: packages are opened and the account is prepared before the lobby is entered,
  // because entering reacts to both. The tutorial is switched off, at least one character is
  // ensured, and the login date is set to now. Otherwise popups of a first visit could cover the
  // buttons that the tests tap.
  LobbyTest() {
    OpenPackages({"room", "unit", "item", "icon", "sound"});
    AppMgr::Instance().configData->_Tutorial = false;
    if (run.info().CharList().empty()) run.info().Send_ReqAddCharacter(1, run.Answer());
    run.info().UserData().LoginBonusRecentDate = GameSupport::GetCurrentServerTime();  // today's was seen
    Enter(AppMgr::eSceneType::Title);
  }

  // The scene type is set to the place she comes from before the load, because the lobby starts
  // differently for it: Title can bring the login bonus or the question about a saved stage,
  // Training opens the character panel. The five seconds let it all settle.
  void Enter(AppMgr::eSceneType from) {
    AppMgr::Instance().SceneType = from;
    AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
    Seconds(5);
  }
  // Runs whole frames of 0.05 s, so 0.1 gives two frames and anything smaller but positive still
  // gives one. Game time moves in these steps, however long the machine takes for them.
  void Seconds(float seconds) {
    for (; seconds > 0; seconds -= 0.05f) run.engine.Frame(0.05f);
  }
  static LobbyUIManager& Screens() { return *LobbyUIManager::Instance(); }
  // The screen must be active already. An empty answer from Hand::Tap means that the tap went
  // through; any other text is the reason and is printed by the failed check. The assertions leave
  // only this helper, not the calling test, which goes on after a failure. The wait afterwards
  // gives popups time to open or close.
  void Tap(const char* screen, const char* operation, int argument = 0) {
    FComponent* open = Screens().GetActiveUI(screen);
    ASSERT_TRUE(open) << screen;
    ASSERT_EQ(Hand::Tap(open->object(), operation, argument), "");
    Seconds(0.6f);
  }
  void Back() {
    Screens().OnEscape();
    Seconds(0.6f);
  }
  // Keyed by the label's path in the scene, so two snapshots of one screen can be compared as a
  // whole. Labels that share a path overwrite one another, and the last one visited counts. The
  // screen must be active, as the pointer isn't checked.
  static std::map<std::string, std::string> TextsOf(const char* screen) {
    std::map<std::string, std::string> all;
    for (const TextLabel* label : Screens().GetActiveUI(screen)->object().BelowAll<TextLabel>())
      all[label->object().Path()] = label->text;
    return all;
  }
  // Counts the objects below all roots. Both callbacks always return true so that the visit isn't
  // cut short; the comparison with zero is there just to count and answer in one expression.
  static std::size_t Objects() {
    std::size_t count = 0;
    Scenes::VisitRoots([&](SceneObject& root) {
      root.VisitBranch([&](SceneObject&) { return ++count > 0; });
      return true;
    });
    return count;
  }

  // Built before the constructor's body, which already uses it. The test framework makes a new
  // fixture for each test, so no account is carried from one to the next.
  OfflineAccount run;
};

TEST_F(LobbyTest, ThePlayerSeesHerHeroineHerNameAndHerGoods) {
  const Lobby& lobby = Lobby::Instance();
  ASSERT_TRUE(lobby.kLobbyBG && lobby.LobbyPlayer);
  EXPECT_TRUE(lobby.LobbyPlayer->object().Live());
  // Compared by distance with a small tolerance, since the camera's position is computed and
  // needn't match to the last bit.
  EXPECT_LT(Distance(lobby.lobbyCamera->object().World().position, lobby.kMainLobbyCamera->World().position), 0.01f);
  auto* bar = Screens().GetActiveUI<UITopPanel>("TopPanel");
  ASSERT_TRUE(bar);
  EXPECT_EQ(bar->kNameLabel->text, run.info().UserData().NickName);
  EXPECT_TRUE(bar->kIconTex->texture) << run.info().UserData().UserMarkID;

  // Goods gives a reference into the account, so this changes the balance behind the screen's
  // back. The label follows only after the Renewal, and then with a thousands separator.
  run.Goods(eGOODSTYPE::GOLD) = 12345;
  Screens().Renewal("TopPanel");
  EXPECT_EQ(bar->kGoldGoodsUnit->kTextLabel->text, "12,345");
}

// Opens each popup alone in a 720 by 1280 window and reads the scale of its root object. A value
// near 1 means that the screen was laid out for the narrow width instead of being scaled down to
// fit. Each is hidden again before the next opens.
TEST_F(LobbyTest, TheScreensOpenedMostAreNotShrunkInAnUprightWindow) {
  Window::Current().PlayerResized({720, 1280});
  for (const char* name : {"StageDetailPopup", "WeaponInfoPopup", "CardInfoPopup", "WeeklyMissionPopup",
                           "BattleResultPopup", "BookMainPopup", "BookItemListPopup", "BookCharListPopup",
                           "GameResultPanel", "GamePlayHelpPopup", "GameStoryPausePopup", "LawPopup", "EventModePopup",
                           "EventRulePopup", "SpecialModePopup", "ItemPackageInfoPopup"}) {
    const FComponent* screen = Screens().ShowUI(name, false);
    ASSERT_TRUE(screen) << name;
    Seconds(0.1f);
    EXPECT_GT(screen->object().local().scale.x, 0.98f) << name;
    Screens().HideUI(name, false);
  }
}

TEST_F(LobbyTest, WhoSeesHerOverTheWholeScreenFindsTheWayBackInAnUprightWindowToo) {
  Window::Current().PlayerResized({720, 1280});
  Seconds(0.1f);
  CharViewer::CreateCharPopup({+eREWARDTYPE::COSTUME, 1002, 1});
  Seconds(1);
  Tap("CharViewerPopup", "OnClick_BackBtn");
  EXPECT_FALSE(Screens().IsActiveUI("CharViewerPopup"));
}

// Each Back must undo just one layer: the popup, then what the notice button left, then the hidden
// interface. Only when nothing is left to undo may the question about quitting appear, so its
// absence is checked on the way.
TEST_F(LobbyTest, TapsOpenScreensAndTheBackKeyLeadsOut) {
  Tap("TopPanel", "OnClick_OptionBtn");
  EXPECT_TRUE(Screens().IsActiveUI("MenuPopup"));
  EXPECT_TRUE(Lobby::Instance().LobbyPlayer->object().Live());  // she stays in view
  Back();
  EXPECT_FALSE(Screens().IsActiveUI("MenuPopup"));

  auto* panel = Screens().GetActiveUI<UIMainPanel>("MainPanel");
  Tap("MainPanel", "OnClick_MenuBtn");
  EXPECT_TRUE(panel->kFacility->Live());
  Tap("MainPanel", "OnClick_NoticeBtn");  // comes in when the menu is out
  Seconds(1);
  EXPECT_FALSE(panel->kFacility->Live());
  Back();
  EXPECT_FALSE(Screens().IsActiveUI("MessagePopup"));
  Tap("MainPanel", "OnClick_UiHideBtn");
  Seconds(1);
  EXPECT_TRUE(panel->UIHide());
  // The first Back brings the hidden interface back and must not ask anything yet; the one after
  // it finds the bare panel and asks.
  Back();
  EXPECT_FALSE(panel->UIHide() || Screens().IsActiveUI("MessagePopup"));
  Back();
  EXPECT_TRUE(Screens().IsActiveUI("MessagePopup"));  // whether to quit
}

TEST_F(LobbyTest, TheStoryButtonNamesTheNextStage) {
  // Renews the panel before reading, because the clear data is added straight to the account and
  // the label wouldn't know of it.
  const auto ahead = [] {
    Screens().Renewal("MainPanel");
    return Screens().GetActiveUI<UIMainPanel>("MainPanel")->kStoryAheadLb->text;
  };
  EXPECT_EQ(ahead(), "1-1  " + Text(Tables::Game().FindStage(1)->Name));
  // Both the ID and the table row are filled in by hand, as nothing here resolves one from the
  // other. With stage 1 cleared the button must move on from 1-1 to 1-2.
  auto cleared = std::make_shared<StageClearData>();
  cleared->TableID = 1;
  cleared->TableData = Tables::Game().FindStage(1);
  run.info().StageClearList().push_back(cleared);
  EXPECT_EQ(ahead(), "1-2  " + Text(Tables::Game().FindStage(2)->Name));
}

TEST_F(LobbyTest, WhatOnlyAServerOffersIsHiddenOrSaysSo) {
  auto* panel = Screens().GetActiveUI<UIMainPanel>("MainPanel");
  for (const PushButton* button : {panel->kPassBtn.get(), panel->kInfluenceBtn.get()}) EXPECT_FALSE(button->Live());
  EXPECT_FALSE(panel->kBackgruondChangeOff->Live());
  // False when no toast is open, so a missing message and a wrong one both fail the check.
  const auto says = [](int text) {
    auto* toast = Screens().GetActiveUI<UIMessageToastPopup>("MessageToastPopup");
    return toast && toast->kTextLabel->text == Text(text);
  };
  constexpr int kNeedsServer = 3240;
  Tap("MainPanel", "OnClick_Friend");
  EXPECT_TRUE(says(kNeedsServer));
  Seconds(5);
  Tap("MainPanel", "OnClick_MenuBtn");
  EXPECT_TRUE(panel->kFacility->Child("Root5")->Live());
  EXPECT_FALSE(panel->kFacility->Child("Root4")->Live()) << "no supporters' missions";
}

// The balance is chosen so that the last draw fails: 200 less 30 for one draw is 170, less 150 for
// ten on sale is 20, and 20 doesn't pay for another single draw at 30.
TEST_F(LobbyTest, APlayerSummonsOnceAndTenTimesForWhatIsShownAndNotWithoutIt) {
  // A reference, not a copy: the checks further down read the balance that the draws have left.
  std::int64_t& crystals = run.Goods(eGOODSTYPE::CASH);
  crystals = 200;
  // The panel picks its tab from this value when it opens, so it has to be set before the tap.
  UIValue::Instance().SetValue(UIValue::EParamType::GachaTab, std::string("CASH"));
  Tap("MainPanel", "OnClick_GachaBtn");
  Seconds(1);
  // Goes the whole way of a summons: draw button, confirmation, results, back. The results can be
  // interrupted by a greeting for a new heroine, which is tapped through until it closes. Back
  // works only once the result screen shows its back button, so the loop waits for that.
  const auto draw = [this](const char* button) {
    Tap("GachaPanel", button);
    Tap("BuyPopup", "OnClick_BuyBtn");
    Seconds(1);
    ASSERT_TRUE(Screens().IsActiveUI("GachaResultPopup"));
    // Both loops are bounded, here by 10 rounds and below by 40 taps, so a screen that never
    // finishes fails the test instead of hanging it.
    for (int greetings = 0; greetings < 10 && !Screens().GetActiveUI("GachaResultPopup")->IsBackButton(); ++greetings) {
      Tap("GachaResultPopup", "OnClick_NextBtn");
      for (int taps = 0; taps < 40 && Screens().IsActiveUI("GachaGreetingsPopup"); ++taps)
        Tap("GachaGreetingsPopup", "OnClick_NextBtn");
    }
    Back();
    EXPECT_FALSE(Screens().IsActiveUI("GachaResultPopup"));
  };
  // Reads the price that the player sees: a button has one label for the sale and one for the
  // usual price, and the sale object being live decides which of them counts.
  const auto shown = [](int button) {
    const UIGachaBtnUnit& draws = *Screens().GetUI<UIGachaPanel>("GachaPanel")->kGachaBtnUnitList[button];
    return (draws.kSale->Live() ? draws.kSaleGoodsUnit : draws.kBasicGoodsUnit)->kTextLabel->text;
  };

  const auto promises = [](int button) {
    return Screens().GetUI<UIGachaPanel>("GachaPanel")->kGachaBtnUnitList[button]->kSRObj->Live();
  };
  EXPECT_TRUE(!promises(0) && promises(1)) << "only ten draws bring a rare one for sure";

  EXPECT_EQ(shown(0), "30");
  draw("OnClick_GachaBtnUnit_00");
  EXPECT_EQ(crystals, 170);
  // The reward list holds the latest draw alone. It has one entry here and ten after the next
  // draw, not eleven.
  EXPECT_EQ(run.info().RewardList().size(), 1U);

  EXPECT_EQ(shown(1), "150") << "today's first ten are on sale";
  draw("OnClick_GachaBtnUnit_01");
  EXPECT_EQ(crystals, 20);
  EXPECT_EQ(run.info().RewardList().size(), 10U);

  Tap("GachaPanel", "OnClick_GachaBtnUnit_00");
  EXPECT_FALSE(Screens().IsActiveUI("BuyPopup"));
  EXPECT_TRUE(Screens().IsActiveUI("MessagePopup")) << "it offers crystals";
}

// With one ticket and 200 crystals the first draw takes the ticket and leaves the crystals alone.
// The repeat finds no ticket, so it must charge the 30 crystals of a single draw and end at 170.
TEST_F(LobbyTest, SummoningAgainBehindTheLastTicketCostsCrystals) {
  constexpr int kTicket = 2003;
  run.Goods(eGOODSTYPE::CASH) = 200;
  run.server().AddItem(kTicket, 1);
  UIValue::Instance().SetValue(UIValue::EParamType::GachaTab, std::string("PICKUP1"));
  Tap("MainPanel", "OnClick_GachaBtn");
  Seconds(1);
  Tap("GachaPanel", "OnClick_GachaBtnUnit_00");
  Tap("BuyPopup", "OnClick_BuyBtn");
  Seconds(1);
  EXPECT_EQ(run.info().GetItemIDCount(kTicket), 0);
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), 200);
  // Called directly to ask for the same draw again. It still goes through the purchase popup,
  // which is confirmed below.
  Screens().GetUI<UIGachaPanel>("GachaPanel")->ReGacha();
  Seconds(1);
  Tap("BuyPopup", "OnClick_BuyBtn");
  Seconds(1);
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), 170);
}

TEST_F(LobbyTest, AHeroineStandsBeforeTheCameraOfHerScreen) {
  // The character screens take their heroine from this value, so it is set before the panel is
  // opened; the tests below do the same.
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, run.info().CharList().front()->CUID);
  Tap("MainPanel", "OnClick_CharBtn");
  Seconds(1);
  Screens().SetPanelType(ePANELTYPE::CHARINFO);
  Seconds(4);
  const RenderTargetChar& view = RenderTargetChar::Instance();
  ASSERT_TRUE(view.RenderPlayer());
  const SceneObject& heroine = view.RenderPlayer()->object();
  EXPECT_TRUE(heroine.Live());
  EXPECT_TRUE(view.kRenderTargetCharCamera->Sees(heroine));
  // The viewport runs from 0 to 1, so her feet should be halfway across and close to the lower
  // edge. A positive z means that she is in front of the camera and not behind it.
  const Vec3 feet = view.kRenderTargetCharCamera->ToViewport(heroine.World().position);
  EXPECT_NEAR(feet.x, 0.5f, 0.1f);
  EXPECT_NEAR(feet.y, 0.02f, 0.1f);
  EXPECT_GT(feet.z, 0);
}

// Two points pay for exactly two upgrades, one for the skill and one for the training. The gold
// goes from 1,000 to 500 with the first, which is checked before the second is bought.
TEST_F(LobbyTest, AHeroineLearnsASkillAndTakesItIntoHerFights) {
  constexpr int kRushAttack = 1102, kAttackTraining = 1001;
  const auto heroine = run.info().CharList().front();
  heroine->PassviePoint = 2;
  run.Goods(eGOODSTYPE::GOLD) = 1'000;
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, heroine->CUID);
  Screens().SetPanelType(ePANELTYPE::CHARINFO);
  Seconds(1);
  // The argument is the tab's number. In these tests 1 leads to the weapons, 2 to the skills, 3 to
  // the supporters and 4 to the costumes.
  Tap("CharInfoPanel", "OnClickTab", 2);
  const SceneObject& panel = Screens().GetActiveUI("CharInfoPanel")->object();
  EXPECT_EQ(Hand::Tap(panel.Below<UISkillListSlot>()->object(), "OnClick_Slot"), "");
  Seconds(1);
  const auto* choice = Screens().GetActiveUI<UICharSkillSeletePopup>("CharSkillSeletePopup");
  ASSERT_TRUE(choice);
  // The second entry of the choice is the rush attack, which the check of the equipped skill
  // relies on. It has to be learnt before it can be equipped, hence the order of the taps below.
  EXPECT_EQ(Hand::Tap(choice->kSkillSlotList[1]->object(), "OnClick_Slot"), "");
  Tap("CharSkillSeletePopup", "OnClick_SkillGet");
  Tap("SkillPassvieLeveUpPopup", "OnClick_UpgradeBtn");
  Tap("CharSkillSeletePopup", "OnClick_EquipBtn");
  EXPECT_EQ(heroine->EquipSkill[0], kRushAttack);
  EXPECT_EQ(run.Goods(eGOODSTYPE::GOLD), 500);

  EXPECT_EQ(Hand::Tap(panel.Below<UISkillLevelUpListSlot>()->object(), "OnClick_Slot"), "");
  Seconds(1);
  Tap("SkillPassvieLeveUpPopup", "OnClick_UpgradeBtn");
  EXPECT_EQ(LearntSkill(*heroine, kAttackTraining)->SkillLevel, 1);
  EXPECT_EQ(heroine->PassviePoint, 0);
}

TEST_F(LobbyTest, AHeroineChangesHerWeaponsAndSupporters) {
  const auto heroine = run.info().CharList().front();
  heroine->Level = 12;
  // Instances are told apart by UID and kinds by table ID. She starts with the first weapon in her
  // main hand, and the two added here give her another kind and a duplicate of the first.
  const std::int64_t first = heroine->EquipWeaponUID, second = run.server().AddWeapon(1003);
  run.server().AddWeapon(1001);  // one like the first
  run.server().AddCard(3);
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, heroine->CUID);
  Screens().SetPanelType(ePANELTYPE::CHARINFO);
  Seconds(1);
  // Selects a row of the popup's list and then presses the given button. The cell is a reference
  // into the list, so it is used before the button can change the list.
  const auto choose = [&](const char* popup, const char* operation, int thing) {
    const auto* things = Screens().GetActiveUI(popup)->object().Below<FList>();
    const FList::CListViewItem& cell = things->ListItem()[static_cast<std::size_t>(thing)];
    EXPECT_EQ(Hand::Tap(*cell.mGameObject, "OnClick_Slot"), "");
    Tap(popup, operation);
    Seconds(1);
  };
  Tap("CharInfoPanel", "OnClickTab", 1);
  Tap("CharInfoPanel", "OnClick_SubWeaponChangeBtn");
  // Row 2 is the duplicate of the weapon in her main hand. The change is refused and the second
  // hand stays empty, which a UID of 0 stands for.
  choose("CharWeaponSeletePopup", "OnClick_ChangeBtn", 2);
  EXPECT_EQ(heroine->EquipWeapon2UID, 0);  // she has one of that kind
  Tap("CharWeaponSeletePopup", "OnClick_BackBtn");
  Tap("CharInfoPanel", "OnClick_SubWeaponChangeBtn");
  // No row is selected this time: the popup's own suggestion is accepted, and it must be the
  // weapon of the other kind.
  Tap("CharWeaponSeletePopup", "OnClick_ChangeBtn");
  Seconds(1);
  EXPECT_EQ(heroine->EquipWeapon2UID, second) << "an empty hand is offered what the other doesn't hold";
  Tap("CharInfoPanel", "OnClick_WeaponChangeBtn");
  // Row 1 is the weapon that her second hand already holds. Taking it into the main hand must swap
  // the two, not leave one UID in both hands.
  choose("CharWeaponSeletePopup", "OnClick_ChangeBtn", 1);
  EXPECT_EQ(heroine->EquipWeaponUID, second);  // they change places
  EXPECT_EQ(heroine->EquipWeapon2UID, first);
  // The main hand now holds a 1003, and another 1003 joins the stock. If the popup suggested that
  // one, the change would be refused and the UID would stay 0.
  run.server().AddWeapon(1003);
  heroine->EquipWeapon2UID = 0;
  Tap("CharInfoPanel", "OnClick_SubWeaponChangeBtn");
  Tap("CharWeaponSeletePopup", "OnClick_ChangeBtn");
  Seconds(1);
  EXPECT_NE(heroine->EquipWeapon2UID, 0) << "the offer isn't like the one in her main hand";

  Tap("CharInfoPanel", "OnClickTab", 3);
  Tap("CharInfoPanel", "OnClick_CardChangeBtn");
  choose("CharCardSeletePopup", "OnClick_ChangeBtn", 0);
  EXPECT_NE(heroine->EquipCard[0], 0);
  Tap("CharInfoPanel", "OnClick_CardChangeBtn");
  // The same row as before, now with the button that takes the card off; the slot returns to 0.
  choose("CharCardSeletePopup", "OnClick_RemoveBtn", 0);
  EXPECT_EQ(heroine->EquipCard[0], 0);
}

TEST_F(LobbyTest, AHeroineBuysACostumeAndWearsIt) {
  const auto heroine = run.info().CharList().front();
  run.Goods(eGOODSTYPE::CASH) = 400;
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, heroine->CUID);
  Screens().SetPanelType(ePANELTYPE::CHARINFO);
  Seconds(1);
  Tap("CharInfoPanel", "OnClickTab", 4);
  // Looks at the model in the viewer and not at the account, so it also sees a costume that is
  // only being tried on.
  const auto worn = [] {
    return RenderTargetChar::Instance().RenderPlayer()->costumeUnit()->CostumeBody()->TableData->ID;
  };
  const auto* costumes = Screens().GetActiveUI("CharInfoPanel")->object().Below<FList>();
  // A tap on a row dresses the model at once, before anything is bought. The purchase then takes
  // 300 of the 400 crystals.
  EXPECT_EQ(Hand::Tap(costumes->ListItem()[1].mGameObject->Own<PushButton>()), "");
  EXPECT_EQ(worn(), 1002);
  Tap("CharInfoPanel", "OnClick_BuyBtn");
  Tap("MessagePopup", "OnClickYes");
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), 100);

  // The colour is only a choice on the screen until the equip button writes it to her together
  // with the costume.
  Tap("CharInfoPanel", "OnClick_ColorBtn");
  Tap("CharInfoPanel", "OnClick_EquipBtn");
  EXPECT_EQ(heroine->EquipCostumeID, 1002);
  EXPECT_EQ(heroine->CostumeColor, 1);
  // Tries the first costume on without equipping it. Leaving the tab must undo that, so the model
  // wears 1002 again.
  EXPECT_EQ(Hand::Tap(costumes->ListItem()[0].mGameObject->Own<PushButton>()), "");
  Tap("CharInfoPanel", "OnClickTab", 0);
  EXPECT_EQ(worn(), 1002);
}

TEST_F(LobbyTest, AMissionBringsItsRewardOnceItIsDone) {
  WeekMissionData& week = run.info().WeekMissionData();
  // A remaining count of 0 means that the mission is done. Index 1 is also its bit in the reward
  // flags, hence 0b10 below.
  week.fMissionRemainCntSlot[1] = 0;
  Tap("MainPanel", "OnClick_WeeklyMission");
  ASSERT_TRUE(Screens().IsActiveUI("WeeklyMissionPopup"));
  const auto* missions = Screens().GetActiveUI("WeeklyMissionPopup")->object().Below<FList>();
  // The place is a row of the list and not the mission's number, since the list is sorted: the
  // finished mission 1 stands in row 0, and in the last row, 6, after its reward was taken. The
  // answer tells only whether the tap went through.
  const auto take = [&](std::size_t place) {
    if (!Hand::Tap(*missions->ListItem()[place].mGameObject, "OnClick_ReciveBtn").empty()) return false;
    Seconds(1);
    return true;
  };
  EXPECT_FALSE(take(1));
  EXPECT_TRUE(take(0)) << "what can be taken comes first";
  EXPECT_EQ(week.fMissionRewardFlag, 0b10u);
  EXPECT_TRUE(Screens().IsActiveUI("RewardSpecialPopup"));
  Screens().HideUI("RewardSpecialPopup", false);
  EXPECT_FALSE(take(6));  // not twice

  // The screen may take a mission for done; who keeps the account doesn't.
  Input::InjectKey(Key::kNumpad0, true);
  Seconds(0.1f);
  // The tap itself succeeds here, so the refusal shows only in the unchanged flags and in the
  // reward popup staying closed.
  EXPECT_TRUE(take(0));
  EXPECT_EQ(week.fMissionRewardFlag, 0b10u);
  EXPECT_FALSE(Screens().IsActiveUI("RewardSpecialPopup"));

  // Until a bonus opens, a tap tells what it will be.
  Tap("WeeklyMissionPopup", "OnClick_Prize");
  EXPECT_TRUE(Screens().IsActiveUI("MessageToastPopup"));
  Screens().HideUI("MessageToastPopup", false);

  // The second reward opens a bonus, which is taken with the next tap.
  week.fMissionRemainCntSlot[4] = 0;
  // The count was changed behind the open screen, which has to read it again before its button can
  // collect the reward.
  Screens().Renewal("WeeklyMissionPopup");
  Tap("WeeklyMissionPopup", "OnClick_ComplateAllreciveBtn");
  // Bit 4 joins bit 1. The seven missions use bits 0 to 6, so the first bonus, taken below, sets
  // bit 7.
  EXPECT_EQ(week.fMissionRewardFlag, 0b10010u);
  Screens().HideUI("RewardSpecialPopup", false);
  Tap("WeeklyMissionPopup", "OnClick_ComplateReward", 1);
  EXPECT_EQ(week.fMissionRewardFlag, 0b10010010u);
}

// Two days are already collected and the last visit is moved to yesterday, so this entry must
// count a third. The letters are set to 0 first, so that the mark checked at the end can come only
// from the bonus.
TEST_F(LobbyTest, TheFirstLoginOfADayShowsWhatItBrings) {
  UserData& user = run.info().UserData();
  user.LoginBonusGroupCnt = 2;
  user.LoginBonusRecentDate = user.LoginBonusRecentDate.AddDays(-1);
  run.info().MailTotalCount = 0;
  // Does what Enter does but without its five seconds, which would run past the moment when the
  // popup opens. The loop below steps single frames instead, up to 100 of them or about five
  // seconds.
  AppMgr::Instance().SceneType = AppMgr::eSceneType::Title;
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
  for (int i = 0; i < 100 && !Screens().IsActiveUI("DailyLoginBonusPopup"); ++i) Seconds(0.05f);
  const FComponent* popup = Screens().GetActiveUI("DailyLoginBonusPopup");
  ASSERT_TRUE(popup);
  const auto stamped = [&](const char* day) { return popup->object().Child("Root/Seven/Marks")->Child(day)->Live(); };
  EXPECT_EQ(user.LoginBonusGroupCnt, 3);
  EXPECT_TRUE(stamped("1") && stamped("2"));
  Seconds(0.4f);  // it opens
  EXPECT_FALSE(stamped("3"));
  // The first tap finishes the stamp of the third day and leaves the popup open; only the second
  // one closes it.
  Tap("DailyLoginBonusPopup", "OnClick_BGBtn");  // doesn't wait for the stamp
  EXPECT_TRUE(stamped("3"));
  EXPECT_FALSE(stamped("4"));
  EXPECT_TRUE(Screens().IsActiveUI("DailyLoginBonusPopup"));
  Tap("DailyLoginBonusPopup", "OnClick_BGBtn");
  EXPECT_FALSE(Screens().IsActiveUI("DailyLoginBonusPopup"));
  const auto& marks = NotificationManager::Instance().kNoticeSprList;
  EXPECT_TRUE(marks[+NotificationManager::eTYPE::MAIL]->Live()) << "it came as a letter";
}

TEST_F(LobbyTest, ThirtyEntriesLeaveNothingBehind) {
  Enter(AppMgr::eSceneType::Stage);
  // Counted after the second entry, the fixture having made the first. What is built once and kept
  // is then in both numbers, and any object left over by one of the thirty entries shows up.
  const std::size_t objects = Objects();
  for (int i = 0; i < 30; ++i) Enter(AppMgr::eSceneType::Stage);
  EXPECT_EQ(Objects(), objects);
}

TEST_F(LobbyTest, SheStandsAboutAndAnswersATap) {
  LobbyPlayer& heroine = *Lobby::Instance().LobbyPlayer;
  // Asks for the current animation each time it is called. The range checks on it need the three
  // touch motions to follow one another in the enum.
  const auto plays = [&] { return heroine.aniEvent()->curAniType(); };
  EXPECT_EQ(plays(), eAnimation::Idle01);
  heroine.Touch();
  const eAnimation motion = plays();
  EXPECT_TRUE(motion >= eAnimation::LobbyTouchMotion01 && motion <= eAnimation::LobbyTouchMotion03);
  heroine.Touch();  // not while she moves
  EXPECT_EQ(plays(), motion);
  Seconds(4);
  EXPECT_EQ(plays(), eAnimation::Idle01);
  bool other = false;
  // The moment of the next idle motion isn't fixed, so this looks twice a second for up to 40
  // seconds and stops at the first one seen.
  for (int i = 0; i < 80 && !other; ++i) {
    Seconds(0.5f);
    other = plays() == eAnimation::Idle02 || plays() == eAnimation::Idle03;
  }
  EXPECT_TRUE(other);

  heroine.Init(eAnimation::None);  // as screens show her
  heroine.Touch();
  EXPECT_FALSE(plays() >= eAnimation::LobbyTouchMotion01 && plays() <= eAnimation::LobbyTouchMotion03);
}

TEST_F(LobbyTest, TheGamepadsBLeadsBack) {
  // Press and release are injected with frames between them, so that the game sees a key going
  // down and coming up and not a change that cancels itself out.
  const auto pressB = [this] {
    for (const bool down : {true, false}) {
      Input::InjectKey(Key::kPad + 1, down);
      Seconds(0.1f);
    }
    Seconds(1);
  };
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::CHARMAIN);
  Seconds(1);
  Screens().ShowUI("MailBoxPopup", true);
  Seconds(1);
  // With a popup over a panel, the first press closes the popup and leaves the panel; the second
  // leaves the panel for the main one.
  pressB();
  EXPECT_FALSE(Screens().IsActiveUI("MailBoxPopup"));
  EXPECT_EQ(Screens().PanelType(), LobbyUIManager::ePANELTYPE::CHARMAIN);
  pressB();
  EXPECT_EQ(Screens().PanelType(), LobbyUIManager::ePANELTYPE::MAIN);
}

// Coming from the training room opens the skills of the heroine who trained. The tab must survive
// the step back to the list and the choice of another heroine, so it is checked for both.
TEST_F(LobbyTest, BehindTheTrainingRoomTheSkillsOfOneHeroineLeadToThoseOfTheNext) {
  run.info().Send_ReqAddCharacter(2, run.Answer());
  run.info().SeleteCharUID = run.info().GetCharDataByTableID(1)->CUID;
  Enter(AppMgr::eSceneType::Training);
  Seconds(1);
  ASSERT_TRUE(Screens().IsActiveUI("CharInfoPanel"));
  const auto shows = [] { return dynamic_cast<UICharInfoPanel*>(Screens().GetUI("CharInfoPanel"))->CharinfoTab(); };
  EXPECT_EQ(shows(), eCHARINFOTAB::SKILL);
  Screens().BackBtnEvent();
  Seconds(1);
  ASSERT_EQ(Screens().PanelType(), LobbyUIManager::ePANELTYPE::CHARMAIN);
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, run.info().GetCharDataByTableID(2)->CUID);
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
  Seconds(1);
  EXPECT_EQ(shows(), eCHARINFOTAB::SKILL);
}

TEST_F(LobbyTest, AStageThatCantGoOnIsForgotten) {
  FSaveData& saved = FSaveData::Instance();
  // The first stage number is answered with yes and the second with no. Either way the saved stage
  // must be gone afterwards and the lobby must stand.
  for (int stage : {999'999, 101}) {
    Preferences::SetInt("SAVE_STAGE_ID_", stage);
    Preferences::SetInt("SAVE_STAGE_BATTLE_AREA_ID_", 1);
    ASSERT_TRUE(saved.IsContinueStage());
    Enter(AppMgr::eSceneType::Title);
    EXPECT_TRUE(Screens().IsActiveUI("MessagePopup"));
    // The lobby is built only after the answer, so there is no heroine yet while the question is
    // open.
    EXPECT_FALSE(Lobby::Instance().LobbyPlayer);
    Screens().GetUI("MessagePopup")->Call("OnClickBG");  // beside it: no answer
    Screens().OnEscape();
    Seconds(0.5f);
    ASSERT_TRUE(Screens().IsActiveUI("MessagePopup")) << "nothing but the answer builds the lobby";
    EXPECT_TRUE(saved.IsContinueStage());
    Tap("MessagePopup", stage == 101 ? "OnClickNo" : "OnClickYes");
    EXPECT_TRUE(Lobby::Instance().LobbyPlayer && Lobby::Instance().kLobbyBG);
    EXPECT_FALSE(saved.IsContinueStage());
  }
}

TEST_F(LobbyTest, AStartCostsWhatTheDayTheMultipleAndTheCampaignSay) {
  GameTable::Stage::Param stage;
  stage.ID = 77;
  stage.Ticket = 10;
  EXPECT_EQ(GameSupport::GetStageTicket(stage, 1), 10);  // it can't be multiplied
  stage.TicketMultiple = 1;
  // Guards the index below, which is the same one that the calls pass as the chosen multiple.
  ASSERT_GT(Tables::Config().MultipleList.size(), 1u);
  const int twice = 10 * Tables::Config().MultipleList[1];
  EXPECT_EQ(GameSupport::GetStageTicket(stage, 1), twice);
  // With a mission still open the multiple doesn't apply, and the price falls back from the
  // multiplied one to 10.
  stage.Mission_00 = 5;  // not achieved yet
  EXPECT_EQ(GameSupport::GetStageTicket(stage, 1), 10);

  stage.StageType = +eSTAGETYPE::STAGE_DAILY;
  // One bit for each weekday, with Sunday as bit 0 and so Monday as bit 1. The 21st of December
  // 2026 is a Monday and halves the 10 to 5; the 22nd is a Tuesday and costs the full 10.
  stage.TypeValue = 1 << 1;  // cheap on Mondays
  SetClock(DateTime::Of(2026, 12, 21, 12), {});
  EXPECT_EQ(GameSupport::GetStageTicket(stage, 0), 5);
  SetClock(DateTime::Of(2026, 12, 22, 12), {});
  EXPECT_EQ(GameSupport::GetStageTicket(stage, 0), 10);
}

// The mail ends on Wednesday at 23:00. On Sunday at 23:59 that is two full days away, and on
// Tuesday at 00:01 just one. The missions reset at midnight before Monday, which turns one of
// seven into none of seven.
TEST_F(LobbyTest, OpenMailsAndMissionsFollowTheClockPastMidnight) {
  const DateTime sunday = DateTime::Of(2026, 12, 27, 23);
  SetClock(sunday.AddMinutes(59), {});
  run.info().WeekMissionData().fWeekMissionResetDate = DateTime::Of(2026, 12, 28);
  run.info().WeekMissionData().fMissionRewardFlag = 1;
  auto mail = std::make_shared<MailData>();
  mail->RemainTime = sunday.AddDays(3);
  run.info().MailList().assign(1, mail);
  const auto shows = [](const char* screen, const std::string& text) {
    const auto labels = Screens().GetActiveUI(screen)->object().BelowAll<TextLabel>();
    return std::ranges::any_of(labels,
                               [&](const TextLabel* label) { return label->text.find(text) != std::string::npos; });
  };
  Screens().ShowUI("MailBoxPopup", false);
  Screens().ShowUI("WeeklyMissionPopup", false);
  Seconds(0.2f);
  EXPECT_TRUE(shows("MailBoxPopup", Text(281, {2})));
  EXPECT_TRUE(shows("WeeklyMissionPopup", Text(218, {1, 7})));
  SetClock(sunday.AddMinutes(61), {});
  Seconds(2);
  // Exactly 24 hours after the last setting, so the hour of the day is the same as before. A
  // screen that compared hours alone would miss the change.
  SetClock(sunday.AddMinutes(61 + 24 * 60), {});  // the computer has slept until the same hour
  Seconds(2);
  EXPECT_TRUE(shows("MailBoxPopup", Text(281, {1})));
  EXPECT_TRUE(shows("WeeklyMissionPopup", Text(218, {0, 7})));
}

// Starts on a Saturday at 23:00 and crosses into two Mondays, at 00:01 on the 28th of December and
// on the 4th of January. The offer must then end at 23:59 on the Sunday after, the 3rd and the
// 10th of January.
TEST_F(LobbyTest, ATabOfDrawsThatStaysOpenShowsTheNextWeek) {
  const DateTime saturday = DateTime::Of(2026, 12, 26, 23);
  SetClock(saturday, {});
  // The offers were made for the clock before this one, so they are renewed once by hand before
  // their first end is noted.
  NetLocalSvr::Instance().RenewWhatEnds();
  Screens().SetPanelType(ePANELTYPE::GACHA);
  Seconds(1);
  auto* draws = Screens().GetActiveUI<UIGachaPanel>("GachaPanel");
  ASSERT_TRUE(draws);
  // A tab is chosen by hand, so the checks below can tell whether the renewal keeps the choice and
  // its offer.
  draws->SetSeleteTab(1);
  const auto until = [draws] { return draws->kDateLabel->text; };
  const std::string ends = until(), offer = draws->kDescLabel->text;
  for (const int days : {1, 8}) {
    SetClock(saturday.AddDays(days).AddMinutes(61), {});
    Seconds(2);
    const DateTime monday = DateTime::Of(2026, 12, 28).AddDays(days == 1 ? 7 : 14);
    EXPECT_EQ(until(), GameSupport::GetEndTime(monday.AddMinutes(-1), true));
    EXPECT_NE(until(), ends);
    EXPECT_EQ(draws->SeleteTab(), 1);
    EXPECT_EQ(draws->kDescLabel->text, offer);
  }
}

TEST_F(LobbyTest, AnHourThatPassesLeavesEachScreenAsItWas) {
  // Finds the screens by the names of the registered classes, so a new popup or panel is covered
  // without being listed. UIMainPanel, for example, becomes MainPanel, and is opened if a template
  // of that name exists.
  for (const auto& [name, info] : AllClasses()) {
    // The minimum keeps the start within the name, as substr throws when it lies beyond the end.
    const std::string screen(name.substr(std::min<std::size_t>(name.size(), 2)));
    const bool isScreen = name.starts_with("UI") && (name.ends_with("Popup") || name.ends_with("Panel"));
    const bool runs = screen == "ArenaPlayPanel" || screen == "BattleResultPopup";
    if (!isScreen || runs || !FindBuiltIn<ObjectTemplate>("Screens/" + screen)) continue;
    SCOPED_TRACE(screen);
    Screens().ShowUI(screen, true);
    Seconds(2);
    if (!Screens().IsActiveUI(screen)) continue;  // it has nothing to show
    const auto texts = TextsOf(screen.c_str());
    // Renews all screens at once; one whose texts depend on more than the account and its opening
    // values would differ here.
    Screens().RenewAll();
    Seconds(0.5f);
    ASSERT_TRUE(Screens().IsActiveUI(screen));
    EXPECT_EQ(TextsOf(screen.c_str()), texts);
    Screens().HideUI(screen, false);
  }
}

TEST_F(LobbyTest, MarksFollowTheAccount) {
  NotificationManager& notices = NotificationManager::Instance();
  using Type = NotificationManager::eTYPE;
  const auto shown = [&](Type type) { return notices.kNoticeSprList[+type]->Live(); };
  run.info().MailTotalCount = 3;
  notices.CheckNotification(Type::MAIL);
  EXPECT_TRUE(shown(Type::MAIL));
  run.info().MailTotalCount = 0;
  notices.CheckNotification(Type::SHOP);
  EXPECT_TRUE(shown(Type::MAIL));  // only the kind that was asked for
  notices.CheckNotification();
  EXPECT_FALSE(shown(Type::MAIL));
  // The number lies far outside the list of marks. There is nothing to compare: the call has only
  // to return without touching memory beyond the list.
  notices.SetActiveNoticeSpr(static_cast<Type>(500), true);
}

// The menu opens over all of them.
TEST_F(LobbyTest, AnotherLanguageReachesThePanelThatIsOpen) {
  // Goes through the main panel first, so that the wanted panel is opened anew even when it is the
  // current one.
  const auto go = [this](ePANELTYPE panel) {
    for (const ePANELTYPE next : {ePANELTYPE::MAIN, panel}) {
      Screens().SetPanelType(next);
      Seconds(1);
    }
  };
  const std::pair<ePANELTYPE, const char*> panels[] = {
      {ePANELTYPE::ITEM, "ItemPanel"},
      {ePANELTYPE::STORY, "StoryPanel"},
      {ePANELTYPE::EVENT_STORY_MAIN, "EventmodeStoryMainPanel"},
      {ePANELTYPE::EVENT_STORY_GACHA, "EventmodeStoryResetGachaPanel"},
      {ePANELTYPE::EVENT_CHANGE_STAGE, "EventmodeExchangeStagePanel"},
  };
  for (const auto& [panel, screen] : panels) {
    SCOPED_TRACE(screen);
    // The event panels read the event's number when they open, so it is set before each visit; the
    // exchange stage needs event 2 and the others use 1.
    UIValue::Instance().SetValue(UIValue::EParamType::EventID, panel == ePANELTYPE::EVENT_CHANGE_STAGE ? 2 : 1);
    const auto texts = [name = screen] { return TextsOf(name); };
    UILanguageSeletePopup::ChangeLanguage(eLANGUAGE::ENG);
    go(panel);
    // Switches while the panel is open and reads its texts at once. They must equal those of the
    // panel opened anew in the same language, so a label that is filled only on opening gives
    // itself away.
    UILanguageSeletePopup::ChangeLanguage(eLANGUAGE::ESP);
    const auto changed = texts();
    go(panel);
    EXPECT_EQ(changed, texts());
  }

  // And the popups below the choice of the language.
  UIValue::Instance().SetValue(UIValue::EParamType::WeaponUID, run.server().AddWeapon(1003));
  // The weapon popups take their weapon and heroine from these values when they are shown.
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, run.info().CharList().front()->CUID);
  for (const char* popup : {"WeaponLevelUpPopup", "CharWeaponSeletePopup", "SpecialModePopup", "CashBuyPopup"}) {
    SCOPED_TRACE(popup);
    const auto open = [&] {
      Screens().ShowUI(popup, false);
      Seconds(0.5f);
    };
    UILanguageSeletePopup::ChangeLanguage(eLANGUAGE::ENG);
    open();
    UILanguageSeletePopup::ChangeLanguage(eLANGUAGE::ESP);
    const auto changed = TextsOf(popup);
    Screens().HideUI(popup, false);
    Seconds(0.5f);
    open();
    EXPECT_EQ(changed, TextsOf(popup));
    Screens().HideUI(popup, false);
    Seconds(0.5f);
  }
}

TEST(LobbyOnAFullDisk, TellsThatProgressIsNotKept) {
  TemporaryFolder folder;
  GameRun run(folder.path);
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
  run.Seconds(5);
  // Shows that the message isn't there beforehand, so the one at the end comes from the failed
  // write.
  EXPECT_FALSE(run.ScreenIsOpen("MessagePopup"));
  // Writing beyond the size limit raises this signal, which by default ends the process. When it
  // is ignored the write fails with an error instead, as it would on a full disk.
  signal(SIGXFSZ, SIG_IGN);
  rlimit usual{};
  getrlimit(RLIMIT_FSIZE, &usual);
  // Only the soft limit goes to 0. The hard one is kept, because a process without privileges
  // couldn't raise it again to restore the usual limit.
  const rlimit full{0, usual.rlim_max};
  setrlimit(RLIMIT_FSIZE, &full);
  Preferences::SetInt("earned", 1);
  EXPECT_FALSE(Preferences::Wait());
  // The limit is still in force while the game notices the failure. It is lifted before the last
  // check, since it holds for the whole process and not just for the preferences.
  run.Seconds(2);
  setrlimit(RLIMIT_FSIZE, &usual);
  EXPECT_TRUE(run.ScreenIsOpen("MessagePopup"));
}

// No frame is run in this test, so each position must be right as soon as the call returns.
TEST(LobbyCameraTest, ItStandsWhereItIsPutOrTurnsAboutATarget) {
  Engine engine;
  SceneObject* holder = NewObject("Camera");
  holder->Attach<Body>()->kinematic = true;
  auto* camera = holder->Attach<LobbyCamera>();
  EXPECT_EQ(holder->World().position, camera->distance);
  SceneObject* target = NewObject("Target");
  target->SetPosition({4, 0, 2});
  camera->SetCameraType(LobbyCamera::eType::FixedTarget, target, true);
  EXPECT_EQ(holder->World().position, (Vec3{4, 0, 2}));
  // Without a target the camera stays where it was put last.
  camera->SetCameraType(LobbyCamera::eType::FixedTarget, nullptr, true);
  EXPECT_EQ(holder->World().position, (Vec3{4, 0, 2}));
  camera->SetCameraType(LobbyCamera::eType::LookAtTarget, target, true);
  // The camera stands 1 above and 2 behind the target at (4, 0, 2). Its view goes along (0, -0.5,
  // 2), which meets a point half a unit above the target's origin.
  EXPECT_EQ(holder->World().position, (Vec3{4, 1, 0}));
  EXPECT_LT(Angle(holder->Forward(), Vec3{0, -0.5f, 2}), 0.1f);

  // Two calls with 2 make the speed four times the usual 3, so one step moves the camera by 12
  // times the step time. ResetSpeed must bring back the 3.
  camera->SpeedUp(2);
  camera->SpeedUp(2);
  const float before = holder->World().position.y;
  camera->MoveVertical(true);
  EXPECT_NEAR(holder->World().position.y - before, 4 * 3 * Clock::kStepTime, 1e-4f);
  camera->ResetSpeed();
  EXPECT_EQ(camera->moveSpeed, 3);
}

}  // namespace
