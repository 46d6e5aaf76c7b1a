#pragma once
#include "engine/base/Maths.h"

// Helps to see what the game computes; only development builds show it.
class Debug {
 public:
  static void DrawLine(Vec3 start, Vec3 end, Colour colour);  // in this frame
};
