#pragma once
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class ModelPart;

// Stands on the root of each piece that a character can wear or hold: where it goes, and which glow it carries.
class AttachObject : public Component {
  CLASS(AttachObject, Component)
 public:
  NESTED_ENUM(eTYPE, std::int32_t, COSTUME, HAIR, FACE, BACK, WEAPON_R, WEAPON_L)

  std::string kBoneName;
  eTYPE kSlotType{};
  bool kInitTrans = false;  // snaps to the bone; otherwise it keeps the place that its template gives
  std::vector<Ref<SceneObject>> kEffectList;
  int attachedEffId = 0;  // the effect that an attack-up buff plays on it
  bool bActiveEffect = false;

  void OnCreated() override;
  void ActiveEffect(bool b);
  void ShowEffect() { ActiveEffect(true); }
  void HideEffect() { ActiveEffect(false); }
  std::string GetModelName() const;

 private:
  std::vector<Ref<ModelPart>> m_listMeshRenderer;
};
DESCRIBE(AttachObject, kBoneName, kSlotType, kInitTrans, kEffectList)
