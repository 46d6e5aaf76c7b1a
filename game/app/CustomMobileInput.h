/*
 * Declares the touch screen's variant of the input; there is no cursor, so showing one does
 * nothing.
 */
#pragma once
#include "game/app/BaseCustomInput.h"

// Fingers on a screen.
class CustomMobileInput : public BaseCustomInput {
  CLASS(CustomMobileInput, BaseCustomInput)
 public:
  void OnStart() override {}
  void ShowCursor(bool) override {}
  Vec3 GetTouchPos() const override;
  using BaseCustomInput::IsOverUI;
  // Declaring this hides the base's overload that takes a position; the using declaration brings
  // it back.
  bool IsOverUI() const override;
  void Init(bool useCustomCursor) override;
  Finger GetTouchByFingerId(int fingerId) const override;
  Finger GetTouchInJoystickArea() const override;
  Finger GetTouchOutJoystickArea() const override;
  void OnFrame() override;

 private:
  int first_ = -1;  // the finger that drags
};
