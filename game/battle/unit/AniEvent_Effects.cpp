#include "engine/base/Log.h"
#include "game/battle/unit/AniEvent.h"

void AniEvent::PlayEventParticles(const EffectList&, bool) {
  NOT_BUILT;
}
void AniEvent::SetParticlePos(sEffect&, const SceneObject*) const {
  NOT_BUILT;
}
Routine AniEvent::UpdateParticlePos(std::shared_ptr<sEffect>) {
  NOT_BUILT;
  co_return;
}
void AniEvent::PlaySound(std::vector<sSndEffect>&) {
  NOT_BUILT;
}
void AniEvent::PlayVoice(std::vector<sVoice>&) {
  NOT_BUILT;
}
void AniEvent::UseCameraSetting(sEvent&) {
  NOT_BUILT;
}
void AniEvent::PlayCameraShake(sEvent&) {
  NOT_BUILT;
}
void AniEvent::StopEffects() {
  NOT_BUILT;
}
void AniEvent::InitTransform() {
  NOT_BUILT;
}
EventList AniEvent::GetAllEventByEffectsWithBoneName(std::string_view) const {
  NOT_BUILT;
  return {};
}
