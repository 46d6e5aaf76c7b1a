#pragma once
#include <functional>

#include "game/ui/framework/Screen.h"

// Asks for a text and refuses one that is empty, unchanged, too long or has a forbidden word.
class UIInputFieldPopup : public FComponent {
  CLASS(UIInputFieldPopup, FComponent)
 public:
  using OnClickOKCallBack = std::function<void()>;

  Part<AtlasSprite> kBGSpr;
  Part<TextLabel> kTitleLb, kDescLb, kInputFieldLb;
  Part<TextEntry> kInputField;
  Part<AtlasSprite> kOkBtn;
  Part<TextLabel> kOkBtnLb;
  Part<AtlasSprite> kCancelBtn;
  Part<TextLabel> kCancelBtnLb;

  // strLength: units that are accepted; addLength: how many more can be typed.
  void InitInputFieldPopup(const std::string& strTitle, const std::string& strDesc, const std::string& originStr,
                           int strLength, int addLength, bool multiLine, OnClickOKCallBack okCallBack);
  void InputFieldChangeValue();
  void InputFieldSubmit();
  void OnClickOKBtn();
  void OnClickCancelBtn() { OnClickClose(); }

  void Plan(ScreenPlan& plan) const override { plan.NoButton("InputFieldChangeValue").NoButton("InputFieldSubmit"); }
  void OnDisabled() override;
  void OnClickClose() override;

 private:
  void LoadKeywords();
  bool CheckCommand(const std::string& text) const;  // it has a forbidden word
  std::string Fault(const std::string& text) const;  // what is wrong with it, or nothing

  OnClickOKCallBack successCallBack;
  std::vector<std::string> m_keywords;
  std::string _originStr;
  int _strLength = 0, _addLength = 0;
};
DESCRIBE(UIInputFieldPopup, kBGSpr, kTitleLb, kDescLb, kInputFieldLb, kInputField, kOkBtn, kOkBtnLb, kCancelBtn,
         kCancelBtnLb)
OPERATIONS(UIInputFieldPopup, InputFieldChangeValue, InputFieldSubmit, OnClickOKBtn, OnClickCancelBtn)
