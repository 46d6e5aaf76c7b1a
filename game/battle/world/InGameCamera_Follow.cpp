/*
 * Places and turns the battle camera behind, beside or before the heroine. The setters record a
 * mode with its setting, and some also move the camera at once. OnFrame gathers the player's
 * turning in mRelativeTouchPos, OnFixedStep uses it and moves the camera in the modes that follow
 * her or glide, and OnAfterFrame serves the modes that need the final places of the frame. A user
 * setting is no mode of its own: it replaces DefaultSetting within DEFAULT until EndUserSetting.
 * Most modes set the place first, then the rotation, since LookAt starts from the place reached.
 */
#include <algorithm>
#include <cmath>

#include "engine/animation/CameraDriver.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/SeeThrough.h"
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(InGameCamera)

static constexpr int kInnerWall = 20;            // the layer of walls that only the camera heeds
static constexpr float kTurnBehindTime = 0.75f;  // seconds
static constexpr float kNear = 0.1f;             // where its picture begins, in metres

static Vec3 PlaceOf(const Component& component) {
  return component.object().World().position;
}
static float YawOf(Quat rotation) {
  return EulerAngles(rotation).y;
}
static float YawOf(const Component& component) {
  return YawOf(component.object().World().rotation);
}
static bool GameEnded() {
  const World* world = World::Current();
  return world && world->IsEndGame;
}

void InGameCamera::OnCreated() {
  mMainCamera = Below<SceneCamera>(true);
  mPlayerLight = Below<SceneLight>(true);
  if (mMainCamera) {
    mMainCamera->fieldOfView = DEFAULT_FOV;
    mMainCamera->multisample = false;
    mMainCamera->nearPlane = std::max(kNear, mMainCamera->nearPlane);
    mMainCamera->object().SetLocal({});
    // Kept for RestoreCullingMask, so it must be read before anything changes the layers.
    mOriginalCullingMask = mMainCamera->layers;

    SceneObject& lens = mMainCamera->object();
    mAnimationData.Animation = lens.Own<ClipPlayer>();
    if (!mAnimationData.Animation) mAnimationData.Animation = lens.Attach<ClipPlayer>();
    mAnimationData.Animation->playOnLive = false;
    if (!lens.Own<CameraDriver>()) lens.Attach<CameraDriver>();
  }
  InitPostProcess();
}

void InGameCamera::SetPlayer(::Player* player) {
  mPlayer = player;
  mSeeThrough = Below<SeeThrough>(true);
  if (mSeeThrough) mSeeThrough->whom = player ? &player->object() : nullptr;
  if (player) InitPostProcess();
}
void InGameCamera::EnableCamera(bool enable) {
  if (mMainCamera) mMainCamera->SwitchOn(enable);
}

// ---- Modes

// What a mode sets in its record shows in the caller's, too: it may save it next.
void InGameCamera::SetMode(EMode mode, ISetting* setting, float duration) {
  // The mode is taken even if the record is null or of another kind. Then no branch below applies,
  // and the settings that the mode had before hold.
  Mode = mode;
  EndTouch();
  if (auto* byDefault = dynamic_cast<sDefaultSetting*>(setting); byDefault && mode == EMode::DEFAULT) {
    byDefault->Duplicate(DefaultSetting);
    SetDefaultMode(DefaultSetting, true);
  } else if (auto* side = dynamic_cast<sSideSetting*>(setting); side && mode == EMode::SIDE) {
    SideSetting = *side;
    SetSideMode(side->Distance, side->LookAt, side->LockAxis, 0.2f);
    *side = SideSetting;
  } else if (auto* focus = dynamic_cast<sFocusSetting*>(setting); focus && mode == EMode::FOCUS) {
    FocusSetting = *focus;
    SetFocusMode(focus->Target.get(), focus->FOV, focus->Position, focus->Rotation);
  } else if (auto* fixed = dynamic_cast<sFixedSetting*>(setting); fixed && mode == EMode::FIXED) {
    FixedSetting = *fixed;
    SetFixedMode(fixed->Position, fixed->Rotation, DEFAULT_FOV, false);
    *fixed = FixedSetting;
  } else if (auto* follow = dynamic_cast<sFollowPlayerSetting*>(setting); follow && mode == EMode::FOLLOW_PLAYER) {
    FollowPlayerSetting = *follow;
    SetFollowPlayerMode(follow->Distance, follow->LookAt);
  }

  // The duration only decides whether her input waits at all; the wait itself is 0.2 seconds.
  if (duration <= 0 || !mPlayer || !mPlayer->Input()) return;
  mModeChanging = true;
  mPlayer->Input()->Pause(true);
  Later("ResumePlayerInput", 0.2f, &InGameCamera::ResumePlayerInput);
}

void InGameCamera::ResumePlayerInput() {
  mModeChanging = false;
  // During a cutscene the input stays as it is, though the mode change counts as done.
  if (!Director::IsPlaying && mPlayer && mPlayer->Input()) mPlayer->Input()->Pause(false);
}

void InGameCamera::SetInitialDefaultMode() {
  if (!mPlayer) return;
  SetDefaultMode(DEFAULT_CAMERA_DISTANCE, DEFAULT_CAMERA_LOOKAT, false, 1, kTurnBehindTime);
  // mFollowed is set as well, or GoAlong would take her way from an older place for a lunge.
  const Vec3 player = mFollowed = PlaceOf(*mPlayer);
  object().SetPosition(player + Euler({0, YawOf(*mPlayer), 0}) * DefaultSetting.Distance);
  LookAt(player + Right() * DefaultSetting.LookAt.x + Vec3::Up() * DefaultSetting.LookAt.y);
}

static Vec3 Behind(Vec3 distance) {
  // Only z is forced, to the side behind her: 5 and -5 both become -5.
  return {distance.x, distance.y, -std::abs(distance.z)};
}

// The other overloads end here. Her yaw is stored at the time of the call, so a turn to her back
// aims at where she faced then, even if she turns meanwhile. The camera isn't moved; FollowBehind
// does that in its next steps.
void InGameCamera::SetDefaultMode(Vec3 distance, Vec2 lookAt, bool lookAtPlayerBack, float smoothTimeRatio,
                                  float lookAtPlayerBackDuration) {
  if (!mPlayer) return;
  EndTouch();
  Mode = EMode::DEFAULT;
  DefaultSetting.Distance = Behind(distance);
  DefaultSetting.LookAt = lookAt;
  DefaultSetting.LookAtPlayerBack = lookAtPlayerBack;
  DefaultSetting.LookAtPlayerBackAngle = YawOf(*mPlayer);
  DefaultSetting.LookAtPlayerBackCheckTime = 0;
  DefaultSetting.LookAtPlayerBackDuration = lookAtPlayerBackDuration;
  DefaultSetting.SmoothTimeRatio = smoothTimeRatio;
  DefaultSetting.FOV = DEFAULT_FOV;
  if (mMainCamera) mMainCamera->fieldOfView = DEFAULT_FOV;
}
void InGameCamera::SetDefaultMode(const sDefaultSetting& defaultSetting, bool lookAtPlayerBack) {
  SetDefaultMode(defaultSetting.Distance, defaultSetting.LookAt, lookAtPlayerBack, 1, kTurnBehindTime);
}
void InGameCamera::SetDefaultMode(bool lookAtPlayerBack, float smoothTimeRatio) {
  SetDefaultMode(DefaultSetting.Distance, DefaultSetting.LookAt, lookAtPlayerBack, smoothTimeRatio, kTurnBehindTime);
}
void InGameCamera::SetDefaultMode() {
  SetDefaultMode(DEFAULT_CAMERA_DISTANCE, DEFAULT_CAMERA_LOOKAT, true, 1, kTurnBehindTime);
}

void InGameCamera::SetPlayerBackCamera(float duration) {
  if (!mPlayer || Mode != EMode::DEFAULT || mUsingUserSetting) return;
  // Takes away what the player has turned, or the pitch would remain when the camera is behind
  // her.
  InitRelativePos(0);
  // LookBehindHer ends a turn without a duration before its first step, so 0 or less becomes 0.1.
  SetDefaultMode(DefaultSetting.Distance, DefaultSetting.LookAt, true, 1, duration > 0 ? duration : 0.1f);
}

// Shared start of both user settings. DefaultSetting keeps its distance and angle, so it can hold
// again after EndUserSetting.
void InGameCamera::StartUserSetting() {
  EndTouch();
  Mode = EMode::DEFAULT;
  mUsingUserSetting = true;
  StopTurnToTarget();
  InitRelativePos(0);
  // Cleared as a whole, so that no target or timer of an earlier user setting stays; the callers
  // fill in only what they need.
  UserSetting = {};
  UserSetting.LookAtPlayerBackDuration = kTurnBehindTime;
}

void InGameCamera::SetUserSetting(Vec3 distance, Vec2 lookAt, bool lookAtPlayerBack, float smoothTimeRatio,
                                  Unit* target, float FOV) {
  if (!mPlayer) return;
  StartUserSetting();
  UserSetting.Distance = Behind(distance);
  UserSetting.LookAt = lookAt;
  UserSetting.LookAtPlayerBack = lookAtPlayerBack;
  UserSetting.LookAtPlayerBackAngle = YawOf(*mPlayer);
  UserSetting.SmoothTimeRatio = smoothTimeRatio;
  UserSetting.Target = target;
  UserSetting.FOV = FOV;
  // The field of view glides to the new value, while FollowBehind takes up the distance by itself.
  Run(UpdateFOV(true), "UpdateFOV");
}

void InGameCamera::SetUserSetting(Vec3 distance, Vec2 lookAt, Vec3 targetPos) {
  if (!mPlayer) return;
  StartUserSetting();
  UserSetting.Distance = Behind(distance);
  UserSetting.LookAt = lookAt;
  UserSetting.SmoothTimeRatio = 1;
  UserSetting.FOV = DEFAULT_FOV;

  const Vec3 player = PlaceOf(*mPlayer);
  // The target is taken at her height, so that the direction is level and a high or low target
  // doesn't tilt the offset.
  const Quat facing = LookRotation(Vec3{targetPos.x, player.y, targetPos.z} - player);
  // Goes there at once instead of gliding. The order counts: MoveBeforeWall starts from the place
  // just set, and LookAt from the one that is left after it.
  object().SetPosition(player + facing * UserSetting.Distance);
  MoveBeforeWall(player + Vec3::Up() * UserSetting.Distance.y);
  LookAt(player + Right() * lookAt.x + Vec3::Up() * lookAt.y);
  Run(UpdateFOV(true), "UpdateFOV");
}

void InGameCamera::EndUserSetting() {
  if (!mPlayer || !mUsingUserSetting) return;
  mUsingUserSetting = false;
  // UserSetting stays filled, but is no longer used: FollowBehind goes by the mark, and the field
  // of view glides to that of DefaultSetting.
  Run(UpdateFOV(false), "UpdateFOV");
}

// Only records the setting and locks her axis; the camera glides there in FollowFromSide, within
// about smoothTime.
void InGameCamera::SetSideMode(Vec3 distance, Vec2 lookAt, eAxisType lockAxis, float smoothTime) {
  if (!mPlayer) return;
  EndTouch();
  Mode = EMode::SIDE;
  SideSetting.Distance = distance;
  SideSetting.LookAt = lookAt;
  SideSetting.LockAxis = lockAxis;
  SideSetting.SmoothTime = smoothTime;
  mPlayer->SetLockAxis(lockAxis);
}
void InGameCamera::SetSideMode(const sSideSetting& sideSetting) {
  if (!mPlayer) return;
  EndTouch();
  Mode = EMode::SIDE;
  SideSetting.Distance = sideSetting.Distance;
  SideSetting.LookAt = sideSetting.LookAt;
  SideSetting.SmoothTime = sideSetting.SmoothTime;
  // Puts the camera in place at once, unlike the overload above.
  object().SetPosition(PlaceOf(*mPlayer) + SideSetting.Distance);
  LookAt(PlaceOf(*mPlayer) + Vec3::Up() * SideSetting.LookAt.y);
}

// Where a target is looked at from: to its right, above it and ahead of it.
static Vec3 AimAt(const SceneObject& target, Vec3 offset) {
  // The z of the offset is left out, as it is the distance from this point to the camera.
  // FaceTarget adds it along the target's forward direction.
  const Place& place = target.World();
  return place.position + place.rotation * Vec3{offset.x, offset.y, 0};
}

void InGameCamera::SetFocusMode(SceneObject* target, float FOV, Vec3 position, Vec3 rotation) {
  if (!mPlayer || !target) return;
  EndTouch();
  Mode = EMode::FOCUS;
  FocusSetting.Target = target;
  FocusSetting.FOV = FOV;
  FocusSetting.Position = position;
  FocusSetting.Rotation = rotation;
  FocusSetting.LookRotation = LookRotation(-(target->World().rotation * Vec3{0, 0, position.z})) * Euler(rotation);
}

void InGameCamera::SetFixedMode(Vec3 position, Vec3 rotation, float fov, bool immediate) {
  if (!mPlayer) return;
  EndTouch();
  Mode = EMode::FIXED;
  FixedSetting.Position = position;
  FixedSetting.Rotation = rotation;
  FixedSetting.FOV = fov;
  if (mMainCamera) mMainCamera->fieldOfView = fov;
  // Otherwise GlideToPose brings the camera there. The field of view has changed already in both
  // cases.
  if (!immediate) return;
  object().SetPosition(position);
  object().SetRotation(Euler(rotation));
}
void InGameCamera::SetFixedMode(const sFixedSetting& fixedSetting) {
  if (!mPlayer) return;
  EndTouch();
  Mode = EMode::FIXED;
  FixedSetting = fixedSetting;
  object().SetPosition(FixedSetting.Position);
  object().SetRotation(Euler(FixedSetting.Rotation));
}

void InGameCamera::SetFollowPlayerMode(Vec3 distance, Vec2 lookAt) {
  if (!mPlayer) return;
  EndTouch();
  Mode = EMode::FOLLOW_PLAYER;
  FollowPlayerSetting.Distance = distance;
  FollowPlayerSetting.LookAt = lookAt;
}
void InGameCamera::SetSimpleMode(Vec3 distance) {
  if (!mPlayer) return;
  EndTouch();
  Mode = EMode::SIMPLE;
  SimpleSetting.Distance = distance;
}

// ---- Turns to a target

void InGameCamera::StartTurn(Vec3 targetPos, float duration) {
  // Also drops what an earlier turn watched, or the new turn could end because of it.
  mTurnData = {};
  mTurnData.Turning = true;
  mTurnData.StartAngle = YawOf(*this);
  mTurnData.DestAngle = YawOf(LookRotation(targetPos - PlaceOf(*mPlayer)));
  mTurnData.Duration = duration;
}
void InGameCamera::TurnToTarget(Vec3 targetPos, float duration, bool reset) {
  // A running turn goes on unless reset is set; with it, the new one starts from the present yaw.
  if (!mPlayer || Mode != EMode::DEFAULT || (mTurnData.Turning && !reset)) return;
  StartTurn(targetPos, duration);
}
void InGameCamera::TurnToTarget(Vec3 targetPos, float duration, bool, Unit* checkVisibleTarget) {
  // The flag for a reset is ignored here: a turn that runs is kept. So ComeAroundToHerTarget may
  // ask again in each step without starting the turn anew.
  if (!mPlayer || Mode != EMode::DEFAULT || mTurnData.Turning) return;
  StartTurn(targetPos, duration);
  mTurnData.CheckVisibleTarget = checkVisibleTarget;
}
void InGameCamera::TurnToTarget(Vec3 targetPos, float duration, bool, Vec3 checkVisiblePos) {
  if (!mPlayer || Mode != EMode::DEFAULT || mTurnData.Turning) return;
  StartTurn(targetPos, duration);
  mTurnData.CheckVisiblePos = checkVisiblePos;
}
void InGameCamera::StopTurnToTarget() {
  mTurnData.Turning = false;
  // The angle must go with the turn, since FollowBehind adds it to the yaw.
  mTurnData.Angle = 0;
  mTurnData.CheckVisibleTarget = nullptr;
  mTurnData.CheckVisiblePos = {};
}

bool InGameCamera::IsInView(Vec3 position, float min, float max) const {
  return mMainCamera && Utility::IsInViewPort(mMainCamera->ToViewport(position), min, max);
}

// One step of a turn; yaw is where the camera would look without it.
void InGameCamera::ContinueTurn(float yaw) {
  sTurnData& turn = mTurnData;
  const Unit* target = turn.CheckVisibleTarget.get();
  // A unit must come into the middle of the picture, from 0.2 to 0.8, but a place only has to be
  // within it. A target that has died ends the turn, too.
  const bool done = turn.T >= 1 || (target && (target->curHp() <= 0 || IsInView(target->GetCenterPos(), 0.2f, 0.8f))) ||
                    (turn.CheckVisiblePos != Vec3() && IsInView(turn.CheckVisiblePos, 0, 1));
  if (done) return StopTurnToTarget();
  // Counts in the heroine's time. Without a duration this step makes the whole turn, and the next
  // one ends it.
  turn.T += turn.Duration > 0 ? mPlayer->fixedDeltaTime() / turn.Duration : 1;
  // FollowBehind adds this to the yaw, which changes as she moves, so only the difference is
  // stored. From 0 to 90 degrees at half time the view should be at 45; with a yaw of 10 the angle
  // becomes 35.
  turn.Angle = LerpAngle(turn.StartAngle, turn.DestAngle, turn.T) - yaw;
  // The pitch set by hand is levelled meanwhile, so the target isn't missed above or below.
  mRelativeTouchPos.y = LerpAngle(mRelativeTouchPos.y, 0, turn.T);
}

// ---- The player's own turning

void InGameCamera::EndTouch() {
  mStartCtrl = false;
  // Only the yaw is dropped. The pitch stays, so the view keeps its height when a finger is
  // lifted.
  mRelativeTouchPos.x = 0;
}

void InGameCamera::InitRelativePos(float duration) {
  if (mPlayer && mRelativeTouchPos != Vec2()) Run(UpdateInitRelativePos(duration), "UpdateInitRelativePos");
}
Routine InGameCamera::UpdateInitRelativePos(float duration) {
  for (float t = 0; t < 1;) {
    t += duration > 0 ? Clock::kStepTime / duration : 1;
    // Starts from the present value each time, with a growing share, so it gets faster than a
    // plain smooth step and still ends at 0.
    mRelativeTouchPos = {SmoothStep(mRelativeTouchPos.x, 0, t), SmoothStep(mRelativeTouchPos.y, 0, t)};
    if (mMainCamera) mMainCamera->fieldOfView = SmoothStep(mMainCamera->fieldOfView, DEFAULT_FOV, t);
    // With a duration of 0 the first pass reaches 1, and everything is done without waiting for a
    // step.
    if (t < 1) co_yield NextStep();
  }
  mRelativeTouchPos = {};
}

void InGameCamera::OnFrame() {
  const World* world = World::Current();
  if (Mode != EMode::DEFAULT || !mPlayer || !mPlayer->Input() || !world || world->IsEndGame) return;
  if (world->UIPlay->object().Live() && world->EnemyMgr->object().Live() && AppMgr::Instance().CustomInput)
    TurnByHand();
}

static bool IsFree(Vec2 position) {
  return !Utility::IsInJoystickArea(position) && !BaseCustomInput::IsOverUI(position);
}
// A finger that turns the camera. One that began on the stick steers, even when it leaves the stick's area.
static Finger FingerThatLands() {
  // Only fingers that land in this frame count, so one that began elsewhere can't take over by
  // sliding onto free ground.
  for (const Finger& finger : Input::Fingers())
    if (finger.phase == Finger::Phase::Began && IsFree(finger.position)) return finger;
  return {};
}

// Whether anything turns the camera now, and where it points. Begins and ends drags.
bool InGameCamera::FindDrag(BaseCustomInput& input, Vec2& position) {
  const Vec3 pointer = input.GetTouchPos();
  position = {pointer.x, pointer.y};
  if (input.InputType == eInputType::KMGP) {
    if (input.IsTouchBegin) {
      mBeforeTouchPos = position;
      mStartCtrl = true;
    } else if (input.IsTouchEnd) {
      EndTouch();
    }
    // A locked cursor points at nothing, so its place isn't tested against the stick or the UI.
    return Input::CursorLocked() || (!Utility::IsInJoystickArea(position) && !input.IsOverUI());
  }

  // Once a drag has begun, only its own finger is asked for; others that land don't disturb it.
  const Finger finger = mStartCtrl ? input.GetTouchByFingerId(mFingerId) : FingerThatLands();
  if (finger.id < 0) return false;
  position = finger.position;
  if (finger.phase == Finger::Phase::Began) {
    mBeforeTouchPos = position;
    mStartCtrl = true;
    mFingerId = finger.id;
  } else if (finger.phase == Finger::Phase::Ended || finger.phase == Finger::Phase::Canceled) {
    // After this the place may still be free, but TurnByHand stops at mStartCtrl and doesn't turn
    // by the last movement.
    EndTouch();
  }
  return IsFree(position);
}

bool InGameCamera::IsLeftAlone() const {
  constexpr double kRest = 1;  // seconds
  return Clock::RealTime() - mLastTurnTime > kRest;
}

// A click moves the mouse a little, to and fro. That is no turn.
void InGameCamera::NoteHand(Vec2 degrees) {
  constexpr float kMemory = 0.5f, kTurn = 1.5f;  // seconds, degrees
  // What was turned before fades: after half a second about 37 percent is left. The sum keeps its
  // signs, so 1 degree to the right and 1 back nearly cancel out, while two quick ones the same
  // way pass the 1.5 degrees.
  mHandTurned = mHandTurned * std::exp(-Clock::RealFrameTime() / kMemory) + degrees;
  if (Length(mHandTurned) > kTurn) mLastTurnTime = Clock::RealTime();
}

// Mouse and stick turn the view better than it does by itself. But whom she strikes, and a boss unless she runs, is
// more than a resting hand may leave out of the picture.
void InGameCamera::ComeAroundToHerTarget() {
  const Unit* target = mPlayer->mainTarget();
  const BaseCustomInput* input = AppMgr::HasInstance() ? AppMgr::Instance().CustomInput.get() : nullptr;
  // Nothing is done for a target that is in view or dead, during a user setting, with touch input,
  // or soon after the player has turned the view.
  if (!target || target->isVisible || target->curHp() <= 0 || mUsingUserSetting || !input ||
      input->InputType == eInputType::Touch || target->object().layer != +eLayer::Enemy || !IsLeftAlone())
    return;
  const bool strikes = mPlayer->actionSystem() && mPlayer->actionSystem()->IsCurrentAnyAttackAction();
  const bool runs = mPlayer->Input() && mPlayer->Input()->GetDirection() != Vec3();
  const BattleConfig& config = Tables::Battle();
  // While she strikes, any such target is enough and the turn has its own duration. Otherwise only
  // a boss counts, and only while nobody steers her. The target is also passed to be watched, so
  // the turn ends early once it is in view.
  if (strikes || (target->grade() == eGrade::Boss && !runs))
    TurnToTarget(PlaceOf(*target), strikes ? config.CameraTurnSpeed : config.CameraTargetLookSpeed, false,
                 mPlayer->mainTarget());
  else if (mTurnData.CheckVisibleTarget && runs)
    StopTurnToTarget();  // it would bend her way, and lead who flees back
}

void InGameCamera::GoBehindHerAtADoublePress(const BaseCustomInput& input) {
  constexpr double kDoublePress = 0.3;
  const bool strikes = input.InputType == eInputType::KMGP && !input.IsShowCursor;  // without a pointer, Select does
  if (strikes || mUsingUserSetting || input.IsOverUI() || !input.GetButtonDown(eKeyKind::Select)) return;
  const double now = Clock::RealTime();
  const bool second = mCheckBtnTime >= 0;
  if (second && now - mCheckBtnTime <= kDoublePress + Utility::EPSILON) SetPlayerBackCamera(kTurnBehindTime);
  // A second press ends the count, in time or not. With presses at 0, 0.5 and 0.7 seconds, the
  // second is too late and the third counts as a first one again.
  mCheckBtnTime = second ? -1 : now;
}

void InGameCamera::TurnByHand() {
  BaseCustomInput& input = *AppMgr::Instance().CustomInput;
  // Comes before the checks below, which may leave the method early.
  GoBehindHerAtADoublePress(input);

  Vec2 position;
  // Called even if the result isn't used, because it also keeps track of where drags begin and
  // end.
  const bool free = FindDrag(input, position);
  if (mUsingUserSetting && DefaultSetting.isTargetBoss) return;
  if (!free) return EndTouch();

  // Frames without a fixed step add up, or fast screens would turn more slowly.
  const float waiting = mYawTaken ? 0 : mRelativeTouchPos.x;
  if (input.InputType == eInputType::KMGP) {
    const float x = input.GetMouseXAxis(), y = input.GetMouseYAxis();
    // With a sensitivity of 1, a movement of 10 adds 7 degrees to what still waits. The
    // sensitivity doesn't change the pitch.
    mRelativeTouchPos.x = waiting + x * input.Sensitivity * 0.7f;
    mRelativeTouchPos.y = std::clamp(mRelativeTouchPos.y - y, MIN_ROT_X, MAX_ROT_X);
    if (x != 0 || y != 0) StopTurnToTarget();
    // Only the yaw of this frame is noted; what waits from earlier frames was noted then.
    NoteHand({mRelativeTouchPos.x - waiting, y});
  } else {
    // A finger on free ground that hasn't begun a drag, or has just ended one, turns nothing.
    if (!mStartCtrl) return;
    // Measured from the place of the frame before: 50 to the side gives 20 degrees of yaw, and 50
    // up or down gives 10 of pitch.
    mRelativeTouchPos.x = waiting + (position.x - mBeforeTouchPos.x) * 0.4f;
    mRelativeTouchPos.y =
        std::clamp(mRelativeTouchPos.y + (mBeforeTouchPos.y - position.y) * 0.2f, MIN_ROT_X, MAX_ROT_X);
    StopTurnToTarget();
  }
  // Until FollowBehind sets it again, the next frame adds to this yaw instead of replacing it.
  mYawTaken = false;
  const bool moved = position != mBeforeTouchPos;
  // A drag between two presses means that they are no double press.
  if (moved) mCheckBtnTime = -1;
  if (moved || input.InputType == eInputType::KMGP) DefaultSetting.LookAtPlayerBack = false;
  mBeforeTouchPos = position;
}

// ---- Each fixed step, and behind each frame

void InGameCamera::OnFixedStep() {
  if (!mPlayer || GameEnded()) return;
  if (mSeeThrough) mSeeThrough->SwitchOn(Mode != EMode::FOCUS && Mode != EMode::FIXED);  // those show somebody else
  switch (Mode) {
    case EMode::DEFAULT:
      // Comes first, so that a turn it starts already acts in this step.
      ComeAroundToHerTarget();
      FollowBehind();
      break;
    case EMode::SIDE:
      FollowFromSide();
      break;
    case EMode::FIXED:
      GlideToPose();
      break;
    case EMode::FOLLOW_PLAYER:
      FollowAsSheTurns();
      break;
    // FOCUS, SIMPLE and PVP are moved in OnAfterFrame instead.
    default:
      break;
  }
  // Stored after the camera has moved, because GoAlong compares her place with that of the step
  // before.
  mFollowed = PlaceOf(*mPlayer);
  UpdateAnimation();
}

void InGameCamera::OnAfterFrame() {
  // Stands before the check, as it also has to run when the game has ended and the camera no
  // longer moves.
  LookPastWalls();
  if (!mPlayer || GameEnded()) return;
  if (Mode == EMode::FOCUS)
    FaceTarget();
  else if (Mode == EMode::SIMPLE)
    KeepPlace();
  else if (Mode == EMode::PVP)
    FrameDuel();
}

void InGameCamera::MoveTo(Vec3 position, float smoothTime) {
  // The modes share mVelocity, so after a change of mode the camera goes on from the speed it had.
  object().SetPosition(SmoothDamp(object().World().position, position, mVelocity, smoothTime, Clock::kStepTime));
}
void InGameCamera::LookAt(Vec3 position) {
  object().SetRotation(LookRotation(position - object().World().position));
}
Vec3 InGameCamera::CheckCollisionWall(Vec3 startPos) const {
  const Vec3 position = object().World().position;
  if (SkipCollisionWall) return position;
  // The line runs from her to the camera, so the first hit is the wall nearest to her, and the
  // camera goes to that point.
  const RayHit hit = Physics::Line(startPos, position, 1u << kInnerWall);
  return hit ? hit.point : position;
}
void InGameCamera::MoveBeforeWall(Vec3 startPos) {
  object().SetPosition(CheckCollisionWall(startPos));
}

// The nearest wall of the place itself. Barricades are seen, and behind one may stand such a wall.
static RayHit WallBetween(Vec3 from, Vec3 eye) {
  constexpr int kMost = 4;  // barricades in a row
  // The next line begins a centimetre further on, or it would hit the same barricade again.
  const Vec3 inside = Normalised(eye - from) * 0.01f;
  RayHit wall = Physics::Line(from, eye, 1u << +eLayer::Wall);
  for (int i = 0; i < kMost && wall && wall.object().tag != "Wall"; ++i)
    wall = Physics::Line(wall.point + inside, eye, 1u << +eLayer::Wall);
  // If the last hit is still a barricade, or nothing was hit, there is no wall to look past.
  return wall && wall.object().tag == "Wall" ? wall : RayHit{};
}

// Behind her there is room for it even where she stands at the wall of a place: it stands beyond, and its picture
// begins at the wall's foot. But never so far away that she or the ground would have a hole. After the last blow it
// stands where it followed her.
void InGameCamera::LookPastWalls() {
  constexpr float kChest = 1.3f, kHead = 1.6f, kHair = 0.25f, kSpare = 0.97f;
  if (!mMainCamera) return;
  // Set back in each frame, or the picture would still begin far away after the wall is gone.
  mMainCamera->nearPlane = kNear;
  const bool follows = Mode == EMode::DEFAULT || Mode == EMode::SIDE || Mode == EMode::FOLLOW_PLAYER;
  if (!(follows || GameEnded()) || !mPlayer || Director::IsPlaying || mAnimationData.IsPlaying) return;
  const Vec3 eye = object().World().position, player = PlaceOf(*mPlayer);
  // Starts at her chest, so that low things at her feet don't count as walls.
  const RayHit wall = WallBetween(player + Vec3::Up() * kChest, eye);
  if (!wall) return;

  // The near plane is measured along the view direction, so each place is, too, and not by its
  // plain distance.
  const auto depth = [&](Vec3 place) { return Dot(place - eye, object().Forward()); };
  // Takes the point at the middle of the picture's lower edge, 1 metre ahead, and how far it lies
  // below the eye.
  const float falls = eye.y - mMainCamera->ViewportToWorld(0.5f, 0, 1).y;  // the lowest that is seen, on each metre
  // With the eye 2.4 metres above her feet and a fall of 0.6, the ground comes into view at a
  // depth of 4. If the lower edge doesn't fall, it never meets the ground, and the far plane
  // stands for no limit.
  const float ground = falls > 0 ? (eye.y - player.y) / falls : mMainCamera->farPlane;
  // The least of the three wins. With the wall's foot at 3, the ground at 4 (3.88 after kSpare)
  // and her head at 5 (4.75 after kHair), the picture begins at 3. If one of them is nearer than
  // kNear, kNear holds.
  mMainCamera->nearPlane = std::max(kNear, std::min({depth({wall.point.x, player.y, wall.point.z}), ground * kSpare,
                                                     depth(player + Vec3::Up() * kHead) - kHair}));
}

// In a leap it rises less than she does, or whom she leaps at would slip below the picture.
static Vec3 FollowedPlace(const ::Player& player) {
  constexpr float kShare = 0.5f, kMost = 1.5f;  // metres that it stays behind
  Vec3 place = PlaceOf(player);
  const float height = player.isGrounded ? 0 : std::max(0.f, place.y - player.posOnGround.y);
  // At 2 metres above the ground the place is lowered by 1. From 3 metres on it is lowered by 1.5
  // and rises with her.
  place.y -= std::min(height * kShare, kMost);
  return place;
}

// One step of a turn to behind her; gives the new yaw.
float InGameCamera::LookBehindHer(sDefaultSetting& setting, float yaw) {
  // When the time is over the plain yaw holds again, and the mark is cleared so that the following
  // steps skip this.
  if (setting.LookAtPlayerBackCheckTime >= setting.LookAtPlayerBackDuration) {
    setting.LookAtPlayerBack = false;
    setting.LookAtPlayerBackCheckTime = setting.LookAtPlayerBackDuration;
    return yaw;
  }
  setting.LookAtPlayerBackCheckTime += Clock::kStepTime;
  // Each step starts from the yaw the camera has now and goes a growing share of the rest, so it
  // has arrived when the share is 1.
  return LerpAngle(YawOf(*this), setting.LookAtPlayerBackAngle,
                   setting.LookAtPlayerBackCheckTime / setting.LookAtPlayerBackDuration);
}

// A lunge takes the eye along. It would whirl the view around to look after her, and lose her for a moment.
void InGameCamera::GoAlong() {
  constexpr float kRun = 0.2f;  // metres a step: nobody runs faster
  // Height is left out; FollowedPlace deals with leaps.
  const Vec3 place = PlaceOf(*mPlayer), way{place.x - mFollowed.x, 0, place.z - mFollowed.z};
  const float length = Length(way);
  // Only what exceeds the run is added: of a step of 0.5 metres the eye goes 0.3 at once, and the
  // smoothing makes up for the rest.
  if (length > kRun) object().SetPosition(object().World().position + way * (1 - kRun / length));
}

void InGameCamera::FollowBehind() {
  // The clip's parent carries the object now, and moving it here would work against that.
  if (IsAnimationPlayingInPlayer()) return;
  sDefaultSetting& setting = mUsingUserSetting ? UserSetting : DefaultSetting;
  const Vec3 player = FollowedPlace(*mPlayer);
  // Must come before the yaw is taken below, which depends on where the camera stands. With a
  // target the yaw comes from the target instead.
  if (!setting.Target) GoAlong();

  // With a second one to keep in view, the camera looks from her to it.
  const Unit* target = setting.Target.get();
  Vec3 base = player, centre;
  float yaw;
  if (target) {
    // Written into the setting itself, so with a target the caller's sideways value doesn't hold.
    setting.LookAt.x = setting.isTargetBoss ? 1.0f : 0.0f;
    base = player + Right() * setting.LookAt.x + Vec3::Up() * (setting.LookAt.y * 0.3f);
    centre = target->GetCenterPos();
    yaw = YawOf(LookRotation(centre + Right() * setting.LookAt.x - base));
  } else {
    // From where the camera stands to her: if she walks sideways the view swings after her by
    // itself, without being turned to her back.
    yaw = YawOf(LookRotation(player - object().World().position));
  }

  if (mTurnData.Turning) {
    // A turn to a target replaces the one to her back, which doesn't resume afterwards.
    setting.LookAtPlayerBack = false;
    ContinueTurn(yaw);
  } else {
    mTurnData.Angle = 0;
    if (setting.LookAtPlayerBack) yaw = LookBehindHer(setting, yaw);
  }

  // The pitch is held as a whole, while the yaw by hand is a change: without a target, the next
  // step reads its yaw from the place that the camera has reached by then.
  const Quat rotation = Euler({mRelativeTouchPos.y, yaw + mRelativeTouchPos.x + mTurnData.Angle, 0});
  // Tells TurnByHand that the yaw has been used, so the next frame starts again from 0.
  mYawTaken = true;
  MoveTo(base + rotation * setting.Distance, DEFAULT_SMOOTH_TIME * setting.SmoothTimeRatio);
  // Comes after the glide and before LookAt, so that the camera looks at her from where it really
  // stands.
  MoveBeforeWall(player + Vec3::Up() * setting.Distance.y);

  const Vec3 aside = Right() * setting.LookAt.x;
  // With a target it looks at the middle between the two; base holds the sideways offset already,
  // so that is taken out again. Otherwise it looks at her, shifted aside and up.
  const Vec3 lookAt = target ? (base - aside + centre) / 2 : base + aside + Vec3::Up() * setting.LookAt.y;
  // The shake moves only the point looked at. In the place it would feed into the next step's yaw.
  LookAt(lookAt + mShakeData.Noise);
}

void InGameCamera::FollowFromSide() {
  const bool steered = !mModeChanging && mPlayer->Input() && mPlayer->Input()->GetDirection() != Vec3();
  // The camera glides only until she first moves, then it keeps up with her rigidly. The 0 stays
  // in the setting until SetSideMode is called again.
  if (steered || mPlayer->IsAutoMove) SideSetting.SmoothTime = 0;
  const Vec3 player = PlaceOf(*mPlayer), lookAt = player + Vec3::Up() * SideSetting.LookAt.y;
  MoveTo(player + SideSetting.Distance, SideSetting.SmoothTime);
  MoveBeforeWall(lookAt);
  LookAt(lookAt);
}

void InGameCamera::GlideToPose() {
  MoveTo(FixedSetting.Position, 0.1f);
  // Only the place glides; the rotation is there with the first step.
  object().SetRotation(Euler(FixedSetting.Rotation));
  if (mMainCamera) mMainCamera->fieldOfView = FixedSetting.FOV;
}

void InGameCamera::FollowAsSheTurns() {
  const Vec3 player = PlaceOf(*mPlayer);
  const Vec2 lookAt = FollowPlayerSetting.LookAt;
  // The offset turns with her yaw, so the camera swings around whenever she turns.
  MoveTo(player + Euler({0, YawOf(*mPlayer), 0}) * FollowPlayerSetting.Distance, 0.1f);
  MoveBeforeWall(player + Vec3::Up() * lookAt.y);
  LookAt(player + Right() * lookAt.x + Vec3::Up() * lookAt.y);
}

void InGameCamera::FaceTarget() {
  if (!FocusSetting.Target) return;
  const SceneObject& target = *FocusSetting.Target;
  const Vec3 aim = AimAt(target, FocusSetting.Position);
  // The camera stands before the target, at the distance that z gives, and looks back at the point
  // aimed at.
  const Vec3 position = aim + target.Forward() * FocusSetting.Position.z;
  object().SetPosition(position);
  object().SetRotation(LookRotation(aim - position) * Euler(FocusSetting.Rotation));
  if (mMainCamera) mMainCamera->fieldOfView = FocusSetting.FOV;
}

void InGameCamera::KeepPlace() {
  const Vec3 place = PlaceOf(*mPlayer) + mShakeData.Noise;
  // The rotation stays. SimpleSetting.Distance is a point in the camera's own space, and the
  // camera moves by just what that point lacks to lie on her: if it is 1 metre to her left, the
  // camera goes 1 metre to the right.
  object().SetPosition(object().World().position + place - object().ToWorld(SimpleSetting.Distance));
}

void InGameCamera::FrameDuel() {
  const Unit* target = mPlayer->mainTarget();
  if (!target) return;
  const Vec3 player = mPlayer->GetCenterPos(), opponent = target->GetCenterPos();
  // The FOV field holds the least distance here. Two who stand 6 metres apart are seen from 5,
  // unless the least distance is more.
  const float distance = std::max(PVPSetting.FOV, Distance(player, opponent) / 1.2f);
  object().SetPosition((player + opponent) / 2 + PVPSetting.Position - object().Forward() * distance);
  object().SetRotation(Euler(PVPSetting.Rotation));
}

Routine InGameCamera::UpdateFOV(bool ofUserSetting) {
  constexpr float kDuration = 0.3f;
  for (float t = 0; t < 1;) {
    t += Clock::kStepTime / kDuration;
    // Read in each step, so a value that changes meanwhile becomes the new goal.
    const float fov = ofUserSetting ? UserSetting.FOV : DefaultSetting.FOV;
    if (mMainCamera) mMainCamera->fieldOfView = SmoothStep(mMainCamera->fieldOfView, fov, t);
    if (t < 1) co_yield NextStep();
  }
}
