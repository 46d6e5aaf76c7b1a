/*
 * Drives the interface's parts in a small live scene and checks what they tell and where they end
 * up. The fixture builds a root with scaler, camera and one panel, and its helpers add widgets in
 * design units, measured from the middle with y upwards. Pointers go either straight to Interface
 * or as injected Input, which takes effect in the next frame. Time passes only through
 * engine.Frame, so durations are counted in frames. What listeners hear is gathered in the shared
 * log said, whose order many tests compare.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/effects/Particles.h"
#include "engine/input/InputPart.h"
#include "engine/render/Screen.h"
#include "engine/render/Window.h"
#include "engine/scene/Clock.h"
#include "engine/ui/EdgeAnchor.h"
#include "engine/ui/Glide.h"
#include "engine/ui/Interface.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/LayoutGrid.h"
#include "engine/ui/PopupChoice.h"
#include "engine/ui/PressWatcher.h"
#include "engine/ui/PushButton.h"
#include "engine/ui/ScreenClips.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/TextEntry.h"
#include "engine/ui/UprightPlace.h"
#include "engine/ui/ValueBar.h"
#include "engine/ui/ValueTween.h"
#include "engine/ui/WidthFit.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

namespace {

EngineSettings Sized(int width, int height) {
  EngineSettings settings;
  settings.width = width;
  settings.height = height;
  return settings;
}

// Shared by witnesses and handlers. The fixture empties it at the start, and a test with several
// steps clears it between them.
std::vector<std::string> said;

// Writes what an object is told under the object's name, so that one list shows both who was told
// and in what order.
class PointerWitness : public Component, public PointerListener {
  CLASS(PointerWitness, Component)
 public:
  void OnPressed(bool down) override { said.push_back(object().name + (down ? " down" : " up")); }
  void OnTapped() override { said.push_back(object().name + " tapped"); }
  void OnDraggedOut(SceneObject* under) override { said.push_back(object().name + " left for " + under->name); }
  // Called by name, from a button's handler list and from a clip's event, so it has to stay in
  // OPERATIONS below.
  void Greet(int times) { said.push_back("greeted " + std::to_string(times)); }
};

// Acts at the press already, as buttons of a fight do.
class QuickButton : public PushButton {
  CLASS(QuickButton, PushButton)
 public:
  // Lists of its own, because onTap runs twice for such a button: at the press and again with the
  // usual tap after the release.
  Handlers onPress, onRelease;
  void OnPressed(bool down) override {
    // The base comes first, then the early tap, and the button's own list last.
    Base::OnPressed(down);
    if (down) OnTapped();
    (down ? onPress : onRelease).Call();
  }
};

}  // namespace
OPERATIONS(PointerWitness, Greet)
REGISTER_CLASS(PointerWitness)

namespace {

class UiTest : public testing::Test {
 protected:
  // Everything hangs under the root, with the scaler attached before the camera is made. Derived
  // fixtures choose another window through the settings.
  explicit UiTest(EngineSettings settings = Sized(1280, 720)) : engine(std::move(settings)) {
    said.clear();
    root = NewObject("UIRoot");
    root->SetLayer(LayerCamera::kInterface);
    scaler = root->Attach<ScreenScaler>();
    camera = NewObject("Camera", root)->Attach<LayerCamera>();
    screen = NewObject("Screen", root);
    panel = screen->Attach<Panel>();
  }
  // Puts a widget on a new object under the screen, or under the given parent, whose position then
  // counts as the origin. Sizes are cut to whole units.
  template <class T>
  T* Make(const std::string& name, Vec2 at, Vec2 size, SceneObject* parent = nullptr) {
    SceneObject* object = NewObject(name, parent ? parent : screen);
    object->SetLocalPosition({at.x, at.y, 0});
    T* widget = object->Attach<T>();
    widget->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    return widget;
  }
  // The object gets the sprite's name too, so areas that a test wants to tell apart are renamed by
  // Area.
  AtlasSprite* Sprite(const std::string& sprite, Vec2 at, Vec2 size, SceneObject* parent = nullptr) {
    auto* made = Make<AtlasSprite>(sprite, at, size, parent);
    made->atlas = &Atlas::House();
    made->sprite = sprite;
    made->style = ImageWidget::Style::Sliced;
    return made;
  }
  TextLabel* Label(const std::string& text, Vec2 at, Vec2 size, int fontSize, SceneObject* parent = nullptr) {
    auto* made = Make<TextLabel>("label", at, size, parent);
    made->fontSize = fontSize;
    made->SetText(text);
    return made;
  }
  // A sprite that catches pointers over its whole size and logs them under the given name.
  AtlasSprite* Area(const std::string& name, Vec2 at, Vec2 size, SceneObject* parent = nullptr) {
    AtlasSprite* made = Sprite("cell", at, size, parent);
    made->object().name = name;
    made->object().Attach<TapArea>()->followWidgetSize = true;
    made->object().Attach<PointerWitness>();
    return made;
  }
  // The view reaches from -150 to 150 and row 0 stands at 100, so rows 0 to 2 fill it exactly. Ten
  // rows are 1000 high, which leaves 1000 - 300 = 700 to scroll. The list hangs under the root
  // with a panel of its own, one deeper than the screen's, and so lies over it.
  Panel* ListOfTen() {  // rows of 100, three of which are seen
    SceneObject* list = NewObject("list", root);
    Panel* view = list->Attach<Panel>();
    view->depth = 1;
    view->clipping = Clipping::SoftClip;
    view->baseClip = {{0, 0}, {200, 300}};
    list->Attach<ScrollArea>();
    for (int i = 0; i < 10; ++i)
      Area("row" + std::to_string(i), {0, 100.0f - static_cast<float>(i) * 100}, {200, 100}, list);
    return view;
  }
  // Where a point of the object lies in the window, with the offset in the object's own units. It
  // follows the object, so a drag that moves its object needs a fixed one, such as the root, to
  // measure from.
  Vec2 Pixels(const SceneObject& object, Vec2 offset = {}) {
    Vec3 p = camera->ToScreen(object.ToWorld({offset.x, offset.y, 0}));
    return {p.x, p.y};
  }
  // Fifty frames make a second at the default step.
  void Frames(int count, float seconds = 0.02f) {
    while (count-- > 0) engine.Frame(seconds);
  }
  Interface& ui() { return Interface::Current(); }

  Engine engine;
  SceneObject *root, *screen;
  ScreenScaler* scaler;
  LayerCamera* camera;
  Panel* panel;
};

using Said = std::vector<std::string>;

TEST(ScreenScalerTest, TheDesignScreenFitsEveryScreen) {
  struct Case {
    int width, height;
    bool matchHeight;
    int units;
  };
  // The design screen is 1280 x 720. Matching the width of 2340 x 1080 gives 1280 * 1080 / 2340 =
  // 591 units of height, matching the height gives 720. 1024 x 768 is narrower than the design, so
  // the width decides either way: 1280 * 768 / 1024 = 960.
  for (const Case& c : {Case{1280, 720, true, 720}, Case{2340, 1080, false, 591}, Case{2340, 1080, true, 720},
                        Case{1024, 768, true, 960}, Case{1024, 768, false, 960}, Case{640, 360, true, 720}}) {
    Engine engine(Sized(c.width, c.height));
    auto* scaler = NewObject("UIRoot")->Attach<ScreenScaler>();
    auto* anchor = NewObject("corner", &scaler->object())->Attach<EdgeAnchor>();
    anchor->side = Pivot::TopRight;
    anchor->pixelOffset = {-10, -20};
    scaler->matchHeight = c.matchHeight;
    Interface::Current().ScreenResized();
    EXPECT_EQ(scaler->ActiveHeight(), c.units) << c.width;  // at once
    engine.Frame(0.02f);
    // The active height always spans two world units, so a unit is 2 / height large.
    EXPECT_FLOAT_EQ(scaler->object().local().scale.x, 2 / static_cast<float>(c.units));
    // The top edge is half the height above the middle: 720 / 2 - 20 = 340.
    EXPECT_NEAR(anchor->object().local().position.y, static_cast<float>(c.units) / 2 - 20, 0.01f);
  }
}

// Both groups get a WidthFit, but only one has places for an upright window. That one is
// rearranged and keeps its size, the other shrinks.
TEST_F(UiTest, AnUprightWindowStacksPartsAndShrinksTheRestAndAWideOneTakesItBack) {
  SceneObject* wide = NewObject("wide", root);
  Make<AtlasSprite>("left", {-400, 0}, {400, 300}, wide);
  SceneObject* stacked = NewObject("stacked", root);
  for (const float side : {-1.0f, 1.0f}) {
    auto* place = Make<AtlasSprite>("half", {side * 300, 0}, {600, 500}, stacked)->object().Attach<UprightPlace>();
    // The left half goes from (-300, 0) by (300, 260) to (0, 260), the right one to (0, -260), so
    // they stand above each other.
    place->shift = {side * -300, side * -260};
    place->turn = 180;
  }
  // Half a turn sends the x axis to the other side.
  const auto isTurned = [&] { return (stacked->children()[0]->local().rotation * Vec3{1, 0, 0}).x < 0; };
  for (SceneObject* object : {wide, stacked}) object->Attach<WidthFit>();
  const auto scaleOf = [](const SceneObject* object) { return object->local().scale.x; };
  Window::Current().PlayerResized({720, 1280});
  engine.Frame(0.02f);
  EXPECT_EQ(scaler->ActiveWidth(), 780);
  // The left sprite reaches 400 + 200 = 600 from the middle, and half of the active width is 390.
  EXPECT_NEAR(scaleOf(wide), 390.0f / 600, 0.001f);
  EXPECT_EQ(scaleOf(stacked), 1);
  EXPECT_EQ(stacked->children()[0]->local().position, (Vec3{0, 260, 0}));
  EXPECT_TRUE(isTurned());
  Window::Current().PlayerResized({900, 1000});
  engine.Frame(0.02f);
  // The same height that 780 units of width have at 720 x 1280: 780 * 1280 / 720 = 1386.7. The
  // stack takes 2 * (260 + 250) = 1020 of it.
  EXPECT_EQ(scaler->ActiveHeight(), 1386) << "what is stacked has its room";
  Window::Current().PlayerResized({1280, 720});
  engine.Frame(0.02f);
  EXPECT_EQ(scaleOf(wide), 1);
  EXPECT_EQ(stacked->children()[0]->local().position, (Vec3{-300, 0, 0}));
  EXPECT_FALSE(isTurned());
}

// Fades, blockers and wipes take the screen's pixels for their size.
TEST_F(UiTest, WhatIsAsLargeAsThePictureCoversTheScreenInEveryWindow) {
  for (Vec2 window : {Vec2{800, 600}, Vec2{640, 360}, Vec2{1400, 500}, Vec2{1280, 720}, Vec2{3840, 1600}}) {
    Window::Current().PlayerResized(window);
    // True for 1400 x 500 (2.8) and 3840 x 1600 (2.4), so both ways of scaling are tried.
    scaler->matchHeight = window.x / window.y >= 2.3f;
    EXPECT_GE(Screen::Width(), scaler->ActiveWidth()) << window.x;
    EXPECT_GE(Screen::Height(), scaler->ActiveHeight()) << window.x;
    EXPECT_NEAR(Screen::Aspect(), window.x / window.y, 0.01f);
  }
}

TEST_F(UiTest, WidgetsThatWereNeverLiveAnswerAtOnce) {
  SceneObject* popup = NewObject("popup", root);
  // Switched off before the label exists, so nothing in the popup ever gets a frame or a hook
  // before it is asked for its size.
  popup->SwitchOn(false);
  TextLabel* name = Label("Sword", {0, 0}, {300, 30}, 24, popup);
  const float width = name->TextSize().x;
  EXPECT_GT(width, 40);
  // Colour marks, with or without alpha, and the mark that ends them take no room, so the width
  // has to stay that of the bare word.
  name->SetText("[FF0000]Sw[-]or[00FF0080]d");
  EXPECT_FLOAT_EQ(name->TextSize().x, width);
  name->SetText("[b]");
  EXPECT_GT(name->TextSize().x, 10) << "unknown markup is text";
  Sprite("cell", {100, 50}, {40, 20}, popup);
  // With true, hidden widgets count. The sprite reaches 50 + 10 = 60 upwards, the label 300 / 2 =
  // 150 to the left. Without it the hidden popup has no bounds.
  const WidgetBox box = BoundsOf(*popup, true);
  EXPECT_FLOAT_EQ(box.max.y, 60);
  EXPECT_FLOAT_EQ(box.min.x, -150);
  EXPECT_TRUE(BoundsOf(*popup).empty);
}

TEST_F(UiTest, TextsFitTheirBoxes) {
  // A new label shrinks its letters until the text fits. The modes below are then tried on the
  // same label.
  TextLabel* label = Label("a rather long text that has no room", {0, 0}, {100, 24}, 24);
  EXPECT_LT(label->ShownFontSize(), 24);
  EXPECT_LE(label->TextSize().x, 100.5f);
  // Clamp keeps the letters' size and drops the lines that don't fit. HiddenLines tells how many.
  label->overflow = TextLabel::Overflow::Clamp;
  EXPECT_EQ(label->ShownFontSize(), 24);
  EXPECT_LE(label->TextSize().y, 24.5f);
  EXPECT_GT(label->HiddenLines(), 2);
  // Growing downwards keeps the width and changes the height. The text is set again after the
  // change of mode, before the box is read.
  label->overflow = TextLabel::Overflow::GrowDown;
  label->SetText("a rather long text that has no room");
  EXPECT_EQ(label->width, 100);
  EXPECT_GT(label->height, 90);
  label->overflow = TextLabel::Overflow::ResizeFreely;
  label->SetText("two\nlines");
  // Rounded up, as a box cut to whole units would be too narrow for its own text.
  EXPECT_EQ(label->width, static_cast<int>(std::ceil(label->TextSize().x)));
  EXPECT_GT(label->TextSize().y, 48);
}

TEST_F(UiTest, AFillIsAlwaysAShare) {
  AtlasSprite* gauge = Sprite("accent", {0, 0}, {100, 10});
  gauge->fill = 1.5f;
  EXPECT_EQ(gauge->fill, 1);
  // A plain std::clamp hands a NaN through, so this needs a case of its own.
  gauge->fill = std::numeric_limits<float>::quiet_NaN();
  EXPECT_EQ(gauge->fill, 0);
}

TEST_F(UiTest, OnlyTheTopmostAreaIsTold) {
  Area("below", {0, 0}, {200, 200});
  SceneObject* popup = NewObject("popup", root);
  Panel* above = popup->Attach<Panel>();
  // The depth of the panel counts before that of a widget: the popup's areas lie over "below",
  // whatever their own depth.
  above->depth = 5;
  AtlasSprite* blocker = Area("blocker", {0, 0}, {1280, 720}, popup);
  AtlasSprite* button = Area("button", {0, 0}, {50, 50}, popup);
  button->depth = 1;
  const Vec2 middle = Pixels(*screen);
  ui().TapAt(middle);
  EXPECT_EQ(said, (Said{"button down", "button up", "button tapped"}));
  said.clear();
  button->object().SwitchOn(false);
  // With the button gone the blocker gets the hit. It covers the whole screen, so nothing beneath
  // can be tapped.
  EXPECT_EQ(camera->Hit(middle), &blocker->object());
  above->SwitchOn(false);  // hidden panels catch no taps
  EXPECT_EQ(camera->Hit(middle)->name, "below");
  above->SwitchOn(true);
  // Now the popup lies under the screen's panel. In the corner, where the small area doesn't
  // reach, the blocker is still hit.
  above->depth = -1;
  EXPECT_EQ(camera->Hit(middle)->name, "below");
  EXPECT_EQ(camera->Hit({1, 1})->name, "blocker");
}

TEST_F(UiTest, APressBelongsToItsObjectWhereverItGoes) {
  AtlasSprite* a = Area("a", {-200, 0}, {100, 100});
  AtlasSprite* b = Area("b", {200, 0}, {100, 100});
  ui().Press(Pixels(a->object()));
  ui().Move(Pixels(b->object()));
  // There is no area in the middle, so the object under the pointer is the root.
  ui().Move(Pixels(*screen));
  ui().Release(Pixels(*screen));
  // The release goes to the object that was pressed, but there is no tap, as the pointer isn't
  // over it any more.
  EXPECT_EQ(said, (Said{"a down", "a left for b", "a left for UIRoot", "a up"}));
  said.clear();
  // Two pointers are followed side by side, each with its own press, and both give a tap.
  ui().Press(Pixels(a->object()), 0);
  ui().Press(Pixels(b->object()), 1);
  ui().Release(Pixels(a->object()), 0);
  ui().Release(Pixels(b->object()), 1);
  EXPECT_EQ(said, (Said{"a down", "b down", "a up", "a tapped", "b up", "b tapped"}));
  said.clear();
  camera->multiTouch = false;
  ui().Press(Pixels(a->object()), 0);
  // Without multiTouch a second pointer is ignored while the first is down.
  ui().Press(Pixels(b->object()), 1);
  EXPECT_EQ(said, Said{"a down"});
}

TEST_F(UiTest, AWindowThatLosesTheFocusTakesNoPressForATap) {
  Area("plate", {}, {100, 100});
  Input::InjectMouse(Pixels(*screen));
  Input::InjectKey(Key::kMouse, true);
  Frames(2);
  // What the window sends when it loses the focus. The held button is let go, so the area hears
  // "up" but no tap follows.
  InputPart::Current().Push(InputPart::Event::Kind::LetGo, [](auto&) {});
  Frames(2);
  EXPECT_EQ(said.back(), "plate up");
  EXPECT_FALSE(Input::Held(Key::kMouse));
}

TEST_F(UiTest, AMouseThatIsHeldInPlacePointsAtNothing) {
  Area("button", {}, {100, 100});
  const auto click = [this] {
    Input::InjectMouse(Pixels(*screen));
    // Press and release get a frame each, as injected keys are looked at once a frame.
    for (const bool down : {true, false}) {
      Input::InjectKey(Key::kMouse, down);
      Frames(1);
    }
    // Hands over the log and leaves it empty for the next click.
    return std::exchange(said, {});
  };
  Input::SetCursorLocked(true);
  EXPECT_EQ(click(), Said());
  Input::SetCursorLocked(false);
  EXPECT_EQ(click(), (Said{"button down", "button up", "button tapped"}));
}

TEST_F(UiTest, ButtonsCallTheirHandlersUnlessDisabled) {
  AtlasSprite* plate = Area("plate", {0, 0}, {100, 50});
  auto* button = plate->object().Attach<PushButton>();
  button->onTap.Add(*plate->Own<PointerWitness>(), "Greet", 3);
  // A larger area behind the plate. It would show in the log if a disabled button let the tap
  // through.
  Area("behind", {0, 0}, {400, 400})->depth = -1;
  plate->colour = {1, 0.5f, 0.5f, 1};
  ui().TapAt(Pixels(plate->object()));
  EXPECT_EQ(said.back(), "greeted 3");
  // 0.4 s, time enough for the colour of the press to fade back.
  Frames(20);
  EXPECT_EQ(plate->colour, (Colour{1, 0.5f, 0.5f, 1})) << "its own colour comes back";
  said.clear();
  button->SwitchOn(false);
  ui().TapAt(Pixels(plate->object()));
  // Only the handler is silenced: the area still catches the tap and its witness hears it, while
  // "greeted" is missing.
  EXPECT_EQ(said, (Said{"plate down", "plate up", "plate tapped"}));
}

TEST_F(UiTest, AButtonThatIsOffLooksSoWheneverItWasSwitched) {
  AtlasSprite* plate = Area("plate", {0, 0}, {100, 50});
  const Colour own{1, 0.5f, 0.5f, 1};
  plate->colour = own;
  // Hides the fixture's screen: here the name means the plate itself, so switching it also hides
  // the button.
  SceneObject& screen = plate->object();
  screen.SwitchOn(false);
  auto* button = screen.Attach<PushButton>();
  // The disabled colour is multiplied into the widget's own. It mustn't be taken for the widget's
  // own colour later, or switching on couldn't bring that back.
  const Colour off = own * button->disabledColour;
  button->SwitchOn(false);  // before it was ever seen
  screen.SwitchOn(true);
  EXPECT_EQ(plate->colour, off);
  button->SwitchOn(true);
  EXPECT_EQ(plate->colour, own);
  screen.SwitchOn(false);
  button->SwitchOn(false);  // while it is hidden
  screen.SwitchOn(true);
  EXPECT_EQ(plate->colour, off);
  screen.SwitchOn(false);
  button->SwitchOn(true);
  screen.SwitchOn(true);
  EXPECT_EQ(plate->colour, own);
}

TEST_F(UiTest, AButtonThatTapsAtThePressDoesSoOnceInListsOfItsOwn) {
  AtlasSprite* plate = Area("plate", {0, 0}, {100, 50});
  auto* button = plate->object().Attach<QuickButton>();
  button->onPress.Add([] { said.push_back("struck"); });
  button->onRelease.Add([] { said.push_back("let go"); });
  ui().TapAt(Pixels(plate->object()));
  // The strike comes with the press, before the release and the usual tap, and only once.
  EXPECT_EQ(said, (Said{"plate down", "struck", "plate up", "let go", "plate tapped"}));
  said.clear();
  button->onTap.Add([] { said.push_back("usual list"); });
  ui().TapAt(Pixels(plate->object()));
  EXPECT_EQ(std::count(said.begin(), said.end(), "usual list"), 2)
      << "this one is for buttons that tap behind the release";
}

TEST_F(UiTest, ACompletedHoldSwallowsTheTap) {
  AtlasSprite* slot = Area("slot", {0, 0}, {100, 100});
  auto* watcher = slot->object().Attach<PressWatcher>();
  watcher->holdTime = 0.5f;
  watcher->onStart.Add([] { said.push_back("begun"); });
  watcher->onEnd.Add([] { said.push_back("ended early"); });
  watcher->onHold.Add([] { said.push_back("held"); });
  Clock::SetScale(0);  // real time counts
  // 10 frames are 0.2 s and 30 are 0.6 s, on either side of the 0.5 s that make a hold.
  for (int frames : {10, 30}) {
    said.clear();
    ui().Press(Pixels(slot->object()));
    Frames(frames);
    ui().Release(Pixels(slot->object()));
    // A short press ends early and still taps. A complete hold tells neither an early end nor a
    // tap, not even to the object's other listeners.
    const Said tap{"slot down", "begun", "slot up", "ended early", "slot tapped"},
        hold{"slot down", "begun", "held", "slot up"};
    EXPECT_EQ(said, frames == 10 ? tap : hold);
  }
}

TEST_F(UiTest, AListScrollsAndSpringsBack) {
  Panel* view = ListOfTen();
  SceneObject* list = &view->object();
  auto* scroll = list->Own<ScrollArea>();
  int moves = 0;
  view->onClipMoved.Add([&] { ++moves; });
  // The first row already touches the top of the view, so nothing moves.
  scroll->AlignContents();
  EXPECT_EQ(list->local().position.y, 0);
  // Row 3 covers this point, but it lies below the view's edge at -150.
  EXPECT_EQ(camera->Hit(Pixels(*list, {0, -170})), nullptr) << "clipped rows aren't there";

  ui().Press(Pixels(*list));
  for (int i = 1; i <= 10; ++i) {
    // Measured from the root, since the list moves with the pointer. Ten steps of 20 carry it by
    // 200.
    ui().Move(Pixels(*root, {0, static_cast<float>(i) * 20}));
    Frames(1);
  }
  EXPECT_NEAR(list->local().position.y, 200, 0.1f);
  // The clip moves against the list, so the view stays where it is on the screen while the rows
  // pass under it.
  EXPECT_FLOAT_EQ(view->clipShift().y, -list->local().position.y);
  EXPECT_GT(moves, 5);
  ui().Release(Pixels(*root, {0, 200}));
  EXPECT_EQ(said.back(), "row1 up") << "a press that scrolls taps nothing";
  Frames(5);
  EXPECT_GT(list->local().position.y, 220) << "it goes on by itself";

  scroll->ScrollBy({0, 5000});
  // Four seconds, in which the list comes back from far beyond its end to 700, the last place
  // where the rows still fill the view.
  Frames(200);
  EXPECT_NEAR(list->local().position.y, 700, 1);
  Glide::To(*view, {0, 100, 0});
  Frames(100);
  EXPECT_NEAR(list->local().position.y, 100, 0.01f);
  // A glide switches itself off on arrival. The clip has followed it all the way.
  EXPECT_FALSE(list->Own<Glide>()->switchedOn());
  EXPECT_FLOAT_EQ(view->clipShift().y, -100);
}

TEST_F(UiTest, AListGoesOnTheWayItWasFlungHoweverFewFramesSawTheHand) {
  Panel* view = ListOfTen();
  view->Own<ScrollArea>()->AlignContents();
  const auto place = [&] { return view->object().local().position.y; };
  Frames(1);
  ui().Press(Pixels(*root));
  // No frame lies between press and release, so the speed has to come from the two places alone.
  // The list goes beyond the 100 it was dragged.
  ui().Release(Pixels(*root, {0, 100}));
  Frames(5);
  EXPECT_GT(place(), 110);
  Frames(300);

  const float rest = place();
  ui().Press(Pixels(*root));
  ui().Move(Pixels(*root, {0, -20}));
  // Here the move has a frame of its own and the release adds no further way, yet the list has to
  // go on downwards.
  Frames(1);
  ui().Release(Pixels(*root, {0, -20}));
  Frames(5);
  EXPECT_LT(place(), rest - 20);
}

TEST_F(UiTest, ANotchOfTheWheelMovesAListByAQuarterOfItsView) {
  const Panel* list = ListOfTen();
  Area("window", {}, {600, 600});
  auto* space = NewObject("space", screen)->Attach<TapArea>();
  space->size = {400, 300};
  space->scrolls = list->Own<ScrollArea>();
  float moved = 0;
  // At 0 the pointer is over a row. At 150 it is past the rows, which end at 100, but within the
  // space, which ends at 200 and passes the wheel on through scrolls.
  for (const float beside : {0, 150}) {  // over a row, and over the space that belongs to the list
    Input::InjectMouse(Pixels(*screen, {beside, 0}));
    Input::InjectWheel(-1);
    Frames(1);
    // A quarter of 300 is 75, and the second notch adds to the first: 75, then 150.
    EXPECT_NEAR(list->object().local().position.y, moved += 75, 0.1f) << beside;
  }
}

TEST_F(UiTest, AListMovedByHandShowsOtherRowsInTheSamePlace) {
  Panel* view = ListOfTen();
  SceneObject* list = &view->object();
  std::vector<float> told;
  view->onClipMoved.Add([&] { told.push_back(view->clipShift().y); });
  auto at = [&](float y) {
    const SceneObject* hit = camera->Hit(Pixels(*root, {0, y}));
    return hit ? hit->name : "";
  };
  // Moves rows and clip by the same way in opposite directions, as ScrollArea does, and leaves the
  // view in place.
  auto scroll = [&](float way) {
    list->SetLocalPosition(list->local().position + Vec3{0, way, 0});
    view->SetClipShift(view->clipShift() - Vec2{0, way});
  };
  EXPECT_EQ(at(100), "row0");
  scroll(200);
  // One change of the clip is told once, with the new value already set.
  EXPECT_EQ(told, std::vector<float>{-200});
  Frames(50);
  EXPECT_EQ(list->local().position.y, 200) << "it rests where it was put";
  // Row 2 now stands at 100 and row 4 at -100. Rows 1 and 5 lie just outside the view, so 160 and
  // -160 hit nothing.
  EXPECT_EQ(at(140), "row2");
  EXPECT_EQ(at(-140), "row4");
  EXPECT_EQ(at(160), "");
  EXPECT_EQ(at(-160), "");

  // One without the other moves the view over the screen.
  list->SetLocalPosition({0, 300, 0});
  // The list went up by 100 more and the clip stayed, so the view now reaches from -50 to 250 and
  // row 2 stands at 200.
  EXPECT_EQ(at(240), "row2");
  EXPECT_EQ(at(-140), "");
}

TEST_F(UiTest, TweensOfSwitchedOffChildrenStandStillAndArentFound) {
  SceneObject *label = NewObject("label", screen), *shadow = NewObject("shadow", label);
  for (SceneObject* object : {label, shadow}) object->Attach<PositionTween>()->Start({0, 0, 0}, {100, 0, 0}, 0.2f);
  shadow->SwitchOn(false);
  // The search skips objects that are switched off.
  EXPECT_EQ(label->BelowAll<ValueTween>().size(), 1u);
  Frames(20);
  EXPECT_EQ(label->local().position.x, 100);
  EXPECT_EQ(shadow->local().position.x, 0);
  shadow->SwitchOn(true);
  // The label's tween has ended by now but is still found: what counts is the object's switch, not
  // the tween's own.
  EXPECT_EQ(label->BelowAll<ValueTween>().size(), 2u);
  Frames(5);
  // It starts from where it stood: 0.1 s of 0.2 s is half the way.
  EXPECT_NEAR(shadow->local().position.x, 50, 0.1f);
}

TEST_F(UiTest, TweensRunInRealTimeAndClipsInGameTime) {
  SceneObject* moved = NewObject("Root", screen);
  auto* tween = moved->Attach<PositionTween>();
  // Off to begin with, as Start switches it on.
  tween->SwitchOn(false);
  auto* clips = screen->Attach<ScreenClips>();
  // A key is a time, a value and two slopes. Slopes of 5 make the opening an even line from 0 to 1
  // in 0.2 s. The closing clip has an event at its very last moment.
  clips->clips = {
      {"open", 0.2f, false, {{"Root", "scale.x", {{0, 0, 5, 5}, {0.2f, 1, 5, 5}}}}, {}},
      {"close", 0.1f, false, {{"Root", "scale.x", {{0, 1, 0, 0}, {0.1f, 0.5f, 0, 0}}}}, {{0.1f, "Greet", 7, 0, {}}}}};
  screen->Attach<PointerWitness>();
  tween->Start({0, 0, 0}, {100, 0, 0}, 0.2f, 0.1f);
  clips->Play("open");
  // Play writes the first moment at once, without waiting for a frame.
  EXPECT_EQ(moved->local().scale.x, 0);
  Clock::SetScale(0);
  // Game time stands still, so the clip waits while the tween runs. 0.08 s is still within its
  // delay of 0.1 s.
  Frames(4);
  EXPECT_EQ(moved->local().position.x, 0) << "the delay writes nothing";
  Frames(6);
  // 0.2 s less the delay is half of the tween's time.
  EXPECT_NEAR(moved->local().position.x, 50, 0.1f);
  screen->SwitchOn(false);
  Frames(10);
  screen->SwitchOn(true);
  EXPECT_FALSE(clips->Playing()) << "going off stops a clip, a tween goes on later";
  // The tween had stopped at 0.2 s while the screen was off. With 0.12 s more it passes its end at
  // 0.3 s.
  Frames(6);
  EXPECT_EQ(moved->local().position.x, 100);
  EXPECT_FALSE(tween->switchedOn());

  Clock::SetScale(1);
  clips->Play(0);
  Frames(5);
  // Playing the clip that is running doesn't start it afresh: the scale stays at the half it has
  // reached.
  clips->Play(0);  // goes on
  EXPECT_NEAR(moved->local().scale.x, 0.5f, 0.01f);
  Frames(6);
  EXPECT_FALSE(clips->Playing());
  EXPECT_FLOAT_EQ(moved->local().scale.x, 1);
  clips->Play("close");
  Frames(6);
  // 0.12 s go past the end of the clip, and its event still comes, exactly once.
  EXPECT_EQ(said, Said{"greeted 7"});
  EXPECT_FLOAT_EQ(moved->local().scale.x, 0.5f) << "the last moment stays";
  EXPECT_FLOAT_EQ(clips->Length(1), 0.1f);
}

TEST_F(UiTest, TweensLoopAndEndAtOnce) {
  auto* tween = NewObject("x", screen)->Attach<ScaleTween>();
  // A tween without duration has to reach its end in one frame, and not divide by zero on the way.
  tween->Start({0, 0, 0}, {1, 1, 1}, 0);
  Frames(1);
  EXPECT_EQ(tween->object().local().scale, Vec3::One());
  tween->Start(ValueTween::Style::PingPong, {0, 0, 0}, {1, 1, 1}, 0.1f);
  Frames(8);
  // 0.16 s are 1.6 lengths: once up, then 0.6 of the way back, which leaves 0.4.
  EXPECT_NEAR(tween->object().local().scale.x, 0.4f, 0.01f);
  EXPECT_TRUE(tween->switchedOn());
  // Writes the value at once, so no frame is needed before it is read.
  tween->ToStart();
  EXPECT_EQ(tween->object().local().scale.x, 0);
}

TEST_F(UiTest, ABarTellsEveryChangeBeforeTheSetterReturns) {
  AtlasSprite* track = Sprite("bar", {0, 0}, {200, 20});
  track->object().Attach<TapArea>()->followWidgetSize = true;
  auto* bar = track->object().Attach<ValueBar>();
  bar->background = track;
  float told = -1;
  bar->onChanged.Add([&] { told = bar->value(); });
  bar->SetValue(3);
  // The value is held between 0 and 1, and the handler has already run when SetValue returns.
  EXPECT_EQ(told, 1);
  ui().Press(Pixels(track->object(), {-50, 0}));
  // The bar begins at -100, so -50 is 50 / 200 = 0.25 of it.
  EXPECT_NEAR(told, 0.25f, 0.001f);
  // Far outside the bar the pressed pointer still leads it, up to the full value.
  ui().Move(Pixels(track->object(), {500, 0}));
  EXPECT_EQ(told, 1);
}

TEST_F(UiTest, AnEntryKeepsPlainTextWithinItsLimit) {
  AtlasSprite* field = Sprite("field", {0, 0}, {200, 40});
  field->object().Attach<TapArea>()->followWidgetSize = true;
  auto* entry = field->object().Attach<TextEntry>();
  entry->label = Label("", {0, 0}, {180, 30}, 20);
  entry->placeholder = "password";
  entry->masked = true;
  entry->characterLimit = 6;
  entry->Set("");
  // The placeholder is shown in plain letters although the entry is masked.
  EXPECT_EQ(entry->label->text, "password");
  ui().TapAt(Pixels(field->object()));
  EXPECT_TRUE(entry->editing());
  Input::InjectText("ab한c1234");
  Frames(1);
  // Limits count characters, not bytes: of the eight typed, six stay, though the Korean letter
  // takes three bytes.
  EXPECT_EQ(entry->value, "ab한c12");
  Input::InjectKey(Key::kBackspace, true);
  Frames(1);
  // The key press took away the 2, this repeat takes the 1.
  InputPart::Current().Push(InputPart::Event::Kind::Repeat, [](auto& held) { held.code = Key::kBackspace; });
  Frames(1);
  EXPECT_EQ(entry->value, "ab한c") << "a key that is held down goes on deleting";
  ui().TapAt({1, 1});
  EXPECT_FALSE(entry->editing());
  // One star for each character, again not for each byte.
  EXPECT_EQ(entry->label->text, "****");
  // A handler may set the value anew while it is being told. The inner Set calls it once more with
  // two letters, where the condition ends it, and the shorter value stays.
  entry->onChanged.Add([&] {
    if (entry->value.size() > 2) entry->Set(entry->value.substr(0, 2));
  });
  entry->Set("abcd");
  EXPECT_EQ(entry->value, "ab");
}

TEST_F(UiTest, ADropDownListOpensOnceAndChooses) {
  PopupChoice* choices[2];
  for (int i = 0; i < 2; ++i) {
    AtlasSprite* field = Sprite("field", {0, 200.0f - static_cast<float>(i) * 50}, {200, 40});
    field->object().Attach<TapArea>()->followWidgetSize = true;
    choices[i] = field->object().Attach<PopupChoice>();
    choices[i]->Show();
    EXPECT_EQ(PopupChoice::Open(), nullptr) << "nothing to choose from";
    // The data is the item's index, as the count is taken before the item is added: 0, 1, 2.
    for (const char* text : {"1280 x 720", "1600 x 900", "1920 x 1080"})
      choices[i]->Add(text, static_cast<int>(choices[i]->items.size()));
  }
  ui().TapAt(Pixels(choices[0]->object()));
  EXPECT_EQ(PopupChoice::Open(), choices[0]);
  // While one list is open, another doesn't take its place.
  choices[1]->Show();
  EXPECT_EQ(PopupChoice::Open(), choices[0]);
  // Rows are named by their index, so this is the third item. Tapping it chooses and closes.
  SceneObject* row = Scenes::ObjectNamed("Drop-down List")->Child("2");
  ui().TapAt(Pixels(*row, {20, -5}));
  EXPECT_EQ(choices[0]->CurrentText(), "1920 x 1080");
  EXPECT_EQ(choices[0]->CurrentData(), 2);
  EXPECT_EQ(PopupChoice::Open(), nullptr);
}

TEST_F(UiTest, AGridArrangesWhatIsSwitchedOn) {
  auto* grid = NewObject("grid", screen)->Attach<LayoutGrid>();
  grid->cellSize = {50, 30};
  grid->perLine = 2;
  // Number 1 is off and leaves no gap: 0, 2, 3 and 4 take the first four cells, so 2 stands beside
  // 0, and 4 at the end of the second line.
  for (int i = 0; i < 5; ++i) NewObject(std::to_string(i), &grid->object())->SwitchOn(i != 1);
  grid->Arrange();
  EXPECT_EQ(grid->object().Child("2")->local().position, (Vec3{50, 0, 0}));
  EXPECT_EQ(grid->object().Child("4")->local().position, (Vec3{50, -30, 0}));
}

TEST_F(UiTest, ScenePointsAppearWhereTheyAreSeen) {
  auto* scene = NewObject("eye")->Attach<SceneCamera>();
  const Vec3 point{1, 0.5f, 10};
  // The point goes to the place on the interface that covers the same pixel, so sending it back
  // through the interface camera has to give that pixel again. Its depth in the scene is dropped.
  const Vec3 seen = scene->ToScreen(point), place = camera->FromScene(*scene, point), again = camera->ToScreen(place);
  EXPECT_NEAR(again.x, seen.x, 0.01f);
  EXPECT_NEAR(again.y, seen.y, 0.01f);
  EXPECT_EQ(place.z, 0);
}

TEST_F(UiTest, AlphaComesFromWidgetsAboveAndPanelsAndOrderFromDepth) {
  AtlasSprite* icon = Sprite("icon", {0, 0}, {50, 50});
  AtlasSprite* mark = Sprite("check", {0, 0}, {20, 20}, &icon->object());
  icon->colour.a = 0.5f;
  panel->alpha = 0.5f;
  // Below its parent although it is the child, so its vertices come first in the list.
  mark->depth = -1;
  DrawList list;
  camera->AddTriangles(*camera, list);
  ASSERT_GT(list.vertices.size(), 4u);
  // Alpha is the top byte. The mark itself is opaque, but 0.5 from the icon above it and 0.5 from
  // the panel make 0.25 * 255 = 64.
  EXPECT_NEAR(static_cast<float>(list.vertices[0].colour >> 24), 64, 1) << "the deeper one is drawn first";
  panel->SwitchOn(false);
  list.Clear();
  camera->AddTriangles(*camera, list);
  EXPECT_TRUE(list.calls.empty());
}

TEST_F(UiTest, ParticlesOfAScreenLieOverItsPanelAndGoWithIt) {
  SceneObject* popup = NewObject("popup", root);
  Panel* above = popup->Attach<Panel>();
  above->depth = 20;
  Sprite("window", {0, 0}, {300, 300}, popup);
  auto* sparks = NewObject("sparks", popup)->Attach<Particles>();
  sparks->burst = 3;
  root->SetLayer(LayerCamera::kInterface);
  Frames(2);
  DrawList list;
  camera->AddTriangles(*camera, list);
  // One call for the window and one for the particles behind it in the list.
  ASSERT_EQ(list.calls.size(), 2u);
  // Three particles of two triangles each: 3 * 6 = 18.
  EXPECT_EQ(list.calls[1].indices, 18u);
  // Sharing the panel's queue keeps them with their popup when other panels lie over or under it.
  EXPECT_EQ(list.calls[1].queue, above->RenderQueue());
  above->SwitchOn(false);
  list.Clear();
  camera->AddTriangles(*camera, list);
  EXPECT_TRUE(list.calls.empty());
}

// For a test that reads the finished picture.
class WindowTest : public UiTest {
 protected:
  WindowTest() : UiTest(OffscreenWindow()) {}
};

TEST_F(WindowTest, APanelWithFourScriptsAListAndAButton) {
  Sprite("window", {0, 0}, {1100, 640});
  Label("Weapon 무기 武器 装备  [4CC2FF]Lv. 45[-]", {0, 270}, {900, 40}, 32)->bold = true;
  Label(
      "The quick brown fox jumps over the lazy dog.\n다람쥐 헌 쳇바퀴에 타고파.\nいろはにほへと "
      "ちりぬるを、わかよたれそ。\n天地玄黄，宇宙洪荒。日月盈昃，辰宿列张。",
      {-280, 60}, {460, 200}, 22);
  Sprite("panel", {260, 40}, {480, 420});
  SceneObject* list = NewObject("list", screen);
  list->SetLocalPosition({260, 40, 0});
  auto* panel = list->Attach<Panel>();
  panel->depth = 1;
  panel->clipping = Clipping::SoftClip;
  panel->baseClip = {{0, 0}, {460, 400}};
  auto* scroll = list->Attach<ScrollArea>();
  for (int i = 0; i < 12; ++i) {
    // Rows of 78 stand 84 apart, which leaves gaps of 6. Twelve of them are 11 * 84 + 78 = 1002
    // high in a view of 400, so there is something to scroll.
    AtlasSprite* cell = Sprite("cell", {0, 160.0f - 84 * float(i)}, {440, 78}, list);
    cell->object().Attach<TapArea>()->followWidgetSize = true;
    Sprite("icon", {-175, 0}, {56, 56}, &cell->object())->style = ImageWidget::Style::Simple;
    Label("Item " + std::to_string(i + 1), {20, 0}, {280, 30}, 24, &cell->object())->alignment =
        TextLabel::Alignment::Left;
  }
  AtlasSprite* button = Sprite("button-accent", {-280, -230}, {240, 64});
  // One deeper than the button's plate, or the two would share a depth.
  Label("확인 OK", {0, 0}, {200, 30}, 26, &button->object())->depth = 1;
  button->object().Attach<TapArea>()->followWidgetSize = true;
  auto* push = button->object().Attach<PushButton>();
  int taps = 0;
  push->onTap.Add([&] { ++taps; });
  engine.Frame(0.02f);
  // Goes the whole way from the injected mouse through the frame to the handler, with a frame each
  // for press and release.
  Input::InjectMouse(Pixels(button->object()));
  Input::InjectKey(Key::kMouse, true);
  engine.Frame(0.02f);
  Input::InjectKey(Key::kMouse, false);
  engine.Frame(0.02f);
  EXPECT_EQ(taps, 1);
  Interface& ui = Interface::Current();
  ui.Press(Pixels(*list));
  ui.Move(Pixels(*list, {0, 60}));
  engine.Frame(0.02f);
  // Measured from the list, which the first move has already carried along, so this goes further
  // than 100 from the press.
  ui.Move(Pixels(*list, {0, 100}));
  engine.Frame(0.02f);
  EXPECT_TRUE(scroll->dragging());
  EXPECT_GT(list->local().position.y, 80);
  // The list started at 40, so the clip's shift is the way from there, turned round.
  EXPECT_FLOAT_EQ(panel->clipShift().y, 40 - list->local().position.y);
  KeepPicture(Screen::Read(), "widgets");
}

}  // namespace
