/*
 * Runs coroutines in slices, each from one wait to the next. Start gives a routine a place and
 * runs its first slice; later the frame loop moves the counters in now_ and calls Pass, which
 * slices those whose wait is over. A routine that waits for another is instead continued by the
 * Slice in which the other ends. Halting may happen in the middle of a slice, so Stop then only
 * marks the entry and Slice releases it afterwards. Released places stay in running_ until
 * DropReleased makes them free for reuse.
 */
#include "engine/object/Routines.h"

#include <algorithm>

#include "engine/scene/Component.h"

struct Routines::Entry {
  RoutineHandle handle;
  Component* host = nullptr;
  Routine* routine = nullptr;  // what runs: own, or one that the caller keeps; none once it was released
  std::unique_ptr<Routine> own;
  std::string name;
  // Points into the coroutine's promise, so it is valid only while that part exists.
  const Wait* wait = nullptr;  // of the innermost part
  Moment begun;                // when the present wait began
  double due = 0;
  std::vector<RoutineHandle> waiters;
  // While set, the coroutine may be executing and must not be destroyed.
  bool inSlice = false;
  bool halted = false;
};

// Defined here because the deque of entries needs the whole declaration of Entry.
Routines::Routines() = default;
Routines::~Routines() = default;

Routines::Entry* Routines::Find(RoutineHandle handle) const {
  if (!handle || handle.place >= places_.size()) return nullptr;
  auto& entry = const_cast<Entry&>(places_[handle.place]);
  // The turn is compared as well, so an old handle does not match a later routine in the same
  // place.
  return entry.handle == handle && entry.routine && !entry.halted ? &entry : nullptr;
}

RoutineHandle Routines::Run(Component& host, Routine routine, std::string_view name, RoutineHandle* early) {
  auto own = std::make_unique<Routine>(std::move(routine));
  // Taken before the call, since own may be moved from before the other arguments are evaluated.
  Routine& started = *own;
  return Start(host, started, std::move(own), name, early);
}

RoutineHandle Routines::Resume(Component& host, Routine& kept) {
  // Halted and started again by its own slice: it just goes on.
  for (Entry& entry : places_) {
    if (entry.routine != &kept || !entry.inSlice) continue;
    // Stop took the handle off the host's list, so it is put back.
    if (std::exchange(entry.halted, false)) host.routines_.push_back(entry.handle);
    return entry.handle;
  }
  return Start(host, kept, nullptr, {}, nullptr);
}

RoutineHandle Routines::Start(Component& host, Routine& routine, std::unique_ptr<Routine> own, std::string_view name,
                              RoutineHandle* early) {
  if (early) *early = {};
  if (host.removed() || !host.object().Live() || routine.ended()) return {};
  // Comes before a place is chosen: the locals destroyed here may run code that changes the
  // places.
  if (!name.empty()) Halt(host, name);

  std::uint32_t place = static_cast<std::uint32_t>(places_.size());
  if (free_.empty()) {
    places_.emplace_back();
  } else {
    place = free_.back();
    free_.pop_back();
  }
  // Stays valid while the slice starts further routines, as a deque does not move its elements
  // when it grows at the end.
  Entry& entry = places_[place];
  // Turns begin at 1, because a handle with turn 0 means none.
  entry.handle = {place, ++lastTurn_};
  entry.host = &host;
  entry.routine = &routine;
  entry.own = std::move(own);
  entry.name = name;
  entry.halted = false;
  running_.push_back(place);
  host.routines_.push_back(entry.handle);

  // Copied, because the first slice may already release the entry.
  RoutineHandle handle = entry.handle;
  if (early) *early = handle;
  Slice(entry);
  return Running(handle) ? handle : RoutineHandle();
}

// Runs one routine to its next wait. A part that ended hands on to the routine it belongs to without a pause.
void Routines::Slice(Entry& entry) {
  entry.inSlice = true;
  bool ended = false;
  std::exception_ptr error;
  while (!entry.halted) {
    Routine* part = entry.routine;
    // Goes down to the innermost part, the only one to be resumed; whole ends up as the one that
    // waits for it.
    Routine* whole = nullptr;
    while (Routine* inner = part->promise().child.get()) whole = std::exchange(part, inner);

    Routine::promise_type& promise = part->promise();
    promise.wait = {};
    part->frame_.resume();
    error = promise.error;
    if (part->ended()) {
      if (whole && !error) {
        whole->promise().child.reset();
        continue;
      }
      // Reached when the outermost part ended or any part threw. ended stays false if the routine
      // was halted during its own slice.
      ended = !std::exchange(entry.halted, true);
      break;
    }
    // It yielded another routine, whose first slice follows at once.
    if (promise.child) continue;
    entry.wait = &promise.wait;
    if (BeginWait(entry)) break;
  }
  // Released only now that the coroutine is at rest, and before an error is thrown on, so the
  // entry is not left half done.
  entry.inSlice = false;
  if (!entry.halted) return;

  // Who waits for a halted routine never goes on.
  std::vector<RoutineHandle> waiters = std::move(entry.waiters);
  RoutineHandle handle = entry.handle;
  Release(entry);
  if (error) std::rethrow_exception(error);
  if (!ended) return;
  for (RoutineHandle waiter : waiters) {
    Entry* waiting = Find(waiter);
    // The waiter may have been halted or gone on to another wait since it signed up.
    if (waiting && !waiting->inSlice && waiting->wait->routine == handle) Slice(*waiting);
  }
}

// False when there is nothing to wait for.
bool Routines::BeginWait(Entry& entry) {
  const Wait& wait = *entry.wait;
  entry.begun = now_;
  // Seconds(0) still lasts until the next frame, as IsOver wants a later frame as well.
  if (wait.kind == Wait::Kind::Time) entry.due = gameTime_ + wait.seconds;
  if (wait.kind != Wait::Kind::Routine) return true;
  Entry* other = Find(wait.routine);
  if (other) other->waiters.push_back(entry.handle);
  return other;
}

void Routines::Halt(RoutineHandle handle) {
  if (Entry* entry = Find(handle)) Stop(*entry);
}

void Routines::Halt(Component& host, std::string_view name) {
  for (std::size_t i = host.routines_.size(); i-- > 0;) {
    // Releasing one routine destroys its locals, which may halt more and shorten the list by
    // several.
    if (i >= host.routines_.size()) continue;
    Entry* entry = Find(host.routines_[i]);
    if (entry && entry->name == name) Stop(*entry);
  }
}

void Routines::HaltAll(Component& host) {
  // A copy, since each Halt takes its handle off the host's list.
  std::vector<RoutineHandle> all = host.routines_;
  for (RoutineHandle handle : all) Halt(handle);
}

void Routines::Stop(Entry& entry) {
  entry.halted = true;
  std::erase(entry.host->routines_, entry.handle);
  if (!entry.inSlice) Release(entry);
}

void Routines::Release(Entry& entry) {
  // Stop has done this already, but a routine that ended by itself comes here without it.
  std::erase(entry.host->routines_, entry.handle);
  entry.halted = true;
  entry.routine = nullptr;
  entry.wait = nullptr;
  entry.waiters.clear();
  ++released_;
  std::unique_ptr<Routine> own = std::move(entry.own);  // goes last: its locals may halt others
}

void Routines::BeginFrame(double gameTime) {
  ++now_.frame;
  gameTime_ = gameTime;
}

void Routines::ResumeAfterDrawing() {
  // Counted before the pass: waits begun earlier are then over, while those begun during the pass
  // hold the new count and last until the next drawing.
  ++now_.drawing;
  Pass(Wait::Kind::EndOfFrame);
}

bool Routines::IsOver(const Entry& entry, Wait::Kind pass) const {
  const Wait& wait = *entry.wait;
  switch (wait.kind) {
    case Wait::Kind::Step:
      return pass == Wait::Kind::Step && entry.begun.step < now_.step;
    case Wait::Kind::EndOfFrame:
      return pass == Wait::Kind::EndOfFrame && entry.begun.drawing < now_.drawing;
    case Wait::Kind::Routine:
      // Slice continues these when the other routine ends.
      return false;
    default:
      break;
  }
  if (pass != Wait::Kind::Frame || entry.begun.frame >= now_.frame) return false;
  constexpr double kRounding = 1e-5;  // fifty frames of 0.02 s are a second
  if (wait.kind == Wait::Kind::Time) return gameTime_ + kRounding >= entry.due;
  // The condition is asked last, so not in the frame in which the wait began.
  return wait.kind == Wait::Kind::Frame || wait.until();
}

void Routines::Pass(Wait::Kind kind) {
  // The count is fixed, so routines started during the pass are left for a later one; the index
  // survives growth of running_.
  for (std::size_t i = 0, count = running_.size(); i < count; ++i) {
    Entry& entry = places_[running_[i]];
    if (entry.routine && !entry.inSlice && IsOver(entry, kind)) Slice(entry);
  }
  DropReleased();
}

void Routines::DropReleased() {
  if (released_ == 0) return;
  std::erase_if(running_, [&](std::uint32_t place) {
    if (places_[place].routine) return false;
    // Freed only as it leaves running_, or a reused place would stand there twice.
    free_.push_back(place);
    return true;
  });
  released_ = 0;
}

void Routines::VisitObjects(const std::function<void(Object&)>& visit) const {
  for (std::uint32_t place : running_)
    for (Routine* part = places_[place].routine; part; part = part->promise().child.get())
      if (Object* self = part->promise().self) visit(*self);
}
