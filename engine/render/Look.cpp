/*
 * Registers the look components and lists enabled LookBlends in Shown, where LookDrawing::Draw
 * finds them.
 */
#include "engine/render/Look.h"

#include "engine/render/Shown.h"

REGISTER_CLASS(LookPass)
REGISTER_CLASS(LookBlend)
REGISTER_CLASS(RadialBlur)

void LookBlend::OnEnabled() {
  Shown::Of<LookBlend>().Add(*this);
}
void LookBlend::OnDisabled() {
  Shown::Of<LookBlend>().Drop(*this);
}
