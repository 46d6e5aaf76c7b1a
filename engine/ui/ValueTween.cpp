/*
 * Moves a factor between 0 and 1 over real time and lets each subclass write the value that
 * belongs to it. A Start method stores the ends and the delay, then Begin sets duration and curve
 * and restarts. From then on OnFrame uses up the delay and Step advances the factor, sends it
 * through the curve and calls Write. Being switched on is what keeps it running.
 */
#include "engine/ui/ValueTween.h"

#include <cmath>

#include "engine/scene/Clock.h"
#include "engine/ui/ImageWidget.h"
#include "engine/ui/Panel.h"

REGISTER_CLASS(ValueTween)
REGISTER_CLASS(Vec3Tween)
REGISTER_CLASS(FloatTween)
REGISTER_CLASS(PositionTween)
REGISTER_CLASS(RotationTween)
REGISTER_CLASS(ScaleTween)
REGISTER_CLASS(AlphaTween)
REGISTER_CLASS(FillTween)
REGISTER_CLASS(ColourTween)

void ValueTween::Restart() {
  factor = 0;
  waited_ = 0;
  back_ = false;
  SwitchOn(true);
}

// Leaves factor and waited_ alone, so a delay that has passed isn't waited for again.
void ValueTween::Run() {
  back_ = false;
  SwitchOn(true);
}
void ValueTween::RunBack() {
  back_ = true;
  SwitchOn(true);
}

void ValueTween::ToStart() {
  factor = 0;
  waited_ = 0;
  Write(ValueAt(curve, 0));
}

// Without a new curve the present one stays. Ends and delay must be set before this call, as it
// starts the run.
void ValueTween::Begin(float time, const Curve* newCurve) {
  duration = time;
  if (newCurve) curve = *newCurve;
  Restart();
}

void ValueTween::OnFrame() {
  float seconds = Clock::RealFrameTime();
  if (waited_ < delay) {
    waited_ += seconds;
    if (waited_ < delay) return;
    // Only the time beyond the delay counts: with a delay of 0.5, 0.48 waited and a frame of 0.05,
    // the tween moves on by 0.03.
    seconds = waited_ - delay;
  }
  Step(seconds);
}

void ValueTween::Step(float seconds) {
  // A duration of 0 covers the whole way in one step.
  const float way = duration > 0 ? seconds / duration : 1;
  float next = factor + (back_ ? -way : way);
  const bool ends = style == Style::Once && (back_ ? next <= 0 : next >= 1);
  // Wraps both ways: 1.15 becomes 0.15, and running back, -0.1 becomes 0.9.
  if (style == Style::Loop) next -= std::floor(next);
  if (style == Style::PingPong && (next > 1 || next < 0)) {
    back_ = next > 1;
    // Mirrors the overshoot: 1.2 turns back to 0.8, -0.2 forward to 0.2. The limits catch a very
    // long frame, such as 3.5, which would give -1.5.
    next = back_ ? std::max(2 - next, 0.0f) : std::min(-next, 1.0f);
  }
  factor = next;
  if (ends) SwitchOn(false);
  Write(ValueAt(curve, factor));
}

// Not clamped: curves may shoot past both ends.
static Vec3 Between(Vec3 from, Vec3 to, float share) {
  return from + (to - from) * share;
}
static float Between(float from, float to, float share) {
  return from + (to - from) * share;
}

void Vec3Tween::Start(Vec3 start, Vec3 end, float time, float wait, const Curve* newCurve) {
  from = start;
  to = end;
  delay = wait;
  Begin(time, newCurve);
}
void Vec3Tween::Start(Style newStyle, Vec3 start, Vec3 end, float time, float wait, const Curve* newCurve) {
  style = newStyle;
  Start(start, end, time, wait, newCurve);
}
void FloatTween::Start(float start, float end, float time, float wait, const Curve* newCurve) {
  from = start;
  to = end;
  delay = wait;
  Begin(time, newCurve);
}
void ColourTween::Start(Colour start, Colour end, float time, float wait, const Curve* newCurve) {
  from = start;
  to = end;
  delay = wait;
  Begin(time, newCurve);
}

void PositionTween::Write(float share) {
  object().SetLocalPosition(Between(from, to, share));
}
void RotationTween::Write(float share) {
  // The angles are blended before the rotation is made, so 0 to 360 is a full turn instead of
  // standing still.
  object().SetLocalRotation(Euler(Between(from, to, share)));
}
void ScaleTween::Write(float share) {
  object().SetLocalScale(Between(from, to, share));
}

void AlphaTween::Write(float share) {
  const float alpha = Between(from, to, share);
  if (Widget* widget = Own<Widget>())
    widget->colour.a = alpha;
  else if (Panel* panel = Own<Panel>())
    panel->alpha = alpha;
}

void FillTween::Write(float share) {
  if (ImageWidget* image = Own<ImageWidget>()) image->fill = Between(from, to, share);
}

void ColourTween::Write(float share) {
  if (Widget* widget = Own<Widget>())
    widget->colour = {Between(from.r, to.r, share), Between(from.g, to.g, share), Between(from.b, to.b, share),
                      Between(from.a, to.a, share)};
}
