#include "engine/base/Log.h"
#include "game/ui/framework/Screen.h"

// Covers the stage while it isn't to be seen.
class UIGameOffPopup : public FComponent {
  CLASS(UIGameOffPopup, FComponent)
 public:
  void OnEnabled() override {
    Base::OnEnabled();
    NOT_BUILT;
  }
};
REGISTER_CLASS(UIGameOffPopup)
