/*
 * Finds or attaches a tween on a widget and starts it with new values in one call. TweenOf gives
 * the tween to work on, and the Set functions hand their values to its Start, which has the delay
 * before the curve. The overloads with a style pass that first. A caller that only has a widget
 * therefore calls TweenOf first and gives the result to a Set function.
 */
#pragma once
#include "engine/ui/ValueTween.h"

// A widget's tween, made at the first use.
template <class Tween>
Tween& TweenOf(const Component& widget) {
  Tween* tween = widget.Own<Tween>();
  // Once attached, the tween is found by the line above, so later calls reuse it instead of adding
  // another.
  return tween ? *tween : *widget.object().Attach<Tween>();
}

// Sets a tween's values and starts it anew; without a curve it keeps its own.

inline void SetTweenAlpha(AlphaTween& tween, float duration, float salpha, float alpha, const Curve* curve = nullptr) {
  // There is no wait parameter here, so the tween's present delay is passed back in and stays as
  // it was.
  tween.Start(salpha, alpha, duration, tween.delay, curve);
}
inline void SetTweenColor(ColourTween& tween, Colour start, Colour end, float time, float wait,
                          const Curve* curve = nullptr) {
  tween.Start(start, end, time, wait, curve);
}
inline void SetFill(FillTween& tween, float start, float end, float time, float wait, const Curve* curve = nullptr) {
  tween.Start(start, end, time, wait, curve);
}
inline void SetTweenPosition(PositionTween& tween, Vec3 start, Vec3 end, float time, float wait,
                             const Curve* curve = nullptr) {
  tween.Start(start, end, time, wait, curve);
}
inline void SetTweenPosition(PositionTween& tween, ValueTween::Style s, Vec3 start, Vec3 end, float time, float wait,
                             const Curve* curve = nullptr) {
  tween.Start(s, start, end, time, wait, curve);
}
inline void SetTweenRotation(RotationTween* tween, ValueTween::Style s, Vec3 start, Vec3 end, float time, float wait,
                             const Curve* curve = nullptr) {
  // This one takes a pointer, and null does nothing; the others need an existing tween.
  if (tween) tween->Start(s, start, end, time, wait, curve);
}
inline void SetTweenScale(ScaleTween& tween, ValueTween::Style s, Vec3 start, Vec3 end, float time, float wait,
                          const Curve* curve = nullptr) {
  tween.Start(s, start, end, time, wait, curve);
}
