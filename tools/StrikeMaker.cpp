#include "tools/StrikeMaker.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Text.h"
#include "tools/JsonCopy.h"
#include "tools/ModelMaker.h"

namespace {

// A value over time, through a few points and level at each turning point.
struct Curve {
  std::vector<Vec2> points;
  float At(float x) const {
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
};

Quat FromTo(Vec3 from, Vec3 to) {
  from = Normalised(from);
  to = Normalised(to);
  float along = Dot(from, to);
  if (along < -0.9999f) return AxisAngle(std::abs(from.y) < 0.9f ? Cross(from, Vec3::Up()) : Vec3::Right(), 180);
  Vec3 axis = Cross(from, to);
  return Normalised(Quat{axis.x, axis.y, axis.z, 1 + along});
}

Vec3 Across(Vec3 v, Vec3 axis) {  // what of it stands square to the axis
  return Normalised(v - axis * Dot(v, axis));
}

// The skeleton in one pose.
class Body {
 public:
  explicit Body(const Skeleton& skeleton) : skeleton_(skeleton), turns(skeleton.bones().size()) {}

  int Find(const char* alias) const { return skeleton_.Find(alias); }
  const BoneMade& Bone(int bone) const { return skeleton_.bones()[bone]; }
  Quat& Turn(int bone) { return turns[bone]; }
  Quat Facing(int bone) const { return bone < 0 ? Quat() : Facing(Bone(bone).under) * turns[bone]; }
  Vec3 Place(int bone) const {
    if (bone < 0) return {};
    Vec3 rest = Bone(bone).rest + (Bone(bone).alias == "pelvis" ? move : Vec3());
    return Place(Bone(bone).under) + Facing(Bone(bone).under) * rest;
  }
  void Face(int bone, Quat facing) { Turn(bone) = Inverse(Facing(Bone(bone).under)) * facing; }

  // Bends a limb so that its end reaches a place. The joint sticks out to one side; knees fold the lower part back,
  // elbows fold it forward.
  void Reach(const char* upperName, const char* lowerName, const char* endName, Vec3 goal, Vec3 joint, bool knee) {
    int upper = Find(upperName), lower = Find(lowerName), end = Find(endName);
    float a = Length(Bone(lower).rest), b = Length(Bone(end).rest);
    Vec3 from = Place(upper), way = goal - from;
    float far = std::clamp(Length(way), std::abs(a - b) + 0.02f, (a + b) * 0.998f);
    way = Normalised(way);
    Vec3 out = Across(joint, way);
    float along = (a * a - b * b + far * far) / (2 * far);
    Vec3 middle = from + way * along + out * std::sqrt(std::max(a * a - along * along, 0.0f));
    Vec3 front = knee ? out : -out;
    auto aim = [&](int bone, int next, Vec3 down) {
      Quat facing = LookRotation(Across(front, down), -down);
      Face(bone, FromTo(facing * Bone(next).rest, down) * facing);
    };
    aim(upper, lower, Normalised(middle - from));
    aim(lower, end, Normalised(from + way * far - middle));
  }

  const Skeleton& skeleton_;
  std::vector<Quat> turns;
  Vec3 move;  // of the pelvis
};

Vec3 OnClock(float hour, float depth) {
  float angle = hour / 6 * std::numbers::pi_v<float>;
  return Normalised(Vec3{std::sin(angle), std::cos(angle), depth});
}

// A blade that comes down stops before her feet, and doesn't go through them.
float Ahead(float hour) {
  float down = std::max(-std::cos(hour / 6 * std::numbers::pi_v<float>), 0.0f);
  return 0.05f + 0.9f * down * down;
}

struct Timing {
  float wind, hold, recover;
};

// What the line asks for. A blade stands square to the forearm; a bare hand, and what is worn on it, goes on with it.
enum class Way { Slash, Thrust, Swipe, Punch, Kick, Throw, Shoot, Cast };

bool FindWay(Json line, Way& way) {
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

// A left-handed strike is a right-handed one in the mirror.
Quat InMirror(Quat turn) {
  return {turn.x, -turn.y, -turn.z, turn.w};
}
Body InMirror(const Body& body) {
  Body other = body;
  for (std::size_t i = 0; i < body.turns.size(); ++i) {
    int twin = body.Find(OtherSide(body.Bone(static_cast<int>(i)).alias).c_str());
    other.Turn(twin) = InMirror(body.turns[i]);
  }
  other.move.x = -body.move.x;
  return other;
}

class Striker {
 public:
  Striker(const Skeleton& skeleton, const std::map<std::string, GuardBone>& guard, Json line)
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
    if (left_) {
      const Body other = InMirror(guard_);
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
    if (left_) from_ = 12 - from_, to_ = 12 - to_;
    turns_ = static_cast<float>(line["spin"].AsReal());
    leap_ = static_cast<float>(line["leap"].AsReal());
    step_ = static_cast<float>(line["step"].AsReal(air_ || aims() ? 0 : 1));
    std::string_view weight = line["weight"].AsText("medium");
    time_ = weight == "light" ? Timing{5, 4, 8} : weight == "heavy" ? Timing{11, 11, 12} : Timing{7, 6, 10};
    heavy_ = weight == "heavy" ? 1.0f : weight == "light" ? 0.0f : 0.5f;
    wind = static_cast<float>(line["wind"].AsReal(time_.wind + leap_ * 4));
    float sweep = turns_ != 0 ? 6 : 0;  // a whole turn takes its time
    hit = wind + 2 + sweep / 2;
    rest = wind + 4 + sweep;
    hold = rest + time_.hold;
    end = hold + time_.recover;
    float w = wind, s = sweep;
    blade_ = {{{0, -0.04f},
               {w, 0},
               {w + 1, 0.1f},
               {w + 2, 0.5f},
               {w + 2.01f + s, 0.5f + s * 0.01f},
               {w + 3 + s, 0.86f},
               {rest, 0.97f},
               {hold, 1.03f}}};
    hips_ = {{{w - 2, -1}, {w, -0.55f}, {w + 1, 0.25f}, {w + 2, 0.85f}, {w + 3, 1.06f}, {hold, 0.94f}}};
    chest_ = {{{w - 1, -1}, {w, -0.85f}, {w + 1, -0.2f}, {w + 2, 0.5f}, {w + 3, 0.95f}, {rest, 1.06f}, {hold, 0.96f}}};
    away_ = {{{0, 0}, {w * 0.35f, 0.55f}, {w * 0.8f, 1}, {hold, 1}, {hold + time_.recover * 0.55f, 0.42f}, {end, 0}}};
    spin_ = {{{w - 1, 0}, {w + 1, 0.12f}, {w + 1 + s, 0.92f}, {rest, 1}}};
    leapUp_ = {{{w * 0.4f, 0}, {w * 0.85f, 0.92f}, {w, 1}, {w + 1, 0.8f}, {w + 2, 0}}};
    recoil_ = {{{hit - 0.5f, 0}, {hit + 0.5f, 1}, {hit + 2, 0.5f}, {hold, 0}}};
  }

  Body At(float frame) const {
    Body body = aims() ? Aimed(frame) : Posed(frame);
    float share = away_.At(frame);
    if (share < 1) {
      body.move = Lerp(guard_.move, body.move, share);
      for (std::size_t i = 0; i < body.turns.size(); ++i) body.turns[i] = Slerp(guard_.turns[i], body.turns[i], share);
    }
    Look(body, frame);
    Stand(body, frame);
    return left_ ? InMirror(body) : body;
  }

  float wind, hit, rest, hold, end;  // frames
  float side() const { return straight_ || std::sin(from_ / 6 * std::numbers::pi_v<float>) >= -0.01f ? 1.0f : -1.0f; }
  float spinAt(float frame) const { return -side() * 360 * turns_ * spin_.At(frame); }
  bool aims() const { return way_ == Way::Shoot || way_ == Way::Cast; }
  bool kicks() const { return way_ == Way::Kick; }
  bool bladed() const { return !rifle_ && (way_ == Way::Slash || way_ == Way::Thrust || way_ == Way::Throw); }
  // Where what strikes goes: to the right from 1, to the left from -1.
  float across() const {
    return straight_ || aims() ? 0 : std::sin(to_ / 6 * std::numbers::pi_v<float>) * (left_ ? -1.0f : 1.0f);
  }
  // The middle and the tip of what strikes, in the unit's space.
  Vec3 Point(float frame, float along) const {
    Body body = At(frame);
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
  // Where a shot leaves the barrel, or a spell the hands, in the unit's space.
  Vec3 Muzzle() const {
    const Body body = At(hit);
    const int bone = body.Find(left_ ? "handL" : "handR");
    const float barrel = rifle_ ? 0.95f : way_ == Way::Shoot ? 0.32f : 0.2f;
    return body.Place(bone) + body.Facing(bone) * Vec3{0, -barrel, rifle_ ? 0.086f : 0};
  }
  float turns_, leap_, step_, heavy_;

 private:
  // Where the arm points while the blade goes its way; depth is to the front.
  Vec3 ArmWay(float u) const {
    Vec3 start = OnClock(from_, side() > 0 ? -0.45f : 0.45f), end = OnClock(to_, Ahead(to_)), front{0.05f, -0.08f, 1};
    if (straight_) start = Normalised(Vec3{0.35f, -0.55f, -0.75f}), end = front;
    float v = 1 - u, middle = 1.7f;
    return Normalised(start * (v * v) + front * (2 * u * v * middle) + end * (u * u));
  }

  // Hips and chest turn with the blow, from one side to the other.
  void Twist(Body& body, float frame) const {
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
    body.Turn(body.Find("pelvis")) =
        Euler({mix(bendFrom, bendTo, hips) * 0.25f + 4, mix(twistFrom, twistTo, hips) * 0.5f + spinAt(frame), 0});
    body.Turn(body.Find("spine")) =
        Euler({mix(bendFrom, bendTo, chest) * 0.35f + 2, mix(twistFrom, twistTo, chest) * 0.25f,
               mix(tiltFrom, tiltTo, chest) * 0.5f});
    body.Turn(body.Find("chest")) = Euler(
        {mix(bendFrom, bendTo, chest) * 0.4f, mix(twistFrom, twistTo, chest) * 0.45f, mix(tiltFrom, tiltTo, chest)});
    float low = part(to_, true) < 0 && !straight_ ? -part(to_, true) : 0, deep = 0.2f + 0.12f * heavy_ + 0.05f * low;
    if (kicks()) deep = 0.05f;
    body.move = {0, mix(-0.1f - 0.04f * heavy_, -deep, hips), mix(-0.08f, 0.12f + 0.05f * heavy_, hips)};
    if (Floats(frame)) body.move.y = 0;
    body.move.y += leap_ * leapUp_.At(frame);
  }

  // The upper body when nothing of the guard is left.
  Body Posed(float frame) const {
    Body body(skeleton_);
    Twist(body, frame);
    float chest = (chest_.At(frame) + 1) / 2, u = blade_.At(frame);
    Quat facing = AxisAngle(Vec3::Up(), spinAt(frame));
    if (kicks()) {  // the arms keep her balance
      Vec3 right =
          facing * Slerp(Normalised(Vec3{0.3f, -0.3f, 1}), Normalised(Vec3{0.9f, -0.5f, -0.5f}), Clamp01(chest));
      Vec3 left =
          facing * Slerp(Normalised(Vec3{-0.8f, -0.4f, 0.2f}), Normalised(Vec3{-0.2f, -0.1f, 1}), Clamp01(chest));
      body.Reach("armR", "elbowR", "handR", body.Place(body.Find("armR")) + right * 0.36f,
                 facing * Vec3{0.6f, -0.8f, -0.2f}, false);
      body.Reach("armL", "elbowL", "handL", body.Place(body.Find("armL")) + left * 0.3f,
                 facing * Vec3{-0.6f, -0.8f, -0.2f}, false);
      return body;
    }

    // The right arm and its blade. The blade hangs back at first and overtakes the arm: that is the whip in it.
    Vec3 way = facing * ArmWay(u), next = facing * ArmWay(u + 0.02f);
    Vec3 motion = Across(next - way, way);
    float reach = Curve{
        {{-0.1f, straight_    ? 0.5f
                 : side() > 0 ? 0.62f
                              : 0.9f},
         {0.1f, side() > 0 ? 0.7f : 0.92f},
         {0.5f, 0.98f},
         {1, 0.93f}}}.At(u);
    Vec3 shoulder = body.Place(body.Find("armR"));
    body.Reach("armR", "elbowR", "handR", shoulder + way * (reach * 0.483f), facing * Vec3{0.75f, -0.6f, -0.35f},
               false);
    float lag =
        Curve{{{0, side() > 0 ? 112.0f : 84.0f}, {0.12f, side() > 0 ? 95.0f : 80.0f}, {0.5f, 38}, {0.86f, 16}, {1, 8}}}
            .At(u);
    int elbow = body.Find("elbowR"), hand = body.Find("handR");
    Vec3 arm = Normalised(body.Place(hand) - body.Place(elbow));
    Vec3 cut = Across(motion, arm);
    const bool bare = way_ == Way::Swipe || way_ == Way::Punch;
    if (bare) lag *= 0.4f;  // as far as a wrist bends
    float angle = lag / 180 * std::numbers::pi_v<float>;
    Vec3 blade = arm * std::cos(angle) - cut * std::sin(angle), edge = arm * std::sin(angle) + cut * std::cos(angle);
    if (way_ == Way::Thrust) blade = Normalised(facing * Vec3{0, 0.04f, 1}), edge = Across(-Vec3::Up(), blade);
    Quat held = LookRotation(blade, -edge);
    if (way_ == Way::Swipe) held = LookRotation(Cross(edge, blade), -blade);  // the palm goes first
    if (way_ == Way::Punch) held = LookRotation(Across(facing * Vec3{-1, 0.3f, 0}, arm), -arm);
    if (rifle_) held = LookRotation(Across(way_ == Way::Thrust ? Vec3::Up() : edge, blade), -blade);
    Hold(body, "R", held);
    if (both_) {  // the other hand does the same from its side
      const Quat back = Inverse(facing);
      Vec3 reached = back * (body.Place(hand) - shoulder);
      reached.x = -reached.x;
      body.Reach("armL", "elbowL", "handL", body.Place(body.Find("armL")) + facing * reached,
                 facing * Vec3{-0.75f, -0.6f, -0.35f}, false);
      Hold(body, "L", facing * InMirror(back * held));
      return body;
    }

    // The left arm points ahead at first and is thrown back by the cut.
    Vec3 left =
        facing * Slerp(Normalised(Vec3{-0.25f, 0.05f, 1}), Normalised(Vec3{-0.9f, -0.25f, -0.55f}), Clamp01(chest));
    float near = 0.72f + 0.2f * Clamp01(chest);
    if (bare) near -= 0.34f * Clamp01(chest);  // a fist goes back to the hip
    Vec3 goal = body.Place(body.Find("armL")) + left * (near * 0.483f);
    if (heavy_ >= 1 && !bare && way_ != Way::Throw) goal = body.Place(hand) - blade * 0.1f + edge * 0.04f;
    if (rifle_) goal = body.Place(hand) + blade * 0.3f;
    body.Reach("armL", "elbowL", "handL", goal, facing * Vec3{-0.6f, -0.8f, -0.2f}, false);
    return body;
  }

  // The forearm turns half of the way with the hand, as forearms do.
  static void Hold(Body& body, const std::string& side, Quat held) {
    int elbow = body.Find(("elbow" + side).c_str()), hand = body.Find(("hand" + side).c_str());
    Vec3 arm = Normalised(body.Place(hand) - body.Place(elbow));
    Quat half = FromTo(held * -Vec3::Up(), arm) * held;
    body.Face(elbow, Slerp(body.Facing(elbow), FromTo(half * body.Bone(hand).rest, arm) * half, 0.6f));
    body.Face(hand, held);
  }

  Body Aimed(float frame) const { return way_ == Way::Cast ? Cast(frame) : Shooting(frame); }

  // She aims, and the shot throws her arm up and her shoulder back.
  Body Shooting(float frame) const {
    Body body(skeleton_);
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
      if (rifle_)
        goal = shoulder + Vec3{-0.06f, -0.07f, 0.2f - 0.08f * kick}, aim = Normalised(Vec3{0, 0.24f * kick, 1});
      body.Reach(("arm" + side).c_str(), ("elbow" + side).c_str(), ("hand" + side).c_str(), goal,
                 Vec3{x * 0.8f, -1, -0.2f}, false);
      Hold(body, side, LookRotation(Across(Vec3::Up(), aim), -aim));
    };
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

  // A spell gathers at her hip and leaves her palms with her whole weight behind it.
  Body Cast(float frame) const {
    Body body(skeleton_);
    auto mix = [](float a, float b, float t) { return a + (b - a) * t; };
    const float hips = (hips_.At(frame) + 1) / 2, chest = (chest_.At(frame) + 1) / 2;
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

  // The eyes stay on the enemy.
  void Look(Body& body, float frame) const {
    int neck = body.Find("neck"), head = body.Find("head");
    Quat chest = body.Facing(body.Find("chest"));
    Quat ahead = AxisAngle(Vec3::Up(), spinAt(frame)) * Euler({2, 0, 0});
    Quat way = Slerp(chest, ahead, 0.85f);
    body.Face(neck, Slerp(chest, way, 0.4f));
    body.Face(head, way);
  }

  // Feet stand where they are until they step; the foot on the side of the blade goes ahead with it and lands a frame
  // before the blade does.
  void Stand(Body& body, float frame) const {
    bool rightFirst = aims() ? left_ : side() > 0;
    float spin = spinAt(frame), high = leap_ * leapUp_.At(frame);
    for (bool right : {false, true}) {
      if (Floats(frame)) {
        Float(body, right, frame);
        continue;
      }
      if (kicks() && right && KickOut(body, frame)) continue;
      bool first = right == rightFirst;
      if (kicks()) first = !right;  // she stands on the other foot
      float out = right ? 1.0f : -1.0f, wide = 0.1f + 0.05f * heavy_,
            back = hold + (first ? 1.0f : time_.recover * 0.45f);
      Vec3 before = guard_.Place(guard_.Find(right ? "footR" : "footL"));
      Vec3 after{out * wide, 0.07f, first ? 0.56f + 0.06f * heavy_ : -0.5f};
      if (way_ == Way::Shoot) after.z = first ? 0.24f : -0.28f;
      if (kneels_) after.z = first ? 0.3f : -0.36f;
      if (kicks()) after = {-0.03f, 0.07f, 0.1f};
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

  // The leg that strikes: drawn up, then out along its way. False while it still stands.
  bool KickOut(Body& body, float frame) const {
    Curve lifted{{{wind - 3, 0}, {wind, 1}, {hold, 1}, {hold + time_.recover * 0.6f, 0}}};
    float share = lifted.At(frame), u = Clamp01(blade_.At(frame));
    if (share <= 0) return false;
    Vec3 start = OnClock(from_, 0.3f), end = OnClock(to_, 0.5f), front{0.08f, 0.22f, 1};
    if (straight_) start = {0.05f, 0.3f, 0.7f}, end = front;
    float v = 1 - u;
    Quat facing = AxisAngle(Vec3::Up(), spinAt(frame));
    Vec3 way = facing * Normalised(start * (v * v) + front * (3 * u * v) + end * (u * u));
    float far = Curve{{{0, 0.52f}, {0.5f, 0.97f}, {1, 0.95f}}}.At(u) * 0.76f;
    Vec3 place = Lerp(guard_.Place(guard_.Find("footR")), body.Place(body.Find("thighR")) + way * far, share);
    Vec3 up = facing * Normalised(Vec3{straight_ ? 0.1f : 0.5f, 1, 0.4f});
    body.Reach("thighR", "kneeR", "footR", place, Lerp(facing * Vec3{0.1f, 0, 1}, up, share), true);
    Vec3 shin = Normalised(body.Place(body.Find("footR")) - body.Place(body.Find("kneeR")));
    body.Face(body.Find("footR"),
              LookRotation(Across(up, shin) * 0.5f + shin * share, -shin));  // the toes are stretched
    return true;
  }

  // A dive ends on the ground.
  bool Floats(float frame) const { return air_ && (!dives_ || frame < hit); }

  // In the air one knee is drawn up and the other leg trails.
  void Float(Body& body, bool right, float frame) const {
    bool up = right == (side() > 0);
    float out = right ? 1.0f : -1.0f, sway = 0.06f * chest_.At(frame);
    Quat facing = AxisAngle(Vec3::Up(), spinAt(frame));
    Vec3 place = body.Place(body.Find(right ? "thighR" : "thighL")) +
                 facing * (up ? Vec3{out * 0.04f, -0.4f, 0.16f + sway} : Vec3{out * 0.06f, -0.56f, -0.36f - sway});
    body.Reach(right ? "thighR" : "thighL", right ? "kneeR" : "kneeL", right ? "footR" : "footL", place,
               facing * Vec3{out * 0.15f, 0.1f, 1}, true);
    body.Face(body.Find(right ? "footR" : "footL"), facing * Euler({up ? 34.0f : 66.0f, 0, 0}));
  }

  const Skeleton& skeleton_;
  Body guard_;
  Timing time_{};
  Way way_{};
  float from_, to_;
  bool straight_, left_, both_, rifle_, air_, dives_, kneels_;
  Curve blade_, hips_, chest_, away_, spin_, leapUp_, recoil_;
};

// Hair and coats hang on the body by weight and air alone: where they are follows from where the body was.
class Hanging {
 public:
  Hanging(std::string above, std::vector<std::pair<std::string, Vec3>> bones, Vec3 at, float stiff)
      : above_(std::move(above)),
        bones_(std::move(bones)),
        at_(at),
        stiff_(stiff),
        ends_(bones_.size()),
        last_(bones_.size()) {}

  void Step(const Body& body, Vec3 root, float seconds, bool first) {
    int bone = body.Find(above_.c_str());
    Quat facing = body.Facing(bone);
    Vec3 from = root + body.Place(bone) + facing * at_;
    turns.clear();
    for (std::size_t i = 0; i < bones_.size(); ++i) {
      Vec3 rest = bones_[i].second;
      float length = Length(rest);
      Vec3 wished = from + facing * rest;
      if (first) ends_[i] = last_[i] = wished;
      Vec3 speed = (ends_[i] - last_[i]) * 0.94f;
      last_[i] = ends_[i];
      ends_[i] += speed + Vec3{0, -9.8f, 0} * (seconds * seconds) + (wished - ends_[i]) * stiff_;
      Vec3 way = Normalised(ends_[i] - from);
      Vec3 back = facing * Vec3{0, 0, -1};  // never into the body
      float inside = 0.12f - Dot(way, back);
      if (inside > 0) way = Normalised(way + back * inside);
      ends_[i] = from + way * length;
      Quat turned = FromTo(facing * rest, way) * facing;
      turns.emplace_back(bones_[i].first, Inverse(facing) * turned);
      facing = turned;
      from = ends_[i];
    }
  }
  std::vector<std::pair<std::string, Quat>> turns;

 private:
  std::string above_;
  std::vector<std::pair<std::string, Vec3>> bones_;
  Vec3 at_;
  float stiff_;
  std::vector<Vec3> ends_, last_;
};

// What happens in a strike, as event files have it.
template <class T>
void Put(JsonWriter& writer, const char* name, T value) {
  writer.Name(name);
  writer.Value(value);
}

// Its own event, without behaviour: sounds and voices of the sound file reach only such ones.
void PutSounds(JsonWriter& writer, const Striker& striker, Json line) {
  writer.BeginRecord();
  Put(writer, "frame", striker.aims() ? striker.hit : striker.wind);
  writer.Name("effects");
  writer.BeginList();
  if (striker.aims()) {
    const Vec3 at = striker.Muzzle();
    writer.Value(kFlashHere + ",None," + ToText(at.x) + "|" + ToText(at.y) + "|" + ToText(at.z) + ",0|0|0,False,True");
  } else {
    writer.Value(kArcHere);
  }
  writer.End();
  writer.Name("sounds");
  writer.BeginList();
  writer.Value(line["sound"].AsText("Sound/Fx/snd_swing_01.wav"));
  writer.End();
  if (line["voice"]) Put(writer, "voice", line["voice"].AsText());
  writer.End();
}

// "show" names an effect: around her for as long as she turns, or on the ground where the blow has come down.
void PutShown(JsonWriter& writer, const Striker& striker, std::string_view effect) {
  const bool around = striker.turns_ != 0;
  const Vec3 at = around ? Vec3() : striker.Point(striker.rest, 0.75f);
  writer.BeginRecord();
  Put(writer, "frame", around ? striker.wind : striker.hit + 1);
  writer.Name("effects");
  writer.BeginList();
  writer.Value("Effect/Character/" + std::string(effect) + ".prefab,None," + ToText(at.x) + "|0|" + ToText(at.z) +
               ",0|0|0," + (around ? "True" : "False") + ",True");
  writer.End();
  writer.End();
}

// Where a raised hand is, ahead of her. A shot from the bone itself would fly where the hand points.
void PutHand(JsonWriter& writer, bool left) {
  writer.Name("at");
  writer.BeginList();
  for (float value : {left ? -0.2f : 0.2f, 1.25f, 0.6f}) writer.Value(value);
  writer.End();
}

// A blow, or the shot that leaves one of her hands. What else the line says goes to it as it stands: "ratio", "reach",
// "effect", "element", "camera", "shake", "fan"...
void PutBlow(JsonWriter& writer, const Striker& striker, Json line, float frame, bool left) {
  const float across = striker.across();
  std::string_view push = striker.heavy_ >= 1 && std::abs(across) < 0.3f ? "Down"
                          : across < -0.3f                               ? "Left"
                          : across > 0.3f                                ? "Right"
                                                                         : "None";
  std::string_view shot = line["shoot"].AsText(line["cast"].AsText(line["throw"].AsText()));
  writer.BeginRecord();
  Put(writer, "frame", frame);
  auto usual = [&](const char* member, auto value) {
    if (!line[member]) Put(writer, member, value);
  };
  if (!shot.empty()) {
    Put(writer, "shoot", shot);
    if (!line["from"] && !line["at"]) PutHand(writer, left);
  } else {
    usual("kind", striker.heavy_ >= 1 ? "KnockBackAttack" : "Attack");
    usual("push", push);
    if (striker.turns_ != 0) usual("area", "Around");
  }
  usual("pause", 1 + striker.heavy_ * 2.5f);
  usual("shaking", striker.heavy_ >= 1);
  constexpr std::string_view kOwn[] = {"dive",   "show", "kneel", "slash", "thrust", "swipe", "punch", "kick",
                                       "throw",  "way",  "shoot", "cast",  "hand",   "hits",  "hold",  "cut",
                                       "weight", "air",  "step",  "spin",  "leap",   "wind",  "sound", "voice"};
  for (std::size_t i = 0; i < line.size(); ++i) {
    if (std::find(std::begin(kOwn), std::end(kOwn), line.NameAt(i)) != std::end(kOwn)) continue;
    writer.Name(line.NameAt(i));
    CopyValue(line[i], writer);
  }
  writer.End();
}

std::string EventsOf(const Striker& striker, Json line, float firstStep, float lastStep) {
  JsonWriter writer;
  writer.BeginRecord();
  Put(writer, "cut", static_cast<int>(line["cut"].AsWhole(static_cast<long long>(striker.rest) + 1)));
  Put(writer, "rotate", true);
  if (line["hold"]) Put(writer, "hold", striker.hit);
  writer.Name("events");
  writer.BeginList();
  PutSounds(writer, striker, line);
  if (line["show"]) PutShown(writer, striker, line["show"].AsText());
  if (striker.step_ != 0) {
    writer.BeginRecord();
    Put(writer, "kind", "StepForward");
    Put(writer, "frame", firstStep);
    Put(writer, "end", lastStep);
    Put(writer, "step", striker.step_);
    writer.End();
  }
  if (line["dive"]) {
    writer.BeginRecord();
    Put(writer, "kind", "Jump");
    Put(writer, "frame", striker.wind);
    Put(writer, "jump", -static_cast<float>(line["dive"].AsReal()));
    writer.End();
  }
  const std::string_view hand = line["hand"].AsText("R");
  const bool two = hand == "both" && (striker.aims() || line["throw"]);  // shots; two blades strike as one
  auto strikes = [&](float frame) {
    if (hand != "L") PutBlow(writer, striker, line, frame, false);
    if (hand == "L" || two) PutBlow(writer, striker, line, frame, true);
  };
  if (!line["hits"]) strikes(striker.hit);
  for (std::size_t i = 0; i < line["hits"].size(); ++i) strikes(static_cast<float>(line["hits"][i].AsReal()));
  writer.End();
  writer.End();
  return writer.text();
}

}  // namespace

bool MakeStrike(const std::string& name, Json line, const std::map<std::string, GuardBone>& guard, Strike& strike,
                std::string& error) {
  if (Way way; !FindWay(line, way)) {
    error = name + " neither slashes, thrusts, swipes, punches, kicks, throws, shoots nor casts";
    return false;
  }
  static const Skeleton skeleton = Skeleton::Biped();
  Striker striker(skeleton, guard, line);
  auto clip = std::make_unique<Clip>();
  clip->name = name;
  clip->frames = static_cast<int>(striker.end) + 1;
  for (const BoneMade& bone : skeleton.bones()) {
    if (bone.alias == "root" || bone.alias == "hit" || bone.alias == "bar") continue;
    Clip::Track track;
    track.target = bone.name;
    track.fromRest = true;
    clip->tracks.push_back(track);
  }
  std::vector<Hanging> hanging;
  hanging.push_back(
      {"head", {{"hair1", {0, -0.24f, -0.05f}}, {"hair2", {0, -0.3f, -0.08f}}}, {0, 0.14f, -0.12f}, 0.02f});
  hanging.push_back(
      {"pelvis", {{"tail1", {0, -0.24f, -0.06f}}, {"tail2", {0, -0.3f, -0.08f}}}, {0, 0.02f, -0.09f}, 0.035f});
  for (const char* bone : {"hair1", "hair2", "tail1", "tail2"}) {
    Clip::Track track;
    track.target = bone;
    track.fromRest = true;
    clip->tracks.push_back(track);
  }

  // The unit itself moves, too: a step forward blows the hair back. All of it would tear the hair up.
  const float firstStep = striker.wind - 2, lastStep = striker.hit - 1;
  auto root = [&](float frame) {
    return Vec3{0, 0, 0.4f * striker.step_ * Clamp01((frame - firstStep) / (lastStep - firstStep))};
  };
  constexpr int kParts = 8;
  const Body still = striker.At(0);
  for (int i = 0; i < 60 * kParts; ++i)
    for (Hanging& one : hanging) one.Step(still, root(0), 1 / 30.0f / kParts, i == 0);
  for (int frame = 0; frame < clip->frames; ++frame) {
    for (int part = frame > 0 ? 1 - kParts : 0; part <= 0; ++part) {
      float now = static_cast<float>(frame) + static_cast<float>(part) / kParts;
      Body moved = striker.At(now);
      for (Hanging& one : hanging) one.Step(moved, root(now), 1 / 30.0f / kParts, false);
    }
    Body body = striker.At(static_cast<float>(frame));
    for (Clip::Track& track : clip->tracks) {
      int bone = -1;
      for (std::size_t i = 0; i < skeleton.bones().size(); ++i)
        if (skeleton.bones()[i].name == track.target) bone = static_cast<int>(i);
      if (bone >= 0) track.rotations.push_back(body.Turn(bone));
      if (track.target == "Bip001 Pelvis") track.positions.push_back(body.move);
      for (Hanging& one : hanging)
        for (auto& [hangs, turn] : one.turns)
          if (hangs == track.target) track.rotations.push_back(turn);
    }
  }

  strike.bladed = striker.bladed();
  strike.arcFrame = striker.wind;
  strike.arcFrames = striker.rest - striker.wind;
  for (float frame = striker.wind + 0.3f; frame <= striker.rest && !striker.aims(); frame += 0.0625f)
    for (float along : {0.5f, 1.0f}) strike.arc.push_back(striker.Point(frame, along));

  strike.name = name;
  strike.state = EventsOf(striker, line, firstStep, lastStep);
  strike.clip = std::move(clip);
  return true;
}
