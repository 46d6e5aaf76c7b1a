/*
 * Asks yes/no questions one at a time, with an optional countdown. The current question is held in
 * _data, and OnFrame lowers its timer, rewrites the text and answers no at the end. Questions that
 * come while the object is live wait in PopupList, and OnClose shows the oldest.
 */
#include "game/ui/framework/UIMessageTimerPopup.h"

#include "engine/scene/Clock.h"
#include "game/ui/framework/Phrases.h"

// Texts

REGISTER_CLASS(UIMessageTimerPopup)

void UIMessageTimerPopup::InitMessagePopupYN(PopupData data, bool bAni) {
  if (object().Live()) return PopupList.push_back(std::move(data));
  m_Anim = bAni;
  MessageTimerPopup::ShowMessagePopup(bAni);
  _data = std::move(data);
  FLocalizeString::SetLabel(kTitle, _data.strTitle);
  FLocalizeString::SetLabel(kYesLabel, _data.strYesLabel);
  FLocalizeString::SetLabel(kNoLabel, _data.strNoLabel);
  ShowText();
}

void UIMessageTimerPopup::ShowText() {
  std::string text = _data.strText;
  // The fraction is cut off: 2.9 seconds left shows 2, and 0.5 shows 0. A timer of 0 adds no line.
  if (_data.fTimer > 0)
    text += "\n" + FLocalizeString::Instance().GetText(Phrase::kSeconds, {static_cast<int>(_data.fTimer)});
  FLocalizeString::SetLabel(kText, text);
}

void UIMessageTimerPopup::OnFrame() {
  Base::OnFrame();
  // A question without a timer stops here and waits for the player. So does one that is closing,
  // whose remaining time no longer matters.
  if (bClose() || _data.fTimer <= 0) return;
  _data.fTimer -= Clock::FrameTime();
  if (_data.fTimer <= 0) return OnClickNo();
  ShowText();
}

// A tap while the popup closes answers nothing: the first answer holds.
void UIMessageTimerPopup::Answer(OnClickOKCallBack callback) {
  if (bClose()) return;
  SetUIActive(false, m_Anim);
  if (callback) callback();
}

void UIMessageTimerPopup::OnDisabled() {
  Base::OnDisabled();
  m_Anim = true;
}

void UIMessageTimerPopup::OnClose() {
  Base::OnClose();
  if (PopupList.empty()) return;
  PopupData next = std::move(PopupList.front());
  PopupList.pop_front();
  // Opens with the clip by default, as bAni isn't stored with a waiting question.
  InitMessagePopupYN(std::move(next));
}
