#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/UserBuffEffectData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

// Only the first buff of a kind counts, even when it has ended and a later one still runs.
std::shared_ptr<BuffEffectData> GameSupport::GetUserBuffEffectData(eBuffEffectType buffType, int condition) {
  const std::shared_ptr<BuffEffectData> buff =
      FirstRecord(GameInfo::Instance().UserBuffEffectData().BuffEffectDataList, [=](const BuffEffectData& data) {
        if (data.BuffEffectType != buffType) return false;
        return buffType != eBuffEffectType::Buff_CharExpAll ||
               (data.TableData && data.TableData->Condition == condition);
      });
  return buff && UserBuffEndTimeFlag(*buff) ? buff : nullptr;
}

bool GameSupport::IsActiveUserBuff(eBuffEffectType buffType, int condition) {
  return buffType != eBuffEffectType::NONE && GetUserBuffEffectData(buffType, condition);
}
