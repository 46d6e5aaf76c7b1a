#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Enum.h"

// What the lobby's notice board lists.

// Something that the player can do now.
struct NoticeBaseData {
  NESTED_ENUM(eTYPE, std::int32_t, NONE, USER_ACHIEVEMENT, CHAR_FAVOR, CHAR_GRADEUP, CHAR_SKILLOPEN, CHAR_SkLLSLOTOPEN,
              CHAR_CARDSLOTOPEN, FACILITY_OPEN, BOOK_OPEN, WMISSION_COMPLATE, CARD_FAVOR, CARD_WAKE, WEAPON_WAKE,
              CARD_SKILLLEVELUP, WEAPON_SKILLLEVELUP, MAIL, BOOK_OPEN_COUNT_CHAR, BOOK_OPEN_COUNT_CARD,
              BOOK_OPEN_COUNT_WEAPON, BOOK_OPEN_COUNT_MONSTER, DISPATCH_OPEN, CHAR_AWAKEN)
  eTYPE Type = eTYPE::NONE;
  std::string Text;
  std::int64_t uuid{};       // of the heroine, card or weapon
  int Value1{-1}, Value2{};  // what a tap needs, by type

  NoticeBaseData() = default;
  NoticeBaseData(eTYPE type, const std::string& text1, int value1, int value2);
  NoticeBaseData(eTYPE type, const std::string& text1, const std::string& text2, int value1, int value2);
};

// A facility at work, and a mission of supporters. The ticks are those left when the list was made.
struct NoticeFacilityData {
  int FacilityID{};
  std::int64_t RemainTimeTick{};  // negative when it has ended
};
struct NoticeDispatchData {
  int TableID{};
  int MissionID{};
  std::int64_t RemainTimeTick{};
};
