#include "game/ui/framework/Screen.h"

// The battle is lost; it stays until the lobby comes.
class UIGameFailPanel : public FComponent {
  CLASS(UIGameFailPanel, FComponent)
 public:
  void Plan(ScreenPlan& plan) const override { plan.FullScreen(); }
  void OnEnabled() override {
    Base::OnEnabled();
    PlayAnimtion(0);
  }
};
REGISTER_CLASS(UIGameFailPanel)
