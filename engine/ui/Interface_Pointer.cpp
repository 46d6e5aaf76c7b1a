/*
 * Turns presses, moves and releases of fingers and mouse into notices for the components of the
 * object beneath. ReadInput feeds Press, Move, Release and Cancel, which find a pointer by its id
 * in state_->fingers; an entry exists there just while that pointer is down. The object that was
 * hit by the press gets the notices of that touch until its release, wherever the pointer goes. A
 * tap is told last, and only if the touch neither scrolled nor was cancelled and still lies over
 * the pressed object.
 */
#include <algorithm>
#include <limits>

#include "engine/input/InputPart.h"
#include "engine/ui/InterfaceState.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/PopupChoice.h"
#include "engine/ui/PushButton.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/ScrollText.h"

// The pointer finds the object under it and tells its components.

static constexpr float kScrollStart = 12;  // interface units that a press may slip before it scrolls

// A button made of several pictures lies as high as the highest of them.
static int DepthOf(const TapArea& area) {
  const SceneObject& object = area.object();
  if (const Widget* widget = object.Own<Widget>()) return widget->depth;
  int depth = area.depth;
  // A depth set on the area goes before that of the pictures; 0 counts as not set. The search goes
  // one level down and starts from 0, so pictures at -3 and -1 still give 0.
  if (depth != 0 || !object.Own<PushButton>()) return depth;
  for (const auto& child : object.children())
    if (const Widget* widget = child->Own<Widget>()) depth = std::max(depth, widget->depth);
  return depth;
}

TapArea* Interface::AreaAt(const LayerCamera& camera, Vec2 pixels) {
  BeginPass();
  const Vec3 point = camera.PointAt(pixels);
  TapArea* top = nullptr;
  std::pair<int, int> topOrder;
  for (TapArea* area : state_->areas) {
    const SceneObject& object = area->object();
    if (object.layer != camera.drawnLayer) continue;
    // The camera's point has z 0. It takes the z of the object first, so that it lies in the
    // object's plane before it is turned into local units.
    const Vec3 local = object.ToLocal({point.x, point.y, object.World().position.z});
    if (!area->Box().Contains({local.x, local.y})) continue;
    const Node& node = Above(&object);
    if (node.hidden) continue;
    // A clip of width 0 means that nothing clips. With one, a cell that was scrolled out of view
    // keeps its box but can't be hit.
    if (const Panel* panel = node.shownBy)
      if (panel->worldClip_.width > 0 && !panel->worldClip_.Contains({point.x, point.y})) continue;
    // Rank decides before depth: {3, 1} lies above {2, 90}.
    std::pair order{node.shownBy ? node.shownBy->rank_ : 0, DepthOf(*area)};
    // An area without a widget that drags a list is ranked with that list and not with its own
    // panel. For a list of rank 4 it gets the lowest depth there is, so it loses to a cell with
    // {4, 0} and wins over a window's button with {3, 50}.
    const Panel* list = area->scrolls && !object.Own<Widget>() ? area->scrolls->Own<Panel>() : nullptr;
    if (list) order = {list->rank_, std::numeric_limits<int>::min()};  // right behind the cells, before the window
    // Among equals the later one in the list wins.
    if (top && order < topOrder) continue;
    top = area;
    topOrder = order;
  }
  return top;
}

SceneObject* Interface::ObjectAt(Vec2 pixels) {
  // The first camera with a hit ends the search; ranks aren't compared between layers.
  for (const LayerCamera* camera : state_->cameras)
    if (TapArea* found = AreaAt(*camera, pixels)) return &found->object();
  return nullptr;
}

SceneObject* Interface::RootObject() const {
  return state_->scalers.empty() ? nullptr : &state_->scalers[0]->object();
}

SceneObject* Interface::selected() const {
  return state_->selected.get();
}
const std::shared_ptr<PointerTouch>& Interface::currentTouch() const {
  return state_->current;
}

Vec3 Interface::WorldPoint(const PointerTouch& touch) const {
  const LayerCamera* camera = state_->cameras.empty() ? nullptr : state_->cameras[0];
  return camera ? camera->PointAt(touch.position) : Vec3();
}

// Listeners may remove the object, or each other.
template <class F>
void Interface::Tell(const std::shared_ptr<PointerTouch>& touch, SceneObject* object, F notice) {
  if (!object) return;
  // Collected before the first notice, since a notice may change the object's components. Each one
  // is checked again right before its turn, so one that was removed meanwhile is passed over.
  std::vector<Ref<Component>> listeners;
  for (Component* component : object->components())
    if (dynamic_cast<PointerListener*>(component)) listeners.emplace_back(component);
  // Put back afterwards and not cleared, because a notice may itself cause a press or a tap, and
  // the outer touch must be current again after that.
  const std::shared_ptr<PointerTouch> before = std::exchange(state_->current, touch);
  for (const Ref<Component>& listener : listeners)
    if (listener && listener->Live()) notice(*dynamic_cast<PointerListener*>(listener.get()));
  state_->current = before;
}

// What a drag from there scrolls, or the wheel over it.
static ScrollArea* ScrolledFrom(const SceneObject& object) {
  const TapArea* area = object.Own<TapArea>();
  return area && area->scrolls ? area->scrolls.get() : object.Above<ScrollArea>();
}

void Interface::Press(Vec2 pixels, int id) {
  SceneObject* object = ObjectAt(pixels);
  const LayerCamera* camera = state_->cameras.empty() ? nullptr : state_->cameras[0];
  // An id that is already down is ignored, and so is a second pointer with multiTouch off.
  // Selection, editing and an open choice then stay as they are.
  if (state_->fingers.contains(id) || (camera && !camera->multiTouch && !state_->fingers.empty())) return;
  if (TextEntry* entry = state_->edited.get(); entry && &entry->object() != object) entry->StopEditing();

  state_->selected = object;
  Finger& finger = state_->fingers[id];
  finger.touch = std::make_shared<PointerTouch>();
  // A share of its own: a notice may cancel this pointer and erase its entry, after which the
  // reference to the finger must not be used.
  const std::shared_ptr<PointerTouch> touch = finger.touch;
  touch->id = id;
  touch->position = touch->start = pixels;
  touch->pressed = object;
  touch->under = object ? object : RootObject();
  touch->down = true;
  if (object) finger.scrolled = ScrolledFrom(*object);
  if (ScrollArea* scrolled = finger.scrolled.get()) scrolled->speed = {};

  // A press outside an open choice closes it, even one on empty screen, and before the pressed
  // object hears of the press.
  PopupChoice* choice = PopupChoice::Open();
  if (choice && !(object && choice->Owns(*object))) choice->Close();
  Tell(touch, object, [](PointerListener& listener) { listener.OnPressed(true); });
}

void Interface::Move(Vec2 pixels, int id) {
  auto found = state_->fingers.find(id);
  if (found != state_->fingers.end()) {
    Finger finger = found->second;  // notices may end it
    return Follow(finger, pixels);
  }
  // Without a press only the mouse, with its negative id, has something to tell; other ids are
  // dropped.
  if (id < 0) Hover(pixels);
}

void Interface::Hover(Vec2 pixels) {
  SceneObject* object = ObjectAt(pixels);
  if (state_->hovered == object) return;
  auto touch = std::make_shared<PointerTouch>();
  touch->id = -1;
  touch->position = touch->start = pixels;
  touch->under = object ? object : RootObject();
  SceneObject* left = state_->hovered.get();
  // Set before the notices, and read again for the second one, since the first may have destroyed
  // the new object.
  state_->hovered = object;
  Tell(touch, left, [](PointerListener& listener) { listener.OnHovered(false); });
  Tell(touch, state_->hovered.get(), [](PointerListener& listener) { listener.OnHovered(true); });
}

void Interface::Follow(Finger& finger, Vec2 pixels) {
  PointerTouch& touch = *finger.touch;
  const Vec2 moved = pixels - touch.position;
  if (moved == Vec2()) return;
  touch.position = pixels;
  touch.moved += moved;
  const ScreenScaler* scaler = ScreenScaler::Find();
  const float unitsPerPixel = scaler ? scaler->UnitsPerPixel() : 1;

  if (ScrollArea* scrolled = finger.scrolled.get()) {
    // The whole way from the start decides whether scrolling begins, the last step is what
    // scrolls. With three steps of 5 units nothing happens at 10; at 15 the limit of 12 is passed
    // and the list moves by 5, without a jump over the first 10.
    const Vec2 way = (pixels - touch.start) * unitsPerPixel;
    const float along = scrolled->axis == ScrollArea::Axis::Vertical ? way.y : way.x;
    if (!touch.scrolls && std::abs(along) > kScrollStart && scrolled->CanScroll()) {
      // Both hold until the release: going back to the start neither stops the scrolling nor makes
      // it a tap again.
      touch.scrolls = true;
      touch.taps = false;
    }
    if (touch.scrolls) scrolled->Drag(moved * unitsPerPixel);
  }
  Tell(finger.touch, touch.pressed.get(),
       [&](PointerListener& listener) { listener.OnDragged(moved * unitsPerPixel); });

  // Looked up after the drag, which may have brought another object under the pointer.
  SceneObject* hit = ObjectAt(pixels);
  SceneObject* under = hit ? hit : RootObject();
  if (touch.under == under) return;
  touch.under = under;
  // Told at each change to something other than the pressed object: from A over B to C twice, and
  // not on the way back to A.
  if (touch.pressed && touch.pressed != under)
    Tell(finger.touch, touch.pressed.get(), [&](PointerListener& listener) { listener.OnDraggedOut(under); });
}

void Interface::Release(Vec2 pixels, int id) {
  // The last step counts as a move, so it can still start a scroll or leave the object. Its
  // notices may end the pointer, so the entry is looked up afterwards.
  Move(pixels, id);
  auto found = state_->fingers.find(id);
  if (found == state_->fingers.end()) return;
  // Copied and erased before the notices, so that a listener can already press again with the same
  // id.
  const Finger finger = found->second;
  state_->fingers.erase(found);
  const std::shared_ptr<PointerTouch> touch = finger.touch;
  touch->down = false;
  Tell(touch, touch->pressed.get(), [](PointerListener& listener) { listener.OnPressed(false); });
  if (touch->scrolls && finger.scrolled) finger.scrolled->Release();
  if (touch->taps && touch->pressed && touch->under == touch->pressed)
    Tell(touch, touch->pressed.get(), [](PointerListener& listener) { listener.OnTapped(); });
}

void Interface::Cancel(int id) {
  auto found = state_->fingers.find(id);
  if (found == state_->fingers.end()) return;
  // Ends as a release without a tap: listeners still get OnPressed(false). The position is the old
  // one, so no drag is told.
  found->second.touch->taps = false;
  Release(found->second.touch->position, id);
}

void Interface::Wheel(float notches) {
  if (notches == 0) return;
  Hover(state_->mouse);  // screens open and lists turn below a mouse that rests
  if (!state_->hovered) return;
  // A text on the hovered object itself takes the wheel before a list around it.
  if (ScrollText* text = state_->hovered->Own<ScrollText>()) return text->Wheel(notches);
  if (ScrollArea* scrolled = ScrolledFrom(*state_->hovered)) scrolled->Wheel(notches);
}

// A finger and the mouse button that it also works are one pointer. A mouse that is held in place points at nothing.
void Interface::ReadInput() {
  // While letGo is set, the first pointer is cancelled again and again, as each Cancel erases its
  // entry and its notices may erase others.
  constexpr int kMouse = -1;
  while (InputPart::Current().letGo && !state_->fingers.empty()) Cancel(state_->fingers.begin()->first);
  for (auto& [id, finger] : state_->fingers) finger.touch->moved = {};
  const std::vector<::Finger> fingers = Input::Fingers();
  for (const ::Finger& finger : fingers) {
    using Phase = ::Finger::Phase;
    if (finger.phase == Phase::Began) Press(finger.position, finger.id);
    if (finger.phase == Phase::Moved) Move(finger.position, finger.id);
    if (finger.phase == Phase::Ended) Release(finger.position, finger.id);
    if (finger.phase == Phase::Canceled) Cancel(finger.id);
  }
  if (!fingers.empty() || Input::HasTouchScreen()) return;
  if (Input::CursorLocked()) return Cancel(kMouse);
  const Vec2 mouse = Input::MousePosition();
  // The press goes before the move: a mouse that jumps and clicks in one reading presses at its
  // new place, and the move then finds no distance to drag.
  if (Input::WentDown(Key::kMouse)) Press(mouse, kMouse);
  if (mouse != state_->mouse) Move(state_->mouse = mouse, kMouse);
  if (Input::WentUp(Key::kMouse)) Release(mouse, kMouse);
  // Comes after the move, because Wheel hovers at the stored mouse position.
  Wheel(Input::Axis("Mouse ScrollWheel") / Input::kWheelNotch);
}
