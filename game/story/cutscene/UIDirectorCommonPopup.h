#pragma once
#include "game/ui/framework/Screen.h"

// Lies over the lobby's cut scenes and offers the one button that is allowed at the moment. It says who a new heroine
// is.
class UIDirectorCommonPopup : public FComponent {
  CLASS(UIDirectorCommonPopup, FComponent)
 public:
  NESTED_ENUM(eUITYPE, std::int32_t, NONE, SKIP, CONFIRM, TAPTONEXT, SKIP_TAPTONEXT)

  Part<PushButton> kSkipBtn, kConfirmBtn, kTapToNextBtn;
  Part<SceneObject> kTapToNext;  // what goes with that button
  Part<SceneObject> kHeroine;
  Part<TextLabel> kHeroineName, kHeroineDesc;

  void SetUIType(eUITYPE type);
  void ShowHeroine(int tableid);  // 0: none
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
DESCRIBE(UIDirectorCommonPopup, kSkipBtn, kConfirmBtn, kTapToNextBtn, kTapToNext, kHeroine, kHeroineName, kHeroineDesc)
OPERATIONS(UIDirectorCommonPopup, OnClick_SkipBtn, OnClick_ConfirmBtn, OnClick_TapToNextBtn)
