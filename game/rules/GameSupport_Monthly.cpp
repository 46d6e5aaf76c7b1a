/*
 * Tells whether monthly packs and timed buffs still run. The pack checks all go through
 * RestOfPack, and the buff checks compare an end time with the server's clock. Most functions only
 * read GameInfo, but counting the active buffs also removes the ended ones from its list.
 */
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserBuffEffectData.h"
#include "game/data/UserMonthlyData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"

// ---- Monthly packs

static TimeSpan RestOfPack(int id) {
  const std::shared_ptr<MonthlyData> pack = GameInfo::Instance().UserMonthlyData().GetMonthlyDataWithStoreID(id);
  // A pack that the player does not have gives a zero span, so callers treat it just like one that
  // has run out.
  return pack ? GameSupport::GetRemainTime(pack->MonthlyEndTime) : TimeSpan{};
}

bool GameSupport::IsHaveMonthlyData(int tableID) {
  return RestOfPack(tableID) > TimeSpan{};
}

// True only in the last stretch of a running pack. With a limit of 1440 minutes, 1000 minutes left
// give true, while 2000 minutes left or an ended pack give false.
bool GameSupport::PremiumMonthlyDateFlag(int tableID) {
  const TimeSpan rest = RestOfPack(tableID);
  return rest > TimeSpan{} && rest.TotalMinutes() < Tables::Config().MonthlyFeeLimitMin;
}

bool GameSupport::IsPremiumMonthlyFlag() {
  constexpr int kPremium = 2;
  return IsHaveMonthlyData(kPremium);
}

// ---- Buffs

bool GameSupport::UserBuffEndTimeFlag(const BuffEffectData& data) {
  return GetCurrentServerTime() < data.BuffEndTime;
}

eBuffEffectType GameSupport::GetBuffEffectType(int tableID) {
  const std::shared_ptr<BuffEffectData> buff = GetUserBuffEffectData(tableID, 0);
  return buff ? buff->BuffEffectType : eBuffEffectType::NONE;
}

// The unnamed second argument has no effect. Null stands both for no record and for one whose time
// is over, so callers need no time check of their own.
std::shared_ptr<BuffEffectData> GameSupport::GetUserBuffEffectData(int tableID, int) {
  const std::shared_ptr<BuffEffectData> buff =
      FirstRecord(GameInfo::Instance().UserBuffEffectData().BuffEffectDataList,
                  [tableID](const BuffEffectData& data) { return data.BuffTableID == tableID; });
  return buff && UserBuffEndTimeFlag(*buff) ? buff : nullptr;
}

int GameSupport::GetActiveUserBuffEffect() {
  RecordList<BuffEffectData>& buffs = GameInfo::Instance().UserBuffEffectData().BuffEffectDataList;
  // This erases from GameInfo's own list, so do not call it while looping over that list or
  // holding an iterator into it.
  std::erase_if(buffs, [](const auto& buff) {
    return buff->BuffEffectType == eBuffEffectType::NONE || !UserBuffEndTimeFlag(*buff);
  });
  return static_cast<int>(buffs.size());
}

// Looks at the fourth slot, index 3. While the slot buff runs, it must hold exactly the
// character's extra skill; otherwise any skill id above 0 will do.
bool GameSupport::GetCharLastSkillSlotCheck(const CharData& chardata) {
  const int skill = chardata.EquipSkill[3];
  return IsActiveUserBuff(eBuffEffectType::Buff_SkillSlot, 0) ? skill == ExtraSkillOf(chardata.TableID) : skill > 0;
}
