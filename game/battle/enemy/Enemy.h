#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/battle/unit/Unit.h"
#include "game/data/GameClientTable.h"

class BattleSpawnPoint;
class BOEnemy;
class EnemyMesh;
class ModelPart;
class UIBoss;
enum class eTargetOnStart : std::int32_t;
struct ActionParamHit;

// The fighting unit of a monster, boss, gate or copy of a heroine. Its numbers and looks come from one row of the table
// of monsters; it is made in advance and used again and again by spawn points.
class Enemy : public Unit {
  CLASS(Enemy, Unit)
 public:
  NESTED_ENUM(eShieldBreakEffectType, std::int32_t, None, Stun, Groggy, Nothing)

  // Set by the template
  float dissolveDuration = 0.7f;               // seconds; 0: it never dissolves
  Vec3 addHpPos, addHpLyingPos;                // of the floating HP bar, above the model
  int BaseVeltharnTableId = 0;                 // the heroine whose voice it has; 0 for none
  std::vector<Ref<ModelPart>> ChangeMtrlMesh;  // get the row's texture; none listed: all do
  std::vector<int> BOSetIds;                   // battle-option sets that it always carries

  std::vector<Ref<EnemyMesh>> ListEnemyMesh;
  std::vector<Ref<Enemy>> ListMinion;
  bool SummoningMinion = false;
  bool IsSummonEnemy = false;
  bool LockTarget = false;  // keep the main target
  Ref<BattleSpawnPoint> myBattleSpawnPoint;
  Ref<Enemy> ChangeEnemy;  // takes its place when it dies
  std::vector<std::shared_ptr<BOEnemy>> ListBO;

  Enemy();
  ~Enemy() override;
  const GameClientTable::Monster::Param* data() const { return m_data; }

  // Set-up and life
  void SetData(int tableId) override;
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void LoadShieldEffects() override;
  void LoadHUDUI() override;
  void SetStats();
  virtual void SetParent(Enemy* parent);
  void SetChild(Enemy* child);
  void Activate() override;
  void Deactivate() override;
  void Reborn() override;
  void OnDie() override;
  void StartDropItem();
  void DropItem() override;
  void OnFixedStep() override;
  void Pause() override;
  void Resume() override;
  void Show() override;
  void Hide() override;
  void SetAttackImpossibleTime();
  bool IsAttackImpossible() const override;
  bool IsCollisionWall(Vec3 startPos, Vec3 endPos) override;
  bool OnChangeColor(float duration, Colour startColor, Colour endColor) override;
  EnemyMesh* GetEnemyMeshByName(const std::string& name) const;
  bool IsAllMinionDead() const;

  // Battle options
  void AddBOSet(int id);
  void ExecuteBattleOption(eBOTimingType timingType, int actionTableId, bool isProjectile, bool skipWeaponBO,
                           Projectile* projectile) override;
  bool OnEvent(const std::shared_ptr<BaseEvent>& event) override;

  // Targets
  eTargetOnStart GetTargetOnStart() const;
  ColliderList GetTargetColliderList(bool onlyMainCollider) override;
  UnitCollider* GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget, bool onlyAir) override;
  UnitCollider* GetRandomTargetCollider(bool onlyEnemy) override;
  UnitList GetEnemyList(bool onlyEnemy) override;
  ColliderList GetEnemyColliderList() override;
  virtual void Retarget();

  // Hits and shield
  bool OnAttack(AniEventRef event, float atkRatio, bool notAniEventAtk) override;
  bool OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
             eHitState& hitState, Projectile* projectile, bool isUltimateSkill) override;
  void AddHp(eToExecuteType toExecuteType, float amount) override;
  void AddHpPercentage(eToExecuteType toExecuteType, float addPercentage) override;
  void AddHpPerCost(eToExecuteType toExecuteType, float addPercentage) override;
  void SubHp(float damage, bool isCritical) override;
  bool SubShield(float sub) override;
  void EndDotShieldDmg() override;
  void UpdateShieldGauge() override;
  void StunAfterShieldBreak() override;
  bool IsImmuneFloat() const override;
  bool IsImmuneDown() const override;
  bool IsImmuneKnockback() const override;
  eKnockBackType GetKnockBackType() const override;

 protected:
  Routine Dissolve();
  void EndDie();
  Routine ChangeColor(float duration, Colour startColor, Colour endColor);
  void ChangeMainTexture();
  void React(Unit& by, bool stuns);
  void Flinch(bool bySkill);
  void Fall();
  void StartChargeShield();
  Routine UpdateChargeShield();
  Routine UpdateAggro(Ref<Unit> attacker);
  void ShowOnBossGauge();

  const GameClientTable::Monster::Param* m_data = nullptr;
  const GameClientTable::Monster::Param* m_filledFrom = nullptr;  // the row whose options and next form it has
  RoutineHandle m_crChargeShield, mCrAggro;
  float m_atkImpossibleTime = 0;  // seconds left in which it may not attack
  Ref<Material> m_mtrlDie;
  std::shared_ptr<ActionParamHit> mActionParamHit;
};
DESCRIBE(Enemy, dissolveDuration, addHpPos, addHpLyingPos, BaseVeltharnTableId, ChangeMtrlMesh, BOSetIds)
