#pragma once
#include <cassert>
#include <memory>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

// The one instance of a component class, found in the loaded scenes or made on an object of the class's name. Only a
// registered class (REGISTER_CLASS) can be one.
template <class T>
class MonoSingleton : public Component {
  CLASS(MonoSingleton, Component)

  static T& Instance() {
    if (T* instance = s_instance.get()) return *instance;
    T* found = Scenes::Find<T>();
    if (!found) found = Make();
    s_instance = found;
    return *found;
  }
  static bool HasInstance() { return static_cast<bool>(s_instance); }

  bool keepOnDestroy = false;

  // Its object, a root one, outlives the change of scenes.
  virtual void KeepAcrossScenes() {
    keepOnDestroy = true;
    Scenes::Keep(object());
  }

  void OnDestroyed() override {
    if (!keepOnDestroy) Forget();
  }
  void OnQuitting() override { Forget(); }

 private:
  static T* Make() {
    const ClassInfo* info = FindClass(typeid(T));
    assert(info && "REGISTER_CLASS is missing");
    SceneObject* holder = Scenes::ObjectNamed(info->name);
    if (!holder) holder = NewObject(info->name);
    return holder->Attach<T>();
  }
  void Forget() {
    if (s_instance.object() == this) s_instance = nullptr;
  }

  static inline Ref<T> s_instance;
};

template <class T>
using FMonoSingleton = MonoSingleton<T>;

// The one instance of a plain class, made at first use. After Release the next use makes a fresh one; the old one lives
// on with those who hold it.
template <class T>
class FSingleton {
 public:
  static T& Instance() { return *Shared(); }
  static const std::shared_ptr<T>& Shared() {
    if (!s_instance) s_instance = std::make_shared<T>();
    return s_instance;
  }
  static bool HasInstance() { return static_cast<bool>(s_instance); }
  virtual ~FSingleton() = default;
  virtual void Release() { s_instance.reset(); }

 private:
  static inline std::shared_ptr<T> s_instance;
};

template <class T>
using Singleton = FSingleton<T>;
