#pragma once
#include "engine/assets/Asset.h"
#include "engine/base/Describe.h"

// What a shape is made of. A shape without a surface is smooth and doesn't bounce.
class Surface : public Asset {
 public:
  float friction = 0;  // share of the pressing speed that sliding loses, 0 to 1
  float bounce = 0;    // share of the speed that comes back, 0 to 1
};
DESCRIBE(Surface, friction, bounce)
