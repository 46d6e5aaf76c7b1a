#include "game/ui/framework/MessageToastPopup.h"

#include "engine/base/Log.h"

void MessageToastPopup::Show(const std::string&, bool) {
  NOT_BUILT;
}
UIMessageToastPopup* MessageToastPopup::GetMessageToastPopup() {
  NOT_BUILT;
  return nullptr;
}
