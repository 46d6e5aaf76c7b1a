/*
 * Walks the lobby's screens and takes a named shot of each. Where a screen needs data, the test
 * first writes it into GameInfo or adds it through NetLocalSvr, and sets the UIValue parameters
 * that say which entry to show. It then opens the screen with ShowUI or SetPanelType, lets some
 * frames go by and calls Shot. Data changed while a screen is already open needs a renewal before
 * the next shot. Apart from one checked tap on a costume, the pictures themselves are the outcome.
 */
#include "engine/scene/Scenes.h"
#include "game/app/Config.h"
#include "game/app/ResourceMgr.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/CommunityData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/InfluenceData.h"
#include "game/data/ItemData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/UserBuffEffectData.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/character/CharViewer.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/framework/FToggle.h"
#include "game/ui/framework/UIHoldGauge.h"
#include "game/ui/inventory/UIItemPanel.h"
#include "game/ui/inventory/UIUserCharListSlot.h"
#include "game/ui/inventory/UIUserInfoPopup.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UIMainPanel.h"
#include "game/ui/lobby/UIStoryPanel.h"
#include "game/ui/missions/friends/FriendConfirmPopup.h"
#include "game/ui/store/StoreBuyPopup.h"
#include "game/ui/store/UIStorePanel.h"
#include "game/ui/store/gacha/UIGachaPanel.h"
#include "game/ui/title/UITutorialPopup.h"
#include "tests/support/LobbyGallery.h"
#include "tests/support/ScreenStage.h"

namespace {

TEST_F(LobbyGallery, TheLobby) {
  Shot("lobby");
  Lobby()->GetUI("MainPanel")->Call("OnClick_MenuBtn");
  Frames(8);
  Shot("lobby-facilities");
  // The same handler runs a second time after the facilities shot, so that MenuPopup is opened
  // after an even number of presses.
  Lobby()->GetUI("MainPanel")->Call("OnClick_MenuBtn");
  Frames(8);
  Lobby()->ShowUI("MenuPopup", true);
  Frames(6);
  Shot("lobby-menu");
}

TEST_F(LobbyGallery, TheNoticeBoard) {
  GameInfo& info = GameInfo::Instance();
  const DateTime now = GameSupport::GetCurrentServerTime();
  // Counted from the current server time, facility 0 has 25 minutes to go and facility 2 ran out 3
  // minutes ago, so the board gets one job still running and one that is over.
  for (const auto& [place, minutes] : {std::pair{0, 25}, {2, -3}}) {
    info.FacilityList()[place]->Level = 1;
    info.FacilityList()[place]->Stats = +eFACILITYSTATS::USE;
    info.FacilityList()[place]->RemainTime = now.AddMinutes(minutes);
  }
  auto buff = std::make_shared<BuffEffectData>();
  buff->BuffEndTime = now.AddDays(3);
  // The buff points at a row of the game table instead of holding a copy. The first row will do,
  // but the table must not be empty, as front() needs an element.
  buff->TableData = &Tables::Game().Buffs.front();
  info.UserBuffEffectData().BuffEffectDataList = {buff};
  auto* panel = Lobby()->GetUI<UIMainPanel>("MainPanel");
  // The main panel is already up when the lists above change, so the notifications are set up
  // again and the panel is renewed and reopened by hand before its tabs are clicked.
  NotificationManager::Instance().Init();
  panel->Renewal(true);
  panel->OnUIOpen();
  Frames(12);
  for (const int tab : {0, 1, 2}) {
    panel->kNoticeTab->OnClickTab(tab);
    Frames(3);
    Shot("lobby-board-" + std::to_string(tab));
  }
}

TEST_F(LobbyGallery, Events) {
  Lobby()->ShowUI("EventModePopup", true);
  Pass(8);
  Shot("EventModePopup");
  Lobby()->HideUI("EventModePopup", false);
  // The event is picked before the panel is set, and the stage, box and reset screens further down
  // go on with the same event 1.
  UIValue::Instance().SetValue(UIValue::EParamType::EventID, 1);
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::EVENT_STORY_MAIN);
  Pass(12);
  Shot("event-story");
  Lobby()->GetUI("EventmodeStoryMainPanel")->Call("OnClick_EventRuleBtn");
  Pass(8);
  Shot("EventRulePopup");
  Lobby()->HideUI("EventRulePopup", false);
  // The stages are reached through the panel's own button, whereas the box below is set directly
  // as a panel type.
  Lobby()->GetUI("EventmodeStoryMainPanel")->Call("OnClick_EventEnterBtn");
  Pass(12);
  Shot("event-stages");
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::EVENT_STORY_GACHA);
  Pass(12);
  Shot("event-box");
  Lobby()->ShowUI("EventmodeStoryResetGachaPopup", true);
  Pass(8);
  Shot("EventmodeStoryResetGachaPopup");
  Lobby()->HideUI("EventmodeStoryResetGachaPopup", false);
}

TEST_F(LobbyGallery, AnEventThatExchanges) {
  using ePANELTYPE = LobbyUIManager::ePANELTYPE;
  UIValue::Instance().SetValue(UIValue::EParamType::EventID, 2);
  // Only the first entry spells out std::pair. It fixes the type to which the bare braces after it
  // are converted, and the literal becomes a const char*, so names of different lengths fit in one
  // list.
  for (const auto& [panel, name] : {std::pair(ePANELTYPE::EVENT_CHANGE_MAIN, "event-market"),
                                    {ePANELTYPE::EVENT_CHANGE_STAGE, "event-market-stages"},
                                    {ePANELTYPE::EVENT_CHANGE_REWARD, "event-market-stalls"}}) {
    Lobby()->SetPanelType(panel);
    Pass(12);
    Shot(name);
  }
  Lobby()->ShowUI("EventmodeExchangeStoryPopup", true);
  Pass(8);
  Shot("EventmodeExchangeStoryPopup");
  Lobby()->HideUI("EventmodeExchangeStoryPopup", false);
}

TEST_F(LobbyGallery, TheContestOfTheFactions) {
  GameInfo& info = GameInfo::Instance();
  info.InfluenceMissionData().GroupID = 1;
  info.InfluenceMissionData().InfluID = 2;
  info.InfluenceMissionData().RwdFlag = 2;
  info.InfluenceMissionData().TgtRwdFlag = 1u << 15;
  info.InfluenceMissionData().Val = {0, 0, 4};
  // The total is the sum of the two factions' points below, 5,000 + 7,600 = 12,600. Change them
  // together, or the shares no longer add up.
  info.InfluenceData().TotalPoint = 12'600;
  info.InfluenceData().Infos = {{5'000, 1, 0}, {7'600, 2, 0}};
  // Adds ranks 1 to 5 with 9,000 / rank points, that is 9,000, 4,500, 3,000, 2,250 and 1,800, so
  // the points fall as the rank number grows. The 8-bit rank is promoted to int in to_string and
  // comes out as a digit.
  for (std::uint8_t rank = 1; rank < 6; ++rank)
    info.InfluenceRankData().Infos.push_back({"Player " + std::to_string(rank), rank, 1, 9'000u / rank, rank, 40});
  info.InfluenceRankData().IdInRankTable = 2;
  NetLocalSvr::Instance().AddItem(37001, 12);
  for (const char* screen :
       {"InfluenceSelectionPopup", "InfluenceMainPopup", "InfluenceRankingPopup", "InfluenceRewardPopup"}) {
    Lobby()->ShowUI(screen, true);
    Pass(10);
    Shot(screen);
    Lobby()->HideUI(screen, false);
  }
}

TEST_F(LobbyGallery, FriendsAndTheTower) {
  CommunityData& community = GameInfo::Instance().CommunityData();
  // Makes seven users. 1 to 4 become friends, 5 goes to the list of those asked, and 6 and 7 are
  // suggestions.
  for (int i = 1; i < 8; ++i) {
    auto user = std::make_shared<FriendUserData>();
    user->NickName = "Wanderer " + std::to_string(i);
    user->UUID = 7'000'000'000'000'000 + i;
    user->UserMark = i;
    user->Rank = 12 * i;
    // The last visits lie 50,000 seconds apart: about 14 hours ago for the first user and about
    // four days ago for the seventh.
    user->LastConnectTime = GameSupport::GetCurrentServerTime().AddSeconds(-50'000 * i);
    // The flags vary from user to user so that the rows differ: odd numbers have the point flag,
    // only the second has the room flag, and only the third has no arena info.
    user->FriendPointTakeFlag = i % 2 == 1;
    user->FriendRoomFlagWithMyRoom = i == 2;
    user->HasArenaInfo = i != 3;
    (i < 5 ? community.FriendList : i == 5 ? community.FriendToAskList : community.FriendSuggestList).push_back(user);
    // The seventh user is in two lists at once. Both hold the same object, so a change made
    // through one list shows in the other.
    if (i == 7) community.FriendAskFromUserList.push_back(user);
  }
  FComponent* friends = Lobby()->ShowUI("FriendPopup", true);
  for (const int tab : {0, 1, 2}) {
    friends->object().Below<FTab>()->OnClickTab(tab);
    Pass(8);
    Shot("friends-" + std::to_string(tab));
  }
  Lobby()->HideUI("FriendPopup", false);
  // Takes the first friend from the list filled above, so it must come after the loop.
  FriendConfirmPopup::ShowFriendConfirmPopup(community.FriendList[0]);
  Pass(8);
  Shot("FriendConfirmPopup");
  Lobby()->HideUI("FriendConfirmPopup", false);
  for (const char* screen : {"ArenaTowerMainPanel", "ArenaTowerStagePanel", "FriendTooltipPopup"}) {
    Lobby()->ShowUI(screen, true);
    Pass(10);
    Shot(screen);
    Lobby()->HideUI(screen, false);
  }
}

TEST_F(LobbyGallery, TheWayToAStage) {
  // Stage 1 is entered as cleared before the story panels open, with two of its three mission
  // entries filled and the last left at 0.
  GameInfo::Instance().StageClearList().push_back(std::make_shared<StageClearData>(1));
  GameInfo::Instance().StageClearList().back()->Mission = {1, 2, 0};
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::STORYMAIN);
  Frames(10);
  Shot("story-hub");
  UIValue::Instance().SetValue(UIValue::EParamType::StoryStageID, 2);
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::STORY);
  Frames(12);
  Lobby()->GetUI<UIStoryPanel>("StoryPanel")->kDifficultyTab->OnClickTab(0);
  Frames(2);
  Shot("story-chapter");
  for (const int stage : {2, 4}) {  // the second asks for supporters
    // StageDetailPopup gets no argument for its stage, so the value has to be set before each
    // opening.
    UIValue::Instance().SetValue(UIValue::EParamType::StageID, stage);
    Lobby()->ShowUI("StageDetailPopup", true);
    Pass(8);
    Shot("story-stage-" + std::to_string(stage));
    Lobby()->HideUI("StageDetailPopup", false);
  }
}

TEST_F(LobbyGallery, TheOptions) {
  for (const char* screen : {"OptionPopup", "KeySetupPopup", "GamePadPopup", "MailBoxPopup", "FirstCharSelectPopup"}) {
    Lobby()->ShowUI(screen, true);
    Frames(6);
    Shot(screen);
    // Each popup is hidden before the next is shown, so that no picture has the previous one lying
    // in it.
    Lobby()->HideUI(screen, false);
  }
}

TEST_F(LobbyGallery, TheStore) {
  // The purse is filled before the store opens, so the first tab is already drawn with 2,000 cash.
  GameInfo::Instance().UserData().Goods[+eGOODSTYPE::CASH] = 2'000;
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::STORE);
  Frames(12);
  auto* store = Lobby()->GetUI<UIStorePanel>("StorePanel");
  for (int tab = 0; tab < 5; ++tab) {
    store->kMainTab->OnClickTab(tab);
    Frames(6);
    Shot("store-" + std::to_string(tab));
  }
  // The loop ended on tab 4, so tab 1 is chosen again before its slot is clicked. The found row is
  // dereferenced at once, which means display goods 38 must exist in the client table.
  store->kMainTab->OnClickTab(1);
  store->OnClickSlot(*Tables::Client().FindStoreDisplayGoods(38));
  Frames(6);
  Shot("store-wardrobe");
  for (const int ware : {28, 49, 88}) {  // a heroine, an item, a month's pack
    StoreBuyPopup::Show(*Tables::Client().FindStoreDisplayGoods(ware), FComponent::ePOPUPGOODSTYPE::MPOINT_NONE_BTN,
                        {});
    Frames(8);
    Shot("store-question-" + std::to_string(ware));
    Lobby()->HideUI("StoreBuyPopup", false);
  }
}

TEST_F(LobbyGallery, HeroinesWhoJoin) {
  DirectorUIManager& scenes = DirectorUIManager::Instance();
  for (int heroine = 1; heroine <= 13; ++heroine) {
    scenes.PlayCharBuy(heroine);
    // Two shots are taken of one scene: the near one after Pass(16) and the other after a further
    // Pass(20). OnClick_Next then moves the scene on before the next heroine is played.
    Pass(16);
    Shot("joins-" + std::to_string(heroine) + "-near");
    Pass(20);
    Shot("joins-" + std::to_string(heroine));
    scenes.OnClick_Next();
  }
}

TEST_F(LobbyGallery, TheWeeksMissions) {
  WeekMissionData& week = GameInfo::Instance().WeekMissionData();
  // Slots 1, 2 and 3 have nothing left and their bits in the flag are set. Slot 6 has nothing left
  // either, but bit 6 is clear, while slots 0, 4 and 5 still have 4, 2 and 10 to go.
  week.fMissionRemainCntSlot = {4, 0, 0, 0, 2, 10, 0};
  week.fMissionRewardFlag = 0b10001110;
  Lobby()->ShowUI("WeeklyMissionPopup", true);
  Frames(6);
  Shot("WeeklyMissionPopup");
  // Empty braces set the whole array to zero. The new flag adds bits 4 and 5 to those set before
  // and leaves 0 and 6 clear. The popup is still open, so Renewal makes it take up the new values.
  week.fMissionRemainCntSlot = {};
  week.fMissionRewardFlag = 0b10111110;
  Lobby()->Renewal("WeeklyMissionPopup");
  Frames(3);
  Shot("WeeklyMissionPopup-bonus");
}

TEST_F(LobbyGallery, TheBook) {
  using Param = UIValue::EParamType;
  // The weapon page below asks for row 1002 and the supporter page for row 3, so both are put in
  // the account before the book opens.
  for (int row : {1002, 1003}) NetLocalSvr::Instance().AddWeapon(row);
  for (int row : {2, 3, 4}) NetLocalSvr::Instance().AddCard(row);
  const std::tuple<const char*, eBookGroup, int> pages[] = {{"BookMainPopup", eBookGroup::None, 0},
                                                            {"BookCharListPopup", eBookGroup::None, 0},
                                                            {"BookCharInfoPopup", eBookGroup::None, 1},
                                                            {"BookItemListPopup", eBookGroup::Supporter, 0},
                                                            {"BookCardInfoPopup", eBookGroup::Supporter, 3},
                                                            {"BookWeaponInfoPopup", eBookGroup::Weapon, 1002},
                                                            {"BookMonsterInfoPopup", eBookGroup::Monster, 101}};
  for (const auto& [screen, group, entry] : pages) {
    // Both values are written on each round, even as None and 0, so that no page picks up the
    // group or entry of the page before it.
    UIValue::Instance().SetValue(Param::BookItemListType, group);
    UIValue::Instance().SetValue(Param::BookItemID, entry);
    Lobby()->ShowUI(screen, true);
    Pass(16);
    Shot(screen);
    Lobby()->HideUI(screen, false);
  }
}

TEST_F(LobbyGallery, WhatALoginBrings) {
  GameInfo& info = GameInfo::Instance();
  info.UserData().LoginBonusGroupCnt = 3;
  Lobby()->ShowDailyLoginPopup(false);
  Frames(26);
  Shot("DailyLoginBonusPopup");
  auto progress = std::make_shared<GllaMissionData>();
  // Group 9 ties three things together: this progress, the missions made below and the first
  // argument of InitGuerrillaLoginPopup. They have to carry the same number.
  progress->GroupID = 9;
  progress->Count = 2;
  info.GllaMissionList() = {progress};
  for (std::size_t days : {3u, 5u, 15u}) {
    auto& missions = info.ServerData().GuerrillaMissionList;
    // The list is emptied and refilled for each length, so the rounds show exactly 3, 5 and 15
    // days and nothing carried over.
    missions.clear();
    while (missions.size() < days) {
      auto mission = std::make_shared<GuerrillaMissionData>();
      mission->GroupID = 9;
      // The span began two days ago and lasts twenty, so it ends eighteen days from now and the
      // current time falls inside it.
      mission->StartDate = GameSupport::GetCurrentServerTime().AddDays(-2);
      mission->EndDate = mission->StartDate.AddDays(20);
      mission->RewardType = +eREWARDTYPE::GOODS;
      mission->RewardValue = 1000;
      missions.push_back(mission);
    }
    // The popup opened by ShowDailyLoginPopup stays up through the rounds and is only set up anew,
    // which is why it is fetched here and not shown again.
    Lobby()->GetUI("DailyLoginBonusPopup")->Call("InitGuerrillaLoginPopup", {9, 0, {}});
    Frames(26);
    Shot("DailyLoginBonusPopup-" + std::to_string(days));
  }
}

TEST_F(LobbyGallery, TheProfile) {
  GameInfo& info = GameInfo::Instance();
  info.UserData().NickName = "Nightwatch Captain";
  info.StageClearList().push_back(std::make_shared<StageClearData>(1));
  UIValue::Instance().SetValue(UIValue::EParamType::UserInfoPopup, 0);
  Lobby()->ShowUI("UserInfoPopup", true);
  Frames(10);
  Shot("profile");
  Lobby()->ShowUI("UserIconSeletePopup", true);
  Frames(8);
  Shot("profile-icons");
  // The icon popup was opened over the profile and has to go before the profile's second tab is
  // clicked and shot.
  Lobby()->HideUI("UserIconSeletePopup", false);
  Lobby()->GetUI<UIUserInfoPopup>("UserInfoPopup")->kPageTab->OnClickTab(1);
  Frames(3);
  Shot("achievements");
}

TEST_F(LobbyGallery, TheHeroines) {
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::CHARMAIN);
  Frames(10);
  Shot("heroines");
  // The panel is told which heroine to show by the unique id of the one owned, not by her table
  // row. front() needs at least one heroine in the account.
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, GameInfo::Instance().CharList().front()->CUID);
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
  Frames(12);
  Shot("heroine");
}

// LESSON=3 shows the rows of that state.
TEST_F(LobbyGallery, TheFirstLessons) {
  const char* wanted = std::getenv("LESSON");
  // Without LESSON the state is 1. A value that is not a number becomes 0 through atoi.
  UIValue::Instance().SetValue(UIValue::EParamType::TutorialState, wanted ? std::atoi(wanted) : 1);
  UIValue::Instance().SetValue(UIValue::EParamType::TutorialStep, 1);
  Lobby()->ShowUI("TutorialPopup", false);
  Pass(8);
  // The popup is looked up again on each round, and the loop ends when it is no longer active or
  // has no row left to show.
  while (auto* lesson = Lobby()->GetActiveUI<UITutorialPopup>("TutorialPopup")) {
    if (!lesson->TutorialData()) break;
    Shot("lesson-" + std::to_string(lesson->TutorialData()->ID));
    // The row is remembered before the click so that the comparison below can tell whether the
    // click moved the lesson on. Without the call to Next a lesson that stays put would be shot
    // again and again.
    const auto* row = lesson->TutorialData();
    lesson->OnClickMaskBtn();
    Pass(12);
    if (lesson->TutorialData() == row) lesson->Next();  // it waits for an answer, which only a tutorial gets
    Pass(4);
  }
}

TEST_F(LobbyGallery, AHeroinesTabs) {
  GameInfo& info = GameInfo::Instance();
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, info.CharList().front()->CUID);
  info.CharList().front()->PassviePoint = 12;
  info.CharList().front()->Level = 12;
  // Adds weapons 1001 to 1004 and supporters 2, 4, 6 and 8, so that the tabs for weapons and
  // supporters have entries to list.
  for (int thing = 1; thing < 5; ++thing) {
    NetLocalSvr::Instance().AddWeapon(1000 + thing);
    NetLocalSvr::Instance().AddCard(thing * 2);
  }
  // EquipCard holds the unique id of an owned card, not its table row, so the cards have to be
  // added first.
  info.CharList().front()->EquipCard[0] = info.CardList().back()->CardUID;
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
  Pass(12);
  const auto tab = [this](int index) {
    Lobby()->GetUI<UICharInfoPanel>("CharInfoPanel")->kMainTab->OnClickTab(index);
    Pass(20);
  };
  const auto popup = [this](const char* name) {
    Lobby()->ShowUI(name, true);
    Pass(8);
    Shot(name);
    Lobby()->HideUI(name, false);
  };
  tab(1);
  Shot("heroine-weapons");
  tab(2);
  Shot("heroine-skills");
  // The skill popups read their slot and skill from UIValue, so each value is set just before the
  // popup that uses it.
  UIValue::Instance().SetValue(UIValue::EParamType::CharEquipSkillSlot, 1);
  popup("CharSkillSeletePopup");
  for (int skill : {1001, 1102}) {
    UIValue::Instance().SetValue(UIValue::EParamType::CharSkillPassiveID, skill);
    popup("SkillPassvieLeveUpPopup");
  }
  tab(3);
  Shot("heroine-supporters");
  tab(4);
  // The list is looked up only after tab 4 has been opened. Cell 1 is the second costume, and it
  // is tapped through its button as a player would, not called directly.
  const auto* costumes = Lobby()->GetUI("CharInfoPanel")->object().Below<FList>();
  EXPECT_EQ(Hand::Tap(costumes->ListItem()[1].mGameObject->Own<PushButton>()), "");
  Pass(20);
  Shot("heroine-costumes");
  UIValue::Instance().SetValue(UIValue::EParamType::CharSeletePopupType, +eCharSelectFlag::STAGE);
  for (const char* name : {"CharSeletePopup", "CharWeaponSeletePopup", "CharCardSeletePopup", "CharGradeUpPopup",
                           "ResultCharGradeUpPopup", "CharAwakenSkillPopup"})
    popup(name);
}

TEST_F(LobbyGallery, WeaponsGemsAndSupportersGrow) {
  NetLocalSvr& account = NetLocalSvr::Instance();
  UIValue& values = UIValue::Instance();
  // Each round overwrites the value, so the popups below show the last piece added: weapon 1004,
  // supporter 6 and gem 222. Listing 1004 and 6 twice leaves a second copy of each in the account.
  for (int row : {1002, 1003, 1004, 1004}) values.SetValue(UIValue::EParamType::WeaponUID, account.AddWeapon(row));
  for (int row : {2, 3, 4, 6, 6}) values.SetValue(UIValue::EParamType::CardUID, account.AddCard(row));
  for (int row : {111, 122, 133, 222}) values.SetValue(UIValue::EParamType::GemUID, account.AddGem(row));
  for (int row : {1001, 1002, 1003, 1011, 1012, 1044}) account.AddItem(row, 12);
  const auto gem = GameInfo::Instance().GemList().back();
  gem->Wake = 2;
  // Two of the five option slots are filled, in line with Wake, and the other three hold -1. The
  // temporary option 23 with value 7 is given index 1, and slot 1 of the array holds option 22
  // with value 10.
  gem->RandOptID = {21, 22, -1, -1, -1};
  gem->RandOptValue = {4, 10, 0, 0, 0};
  gem->TempOptIndex = 1;
  gem->TempOptID = 23;
  gem->TempOptValue = 7;
  values.SetValue(UIValue::EParamType::WeaponGemIndex, 1);

  const std::pair<const char*, const char*> popups[] = {{"WeaponInfoPopup", ""},
                                                        {"WeaponLevelUpPopup", "OnClick_AutoMatBtn"},
                                                        {"WeaponGemSeletePopup", "OnClick_GemAutoEpuipBtn"},
                                                        {"WeaponGradeUpPopup", ""},
                                                        {"ResultWeaponGradeUpPopup", ""},
                                                        {"WeaponSkillLevelUpPopup", ""},
                                                        {"ResultWeaponSkillLevelUpPopup", ""},
                                                        {"CardInfoPopup", ""},
                                                        {"CardLevelUpPopup", "OnClick_AutoMatBtn"},
                                                        {"CardGradeUpPopup", ""},
                                                        {"ResultCardGradeUpPopup", ""},
                                                        {"CardSkillLevelUpPopup", ""},
                                                        {"ResultCardSkillLevelUpPopup", ""},
                                                        {"GemInfoPopup", ""},
                                                        {"GemLevelUpPopup", "OnClick_AutoMatBtn"},
                                                        {"GemGradeUpPopup", ""},
                                                        {"ResultGemGradeUpPopup", ""},
                                                        {"GemOptChangePopup", ""}};
  for (const auto& [screen, first] : popups) {
    FComponent* popup = Lobby()->ShowUI(screen, true);
    Pass(8);
    // The handler is called only where the entry names one, and only after the popup has had time
    // to open. The longer wait that follows lets its effect reach the picture.
    if (*first) popup->Call(first);
    Pass(16);
    Shot(screen);
    Lobby()->HideUI(screen, false);
  }
}

TEST_F(LobbyGallery, Summons) {
  GameInfo& info = GameInfo::Instance();
  info.UserData().Goods[+eGOODSTYPE::CASH] = 5'000;
  NetLocalSvr::Instance().AddItem(2003, 4);
  constexpr int kFirstPickup = 15'011, kGroup = 1;
  for (const int order : {1, 2}) {
    // Copies a whole mission that the server list already has and changes only the fields that
    // matter here, so the others keep usable values. The list must hold at least one mission.
    auto mission = std::make_shared<GuerrillaMissionData>(*info.ServerData().GuerrillaMissionList.front());
    mission->EndDate = GameSupport::GetCurrentServerTime().AddDays(1);
    mission->Condition = kFirstPickup;
    mission->GroupID = kGroup;
    mission->GroupOrder = order;
    // Gives goals of 100 and 150. The progress of 120 entered below lies between them, so the
    // first goal is reached and the second is not.
    mission->Count = 50 + order * 50;
    info.ServerData().GuerrillaMissionList.push_back(mission);
  }
  info.GllaMissionList().push_back(std::make_shared<GllaMissionData>(GllaMissionData{kGroup, 120, 1}));
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::GACHA);
  Pass(14);
  auto* panel = Lobby()->GetUI<UIGachaPanel>("GachaPanel");
  for (const int tab : {1, 0, 3, 4, 5, 6}) {
    panel->SetSeleteTab(tab);
    Pass(4);
    Shot("summon-" + std::to_string(tab));
  }
  // The loop ended on tab 6, so tab 3 is chosen again before the percentage and draw buttons are
  // pressed.
  panel->SetSeleteTab(3);
  panel->OnClick_PercentageBtn();
  Pass(8);
  Shot("GachaDetailPopup");
  Lobby()->HideUI("GachaDetailPopup", false);
  panel->OnClick_GachaBtnUnit_01();
  Pass(8);
  Shot("BuyPopup");
  // Confirms the draw, so the result popup shown next comes from a real purchase against the local
  // account, paid for out of what was put there above.
  Lobby()->GetUI("BuyPopup")->Call("OnClick_BuyBtn");
  Pass(10);
  Shot("GachaResultPopup");
  Lobby()->HideUI("GachaResultPopup", false);
  for (const char* name : {"GachaConfirmPopup", "GachaGreetingsPopup"}) {
    std::vector<RewardData>& rewards = info.RewardList();
    constexpr int kTalks = 8;  // a card with a greeting
    // rewards is a reference, so this replaces the account's own reward list with a single card.
    // The call to AddCard supplies the unique id of a card that the account really owns, and index
    // 0 below can only mean this entry.
    rewards = {{NetLocalSvr::Instance().AddCard(kTalks), +eREWARDTYPE::CARD, kTalks, 1, false}};
    UIValue::Instance().SetValue(UIValue::EParamType::GachaRewardIndex, 0);
    Lobby()->ShowUI(name, false);
    Pass(30);
    Shot(name);
    Lobby()->HideUI(name, false);
  }
}

// Every heroine, and what she fights with.
TEST_F(LobbyGallery, HeroinesAndWeaponsBeforeTheirCameras) {
  RenderTargetChar& heroines = RenderTargetChar::Instance();
  RenderTargetWeapon& weapons = RenderTargetWeapon::Instance();
  // Both render targets are switched on before anything is loaded into them, as the pictures below
  // only show what these two draw.
  heroines.object().SwitchOn(true);
  weapons.object().SwitchOn(true);
  // Hangs a texture on the lobby as a picture of the given size, moved sideways by x. The holder
  // carries a panel with a very high depth to bring the picture in front of the lobby's own
  // screens, and both objects are put on the interface layer.
  const auto view = [](const char* texture, float x, int width, int height) {
    SceneObject* holder = NewObject("View", &Lobby()->object());
    holder->SetLayer(LayerCamera::kInterface);
    holder->SetLocal({{x, 0, 0}, {}, {1, 1, 1}});
    holder->Attach<Panel>()->depth = 800'000;
    auto* picture = NewObject("Picture", holder)->Attach<TextureView>();
    picture->object().SetLayer(LayerCamera::kInterface);
    picture->object().SetLocal({});
    picture->texture = ResourceMgr::Instance().LoadResourceFromCache<Texture>(texture);
    picture->SetSize(width, height);
  };
  view("Screens/HeroineView", -340, 560, 700);
  view("Screens/WeaponView", 300, 660, 440);
  // The two pictures stay as they are while the contents of their textures change. Each heroine is
  // loaded together with the weapon she starts with, so one shot shows the pair.
  for (const GameTable::Character::Param& row : Tables::Game().Characters) {
    heroines.InitRenderTargetChar(row.ID, -1, false, eCharacterType::Character);
    weapons.InitRenderTargetWeapon(row.InitWeapon, -1, true);
    Pass(4);
    Shot("view-" + std::to_string(row.ID));
  }
}

TEST_F(LobbyGallery, TheInventory) {
  NetLocalSvr& account = NetLocalSvr::Instance();
  std::int64_t item = 0;
  for (int row : {1001, 1002, 1003, 1004, 1104}) account.AddWeapon(row);
  for (int row : {2, 3, 4, 6}) account.AddCard(row);
  for (int row : {111, 122, 133}) account.AddGem(row);
  for (int row : {1001, 1002, 1011, 1021, 1044, 1056}) account.AddItem(row, 12);
  // Leaves the unique id of the last stack in the list, which the sale and the item popup further
  // down both use. It stays 0 if there are no items.
  for (const auto& stack : GameInfo::Instance().ItemList()) item = stack->ItemUID;
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::ITEM);
  Pass(14);
  Shot("inventory");
  auto* inventory = Lobby()->GetUI<UIItemPanel>("ItemPanel");
  // Ends on tab 0, which is therefore the one the sale below works on. Tab 3 is left out here and
  // opened later for the items.
  for (const int tab : {4, 2, 1, 0}) {
    inventory->kMainTab->OnClickTab(tab);
    Lobby()->ShowUI("ItemFilterPopup", true);
    Pass(8);
    Shot("ItemFilterPopup-" + std::to_string(tab));
    Lobby()->HideUI("ItemFilterPopup", false);
  }
  // The order counts: the first call enters the sale, the second picks pieces for it, and
  // OnClick_SellOK then brings up the question. That popup is hidden without an answer, so the
  // sale is not confirmed.
  inventory->OnClick_ItemMenu01Btn();
  inventory->OnClick_AutoMatBtn();
  Pass(4);
  Shot("inventory-sale");
  inventory->OnClick_SellOK();
  Pass(8);
  Shot("SellPopup");
  Lobby()->HideUI("SellPopup", false);
  inventory->OnClick_ItemMenu02Btn();
  Pass(4);
  Shot("inventory-lock");
  inventory->kMainTab->OnClickTab(3);
  inventory->OnClick_ItemMenu01Btn();
  // The stack is picked by its unique id, after the tab with the items is open and the sale has
  // been entered again.
  inventory->SeleteItem(item);
  Pass(4);
  Shot("inventory-items");
  UIValue::Instance().SetValue(UIValue::EParamType::ItemUID, item);
  Lobby()->ShowUI("ItemInfoPopup", true);
  Pass(8);
  Shot("ItemInfoPopup");
  Lobby()->GetUI("ItemInfoPopup")->Call("OnClick_AcquisitionTabBtn");
  Pass(2);
  Shot("ItemInfoPopup-where");
  Lobby()->GetUI("ItemInfoPopup")->Call("OnClick_SelBtn");
  Pass(8);
  Shot("SellSinglePopup");
}

TEST_F(LobbyGallery, AHeroineOverTheWholeScreen) {
  CharViewer::CreateCharPopup({+eREWARDTYPE::COSTUME, 1002, 1});
  Pass(10);
  Shot("viewer");
  // The viewer is closed through its own handler and a second shot follows, to show what the lobby
  // looks like once it has gone.
  Lobby()->GetUI("CharViewerPopup")->OnClickClose();
  Pass(10);
  Shot("viewer-closed");
}

TEST_F(LobbyGallery, AnotherLevelOfTheAccount) {
  UIValue::Instance().SetValue(UIValue::EParamType::UserLevel, 2);
  Lobby()->ShowUI("UserRankUpPopup", true);
  Pass(8);
  Shot("rank-up");
}

TEST_F(LobbyGallery, DailyStagesAndThoseAgainstTheClock) {
  for (const auto& [panel, stage, name] : {std::tuple{LobbyUIManager::ePANELTYPE::DAILY, 60011, "daily"},
                                           std::tuple{LobbyUIManager::ePANELTYPE::TIMEATTACK, 80001, "time-attack"}}) {
    Lobby()->SetPanelType(panel);
    Pass(12);
    Shot(name);
    UIValue::Instance().SetValue(UIValue::EParamType::StageID, stage);
    Lobby()->ShowUI("StageDetailPopup", true);
    Pass(8);
    // The name is made a std::string first, because two C strings cannot be joined with a plus
    // sign.
    Shot(std::string(name) + "-stage");
    Lobby()->HideUI("StageDetailPopup", false);
  }
}

TEST_F(LobbyGallery, TheMiniGames) {
  Lobby()->ShowUI("SpecialModePopup", true);
  Frames(8);
  Shot("mini-games");
  // Opened on top of SpecialModePopup, which is not hidden in between.
  Lobby()->ShowUI("SpecialModeChangePopup", true);
  Frames(8);
  Shot("mini-games-change");
}

TEST_F(LobbyGallery, BoxesAndHints) {
  using Param = UIValue::EParamType;
  NetLocalSvr& account = NetLocalSvr::Instance();
  for (const int row : {2009, 2007, 2005, 20033}) {
    account.AddItem(row, 3);
    // GetItemData looks the box up by table row and yields the owned stack, whose unique id the
    // popup needs. The box must therefore be added before the lookup.
    UIValue::Instance().SetValue(Param::ItemUID, GameInfo::Instance().GetItemData(row)->ItemUID);
    Lobby()->ShowUI("ItemPackageInfoPopup", true);
    Pass(8);
    Shot("box-" + std::to_string(row));
    Lobby()->HideUI("ItemPackageInfoPopup", false);
  }
  // ItemUID is not set again here, so it was last written for box 20033 in the loop above.
  UIValue::Instance().SetValue(Param::ChoicePopupType, 1);
  Lobby()->ShowUI("ChoiceitemPopup", true);
  Pass(8);
  Shot("box-choice");
  Lobby()->HideUI("ChoiceitemPopup", false);

  account.AddItem(1001, 30);
  const auto her = GameInfo::Instance().CharList().front();
  UIValue::Instance().SetValue(Param::HowToBeStrongCUID, her->CUID);
  FComponent* hints = Lobby()->ShowUI("HowToBeStrongPopup", true);
  Pass(8);
  Shot("hints");
  for (const char* hint : {"OnClick_HelpCharSkillGetBtn", "OnClick_HelpWeaponLevelUpBtn"}) {
    hints->Call(hint);
    Pass(2);
    // Adding 8 skips the letters of OnClick_, so the shots are named hints-HelpCharSkillGetBtn and
    // hints-HelpWeaponLevelUpBtn. The brackets make the pointer move before the text is joined.
    Shot(std::string("hints-") + (hint + 8));
  }
  hints->object().Below<FToggle>()->OnClickToggle(0);
  Pass(2);
  Shot("hints-items");
}

TEST_F(LobbyGallery, TheHoldGaugeFills) {
  // The gauge is started directly on the lobby, with no button held, and the shot comes after
  // Frames(10).
  Lobby()->kHoldGauge->Show(0, 0, 0, 1.5f);
  Frames(10);
  Shot("lobby-hold-gauge");
}

}  // namespace
