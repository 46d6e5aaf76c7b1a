#pragma once
#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/actions/ActionParams.h"
#include "game/data/GameTable.h"

class Unit;
class UnitCollider;
using SkillRows = std::vector<const GameTable::CharacterSkillPassive::Param*>;

// What a unit can do. Lives on the unit's object and is found by its command.
class ActionBase : public Component {
  CLASS(ActionBase, Component)
 public:
  std::vector<eActionCommand> conditionActionCommand, cancelActionCommand;
  std::vector<eActionCondition> extraCondition, extraCancelCondition;
  int cancelDuringSameActionCount = 0;
  bool cancelDuringSameActionByCutFrame = false;
  eSuperArmor superArmor{};
  std::function<void()> OnStartCallback, OnEndCallback;
  bool DontUse = false;
  int TableId = 0;
  eActionCommand actionCommand{};
  bool isPlaying = false, isCancel = false;

  eActionCommand nextAction() const { return m_nextAction; }
  ActionParam nextParam() const { return m_nextParam; }
  void SetNextAction(eActionCommand action, ActionParam param);

  virtual void Init(int tableId, const SkillRows& extraRows);
  virtual void OnStart(ActionParam param);
  virtual Routine UpdateAction();
  virtual void OnUpdating(ActionParam) {}
  virtual void OnEnd();
  virtual void OnCancel();
  virtual float GetAtkRange() const { return 0; }
  bool CancelActionDuringSameAction();
  void LookAtTarget(UnitCollider* target);

 protected:
  Ref<Unit> m_owner;
  ActionParam m_param, m_nextParam;
  eActionCommand m_nextAction{};
  std::uint32_t mChangedSuperArmorId = 0;
  float m_aniLength = 0, m_aniCutFrameLength = 0, m_checkTime = 0;
  bool m_endUpdate = false;
  int m_curCancelDuringSameActionCount = 0;
};
