#include "engine/input/Input.h"
#include "game/battle/world/World.h"
#include "game/ui/framework/Screen.h"

// Tells how one fights.
class UIGamePlayHelpPopup : public FComponent {
  CLASS(UIGamePlayHelpPopup, FComponent)
 public:
  Part<SceneObject> PC, Mobile;  // pages

  void Plan(ScreenPlan& plan) const override { plan.Either({"PC", "Mobile"}); }
  void OnEnabled() override {
    InitComponent();
    Base::OnEnabled();
  }
  void InitComponent() override {
    PC->SwitchOn(false);
    Mobile->SwitchOn(true);
  }
  void OnAfterFrame() override {
    if (Input::WentDown(Key::kEscape)) OnClick_BGBtn();
  }
  // The battle goes on, unless a pause popup lies below.
  void OnClick_BGBtn() {
    if (bClose()) return;
    if (World* world = World::Current()) world->OnCloseHelpPopup();
    Base::OnClickClose();
  }
  void OnClickClose() override { OnClick_BGBtn(); }
};
DESCRIBE(UIGamePlayHelpPopup, PC, Mobile)
OPERATIONS(UIGamePlayHelpPopup, OnClick_BGBtn)
REGISTER_CLASS(UIGamePlayHelpPopup)
