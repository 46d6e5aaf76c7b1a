#pragma once
#include <memory>

#include "game/ui/framework/Screen.h"

struct FigureData;

// A figure that stands in the room. A tap poses it.
class UIFigureRoomSetIconListSlot : public FSlot {
  CLASS(UIFigureRoomSetIconListSlot, FSlot)
 public:
  Part<TextureView> texIcon;

  void UpdateSlot(std::shared_ptr<FigureData> data);
  void OnBtnClick();

 private:
  std::shared_ptr<FigureData> m_data;
};
DESCRIBE(UIFigureRoomSetIconListSlot, texIcon)
OPERATIONS(UIFigureRoomSetIconListSlot, OnBtnClick)
