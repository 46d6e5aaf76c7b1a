#pragma once
#include "game/battle/BattleEnums.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/Animations.h"

class ActionDash;
class UnitCollider;

// Out of a dash: a quick flight to a point just behind the main target.
class ActionTeleport : public ActionSelectSkillBase {
  CLASS(ActionTeleport, ActionSelectSkillBase)
 public:
  float Duration = 0.15f;  // seconds

  ActionTeleport();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void OnCancel() override;
  float GetAtkRange() const override { return 20; }

 protected:
  Part<ActionDash> mActionDash;
  Ref<UnitCollider> mTargetCollider;
  float mDistance = 0;
  eAnimation mCurAni{};
};
DESCRIBE(ActionTeleport, Duration)

// Nobody sees her on the way.
class VanishingTeleport : public ActionTeleport {
  CLASS(VanishingTeleport, ActionTeleport)
 public:
  VanishingTeleport() { superArmor = eSuperArmor::Invincible; }
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
};

// In one long step to the target, and a strike there.
class StrikingTeleport : public ActionTeleport {
  CLASS(StrikingTeleport, ActionTeleport)
 public:
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;

 protected:
  virtual eAnimation ArrivalAni() const { return eAnimation::EvadeDouble_1; }

 private:
  Vec3 GetDestPos() const;
};
