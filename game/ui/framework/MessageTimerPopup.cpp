#include "game/ui/framework/MessageTimerPopup.h"

#include "engine/base/Log.h"

void MessageTimerPopup::YN(const UIText&, const UIText&, OnClick, OnClick, float) {
  NOT_BUILT;
}
void MessageTimerPopup::CYN(const UIText&, const UIText&, const UIText&, const UIText&, OnClick, OnClick, float) {
  NOT_BUILT;
}
UIMessageTimerPopup* MessageTimerPopup::GetMessagePopup() {
  NOT_BUILT;
  return nullptr;
}
void MessageTimerPopup::ShowMessagePopup(bool) {
  NOT_BUILT;
}
void MessageTimerPopup::ClosePopup() {
  NOT_BUILT;
}
