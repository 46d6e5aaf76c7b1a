#pragma once
#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/base/Bounds.h"

// The outlines of all shapes, four side by side, so that asking all of them is quicker than any tree of a few hundred.
class OutlineList {
 public:
  void Resize(std::size_t count) { blocks_.resize((count + 3) / 4); }
  void Set(std::size_t index, const Bounds& outline) {
    Block& block = blocks_[index / 4];
    const float low[3] = {outline.low.x, outline.low.y, outline.low.z};
    const float high[3] = {outline.high.x, outline.high.y, outline.high.z};
    for (std::size_t i = 0; i < 3; ++i) {
      block.low[i][index % 4] = low[i];
      block.high[i][index % 4] = high[i];
    }
  }
  void SetNowhere(std::size_t index) { Set(index, {{kFar, kFar, kFar}, {kFar, kFar, kFar}}); }

  // Calls visit(index) for each outline that meets the box, in order.
  template <class F>
  void Meeting(const Bounds& box, std::size_t from, F visit) const {
    const Four lowX = All(box.low.x), lowY = All(box.low.y), lowZ = All(box.low.z);
    const Four highX = All(box.high.x), highY = All(box.high.y), highZ = All(box.high.z);
    for (std::size_t i = from / 4; i < blocks_.size(); ++i) {
      const Block& block = blocks_[i];
      Flags meets = (block.low[0] <= highX) & (block.high[0] >= lowX) & (block.low[2] <= highZ) &
                    (block.high[2] >= lowZ) & (block.low[1] <= highY) & (block.high[1] >= lowY);
      VisitSet(meets, i * 4, from, visit);
    }
  }

  // The same for a ray. visit gives back how long the ray still is.
  template <class F>
  void Along(Vec3 origin, Vec3 direction, float length, F visit) const {
    auto inverse = [](float d) { return std::abs(d) > 1e-12f ? 1 / d : std::copysign(1e12f, d); };
    const Four from[3] = {All(origin.x), All(origin.y), All(origin.z)};
    const Four share[3] = {All(inverse(direction.x)), All(inverse(direction.y)), All(inverse(direction.z))};
    // With each direction's sign known, the near side is the same for all.
    const bool back[3] = {direction.x < 0, direction.y < 0, direction.z < 0};
    Four longest = All(length);
    for (std::size_t i = 0; i < blocks_.size(); ++i) {
      const Block& block = blocks_[i];
      Four enter = All(0), leave = longest;
      for (std::size_t axis = 0; axis < 3; ++axis) {
        Four near = ((back[axis] ? block.high : block.low)[axis] - from[axis]) * share[axis];
        Four far = ((back[axis] ? block.low : block.high)[axis] - from[axis]) * share[axis];
        enter = near > enter ? near : enter;
        leave = far < leave ? far : leave;
      }
      VisitSet(enter <= leave + All(1e-3f), i * 4, 0, [&](std::size_t index) { longest = All(visit(index)); });
    }
  }

 private:
  static constexpr float kFar = 1e18f;
  using Four = float __attribute__((vector_size(16)));
  using Flags = std::int32_t __attribute__((vector_size(16)));
  struct Block {
    Four low[3] = {All(kFar), All(kFar), All(kFar)}, high[3] = {All(kFar), All(kFar), All(kFar)};
  };
  static constexpr Four All(float value) { return Four{value, value, value, value}; }

  template <class F>
  static void VisitSet(Flags flags, std::size_t first, std::size_t from, F visit) {
    using Pair = std::int64_t __attribute__((vector_size(16)));
    Pair pair = std::bit_cast<Pair>(flags);
    if (!(pair[0] | pair[1])) return;
    for (std::size_t i = 0; i < 4; ++i)
      if (flags[i] && first + i >= from) visit(first + i);
  }

  std::vector<Block> blocks_;
};
