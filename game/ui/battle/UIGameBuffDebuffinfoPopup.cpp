#include "engine/base/Log.h"
#include "game/ui/framework/Screen.h"

// What the signs of buffs and debuffs mean.
class UIGameBuffDebuffinfoPopup : public FComponent {
  CLASS(UIGameBuffDebuffinfoPopup, FComponent)
 public:
  void OnEnabled() override {
    Base::OnEnabled();
    NOT_BUILT;
  }
};
REGISTER_CLASS(UIGameBuffDebuffinfoPopup)
