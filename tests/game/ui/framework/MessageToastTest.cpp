/*
 * Plays toasts in simulated time and checks when they go: after a while by themselves, or, when
 * shown with false, once tapped.
 */
#include "game/data/GameConfig.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/UIMessageToastPopup.h"
#include "tests/support/ScreenStage.h"

namespace {

TEST_F(ScreenStage, AToastClosesByItselfOrAtATap) {
  MessageToastPopup::Show("nobody sees it");  // not there from the start
  auto* toast = static_cast<UIMessageToastPopup*>(manager->GetUI("MessageToastPopup"));
  MessageToastPopup::Show("Not enough gold.");
  Seconds(1);
  MessageToastPopup::Show("The weapon was locked.");
  // The first toast would be 2.5 seconds old at the check below. At that age the second one is
  // found gone, so the new text must have restarted the time.
  Seconds(1.5f);
  EXPECT_TRUE(manager->IsActiveUI("MessageToastPopup"));  // the second one has its own full time
  Seconds(1);
  EXPECT_FALSE(manager->IsActiveUI("MessageToastPopup"));

  MessageToastPopup::Show("Tap to go on.", false);
  Seconds(5);
  EXPECT_TRUE(manager->IsActiveUI("MessageToastPopup"));
  Tap(toast, "OnClick_BG");
  Seconds(1);
  EXPECT_FALSE(manager->IsActiveUI("MessageToastPopup"));
}

TEST_F(SeenScreenStage, Toast) {
  manager->GetUI("MessageToastPopup");
  MessageToastPopup::Show("The weapon was locked. 무기를 잠갔습니다. 武器をロックしました。");
  Seconds(0.4f);
  Shot("toast");
}

}  // namespace
