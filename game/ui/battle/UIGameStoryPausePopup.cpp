#include "engine/base/Log.h"
#include "game/ui/framework/Screen.h"

// The pause of a fight.
class UIGameStoryPausePopup : public FComponent {
  CLASS(UIGameStoryPausePopup, FComponent)
 public:
  void OnEnabled() override {
    Base::OnEnabled();
    NOT_BUILT;
  }
};
REGISTER_CLASS(UIGameStoryPausePopup)
