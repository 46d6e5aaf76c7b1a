#include "engine/base/Log.h"
#include "game/battle/buffs/BattleOption.h"
#include "game/battle/unit/Unit.h"

BattleOption::BattleOption(Unit* owner) : mOwner(owner) {}
BattleOption::~BattleOption() = default;

void BattleOption::Parse(int, int) {
  NOT_BUILT;
}
bool BattleOption::AddBattleOptionSet(const GameClientTable::BattleOptionSet::Param&, int, int) {
  NOT_BUILT;
  return {};
}
std::shared_ptr<sBattleOptionData> BattleOption::CreateBattleOptionData(const GameClientTable::BattleOptionSet::Param&,
                                                                        const GameClientTable::BattleOption::Param&,
                                                                        int, int) {
  NOT_BUILT;
  return {};
}
void BattleOption::DeleteBattleOptionSet(int) {
  NOT_BUILT;
}

bool BattleOption::HasBattleOption(eBOTimingType, eBOFuncType) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<sBattleOptionData> BattleOption::GetBattleOptionInfo(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<sBattleOptionData> BattleOption::GetBattleOptionInfo(eBOTimingType) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<sBattleOptionData> BattleOption::GetBattleOptionInfo(eBOConditionType) const {
  NOT_BUILT;
  return {};
}
