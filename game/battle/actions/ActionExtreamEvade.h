#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"

class ActionDash;

// What follows a perfect dodge. Heroines decide what happens in it.
class ActionExtreamEvade : public ActionSelectSkillBase {
  CLASS(ActionExtreamEvade, ActionSelectSkillBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  void OnCancel() override;
  virtual Routine ContinueDash();  // carries the dash on; needs the dash's parameter
  void ForceEnd();

 protected:
  void BeginDash(const ActionDash& dash);
  void EndDash();

  std::shared_ptr<ActionParamExtreamEvade> mParam;
  bool m_continuesDash = false;
};
