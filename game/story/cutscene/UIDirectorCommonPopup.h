#pragma once
#include "game/ui/framework/Screen.h"

// Lies over the lobby's cut scenes and offers the one button that is allowed at the moment.
class UIDirectorCommonPopup : public FComponent {
  CLASS(UIDirectorCommonPopup, FComponent)
 public:
  NESTED_ENUM(eUITYPE, std::int32_t, NONE, SKIP, CONFIRM, TAPTONEXT, SKIP_TAPTONEXT)

  Part<PushButton> kSkipBtn, kConfirmBtn, kTapToNextBtn;
  Part<SceneObject> kTapToNext;  // what goes with that button

  void SetUIType(eUITYPE type);
  void OnClick_SkipBtn() { Next(); }
  void OnClick_ConfirmBtn() { Next(); }
  void OnClick_TapToNextBtn() { Next(); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;
  bool IsBackButton() const override { return false; }

 private:
  void Next();
  eUITYPE _etype = eUITYPE::NONE;
};
DESCRIBE(UIDirectorCommonPopup, kSkipBtn, kConfirmBtn, kTapToNextBtn, kTapToNext)
OPERATIONS(UIDirectorCommonPopup, OnClick_SkipBtn, OnClick_ConfirmBtn, OnClick_TapToNextBtn)
