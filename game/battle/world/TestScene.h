#pragma once
#include <memory>
#include <vector>

#include "game/battle/enemy/BaseEnemyMgr.h"

class Player;
struct CharData;

// The enemies of a developer's battle, and who fights them. While it stands in a scene, the world reads no stage.
class TestScene : public BaseEnemyMgr {
  CLASS(TestScene, BaseEnemyMgr)
 public:
  struct sWeaponData {
    int TableId = 0;  // among the heroine's weapons
    int SkinTID = 0;
    int Level = 1, SkillLevel = 1, Wake = 0;
  };

  // Set by the scene
  bool InvinciblePlayer = false, EnableDamage = false;
  bool EasyEvade = false;  // at any time before the blow
  int PlayerTableId = 0, PlayerGrade = 1, PlayerLevel = 1;
  Vec3 BasePlayerPos, BasePlayerRot;  // degrees
  std::vector<int> SelectSkillIds;
  std::vector<sWeaponData> WeaponDatas;  // up to two
  std::vector<int> EquipCardTableIds;    // up to three
  int EquipCardLevel = 1, EquipCardSkillLv = 1, EquipCardWake = 0;
  int EquipCostumeTableId = 0, EquipCostumeColor = 0;
  std::vector<Ref<SceneObject>> EdgePoints;
  Vec3 BaseSpawnPos, BaseSpawnRot;
  std::vector<int> EnemyTableId;
  int EnemyStageBOSetGroupId = 0;

  void Init() override;
  void Active() override;
  void AddStageBOSet(int stageBOSetGroupId) override;
  std::vector<Vec3> GetEdgePoints() override;

 private:
  void InitPlayer();
  void InitEnemy();
  static Enemy* CreateEnemy(int tableId);
  std::shared_ptr<CharData> PrepareCharacter() const;  // as the fields say; none without a row
  void EquipCards(CharData& character) const;
  void EquipWeapons(CharData& character) const;
  void EquipCostume(CharData& character) const;
  void EquipSkills(CharData& character) const;

  Ref<Player> mPlayer;
};
DESCRIBE(TestScene::sWeaponData, TableId, SkinTID, Level, SkillLevel, Wake)
DESCRIBE(TestScene, InvinciblePlayer, EnableDamage, EasyEvade, PlayerTableId, PlayerGrade, PlayerLevel, BasePlayerPos,
         BasePlayerRot, SelectSkillIds, WeaponDatas, EquipCardTableIds, EquipCardLevel, EquipCardSkillLv, EquipCardWake,
         EquipCostumeTableId, EquipCostumeColor, EdgePoints, BaseSpawnPos, BaseSpawnRot, EnemyTableId,
         EnemyStageBOSetGroupId)
