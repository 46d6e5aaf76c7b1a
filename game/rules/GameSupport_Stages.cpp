/*
 * Answers questions about stages: which chapters are open, which stage to offer next, whether an
 * event is fully cleared and what a stage costs to enter. The answers combine the stage tables
 * with the player's clear records in GameInfo, and nothing is cached. The chapter checks go
 * through IsOpen, which looks at one stage and its LimitStage. The next stage comes from the one
 * played last if its type fits, and otherwise from HighestCleared, which also sets a static sort
 * flag on StageClearData.
 */
#include <algorithm>

#include "game/data/AccountEnums.h"
#include "game/data/EventSetData.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIValue.h"

using Stage = GameTable::Stage::Param;

// Each comparison counts as 0 or 1, so missions 5, 0 and 7 give 2.
int GameSupport::GetStageMissionCount(const Stage& tabledata) {
  return (tabledata.Mission_00 > 0) + (tabledata.Mission_01 > 0) + (tabledata.Mission_02 > 0);
}

// ---- Open chapters: their first stage decides

static bool IsOpen(const std::function<bool(const Stage&)>& match, int diff, eSTAGETYPE type, int eventid) {
  const Stage* first = Tables::Game().FindStage([&](const Stage& stage) {
    // The event id matters only for event stages; with other types it is ignored.
    return stage.StageType == +type && stage.Difficulty == diff &&
           (type != eSTAGETYPE::STAGE_EVENT || stage.TypeValue == eventid) && match(stage);
  });
  // No matching stage means closed. A LimitStage of -1 means nothing has to be cleared beforehand.
  return first && (first->LimitStage == -1 || IsStageCleared(first->LimitStage));
}

bool GameSupport::IsMainStoryChapterSection(int chapter, int section, int diff, eSTAGETYPE stagetype, int eventid) {
  auto match = [=](const Stage& stage) { return stage.Chapter == chapter && stage.Section == section; };
  return IsOpen(match, diff, stagetype, eventid);
}

bool GameSupport::IsMainStoryChapter(int chapter, int diff, eSTAGETYPE stagetype, int eventid) {
  return IsOpen([=](const Stage& stage) { return stage.Chapter == chapter; }, diff, stagetype, eventid);
}

void GameSupport::GetIsChapterSectionDifficultylist(int chapter, int section, std::vector<bool>& list,
                                                    eSTAGETYPE stagetype, int eventid) {
  // Appends three entries without clearing the list. In a list that was empty, difficulty 1 is at
  // index 0.
  for (int diff = 1; diff <= 3; ++diff)
    list.push_back(IsMainStoryChapterSection(chapter, section, diff, stagetype, eventid));
}

void GameSupport::GetIsChapterDifficultylist(int chapter, std::vector<bool>& list, eSTAGETYPE stagetype, int eventid) {
  for (int diff = 1; diff <= 3; ++diff) list.push_back(IsMainStoryChapter(chapter, diff, stagetype, eventid));
}

// ---- The stage to play next: after the one played last, else after the highest cleared

static const Stage* LastPlayed() {
  // Null when no stage has been recorded or its row isn't found, so callers test the result before
  // using it.
  const int id = UIValue::Instance().GetValueOr(UIValue::EParamType::LastPlayStageID, -1);
  return Tables::Game().FindStage(id);
}

static const Stage* HighestCleared(const std::function<bool(const Stage&)>& match) {
  // The flag is static, so it keeps this value after the call.
  StageClearData::SortUp = true;  // the lists that open next are sorted this way too
  const StageClearData* highest = nullptr;
  // Records without a table row are passed over, so the row returned for a found record is never
  // null. On a tie the earlier record stays.
  for (const std::shared_ptr<StageClearData>& cleared : GameInfo::Instance().StageClearList())
    if (cleared->TableData && match(*cleared->TableData) &&
        (!highest || StageClearData::CompareFuncStageID(*cleared, *highest) < 0))
      highest = cleared.get();
  return highest ? highest->TableData : nullptr;
}

// True only when moving on brings something new. With stage 12 cleared and 13 not, 13 is next;
// once 13 is cleared too, replaying 12 offers 12 again.
static bool HasNewNext(const Stage& stage) {
  return stage.NextStage != -1 && IsStageCleared(stage.ID) && !IsStageCleared(stage.NextStage);
}

int GameSupport::GetEventSuitableStageID(int eventid) {
  const std::shared_ptr<EventSetData> event = GameInfo::Instance().GetEventSetData(eventid);
  if (!event) return -1;
  const Stage* last = LastPlayed();
  if (last && last->StageType != +eSTAGETYPE::STAGE_MAIN_STORY) return HasNewNext(*last) ? last->NextStage : last->ID;
  const Stage* highest = HighestCleared([&event](const Stage& stage) {
    return stage.StageType == +eSTAGETYPE::STAGE_EVENT && stage.TypeValue == event->TableID;
  });
  // With no cleared stage in this event there is no starting point, so the caller gets -1 and must
  // handle it.
  if (!highest) return -1;
  return highest->NextStage == -1 ? highest->ID : highest->NextStage;
}

// A stage whose chapter this client can't show yet is never offered.
static int NextShown(const Stage& stage) {
  const Stage* next = Tables::Game().FindStage(stage.NextStage);
  return next && Tables::Client().FindChapter(next->Chapter) ? next->ID : stage.ID;
}

int GameSupport::GetStorySuitableStageID(eSTAGETYPE stageType) {
  const Stage* last = LastPlayed();
  // The last played stage counts here only if it belongs to the main story. The stageType argument
  // is used just for the search below.
  if (last && last->StageType == +eSTAGETYPE::STAGE_MAIN_STORY) return HasNewNext(*last) ? NextShown(*last) : last->ID;

  constexpr int kFirstStage = 1;
  // The number of client chapters serves as the highest chapter number allowed, which relies on
  // chapters being numbered from 1 without gaps.
  const int chapters = static_cast<int>(Tables::Client().Chapters.size());
  const Stage* highest =
      HighestCleared([=](const Stage& stage) { return stage.StageType == +stageType && stage.Chapter <= chapters; });
  // Unlike the event version, a player with no clears gets a playable stage and not -1.
  if (!highest) return kFirstStage;
  const bool shown = highest->NextStage != -1 && Tables::Client().FindChapter(highest->Chapter);
  return shown ? NextShown(*highest) : highest->ID;
}

bool GameSupport::IsAllEventMissionClear(int typeValue) {
  const std::vector<const Stage*> stages = Tables::Game().FindAllStage([typeValue](const Stage& stage) {
    return stage.StageType == +eSTAGETYPE::STAGE_EVENT && stage.TypeValue == typeValue;
  });
  // all_of is true for an empty list, so an event without stages would otherwise count as
  // complete.
  if (stages.empty()) return false;
  return std::ranges::all_of(stages, [](const Stage* stage) {
    // The first test is needed because the second also holds when the stage has no clear record.
    // Records of other stages pass the inner test by their differing id.
    return IsStageCleared(stage->ID) &&
           std::ranges::all_of(GameInfo::Instance().StageClearList(), [stage](const auto& cleared) {
             return cleared->TableID != stage->ID || cleared->IsClearAll();
           });
  });
}

int GameSupport::GetStageTicket(const GameTable::Stage::Param& tabledata, int multipleIndex) {
  const GameConfig& config = Tables::Config();
  int ticket = tabledata.Ticket;
  // A negative index becomes a huge unsigned number, so the bounds test below rejects it and the
  // plain cost stays.
  const auto index = static_cast<std::size_t>(multipleIndex);
  if (TakesSeveralTickets(tabledata) && index < config.MultipleList.size()) ticket *= config.MultipleList[index];

  const auto type = static_cast<eSTAGETYPE>(tabledata.StageType);
  // Time attack leaves here with its multiplied cost, before the daily rate and the campaign can
  // lower it.
  if (type == eSTAGETYPE::STAGE_TIMEATTACK) return ticket;
  if (type == eSTAGETYPE::STAGE_DAILY && IsOnDayOfWeek(tabledata.TypeValue, GetCurrentRealServerTime().weekday()))
    ticket = static_cast<int>(static_cast<float>(ticket) * config.StageDailyCostTicketRate);
  const auto campaign =
      GetOnGuerrillaCampaignType(eGuerrillaCampaignType::GC_StageClear_APRateDown, tabledata.StageType);
  // The campaign takes its percentage from the cost after the daily rate. The deduction is
  // truncated, so the cost rounds up: 10 percent off 15 takes away 1, not 1.5, and leaves 14.
  if (campaign)
    ticket -= static_cast<int>(static_cast<float>(campaign->EffectValue) / 100 * static_cast<float>(ticket));
  return ticket;
}
