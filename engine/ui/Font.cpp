#include "engine/ui/Font.h"

#include "engine/base/Log.h"

struct Font::Letters {};

Font::~Font() {}
bool Font::usable() const {
  NOT_BUILT;
  return {};
}
Font& Font::Default() {
  NOT_BUILT;
  static Font* none = nullptr;
  return *none;
}
Font& Font::DefaultBold() {
  NOT_BUILT;
  static Font* none = nullptr;
  return *none;
}
Font::Font(std::vector<std::uint8_t>, int) : letters_(std::make_unique<Letters>()) {
  NOT_BUILT;
}
