#pragma once
#include "engine/scene/Component.h"

// Shows an effect for a while.
class UIEffectActive : public Component {
  CLASS(UIEffectActive, Component)
 public:
  Part<SceneObject> effectObject;  // may be its own
  float Duration = 0.5f;

  void SetEffectActive();  // from its beginning
  void OnEnabled() override;

 private:
  Routine EffectDisable();
};
DESCRIBE(UIEffectActive, effectObject, Duration)
OPERATIONS(UIEffectActive, SetEffectActive)

// Removes its object after a while.
class UIObjectDestroy : public Component {
  CLASS(UIObjectDestroy, Component)
 public:
  float duration = 0;
  void OnEnabled() override;

 private:
  Routine Destroy();
};
DESCRIBE(UIObjectDestroy, duration)

// What clips may call.
class UIAniEvent : public Component {
  CLASS(UIAniEvent, Component)
 public:
  void UIEventShowUI(std::string uiname);
  void UIEventHideUI(std::string uiname);
  void SelfHide() { object().SwitchOn(false); }
};
OPERATIONS(UIAniEvent, UIEventShowUI, UIEventHideUI, SelfHide)
