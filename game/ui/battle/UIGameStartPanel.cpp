#include "game/ui/framework/Screen.h"

// The battle begins. Its clip closes it.
class UIGameStartPanel : public FComponent {
  CLASS(UIGameStartPanel, FComponent)
 public:
  void Plan(ScreenPlan& plan) const override { plan.FullScreen(); }
  void OnEnabled() override {
    Base::OnEnabled();
    PlayAnimtion(0);
  }
};
REGISTER_CLASS(UIGameStartPanel)
