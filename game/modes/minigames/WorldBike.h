#pragma once
#include "game/modes/minigames/WorldSpecialMode.h"

class RaceGameManager;
class RaceRider;
class UIBikeRaceModePanel;

// The bike race. It is won at the goal and lost with the last heart; the HUD tells which. There is no time limit.
class WorldBike : public WorldSpecialMode {
  CLASS(WorldBike, WorldSpecialMode)
 public:
  Ref<RaceRider> kRider;
  Ref<RaceGameManager> mRaceMgr;
  Ref<UIBikeRaceModePanel> mUIRacePlay;

  void Init(int tableId, eSTAGETYPE stageType) override;
  void Pause(bool pause, bool withTimeScale = true, Unit* exceptUnit = nullptr, bool withoutHUDAlpha = false) override;
  void ShowGamePlayUI(int aniIndex, Unit* exceptUnit = nullptr) override;
  void ShowResultUI() override;
  std::string WhatWasMissing() const override;
  void EndIntro() override;
  void OnRaceSuccess();
  void OnRaceFailed();
  void ToLobbyWithRaceSuccess();
  void ToLobbyWithRaceFailed();

 private:
  Routine RaceStartTimer(float delay);
  void EndRace(const std::string& director);
  void ShowVictory(int goldCount) override;
};
DESCRIBE(WorldBike, kRider)
