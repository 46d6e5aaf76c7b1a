#pragma once
#include "game/modes/minigames/WorldSpecialMode.h"

// The throwing game's place in the stages: its heroine, its scenes and its end. What is played is the
// ThrowingManager's.
class WorldThrowShooting : public WorldSpecialMode {
  CLASS(WorldThrowShooting, WorldSpecialMode)
 public:
  Ref<SceneObject> kStartTransform;
  float kScoreRate = 0.03f;  // gold for a point

  void Init(int tableId, eSTAGETYPE stageType) override;
  void EndIntro() override;
  void GameStart();
  void OnShootingGameSuccess();
  void OnShootingGameFailed();
  void GameSuccessMoveToLobby();
  void GameFailedMoveToLobby();
  void ShowResultUI() override;
  std::string WhatWasMissing() const override;

 private:
  void PlacePlayer();
  void EndShooting(const std::string& director);
  void ShowVictory(int goldCount) override;
};
DESCRIBE(WorldThrowShooting, kStartTransform, kScoreRate)
