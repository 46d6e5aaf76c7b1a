/*
 * Keeps a queue of lines and hands them to the popup one at a time. A new line is shown at once if
 * the popup isn't open; otherwise it waits until NextShowMessageEventPopup is called. Show goes
 * past the queue.
 */
#include "game/ui/framework/MessageEventPopup.h"

#include <deque>

#include "game/app/AppMgr.h"
#include "game/ui/framework/SceneScreen.h"
#include "game/ui/framework/UIMessageEventPopup.h"

// Survives the change of scenes: what is said in one may be shown in the next.
static std::deque<std::string> _noticepopupdatalist;

// Only the lobby and the stage have this popup; in other scenes the lines stay in the queue.
UIMessageEventPopup* MessageEventPopup::GetMessageEventPopup() {
  const AppMgr::eSceneType scene = AppMgr::Instance().SceneType;
  if (scene != AppMgr::eSceneType::Lobby && scene != AppMgr::eSceneType::Stage) return nullptr;
  return SceneScreen<UIMessageEventPopup>("MessageEventPopup");
}

bool MessageEventPopup::IsShowMessageEventPopup() {
  const UIMessageEventPopup* popup = GetMessageEventPopup();
  return popup && popup->object().Live();
}

void MessageEventPopup::AddMessageEventText(const std::string& text) {
  _noticepopupdatalist.push_back(text);
  // The line joins the end first, so older ones that still wait, perhaps from another scene, come
  // before it.
  if (!IsShowMessageEventPopup()) NextShowMessageEventPopup();
}

void MessageEventPopup::NextShowMessageEventPopup() {
  // The popup is checked before a line is taken out, because Show would silently lose the line
  // without one.
  if (_noticepopupdatalist.empty() || !GetMessageEventPopup()) return;
  const std::string text = std::move(_noticepopupdatalist.front());
  _noticepopupdatalist.pop_front();
  Show(text);
}

void MessageEventPopup::Show(const std::string& str) {
  if (UIMessageEventPopup* popup = GetMessageEventPopup()) popup->InitMessageEventPopup(str);
}
