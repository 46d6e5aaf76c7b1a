/*
 * Shows a door over the lobby and calls the caller back while it is shut. Show opens the popup and
 * hands it the callback; the routine started by InitComponent waits for the shutting clip to end,
 * plays the shut one with its sound, and calls back a second later. With autoHide it then hides
 * the popup.
 */
#include "game/ui/lobby/LobbyDoorPopup.h"

#include "game/app/SoundManager.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/lobby/LobbyUIManager.h"

// The door itself. Its clips: it shuts, it opens, and what is seen of it while it stays shut.
class UILobbyDoorPopup : public FComponent {
  CLASS(UILobbyDoorPopup, FComponent)
 public:
  void InitDoorPopup(LobbyDoorPopup::OnDoorPopupCallBack callback, bool autoHide);

  void Plan(ScreenPlan& plan) const override { plan.Clips(3); }
  void InitComponent() override { Run(OpenDoor_Check(), "OpenDoor_Check"); }
  bool IsBackButton() const override { return false; }

 private:
  Routine OpenDoor_Check();
  LobbyDoorPopup::OnDoorPopupCallBack CallBackFunc;
  bool m_autoHide = false;
};
REGISTER_CLASS(UILobbyDoorPopup)

void LobbyDoorPopup::Show(OnDoorPopupCallBack callback, bool autoHide) {
  LobbyUIManager* screens = LobbyUIManager::Instance();
  auto* door = screens ? dynamic_cast<UILobbyDoorPopup*>(screens->ShowUI("LobbyDoorPopup", true)) : nullptr;
  // The callback arrives after ShowUI, which is in time because the routine waits at least a
  // second before it looks for one.
  if (door) door->InitDoorPopup(std::move(callback), autoHide);
}

void UILobbyDoorPopup::InitDoorPopup(LobbyDoorPopup::OnDoorPopupCallBack callback, bool autoHide) {
  CallBackFunc = std::move(callback);
  m_autoHide = autoHide;
}

Routine UILobbyDoorPopup::OpenDoor_Check() {
  constexpr int kShutClip = 2, kDoor = 32;
  if (_manager) _manager->HideUI("MainPanel", true);
  co_yield EndOfFrame();
  while (IsPlayAnimtion(0)) co_yield NextFrame();

  PlayAnimtion(kShutClip);
  SoundManager::Instance().PlayUISnd(kDoor);
  co_yield Seconds(1);

  // It is taken out of the member first, so it runs once, and may itself show the door again
  // without replacing the function that is still running.
  if (const auto callback = std::exchange(CallBackFunc, {})) callback();
  if (m_autoHide && _manager) _manager->HideUI("LobbyDoorPopup", true);
}
