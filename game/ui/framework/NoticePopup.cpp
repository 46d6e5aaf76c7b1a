/*
 * Finds the notice screen of the lobby and passes announcements to it. ShowText only queues its
 * data with a screen that exists; outside the lobby it does nothing.
 */
#include "game/ui/framework/NoticePopup.h"

#include "game/ui/framework/UINoticePopup.h"
#include "game/ui/lobby/LobbyScreens.h"

UINoticePopup* NoticePopup::GetNoticePopup() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? dynamic_cast<UINoticePopup*>(lobby->GetUI("NoticePopup")) : nullptr;
}

void NoticePopup::ShowMessagePopup() {
  OpenScreen("NoticePopup");
}

void NoticePopup::ShowText(eTYPE type, const std::string& text, const std::string& res, eRUNTYPE runtype,
                           std::int64_t value1, int value2) {
  // The braces follow the field order of the popup's own struct.
  if (UINoticePopup* popup = GetNoticePopup()) popup->InitNoticePopup({type, text, res, runtype, value1, value2});
}
