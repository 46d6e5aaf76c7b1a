#pragma once
#include <cstdint>

#include "engine/base/DateTime.h"
#include "game/net/records/BookRecords.h"
#include "game/net/records/StoreRecords.h"

class StoredKeys;

// What the account bought of one store product.
struct StoreData {
  int TableID{-1};
  std::int64_t TypeVal{};  // how often, or until when the sale is used up, as the sale is limited

  StoreData() = default;
  StoreData(int tableid, std::int64_t typeval) : TableID(tableid), TypeVal(typeval) {}

  DateTime GetTime() const;      // TypeVal as a time, on the server's clock
  DateTime SaleReturns() const;  // the same on the display clock
  void SetTime(DateTime time);
  void SetPktData(const PktInfoStoreSale::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};

// The lobby themes as the server marks them.
struct LobbyThemeData {
  std::uint64_t SysFlag{};
  std::uint64_t Flag0{};
  std::uint64_t Flag1{};

  LobbyThemeData() = default;
  explicit LobbyThemeData(const PktInfoLobbyTheme& pkt) : SysFlag(pkt.sysFlag_), Flag0(pkt.flag0_), Flag1(pkt.flag1_) {}
};
