/*
 * Plays one cut scene from start to end and lends it the camera, the owner and the battle
 * meanwhile. Init reads the shots, and Play takes everything over, tells OnStart and leaves the
 * routine EndDirector to watch the timeline. End, reached from that routine or from ForceQuit,
 * gives all back and only then tells the callbacks. The flag m_holds says whether something is
 * taken, and isEnd keeps an end from happening twice.
 */
#include "engine/animation/ShotCamera.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/ui/Panel.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/app/SoundManager.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/ProjectileMgr.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(Director)

static constexpr float kFramesPerSecond = 60;  // of StartFrame

// The battle around the scene; none in the lobby and on the title.
static World* Battle() {
  return AppMgr::Instance().IsInGameScene() ? World::Current() : nullptr;
}

static SceneCamera* BattleLens() {
  World* world = World::Current();
  return world && world->InGameCamera ? world->InGameCamera->MainCamera().get() : nullptr;
}

// A callback may set the next one of its kind.
static void Tell(std::function<void()> callback) {
  // The parameter is a copy, so the function that runs isn't destroyed when its member is replaced
  // during the call.
  if (callback) callback();
}
static void Tell(std::function<bool(bool)> callback, bool param) {
  if (callback) callback(param);
}

// ---- Set-up

void Director::OnCreated() {
  m_timeline = Own<TimelinePlayer>();
  m_canvas = Below<Panel>(true);
}

void Director::Init(Unit* owner) {
  Owner = owner;
  if (!m_timeline) m_timeline = Own<TimelinePlayer>();
  // The shots are read afresh, and what they show now becomes their original. They should
  // therefore be back in their own state when this is called.
  m_listVirtualCamInfo.clear();
  for (ShotCamera* shot : object().BelowAll<ShotCamera>(true)) {
    const Place& place = shot->object().local();
    m_listVirtualCamInfo.push_back({shot, place.position, place.rotation, shot->fieldOfView, shot->fieldOfView});
  }
  isPause = isEnd = m_lockInput = false;
}

void Director::OnDestroyed() {
  // Another scene may have begun since, and its flag has to stand.
  if (CurrentPlaying == this) IsPlaying = false;
}

// ---- Playing

void Director::Play() {
  // A second call during the scene changes nothing; after its end it starts over.
  if (m_timeline && m_timeline->playing() && !isEnd) return;
  mbSkip = isEnd = false;
  // No timeline gives a duration of 0 as well, so below this line there is one. End then takes
  // nothing back, as nothing was taken, but the callbacks are still told.
  if (GetDuration() <= 0) return End();
  m_holds = true;
  // Only a timeline that stops at its end counts as playing for others. One that holds its last
  // picture doesn't set the flag.
  if (m_timeline->end == TimelinePlayer::End::Stop) {
    IsPlaying = true;
    CurrentPlaying = this;
  }
  object().SwitchOn(false);  // its last picture may still stand
  object().SwitchOn(true);

  TakeCamera();
  isPause = m_lockInput = false;
  m_checkTime = 0;
  m_endTime = GetDuration();
  // The loop is armed again at each play, from loopEndTime alone, so one set with SetLoop before
  // Play also holds.
  m_loopSection = loopEndTime > 0;
  FreezeBattle();

  BindingActors();
  // Before TakeOwner, because the owner may be an actor too, and its pose would already be that
  // within the scene.
  RememberPoses();
  if (Owner) TakeOwner();
  HangActors();
  if (ChangeAllLayerToDirector) object().SetLayer(+eLayer::Director);

  Tell(OnStart, m_onStartParam);
  // A StartFrame of 90 begins at 1.5 seconds. OnStart has been told by then.
  if (StartFrame > 0) SetTime(StartFrame / kFramesPerSecond);
  Run(EndDirector(), "EndDirector");
}

void Director::TakeCamera() {
  World* world = World::Current();
  if (!SceneCamera::Main() && world) world->InGameCamera->EnableCamera(true);
  // Always reckoned from the original, so that a replay doesn't apply the ratio twice. With a
  // ratio of 1.25 a shot of 40 becomes 50, and PrevFOV says that this is done.
  for (sVirtualCameraInfo& info : m_listVirtualCamInfo)
    if (info.vCam)
      info.vCam->fieldOfView = info.PrevFOV = info.originalFieldOfView * AppMgr::Instance().FieldOfViewRatio;
  if (SceneCamera* camera = SceneCamera::Main()) camera->occlusionTest = false;
  mbUseFog = Fog::On();
  Fog::Set(false);

  // A lens also means that the world and its InGameCamera exist, on which the following lines
  // rely.
  SceneCamera* lens = BattleLens();
  if (!lens) return;
  InGameCamera& camera = *world->InGameCamera;
  camera.ActivePlayerLight(false);
  camera.EnableCamera(true);
  camera.ResetPostProcess();
  camera.SetCullingMask(camLayer);
  mInGameCameraFOV = lens->fieldOfView;
  // A near plane below 0.1 comes back as 0.1.
  mInGameCameraNearClip = std::max(0.1f, lens->nearPlane);
  mInGameCameraFarClip = lens->farPlane;
}

// The panel that only this kind of battle has, beside the one that every battle has.
static const char* PanelOf(eSTAGETYPE stage) {
  switch (stage) {
    case eSTAGETYPE::STAGE_SPECIAL:
      return "BikeRaceModePanel";
    case eSTAGETYPE::STAGE_TRAINING:
      return "SkillTrainingPanel";
    case eSTAGETYPE::STAGE_PVP:
      return "ArenaPlayPanel";
    default:
      return nullptr;
  }
}

static void HidePanel(const char* name) {
  // PanelOf gives null for battles without a panel of their own, and then there is nothing to
  // hide.
  if (GameUIManager* screens = GameUIManager::Instance(); screens && name) screens->HideUI(name, false);
}
static void ShowPanel(const char* name) {
  if (GameUIManager* screens = GameUIManager::Instance()) screens->ShowUI(name, false);
}

void Director::FreezeBattle() {
  World* world = Battle();
  if (!world) return;
  if (PauseGameBGM) SoundManager::Instance().PauseBgm();
  if (world->UIPlay) world->UIPlay->m_screenEffect->ClearSkillNameQueue();
  // These are gone for good; what follows is undone by GiveBackBattle.
  if (world->ProjectileMgr) world->ProjectileMgr->DestroyAllProjectile(true);
  world->Pause(true, false, Owner.get());
  if (::Player* player = world->Player.get()) {
    if (player->Input()) player->Input()->LockPause = true;
    player->SetMainTarget(nullptr);
  }
  HidePanel("GamePlayPanel");
  HidePanel(PanelOf(world->StageType));
}

// The scene comes to its owner, or both go to a fixed place.
void Director::TakeOwner() {
  SceneObject& owner = Owner->object();
  // A copy, since hanging the owner up changes its place.
  const Place place = owner.World();
  OwnerScale = owner.local().scale;
  // A startPos of zero means that none is set. Then the scene comes to the owner, who isn't put
  // back afterwards but stays where the scene leaves him.
  if (startPos != Vec3()) {
    OwnerStartPos = place.position;
    OwnerStartRot = EulerAngles(place.rotation);
    object().SetPosition(startPos);
    if (startRot != Vec3()) object().SetRotation(Euler(startRot));
  } else {
    // An owner in the air at height 3 over ground at 0 gets the scene at 0, not at 3.
    const float height = Owner->isGrounded ? place.position.y : Owner->posOnGround.y;
    object().SetPosition({place.position.x, height, place.position.z});
    object().SetRotation(place.rotation);
  }
  owner.HangUnder(&object(), false);
  owner.SetLocal({});
}

// Ends the scene when its timeline has stopped, or stands at its end and somebody waits for that.
Routine Director::EndDirector() {
  // At the exact end time the loop is left only if a hold callback waits. Otherwise a timeline
  // that holds its last picture keeps this running until ForceQuit.
  while (m_timeline->playing() && GetTime() <= m_endTime && !(GetTime() == m_endTime && OnHoldCallback)) {
    if (m_loopSection && GetTime() >= loopEndTime) {
      // Straight to the timeline, because Director::SetTime refuses to go back. With a loop from 2
      // to 5, reaching 5 returns to 2.
      m_timeline->SetTime(loopStartTime);
      // Taken out before it is called, so it runs for the first return only, and may set a new
      // one.
      Tell(std::exchange(OnEndLoopOnce, {}));
    }
    if (Owner && EulerAngles(Owner->object().local().rotation).y > 0) Owner->object().SetLocalRotation({});
    KeepActors();
    co_yield NextStep();
  }
  End();
}

void Director::OnFrame() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (m_lockInput || isEnd || !input || !input->GetButtonUp(eKeyKind::Select)) return;
  // A press before the loop begins doesn't cancel it.
  if (m_loopSection && GetTime() >= loopStartTime) EndLoop();
  // Passed as no skip button, so OnSkipBtnCallback isn't told.
  if (forceQuit) ForceQuit(false);
}

// Narrow screens see as much from left to right, in zooms too.
void Director::OnAfterFrame() {
  if (!m_timeline || !m_timeline->playing()) return;
  // A value other than PrevFOV must come from the timeline, so it gets the ratio once: a zoom to
  // 30 becomes 37.5 at a ratio of 1.25. The result is stored in both, so an unchanged shot isn't
  // scaled again on the next frame.
  for (sVirtualCameraInfo& info : m_listVirtualCamInfo)
    if (info.vCam && info.vCam->fieldOfView != info.PrevFOV)
      info.PrevFOV = info.vCam->fieldOfView *= AppMgr::Instance().FieldOfViewRatio;
}

// ---- Steering

void Director::Pause() {
  // A second call is ignored, so mCanvas keeps the panel that the first one switched off, for
  // Resume to switch on.
  if (!m_timeline || isPause) return;
  mCanvas = Below<Panel>();
  if (mCanvas) mCanvas->object().SwitchOn(false);
  isPause = true;
  m_timeline->SetSpeed(0);
}
void Director::Resume() {
  if (!m_timeline) return;
  if (mCanvas) mCanvas->object().SwitchOn(true);
  isPause = false;
  m_timeline->SetSpeed(1);
}
void Director::SetTime(float time) {
  // Forward only: at 3 seconds a call with 2 does nothing.
  if (m_timeline && m_timeline->time() <= time) m_timeline->SetTime(time);
}
void Director::SetLoop(float startTime, float endTime) {
  m_loopSection = true;
  loopStartTime = startTime;
  loopEndTime = endTime;
}
void Director::EndLoop() {
  // Disarmed before the jump, or EndDirector would see the loop's end reached and go back to its
  // start. loopEndTime stays, so the next Play loops again.
  if (!std::exchange(m_loopSection, false)) return;
  SetTime(loopEndTime);
}
void Director::LockInput(bool lockInput) {
  m_lockInput = lockInput;
}
float Director::GetDuration() const {
  return m_timeline ? m_timeline->duration : 0;
}
float Director::GetTime() const {
  return m_timeline ? m_timeline->time() : 0;
}
void Director::Hide() {
  object().SwitchOn(false);
}
void Director::ActiveCanvas(bool active) {
  if (m_canvas) m_canvas->object().SwitchOn(active);
}

// ---- The end

void Director::ForceQuit(bool isSkipBtn) {
  mbSkip = isSkipBtn;
  if (m_timeline) m_timeline->Stop();
  // The routine is halted because a callback told by End may play the scene again, and the old
  // routine would then run beside the new one.
  Halt("EndDirector");
  End();
}

void Director::End() {
  if (std::exchange(isEnd, true)) return;  // the battle that goes on may play it again at once
  // Kept in a local, since a callback may start a new play, which resets mbSkip.
  const bool skipped = std::exchange(mbSkip, false);
  IsPlaying = false;
  CurrentPlaying = nullptr;
  if (std::exchange(m_holds, false)) {
    if (Owner) GiveBackOwner();
    GiveBackCamera();
    GiveBackShots();
    GiveBackActors();
    // Only now, when the owner and the actors hang elsewhere, or they would vanish with the scene.
    // A timeline that holds its end keeps its last picture.
    if (m_timeline->end == TimelinePlayer::End::Stop) object().SwitchOn(false);
    GiveBackBattle();
  }

  // All is given back by now, so a callback can start the next scene without this one undoing what
  // it takes. The three end callbacks stay set for later plays; the hold callback is used up.
  Tell(OnEnd, m_onEndParam);
  Tell(OnEnd2);
  Tell(OnEnd3);
  Tell(std::exchange(OnHoldCallback, {}));
  if (skipped) Tell(OnSkipBtnCallback);
}

void Director::GiveBackOwner() {
  SceneObject& owner = Owner->object();
  owner.HangUnder(nullptr);
  owner.SetLocalScale(OwnerScale);
  if (startPos != Vec3()) {
    owner.SetPosition(OwnerStartPos);
    owner.SetRotation(Euler(OwnerStartRot));
  }
  if (auto* player = dynamic_cast<::Player*>(Owner.get())) player->HideCurrentUnitWeaponClone();
}

void Director::GiveBackCamera() {
  // In battle the scene lets go of the camera, which then returns to the origin of its parent.
  // Elsewhere it keeps its place and its track.
  if (Battle())
    for (TrackOutput& track : m_timeline->outputs)
      if (track.name == TrackOutput::kCameraName) track.Bind(nullptr);
  if (SceneCamera* camera = SceneCamera::Main()) {
    camera->occlusionTest = true;
    if (Battle()) {
      camera->object().SetLocalPosition({});
      camera->object().SetLocalRotation({});
    }
  }
  // Fog is switched on only if it was on before the scene.
  if (mbUseFog) Fog::Set(true);
}

void Director::GiveBackShots() {
  // The battle camera takes over the pose and view of the last shot in the list, so there is no
  // jump. The shots themselves aren't reset in this case.
  if (holdCamPosition) {
    World* world = World::Current();
    const ShotCamera* last = m_listVirtualCamInfo.empty() ? nullptr : m_listVirtualCamInfo.back().vCam.get();
    if (!world || !last) return;
    const Place& place = last->object().World();
    world->InGameCamera->SetFixedMode(place.position, EulerAngles(place.rotation), last->fieldOfView, true);
    return;
  }
  for (const sVirtualCameraInfo& info : m_listVirtualCamInfo) {
    if (!info.vCam) continue;
    info.vCam->object().SetLocalPosition(info.originalVitualCameraLocalPos);
    info.vCam->object().SetLocalRotation(info.originalVitualCameraLocalRot);
    // Without this a later Init would take the scaled value for the original: 40 would become 50,
    // and then 62.5.
    info.vCam->fieldOfView = info.originalFieldOfView;
  }
}

void Director::GiveBackBattle() {
  World* world = Battle();
  if (!world) return;
  const bool arena = world->StageType == eSTAGETYPE::STAGE_PVP;
  if (!arena) World::ShowCursor(false);
  if (m_timeline->end == TimelinePlayer::End::Stop) world->InGameCamera->ActivePlayerLight(true);
  ::Player* player = world->Player.get();
  if (player) player->object().SwitchOn(true);
  if (PauseGameBGM) SoundManager::Instance().ResumeBgm();
  if (SceneCamera* lens = BattleLens()) {
    // With holdCamPosition the values of the last shot have just been handed over and must stay;
    // the culling mask comes back either way.
    if (!holdCamPosition) {
      lens->fieldOfView = mInGameCameraFOV;
      lens->nearPlane = mInGameCameraNearClip;
      lens->farPlane = mInGameCameraFarClip;
    }
    world->InGameCamera->RestoreCullingMask();
  }
  if (player && player->Input()) player->Input()->LockPause = false;

  // ShowGamePlayUI is used only outside the arena and when the screens are wanted. In the other
  // cases the pause is lifted here directly.
  if (showUIAfterEnd && !arena) {
    world->ShowGamePlayUI(showUIAniIndex, Owner.get());
  } else {
    if (showUIAfterEnd) ShowPanel("ArenaPlayPanel");
    world->Pause(false);
  }
  // Shown whatever showUIAfterEnd says.
  if (world->StageType == eSTAGETYPE::STAGE_TRAINING) ShowPanel("SkillTrainingPanel");
}

// ---- Callbacks

void Director::SetCallbackOnStart(std::function<bool(bool)> CallbackOnStart, bool param) {
  OnStart = std::move(CallbackOnStart);
  m_onStartParam = param;
}
void Director::SetCallbackOnEnd(std::function<bool(bool)> CallbackOnEnd, bool param) {
  OnEnd = std::move(CallbackOnEnd);
  m_onEndParam = param;
}
void Director::SetCallbackOnEnd2(std::function<void()> CallbackOnEnd2) {
  OnEnd2 = std::move(CallbackOnEnd2);
}
void Director::SetCallbackOnEnd3(std::function<void()> CallbackOnEnd3) {
  OnEnd3 = std::move(CallbackOnEnd3);
}
// Besides being told at the end, it changes when that comes: while it is set, a timeline standing
// at its last moment counts as finished.
void Director::SetHoldCallbackOnHoldCallback(std::function<void()> CallbackOnHoldCallback) {
  OnHoldCallback = std::move(CallbackOnHoldCallback);
}
// Told last of all, and only after ForceQuit(true).
void Director::SetSkipBtnCallback(std::function<void()> callback) {
  OnSkipBtnCallback = std::move(callback);
}
// Told when the loop first jumps back to its start. EndLoop doesn't tell it.
void Director::SetCallbackOnEndLoopOnce(std::function<void()> callbackOnEndLoopOnce) {
  OnEndLoopOnce = std::move(callbackOnEndLoopOnce);
}
