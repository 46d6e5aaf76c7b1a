/*
 * Declares a stretch of a level that combines what the level sets, such as waves, barricades and
 * portals, with what is worked out during play. Init turns the first into the second;
 * BattleAreaManager then drives the area through OnBattleArea and OffBattleArea, and reads its
 * counts and waves.
 */
#pragma once
#include <map>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/world/CameraSettings.h"

class Barricade;
class BattleAreaManager;
class BattleAreaScenario;
class BattleSpawnGroup;
class EnvObject;
class Particles;
class PathGroup;
class Unit;

// A part of a level. Walking into it closes its barricades and starts its waves.
class BattleArea : public Component, public CameraOfPlace {
  CLASS(BattleArea, Component)
 public:
  // Set by the level
  Ref<Barricade> kEnterBarricade, kExitBarricade;
  Ref<SceneObject> kPathEffect;  // leads here, and is hidden once she is here
  // Played in list order; the position is the wave's index in saved progress.
  std::vector<Ref<BattleSpawnGroup>> kSpawnGroupList;
  // Optional: GetCenterPos falls back to the area's own position.
  Ref<SceneObject> center;
  std::vector<Ref<SceneObject>> edgePoints;
  std::vector<Ref<EnvObject>> EnvObjects;
  Ref<SceneObject> portalEntry, portalExit;
  Ref<Particles> m_psPathEnd;  // shown where the path ends
  std::vector<Ref<PathGroup>> ListPathGroup;

  Ref<BattleAreaManager> BattleAreaMgr;
  // Position in the manager's list, as given to Init.
  int Index = 0;
  // Size of the largest single wave, not the sum.
  int maxMonsterCountInSpawnGroup = 0;
  // Monster id to its count summed over the waves.
  const std::map<int, int>& dicMonsterInfo() const { return m_dicMonsterInfo; }

  void OnCreated() override;
  void OnTriggerBegin(const Touch& touch) override;

  void Init(int index);
  void InitEnvObjects();
  void OnBattleArea();
  void OffBattleArea();
  void Activate();
  void Deactivate();
  void ActiveArea();
  void ShowPortal(bool show);
  BattleSpawnGroup* GetBattleSpawnGroup(int index) const;
  int GetSpawnGroupIndex(const BattleSpawnGroup* group) const;
  const std::vector<Ref<Unit>>& GetActiveEnvObjects();  // until the next call
  Vec3 GetCenterPos() const;
  void AddMonsterInfo(int id, int count);
  void AddPortal(SceneObject* entry, SceneObject* exit);
  void Clean();

  void GetNearestPathGroupIndexAndStartPointIndex(Vec3 position, int& groupIndex, int& startPointIndex) const;
  const std::vector<Vec3>* GetPathPointListOrNull(Vec3 position) const;
  void EDAddPath(PathGroup* group);
  void EDDeletePath(int index);

 private:
  Routine Enter();
  void DeactivePathEnd();

  Ref<BattleAreaScenario> mScenarioObject;
  // Refilled by GetActiveEnvObjects, which returns a reference to it.
  std::vector<Ref<Unit>> mListTemp;
  bool _activearea = false;  // she has been here
  std::map<int, int> m_dicMonsterInfo;
};
// The camera fields come from CameraOfPlace; run-time state such as Index is left out.
DESCRIBE(BattleArea, kEnterBarricade, kExitBarricade, kPathEffect, kSpawnGroupList, center, edgePoints, EnvObjects,
         portalEntry, portalExit, m_psPathEnd, ListPathGroup, UseCameraSetting, CameraMode, CameraDefaultSetting,
         CameraSideSetting, CameraFixedSetting, CameraFollowPlayerSetting)
