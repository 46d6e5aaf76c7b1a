#pragma once
#include <deque>

#include "game/ui/framework/NoticePopup.h"
#include "game/ui/framework/Screen.h"

// An announcement with an icon. It closes by itself, or at a tap that leads to what it tells of; the next one follows.
class UINoticePopup : public FComponent {
  CLASS(UINoticePopup, FComponent)
 public:
  using eTYPE = NoticePopup::eTYPE;
  using eRUNTYPE = NoticePopup::eRUNTYPE;

  struct PopupData {
    eTYPE Type = eTYPE::TEXT;
    std::string Text, Res;
    eRUNTYPE RunType = eRUNTYPE::NONE;
    std::int64_t Value1 = 0;  // the character's unique id
    int Value2 = 0;           // and its table id
  };

  Part<TextureView> kIconTex;
  Part<AtlasSprite> kIconSpr;
  Part<TextLabel> kTextLabel;
  Part<PushButton> kBGBtn;

  void InitNoticePopup(PopupData data);
  void OnClick_BG();

  void Renewal(bool) override {}
  void OnClickClose() override;
  void OnClose() override;

 private:
  PopupData _shown;
  std::deque<PopupData> PopupList;  // wait, the oldest first
};
DESCRIBE(UINoticePopup, kIconTex, kIconSpr, kTextLabel, kBGBtn)
OPERATIONS(UINoticePopup, OnClick_BG)
