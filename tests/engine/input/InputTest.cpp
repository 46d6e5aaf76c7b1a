/*
 * Feeds made-up keys, mouse moves, touches, axes and text into Input and checks what the game sees
 * frame by frame. Injected events wait in order until engine.Frame takes them up. A press and a
 * release of one key are spread over separate frames, so that quick ones aren't lost, and the
 * pointer's position waits along with them. The first finger also drives the mouse, while the
 * mouse becomes a finger only on request.
 */
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/scene/Engine.h"

namespace {

using Phase = Finger::Phase;

class InputTest : public testing::Test {
 protected:
  void Frame() { engine.Frame(0.02f); }
  Engine engine;
};

TEST_F(InputTest, KeyEdgesHoldForOneFrame) {
  Input::InjectKey('a', true);
  // An injected key isn't visible until a frame has begun.
  EXPECT_FALSE(Input::Held('a'));
  Frame();
  EXPECT_TRUE(Input::Held('a') && Input::WentDown('a') && Input::NextPress() == 'a');
  Frame();
  EXPECT_TRUE(Input::Held('a') && !Input::WentDown('a') && Input::NextPress() == Key::kNone);
  Input::InjectKey('a', false);
  Frame();
  EXPECT_TRUE(!Input::Held('a') && Input::WentUp('a'));
}

TEST_F(InputTest, APressAndItsReleaseBetweenTwoFramesAreBothSeen) {
  // Three changes of the same key take three frames: down, up and down again. Handling them all at
  // once would hide the release.
  Input::InjectKey(Key::kSpace, true);
  Input::InjectKey(Key::kSpace, false);
  Input::InjectKey(Key::kSpace, true);
  Frame();
  EXPECT_TRUE(Input::WentDown(Key::kSpace) && Input::Held(Key::kSpace));
  Frame();
  EXPECT_TRUE(Input::WentUp(Key::kSpace) && !Input::WentDown(Key::kSpace));
  Frame();
  EXPECT_TRUE(Input::WentDown(Key::kSpace));
}

TEST_F(InputTest, ClicksThatWaitTooLongAreLetGoOf) {
  auto click = [](int code) {
    Input::InjectKey(code, true);
    Input::InjectKey(code, false);
  };
  // At one change per frame, 20 clicks would need 40 frames, or 4 seconds here. Those that wait
  // too long are dropped, so a single click is counted and the key pressed after them still gets
  // its turn within the ten frames.
  for (int i = 0; i < 20; ++i) click(Key::kMouse);
  click('f');
  int clicks = 0;
  bool pressed = false;
  for (int frame = 0; frame < 10; ++frame) {
    engine.Frame(0.1f);
    clicks += Input::WentDown(Key::kMouse);
    pressed |= Input::WentDown('f');
  }
  EXPECT_EQ(clicks, 1);
  EXPECT_TRUE(pressed);
  // Dropping clicks must not lose the release of the one that was seen, or the button would stay
  // down.
  EXPECT_FALSE(Input::Held(Key::kMouse));
}

TEST_F(InputTest, AClickCountsWhereItWasMadeHoweverFarTheHandIsByTheEndOfTheFrame) {
  const Vec2 here{10, 10}, there{300, 200};
  // The order of these calls is the point of the test: the last move comes after the release, so
  // it may not show before the release has been seen in the second frame.
  Input::InjectMouse(here);
  Input::InjectKey(Key::kMouse, true);
  Input::InjectKey(Key::kMouse, false);
  Input::InjectMouse(there);
  Frame();
  EXPECT_TRUE(Input::WentDown(Key::kMouse) && Input::MousePosition() == here);
  Frame();
  EXPECT_TRUE(Input::WentUp(Key::kMouse) && Input::MousePosition() == here);
  Frame();
  EXPECT_EQ(Input::MousePosition(), there);

  Input::InjectTouch(0, Phase::Began, here);
  // A finger follows the same rule: the frame of its beginning reports where it touched down, and
  // the move comes a frame later.
  Input::InjectTouch(0, Phase::Moved, there);
  Frame();
  EXPECT_EQ(Input::Fingers().at(0).position, here);
  Frame();
  EXPECT_EQ(Input::Fingers().at(0).position, there);
}

TEST_F(InputTest, TheFirstFingerWorksTheMouseToo) {
  Input::InjectTouch(0, Phase::Began, {100, 50});
  Input::InjectTouch(1, Phase::Began, {600, 300});
  Frame();
  ASSERT_EQ(Input::Fingers().size(), 2u);
  EXPECT_TRUE(Input::WentDown(Key::kMouse));
  EXPECT_EQ(Input::MousePosition(), (Vec2{100, 50}));
  Input::InjectTouch(1, Phase::Moved, {610, 300});
  // Two moves in one frame are joined: from (100, 50) to (120, 55) makes (20, 5). The second
  // finger's move leaves the mouse alone.
  Input::InjectTouch(0, Phase::Moved, {110, 50});
  Input::InjectTouch(0, Phase::Moved, {120, 55});
  Frame();
  EXPECT_EQ(Input::Fingers()[0].phase, Phase::Moved);
  EXPECT_EQ(Input::Fingers()[0].moved, (Vec2{20, 5}));
  EXPECT_EQ(Input::MousePosition(), (Vec2{120, 55}));
  Frame();
  // A finger with no news in a frame stays in the list as stationary.
  EXPECT_EQ(Input::Fingers()[0].phase, Phase::Stationary);
  Input::InjectTouch(0, Phase::Ended, {120, 55});
  Frame();
  EXPECT_EQ(Input::Fingers()[0].phase, Phase::Ended);
  EXPECT_TRUE(Input::WentUp(Key::kMouse));
  Frame();
  // The ended finger was listed for one more frame and is now gone. The other moves up to index 0
  // but keeps its id of 1, so fingers must be told apart by id. It doesn't take over the mouse
  // either.
  ASSERT_EQ(Input::Fingers().size(), 1u);
  EXPECT_EQ(Input::Fingers()[0].id, 1);
  EXPECT_EQ(Input::MousePosition(), (Vec2{120, 55}));
}

TEST_F(InputTest, AQuickTapIsDownForAFrame) {
  Input::InjectTouch(0, Phase::Began, {10, 10});
  Input::InjectTouch(0, Phase::Ended, {10, 10});
  Frame();
  // The tap began and ended before the frame, yet its beginning is shown first and its end a frame
  // later, so code that looks once per frame can't miss it.
  EXPECT_TRUE(Input::Held(Key::kMouse));
  EXPECT_EQ(Input::Fingers().at(0).phase, Phase::Began);
  Frame();
  EXPECT_TRUE(Input::WentUp(Key::kMouse));
  EXPECT_EQ(Input::Fingers().at(0).phase, Phase::Ended);
  Frame();
  EXPECT_TRUE(Input::Fingers().empty());
}

TEST_F(InputTest, WithoutMultiTouchOnlyTheFirstFingerCounts) {
  Input::SetMultiTouch(false);
  Input::InjectTouch(0, Phase::Began, {10, 10});
  Input::InjectTouch(1, Phase::Began, {20, 10});
  Frame();
  EXPECT_EQ(Input::Fingers().size(), 1u);
}

TEST_F(InputTest, TheMouseIsAFingerOnlyWhenAsked) {
  Input::InjectMouse({30, 40});
  Input::InjectKey(Key::kMouse, true);
  Frame();
  EXPECT_TRUE(Input::Fingers().empty());
  // The button is released before the setting changes, so that the finger comes from a fresh press
  // and not from one already under way.
  Input::InjectKey(Key::kMouse, false);
  Frame();
  Input::TouchByMouse(true);
  Input::InjectKey(Key::kMouse, true);
  Frame();
  ASSERT_EQ(Input::Fingers().size(), 1u);
  EXPECT_EQ(Input::Fingers()[0].position, (Vec2{30, 40}));
}

TEST_F(InputTest, AxesTypedTextAndNames) {
  Input::InjectAxis("GamePad L XAxis", 0.5f);
  Input::InjectWheel(2);
  // Nobody is typing yet, so this text is dropped and doesn't turn up later, after StartTyping.
  Input::InjectText("unheard");
  Frame();
  EXPECT_EQ(Input::Axis("GamePad L XAxis"), 0.5f);
  EXPECT_GT(Input::Axis("Mouse ScrollWheel"), 0);
  EXPECT_EQ(Input::Typed(), "");
  Input::StartTyping();
  Input::InjectText("ab");
  Frame();
  // An axis keeps its value until it is set again, whereas the wheel counts for a single frame.
  EXPECT_EQ(Input::Axis("GamePad L XAxis"), 0.5f);
  EXPECT_EQ(Input::Axis("Mouse ScrollWheel"), 0);
  EXPECT_EQ(Input::Typed(), "ab");

  EXPECT_EQ(Input::KeyName('q'), "Q");
  EXPECT_EQ(Input::KeyName(Key::kSpace), "Space");
  EXPECT_EQ(Input::KeyName(Key::kLeftShift), "LeftShift");
  EXPECT_EQ(Input::KeyName(325), "Mouse2");
  EXPECT_EQ(Input::KeyName(283), "F2");
  EXPECT_EQ(Input::KeyName(Key::kNone), "");
}

}  // namespace
