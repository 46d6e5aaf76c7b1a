#pragma once
#include <cstdint>

struct CameraView;
class Programs;

// The sun's own picture of what it shines on: how far its light gets. It covers what the camera sees nearby.
class ShadowMap {
 public:
  ShadowMap();
  void Draw(CameraView& view, Programs& programs);  // fills the view's shadows
  void Use() const;                                 // as the one that the next model looks at

 private:
  std::uint32_t picture_ = 0, buffer_ = 0;
};
