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
  OffscreenTarget* GetRenderTexture() const { return m_RenderTexture.get(); }

  void OnEnabled() override;

 private:
  struct Kind;  // what sounds and shows by the EffectType of its facilities
  static const Kind* KindOf(const FacilityData& facility);

  void Create_FacilityChar();
  Routine FacilityAni_Skill();
  void AcvieSndPlayInvoke();
  void SetFacilityData(const Facility& facilitydata);
  SceneObject* CreateEffect(const std::string& name, std::size_t slot);
  void MakeLevelUpEffects(const Kind& kind);
  bool StartOpening(const Kind& kind, int level);
  Routine UpgreadEffectFlag(Facility facilitydata, float seconds);
  static void ShowPanels();
  Routine SetActivationEffect(std::size_t slot, Ref<SceneObject> effect, float seconds);

  std::vector<Facility> _facilitydata;  // the group's members
  Ref<SceneCamera> m_FacilityCamera;
  std::uint32_t m_OriginLayerMask = 0;
  std::shared_ptr<OffscreenTarget> m_RenderTexture;
  std::vector<Ref<SceneObject>> m_UpgreadEffects;
  Ref<LobbyPlayer> m_Unit;  // who works
  std::int64_t m_UnitID = 0;
  Ref<SoundSource> m_activeAudioSource;
  Ref<SoundClip> m_activeAudioClip;
};
DESCRIBE(LobbyFacility, kTableID, kPlayPos, kFacilityCamera, kFacilityObj, kEffects)
