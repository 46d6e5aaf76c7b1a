#include "game/ui/title/UITutorialPopup.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UITutorialPopup)

void UITutorialPopup::Next() {
  NOT_BUILT;
}

void UITutorialPopup::HideSkipButton() {
  NOT_BUILT;
}
