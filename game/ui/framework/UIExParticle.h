#pragma once
#include "engine/scene/Component.h"

class Panel;
class Particles;
class Widget;

// Knows where particles stand in the drawing order of a screen.
class UIExParticle : public Component {
  CLASS(UIExParticle, Component)
 public:
  Part<Panel> kPanel;
  Part<Widget> kWidget;
  int kPanelRenderQueue = 0, kWidgetRenderQueue = 0, kDepth = 0;

  void Init() {}

  void OnCreated() override;
  void OnFixedStep() override;

 private:
  Ref<Particles> _ParticleSystem;
  std::vector<Ref<Particles>> _ParticleSystemChildrens;
};
DESCRIBE(UIExParticle, kPanel, kWidget, kPanelRenderQueue, kWidgetRenderQueue, kDepth)
