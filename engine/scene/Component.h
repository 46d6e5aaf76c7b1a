#pragma once
#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Object.h"
#include "engine/object/Routine.h"
#include "engine/scene/SceneObject.h"

struct Touch;

// A part of a scene object. Its hooks run on the main thread; the most derived one runs and calls its base itself.
class Component : public Object {
 public:
  using Self = Component;

  SceneObject& object() const { return *static_cast<SceneObject*>(above_); }
  bool switchedOn() const { return switchedOn_; }  // its own switch
  void SwitchOn(bool on);
  bool Live() const { return switchedOn_ && above_ && object().Live(); }

  // Searches from the object that carries it.
  template <class T>
  T* Own() const {
    return object().Own<T>();
  }
  template <class T>
  T* Below(bool withOff = false) const {
    return object().Below<T>(withOff);
  }
  template <class T>
  T* Above(bool withOff = false) const {
    return object().Above<T>(withOff);
  }

  // Routines end for good when the object goes off. Started on an object that is off, they don't start.
  RoutineHandle Run(Routine routine, std::string_view name = {});  // a name halts the earlier run of that name here
  void Run(Routine routine, RoutineHandle& handle);                // handle is set before the first slice
  RoutineHandle Resume(Routine& kept);
  static void Halt(RoutineHandle handle);
  void Halt(std::string_view name);
  void HaltAll();
  static bool Running(RoutineHandle handle);

  // Calls an operation once, after that much game time and never at once. The same name twice makes two calls; an
  // object that goes off keeps them.
  void Later(std::string_view name, float seconds, std::function<void()> call);
  template <class T>
  void Later(std::string_view name, float seconds, void (T::*operation)()) {
    Later(name, seconds, [self = static_cast<T*>(this), operation] { (self->*operation)(); });
  }
  void DropCalls(std::string_view name);
  void DropCalls();

  // Calls an operation that the class lists, as templates, tables and clips do. An unknown name is logged once.
  bool Call(std::string_view operation, const Argument& argument = {});
  bool CanCall(std::string_view operation) const;  // for callers that ask several components

  virtual void OnCreated() {}     // once, when the object is live for the first time
  virtual void OnEnabled() {}     // then, and at every later change to live
  virtual void OnFirstFrame() {}  // once, before its first step or frame
  virtual void OnFixedStep() {}
  virtual void OnFrame() {}
  virtual void OnAfterFrame() {}
  // Two solid shapes touch, or one of the two is a trigger; behind the physics of a fixed step. Told to the object of
  // the shape's body, without a body to the shape's own object, and to both sides.
  virtual void OnTouchBegin(const Touch&) {}
  virtual void OnTouchStay(const Touch&) {}
  virtual void OnTouchEnd(const Touch&) {}
  virtual void OnTriggerBegin(const Touch&) {}
  virtual void OnTriggerStay(const Touch&) {}
  virtual void OnTriggerEnd(const Touch&) {}
  virtual void OnDisabled() {}        // at every change to not live, and before it is destroyed
  virtual void OnDestroyed() {}       // once, if it ever was created
  virtual void OnFilled() {}          // its fields were set from a template or a copy, live or not
  virtual void OnBackground(bool) {}  // the application left (true) or came back
  virtual void OnFocus(bool) {}
  virtual void OnQuitting() {}

 private:
  friend class SceneObject;
  friend class Routines;
  friend class TemplateCopy;
  friend class Engine;
  friend class TouchNotices;
  template <class T>
  friend Component* MakeComponent();

  enum Hook : std::uint8_t {
    kFixedStep,
    kFrame,
    kAfterFrame,
    kHooks,  // those that the engine keeps lists of
    kTouchBegin = kHooks,
    kTouchStay,
    kTouchEnd,
    kTriggerBegin,
    kTriggerStay,
    kTriggerEnd
  };

  void Settle();

  std::vector<RoutineHandle> routines_;  // that run on it
  std::uint32_t listed_[kHooks] = {};    // its places in the engine's lists, from 1
  std::uint16_t hooks_ = 0;              // which of them its class has
  bool switchedOn_ = true;
  bool created_ = false, enabled_ = false, awaitsFirstFrame_ = false, hadFirstFrame_ = false;
};

// Makes a component that no object carries yet.
template <class T>
Component* MakeComponent() {
  T* component = new T;
  auto has = [](auto own, auto base, Component::Hook hook) {
    return std::is_same_v<decltype(own), decltype(base)> ? 0 : 1 << hook;
  };
  component->hooks_ =
      static_cast<std::uint16_t>(has(&T::OnFixedStep, &Component::OnFixedStep, Component::kFixedStep) |
                                 has(&T::OnFrame, &Component::OnFrame, Component::kFrame) |
                                 has(&T::OnAfterFrame, &Component::OnAfterFrame, Component::kAfterFrame) |
                                 has(&T::OnTouchBegin, &Component::OnTouchBegin, Component::kTouchBegin) |
                                 has(&T::OnTouchStay, &Component::OnTouchStay, Component::kTouchStay) |
                                 has(&T::OnTouchEnd, &Component::OnTouchEnd, Component::kTouchEnd) |
                                 has(&T::OnTriggerBegin, &Component::OnTriggerBegin, Component::kTriggerBegin) |
                                 has(&T::OnTriggerStay, &Component::OnTriggerStay, Component::kTriggerStay) |
                                 has(&T::OnTriggerEnd, &Component::OnTriggerEnd, Component::kTriggerEnd));
  return component;
}

template <class T>
T* SceneObject::Attach() {
  return static_cast<T*>(Attach(MakeComponent<T>()));
}
