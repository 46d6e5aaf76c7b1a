#pragma once
#include <cstdint>
#include <limits>
#include <vector>

#include "engine/base/Maths.h"

class SceneObject;
class Shape;

constexpr std::uint32_t kAllLayers = ~0u;

struct RayHit {
  Shape* shape = nullptr;
  Vec3 point;
  float distance = 0;
  explicit operator bool() const { return shape; }
  SceneObject& object() const;  // the shape's own; its layer and tag are read there
};

// The space that all shapes and bodies live in.
namespace Physics {
constexpr float kUnlimited = std::numeric_limits<float>::infinity();

Vec3 Gravity();
void SetGravity(Vec3 gravity);

// Whether shapes of two layers touch, solid or as triggers; queries don't ask. One table for all, the last call wins.
void SetLayersCollide(int a, int b, bool collide);
bool LayersCollide(int a, int b);

// Queries see what is live and switched on at this moment, triggers too. A mask has the bit of each layer asked for.
// Several results come in the order in which the shapes were made. A ray passes by the shape that it starts in.
RayHit Ray(Vec3 origin, Vec3 direction, float length = kUnlimited, std::uint32_t mask = kAllLayers);  // the nearest
RayHit Line(Vec3 from, Vec3 to, std::uint32_t mask = kAllLayers);
std::vector<Shape*> InBox(Vec3 centre, Vec3 halfSize, Quat rotation = {}, std::uint32_t mask = kAllLayers);
std::vector<Shape*> InSphere(Vec3 centre, float radius, std::uint32_t mask = kAllLayers);
std::vector<RayHit> SweepBoxAll(Vec3 centre, Vec3 halfSize, Vec3 direction, Quat rotation, float length,
                                std::uint32_t mask = kAllLayers);  // those that it starts in too, at distance 0
}  // namespace Physics
