#pragma once
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/actions/ActionParams.h"

class ActionBase;
class ActionSystem;
class AfterImageComponent;
class AniEvent;
class Body;
class BTBase;
class CmptBase;
class CmptBuffDebuff;
class CmptJump;
class CmptMovement;
class CmptRotateByDirection;
class CostumeUnit;
class Director;
class DropItem;
class InputController;
class Material;
class Particles;
class Projectile;
class SoundClip;
class UI3DBuffDebuffIcon;
class UIDamageText;
class UIHpBar;
class UIRecoveryText;
class UnitBuffStats;
class UnitCollider;
class Unit2ndStatsTable;
struct AttackEvent;
struct BaseEvent;
struct BuffEvent;
struct sEvent;
struct Touch;

// Base of all that fights or can be hit.
class Unit : public Component {
  CLASS(Unit, Component)
 public:
  using eBipedIK = ::eBipedIK;
  using eGrade = ::eGrade;
  using eMonType = ::eMonType;
  using eSuperArmor = ::eSuperArmor;
  using eAxisType = ::eAxisType;
  using eKnockBackType = ::eKnockBackType;
  NESTED_ENUM(eDirection, std::int32_t, Forward, Left, Right, Back, Forward_Left, Forward_Right, Back_Left, Back_Right,
              All)

  struct sDirection {
    bool used = false;
    Ref<Unit> usingUnit;
    eDirection dir{};
  };
  struct sMovingPositionEvent {
    eStartMovingPositionState state{};
    Vec3 dir;
    float remainTime = 0, dist = 0, remainDist = 0;
    bool ignoreCollision = false;
  };
  struct sConditionalSuperArmor {
    ESuperArmorConditionType conditionType{};
    int compareValue = 0;
    eSuperArmor superArmor{};
  };
  using AniEventRef = std::shared_ptr<sEvent>;

  static constexpr int DIRECTION_COUNT = 64;
  static constexpr float FLOATING_JUMP_POWER_RATIO = 1.17f;

  Unit();
  ~Unit() override;

  // Set by the template
  bool withoutAniEvent = false, lookTargetOnHit = true, ignoreHit = false, alwaysKinematic = false;
  bool IgnoreCheckRaycastCol = false;
  float stunDuration = 5, DownDuration = 3;
  Vec3 addIconPos, addIconLyingPos;
  bool noBack = false;
  Colour rimColorOnHit{1, 1, 1, 1};
  float rimMinOnHit = 1, rimMaxOnHit = 0.94f, shakeDuration = 0.1f, shakeSpeed = 0.3f;
  int CloneCount = 0;

  // Read and written by all
  bool IsShow = false, IsShowMesh = true;
  eActionCommand IgnoreAction{};
  float Height = 0;
  Ref<UnitCollider> MainCollider;
  std::vector<Ref<UnitCollider>> ListCollider;
  bool isFloating = false, isGrounded = false, isFalling = false, isDying = false, isVisible = false;
  std::string tableName, IconName;
  bool decideCritical = false;
  eAxisType LockAxis = eAxisType::None;
  float IncreaseSkillAtkValue = 0, sprintStartTimeRate = 1;
  bool onlyLastAttack = false, lastAttackKnockBack = false, skipAttack = false;
  float lastAttackPower = 0;
  Ref<Projectile> LastProjectile;
  std::vector<EAttackAttr> ListImmuneAtkAttr;
  std::vector<eEventType> ListImmuneDebuffType;
  eHitState curHitState{};
  bool curSuccessAttack = false, reserveStun = false;
  int holdPositionRef = 0;
  bool checkRayCollision = true;
  float floatingJumpPowerRatio = FLOATING_JUMP_POWER_RATIO;
  Ref<Unit> beforeChangeUnit;
  bool TemporaryInvincible = false;
  sConditionalSuperArmor ConditionalSuperArmor;
  eSuperArmor CurrentSuperArmor{}, BeforeSuperArmor{};
  float compareScore = 0, compareDist = 0, compareAngle = 0;

  int tableId() const { return m_tableId; }
  float maxHp() const { return m_maxHp; }
  float curHp() const { return m_curHp; }
  float curShield() const { return m_curShield; }
  float maxShield() const { return m_maxShield; }
  float speed() const { return m_curSpeed; }
  float attackPower() const { return m_attackPower; }
  float defenceRate() const { return m_defenceRate; }
  eGrade grade() const { return m_grade; }
  eMonType monType() const { return m_monType; }
  const Part<AniEvent>& aniEvent() const { return m_aniEvent; }
  const Ref<ActionSystem>& actionSystem() const { return m_actionSystem; }
  Unit* mainTarget() const { return m_mainTarget.get(); }
  Unit* attacker() const { return m_attacker.get(); }
  Unit* lastHitTarget() const { return m_lastMainTarget.get(); }
  const std::vector<Ref<Unit>>& listHitTarget() const { return m_listHitTarget; }
  float fixedDeltaTime() const;
  bool IsActivate() const { return IsShow && object().Live(); }

  // Set-up and life
  virtual void SetData(int) {}
  virtual void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath);
  virtual void LoadShieldEffects() {}
  virtual void Activate();
  virtual void Deactivate();
  virtual void Reborn();
  virtual void SetDie();
  virtual void OnDie();
  void StopStepForward();
  void SetSpeedRate(float aniSpeedRate, bool withAniSpeed, bool changeEffectSpeed);
  void RestoreSpeed();

  // Body
  virtual void SetGroundedRigidBody();
  virtual bool SetFloatingRigidBody();
  virtual void SetFallingRigidBody(bool useGravity);
  virtual bool ShowMesh(bool show);
  virtual void LookAtTarget(Vec3 position);
  void OnFixedStep() override;
  void OnTouchBegin(const Touch& touch) override;

  // Animation
  float PlayAni(eAnimation type, int layer = 0);
  float PlayAniImmediate(eAnimation type, float from = 0);

  // Attack
  virtual bool OnAttack(AniEventRef event, float atkRatio, bool notAniEventAtk);
  virtual bool OnFire(AniEventRef event);
  virtual bool OnStepForward(float remainTime, float dist, bool ignoreTarget, float cutFrameLength);
  float GetAttackPower(const sEvent& event) const;
  virtual void OnSuccessAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                               bool isCritical, Projectile* projectile);
  virtual void OnOnlyDamageAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                                  bool isCritical, Projectile* projectile);
  virtual void ExecuteBattleOption(eBOTimingType, int, bool, bool, Projectile*) {}
  virtual ActionBase* CommandAction(eActionCommand command, ActionParam param);
  virtual void OnEndAction() {}
  void SetListTarget(const std::vector<Ref<Unit>>& targets) { m_listHitTarget = targets; }

  // Hits
  virtual bool OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
                     eHitState& hitState, Projectile* projectile, bool isUltimateSkill);
  float CalcDamage(Unit& by, eToExecuteType toExecuteType, float damage, bool& isCritical, bool isRangeAttack,
                   bool skipCritical, Projectile* projectile, bool isUltimateSkill);
  void StartPauseFrame(bool isCritical, float pauseFrame, bool isAttacker);
  void StopPauseFrame();
  virtual void SubHp(float damage, bool isCritical);

  // Super armour
  std::uint32_t SetSuperArmor(eSuperArmor level);
  void RestoreSuperArmor(std::uint32_t id);

  // Targets
  virtual UnitCollider* GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget, bool onlyAir);
  virtual bool OnEvent(const std::shared_ptr<BaseEvent>& event);

 protected:
  Routine PauseFrame(float rate);

  Ref<Unit> m_cloneOwner;
  bool m_clone = false;
  std::vector<Ref<Unit>> m_listClone;
  Part<AniEvent> m_aniEvent;
  int m_tableId = 0;
  std::string m_folder;
  eCharacterType m_charType{};
  float m_maxHp = 0, m_curHp = 0, m_curSp = 0, m_curShield = 0, m_maxShield = 0;
  float m_originalSpeed = 0, m_backwardSpeed = 0, m_curSpeed = 0, m_speedRateByBuff = 0, m_speedRateBySprint = 0;
  float m_attackPower = 0, m_defenceRate = 0, m_criticalRate = 0, m_fixCriticalRate = 1, mAddMaxHpRate = 0, m_scale = 1;
  eMonType m_monType{};
  eGrade m_grade{};
  std::unique_ptr<Unit2ndStatsTable> m_2ndStats;
  std::unique_ptr<UnitBuffStats> m_buffStats;
  Ref<ActionSystem> m_actionSystem, m_actionSystem2;
  std::vector<Ref<CmptBase>> m_listCmpt;
  Ref<CmptMovement> m_cmptMovement;
  Part<CmptRotateByDirection> m_cmptRotate;
  Ref<CmptJump> m_cmptJump;
  Ref<CmptBuffDebuff> m_cmptBuffDebuff;
  Ref<InputController> mInput;
  Ref<BTBase> mAI;
  Ref<Body> m_rigidBody;
  int mDefaultRigidbodyConstraints = 112;
  float m_originalMass = 1, m_massOnFloating = 1;
  Vec3 m_contactNormal;
  std::array<sDirection, 8> m_directions;
  Ref<AfterImageComponent> m_afterImg;
  Ref<CostumeUnit> m_costumeUnit;
  Ref<Unit> m_parent, m_child;
  bool m_groggy = false;
  Vec3 m_posOnGround, m_originalPos, m_prevPos;
  sMovingPositionEvent m_stepForwardEvt;
  float m_stepForwardDistRatio = 1, m_stepForwardSpeedRatio = 1;
  std::map<std::string, Ref<Director>> m_dicDirector;
  std::shared_ptr<AttackEvent> m_atkEvent;
  std::shared_ptr<BuffEvent> m_buffEvent;
  int m_combo = 0;
  bool m_checkRayCastCol = true;
  Ref<Unit> m_mainTarget, m_lastMainTarget, m_evadedTarget;
  std::vector<Ref<Unit>> m_listHitTarget;
  std::vector<eAnimation> m_listAniHit;
  Ref<Particles> m_psHit;
  AniEventRef m_onAttackAniEvent;
  eAttackDirection m_atkDir{};
  Ref<Unit> m_attacker;
  AniEventRef m_attackerAniEvent;
  float m_curAniLength = 0;
  bool m_pauseFrame = false, m_lockDie = false, m_pause = false;
  RoutineHandle m_crStepForward, m_crRestoreShield, m_crAddHp, m_crSubHp;
  std::vector<Ref<UIDamageText>> mListUIDamageText;
  std::vector<Ref<UIRecoveryText>> mListUIRecoveryText;
  Ref<UIHpBar> mUIHpBar;
  Ref<UI3DBuffDebuffIcon> mUIBuffDebuffIcon;
  std::map<std::string, Ref<SoundClip>> m_dicFxSnd;
  std::vector<Ref<DropItem>> m_listDropItem;
  bool m_noAttack = true;
  std::uint32_t mChangedSuperArmorId = 0, mCreatedSuperArmorId = 0;
  Ref<Material> mMtrlDissolve;
};
