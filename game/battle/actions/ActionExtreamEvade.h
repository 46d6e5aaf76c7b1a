#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"

class ActionDash;

// What follows a perfect dodge. Heroines decide what happens in it. What lasts goes on when the action itself is over:
//
//   void OnStart(ActionParam param) override {
//     Base::OnStart(param);
//     StartEvadingBuff(Tables::Battle().BuffDuration);
//   }
class ActionExtreamEvade : public ActionSelectSkillBase {
  CLASS(ActionExtreamEvade, ActionSelectSkillBase)
 public:
  ActionExtreamEvade();
  void OnStart(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  void OnDisabled() override;
  virtual Routine ContinueDash();  // carries the dash on; needs the dash's parameter
  void ForceEnd();

 protected:
  void StartEvadingBuff(float duration);  // the skill lasts for the rest of the dash and so many seconds
  Routine EndEvadingBuff(float duration);
  virtual void OnEvadingBuffStep(float /*passed*/) {}  // seconds since the dash has ended
  virtual void OnEvadingBuffEnd() {}
  void EndBuff();

  void EvadeAsDashed();  // whatever else asked for the evade
  void BeginDash(const ActionDash& dash);
  void EndDash();

  std::shared_ptr<ActionParamExtreamEvade> mParam;
  bool m_continuesDash = false, m_hasBuff = false;
  bool m_endsWithDash = false;  // what follows doesn't wait for the end of the animation
};
