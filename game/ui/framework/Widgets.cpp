/*
 * Helpers that set gauges, fit pictures, restart effects and count numbers up or down, with no
 * state shared between them.
 */
#include "game/ui/framework/Widgets.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/ui/ValueTween.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Texts.h"

void ShowGauge(const Part<UIGaugeUnit>& gauge, float share) {
  gauge->InitGaugeUnit(share);
  gauge->SetText(Text(+eTEXTID::PERCENT_TEXT, {share * 100}));
}

// Whatever the view showed before filled its room from side to side, or from top to bottom.
void ShowWhole(const Part<TextureView>& view, Texture* picture) {
  view->texture = picture;
  if (!picture || picture->width() <= 0 || picture->height() <= 0) return;
  // Finds the 16:9 room again from the last size: a view left at 800 by 900 gives max(800, 1600),
  // so 1600 by 900.
  const int width = std::max(view->width, view->height * 16 / 9), height = width * 9 / 16;
  // Compares the proportions without dividing. In that room a 2000 by 1000 picture is the wider
  // one and becomes 1600 by 800.
  if (picture->width() * height > picture->height() * width)
    view->SetSize(width, width * picture->height() / picture->width());
  else
    view->SetSize(height * picture->width() / picture->height(), height);
}

void PlayEffect(SceneObject& effect) {
  GameSupport::PlayParticle(effect);
  for (ValueTween* tween : effect.BelowAll<ValueTween>()) tween->Restart();
}

Routine CountUp(std::function<void(int)> set, int from, int to, float seconds) {
  // The steps cut off fractions, so the last call sets the exact end; with no seconds it is the
  // only one.
  for (float passed = 0; passed < seconds; passed += Clock::kStepTime) {
    set(from + static_cast<int>(static_cast<float>(to - from) * passed / seconds));
    co_yield NextStep();
  }
  set(to);
}
