#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/net/CallMessage.h"
#include "game/net/records/PktMsgType.h"

// One record type, for code that goes through all of them.
struct WireRecord {
  std::unique_ptr<PktMsgType> (*make)();
  bool (*read)(CallMessage& message, PktMsgType& record);
  void (*write)(CallMessage& message, const PktMsgType& record);
  // The record's fields in wire order: the width of a number in bytes ("1" to "8"), "b" for a bool, "s" for a text,
  // "[...]" for a list.
  std::string (*layout)();
};

// By name ("PktInfoGoods::Piece").
const std::map<std::string_view, WireRecord>& WireRecords();
bool AddWireRecord(std::string_view name, WireRecord record);
