/*
 * Fills the page of one character from a block of text numbers and steps through the three in a
 * ring, stopping the voice of the one that is left.
 */
#include "game/ui/title/UILoadTipPopup.h"

#include "game/ui/title/TitleUIManager.h"

REGISTER_CLASS(UILoadTipPopup)

static constexpr int kCharacters = 3;

void UILoadTipPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Character 2 uses texts 970 to 973 for the labels and 974 for the list.
  const int texts = _charid * 10 + 950;
  FLocalizeString::SetLabel(kNameLabel, texts);
  FLocalizeString::SetLabel(kCvLabel, texts + 1);
  FLocalizeString::SetLabel(kIllustLabel, texts + 2);
  FLocalizeString::SetLabel(kTalkLabel, texts + 3);
  for (std::size_t i = 0; i < kPortraitList.size(); ++i) kPortraitList[i]->SwitchOn(static_cast<int>(i) == _charid - 1);
  kTextList->Clear();
  kTextList->Add(FLocalizeString::Instance().GetText(texts + 4));
}

void UILoadTipPopup::OnClick_CvPlayBtn() {
  if (TitleUIManager* title = TitleUIManager::Instance()) title->PlaySound(_charid, false);
}

void UILoadTipPopup::Turn(int by) {
  if (TitleUIManager* title = TitleUIManager::Instance()) {
    title->StopSound(_charid);
    title->PlaySound(0, false);
  }
  // Left from 1 gives (1 - 1 - 1 + 3) % 3 + 1 = 3; adding kCharacters keeps the remainder from
  // going negative.
  _charid = (_charid - 1 + by + kCharacters) % kCharacters + 1;
  Renewal(false);
}
