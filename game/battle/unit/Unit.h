/*
 * Gathers the state and the operations that fighting units share: statistics, targets, the attack
 * or step under way, clones, and the parts that move, turn and fly the unit. Those parts reach
 * back to the unit for its body and its stretched time, and they read its public flags to decide
 * whether to act. Battle events come in through OnEvent and hits through OnHit. Subclasses change
 * the behaviour by overriding the virtual methods, several of which are empty here or give a
 * neutral answer.
 */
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
#include "game/data/GameClientTable.h"

// Declaring these types ahead keeps their headers out of this one, and some of those headers name
// Unit in turn. Code that calls into one of them has to include its header itself.
class ActionBase;
class ActionSystem;
class AfterImageComponent;
class AniEvent;
class Body;
class BTBase;
class CmptBuffDebuff;
class CmptJump;
class CmptMovement;
class CmptRotateByDirection;
class CostumeUnit;
class Director;
class DropItem;
class InputController;
class LimbSolver;
class Material;
class Particles;
class Player;
class Projectile;
class Shader;
class ShadowDrawTarget;
class ShadowProjector;
class ShadowTexture;
class UI3DBuffDebuffIcon;
class UIBoss;
class UIDamageText;
class UIHpBar;
class UIRecoveryText;
class UnitBuffStats;
class UnitCollider;
class Unit2ndStatsTable;
// An enum can be declared ahead like this only with the same underlying type as in its definition;
// if one changes, both must.
enum class eBipedIK : std::int32_t;
enum class eBOTimingType : std::int32_t;
enum class eBuffIconType : std::int32_t;
enum class eEventType : std::int32_t;
enum class eFaceAnimation : std::int32_t;
struct AttackEvent;
struct BaseEvent;
struct BuffEvent;
struct CharData;
struct ProjectileEvent;
struct sBattleOptionData;
struct sEvent;
struct sIKObject;
struct Touch;
struct WeaponData;

// Base of all that fights, can be hit or is shown as a figure. It lies on the object that carries its body, its
// colliders and its actions; the model with the animations lies below it. One Unit_*.cpp for each subject.
class Unit : public Component {
  CLASS(Unit, Component)
 public:
  using eBipedIK = ::eBipedIK;
  using eGrade = ::eGrade;
  using eMonType = ::eMonType;
  using eSuperArmor = ::eSuperArmor;
  using eAxisType = ::eAxisType;
  using eKnockBackType = ::eKnockBackType;
  using ESuperArmorConditionType = ::ESuperArmorConditionType;
  using sIKObject = ::sIKObject;
  // Forward is 0 and Back_Right is 7, which fits the eight entries of m_directions. All is 8 and
  // would lie outside that array, so it must not be used as an index.
  NESTED_ENUM(eDirection, std::int32_t, Forward, Left, Right, Back, Forward_Left, Forward_Right, Back_Left, Back_Right,
              All)

  // A place around a unit that an attacker has claimed.
  struct sDirection {
    bool used = false;
    Ref<Unit> usingUnit;
    eDirection dir{};
  };
  // The step that an attack, a hit or a dash makes.
  struct sMovingPositionEvent {
    eStartMovingPositionState state{};
    Vec3 dir;
    float remainTime = 0;          // seconds that the whole step takes
    float dist = 0;                // below 0: backward
    bool ignoreCollision = false;  // it passes through units

    // Assigning a fresh value brings back all the defaults at once, so a field added later is
    // reset as well.
    void Init() { *this = {}; }
  };
  // Hits by attackers of one grade or kind only do damage.
  struct sConditionalSuperArmor {
    ESuperArmorConditionType conditionType{};
    int compareValue = 0;  // the grade or kind
    eSuperArmor superArmor{};

    // The braces fill the fields in the order of their declaration, so the two orders have to stay
    // alike.
    void Set(ESuperArmorConditionType condition, int value, eSuperArmor level) { *this = {condition, value, level}; }
  };
  using AniEventRef = std::shared_ptr<sEvent>;
  using UnitList = std::vector<Ref<Unit>>;
  using ColliderList = std::vector<Ref<UnitCollider>>;
  using Callback = std::function<void()>;

  // Spread evenly over a full turn, 64 directions lie 360 / 64 = 5.625 degrees apart.
  static constexpr int DIRECTION_COUNT = 64;  // into which the stick is divided
  static constexpr float FLOATING_JUMP_POWER_RATIO = 1.17f;

  Unit();
  ~Unit() override;

  // ---- Set by the template
  bool withoutAniEvent = false;  // it has no animations
  bool lookTargetOnHit = true;   // it turns to whoever hits it
  bool ignoreHit = false;        // attacks pass through it
  bool alwaysKinematic = false;
  bool IgnoreCheckRaycastCol = false;        // it may pass through walls at speed
  float stunDuration = 5, DownDuration = 3;  // seconds after a shield broke, and of lying on the ground
  Vec3 addIconPos, addIconLyingPos;          // of its buff icon
  bool noBack = false;                       // nobody teleports behind it
  Colour rimColorOnHit{1, 1, 1, 1};
  float rimMinOnHit = 1, rimMaxOnHit = 0.94f;
  float shakeDuration = 0.1f, shakeSpeed = 0.3f;  // when hit
  int CloneCount = 0;
  Colour CloneColor{1, 1, 1, 1}, CloneHColor{1, 1, 1, 1}, CloneSColor{0, 0, 0, 1}, CloneRimColor{1, 1, 1, 0.6f};
  float CloneRimMin = 0.636f;
  Colour CloneOutlineColor{1, 1, 1, 1};
  float CloneOutlineWidth = 0.5f;

  // ---- Read and written by all
  int showCloneIndex = 0;
  // IsShow alone doesn't make a unit active: IsActivate also asks whether its object is live.
  // EventMgr passes over hit targets that fail either test, even those that have just died.
  bool IsShow = false, IsShowMesh = true;
  eActionCommand IgnoreAction{};  // it refuses this one
  float Height = 0;
  Ref<UnitCollider> MainCollider;
  ColliderList ListCollider;  // the others
  // CmptJump reads the first two. On the ground it ends the flight and takes back the original
  // jump power; while isFalling is set, it doesn't ask again for the change to a falling body. If
  // isGrounded stayed true, a jump would never leave the ground.
  bool isGrounded = false, isFalling = false, isFloating = false, isDying = false;
  bool isVisible = false;  // to the battle's camera
  Vec3 posOnGround;        // where it stood last
  std::string tableName, IconName;
  bool decideCritical = false;  // its next hit is critical
  eAxisType LockAxis = eAxisType::None;
  float IncreaseSkillAtkValue = 0;  // as a share
  float sprintStartTimeRate = 1;
  bool onlyLastAttack = false, lastAttackKnockBack = false, skipAttack = false;
  float lastAttackPower = 0;  // the damage of its last hit
  Ref<Projectile> LastProjectile;
  std::vector<EAttackAttr> ListImmuneAtkAttr;
  std::vector<eEventType> ListImmuneDebuffType;
  bool curSuccessAttack = false, reserveStun = false;
  // This is a count and not a flag, so that effects may overlap: with two at work, the end of the
  // first leaves 1 and CmptMovement still makes no way. Each effect that adds one has to take it
  // off again, or the unit stays where it is.
  int holdPositionRef = 0;  // how many effects hold it in place
  // The template's IgnoreCheckRaycastCol, this flag and the protected m_checkRayCastCol are three
  // separate values; a change to one leaves the other two as they are.
  bool checkRayCollision = true;
  // It starts at the shared constant but belongs to this unit, so it can be changed for one unit
  // without touching the others.
  float floatingJumpPowerRatio = FLOATING_JUMP_POWER_RATIO;
  Ref<Unit> beforeChangeUnit;  // whom it replaced
  bool TemporaryInvincible = false;
  sConditionalSuperArmor ConditionalSuperArmor;
  eSuperArmor CurrentSuperArmor{}, BeforeSuperArmor{};
  // They are stored on the target and not for each attacker, so a value holds only for the sort it
  // was written for. The next attacker that sorts the same unit replaces it.
  float compareScore = 0, compareAngle = 0;  // by which targets are sorted
  Callback OnAttackOnce, OnAttackAlways;

  // ---- Read by all
  int tableId() const { return m_tableId; }
  const std::string& folder() const { return m_folder; }
  eCharacterType charType() const { return m_charType; }
  eMonType monType() const { return m_monType; }
  eGrade grade() const { return m_grade; }
  float maxHp() const { return m_maxHp; }
  // EventMgr counts an active unit as dead from 0 hit points down and doesn't look at isDying, so
  // this value must be brought down before events about a death are sent.
  float curHp() const { return m_curHp; }
  float curSp() const { return m_curSp; }
  float maxShield() const { return m_maxShield; }
  float curShield() const { return m_curShield; }
  float speed() const { return m_curSpeed; }
  float originalSpeed() const { return m_originalSpeed; }
  float backwardSpeed() const { return m_backwardSpeed; }
  float attackPower() const { return m_attackPower; }
  float defenceRate() const { return m_defenceRate; }
  float criticalRate() const { return m_criticalRate; }
  float fixCriticalRate() const { return m_fixCriticalRate; }
  float scale() const { return m_scale; }
  // It can be dereferenced without a test because the constructor makes the table. The buff
  // statistics aren't made there, which is why the next accessor hands out a pointer that may be
  // null.
  Unit2ndStatsTable& unit2ndStats() const { return *m_2ndStats; }
  UnitBuffStats* unitBuffStats() const { return m_buffStats.get(); }  // none before it is set up

  // Callers get the holder by const reference: they can test whether the part is there and call
  // into it, but they can't put another in its place.
  const Part<AniEvent>& aniEvent() const { return m_aniEvent; }
  const Part<CostumeUnit>& costumeUnit() const { return m_costumeUnit; }
  const Ref<ActionSystem>& actionSystem() const { return m_actionSystem; }
  const Ref<ActionSystem>& actionSystem2() const { return m_actionSystem2; }  // of a supporter's skills
  // It may be empty and has to be tested. Without a body, CmptMovement and CmptRotateByDirection
  // work on the object itself, while CmptJump goes on counting its speed but moves nothing.
  const Ref<Body>& rigidBody() const { return m_rigidBody; }
  float originalMass() const { return m_originalMass; }
  const Ref<BTBase>& AI() const { return mAI; }
  const Ref<InputController>& Input() const { return mInput; }
  const Part<CmptMovement>& cmptMovement() const { return m_cmptMovement; }
  // This part blends from the rotation it remembers. When other code turns the unit, it has to
  // call Init here with the new angles, or the next turn starts from the old ones.
  const Part<CmptRotateByDirection>& cmptRotate() const { return m_cmptRotate; }
  const Part<CmptJump>& cmptJump() const { return m_cmptJump; }
  const Part<CmptBuffDebuff>& cmptBuffDebuff() const { return m_cmptBuffDebuff; }
  const Part<AfterImageComponent>& afterImg() const { return m_afterImg; }
  const Part<UIHpBar>& hpBar() const { return mUIHpBar; }
  const Part<UI3DBuffDebuffIcon>& uiBuffDebuffIcon() const { return mUIBuffDebuffIcon; }

  Unit* parent() const { return m_parent.get(); }
  Unit* child() const { return m_child.get(); }
  bool isClone() const { return m_clone; }
  Unit* cloneOwner() const { return m_cloneOwner.get(); }
  bool isGroggy() const { return m_groggy; }
  // The reference isn't const, so an attacker's claim can be written straight into the unit that
  // it surrounds.
  std::array<sDirection, 8>& directions() { return m_directions; }
  int comboCount() const { return m_combo; }
  Unit* mainTarget() const { return m_mainTarget.get(); }
  // Whatever its name suggests, it hands out m_lastMainTarget, which is kept apart from the list
  // of units that were hit.
  Unit* lastHitTarget() const { return m_lastMainTarget.get(); }
  Unit* evadedTarget() const { return m_evadedTarget.get(); }
  // This is the live list and not a copy. Whoever calls other units while walking it should copy
  // it first, as EventMgr does, since their reactions could change it.
  const UnitList& listHitTarget() const { return m_listHitTarget; }
  const AniEventRef& onAtkAniEvt() const { return m_onAttackAniEvent; }
  eAttackDirection currentAtkDir() const { return m_atkDir; }
  Unit* attacker() const { return m_attacker.get(); }
  const AniEventRef& attackerAniEvt() const { return m_attackerAniEvent; }
  float curAniLength() const { return m_curAniLength; }
  bool isPause() const { return m_pause; }
  bool isPauseFrame() const { return m_pauseFrame; }
  bool isLockDie() const { return m_lockDie; }
  bool isNoAttack() const { return m_noAttack; }

  // Seconds of this step or frame, as its animation speed stretches them; 0 while a cut scene pauses.
  float fixedDeltaTime() const;
  // This one is for work done once in a frame. The parts that move, turn and fly the unit take
  // fixedDeltaTime, because they run by fixed steps.
  float deltaTime() const;

  // ---- Set-up and life: Unit_Setup.cpp
  void OnCreated() override;
  // It does nothing here, so a class whose statistics come from a table has to override it.
  virtual void SetData(int /*tableId*/) {}  // reads its row
  virtual void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath);
  void SetShadow();
  void ShowShadow(bool show);
  float GetHeight() const;
  void AddInputController();
  void ChangeInputController(Player* beforePlayer);
  virtual void LoadShieldEffects() {}
  virtual void LoadHUDUI();
  static eAnimation GetHitValue(const std::string& name);
  // The base answers 0, so a class with hit points has to supply its own value. It is separate
  // from maxHp(), which reads the stored m_maxHp.
  virtual float GetMaxHp() { return 0; }
  virtual float GetUltimateSkillDefaultAtkPower() { return m_attackPower; }
  virtual void OnGameStart() {}
  virtual void OnMissionStart() {}
  virtual void OnGameEnd() {}
  virtual void Activate();
  virtual void Deactivate();
  virtual void Reborn();
  void RestoreCollision();
  void SetInitialRigidBodyPos(Vec3 pos, Quat rot);
  void SetSpeedRate(float aniSpeedRate, bool withAniSpeed, bool changeEffectSpeed);
  void RestoreSpeed();
  virtual void SetDie();
  virtual void OnDie();
  void SetDieRigidbody();
  void StopStepForward();
  virtual void AddDirector(const std::string& key, Director* director);
  bool HasDirector(const std::string& key) const;
  Director* GetDirector(const std::string& key) const;
  float GetDirectorDuration(const std::string& key) const;
  // False without a cut scene of that name. Callbacks that aren't given leave those it has.
  virtual bool PlayDirector(const std::string& key, Callback callbackOnEnd2 = {}, Callback callbackOnEnd3 = {},
                            Callback callbackOnEndLoopOnce = {});
  // As with PlayDirector, the default arguments of a virtual method come from the type that the
  // caller names and not from the override that runs. An override should therefore declare the
  // same ones.
  virtual bool HoldPlayDirector(const std::string& key, Callback callbackOnEnd2 = {}, Callback callbackOnEnd3 = {},
                                Callback holdCallbackOnEnd = {});
  virtual bool DeactivateDirector(const std::string& key);

  // ---- Steps of time, walls and floors: Unit_Step.cpp
  void OnFixedStep() override;
  void OnTouchBegin(const Touch& touch) override;
  void OnTouchEnd(const Touch& touch) override;
  virtual void CheckVisible();
  virtual void CheckRaycastCollision();
  void EnableRayCastCol(bool enable);  // after a teleport with the check off
  Vec3 CheckCollisionWall(Vec3 startPos, Vec3 endPos);
  virtual bool IsCollisionWall(Vec3 startPos, Vec3 endPos);
  // Like other routines it is meant to be started with Run, in the way CmptJump starts
  // StopHolding. It can wait between steps, so the unit's state may have changed by the time it
  // goes on.
  Routine BackToGroundBody();
  Vec3 GetCenterPos() const;
  virtual Vec3 GetHeadPos(float heightRatio = 1) const;

  // ---- Body, speed, visibility and what its animations ask for: Unit_Body.cpp
  virtual void SetGroundedRigidBody();
  // CmptJump calls this at the start of each jump, before the first step of the flight, and takes
  // no notice of the answer: the flight goes on either way.
  virtual bool SetFloatingRigidBody();
  // CmptJump passes false when its speed turns downward. It already moves the body by a gravity of
  // its own, and the engine's would come on top of that.
  virtual void SetFallingRigidBody(bool useGravity);
  // Making the body kinematic also changes how the unit is moved: CmptMovement and
  // CmptRotateByDirection then place the object themselves instead of asking the body.
  void SetKinematicRigidBody(bool kinematic, bool ignoreGravity);
  void SetInitialPosition(Vec3 pos, Quat rot);
  void IgnoreCollision();
  virtual void SetSpeedRateByCalcBuff(eToExecuteType toExecuteType, bool changeEffectSpeed);
  virtual void SetSpeedRateByBuff(float rate, bool withAniSpeed, bool changeEffectSpeed);
  void SetSpeedRateBySprint(float rate);
  void SetSpeedRateByRage(float rate);
  float GetDebuffTimeReduceValue(eToExecuteType toExecuteType);
  virtual void Show();
  virtual void Hide();
  virtual bool ShowMesh(bool show);  // false if nothing changed
  virtual void ShowWeapon(bool /*show*/) {}
  virtual bool OnChangeColor(float duration, Colour startColor, Colour endColor);
  bool OnJump(float jumpPower, bool dirJump, bool fastFall);
  Routine UpdateJump(bool dirJump, bool fastFall);
  virtual float GetAirAttackJumpPower() const;
  bool OnUseCameraSetting(Vec3 distance, Vec2 lookAt, bool lookAtPlayerBack, float smoothTimeRatio, float FOV,
                          bool keepCameraSetting);
  void OnEndCameraSetting();
  bool OnCameraShake(float duration, float power, float speed);

  // ---- Super armour: Unit_Armour.cpp
  std::uint32_t SetSuperArmor(eSuperArmor newSuperArmor);  // a number for RestoreSuperArmor
  void RestoreSuperArmor(std::uint32_t changedSuperArmorId);
  // It gives back no number, so a level set in this way can't be named to RestoreSuperArmor later.
  void ForceSetSuperArmor(eSuperArmor superArmor);

  // ---- Steps of attacks, hits and dashes, and the places around a target: Unit_Steps.cpp
  virtual bool OnStepForward(float remainTime, float dist, bool ignoreTarget, float cutFrameLength);
  UnitCollider* StepCollider() const;        // its own; a clone without one has its owner's
  float StepUpTo(const Unit& target) const;  // how far it is until the step of an attack ends close before it
  bool OnStepForward(Unit* target, float remainTime, float dist);
  bool StartStepForward(Unit* target, float remainTime, float dist);
  // Here the Vec3 is a place to reach; in the next overload it is a way to go, and dist tells how
  // far. Leaving out dist still compiles but picks this one, so a direction of (0, 0, 1) would be
  // taken for a point near the origin.
  bool StartStepForward(float remainTime, Vec3 dest, Callback endCallback);
  bool StartStepForward(float remainTime, Vec3 dir, float dist, Callback endCallback);
  Routine UpdateStepForward(Callback endCallback);
  void UpdateStepForwardPosition(float v);
  void SetStepForwardRatio(float distRatio, float speedRatio);
  // It writes the direction alone. The time, the distance and the state of the step stay as they
  // are.
  void SetStepForwardDir(Vec3 dir) { m_stepForwardEvt.dir = dir; }
  // The number of the place comes out through selectedIndex. Keep it together with the target,
  // since ReturnTargetDirection needs both to give the place back.
  Vec3 GetTargetDirection(Unit* target, int* selectedIndex);  // claims a place
  Vec3 GetTargetDirection(Unit* target, int index);
  void ReturnTargetDirection(Unit* target, int index);
  void SetLockAxis(eAxisType axisType);
  void AddLockYAxis();
  bool IsBeforeGround(float dist);
  bool CheckTargetDist(eActionCommand actionCommand);
  void SetEvadedTarget(Unit* target);  // none keeps the last one
  bool HasHitTarget() const { return !m_listHitTarget.empty(); }

  // ---- Animations, pause and skill points: Unit_Animation.cpp
  // All answer the length in seconds, 0 if nothing plays.
  float PlayAnimation(eAnimation aniType, int layer);
  float PlayAnimationImmediate(eAnimation aniType, float normalizeTime);
  float PlayAni(eAnimation aniType, int layer = 0, bool backToIdle = false);
  // The second argument differs from that of PlayAni: there it is a layer, here a point in the
  // clip's time. A 1 passed here doesn't mean layer 1.
  float PlayAniImmediate(eAnimation aniType, float normalizeTime = 0, bool backToIdle = false);
  float PlayAni(eAnimation aniType, int layer, eFaceAnimation faceAniType, int faceAniLayer);
  float PlayAniImmediate(eAnimation aniType, eFaceAnimation faceAniType, int faceAniLayer);
  float PlayAniToBackAni(eAnimation aniType, int layer, bool backToAni, eAnimation backAniType);
  float PlayAniImmediateToBackAni(eAnimation aniType, float normalizeTime, bool backToAni, eAnimation backAniType);
  float PlayAniToBackAniWithAlpha(eAnimation aniType, int layer, float alpha, bool backToAni, eAnimation backAniType);
  float PlayAniImmediateToBackAniWithAlpha(eAnimation aniType, float normalizeTime, float alpha, bool backToAni,
                                           eAnimation backAniType);
  void SkipCurrentAni();
  void PlayFaceAni(eFaceAnimation faceAni, int layer = 0);
  virtual void Pause();
  virtual void Resume();
  virtual void Shake();
  virtual void UseSp(float sp, bool decrease = true);
  void StopPauseFrame();
  void UpdateTargetHp(Unit* target);

  // ---- Clones: Unit_Clones.cpp. Those that take an index do nothing for one that isn't in the list.
  bool IsActivate() const { return IsShow && object().Live(); }
  void CreateClone(int count);
  void CreateClone(int count, const std::shared_ptr<CharData>& charData,
                   const std::shared_ptr<WeaponData>& mainWeaponData, const std::shared_ptr<WeaponData>& subWeaponData);
  void CreateMonsterClone(int count);
  void InitClone(Unit* owner, const std::string& folder);
  // It sets the mark and nothing else, so isClone() can be true while cloneOwner() is still null.
  void SetClone() { m_clone = true; }
  void ShowClone(int index, Vec3 pos, Quat rot);
  void HideClone(int index);
  void HideAllClone();
  Unit* GetClone(int index) const;
  Unit* GetDeactivateClone(int startIndex) const;
  // A -1 may be passed straight on to ShowClone, which does nothing for it, but it must not be
  // used to index a list.
  int GetDeactivateCloneIndex(int startIndex) const;  // -1: all are active
  // With two clones active the answer is 3.
  int GetActivateCloneCount() const;                  // with itself
  void SetCloneAttackPowerRate(int index, float rate);
  void SetCloneShader(int index, Shader* shader);
  void ChangeCloneWeapon(int index, std::int64_t weaponUID);
  void ChangeCloneWeaponByWeaponIndex(int index, int weaponIndex);
  void AddAIToClone(int index, const std::string& aiFileName);
  void AddAIController(const std::string& aiFileName);
  void CheckCloneAI();
  float PlayCloneAni(int index, eAnimation ani, bool immediate);
  float PlayAllCloneAni(eAnimation ani);

  // ---- Dissolving, aiming and the shadow: Unit_Looks.cpp
  void StartDissolve(float duration, bool backward, Colour color);
  void InitIK();
  void EnableIK(bool enable);
  sIKObject* GetIKObject(eBipedIK bipedIK) const;
  const std::vector<std::shared_ptr<sIKObject>>& listIKObject() const { return m_listIKObject; }
  void SetShadowPosByLight();
  void SetShadowPosByLightInPrivateRoom();
  void SetShadowCommandBufferDirty();

  // ---- Pick-ups, behaviour trees and the end: Unit_Drops.cpp
  void LoadDropItem();
  virtual void DropItem();
  virtual void DropItemBySkill(int dropItemId, int dropCnt);
  virtual bool StartBT();
  virtual bool StopBT();
  virtual void ResetBT();
  virtual bool IsAttackImpossible() const { return false; }
  bool NeedEscape() const;  // a wall stands right behind it
  void LockDie(bool lockDie) { m_lockDie = lockDie; }
  virtual void OnEndGame() {}

  // ---- Targets: Unit_Targets.cpp
  virtual void SetMainTarget(Unit* target);
  // The list is copied, so what the caller does with its own afterwards has no effect on this
  // unit.
  void SetListTarget(const UnitList& hitTarget) { m_listHitTarget = hitTarget; }
  virtual void LookAtTarget(Vec3 targetPos);
  void LookAtTargetByCmptRotate(Vec3 targetPos, float lerpSpeed);
  UnitCollider* GetNearestColliderFromPos(Vec3 comparePos) const;
  Vec3 GetTargetCapsuleEdgePos(const Unit* target) const;
  float GetDistance(const Unit* target) const;
  // This and the next method reorder the caller's own list; whoever needs the old order has to
  // copy it first.
  void SortTargetColliderListByNearDistance(ColliderList& listCollider);
  void SortTargetListByNearDistance(UnitList& listTarget);
  bool IsTargetInAttackRange(const UnitCollider* hitCollider, eAttackDirection atkDir, float angle,
                             float atkRange) const;
  // What it may attack; empty or none if there is nothing.
  virtual ColliderList GetTargetColliderList(bool onlyMainCollider = false);
  // EventMgr uses it for the subject ActiveEnemiesInRange, with the sender's position as the
  // centre, and sends to the owners of the colliders found. An override thus also changes who gets
  // such events.
  virtual ColliderList GetTargetColliderListByAround(Vec3 pos, float radius, bool onlyMainCollider = false);
  virtual UnitCollider* GetMainTargetCollider(bool onlyEnemy, float checkDist = 0, bool skipHasShieldTarget = false,
                                              bool onlyAir = false);
  virtual UnitCollider* GetRandomTargetCollider(bool onlyEnemy = false);
  virtual UnitCollider* GetRandomTargetColliderByAround(float radius);
  // EventMgr asks for this list with onlyEnemy set when an event goes to ActiveEnemies. The order
  // matters there: with a limit of 3 and no main target, only the first three get the event.
  virtual UnitList GetEnemyList(bool onlyEnemy = false);
  virtual ColliderList GetEnemyColliderList();

  // ---- Battle events: Unit_Events.cpp
  virtual bool OnEvent(const std::shared_ptr<BaseEvent>& event);  // true: nothing is left to do
  // The event is taken by value, so the routine shares in it and keeps it alive through the delay
  // even if the sender lets go of its own pointer.
  Routine DealyedSendAttackEvent(float delay, std::shared_ptr<AttackEvent> attackEvt);
  bool HasBuff() const;
  bool HasDebuff() const;
  bool HasBuffIcon(eBuffIconType buffIconType) const;

  // ---- Hits: Unit_Hit.cpp
  float CalcDamage(Unit& by, eToExecuteType toExecuteType, float damage, bool& isCritical, bool isRangeAttack,
                   bool skipCritical, Projectile* projectile, bool isUltimateSkill);
  // The outcome comes back through isCritical and hitState, so the caller has to supply variables
  // for both. The animation event is a shared pointer taken by value and thus lives at least as
  // long as the call.
  virtual bool OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
                     eHitState& hitState, Projectile* projectile, bool isUltimateSkill);  // true: it broke the shield
  void StartPauseFrame(bool isCritical, float pauseFrame, bool isAttacker);
  void PlayHitEffect();
  eAnimation GetHitAni(eHitDirection hitDir) const;
  bool HasHitAni() const;
  virtual void Dragged(Unit* attacker);
  virtual void EndDragged() {}
  // This and the next two refuse nothing: a unit can be lifted, thrown down and knocked back
  // unless its class overrides them.
  virtual bool IsImmuneFloat() const { return false; }
  virtual bool IsImmuneDown() const { return false; }
  virtual bool IsImmuneKnockback() const { return false; }
  virtual eKnockBackType GetKnockBackType() const { return eKnockBackType::Normal; }

  // ---- Hit points and the shield: Unit_Health.cpp
  virtual void AddHp(eToExecuteType toExecuteType, float add);
  virtual void AddHpPercentage(eToExecuteType toExecuteType, float addPercentage);
  virtual void AddHpPerCost(eToExecuteType toExecuteType, float addPercentage);
  virtual void SubHp(float damage, bool isCritical);
  virtual bool SubShield(float sub);  // false if there was none
  virtual void BreakShield();
  void ChargeShield();
  void ChargeShieldImmediate();
  void PlayShieldEffect(Particles* ps);
  void HideAllDamageFont();
  virtual void UpdateShieldGauge() {}
  virtual void StunAfterShieldBreak() {}
  virtual void EndDotShieldDmg() {}

  // ---- Attacks: Unit_Attack.cpp
  virtual bool OnAttack(AniEventRef event, float atkRatio, bool notAniEventAtk);
  virtual bool OnAttackOnEndAction(AniEventRef event);
  float GetAttackPower(const sEvent& event) const;
  virtual void OnSuccessAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                               bool isCritical, Projectile* projectile);
  virtual void OnOnlyDamageAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                                  bool isCritical, Projectile* projectile);
  // It is empty here, so a class without an override runs no battle options at any of these
  // moments.
  virtual void ExecuteBattleOption(eBOTimingType /*timingType*/, int /*actionTableId*/, bool /*isProjectile*/,
                                   bool /*skipWeaponBO*/, Projectile* /*projectile*/) {}
  virtual void EndBattleOption(int battleOptionSetId);
  virtual bool OnFire(AniEventRef event);
  virtual void OnProjectileHit(Projectile* projectile, UnitCollider* targetCollider, bool notAniEventAtk);
  virtual ActionBase* CommandAction(eActionCommand actionCommand, ActionParam param);
  virtual void OnEndAction() {}
  virtual void ClearCombo() {}
  void SetAtkPowerUpRate(const BuffEvent& event);
  void ClearAtkPowerUpRate();

 protected:
  void LoadAniEvent();
  void BindAniEvent(bool withCamera);  // what its animations ask for, this unit does
  void SetBody(float mass, bool gravityOn, int constraints);
  void LockAxisOfCamera();
  void TakeStats(const GameClientTable::Monster::Param& row);
  void DropGroup(int group, int times, bool byChance);
  float BuffStat(eToExecuteType toExecuteType, int buffStatType);  // what its buffs add to 0
  void EndIgnoringCollision();
  float HurriedTime(float remainTime) const;
  void RestartStepForward(Callback endCallback);
  Vec3 Faced(Vec3 targetPos) const;
  bool HasBT() const;
  void MakeClones(int count, const std::shared_ptr<CharData>& charData, const std::function<void(CostumeUnit&)>& dress);
  void AddClone(Unit& clone);
  void AddBodyOfClone(const Unit& owner);
  Routine BackToIdle(float delay);
  Routine BackToAni(float delay, eAnimation backAniType);
  Routine BackToAniWithAlpha(float delay, eAnimation backAniType, float alpha);
  Routine UpdateShake();
  Routine PauseFrame();
  Routine RestoreShield();

  // What a hit and a battle event are made of
  float TakeDamage(Unit& by, eToExecuteType toExecuteType, const sEvent& event, float damage, bool& isCritical,
                   Projectile* projectile, bool isUltimateSkill);
  void RunOptionsOnHit();
  bool IsArmouredAgainst(const Unit& by) const;
  void FlashOnHit();
  bool OnActionEvent(const std::shared_ptr<BaseEvent>& event);
  bool OnBuffEvent(const std::shared_ptr<BuffEvent>& event);
  bool AddImmunity(const BaseEvent& event);
  void TakeDirectHit(const std::shared_ptr<BaseEvent>& event);
  void Reflect(const BaseEvent& event);
  void FireProjectiles(const ProjectileEvent& event);
  void SetAddAction(const sBattleOptionData& data);
  void SetDissolve(float power);  // 1: nothing is left
  Routine UpdateDissolveForward(float duration);
  Routine UpdateDissolveBackward(float duration);

  // An owner lists its clones in m_listClone, and a clone points back through m_cloneOwner. Code
  // that adds or removes a clone has to keep both ends in agreement.
  Ref<Unit> m_cloneOwner;
  bool m_clone = false;
  UnitList m_listClone;
  Part<AniEvent> m_aniEvent;
  int m_tableId = 0;
  std::string m_folder;
  eCharacterType m_charType{};
  float m_maxHp = 0, m_curHp = 0, m_curSp = 0, m_curShield = 0, m_maxShield = 0;
  float m_originalSpeed = 0, m_backwardSpeed = 0, m_curSpeed = 0;
  // The three are kept apart so that a buff, a sprint or a rage can change or end without
  // disturbing the others; 0 adds nothing.
  float m_speedRateByBuff = 0, m_speedRateBySprint = 0, m_speedRateByRage = 0;  // added shares
  float m_attackPower = 0;
  // A value of 2,500 stands for 25 per cent.
  float m_defenceRate = 0, m_criticalRate = 0;  // of 10,000
  float m_fixCriticalRate = 1, mAddMaxHpRate = 0, m_scale = 1;
  eMonType m_monType{};
  eGrade m_grade{};
  std::shared_ptr<Unit2ndStatsTable> m_2ndStats;
  std::shared_ptr<UnitBuffStats> m_buffStats;
  Ref<ActionSystem> m_actionSystem, m_actionSystem2;
  Part<CmptMovement> m_cmptMovement;
  Part<CmptRotateByDirection> m_cmptRotate;
  Part<CmptJump> m_cmptJump;
  Part<CmptBuffDebuff> m_cmptBuffDebuff;
  Ref<InputController> mInput;
  Ref<BTBase> mAI;
  Ref<Body> m_rigidBody;
  int mDefaultRigidbodyConstraints = 112;
  float m_originalMass = 1, m_massOnFloating = 1;
  // These are the places around this unit, which others claim when they attack it, and not the
  // place that it holds around its own target.
  std::array<sDirection, 8> m_directions;
  Part<AfterImageComponent> m_afterImg;
  Part<CostumeUnit> m_costumeUnit;
  Ref<Unit> m_parent, m_child;  // the child is switched on and sped up with its parent
  bool m_groggy = false;        // after its shield broke, rather than stunned
  Vec3 m_prevPos;
  sMovingPositionEvent m_stepForwardEvt;
  // At 1 both leave a step as it is. SetStepForwardRatio takes the two together.
  float m_stepForwardDistRatio = 1, m_stepForwardSpeedRatio = 1;
  std::map<std::string, Ref<Director>> m_dicDirector;
  // Both records are made in the constructor, so they are there before Init runs.
  std::shared_ptr<AttackEvent> m_atkEvent;
  std::shared_ptr<BuffEvent> m_buffEvent;
  int m_combo = 0;
  bool m_checkRayCastCol = true;
  // All three are empty at first, so the accessors answer null until a target is set. Readers have
  // to test for it, as EventMgr does with the main target.
  Ref<Unit> m_mainTarget, m_lastMainTarget, m_evadedTarget;
  UnitList m_listHitTarget;
  std::vector<eAnimation> m_listAniHit;
  Ref<Particles> m_psHit;
  AniEventRef m_onAttackAniEvent;
  eAttackDirection m_atkDir{};
  Ref<Unit> m_attacker;
  AniEventRef m_attackerAniEvent;
  float m_curAniLength = 0;
  bool m_pauseFrame = false;
  // A value of 3 makes 3 / 30 = 0.1 seconds.
  float m_pauseFrameRate = 0;  // frames of 1/30 second
  bool m_lockDie = false, m_pause = false;
  // There is one handle for each, so the unit can keep track of one step and one return of its
  // shield at a time.
  RoutineHandle m_crStepForward, m_crRestoreShield;
  Ref<Particles> m_psShieldOnHit, m_psShieldBreak;
  std::vector<Ref<UIDamageText>> mListUIDamageText;
  std::vector<Ref<UIRecoveryText>> mListUIRecoveryText;
  Part<UIHpBar> mUIHpBar;
  Part<UI3DBuffDebuffIcon> mUIBuffDebuffIcon;
  Part<UIBoss> mUIBoss;
  // The leading colons are needed: inside this class the plain name DropItem means the method and
  // not the type.
  std::vector<Ref<::DropItem>> m_listDropItem;
  // It is true from the start, so isNoAttack() answers true until something clears it.
  bool m_noAttack = true;
  std::uint32_t mCreatedSuperArmorId = 0;
  Ref<Material> mMtrlDissolve;
  bool m_capsuleOffByDeath = false;
  float m_sqrMinExtent = 0;  // a longer way in one step may have led through a wall
  Ref<LimbSolver> m_bipedIK;
  std::vector<std::shared_ptr<sIKObject>> m_listIKObject;
  Ref<ShadowTexture> mShadowTexRenderer;
  Ref<ShadowProjector> mShadowProjector;
  Ref<ShadowDrawTarget> mDrawTargetObject;
};
// The names match the section that the template sets, one for one. A field added or renamed there
// should be added or renamed here as well.
DESCRIBE(Unit, withoutAniEvent, lookTargetOnHit, ignoreHit, alwaysKinematic, IgnoreCheckRaycastCol, stunDuration,
         DownDuration, addIconPos, addIconLyingPos, noBack, rimColorOnHit, rimMinOnHit, rimMaxOnHit, shakeDuration,
         shakeSpeed, CloneCount, CloneColor, CloneHColor, CloneSColor, CloneRimColor, CloneRimMin, CloneOutlineColor,
         CloneOutlineWidth)
