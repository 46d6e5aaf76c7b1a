#pragma once
#include "game/battle/actions/ActionBase.h"

class BOCharSkill;
class Look;
class Particles;
class Player;
class Texture;
enum class eBOTimingType : std::int32_t;
enum class eBuffIconType : std::int32_t;
enum class eEventSubject : std::int32_t;
enum class eEventType : std::int32_t;

// An action that stands for a row of the skill table: its values, its battle options and its cool time, without which
// it can't start again. One row may name several classes; the part of Index 0 represents the skill.
class ActionSelectSkillBase : public ActionBase {
  CLASS(ActionSelectSkillBase, ActionBase)
 public:
  int GroupId = 0;
  int Index = 0;                         // of this class in the row's list
  Ref<ActionSelectSkillBase> Child;      // set on every part of a row that names several classes
  float DecreaseSkillCoolTimeValue = 0;  // a share of 1
  bool SetAddAction = false;             // a battle option wants an added action behind this one
  bool PossibleToUse = true;
  bool ExplicitStartCoolTime = false;  // the skill starts its cool time itself
  Ref<Look> ExtreamEvadeProfile;
  Ref<Texture> TexLUT;
  bool IsSkillEnd = false, SkipBOExecuteOnStart = false, IsRepeatSkill = false, ForceQuitBuffDebuff = false;
  std::shared_ptr<::BOCharSkill> BOCharSkill;
  float CoolTime = 0, MaxCoolTime = 0, CalcMaxCoolTime = 0;  // seconds: passed, of the row, after reductions
  bool PassingCoolTime = false;
  int ParentTableId = -1;

  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  virtual void ExecuteBattleOption(eBOTimingType timingType, int actionTableId, bool isProjectile);
  virtual void IncreaseSuperArmorDuration(float addRatio);
  virtual void StartCoolTime();
  virtual void StopCoolTime();
  virtual Routine UpdateCoolTime();
  virtual void UpdateMove(float speed);  // the stick steers her while the skill runs

  void AddSkillInfo(const GameTable::CharacterSkillPassive::Param& row);
  bool PossibleToUseInAI() const { return PossibleToUse && MaxCoolTime > 0; }
  float GetValue1() const { return mValue1; }
  float GetValue2() const { return mValue2; }
  float GetValue3() const { return mValue3; }
  void ChangeBOCharSkillSuperArmorDuration(const sBattleOptionData& boData, float addRatio);

 protected:
  void AnswerOnTheGround(eActionCommand command);  // while she uses no other skill
  void AnswerOutOfDash(eActionCommand command);
  void AnswerOutOfFlinch();

  void ExecuteStartOptions();     // the skill's own and the weapon's
  Unit* Aim(float distance = 0);  // as the player likes it: at the nearest enemy, or where the stick points
  Unit* NearestEnemy(float distance = 0) const;
  Unit* AimAtNearest(float distance = 0);  // within so many metres; 0: at any distance
  void TurnToStick();
  void Weaken(eEventSubject subject, eEventType debuff, float value, float seconds, eBuffIconType icon, int effId = 0);
  void Vanish(bool vanish);                               // nobody sees her or stands in her way
  void StandBehind(const Unit& target, bool elseBefore);  // where a wall leaves room; else she stays
  Particles* MakeEffect(const std::string& name);         // a heroine's, on her and off

  const GameTable::CharacterSkillPassive::Param* m_data = nullptr;
  Ref<Player> mOwnerPlayer;
  float mValue1 = 0, mValue2 = 0, mValue3 = 0;  // of the row and its extra rows
  eSuperArmor mLastAtkSuperArmor{};
  Vec3 mDir;
  RoutineHandle mCr;  // the cool time's
};
