/*
 * Checks components that depend on the device they run on, from the battery display to the touch
 * stick. A test starts its own Engine, hangs components on new objects and fills in their fields
 * by hand. It then changes shared state, such as the clock, Device::Current() or Input, runs
 * frames so that the components take it in, and reads what they wrote into labels, sprites and
 * positions.
 */
#include <gtest/gtest.h>

#include "engine/scene/Engine.h"
#include "engine/services/Device.h"
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/EdgeAnchor.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/TextLabel.h"
#include "game/app/AnchorCtrlForNotch.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/DeviceBatteryAndDate.h"
#include "game/app/DeviceOrientationManager.h"
#include "game/app/VirtualJoystick.h"
#include "game/ui/framework/UIGaugeUnit.h"

namespace {

TEST(DeviceTest, AScreenShowsTheClockAndTheBattery) {
  Engine engine;
  // Hour and minute are both below ten, so "09:05" also proves the padding to two digits.
  SetClock(DateTime::Of(2026, 1, 1, 9, 5), {});
  auto* shown = NewObject("status")->Attach<DeviceBatteryAndDate>();
  auto* label = NewObject("label")->Attach<TextLabel>();
  auto* gauge = NewObject("gauge")->Attach<UIGaugeUnit>();
  auto* bar = NewObject("bar")->Attach<AtlasSprite>();
  auto* plug = NewObject("plug")->Attach<AtlasSprite>();
  gauge->kGaugeSpr = bar;
  shown->kTimeLabel = label;
  shown->kBatteryGauge = gauge;
  shown->kChargingSprite = plug;
  Device::Current().battery = 0.5f;
  Device::Current().charging = false;
  engine.Frame(0.02f);
  EXPECT_EQ(label->text, "09:05");
  EXPECT_EQ(bar->fill, 0.5f);
  EXPECT_EQ(bar->colour, Colour());
  EXPECT_FALSE(plug->object().ownSwitch());
  Device::Current().charging = true;
  engine.Frame(0.02f);
  EXPECT_EQ(bar->colour.r, 0);
  EXPECT_TRUE(plug->object().ownSwitch());
}

TEST(DeviceTest, NotchedPhonesGetRoomAtTheSides) {
  for (const char* model : {"iPhone10,3", "another"}) {
    Engine engine({.width = 2436, .height = 1125});
    Device::Current().model = model;
    auto* anchor = NewObject("left")->Attach<EdgeAnchor>();
    anchor->side = Pivot::BottomLeft;
    SceneObject* panel = NewObject("panel");
    SceneObject* holder = NewObject("holder");
    // Off while its fields are filled, so that switching it on finds the mode, the panel and the
    // anchors in place.
    holder->SwitchOn(false);
    auto* control = holder->Attach<AnchorCtrlForNotch>();
    control->mode = AnchorCtrlForNotch::RatioMode::FitToNotch;
    control->blackPanel_L = panel;
    control->anchorList = {anchor};
    holder->SwitchOn(true);
    EXPECT_FALSE(anchor->switchedOn());
    engine.Frame(0.02f);
    engine.Frame(0.02f);
    bool notched = AnchorCtrlForNotch::IsiPhoneX();
    EXPECT_EQ(anchor->switchedOn(), notched);
    EXPECT_EQ(anchor->pixelOffset.x, notched ? 90 : 0);
    // The figure agrees with a screen 720 units high: half the width is 2436 * 720 / 1125 / 2 =
    // 779.52 units, less the 90 pixels, which are 57.6 units.
    EXPECT_NEAR(panel->local().position.x, notched ? -721.92f : 0, 0.01f);
  }
}

TEST(DeviceTest, NoOrientationIsFollowed) {
  Engine engine;
  // The Ref is false right after the attach: the component has its own object removed at once,
  // before a frame runs.
  Ref<SceneObject> holder = NewObject("follower");
  holder->Attach<DeviceOrientationManager>();
  EXPECT_FALSE(holder);
  engine.Frame(0.02f);
}

TEST(DeviceTest, TheLobbysStickFollowsTheFingerUpToItsRim) {
  Engine engine;
  AppMgr::Instance();
  SceneObject* root = NewObject("UIRoot");
  root->Attach<ScreenScaler>();
  NewObject("camera", root)->Attach<LayerCamera>();
  SceneObject* holder = NewObject("stick", root);
  auto* stick = holder->Attach<VirtualJoystick>();
  stick->sprBg = NewObject("back", holder)->Attach<AtlasSprite>();
  stick->sprThumb = NewObject("thumb", holder)->Attach<AtlasSprite>();
  holder->SetLocalPosition({-500, -250, 0});  // 140, 110 on the screen
  auto drag = [&](Vec2 to) {
    Input::InjectMouse(to);
    engine.Frame(0.02f);
    engine.Frame(0.02f);
    return stick->rawDir();
  };
  drag({140, 110});
  Input::InjectKey(Key::kMouse, true);
  EXPECT_EQ(drag({145, 110}), Vec3());  // too little
  // 160 pixels to the right are more than the stick allows: the thumb stops at 90, and the
  // direction is 360, four times that.
  EXPECT_NEAR(drag({300, 110}).x, 360, 0.1f);
  EXPECT_NEAR(stick->sprThumb->object().local().position.x, 90, 0.1f);
  Input::InjectKey(Key::kMouse, false);
  EXPECT_EQ(drag({300, 110}), Vec3());
  EXPECT_EQ(stick->sprThumb->object().local().position, Vec3());
}

}  // namespace
