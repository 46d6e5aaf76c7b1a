#pragma once
#include <array>

#include "game/battle/world/World.h"

// A battle of the arena: two teams of up to three fighters, one against one.
class WorldPVP : public World {
  CLASS(WorldPVP, World)
 public:
  static constexpr int kFighters = 3;

  bool AsTestScene = false;  // started without the lobby
  bool IsBattleStart = false;
  bool IsAnyPlayerDead = false;
  std::array<Ref<::Player>, kFighters> PlayerChars, OpponentChars;  // some may be missing
  int CurPlayerCharIndex = 0, CurOpponentCharIndex = 0;
  float RemainTime = 0;
  float TotalGameTime = 0;

  void Init(int tableId, eSTAGETYPE stageType) override;
  void EndGame(eEventType eventType) override;
  void ToLobby() override;
  void Surrender();
  ::Player* GetCurrentPlayerTeamCharOrNull() const;
  ::Player* GetCurrentOpponentTeamCharOrNull() const;
  int GetPlayerIndexByTableId(int tableId) const;
};
