/*
 * Keeps the enabled lights and surroundings in Shown's lists and holds the fog switch, a single
 * value outside the components that starts switched on.
 */
#include "engine/render/SceneLight.h"

#include "engine/render/Shown.h"

REGISTER_CLASS(SceneLight)
REGISTER_CLASS(Surroundings)

void SceneLight::OnEnabled() {
  Shown::Of<SceneLight>().Add(*this);
}
void SceneLight::OnDisabled() {
  Shown::Of<SceneLight>().Drop(*this);
}
void Surroundings::OnEnabled() {
  Shown::Of<Surroundings>().Add(*this);
}
void Surroundings::OnDisabled() {
  Shown::Of<Surroundings>().Drop(*this);
}

namespace {
bool fogOn = true;
}

bool Fog::On() {
  return fogOn;
}
void Fog::Set(bool on) {
  fogOn = on;
}
