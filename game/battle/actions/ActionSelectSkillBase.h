#pragma once
#include "game/battle/actions/ActionBase.h"

// An action that stands for a row of the skill table.
class ActionSelectSkillBase : public ActionBase {
  CLASS(ActionSelectSkillBase, ActionBase)
 public:
  bool PossibleToUse = true, ExplicitStartCoolTime = false, IsSkillEnd = false, SkipBOExecuteOnStart = false;
  float CoolTime = 0, MaxCoolTime = 0;

  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  virtual void StartCoolTime();

 protected:
  const GameTable::CharacterSkillPassive::Param* m_data = nullptr;
  float mValue1 = 0, mValue2 = 0, mValue3 = 0;
  eSuperArmor mLastAtkSuperArmor{};
};
