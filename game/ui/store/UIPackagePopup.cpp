#include "game/ui/store/UIPackagePopup.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIPackagePopup)

void UIPackagePopup::SetSeleteIndex(int) {
  NOT_BUILT;
}
