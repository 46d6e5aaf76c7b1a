#pragma once
#include <vector>

#include "engine/scene/Component.h"

class Material;
class ModelPart;
class Player;

// The arrow above the heroine that points to the next area.
class BattleAreaNavigator : public Component {
  CLASS(BattleAreaNavigator, Component)
 public:
  Vec3 Dest;

  void Init(Player* owner);
  void Show(bool show);
  bool IsShow() const;
  void SetNextBattleArea(Vec3 position);
  void OnCreated() override;
  void OnFixedStep() override;

 private:
  Ref<Player> mOwner;
  Ref<SceneObject> m_ground;  // points the same way from her feet
  Vec3 mRelativePos;
  float mAngle = 0;  // degrees about its own axis
  std::vector<Ref<ModelPart>> mListRenderer;
  std::vector<Ref<Material>> mListMtrl;
};
