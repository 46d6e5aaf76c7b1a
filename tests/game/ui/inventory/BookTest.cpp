/*
 * Walks through the book of monsters, cards, weapons and heroines as a player would, and takes
 * pictures of its pages. The tests of BookTest prepare records in the account, open the book
 * through the menu and then tap from list to page and back, checking that the marks for new things
 * go once they were seen. BookPictures shows the same screens directly: it puts the wanted id or
 * list type into UIValue, shows the screen, lets time pass and takes the shot. In both, the
 * records must be there before the screen that lists them is opened.
 */
#include <cstring>

#include "engine/services/Preferences.h"
#include "game/data/BookData.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameConfig.h"
#include "game/offline/NetLocalSvr.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/UICharListSlot.h"
#include "game/ui/lobby/NotificationManager.h"
#include "tests/support/LobbyGallery.h"
#include "tests/support/LobbyVisit.h"

namespace {

class BookTest : public LobbyVisit {
 protected:
  void OpenBook() {
    // The records were put into the lists directly, so the notices are worked out anew before the
    // book shows them.
    NotificationManager::Instance().Init();
    Tap("TopPanel", "OnClick_OptionBtn");
    Seconds(1);
    TapCell("MenuPopup", 0);
    Seconds(1);
  }
  // Finds the first part of that type with exactly this name below an active screen. The screen
  // has to be active, for its object is used unchecked; a name that isn't found gives null.
  template <class T>
  static T* Part(const char* screen, const char* name) {
    for (T* part : Screens().GetActiveUI(screen)->object().BelowAll<T>(true))
      if (part->object().name == name) return part;
    return nullptr;
  }
  // The label must exist: unlike Shows, this doesn't check for null.
  static std::string Words(const char* screen, const char* label) { return Part<TextLabel>(screen, label)->text; }
  // False for a part that is hidden as well as for one that isn't there at all, so a false answer
  // doesn't prove that the name is right.
  static bool Shows(const char* screen, const char* part) {
    auto* sprite = Part<AtlasSprite>(screen, part);
    return sprite && sprite->Live();
  }
  // The 0 leaves the record without any state, which makes the monster a new one.
  void Meet(int monster) { run.info().MonsterBookList().push_back(std::make_shared<MonsterBookData>(monster, 0)); }
  std::shared_ptr<CardBookData> Record(int card) { return run.info().GetCardBookData(card); }
};

TEST_F(BookTest, MonstersAreNewUntilTheirPageWasSeen) {
  run.info().MonsterBookList().clear();
  // Met out of order on purpose of the arrows below: 305 is in the middle here, but the last one
  // in the book.
  for (const int monster : {101, 305, 102}) Meet(monster);
  OpenBook();
  EXPECT_TRUE(Shows("BookMainPopup", "kMonsterNoticeSpr"));
  Tap("BookMainPopup", "OnClick_MonsterBookBtn");
  Seconds(1);
  EXPECT_EQ(Cells("BookItemListPopup"), 56) << "the last line has empty places";
  EXPECT_EQ(Words("BookItemListPopup", "kOwnedLabel"), "3");

  TapCell("BookItemListPopup", 2);  // not met yet
  EXPECT_FALSE(Screens().IsActiveUI("BookMonsterInfoPopup"));
  // The arrows go round among the monsters that were met. From 101, the first, left leads to 305,
  // the last, and right leads back to 101. The pages between are not stopped at.
  TapCell("BookItemListPopup", 0);
  Seconds(1);
  EXPECT_EQ(Words("BookMonsterInfoPopup", "Title"), Says(40101));
  EXPECT_TRUE(RenderTargetChar::Instance().Figure());
  Tap("BookMonsterInfoPopup", "OnClick_Arrow_LBtn");  // round to the last one
  EXPECT_EQ(Words("BookMonsterInfoPopup", "Title"), Says(40305));
  Tap("BookMonsterInfoPopup", "OnClick_Arrow_RBtn");
  EXPECT_EQ(Words("BookMonsterInfoPopup", "Title"), Says(40101));
  Tap("BookMonsterInfoPopup", "OnClick_BackBtn");
  Seconds(1);
  EXPECT_FALSE(RenderTargetChar::Instance().object().ownSwitch()) << "nobody looks at the view any more";

  // 101 and 305 were seen by way of the arrows, so 102 is the only one still new. Once its page
  // was open too, the notice on the main page has to be gone.
  TapCell("BookItemListPopup", 1);
  Seconds(1);
  Tap("BookMonsterInfoPopup", "OnClick_BackBtn");
  Seconds(1);
  Tap("BookItemListPopup", "OnClick_BackBtn");
  Seconds(1);
  EXPECT_FALSE(Shows("BookMainPopup", "kMonsterNoticeSpr")) << "all were seen";
}

TEST_F(BookTest, FavourIsRewardedOnceForEachLevelAndOpensAScene) {
  Card(7);
  Card(1);
  const auto book = Record(7);
  // Level 2 makes the rewards of levels 1 and 2 ready together, so that taking one can be told
  // from taking both.
  book->FavorLevel = 2;
  OpenBook();
  Tap("BookMainPopup", "OnClick_CardBookBtn");
  Seconds(1);
  // Cells count from 0, so card 7 is in cell 6.
  TapCell("BookItemListPopup", 6);
  Seconds(1);
  // A reference to the account's own amount, so it follows the reward; only the copy in before
  // stays as it was.
  auto& crystals = run.Goods(eGOODSTYPE::CASH);
  const std::int64_t before = crystals;
  Tap("BookCardInfoPopup", "OnClick_FavorRewardBtn", 2);
  Seconds(1);
  Tap("RewardListPopup", "OnClick_CloseBtn");
  Seconds(1);
  const std::int64_t given = crystals - before;
  EXPECT_GT(given, 0);
  EXPECT_FALSE(Button("BookCardInfoPopup", "OnClick_FavorRewardBtn", 2)->Live()) << "taken";
  // The reward of level 1 was not taken along with that of level 2.
  EXPECT_TRUE(Button("BookCardInfoPopup", "OnClick_FavorRewardBtn", 1)->Live());

  // Below the highest favour both buttons only answer with a message. The flag set further down is
  // what opens the scene.
  Tap("BookCardInfoPopup", "OnClick_FavorBtn");
  EXPECT_EQ(Told(), Says(3070));
  Tap("BookCardInfoPopup", "OnClick_ChangeBtn");
  EXPECT_EQ(Told(), Says(3062));
  book->DoOnFlag(eBookStateFlag::MAX_FAVOR_LV);
  Tap("BookCardInfoPopup", "OnClick_FavorBtn");
  Seconds(1);
  EXPECT_TRUE(Screens().IsActiveUI("BookCardCinemaPopup"));
  // No mark for this card may be left in the preferences after its scene was opened.
  EXPECT_FALSE(Preferences::Has("NCardBook_Favor_7"));
}

// One has a scene, which takes the mark away. The other has none: her page does.
TEST_F(BookTest, TheMarkOfAHeroinesSceneGoesWithItOrWithHerPage) {
  constexpr int kHasScene = 3, kHasNone = 13;
  for (const int id : {kHasScene, kHasNone}) run.info().Send_ReqAddCharacter(id, run.Answer());
  for (const int id : {kHasScene, kHasNone}) {
    // Both conditions of the mark are set up by hand: the level from which a heroine's scene is
    // open, and the entry in the preferences that says it is new.
    run.info().GetCharDataByTableID(id)->Level = Tables::Config().CharOpenTermsLevel;
    Preferences::SetInt("NCharBook_Favor_" + std::to_string(id), 1);
  }
  OpenBook();
  EXPECT_TRUE(Shows("BookMainPopup", "kCharNoticeSpr"));
  Tap("BookMainPopup", "OnClick_CharBookBtn");
  Seconds(1);
  // The list stays open beneath the pages, so its cells can be asked again after each visit.
  const FList& list = *Screens().GetActiveUI("BookCharListPopup")->object().Below<FList>();
  for (const int place : {1, 2}) {
    // The same cell is looked at before and after the page. Its mark must go without the list
    // being opened anew.
    const auto* cell = list.ListItem()[place].mGameObject->Own<UICharListSlot>();
    EXPECT_TRUE(cell->kNoticeSpr->Live());
    TapCell("BookCharListPopup", place);
    Seconds(1);
    EXPECT_FALSE(Offers("BookCharInfoPopup", "OnClick_CvPlayBtn")) << "no voice was recorded";
    // Only the heroine with a scene offers this button. For the other one the visit to her page
    // alone has to take the mark away.
    if (Offers("BookCharInfoPopup", "OnClick_FavorBtn")) {
      Tap("BookCharInfoPopup", "OnClick_FavorBtn");
      Seconds(1);
      Screens().HideUI("BookCardCinemaPopup", false);
    }
    Tap("BookCharInfoPopup", "OnClick_BackBtn");
    Seconds(1);
    EXPECT_FALSE(cell->kNoticeSpr->Live());
  }
  Tap("BookCharListPopup", "OnClick_BackBtn");
  Seconds(1);
  EXPECT_FALSE(Shows("BookMainPopup", "kCharNoticeSpr"));
}

// GALLERY=1 ./tests --gtest_filter=BookPictures.*
struct BookPictures : LobbyGallery {
  void ShowPage(const char* screen, int id) {
    // The page is told what to show by this value, not by an argument, so it has to be set before
    // ShowUI.
    UIValue::Instance().SetValue(UIValue::EParamType::BookItemID, id);
    Lobby()->ShowUI(screen, true);
    Pass(8);
    Shot(std::string(screen) + "-" + std::to_string(id));
    // Hidden again with a frame in between, since the next call may show the same screen with
    // another id.
    Lobby()->HideUI(screen, false);
    Frames(1);
  }
};

TEST_F(BookPictures, AllPages) {
  GameInfo& info = GameInfo::Instance();
  for (const GameClientTable::Book::Param& row : Tables::Client().Books)
    if (row.Group == 3 && row.Num % 7 != 3)
      info.MonsterBookList().push_back(std::make_shared<MonsterBookData>(row.ItemID, row.Num % 3 ? 1 : 0));
  for (const int id : {2, 3, 4, 5}) info.Send_ReqAddCharacter(id, {});
  for (const int card : {1, 4, 7, 9}) NetLocalSvr::Instance().AddCard(card);
  // Level 3 with the first reward marked as taken, so one page shows rewards in different states.
  info.GetCardBookData(7)->FavorLevel = 3;
  info.GetCardBookData(7)->DoOnFlag(eBookStateFlag::FAVOR_RWD_GET_1);
  NotificationManager::Instance().Init();
  Lobby()->ShowUI("BookMainPopup", true);
  Pass(8);
  Shot("BookMainPopup");
  for (const int group : {1, 2, 3}) {
    // One popup serves all three lists; this value chooses which, and has to be there before it is
    // shown.
    UIValue::Instance().SetValue(UIValue::EParamType::BookItemListType, group);
    Lobby()->ShowUI("BookItemListPopup", true);
    Pass(8);
    Shot("BookItemListPopup-" + std::to_string(group));
    Lobby()->HideUI("BookItemListPopup", false);
    Frames(1);
  }
  Lobby()->ShowUI("BookCharListPopup", true);
  Pass(8);
  Shot("BookCharListPopup");
  Lobby()->HideUI("BookCharListPopup", false);
  ShowPage("BookCharInfoPopup", 1);
  ShowPage("BookWeaponInfoPopup", 1001);
  ShowPage("BookCardInfoPopup", 7);
  for (const int monster : {101, 301, 305}) ShowPage("BookMonsterInfoPopup", monster);
}

TEST_F(BookPictures, WhatFavourOpens) {
  NetLocalSvr::Instance().AddCard(7);
  GameInfo::Instance().GetCardBookData(7)->DoOnFlag(eBookStateFlag::MAX_FAVOR_LV);
  GameInfo::Instance().Send_ReqAddCharacter(3, {});
  // Every heroine is raised, which includes the one just added, so that her scene can be opened.
  for (const auto& heroine : GameInfo::Instance().CharList()) heroine->Level = 70;
  // A card and a heroine lead to the same scene popup from different pages, so both go through the
  // same steps.
  for (const auto& [screen, id] : {std::pair{"BookCardInfoPopup", 7}, {"BookCharInfoPopup", 3}}) {
    UIValue::Instance().SetValue(UIValue::EParamType::BookItemID, id);
    FComponent* page = Lobby()->ShowUI(screen, true);
    Pass(8);
    Shot(std::string(screen) + "-story");
    // The handlers are called directly here, without a tap on a button.
    page->Call("OnClick_FavorBtn");
    Pass(8);
    Shot(std::string("favour-") + screen);
    FComponent* scene = Lobby()->GetUI("BookCardCinemaPopup");
    scene->Call("OnClick_ViewCinemaBtn");
    // Five times on through the story, with time for each part to play before the next tap.
    for (int taps = 0; taps < 5; ++taps) {
      Pass(16);
      scene->Call("OnClick_NextBtn");
    }
    Shot(std::string("favour-story-") + screen);
    Lobby()->HideUI("BookCardCinemaPopup", false);
    Lobby()->HideUI(screen, false);
  }
}

// Each monster's figure, as its page shows it; MONSTERS=104,206 only those.
TEST_F(BookPictures, EachMonster) {
  Lobby()->ShowUI("BookMainPopup", true);
  for (const GameClientTable::Book::Param& row : Tables::Client().Books) {
    const char* asked = std::getenv("MONSTERS");
    // The id is looked for as text anywhere in MONSTERS, so it doesn't matter what stands between
    // the numbers. When the variable isn't set, every monster is shown.
    if (row.Group != 3 || (asked && !std::strstr(asked, std::to_string(row.ItemID).c_str()))) continue;
    // The record comes first, so that the monster counts as met when its page opens.
    GameInfo::Instance().MonsterBookList().push_back(std::make_shared<MonsterBookData>(row.ItemID, 1));
    ShowPage("BookMonsterInfoPopup", row.ItemID);
  }
}

}  // namespace
