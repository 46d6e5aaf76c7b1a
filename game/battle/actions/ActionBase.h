#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/actions/ActionCommands.h"
#include "game/battle/actions/ActionParams.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameTable.h"

class Clip;
class Unit;
class UnitCollider;
enum class eSuperArmor : std::int32_t;
struct AttackEvent;
struct BuffEvent;
using SkillRows = std::vector<const GameTable::CharacterSkillPassive::Param*>;

// What a unit can do. Lives on the unit's object and is found by its command. A run is OnStart, the routine, then
// either OnEnd or, when something interrupts it, OnCancel. A move says in its constructor what it answers to and what
// may replace it; its routine tells what happens, from top to bottom:
//
//   Threat() { actionCommand = eActionCommand::Threat; }
//   Routine UpdateAction() override {
//     co_yield PlayOut(eAnimation::Threat);
//     for (int i = 0; i < 3; ++i) co_yield PlayOut(eAnimation::Attack01);
//   }
class ActionBase : public Component {
  CLASS(ActionBase, Component)
 public:
  ActionBase();
  ~ActionBase() override;

  // Set by the constructor of the derived class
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
  // What most skills ask for, and what may replace them
  static inline const std::vector<eActionCondition> kFreeOnTheGround = {
      eActionCondition::Grounded, eActionCondition::NoUsingSkill, eActionCondition::NoUsingQTE,
      eActionCondition::NoUsingUSkill};
  static inline const std::vector<eActionCondition> kOtherSkills = {
      eActionCondition::UseSkill, eActionCondition::UseQTE, eActionCondition::UseUSkill};

  // Parts of a routine. They count the unit's own time in m_checkTime, and end early with m_endUpdate.
  void Play(eAnimation ani);        // from its beginning; the clock starts anew with it
  Routine UntilPlayed();            // to its end
  Routine UntilCut();               // to its cut frame
  Routine PlayOut(eAnimation ani);  // from its beginning to its end
  Routine Pass(float seconds);
  void Leap();                             // as high as her body can
  Routine Rise();                          // a jump that has begun, to its top
  Routine Fall(bool dives);                // and back to the ground
  Routine PlayOutLanding(eAnimation ani);  // with the blow that it strikes on landing

  // Plays it through a target by chance and beyond, up to a wall. False without one: she strikes where she stands.
  bool Lunge(Ref<UnitCollider>& target, eAnimation ani);

  float VisionRange(eAnimation ani) const;  // of its first blow
  void TakeSuperArmor(eSuperArmor level);
  void GiveBackSuperArmor();
  bool IsAniOver(eAnimation ani) const;  // it ended, or another one replaced it
  static float WayBeforeWall(Vec3 from, Vec3 direction, float length);
  static bool IsMovable(const Unit& enemy);   // whoever is armoured or immune keeps its place
  static void Pull(Unit& enemy, Vec3 point);  // for one step
  static void TouchEnemies(bool touch);       // or players pass through them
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
