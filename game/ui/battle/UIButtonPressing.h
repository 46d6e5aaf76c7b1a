#pragma once
#include <functional>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/ui/PushButton.h"

class Particles;
class Player;

// A button of the battle that tells taps, holds, charges, swipes and double taps apart.
class UIButtonPressing : public PushButton {
  CLASS(UIButtonPressing, PushButton)
 public:
  NESTED_ENUM(eBtnState, std::int32_t, None, Pressing, Pressed)
  NESTED_ENUM(eSelectDirection, std::int32_t, None, Up, Right, Left, Down)
  using Callbacks = std::vector<std::function<void()>>;

  Part<SceneObject> gestureEffect;
  Callbacks m_onPressStart, m_onPressEnd, m_onPressing, m_onChargeStart, m_onChargeEnd, m_onPressed, m_onGestureUp,
      m_onGestureSide, m_onTouchEnd;
  float m_pressingTime = 0.2f;  // seconds until a press is a hold; 0: never
  float m_chargeTime = 0.8f;    // seconds of one step of a charge; 0: none
  int m_maxChargeCount = 1;
  bool m_pressOnClick = true;  // a press is a tap already

  int pressingCount = 0;    // steps that the last charge reached
  double deltaTime = 0;     // seconds between the last two releases
  bool lockCharge = false;  // this touch is no charge

  void SetPlayer(Player* player);
  void Init();
  void DeactivateGestureEffect() { gestureEffect->SwitchOn(false); }
};
DESCRIBE(UIButtonPressing, gestureEffect, m_pressingTime, m_chargeTime, m_maxChargeCount, m_pressOnClick)
