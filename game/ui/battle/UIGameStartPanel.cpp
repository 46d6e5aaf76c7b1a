#include "engine/base/Log.h"
#include "game/ui/framework/Screen.h"

// The battle begins.
class UIGameStartPanel : public FComponent {
  CLASS(UIGameStartPanel, FComponent)
 public:
  void OnEnabled() override {
    Base::OnEnabled();
    NOT_BUILT;
  }
};
REGISTER_CLASS(UIGameStartPanel)
