/*
 * Presses buttons as a player would, by injecting mouse and wheel input and running short frames
 * of the engine. A tap first looks for a point where the interface really hits the button, scrolls
 * the list around it if there is none, and looks again. The result is an empty string for a tap
 * made, otherwise what hindered it. Since whole frames run inside these calls, the scene may have
 * changed when they return.
 */
#include "engine/ui/Hand.h"

#include "engine/input/Input.h"
#include "engine/scene/Engine.h"
#include "engine/ui/Interface.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/ScrollArea.h"

namespace {

void ShortFrame() {
  Engine::Current().Frame(0.01f);
}

Vec2 OnScreen(const SceneObject& object, Vec2 at) {
  const LayerCamera* camera = LayerCamera::ForLayer(object.layer);
  // Without a camera the point lies at -1, which FindPlace takes as off the screen.
  const Vec3 pixels = camera ? camera->ToScreen(object.ToWorld({at.x, at.y, 0})) : Vec3{-1, -1, 0};
  return {pixels.x, pixels.y};
}

Vec2 MiddleOf(const TapArea& area) {
  const Rect box = area.Box();
  return {box.x + box.width / 2, box.y + box.height / 2};
}

// What covers the whole screen lies behind its window: it is pressed beside that.
std::vector<Vec2> PlacesOf(const TapArea& area) {
  const Vec2 screen = Interface::Current().ScreenSize(), middle = OnScreen(area.object(), MiddleOf(area));
  const Rect box = area.Box();
  const Vec2 low = OnScreen(area.object(), {box.x, box.y}),
             high = OnScreen(area.object(), {box.x + box.width, box.y + box.height});
  // If any side ends more than a pixel inside the screen, only the middle is tried.
  if (low.x > 1 || low.y > 1 || high.x < screen.x - 1 || high.y < screen.y - 1) return {middle};
  constexpr float kEdge = 4;
  return {middle, {screen.x / 2, kEdge}, {kEdge, screen.y / 2}, {screen.x - kEdge, screen.y / 2}};
}

// Turns the wheel over a list until the button is in view.
void ScrollTo(const PushButton& button) {
  ScrollArea* list = button.Above<ScrollArea>();
  const TapArea* area = button.Own<TapArea>();
  const Panel* view = list ? list->Own<Panel>() : nullptr;
  if (!view || !area) return;
  const bool down = list->axis == ScrollArea::Axis::Vertical;
  // The frames run here can hide the button, so that is checked before each notch; the limit ends
  // a search that gets nowhere.
  for (int notches = 0; notches < 400 && button.Live(); ++notches) {
    const ClipBox clip = view->ShownClip();
    const Vec3 world = button.object().ToWorld({MiddleOf(*area).x, MiddleOf(*area).y, 0});
    const Vec3 there = view->object().ToLocal(world);
    // Above zero when the button lies above the centre or to the left of it, where the wheel has
    // to turn up.
    const float way = down ? there.y - clip.centre.y : clip.centre.x - there.x;
    // In view once its middle is: in a clip 400 high, a button 250 above the centre still needs a
    // notch, one at 150 doesn't.
    if (std::abs(way) < (down ? clip.size.y : clip.size.x) / 2) return;
    const Vec3 before = view->object().local().position;
    Input::InjectMouse(OnScreen(view->object(), clip.centre));
    Input::InjectWheel(way > 0 ? 1 : -1);
    ShortFrame();
    // A notch that moved nothing means that the list is at its end or doesn't scroll.
    if (view->object().local().position == before) return;
  }
}

// Where it can be pressed; false, and what hinders that.
bool FindPlace(const PushButton& button, Vec2& place, std::string& hindrance) {
  const SceneObject& object = button.object();
  const std::string name = "the button " + object.Path();
  const TapArea* area = object.Own<TapArea>();
  const auto refuse = [&](const std::string& why) { return hindrance = why, false; };
  if (!object.Live()) return refuse(name + " is hidden");
  if (!button.switchedOn()) return refuse(name + " is switched off");
  if (!area || !area->Live()) return refuse(name + " has nothing to press");
  if (Input::CursorLocked()) return refuse("there is no pointer to press " + name);

  const Vec2 screen = Interface::Current().ScreenSize();
  for (Vec2 at : PlacesOf(*area)) {
    const bool onScreen = at.x >= 0 && at.y >= 0 && at.x < screen.x && at.y < screen.y;
    // Only a hit on the button's own object counts; a child that takes the hit is named as lying
    // over it.
    const SceneObject* hit = Interface::Current().ObjectAt(at);
    if (onScreen && hit == &object) return place = at, true;
    // The first hindrance stays, that of the middle. So the caller must pass an empty string.
    if (!hindrance.empty()) continue;
    if (!onScreen)
      hindrance = name + " is off the screen";
    else
      hindrance = hit ? hit->Path() + " lies over " + name : name + " isn't shown";
  }
  return false;
}

}  // namespace

// Press and release each get a frame, so that the interface meets the button down before it is up
// again.
void Hand::TapAt(Vec2 pixels) {
  Input::InjectMouse(pixels);
  Input::InjectKey(Key::kMouse, true);
  ShortFrame();
  Input::InjectKey(Key::kMouse, false);
  ShortFrame();
}

// Only looks: it neither scrolls nor presses, so a button further down a list counts as hindered.
std::string Hand::Hindrance(const PushButton& button) {
  Vec2 place;
  std::string hindrance;
  return FindPlace(button, place, hindrance) ? "" : hindrance;
}

std::string Hand::Tap(const PushButton* button) {
  if (!button) return "there is no such button";
  Vec2 place;
  std::string hindrance;
  if (!FindPlace(*button, place, hindrance)) {
    // Scrolling can't help a hidden button.
    if (!button->Live()) return hindrance;
    ScrollTo(*button);
    // Otherwise the reason from before the scrolling would remain.
    hindrance.clear();
    if (!FindPlace(*button, place, hindrance)) return hindrance;
  }
  TapAt(place);
  return "";
}

// Taps the first button that has such a handler and can be pressed; those that can't are passed
// over.
std::string Hand::Tap(const SceneObject& below, std::string_view operation, int argument) {
  std::string hindrance;
  for (const PushButton* button : below.BelowAll<PushButton>(true))
    for (const Handler& handler : button->onTap.list) {
      if (handler.operation != operation || handler.argument != argument) continue;
      const std::string here = Tap(button);
      if (here.empty()) return "";
      // A live button's hindrance replaces an earlier one, as it tells more than that of a hidden
      // button.
      if (hindrance.empty() || button->Live()) hindrance = here;
      // The button has been tried; a second matching handler on it would only repeat that.
      break;
    }
  return hindrance.empty() ? "no button below " + below.Path() + " runs " + std::string(operation) : hindrance;
}
