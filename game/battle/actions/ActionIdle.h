#pragma once
#include "game/battle/actions/ActionBase.h"
#include "game/battle/unit/Animations.h"

// Standing. A player falls back to it after every other action, and anything ends it.
class ActionIdle : public ActionBase {
  CLASS(ActionIdle, ActionBase)
 public:
  // Set by the template
  eAnimation defaultAni = eAnimation::Idle01;
  eAnimation afterAttackAni{};  // when it replaces an attack; none for the default
  eAnimation boringAni{};       // none: no idle timer
  float changeTime = 0;         // seconds of a period of the idle timer

  ActionIdle();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void RestoreDefaultAni() { defaultAni = mOriginalDefaultAni; }
  void SetPathFind(bool) {}

 private:
  eAnimation m_curAni{}, mOriginalDefaultAni{};
};
DESCRIBE(ActionIdle, defaultAni, afterAttackAni, boringAni, changeTime)
