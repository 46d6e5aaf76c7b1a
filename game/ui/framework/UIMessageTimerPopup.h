#pragma once
#include <deque>

#include "game/ui/framework/MessageTimerPopup.h"
#include "game/ui/framework/Screen.h"

// A yes or no question. With a timer it counts the seconds down below its text, and answers no when they are used up.
// Further questions wait until it has closed.
class UIMessageTimerPopup : public FComponent {
  CLASS(UIMessageTimerPopup, FComponent)
 public:
  using OnClickOKCallBack = MessageTimerPopup::OnClick;

  struct PopupData {
    std::string strTitle, strText;
    std::string strYesLabel, strNoLabel;
    OnClickOKCallBack CallBackYes, CallBackNo;
    float fTimer = 0;
  };

  Part<TextLabel> kTitle, kText;
  Part<PushButton> kYesBtn, kNoBtn;
  Part<TextLabel> kYesLabel, kNoLabel;

  void InitMessagePopupYN(PopupData data, bool bAni = true);
  void OnClickYes() { Answer(_data.CallBackYes); }
  void OnClickNo() { Answer(_data.CallBackNo); }

  void OnFrame() override;
  void OnDisabled() override;
  void Renewal(bool) override {}
  void OnClickClose() override { OnClickNo(); }  // Escape, too
  void OnClose() override;

 private:
  void Answer(OnClickOKCallBack callback);
  void ShowText();

  PopupData _data;  // what it asks now; its timer counts down
  std::deque<PopupData> PopupList;
  bool m_Anim = true;
};
DESCRIBE(UIMessageTimerPopup, kTitle, kText, kYesBtn, kNoBtn, kYesLabel, kNoLabel)
OPERATIONS(UIMessageTimerPopup, OnClickYes, OnClickNo)
