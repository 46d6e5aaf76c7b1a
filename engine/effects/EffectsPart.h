#pragma once
#include <vector>

#include "engine/render/TriangleSource.h"
#include "engine/scene/Engine.h"

class Beam;
class Particles;
class Ribbon;

// Moves all live effects on and hands their triangles to the cameras.
class EffectsPart : public EnginePart, private TriangleSource {
 public:
  EffectsPart();
  ~EffectsPart() override;
  static EffectsPart& Current();
  void Animate() override;

  std::vector<Particles*> particles;
  std::vector<Ribbon*> ribbons;
  std::vector<Beam*> beams;

 private:
  void AddTriangles(const SceneCamera& camera, DrawList& list) override;
};
