#pragma once
#include "engine/ui/Widget.h"

// Arranges its live children in their order.
class LayoutGrid : public Component {
  CLASS(LayoutGrid, Component)
 public:
  NESTED_ENUM(Direction, std::uint8_t, Horizontal, Vertical)
  Vec2 cellSize{100, 100};
  Direction direction = Direction::Horizontal;  // of each line
  int perLine = 0;                              // 0: all in one line
  Pivot align = Pivot::TopLeft;

  void Arrange();  // at once
  void OnEnabled() override { Arrange(); }
};
DESCRIBE(LayoutGrid, cellSize, direction, perLine, align)
