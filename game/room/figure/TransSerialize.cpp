#include "game/room/figure/TransSerialize.h"

#include "engine/base/Log.h"

std::string TransSerialize::ObjectToStringSerialize(const std::vector<LocalSaveInfo>&) {
  NOT_BUILT;
  return {};
}
std::string TransSerialize::ObjectToByteArraySerialize(const std::vector<LocalSaveInfo>&) {
  NOT_BUILT;
  return {};
}
bool TransSerialize::Deserialize(std::string_view, std::vector<LocalSaveInfo>&) {
  NOT_BUILT;
  return false;
}
bool TransSerialize::DeserializeBytes(std::string_view, std::vector<LocalSaveInfo>&) {
  NOT_BUILT;
  return false;
}
