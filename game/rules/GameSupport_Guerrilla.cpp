/*
 * Finds the timed campaigns and missions that are running, and how far the player is in a mission
 * group. The lists come from ServerData, the progress from GameInfo, and Runs holds both kinds of
 * entry against the server's time. Nothing is cached, so an answer can change between two calls as
 * a period starts or ends.
 */
#include "game/data/AccountEnums.h"
#include "game/data/MissionData.h"
#include "game/data/ServerData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

template <class T>
static bool Runs(const T& entry) {
  const DateTime now = GameSupport::GetCurrentServerTime();
  // Both ends belong to the period, so an entry still runs at the exact moment of EndDate.
  return entry.StartDate <= now && now <= entry.EndDate;
}

// ---- Campaigns

bool GameSupport::IsGuerrillaCampaign(const GuerrillaCampData& data) {
  return Runs(data);
}

std::shared_ptr<GuerrillaCampData> GameSupport::GetOnGuerrillaCampaignType(eGuerrillaCampaignType type, int condi) {
  const std::string_view name = NameOf(type);
  return FirstRecord(GameInfo::Instance().ServerData().GuerrillaCampList, [&](const GuerrillaCampData& campaign) {
    // A campaign with Condition 0 fits any condi. The search doesn't prefer an exact match over
    // such a general one.
    return campaign.Type == name && (campaign.Condition == condi || campaign.Condition == 0) && Runs(campaign);
  });
}

eGuerrillaCampaignType GameSupport::GetGuerrillaCampaignType(std::string_view subject) {
  // Starts at the zero value, so the result is defined even if the name sets nothing.
  eGuerrillaCampaignType type{};
  FromName(subject, type);
  return type;
}

std::string GameSupport::GetGuerrillaCampaignSprName(std::string_view data) {
  using Type = eGuerrillaCampaignType;
  switch (GetGuerrillaCampaignType(data)) {
    case Type::GC_StageClear_ExpRateUP:
    case Type::GC_Upgrade_ExpRateUP:
      return "ico_CampaignText1";
    case Type::GC_StageClear_GoldRateUP:
    case Type::GC_ItemSell_PriceRateUp:
      return "ico_CampaignText2";
    case Type::GC_StageClear_ItemCntUP:
      return "ico_CampaignText3";
    case Type::GC_StageClear_APRateDown:
      return "ico_CampaignText4";
    case Type::GC_StageClear_FavorRateUP:
      return "ico_CampaignText5";
    case Type::GC_Upgrade_PriceRateDown:
      return "ico_CampaignText6";
    case Type::GC_Upgrade_SucNorRateDown:
      return "ico_CampaignText7";
    case Type::GC_Arena_CoinRateUP:
      return "ico_BattleCoinGetUp_s";
    default:
      // Types without a picture give an empty name, which callers must expect.
      return "";
  }
}

// ---- Missions: a group is a chain of steps, whose progress the server keeps

static std::shared_ptr<GllaMissionData> Progress(const GuerrillaMissionData& mission) {
  // Null means that no progress is recorded for the group; the callers below treat that in
  // different ways.
  return FirstRecord(GameInfo::Instance().GllaMissionList(),
                     [&](const GllaMissionData& progress) { return progress.GroupID == mission.GroupID; });
}

bool GameSupport::IsUnVisibleGuerrillaMission(const GuerrillaMissionData& data, bool allMissionCheck) {
  // These three types are hidden from the usual checks; allMissionCheck brings them back.
  return !allMissionCheck &&
         (data.Type == "GM_LoginBonus" || data.Type == "GM_MailReward" || data.Type == "GM_BuyStoreGacha_Cnt");
}

bool GameSupport::IsGuerrillaMission(const GuerrillaMissionData& data, bool allMissionCheck) {
  if (IsUnVisibleGuerrillaMission(data, allMissionCheck)) return false;
  const std::shared_ptr<GllaMissionData> progress = Progress(data);
  // Steps before the current one are over: at Step 3, a mission with GroupOrder 2 is out, while 3
  // and 4 pass. Without progress the whole group is still ahead, so no step is ruled out.
  return (!progress || progress->Step <= data.GroupOrder) && Runs(data);
}

bool GameSupport::IsGuerrillaMissionTimeCheck(const GuerrillaMissionData& data) {
  return Runs(data);
}

bool GameSupport::IsGuerrillaMissionComplete(const GuerrillaMissionData& data) {
  if (IsUnVisibleGuerrillaMission(data, false)) return false;
  const std::shared_ptr<GllaMissionData> progress = Progress(data);
  // Here missing progress means not complete. The period isn't tested, so a mission can count as
  // complete after its end.
  return progress && progress->Count >= data.Count && progress->Step <= data.GroupOrder;
}

template <class Test>
static void AppendRunning(RecordList<GuerrillaMissionData>& list, Test test) {
  for (const std::shared_ptr<GuerrillaMissionData>& mission : GameInfo::Instance().ServerData().GuerrillaMissionList)
    if (mission && test(*mission) && Runs(*mission)) list.push_back(mission);
}

void GameSupport::GetGuerrillaMissionListWithTimeByGroupId(RecordList<GuerrillaMissionData>& list, int groupID) {
  AppendRunning(list, [groupID](const GuerrillaMissionData& mission) { return mission.GroupID == groupID; });
}
void GameSupport::GetGuerrillaMissionListWithTimeByType(RecordList<GuerrillaMissionData>& list, std::string_view type) {
  AppendRunning(list, [type](const GuerrillaMissionData& mission) { return mission.Type == type; });
}
