#include "game/ui/framework/MessageEventPopup.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageTimerPopup.h"
#include "game/ui/framework/UIMessageEventPopup.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/framework/UIMessageTimerPopup.h"
#include "game/ui/framework/UIWaitPopup.h"
#include "tests/support/ScreenStage.h"

namespace {

class PopupTest : public ScreenStage {
 protected:
  PopupTest() {
    for (const char* name : {"MessagePopup", "MessageTimerPopup", "MessageEventPopup", "WaitPopup"})
      manager->GetUI(name);
    popup = MessagePopup::GetMessagePopup();
  }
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
  EXPECT_EQ(answers, "a");
  Seconds(1);
  EXPECT_EQ(popup->kTitle->text, "Second");
  EXPECT_FALSE(popup->kOKBtn->Live());
  popup->OnClickBG();  // beside it: no
  EXPECT_EQ(answers, "an");
  Seconds(1);
  EXPECT_FALSE(popup->object().Live());
  EXPECT_FALSE(MessagePopup::IsActive);
}

TEST_F(PopupTest, AnAnswerMayAskAgain) {
  MessagePopup::OK("First", "", [&] { MessagePopup::OK("Second", "", Say("b")); });
  popup->OnClickOK();
  Seconds(1);
  EXPECT_EQ(popup->kTitle->text, "Second");
  popup->OnClickClose();  // the back key gives no answer
  EXPECT_EQ(answers, "");
}

TEST_F(PopupTest, ATapBesideItMayBeIgnored) {
  MessagePopup::OK("Must read", "", Say("a"), true, true);
  popup->OnClickBG();
  EXPECT_TRUE(popup->object().Live());
  MessagePopup::ClosePopup();
  EXPECT_FALSE(popup->object().Live());
  EXPECT_FALSE(popup->IgnoreBGBtn);
}

TEST_F(PopupTest, TheTimerAnswersNoOnce) {
  MessageTimerPopup::YN("Go on?", "Text", Say("y"), Say("n"), 2);
  MessageTimerPopup::YN("Later", "Text", Say("Y"), Say("N"), 3);
  UIMessageTimerPopup* question = MessageTimerPopup::GetMessagePopup();
  EXPECT_NE(question->kText->text.find('\n'), std::string::npos);
  Seconds(2.1f);
  EXPECT_EQ(answers, "n");
  Seconds(1);
  EXPECT_EQ(question->kTitle->text, "Later");
  question->OnClickYes();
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

TEST_F(PopupTest, TheWaitPopupFadesAndShowsItsSpinnerLate) {
  auto* wait = manager->GetUI<UIWaitPopup>("WaitPopup");
  wait->SetUIActive(true, false);
  Seconds(1);
  EXPECT_NEAR(wait->kRootWidget->colour.a, 0.5f, 0.05f);
  wait->SetUIActive(false, true);
  Seconds(0.5f);
  wait->SetUIActive(true, false);  // it still fades out: nothing changes
  Seconds(1);
  EXPECT_FALSE(wait->object().Live());
  wait->SetUIActive(true, false);
  Seconds(4.5f);
  EXPECT_FALSE(wait->kLoading->Live());
  Seconds(1);
  EXPECT_TRUE(wait->kLoading->Live());
  wait->SetUIActive(true, true);
  wait->SetUIActive(false, true);
  Seconds(3);
  wait->SetUIActive(true, true);
  EXPECT_EQ(wait->kRootWidget->colour.a, 1);
  wait->SetUIActive(false, false);
  EXPECT_FALSE(wait->object().Live());
}

}  // namespace
