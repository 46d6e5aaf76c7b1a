/*
 * Tells taps, holds, charges and swipes on one button apart and calls the list of callbacks for
 * each. A press starts the timed routines; a release is just noted by EndPress, and the next
 * OnFrame handles it in the OnPressed without arguments. Init brings the button back to rest after
 * a gesture.
 */
#include "game/ui/battle/UIButtonPressing.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Clock.h"
#include "engine/ui/ScreenScaler.h"
#include "game/battle/player/Player.h"

REGISTER_CLASS(UIButtonPressing)

void UIButtonPressing::OnCreated() {
  Base::OnCreated();
  const TapArea* area = Own<TapArea>();
  // Half the button's width and a bit: at a width of 100 a swipe has to go beyond 50.5.
  m_minDistance = (area ? area->Box().width : 0) / 2 + 0.5f;
}

void UIButtonPressing::SetPlayer(Player* player) {
  m_player = player;
}

// One after another; they may change their own list.
void UIButtonPressing::Call(Callbacks callbacks) {
  for (const auto& callback : callbacks) callback();
}

void UIButtonPressing::Init() {
  lockCharge = m_doPoressing = false;
  m_eSelectDir = eSelectDirection::None;
  m_btnState = eBtnState::None;
  m_pressedCount = 0;
  m_pressPos = m_pressingPos = m_pressedPos = {};
  m_touch = nullptr;
  deltaTime = 0;
}

void UIButtonPressing::OnDisabled() {
  Base::OnDisabled();
  Init();  // nobody will tell of the release
}

void UIButtonPressing::OnPressed(bool down) {
  // A release that OnFrame hasn't handled yet blocks further input until Init sets the count back
  // to 0.
  if (m_pressedCount > 0) return;
  m_touch = PointerListener::CurrentTouch();
  if (m_touch) m_pressPos = down ? m_touch->position : m_pressPos;
  Base::OnPressed(down);
  if (down)
    BeginPress();
  else
    EndPress();
}

void UIButtonPressing::BeginPress() {
  if (m_pressOnClick) OnTapped();
  m_btnState = eBtnState::Pressing;
  if (m_pressingTime > 0) Run(ExecuteOnPressing(), "ExecuteOnPressing");
  if (m_chargeTime <= 0) return;
  m_checkChargeTime = Clock::RealTime();
  pressingCount = 0;
  Run(StartCharge(), "StartCharge");
}

Routine UIButtonPressing::ExecuteOnPressing() {
  co_yield Seconds(m_pressingTime);
  m_doPoressing = true;
  Call(m_onPressing);
}
Routine UIButtonPressing::StartCharge() {
  Call(m_onPressStart);
  co_yield Seconds(m_chargeTime);
  if (lockCharge) co_return;
  m_doPoressing = true;
  Call(m_onChargeStart);
}

void UIButtonPressing::EndPress() {
  const double now = Clock::RealTime();
  // Releases go in pairs: the first stores its time, the second takes the difference and resets to
  // -1. Releases at 10.0 and 10.3 give 0.3.
  const bool second = m_checkDeltaTime >= 0;
  if (second) deltaTime = now - m_checkDeltaTime;
  m_checkDeltaTime = second ? -1 : now;

  m_btnState = eBtnState::Pressed;
  m_pressedCount = 1;
  Halt("ExecuteOnPressing");
  Halt("StartCharge");
}

void UIButtonPressing::OnFrame() {
  Base::OnFrame();
  if (m_btnState == eBtnState::Pressing) {
    OnPressing();
  } else if (m_btnState == eBtnState::Pressed) {
    m_btnState = eBtnState::None;
    OnPressed();
  }
}

// A swipe.
void UIButtonPressing::OnPressing() {
  if (!m_touch) return;
  const ScreenScaler* scaler = ScreenScaler::Above(object());
  // Touches are in pixels and m_minDistance in interface units, so the way is converted before
  // they are compared.
  const Vec2 way = (m_touch->position - m_pressPos) * (scaler ? scaler->UnitsPerPixel() : 1);
  const bool sideways = std::abs(way.x) > std::abs(way.y);
  const float distance = sideways ? way.x : way.y;
  if (std::abs(distance) <= m_minDistance) return;

  m_eSelectDir = sideways ? (distance < 0 ? eSelectDirection::Left : eSelectDirection::Right)
                          : (distance < 0 ? eSelectDirection::Down : eSelectDirection::Up);
  m_pressingPos = m_touch->position;
  Call(sideways ? m_onGestureSide : m_onGestureUp);
  Init();
  // Set after Init, which clears it. When no charges are counted, the release that follows then
  // ends without m_onPressed.
  m_doPoressing = true;
}

void UIButtonPressing::OnPressed() {
  Call(m_onTouchEnd);
  if (!m_touch) return;
  if (m_doPoressing) {
    if (lockCharge || m_maxChargeCount < 1) return Init();
    // Counts full charge times: 1.2 seconds held at 0.5 each is 2.4, cut to 2, and
    // m_maxChargeCount is the limit. With a count of 0 it goes on below as an ordinary press.
    const double steps = m_chargeTime > 0 ? (Clock::RealTime() - m_checkChargeTime) / m_chargeTime : 0;
    pressingCount = static_cast<int>(std::clamp(steps, 0.0, static_cast<double>(m_maxChargeCount)));
    if (pressingCount > 0) {
      Call(m_onChargeEnd);
      return Init();
    }
  }
  m_pressedPos = m_touch->position;
  Call(m_onPressed);
  Call(m_onPressEnd);
  Init();
}

// Told by the interface behind a release on the button; a press calls it, too.
void UIButtonPressing::OnTapped() {
  // A hold or swipe still open is finished first, so that its callbacks come before the tap's.
  if (m_doPoressing) OnPressed();
  Base::OnTapped();
}

// Only empty screen lets go of it.
void UIButtonPressing::OnDraggedOut(SceneObject* under) {
  const ScreenScaler* root = ScreenScaler::Above(object());
  if (root && under == &root->object()) Base::OnDraggedOut(under);
}
