#pragma once
#include <cstdint>

#include "engine/base/DateTime.h"
#include "game/data/GameTable.h"
#include "game/data/RecordList.h"
#include "game/net/records/CommonRecords.h"

enum class eBuffEffectType : std::int32_t;

// One timed buff of the account.
struct BuffEffectData {
  DateTime BuffEndTime;
  std::int64_t BuffTableID{};
  eBuffEffectType BuffEffectType{};
  const GameTable::Buff::Param* TableData{};

  void SetBuffEffectData(const PktInfoEffect::Buff& pkt);
};

struct UserBuffEffectData {
  RecordList<BuffEffectData> BuffEffectDataList;

  void SetUserBuffEffectData(const PktInfoEffect& pkt);     // replaces all
  void UpdateUserBuffEffectData(const PktInfoEffect& pkt);  // refills what is there and adds the rest
};
