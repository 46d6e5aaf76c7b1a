#pragma once
#include "engine/ui/PopupChoice.h"

// The drop-down list of the game's options.
class FDropDown : public PopupChoice {
  CLASS(FDropDown, PopupChoice)
 public:
  void Show() override;
};
