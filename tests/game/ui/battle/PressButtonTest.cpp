/*
 * Lays an injected finger on a single button and checks which callbacks it fires, and in which
 * order. The fixture's callbacks add their words to one text, Press plays a whole gesture and
 * returns that text, and the tests compare it with what they expect. Time passes only through the
 * frames the tests run, so the lengths of holds and pauses are under their control.
 */
#include "engine/input/Input.h"
#include "game/ui/battle/UIButtonPressing.h"
#include "tests/support/ScreenStage.h"

namespace {

using Phase = Finger::Phase;

// A battle button under a finger; what it says is kept as one text.
class PressButtonTest : public ScreenStage {
 protected:
  PressButtonTest() {
    SceneObject* object = NewObject("Attack", root);
    object->layer = LayerCamera::kInterface;
    object->Attach<TapArea>()->size = {100, 100};
    button = object->Attach<UIButtonPressing>();
    auto say = [this](const char* what) { return UIButtonPressing::Callbacks{[this, what] { said += what; }}; };
    button->m_onPressStart = say("press ");
    button->m_onPressing = say("hold ");
    button->m_onChargeStart = say("charge ");
    button->m_onChargeEnd = say("charged ");
    // The time between taps is copied inside the callback, since the test wants its value at the
    // moment of the tap.
    button->m_onPressed = {[this] { said += "tap ", between = button->deltaTime; }};
    button->m_onGestureUp = say("swipe ");
    button->m_onGestureSide = say("aside ");
    button->m_onTouchEnd = say("end ");
    engine.Frame(0.02f);
  }
  // The finger's id stays 1, so that the phases belong to one touch. The way is an offset in
  // pixels from the centre of the screen.
  void Finger(Phase phase, Vec2 way = {}) {
    const Vec2 centre{static_cast<float>(Screen::Width()) / 2, static_cast<float>(Screen::Height()) / 2};
    Input::InjectTouch(1, phase, centre + way);
  }
  // The first 0.02 seconds count towards the hold, so seconds must not be less than that. The
  // pause runs before the text is returned, because taps and charges are told after the end of the
  // touch.
  std::string Press(float seconds, float pause = 0.1f, Vec2 way = {}) {
    said.clear();
    Finger(Phase::Began);
    Seconds(0.02f);
    if (way != Vec2()) Finger(Phase::Moved, way);
    Seconds(seconds - 0.02f);
    Finger(Phase::Ended, way);
    Seconds(pause);
    return said;
  }

  UIButtonPressing* button;
  std::string said;
  double between = 0;
};

TEST_F(PressButtonTest, TapsHoldsAndChargesAreToldApart) {
  EXPECT_EQ(Press(0.1f), "press end tap ");
  // At 0.5 seconds the hold is told but the release still counts as a tap; at 1.7 a charge takes
  // the tap's place.
  EXPECT_EQ(Press(0.5f), "press hold end tap ");
  EXPECT_EQ(Press(1.7f), "press hold charge end charged ");
  EXPECT_EQ(button->pressingCount, 1);
  button->m_maxChargeCount = 2;
  Press(1.7f);
  EXPECT_EQ(button->pressingCount, 2);

  // Whoever took the hold for something else says so: then it is neither a charge nor a tap.
  button->m_onPressing.push_back([this] { button->lockCharge = true; });
  EXPECT_EQ(Press(1.7f), "press hold end ");
}

TEST_F(PressButtonTest, SwipesCountFromHalfTheButtonOn) {
  // Half the button is 50 units. 60 units, turned into pixels, lie beyond that; half of them, 30,
  // don't.
  const float far = 60 / root->Own<ScreenScaler>()->UnitsPerPixel();
  EXPECT_EQ(Press(0.1f, 0.1f, {0, far / 2}), "press end tap ");
  // The first 12 characters hold "press swipe "; what follows is left open.
  EXPECT_EQ(Press(0.1f, 0.1f, {0, far}).substr(0, 12), "press swipe ");
  EXPECT_EQ(Press(0.1f, 0.1f, {0, -far}).substr(0, 12), "press swipe ");
  EXPECT_EQ(Press(0.1f, 0.1f, {far, 0}).substr(0, 12), "press aside ");
}

TEST_F(PressButtonTest, TheSecondReleaseTellsADoubleTap) {
  Press(0.06f, 0.1f);
  EXPECT_EQ(between, 0);
  Press(0.06f, 0.1f);
  // From release to release it takes the pause of 0.1 and the press of 0.06 seconds. The third tap
  // starts a new pair and has 0 again.
  EXPECT_NEAR(between, 0.16, 0.03);
  Press(0.06f, 0.1f);
  EXPECT_EQ(between, 0);
}

TEST_F(PressButtonTest, AButtonThatGoesOffForgetsItsPress) {
  Finger(Phase::Began);
  Seconds(0.05f);
  button->object().SwitchOn(false);
  // The finger leaves while the button is off, so the old press has to be dropped by the switching
  // off itself.
  Finger(Phase::Ended);
  Seconds(0.1f);
  button->object().SwitchOn(true);
  EXPECT_EQ(Press(0.1f), "press end tap ");
}

}  // namespace
