#pragma once
#include <cstdint>

#include "game/ui/framework/Screen.h"

// The player's profile, and its achievements. UIValue tells with which page it opens.
class UIUserInfoPopup : public FComponent {
  CLASS(UIUserInfoPopup, FComponent)
 public:
  void SeleteMainChar(std::int64_t uid);
  void OnClick_GetBtn(int groupId);  // takes the reward of one achievement
};
