/*
 * Works out how a striking body stands at any frame, whole or not. The constructor turns the line
 * into a few frame numbers and curves over them; the posing methods only read these, so At can be
 * asked in any order. At takes a pose from Posed or Aimed, blends it with the guard, then sets
 * head and feet, which depend on where the body ends up. Inside, a one-handed strike is done with
 * the right hand: for a left one guard and clock are mirrored first, and At mirrors the result
 * back. x is to her right, y up and z ahead.
 */
#include "tools/Striker.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// A smooth curve through points that must be sorted by x; beyond them the first or last y holds.
// The slope at a point is the harmonic mean of those on both sides, and 0 at peaks and at the
// ends, so the curve doesn't run past its points. Through (0, 0), (1, 1) and (2, 3) the middle
// slope is 2 / (1 + 0.5) = 1.33, and 0.5 gives 0.5 - 1.33 / 8 = 0.33.
float Curve::At(float x) const {
  if (x <= points.front().x) return points.front().y;
  if (x >= points.back().x) return points.back().y;
  std::size_t i = 1;
  while (points[i].x < x) ++i;
  auto slope = [&](std::size_t at) {
    if (at == 0 || at + 1 == points.size()) return 0.0f;
    Vec2 a = points[at] - points[at - 1], b = points[at + 1] - points[at];
    return a.y * b.y <= 0 ? 0 : 2 / (a.x / a.y + b.x / b.y);
  };
  Vec2 from = points[i - 1], to = points[i];
  float span = to.x - from.x, t = (x - from.x) / span, t2 = t * t, t3 = t2 * t;
  return from.y * (2 * t3 - 3 * t2 + 1) + slope(i - 1) * span * (t3 - 2 * t2 + t) + to.y * (3 * t2 - 2 * t3) +
         slope(i) * span * (t3 - t2);
}

constexpr float kArm = 0.483f;  // its length

// Hour 12 is straight up, 3 is to the right. Depth goes in before the length is made 1, so more of
// it also draws the direction away from the clock's rim.
static Vec3 OnClock(float hour, float depth) {
  float angle = hour / 6 * std::numbers::pi_v<float>;
  return Normalised(Vec3{std::sin(angle), std::cos(angle), depth});
}

// A blade that comes down stops before her feet, and doesn't go through them.
static float Ahead(float hour) {
  float down = std::max(-std::cos(hour / 6 * std::numbers::pi_v<float>), 0.0f);
  return 0.05f + 0.9f * down * down;
}

// The order of the list decides for a line that names several ways. If it names none, way stays as
// it was.
bool Striker::FindWay(Json line, Way& way) {
  constexpr std::pair<const char*, Way> kWays[] = {
      {"slash", Way::Slash}, {"thrust", Way::Thrust}, {"swipe", Way::Swipe}, {"punch", Way::Punch},
      {"kick", Way::Kick},   {"throw", Way::Throw},   {"shoot", Way::Shoot}, {"cast", Way::Cast}};
  for (auto& [name, found] : kWays)
    if (line[name]) {
      way = found;
      return true;
    }
  return false;
}

Striker::Striker(const Skeleton& skeleton, const std::map<std::string, GuardBone>& guard, Json line)
    : skeleton_(skeleton), guard_(skeleton) {
  for (auto& [bone, value] : guard)
    if (int found = skeleton.Find(bone); found >= 0) {
      guard_.Turn(found) = Euler(value.turn);
      if (bone == "pelvis") guard_.move = value.move;
    }
  FindWay(line, way_);
  const std::string_view hand = line["hand"].AsText("R");
  left_ = hand == "L";
  both_ = hand == "both";
  rifle_ = hand == "rifle";
  air_ = line["air"].AsBool();
  dives_ = static_cast<bool>(line["dive"]);
  kneels_ = line["kneel"].AsBool();
  // At mirrors the finished pose with the guard in it, so the guard is mirrored beforehand to come
  // out as it was given.
  if (left_) {
    const PosedBody other = InMirror(guard_);
    guard_.turns = other.turns;
    guard_.move = other.move;
  }
  const char* clockName = way_ == Way::Kick    ? "kick"
                          : way_ == Way::Swipe ? "swipe"
                          : way_ == Way::Throw ? "way"
                                               : "slash";
  Json clock = line[clockName];
  straight_ = clock.size() != 2 && way_ != Way::Throw;
  from_ = static_cast<float>(clock[0].AsReal(1));
  to_ = static_cast<float>(clock[1].AsReal(7));
  // A left slash from 2 to 8 is worked out as 10 to 4, and At turns it back.
  if (left_) from_ = 12 - from_, to_ = 12 - to_;
  turns_ = static_cast<float>(line["spin"].AsReal());
  leap_ = static_cast<float>(line["leap"].AsReal());
  step_ = static_cast<float>(line["step"].AsReal(air_ || aims() ? 0 : 1));
  std::string_view weight = line["weight"].AsText("medium");
  time_ = weight == "light" ? Timing{5, 4, 8} : weight == "heavy" ? Timing{11, 11, 12} : Timing{7, 6, 10};
  heavy_ = weight == "heavy" ? 1.0f : weight == "light" ? 0.0f : 0.5f;
  wind = static_cast<float>(line["wind"].AsReal(time_.wind + leap_ * 4));
  // A spin adds six frames, however many turns it has, and hit falls in the middle of them. With
  // wind at 7, hit is 9 and rest 11; with a spin they are 12 and 17.
  float sweep = turns_ != 0 ? 6 : 0;  // a whole turn takes its time
  hit = wind + 2 + sweep / 2;
  rest = wind + 4 + sweep;
  hold = rest + time_.hold;
  end = hold + time_.recover;
  float w = wind, s = sweep;
  // How far the arm is along ArmWay: 0 is the start, 0.5 the front, 1 the end. It begins a little
  // behind and runs on to 1.03. In a spin it only creeps from 0.5 to 0.56, as the turning body
  // carries the blade.
  blade_ = {{{0, -0.04f},
             {w, 0},
             {w + 1, 0.1f},
             {w + 2, 0.5f},
             {w + 2.01f + s, 0.5f + s * 0.01f},
             {w + 3 + s, 0.86f},
             {rest, 0.97f},
             {hold, 1.03f}}};
  // Hips and chest go from -1, wound up, to about 1, the chest later: at w + 1 they are at 0.25
  // and -0.2. Both pass 1 and come back a little, which is the follow-through.
  hips_ = {{{w - 2, -1}, {w, -0.55f}, {w + 1, 0.25f}, {w + 2, 0.85f}, {w + 3, 1.06f}, {hold, 0.94f}}};
  chest_ = {{{w - 1, -1}, {w, -0.85f}, {w + 1, -0.2f}, {w + 2, 0.5f}, {w + 3, 0.95f}, {rest, 1.06f}, {hold, 0.96f}}};
  // The strike's share in the pose: 0 is all guard, at the first frame and at end; 1 is all
  // strike, from 0.8 of the wind until hold.
  away_ = {{{0, 0}, {w * 0.35f, 0.55f}, {w * 0.8f, 1}, {hold, 1}, {hold + time_.recover * 0.55f, 0.42f}, {end, 0}}};
  spin_ = {{{w - 1, 0}, {w + 1, 0.12f}, {w + 1 + s, 0.92f}, {rest, 1}}};
  leapUp_ = {{{w * 0.4f, 0}, {w * 0.85f, 0.92f}, {w, 1}, {w + 1, 0.8f}, {w + 2, 0}}};
  recoil_ = {{{hit - 0.5f, 0}, {hit + 0.5f, 1}, {hit + 2, 0.5f}, {hold, 0}}};
}

PosedBody Striker::At(float frame) const {
  PosedBody body = aims() ? Aimed(frame) : Posed(frame);
  float share = away_.At(frame);
  if (share < 1) {
    body.move = Lerp(guard_.move, body.move, share);
    for (std::size_t i = 0; i < body.turns.size(); ++i) body.turns[i] = Slerp(guard_.turns[i], body.turns[i], share);
  }
  // Head and legs are set after the blending, because they start from the chest and hips it has
  // moved. Feet that were blended themselves would slide.
  Look(body, frame);
  Stand(body, frame);
  return left_ ? InMirror(body) : body;
}

// 1 for a blow from her right, -1 for one from her left. Rounding puts the sine of hour 6 a hair
// below 0; the margin still counts it as right.
float Striker::side() const {
  return straight_ || std::sin(from_ / 6 * std::numbers::pi_v<float>) >= -0.01f ? 1.0f : -1.0f;
}
// The sign undoes the mirrored clock of a left hand: an 8 is kept as 4, and 0.87 * -1 lies on her
// left again.
float Striker::across() const {
  return straight_ || aims() ? 0 : std::sin(to_ / 6 * std::numbers::pi_v<float>) * (left_ ? -1.0f : 1.0f);
}

// A place on what strikes, with along growing towards the tip. At has already mirrored the body,
// so a left strike asks for the left bone.
Vec3 Striker::Point(float frame, float along) const {
  PosedBody body = At(frame);
  std::string end = std::string(kicks() ? "foot" : "hand") + (left_ ? "L" : "R");
  int bone = body.Find(end.c_str());
  // A fist leaves a band as high as itself.
  if (way_ == Way::Punch) return body.Place(bone) + Vec3{0, (along - 0.75f) * 0.5f, 0};
  Vec3 way = kicks()    ? Vec3{0, -0.05f, 0.5f * along - 0.2f}
             : bladed() ? Vec3{0, -0.05f, along}
             : rifle_   ? Vec3{0, -along, 0.08f}
                        : Vec3{0, -0.08f - 0.3f * along, 0};
  return body.Place(bone) + body.Facing(bone) * way;
}

// A barrel or the fingers lie along the hand's -y, a blade along its z. GripOf and Shooting turn
// the hand to suit, so these offsets must change together with them.
Vec3 Striker::Muzzle() const {
  const PosedBody body = At(hit);
  const int bone = body.Find(left_ ? "handL" : "handR");
  const float barrel = rifle_ ? 0.95f : way_ == Way::Shoot ? 0.32f : 0.2f;
  return body.Place(bone) + body.Facing(bone) * Vec3{0, -barrel, rifle_ ? 0.086f : 0};
}

Vec3 Striker::ArmWay(float u) const {
  Vec3 start = OnClock(from_, side() > 0 ? -0.45f : 0.45f), end = OnClock(to_, Ahead(to_)), front{0.05f, -0.08f, 1};
  if (straight_) start = Normalised(Vec3{0.35f, -0.55f, -0.75f}), end = front;
  float v = 1 - u, middle = 1.7f;
  return Normalised(start * (v * v) + front * (2 * u * v * middle) + end * (u * u));
}

void Striker::Twist(PosedBody& body, float frame) const {
  // Shares of the way between two postures, which may pass 1 by a few hundredths. For a slash from
  // 2 to 8 the twist goes from 62 * 0.87 + 14 = 68 degrees to -66, and the bend from 8 back to 30
  // forward.
  float hips = (hips_.At(frame) + 1) / 2, chest = (chest_.At(frame) + 1) / 2;
  auto part = [](float clock, bool up) {
    return up ? std::cos(clock / 6 * std::numbers::pi_v<float>) : std::sin(clock / 6 * std::numbers::pi_v<float>);
  };
  float twistFrom = 62 * part(from_, false) + 14, twistTo = 62 * part(to_, false) - 12;
  float bendFrom = part(from_, true) > 0 ? -16 * part(from_, true) : -24 * part(from_, true);
  float bendTo = part(to_, true) > 0 ? -20 * part(to_, true) : -60 * part(to_, true);
  float tiltFrom = 12 * part(from_, true), tiltTo = 10 * part(to_, true);
  if (straight_) twistFrom = 66, twistTo = -52, bendFrom = 6, bendTo = 20;
  if (both_) twistFrom *= 0.15f, twistTo *= 0.15f;
  if (kicks()) twistFrom *= 0.6f, twistTo *= 0.6f, bendFrom = -4, bendTo = -26, tiltFrom = 0, tiltTo = 14;
  auto mix = [](float a, float b, float t) { return a + (b - a) * t; };
  // Each part adds to the one below it: the bend's 0.25, 0.35 and 0.4 make 1. The spin goes to the
  // pelvis alone, since the others hang on it.
  body.Turn(body.Find("pelvis")) =
      Euler({mix(bendFrom, bendTo, hips) * 0.25f + 4, mix(twistFrom, twistTo, hips) * 0.5f + spinAt(frame), 0});
  body.Turn(body.Find("spine")) = Euler({mix(bendFrom, bendTo, chest) * 0.35f + 2,
                                         mix(twistFrom, twistTo, chest) * 0.25f, mix(tiltFrom, tiltTo, chest) * 0.5f});
  body.Turn(body.Find("chest")) = Euler(
      {mix(bendFrom, bendTo, chest) * 0.4f, mix(twistFrom, twistTo, chest) * 0.45f, mix(tiltFrom, tiltTo, chest)});
  float low = part(to_, true) < 0 && !straight_ ? -part(to_, true) : 0, deep = 0.2f + 0.12f * heavy_ + 0.05f * low;
  if (kicks()) deep = 0.05f;
  body.move = {0, mix(-0.1f - 0.04f * heavy_, -deep, hips), mix(-0.08f, 0.12f + 0.05f * heavy_, hips)};
  // Without ground she doesn't sink. The leap is added afterwards, or this would wipe it out.
  if (Floats(frame)) body.move.y = 0;
  body.move.y += leap_ * leapUp_.At(frame);
}

// The order matters: Twist places the shoulders, Swing reaches from them, GripOf reads the forearm
// that Swing has laid, and the left arm goes by the right hand. For a kick only the arms are set
// here; its leg comes in Stand.
PosedBody Striker::Posed(float frame) const {
  PosedBody body(skeleton_);
  Twist(body, frame);
  if (kicks()) {
    Balance(body, frame);
    return body;
  }
  Swing(body, frame);
  const Grip grip = GripOf(body, frame);
  Hold(body, "R", grip.hand);
  if (both_)
    SwingOther(body, grip, frame);
  else
    Counter(body, grip, frame);
  return body;
}

void Striker::Balance(PosedBody& body, float frame) const {
  const float chest = Clamp01((chest_.At(frame) + 1) / 2);
  const Quat facing = AxisAngle(Vec3::Up(), spinAt(frame));
  const Vec3 right = Slerp(Normalised(Vec3{0.3f, -0.3f, 1}), Normalised(Vec3{0.9f, -0.5f, -0.5f}), chest);
  const Vec3 left = Slerp(Normalised(Vec3{-0.8f, -0.4f, 0.2f}), Normalised(Vec3{-0.2f, -0.1f, 1}), chest);
  body.Reach("armR", "elbowR", "handR", body.Place(body.Find("armR")) + facing * right * 0.36f,
             facing * Vec3{0.6f, -0.8f, -0.2f}, false);
  body.Reach("armL", "elbowL", "handL", body.Place(body.Find("armL")) + facing * left * 0.3f,
             facing * Vec3{-0.6f, -0.8f, -0.2f}, false);
}

void Striker::Swing(PosedBody& body, float frame) const {
  const bool fromRight = side() > 0;
  const float bent = straight_ ? 0.5f : fromRight ? 0.62f : 0.9f, u = blade_.At(frame);
  const Curve reach{{{-0.1f, bent}, {0.1f, fromRight ? 0.7f : 0.92f}, {0.5f, 0.98f}, {1, 0.93f}}};
  const Quat facing = AxisAngle(Vec3::Up(), spinAt(frame));
  const Vec3 goal = body.Place(body.Find("armR")) + facing * ArmWay(u) * (reach.At(u) * kArm);
  body.Reach("armR", "elbowR", "handR", goal, facing * Vec3{0.75f, -0.6f, -0.35f}, false);
}

// The blade trails the arm and catches up with it. cut is the way of the movement, found from a
// point slightly further on and taken square to the forearm. At 90 degrees of lag the blade points
// back against the cut, at 0 it lies in line with the arm. A slash from the right goes from 112
// through 38 to 8; bare hands have 0.4 of that.
Striker::Grip Striker::GripOf(const PosedBody& body, float frame) const {
  const bool fromRight = side() > 0;
  const float u = blade_.At(frame);
  const Quat facing = AxisAngle(Vec3::Up(), spinAt(frame));
  const Vec3 arm = Normalised(body.Place(body.Find("handR")) - body.Place(body.Find("elbowR")));
  const Vec3 way = facing * ArmWay(u), next = facing * ArmWay(u + 0.02f);
  const Vec3 cut = Across(Across(next - way, way), arm);

  const Curve behind{
      {{0, fromRight ? 112.0f : 84.0f}, {0.12f, fromRight ? 95.0f : 80.0f}, {0.5f, 38}, {0.86f, 16}, {1, 8}}};
  const float lag = behind.At(u) * (bare() ? 0.4f : 1), angle = lag / 180 * std::numbers::pi_v<float>;
  Grip grip{arm * std::cos(angle) - cut * std::sin(angle), arm * std::sin(angle) + cut * std::cos(angle), {}};
  if (way_ == Way::Thrust) {
    grip.blade = Normalised(facing * Vec3{0, 0.04f, 1});
    grip.edge = Across(-Vec3::Up(), grip.blade);
  }
  if (rifle_)
    grip.hand = LookRotation(Across(way_ == Way::Thrust ? Vec3::Up() : grip.edge, grip.blade), -grip.blade);
  else if (way_ == Way::Swipe)  // the palm goes first
    grip.hand = LookRotation(Cross(grip.edge, grip.blade), -grip.blade);
  else if (way_ == Way::Punch)
    grip.hand = LookRotation(Across(facing * Vec3{-1, 0.3f, 0}, arm), -arm);
  else
    grip.hand = LookRotation(grip.blade, -grip.edge);
  return grip;
}

void Striker::SwingOther(PosedBody& body, const Grip& grip, float frame) const {
  // The mirror stands in her own middle, so the spin is taken out, the sides are swapped and the
  // spin is put back. Swapped while she is turned, the left hand would end up on a wrong side.
  const Quat facing = AxisAngle(Vec3::Up(), spinAt(frame)), back = Inverse(facing);
  Vec3 reached = back * (body.Place(body.Find("handR")) - body.Place(body.Find("armR")));
  reached.x = -reached.x;
  body.Reach("armL", "elbowL", "handL", body.Place(body.Find("armL")) + facing * reached,
             facing * Vec3{-0.75f, -0.6f, -0.35f}, false);
  Hold(body, "L", facing * InMirror(back * grip.hand));
}

void Striker::Counter(PosedBody& body, const Grip& grip, float frame) const {
  const float chest = Clamp01((chest_.At(frame) + 1) / 2);
  const Quat facing = AxisAngle(Vec3::Up(), spinAt(frame));
  const Vec3 hand = body.Place(body.Find("handR"));
  Vec3 goal;
  if (rifle_) {
    goal = hand + grip.blade * 0.3f;
  } else if (heavy_ >= 1 && !bare() && way_ != Way::Throw) {  // it helps
    goal = hand - grip.blade * 0.1f + grip.edge * 0.04f;
  } else {
    const Vec3 way = Slerp(Normalised(Vec3{-0.25f, 0.05f, 1}), Normalised(Vec3{-0.9f, -0.25f, -0.55f}), chest);
    float reach = 0.72f + 0.2f * chest;
    // With the chest fully round this leaves 0.72 + 0.2 - 0.34 = 0.58 of the arm's length.
    if (bare()) reach -= 0.34f * chest;  // a fist goes back to the hip
    goal = body.Place(body.Find("armL")) + facing * way * (reach * kArm);
  }
  body.Reach("armL", "elbowL", "handL", goal, facing * Vec3{-0.6f, -0.8f, -0.2f}, false);
}

// Turns the hand to held and gives the forearm 0.6 of the roll, so that the wrist doesn't take it
// all. half is held with its -y laid along the forearm; what still differs from the elbow is roll
// alone, and the hand keeps its place. The elbow goes first, because the hand hangs on it.
void Striker::Hold(PosedBody& body, const std::string& side, Quat held) {
  int elbow = body.Find(("elbow" + side).c_str()), hand = body.Find(("hand" + side).c_str());
  Vec3 arm = Normalised(body.Place(hand) - body.Place(elbow));
  Quat half = FromTo(held * -Vec3::Up(), arm) * held;
  body.Face(elbow, Slerp(body.Facing(elbow), FromTo(half * body.Bone(hand).rest, arm) * half, 0.6f));
  body.Face(hand, held);
}

// The aim stands still: only recoil and leap change with the frame, and the blending in At raises
// the weapon. At its peak kick is 0.7 for a light shot, 1.1 for a medium and 1.5 for a heavy one.
PosedBody Striker::Shooting(float frame) const {
  PosedBody body(skeleton_);
  const float kick = recoil_.At(frame) * (0.7f + 0.8f * heavy_);
  const float twist = both_ ? 0.0f : rifle_ ? 34.0f : -24.0f, pushed = both_ ? 0 : (rifle_ ? 8 : 12) * kick;
  body.Turn(body.Find("pelvis")) = Euler({3 - 4 * kick, twist * 0.6f, 0});
  body.Turn(body.Find("spine")) = Euler({4 - 6 * kick, twist * 0.2f + pushed * 0.4f, 0});
  body.Turn(body.Find("chest")) = Euler({4 - 9 * kick, twist * 0.2f + pushed, 0});
  body.move = {0, air_ ? 0 : kneels_ ? -0.4f : -0.13f - 0.06f * heavy_, 0.04f - 0.08f * kick};
  body.move.y += leap_ * leapUp_.At(frame);

  auto arm = [&](bool right) {
    const float x = right ? 1.0f : -1.0f;
    const std::string side = right ? "R" : "L";
    Vec3 shoulder = body.Place(body.Find(("arm" + side).c_str()));
    Vec3 aim = Normalised(Vec3{-x * (both_ ? 0.08f : 0.22f), 0.03f + 0.5f * kick, 1});
    Vec3 goal = shoulder + aim * (0.46f - 0.1f * kick);
    if (rifle_) goal = shoulder + Vec3{-0.06f, -0.07f, 0.2f - 0.08f * kick}, aim = Normalised(Vec3{0, 0.24f * kick, 1});
    body.Reach(("arm" + side).c_str(), ("elbow" + side).c_str(), ("hand" + side).c_str(), goal,
               Vec3{x * 0.8f, -1, -0.2f}, false);
    Hold(body, side, LookRotation(Across(Vec3::Up(), aim), -aim));
  };
  // This arm comes first: with a rifle, the left hand is placed from handR.
  arm(true);
  if (both_) {
    arm(false);
  } else if (rifle_) {  // the left hand lies under the barrel
    Vec3 barrel = body.Place(body.Find("handR")) + Vec3{-0.01f, -0.01f + 0.07f * kick, 0.3f};
    body.Reach("armL", "elbowL", "handL", barrel, Vec3{-0.4f, -1, 0}, false);
    Hold(body, "L", LookRotation(Normalised(Vec3{1, 0, 0.2f}), -Normalised(Vec3{0.2f, 0.1f, 1})));
  } else {
    Vec3 shoulder = body.Place(body.Find("armL"));
    body.Reach("armL", "elbowL", "handL", shoulder + Vec3{-0.22f, -0.3f, -0.1f - 0.1f * kick}, Vec3{-0.6f, -0.4f, -1},
               false);
  }
  return body;
}

PosedBody Striker::Cast(float frame) const {
  PosedBody body(skeleton_);
  auto mix = [](float a, float b, float t) { return a + (b - a) * t; };
  const float hips = (hips_.At(frame) + 1) / 2, chest = (chest_.At(frame) + 1) / 2;
  // The push runs ahead of the blade's curve: at 0.5 the hands are 0.75 of the way out, at 0.67
  // all of it.
  const float out = Clamp01(blade_.At(frame) * 1.5f), twist = both_ ? -6.0f : -34.0f;
  body.Turn(body.Find("pelvis")) = Euler({mix(6, 8, hips), mix(52, twist, hips) * 0.5f, 0});
  body.Turn(body.Find("spine")) = Euler({mix(8, 10, chest), mix(52, twist, chest) * 0.25f, 0});
  body.Turn(body.Find("chest")) = Euler({mix(12, 4, chest), mix(52, twist, chest) * 0.45f, 0});
  const float low = 0.16f + 0.08f * heavy_;
  body.move = {0, air_ ? 0 : mix(-0.1f, -low, hips), mix(-0.1f, 0.12f + 0.05f * heavy_, hips)};
  body.move.y += leap_ * leapUp_.At(frame);

  auto arm = [&](bool right) {
    const float x = right ? 1.0f : -1.0f;
    const std::string side = right ? "R" : "L";
    const Vec3 shoulder = body.Place(body.Find(("arm" + side).c_str()));
    // Both hands gather at her right side, one 0.1 above the other. This place doesn't hang on a
    // shoulder, so body.move is added to let it sink with her.
    const Vec3 gathered = Vec3{0.2f, 1.0f + (right ? -0.04f : 0.06f), right ? -0.04f : 0.1f} + body.move;
    const Vec3 pushed = shoulder + Normalised(Vec3{-x * 0.22f, 0.02f, 1}) * 0.465f;
    body.Reach(("arm" + side).c_str(), ("elbow" + side).c_str(), ("hand" + side).c_str(), Lerp(gathered, pushed, out),
               Vec3{x * 0.8f, -1 + 0.6f * out, -0.5f}, false);
    Hold(body, side, LookRotation(Vec3{-x, 0.2f, 0}, -Normalised(Vec3{0, 0.75f * out, 1})));
  };
  arm(true);
  if (both_) {
    arm(false);
  } else {
    const Vec3 way = Slerp(Normalised(Vec3{-0.2f, 0, 1}), Normalised(Vec3{-0.9f, -0.3f, -0.4f}), Clamp01(chest));
    body.Reach("armL", "elbowL", "handL", body.Place(body.Find("armL")) + way * 0.36f, Vec3{-0.6f, -0.8f, -0.2f},
               false);
  }
  return body;
}

// The head keeps 0.15 of the chest's turning and the neck lies between: with the chest 60 degrees
// off, the head is 9 off and the neck about 40. The neck goes first, or it would carry the head
// away again.
void Striker::Look(PosedBody& body, float frame) const {
  int neck = body.Find("neck"), head = body.Find("head");
  Quat chest = body.Facing(body.Find("chest"));
  Quat ahead = AxisAngle(Vec3::Up(), spinAt(frame)) * Euler({2, 0, 0});
  Quat way = Slerp(chest, ahead, 0.85f);
  body.Face(neck, Slerp(chest, way, 0.4f));
  body.Face(head, way);
}

void Striker::Stand(PosedBody& body, float frame) const {
  // Shots lead with the left foot. For a left hand that has to be the right one here, as At
  // mirrors it afterwards.
  bool rightFirst = aims() ? left_ : side() > 0;
  float spin = spinAt(frame), high = leap_ * leapUp_.At(frame);
  for (bool right : {false, true}) {
    if (Floats(frame)) {
      Float(body, right, frame);
      continue;
    }
    // While the leg isn't lifted KickOut gives false, and the foot stands like the other.
    if (kicks() && right && KickOut(body, frame)) continue;
    bool first = right == rightFirst;
    if (kicks()) first = !right;  // she stands on the other foot
    // The feet go home staggered: with hold at 17 and 10 frames to recover, the first moves from
    // 18 to 23 and the other from 21.5 to 26.5, before end at 27.
    float out = right ? 1.0f : -1.0f, wide = 0.1f + 0.05f * heavy_,
          back = hold + (first ? 1.0f : time_.recover * 0.45f);
    Vec3 before = guard_.Place(guard_.Find(right ? "footR" : "footL"));
    Vec3 after{out * wide, 0.07f, first ? 0.56f + 0.06f * heavy_ : -0.5f};
    if (way_ == Way::Shoot) after.z = first ? 0.24f : -0.28f;
    if (kneels_) after.z = first ? 0.3f : -0.36f;
    if (kicks()) after = {-0.03f, 0.07f, 0.1f};
    // The first foot lands a frame before the hit, just when the step forward of the events is
    // over; the other follows two frames later.
    float land = first ? hit - 1 : hit + 1;
    Curve there{{{wind - 2, 0}, {land, 1}, {back, 1}, {back + time_.recover * 0.5f, 0}}};
    Curve lift{{{wind - 2, 0},
                {(wind - 1 + land) / 2, 1},
                {land, 0},
                {back, 0},
                {back + time_.recover * 0.25f, 1},
                {back + time_.recover * 0.5f, 0}}};
    float gone = there.At(frame), up = lift.At(frame);
    Vec3 place = Lerp(before, after, gone);
    before.y = 0.07f;
    // The height isn't blended but set anew from 0.07, the height of a standing foot, whatever the
    // guard has.
    place.y = 0.07f + (first ? 0.1f : 0.04f) * up;
    float tiptoe = first ? 0 : gone;  // the other one pushes: its heel leaves the ground
    if (way_ == Way::Shoot && !kneels_) tiptoe = 0;
    place.y += 0.09f * tiptoe;
    place = AxisAngle(Vec3::Up(), spin) * place;
    if (high > 0)
      place.y += high, place.z += first ? 0.1f * high : -0.25f * high, place.y += first ? 0.12f * high : 0.2f * high;
    float yaw = (right ? 1.0f : -1.0f) * (first ? 8.0f : 30.0f) + spin;
    if (kicks()) yaw = -70 * gone + spin;
    Quat facing = AxisAngle(Vec3::Up(), yaw);
    const char* thigh = right ? "thighR" : "thighL";
    body.Reach(thigh, right ? "kneeR" : "kneeL", right ? "footR" : "footL", place, facing * Vec3{out * 0.12f, 0, 1},
               true);
    body.Face(body.Find(right ? "footR" : "footL"),
              facing * Euler({(first ? 0.0f : 48.0f) * tiptoe + 30 * up + 40 * std::min(high * 3, 1.0f), 0, 0}));
  }
}

// Lifts the right leg into the kick. The foot follows an arc from the hip, built like ArmWay's,
// and share blends it with its place in the guard on the way up and down.
bool Striker::KickOut(PosedBody& body, float frame) const {
  Curve lifted{{{wind - 3, 0}, {wind, 1}, {hold, 1}, {hold + time_.recover * 0.6f, 0}}};
  float share = lifted.At(frame), u = Clamp01(blade_.At(frame));
  if (share <= 0) return false;
  Vec3 start = OnClock(from_, 0.3f), end = OnClock(to_, 0.5f), front{0.08f, 0.22f, 1};
  if (straight_) start = {0.05f, 0.3f, 0.7f}, end = front;
  float v = 1 - u;
  Quat facing = AxisAngle(Vec3::Up(), spinAt(frame));
  Vec3 way = facing * Normalised(start * (v * v) + front * (3 * u * v) + end * (u * u));
  // The leg's reach: drawn in at first, then 0.97 * 0.76 = 0.74 as it passes the front.
  float far = Curve{{{0, 0.52f}, {0.5f, 0.97f}, {1, 0.95f}}}.At(u) * 0.76f;
  Vec3 place = Lerp(guard_.Place(guard_.Find("footR")), body.Place(body.Find("thighR")) + way * far, share);
  Vec3 up = facing * Normalised(Vec3{straight_ ? 0.1f : 0.5f, 1, 0.4f});
  body.Reach("thighR", "kneeR", "footR", place, Lerp(facing * Vec3{0.1f, 0, 1}, up, share), true);
  Vec3 shin = Normalised(body.Place(body.Find("footR")) - body.Place(body.Find("kneeR")));
  body.Face(body.Find("footR"), LookRotation(Across(up, shin) * 0.5f + shin * share, -shin));  // the toes are stretched
  return true;
}

// Here the feet hang from the hips and not from the ground: one leg is drawn up, the other trails.
// The sway spreads them as the chest turns, the upper one from 0.1 to about 0.22 ahead.
void Striker::Float(PosedBody& body, bool right, float frame) const {
  bool up = right == (side() > 0);
  float out = right ? 1.0f : -1.0f, sway = 0.06f * chest_.At(frame);
  Quat facing = AxisAngle(Vec3::Up(), spinAt(frame));
  Vec3 place = body.Place(body.Find(right ? "thighR" : "thighL")) +
               facing * (up ? Vec3{out * 0.04f, -0.4f, 0.16f + sway} : Vec3{out * 0.06f, -0.56f, -0.36f - sway});
  body.Reach(right ? "thighR" : "thighL", right ? "kneeR" : "kneeL", right ? "footR" : "footL", place,
             facing * Vec3{out * 0.15f, 0.1f, 1}, true);
  body.Face(body.Find(right ? "footR" : "footL"), facing * Euler({up ? 34.0f : 66.0f, 0, 0}));
}
