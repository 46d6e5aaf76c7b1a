#pragma once
#include "game/app/Singletons.h"
#include "game/battle/world/InGameCamera.h"
#include "game/data/SharedEnums.h"

class TestScene;
class UIGamePlayPanel;

// The battle of a scene.
class World : public MonoSingleton<World> {
  CLASS(World, MonoSingleton<World>)
 public:
  eSTAGETYPE StageType = eSTAGETYPE::STAGE_NONE;
  bool IsEndGame = false;
  Ref<::TestScene> TestScene;  // that of the developers, in the scene; or none
  Ref<UIGamePlayPanel> UIPlay;
  Ref<::InGameCamera> InGameCamera;

  virtual void ShowResultUI();
};
