#pragma once
#include <functional>

#include "game/app/BaseCustomInput.h"

// Keyboard, mouse and gamepad, with a cursor of the game's own.
class CustomPCInput : public BaseCustomInput {
  CLASS(CustomPCInput, BaseCustomInput)
 public:
  // Preferences of the camera's axes; 0: turned round.
  static constexpr const char *kUpDown = "Camera.UpDownToggle", *kRightLeft = "Camera.RightLeftToggle";

  std::function<void()> OnKeyMappingCallBack;  // the key hints changed between keyboard and gamepad
  bool UseGamePad() const { return useGamePad_; }

  void OnStart() override;
  void ShowCursor(bool show) override;
  Vec3 GetTouchPos() const override;
  using BaseCustomInput::IsOverUI;
  bool IsOverUI() const override;
  void Init(bool useCustomCursor) override;
  void UseCustomCursor(bool use) override;
  void OnFrame() override;

 private:
  void MakeCursor();
  bool UpdateCursor();
  void PointWithGamePad() const;
  void CheckController();
  void SwitchTo(bool gamePad);
  void UpdateDrag();

  Ref<SceneObject> cursor_;
  bool useGamePad_ = false;  // it moves the cursor
  Vec2 beforeMousePos_;      // pixels
};
