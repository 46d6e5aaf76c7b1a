#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"

class Particles;
class UnitCollider;

// The attack that is held to charge it: an effect for each level, and the skill's battle options at its release.
// Heroines bring its routine and its release.
class ActionChargeAttack : public ActionSelectSkillBase {
  CLASS(ActionChargeAttack, ActionSelectSkillBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  virtual void PlayEffCharge(int index);  // that one alone; none when there is no such level
  virtual void StopAllEffCharge();
  virtual void StartChargeAttack();
  Routine PlayDoingCameraAni(float delay);

 protected:
  int m_chargeCount = 0, m_beforeChargeCount = 0;  // the level now and one step before
  Ref<Particles> m_psStart;
  std::vector<Ref<Particles>> m_listPSCharge;  // one a level
  Ref<UnitCollider> mTargetCollider;
  std::vector<Ref<Unit>> mListTarget;
  Ref<Clip> mCameraAniIn, mCameraAniDoing, mCameraAniOut;
};
