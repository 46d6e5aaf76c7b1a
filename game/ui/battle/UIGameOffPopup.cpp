#include "game/ui/framework/Screen.h"

// Covers the stage while it isn't to be seen: before its first moment, during stories, on the way to the lobby.
class UIGameOffPopup : public FComponent {
  CLASS(UIGameOffPopup, FComponent)
 public:
  void Plan(ScreenPlan& plan) const override { plan.FullScreen().NoButton("OnClickClose"); }
};
REGISTER_CLASS(UIGameOffPopup)
