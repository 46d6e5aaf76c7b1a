/*
 * Injects fingers, keys, mouse positions and stick axes, runs frames and checks what the phone and
 * PC inputs make of them. Start sets the service before the manager is first asked for, because
 * that decides which input exists. An injected event is seen in the next frame, so the steps are
 * inject, Frame, look. The PC tests also cover saved keys, battle buttons, the pointer that mouse
 * and gamepad share, and the camera options.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/assets/AssetPackage.h"
#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScreenScaler.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/CustomMobileInput.h"
#include "game/app/CustomPCInput.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "game/ui/battle/UIButtonPressing.h"

namespace {

using Phase = Finger::Phase;

class CustomInputTest : public testing::Test {
 protected:
  // Must come before any other use of AppMgr in the test, or the service is written too late. The
  // cast to a reference throws if the other kind of input was made, so a wrong choice ends the
  // test here.
  template <class T>
  T& Start(Config::eServiceType service) {
    FindBuiltIn<Config>("System/Config")->m_ServiceType = service;
    return dynamic_cast<T&>(*AppMgr::Instance().CustomInput);
  }
  CustomMobileInput& StartPhone() { return Start<CustomMobileInput>(Config::eServiceType::Global); }
  CustomPCInput& StartPC() { return Start<CustomPCInput>(Config::eServiceType::Steam); }
  void Frame() { engine.Frame(0.02f); }

  Engine engine;
};

TEST_F(CustomInputTest, FingersDragAndZoom) {
  CustomMobileInput& input = StartPhone();
  Frame();
  EXPECT_TRUE(input.IsNoTouch());
  Input::InjectTouch(7, Phase::Began, {100, 100});
  Frame();
  // The frame of the first contact reports only the beginning; IsTouching follows one frame later.
  EXPECT_TRUE(input.IsTouchBegin && !input.IsTouching);
  Input::InjectTouch(7, Phase::Moved, {110, 105});
  Frame();
  EXPECT_TRUE(input.IsTouching);
  EXPECT_EQ(input.DeltaPos, (Vec3{10, 5, 0}));

  Input::InjectTouch(8, Phase::Began, {200, 300});
  Frame();
  EXPECT_TRUE(input.IsMultiTouch && input.IsSubTouchBegin);
  // With the second finger just down there is no earlier distance to compare with, so neither zoom
  // nor drag may jump.
  EXPECT_EQ(input.Delta, 0);
  EXPECT_EQ(input.MultiTouchDeltaPos, Vec3());
  // Finger 7 rests at (110, 105), so the distance grows from about 215 to 438 and Delta is
  // positive. Moving back makes it negative.
  Input::InjectTouch(8, Phase::Moved, {300, 500});
  Frame();
  EXPECT_GT(input.Delta, 0);
  Input::InjectTouch(8, Phase::Moved, {200, 300});
  Frame();
  EXPECT_LT(input.Delta, 0);
  Input::InjectTouch(8, Phase::Ended, {200, 300});
  Frame();
  EXPECT_TRUE(input.IsSubTouchEnd);
  // The end is reported for one frame, and only the frame after it drops the multi-touch state.
  Frame();
  EXPECT_TRUE(!input.IsMultiTouch && input.Delta == 0);

  // The stick's area is the lower left corner: 30 % by 45 % of the screen.
  Input::InjectTouch(9, Phase::Began, {500, 600});
  // On a screen of 1280 x 720 the area reaches to 384 x 324. Finger 7 at (110, 105) lies inside,
  // finger 9 at (500, 600) outside.
  Frame();
  EXPECT_EQ(input.GetTouchInJoystickArea().id, 7);
  EXPECT_EQ(input.GetTouchOutJoystickArea().id, 9);
  EXPECT_EQ(input.GetTouchByFingerId(9).position, (Vec2{500, 600}));
  // A finger that is gone is answered with the id -1.
  EXPECT_EQ(input.GetTouchByFingerId(8).id, -1);
  // A canceled finger has to count as lifted too, or the input would never come back to no touch.
  Input::InjectTouch(7, Phase::Canceled, {110, 105});
  Input::InjectTouch(9, Phase::Ended, {500, 600});
  Frame();
  EXPECT_TRUE(input.IsTouchEnd);
  Frame();
  EXPECT_TRUE(input.IsNoTouch());
}

TEST_F(CustomInputTest, AFingerThatStaysDragsFromWhereItIs) {
  CustomMobileInput& input = StartPhone();
  Input::InjectTouch(1, Phase::Began, {100, 100});
  Input::InjectTouch(2, Phase::Began, {900, 500});
  Frame();
  Frame();
  // The remaining finger takes over at (900, 500). Measured from the first one's (100, 100), the
  // drag would leap by (800, 400), so it has to start at zero; the later move to 910 then gives
  // 10.
  Input::InjectTouch(1, Phase::Ended, {100, 100});
  Frame();
  Frame();
  EXPECT_TRUE(input.IsTouching);
  EXPECT_EQ(input.DeltaPos, Vec3());
  Input::InjectTouch(2, Phase::Moved, {910, 500});
  Frame();
  EXPECT_EQ(input.DeltaPos, (Vec3{10, 0, 0}));
}

TEST_F(CustomInputTest, KeysAreReboundAndKept) {
  CustomPCInput& input = StartPC();
  EXPECT_EQ(input.GetKeyMapping(Key::kMouse)->GetKeyKind(), eKeyKind::Attack);
  // A key doesn't conflict with the action that already has it, only with another one.
  EXPECT_FALSE(input.IsConflictPCKeyCode(eKeyKind::Attack, Key::kMouse));
  EXPECT_TRUE(input.IsConflictPCKeyCode(eKeyKind::Dash, Key::kMouse));
  input.ChangePCKey(eKeyKind::Attack, 'k');
  // PCCount is no action to bind: saving leaves no entry for it.
  input.ChangePCKey(eKeyKind::PCCount, 'k');
  input.SavePCKeySettings();
  EXPECT_EQ(Preferences::GetInt("KeySetting_Attack"), 'k');
  EXPECT_TRUE(Preferences::Has("KeySetting_PadRB"));
  EXPECT_FALSE(Preferences::Has("KeySetting_PCCount"));
  // Brings back the defaults in memory only. The saved keys stay, so loading afterwards restores
  // 'k'.
  input.InitPCKeyMapping();
  EXPECT_EQ(input.GetKeyMapping(eKeyKind::Attack)->GetPCKey(), Key::kMouse);
  // A saved 0 means no key and is kept as such; it isn't taken for a missing entry and replaced by
  // the default.
  Preferences::SetInt("KeySetting_Dash", 0);
  input.LoadPCKeySettings();
  EXPECT_EQ(input.GetKeyMapping(eKeyKind::Attack)->GetPCKey(), 'k');
  EXPECT_EQ(input.GetKeyMapping(eKeyKind::Dash)->GetPCKey(), 0);

  Input::InjectKey('k', true);
  // With both directions held, 'a' wins and the axis is -1, not 0.
  Input::InjectKey('a', true);
  Input::InjectKey('d', true);
  Frame();
  EXPECT_TRUE(input.GetButtonDown(eKeyKind::Attack) && !input.GetButton(eKeyKind::Attack, true));
  EXPECT_FALSE(input.GetButton(eKeyKind::Dash) || input.GetButton(eKeyKind::None));
  EXPECT_EQ(input.GetXAxis(), -1);
  EXPECT_EQ(input.GetTextID(eKeyKind::Attack), 552);
  EXPECT_EQ(input.GetTextID(eKeyKind::PadLB), 0);
}

TEST_F(CustomInputTest, BattleButtonsTellClicksFromHoldsInRealTime) {
  CustomPCInput& input = StartPC();
  std::string said;
  // The returned function keeps the text pointer by value, as the parameter is gone by the time a
  // button calls it; the string it adds to is shared.
  auto say = [&](const char* what) { return [&said, what] { said += what; }; };
  auto* button = NewObject("Attack")->Attach<UIButtonPressing>();
  input.BindButton(eKeyKind::WeaponSkill, button, say("click "), say("hold "), say("hold2 "), say("pressed "), nullptr,
                   say("end "), 0.5f);
  auto wait = [&](double seconds) {
    // Rounds to whole frames, because 0.6 / 0.05 can come out just under 12 and cutting it off
    // would lose a frame.
    for (int frames = static_cast<int>(std::lround(seconds / 0.05)); frames > 0; --frames) engine.Frame(0.05f);
  };
  // The extra frame after the release lets the input notice it before the pause starts.
  auto press = [&](double seconds, double pause = 0) {
    Input::InjectKey('q', true);
    wait(seconds);
    Input::InjectKey('q', false);
    engine.Frame(0.05f);
    wait(pause);
  };
  press(0.1);
  EXPECT_EQ(said, "");  // no battle runs
  AppMgr::Instance().SetSceneType(AppMgr::eSceneType::Stage);
  // 0.25 seconds stay below the bound 0.5, so this is a click; the 0.6 further down pass it and
  // give the hold calls with no click.
  press(0.25, 0.25);
  EXPECT_EQ(said, "click end ");
  EXPECT_EQ(button->deltaTime, 0);
  said.clear();
  press(0.6, 2);
  EXPECT_EQ(said, "hold hold2 pressed end ");
  EXPECT_NEAR(button->deltaTime, 0.9, 0.01);
  press(0.1);
  EXPECT_EQ(button->deltaTime, 0);
  said.clear();
  World::Instance().StageType = eSTAGETYPE::STAGE_SPECIAL;
  press(0.1);
  EXPECT_EQ(said, "");

  // Let go while it doesn't count, a press leaves nothing for the next one.
  World::Instance().StageType = eSTAGETYPE::STAGE_MAIN_STORY;
  Input::InjectKey('q', true);
  wait(0.1);
  World::Instance().StageType = eSTAGETYPE::STAGE_SPECIAL;
  Input::InjectKey('q', false);
  wait(1);
  World::Instance().StageType = eSTAGETYPE::STAGE_MAIN_STORY;
  press(0.1);
  // The first "end" belongs to the press that was broken off, which gives no click. The whole
  // press after it gives "click end".
  EXPECT_EQ(said, "end click end ");
}

TEST_F(CustomInputTest, MouseAndStickTakeTheCursorFromEachOther) {
  CustomPCInput& input = StartPC();
  // The input hangs its own cursor under this object, so it has to exist before OnStart.
  NewObject("UIRoot")->Attach<ScreenScaler>();
  int told = 0;
  input.OnKeyMappingCallBack = [&] { ++told; };
  Input::InjectMouse({740, 460});
  Frame();
  input.OnStart();
  Frame();
  EXPECT_TRUE(input.IsShowCursor);
  EXPECT_FALSE(Input::CursorVisible());
  EXPECT_EQ(input.GetTouchPos(), (Vec3{740, 460, 0}));
  const SceneObject& cursor = *Scenes::ObjectNamed("UIRoot")->children()[0];
  // Local positions count from the middle of the screen: (740, 460) less (640, 360) is (100, 100).
  EXPECT_EQ(cursor.local().position, (Vec3{100, 100, -150}));
  EXPECT_GT(cursor.Own<Panel>()->depth, 1'000'000);  // in front of popups and drop-down lists

  Input::InjectAxis("GamePad L XAxis", 1);
  for (int i = 0; i < 30; ++i) Frame();
  EXPECT_TRUE(input.UseGamePad());
  EXPECT_EQ(Preferences::GetInt("KeyMappingType"), 1);
  EXPECT_EQ(input.GetTouchPos().x, 1280);  // stops at the edge
  // While locked, the pointer ignores the mouse. The position injected meanwhile isn't lost: it
  // takes effect once the lock is off and the stick is at rest.
  input.LockCursor = true;
  Input::InjectMouse({10, 10});
  Frame();
  EXPECT_EQ(input.GetTouchPos().x, 1280);
  input.LockCursor = false;
  Input::InjectAxis("GamePad L XAxis", 0);
  Frame();
  EXPECT_FALSE(input.UseGamePad());
  EXPECT_EQ(Preferences::GetInt("KeyMappingType"), 0);
  EXPECT_EQ(input.GetTouchPos(), (Vec3{10, 10, 0}));
  // Told once for the change to the gamepad and once for the change back, not in every frame.
  EXPECT_EQ(told, 2);

  input.ShowCursor(false);
  EXPECT_TRUE(Input::CursorLocked());
  Input::InjectAxis("GamePad R XAxis", 0.5f);
  Frame();
  // With the pointer hidden, the right stick fills the same DeltaPos that a dragging finger does.
  EXPECT_EQ(input.DeltaPos, (Vec3{7.5f, 0, 0}));
}

TEST_F(CustomInputTest, TheSignsChangeWithTheDeviceWhileThePointerIsAway) {
  CustomPCInput& input = StartPC();
  NewObject("UIRoot")->Attach<ScreenScaler>();
  Frame();
  input.OnStart();
  Frame();
  input.ShowCursor(false);  // as in a fight
  // Presses and releases within two frames, then tells which device was used last. The release
  // keeps one key from counting in the next check.
  const auto shownBehind = [&](int key) {
    Input::InjectKey(key, true);
    Frame();
    Input::InjectKey(key, false);
    Frame();
    return BaseCustomInput::UsedGamePadLast();
  };
  EXPECT_TRUE(shownBehind(Key::kPadX));
  EXPECT_FALSE(shownBehind('w'));
  Input::InjectAxis("GamePad R XAxis", 1);
  Frame();
  EXPECT_TRUE(BaseCustomInput::UsedGamePadLast());
  // The stick must be back at rest first, or it would go on counting as the device in use.
  Input::InjectAxis("GamePad R XAxis", 0);
  Frame();
  EXPECT_FALSE(shownBehind(Key::kMouse));
}

TEST_F(CustomInputTest, TheCameraFollowsTheOptionsFromTheStartOfEachRun) {
  // Stored before the input is made, as at the start of a run. A 0 here inverts the Y axis, while
  // X stays as it is.
  Preferences::SetInt(CustomPCInput::kUpDown, 0);
  FSaveData::Instance().Sensitivity = 5;
  CustomPCInput& input = StartPC();
  input.OnStart();
  EXPECT_EQ(input.Sensitivity, 8);
  EXPECT_TRUE(input.InverseCameraYAxis && !input.InverseCameraXAxis);
  // Resets the shared save data, so the changed sensitivity doesn't carry over into other tests.
  FSaveData::Instance().Init();
}

TEST_F(CustomInputTest, AGamepadAloneWorksThePointer) {
  // Left over from an earlier run; starting the input has to put it back to 0 until a gamepad is
  // really used.
  Preferences::SetInt("KeyMappingType", 1);
  CustomPCInput& input = StartPC();
  EXPECT_EQ(Preferences::GetInt("KeyMappingType"), 0) << "nobody has touched a gamepad since the start";
  NewObject("UIRoot")->Attach<ScreenScaler>();
  Input::InjectMouse({640, 360});
  Frame();
  input.OnStart();
  Input::InjectKey(Key::kPad, true);
  Frame();
  EXPECT_TRUE(input.UseGamePad());

  // As fast in many frames as in few.
  const auto way = [&](int frames) {
    // Holds the stick for 0.1 seconds however many frames that takes: two of 0.05 or twenty of
    // 0.005. Both ways must agree within one pixel, so movement has to go by time and not by
    // frame.
    const float before = input.GetTouchPos().x;
    Input::InjectAxis("GamePad L XAxis", 1);
    for (int i = 0; i < frames; ++i) engine.Frame(0.1f / static_cast<float>(frames));
    Input::InjectAxis("GamePad L XAxis", 0);
    Frame();
    return input.GetTouchPos().x - before;
  };
  const float few = way(2);
  EXPECT_GT(few, 50);
  EXPECT_NEAR(way(20), few, 1);

  // In a fight the stick moves the heroine.
  input.ShowCursor(false);
  EXPECT_EQ(way(5), 0);
}

}  // namespace
