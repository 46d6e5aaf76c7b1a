#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// A length of time in ticks of 100 ns.
struct TimeSpan {
  std::int64_t ticks = 0;
  static constexpr std::int64_t kTicksPerSecond = 10'000'000;
  static constexpr TimeSpan Seconds(double seconds) { return {static_cast<std::int64_t>(seconds * kTicksPerSecond)}; }
  static constexpr TimeSpan Days(int days) { return {days * 86'400LL * kTicksPerSecond}; }
  constexpr double TotalSeconds() const { return static_cast<double>(ticks) / kTicksPerSecond; }
  constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
  constexpr double TotalHours() const { return TotalSeconds() / 3'600; }
  constexpr double TotalDays() const { return TotalSeconds() / 86'400; }
  // The parts as a clock shows them; all are negative in a negative length.
  constexpr int days() const { return static_cast<int>(ticks / kTicksPerSecond / 86'400); }
  constexpr int hours() const { return static_cast<int>(ticks / kTicksPerSecond / 3'600 % 24); }
  constexpr int minutes() const { return static_cast<int>(ticks / kTicksPerSecond / 60 % 60); }
  constexpr int seconds() const { return static_cast<int>(ticks / kTicksPerSecond % 60); }
  friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
};
constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) {
  return {a.ticks + b.ticks};
}
constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) {
  return {a.ticks - b.ticks};
}
constexpr TimeSpan operator-(TimeSpan a) {
  return {-a.ticks};
}

// A date with its time, in ticks since 1 January of year 1. It knows no zone: callers say which clock they mean.
struct DateTime {
  std::int64_t ticks = 0;

  static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);
  static bool Exists(int year, int month, int day);
  static DateTime Now();  // the device's local clock
  static DateTime UtcNow();
  static TimeSpan ZoneOffset();                  // the zone's standard offset, without daylight saving
  static DateTime Parse(std::string_view text);  // what Text() writes, or 2026-12-31 23:59:59, also without the time;
                                                 // zero when unreadable

  int year() const;
  int month() const;
  int day() const;
  constexpr int hour() const { return static_cast<int>(ticks / TimeSpan::kTicksPerSecond / 3'600 % 24); }
  constexpr int minute() const { return static_cast<int>(ticks / TimeSpan::kTicksPerSecond / 60 % 60); }
  constexpr int second() const { return static_cast<int>(ticks / TimeSpan::kTicksPerSecond % 60); }
  constexpr int millisecond() const { return static_cast<int>(ticks / 10'000 % 1'000); }
  constexpr int weekday() const { return static_cast<int>((ticks / TimeSpan::Days(1).ticks + 1) % 7); }  // Sunday 0
  constexpr DateTime date() const { return {ticks - ticks % TimeSpan::Days(1).ticks}; }
  std::string Text() const;  // "12/31/2026 23:59:59"

  // Moves by calendar months; the day is cut to the month's last.
  DateTime AddMonths(int months) const;
  constexpr DateTime AddDays(double days) const { return {ticks + TimeSpan::Seconds(days * 86'400).ticks}; }
  constexpr DateTime AddHours(double hours) const { return {ticks + TimeSpan::Seconds(hours * 3'600).ticks}; }
  constexpr DateTime AddMinutes(double minutes) const { return {ticks + TimeSpan::Seconds(minutes * 60).ticks}; }
  constexpr DateTime AddSeconds(double seconds) const { return {ticks + TimeSpan::Seconds(seconds).ticks}; }

  friend constexpr auto operator<=>(DateTime, DateTime) = default;
};
constexpr TimeSpan operator-(DateTime a, DateTime b) {
  return {a.ticks - b.ticks};
}
constexpr DateTime operator+(DateTime a, TimeSpan b) {
  return {a.ticks + b.ticks};
}
constexpr DateTime operator-(DateTime a, TimeSpan b) {
  return {a.ticks - b.ticks};
}

// Tests set the clock; without it Now and UtcNow read the device's. Pass the UTC time and the zone's offset.
void SetClock(DateTime utc, TimeSpan zoneOffset);
void ReleaseClock();
