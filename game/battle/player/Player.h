#pragma once
#include <array>
#include <functional>
#include <memory>
#include <vector>

#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/Unit.h"
#include "game/data/GameTable.h"
#include "game/data/RecordList.h"

class ActionSelectSkillBase;
class AttachObject;
class BattleAreaManager;
class BattleAreaNavigator;
class BattleOption;
class BOCharacter;
class BOSupporter;
class BOWeapon;
class DropItem;
class Enemy;
class EnemyNavigator;
class OtherObject;
enum class eVOICESUPPORTER : std::int32_t;
enum class eWeaponSlot : std::int32_t;
struct CardData;
struct CharData;
struct GemData;
struct InputEvent;
struct TeamCharData;
struct WeaponData;

// The fighting unit of a heroine: the one that the user steers in a stage, and every fighter of both teams in the
// arena. One Player_*.cpp for each subject.
class Player : public Unit {
  CLASS(Player, Unit)
 public:
  Player();
  ~Player() override;

  NESTED_ENUM(eComboResetCondition, std::int32_t, None, ByTime, ByHit)
  static constexpr int WEAPON_SLOTS = 2;

  // Set by the template
  float checkQTETargetDistance = 3, minDistanceForCamera = 5;
  Vec3 CommunicationCameraPos, CommunicationCameraRot;  // of the camera while she talks
  float TargetCameraWeight = 0.6f;
  int UnitWeaponCloneCount = 0;      // clones of the weapon unit, for each weapon
  float PVPRenderTexCamSize = 0.9f;  // orthographic size of her portrait in the arena

  // Read and written by all
  bool ExtreamEvading = false, ContinuingDash = false, UsingUltimateSkill = false;
  bool OpponentPlayer = false;  // the arena opponent, driven by a behaviour tree
  int PVPWinCount = 0;
  bool CancelComboAttack = true;  // an interrupted combo begins anew
  bool IsFriendChar = false;
  std::shared_ptr<TeamCharData> FriendCharData;
  int CharIndexInTower = -1;
  float SupporterCoolTimeDecRate = 0, DecreaseSkillCoolTimeValue = 0, SPRegenIncRate = 0;  // as shares
  float CurSupporterCoolTime = 0;                                                          // seconds left, arena only
  bool IsAutoMove = false;
  std::vector<std::vector<Ref<Unit>>> ListUnitWeaponClone;  // by weapon slot
  bool IsMissionStart = false;
  int maxCombo = 0, hitCount = 0, goldCount = 0;
  bool LockChangeFace = false;

  const std::shared_ptr<CharData>& charData() const { return m_charData; }
  const std::shared_ptr<BOSupporter>& boSupporter() const { return m_boSupporter; }
  const std::shared_ptr<BOWeapon>& boWeapon() const { return mBOWeapons[mCurWeaponIndex]; }
  Unit* TargetEffectOwner() const { return m_parentEffTarget.get(); }

  // ---- Set-up and life: Player.cpp
  void SetData(int tableId) override;
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void SetCharData(const std::shared_ptr<CharData>& charData);
  void SetStats();
  void AddBOCharBattleOptionSet(int boSetId, int level);
  void DeleteUsedBattleOptionSet(int boSetId);
  virtual void SetAction(bool usePassiveSkillList);
  virtual void SetAction(bool usePassiveSkillList, const RecordList<CardData>& listEquipCardData);
  bool AddSelectSkillAction(const GameTable::CharacterSkillPassive::Param& param,
                            const std::vector<const GameTable::CharacterSkillPassive::Param*>& listAddParam);
  void AddDirector();
  using Unit::AddDirector;
  void InitAfterEnemyMgrInit();
  void ReInitPlayerUI(float curHp, float curSp);
  const std::vector<Ref<ActionSelectSkillBase>>& ListSelectSkill() const { return mListSelectSkill; }

  void Activate() override;
  void Deactivate() override;
  void OnGameStart() override;
  void OnMissionStart() override;
  void Pause() override;
  void Resume() override;
  void EndGame(bool win);
  void MissionFail();
  void SetDie() override;
  void OnEndGame() override;
  bool ShowMesh(bool show) override;
  void OnFixedStep() override;
  void OnAfterFrame() override;

  // Her face moves while a cut scene plays.
  bool PlayDirector(const std::string& key, Callback callbackOnEnd2 = {}, Callback callbackOnEnd3 = {},
                    Callback callbackOnEndLoopOnce = {}) override;
  bool HoldPlayDirector(const std::string& key, Callback callbackOnEnd2 = {}, Callback callbackOnEnd3 = {},
                        Callback holdCallbackEnd = {}) override;
  void EnableDefaultFace();
  void EnableBoneFace();

  virtual void OnStartSkill(ActionSelectSkillBase* /*currentSkillAction*/) {}
  virtual void OnStartUSkill() {}

  // ---- Values from gems, skills and badges, and those of the arena: Player_Stats.cpp
  using Gems = RecordList<GemData>;
  float GetMaxHp(const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                 const RecordList<CardData>& listCard, const Gems& mainGemData, const Gems& subGemData, float teamHp);
  void AddMaxHp(float addRate);
  void AddAttackPower(float addRate);
  void AddDefenceRate(float addRate);
  void AddCriticalRate(float addRate);
  void AddMaxHp(float originalMaxHp, float addRate);
  void AddAttackPower(float originalAttackPower, float addRate);
  void AddDefenceRate(float originalDefenceRate, float addRate);
  void AddCriticalRate(float originalCriticalRate, float addRate);
  void SetSkillStats();
  void SetDataForPVP(const std::shared_ptr<CharData>& charData);
  void SetStatsForPVPPlayer(int orderIndex);
  void Set2ndStatsForPVPPlayer();
  void SetStatsForPVPOpponent(const RecordList<CardData>& listCard, const std::shared_ptr<WeaponData>& mainWeaponData,
                              const std::shared_ptr<WeaponData>& subWeaponData, const Gems& mainGemData,
                              const Gems& subGemData, int orderIndex, float teamHp, float teamAtk);
  void Set2ndStatsForPVPOpponent(const Gems& listGem);
  void SetOpponentPlayer(const std::string& aiFileName);
  virtual void OnAfterCreateInPVP() {}
  virtual void OnAfterPVPBattle();
  int PVPOrderIndex() const { return mPVPOrderIndex; }

  // ---- Weapons and shield effects: Player_Weapons.cpp
  void ChangeWeapon(bool init);
  virtual void OnAfterChangeWeapon() {}
  bool HasWeaponActiveSkill() const;
  bool IsActiveWeaponSkill() const;
  virtual void OnEventWeaponSkill();
  void UseWeaponActiveSkill();
  bool HasSubWeapon() const;
  const std::shared_ptr<BOWeapon>& GetBOWeaponBySlot(eWeaponSlot wpnSlot) const;
  void ShowWeapon(bool show) override;
  void SetSpeedRateByBuff(float rate, bool withAniSpeed, bool changeEffectSpeed) override;
  Unit* GetCurrentUnitWeaponOrNull() const;
  Unit* GetCurrentUnitWeaponCloneOrNull(int index) const;  // 0 is the weapon unit itself
  void HideCurrentUnitWeaponClone();
  AttachObject* GetCurrentLWeaponOrNull() const;
  AttachObject* GetCurrentRWeaponOrNull() const;
  void LoadShieldEffects() override;
  void UpdateShieldGauge() override;

  // ---- HP, SP, the supporter's skill and the ways back from death: Player_Resources.cpp
  float GetMaxHp() override;
  void SetHp(float hp) { m_curHp = hp; }
  void AddHp(eToExecuteType toExecuteType, float add) override;
  void AddHpPercentage(eToExecuteType toExecuteType, float addPercentage) override;
  void AddHpPerCost(eToExecuteType toExecuteType, float addPercentage) override;
  void SubHp(float damage, bool isCritical) override;
  void AddSp(float add);
  float SpPerSecond() const;  // that come back by themselves
  void UseSp(float sp, bool decrease = true) override;
  float GetUltimateSkillDefaultAtkPower() override;
  bool UseSupporterActiveSkill();
  void StartSupporterCoolTime();
  void InitSupporterCoolTime(bool stopCoroutine);
  void InitSupporterCoolTimeDecRate();
  void Reborn() override;
  void Resurrection();

  // ---- Input, the automatic walk and the combo count: Player_Input.cpp
  virtual void OnEventInput(const std::shared_ptr<BaseEvent>& event);
  virtual void OnEventAtk();
  virtual bool Shoots() const { return false; }  // rather than strikes
  virtual void OnEventDefence();
  virtual void OnEventJump();
  virtual void OnEventChargeAtkStart();
  virtual void OnEventChargeAtkEnd();
  virtual void OnEventSpecialAtk();
  virtual void OnEventAtkPressStart() {}
  virtual void OnEventAtkTouchEnd() {}
  virtual void OnEventUltimateSkill();
  bool CheckTimingHoldAttack();
  bool IsTimingHoldOpen() const;  // her animation has come so far that a press turns it into the timed attack
  virtual void SetAutoMove(bool /*on*/) {}
  void SendInputAutoEvent();
  void UpdateCombo(const AniEventRef& atkEvt);
  void UpdateComobo(eBehaviour behaviour);
  void ClearCombo() override;
  void OnEndAction() override;

  // ---- Events and hits: Player_Events.cpp
  bool OnEvent(const std::shared_ptr<BaseEvent>& event) override;
  void ExecuteBattleOption(eBOTimingType timingType, int actionTableId, bool isProjectile, bool skipWeaponBO,
                           Projectile* projectile) override;
  bool OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
             eHitState& hitState, Projectile* projectile, bool isUltimateSkill) override;
  void OnEndHit();
  void OnSuccessAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile, bool isCritical,
                       Projectile* projectile) override;
  void OnOnlyDamageAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile, bool isCritical,
                          Projectile* projectile) override;
  virtual void AddAttack(float atkRatio, int attackCount, int criComboCount, int effID);
  void SetCameraShaking(const AniEventRef& atkEvt);
  void StartQTE();
  void EndQTE();
  void SetOnlyQTETarget(bool set) { m_onlyQTETarget = set; }
  virtual void AddQTEComponent() {}
  void Dragged(Unit* attacker) override;
  void EndDragged() override;
  void GetItem(::DropItem* item);
  void SetGoldCount(int gold) { goldCount = gold; }
  void OnTouchBegin(const Touch& touch) override;

  // ---- Targets and the arrows that point to them: Player_Targets.cpp
  ColliderList GetTargetColliderList(bool onlyMainCollider = false) override;
  ColliderList GetTargetColliderListByAround(Vec3 pos, float radius, bool onlyMainCollider = false) override;
  UnitCollider* GetMainTargetCollider(bool onlyEnemy, float checkDist = 0, bool skipHasShieldTarget = false,
                                      bool onlyAir = false) override;
  UnitCollider* GetRandomTargetCollider(bool onlyEnemy = false) override;
  UnitCollider* GetRandomTargetColliderByAround(float radius) override;
  UnitList GetEnemyList(bool onlyEnemy = false) override;
  ColliderList GetEnemyColliderList() override;
  void SetMainTarget(Unit* target) override;
  void UpdateEffTarget();
  void SetNextBattleAreaNavigator(Vec3 nextBattleAreaPos);
  void HideBattleAreaNavigator();
  void CopyNextBattleAreaNavigator(const Player& player);
  void AddEnemyNavigatorTarget();
  void SetEnemyNavigatorTarget(int index, Unit* target);
  void SetEnemyNavigatorTarget(Unit* target);
  void ClearEnemyNavigators();
  void CopyEnemyNavigators(const Player& player);
  void SetOtherObjectNavigator(OtherObject* otherObject);
  void ClearOtherObjectNavigator();
  void CopyOtherObjectNavigator(const Player& player);
  void AddGateNavigator(Unit* gate);
  void ClearGateNavigator();

 protected:
  using SkillRow = GameTable::CharacterSkillPassive::Param;

  // Set-up
  bool LoadRow(int tableId);
  void LoadSoundsAndMarker();
  void SetTargetMarker(const std::string& path);
  void FindFaces();
  void ShowFace(bool moving);
  void SetAttackStats(eWeaponSlot slot);
  void ResetSpAndShield();
  void AddSkillActions(bool usePassiveSkillList, const std::function<bool(const SkillRow&)>& holds);
  void AddSkill(int skillId, const std::function<bool(const SkillRow&)>& holds);
  void ExecuteGameStartOptions(bool skipRepeated);  // of weapon, supporter and character
  Routine WaitingForPlayerOnGround();

  // Values and weapons
  void Reset2ndStats();
  void AddGemStats(const Gems& gems);
  static Gems GemsOf(const WeaponData* weapon);
  bool RaiseStat(int subject, float rate);  // false if that subject is no value of hers
  const std::shared_ptr<WeaponData>& WeaponInHand() const;
  float WeaponSkillSp() const;  // that the skill of the weapon in hand takes; 0 without one
  void TakeBaseStatsOfWeapon();
  void EndOptionsOfWeapon(const BattleOption* options);
  void ShowWeaponSkillButton();

  // Resources
  void ShowHp(bool healed);
  void StartChargingSP();
  void StopChargingSP();
  Routine ChargingSP();  // these two on the world
  Routine UpdateSupporterCoolTime();
  void EndMaxSpOption(const BattleOption* options, eToExecuteType toExecuteType);
  void SupporterSpeaks(eVOICESUPPORTER line);
  float SupporterMaxCoolTime() const;
  void ShowSupporterCoolTime();
  void RunSupporterCoolTime();

  // What a press may do; heroines put their handlers together from these. Those that answer say whether they acted.
  bool InUltimateSkill() const;
  bool InAnySkill() const;              // or in the ultimate one
  bool PassOn(eActionCommand command);  // to the running action, if it is of that command
  template <class T>
  bool PassOnTo() {
    T* current = m_actionSystem->GetCurrentAction<T>();
    if (current) current->OnUpdating(nullptr);
    return current;
  }
  ActionBase* ActionNamed(eActionCommand command, std::string_view actionClass) const;  // none of another class
  void PassOnOrCommand(eActionCommand command);
  bool TryAirAttack();
  bool TryDashAttack();
  bool DashPressedTwice();  // within a dash that may still become something else
  bool TryTeleport();
  void AttackOnGround();  // out of a dash, on in a rush, or in the combo
  void AttackDuringCombo();
  void ShowTimingHold(int effectId);  // each fixed step

  // The automatic walk and the combo
  BattleAreaManager* BattleAreas();
  bool HasBattleArea();
  bool FindDestination();
  std::vector<Vec3> FindPath();
  Routine UpdateFindPath();
  Routine UpdateClearCombo();
  bool MayUseUltimate();  // there is somebody to strike, and enough to spend
  bool StartUltimate();   // false: she can't right now
  Routine InsistOnUltimate();

  // Hits and targets
  void PressAfterPause();
  void OnStatEvent(const BaseEvent& event);
  void RaiseMaxHp(float rate);
  bool TakeHit(Unit& by, eToExecuteType toExecuteType, const AniEventRef& event, float damage, bool& isCritical,
               eHitState& hitState, Projectile* projectile, bool isUltimateSkill);
  virtual void OnAfterHit(const AniEventRef& event, eHitState hitState, const Projectile* projectile);
  bool TryHealOnDie();
  void StartDying();
  void ReactToHit(Unit& by, const AniEventRef& event, bool isCritical, eHitState hitState);
  std::vector<std::shared_ptr<BattleOption>> OptionsOfEquipment() const;  // supporter, and weapon in her hand
  void EndOptionsThatHitsCancel();
  bool LetsGoOf(const Unit& target, float checkDist) const;
  void MarkTarget(Unit& target);
  void UnmarkTarget();
  EnemyNavigator* NewNavigator(Colour colour, float height);

  const GameTable::Character::Param* m_data = nullptr;
  std::shared_ptr<CharData> m_charData;
  std::shared_ptr<BOCharacter> mBOCharacter;
  std::shared_ptr<BOSupporter> m_boSupporter;
  std::array<std::int64_t, WEAPON_SLOTS> mWeaponIds{};
  std::array<std::shared_ptr<WeaponData>, WEAPON_SLOTS> mWeaponDatas;
  std::array<std::shared_ptr<BOWeapon>, WEAPON_SLOTS> mBOWeapons;
  int mCurWeaponIndex = 0;
  float mOriginalMaxHp = 0;  // before the buffs that raise it
  Ref<SceneObject> m_defaultFace, m_boneFace;
  std::vector<Ref<ActionSelectSkillBase>> mListSelectSkill;
  std::vector<eEventType> mPressedInPause;  // the buttons while a blow holds her still: she obeys right behind it
  bool mSteeredAtStandstill = false;        // the stick, likewise
  Ref<Enemy> m_qteTarget;
  bool m_onlyQTETarget = false;
  Ref<Particles> m_effTarget;  // the marker on the main target
  Ref<Unit> m_parentEffTarget;
  eComboResetCondition m_comboResetCondition = eComboResetCondition::ByTime;
  int m_addAttackCount = 0;  // hits since an extra attack was critical
  Ref<BattleAreaNavigator> mBattleAreaNavigator;
  std::vector<Ref<EnemyNavigator>> mListEnemyNavigator, mListGateNavigator;
  Ref<EnemyNavigator> mOtherObjectNavigator;
  Ref<Particles> mEffBarricadeBlock;
  RoutineHandle m_crChargingSP;
  float m_chargingSPTime = 0;
  int mPVPOrderIndex = 0;
  float mOwnCoolTimeDecrease = 0;  // of DecreaseSkillCoolTimeValue, what her gems and skills give in the arena
  bool mPVPAtkBuffed = false, mPVPDefBuffed = false;
  RoutineHandle mCrUpdateSupporterCoolTime;
  Vec3 mAutoMoveDest;
  RoutineHandle mCrUpdateFindPath;
  std::shared_ptr<InputEvent> mInputEvent;
  Vec3 mInputDir, mBeforeInputDir;
  bool mCheckKeepTargeting = false;
  float mCheckKeepTargetingTime = 0;
};
