/*
 * Converts between tick counts and calendar dates, and reads the time from the device or from a
 * fixed clock. Calendar and Midnight are the two directions of the conversion, which the date
 * parts, Of and AddMonths go through. Now, UtcNow and ZoneOffset ask the fixed clock first, so all
 * three agree from SetClock until ReleaseClock.
 */
#include "engine/base/DateTime.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <optional>

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

static constexpr std::int64_t kDay = TimeSpan::Days(1).ticks;
static constexpr sys_days kFirstDay = std::chrono::year(1) / 1 / 1;

struct FixedClock {
  DateTime utc;
  TimeSpan zoneOffset;
};
static std::optional<FixedClock> fixedClock;

void SetClock(DateTime utc, TimeSpan zoneOffset) {
  fixedClock = {utc, zoneOffset};
}
void ReleaseClock() {
  fixedClock.reset();
}

static year_month_day Calendar(DateTime time) {
  // The division drops the time of day: ticks worth 1.5 days give 1, hence 2 January of year 1.
  return kFirstDay + days(time.ticks / kDay);
}

static DateTime Midnight(year_month_day date) {
  return {(sys_days(date) - kFirstDay).count() * kDay};
}

static year_month_day Date(int year, int month, int day) {
  return std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) /
         std::chrono::day(static_cast<unsigned>(day));
}

bool DateTime::Exists(int year, int month, int day) {
  // The ranges come before Date, since chrono's month and day hold only small numbers and a large
  // one could turn into a valid one. ok() then rules out dates such as 31 April.
  return year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= 31 && Date(year, month, day).ok();
}

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, int millisecond) {
  // 60LL makes the sum 64 bits wide. 01:02:03.004 gives 3'723'004 ms, each of them 10'000 ticks.
  std::int64_t milliseconds = ((hour * 60LL + minute) * 60 + second) * 1'000 + millisecond;
  return {Midnight(Date(year, month, day)).ticks + milliseconds * 10'000};
}

DateTime DateTime::UtcNow() {
  if (fixedClock) return fixedClock->utc;
  auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  auto ticks = std::chrono::duration_cast<std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>>(sinceEpoch);
  return {Midnight(Date(1970, 1, 1)).ticks + ticks.count()};
}

DateTime DateTime::Now() {
  if (fixedClock) return fixedClock->utc + fixedClock->zoneOffset;
  std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  // tm_gmtoff includes daylight saving where it is in force, unlike ZoneOffset.
  return UtcNow() + TimeSpan::Seconds(static_cast<double>(local.tm_gmtoff));
}

TimeSpan DateTime::ZoneOffset() {
  if (fixedClock) return fixedClock->zoneOffset;
  tzset();
  // timezone, which tzset fills, counts seconds west of UTC, hence the minus: -3600 becomes an
  // offset of one hour.
  return TimeSpan::Seconds(static_cast<double>(-timezone));
}

DateTime DateTime::Parse(std::string_view text) {
  int month = 0, day = 0, year = 0, hour = 0, minute = 0, second = 0;
  int read = std::sscanf(std::string(text).c_str(), "%d/%d/%d %d:%d:%d", &month, &day, &year, &hour, &minute, &second);
  if (read < 3) {  // "2026-12-31 23:59:59", or with a "T" between
    hour = minute = second = 0;
    // %*1[ T] skips the one sign between date and time without counting it, so a read of 3 still
    // means a date alone, at midnight.
    read =
        std::sscanf(std::string(text).c_str(), "%d-%d-%d%*1[ T]%d:%d:%d", &year, &month, &day, &hour, &minute, &second);
  }
  if (read < 3 || !Exists(year, month, day)) return {};
  if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return {};
  return Of(year, month, day, hour, minute, second);
}

int DateTime::year() const {
  return static_cast<int>(Calendar(*this).year());
}
int DateTime::month() const {
  return static_cast<int>(static_cast<unsigned>(Calendar(*this).month()));
}
int DateTime::day() const {
  return static_cast<int>(static_cast<unsigned>(Calendar(*this).day()));
}

std::string DateTime::Text() const {
  char text[64];
  int length = std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d", month(), day(), year(), hour(),
                             minute(), second());
  return std::string(text, static_cast<std::size_t>(length));
}

DateTime DateTime::AddMonths(int months) const {
  year_month_day date = Calendar(*this);
  year_month_day moved = date + std::chrono::months(months);
  // Adding months keeps the day's number: 31 January and one month is 31 February, which becomes
  // the 28th or 29th.
  if (!moved.ok()) moved = moved.year() / moved.month() / std::chrono::last;
  return {Midnight(moved).ticks + ticks % kDay};
}
