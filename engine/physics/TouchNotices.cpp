/*
 * Compares the pairs found in a step with those of the step before and turns the difference into
 * calls of the touch and trigger hooks. Add fills found_, then Tell notes all notices before it
 * delivers the first, since a hook may run code that changes touching_ through Forget. Tell walks
 * both lists by rising key, so touching_ must stay in that order.
 */
#include "engine/physics/TouchNotices.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "engine/scene/Engine.h"

// Added to the begin hook in Note, so Component has to number its hooks as begin, stay, end.
enum NoticePart { kBegins, kGoesOn, kEnds };

void TouchNotices::Tell() {
  std::sort(found_.begin(), found_.end(), [](const Pair& a, const Pair& b) { return a.key < b.key; });
  // The ends come first: who steps from one floor to the next then stands, whatever the old floor's end says.
  auto same = [](const Pair& a, const Pair& b) { return a.key == b.key && a.solid == b.solid; };
  auto old = touching_.begin();
  // Old keys 1, 2, 4 against new 2, 3 end 1 and 4 here; the second walk lets 2 go on and begins 3.
  for (const Pair& pair : found_) {
    while (old != touching_.end() && old->key < pair.key) Note(*old++, kEnds);
    if (old == touching_.end() || old->key != pair.key) continue;
    // A pair that turned from solid to trigger or back ends as the one and begins as the other.
    if (!same(*old, pair)) Note(*old, kEnds);
    ++old;
  }
  while (old != touching_.end()) Note(*old++, kEnds);

  old = touching_.begin();
  for (const Pair& pair : found_) {
    while (old != touching_.end() && old->key < pair.key) ++old;
    bool isNew = old == touching_.end() || !same(*old, pair);
    Note(pair, isNew ? kBegins : kGoesOn);
  }
  // Done before the hooks run, so that Forget works on the new pairs.
  std::swap(touching_, found_);
  found_.clear();

  std::vector<Notice> notices = std::exchange(notices_, {});
  for (const Notice& notice : notices) Deliver(notice);
  notices.clear();
  notices_ = std::move(notices);
}

SceneObject& TouchNotices::ReceiverOf(const Shape& shape) {
  return shape.body_ ? shape.body_->object() : shape.object();
}

void TouchNotices::Note(const Pair& pair, int part) {
  int hook = (pair.solid ? Component::kTouchBegin : Component::kTriggerBegin) + part;
  auto note = [&](Shape& own, Shape& other, Vec3 normal) {
    for (const Component* component : ReceiverOf(own).components()) {
      if (!(component->hooks_ & 1 << hook)) continue;
      // One notice for each receiver is enough, as Deliver goes through all its components.
      notices_.push_back({&own, &other, static_cast<Component::Hook>(hook), pair.point, normal});
      return;
    }
  };
  note(*pair.first, *pair.second, pair.normal);
  note(*pair.second, *pair.first, -pair.normal);
}

void TouchNotices::Deliver(const Notice& notice) {
  if (!notice.own || !notice.other) return;
  SceneObject& receiver = ReceiverOf(*notice.own);
  if (!receiver.Live()) return;
  Touch touch{*notice.own, *notice.other, notice.other->object(), notice.point, notice.normal};
  // By index and with the size read anew, as a hook may change the list of components.
  for (std::size_t i = 0; i < receiver.components().size(); ++i) {
    Component& component = *receiver.components()[i];
    if (!(component.hooks_ & 1 << notice.hook)) continue;
    switch (notice.hook) {
      case Component::kTouchBegin:
        component.OnTouchBegin(touch);
        break;
      case Component::kTouchStay:
        component.OnTouchStay(touch);
        break;
      case Component::kTouchEnd:
        component.OnTouchEnd(touch);
        break;
      case Component::kTriggerBegin:
        component.OnTriggerBegin(touch);
        break;
      case Component::kTriggerStay:
        component.OnTriggerStay(touch);
        break;
      case Component::kTriggerEnd:
        component.OnTriggerEnd(touch);
        break;
      default:
        break;
    }
    if (!notice.own || !notice.other) return;
  }
}

void TouchNotices::Forget(const Shape& shape) {
  std::vector<Pair> ended;
  // Taken out before anyone is told, so a hook that leads back here doesn't end them twice.
  std::erase_if(touching_, [&](const Pair& pair) {
    if (pair.first != &shape && pair.second != &shape) return false;
    ended.push_back(pair);
    return true;
  });
  if (Engine::Current().quitting()) return;
  for (const Pair& pair : ended) {
    bool firstStays = pair.second == &shape;
    Shape* own = firstStays ? pair.first : pair.second;
    Shape* other = firstStays ? pair.second : pair.first;
    Deliver({own, other, pair.solid ? Component::kTouchEnd : Component::kTriggerEnd, pair.point,
             firstStays ? pair.normal : -pair.normal});
  }
}

void TouchNotices::Renew(const Body& body) {
  // With the old pair gone, the next Tell takes it for a new one.
  std::erase_if(touching_,
                [&](const Pair& pair) { return pair.first->body() == &body || pair.second->body() == &body; });
}
