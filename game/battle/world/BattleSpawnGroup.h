#pragma once
#include <map>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/world/CameraSettings.h"

class BattleArea;
class BattleSpawnPoint;
class Director;
class Enemy;
class WorldStage;

// A wave: its points start together. A boss appears first, the others behind it.
class BattleSpawnGroup : public Component, public CameraOfPlace {
  CLASS(BattleSpawnGroup, Component)
 public:
  NESTED_ENUM(eSpawnTimingType, std::int32_t, Hp, Deactivate)

  // Set by the level
  eSpawnTimingType spawnTimingType{};  // the next wave comes when the last enemy has no HP, or is gone
  std::vector<Ref<BattleSpawnPoint>> kSpawnPointList;

  int monsterCount = 0;  // gates included
  const std::map<int, int>& dicMonsterInfo() const { return m_dicMonsterInfo; }

  void Init(BattleArea* area);
  void Active();
  void Deactivate();
  bool IsMonsterActive() const;
  bool IsAllMonsterDie() const;
  bool HasBossMonster() const;
  int GetTotalMonsterCount() const;
  void AddMonsterInfo(int id, int count);
  void Clean();

 private:
  void StartBossAppear();
  Routine SpawnEnemyWithBoss();
  void StartSpawnWithBoss();
  bool WaitsForEntrance();
  bool BossIsToAppear() const;
  void CameraSetting();

  Ref<WorldStage> mWorldStage;
  Ref<BattleArea> mBattleArea;
  bool m_waiting = false;
  std::map<int, int> m_dicMonsterInfo;
  Ref<Director> mBossAppearDirector;
  Ref<BattleSpawnPoint> m_bossAppearSpawnPoint;
  Ref<Enemy> mBoss;
};
DESCRIBE(BattleSpawnGroup, spawnTimingType, kSpawnPointList, UseCameraSetting, CameraMode, CameraDefaultSetting,
         CameraSideSetting, CameraFixedSetting, CameraFollowPlayerSetting)
