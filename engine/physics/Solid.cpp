/*
 * Measures boxes and capsules against each other and against rays. GapBetween picks a routine by
 * the two kinds and gives distance, normal and point; SweepDistance calls it again and again to
 * move a box forward, while RayDistance solves its hits directly. Reach, the extent in a
 * direction, underlies the tests of overlap. A box's axes must have length 1 and stand at right
 * angles, since InAxes and FromAxes turn vectors there and back by them alone.
 */
#include "engine/physics/Solid.h"

#include <utility>

// A ray that begins this little below a surface still begins on it.
static constexpr float kOnSurface = 1e-4f;
static constexpr float kFar = 1e30f;

Solid Solid::Box(Vec3 centre, Vec3 halfSize, Quat rotation) {
  Solid box;
  box.centre = centre;
  // std::clamp needs a low bound that isn't above the high one, so -half to half works only
  // without negative sizes.
  box.half = {std::abs(halfSize.x), std::abs(halfSize.y), std::abs(halfSize.z)};
  if (rotation == Quat()) {
    box.axes[0] = Vec3::Right();
    box.axes[1] = Vec3::Up();
    box.axes[2] = Vec3::Forward();
  } else {
    box.axes[0] = rotation * Vec3::Right();
    box.axes[1] = rotation * Vec3::Up();
    box.axes[2] = rotation * Vec3::Forward();
  }
  return box;
}

Solid Solid::Capsule(Vec3 centre, Vec3 along, float radius) {
  Solid capsule;
  capsule.kind = Kind::Capsule;
  capsule.centre = centre;
  capsule.along = along;
  capsule.radius = radius;
  return capsule;
}

Bounds Solid::Outline() const {
  if (kind == Kind::Capsule) {
    Vec3 reach{std::abs(along.x) + radius, std::abs(along.y) + radius, std::abs(along.z) + radius};
    return Bounds::Around(centre, reach);
  }
  Vec3 reach;
  // Each axis adds its share of x, y and z: sizes 2 and 1 turned by 45 degrees reach 0.71 * 2 +
  // 0.71 * 1 = 2.12 sideways.
  for (int i = 0; i < 3; ++i) {
    float size = i == 0 ? half.x : i == 1 ? half.y : half.z;
    reach += Vec3{std::abs(axes[i].x), std::abs(axes[i].y), std::abs(axes[i].z)} * size;
  }
  return Bounds::Around(centre, reach);
}

float Solid::Reach(Vec3 direction) const {
  if (kind == Kind::Capsule) return std::abs(Dot(along, direction)) + radius * Length(direction);
  Vec3 turned = InAxes(direction);
  return std::abs(turned.x) * half.x + std::abs(turned.y) * half.y + std::abs(turned.z) * half.z;
}

// Above 0 they overlap along the normal, below 0 they are apart: balls of radius 1 with centres
// 1.5 apart give 1 + 1 - 1.5 = 0.5.
float DepthAlong(Vec3 normal, const Solid& first, const Solid& second) {
  return second.Reach(normal) + first.Reach(normal) - Dot(first.centre - second.centre, normal);
}

static Vec3 FromAxes(const Solid& box, Vec3 local) {
  return box.axes[0] * local.x + box.axes[1] * local.y + box.axes[2] * local.z;
}

static Vec3 Clamped(Vec3 point, Vec3 half) {
  return {std::clamp(point.x, -half.x, half.x), std::clamp(point.y, -half.y, half.y),
          std::clamp(point.z, -half.z, half.z)};
}

// Which point of a line, centre + t * along with t in -1..1, is nearest to a box about the origin. The squared distance
// is convex and made of parabolas that meet where the line crosses the planes of the sides.
static float NearestToBox(Vec3 centre, Vec3 along, Vec3 half) {
  if (along == Vec3()) return 0;
  const float c[3] = {centre.x, centre.y, centre.z}, d[3] = {along.x, along.y, along.z},
              h[3] = {half.x, half.y, half.z};
  // Half the derivative of the squared distance. It never falls as t grows, so its sign tells on
  // which side of t the nearest point lies.
  auto slope = [&](float t) {
    float sum = 0;
    for (int i = 0; i < 3; ++i) {
      float at = c[i] + d[i] * t;
      sum += (at - std::clamp(at, -h[i], h[i])) * d[i];
    }
    return sum;
  };
  float low = -1, high = 1;
  float lowSlope = slope(low), highSlope = slope(high);
  if (lowSlope > 0) return low;
  if (highSlope < 0) return high;
  float flatLow = lowSlope == 0 ? low : 2, flatHigh = highSlope == 0 ? high : -2;
  for (int i = 0; i < 3; ++i) {
    if (d[i] == 0) continue;
    // Each crossing within low and high pulls one end in or marks a flat part.
    for (float side : {-h[i], h[i]}) {
      float t = (side - c[i]) / d[i];
      if (t <= low || t >= high) continue;
      float at = slope(t);
      if (at < 0) {
        low = t;
        lowSlope = at;
      } else if (at > 0) {
        high = t;
        highSlope = at;
      } else {
        flatLow = std::min(flatLow, t);
        flatHigh = std::max(flatHigh, t);
      }
    }
  }
  // Slope 0 over a stretch means that all of it is equally near, so its middle is taken. A line
  // from x = -2 to 4 above a box from -1 to 1 is flat from t = -2/3 to 0 and gives -1/3, which is
  // x = 0.
  if (flatLow <= high && flatHigh >= low) return (std::max(flatLow, low) + std::min(flatHigh, high)) / 2;
  // No bend is left between low and high, so the zero is found by proportion: slopes -4 at -0.5
  // and 4 at 0.5 give 0.
  return highSlope > lowSlope ? low - lowSlope * (high - low) / (highSlope - lowSlope) : low;
}

static Gap CapsuleFromBox(const Solid& capsule, const Solid& box) {
  Vec3 centre = box.InAxes(capsule.centre - box.centre);
  Vec3 along = box.InAxes(capsule.along);
  Vec3 nearest = centre + along * NearestToBox(centre, along, box.half);
  Vec3 surface = Clamped(nearest, box.half);
  Vec3 way = nearest - surface;
  float distance = Length(way);
  if (distance > 1e-6f) {
    return {distance - capsule.radius, FromAxes(box, way / distance), box.centre + FromAxes(box, surface)};
  }
  // The capsule's line is inside: the nearest side lets it out.
  Gap best{-1e30f, {}, {}};
  for (int i = 0; i < 3; ++i) {
    for (float sign : {1.0f, -1.0f}) {
      Vec3 normal = box.axes[i] * sign;
      float depth = DepthAlong(normal, capsule, box);
      if (-depth > best.distance) best = {-depth, normal, {}};
    }
  }
  // From the capsule's centre to its deepest point, then back by the depth to the box's side:
  // reach 1 and depth 1.3 put the point 0.3 beyond the centre.
  best.point = capsule.centre - best.normal * (capsule.Reach(best.normal) + best.distance);
  return best;
}

static bool Upright(const Solid& capsule) {
  return capsule.along.x == 0 && capsule.along.z == 0;
}

static Gap CapsuleFromCapsule(const Solid& a, const Solid& b) {
  if (Upright(a) && Upright(b)) {  // as units are
    Vec3 way = a.centre - b.centre;
    float beside = std::abs(a.along.y) + std::abs(b.along.y);
    float onB = std::clamp(way.y, -std::abs(b.along.y), std::abs(b.along.y));
    // Lines that share a height leave 0 here; otherwise the gap between their ends is left: half
    // lengths 1 and 1 with centres 3 apart leave 1.
    way.y -= std::clamp(way.y, -beside, beside);
    float distance = Length(way);
    Vec3 normal = distance > 1e-5f ? way / distance : Vec3::Right();
    return {distance - a.radius - b.radius, normal, b.centre + Vec3{0, onB, 0} + normal * b.radius};
  }
  // Closest points of two lines, each from -1 to 1 about its centre: |between + a.along * s - b.along * t| is least
  // where its slopes by s and by t are 0.
  Vec3 between = a.centre - b.centre;
  float aa = Dot(a.along, a.along), bb = Dot(b.along, b.along), ab = Dot(a.along, b.along);
  float da = Dot(a.along, between), db = Dot(b.along, between);
  float s = 0, t = 0;
  float skew = aa * bb - ab * ab;
  // Skew is aa * bb times the squared sine of the angle, so lines within about 0.001 radians count
  // as side by side instead of dividing by almost 0.
  if (skew > 1e-6f * aa * bb) {
    s = std::clamp((ab * db - bb * da) / skew, -1.0f, 1.0f);
  } else if (aa > 0 && bb > 0) {
    // Side by side: the middle of the part where they lie beside each other.
    float centre = -da / aa, reach = std::sqrt(bb / aa);
    // Equal lines that point the same way, b shifted forward by its half length, share 0 to 1 of
    // s; so s is 0.5 and t becomes -0.5.
    float low = std::max(-1.0f, centre - reach), high = std::min(1.0f, centre + reach);
    s = low <= high ? (low + high) / 2 : std::clamp(centre, -1.0f, 1.0f);
  }
  // Clamping one of them moves the best place of the other, hence t, s and t again. A ball has no
  // line and keeps 0.
  if (bb > 0) t = std::clamp((ab * s + db) / bb, -1.0f, 1.0f);
  if (aa > 0) s = std::clamp((ab * t - da) / aa, -1.0f, 1.0f);
  if (bb > 0) t = std::clamp((ab * s + db) / bb, -1.0f, 1.0f);
  Vec3 onB = b.centre + b.along * t;
  Vec3 way = a.centre + a.along * s - onB;
  float distance = Length(way);
  Vec3 normal = distance > 1e-5f ? way / distance : Vec3::Right();
  return {distance - a.radius - b.radius, normal, onB + normal * b.radius};
}

static Gap BoxFromBox(const Solid& a, const Solid& b) {
  Vec3 between = a.centre - b.centre;
  Gap best{-1e30f, Vec3::Up(), {}};
  // An edge counts only when it is clearly the shorter way: sides lie still, edges tremble.
  auto test = [&](Vec3 axis, float handicap) {
    float length = Length(axis);
    if (length < 1e-3f) return;
    axis = axis / length;
    float along = Dot(between, axis);
    float distance = std::abs(along) - a.Reach(axis) - b.Reach(axis);
    // The greatest distance wins, which in an overlap is the least depth. The sides of b come
    // first and later axes must beat the best by their handicap, so nearly equal axes don't take
    // turns.
    if (distance <= best.distance + handicap) return;
    best.distance = distance;
    best.normal = along < 0 ? -axis : axis;
  };
  for (Vec3 axis : b.axes) test(axis, 0);
  for (Vec3 axis : a.axes) test(axis, 1e-5f);
  for (Vec3 one : a.axes)
    for (Vec3 other : b.axes) test(Cross(one, other), 1e-3f);

  Vec3 inward = a.InAxes(best.normal);
  auto corner = [](float direction, float size) {
    // An axis at right angles to the normal counts with its middle: a box flat on a floor touches
    // at the centre of its underside, not at a corner.
    return std::abs(direction) < 1e-3f ? 0 : direction > 0 ? -size : size;
  };
  Vec3 lowest{corner(inward.x, a.half.x), corner(inward.y, a.half.y), corner(inward.z, a.half.z)};
  best.point = a.centre + FromAxes(a, lowest) - best.normal * best.distance;
  return best;
}

Gap GapBetween(const Solid& first, const Solid& second) {
  if (first.kind == Solid::Kind::Capsule)
    return second.kind == Solid::Kind::Capsule ? CapsuleFromCapsule(first, second) : CapsuleFromBox(first, second);
  if (second.kind == Solid::Kind::Box) return BoxFromBox(first, second);
  Gap gap = CapsuleFromBox(second, first);
  // This was measured with the capsule as the first. The point moves from the box onto the
  // capsule, which must happen before the normal is turned round.
  gap.point = gap.point + gap.normal * gap.distance;
  gap.normal = -gap.normal;
  return gap;
}

static float RayToBox(const Solid& box, Vec3 origin, Vec3 direction, float length) {
  Vec3 from = box.InAxes(origin - box.centre), way = box.InAxes(direction);
  const float c[3] = {from.x, from.y, from.z}, d[3] = {way.x, way.y, way.z},
              h[3] = {box.half.x, box.half.y, box.half.z};
  float enter = -kFar, leave = kFar;
  for (int i = 0; i < 3; ++i) {
    if (std::abs(d[i]) < 1e-7f) {
      if (std::abs(c[i]) >= h[i] - 1e-6f) return kMiss;  // along a side isn't into it
      continue;
    }
    float one = (-h[i] - c[i]) / d[i], other = (h[i] - c[i]) / d[i];
    // The box is where the stretches between all three pairs of sides overlap: from x = -3 toward
    // sides at -1 and 1 the stretch runs from 2 to 4, so enter is 2.
    enter = std::max(enter, std::min(one, other));
    leave = std::min(leave, std::max(one, other));
  }
  // An enter clearly below 0 means that the ray starts inside or has the box behind it.
  if (enter >= leave || enter < -kOnSurface || enter > length) return kMiss;
  return std::max(enter, 0.0f);
}

static float RayToCapsule(const Solid& capsule, Vec3 origin, Vec3 direction, float length) {
  Vec3 bottom = capsule.centre - capsule.along, axis = capsule.along * 2.0f;
  float squared = Dot(axis, axis), r2 = capsule.radius * capsule.radius;
  Vec3 from = origin - bottom;
  float share = squared > 0 ? std::clamp(Dot(from, axis) / squared, 0.0f, 1.0f) : 0;
  Vec3 out = from - axis * share;
  float inside = capsule.radius - Length(out);
  // How deep the origin lies decides first; on the surface, a ray that runs outward or along it
  // misses.
  if (inside > kOnSurface || (inside > -1e-6f && Dot(out, direction) >= 0)) return kMiss;
  if (inside >= 0) return 0;

  // The round side, then the end that is in reach. The way from the axis has the length of the radius where
  // |from + t * direction|^2 - (part along the axis)^2 = r2; times squared, that is a * t^2 + 2 * b * t + c = 0.
  float along = Dot(axis, direction), start = Dot(axis, from), way = Dot(direction, from);
  // With radius 1, an axis of length 2 and a ray from 3 beside its middle straight at it: a = 4, b
  // = -12, c = 32, h = 16, so t = 2.
  float a = squared - along * along;
  float b = squared * way - start * along;
  float c = squared * Dot(from, from) - start * start - r2 * squared;
  float h = b * b - a * c;
  if (a > 1e-6f * squared && squared > 0) {
    // Both end balls lie within the endless cylinder, so a ray that misses it misses them too.
    if (h < 0) return kMiss;
    float t = (-b - std::sqrt(h)) / a;
    float y = start + t * along;
    if (y > 0 && y < squared) return t >= 0 && t <= length ? t : kMiss;
  }
  float best = kMiss;
  for (Vec3 end : {Vec3(), axis}) {
    Vec3 to = from - end;  // a ball: |to + t * direction|^2 = r2
    float half = Dot(direction, to);
    float root = half * half - Dot(to, to) + r2;
    if (root < 0) continue;
    float t = -half - std::sqrt(root);
    if (t >= 0 && t <= length && (best < 0 || t < best)) best = t;
  }
  return best;
}

float RayDistance(const Solid& solid, Vec3 origin, Vec3 direction, float length) {
  return solid.kind == Solid::Kind::Box ? RayToBox(solid, origin, direction, length)
                                        : RayToCapsule(solid, origin, direction, length);
}

float SweepDistance(const Solid& solid, const Solid& box, Vec3 direction, float length) {
  // Whatever separates the two tells how far the box may go at least.
  constexpr int kMostSteps = 40;
  constexpr float kMeets = 1e-4f;
  Solid moved = box;
  float gone = 0;
  for (int i = 0; i < kMostSteps; ++i) {
    Gap gap = GapBetween(moved, solid);
    if (gap.distance <= kMeets) return gone;
    // The normal separates the two, so they can't meet before the box has gone distance / closing:
    // a gap of 1, approached at 60 degrees to the normal, allows 2. Moving along or away from it,
    // they never meet.
    float closing = -Dot(gap.normal, direction);
    if (closing <= 1e-6f) return kMiss;
    gone += gap.distance / closing;
    if (gone > length) return kMiss;
    moved.centre = box.centre + direction * gone;
  }
  // No step goes past the meeting, so what is gone by now is still a way the box can go.
  return gone;
}
