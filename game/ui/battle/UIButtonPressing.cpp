#include "game/ui/battle/UIButtonPressing.h"

REGISTER_CLASS(UIButtonPressing)
