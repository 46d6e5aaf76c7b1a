/*
 * Registers the shadow components and keeps Shown's list of those ShadowTexture components that
 * are enabled.
 */
#include "engine/render/ProjectedShadow.h"

#include "engine/render/Shown.h"

REGISTER_CLASS(ShadowTexture)
REGISTER_CLASS(ShadowProjector)
REGISTER_CLASS(ShadowDrawTarget)

void ShadowTexture::OnEnabled() {
  Shown::Of<ShadowTexture>().Add(*this);
}
void ShadowTexture::OnDisabled() {
  Shown::Of<ShadowTexture>().Drop(*this);
}
