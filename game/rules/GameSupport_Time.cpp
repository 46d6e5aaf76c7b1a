/*
 * Keeps the game's clocks and turns times into texts for the player. Online, the server's time is
 * universal time plus the gap that the server told, and its times are brought into the player's
 * zone by taking that gap off and adding the device's own; offline the device's clock serves for
 * both. A time of zero ticks means none, and the conversion from server time leaves it alone. The
 * texts for remaining time start at the largest unit that isn't zero.
 */
#include "engine/base/Text.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/ServerData.h"
#include "game/net/records/CommonRecords.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Phrases.h"

// Texts
constexpr int kLapTime = 239, kHoursMinutes = 261, kMinutes = 262, kMinutesSeconds = 264, kHours = 280,
              kYearFirst = 300, kDayFirst = 301, kFrom = 302, kFromUntil = 304, kLessThanAnHour = 1298,
              kBeforeJanuary = 1560;

static bool Online() {
  return GameInfo::Instance().netFlag();
}

// How far the server's clock is ahead of universal time. Offline it is the device's own.
static TimeSpan ServerTimeGap() {
  return Online() ? TimeSpan::Seconds(GameInfo::Instance().ServerData().ServerTimeGap) : DateTime::ZoneOffset();
}

// What the server's own clock shows: with universal time 03:00 and a gap of 9 hours it is 12:00,
// wherever the device is.
DateTime GameSupport::GetCurrentRealServerTime() {
  return Online() ? DateTime::UtcNow() + ServerTimeGap() : DateTime::Now();
}

// The same moment in the player's zone: a device one hour ahead of universal time gets 04:00 when
// the server shows 12:00 with a gap of 9 hours. Compare it with times from
// GetLocalTimeByServerTime, not with raw server times.
DateTime GameSupport::GetCurrentServerTime() {
  return Online() ? GetLocalTimeByServerTime(GetCurrentRealServerTime()) : DateTime::Now();
}

DateTime GameSupport::GetLocalTimeByServerTime(DateTime serverTime) {
  // Shifting an empty time would make it look set. Offline the two shifts cancel each other, so
  // the time comes back as it was.
  return serverTime.ticks == 0 ? serverTime : GetLocalTimeByUTC0(serverTime - ServerTimeGap());
}

DateTime GameSupport::GetLocalTimeByServerTime(const PktInfoTime& serverTime) {
  return GetLocalTimeByServerTime(serverTime.GetTime());
}

DateTime GameSupport::GetLocalTimeByUTC0(DateTime utc) {
  return utc + DateTime::ZoneOffset();
}

// Reads four digits of year, two of month, two of day, and the rest as the hour. Text that can't
// be read, or a day that doesn't exist, gives the empty time. The size test stands first because
// substr throws when it starts past the end.
DateTime GameSupport::GetTimeWithString(std::string_view time, bool isAddOneHourTime) {
  int year, month, day, hour;
  if (time.size() < 9 || !ToNumber(time.substr(0, 4), year) || !ToNumber(time.substr(4, 2), month) ||
      !ToNumber(time.substr(6, 2), day) || !ToNumber(time.substr(8), hour) || !DateTime::Exists(year, month, day))
    return {};
  // Used for minutes and seconds alike, so hour 18 becomes 18:59:59, the last second of that hour
  // and not the next full one.
  int rest = isAddOneHourTime ? 59 : 0;
  return GetLocalTimeByServerTime(DateTime::Of(year, month, day, hour, rest, rest));
}

// An end at 00:00 becomes 23:59 of the day before. The empty time stays empty.
DateTime GameSupport::GetMinusOneMinuteEndTime(DateTime time) {
  return time.ticks == 0 ? time : time.AddMinutes(-1);
}

// Negative once the time has passed. The time must be in the player's zone, like the clock it is
// compared with.
TimeSpan GameSupport::GetRemainTime(DateTime time) {
  return time - GetCurrentServerTime();
}

TimeSpan GameSupport::GetRemainTime(DateTime after, DateTime before) {
  return after - before;
}

// Tests one bit per day: 5 is binary 101, so days 0 and 2 are on. The range test keeps the shift
// defined for an int.
bool GameSupport::IsOnDayOfWeek(int dayFlag, int day) {
  return day >= 0 && day < 31 && (dayFlag >> day & 1) != 0;
}

std::string GameSupport::GetDay(DateTime time) {
  return Text(Phrase::kSunday + time.weekday());
}

// The twelve names follow each other: month 1 is text 1561 and month 12 is 1572.
std::string GameSupport::GetMonth(int month) {
  return Text(kBeforeJanuary + month);
}

std::string GameSupport::GetDateTimeFullString(DateTime time) {
  if (AppMgr::Configuration().m_ServiceType == Config::eServiceType::Japan)
    return Text(kYearFirst, {time.year(), time.month(), time.day(), GetDay(time), time.hour(), time.minute()});
  return Text(kDayFirst, {time.day(), GetMonth(time.month()), time.year(), time.hour(), time.minute()});
}

std::string GameSupport::GetStartTime(DateTime time) {
  return Text(kFrom, {GetDateTimeFullString(time)});
}

std::string GameSupport::GetEndTime(DateTime time, bool bAddUntilText) {
  std::string date = GetDateTimeFullString(time);
  return bAddUntilText ? Text(Phrase::kUntil, {date}) : date;
}

std::string GameSupport::GetPeriodTime(DateTime start, DateTime end) {
  return Text(kFromUntil, {GetDateTimeFullString(start), GetDateTimeFullString(end)});
}

// 3725 seconds give 1 hour and 2 minutes, 125 give 2 minutes, and 45 give 45 seconds. From a
// minute on the odd seconds are dropped.
std::string GameSupport::GetTimeString(int seconds) {
  int minutes = seconds % 3600 / 60;
  if (seconds / 3600 != 0) return Text(kHoursMinutes, {seconds / 3600, minutes});
  return minutes != 0 ? Text(kMinutes, {minutes}) : Text(Phrase::kSeconds, {seconds % 60});
}

std::string GameSupport::GetTimeStringWithDetail(int seconds) {
  // Parts that are zero are left out below, so without this line zero would give an empty text.
  if (seconds == 0) return Text(Phrase::kSeconds, {0});
  std::string text;
  if (seconds / 3600 != 0) text = Text(kHours, {seconds / 3600});
  if (seconds % 3600 / 60 != 0) text += " " + Text(kMinutes, {seconds % 3600 / 60});
  if (seconds % 60 != 0) text += " " + Text(Phrase::kSeconds, {seconds % 60});
  return text;
}

// 83,456 milliseconds become 1, 23 and 456.
std::string GameSupport::GetTimeHighestScore(int milliseconds) {
  return Text(kLapTime, {milliseconds / 60'000, milliseconds / 1'000 % 60, milliseconds % 1'000});
}

std::string GameSupport::GetRemainTimeString(DateTime end, DateTime now) {
  TimeSpan left = end - now;
  if (left < TimeSpan{}) return "-";
  // From one day on the hours are dropped, so 1 day and 5 hours reads as 1 day. Exactly at the end
  // the result is 0 seconds, not the dash.
  if (left.days() != 0) return Text(Phrase::kDays, {left.days()});
  if (left.hours() != 0) return Text(kHoursMinutes, {left.hours(), left.minutes()});
  if (left.minutes() != 0) return Text(kMinutesSeconds, {left.minutes(), left.seconds()});
  return Text(Phrase::kSeconds, {left.seconds()});
}

std::string GameSupport::GetRemainTimeString_DayAndHours(DateTime end, DateTime now) {
  TimeSpan left = end - now;
  if (left < TimeSpan{}) return "-";
  if (left.days() != 0) return Text(Phrase::kDays, {left.days()});
  return left.hours() == 0 ? Text(kLessThanAnHour) : Text(kHours, {left.hours()});
}
