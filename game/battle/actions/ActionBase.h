#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/actions/ActionParams.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameTable.h"

class Clip;
class Unit;
struct AttackEvent;
struct BuffEvent;
using SkillRows = std::vector<const GameTable::CharacterSkillPassive::Param*>;

// What a unit can do. Lives on the unit's object and is found by its command. A run is OnStart, the routine, then
// either OnEnd or, when something interrupts it, OnCancel.
class ActionBase : public Component {
  CLASS(ActionBase, Component)
 public:
  ActionBase();
  ~ActionBase() override;

  // Set by Init of the derived class
  std::vector<eActionCommand>
      conditionActionCommand;                       // that it may replace; empty: all that let themselves be replaced
  std::vector<eActionCondition> extraCondition;     // for it to replace another
  std::vector<eActionCommand> cancelActionCommand;  // that may replace it
  std::vector<eActionCondition> extraCancelCondition;  // under which any command may replace it
  int cancelDuringSameActionCount = 0;                 // restarts by its own command before it ends
  bool cancelDuringSameActionByCutFrame = false;       // and those only behind the animation's cut frame
  eSuperArmor superArmor{};

  std::function<void()> OnStartCallback, OnEndCallback;  // the latter at a cancel too
  bool DontUse = false;
  int TableId = 0;
  eActionCommand actionCommand{};
  bool isPlaying = false, isCancel = false;

  const Ref<Unit>& owner() const { return m_owner; }
  float aniLength() const { return m_aniLength; }
  eActionCommand nextAction() const { return m_nextAction; }
  const ActionParam& nextParam() const { return m_nextParam; }
  bool isJumpAttack() const { return m_jumpAttack; }
  void SetNextAction(eActionCommand action, ActionParam param);
  void SetTableId(int tableId) { TableId = tableId; }

  virtual void Init(int tableId, const SkillRows& extraRows);
  virtual void InitAfterOwnerInit() {}
  virtual void SetBattleOptionSetParam(const GameClientTable::BattleOptionSet::Param*) {}
  virtual void OnStart(ActionParam param);
  virtual Routine UpdateAction();
  virtual void OnUpdating(ActionParam) {}  // news for the running action: a press, a hit, the world's pause
  virtual void OnEnd();
  virtual void OnCancel();
  virtual float GetAtkRange() const { return 0; }
  virtual float GetCurAniCutFrameLength() const { return 0; }
  virtual void RemoveEffect() {}

  bool CancelActionDuringSameAction();
  void LookAtTarget(Unit* target);  // at once; without a target she keeps her facing
  void LookAtTargetByCmptRotate(Unit* target);
  void ShowSkillNames(const SkillRows& rows);
  void ChangeConditionActionCommand(eActionCommand current, eActionCommand replacement);
  void LoadCameraAni(const std::string& cameraAniName);
  void ChangeCameraAni(Clip* clip);

 protected:
  void TakeSuperArmor(eSuperArmor level);
  void GiveBackSuperArmor();
  bool IsAniOver(eAnimation ani) const;  // it ended, or another one replaced it
  static float WayBeforeWall(Vec3 from, Vec3 direction, float length);
  static void TouchEnemies(bool touch);  // or players pass through them
  static Clip* CameraClip(const std::string& name);
  void ChooseDeath();  // the next action of an owner without hit points
  Vec3 PointToLookAt(Unit* target) const;

  Ref<Unit> m_owner;
  ActionParam m_param, m_nextParam;
  eActionCommand m_nextAction{};
  std::uint32_t mChangedSuperArmorId = 0;
  bool m_hasSuperArmor = false;                                     // taken and not given back
  float m_aniLength = 0, m_aniCutFrameLength = 0, m_checkTime = 0;  // seconds
  bool m_endUpdate = false, m_jumpAttack = false;
  int m_curCancelDuringSameActionCount = 0;
  Ref<Clip> mCameraAni;
  std::shared_ptr<BuffEvent> mBuffEvt;
  std::shared_ptr<AttackEvent> mAtkEvt;
  std::shared_ptr<ActionParamAI> mParamAI;
};
