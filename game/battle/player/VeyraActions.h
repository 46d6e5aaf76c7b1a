#pragma once
#include "game/battle/actions/ActionTeleport.h"

// A sword rush out of a dash, at the nearest enemy.
class VeyraRush : public ActionSelectSkillBase {
  CLASS(VeyraRush, ActionSelectSkillBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override;

 protected:
  void AimAtNearest();
  void TurnToStick();

  float dist = 12;                // metres
  float lookAtTargetAngle = 180;  // degrees
  Ref<Unit> m_target;
};

// The rush that presses carry on from enemy to enemy; a last strike always closes it. Other heroines learn it, too.
class ActionVeyraChainRushAttack : public VeyraRush {
  CLASS(ActionVeyraChainRushAttack, VeyraRush)
 public:
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  float GetAtkRange() const override;

 private:
  void Strike(eAnimation animation);

  int m_extraHitNum = 0, m_curHitCount = 0;
};

class ActionVeyraTeleport : public ActionTeleport {
  CLASS(ActionVeyraTeleport, ActionTeleport)
};
