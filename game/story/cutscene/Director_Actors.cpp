#include "engine/base/Log.h"
#include "game/story/cutscene/Director.h"

void Director::BindingActors() {
  NOT_BUILT;
}
Unit* Director::GetUnitOrNullByName(const std::string&) const {
  NOT_BUILT;
  return {};
}
