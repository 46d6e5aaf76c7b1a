#pragma once
#include "engine/render/TriangleSource.h"
#include "engine/scene/Component.h"
#include "engine/ui/Atlas.h"

// A flat sprite that stands in the 3D scene: a bar over a head, a marker, an icon. Seen from both sides.
class WorldSprite : public Component, public TriangleSource {
  CLASS(WorldSprite, Component)
 public:
  Ref<Atlas> atlas;    // none: the house atlas
  std::string sprite;  // without one: a plain rectangle
  Colour colour;
  Vec2 size{1, 1};         // in its object's units
  Vec2 pivot{0.5f, 0.5f};  // share of its size that lies on the object; a bar with x 0 shrinks to its left end
  int order = 0;           // higher in front, among sprites

  void AddTriangles(const SceneCamera& camera, DrawList& list) override;
};
DESCRIBE(WorldSprite, atlas, sprite, colour, size, pivot, order)
