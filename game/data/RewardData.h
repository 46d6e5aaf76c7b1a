#pragma once
#include <cstdint>
#include <string>

#include "game/data/GameTable.h"
#include "game/data/SharedEnums.h"

// One reward, shown or granted.
struct RewardData {
  std::int64_t UID{};  // of the thing when it is owned now, else 0
  int Type{};          // an eREWARDTYPE
  int Index{};         // table id, or the eGOODSTYPE of goods
  int Value{};
  bool bNew{};         // the first of its kind
  bool ChangeGrade{};  // the gacha shows that its grade rises
  bool MonthGrade{};   // reward boxes show the monthly mark on it

  RewardData() = default;
  RewardData(std::int64_t uid, int type, int index, int value, bool changeGrade, bool monthGrade = false)
      : UID(uid), Type(type), Index(index), Value(value), ChangeGrade(changeGrade), MonthGrade(monthGrade) {}
  RewardData(int type, int index, int value) : Type(type), Index(index), Value(value) {}

  eREWARDTYPE GetRewardType() const { return static_cast<eREWARDTYPE>(Type); }
};

// A bonus stage that an event offers.
struct BonusStageInfo {
  const GameTable::Stage::Param* StageData{};
  bool IsClear{};
};

// One waiting message of the event popup.
struct MessageEventData {
  std::string Text;
};

struct WeaponArmoryData {};
