/*
 * Keeps boxes in blocks of four and tests a box or a ray against a whole block with one set of
 * vector operations. Set and SetNowhere fill the slots; Meeting and Along walk the blocks in
 * order, get a flag per slot and hand the flagged ones to VisitSet, which calls back with the
 * index. Only outlines are compared, so the caller must still test the real form. Empty slots lie
 * far away instead of being marked.
 */
#pragma once
#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <vector>
#ifdef __SSE2__
#include <emmintrin.h>
#endif

#include "engine/base/Bounds.h"

// The outlines of all shapes, four side by side, so that asking all of them is quicker than any tree of a few hundred.
class OutlineList {
 public:
  // Rounds up to whole blocks: 5 outlines take 2 blocks, and slots 5 to 7 stay far away. A huge
  // box can still meet such spare slots, so visitors must check the index.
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
  Bounds At(std::size_t index) const {
    const Block& block = blocks_[index / 4];
    const std::size_t i = index % 4;
    return {{block.low[0][i], block.low[1][i], block.low[2][i]},
            {block.high[0][i], block.high[1][i], block.high[2][i]}};
  }
  void SetNowhere(std::size_t index) { Set(index, {{kFar, kFar, kFar}, {kFar, kFar, kFar}}); }

  // Calls visit(index) for each outline that meets the box, in order. Those well before the first one are left out.
  template <class F>
  void Meeting(const Bounds& box, F visit, std::size_t first = 0) const {
    const Wide wide(box);
    // Starts with the whole block: with first = 6 the visitor may get 4 and 5 too.
    for (std::size_t i = first / 4; i < blocks_.size(); ++i) VisitSet(wide.Meets(blocks_[i]), i * 4, visit);
  }

  // The same for a ray. visit gives back how long the ray still is.
  template <class F>
  void Along(Vec3 origin, Vec3 direction, float length, F visit) const {
    // An endless ray times a direction part of 0 would be NaN, so the box around the ray needs a
    // finite length.
    constexpr float kLongest = 1e6f;
    Bounds box{origin, origin};
    box.Include(origin + direction * std::min(length, kLongest));
    const Wide wide(Bounds::Around(box.Centre(), box.HalfSize() + Vec3::One() * 1e-3f));

    // A direction part of 0 becomes a huge but finite factor, since 0 times infinity would be NaN
    // for an origin right on a face.
    auto inverse = [](float d) { return std::abs(d) > 1e-12f ? 1 / d : (d < 0 ? -1e12f : 1e12f); };
    const Four from[3] = {All(origin.x), All(origin.y), All(origin.z)};
    const Four share[3] = {All(inverse(direction.x)), All(inverse(direction.y)), All(inverse(direction.z))};
    const bool back[3] = {direction.x < 0, direction.y < 0, direction.z < 0};
    Four longest = All(length);
    for (std::size_t i = 0; i < blocks_.size(); ++i) {
      const Block& block = blocks_[i];
      Flags meets = wide.Meets(block);
      if (!AnySet(meets)) continue;
      // Starting at 0 keeps boxes behind the origin out and lets one around it count.
      Four enter = All(0), leave = longest;
      for (std::size_t axis = 0; axis < 3; ++axis) {
        Four near = ((back[axis] ? block.high : block.low)[axis] - from[axis]) * share[axis];
        Four far = ((back[axis] ? block.low : block.high)[axis] - from[axis]) * share[axis];
        enter = near > enter ? near : enter;
        leave = far < leave ? far : leave;
      }
      // A hit shortens the ray for later blocks only. The flags of this block are already fixed,
      // so the visitor must compare distances itself.
      VisitSet(meets & (enter <= leave + All(1e-3f)), i * 4, [&](std::size_t index) { longest = All(visit(index)); });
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

  struct Wide {  // a box, asked of four at once
    explicit Wide(const Bounds& box)
        : low{All(box.low.x), All(box.low.y), All(box.low.z)},
          high{All(box.high.x), All(box.high.y), All(box.high.z)} {}
    Flags Meets(const Block& block) const {
      return (block.low[0] <= high[0]) & (block.high[0] >= low[0]) & (block.low[2] <= high[2]) &
             (block.high[2] >= low[2]) & (block.low[1] <= high[1]) & (block.high[1] >= low[1]);
    }
    Four low[3], high[3];
  };

  static bool AnySet(Flags flags) {
#ifdef __SSE2__
    // A comparison sets all bits of a slot or none, so the sign bits tell enough.
    return _mm_movemask_ps(std::bit_cast<__m128>(flags));
#else
    return flags[0] | flags[1] | flags[2] | flags[3];
#endif
  }

  template <class F>
  static void VisitSet(Flags flags, std::size_t first, F visit) {
    if (!AnySet(flags)) return;
    for (std::size_t i = 0; i < 4; ++i)
      if (flags[i]) visit(first + i);
  }

  std::vector<Block> blocks_;
};
