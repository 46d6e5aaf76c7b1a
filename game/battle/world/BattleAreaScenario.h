#pragma once
#include <string>

#include "engine/scene/Component.h"

class Director;
class WorldStage;

// Tells a part of the story, or plays a cut scene, when the heroine comes by for the first time.
class BattleAreaScenario : public Component {
  CLASS(BattleAreaScenario, Component)
 public:
  int ScenarioId = -1;
  std::string DirectorPath;

  void OnCreated() override;
  void OnTriggerBegin(const Touch& touch) override;

 private:
  void OnEnd();

  Ref<WorldStage> mWorldStage;
  Ref<Director> mDirector;
};
DESCRIBE(BattleAreaScenario, ScenarioId, DirectorPath)
