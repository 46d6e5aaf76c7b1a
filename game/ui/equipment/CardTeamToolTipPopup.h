#pragma once
#include "engine/base/Enum.h"

class SceneObject;

// What three supporters that belong together add, beside the object that was tapped. Opens in the lobby only.
class CardTeamToolTipPopup {
 public:
  NESTED_ENUM(eCardToolTipDir, std::int32_t, LEFT, RIGHT, NONE)

  static void Show(int cardFormationTID, SceneObject* target, eCardToolTipDir dir);
};
