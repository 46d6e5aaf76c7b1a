#pragma once
#include "game/ui/framework/Screen.h"

// Covers the screen while a request is on its way. It fades in, and shows its spinner only when it takes long.
class UIWaitPopup : public FComponent {
  CLASS(UIWaitPopup, FComponent)
 public:
  Part<Widget> kRootWidget;    // fades
  Part<SceneObject> kLoading;  // the spinner
  bool kImmediately = false;   // the last opening asked for no fade; closing then has none either

  void SetUIActive(bool bActive, bool bImmediately) override;
  bool IsBackButton() const override { return false; }
  void EndFadeOut();  // closes at once if it is fading
  void OnClick_Btn() {}

 private:
  Routine FadeIn();
  Routine FadeOut();
  void SetAlpha(float alpha) { kRootWidget->colour.a = alpha; }

  bool _fadesOut = false;
};
DESCRIBE(UIWaitPopup, kRootWidget, kLoading)
OPERATIONS(UIWaitPopup, OnClick_Btn)
