#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <utility>

class Object;
class SceneObject;

// What remains of an object for those who refer to it.
struct Life {
  Object* alive;   // none once it was removed
  Object* memory;  // none once it was freed
  std::uint32_t references;
};

// Base of all that can be referred to and removed: scene objects, components, assets.
class Object {
 public:
  Object() : life_(new Life{this, this, 1}) {}
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();

  bool removed() const { return !life_->alive; }
  bool referred(std::size_t known = 0) const { return life_->references > 1 + known; }  // by more Refs than are known

 private:
  friend class RefBase;
  friend class Graveyard;
  friend class Component;
  friend class SceneObject;
  friend class Engine;
  friend class TemplateCopy;

  Life* life_;
  Object* above_ = nullptr;  // a component's scene object, a scene object's parent
  Object* copy_ = nullptr;   // while its branch is copied
  std::uint32_t grave_ = 0;  // where it lies once it was removed
  bool dying_ = false;       // its last hooks run
};

// The part of a reference that is the same for every type.
class RefBase {
 public:
  RefBase() = default;
  explicit RefBase(const Object* object) : life_(object ? object->life_ : nullptr) { Hold(); }
  RefBase(const RefBase& other) : life_(other.life_) { Hold(); }
  RefBase(RefBase&& other) noexcept : life_(std::exchange(other.life_, nullptr)) {}
  ~RefBase() { Release(life_); }
  RefBase& operator=(RefBase other) noexcept {
    std::swap(life_, other.life_);
    return *this;
  }

  explicit operator bool() const { return life_ && life_->alive; }
  bool isSet() const { return life_; }  // true for a removed object too
  Object* object() const { return life_ ? life_->alive : nullptr; }

 protected:
  Object* memory() const { return life_->memory; }

 private:
  friend class Object;
  void Hold() {
    if (life_) ++life_->references;
  }
  static void Release(Life* life) {
    if (life && --life->references == 0) delete life;
  }

  Life* life_ = nullptr;
};

// Refers to an object and never keeps it. Once the object was removed, tests, comparisons and get() say none; "->"
// still reads its fields until its memory goes. T may be declared only.
template <class T>
class Ref : public RefBase {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : RefBase(object) {}
  template <std::derived_from<T> U>
  requires(!std::same_as<T, U>) Ref(const Ref<U>& other) : Ref(other.get()) {}

  T* get() const { return static_cast<T*>(object()); }
  T* operator->() const { return static_cast<T*>(memory()); }
  T& operator*() const { return *operator->(); }
  friend bool operator==(const Ref& a, const Ref& b) { return a.object() == b.object(); }
  friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a.object(); }
};

// What a missing part of a template is replaced by: it lies in no scene and is never live.
SceneObject* AbsentObject();
void CarryAbsent(Object& component);
template <class T>
T* MakeAbsent() {
  if constexpr (std::is_same_v<T, SceneObject>) {
    return AbsentObject();
  } else {
    T* absent = new T;
    CarryAbsent(*absent);
    return absent;
  }
}

// A part of a screen or a model that its template may lack: a missing one swallows what is done to it.
template <class T>
class Part : public Ref<T> {
 public:
  using Ref<T>::Ref;
  T* operator->() const {
    T* part = this->get();
    return part ? part : &Absent();
  }
  T& operator*() const { return *operator->(); }

  // Its whole object, not only the component.
  void Show(bool on) const {
    if constexpr (std::is_same_v<T, SceneObject>)
      operator->()->SwitchOn(on);
    else
      operator->()->object().SwitchOn(on);
  }

 private:
  static T& Absent() {
    static T* absent = MakeAbsent<T>();  // never freed: others may refer to it to the very end
    return *absent;
  }
};

// A callback that may be stored anywhere: it does nothing once self was removed. Takes a member function or a lambda.
template <class T, class F>
auto Bound(T* self, F call) {
  return [ref = Ref<T>(self), call = std::move(call)]<class... A>(A&&... arguments) {
    if constexpr (std::is_member_function_pointer_v<F>) {
      using Result = std::invoke_result_t<F, T&, A...>;
      if (T* to = ref.get()) return std::invoke(call, *to, std::forward<A>(arguments)...);
      return Result();
    } else {
      using Result = std::invoke_result_t<const F&, A...>;
      if (ref) return call(std::forward<A>(arguments)...);
      return Result();
    }
  };
}
