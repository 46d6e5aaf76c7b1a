/*
 * Declares an airborne attack whose closing animation and landing step subclasses can replace,
 * while the hop before them stays fixed.
 */
#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/unit/State.h"

// From the air: a short hop, a fast dive and a strike on landing.
class ActionAirDownAttack : public ActionSelectSkillBase {
  CLASS(ActionAirDownAttack, ActionSelectSkillBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Start, Doing, End)

  ActionAirDownAttack();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  float GetAtkRange() const override;
  virtual bool ChangeEndState(bool changeAni);
  // ChangeEndState finds the landing blow by this animation too, so an override changes both.
  virtual eAnimation GetEndStateAni() const { return eAnimation::GestureSkill03; }

 protected:
  bool ChangeStartState(bool changeAni);

  State m_state;
  // Set from the outset, so GetAtkRange has an animation to look up before the first run.
  eAnimation m_curAni = eAnimation::GestureSkill03;
};
