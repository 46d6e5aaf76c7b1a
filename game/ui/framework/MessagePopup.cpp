#include "game/ui/framework/MessagePopup.h"

#include "engine/base/Log.h"

void MessagePopup::OK(eTEXTID, int, OnClick, bool, bool) {
  NOT_BUILT;
}
void MessagePopup::OK(eTEXTID, const std::string&, OnClick, bool, bool) {
  NOT_BUILT;
}
void MessagePopup::YN(eTEXTID, int, OnClick, OnClick) {
  NOT_BUILT;
}
void MessagePopup::YN(eTEXTID, const std::string&, OnClick, OnClick) {
  NOT_BUILT;
}
