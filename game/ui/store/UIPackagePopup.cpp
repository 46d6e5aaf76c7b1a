#include "game/ui/store/UIPackagePopup.h"

REGISTER_CLASS(UIPackagePopup)
