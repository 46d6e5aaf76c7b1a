/*
 * Keeps the tree of scene objects: who hangs under whom, which are live and where each stands in
 * the world. A switch or a new parent works in two steps: MarkLive sets the flags of the branch,
 * then SettleBranch runs the hooks that are due, so these find the flags up to date. World places
 * are worked out on demand: Moved marks a branch as unknown, and World computes it from the parent
 * when asked.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/object/Class.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Engine.h"

void SceneObject::SwitchOn(bool on) {
  if (ownSwitch_ == on) return;
  ownSwitch_ = on;
  MarkLive();
  SettleBranch();
}

// A child goes by its parent's flag, a root by being in a scene. Where the flag stays as it was,
// nothing below can change either, and the walk stops.
void SceneObject::MarkLive() {
  bool live = ownSwitch_ && (above_ ? parent()->live_ : scene_ >= 0);
  if (live == live_) return;
  live_ = live;
  for (SceneObject* child : children_) child->MarkLive();
}

// Runs the hooks that are due in this branch, parents before children. Hooks may add, remove and move objects: the walk
// then starts anew, and what is settled already is passed over.
void SceneObject::SettleBranch() {
  for (std::size_t i = 0; i < components_.size();) {
    std::uint16_t version = listVersion_;
    components_[i]->Settle();
    i = version == listVersion_ ? i + 1 : 0;
  }
  for (std::size_t i = 0; i < children_.size();) {
    std::uint16_t version = listVersion_;
    children_[i]->SettleBranch();
    i = version == listVersion_ ? i + 1 : 0;
  }
}

std::string SceneObject::Path() const {
  return parent() ? parent()->Path() + "/" + name : name;
}

// Takes one name per step: "Arm/Hand" looks for Arm among the children here, then for Hand among
// Arm's. The first child of a name decides; a namesake behind it isn't tried if the rest of the
// path fails.
SceneObject* SceneObject::Child(std::string_view path) const {
  const SceneObject* at = this;
  while (true) {
    std::size_t slash = path.find('/');
    std::string_view first = path.substr(0, slash);
    auto found =
        std::find_if(at->children_.begin(), at->children_.end(), [&](auto* child) { return child->name == first; });
    if (found == at->children_.end()) return nullptr;
    if (slash == path.npos) return *found;
    at = *found;
    path.remove_prefix(slash + 1);
  }
}

SceneObject* SceneObject::FindBelow(std::string_view wanted) const {
  for (SceneObject* child : children_) {
    if (child->name == wanted) return child;
    if (SceneObject* found = child->FindBelow(wanted)) return found;
  }
  return nullptr;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
  for (const SceneObject* object = this; object; object = object->parent())
    if (object == &other) return true;
  return false;
}

// Leaves above_ as it was; HangUnder sets it next.
void SceneObject::Detach() {
  if (above_) {
    std::erase(parent()->children_, this);
    ++parent()->listVersion_;
  } else if (scene_ >= 0) {
    Engine::Current().Unroot(*this);
  }
}

void SceneObject::HangUnder(SceneObject* newParent, bool keepWorldPlace) {
  if (newParent == parent() || removed()) return;
  // IsBelow counts the object itself, so neither it nor anything below it can become its parent. A
  // loop would leave the walks through the tree without an end.
  if (newParent && (newParent->removed() || newParent->IsBelow(*this))) return;
  Place world = World();
  Detach();
  above_ = newParent;
  if (newParent) {
    scene_ = -1;
    newParent->children_.push_back(this);
    ++newParent->listVersion_;
  } else {
    Engine::Current().Enroot(*this);
  }
  if (keepWorldPlace) {
    // With a scale of 2 above, an object of world scale 1 gets the local scale 0.5.
    const Place above = newParent ? newParent->World() : Place();
    local_.rotation = Normalised(Inverse(above.rotation) * world.rotation);
    local_.scale = Unscaled(world.scale, above.scale);
    local_.position = newParent ? newParent->ToLocal(world.position) : world.position;
  }
  worldKnown_ = true;  // so that it counts as a move even if nobody asked since the last one
  Moved();
  VisitBranch([](SceneObject& object) {
    for (MoveWatcher* watcher = object.watchers_; watcher; watcher = watcher->next_) watcher->ObjectHung();
    return true;
  });
  // Comes last, so that the hooks find the new parent and place.
  MarkLive();
  SettleBranch();
}

void SceneObject::SetLayer(int newLayer) {
  VisitBranch([&](SceneObject& object) {
    object.layer = newLayer;
    return true;
  });
}

// Below an object whose world place isn't known, none is.
void SceneObject::Moved() {
  if (!worldKnown_) return;
  // Cleared before the watchers are told, so that one asking for World() at once gets the new
  // place, not the kept one.
  worldKnown_ = false;
  for (MoveWatcher* watcher = watchers_; watcher; watcher = watcher->next_) watcher->ObjectMoved();
  for (SceneObject* child : children_) child->Moved();
}

// A watcher has a single next_, so it can stand in one chain only, and only once.
void SceneObject::AddMoveWatcher(MoveWatcher& watcher) {
  watcher.next_ = std::exchange(watchers_, &watcher);
}

void SceneObject::RemoveMoveWatcher(MoveWatcher& watcher) {
  // Points at the link, not the watcher, so the first in the chain needs no case of its own.
  MoveWatcher** at = &watchers_;
  while (*at && *at != &watcher) at = &(*at)->next_;
  if (*at) *at = watcher.next_;
}

void SceneObject::SetLocal(const Place& place) {
  local_ = place;
  Moved();
}

void SceneObject::SetLocalPosition(Vec3 position) {
  local_.position = position;
  Moved();
}

void SceneObject::SetLocalRotation(Quat rotation) {
  local_.rotation = Normalised(rotation);
  Moved();
}

void SceneObject::SetLocalScale(Vec3 scale) {
  local_.scale = scale;
  Moved();
}

const Place& SceneObject::World() const {
  if (worldKnown_) return world_;
  worldKnown_ = true;
  ++worldVersion_;
  world_ = local_;
  if (!above_) return world_;
  // Makes the objects above known too, which is why Moved may stop at an unknown one. With the
  // parent at x 10, scale 2 and no rotation, local x 3 gives 10 + 2 * 3 = 16.
  const Place& above = parent()->World();
  world_.position = above.position + above.rotation * Scaled(above.scale, local_.position);
  world_.rotation = Normalised(above.rotation * local_.rotation);
  world_.scale = Scaled(above.scale, local_.scale);
  return world_;
}

void SceneObject::SetPosition(Vec3 position) {
  SetLocalPosition(above_ ? parent()->ToLocal(position) : position);
}

void SceneObject::SetRotation(Quat rotation) {
  SetLocalRotation(above_ ? Inverse(parent()->World().rotation) * Normalised(rotation) : rotation);
}

Vec3 SceneObject::ToWorld(Vec3 point) const {
  const Place& world = World();
  return world.position + world.rotation * Scaled(world.scale, point);
}

Vec3 SceneObject::ToLocal(Vec3 point) const {
  const Place& world = World();
  return Unscaled(Inverse(world.rotation) * (point - world.position), world.scale);
}

Component* SceneObject::Attach(std::string_view className) {
  const ClassInfo* info = FindClass(className);
  return info ? Attach(info->make()) : nullptr;
}

Component* SceneObject::Attach(Component* made) {
  made->above_ = this;
  components_.push_back(made);
  ++listVersion_;
  // On an object that isn't live, the hooks wait until SettleBranch comes by.
  if (live_) made->Settle();
  return made;
}

SceneObject* AbsentObject() {
  return Engine::MakeObject("absent");
}

void CarryAbsent(Object& object) {
  if (auto* component = dynamic_cast<Component*>(&object)) AbsentObject()->Attach(component);
}

SceneObject* NewObject(std::string name, SceneObject* parent) {
  SceneObject* object = Engine::MakeObject(std::move(name));
  if (parent) {
    object->layer = parent->layer;
    object->HangUnder(parent, false);
  } else {
    Engine::Current().Adopt(*object);
  }
  return object;
}

void Remove(Object* object) {
  if (object) Engine::Current().RemoveAtEnd(*object);
}

void Remove(Object* object, float seconds) {
  if (!object) return;
  auto* component = dynamic_cast<Component*>(object);
  Object& host = component ? component->object() : *object;
  // At game time 12, with 3 seconds, the call is due at 15 and then orders the removal for the end
  // of the frame. For a component, its object is the host. The call holds a Ref because the object
  // may go sooner.
  Engine::Current().delayedCalls.Add(host, "", Clock::GameTime() + seconds,
                                     [ref = Ref<Object>(object)] { Remove(ref.get()); });
}

void RemoveNow(Object* object) {
  if (object) Engine::Current().RemoveNow(*object);
}
