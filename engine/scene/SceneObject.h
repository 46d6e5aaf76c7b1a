#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/Object.h"

class Component;

struct Place {
  Vec3 position;
  Quat rotation;
  Vec3 scale{1, 1, 1};
};

// Is told when its object may have moved: at the first move since the world place was last asked for.
class MoveWatcher {
 public:
  virtual void ObjectMoved() = 0;
  virtual void ObjectHung() = 0;  // it or an object above has another parent now

 protected:
  ~MoveWatcher() = default;

 private:
  friend class SceneObject;
  MoveWatcher* next_ = nullptr;
};

// A named node of the scene tree. What it does, its components do.
class SceneObject final : public Object {
 public:
  std::string name;
  std::string tag;
  int layer = 0;

  // Its own switch, and whether it is live: its own and every parent's are on.
  bool ownSwitch() const { return ownSwitch_; }
  void SwitchOn(bool on);
  bool Live() const { return live_; }

  SceneObject* parent() const { return static_cast<SceneObject*>(above_); }
  const std::vector<SceneObject*>& children() const { return children_; }
  SceneObject* Child(std::string_view path) const;      // "Name/Name" from here, switched-off ones included
  std::string Path() const;                             // "Name/Name", from the outermost parent to itself
  SceneObject* FindBelow(std::string_view name) const;  // depth first, whatever the depth
  void HangUnder(SceneObject* parent, bool keepWorldPlace = true);
  bool IsBelow(const SceneObject& other) const;  // or other itself
  void SetLayer(int layer);                      // here and everywhere below

  const Place& local() const { return local_; }
  void SetLocal(const Place& place);  // its rotation has length 1 already
  void SetLocalPosition(Vec3 position);
  void SetLocalRotation(Quat rotation);  // normalised here
  void SetLocalScale(Vec3 scale);
  const Place& World() const;
  void SetPosition(Vec3 position);
  void SetRotation(Quat rotation);
  Vec3 Forward() const { return World().rotation * Vec3::Forward(); }
  Vec3 ToWorld(Vec3 point) const;
  Vec3 ToLocal(Vec3 point) const;
  std::uint32_t worldVersion() const { return World(), worldVersion_; }  // changes whenever the world place may have

  void AddMoveWatcher(MoveWatcher& watcher);
  void RemoveMoveWatcher(MoveWatcher& watcher);

  const std::vector<Component*>& components() const { return components_; }
  template <class T>
  T* Attach();                                    // its created and enabled hooks have run on return
  Component* Attach(std::string_view className);  // none for an unknown class
  Component* Attach(Component* made);

  // The first component of that type, or of one derived from it: here, below (this object first, then depth first)
  // or above (this object first). Live objects only, unless withOff.
  template <class T>
  T* Own() const;
  template <class T>
  std::vector<T*> OwnAll() const;
  template <class T>
  T* Below(bool withOff = false) const;
  template <class T>
  std::vector<T*> BelowAll(bool withOff = false) const;
  template <class T>
  T* Above(bool withOff = false) const;

  // Visits this object and all below it; visit says whether to go on below.
  template <class F>
  void VisitBranch(F visit);

 private:
  friend class Engine;
  friend class Component;
  friend class TemplateCopy;

  explicit SceneObject(std::string objectName) : name(std::move(objectName)) {}
  void MarkLive();
  void SettleBranch();
  void Moved();
  void Detach();
  template <class T>
  void Collect(std::vector<T*>& found, bool withOff, bool first) const;

  std::vector<SceneObject*> children_;
  std::vector<Component*> components_;
  MoveWatcher* watchers_ = nullptr;  // first of a chain
  Place local_;
  mutable Place world_;
  mutable std::uint32_t worldVersion_ = 1;
  mutable bool worldKnown_ = true;
  std::uint16_t listVersion_ = 0;  // changes with the lists of children and components
  std::int16_t scene_ = -1;        // a root's scene; -1 for what is in none: templates
  bool ownSwitch_ = true;
  bool live_ = false;
};

// A new object, live at once; without a parent it belongs to the scene loaded last.
SceneObject* NewObject(std::string name, SceneObject* parent = nullptr);

// A copy of an object with all below it, named "...(Clone)", without a parent and with the source's own switch. Its
// hooks have run on return. Given a component, the copy's component.
SceneObject* Copy(SceneObject& source);
SceneObject* Copy(SceneObject& source, Vec3 position, Quat rotation);
Component* CopyComponent(Component& source);
template <class T>
T* Copy(T& source) requires std::is_base_of_v<Component, T> {
  return static_cast<T*>(CopyComponent(source));
}

// A copy by the same name that lies in no scene, so that none of its hooks run: for templates made of others.
SceneObject* CopyAsTemplate(SceneObject& source);

// An object with all below it, or a component. Remove: at the end of the frame, or so much game time later; alive and
// found until then. RemoveNow: gone, its hooks run, before the call returns. None is allowed.
void Remove(Object* object);
void Remove(Object* object, float seconds);
void RemoveNow(Object* object);

template <class T>
T* SceneObject::Own() const {
  for (Component* component : components_)
    if (T* found = dynamic_cast<T*>(component)) return found;
  return nullptr;
}

template <class T>
std::vector<T*> SceneObject::OwnAll() const {
  std::vector<T*> found;
  for (Component* component : components_)
    if (T* match = dynamic_cast<T*>(component)) found.push_back(match);
  return found;
}

template <class T>
void SceneObject::Collect(std::vector<T*>& found, bool withOff, bool first) const {
  if (!live_ && !withOff) return;
  for (Component* component : components_) {
    if (T* match = dynamic_cast<T*>(component)) found.push_back(match);
    if (first && !found.empty()) return;
  }
  for (SceneObject* child : children_) {
    child->Collect(found, withOff, first);
    if (first && !found.empty()) return;
  }
}

template <class T>
T* SceneObject::Below(bool withOff) const {
  std::vector<T*> found;
  Collect(found, withOff, true);
  return found.empty() ? nullptr : found[0];
}

template <class T>
std::vector<T*> SceneObject::BelowAll(bool withOff) const {
  std::vector<T*> found;
  Collect(found, withOff, false);
  return found;
}

template <class T>
T* SceneObject::Above(bool withOff) const {
  for (const SceneObject* object = this; object; object = object->parent()) {
    if (!object->live_ && !withOff) continue;
    if (T* found = object->Own<T>()) return found;
  }
  return nullptr;
}

template <class F>
void SceneObject::VisitBranch(F visit) {
  if (!visit(*this)) return;
  for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->VisitBranch(visit);
}
