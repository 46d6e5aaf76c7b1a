/*
 * Counts down one second at a time whenever the panel is enabled and switches the panel off at the
 * end; either button does so earlier.
 */
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/ScreenFitting.h"

// Asks for ten seconds whether a lost battle goes on.
class UIGameContinuePanel : public FComponent {
  CLASS(UIGameContinuePanel, FComponent)
 public:
  Part<AtlasSprite> sprBg;
  Part<TextLabel> lbCounting;

  void OnCreated() override {
    Base::OnCreated();
    CoverScreen(*sprBg);
  }
  void OnEnabled() override {
    Base::OnEnabled();
    // Starts anew at each opening, and is shown at once, as the routine waits a second before its
    // first step.
    m_counting = kSeconds;
    ShowCount();
    Run(UpdateCounting(), "UpdateCounting");
  }
  void OnBtnOK() { object().SwitchOn(false); }
  void OnBtnCancel() { object().SwitchOn(false); }

 private:
  static constexpr int kSeconds = 10, kGoOn = 2002;
  void ShowCount() { FLocalizeString::SetLabel(lbCounting, kGoOn, {m_counting}); }
  Routine UpdateCounting() {
    // From 10 the label goes down to 0 in ten waits of a second. After the 0 the loop ends and the
    // panel closes without a further wait.
    while (m_counting >= 1) {
      co_yield Seconds(1);
      --m_counting;
      ShowCount();
    }
    OnBtnCancel();
  }
  int m_counting = 0;
};
DESCRIBE(UIGameContinuePanel, sprBg, lbCounting)
OPERATIONS(UIGameContinuePanel, OnBtnOK, OnBtnCancel)
REGISTER_CLASS(UIGameContinuePanel)
