#pragma once
#include "game/ui/framework/Screen.h"

class PktMsgType;

// Changes the language of every text at once, and tells the server when it closes.
class UILanguageSeletePopup : public FComponent {
  CLASS(UILanguageSeletePopup, FComponent)
 public:
  Part<FTab> kLanguageTab;  // a tab for each eLANGUAGE

  bool OnLanguageTabSelect(int nSelect, SelectEvent type);
  static void ChangeLanguage(eLANGUAGE e);
  void OnClick_BackBtn() { OnClickClose(); }
  void OnNetAckUserSetCountryAndLangCode(int result, const PktMsgType* reply);

  void Plan(ScreenPlan& plan) const override;
  void OnCreated() override;
  void InitComponent() override;
  void OnClickClose() override;

 private:
  int _selected = 0;
  int _atOpening = 0;  // what was selected then
};
DESCRIBE(UILanguageSeletePopup, kLanguageTab)
OPERATIONS(UILanguageSeletePopup, OnClick_BackBtn)
