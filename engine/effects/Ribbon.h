#pragma once
#include <deque>
#include <vector>

#include "engine/scene/Component.h"

class Material;

// A band that its object draws behind itself.
class Ribbon : public Component {
  CLASS(Ribbon, Component)
 public:
  float lifetime = 0.5f;  // seconds until a piece is gone; infinity keeps all
  float width = 0.2f, endWidth = 0;
  Colour colour, endColour{1, 1, 1, 0};
  Ref<Material> material;

  struct Piece {
    Vec3 position;
    double time;
  };
  void Clear() { pieces_.clear(); }
  const std::deque<Piece>& pieces() const { return pieces_; }  // the oldest first

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class EffectsPart;
  void Advance();
  std::deque<Piece> pieces_;
};
DESCRIBE(Ribbon, lifetime, width, endWidth, colour, endColour, material)

// A straight band through points of the world.
class Beam : public Component {
  CLASS(Beam, Component)
 public:
  float width = 0.1f;
  Colour colour;
  Ref<Material> material;
  std::vector<Vec3> points;

  void SetPoint(std::size_t index, Vec3 position);

  void OnEnabled() override;
  void OnDisabled() override;
};
DESCRIBE(Beam, width, colour, material, points)

// The way that a blade has cut through the air. It appears as fast as the blade was, and thins out from behind.
class BladeArc : public Component {
  CLASS(BladeArc, Component)
 public:
  float seconds = 0.1f;  // until the blade is at its end
  float lasts = 0.15f;   // how long each piece is seen
  Colour colour, endColour{1, 1, 1, 0};
  Ref<Material> material;
  std::vector<Vec3> points;  // the blade's middle and its tip in turn, from here

  float time = 0;  // since its object became live

  void OnEnabled() override;
  void OnDisabled() override;
};
DESCRIBE(BladeArc, seconds, lasts, colour, endColour, material, points)
