#pragma once
#include <cstdint>

#include "engine/render/DrawList.h"

struct CameraView;
class Programs;

// Draws the triangles of widgets and effects.
class TriangleDrawing {
 public:
  DrawList list;  // of the camera in work

  TriangleDrawing();
  void Send() const;  // the list, to the graphics card
  void Draw(const DrawCall& call, const CameraView& view, Programs& programs) const;

 private:
  std::uint32_t array_ = 0, vertices_ = 0, indices_ = 0;
};
