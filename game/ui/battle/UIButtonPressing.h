#pragma once
#include <functional>
#include <vector>

#include "engine/ui/PushButton.h"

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
  void Init();  // as before a press
  void DeactivateGestureEffect() { gestureEffect->SwitchOn(false); }

  void OnPressed(bool down) override;
  void OnTapped() override;
  void OnDraggedOut(SceneObject* under) override;
  void OnCreated() override;
  void OnDisabled() override;
  void OnFrame() override;

 protected:
  virtual void OnPressed();   // the release, one frame later
  virtual void OnPressing();  // each frame until then

 private:
  void BeginPress();
  void EndPress();
  Routine ExecuteOnPressing();
  Routine StartCharge();
  static void Call(Callbacks callbacks);

  Ref<Player> m_player;
  eBtnState m_btnState{};
  int m_pressedCount = 0;      // 1 from a release until it was dealt with
  bool m_doPoressing = false;  // this touch was a hold, a charge or a swipe
  eSelectDirection m_eSelectDir{};
  Vec2 m_pressPos, m_pressingPos, m_pressedPos;  // pixels: at the press, the swipe and the release
  double m_checkChargeTime = 0;                  // when it was pressed, in real time
  double m_checkDeltaTime = -1;                  // when the first of two releases was; -1: none yet
  float m_minDistance = 0;                       // of a swipe, in interface units
  std::shared_ptr<PointerTouch> m_touch;
};
DESCRIBE(UIButtonPressing, gestureEffect, m_pressingTime, m_chargeTime, m_maxChargeCount, m_pressOnClick)
