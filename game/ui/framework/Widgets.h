#pragma once
#include <functional>

#include "engine/object/Routine.h"
#include "game/ui/framework/UIGaugeUnit.h"

class SceneObject;

// What many screens do with their widgets.

void ShowGauge(const Part<UIGaugeUnit>& gauge, float share);      // and says it in percent
void ShowWhole(const Part<TextureView>& view, Texture* picture);  // as large as it fits into a view made for 16:9
void PlayEffect(SceneObject& effect);                             // its particles and tweens, from their beginning

// Moves a whole number from one value to another, a step at a time. Run it on the screen that shows the number.
Routine CountUp(std::function<void(int)> set, int from, int to, float seconds);
