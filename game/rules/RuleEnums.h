#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// The order of a character's stats.
ENUM(eCHARABILITY, std::int32_t, HP, ATK, DEF, CRI, _MAX_)

ENUM(eWeaponSlot, std::int32_t, MAIN, SUB)

ENUM(eCARDSLOT, std::int32_t, SLOT_MAIN, SLOT_SUB1, SLOT_SUB2)

// Tabs of the character screen.
ENUM(eCHARINFOTAB, std::int32_t, STATUS, WEAPON, SKILL, SUPPORTER, COSTUME)

// Open, being tallied, or with a reward to take.
ENUM(eArenaState, std::int32_t, NONE, PLAYING, COMBINE, REWARD)

// What GetArenaGradeWithNowPoint gives.
ENUM(eArenaGradeFlag, std::int32_t, GRADE, GRADE_ID, NONE)

// One match of a promotion series; NONE until it is fought.
ENUM(eArenaGradeUpFlag, std::int32_t, NONE = -1, LOSE, WIN)

// Names of preference keys.
ENUM(SAVETYPE, std::int32_t, VERSION, LANGUAGE, TERMSOFUSE, ADULTCERTIFICATION)
ENUM(eSpecialLocalData, std::int32_t, SPECIAL_BUY_POPUP_OPEN_CHECK_DATE, SPECIAL_BUY_POPUP_STAGE_PLAY_CNT,
     SPECIAL_BUY_POPUP_CLOSE_CNT, SPECIAL_BUY_POPUP_NEXT_WEEK, SPECIAL_BUY_POPUP_REMAIN_TIME)
