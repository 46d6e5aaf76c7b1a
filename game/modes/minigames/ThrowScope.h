#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "game/modes/minigames/MiniGameEnums.h"

// What a shot of one side would hit: all in a long box behind the scope that the player sees.
class ThrowScope : public Component {
  CLASS(ThrowScope, Component)
 public:
  eScopeDir kScopeDir{};
  bool bIsTrigger = false;  // something is in the box

  void SetBaxCast();
  bool ShotThrowTarget();  // false: there was nothing
  void ResetPosition();
  void SetLocalScale();

  void OnCreated() override;

 private:
  Vec3 _defaultPos;
  Vec3 _boxSize{0.3f, 0.3f, 10};  // half of it
  std::vector<Ref<SceneObject>> _hits;
};
DESCRIBE(ThrowScope, kScopeDir)
