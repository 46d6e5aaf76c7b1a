#pragma once
#include "game/ui/framework/FComponent.h"

// The shop of packages that are sold for money. Its lists aren't built yet: this is what openers tell it.
class UIPackagePopup : public FComponent {
  CLASS(UIPackagePopup, FComponent)
 public:
  int PackageStoreID = 0;  // the product to select when the list is made next, 0 for none

  void SetSeleteIndex(int index);  // a place in the list
};
