#pragma once
#include <memory>

#include "engine/base/DateTime.h"
#include "engine/render/Picture.h"
#include "game/ui/framework/Screen.h"

// An arrangement of the figure room that the device keeps, or a place for one.
class UIFigureRoomSaveListSlot : public FSlot {
  CLASS(UIFigureRoomSaveListSlot, FSlot)
 public:
  Part<TextLabel> lbName, lbSavedDay;
  Part<AtlasSprite> sprSel;
  Part<TextureView> texSavedPicture;

  int index = 0;

  void UpdateFigureRoomSlot(int index);
  void Select(bool select) { sprSel.Show(select); }
  void SetSavedPicture(Picture picture);
  void SetSavedCreateDay(DateTime day);  // an early one is none
  void OnBtnClick();

 private:
  std::shared_ptr<Texture> mPicture;
};
DESCRIBE(UIFigureRoomSaveListSlot, lbName, lbSavedDay, sprSel, texSavedPicture)
OPERATIONS(UIFigureRoomSaveListSlot, OnBtnClick)
