#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

class LobbyPlayer;
class OffscreenTarget;
class SceneCamera;
class SoundClip;
class SoundSource;
class TextureView;
struct FacilityData;
struct PktInfoFacilityUpgrade;

// The room of a group of facilities: what stands in it for each member, how it looks at work, and who works there.
class LobbyFacility : public Component {
  CLASS(LobbyFacility, Component)
 public:
  using Facility = std::shared_ptr<FacilityData>;

  // Set by the template
  int kTableID = 0;                                      // the ParentsID of the group
  Ref<SceneObject> kPlayPos;                             // where a heroine works
  Ref<SceneObject> kFacilityCamera;                      // from where the lobby looks at the room
  std::vector<Ref<SceneObject>> kFacilityObj, kEffects;  // for each member: what stands there, and how it works

  RoutineHandle kUpgreadEffectFlag;  // shows that it was opened or improved

  void InitLobbyFacility(const Facility& facilitydata);  // shows all members of its group as they are now
  void ActiveFacilityEffect(int idx);
  void DisableFacilityEffect(int idx);
  void DisableFacilityEffect();  // of the first member
  void CompleteFacility();       // its time is over

  // After a level was gained, with the lobby's panels hidden; they come back when it has been shown.
  void SetFacilityUpGrade(const Facility& facilitydata);                                         // from level 2 on
  void FacilityActivation(const Facility& facilitydata, const PktInfoFacilityUpgrade* pktinfo);  // it was just built

  void SetRenderTexture(TextureView& widget, bool flag);  // shows the room in a screen
  OffscreenTarget* GetRenderTexture() const;
};
DESCRIBE(LobbyFacility, kTableID, kPlayPos, kFacilityCamera, kFacilityObj, kEffects)
