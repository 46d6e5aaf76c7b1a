#pragma once
#include <cstdint>
#include <vector>

#include "game/data/GameTable.h"
#include "game/net/records/RoomRecords.h"

class StoredKeys;

// One function of a room theme that can be switched.
struct RoomThemeFuncData {
  int TableID{};
  bool On{};
  const GameTable::RoomFunc::Param* TableData{};

  RoomThemeFuncData() = default;
  explicit RoomThemeFuncData(int tableid);

  RoomThemeFuncData DeepCopy() const;  // without the row
  void SetPktData(bool on) { On = on; }
  void SaveData(int slot, int index);
  void LoadData(int slot, int index);
};

// One saved theme of the figure room.
struct RoomThemeSlotData {
  int SlotNum{};
  int TableID{};
  std::vector<RoomThemeFuncData> RoomThemeFuncList;
  const GameTable::RoomTheme::Param* TableData{};
  std::vector<std::uint8_t> ArrLightInfo;  // as the figure room stores its lights

  RoomThemeSlotData() = default;
  RoomThemeSlotData(int slot, int tableid);

  void Init();
  RoomThemeSlotData DeepCopy() const;
  void SetPktData(const PktInfoRoomThemeSlot::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
};

// One figure that stands in a theme.
struct RoomThemeFigureSlotData {
  int SlotNum{};
  int RoomThemeSlotNum{};  // the theme it stands in
  int TableID{};
  int Action1{};                         // its pose
  std::vector<std::uint8_t> detailarry;  // as the figure room stores its pose and place
  const GameTable::RoomFigure::Param* TableData{};
  int CostumeStateFlag{};  // a bit for each eCostumeStateFlag
  int CostumeColor{};

  RoomThemeFigureSlotData() = default;
  explicit RoomThemeFigureSlotData(int tableid);

  RoomThemeFigureSlotData DeepCopy() const;
  void SetPktData(const PktInfoRoomFigureSlot::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};
