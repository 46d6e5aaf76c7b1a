/*
 * Enrols ribbons, beams and blade arcs in EffectsPart's lists while they are enabled, and keeps a
 * ribbon's trail of pieces up to date. The lists hold plain pointers, so every OnEnabled needs its
 * OnDisabled.
 */
#include "engine/effects/Ribbon.h"

#include <algorithm>

#include "engine/effects/EffectsPart.h"
#include "engine/render/Material.h"
#include "engine/scene/Clock.h"

REGISTER_CLASS(Ribbon)
REGISTER_CLASS(Beam)
REGISTER_CLASS(BladeArc)

void Ribbon::OnEnabled() {
  EffectsPart::Current().ribbons.push_back(this);
}

void Ribbon::OnDisabled() {
  std::erase(EffectsPart::Current().ribbons, this);
  Clear();
}

void Ribbon::Advance() {
  constexpr float kShortest = 0.03f;  // metres between two pieces
  constexpr std::size_t kMost = 600;
  double now = Clock::GameTime();
  while (!pieces_.empty() && now - pieces_.front().time > static_cast<double>(lifetime)) pieces_.pop_front();
  Vec3 at = object().World().position;
  // An object at rest adds nothing, so its band shrinks to a single piece as the older ones
  // expire.
  if (!pieces_.empty() && Distance(pieces_.back().position, at) < kShortest) return;
  pieces_.push_back({at, now});
  if (pieces_.size() > kMost) pieces_.pop_front();
}

void Beam::OnEnabled() {
  EffectsPart::Current().beams.push_back(this);
}

void Beam::OnDisabled() {
  std::erase(EffectsPart::Current().beams, this);
}

void Beam::SetPoint(std::size_t index, Vec3 position) {
  // Setting index 3 of an empty beam puts points 0 to 3 at this position.
  if (index >= points.size()) points.resize(index + 1, position);
  points[index] = position;
}

void BladeArc::OnEnabled() {
  time = 0;
  EffectsPart::Current().arcs.push_back(this);
}

void BladeArc::OnDisabled() {
  std::erase(EffectsPart::Current().arcs, this);
}
