#include "engine/ui/ScreenScaler.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ScreenScaler)

int ScreenScaler::ActiveHeight() const {
  NOT_BUILT;
  return {};
}
int ScreenScaler::ActiveWidth() const {
  NOT_BUILT;
  return {};
}
float ScreenScaler::UnitsPerPixel() const {
  NOT_BUILT;
  return {};
}
void ScreenScaler::Refresh() {
  NOT_BUILT;
}
ScreenScaler* ScreenScaler::Find() {
  NOT_BUILT;
  return {};
}
ScreenScaler* ScreenScaler::Above(const SceneObject&) {
  NOT_BUILT;
  return {};
}
void ScreenScaler::OnCreated() {
  NOT_BUILT;
}
void ScreenScaler::OnEnabled() {
  NOT_BUILT;
}
void ScreenScaler::OnFrame() {
  NOT_BUILT;
}
