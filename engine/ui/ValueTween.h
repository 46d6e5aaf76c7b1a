#pragma once
#include "engine/base/Curve.h"
#include "engine/scene/Component.h"

// Moves one value of its object from a start to an end, in real time. It runs while it is switched on; when it is done
// it writes the end value and switches itself off.
class ValueTween : public Component {
  CLASS(ValueTween, Component)
 public:
  NESTED_ENUM(Style, std::uint8_t, Once, Loop, PingPong)  // the last one goes back and forth
  float duration = 1, delay = 0;
  Style style = Style::Once;
  Curve curve;  // of the factor; the result isn't clamped
  Fraction factor = 0;

  void Restart();  // from factor 0, the delay counts anew
  void Run();      // goes on from the present factor
  void RunBack();
  void ToStart();  // factor 0, and writes the start value
  virtual void Write(float /*share*/) {}

  void OnFrame() override;

 protected:
  void Begin(float time, const Curve* newCurve);

 private:
  void Step(float seconds);
  float waited_ = 0;
  bool back_ = false;
};
DESCRIBE(ValueTween, duration, delay, style, curve, factor)

class Vec3Tween : public ValueTween {
  CLASS(Vec3Tween, ValueTween)
 public:
  Vec3 from, to;
  void Start(Vec3 start, Vec3 end, float time, float wait = 0, const Curve* newCurve = nullptr);
  void Start(Style newStyle, Vec3 start, Vec3 end, float time, float wait = 0, const Curve* newCurve = nullptr);
};
DESCRIBE(Vec3Tween, from, to)

class FloatTween : public ValueTween {
  CLASS(FloatTween, ValueTween)
 public:
  float from = 1, to = 1;
  void Start(float start, float end, float time, float wait = 0, const Curve* newCurve = nullptr);
};
DESCRIBE(FloatTween, from, to)

class PositionTween : public Vec3Tween {
  CLASS(PositionTween, Vec3Tween)
 public:
  void Write(float share) override;
};

class RotationTween : public Vec3Tween {  // angles, each by itself
  CLASS(RotationTween, Vec3Tween)
 public:
  void Write(float share) override;
};

class ScaleTween : public Vec3Tween {
  CLASS(ScaleTween, Vec3Tween)
 public:
  ScaleTween() { from = to = Vec3::One(); }
  void Write(float share) override;
};

class AlphaTween : public FloatTween {  // of the widget, else of the panel
  CLASS(AlphaTween, FloatTween)
 public:
  void Write(float share) override;
};

class FillTween : public FloatTween {
  CLASS(FillTween, FloatTween)
 public:
  void Write(float share) override;
};

class ColourTween : public ValueTween {
  CLASS(ColourTween, ValueTween)
 public:
  Colour from, to;
  void Start(Colour start, Colour end, float time, float wait = 0, const Curve* newCurve = nullptr);
  void Write(float share) override;
};
DESCRIBE(ColourTween, from, to)
