#pragma once
#include <memory>

#include "engine/scene/Component.h"

struct FacilityData;

// The room of a group of facilities, and who works in it.
class LobbyFacility : public Component {
  CLASS(LobbyFacility, Component)
 public:
  int kTableID = 0;  // the ParentsID of the group
  Ref<SceneObject> kFacilityCamera;
  RoutineHandle kUpgreadEffectFlag;  // shows that it was opened or improved

  void InitLobbyFacility(const std::shared_ptr<FacilityData>& facilitydata);
  void ActiveFacilityEffect(int idx);
  void DisableFacilityEffect(int idx);
  void CompleteFacility();
};
DESCRIBE(LobbyFacility, kTableID, kFacilityCamera)
