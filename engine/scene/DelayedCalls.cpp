/*
 * Keeps calls in the order they were added and, in Make, runs those that are due, earliest first.
 */
#include "engine/scene/DelayedCalls.h"

#include <algorithm>

void DelayedCalls::Add(Object& host, std::string_view name, double due, std::function<void()> call) {
  calls_.push_back({&host, std::string(name), due, ++lastNumber_, std::move(call)});
}

void DelayedCalls::Drop(const Object& host) {
  std::erase_if(calls_, [&](const Call& call) { return call.host.object() == &host; });
}

void DelayedCalls::Drop(const Object& host, std::string_view name) {
  std::erase_if(calls_, [&](const Call& call) { return call.host.object() == &host && call.name == name; });
}

void DelayedCalls::Make(double gameTime) {
  constexpr double kRounding = 1e-5;
  std::erase_if(calls_, [](const Call& call) { return !call.host; });
  // One at a time: a call may drop others. What it adds waits for the next frame.
  const std::uint64_t last = lastNumber_;
  while (true) {
    auto next = calls_.end();
    for (auto call = calls_.begin(); call != calls_.end(); ++call) {
      if (call->number > last || call->due > gameTime + kRounding) continue;
      // Strictly less: of two calls due at the same time, the one added first goes first.
      if (next == calls_.end() || call->due < next->due) next = call;
    }
    if (next == calls_.end()) return;
    // Taken out before it runs, since the call may add or drop others and so move the elements.
    Call due = std::move(*next);
    calls_.erase(next);
    if (due.host) due.call();
  }
}
