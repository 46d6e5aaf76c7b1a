/*
 * Shows one of two scene objects, depending on the selected tab: index 0 switches on kGame, any
 * other index kFigureRoom. The callback is bound once on creation, and each enabling selects tab 0
 * again, so the popup does not reopen on the tab it was left at.
 */
#include "game/ui/framework/Screen.h"

// What the buttons of a gamepad do, in a fight and in the figure room.
class UIGamePadPopup : public FComponent {
  CLASS(UIGamePadPopup, FComponent)
 public:
  Part<FTab> kGamePadTab;
  Part<SceneObject> kGame, kFigureRoom;

  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void OnEnabled() override;

 private:
  bool OnGamePadTabSelect(int index, SelectEvent type);
};
DESCRIBE(UIGamePadPopup, kGamePadTab, kGame, kFigureRoom)
OPERATIONS(UIGamePadPopup, OnClick_BackBtn)
REGISTER_CLASS(UIGamePadPopup)

void UIGamePadPopup::OnCreated() {
  Base::OnCreated();
  kGamePadTab->EventCallBack = Bound(this, &UIGamePadPopup::OnGamePadTabSelect);
}

void UIGamePadPopup::OnEnabled() {
  kGamePadTab->SetTab(0, SelectEvent::Code);
  Base::OnEnabled();
}

bool UIGamePadPopup::OnGamePadTabSelect(int index, SelectEvent) {
  kGame->SwitchOn(index == 0);
  kFigureRoom->SwitchOn(index != 0);
  return true;
}
