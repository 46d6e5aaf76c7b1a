#pragma once
#include <map>
#include <string>

#include "engine/base/Json.h"
#include "tools/PosedBody.h"

struct GuardBone {
  Vec3 turn, move;
};

// A value over time, through a few points and level at each turning point.
struct Curve {
  std::vector<Vec2> points;
  float At(float x) const;
};

// One attack, frame by frame: hips first, then chest, arm and blade, with the feet on the ground.
class Striker {
 public:
  // What the line asks for. A blade stands square to the forearm; a bare hand, and what is worn on it, goes on with it.
  enum class Way { Slash, Thrust, Swipe, Punch, Kick, Throw, Shoot, Cast };
  static bool FindWay(Json line, Way& way);  // false: the line asks for none of them

  Striker(const Skeleton& skeleton, const std::map<std::string, GuardBone>& guard, Json line);

  PosedBody At(float frame) const;

  float wind, hit, rest, hold, end;  // frames
  float side() const;                // that the blade starts from: 1 for her right, -1 for her left
  float spinAt(float frame) const { return -side() * 360 * turns_ * spin_.At(frame); }
  bool aims() const { return way_ == Way::Shoot || way_ == Way::Cast; }
  bool kicks() const { return way_ == Way::Kick; }
  bool bare() const { return way_ == Way::Swipe || way_ == Way::Punch; }
  bool bladed() const { return !rifle_ && (way_ == Way::Slash || way_ == Way::Thrust || way_ == Way::Throw); }
  // Where what strikes goes: to the right from 1, to the left from -1.
  float across() const;
  // The middle and the tip of what strikes, in the unit's space.
  Vec3 Point(float frame, float along) const;
  // Where a shot leaves the barrel, or a spell the hands, in the unit's space.
  Vec3 Muzzle() const;
  float turns_, leap_, step_, heavy_;

 private:
  struct Timing {
    float wind, hold, recover;  // frames
  };
  // Where the arm points while the blade goes its way; depth is to the front.
  Vec3 ArmWay(float u) const;

  // Hips and chest turn with the blow, from one side to the other.
  void Twist(PosedBody& body, float frame) const;

  // The upper body when nothing of the guard is left.
  PosedBody Posed(float frame) const;

  // While she kicks, the arms keep her balance.
  void Balance(PosedBody& body, float frame) const;

  // The right arm goes the way of the blow.
  void Swing(PosedBody& body, float frame) const;

  // How the right hand turns what it holds. The blade hangs back at first and overtakes the arm: that is the whip in
  // it.
  struct Grip {
    Vec3 blade, edge;  // where these point
    Quat hand;
  };
  Grip GripOf(const PosedBody& body, float frame) const;

  // The other hand does the same from its side.
  void SwingOther(PosedBody& body, const Grip& grip, float frame) const;

  // The left arm points ahead at first and is thrown back by the blow, unless it helps to hold what strikes.
  void Counter(PosedBody& body, const Grip& grip, float frame) const;

  // The forearm turns half of the way with the hand, as forearms do.
  static void Hold(PosedBody& body, const std::string& side, Quat held);

  PosedBody Aimed(float frame) const { return way_ == Way::Cast ? Cast(frame) : Shooting(frame); }

  // She aims, and the shot throws her arm up and her shoulder back.
  PosedBody Shooting(float frame) const;

  // A spell gathers at her hip and leaves her palms with her whole weight behind it.
  PosedBody Cast(float frame) const;

  // The eyes stay on the enemy.
  void Look(PosedBody& body, float frame) const;

  // Feet stand where they are until they step; the foot on the side of the blade goes ahead with it and lands a frame
  // before the blade does.
  void Stand(PosedBody& body, float frame) const;

  // The leg that strikes: drawn up, then out along its way. False while it still stands.
  bool KickOut(PosedBody& body, float frame) const;

  // A dive ends on the ground.
  bool Floats(float frame) const { return air_ && (!dives_ || frame < hit); }

  // In the air one knee is drawn up and the other leg trails.
  void Float(PosedBody& body, bool right, float frame) const;

  const Skeleton& skeleton_;
  PosedBody guard_;
  Timing time_{};
  Way way_{};
  float from_, to_;
  bool straight_, left_, both_, rifle_, air_, dives_, kneels_;
  Curve blade_, hips_, chest_, away_, spin_, leapUp_, recoil_;
};
