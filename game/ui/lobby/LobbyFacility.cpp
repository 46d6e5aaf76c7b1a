#include "game/ui/lobby/LobbyFacility.h"

#include "engine/base/Log.h"

REGISTER_CLASS(LobbyFacility)

void LobbyFacility::InitLobbyFacility(const std::shared_ptr<FacilityData>&) {
  NOT_BUILT;
}
void LobbyFacility::ActiveFacilityEffect(int) {
  NOT_BUILT;
}
void LobbyFacility::DisableFacilityEffect(int) {
  NOT_BUILT;
}
void LobbyFacility::CompleteFacility() {
  NOT_BUILT;
}
void LobbyFacility::DisableFacilityEffect() {
  NOT_BUILT;
}
void LobbyFacility::SetFacilityUpGrade(const Facility&) {
  NOT_BUILT;
}
void LobbyFacility::FacilityActivation(const Facility&, const PktInfoFacilityUpgrade*) {
  NOT_BUILT;
}
void LobbyFacility::SetRenderTexture(TextureView&, bool) {
  NOT_BUILT;
}
OffscreenTarget* LobbyFacility::GetRenderTexture() const {
  NOT_BUILT;
  return nullptr;
}
