#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"

// What follows a perfect dodge. Heroines decide what happens in it.
class ActionExtreamEvade : public ActionSelectSkillBase {
  CLASS(ActionExtreamEvade, ActionSelectSkillBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  virtual Routine ContinueDash();  // carries the dash on; needs the dash's parameter
  void ForceEnd();

 protected:
  std::shared_ptr<ActionParamExtreamEvade> mParam;
};
