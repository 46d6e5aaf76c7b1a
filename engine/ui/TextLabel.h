#pragma once
#include <memory>

#include "engine/ui/Font.h"
#include "engine/ui/Widget.h"

// Text. "[RRGGBB]" and "[RRGGBBAA]" open a colour, "[-]" closes it, "\n" breaks the line.
class TextLabel : public Widget {
  CLASS(TextLabel, Widget)
 public:
  NESTED_ENUM(Alignment, std::uint8_t, Automatic, Left, Center, Right)  // automatic: as the pivot
  NESTED_ENUM(Overflow, std::uint8_t, Shrink, Clamp, ResizeFreely, GrowDown)
  NESTED_ENUM(Effect, std::uint8_t, None, Shadow, Outline, Outline8)

  std::string text;  // written by SetText
  Ref<Font> font;    // none: the default font
  int fontSize = 24;
  bool bold = false;
  Vec2 spacing;  // added between letters and between lines
  Alignment alignment = Alignment::Automatic;
  Overflow overflow = Overflow::Shrink;
  bool manyLines = true;
  bool markup = true;
  Effect effect = Effect::None;
  Colour effectColour{0, 0, 0, 1};
  Vec2 effectDistance{1, 1};
  Colour gradientTop, gradientBottom;
  int firstLine = 0;  // of a clamped text: where it begins

  TextLabel();
  ~TextLabel() override;
  void SetText(std::string newText);  // width and height have followed on return where they do
  Vec2 TextSize();                    // of the printed text, without markup
  float ShownFontSize();              // after shrinking
  int HiddenLines();                  // of a clamped text: those that don't fit
  void TakeNativeSize() override;

  struct Layout;
  const Layout& LaidOut();  // brings the layout in line with the fields

 protected:
  bool Changed() override;
  void Draw(WidgetShape& shape) override;

 private:
  struct Shown {
    std::uint32_t version = 0;
    Alignment alignment = Alignment::Automatic;
    Effect effect = Effect::None;
    Colour effectColour;
    Vec2 distance;
    Colour top, bottom;
    float scale = 0;
    friend bool operator==(const Shown&, const Shown&) = default;
  };
  std::unique_ptr<Layout> layout_;
  Shown shown_;
};
DESCRIBE(TextLabel, text, font, fontSize, bold, spacing, alignment, overflow, manyLines, markup, effect, effectColour,
         effectDistance, gradientTop, gradientBottom)

std::string WithoutMarkup(std::string_view text);
