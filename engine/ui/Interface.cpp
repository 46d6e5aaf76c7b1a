#include "engine/ui/Interface.h"

#include "engine/base/Log.h"

struct Interface::State {};
REGISTER_ENGINE_PART(Interface)

Interface::Interface() {}
Interface::~Interface() {}
Vec2 Interface::ScreenSize() const {
  NOT_BUILT;
  return {};
}
void Interface::ScreenResized() {
  NOT_BUILT;
}
const DrawList& Interface::Build(const LayerCamera&) {
  NOT_BUILT;
  static const DrawList* none = nullptr;
  return *none;
}
const DrawList& Interface::BuildWorldSprites(int) {
  NOT_BUILT;
  static const DrawList* none = nullptr;
  return *none;
}
void Interface::Press(Vec2, int) {
  NOT_BUILT;
}
void Interface::Move(Vec2, int) {
  NOT_BUILT;
}
void Interface::Release(Vec2, int) {
  NOT_BUILT;
}
void Interface::Cancel(int) {
  NOT_BUILT;
}
void Interface::Wheel(float) {
  NOT_BUILT;
}
SceneObject* Interface::RootObject() const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<const PointerTouch> Interface::currentTouch() const {
  NOT_BUILT;
  return {};
}
void Interface::ReadInput() {
  NOT_BUILT;
}
