/*
 * Prints a line for each visible label whose text was shrunk too far or lies over another text of
 * the same panel. Each label's text is measured, placed in its box by alignment and pivot, and
 * brought into the space of the screens, where it is compared with the labels before it.
 */
#pragma once
#include <iostream>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextLabel.h"

// Tells which texts of the shown screens are cut off, shrunk until nobody can read them, or lie over each other.
inline void TellTightTexts(const SceneObject& screens, const std::string& picture) {
  struct Printed {
    const TextLabel* label;
    Vec2 low, high;
  };
  std::vector<Printed> all;
  const auto tell = [&](const char* fault, const TextLabel& label, const std::string& more) {
    const SceneObject* parent = label.object().parent();
    std::cout << "TEXT " << picture << ": " << fault << ": " << (parent ? parent->name + "/" : "")
              << label.object().name << " \"" << label.text << "\" " << more << "\n";
  };
  for (TextLabel* label : screens.BelowAll<TextLabel>()) {
    if (!label->Live() || label->text.empty() || label->ShownAlpha() < 0.1f) continue;
    const Vec2 size = label->TextSize();
    // Text may shrink to 11, or not at all if it is set smaller, and never below three quarters of
    // its size: 20 shown as 14 is above 11 but below 15, so it is told.
    const float shown = label->ShownFontSize(), least = std::min(11.0f, static_cast<float>(label->fontSize));
    if (label->overflow == TextLabel::Overflow::Shrink &&
        (shown < least - 0.1f || shown < 0.75f * static_cast<float>(label->fontSize)))
      tell("small", *label, std::to_string(shown) + " of " + std::to_string(label->fontSize));
    const Rect box = label->LocalBox();
    const Vec2 pivot = ShareOf(label->pivot);
    using enum TextLabel::Alignment;
    const float side = label->alignment == Automatic ? pivot.x
                       : label->alignment == Left    ? 0
                       : label->alignment == Right   ? 1
                                                     : 0.5f;
    // The room left over is shared out: a text 40 wide in a box of 100 begins 30 from the edge
    // when centred.
    const Vec2 corner{box.x + (box.width - size.x) * side, box.y + (box.height - size.y) * pivot.y};
    const Vec3 low = screens.ToLocal(label->object().ToWorld({corner.x, corner.y, 0}));
    const Vec3 high = screens.ToLocal(label->object().ToWorld({corner.x + size.x, corner.y + size.y, 0}));
    const Printed printed{label, {low.x, low.y}, {high.x, high.y}};
    for (const Printed& other : all) {
      constexpr float kTouch = 5;
      if (other.label->FindPanel() != label->FindPanel()) continue;
      // Negative when the two lie apart. Texts at 0 to 100 and 97 to 200 share 3, which kTouch
      // lets pass.
      const float across = std::min(printed.high.x, other.high.x) - std::max(printed.low.x, other.low.x);
      const float up = std::min(printed.high.y, other.high.y) - std::max(printed.low.y, other.low.y);
      if (across > kTouch && up > kTouch) tell("over another", *label, "and \"" + other.label->text + "\"");
    }
    // Added only after the comparison, so no label meets itself and each pair is looked at once.
    all.push_back(printed);
  }
}
