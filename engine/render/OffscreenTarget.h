#pragma once
#include "engine/render/Texture.h"

// A texture that cameras draw into. Widgets and materials show its newest picture.
class OffscreenTarget : public Texture {
 public:
  OffscreenTarget() = default;
  OffscreenTarget(int width, int height, int depthBits = 24) { Create(width, height, depthBits); }
  ~OffscreenTarget() override;
  void Create(int width, int height, int depthBits = 24);
  void Release();  // its memory on the graphics card goes; the next camera that draws into it makes it anew
  int depthBits() const { return depthBits_; }
  Picture Read() const;  // as it is now; empty without a window
  Picture Read(int x, int y, int width, int height) const;

 private:
  int depthBits_ = 24;
};
