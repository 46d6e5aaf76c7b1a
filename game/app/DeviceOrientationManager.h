/*
 * Declares the manager with its insets, in pixels, and its rectangles, in interface units. The
 * frame and focus callbacks lead to CheckDeviceOrientation, and a new orientation leads on to
 * ResizePanel. The scaler of the interface's root is looked up when needed and kept in uiRoot_.
 */
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>

#include "engine/base/Enum.h"
#include "engine/services/Device.h"
#include "game/app/Singletons.h"

class ScreenScaler;

// Fits the panels of screens to the device's orientation. This client handles none: it removes itself when it is made.
class DeviceOrientationManager : public MonoSingleton<DeviceOrientationManager> {
  CLASS(DeviceOrientationManager, MonoSingleton<DeviceOrientationManager>)
 public:
  NESTED_ENUM(ePHONESTATE, std::int32_t, NONE, DEFAULT, IPHONE_X)
  struct cEdgeInset {
    int Left{}, Bottom{}, Right{}, Top{}, Width{}, Height{};
  };
  struct cRect {
    float X{}, Y{}, Width{}, Height{}, Left{}, Bottom{}, Right{}, Top{}, ScreenWidth{}, ScreenHeight{};
    // The rectangle after half a turn: X 10, Left 44, Right 0 become X -10, Left 0, Right 44. The
    // values follow the order of the members above, so a new member must be added here too.
    cRect Flip() const { return {-X, -Y, Width, Height, Right, Top, Left, Bottom, ScreenWidth, ScreenHeight}; }
  };

  ePHONESTATE CurrentPhoneState = ePHONESTATE::NONE;
  DeviceOrientation CurrentOrientation() const { return currentOrientation_; }

  bool CheckDeviceOrientation();
  static DeviceOrientation GetDeviceOrientation();
  void SetDeviceOrientation(DeviceOrientation orientation);
  void ResizePanel(SceneObject* root, bool clip = false);
  const cRect* GetRect() const;
  const cEdgeInset* GetPhoneEdgeInset() const;
  std::optional<cRect> CalculateUIRect();
  static ePHONESTATE GetCurrentPhoneState() { return ePHONESTATE::DEFAULT; }
  void GetUIRoot();
  void OnLevelFinishedLoading();

  void OnCreated() override { SetUp(); }
  // Runs SetUp if OnCreated hasn't; isSetUp_ keeps it from acting twice.
  void OnFirstFrame() override { SetUp(); }
  void OnFrame() override;
  void OnFocus(bool focus) override;

 private:
  void SetUp();

  bool isSetUp_ = false;
  DeviceOrientation currentOrientation_ = DeviceOrientation::Unknown;
  std::map<ePHONESTATE, cEdgeInset> edgeInsets_;
  std::optional<cRect> leftRect_, rightRect_;
  Ref<ScreenScaler> uiRoot_;
};
