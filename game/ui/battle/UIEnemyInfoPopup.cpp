#include "engine/base/Log.h"
#include "game/ui/framework/Screen.h"

// The enemies of a stage.
class UIEnemyInfoPopup : public FComponent {
  CLASS(UIEnemyInfoPopup, FComponent)
 public:
  void OnEnabled() override {
    Base::OnEnabled();
    NOT_BUILT;
  }
};
REGISTER_CLASS(UIEnemyInfoPopup)
