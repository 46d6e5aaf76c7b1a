#pragma once
#include "game/battle/world/World.h"

struct PktMsgType;

// What both mini-games have in common: a heroine who needn't be the player's own, and a victory that is told to the
// server and paid once.
class WorldSpecialMode : public World {
  CLASS(WorldSpecialMode, World)
 public:
  void Pause(bool pause, bool withTimeScale = true, Unit* exceptUnit = nullptr, bool withoutHUDAlpha = false) override;

  virtual std::string WhatWasMissing() const { return {}; }  // to victory, for the player of a lost game

 protected:
  // The player's own one, or a lent one of level 1. The account is the same before and after.
  static ::Player* CreateHeroine(int tableId, int lentCostume, std::int64_t lentWeapon);
  void AddDirectorOf(const std::string& key, const std::string& path);  // missing ones are left out
  void LoadSounds();
  void KeepHeroineStill();

  void ReportVictory(int goldCount);  // the clear time is ProgressTime
  void OnNetRaceGameResult(int result, const PktMsgType* reply);
  virtual void ShowVictory(int /*goldCount*/) {}  // the server has paid

 private:
  Routine Report();
  int _goldCount = 0;
  bool _answered = false;
};
