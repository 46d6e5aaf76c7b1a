#pragma once
#include <vector>

#include "engine/render/TriangleSource.h"
#include "engine/scene/Engine.h"

class Beam;
class BladeArc;
class Particles;
class Ribbon;

// Moves all live effects on and hands their triangles to the cameras.
class EffectsPart : public EnginePart, private TriangleSource {
 public:
  EffectsPart();
  ~EffectsPart() override;
  static EffectsPart& Current();
  void Animate() override;

  // What stands among widgets is drawn by their camera, over those of its panel.
  void AddAmongWidgets(const SceneCamera& camera, DrawList& list) { Add(camera, list, true); }

  std::vector<Particles*> particles;
  std::vector<Ribbon*> ribbons;
  std::vector<Beam*> beams;
  std::vector<BladeArc*> arcs;

 private:
  void AddTriangles(const SceneCamera& camera, DrawList& list) override;
  void Add(const SceneCamera& camera, DrawList& list, bool amongWidgets);
};
