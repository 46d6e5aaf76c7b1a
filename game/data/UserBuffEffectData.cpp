/*
 * Keeps the account's timed buffs: a full packet replaces the list, an update matches records by
 * table id, and both fill them through SetBuffEffectData.
 */
#include "game/data/UserBuffEffectData.h"

#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

void BuffEffectData::SetBuffEffectData(const PktInfoEffect::Buff& pkt) {
  BuffEndTime = GameSupport::GetLocalTimeByServerTime(pkt.endTM_);
  BuffTableID = pkt.tableID_;
  TableData = Tables::Game().FindBuff(static_cast<int>(BuffTableID));
  // Without this, a record that is filled again could keep its old type when the new id has no
  // row.
  BuffEffectType = eBuffEffectType::NONE;
  if (TableData) FromName(TableData->Type, BuffEffectType);
}

void UserBuffEffectData::SetUserBuffEffectData(const PktInfoEffect& pkt) {
  BuffEffectDataList.clear();
  for (const PktInfoEffect::Buff& buff : pkt.infos_)
    BuffEffectDataList.emplace_back(std::make_shared<BuffEffectData>())->SetBuffEffectData(buff);
}

void UserBuffEffectData::UpdateUserBuffEffectData(const PktInfoEffect& pkt) {
  for (const PktInfoEffect::Buff& buff : pkt.infos_) {
    // A list with 7 and a packet with 7 and 9 end as 7, refilled in place, and 9. Buffs that the
    // packet omits stay.
    std::shared_ptr<BuffEffectData> data = FirstRecord(
        BuffEffectDataList, [&](const BuffEffectData& known) { return known.BuffTableID == buff.tableID_; });
    if (!data) data = BuffEffectDataList.emplace_back(std::make_shared<BuffEffectData>());
    data->SetBuffEffectData(buff);
  }
}
