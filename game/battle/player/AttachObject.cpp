#include "game/battle/player/AttachObject.h"

#include "engine/base/Log.h"

REGISTER_CLASS(AttachObject)

void AttachObject::OnCreated() {
  NOT_BUILT;
  Base::OnCreated();
}
void AttachObject::ActiveEffect(bool) {
  NOT_BUILT;
}
std::string AttachObject::GetModelName() const {
  NOT_BUILT;
  return {};
}
