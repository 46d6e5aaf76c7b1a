/*
 * Builds a lobby out of made-up screens and checks what the screen manager shows after each
 * request, key press or stretch of time. The fixture fills a package with tiny prefabs, hands it
 * to the asset manager and then opens panels and popups by name, so the manager runs its own paths
 * while the screens merely note what was asked of them. Results are read back from the manager,
 * from the shared UIValue parameters and GameInfo, and from the static strings of the test screen.
 * Changes take time, so tests let seconds pass between a request and its check. The last test
 * enters the real lobby scene instead.
 */
#include "engine/assets/Packer.h"
#include "game/app/Config.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/MissionData.h"
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/UIBGUnit.h"
#include "game/ui/framework/UIGoodsPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/UITopPanel.h"
#include "tests/support/FreshTables.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/ScreenStage.h"

namespace {

// Stands in for any screen, and notes what is asked of it.
class UILobbyTestScreen : public FComponent {
  CLASS(UILobbyTestScreen, FComponent)
 public:
  static inline std::string notes, begun;  // begun: whose parameters were taken, at an opening or later
  // Appends, so the string keeps the order of the calls; a test that reads it clears it just
  // before the step it watches.
  void InitComponent() override { begun += object().name + " "; }
  void InitDailyLoginPopup() { Note("daily "); }
  void InitGuerrillaLoginPopup(int group) { Note("campaign" + std::to_string(group) + " "); }

 private:
  // Opens the screen as well as noting the call, so a login popup that was noted has to be closed
  // again before the next one can have its turn.
  void Note(const std::string& note) {
    notes += note;
    SetUIActive(true, true);
  }
};

}  // namespace
OPERATIONS(UILobbyTestScreen, InitDailyLoginPopup, InitGuerrillaLoginPopup)
REGISTER_CLASS(UILobbyTestScreen)

namespace {

using Panel = LobbyUIManager::ePANELTYPE;
using Param = UIValue::EParamType;

// Each test starts with three backgrounds switched off, no parameters and a freshly initialised
// GameInfo. Tests that need table rows put in a table of their own, and the destructor takes the
// tables away again.
class LobbyUIManagerTest : public ScreenStage {
 protected:
  LobbyUIManagerTest() {
    PackageWriter package;
    // The fields land right behind the class name, so they must be empty or start with a comma.
    // They may also close this component and begin a second one, because the text added after them
    // closes whichever is open last; GoldPopup and RoomPopup get their Panel component that way.
    auto add = [&](const std::string& name, const std::string& fields) {
      package.Add(name + ".prefab",
                  R"({"use":"ScreenBase","components":[{"class":"UILobbyTestScreen")" + fields + "}]}");
    };
    // By their background; the last ones have none.
    const char* panels[] = {"MainPanel", "CharMainPanel", "ItemPanel", "CharInfoPanel"};
    // For example ItemPanel has i = 2 and gets "kBGIndex":2, so Backgrounds() reads 001 while it
    // is open. CharInfoPanel has i = 3 and gets -1, for which it reads 000.
    for (int i = 0; i < 4; ++i) add(panels[i], ",\"kBGIndex\":" + std::to_string(i < 3 ? i : -1));
    for (const char* name : {"StoryMainPanel", "StoryPanel", "EventmodeStoryMainPanel", "EventmodeStoryStagePanel",
                             "EventmodeExchangeStagePanel", "DailyPanel", "TimeAttackPanel", "ArenaTitlePanel",
                             "StageDetailPopup", "CharSeletePopup", "BattleResultPopup", "HowToBeStrongPopup",
                             "ArenaLosePopup", "DailyLoginBonusPopup", "PlainPopup"})
      add(name, "");
    // The two popups have different depths so that the depth of the goods bar tells which of them
    // it follows.
    add("GoldPopup", R"(,"kPopupGoodsType":"BASE"},{"class":"Panel","depth":100)");
    add("RoomPopup", R"(,"kPopupGoodsType":"ROOMPOINT"},{"class":"Panel","depth":200)");
    std::string error;
    AssetBundleMgr::Instance().AddAssetBundle("update", AssetPackage::Open("update", package.Finish(error)));
    // The place in PanelBGList is the number that kBGIndex refers to, so there must be one
    // background for each of 0, 1 and 2.
    for (int i = 0; i < 3; ++i) {
      SceneObject* background = NewObject("Background", root);
      background->Attach<UIBGUnit>();
      background->SwitchOn(false);
      manager->PanelBGList.emplace_back(background);
    }
    for (const char* name : {"MessagePopup", "DailyLoginBonusPopup"}) manager->GetUI(name);
    manager->block = NewObject("Block", root);
    manager->kBlackScene = NewObject("BlackScene", root);
    // Static strings and singletons outlive a test, so what an earlier one left in them is dropped
    // here.
    UILobbyTestScreen::notes.clear();
    UIValue::Instance().ClearParameter();
    info.DoInitGame(false);
    AppMgr::Instance().configData->_Tutorial = false;
  }
  ~LobbyUIManagerTest() override { UseNoTables(); }

  // SetPanelType with one argument only asks for the change. The second that passes lets the old
  // panel close and the new one open, so the caller may check the outcome straight away.
  void Go(Panel panel) {
    manager->SetPanelType(panel);
    Seconds(1);
  }
  // Gives the panel that is current a second after the key. If it is the same as before, the key
  // was used up by a popup or had no effect.
  Panel Back() {
    manager->OnEscape();
    Seconds(1);
    return manager->PanelType();
  }
  // One digit for each background in list order, 1 for a live one: "001" means that only the third
  // is shown.
  std::string Backgrounds() const {
    std::string shown;
    for (const auto& background : manager->PanelBGList) shown += background->Live() ? '1' : '0';
    return shown;
  }
  // The value goes to TypeValue, where stages of an event carry the EventID that links them to a
  // row of EventSets.
  static void AddStage(GameTable& tables, int id, eSTAGETYPE type, int value = 0) {
    GameTable::Stage::Param& stage = tables.Stages.emplace_back();
    stage.ID = id;
    stage.StageType = +type;
    stage.TypeValue = value;
    stage.NextStage = stage.LimitStage = -1;
  }

  // The constructor's body already uses this reference. That works because member initialisers run
  // before the body, wherever the member is declared in the class.
  GameInfo& info = GameInfo::Instance();
  UIValue& values = UIValue::Instance();
};

TEST_F(LobbyUIManagerTest, OnePanelAtATimeWithItsBarAndBackground) {
  Go(Panel::MAIN);
  EXPECT_TRUE(manager->IsActiveUI("MainPanel"));
  EXPECT_EQ(Backgrounds(), "100");

  // The new one waits for the old one's closing; another change in that time replaces it.
  manager->SetPanelType(Panel::CHARMAIN);
  // A single short frame is less than the old panel needs to close, so the change is still pending
  // here.
  engine.Frame(0.02f);
  EXPECT_TRUE(manager->IsActiveUI("MainPanel"));
  EXPECT_FALSE(manager->IsActiveUI("CharMainPanel"));
  Go(Panel::ITEM);
  EXPECT_TRUE(manager->IsActiveUI("ItemPanel"));
  EXPECT_FALSE(manager->IsActiveUI("MainPanel") || manager->IsActiveUI("CharMainPanel"));
  // CharMainPanel was never seen, yet it counts as the previous panel: the request alone moves the
  // history on.
  EXPECT_EQ(manager->PrepanelType(), Panel::CHARMAIN);
  EXPECT_EQ(Backgrounds(), "001");
  EXPECT_EQ(manager->GetUI<UITopPanel>("TopPanel")->TopState(), UITopPanel::eTOPSTATE::ITEM);

  Go(Panel::EVENT_MISSION);  // has no screen
  EXPECT_FALSE(manager->IsActiveUI("ItemPanel"));
  // A panel type without a screen closes the old panel but leaves its background standing.
  EXPECT_EQ(Backgrounds(), "001");
  // With true the change happens within the call, so the checks follow without any time passing.
  manager->SetPanelType(Panel::CHARINFO, true);
  EXPECT_TRUE(manager->IsActiveUI("CharInfoPanel"));
  EXPECT_EQ(Backgrounds(), "000");

  // Names are compared with their case; one that doesn't match gives NULL_.
  EXPECT_EQ(LobbyUIManager::GetPanelType("STORE"), Panel::STORE);
  EXPECT_EQ(LobbyUIManager::GetPanelType("store"), Panel::NULL_);
}

// The event story panel goes back to the panel it was opened from, so the same key press gives
// MAIN the first time and STORYMAIN the second.
TEST_F(LobbyUIManagerTest, TheBackKeyLeadsWhereThePlayerCameFrom) {
  Go(Panel::MAIN);
  Go(Panel::EVENT_STORY_MAIN);
  EXPECT_EQ(Back(), Panel::MAIN);
  Go(Panel::STORYMAIN);
  Go(Panel::EVENT_STORY_MAIN);
  EXPECT_EQ(Back(), Panel::STORYMAIN);
  EXPECT_EQ(Back(), Panel::MAIN);

  // From a character that was looked at from a stage, its popups come back.
  static GameTable tables;
  AddStage(tables, 7, eSTAGETYPE::STAGE_MAIN_STORY);
  Tables::SetGame(tables);
  // These two fields are the way back: the stage decides the panel and the StageID parameter, and
  // together they bring back both popups. Going back sets them to -1, so they serve once.
  manager->JoinStageID = 7;
  manager->JoinCharSeleteIndex = 2;
  Go(Panel::CHARINFO);
  EXPECT_EQ(Back(), Panel::STORY);
  EXPECT_EQ(values.GetValueOr(Param::StageID, 0), 7);
  EXPECT_TRUE(manager->IsActiveUI("StageDetailPopup") && manager->IsActiveUI("CharSeletePopup"));
  EXPECT_EQ(manager->JoinStageID, -1);
  EXPECT_EQ(manager->JoinCharSeleteIndex, -1);
  // An open popup would take the next back key for itself, and the loop below would then test the
  // wrong thing.
  manager->HideAll(FComponent::TYPE::Popup, false);

  // Here -1 means that the flag isn't set at all. That leads to the same panel as 0, while 1 and 2
  // lead to the arena and 3 to the main panel.
  for (auto [flag, panel] : {std::pair{0, Panel::CHARMAIN},
                             {1, Panel::ARENA_TITLE},
                             {2, Panel::ARENA_TITLE},
                             {3, Panel::MAIN},
                             {-1, Panel::CHARMAIN}}) {
    Go(Panel::CHARINFO);
    if (flag != -1) values.SetValue(Param::ArenaCharInfoFlag, flag);
    EXPECT_EQ(Back(), panel) << flag;
    EXPECT_FALSE(values.ContainsKey(Param::ArenaCharInfoFlag));
    manager->HideAll(FComponent::TYPE::Popup, false);
  }
}

TEST_F(LobbyUIManagerTest, TheWayBackFromAHeroineIsForgottenWithHer) {
  // Static, so that the table still exists when the fixture's destructor runs, which is after this
  // body has returned.
  static GameTable tables;
  AddStage(tables, 7, eSTAGETYPE::STAGE_MAIN_STORY);
  Tables::SetGame(tables);
  // Leaves the panel by a direct change instead of the back key, so nothing uses up the stored way
  // back, and then enters it a second time.
  const auto leaveBySideDoorAndReturn = [this] {
    Go(Panel::CHARINFO);
    Go(Panel::MAIN);
    Go(Panel::CHARINFO);
  };
  manager->JoinStageID = 7;
  leaveBySideDoorAndReturn();
  // Without the detour, stage 7 would lead to STORY, and the flag of 1 set below would lead to
  // ARENA_TITLE. CHARMAIN, the default, shows that neither outlived the first visit.
  EXPECT_EQ(Back(), Panel::CHARMAIN);
  values.SetValue(Param::ArenaCharInfoFlag, 1);
  leaveBySideDoorAndReturn();
  EXPECT_EQ(Back(), Panel::CHARMAIN);
}

TEST_F(LobbyUIManagerTest, TheBackKeyClosesPopupsFirst) {
  Go(Panel::STORYMAIN);
  manager->ShowUI("PlainPopup", false);
  bool answered = false;
  // Both answers set the same variable, so the check below proves that the back key closes the
  // question without choosing either of them.
  MessagePopup::YN(
      "Title", "Text", [&] { answered = true; }, [&] { answered = true; });
  Seconds(1);
  EXPECT_EQ(Back(), Panel::STORYMAIN);
  EXPECT_FALSE(answered || manager->IsActiveUI("MessagePopup"));
  EXPECT_TRUE(manager->IsActiveUI("PlainPopup"));
  manager->ShowUI("MessageToastPopup", false);  // which goes by itself
  // The toast doesn't count as the topmost popup: the key reaches the one beneath it.
  Back();
  EXPECT_FALSE(manager->IsActiveUI("PlainPopup"));

  manager->ShowUI("PlainPopup", true);  // it still opens: nothing happens
  EXPECT_EQ(Back(), Panel::STORYMAIN);
  EXPECT_TRUE(manager->IsActiveUI("PlainPopup"));
  // The same key works now, because the second that passed in the call before let the popup finish
  // opening.
  Back();
  manager->ShowUI("WaitPopup", true);
  // The wait popup swallows the key for as long as it is shown, so it has to be hidden from code.
  EXPECT_EQ(Back(), Panel::STORYMAIN);
  manager->HideUI("WaitPopup", false);

  manager->SetPanelType(Panel::MAIN, true);
  manager->OnEscape();  // the panel opens
  Seconds(1);
  EXPECT_FALSE(manager->IsActiveUI("MessagePopup"));
  // With no popup open and MAIN at rest there is nowhere left to go back to, so the key asks
  // whether to quit. The run ends only once Yes is tapped.
  Back();
  EXPECT_TRUE(manager->IsActiveUI("MessagePopup"));  // whether to quit
  EXPECT_FALSE(engine.runEnded());
  Tap(MessagePopup::GetMessagePopup() ? manager->GetUI("MessagePopup") : nullptr, "OnClickYes");
  EXPECT_TRUE(engine.runEnded());
}

TEST_F(LobbyUIManagerTest, TheGoodsBarFollowsThePopups) {
  Go(Panel::MAIN);
  FComponent* gold = manager->ShowUI("GoldPopup", true);
  FComponent* room = manager->ShowUI("RoomPopup", true);
  manager->ShowUI("PlainPopup", true);  // has no say in it
  Seconds(1);
  auto* bar = manager->GetUI<UIGoodsPopup>("GoodsPopup");
  ASSERT_TRUE(bar && bar->object().Live());
  // Three popups are open, but the list holds just the two that name a kind of goods.
  EXPECT_EQ(manager->ActivePopupList().size(), 2u);
  // The bar lies 5 above the popup it serves, here the one opened last of the two. When that
  // closes, the bar drops to 5 above the other.
  EXPECT_EQ(bar->GetPanelDepth(), room->GetPanelDepth() + 5);
  room->OnClickClose();
  Seconds(1);
  EXPECT_EQ(bar->GetPanelDepth(), gold->GetPanelDepth() + 5);
  room->SetUIActive(true, true);
  Seconds(1);
  room->OnClickClose();
  // The popup returns in the middle of the bar's change. The bar must end up where the last
  // request wants it, not where the interrupted change was heading.
  Seconds(0.15f);  // the bar is changing
  room->SetUIActive(true, true);
  Seconds(1);
  EXPECT_EQ(bar->GetPanelDepth(), room->GetPanelDepth() + 5);
  room->OnClickClose();
  Seconds(1);

  // One closes and the next opens: the bar, on its way out, comes back.
  UILobbyTestScreen::begun.clear();
  gold->OnClickClose();
  // No time has passed since the click: the panel beneath takes its parameters again as soon as
  // the last goods popup begins to close.
  EXPECT_EQ(UILobbyTestScreen::begun, "MainPanel ");
  room->SetUIActive(true, true);
  Seconds(1);
  EXPECT_TRUE(bar->object().Live());
  EXPECT_EQ(bar->GetPanelDepth(), room->GetPanelDepth() + 5);
  manager->HideAll(FComponent::TYPE::Popup, true);
  Seconds(1);
  EXPECT_FALSE(bar->object().Live());
}

TEST_F(LobbyUIManagerTest, TouchesAreBlockedWhileScreensMove) {
  manager->EnableBlockUI(false);
  FComponent* popup = manager->ShowUI("PlainPopup", true);
  EXPECT_TRUE(manager->IsBlockingUI());
  // The block lasts as long as the opening animation; the extra tenth keeps the check clear of the
  // exact end.
  Seconds(popup->GetOpenAniTime() + 0.1f);
  EXPECT_FALSE(manager->IsBlockingUI());

  manager->EnableBlockUI(true, 0.5f);
  Seconds(0.4f);
  // After this call 0.4 seconds pass, 0.8 since the first one, and the block still holds because
  // the time was restarted. Another 0.2 make 0.6, which is past the 0.5 asked for.
  manager->EnableBlockUI(true, 0.5f);  // counts anew
  Seconds(0.4f);
  EXPECT_TRUE(manager->IsBlockingUI());
  Seconds(0.2f);
  EXPECT_FALSE(manager->IsBlockingUI());
  // Without a time the block stays until it is switched off.
  manager->EnableBlockUI(true);
  Seconds(5);
  EXPECT_TRUE(manager->IsBlockingUI());
}

TEST_F(LobbyUIManagerTest, TheFirstPanelFollowsFromWhatWasPlayed) {
  static GameTable tables;
  enum Event { kStory = 11, kExchange, kMissions };
  // The EventType decides between the event panels: 1 gives the story stages and 3 the exchange
  // stages, while 2 has no panel of its own and ends on MAIN.
  for (auto [event, type] : {std::pair{kStory, 1}, {kExchange, 3}, {kMissions, 2}}) {
    GameTable::EventSet::Param& row = tables.EventSets.emplace_back();
    row.EventID = event;
    row.EventType = type;
  }
  // What to expect after a cleared stage: the panel, a parameter that must have been written on
  // the way, and whether the result popup opens.
  struct Case {
    eSTAGETYPE stage;
    int value;
    Panel panel;
    Param written = Param::StageID;
    bool result = true;
  };
  const Case cases[] = {
      {eSTAGETYPE::STAGE_MAIN_STORY, 0, Panel::STORY, Param::StoryStageID},
      {eSTAGETYPE::STAGE_DAILY, 0, Panel::DAILY},
      {eSTAGETYPE::STAGE_EVENT, kStory, Panel::EVENT_STORY_STAGE, Param::EventStagePopupType},
      {eSTAGETYPE::STAGE_EVENT_BONUS, kExchange, Panel::EVENT_CHANGE_STAGE, Param::EventStageID},
      {eSTAGETYPE::STAGE_EVENT, kMissions, Panel::MAIN, Param::EventID},
      {eSTAGETYPE::STAGE_TIMEATTACK, 0, Panel::TIMEATTACK},
      {eSTAGETYPE::STAGE_PVP_PROLOGUE, 0, Panel::EVENT_STORY_STAGE, Param::ArenaPrologueStageID},
      {eSTAGETYPE::STAGE_CHAR_STORY, 0, Panel::MAIN},
      {eSTAGETYPE::STAGE_SPECIAL, 0, Panel::MAIN, Param::DeckSel, false},
  };
  // The ID comes from the place in the array, so cases[0] becomes stage 1. The loop must go by
  // reference for that subtraction, and the loop further down works out the same ID for
  // StageClearID.
  for (const Case& each : cases) AddStage(tables, static_cast<int>(&each - cases) + 1, each.stage, each.value);
  Tables::SetGame(tables);

  // Wipes what the case before left behind, then prepares the lobby as if a stage had just been
  // left. The black scene is switched on each time, so finding it off later means that the manager
  // removed it.
  const auto enter = [this] {
    manager->SetPanelType(Panel::NULL_, true);
    manager->HideAll(FComponent::TYPE::Popup, false);
    values.ClearParameter();
    manager->kBlackScene->SwitchOn(true);
    AppMgr::Instance().SceneType = AppMgr::eSceneType::Stage;
    manager->Prepare();
    Seconds(1);
  };
  for (const Case& each : cases) {
    info.StageClearID = static_cast<int>(&each - cases) + 1;
    enter();
    SCOPED_TRACE(NameOf(each.stage));
    EXPECT_EQ(manager->PanelType(), each.panel);
    EXPECT_TRUE(values.ContainsKey(each.written));
    EXPECT_EQ(manager->IsActiveUI("BattleResultPopup"), each.result);
    // Only MAIN lifts the black scene by itself; on the other panels of this list it is still
    // there after a second.
    EXPECT_EQ(manager->kBlackScene->Live(), each.panel != Panel::MAIN);
  }

  // A lost stage names no row.
  info.StageClearID = -1;
  info.bStageFailure = true;
  info.SeleteCharUID = 42;
  enter();
  EXPECT_EQ(manager->PanelType(), Panel::MAIN);
  EXPECT_TRUE(manager->IsActiveUI("HowToBeStrongPopup"));
  EXPECT_EQ(values.GetValueOr<std::int64_t>(Param::HowToBeStrongCUID, 0), 42);

  // After a match the ranking list says where to go.
  info.bStageFailure = false;
  info.ArenaGameEnd_Flag = info.bArenaLose = true;
  info.MatchTeam().charlist.push_back(std::make_shared<TeamCharData>());
  enter();
  EXPECT_FALSE(info.ArenaGameEnd_Flag || info.bArenaLose);
  EXPECT_EQ(manager->PanelType(), Panel::ARENA_TITLE);
  EXPECT_TRUE(manager->IsActiveUI("ArenaLosePopup"));
  // ARENA_TITLE stays black until its own ranking list arrives. The list for the time attack must
  // not lift it, even though it comes through a similar call.
  manager->OnNetTimeAtkRankingList(1, nullptr);
  EXPECT_TRUE(manager->kBlackScene->Live());
  manager->OnNetArenaRankingList(1, nullptr);
  EXPECT_FALSE(manager->kBlackScene->Live());
  EXPECT_EQ(manager->PanelType(), Panel::ARENA_TITLE);
}

TEST_F(LobbyUIManagerTest, LoginPopupsFollowEachOther) {
  static GameConfig config;
  config.WebNotice = "https://example.com/news";
  Tables::SetConfig(config);
  // Only group 5 has both a running campaign and a step of 1, so its popup is the one campaign
  // popup that may follow the daily bonus.
  for (int group : {5, 6, 7}) {  // 6 has no campaign, 7 was seen and isn't complete
    auto record = std::make_shared<GllaMissionData>();
    record->GroupID = group;
    record->Step = group == 7 ? 2 : 1;
    info.GllaMissionList().push_back(record);
    if (group == 6) continue;
    auto mission = std::make_shared<GuerrillaMissionData>();
    mission->GroupID = group;
    mission->Type = "GM_LoginBonus";
    // The campaign runs from 100000 seconds before now to 100000 after, more than a day each way,
    // so the time of the run makes no difference.
    mission->StartDate = DateTime::Now() - TimeSpan::Seconds(1e5);
    mission->EndDate = DateTime::Now() + TimeSpan::Seconds(1e5);
    info.ServerData().GuerrillaMissionList.push_back(mission);
  }
  RecordList<GuerrillaMissionData> running;
  GameSupport::GetGuerrillaMissionListWithTimeByType(running, "GM_LoginBonus");
  const std::string campaign = running.empty() ? "" : "campaign5 ";  // its rule may not be built yet

  AppMgr::Instance().configData->m_ServiceType = Config::eServiceType::Japan;
  UILobbyTestScreen::notes.clear();
  manager->ShowDailyLoginPopup();
  // A second call before the first has finished starts the sequence from the top, which is why
  // "daily" is noted twice but the campaign only once.
  manager->ShowDailyLoginPopup();  // begins anew
  Seconds(2);
  EXPECT_EQ(UILobbyTestScreen::notes, "daily daily ");
  // One closing is for the daily bonus and one for the campaign, if there is one. The web notice
  // has to wait until the popups before it are gone.
  for (int i = 0; i < 2; ++i) {
    EXPECT_FALSE(manager->IsActiveUI("WebViewPopup"));
    manager->HideUI("DailyLoginBonusPopup", false);
    Seconds(0.1f);
  }
  Seconds(0.5f);
  EXPECT_EQ(UILobbyTestScreen::notes, "daily daily " + campaign);
  EXPECT_TRUE(manager->IsActiveUI("WebViewPopup"));
}

// The real scene, after the title and as the first one of a run.
TEST(LobbySceneTest, TheLobbyIsEntered) {
  OfflineAccount run;
  const auto expectLobby = [&](const char* how) {
    // A hundred frames of 0.05 make five seconds, enough for the scene to load and the first panel
    // to open.
    for (int i = 0; i < 100; ++i) run.engine.Frame(0.05f);
    const LobbyUIManager* lobby = LobbyUIManager::Instance();
    ASSERT_TRUE(lobby) << how;
    EXPECT_EQ(AppMgr::Instance().SceneType, AppMgr::eSceneType::Lobby);
    EXPECT_TRUE(lobby->IsActiveUI("MainPanel") && lobby->IsActiveUI("TopPanel")) << how;
    EXPECT_FALSE(lobby->kBlackScene->Live() || lobby->IsBlockingUI()) << how;
    EXPECT_FALSE(lobby->uiCamera()->multiTouch);
  };
  AppMgr::Instance().configData->_Tutorial = false;
  AppMgr::Instance().SceneType = AppMgr::eSceneType::Title;
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
  expectLobby("after the title");

  AppMgr::Instance().SceneType = AppMgr::eSceneType::None;
  AppMgr::Instance().configData->m_Network = false;
  // Emptied here so that the last check shows that the lobby, opened without a network, fills the
  // list itself.
  run.info().CharList().clear();
  Scenes::Open("Lobby");
  expectLobby("directly");
  EXPECT_FALSE(run.info().CharList().empty());
}

}  // namespace
