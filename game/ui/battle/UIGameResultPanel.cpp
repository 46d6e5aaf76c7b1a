#include "engine/base/Log.h"
#include "game/ui/framework/Screen.h"

// What a won stage brought.
class UIGameResultPanel : public FComponent {
  CLASS(UIGameResultPanel, FComponent)
 public:
  void OnEnabled() override {
    Base::OnEnabled();
    NOT_BUILT;
  }
};
REGISTER_CLASS(UIGameResultPanel)
