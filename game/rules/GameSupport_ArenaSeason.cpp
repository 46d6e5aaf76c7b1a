/*
 * Tells where the arena week stands, which grade a score reaches and how a tap on a character
 * changes the team, and picks arena pictures. ArenaPlayFlag compares the server clock with the
 * season's end, which comes from the server when connected and otherwise from the weekly day and
 * hour in the config through NextTime.
 */
#include <algorithm>

#include "game/data/BadgeData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyUIManager.h"

// ---- Weeks

static DateTime NextTime(int weekday, int hour) {
  const DateTime now = GameSupport::GetCurrentServerTime();
  // The + 7 keeps the remainder from going negative: from weekday 5 to weekday 1 it is (1 - 5 + 7)
  // % 7 = 3 days. The same weekday gives 0, that is today.
  const DateTime next = now.date().AddDays((weekday - now.weekday() + 7) % 7).AddHours(hour);
  // If today's hour has struck, even at this very moment, the next one is a week away, so the
  // result is always later than now.
  return now < next ? next : next.AddDays(7);
}

DateTime GameSupport::GetCurrentWeekArenaEndTime() {
  GameInfo& info = GameInfo::Instance();
  if (info.IsConnect()) return info.ServerData().ArenaSeasonEndTime;
  return NextTime(Tables::Config().ArenaEndDay, Tables::Config().ArenaEndTime);
}

DateTime GameSupport::GetCuttentWeekEndTime() {
  return NextTime(Tables::Config().WeeklyResetDay, Tables::Config().WeeklyResetTime);
}

// The order of the checks matters: a server state other than 0 wins over a waiting reward, and a
// waiting reward wins over the tally.
eArenaState GameSupport::ArenaPlayFlag() {
  GameInfo& info = GameInfo::Instance();
  if (info.ServerData().ArenaState != 0) return eArenaState::COMBINE;
  const DateTime now = GetCurrentServerTime(), end = GetCurrentWeekArenaEndTime();
  if (end != info.UserBattleData().Now_RewardDate) return eArenaState::REWARD;  // the record is of an earlier week
  // The tally runs from the end time for ArenaEndResultHour hours, but not past the end of that
  // day.
  const bool tallied = now.day() == end.day() && now >= end && now <= end.AddHours(Tables::Config().ArenaEndResultHour);
  return tallied ? eArenaState::COMBINE : eArenaState::PLAYING;
}

// ---- Grades and the team

int GameSupport::GetArenaGradeWithNowPoint(int score, eArenaGradeFlag flag) {
  int reached = 0;
  for (const GameTable::ArenaGrade::Param& row : Tables::Game().ArenaGrades) {
    // Stopping at the first row out of reach needs rows sorted by rising ReqScore. With 0, 100 and
    // 200, a score of 150 gives the second row; a score below the first row gives 0.
    if (score < row.ReqScore) break;
    if (flag == eArenaGradeFlag::GRADE) reached = row.Grade;
    if (flag == eArenaGradeFlag::GRADE_ID) reached = row.GradeID;
  }
  return reached;
}

// Works on a copy and leaves the list in GameInfo as it is. From {0, 7, 9}, 5 at slot 1 gives {0,
// 5, 9}, 9 at slot 2 takes it out and gives {0, 7, 0}, and 7 at slot 2 swaps to {0, 9, 7}.
std::vector<GameSupport::Uid> GameSupport::ArenaCharChange(Uid charuid, int slotNum) {
  std::vector<Uid> team = GameInfo::Instance().TeamcharList();
  team.resize(3);
  if (slotNum < 0 || slotNum > 2) return team;
  const auto slot = team.begin() + slotNum, place = std::ranges::find(team, charuid);
  if (place == team.end())
    *slot = charuid;
  else if (place == slot)
    *slot = 0;
  else
    std::iter_swap(place, slot);
  return team;
}

// ---- Pictures

void GameSupport::SetArenaBG(int bgIndex, bool state) {
  if (LobbyUIManager* lobby = LobbyUIManager::Instance())
    lobby->BG_Arena(bgIndex, state ? "Story/BG/VQ0_NC020a.png" : "Story/BG/VQ0_NC020b.png", 1);
}

Texture* GameSupport::GetBadgeIcon(const BadgeData* badgeData) {
  // The first option, the main one, decides the picture.
  return badgeData ? GetBadgeIcon(Tables::Game().FindBadgeOpt(badgeData->OptID[0])) : nullptr;
}
