#include "engine/base/Log.h"
#include "game/ui/framework/Screen.h"

// The pause of the small games.
class UIGamePausePopup : public FComponent {
  CLASS(UIGamePausePopup, FComponent)
 public:
  void OnEnabled() override {
    Base::OnEnabled();
    NOT_BUILT;
  }
};
REGISTER_CLASS(UIGamePausePopup)
