#include "engine/render/ProjectedShadow.h"

REGISTER_CLASS(ShadowTexture)
REGISTER_CLASS(ShadowProjector)
REGISTER_CLASS(ShadowDrawTarget)
