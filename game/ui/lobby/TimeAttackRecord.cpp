/*
 * Fills the view of a time-attack record, or switches it to its empty state when there is no
 * record or its term has run out.
 */
#include "game/ui/lobby/TimeAttackRecord.h"

#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/rules/GameSupport.h"

const TimeAttackClearData* TimeAttackRecordView::Show(const TimeAttackClearData* record) const {
  constexpr int kKeptForDays = 1044, kSetOn = 1058;
  // From here on an expired record counts as none, so both objects and the returned pointer agree.
  if (record && record->HighestScoreRemainTime < GameSupport::GetCurrentServerTime()) record = nullptr;
  on->SwitchOn(record);
  off->SwitchOn(!record);
  if (!record) return nullptr;
  const int days = Tables::Config().TimeAttackModeRecordDay;
  character->UpdateSlot(*record);
  FLocalizeString::SetLabel(time, GameSupport::GetTimeHighestScore(record->HighestScore));
  // The record stores the end of its term, so going back gives the day it was set: the 30th less 7
  // days is the 23rd.
  FLocalizeString::SetLabel(date, kSetOn, {GameSupport::GetEndTime(record->HighestScoreRemainTime.AddDays(-days))});
  FLocalizeString::SetLabel(keptFor, kKeptForDays, {days});
  return record;
}
