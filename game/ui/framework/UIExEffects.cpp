// The small components that clips and effects of screens are made with.
#include "engine/effects/Particles.h"
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextureView.h"
#include "game/ui/framework/UIExOpacityWidget.h"
#include "game/ui/framework/UIExParticle.h"
#include "game/ui/framework/UIExTimeFillAmount.h"

REGISTER_CLASS(UIExOpacityWidget)
REGISTER_CLASS(UIExParticle)
REGISTER_CLASS(UIExTimeFillAmount)

void UIExOpacityWidget::OnFirstFrame() {
  _widget = Own<Widget>();
}

void UIExOpacityWidget::OnFrame() {
  // Written anew each frame, so a change of kOpacity reaches the widget without a call.
  if (_widget) _widget->colour.a = kOpacity;
}

void UIExOpacityWidget::SetWidgetAlpha(float value) {
  if (Widget* widget = Own<Widget>()) widget->colour.a = value;
  // kOpacity must follow, or the next OnFrame would put the old alpha back.
  kOpacity = value;
}

void UIExParticle::OnCreated() {
  _ParticleSystem = Own<Particles>();
  for (Particles* particles : object().BelowAll<Particles>(true)) _ParticleSystemChildrens.push_back(particles);
}

void UIExParticle::OnFixedStep() {
  if (!kPanel) return;
  const Panel* panel = kWidget ? kWidget->FindPanel() : nullptr;
  // Without a widget or a panel above it, the last known value stays.
  if (panel) kWidgetRenderQueue = panel->RenderQueue();
  kPanelRenderQueue = kPanel->RenderQueue();
}

void UIExTimeFillAmount::SetFillAmountTime(float f) {
  const auto* texture = Own<TextureView>();
  const auto* sprite = Own<AtlasSprite>();
  // Nothing is started when the texture or the sprite already stands at f.
  if ((texture && texture->fill == f) || (sprite && sprite->fill == f)) return;
  Run(Fill(f), "Fill");
}

Routine UIExTimeFillAmount::Fill(float f) {
  // The texture comes first; the sprite is filled only if there is no texture.
  ImageWidget* widget = Own<TextureView>();
  if (!widget) widget = Own<AtlasSprite>();
  while (widget) {
    // The sum is capped at f. From 0 to 0.5 with a time of 0.01 it takes about 50 steps, roughly
    // half a second. If f is below the present fill, the first step sets it to f and ends.
    widget->fill = std::min(widget->fill + time, f);
    if (widget->fill >= f) co_return;
    co_yield Seconds(0.01f);
  }
}
