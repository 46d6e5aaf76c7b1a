#pragma once
#include <array>
#include <cstdint>
#include <functional>

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/input/Input.h"
#include "engine/scene/Component.h"

class PushButton;

ENUM(eInputType, std::int32_t, Touch, KMGP)  // fingers, or keyboard, mouse and gamepad

// What keys mean. Players may change the keys of the kinds up to PCCount.
ENUM(eKeyKind, std::int32_t, None, Left, Right, Up, Down, Pause, Attack, Dash, WeaponSkill, SupporterSkill, USkill,
     ChangeWeapon, PCCount, Select, MouseRight, FigureRotX, FigureRotY, FigureRotZ, PadLB, PadRB, Count)

class BaseCustomInput;

// The keys of one kind, and what they do in a battle.
struct sKeyMapping {
  eKeyKind mKind = eKeyKind::None;
  int mKeyMobile = 0, mKeyPC = 0, mKeyPad = 0;  // codes; 0 for none

  bool mbBind = false;
  Ref<PushButton> mUIBtn;
  std::function<void()> mOnClick, mOnPressing1, mOnPressing2, mOnPressed, mOnPressStart, mOnTouchEnd;
  float mHoldTime = 0.3f;  // a longer press is a hold, and no click
  DateTime mCheckTime;     // when the press began
  DateTime mLastHeld;      // the last frame that saw it
  DateTime mDeltaTime;     // of the first of two releases
  bool mHolding = false;   // the hold was told

  eKeyKind GetKeyKind() const { return mKind; }
  int GetMobileKey() const { return mKeyMobile; }
  int GetPCKey() const { return mKeyPC; }
  int GetGamePadKey() const { return mKeyPad; }
  void ChangeKeyboardKey(int newKey) { mKeyPC = newKey; }

  void Update(const BaseCustomInput& input);

 private:
  void Press(DateTime now);
  void Release(DateTime now);
  void Forget();
};

// What the player does, whatever the device. There is one for the whole run: AppMgr::Instance().CustomInput.
class BaseCustomInput : public Component {
  CLASS(BaseCustomInput, Component)
 public:
  bool InverseXAxis = false, InverseYAxis = false;  // of the movement stick
  bool InverseCameraXAxis = false, InverseCameraYAxis = false;
  bool LockCursor = false;
  eInputType InputType = eInputType::KMGP;
  bool IsTouchBegin = false, IsTouchEnd = false, IsTouching = false;  // the first contact, in this frame
  bool IsSubTouchBegin = false, IsSubTouchEnd = false;                // the second one
  bool IsMultiTouch = false;
  float Delta = 0;  // zoom
  Vec3 DeltaPos;    // drag of the first contact, and with two of them
  Vec3 MultiTouchDeltaPos;
  float Sensitivity = 15;
  bool IsShowCursor = false;

  virtual void OnStart() = 0;  // each scene's manager calls it
  virtual void ShowCursor(bool show) = 0;
  virtual Vec3 GetTouchPos() const = 0;  // pixels
  virtual bool IsOverUI() const = 0;
  virtual void Init(bool useCustomCursor);
  virtual void UseCustomCursor(bool use) { mUseCustomCursor = use; }
  virtual void SetSensitivity(float sensitivity) { Sensitivity = sensitivity; }
  virtual Finger GetTouchByFingerId(int fingerId) const;  // of id -1 when there is no such contact
  virtual Finger GetTouchInJoystickArea() const;
  virtual Finger GetTouchOutJoystickArea() const;
  virtual void InitTouch();
  void OnFrame() override;

  bool GetButton(eKeyKind kind, bool gamePadOnly = false) const;
  bool GetButtonDown(eKeyKind kind) const;
  bool GetButtonUp(eKeyKind kind) const;
  bool IsNoTouch() const { return !IsTouchBegin && !IsTouchEnd && !IsTouching; }

  float GetXAxis(bool gamePadOnly = false) const;
  float GetYAxis(bool gamePadOnly = false) const;
  float GetMouseXAxis() const;
  float GetMouseYAxis() const;
  float GetRStickXAxis() const;
  float GetRStickYAxis() const;
  float GetDPadXAxis() const;
  float GetDPadYAxis() const;

  // Ties keys to an on-screen button of the battle and to callbacks; each may be none.
  void BindButton(eKeyKind kind, PushButton* uiBtn, std::function<void()> onClick, std::function<void()> onPressing1,
                  std::function<void()> onPressing2, std::function<void()> onPressed,
                  std::function<void()> onPressStart, std::function<void()> onTouchEnd, float holdTime = 0.3f);
  void ChangeShowKeyMapping(eKeyKind kind, bool isKeyboard);
  static bool UsedGamePadLast();     // else the keyboard and the mouse
  void SetLastDevice(bool gamePad);  // and shows its keys
  void ShowKeyHints();               // on the buttons of a fight: the keys of the device that was used last

  sKeyMapping* GetKeyMapping(eKeyKind kind);
  const sKeyMapping* GetKeyMapping(eKeyKind kind) const;
  const sKeyMapping* GetKeyMapping(int keyCode) const;  // among the kinds that players may change
  bool IsConflictPCKeyCode(eKeyKind kind, int keyCode) const;
  void ChangePCKey(eKeyKind kind, int newKey);
  void InitPCKeyMapping();
  void SavePCKeySettings() const;
  void LoadPCKeySettings();
  static int GetTextID(eKeyKind kind);
  // Escape was let go, or the gamepad's B. What closed at the press would leave the release to the fight behind it.
  static bool WentBack();
  static bool PadWentBack();
  static bool IsOverUI(Vec2 pixels);

 protected:
  static float WayOf(float stick);  // in this frame: the mouse tells how far, a stick how fast
  bool mUseCustomCursor = false;
  Vec3 mTouchPos, mBeforeTouchPos;

 private:
  std::vector<sKeyMapping> keys_;  // in the order they were entered
};
