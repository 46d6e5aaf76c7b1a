#include "engine/ui/Glide.h"

#include "engine/base/Log.h"

REGISTER_CLASS(Glide)

Glide& Glide::To(Panel&, Vec3, float) {
  NOT_BUILT;
  static Glide* none = nullptr;
  return *none;
}
void Glide::OnFrame() {
  NOT_BUILT;
}
