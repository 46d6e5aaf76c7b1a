#pragma once
#include <map>
#include <vector>

#include "game/battle/enemy/BaseEnemyMgr.h"

class BattleArea;
class BattleSpawnGroup;

// The enemies of a stage's level: its areas one after the other, in each its waves. All enemies are made before play.
class BattleAreaManager : public BaseEnemyMgr {
  CLASS(BattleAreaManager, BaseEnemyMgr)
 public:
  // Set by the level
  int DefenceObjTableId = 0;  // a monster to protect; 0 for none
  Ref<SceneObject> DefenceObjStartPos;
  std::vector<Ref<BattleArea>> kBattleAreaList;  // in the order of play

  int CurBattleAreaIndex = -1;        // -1 before the first one
  int CurSpawnGroupIndex = -1;        // of the current area; past its last one once it is finished
  std::map<int, int> DicMonsterInfo;  // enemies to make, by their table ids
  bool NotifyOnce = false;            // the world knows that all are dead

  void Init() override;
  void Clear() override;
  void Active() override;
  void AddEnemy(Unit* enemy) override;
  void AddStageBOSet(int stageBOSetGroupId) override;
  static void GiveStageBOSet(const UnitList& enemies, int stageBOSetGroupId);  // the options of that group
  void GetStartPoint(Vec3& position, Quat& rotation) override;
  const sDefaultSetting* GetCurAreaDefaultCameraSettingOrNull() override;
  std::vector<Vec3> GetEdgePoints() override;
  const UnitList& GetActiveEnvObjects() override;
  void OnFrame() override;

  void NextBattleArea();
  void NextBattleSpawnGroup();
  void DiedMonster(int monsterId);
  void ShowOtherObject(bool show);
  void AddMonsterInfo(int tableId, int count);
  BattleArea* GetBattleArea(int index) const;  // each of these gives none outside the lists
  BattleArea* GetCurrentBattleArea() const { return GetBattleArea(CurBattleAreaIndex); }
  BattleArea* GetNextBattleAreaOrNull() const;
  int GetBattleAreaIndex(const BattleArea* area) const;
  BattleSpawnGroup* GetCurrentSpawnGroup() const;
  BattleSpawnGroup* GetCurrentSpawnGroupByIndex(int areaIndex, int groupIndex) const;
  BattleSpawnGroup* GetLastSpawnGroup() const;
  bool IsLastSpawnGroup() const;
  int GetMaxMonsterCounter() const;
  void Clean();

 private:
  bool AreAllWavesDead() const;  // those to come too
  void InitDefenceObject();
  void ContinueStage();
  void ContinueCamera();
  void SaveProgress(int areaIndex, int groupIndex) const;
  void FinishArea(BattleArea& area, BattleArea* next);
  void ShowWay(Vec3 to);
};
DESCRIBE(BattleAreaManager, DefenceObjTableId, DefenceObjStartPos, kBattleAreaList)
