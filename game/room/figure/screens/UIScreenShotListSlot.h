#pragma once
#include "game/room/figure/screens/UIFigureAlbumPopup.h"

// A picture on a page of the album. A tap selects it; held, it shows large.
class UIScreenShotListSlot : public FSlot {
  CLASS(UIScreenShotListSlot, FSlot)
 public:
  Part<TextureView> TexScreenShot;
  Part<AtlasSprite> SprSelBg, SprGIF;
  Part<TextLabel> LbSelNumber;

  void UpdateSlot(int index, const UIFigureAlbumPopup::ImgInfo& info);
  void Release();  // its picture leaves the memory
  void ShowSelectNumber();

  void OnBtnSelect();
  void OnBtnPressStart();
  void OnBtnPressing();
  void OnBtnPressed();

 private:
  UIFigureAlbumPopup* Album() const { return ParentGO->Own<UIFigureAlbumPopup>(); }

  int mIndex = -1;
  UIFigureAlbumPopup::ImgInfo mImgInfo;
};
DESCRIBE(UIScreenShotListSlot, TexScreenShot, SprSelBg, SprGIF, LbSelNumber)
OPERATIONS(UIScreenShotListSlot, OnBtnSelect, OnBtnPressStart, OnBtnPressing, OnBtnPressed)
