#include "game/battle/enemy/ai/BTInput.h"

#include "engine/base/Log.h"

bool BTInput::Set(std::string_view, std::string_view, std::string_view, std::string_view, std::string_view,
                  std::string_view, std::string_view, std::string_view, std::string_view) {
  NOT_BUILT;
  return {};
}
Routine BTInput::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}
eAnimation BTInput::GetWaitAni(std::string_view) const {
  NOT_BUILT;
  return {};
}
void BTInput::StartWpnSkill() {
  NOT_BUILT;
}
void BTInput::StartSupporterSkill() {
  NOT_BUILT;
}
