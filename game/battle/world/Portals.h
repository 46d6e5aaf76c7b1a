/*
 * Declares the two ends of a passage between areas. The entry catches the player and moves her,
 * and the exit takes over once the entry's PortalEntryEnd is true. The level fills in the public
 * settings; Init then links the two ends, and until that is done contacts have no effect.
 */
#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/world/CameraSettings.h"

class BattleArea;
class BoxShape;
class Director;
class Player;
class PortalExit;
class WorldStage;

// Carries the heroine from a finished area to the next one.
class PortalEntry : public Component, public CameraOfPlace {
  CLASS(PortalEntry, Component)
 public:
  NESTED_ENUM(EType, std::int32_t, NONE, SCENARIO, ACROSS, JUMP)
  NESTED_ENUM(EScenarioType, std::int32_t, SCENARIO, DIRECTOR)
  NESTED_ENUM(EAcrossType, std::int32_t, DIRECTOR, ANIMATION)

  // Set by the level
  EType PortalType{};
  // Read only when PortalType is SCENARIO; ScenarioType decides whether the id or the path counts.
  EScenarioType ScenarioType{};
  int ScenarioId = 0;
  std::string ScenarioDirectorPath;
  EAcrossType AcrossType = EAcrossType::ANIMATION;
  // Where the crossing animation starts; if null, at the entry's own object.
  Ref<SceneObject> AcrossStartPos;
  eAnimation AcrossAni{};
  std::string AcrossDirectorPath;
  // How many objects from the front of each list are switched: 2 with five objects leaves the last
  // three alone.
  int ActivePrefabSize = 0, DeactivePrefabSize = 0;
  std::vector<Ref<SceneObject>> ActivePrefabs, DeactivePrefabs;
  float JumpWeight = 3, JumpTime = 1;  // the jump's height, and its seconds

  bool PortalEntryEnd = false;  // she has arrived

  void Init(BattleArea* area, PortalExit* exit);
  void OnFixedStep() override;
  void OnTriggerBegin(const Touch& touch) override;

 private:
  void PlayerOnTrigger(Player* player);
  void SetCamera();
  void Carry();
  void Depart(float turnSeconds);
  void Arrive();
  void TeleportToExitPos();
  void EndAcrossDirector();
  // A method of its own, so that Later can call it after the scene's end.
  void DelayedPortalEntryEnd() { PortalEntryEnd = true; }
  Routine AcrossByAni();
  Routine PlayJumpAction();

  Ref<WorldStage> mWorldStage;
  Ref<Player> mPlayer;
  Ref<BattleArea> mBattleArea;
  Ref<PortalExit> mExit;
  Ref<BoxShape> mBoxCol;
  bool mbPlayerOnTrigger = false;  // it works once
  // Made by Init for a crossing by scene; null means that she is teleported instead.
  Ref<Director> mDirector;
};
DESCRIBE(PortalEntry, PortalType, ScenarioType, ScenarioId, ScenarioDirectorPath, AcrossType, AcrossStartPos, AcrossAni,
         AcrossDirectorPath, ActivePrefabSize, DeactivePrefabSize, ActivePrefabs, DeactivePrefabs, UseCameraSetting,
         CameraMode, CameraDefaultSetting, CameraSideSetting, CameraFixedSetting, CameraFollowPlayerSetting, JumpWeight,
         JumpTime)

// Where she arrives.
class PortalExit : public Component, public CameraOfPlace {
  CLASS(PortalExit, Component)
 public:
  // Set by the level
  bool UseScenario = false;
  // This and the two fields below count only with UseScenario.
  PortalEntry::EScenarioType ScenarioType{};
  int ScenarioId = 0;
  std::string ScenarioDirectorPath;

  void Init(BattleArea* area);
  void OnTriggerBegin(const Touch& touch) override;
  // Does nothing to the player or the area unless she has touched this exit.
  void StartExitCoroutine();

 private:
  Routine PlayerOnTrigger();
  Routine ExitPortal();
  void SetCamera();

  Ref<WorldStage> mWorldStage;
  Ref<BattleArea> mBattleArea;
  Ref<PortalEntry> mEntry;
  // Set at the first contact and kept, which makes the exit work once.
  Ref<Player> mPlayer;
};
DESCRIBE(PortalExit, UseScenario, ScenarioType, ScenarioId, ScenarioDirectorPath, UseCameraSetting, CameraMode,
         CameraDefaultSetting, CameraSideSetting, CameraFixedSetting)
