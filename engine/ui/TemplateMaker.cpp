#include "engine/ui/TemplateMaker.h"

#include "engine/base/Log.h"

SceneObject* MakeScreenTemplate(std::string_view) {
  NOT_BUILT;
  return {};
}
TemplateMaker::TemplateMaker(ScreenPart&) {}
AtlasSprite& TemplateMaker::Sprite(SceneObject&, std::string, Rect, std::string) {
  NOT_BUILT;
  static AtlasSprite* none = nullptr;
  return *none;
}
PushButton& TemplateMaker::Button(SceneObject&, std::string, Rect, std::string) {
  NOT_BUILT;
  static PushButton* none = nullptr;
  return *none;
}
Panel& TemplateMaker::ClipPanel(SceneObject&, std::string, Rect) {
  NOT_BUILT;
  static Panel* none = nullptr;
  return *none;
}
void TemplateMaker::FillFields(ScreenPart&, Vec2) {
  NOT_BUILT;
}
