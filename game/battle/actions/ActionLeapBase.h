#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/Animations.h"

class UnitCollider;

// She leaps out of sight, dives at her target and strikes where she lands.
class ActionLeapBase : public ActionSelectSkillBase {
  CLASS(ActionLeapBase, ActionSelectSkillBase)
 public:
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnCancel() override;
  float GetAtkRange() const override { return VisionRange(LandingAni()); }

 protected:
  virtual eAnimation DiveAni() const { return eAnimation::PrepareGestureSkill03; }
  virtual eAnimation LandingAni() const { return eAnimation::GestureSkill03; }

  float m_homingSpeed = 0;    // times her own; 0: she lands where she leapt
  bool m_homesInLeap = true;  // or only in the dive
  bool m_hopsIntoDive = true;
  Ref<Particles> mEffJumpStart, mEffJumpEnd;
  Ref<UnitCollider> mTargetCollider;
  Vec3 mDest;

 private:
  Routine HomeIn();
  void ShowEffect(const Ref<Particles>& effect);
};
