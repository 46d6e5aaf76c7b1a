#pragma once
#include "engine/render/DrawList.h"

class SceneCamera;

// Whoever draws triangles of its own derives from it too: widgets, particles, ribbons. It is asked by each camera in
// each frame, as long as it exists, and adds what that camera sees (SceneCamera::Sees). Positions are world units; the
// triangles test depth and write none. Calls of one queue are drawn in the order they were added.
class TriangleSource {
 public:
  TriangleSource(const TriangleSource&) = delete;
  TriangleSource& operator=(const TriangleSource&) = delete;
  virtual void AddTriangles(const SceneCamera& camera, DrawList& list) = 0;

 protected:
  TriangleSource();
  ~TriangleSource();
};
