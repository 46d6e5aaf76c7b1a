#include "engine/ui/TextLabel.h"

#include "engine/base/Log.h"

struct TextLabel::Layout {};

REGISTER_CLASS(TextLabel)

TextLabel::TextLabel() {}
TextLabel::~TextLabel() {}
void TextLabel::SetText(std::string) {
  NOT_BUILT;
}
Vec2 TextLabel::TextSize() {
  NOT_BUILT;
  return {};
}
float TextLabel::ShownFontSize() {
  NOT_BUILT;
  return {};
}
void TextLabel::TakeNativeSize() {
  NOT_BUILT;
}
const TextLabel::Layout& TextLabel::LaidOut() {
  NOT_BUILT;
  static const TextLabel::Layout* none = nullptr;
  return *none;
}
