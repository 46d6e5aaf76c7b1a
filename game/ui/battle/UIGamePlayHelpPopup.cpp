#include "engine/base/Log.h"
#include "game/ui/framework/Screen.h"

// Which buttons do what.
class UIGamePlayHelpPopup : public FComponent {
  CLASS(UIGamePlayHelpPopup, FComponent)
 public:
  void OnEnabled() override {
    Base::OnEnabled();
    NOT_BUILT;
  }
};
REGISTER_CLASS(UIGamePlayHelpPopup)
