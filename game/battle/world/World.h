#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"
#include "game/data/GameTable.h"
#include "game/data/SharedEnums.h"

class BaseEnemyMgr;
class Director;
class Enemy;
class FComponent;
class InGameCamera;
class Player;
class ProjectileMgr;
class SoundClip;
class TestScene;
class UIArenaPlayPanel;
class UIGamePlayPanel;
class Unit;
class UnitCollider;
enum class eClearMode : std::int32_t;
enum class eCompareType : std::int32_t;
enum class eEventType : std::int32_t;
enum class eHitState : std::int32_t;
struct AttackEvent;
struct BaseEvent;

// The battle of a scene: its rules and clocks, who fights, and its end. Every hit and every death comes to OnEvent.
// Init sets it up; what a kind of battle adds, its derived class does.
class World : public MonoSingleton<World> {
  CLASS(World, MonoSingleton<World>)
 public:
  using eClearMode = ::eClearMode;
  NESTED_ENUM(eStageInfoType, std::int32_t, NoStageData, New, Clear)
  NESTED_ENUM(EMissionClearStatus, std::int32_t, FAIL, CLEAR, CLEARED)  // CLEARED: by an earlier run

  World();
  ~World() override;
  static World* Current();  // none outside a battle; never makes one

  // ---- Set by the scene
  std::vector<Ref<SceneObject>> TutorialBarricades;
  bool EnableDamage = true;
  Vec3 LightRotate;  // degrees: the light that shadows follow in the figure room
  bool InvinciblePlayer = false;
  // Who fights when the scene is started without the lobby, as developers do.
  int TestSelectStageTableId = 0, TestPlayerUID = 100000;
  std::vector<int> TestSelectSkill, Player2Skill, Player3Skill;
  int TestEquipCardTableId = 0, TestEquipCardLevel = 1, TestEquipCardWake = 0;
  int TestEquipWeapon1TableId = 1, TestEquipWeapon1Wake = 0, TestEquipWeapon2TableId = 0, TestEquipWeapon2Wake = 0;
  int TestEquipCostumeTableId = 0;

  // ---- Read and written by all
  Vec3 BossSpawnPosition;  // where the boss appeared; the victory is celebrated there
  Quat BossSpawnRotation;
  bool SkipControllerPauseInWorldPause = false;        // the next resume leaves input, HUD and enemies alone
  const GameTable::Stage::Param* StageData = nullptr;  // none in the arena, the training room and the tower
  eSTAGETYPE StageType = eSTAGETYPE::STAGE_NONE;
  eClearMode ClearMode{};
  eStageInfoType StageInfoType{};
  int ClearConditionValue = 0;  // kills needed, or seconds
  EMissionClearStatus Mission01{}, Mission02{}, Mission03{};
  int DieMonsterCount = 0;
  bool IsTimeLimit = false;
  std::shared_ptr<::ProjectileMgr> ProjectileMgr;
  Part<BaseEnemyMgr> EnemyMgr;
  Ref<::TestScene> TestScene;  // that of the developers, in the scene; or none
  Part<UIGamePlayPanel> UIPlay;
  Part<UIArenaPlayPanel> UIPVP;
  Part<::InGameCamera> InGameCamera;
  Ref<::Player> Player;
  std::vector<Ref<::Player>> ListPlayer;  // of a stage with several heroines
  Ref<Enemy> Boss;                        // whose gauge is shown
  float GameSpeed = 1;                    // the time scale whenever nothing slows the game
  bool IsPause = false, IsEndGame = false, ProcessingEnd = false, IsBossDead = false;
  std::vector<std::string> ListAniString;  // the names of all eAnimation members
  float ProgressTime = 0;                  // seconds played
  float GameTime = 0;                      // seconds shown: those left if time is limited

  void OnCreated() override { Instance(); }

  // ---- Set-up: World.cpp
  virtual void Init(int tableId, eSTAGETYPE stageType);
  void PostInit();
  void GetComponents();
  void GetAnimationStrings();
  void SetDieMonsterCount(int count) { DieMonsterCount = count; }
  bool IsAllPlayersDead() const;
  SoundClip* LoadAudioClip(const std::string& path);
  virtual void EndIntro();
  void ChangeToFinishBGM(bool win);
  void EnableMainCamera();
  virtual void ToLobby();

  // ---- Cut scenes of the stage: World.cpp
  void AddDirector(const std::string& key, Director* director);
  bool HasDirector(const std::string& key) const { return GetDirector(key); }
  Director* GetDirector(const std::string& key) const;
  float GetDirectorDuration(const std::string& key) const;
  bool PlayDirector(const std::string& key, std::function<void()> callbackOnEnd = {});
  void OnBtnSkipInDirector();

  // ---- Pause, time and hints: World_Time.cpp
  virtual void Pause(bool pause, bool withTimeScale = true, Unit* exceptUnit = nullptr, bool withoutHUDAlpha = false);
  virtual void ShowGamePlayUI(int aniIndex, Unit* exceptUnit = nullptr);
  void SetGameSpeed(float speed);
  void SetSlowTime(float timeScale, float duration);
  void RestoreTimeScale();
  void StartTimer();
  void ShowPlayUI(bool show);
  void ShowTutorialHUD(int step, float hideTime);
  void HideTutorialHUD();
  void OnCloseHelpPopup();
  void ActiveEnemyMgrOnTutorial();
  void ChangeBoss(Enemy* boss);

  // ---- Events and the end: World_Events.cpp
  void OnEvent(const std::shared_ptr<BaseEvent>& event);
  virtual void EndGame(eEventType eventType);
  bool CheckWinGame(eEventType eventType) const;
  bool EndedBy(eEventType eventType) const;
  virtual void ShowResultUI();
  virtual void SendStageFailed() {}
  virtual void OnEndResult() {}
  int CheckStageMission(int index, int missionId) const;
  static void ShowCursor(bool show);  // on devices that have one
  static bool CheckValueType(eCompareType compareType, float value, float conditionValue);

 protected:
  static FComponent* ShowUI(std::string_view name, bool animated = false);  // none if there is no such screen
  static void HideUI(std::string_view name, bool animated = false);
  void EnterLobby();
  void LeaveUnlessAnswered();  // behind the report of the end: refused or lost, it would leave nothing but a dead place

  std::shared_ptr<BaseEvent> mEvent;  // the last one that counted
  Ref<SoundClip> mBgm, mAmbienceSnd;
  std::map<std::string, Ref<Director>> mDicDirector;
  bool mbLastStorySequence = false;  // the result follows the celebration
  bool mbAnswered = false;           // the server took the report of the end
  std::string mCurrentPlayDirectorKey;
  float mBossDieDuration = 0;
  int mCheckConditionValue = 0;  // enemies that may still escape
  float mShowGamePlayUILength = 0;
  RoutineHandle mCrTimer, mCrResumeAll;

 private:
  using Colliders = std::vector<Ref<UnitCollider>>;

  Routine ResumeAll(float duration);
  Routine UpdateTimer();
  Routine LoadLobby();
  Routine WaitForAnswer();
  Routine CheckWinDirector();
  Routine WaitForGroundedAndPlayWinDirector();
  void RemoveEnemies();

  // ---- Hits: World_Hits.cpp
  void Hit(const std::shared_ptr<AttackEvent>& attack);
  void CheckMeleeAttack(const AttackEvent& attack);
  void CheckProjectileHit(const AttackEvent& attack);
  void CheckDirectHit(const AttackEvent& attack);
  void DamageOnce(const std::shared_ptr<AttackEvent>& attack);
  Routine DelayedDamageOnce(std::shared_ptr<AttackEvent> attack);
  bool HitsCount() const;
  void HitAll(const AttackEvent& attack, const Colliders& candidates,
              const std::function<eHitState(const Unit&)>& stateOf, int skillId);

  RoutineHandle mCrDamageOnce;
};
DESCRIBE(World, TutorialBarricades, EnableDamage, LightRotate, InvinciblePlayer, TestSelectStageTableId, TestPlayerUID,
         TestSelectSkill, TestEquipCardTableId, TestEquipCardLevel, TestEquipCardWake, TestEquipWeapon1TableId,
         TestEquipWeapon1Wake, TestEquipWeapon2TableId, TestEquipWeapon2Wake, TestEquipCostumeTableId)
