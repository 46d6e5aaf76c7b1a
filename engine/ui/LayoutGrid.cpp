/*
 * Places the switched-on children in lines around the object's origin; those switched off leave no
 * gap.
 */
#include "engine/ui/LayoutGrid.h"

REGISTER_CLASS(LayoutGrid)

void LayoutGrid::Arrange() {
  std::vector<SceneObject*> cells;
  for (SceneObject* child : object().children())
    if (child->ownSwitch()) cells.push_back(child);
  const int count = static_cast<int>(cells.size()), line = perLine > 0 ? perLine : std::max(count, 1);
  // Indices of the last place and line, not counts: 7 cells with 3 per line give 2 and 2. Without
  // cells the line is 1, which keeps the division valid.
  const int longest = std::min(line, count) - 1, lines = (count - 1) / line;
  const bool across = direction == Direction::Horizontal;
  const Vec2 last{static_cast<float>(across ? longest : lines), static_cast<float>(across ? lines : longest)};
  const Vec2 share = ShareOf(align);
  // With a share of 0.5, three cells of width 100 start at -100.
  const Vec2 start{-last.x * cellSize.x * share.x, last.y * cellSize.y * (1 - share.y)};
  for (int i = 0; i < count; ++i) {
    const auto along = static_cast<float>(i % line), down = static_cast<float>(i / line);
    SceneObject& cell = *cells[i];
    cell.SetLocalPosition({start.x + (across ? along : down) * cellSize.x,
                           start.y - (across ? down : along) * cellSize.y, cell.local().position.z});
  }
}
