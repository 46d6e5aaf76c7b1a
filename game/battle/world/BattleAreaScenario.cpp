/*
 * Starts a story scenario or a cut scene when an object tagged as the player enters its trigger
 * box, and switches its own object off once that has ended.
 */
#include "game/battle/world/BattleAreaScenario.h"

#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "game/battle/world/WorldStage.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"

REGISTER_CLASS(BattleAreaScenario)

void BattleAreaScenario::OnCreated() {
  if (auto* box = Own<BoxShape>()) box->trigger = true;
  mWorldStage = dynamic_cast<WorldStage*>(World::Current());
  if (DirectorPath.empty()) return;
  mDirector = GameSupport::CreateDirector("cinematic_cutscene/" + DirectorPath);
  if (!mDirector) return;
  mDirector->Init(nullptr);
  mDirector->SetCallbackOnEnd2(Bound(this, &BattleAreaScenario::OnEnd));
}

void BattleAreaScenario::OnTriggerBegin(const Touch& touch) {
  if (touch.otherObject.tag != "Player") return;
  // A scenario id from 1 up wins over the cut scene; the director is played if there is no such id
  // or no WorldStage.
  if (ScenarioId >= 1 && mWorldStage)
    mWorldStage->ShowScenario(ScenarioId, Bound(this, &BattleAreaScenario::OnEnd));
  else if (mDirector)
    mDirector->Play();
}

void BattleAreaScenario::OnEnd() {
  object().SwitchOn(false);
}
