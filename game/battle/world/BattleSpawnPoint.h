#pragma once
#include <vector>

#include "engine/scene/Component.h"

class Enemy;
class EnemyGate;

// Where enemies of one kind appear: one, or one after the other, out of a gate if there is one.
class BattleSpawnPoint : public Component {
  CLASS(BattleSpawnPoint, Component)
 public:
  // Set by the level
  float startDealy = 0;         // seconds from the wave's start to the first enemy
  float spawnIntervalTime = 0;  // seconds from one to the next; 0 for a single one
  int maxMonsterCount = 1;      // of a repeating point; -1: for as long as its gate stands
  int kMonsterID = 1;
  int GateObjTableId = 0;  // a monster; 0 for none
  Ref<SceneObject> GateObjPos;

  Ref<Enemy> kMonsterObj;                  // the last one
  std::vector<Ref<Enemy>> ListSpawnEnemy;  // all, in order; one that is used again stands here again
  Ref<EnemyGate> GateObj;

  void Init();
  void Spawn();
  void StartSpawn();
  void Activate();
  bool IsAllMonsterDie() const;
  int GetMaxMonsterCount() const;
  void SetSpawned() { mbSpawned = true; }
  void ChangeEnemy(Enemy* enemy);

 private:
  Routine DelaySpawn(float delay);
  Routine ReSpawn();

  bool mbSpawned = false;
};
DESCRIBE(BattleSpawnPoint, startDealy, spawnIntervalTime, maxMonsterCount, kMonsterID, GateObjTableId, GateObjPos)
