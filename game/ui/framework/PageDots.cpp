/*
 * Keeps a row of dots in step with the number of pages, moves the mark onto one of them and works
 * out the page from how far the list has scrolled. Make has to run before Mark, which does nothing
 * while there are no dots.
 */
#include "game/ui/framework/PageDots.h"

#include <algorithm>
#include <cmath>

#include "game/ui/framework/Screen.h"

void PageDots::Make(std::size_t count, SceneObject& dot, const SceneObject& mark, float gap,
                    const std::function<void(int)>& onTap) {
  // With the count unchanged, the earlier positions and tap handlers stay, even if gap or onTap
  // differ.
  if (_dots.size() == count) return;
  while (_dots.size() < count) {
    SceneObject* made = CopyAsTemplate(dot);
    made->HangUnder(dot.parent(), false);
    made->SetLocal({});
    made->SetLayer(mark.layer);
    made->SwitchOn(true);
    _dots.emplace_back(made);
  }
  // Dots go from the front; the loop below then places and numbers the remaining ones anew.
  while (_dots.size() > count) {
    Remove(_dots.front().get());
    _dots.erase(_dots.begin());
  }
  dot.SwitchOn(false);

  const Widget* look = _dots.empty() ? nullptr : _dots[0]->Own<Widget>();
  const float each = gap + static_cast<float>(look ? look->width : 0);
  // Centres the row on 0: three dots 20 wide with a gap of 10 give each = 30 and first = 15 - 45 =
  // -30, so they stand at -30, 0 and 30.
  const float first = each * 0.5f - each * static_cast<float>(count) * 0.5f;
  for (std::size_t i = 0; i < count; ++i) {
    _dots[i]->SetLocalPosition({first + each * static_cast<float>(i), mark.local().position.y, 1});
    if (PushButton* button = onTap ? _dots[i]->Own<PushButton>() : nullptr)
      button->onTap.Set([onTap, i] { onTap(static_cast<int>(i)); });
  }
}

void PageDots::Mark(int page, SceneObject& mark) const {
  if (_dots.empty() || page < 0) return;
  mark.SetLocalPosition(_dots[std::min(static_cast<std::size_t>(page), _dots.size() - 1)]->local().position);
}

int PageDots::PageInView(const FList& list, int count) {
  if (_pageWidth == 0) {
    const Widget* cell = list.TargetItem ? list.TargetItem->Own<Widget>() : nullptr;
    _pageWidth = cell ? static_cast<float>(cell->width) : list.ItemSize.x;
  }
  const float x = list.ScrollView->object().local().position.x;
  // The content moves left as the list advances: x = -260 with pages 100 wide gives 2.6, rounded
  // to page 3.
  const int page = x < 0 && _pageWidth > 0 ? static_cast<int>(std::nearbyint(-x / _pageWidth)) : 0;
  // The outer max comes last so that a count of 0 gives page 0, not -1.
  return std::max(std::min(page, count - 1), 0);
}
