#include "game/ui/framework/MessagePopup.h"

#include "engine/base/Log.h"

void MessagePopup::OK(const UIText&, const UIText&, OnClick, bool, bool) {
  NOT_BUILT;
}
void MessagePopup::OK(const UIText&, const UIText&, const UIText&, OnClick) {
  NOT_BUILT;
}
void MessagePopup::OKCANCEL(const UIText&, const UIText&, OnClick, OnClick, bool, bool, bool) {
  NOT_BUILT;
}
void MessagePopup::YN(const UIText&, const UIText&, OnClick, OnClick) {
  NOT_BUILT;
}
void MessagePopup::CYN(const UIText&, const UIText&, const UIText&, const UIText&, OnClick, OnClick) {
  NOT_BUILT;
}
void MessagePopup::CYN(const UIText&, const UIText&, const UIText&, const UIText&, eGOODSTYPE, std::int64_t, OnClick,
                       OnClick) {
  NOT_BUILT;
}
void MessagePopup::CYNItem(const UIText&, const UIText&, const UIText&, const UIText&, std::int64_t, std::int64_t,
                           OnClick, OnClick) {
  NOT_BUILT;
}
void MessagePopup::CYNCheck(const UIText&, const UIText&, const UIText&, const UIText&, OnClick, OnClick) {
  NOT_BUILT;
}
void MessagePopup::TextLong(const UIText&, const UIText&, bool, OnClick) {
  NOT_BUILT;
}
void MessagePopup::IAPMessage(const UIText&, const UIText&, const GameTable::Store::Param*, OnClick, OnClick) {
  NOT_BUILT;
}
void MessagePopup::ScreenShotPopup(const UIText&, const UIText&, OnClick) {
  NOT_BUILT;
}
UIMessagePopup* MessagePopup::GetMessagePopup() {
  NOT_BUILT;
  return nullptr;
}
void MessagePopup::ShowMessagePopup(bool) {
  NOT_BUILT;
}
void MessagePopup::ClosePopup() {
  NOT_BUILT;
}
