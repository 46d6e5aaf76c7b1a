#include "engine/base/Log.h"
#include "game/ui/framework/Screen.h"

// The battle is lost.
class UIGameFailPanel : public FComponent {
  CLASS(UIGameFailPanel, FComponent)
 public:
  void OnEnabled() override {
    Base::OnEnabled();
    NOT_BUILT;
  }
};
REGISTER_CLASS(UIGameFailPanel)
