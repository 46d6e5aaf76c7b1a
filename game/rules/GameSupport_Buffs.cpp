#include "game/data/GameTable_Items.h"
#include "game/data/UserBuffEffectData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

std::shared_ptr<BuffEffectData> GameSupport::GetUserBuffEffectData(eBuffEffectType buffType, int condition) {
  std::shared_ptr<BuffEffectData> buff =
      FirstRecord(GameInfo::Instance().UserBuffEffectData().BuffEffectDataList, [=](const BuffEffectData& each) {
        if (each.BuffEffectType != buffType) return false;
        return buffType != eBuffEffectType::Buff_CharExpAll ||
               (each.TableData && each.TableData->Condition == condition);
      });
  return buff && GetCurrentServerTime() < buff->BuffEndTime ? buff : nullptr;
}

bool GameSupport::IsActiveUserBuff(eBuffEffectType buffType, int condition) {
  return buffType != eBuffEffectType::NONE && GetUserBuffEffectData(buffType, condition);
}
