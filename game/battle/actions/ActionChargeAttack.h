#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"

class Particles;
class UIButtonPressing;
class UnitCollider;

// The attack that is held to charge it: an effect for each level, and the skill's battle options at its release.
// Heroines bring what follows:
//
//   Routine UpdateAction() override {
//     co_yield Charge();
//     if (!Discharge()) co_return;
//     Aim();
//     co_yield PlayOut(eAnimation::ChargeEnd);
//   }
class ActionChargeAttack : public ActionSelectSkillBase {
  CLASS(ActionChargeAttack, ActionSelectSkillBase)
 public:
  ActionChargeAttack();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  void OnUpdating(ActionParam param) override;  // the release
  void OnEnd() override;
  void OnCancel() override;
  bool IsStillEmpty() const { return m_charging && m_chargeCount < 1; }  // whoever lets go now fires nothing
  virtual void PlayEffCharge(int index);  // that one alone; none when there is no such level
  virtual void StopAllEffCharge();
  virtual void StartChargeAttack();
  Routine PlayDoingCameraAni(float delay);

 protected:
  static UIButtonPressing& Button();  // that she charges with
  void MakeChargeEffects(const std::string& start, const std::string& level, int levels);
  Routine Charge();  // until the release; she walks with the stick
  bool Discharge();  // false for a charge without a level: it is cancelled
  void FaceTarget();
  void FaceMainTarget();   // as the player likes it for her combo
  void AimAtMainTarget();  // or where the stick points, as the player likes it

  bool PlayCameraAni(const Ref<Clip>& clip);
  void StopCharging();

  bool m_eyeIsClose = false;  // the camera waits with her
  bool m_charging = false;
  int m_chargeCount = 0, m_beforeChargeCount = 0;  // the level now and one step before
  Ref<Particles> m_psStart;
  std::vector<Ref<Particles>> m_listPSCharge;  // one a level
  Ref<UnitCollider> mTargetCollider;
  std::vector<Ref<Unit>> mListTarget;
  Ref<Clip> mCameraAniIn, mCameraAniDoing, mCameraAniOut;
};

// One that is let go into a single animation.
class ChargedStrike : public ActionChargeAttack {
  CLASS(ChargedStrike, ActionChargeAttack)
 public:
  Routine UpdateAction() override;
  float GetAtkRange() const override { return VisionRange(StrikeAni()); }

 protected:
  virtual eAnimation StrikeAni() const = 0;
  virtual void AimStrike() {}
};

// At the main target, from the beginning of the charge.
class AimedCharge : public ChargedStrike {
  CLASS(AimedCharge, ChargedStrike)
 public:
  void OnStart(ActionParam param) override;

 protected:
  void AimStrike() override { AimAtMainTarget(); }
};
