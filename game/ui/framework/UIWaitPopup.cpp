/*
 * Runs the cover that fades in and out. SetUIActive halts the running routines before it starts
 * another, so that no two of them change the alpha against each other. The object's own switch
 * stays on until a fade out ends.
 */
#include "game/ui/framework/UIWaitPopup.h"

#include "engine/scene/Clock.h"

REGISTER_CLASS(UIWaitPopup)

static constexpr float kFadeSpeed = 0.5f;  // alpha a second
static constexpr float kSpinnerWait = 3;   // seconds behind the fade

// One that still fades out counts as open: opening it then changes nothing.
void UIWaitPopup::SetUIActive(bool bActive, bool bImmediately) {
  // Closing again during a fade out gets past this and goes on from the alpha reached.
  if (object().ownSwitch() == bActive) return;
  if (bActive) kImmediately = bImmediately;
  HaltAll();
  _fadesOut = !bActive;
  if (kImmediately) {
    SetAlpha(bActive ? 1.0f : 0.0f);
    kLoading->SwitchOn(bActive);
    object().SwitchOn(bActive);
  } else if (bActive) {
    SetAlpha(0);
    kLoading->SwitchOn(false);
    object().SwitchOn(true);
    Run(FadeIn(), "Fade");
  } else {
    Run(FadeOut(), "Fade");
  }
}

void UIWaitPopup::EndFadeOut() {
  // A cover that is open or fading in is left alone.
  if (!_fadesOut) return;
  HaltAll();
  object().SwitchOn(false);
}

Routine UIWaitPopup::FadeIn() {
  while (kRootWidget->colour.a < 1) {
    SetAlpha(std::min(kRootWidget->colour.a + Clock::RealFrameTime() * kFadeSpeed, 1.0f));
    co_yield NextFrame();
  }
  // A full fade takes 1 / 0.5 = 2 seconds, so the spinner comes after about 5.
  const double due = Clock::RealTime() + kSpinnerWait;
  co_yield Until([due] { return Clock::RealTime() >= due; });
  kLoading->SwitchOn(true);
}

Routine UIWaitPopup::FadeOut() {
  while (kRootWidget->colour.a > 0) {
    SetAlpha(std::max(kRootWidget->colour.a - Clock::RealFrameTime() * kFadeSpeed, 0.0f));
    co_yield NextFrame();
  }
  object().SwitchOn(false);
}
