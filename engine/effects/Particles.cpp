/*
 * Runs particle sources by storing only births and working out everything else when asked. Go
 * moves the clocks on, lets Emit and Bear record new births and drops those whose life is over.
 * Seen passes each birth to Now, which throws the same dice again and computes place, speed, size
 * and colour directly from the age, so nothing adds up errors from frame to frame. time_ counts
 * from the start of a play and is negative during the delay, while clock_ runs on across plays.
 */
#include "engine/effects/Particles.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/effects/EffectsPart.h"
#include "engine/physics/Physics.h"
#include "engine/render/Material.h"

REGISTER_CLASS(Particles)

// The numbers of one particle: the same seed and number always give the same ones.
class ParticleDice {
 public:
  // Unsigned products wrap round by definition, so the mixing gives the same numbers everywhere.
  ParticleDice(std::uint32_t seed, std::uint32_t number) : state_(seed * 0x9E3779B9u ^ (number + 1) * 0x85EBCA6Bu) {}
  float Share() {
    state_ += 0x9E3779B9u;
    std::uint32_t mixed = state_;
    mixed = (mixed ^ mixed >> 16) * 0x21F0AAADu;
    mixed = (mixed ^ mixed >> 15) * 0x735A2D97u;
    // The upper 24 bits fit a float exactly, so the share can be 0 but never 1.
    return static_cast<float>((mixed ^ mixed >> 15) >> 8) / static_cast<float>(1u << 24);
  }
  float In(Particles::Range range) { return range.from + (range.to - range.from) * Share(); }

 private:
  std::uint32_t state_;
};

template <class F>
void Particles::Each(bool withChildren, F call) {
  if (!withChildren) return call(*this);
  for (Particles* one : object().BelowAll<Particles>(true)) call(*one);
}

void Particles::OnEnabled() {
  EffectsPart::Current().particles.push_back(this);
  if (playOnLive) Begin();
}

void Particles::OnDisabled() {
  std::erase(EffectsPart::Current().particles, this);
  Stop(false, true);
}

// Particles of an earlier play live on: each birth keeps its own seed, and clock_ is not reset.
void Particles::Begin() {
  static std::uint32_t plays = 0;
  if (randomSeedEachPlay) seed_ = ++plays * 0x9E3779B9u;
  time_ = -delay;
  playing_ = emitting_ = true;
}

void Particles::Play(bool withChildren) {
  Each(withChildren, [](Particles& one) {
    if (one.Live() && !one.emitting_) one.Begin();
  });
}

void Particles::Stop(bool withChildren, bool clear) {
  Each(withChildren, [&](Particles& one) {
    one.emitting_ = false;
    if (clear) one.alive_.clear();
    // Without clear, the source goes on playing until its last particle has died.
    one.playing_ = !one.alive_.empty();
  });
}

void Particles::Clear(bool withChildren) {
  Each(withChildren, [](Particles& one) { one.alive_.clear(); });
}

void Particles::Advance(float seconds, bool withChildren) {
  Each(withChildren, [&](Particles& one) { one.Go(seconds); });
}

void Particles::Go(float seconds) {
  if (!playing_) return;
  if (time_ < 0) {
    // Only the rest of the delay is used up. With 0.5 left and a step of 0.6, the remaining 0.1
    // already emits.
    const float waits = std::min(-time_, seconds);
    clock_ += waits;
    time_ += waits;
    seconds -= waits;
    if (time_ < 0) return;
  }
  // Has to come before the clocks move, because Bear adds its offset to clock_ at the start of the
  // span.
  if (emitting_) Emit(time_, time_ + seconds);
  clock_ += seconds;
  time_ += seconds;
  if (!loops && time_ >= duration) emitting_ = false;
  std::erase_if(alive_, [&](const Born& born) { return clock_ - born.at >= static_cast<double>(born.lasts); });
  playing_ = emitting_ || !alive_.empty();
}

// Those whose turn lies in a span of time. Their numbers follow from their times, however the time is cut.
void Particles::Emit(float from, float to) {
  constexpr std::uint32_t kMost = 500;
  // Keeps the division by round below valid for a duration of 0.
  float round = std::max(duration, 0.01f);
  float end = loops ? to : std::min(to, round);
  if (burst > 0) {
    auto bursts = static_cast<std::uint32_t>(burst);
    for (auto turn = static_cast<std::uint32_t>(std::ceil(from / round));; ++turn) {
      float time = static_cast<float>(turn) * round;
      if (time >= end) break;
      // Bursts take even numbers and the steady stream odd ones, so the two never throw the same
      // dice.
      for (std::uint32_t i = 0; i < std::min(bursts, kMost); ++i) Bear((turn * bursts + i) * 2, time - from);
      if (!loops) break;
    }
  }
  if (perSecond <= 0) return;
  // The span includes its start but not its end, so adjoining spans neither miss nor repeat a
  // birth. At 8 per second, 0.25 to 0.5 bears numbers 2 and 3, and the next span starts with 4.
  // Births kept out by the limit are dropped, not made up for later.
  for (auto i = static_cast<std::uint32_t>(std::ceil(from * perSecond)); alive_.size() < kMost; ++i) {
    float time = static_cast<float>(i) / perSecond;
    if (time >= end) break;
    Bear(i * 2 + 1, time - from);
  }
}

void Particles::Bear(std::uint32_t number, float later) {
  // Life has to be the first throw, as Now repeats the throws in this order.
  const float lasts = ParticleDice(seed_, number).In(life);
  alive_.push_back({seed_, number, lasts, clock_ + static_cast<double>(later), object().World()});
}

static Vec3 DirectionIn(ParticleDice& dice, float spread) {
  constexpr float kPi = std::numbers::pi_v<float>;
  float most = std::clamp(spread, 0.0f, 180.0f) / 180 * kPi;
  // Evenly spread cosines cover the cap of the sphere evenly, without crowding round z. A spread
  // of 0 gives straight ahead, 180 the whole sphere.
  float cosine = 1 - dice.Share() * (1 - std::cos(most));
  float sine = std::sqrt(std::max(1 - cosine * cosine, 0.0f));
  float around = dice.Share() * 2 * kPi;
  return {sine * std::cos(around), sine * std::sin(around), cosine};
}

Particles::Particle Particles::Now(const Born& born, const Place& place) const {
  ParticleDice dice(born.seed, born.number);
  dice.In(life);  // thrown first, and known since its birth
  float speedNow = dice.In(speed), firstSize = dice.In(size), firstTurn = dice.In(turn), turning = dice.In(spin);
  Vec3 direction = DirectionIn(dice, spread);
  // The cube root fills the ball evenly: a share of 0.125 gives half the radius, within which lies
  // an eighth of the volume.
  Vec3 start = DirectionIn(dice, 180) * (radius * std::cbrt(dice.Share()));

  auto age = static_cast<float>(clock_ - born.at);
  float share = born.lasts > 0 ? Clamp01(age / born.lasts) : 1;
  float slowed = std::exp(-drag * age);
  // The distance under a speed that fades exponentially. Speed 10, drag 2 and age 0.5 give 10 *
  // 0.632 / 2 = 3.16 instead of 5. Near zero drag the plain product avoids dividing by 0.
  float way = drag > 1e-3f ? speedNow * (1 - slowed) / drag : speedNow * age;
  Vec3 pull = Physics::Gravity() * gravity;
  float scale = std::max({std::abs(place.scale.x), std::abs(place.scale.y), std::abs(place.scale.z)});

  Particle seen;
  // Start and direction turn and scale with the place; the pull of gravity is added in world space
  // and is not slowed by drag.
  seen.position = place.position + place.rotation * ((start + direction * way) * scale) + pull * (age * age / 2);
  seen.velocity = place.rotation * (direction * (speedNow * slowed * scale)) + pull * age;
  // endSize is a factor on the first size: 0.5 at half the life gives 0.75 of it.
  seen.size = firstSize * (1 + (endSize - 1) * share) * scale;
  seen.turn = firstTurn + turning * age;
  seen.colour = Lerp(startColour, endColour, share);
  return seen;
}

std::vector<Particles::Particle> Particles::Seen() const {
  std::vector<Particle> all;
  // A birth that clock_ has not reached would have a negative age and is left out. With follows,
  // particles move along with the object; otherwise they keep the place of their birth.
  for (const Born& born : alive_)
    if (clock_ >= born.at) all.push_back(Now(born, follows ? object().World() : born.place));
  return all;
}
