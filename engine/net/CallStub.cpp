/*
 * Reads a steady clock in milliseconds, fit for spans, not dates.
 */
#include "engine/net/CallStub.h"

#include <chrono>

std::int64_t CallStub::ClockMilliseconds() {
  using namespace std::chrono;
  return duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count();
}
