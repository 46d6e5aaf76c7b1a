#include "engine/assets/ObjectTemplate.h"

#include "engine/base/Log.h"

void ObjectTemplate::OnClosed() {
  RemoveNow(root_);
}
SceneObject* ObjectTemplate::Read(std::string_view, const std::string&, AssetPackage*, std::string&) {
  NOT_BUILT;
  return nullptr;
}
bool BuildSceneFromTemplate(std::string_view) {
  NOT_BUILT;
  return false;
}
