#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/Object.h"
#include "engine/scene/Component.h"

class Body;
class Shape;

// Knows which shapes touch, and tells their objects when that begins, goes on and ends.
class TouchNotices {
 public:
  struct Pair {
    std::uint64_t key;  // the order of the two shapes' making; the first is the older one
    Shape* first;
    Shape* second;
    bool solid;
    Vec3 point, normal;  // from the second toward the first
  };

  // During a step all pairs that touch are added, in any order; then all sides are told.
  void Add(const Pair& pair) { found_.push_back(pair); }
  void Tell();

  // A shape is about to go: the others hear the end while it can still be looked at.
  void Forget(const Shape& shape);

  // All that the body touches begins anew with the next step; nobody hears an end.
  void Renew(const Body& body);

 private:
  struct Notice {
    Ref<Shape> own, other;
    Component::Hook hook;
    Vec3 point, normal;
  };

  void Note(const Pair& pair, int part);
  static void Deliver(const Notice& notice);
  static SceneObject& ReceiverOf(const Shape& shape);

  std::vector<Pair> touching_, found_;
  std::vector<Notice> notices_;
};
