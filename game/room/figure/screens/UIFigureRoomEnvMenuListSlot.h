#pragma once
#include "game/room/figure/screens/UIFigureRoomPanel.h"

struct RoomThemeFuncData;

// A theme of the figure room, or something in it that can be switched.
class UIFigureRoomEnvMenuListSlot : public FSlot {
  CLASS(UIFigureRoomEnvMenuListSlot, FSlot)
 public:
  using eEnvMenuType = UIFigureRoomPanel::eEnvMenuType;
  Part<TextLabel> lbName;
  Part<AtlasSprite> sprDisable, sprSet;  // it isn't owned; it is in use
  Part<PushButton> btnBuy, btnOff;

  eEnvMenuType ListType{};

  void ShowTheme(const GameTable::RoomTheme::Param& theme, int current);
  void ShowFunction(const RoomThemeFuncData& function);
  void OnBtnClick();
  void OnBtnBuy();
  void OnBtnOff();

 private:
  void Show(int id, int name, bool owned, bool used);
  int m_tableId = 0;
};
DESCRIBE(UIFigureRoomEnvMenuListSlot, lbName, sprDisable, sprSet, btnBuy, btnOff)
OPERATIONS(UIFigureRoomEnvMenuListSlot, OnBtnClick, OnBtnBuy, OnBtnOff)
