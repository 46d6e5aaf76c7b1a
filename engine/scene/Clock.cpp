/*
 * Keeps one set of times for the whole program. BeginFrame adds the frame's scaled time to the
 * game time and to what the steps still owe; the loop then calls BeginStep until it returns false,
 * with an EndStep after each true.
 */
#include "engine/scene/Clock.h"

#include <algorithm>

namespace {

struct Times {
  float frame = 0, real = 0, scale = 1;
  double game = 0, steps = 0, total = 0;
  double ahead = 0;  // game time that no fixed step has covered yet
  int number = 0;
  bool inStep = false;
};
Times times;

}  // namespace

float Clock::FrameTime() {
  return times.inStep ? kStepTime : times.frame;
}
float Clock::RealFrameTime() {
  return times.real;
}
double Clock::GameTime() {
  return times.game;
}
double Clock::StepClock() {
  return times.steps;
}
double Clock::RealTime() {
  return times.total;
}
int Clock::FrameNumber() {
  return times.number;
}
float Clock::Scale() {
  return times.scale;
}
void Clock::SetScale(float scale) {
  times.scale = std::max(scale, 0.0f);
}

void Clock::Restart() {
  times = {};
}

void Clock::BeginFrame(float realSeconds) {
  // A pause of 0.5 s counts as 0.1, worth five steps at scale 1.
  times.real = std::clamp(realSeconds, 0.0f, kLongestFrame);
  times.frame = times.real * times.scale;
  times.total += times.real;
  times.game += times.frame;
  times.ahead += times.frame;
  ++times.number;
}

bool Clock::BeginStep() {
  constexpr double kRounding = 1e-6;
  // Sums of floats can end a hair short of a step.
  if (times.ahead + kRounding < kStepTime || times.scale <= 0) return false;
  times.ahead -= kStepTime;
  times.steps += kStepTime;
  times.inStep = true;
  return true;
}

void Clock::EndStep() {
  times.inStep = false;
}
