/*
 * Keeps the map of records by name, which AddWireRecord fills during static initialization.
 */
#include "game/net/records/WireRecords.h"

static std::map<std::string_view, WireRecord>& Records() {
  // Created on first use, so the files may register in any order.
  static std::map<std::string_view, WireRecord> records;
  return records;
}

const std::map<std::string_view, WireRecord>& WireRecords() {
  return Records();
}

bool AddWireRecord(std::string_view name, WireRecord record) {
  // A name that is already there keeps its first record, and the result is false.
  return Records().emplace(name, record).second;
}
