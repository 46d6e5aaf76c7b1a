#pragma once
#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Routine.h"

class Component;

// Runs the routines of all components, in the order they were started.
class Routines {
 public:
  Routines();
  ~Routines();

  // Starts a routine and runs its first slice. The handle is stored in early before that slice, which may end the
  // routine or start the next one. A name halts the earlier run of that name on the same host.
  RoutineHandle Run(Component& host, Routine routine, std::string_view name = {}, RoutineHandle* early = nullptr);
  RoutineHandle Resume(Component& host, Routine& kept);  // the caller keeps it; it goes on behind its last wait

  void Halt(RoutineHandle handle);
  void Halt(Component& host, std::string_view name);
  void HaltAll(Component& host);
  bool Running(RoutineHandle handle) const { return Find(handle); }

  // The frame loop says where it is, and with each Resume... lets those go on whose wait is over.
  void BeginFrame(double gameTime);
  void BeginStep() { ++now_.step; }
  void ResumeAfterStep() { Pass(Wait::Kind::Step); }
  void ResumeInFrame() { Pass(Wait::Kind::Frame); }
  void ResumeAfterDrawing();

  // Visits the object of every routine that still runs: their memory is needed.
  void VisitObjects(const std::function<void(Object&)>& visit) const;

 private:
  struct Entry;
  struct Moment {
    std::uint64_t frame = 0, step = 0, drawing = 0;
  };

  Entry* Find(RoutineHandle handle) const;
  RoutineHandle Start(Component& host, Routine& routine, std::unique_ptr<Routine> own, std::string_view name,
                      RoutineHandle* early);
  void Slice(Entry& entry);
  bool BeginWait(Entry& entry);
  void Stop(Entry& entry);
  void Release(Entry& entry);
  void Pass(Wait::Kind kind);
  bool IsOver(const Entry& entry, Wait::Kind pass) const;
  void DropReleased();

  std::deque<Entry> places_;
  std::vector<std::uint32_t> free_;
  std::vector<std::uint32_t> running_;  // places in the order of their start, released ones among them
  std::uint32_t lastTurn_ = 0;
  std::uint32_t released_ = 0;
  Moment now_;
  double gameTime_ = 0;
};
