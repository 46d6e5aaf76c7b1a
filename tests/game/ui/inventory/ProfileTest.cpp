/*
 * Follows a player through her profile: name, words, icon and main character, the view of the
 * heroine, notices for new levels, and achievements. The tests tap their way in from the lobby and
 * compare what the screens show with the account. Where something must last, Restart comes in
 * between and the account is read again. One view of a heroine is shared by the profile and the
 * panel beneath it, so several checks ask whom it shows and whether it is switched off again.
 */
#include "engine/input/Input.h"
#include "engine/services/Device.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/data/AchieveData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/UIInputFieldPopup.h"
#include "game/ui/framework/UINoticePopup.h"
#include "game/ui/inventory/UIUserInfoPopup.h"
#include "game/ui/lobby/NotificationManager.h"
#include "tests/support/LobbyVisit.h"

namespace {

class ProfileTest : public LobbyVisit {
 protected:
  // Only while the profile is open, for the pointer is used unchecked.
  static UIUserInfoPopup& Profile() { return *Screens().GetActiveUI<UIUserInfoPopup>("UserInfoPopup"); }
  static UserData& User() { return GameInfo::Instance().UserData(); }
  void TapTab(const FTab& tabs, int index) {
    ASSERT_EQ(Hand::Tap(tabs.object(), "OnClickTab", index), "");
    Seconds(0.3f);
  }
  // Puts the text straight into the field, without keys, and confirms. The popup must be open
  // already; whether it closes afterwards depends on the text being accepted.
  void Enter(const std::string& text) {
    Seconds(0.5f);
    Screens().GetActiveUI<UIInputFieldPopup>("InputFieldPopup")->kInputField->Set(text);
    Tap("InputFieldPopup", "OnClickOKBtn");
    Seconds(0.5f);
  }
  // Adds the record of a cleared stage without a battle. Called before the profile is opened, so
  // that the achievements can count it.
  static void Clear(int stage) {
    GameInfo::Instance().StageClearList().push_back(std::make_shared<StageClearData>(stage));
  }
};

TEST_F(ProfileTest, SheNamesHerselfAndPicksHerIconAndHerMainCharacter) {
  run.info().Send_ReqAddCharacter(2, run.Answer());  // and her icon
  const auto first = run.info().GetCharDataByTableID(1), second = run.info().GetCharDataByTableID(2);
  ASSERT_TRUE(second);
  Tap("TopPanel", "OnClick_UserInfoBtn");
  Seconds(1);
  // The profile begins with the main character, who is still the first heroine here.
  EXPECT_EQ(RenderTargetChar::Instance().RenderPlayerUID(), first->CUID);

  Tap("UserInfoPopup", "OnClick_NameEditBtn");
  Enter("Nightwatch Captain");
  EXPECT_EQ(User().NickName, "Captain") << "17 letters are too many";
  Told();
  // The popup stayed open after the name was refused, so the next one is entered without tapping
  // the edit button again.
  Enter("Night Captain");
  EXPECT_EQ(Profile().kNameLabel->text, "Night Captain");
  Tap("UserInfoPopup", "OnClick_WordEditBtn");
  // Name and words share one popup, and the name just entered may not be left in its field.
  EXPECT_EQ(Screens().GetActiveUI<UIInputFieldPopup>("InputFieldPopup")->kInputField->value, "");
  Enter("The street is ours.");

  Tap("UserInfoPopup", "OnClick_IconEditBtn");
  Seconds(0.5f);
  EXPECT_EQ(Cells("UserIconSeletePopup"), 13);
  TapCell("UserIconSeletePopup", 2);  // one that she can't have yet
  // For an icon that she doesn't have, the button to change isn't offered at all.
  EXPECT_FALSE(Offers("UserIconSeletePopup", "OnClick_ChangeBtn"));
  TapCell("UserIconSeletePopup", 1);
  Tap("UserIconSeletePopup", "OnClick_ChangeBtn");
  Seconds(1);
  EXPECT_FALSE(Screens().IsActiveUI("UserIconSeletePopup"));

  Tap("UserInfoPopup", "OnClick_MainCharBtn");
  Seconds(1);
  TapCell("CharSeletePopup", 1);
  Tap("CharSeletePopup", "OnClick_SeleteBtn");
  Seconds(1);
  EXPECT_EQ(Told(), Says(3022));
  // The view has to change at once, while the profile is still open.
  EXPECT_EQ(RenderTargetChar::Instance().RenderPlayerUID(), second->CUID);
  Tap("UserInfoPopup", "OnClick_CopyToUserUUID");
  EXPECT_EQ(Device::Current().clipboard, std::to_string(User().UUID));
  Tap("UserInfoPopup", "OnClick_BackBtn");
  Seconds(1);
  EXPECT_FALSE(RenderTargetChar::Instance().object().ownSwitch()) << "nobody looks at the view any more";

  // All four choices are read from the account as it comes back, which shows that they were saved.
  Restart();
  EXPECT_EQ(User().NickName, "Night Captain");
  EXPECT_EQ(User().UserWord, "The street is ours.");
  EXPECT_EQ(User().UserMarkID, 2);
  EXPECT_EQ(run.info().GetMainChar()->TableID, 2);
}

// The profile shows the main character in the view that the panel below uses.
TEST_F(ProfileTest, TheHeroineOfThePanelBelowIsThereAgain) {
  run.info().Send_ReqAddCharacter(2, run.Answer());
  const auto second = run.info().GetCharDataByTableID(2);
  // The second heroine's panel is opened while the first is still the main character, so panel and
  // profile want different figures in the one view.
  GoToHeroine(*second, eCHARINFOTAB::COSTUME);
  Seconds(3);
  const FComponent* tab = Screens().GetActiveUI("CharInfoPanel")->object().Below<UICharInfoPanel>()->kTabList[4].get();
  ASSERT_TRUE(tab->object().Live());
  // Asks for the figure anew at each call, since the profile replaces it. A figure kept from
  // before would be the wrong one.
  const auto worn = [] { return RenderTargetChar::Instance().RenderPlayer()->costumeUnit()->Param; };
  const FList& costumes = *tab->object().Below<FList>();
  ASSERT_GT(costumes.TotalItemCount(), 1);
  // Another costume than the first is put on, so that coming back with the wrong one can be
  // noticed.
  ASSERT_EQ(Hand::Tap(costumes.ListItem()[1].mGameObject->Own<PushButton>()), "");
  Seconds(1);
  Tap("TopPanel", "OnClick_OptionBtn");
  Seconds(1);
  TapCell("MenuPopup", 1);
  Seconds(1);
  // The profile has taken the view for the main character. Closing it has to give the view back to
  // the panel's heroine.
  EXPECT_NE(RenderTargetChar::Instance().RenderPlayerUID(), second->CUID);
  Tap("UserInfoPopup", "OnClick_BackBtn");
  Seconds(1);
  EXPECT_EQ(RenderTargetChar::Instance().RenderPlayerUID(), second->CUID);
  ASSERT_TRUE(tab->object().Live()) << "with the same tab";
  bool named = false;
  // Compared with what the figure wears now, whichever costume that is: the tab and the view have
  // to agree.
  for (const TextLabel* label : tab->object().BelowAll<TextLabel>()) named = named || label->text == Says(worn()->Name);
  EXPECT_TRUE(named) << "she wears what the tab names";
}

TEST_F(ProfileTest, EachOfSeveralNewLevelsTellsWhatItOpens) {
  constexpr int kHasOpened = 4101, kTrainingHall = 58002;
  User().Level = 6;  // the last of them
  // The popup gets 2 while the account already has 6, so several levels are gone through in one
  // showing.
  Open("UserRankUpPopup", Param::UserLevel, 2);
  Seconds(2);
  const auto* notice = Screens().GetActiveUI<UINoticePopup>("NoticePopup");
  ASSERT_TRUE(notice);
  EXPECT_EQ(notice->kTextLabel->text, Says(kHasOpened, {Says(kTrainingHall)}));
  // One press of the key, down and then up, with time for the screens after each half.
  for (bool down : {true, false}) {
    Input::InjectKey(Key::kEscape, down);
    Seconds(0.5f);
  }
  EXPECT_FALSE(Screens().IsActiveUI("UserRankUpPopup")) << "the notice before it goes by itself";
}

TEST_F(ProfileTest, AchievementsAreTakenOneByOneOrAllAtOnce) {
  // Two ordinary stages and a hard one, which together with the level below make several
  // achievements ready at the same time.
  for (int stage : {1, 2, 101}) Clear(stage);
  run.info().GetMainChar()->Level = 20;
  const std::int64_t before = run.Goods(eGOODSTYPE::CASH);
  Tap("MainPanel", "OnClick_AchievementBtn");
  Seconds(1);
  EXPECT_TRUE(Profile().kAchievementTabNoticeList[2]->object().Live());
  EXPECT_FALSE(Profile().kAchievementTabNoticeList[3]->object().Live());
  // The labels are only looked through once this tab is open. One of them must carry the grade as
  // a letter.
  TapTab(*Profile().kAchievementTab, 2);
  bool lettered = false;
  for (const TextLabel* label : Profile().object().BelowAll<TextLabel>())
    lettered = lettered || label->text == Says(54514, {"B"});
  EXPECT_TRUE(lettered) << "grades are letters everywhere";

  // What can be taken leads the list. Its next step takes its place.
  TapTab(*Profile().kAchievementTab, 1);
  // The pointer is kept over the taps, so the same record is seen to go from step 1 to step 2.
  const auto level = run.info().GetAchieveData(11);
  EXPECT_EQ(level->GroupOrder, 1);
  Tap("UserInfoPopup", "OnClick_GetBtn");
  EXPECT_EQ(level->GroupOrder, 2);
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), before + 10);
  Tap("RewardListPopup", "OnClick_CloseBtn");
  Seconds(1);

  const auto& mark = NotificationManager::Instance().kNoticeSprList[+NotificationManager::eTYPE::USERMARK];
  EXPECT_TRUE(mark->Live());
  Tap("UserInfoPopup", "OnClick_AllGetBtn");  // her level, two stages, a hard one, and the points for all that
  // The first 10 were taken singly. The button for all adds 20 + 10 + 10 + 10 + 30, which is 80,
  // so 90 more than before in the end.
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), before + 10 + 20 + 10 + 10 + 10 + 30);
  EXPECT_EQ(run.info().GetAchieveData(90001)->GroupOrder, 2);
  Tap("RewardListPopup", "OnClick_CloseBtn");
  Seconds(1);
  EXPECT_FALSE(Offers("UserInfoPopup", "OnClick_AllGetBtn"));
  EXPECT_FALSE(mark->Live()) << "nothing is left";
  // Counted before one is removed, as this is the size the list must have again after the restart.
  const auto count = run.info().AchieveList().size();
  run.info().AchieveList().pop_back();  // one that the tables got later
  // The shortened list has to be saved first, or Restart would bring back the whole one and prove
  // nothing.
  run.server().SaveLocalData();
  Restart();
  // Two steps of this one were taken, from 1 to 3, and they must outlast the restart that also
  // fills in the removed entry.
  EXPECT_EQ(run.info().GetAchieveData(1)->GroupOrder, 3);
  EXPECT_EQ(run.info().AchieveList().size(), count);
}

}  // namespace
