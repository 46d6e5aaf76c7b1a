#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/object/Object.h"

// Names a running routine. It keeps nothing and may be stored anywhere.
struct RoutineHandle {
  std::uint32_t place = 0, turn = 0;
  explicit operator bool() const { return turn; }
  friend bool operator==(RoutineHandle, RoutineHandle) = default;
};

// What a routine waits for. A value may be made once and used many times.
struct Wait {
  enum class Kind : std::uint8_t { Frame, Step, EndOfFrame, Time, Condition, Routine };
  Kind kind = Kind::Frame;
  float seconds = 0;
  std::function<bool()> until;
  RoutineHandle routine;
};

inline Wait NextFrame() {
  return {};
}
inline Wait NextStep() {
  return {Wait::Kind::Step, 0, {}, {}};
}
inline Wait EndOfFrame() {
  return {Wait::Kind::EndOfFrame, 0, {}, {}};
}
// Of game time.
inline Wait Seconds(float seconds) {
  return {Wait::Kind::Time, seconds, {}, {}};
}
// The condition is asked once a frame, from the next one on.
template <class F>
Wait Until(F condition) {
  static_assert(std::is_trivially_copyable_v<F>,
                "capture only this, references and numbers: g++ 12 destroys other captures twice");
  return {Wait::Kind::Condition, 0, condition, {}};
}

// A time-sliced function: it gives up the thread at each co_yield and goes on later. Calling it only builds it;
// Component::Run starts it. A co_yield line holds one plain call: a wait, a handle, or another routine.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Frame = std::coroutine_handle<promise_type>;

  struct promise_type {
    promise_type() = default;

    // Takes note of the object whose member function this is.
    template <class Self, class... Arguments>
    promise_type(Self&& first, Arguments&&...) {
      static_assert((!std::is_const_v<std::remove_reference_t<Arguments>> && ...),
                    "take a routine's parameters by value");
      using T = std::remove_cv_t<std::remove_pointer_t<decltype(&first)>>;
      if constexpr (std::is_convertible_v<const T*, const Object*>) {
        self = const_cast<T*>(&first);
      } else {
        static_assert(
            std::is_empty_v<T> || !requires { &T::operator(); } || requires { typename T::result_type; },
            "a routine outlives its lambda: pass parameters in place of captures");
      }
    }

    Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    std::suspend_always yield_value(const Wait& next) {
      wait = next;
      return {};
    }
    std::suspend_always yield_value(RoutineHandle other) {
      wait = {Wait::Kind::Routine, 0, {}, other};
      return {};
    }
    std::suspend_always yield_value(Routine inner) {  // becomes a part of this one
      child = std::make_unique<Routine>(std::move(inner));
      return {};
    }
    void await_transform(auto&&) = delete;  // routines wait by co_yield only
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }  // thrown on when the frame is at rest

    Object* self = nullptr;
    Wait wait;
    std::unique_ptr<Routine> child;
    std::exception_ptr error;
  };

  Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(frame_, other.frame_);
    return *this;
  }
  ~Routine() {
    if (frame_) frame_.destroy();
  }
  bool ended() const { return !frame_ || frame_.done(); }

 private:
  friend class Routines;
  explicit Routine(Frame frame) : frame_(frame) {}
  promise_type& promise() const { return frame_.promise(); }

  Frame frame_;
};
