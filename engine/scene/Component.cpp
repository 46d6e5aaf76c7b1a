/*
 * Runs a component's switch and life hooks, and passes its routines and delayed calls on to the
 * engine. SwitchOn records the switch and lets Settle compare enabled_ with Live(); without a
 * carrying object only the switch changes.
 */
#include "engine/scene/Component.h"

#include <typeinfo>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

void Component::SwitchOn(bool on) {
  if (switchedOn_ == on) return;
  switchedOn_ = on;
  if (above_) Settle();
}

// Brings the hooks in line with what is live now. Hooks may change that again, so each step looks anew.
void Component::Settle() {
  if (removed()) return;
  // Only the object's going off ends routines here; the component's own switch leaves them alone.
  if (!object().live_ && !routines_.empty()) HaltAll();
  if (!created_ && object().live_) {
    created_ = true;
    OnCreated();
    if (removed()) return;
  }
  if (enabled_ == Live()) return;
  // Set before the hook, so that a SwitchOn inside it settles from the new state.
  enabled_ = !enabled_;
  if (enabled_) {
    Engine::Current().Enlist(*this);
    OnEnabled();
  } else {
    Engine::Current().Delist(*this);
    OnDisabled();
  }
}

RoutineHandle Component::Run(Routine routine, std::string_view name) {
  return Engine::Current().routines.Run(*this, std::move(routine), name);
}

void Component::Run(Routine routine, RoutineHandle& handle) {
  Engine::Current().routines.Run(*this, std::move(routine), {}, &handle);
}

RoutineHandle Component::Resume(Routine& kept) {
  return Engine::Current().routines.Resume(*this, kept);
}
void Component::Halt(RoutineHandle handle) {
  Engine::Current().routines.Halt(handle);
}
void Component::Halt(std::string_view name) {
  Engine::Current().routines.Halt(*this, name);
}
void Component::HaltAll() {
  Engine::Current().routines.HaltAll(*this);
}
bool Component::Running(RoutineHandle handle) {
  return Engine::Current().routines.Running(handle);
}

void Component::Later(std::string_view name, float seconds, std::function<void()> call) {
  // Game time is scaled: at scale 0 the call waits.
  Engine::Current().delayedCalls.Add(*this, name, Clock::GameTime() + seconds, std::move(call));
}

void Component::DropCalls(std::string_view name) {
  Engine::Current().delayedCalls.Drop(*this, name);
}
void Component::DropCalls() {
  Engine::Current().delayedCalls.Drop(*this);
}

bool Component::CanCall(std::string_view operation) const {
  // typeid gives the most derived class, so the operations of a derived class are found through a
  // plain Component too.
  const ClassInfo* info = FindClass(typeid(*this));
  return info && info->operations.contains(operation);
}

bool Component::Call(std::string_view operation, const Argument& argument) {
  const ClassInfo* info = FindClass(typeid(*this));
  if (!info) {
    LogErrorOnce(std::string("a class without a registration is asked for ") + std::string(operation));
    return false;
  }
  const ClassInfo::Operation* found = info->FindOperation(operation);
  if (found) (*found)(*this, argument);
  // True tells that the operation exists and was called.
  return found;
}
