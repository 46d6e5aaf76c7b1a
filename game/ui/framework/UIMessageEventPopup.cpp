/*
 * Shows one line of text with the other parts hidden, and closes after MessageEventDuration.
 * OnClose then asks MessageEventPopup for the next.
 */
#include "game/ui/framework/UIMessageEventPopup.h"

#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/ui/framework/MessageEventPopup.h"

REGISTER_CLASS(UIMessageEventPopup)

bool UIMessageEventPopup::InitMessageEventPopup(const std::string& text) {
  kIconSpr.Show(false);
  kCountLabel.Show(false);
  kTitleLabel.Show(false);
  kTextLabel.Show(true);
  FLocalizeString::SetLabel(kTextLabel, text);
  SetUIActive(true, true);
  // A close still pending from an earlier message would cut this one short.
  DropCalls("OnClickClose");
  Later("OnClickClose", Tables::Config().MessageEventDuration, &UIMessageEventPopup::OnClickClose);
  return true;
}

void UIMessageEventPopup::OnClose() {
  Base::OnClose();
  MessageEventPopup::NextShowMessageEventPopup();
}
