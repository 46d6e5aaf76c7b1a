#pragma once
#include <vector>

#include "engine/assets/ObjectTemplate.h"
#include "engine/scene/Scenes.h"
#include "game/app/AppMgr.h"
#include "game/battle/player/Player.h"
#include "game/modes/arena/WorldPVP.h"
#include "tests/support/GameRun.h"

// A battle of the arena between two teams of heroines, equally well trained, as developers start it: without the lobby
// and without a report. 0 leaves a place empty.
//   ArenaBattle battle({1, 2, 3}, {4, 0, 5});
//   battle.StartBout();
//   battle.world->Surrender();
class ArenaBattle {
 public:
  using Team = std::vector<int>;

  ArenaBattle(const Team& mine, const Team& others, std::uint64_t seed = 1, bool seen = false) : run(seed, seen) {
    Scenes::Define("Sparring", [=] {
      BuildSceneFromTemplate("Stage_PVP");
      auto* arena = Scenes::Find<WorldPVP>();
      arena->RandomCharacters = false;
      arena->PlayerNpcCharRndTableID = arena->OpponentNpcCharRndTableID = 7;
      for (int id : mine) arena->PlayerTeam.emplace_back().TableId = id;
      for (int id : others) arena->OpponentTeam.emplace_back().TableId = id;
    });
    AppMgr::Instance().SceneType = AppMgr::eSceneType::None;
    Scenes::Open("Sparring");
    run.WaitFor([this] { return (world = dynamic_cast<WorldPVP*>(GameRun::world())) && world->UIPVP; });
  }

  bool StartBout() {  // the next one, behind its presentation
    return run.WaitFor([this] { return world->IsBattleStart || world->IsEndGame; }) && !world->IsEndGame;
  }
  bool EndBout() {
    return run.WaitFor([this] { return !world->IsBattleStart; }, 200);
  }
  Player* Mine() const { return world->GetCurrentPlayerTeamCharOrNull(); }
  Player* Other() const { return world->GetCurrentOpponentTeamCharOrNull(); }

  GameRun run;
  WorldPVP* world = nullptr;
};
