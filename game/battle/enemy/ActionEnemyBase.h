#pragma once
#include <memory>
#include <vector>

#include "game/battle/actions/ActionBase.h"

class UnitCollider;
class BOEnemy;
class Enemy;
enum class eBOTimingType : std::int32_t;

// Base of what enemies do: it carries battle options of its own, which run at each start.
class ActionEnemyBase : public ActionBase {
  CLASS(ActionEnemyBase, ActionBase)
 public:
  std::vector<int> BOSetIds;  // set by the template

  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  void OnCancel() override;
  virtual void ExecuteBattleOption(eBOTimingType timingType, bool isProjectile);
  std::shared_ptr<BOEnemy> AddBOSet(int id);

 protected:
  void Blend(eAnimation ani);  // as Play, but out of what it does now
  Vec3 CentreOfArea() const;   // or its own place, where nothing marks it
  Ref<Enemy> mOwnerEnemy;      // none for a player's minion
  std::vector<std::shared_ptr<BOEnemy>> mListBO;
};
DESCRIBE(ActionEnemyBase, BOSetIds)

// An attack; gets the enemy's options for landed attacks.
class ActionEnemyAttackBase : public ActionEnemyBase {
  CLASS(ActionEnemyAttackBase, ActionEnemyBase)
};

// A stance that decides itself what a hit does: while it lasts, hits come to its OnUpdating.
class ActionEnemyCounterAttackBase : public ActionEnemyAttackBase {
  CLASS(ActionEnemyCounterAttackBase, ActionEnemyAttackBase)
};

// A heroine's move as her enemy copies make it.
class ActionEnemyVeltharnBase : public ActionEnemyBase {
  CLASS(ActionEnemyVeltharnBase, ActionEnemyBase)
 public:
  float AttackRange = 2;  // metres

  float GetAtkRange() const override { return AttackRange; }

 protected:
  void FaceTarget();
  Unit* Target() const;

  Ref<UnitCollider> mTargetCollider;  // taken at the start
};
DESCRIBE(ActionEnemyVeltharnBase, AttackRange)
