/*
 * Checks the main panel's notice board against an account whose data the tests change directly. A
 * test sets up mail, facilities or effects, leaves the main panel and returns so that the board
 * opens with the new data, and then reads its rows or taps them. Effects run against the server
 * clock, which the tests move forward instead of waiting. The last test follows a mailed reward
 * through its popups.
 */
#include "game/data/FacilityData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/UserBuffEffectData.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/lobby/MainNoticeSlots.h"
#include "game/ui/lobby/NoticeData.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UIMainPanel.h"
#include "tests/support/LobbyVisit.h"

namespace {

using ePANELTYPE = LobbyUIManager::ePANELTYPE;
using eNotice = NoticeBaseData::eTYPE;

class NoticeBoard : public LobbyVisit {
 protected:
  // Clears the account's own skill points and mail, so that a notice of either kind can only come
  // from what the test adds.
  NoticeBoard() {
    for (const auto& heroine : run.info().CharList()) heroine->PassviePoint = 0;
    run.info().MailList().clear();
    run.info().MailTotalCount = 0;
  }
  // As after a visit to another screen.
  void Return() {
    Screens().SetPanelType(ePANELTYPE::ITEM);
    Seconds(2);
    Screens().SetPanelType(ePANELTYPE::MAIN);
    Seconds(2);
  }
  // MainPanel must be open, since the result is dereferenced unchecked.
  static UIMainPanel& Panel() { return *Screens().GetActiveUI<UIMainPanel>("MainPanel"); }
  // Gives null for an index past the list's cells, so check the item count before using the row.
  template <class Row>
  static Row* RowAt(const FList& list, std::size_t index) {
    return index < list.ListItem().size() ? list.ListItem()[index].mGameObject->template Own<Row>() : nullptr;
  }
  // Looks the notice up by type but finds its cell by the text shown, so the board must already
  // display it. A failed assertion leaves only this method; the calling test goes on.
  void TapNotice(eNotice type) {
    const auto notice = FirstRecord(NotificationManager::Instance().NoticeBaseList(),
                                    [type](const NoticeBaseData& each) { return each.Type == type; });
    ASSERT_TRUE(notice);
    for (const FList::CListViewItem& cell : Panel()._NoticeBaseListInstance->ListItem())
      if (cell.mGameObject->Own<UIMainNoticeListSlot>()->kTextLabel->text == notice->Text) {
        ASSERT_EQ(Hand::Tap(cell.mGameObject->Own<PushButton>()), "");
        Seconds(2);
        return;
      }
    FAIL() << "no row says: " << notice->Text;
  }
};

TEST_F(NoticeBoard, TellsWhatWaitsAndEachRowLeadsToItsPlace) {
  // The count alone brings up the notice; the list of mails stays empty.
  run.info().MailTotalCount = 3;
  Return();
  TapNotice(eNotice::MAIL);
  EXPECT_TRUE(Screens().IsActiveUI("MailBoxPopup"));
  Screens().HideUI("MailBoxPopup", false);

  CharData& heroine = *run.info().CharList().front();
  heroine.Level = 30;
  heroine.PassviePoint = 100;
  Return();
  TapNotice(eNotice::CHAR_SKILLOPEN);
  const auto* shown = Screens().GetActiveUI<UICharInfoPanel>("CharInfoPanel");
  ASSERT_TRUE(shown);
  // The row must lead to the skill tab, not just to the heroine's panel.
  EXPECT_EQ(shown->CharinfoTab(), eCHARINFOTAB::SKILL);
}

TEST_F(NoticeBoard, OpensOnFinishedWorkAndShowsTheTimeOfTheRest) {
  const DateTime now = GameSupport::GetCurrentServerTime();
  auto& facilities = run.info().FacilityList();
  // Place 0 has 30 minutes left and place 2 ended a minute ago. The finished one must come first
  // on the board although its place has the higher number.
  for (const auto& [place, minutes] : {std::pair{0, 30}, {2, -1}}) {
    facilities[place]->Level = 1;
    facilities[place]->Stats = +eFACILITYSTATS::USE;
    facilities[place]->RemainTime = now.AddMinutes(minutes);
  }
  Return();
  const FList& work = *Panel()._NoticeFacilityListInstance;
  ASSERT_TRUE(work.object().Live());
  ASSERT_EQ(work.TotalItemCount(), 2);
  constexpr int kDone = 1125;
  EXPECT_EQ(RowAt<UIMainNoticeFacilityListSlot>(work, 0)->kTitleLabel->text, Says(kDone));
  const auto* running = RowAt<UIMainNoticeFacilityListSlot>(work, 1);
  // 30 of 60 minutes give 0.5. The tolerance of 0.02 equals 1.2 minutes, far more than the few
  // seconds spent in Return().
  EXPECT_NEAR(running->kGaugeUnit->kGaugeSpr->fill, 0.5f, 0.02f);  // of an hour
}

TEST_F(NoticeBoard, AnEffectLeavesItWhenItEnds) {
  auto& effects = run.info().UserBuffEffectData().BuffEffectDataList;
  for (const float seconds : {6.0f, 600.0f}) {
    auto effect = std::make_shared<BuffEffectData>();
    effect->BuffEndTime = GameSupport::GetCurrentServerTime().AddSeconds(seconds);
    effect->TableData = &Tables::Game().Buffs.front();
    effect->BuffEffectType = eBuffEffectType::Buff_SkillSlot;
    effects.push_back(effect);
  }
  // Return() takes 4 seconds and the tab another 0.2, so the effect of 6 seconds is still running
  // at the first count.
  SetClock(GameSupport::GetCurrentServerTime(), {});
  Return();
  Panel().kNoticeTab->OnClickTab(1);
  Seconds(0.2f);
  EXPECT_EQ(Panel()._NoticeBuffListInstance->TotalItemCount(), 2);
  // A jump of 60 seconds is past the 6 but not the 600. The board stays open meanwhile, so it has
  // to notice the end by itself.
  SetClock(GameSupport::GetCurrentServerTime().AddSeconds(60), {});
  Seconds(0.2f);
  // The ended effect leaves the account's list too, not only the board.
  EXPECT_EQ(effects.size(), 1u);
  EXPECT_EQ(Panel()._NoticeBuffListInstance->TotalItemCount(), 1);
}

TEST_F(NoticeBoard, AnEffectThatEndsWhileThePlayerIsAwayIsGoneAtHerReturn) {
  auto& effects = run.info().UserBuffEffectData().BuffEffectDataList;
  SetClock(GameSupport::GetCurrentServerTime(), {});
  // The lasting effect comes first this time, so the one that has to go is at the end of the list.
  for (const float seconds : {600.0f, 6.0f}) {
    auto effect = effects.emplace_back(std::make_shared<BuffEffectData>());
    effect->BuffEndTime = GameSupport::GetCurrentServerTime().AddSeconds(seconds);
    effect->BuffEffectType = eBuffEffectType::Buff_SkillSlot;
  }
  // The clock moves on before the panel is opened again, so the board never had the chance to see
  // this effect end.
  SetClock(GameSupport::GetCurrentServerTime().AddSeconds(60), {});
  Return();
  EXPECT_EQ(Panel()._NoticeBuffListInstance->TotalItemCount(), 1);
}

// The greeting is the end of a chain: the mail is taken, the reward list shows the card, and
// closing that list makes way for the greeting.
TEST_F(LobbyVisit, ANewSupporterInTheMailGreetsThePlayer) {
  constexpr int kTalks = 8;
  run.info().MailList().clear();
  run.server().AddMail(eMailType::Message, "", +eREWARDTYPE::CARD, kTalks, 1);
  Tap("MainPanel", "OnClick_MailBox");
  Seconds(1);
  Tap("MailBoxPopup", "OnClick_AllConfirmBtn");
  Seconds(2);
  Screens().GetActiveUI("RewardListPopup")->OnClickClose();
  Seconds(1);
  EXPECT_TRUE(Screens().IsActiveUI("GachaGreetingsPopup"));
}

}  // namespace
