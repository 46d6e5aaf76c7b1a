#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "game/data/GameTableEnums.h"

struct BuffEffectData;
struct CardData;
struct WeaponData;

// The rules of the game as operations that everything may ask. One GameSupport_*.cpp for each subject.
class GameSupport {
 public:
  // Bits of flag words; the index counts modulo 32.
  static bool _IsOnBitIdx(std::uint32_t _targetVal, int _flagIdx);
  static void _DoOnOffBitIdx(std::uint32_t& _targetVal, int _flagIdx, bool _on);

  // Growth: what could be done with the material at hand.
  static bool CheckCardData(const CardData& carddata);
  static bool CheckWeaponData(const WeaponData& weapondata);

  // The account's timed buffs. Only the first of a type counts; experience buffs are told apart by their condition.
  static std::shared_ptr<BuffEffectData> GetUserBuffEffectData(eBuffEffectType buffType, int condition = 0);
  static bool IsActiveUserBuff(eBuffEffectType buffType, int condition = 0);

  // The season pass that runs now, or 0.
  static int GetActivePassMission();

  // Time. Replies and tables speak the server's clock; what the account keeps and screens show stands on the display
  // clock: the device's zone without daylight saving. A time of 0 ticks is no time and is never converted.
  static DateTime GetCurrentRealServerTime();  // now on the server's clock
  static DateTime GetCurrentServerTime();      // now on the display clock
  static DateTime GetLocalTimeByServerTime(DateTime serverTime);
  static DateTime GetLocalTimeByUTC0(DateTime utc);
  // A table's "YYYYMMDDhh" on the display clock; an end covers its last hour. Zero when the text is no such time.
  static DateTime GetTimeWithString(std::string_view time, bool isAddOneHourTime = false);
  static DateTime GetMinusOneMinuteEndTime(DateTime time);
  static TimeSpan GetRemainTime(DateTime time);
  static TimeSpan GetRemainTime(DateTime after, DateTime before);
  static bool IsOnDayOfWeek(int dayFlag, int day);  // bit 0 of the flag is Sunday

  // Texts of dates and lengths of time.
  static std::string GetDay(DateTime time);  // the weekday's name
  static std::string GetMonth(int month);
  static std::string GetDateTimeFullString(DateTime time);
  static std::string GetStartTime(DateTime time);
  static std::string GetEndTime(DateTime time, bool bAddUntilText = false);
  static std::string GetPeriodTime(DateTime start, DateTime end);
  static std::string GetTimeString(int seconds);
  static std::string GetTimeStringWithDetail(int seconds);
  static std::string GetTimeHighestScore(int milliseconds);
  static std::string GetRemainTimeString(DateTime end, DateTime now);  // "-" when it has passed
  static std::string GetRemainTimeString_DayAndHours(DateTime end, DateTime now);

  // The tutorial.
  static bool IsInGameTutorial();  // it is at one of its battles
};
