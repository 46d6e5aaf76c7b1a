/*
 * Drives the popups through their static calls, by taps and by simulated time, and checks their
 * texts, their answers and whether they are still on. The fixture makes screens that the static
 * calls rely on and gives out callbacks that write into one string, from which a test reads which
 * answers came and in what order. Much of it is about overlap: a request that comes while another
 * is open or closing, or a tap that comes too early or twice. Closing takes time, so tests let
 * seconds pass before they look at the next request.
 */
#include "engine/scene/Clock.h"
#include "engine/services/WebView.h"
#include "game/app/Config.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/InputFieldPopup.h"
#include "game/ui/framework/MessageEventPopup.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/MessageTimerPopup.h"
#include "game/ui/framework/UIGoodsPopup.h"
#include "game/ui/framework/UIInputFieldPopup.h"
#include "game/ui/framework/UIMessageEventPopup.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/framework/UIMessageTimerPopup.h"
#include "game/ui/framework/UINoticePopup.h"
#include "game/ui/framework/UIRewardListPopup.h"
#include "game/ui/framework/UIWaitPopup.h"
#include "game/ui/framework/UIWebViewPopup.h"
#include "tests/support/ScreenStage.h"

namespace {

class PopupTest : public ScreenStage {
 protected:
  PopupTest() {
    // The screens are made first, so that the static calls and GetMessagePopup below have
    // something to work on.
    for (const char* name : {"MessagePopup", "MessageTimerPopup", "MessageEventPopup", "WaitPopup"})
      manager->GetUI(name);
    popup = MessagePopup::GetMessagePopup();
  }
  // Appends instead of assigning, so a double answer or a wrong order shows: "an" means a came
  // once and then n. The callback holds this and must not outlive the fixture.
  std::function<void()> Say(std::string what) {
    return [this, what] { answers += what; };
  }
  UIMessagePopup* popup;
  std::string answers;
};

TEST_F(PopupTest, RequestsWaitUntilTheOpenOneHasClosed) {
  MessagePopup::OK("First", "1", Say("a"));
  MessagePopup::YN("Second", "2", Say("y"), Say("n"));
  Seconds(0.5f);
  EXPECT_EQ(popup->kTitle->text, "First");
  EXPECT_TRUE(MessagePopup::IsActive);
  Tap(popup, "OnClickOK");
  // A second press during the closing must not answer again, or the string would read "aa".
  popup->OnClickOK();  // it closes already
  EXPECT_EQ(answers, "a");
  Seconds(1);
  EXPECT_EQ(popup->kTitle->text, "Second");
  EXPECT_FALSE(popup->kOKBtn->Live());
  Tap(popup, "OnClickBG");  // beside it: no
  EXPECT_EQ(answers, "an");
  Seconds(1);
  EXPECT_FALSE(popup->object().Live());
  EXPECT_FALSE(MessagePopup::IsActive);
}

TEST_F(PopupTest, ALongAbsenceLeadsBackToTheTitle) {
  // Goes to the background at a fixed moment, comes back the given number of seconds later and
  // tells whether a message is open then. The cases that expect none run first, since an open
  // message would make the later ones true as well.
  auto asksAfter = [&](double seconds) {
    const DateTime left = DateTime::Of(2026, 1, 1);
    SetClock(left, {});
    engine.SetBackground(true);
    SetClock(left.AddSeconds(seconds), {});
    engine.SetBackground(false);
    return MessagePopup::IsActive;
  };
  AppMgr& app = AppMgr::Instance();
  app.configData->m_Network = false;
  EXPECT_FALSE(asksAfter(1200));
  app.configData->m_Network = true;
  // The limit is 1200 seconds inclusive: 1199 ask nothing. Without the network even 1200 did not.
  EXPECT_FALSE(asksAfter(1199));
  EXPECT_TRUE(asksAfter(1200));
  ReleaseClock();
  // The game may stand still when the message comes. It must still take the tap, and the way back
  // has to set time running again.
  Clock::SetScale(0);
  Seconds(0.1f);
  Tap(popup, "OnClickOK");
  Seconds(0.5f);
  EXPECT_EQ(Clock::Scale(), 1);
  EXPECT_TRUE(app.Async());
}

TEST_F(PopupTest, AnAnswerMayAskAgain) {
  // The callback asks while the first message is still being answered, so the new request must
  // survive the closing of the old one.
  MessagePopup::OK("First", "", [&] { MessagePopup::OK("Second", "", Say("b")); });
  popup->OnClickOK();
  Seconds(1);
  EXPECT_EQ(popup->kTitle->text, "Second");
  popup->OnClickClose();  // the back key gives no answer
  EXPECT_EQ(answers, "");
}

TEST_F(PopupTest, ATapBesideItMayBeIgnored) {
  MessagePopup::OK("Must read", "", Say("a"), true, true);
  MessagePopup::OK("Next", "", Say("b"));  // waits, and changes nothing yet
  // The last argument makes it ignore taps beside it. The flag belongs to the single request:
  // "Next", which comes before this one, does without it.
  MessagePopup::OKCANCEL("Must choose", "", {}, Say("n"), true, false, true);
  Tap(popup, "OnClickBG");
  EXPECT_EQ(popup->kTitle->text, "Must read");
  // Closes without an answer, which is why "a" is missing from the string at the end.
  MessagePopup::ClosePopup();
  Seconds(1);
  // A message with a single button takes a tap beside it as OK, hence the "b".
  Tap(popup, "OnClickBG");
  Seconds(1);
  EXPECT_EQ(popup->kTitle->text, "Must choose");
  Tap(popup, "OnClickBG");
  EXPECT_EQ(answers, "b");
  MessagePopup::ClosePopup();
  // With no request left the popup is off at once, and the flag is cleared so that the next
  // message does not inherit it.
  EXPECT_FALSE(popup->object().Live());
  EXPECT_FALSE(popup->IgnoreBGBtn);
}

TEST_F(PopupTest, TheTimerAnswersNoOnce) {
  MessageTimerPopup::YN("Go on?", "Text", Say("y"), Say("n"), 2);
  MessageTimerPopup::YN("Later", "Text", Say("Y"), Say("N"), 3);
  UIMessageTimerPopup* question = MessageTimerPopup::GetMessagePopup();
  // The text passed in has no line break, so the popup itself must have added one.
  EXPECT_NE(question->kText->text.find('\n'), std::string::npos);
  Seconds(2.1f);
  EXPECT_EQ(answers, "n");
  Seconds(1);
  EXPECT_EQ(question->kTitle->text, "Later");
  Tap(question, "OnClickYes");
  // Longer than the 3 seconds of the question: its timer must not add an "N" after the tap.
  Seconds(5);
  EXPECT_EQ(answers, "nY");
}

TEST_F(PopupTest, EventLinesFollowEachOther) {
  MessageEventPopup::AddMessageEventText("one");
  MessageEventPopup::AddMessageEventText("two");
  UIMessageEventPopup* line = MessageEventPopup::GetMessageEventPopup();
  EXPECT_EQ(line->kTextLabel->text, "one");
  Seconds(3.5f);
  EXPECT_EQ(line->kTextLabel->text, "two");
  Seconds(3.5f);
  EXPECT_FALSE(MessageEventPopup::IsShowMessageEventPopup());
}

TEST_F(PopupTest, AnEventLineMayComeWhileAnotherCloses) {
  MessageEventPopup::Show("one");
  UIMessageEventPopup* line = MessageEventPopup::GetMessageEventPopup();
  Seconds(1);
  line->OnClickClose();
  MessageEventPopup::Show("two");
  // The close begun for "one" would have ended by now. "two" must cancel it and keep its own time,
  // which is over after 2.5 seconds.
  Seconds(1.5f);
  EXPECT_TRUE(line->object().Live());
  Seconds(1);
  EXPECT_FALSE(line->object().Live());
}

TEST_F(PopupTest, RewardsMayFollowRewards) {
  // Eight rewards are aligned to the left and seven are centred, so these two lists lie on either
  // side of the limit.
  const std::vector<RewardData> gold(8, {+eREWARDTYPE::GOODS, +eGOODSTYPE::GOLD, 10});
  const std::vector<RewardData> few(gold.begin(), gold.begin() + 7);
  const auto shown = [](const UIRewardListPopup& popup) {
    int slots = 0;
    // A slot that is switched off adds 0, so slots kept from a longer list are not counted.
    for (const UIRewardListSlot* slot : popup.object().BelowAll<UIRewardListSlot>()) slots += slot->object().Live();
    return slots;
  };
  MessageRewardListPopup::RewardListMessage(
      "First", "", gold, [&] { MessageRewardListPopup::RewardListMessage("Second", "", few, Say("b")); });
  auto* rewards = manager->GetUI<UIRewardListPopup>("RewardListPopup");
  // Has no effect during the opening: otherwise the callback would run and "Second" would be the
  // title below.
  rewards->OnClickClose();  // it still opens
  Seconds(1);
  EXPECT_EQ(rewards->kTitleLabel->text, "First");
  EXPECT_EQ(rewards->_RewardListInstance->ScrollView->contentAlign, Pivot::Left);
  Tap(rewards, "OnClick_CloseBtn");
  Seconds(1);
  EXPECT_EQ(rewards->kTitleLabel->text, "Second");
  EXPECT_EQ(rewards->_RewardListInstance->ScrollView->contentAlign, Pivot::Center);
  EXPECT_EQ(shown(*rewards), 7);

  // Hiding everything skips the callback, so no "b" is written, and the seven slots must not show
  // up again in the list of one.
  manager->HideAll(FComponent::TYPE::Popup, false);  // without an answer; nothing is left for the next time
  MessageRewardListPopup::RewardListMessage("Third", "", {gold[0]});
  Seconds(1);
  EXPECT_EQ(shown(*rewards), 1);
  EXPECT_EQ(answers, "");
}

TEST_F(PopupTest, TheWaitPopupFadesAndShowsItsSpinnerLate) {
  auto* wait = manager->GetUI<UIWaitPopup>("WaitPopup");
  wait->SetUIActive(true, false);
  Seconds(1);
  // Opening with false fades in slowly and is about halfway after one second.
  EXPECT_NEAR(wait->kRootWidget->colour.a, 0.5f, 0.05f);
  wait->SetUIActive(false, true);
  Seconds(0.5f);
  wait->SetUIActive(true, false);  // it still fades out: nothing changes
  Seconds(1);
  EXPECT_FALSE(wait->object().Live());
  wait->SetUIActive(true, false);
  // The spinner is still off after 4.5 seconds and on after 5.5, so short waits do not show it.
  Seconds(4.5f);
  EXPECT_FALSE(wait->kLoading->Live());
  Seconds(1);
  EXPECT_TRUE(wait->kLoading->Live());
  wait->SetUIActive(true, true);
  wait->SetUIActive(false, true);
  Seconds(3);
  wait->SetUIActive(true, true);
  // Checked with no frame in between: true shows it at full opacity at once. For closing it is the
  // other way round: true fades out and false switches off at once.
  EXPECT_EQ(wait->kRootWidget->colour.a, 1);
  wait->SetUIActive(false, false);
  EXPECT_FALSE(wait->object().Live());
}

TEST_F(PopupTest, TheGoodsBarCountsDownToTheNextTicket) {
  GameInfo::Instance().UserData().Level = 10;
  // A reference into the user data, so each assignment below changes what the bar reads.
  std::int64_t& tickets = GameInfo::Instance().UserData().Goods[+eGOODSTYPE::AP];
  const int most = GameSupport::GetMaxAP(true);
  tickets = most - 1;
  auto* bar = static_cast<UIGoodsPopup*>(manager->GetUI("GoodsPopup"));
  bar->ShowGoodsStatePlay(FComponent::ePOPUPGOODSTYPE::BASE, 10);
  Seconds(0.5f);
  EXPECT_TRUE(bar->kTicketAPRemainLabel->Live());
  tickets = most;
  // Nobody calls Renewal here: the bar has to notice by itself within a second that the tickets
  // are full.
  Seconds(1);
  EXPECT_FALSE(bar->kTicketAPRemainLabel->Live());
  tickets = 0;  // it begins anew
  bar->Renewal(false);
  EXPECT_TRUE(bar->kTicketAPRemainLabel->Live());
  tickets = most;
  Seconds(1.1f);
  EXPECT_FALSE(bar->kTicketAPRemainLabel->Live());
}

// The word list of the sample tables has "admin".
TEST_F(PopupTest, ATextIsCheckedBeforeItIsTaken) {
  std::string taken;
  // The limit is 8, and 4 more can be typed, so 12 of the 16 characters set below remain.
  InputFieldPopup::Show("Nickname", "", "Keeper", 8, 4, false,
                        [&] { taken = InputFieldPopup::GetInputTextWithClose(); });
  UIInputFieldPopup* input = InputFieldPopup::GetInputFieldPopup();
  input->kInputField->Set("0123456789abcdef");
  EXPECT_EQ(input->kInputFieldLb->text, "0123456789ab");  // so much can be typed
  // Refused in turn for being longer than 8, for being empty, for equalling the old text and for
  // containing a listed word. The callback does not run and the popup stays open.
  for (const char* refused : {"0123456789ab", "", "Keeper", "xadminx"}) {
    input->kInputField->Set(refused);
    Tap(input, "OnClickOKBtn");
    EXPECT_TRUE(input->object().Live()) << refused;
    EXPECT_EQ(taken, "") << refused;
  }
  // Six characters, and the space breaks up the listed word, so it passes.
  input->kInputField->Set("ad min");
  Tap(input, "OnClickOKBtn");
  Seconds(1);
  EXPECT_EQ(taken, "ad min");
  EXPECT_FALSE(input->object().Live());
}

TEST_F(PopupTest, NoticesFollowEachOther) {
  using Run = NoticePopup::eRUNTYPE;
  NoticePopup::ShowText(NoticePopup::eTYPE::TEXT, "First", "", Run::NONE, 0, 0);
  NoticePopup::ShowText(NoticePopup::eTYPE::SPR, "Second", "star", Run::CHARSKILL, 77, 5);
  UINoticePopup* notice = NoticePopup::GetNoticePopup();
  EXPECT_EQ(notice->kTextLabel->text, "First");
  Seconds(5.5f);
  EXPECT_EQ(notice->kTextLabel->text, "Second");
  EXPECT_TRUE(notice->kIconSpr->Live());
  Tap(notice, "OnClick_BG");
  Seconds(1);
  EXPECT_FALSE(notice->object().Live());
  using Key = UIValue::EParamType;
  // The tap on a CHARSKILL notice leaves the 77 passed above and the tab 2 in UIValue, where the
  // next screen can read them.
  EXPECT_EQ(UIValue::Instance().GetValueOr<std::int64_t>(Key::CharSelUID, 0), 77);
  EXPECT_EQ(UIValue::Instance().GetValueOr(Key::CharInfoTab, 0), 2);
}

TEST_F(PopupTest, AWebPageGoesWithItsPopup) {
  UIValue::Instance().SetValue(UIValue::EParamType::WebViewAddr, "https://example.com/news");
  auto* popup = static_cast<UIWebViewPopup*>(manager->ShowUI("WebViewPopup", true));
  ASSERT_TRUE(popup->kWebView);
  EXPECT_EQ(popup->kWebView->address(), "");
  Seconds(0.6f);
  // This Ref does not keep the page alive: it turns false once the page has gone with the popup.
  // The address was still empty until the popup had opened.
  const Ref<WebView> page = popup->kWebView;
  EXPECT_EQ(page->address(), "https://example.com/news");
  EXPECT_TRUE(page->RequestClose());
  Seconds(1);
  EXPECT_FALSE(page);
  EXPECT_FALSE(popup->object().Live());
}

TEST_F(PopupTest, TheNextWebPageMayComeWhileThePopupCloses) {
  auto* popup = static_cast<UIWebViewPopup*>(manager->ShowUI("WebViewPopup", true));
  Seconds(0.6f);
  Tap(popup, "OnClick_CloseBtn");
  // The address is set and the popup shown again while it closes. The end of that closing must not
  // take the new page with it.
  UIValue::Instance().SetValue(UIValue::EParamType::WebViewAddr, "https://example.com/next");
  manager->ShowUI("WebViewPopup", true);
  Seconds(1);
  ASSERT_TRUE(popup->kWebView);
  EXPECT_EQ(popup->kWebView->address(), "https://example.com/next");
}

}  // namespace
