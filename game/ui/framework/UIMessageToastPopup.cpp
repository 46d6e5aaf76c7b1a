/*
 * Shows a short text, restarting the popup if it is already open. It closes after
 * MessageToastDuration if bautoclose is set, and otherwise shows kBGBtn and sets no time.
 */
#include "game/ui/framework/UIMessageToastPopup.h"

#include "game/data/GameConfig.h"
#include "game/data/Tables.h"

REGISTER_CLASS(UIMessageToastPopup)

bool UIMessageToastPopup::InitMessageToastPopup(const std::string& text, bool bautoclose) {
  FLocalizeString::SetLabel(kTextLabel, text);
  if (UIAni()) UIAni()->Stop();  // it opens again
  // Drops the close timed for the former text, which would end this one early.
  DropCalls("OnClickClose");
  SetUIActive(true, true);
  if (bautoclose)
    Later("OnClickClose", Tables::Config().MessageToastDuration, &UIMessageToastPopup::OnClickClose);
  else
    kBGBtn.Show(true);
  return true;
}

void UIMessageToastPopup::OnClickClose() {
  // Closing by hand must cancel the timed close, or it could hit a toast opened later.
  DropCalls("OnClickClose");
  Base::OnClickClose();
}
