#pragma once
#include "engine/scene/Component.h"

// What the player sees of a battle.
class UIGamePlayPanel : public Component {
  CLASS(UIGamePlayPanel, Component)
 public:
  void ShowSupporterTalking(float duration);
  void HideSupporterTalking();
};
