#include "game/modes/minigames/BikeModeResultPopup.h"

#include "engine/base/Log.h"

UIBikeModeResultPopup* BikeModeResultPopup::GetBikeResultPopup() {
  NOT_BUILT;
  return nullptr;
}
void BikeModeResultPopup::Show(bool) {
  NOT_BUILT;
}
void BikeModeResultPopup::Show(bool, int, int) {
  NOT_BUILT;
}
void BikeModeResultPopup::ScoreResultShot(bool, int, int) {
  NOT_BUILT;
}
