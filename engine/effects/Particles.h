#pragma once
#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"

class Material;

// A source of small pictures that fly and fade. It starts from zero whenever its object becomes live and is empty once
// it is not. Where a particle is follows from its seed and its age alone, so the same time gives the same picture.
class Particles : public Component {
  CLASS(Particles, Component)
 public:
  struct Range {
    float from = 0, to = 0;
  };
  struct Particle {
    Vec3 position;  // in the world
    Vec3 velocity;
    float size = 0;
    float turn = 0;  // degrees
    Colour colour;
  };

  // How it plays.
  float delay = 0;     // seconds before the first round
  float duration = 1;  // of one round, in seconds; may be changed between plays
  bool loops = false;
  float rate = 1;  // playing speed
  bool randomSeedEachPlay = true;
  bool playOnLive = true;

  // What comes out of it, along its object's forward axis.
  int burst = 0;  // at the start of each round
  float perSecond = 0;
  Range life{1, 1}, speed{1, 1}, size{0.2f, 0.2f}, turn, spin;  // turn and spin in degrees, spin a second
  float spread = 180;                                           // half the angle of the cone; 180 for all directions
  float radius = 0;                                             // of the ball they start in
  float gravity = 0;                                            // share of the space's gravity
  float drag = 0;                                               // share of the speed lost a second
  Colour startColour, endColour{1, 1, 1, 0};
  float endSize = 1;    // share of the first size
  float stretch = 0;    // drawn longer by that many seconds of flight
  bool follows = true;  // they go where the object goes; otherwise they stay behind
  bool lies = false;    // flat on its object's floor, instead of toward the eye
  int level = 0;        // the lowest level of graphics that shows it
  float before = 0;     // metres that it is drawn nearer to the eye, so that no body hides it
  Ref<Material> material;
  int tilesAcross = 1, tilesDown = 1;  // its picture holds so many; one of them is shown
  float startFrame = 0;                // that one, as a share of all: from the left, from the top

  void Play(bool withChildren = true);  // a running one runs on; stop it first to start anew
  void Stop(bool withChildren = true, bool clear = false);
  void Clear(bool withChildren = true);
  void Advance(float seconds, bool withChildren = true);
  bool playing() const { return playing_; }  // until its last particle is gone
  float time() const { return time_; }       // since the first round began; below 0 before it
  void SetSeed(std::uint32_t seed) { seed_ = seed; }

  std::vector<Particle> Seen() const;  // as they are now

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class EffectsPart;
  struct Born {
    std::uint32_t seed, number;
    float lasts;  // seconds
    double at;    // on its clock
    Place place;  // of the object at that moment
  };
  template <class F>
  void Each(bool withChildren, F call);
  void Begin();
  void Go(float seconds);
  void Emit(float from, float to);
  void Bear(std::uint32_t number, float time);
  Particle Now(const Born& born, const Place& place) const;

  std::vector<Born> alive_;
  double clock_ = 0;  // runs on through all its plays
  float time_ = 0;
  std::uint32_t seed_ = 1;
  bool playing_ = false, emitting_ = false;
};
DESCRIBE(Particles::Range, from, to)
DESCRIBE(Particles, delay, duration, loops, rate, randomSeedEachPlay, playOnLive, burst, perSecond, life, speed, size,
         turn, spin, spread, radius, gravity, drag, startColour, endColour, endSize, stretch, follows, lies, level,
         before, material, tilesAcross, tilesDown, startFrame)
