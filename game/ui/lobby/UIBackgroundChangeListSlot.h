#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/FSlot.h"

class TextLabel;
struct PktMsgType;

// A background that the lobby can have; a tap takes it.
class UIBackgroundChangeListSlot : public FSlot {
  CLASS(UIBackgroundChangeListSlot, FSlot)
 public:
  Part<TextLabel> kNameLabel;

  void Init() { TableIndex = 0; }
  void UpdateSlot(int themeId);
  void OnClick_Slot();

 private:
  void OnNetUserSetLobbyTheme(int result, const PktMsgType* reply);

  int TableIndex = 0;                                             // whom it shows
  const GameTable::LobbyTheme::Param* LobbyThemeParam = nullptr;  // none: the tables lack it
};
DESCRIBE(UIBackgroundChangeListSlot, kNameLabel)
OPERATIONS(UIBackgroundChangeListSlot, OnClick_Slot)
