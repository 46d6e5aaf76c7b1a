#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"
#include "game/app/Layers.h"
#include "game/battle/world/CameraSettings.h"
#include "game/data/GameClientTable.h"

class DropItem;
class Enemy;
class EnvObject;
class OtherObject;
class Unit;
class UnitCollider;

// Owns the enemies of a level: makes them, lists them all, counts those that are out, and answers who is near. Each
// query refills a list of the manager, so its result holds until the next query of the same kind.
class BaseEnemyMgr : public Component, public CameraOfPlace {
  CLASS(BaseEnemyMgr, Component)
 public:
  using UnitList = std::vector<Ref<Unit>>;

  // Set by the level
  int MaxSpawnMonsterCount = 0;  // at the same time; below 1 for any number
  Ref<SceneObject> m_startPoint;
  std::vector<Ref<EnvObject>> envObjects;

  bool WaitForSpawn = true;      // until a trigger
  Ref<OtherObject> otherObject;  // the one to defend, if the stage has one
  int maxMonsterCountInSpawnGroup = 0;

  const UnitList& listEnemy() const { return m_listEnemy; }
  int curSpawnMonsterCount() const { return CurSpawnMonsterCount; }

  virtual void Init();
  virtual void Clear();
  virtual void Active();
  virtual void AddEnemy(Unit* enemy);
  virtual void AddStageBOSet(int stageBOSetGroupId);

  // Making and using again
  Enemy* CreateEnemy(const GameClientTable::Monster::Param& param);
  Enemy* CreateEnemyWithoutAddEnemy(const GameClientTable::Monster::Param& param);
  virtual Enemy* GetDeactivateEnemy(int tableId);
  void SpawnEnemy();
  void SkipSpawnEnemy();
  void DeactivateEnemy();
  bool IsHoldSpawn() const;

  // All that are out
  virtual void PauseAll(Unit* exceptUnit);
  virtual void ResumeAll();
  virtual void DieAll();
  virtual void ShowAll(bool show);
  virtual void SetSpeedRateAll(float aniSpeedRate);
  virtual void ChangeAllEnemiesLayer(eLayer layer, eGrade exceptGrade);
  virtual void AllEnemyRetarget();
  bool IsAllMonsterDeactive() const;
  bool IsAllMonsterDie() const;

  // The level
  virtual void GetStartPoint(Vec3& position, Quat& rotation);
  virtual const sDefaultSetting* GetCurAreaDefaultCameraSettingOrNull();
  virtual std::vector<Vec3> GetEdgePoints();
  void InitEnvObjects();
  virtual const UnitList& GetActiveEnvObjects();  // of the current area; a level without areas has none
  void AddDropItem(DropItem* item);
  void CollectDropItem();

  // Who is there, seen from a unit
  virtual bool IsEmptyEnemy(Unit* mine);
  virtual UnitList& GetActiveEnemies(Unit* mine);
  virtual UnitList& GetNearActiveEnemies(Unit* mine, float minDist, Vec3 playerPos);
  virtual UnitList& GetAllActiveUnit(Unit* mine);
  virtual UnitList& GetAllUnit(Unit* mine);
  void SortListTargetByNearDistance(Unit* unit, UnitList& listTarget);
  void SortListTargetByNearDistance(Unit* unit, std::vector<Ref<UnitCollider>>& listTarget);
  virtual Unit* GetNearestTarget(Unit* mine, bool onlyEnemy, bool skipHasShieldTarget, bool onlyAir, float vision);
  virtual Unit* GetNearestTarget(Unit* unit, UnitList& listTarget);
  virtual Unit* GetNearestTarget(Unit* mine, float dist, float angle);
  virtual Unit* GetEvadedTarget(Unit* mine);
  bool HasFloatingEnemy() const;
  Vec3 GetCenterPosOfEnemies(Unit* mine);

 protected:
  UnitList m_listEnemy;  // active or not
  int CurSpawnMonsterCount = 0;
  std::vector<Ref<DropItem>> m_listCurDropItem;

 private:
  UnitList& FindEnemies(Unit* mine, float maxDist, Vec3 from);  // below 0: at any distance
  Enemy* Create(const GameClientTable::Monster::Param& param);
  template <class F>
  void EachActive(F call);

  UnitList m_listAllUnit, mListTemp, listFind, listFind2;  // results of the queries
};
DESCRIBE(BaseEnemyMgr, MaxSpawnMonsterCount, m_startPoint, envObjects, UseCameraSetting, CameraMode,
         CameraDefaultSetting, CameraSideSetting, CameraFixedSetting, CameraFollowPlayerSetting)
