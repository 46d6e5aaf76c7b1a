#pragma once
#include <cstdint>

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

// What flies and hits.
class Projectile : public Component {
  CLASS(Projectile, Component)
 public:
  enum class EProjectileAtkAttr : std::int32_t { NONE };
  EProjectileAtkAttr ProjectileAtkAttr = EProjectileAtkAttr::NONE;
};
