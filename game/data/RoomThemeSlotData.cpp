/*
 * Keeps the figure room's themes, their switchable functions and the figures in them, filled from
 * server records or from the store. Only ids and states are saved; the table rows are pointers,
 * looked up again from the ids after each load. A theme saves its functions under its own number
 * and their place in the list, so the order of that list is part of the save.
 */
#include "game/data/RoomThemeSlotData.h"

#include "game/data/GameTable_Rooms.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"

RoomThemeFuncData::RoomThemeFuncData(int tableid) : TableID(tableid), TableData(Tables::Game().FindRoomFunc(tableid)) {}

// TableData stays null in the copy, so whoever needs the row must look it up by TableID.
RoomThemeFuncData RoomThemeFuncData::DeepCopy() const {
  RoomThemeFuncData copy;
  copy.TableID = TableID;
  copy.On = On;
  return copy;
}

void RoomThemeFuncData::SaveData(int slot, int index) {
  StoredKeys key(false, "RoomThemeFuncData_", slot);
  key.Item("TableID_", index, TableID);
  key.Item("On_", index, On);
}

void RoomThemeFuncData::LoadData(int slot, int index) {
  // The theme's number and the function's place together make the key, so the same function in two
  // themes keeps two states.
  StoredKeys key(true, "RoomThemeFuncData_", slot);
  key.Item("TableID_", index, TableID);
  // Older saves kept one state for all slots.
  if (key.HasItem("On_", index))
    key.Item("On_", index, On);
  else
    StoredKeys(true, "RoomThemeFuncData_", index)("On_", On);
  // Has to follow the reading of TableID, as the row of the old id would stay otherwise.
  TableData = Tables::Game().FindRoomFunc(TableID);
}

RoomThemeSlotData::RoomThemeSlotData(int slot, int tableid)
    : SlotNum(slot), TableID(tableid), TableData(Tables::Game().FindRoomTheme(tableid)) {}

// Resets only the two numbers; the functions, the lights and the row stay as they are.
void RoomThemeSlotData::Init() {
  SlotNum = -1;
  TableID = -1;
}

RoomThemeSlotData RoomThemeSlotData::DeepCopy() const {
  // The constructor finds the theme's row again, while the functions copied below come without
  // theirs.
  RoomThemeSlotData copy(SlotNum, TableID);
  copy.ArrLightInfo = ArrLightInfo;
  for (const RoomThemeFuncData& function : RoomThemeFuncList) copy.RoomThemeFuncList.push_back(function.DeepCopy());
  return copy;
}

void RoomThemeSlotData::SetPktData(const PktInfoRoomThemeSlot::Piece& pkt) {
  SlotNum = pkt.slotNum_;
  TableID = pkt.tableID_;
  ArrLightInfo = pkt.data_.stm_;
  TableData = Tables::Game().FindRoomTheme(TableID);
  // The server sends no function ids, only a state for each place. The list is therefore rebuilt
  // from the table, and the table's order decides which state belongs to which function.
  RoomThemeFuncList.clear();
  auto functions = Tables::Game().FindAllRoomFunc(
      [this](const GameTable::RoomFunc::Param& row) { return row.RoomTheme == TableID; });
  for (const GameTable::RoomFunc::Param* row : functions) {
    // The size before the append is the place of the function about to be added: the first row
    // asks for 0, the second for 1. Asking after the append would shift each state by one.
    bool on = pkt.IsOnFunc(RoomThemeFuncList.size());
    RoomThemeFuncList.emplace_back(row->ID).SetPktData(on);
  }
}

void RoomThemeSlotData::SaveData(int num) {
  StoredKeys key(false, "RoomThemeSlotData_", num);
  key("SlotNum_", SlotNum);
  key("TableID_", TableID);
  // The count goes with the functions because LoadData needs it before it can read any of them.
  key.Count("RoomThemeFuncListCount_", RoomThemeFuncList);
  int index = 0;
  for (RoomThemeFuncData& function : RoomThemeFuncList) function.SaveData(num, index++);
  // What an earlier theme of this number left would come back otherwise.
  if (!ArrLightInfo.empty() || key.Has("LightInfo_")) key("LightInfo_", ArrLightInfo);
}

void RoomThemeSlotData::LoadData(int num) {
  StoredKeys key(true, "RoomThemeSlotData_", num);
  key("SlotNum_", SlotNum);
  key("TableID_", TableID);
  // Must come before the loop, which loads just as many functions as the list holds by then.
  key.Count("RoomThemeFuncListCount_", RoomThemeFuncList);
  int index = 0;
  for (RoomThemeFuncData& function : RoomThemeFuncList) function.LoadData(num, index++);
  TableData = Tables::Game().FindRoomTheme(TableID);
  // Read into a separate vector, so that a store without lights leaves those that the record
  // already has.
  std::vector<std::uint8_t> light;
  key("LightInfo_", light);
  if (!light.empty()) ArrLightInfo = std::move(light);
}

RoomThemeFigureSlotData::RoomThemeFigureSlotData(int tableid)
    : TableID(tableid), TableData(Tables::Game().FindRoomFigure(tableid)) {}

RoomThemeFigureSlotData RoomThemeFigureSlotData::DeepCopy() const {
  RoomThemeFigureSlotData copy = *this;
  // A figure's copy has its row, unlike the copy of a theme's function.
  copy.TableData = Tables::Game().FindRoomFigure(TableID);
  return copy;
}

void RoomThemeFigureSlotData::SetPktData(const PktInfoRoomFigureSlot::Piece& pkt) {
  SlotNum = pkt.figureSlotNum_;
  RoomThemeSlotNum = pkt.themeSlotNum_;
  TableID = pkt.tableID_;
  Action1 = pkt.actionID1_;
  TableData = Tables::Game().FindRoomFigure(TableID);
  detailarry = pkt.detail_.stm_;
  CostumeStateFlag = pkt.skinStateFlag_;
  CostumeColor = pkt.costumeClr_;
}

void RoomThemeFigureSlotData::Stored(StoredKeys& key) {
  key("SlotNum_", SlotNum);
  key("RoomThemeSlotNum_", RoomThemeSlotNum);
  key("TableID_", TableID);
  key("Action1_", Action1);
  key("CostumeStateFlag_", CostumeStateFlag);
  key("CostumeColor_", CostumeColor);
  key("DetailArr_", detailarry);
  // The row isn't stored. Only loading can change TableID here, so saving needs no new look-up.
  if (key.loading) TableData = Tables::Game().FindRoomFigure(TableID);
}

SAVE_AND_LOAD(RoomThemeFigureSlotData)
