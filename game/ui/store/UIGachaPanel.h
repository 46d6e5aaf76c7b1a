#pragma once
#include <vector>

#include "game/data/BookData.h"
#include "game/ui/framework/FComponent.h"

// The lobby's screen of draws. Nothing of it is built yet but what others read.
class UIGachaPanel : public FComponent {
  CLASS(UIGachaPanel, FComponent)
 public:
  std::vector<CardBookData> CardBookList;  // the card book as it was before the draw
};
