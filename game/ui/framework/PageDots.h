#pragma once
#include <functional>
#include <vector>

#include "engine/object/Object.h"

class FList;
class SceneObject;

// The pages of a list that scrolls sideways, and a row of dots below them of which one is marked.
class PageDots {
 public:
  // Copies of the template, centred at the height of the mark, with a gap between them.
  void Make(std::size_t count, SceneObject& dot, const SceneObject& mark, float gap,
            const std::function<void(int)>& onTap = {});
  void Mark(int page, SceneObject& mark) const;  // beyond the last dot: that one

  // The page that a drag has brought into view; the first one of none.
  int PageInView(const FList& list, int count);

 private:
  std::vector<Ref<SceneObject>> _dots;
  float _pageWidth = 0;  // measured once
};
