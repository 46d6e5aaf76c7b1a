#pragma once
#include "engine/render/CardMemory.h"
class Programs;
class SceneCamera;

// Does to a camera's finished picture what the looks of the scene, and its own blur, ask for.
class LookDrawing {
 public:
  ~LookDrawing() { glow_.Free(); }
  void Draw(const SceneCamera& camera, const TargetBuffers& buffers, Programs& programs);

 private:
  void DrawGlow(const TargetBuffers& buffers, Programs& programs);

  TargetBuffers glow_;  // of what is bright: soft, so a small picture holds it
};
