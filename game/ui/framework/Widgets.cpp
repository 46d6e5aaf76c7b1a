#include "game/ui/framework/Widgets.h"

#include "engine/scene/Clock.h"
#include "engine/ui/ValueTween.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Texts.h"

void ShowGauge(const Part<UIGaugeUnit>& gauge, float share) {
  gauge->InitGaugeUnit(share);
  gauge->SetText(Text(+eTEXTID::PERCENT_TEXT, {share * 100}));
}

void PlayEffect(SceneObject& effect) {
  GameSupport::PlayParticle(effect);
  for (ValueTween* tween : effect.BelowAll<ValueTween>()) tween->Restart();
}

Routine CountUp(std::function<void(int)> set, int from, int to, float seconds) {
  for (float passed = 0; passed < seconds; passed += Clock::kStepTime) {
    set(from + static_cast<int>(static_cast<float>(to - from) * passed / seconds));
    co_yield NextStep();
  }
  set(to);
}
