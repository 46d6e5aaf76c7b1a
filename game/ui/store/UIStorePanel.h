#pragma once
#include "game/ui/framework/FComponent.h"

// The store. Its wares aren't built yet: this is what the back key asks of it.
class UIStorePanel : public FComponent {
  CLASS(UIStorePanel, FComponent)
 public:
  int MainTab() const;
  bool OnClickTopBack();  // leaves a group of wares, or says that the store may be left
};
