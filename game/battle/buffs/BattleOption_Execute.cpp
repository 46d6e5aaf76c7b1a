#include "engine/base/Log.h"
#include "game/battle/buffs/BattleOption.h"
#include "game/battle/unit/Unit.h"

void BattleOption::Execute(eBOTimingType, int, bool, bool) {
  NOT_BUILT;
}
void BattleOption::DoSendEvent(eBOTimingType, const std::shared_ptr<sBattleOptionData>&) {
  NOT_BUILT;
}
Routine BattleOption::DelayedAddCall(std::shared_ptr<sBattleOptionData>) {
  NOT_BUILT;
  co_return;
}
