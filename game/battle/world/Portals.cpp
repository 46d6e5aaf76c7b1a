/*
 * Takes the player out of one area at an entry and receives her at an exit. Contact with the entry
 * stops her input and action, and Carry then picks the way over: a story scene, an animation, a
 * jump or a plain teleport. Each way finishes by raising PortalEntryEnd, the one signal between
 * the two ends. The exit's routines wait for it, then play their own scene if they have one, give
 * her back her body and camera and switch the area off. Both Init calls must come first, since a
 * contact does nothing until the stage and the partner are known.
 */
#include "game/battle/world/Portals.h"

#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionParams.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/FSaveData.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(PortalEntry)
REGISTER_CLASS(PortalExit)

using EMode = InGameCamera::EMode;

static Player* PlayerOf(const SceneObject& object) {
  return object.tag == "Player" ? object.Own<Player>() : nullptr;
}

// Null for an empty path or when no scene could be made; the callers then go on without one.
static Director* MakeScene(const std::string& path) {
  Director* scene = path.empty() ? nullptr : GameSupport::CreateDirector(path);
  if (scene) scene->Init(nullptr);
  return scene;
}

// ---- The entry

void PortalEntry::Init(BattleArea* area, PortalExit* exit) {
  mWorldStage = dynamic_cast<WorldStage*>(World::Current());
  mBattleArea = area;
  mExit = exit;
  mbPlayerOnTrigger = false;
  mBoxCol = Own<BoxShape>();
  // Only a crossing by scene needs one made ahead. Where it stays null, Carry falls back to the
  // teleport.
  if (AcrossType != EAcrossType::DIRECTOR || AcrossDirectorPath.empty() || !mWorldStage || !mWorldStage->Player) return;
  // There is one scene for each heroine: the path "Gate" with the IconName "Eve" asks for
  // "Gate_eve".
  mDirector = MakeScene(AcrossDirectorPath + "_" + LowerCase(mWorldStage->Player->IconName));
  if (mDirector) mDirector->SetCallbackOnEnd2(Bound(this, &PortalEntry::EndAcrossDirector));
}

// Looks for a player inside the box at each step, besides the trigger event. Whichever finds her
// first sets mbPlayerOnTrigger, and that shuts out the other.
void PortalEntry::OnFixedStep() {
  if (mbPlayerOnTrigger || !mBoxCol) return;
  const Place& place = object().World();
  for (Shape* shape : Physics::InBox(place.position, mBoxCol->size * 0.5f, place.rotation, 1u << +eLayer::Player))
    if (Player* player = PlayerOf(shape->object())) return PlayerOnTrigger(player);
}

void PortalEntry::OnTriggerBegin(const Touch& touch) {
  if (Player* player = PlayerOf(touch.otherObject)) PlayerOnTrigger(player);
}

// The latch is set first, so a second contact can't start another crossing. PortalEntryEnd must be
// cleared before Carry, because a plain teleport raises it again before this method returns.
void PortalEntry::PlayerOnTrigger(Player* player) {
  if (mbPlayerOnTrigger || !mWorldStage || !mExit) return;
  mbPlayerOnTrigger = true;
  PortalEntryEnd = false;
  mPlayer = player;
  player->HideBattleAreaNavigator();
  SetCamera();
  // The level's count limits how many objects from the front are switched: 5 with three objects
  // switches three. A negative count is raised to 0 first, or it would turn into a huge unsigned
  // number and switch them all.
  auto switchAll = [](const std::vector<Ref<SceneObject>>& objects, int count, bool on) {
    for (std::size_t i = 0; i < objects.size() && i < static_cast<std::size_t>(std::max(count, 0)); ++i)
      if (objects[i]) objects[i]->SwitchOn(on);
  };
  switchAll(ActivePrefabs, ActivePrefabSize, true);
  switchAll(DeactivePrefabs, DeactivePrefabSize, false);

  // The pause and the missing ray cast collision outlast this method; PortalExit::ExitPortal takes
  // them back.
  if (player->Input()) player->Input()->Pause(true);
  player->EnableRayCastCol(false);
  if (player->actionSystem()) player->actionSystem()->CancelCurrentAction();
  player->PlayAniImmediate(eAnimation::Idle01);
  Carry();
}

void PortalEntry::SetCamera() {
  const Part<InGameCamera>& camera = mWorldStage->InGameCamera;
  if (!UseCameraSetting) return camera->SetFollowPlayerMode({0, 2, -3}, {0, 0.7f});
  SetCameraOfPlace(*camera, CameraMode == EMode::SIDE ? 0.2f : 0);
}

// A kind that lacks its data, such as a ScenarioId of 0 or a scene that couldn't be made, ends in
// the teleport, so the exit isn't left waiting. Scenario and scene get the teleport as their
// callback and move her only when they are over.
void PortalEntry::Carry() {
  const auto teleport = Bound(this, &PortalEntry::TeleportToExitPos);
  switch (PortalType) {
    case EType::NONE:
      return TeleportToExitPos();
    case EType::SCENARIO:
      if (ScenarioType == EScenarioType::SCENARIO && ScenarioId > 0)
        return mWorldStage->ShowScenario(ScenarioId, teleport);
      if (Director* scene = ScenarioType == EScenarioType::DIRECTOR ? MakeScene(ScenarioDirectorPath) : nullptr) {
        scene->SetCallbackOnEnd2(teleport);
        return scene->Play();
      }
      return TeleportToExitPos();
    case EType::ACROSS:
      if (AcrossType == EAcrossType::ANIMATION) {
        Run(AcrossByAni(), "AcrossByAni");
      } else if (mDirector) {
        // Here the scene itself moves her and no teleport follows. EndAcrossDirector, which Init
        // hung on the scene's end, takes back the root motion and the body state.
        mPlayer->SetDieRigidbody();
        mPlayer->aniEvent()->StartRootMotion();
        mDirector->Play();
      } else {
        TeleportToExitPos();
      }
      return;
    case EType::JUMP:
      Run(PlayJumpAction(), "PlayJumpAction");
  }
}

// The flag goes up last, so that the exit finds her already in place when its wait ends.
void PortalEntry::TeleportToExitPos() {
  if (!mPlayer || !mExit) return;
  if (!mPlayer->isGrounded) mPlayer->SetFallingRigidBody(true);
  const Place& exit = mExit->object().World();
  mPlayer->SetInitialPosition(exit.position, exit.rotation);
  PortalEntryEnd = true;
}

void PortalEntry::EndAcrossDirector() {
  if (!mPlayer) return;
  mPlayer->aniEvent()->EndRootMotion();
  mPlayer->SetGroundedRigidBody();
  // The exit goes on waiting for these 1.2 seconds after the scene.
  Later("DelayedPortalEntryEnd", 1.2f, &PortalEntry::DelayedPortalEntryEnd);
}

// The HUD fades and the camera looks where she goes, through walls too, until Arrive.
void PortalEntry::Depart(float turnSeconds) {
  const Part<InGameCamera>& camera = mWorldStage->InGameCamera;
  mWorldStage->UIPlay->SetWidgetsAlpha(0, true);
  camera->SkipCollisionWall = true;
  // She hasn't been moved to the start yet, so the camera aims at a point just ahead of where she
  // stands now.
  camera->TurnToTarget(mPlayer->object().World().position + mPlayer->object().Forward(), turnSeconds, true);
  mPlayer->SetDieRigidbody();
  mPlayer->aniEvent()->StartRootMotion();
}

// Takes back what Depart did to the camera, the HUD and her body, and tells the exit that she is
// there.
void PortalEntry::Arrive() {
  if (!mPlayer) return;
  mPlayer->SetGroundedRigidBody();
  mWorldStage->InGameCamera->SkipCollisionWall = false;
  mWorldStage->InGameCamera->StopTurnToTarget();
  mPlayer->PlayAniImmediate(eAnimation::Idle01);
  PortalEntryEnd = true;
  mWorldStage->UIPlay->SetWidgetsAlpha(1, true);
}

// Waits until she stands on the ground, then plays the animation from the start place while root
// motion moves her. She may vanish during any wait, so mPlayer is tested again after each one.
Routine PortalEntry::AcrossByAni() {
  while (mPlayer && !mPlayer->isGrounded) co_yield NextFrame();
  if (!mPlayer) co_return;
  Depart(1);
  const Place& start = AcrossStartPos ? AcrossStartPos->World() : object().World();
  mPlayer->object().SetPosition(start.position);
  mPlayer->object().SetRotation(start.rotation);
  co_yield EndOfFrame();

  const float length = mPlayer ? mPlayer->PlayAniImmediate(AcrossAni) : 0;
  // Counts the animation's length in fixed steps: at 0.02 seconds a step, one second takes about
  // 50. A length of 0 skips the wait.
  for (float time = 0; time < length; time += Clock::kStepTime) co_yield NextStep();
  if (mPlayer) mPlayer->aniEvent()->EndRootMotion();
  Arrive();
}

// Like AcrossByAni, but an action moves her, and the routine watches that action until it is no
// longer the current one.
Routine PortalEntry::PlayJumpAction() {
  while (mPlayer && !mPlayer->isGrounded) co_yield NextFrame();
  if (!mPlayer) co_return;
  Depart(2);
  // A copy, because the exit may be gone by the time she lands.
  const Vec3 exit = mExit->object().World().position;
  mPlayer->object().SetPosition(object().World().position);
  mPlayer->LookAtTarget(exit);
  const auto jump = std::make_shared<ActionParamAcrossJump>(this, exit, JumpTime);
  mPlayer->CommandAction(eActionCommand::Jump, jump);
  while (mPlayer && mPlayer->actionSystem()->IsCurrentAction(eActionCommand::Jump)) co_yield NextFrame();
  constexpr float kThere = 1;
  // A jump that was broken off may leave her short. At 0.8 from the exit she stays where she is;
  // at 3 she is put onto it.
  if (mPlayer && mExit && Distance(mPlayer->object().World().position, exit) > kThere) TeleportToExitPos();
  Arrive();
}

// ---- The exit

void PortalExit::Init(BattleArea* area) {
  mWorldStage = dynamic_cast<WorldStage*>(World::Current());
  mBattleArea = area;
  // The area is read without a test, so it must not be null. Without an entry this exit ignores
  // contacts.
  mEntry = area->portalEntry ? area->portalEntry->Own<PortalEntry>() : nullptr;
}

void PortalExit::OnTriggerBegin(const Touch& touch) {
  Player* player = PlayerOf(touch.otherObject);
  // mPlayer is also the latch: once it is set, later contacts do nothing.
  if (!player || mPlayer || !mEntry || !mWorldStage) return;
  mPlayer = player;
  Run(PlayerOnTrigger(), "PlayerOnTrigger");
}

// She may touch the exit while the entry is still moving her, hence the wait before anything is
// changed.
Routine PortalExit::PlayerOnTrigger() {
  while (mEntry && !mEntry->PortalEntryEnd) co_yield NextFrame();
  if (!mPlayer) co_return;
  mPlayer->SetLockAxis(eAxisType::None);
  if (CameraMode == EMode::SIDE) mPlayer->SetLockAxis(CameraSideSetting.LockAxis);

  const auto leave = Bound(this, &PortalExit::StartExitCoroutine);
  // A scene with missing data counts as none: a ScenarioId of 0 makes both flags false, and she
  // leaves at once.
  const bool tells = UseScenario && ScenarioType == PortalEntry::EScenarioType::SCENARIO && ScenarioId > 0;
  const bool plays = UseScenario && ScenarioType == PortalEntry::EScenarioType::DIRECTOR;
  Director* scene = plays ? MakeScene(ScenarioDirectorPath) : nullptr;
  if (tells) {
    mWorldStage->ShowScenario(ScenarioId, leave);
  } else if (scene) {
    scene->SetCallbackOnEnd2(leave);
    scene->Play();
  } else {
    StartExitCoroutine();
  }
}

// The callbacks need a plain function, so this one starts the routine for them.
void PortalExit::StartExitCoroutine() {
  Run(ExitPortal(), "ExitPortal");
}

// Waits for the arrival itself, since StartExitCoroutine can also be called from outside, before
// the entry is done.
Routine PortalExit::ExitPortal() {
  while (mEntry && !mEntry->PortalEntryEnd) co_yield NextFrame();
  if (!mPlayer || mPlayer->isDying) co_return;  // who fell on the way stays down
  if (mPlayer->actionSystem()) mPlayer->actionSystem()->CancelCurrentAction();
  mPlayer->EnableRayCastCol(true);
  mPlayer->SetGroundedRigidBody();
  // With UseScenario the pause isn't lifted here.
  if (!UseScenario && mPlayer->Input()) mPlayer->Input()->Pause(false);
  SetCamera();
  mPlayer->SetAutoMove(true);
  if (!mBattleArea) co_return;
  mBattleArea->ShowPortal(false);
  // The area goes last, when her body, her input and the camera have been dealt with.
  mBattleArea->object().SwitchOn(false);
}

void PortalExit::SetCamera() {
  const Part<InGameCamera>& camera = mWorldStage->InGameCamera;
  if (!UseCameraSetting)
    return camera->SetDefaultMode(InGameCamera::DEFAULT_CAMERA_DISTANCE, InGameCamera::DEFAULT_CAMERA_LOOKAT, false, 1,
                                  0.75f);
  if (CameraMode == EMode::FOLLOW_PLAYER) return;  // an exit has no setting for it
  SetCameraOfPlace(*camera, 0);
  KeepCameraOfPlace();
}
