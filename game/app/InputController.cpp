/*
 * Turns the joystick, keys and buttons into battle events for one heroine. Init ties the panel's
 * buttons and the device's keys to the same handlers, which go through SendButton or straight to
 * SendEvent. In each frame one of the two steering methods places the thumb, and OnFrame reads the
 * direction back from it. mDir is the direction now and mBeforeDir the one last told, so an event
 * goes out only when they differ enough; EndInput tells of the stop.
 */
#include "game/app/InputController.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/LayerCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionMoveByDirection.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/ScreenEffect.h"
#include "game/battle/world/World.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FLocalizeString.h"

REGISTER_CLASS(InputController)

static constexpr float kThumbAlpha = 0.8f, kRestingThumbAlpha = 0.4f;

static BaseCustomInput* Device() {
  // May be null: BindKeys, Pause and OnFrame test it, and the steering methods rely on the test in
  // OnFrame.
  return AppMgr::Instance().CustomInput.get();
}
static bool GameEnded() {
  const World* world = World::Current();
  // Without a world the game doesn't count as ended.
  return world && world->IsEndGame;
}

// What the heroine does now; none when that is another action.
template <class Action>
static const Action* Doing(const Player* player) {
  if (!player || !player->actionSystem()) return nullptr;
  return player->actionSystem()->GetCurrentAction<Action>();
}

static void ShowHint(int textId) {
  constexpr float kSeconds = 2;
  const World* world = World::Current();
  if (world && !world->IsPause)
    world->UIPlay->m_screenEffect->ShowHUD(FLocalizeString::Instance().GetText(textId), {}, false, kSeconds);
}

// One event object is refilled for each send, so whoever keeps the pointer sees the values of
// later events.
InputController::InputController() : mInputEvent(std::make_shared<InputEvent>()) {}

void InputController::Init(int count, UIGamePlayPanel* uiGamePlayPanel) {
  // An owner set earlier through SetOwner stays.
  if (!mOwner) SetOwner(Own<::Player>());
  directionCount = count;
  LockPause = false;
  if (uiGamePlayPanel) {
    m_root = uiGamePlayPanel->joystick.get();
    m_imgBg = uiGamePlayPanel->joystickBg;
    m_imgThumb = uiGamePlayPanel->joystickThumb;
    uiGamePlayPanel->btnAtk->SetPlayer(mOwner.get());
    BindKeys(*uiGamePlayPanel);
    BindButtons(*uiGamePlayPanel);
  }
  isPause = mLockDirection = false;
  // Comes after the panel's part, because InitPos moves the joystick images that were taken from
  // it.
  Reset();
}

void InputController::SetOwner(::Player* player) {
  // Null leaves the former owner and sender in place.
  if (!player) return;
  mOwner = player;
  mInputEvent->sender = player;
}

// Keys, the mouse and gamepads work the panel's buttons.
void InputController::BindKeys(UIGamePlayPanel& panel) {
  BaseCustomInput* device = Device();
  if (!device) return;
  const bool keys = device->InputType == eInputType::KMGP;
  // The joystick on the screen is of use to fingers only.
  if (m_root) m_root->SwitchOn(!keys);

  auto on = [this](void (InputController::*handler)()) -> std::function<void()> { return Bound(this, handler); };
  auto tap = [&](eKeyKind kind, PushButton* button, std::function<void()> call, std::function<void()> held = {}) {
    device->BindButton(kind, button, std::move(call), {}, {}, std::move(held), {}, {});
  };
  if (keys)
    device->BindButton(eKeyKind::Dash, panel.btnDash.get(), on(&Self::OnBtnDash), on(&Self::OnBtnJump), {}, {}, {}, {});
  // In other builds the keys work just dash and, outside PvP, pause.
  if (keys && AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam) {
    const auto brief = [] {  // skills answer to taps alone
      constexpr int kPressBriefly = 9900;
      ShowHint(kPressBriefly);
    };
    // The same handlers as in BindButtons; a change to one must be made in the other as well.
    device->BindButton(eKeyKind::Attack, panel.btnAtk.get(), on(&Self::OnBtnAttack), on(&Self::OnBtnGestureSkill),
                       on(&Self::OnBtnChargeAttackStart), on(&Self::OnBtnChargeAttackEnd),
                       on(&Self::OnBtnAtkPressStart), on(&Self::OnBtnAtkTouchEnd));
    tap(eKeyKind::WeaponSkill, panel.btnWpnSkill.get(), Bound(&panel, &UIGamePlayPanel::OnBtnWpnSkill), brief);
    tap(eKeyKind::SupporterSkill, panel.btnSupporter.get(), Bound(&panel, &UIGamePlayPanel::OnBtnSupporter), brief);
    tap(eKeyKind::USkill, panel.btnUSkill.get(), on(&Self::OnBtnUltimateSkill), brief);
    tap(eKeyKind::ChangeWeapon, panel.BtnWpnChange.get(), Bound(&panel, &UIGamePlayPanel::OnBtnChangeWeapon));
  }
  const World* world = World::Current();
  // In PvP no key pauses. Elsewhere the key is bound for touch devices too, since this doesn't ask
  // for keys.
  if (!world || world->StageType != eSTAGETYPE::STAGE_PVP)
    tap(eKeyKind::Pause, panel.BtnPause.get(), Bound(&panel, &UIGamePlayPanel::OnBtnPause));
}

// The buttons serve one heroine at a time: she takes the place of whom they served before.
void InputController::BindButtons(UIGamePlayPanel& panel) {
  auto on = [this](void (InputController::*handler)()) -> UIButtonPressing::Callbacks {
    return {Bound(this, handler)};
  };
  UIButtonPressing& attack = *panel.btnAtk;
  // Assigning replaces the former callbacks, so a second Init doesn't make one press count twice.
  attack.m_onPressed = on(&Self::OnBtnAttack);
  attack.m_onGestureUp = attack.m_onPressing = on(&Self::OnBtnGestureSkill);
  attack.m_onChargeStart = on(&Self::OnBtnChargeAttackStart);
  attack.m_onChargeEnd = on(&Self::OnBtnChargeAttackEnd);
  attack.m_onPressStart = on(&Self::OnBtnAtkPressStart);
  attack.m_onTouchEnd = on(&Self::OnBtnAtkTouchEnd);

  UIButtonPressing& dash = *panel.btnDash;
  dash.m_onPressed = on(&Self::OnBtnDash);
  dash.m_onGestureUp = dash.m_onPressing = on(&Self::OnBtnJump);

  panel.btnUSkill->onTap.Set(Bound(this, &Self::OnBtnUltimateSkill));
}

// ---- Events

void InputController::SendEvent(eEventType type, bool skipRunStop) {
  if (!mOwner || !mOwner->IsActivate()) return;
  const World* world = World::Current();
  const ::InGameCamera* camera = world ? world->InGameCamera.get() : nullptr;
  // Seen from the side she moves along one axis only; the stick's y stands for the world's z. The
  // part is removed from mDir itself, so callers that copy mDir into mBeforeDir afterwards
  // remember what was really sent: (0.6, 0.8) with Z locked is sent and kept as (0.6, 0).
  if (camera && camera->Mode == eCameraMode::SIDE) {
    if (camera->SideSetting.LockAxis == eAxisType::Z) mDir.y = 0;
    if (camera->SideSetting.LockAxis == eAxisType::X) mDir.x = 0;
  }
  mInputEvent->eventType = type;
  mInputEvent->dir = mDir;
  mInputEvent->beforeDir = mBeforeDir;
  mInputEvent->SkipRunStop = skipRunStop;
  EventMgr::Instance().SendEvent(mInputEvent);
}

bool InputController::Waits() const {
  return GameEnded() || isPause;
}
void InputController::SendButton(eEventType type, ELockBtnFlag lockedBy) {
  if (Takes(lockedBy)) SendEvent(type, false);
}
void InputController::OnBtnAttack() {
  SendButton(eEventType::EVENT_PLAYER_INPUT_ATK, ELockBtnFlag::ATTACK);
}
void InputController::OnBtnJump() {
  SendButton(eEventType::EVENT_PLAYER_INPUT_JUMP, ELockBtnFlag::DASH);
}
void InputController::OnBtnDash() {
  SendButton(eEventType::EVENT_PLAYER_INPUT_DEFENCE, ELockBtnFlag::DASH);
}
void InputController::OnBtnChargeAttackStart() {
  SendButton(eEventType::EVENT_PLAYER_INPUT_CHARGE_ATK_START, ELockBtnFlag::ATTACK);
}
void InputController::OnBtnChargeAttackEnd() {
  constexpr int kHoldLonger = 9903;
  // Looked up before the event goes out, because the event may end the action that is asked about.
  const auto* charge = Doing<ActionChargeAttack>(mOwner.get());
  if (charge && charge->IsStillEmpty()) ShowHint(kHoldLonger);
  SendButton(eEventType::EVENT_PLAYER_INPUT_CHARGE_ATK_END, ELockBtnFlag::ATTACK);
}
void InputController::OnBtnGestureSkill() {
  SendButton(eEventType::EVENT_PLAYER_INPUT_SPECIAL_ATK, ELockBtnFlag::DASH);
}
void InputController::OnBtnAtkPressStart() {
  SendButton(eEventType::EVENT_PLAYER_INPUT_ATK_PRESS_START, ELockBtnFlag::NONE);
}
void InputController::OnBtnAtkTouchEnd() {
  // Goes past the test in SendButton, so that a release arrives even if the button was locked
  // after the press.
  SendEvent(eEventType::EVENT_PLAYER_INPUT_ATK_TOUCH_END, false);
}
void InputController::OnBtnUltimateSkill() {
  SendButton(eEventType::EVENT_PLAYER_INPUT_ULTIMATE_SKILL, ELockBtnFlag::USKILL);
}

// ---- The direction

void InputController::CommandDirection(Vec3 dir) {
  // A locked direction keeps mDir, and the new one is dropped.
  if (!mLockDirection) mDir = dir;
  // Any difference is sent from here, without the least angle that OnFrame asks for.
  if (mDir == mBeforeDir) return;
  SendEvent(eEventType::EVENT_PLAYER_INPUT_DIR, false);
  mBeforeDir = mDir;
}

Vec3 InputController::GetDirection() const {
  // The stick's two axes become a direction in the world; GetRawDirection gives them as they are.
  return isPause ? Vec3() : Utility::Get3DDirFrom2DDir({mDir.x, mDir.y}, true);
}
Vec3 InputController::GetRawDirection() const {
  return isPause ? Vec3() : mDir;
}
void InputController::ResetBeforeDir() {
  mBeforeDir = {};
}

void InputController::InitPos() {
  m_imgBg->object().SetLocalPosition({});
  m_imgThumb->object().SetLocalPosition({});
  mThumbPos = mDir = {};
}
void InputController::Reset() {
  // No finger: SteerByTouch then looks for a new one in the joystick's area.
  mCurFingerId = -1;
  mStartCtrl = false;
  InitPos();
}
// The end of any action makes the last direction forgotten: she may still run there.
void InputController::EndInput() {
  // Makes mDir zero first, so the event below tells of a stop.
  Reset();
  const auto* run = Doing<ActionMoveByDirection>(mOwner.get());
  const bool runsByHand = run && run->Moves() && !mOwner->IsAutoMove;
  // The steering methods call this in every idle frame, and here the repeats end. If (1, 0) was
  // told last, the first call sends zero and clears mBeforeDir; the next finds both zero and stays
  // silent, unless she still runs by hand.
  if (mBeforeDir == mDir && !runsByHand) return;
  SendEvent(eEventType::EVENT_PLAYER_INPUT_DIR, false);
  mBeforeDir = {};
}

bool InputController::Pause(bool pause) {
  // A locked pause changes nothing, yet the answer is true as in the other cases.
  if (LockPause) return true;
  // Zeroes mDir before the event below is sent, which would otherwise carry the old direction into
  // the pause.
  if (pause) InitPos();
  isPause = pause;
  ResetBeforeDir();
  if (pause) {
    // She walks by herself, so that is ended instead of sending a direction.
    if (mOwner && mOwner->IsAutoMove)
      mOwner->SetAutoMove(false);
    else
      SendEvent(eEventType::EVENT_PLAYER_INPUT_DIR, true);
  } else if (const BaseCustomInput* device = Device(); device && device->IsNoTouch()) {
    mCurFingerId = -1;  // it was lifted meanwhile
    mStartCtrl = false;
  }
  return true;
}

void InputController::OnFrame() {
  // The stick has no say while the game waits or has ended, or while an AI leads her.
  if (Waits() || !mOwner || !mOwner->IsActivate() || mOwner->AI()) return;
  const BaseCustomInput* device = Device();
  if (!device) return;
  const bool steered =
      AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam ? SteerByKeys() : SteerByTouch();
  // False means that this frame has no direction to tell; a stop has been told by EndInput where
  // needed.
  if (!steered) return;

  mDir = (m_imgThumb->object().local().position - m_imgBg->object().local().position) / MAX_THUMB_RADIUS;
  if (device->InverseXAxis) mDir.x = -mDir.x;
  if (device->InverseYAxis) mDir.y = -mDir.y;
  if (Length(mDir) <= MIN_MOVE_DISTANCE) {
    mDir = {};  // EndInput tells of the stop
    return;
  }
  // Small turns are held back: with 8 directions a turn must reach 45 degrees, with 16 it must
  // reach 22.5. mBeforeDir stays meanwhile, so slow turning adds up until it is enough.
  if (mDir == mBeforeDir || Angle(mDir, mBeforeDir) < 360.0f / static_cast<float>(directionCount)) return;
  SendEvent(eEventType::EVENT_PLAYER_INPUT_DIR, false);
  mBeforeDir = mDir;
}

void InputController::ShowThumb(Vec3 position) {
  m_imgThumb->colour.a = position == Vec3() ? kRestingThumbAlpha : kThumbAlpha;
}

// These two say whether the thumb tells a direction now.
bool InputController::SteerByTouch() {
  const BaseCustomInput& device = *Device();
  const LayerCamera* camera = LayerCamera::Main();
  if (device.IsNoTouch() || !camera || !m_root) {
    // Once begun, the thumb keeps its place and goes on telling its direction.
    if (mStartCtrl) return true;
    EndInput();
    return false;
  }

  // A finger is chosen by where it is but followed by its id, so it may leave the joystick's area
  // while it steers.
  const Finger finger = mCurFingerId == -1 ? device.GetTouchInJoystickArea() : device.GetTouchByFingerId(mCurFingerId);
  // When the finger is gone this takes the id of the default Finger, so a lost one isn't followed
  // further.
  mCurFingerId = finger.id;
  if (finger.id < 0) return mStartCtrl;
  if (BaseCustomInput::IsOverUI(finger.position)) {
    EndInput();
    return false;
  }
  // Only a finger that lands in the area begins to steer. One that slides in from elsewhere is
  // followed, but mStartCtrl stays false until it is lifted and another lands.
  if (finger.phase == Finger::Phase::Began) {
    mStartCtrl = true;
    InitPos();
  } else if (finger.phase == Finger::Phase::Ended || finger.phase == Finger::Phase::Canceled) {
    // Clears mStartCtrl, so the test below ends the method.
    EndInput();
  }
  if (isPause || !mStartCtrl || mLockDirection) return false;

  // The thumb follows the finger as far as its circle.
  const Vec3 centre = m_root->World().position;
  Vec3 way = camera->PointAt(finger.position) - centre;
  // The point under the finger may lie at another depth than the joystick; only the way across the
  // screen counts.
  way.z = 0;
  const float length = Length(way);
  // With a radius R, a finger at (3R, 4R) is 5R away; the factor 1/5 puts the thumb at (0.6R,
  // 0.8R), in the same direction on the rim.
  mThumbPos = length > MAX_THUMB_RADIUS ? way * (MAX_THUMB_RADIUS / length) : way;
  m_imgThumb->object().SetPosition(centre + mThumbPos);
  ShowThumb(mThumbPos);
  return true;
}

bool InputController::SteerByKeys() {
  const float x = Device()->GetXAxis(), y = Device()->GetYAxis();
  // Comes before the test for a lock, so releasing the keys still stops her while the direction is
  // locked.
  if ((x == 0 && y == 0) || !LayerCamera::Main()) {
    EndInput();
    return false;
  }
  if (isPause || mLockDirection) return false;
  const Vec3 position{x * MIN_MOVE_DISTANCE, y * MIN_MOVE_DISTANCE, 0};
  // Placed in local coordinates, which OnFrame compares with those of the background.
  m_imgThumb->object().SetLocalPosition(position);
  ShowThumb(position);
  mStartCtrl = true;
  return true;
}
