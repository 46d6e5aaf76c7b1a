/*
 * Draws one picture of an album page and passes taps and holds on to the album popup by the slot's
 * index. UpdateSlot has to fill the slot first; until then, and after Release, a tap selects
 * nothing. The selection itself lives in the picture's record, which the album numbers and the
 * slot reads back.
 */
#include "game/room/figure/screens/UIScreenShotListSlot.h"

#include "game/ui/framework/UIHoldGauge.h"
#include "game/ui/framework/Widgets.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UIScreenShotListSlot)

void UIScreenShotListSlot::UpdateSlot(int index, const UIFigureAlbumPopup::ImgInfo& info) {
  mIndex = index;
  mImgInfo = info;
  SetActive(true);
  SprGIF.Show(info->IsGIF);
  ShowWhole(TexScreenShot, info->MainTex.get());
  ShowSelectNumber();
}

// The picture is released through its record before the slot drops that record, and the view lets
// go of the texture too. An empty slot skips the first step.
void UIScreenShotListSlot::Release() {
  if (mImgInfo) mImgInfo->Release();
  mImgInfo = nullptr;
  TexScreenShot->texture = nullptr;
  SetActive(false);
}

// SelectedNumber counts from 0 and is negative while unselected, so a stored 0 shows as "1".
void UIScreenShotListSlot::ShowSelectNumber() {
  const bool isSelected = mImgInfo && mImgInfo->SelectedNumber >= 0;
  SprSelBg.Show(isSelected);
  LbSelNumber.Show(isSelected);
  if (isSelected) FLocalizeString::SetLabel(LbSelNumber, std::to_string(mImgInfo->SelectedNumber + 1));
}

void UIScreenShotListSlot::OnBtnSelect() {
  OnBtnPressed();
  UIFigureAlbumPopup* album = Album();
  if (!album || !mImgInfo) return;
  if (mImgInfo->SelectedNumber < 0)
    album->SelectTexture(mIndex);
  else
    album->UnselectTexture(mIndex);
  ShowSelectNumber();
}

// The gauge belongs to the lobby, not to the slot, so both the tap and the completed hold hide it
// again through OnBtnPressed.
void UIScreenShotListSlot::OnBtnPressStart() {
  constexpr float kHoldSeconds = 1.5f;
  const Vec3 at = object().World().position;
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->kHoldGauge->Show(at.x, at.y, at.z, kHoldSeconds);
}

void UIScreenShotListSlot::OnBtnPressing() {
  OnBtnPressed();
  if (UIFigureAlbumPopup* album = Album()) album->ShowScreenShot(mIndex);
}

void UIScreenShotListSlot::OnBtnPressed() {
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->kHoldGauge->Hide();
}
