#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// Enumerations of the account's records.

// Bits of how a character wears its costume.
ENUM(eCostumeStateFlag, std::int32_t, CSF_WEAPON, CSF_HAIR, CSF_ATTACH_1, CSF_ATTACH_2, CSF_ATTACH_3, CSF_ATTACH_4,
     CSF_ATTACH_5, _MAX_)

// Bits of a book entry.
ENUM(eBookStateFlag, std::int32_t, NEW_CHK, MAX_WAKE_AND_LV, MAX_FAVOR_LV, FAVOR_RWD_GET_1 = 11, FAVOR_RWD_GET_2,
     FAVOR_RWD_GET_3, FAVOR_RWD_GET_4, FAVOR_RWD_GET_5, _MAX_)

// Bits of UserData::TutorialFlag.
ENUM(eTutorialFlag, std::int32_t, DAILY, EVENT, SPECIAL, TIMEATTACK, FAC_CHAR_SP, FAC_CHAR_EXP, FAC_ITEM_COMBINE,
     FAC_WEAPON_EXP, PRIVATEROOM, WEAPON)

// Idle, at work, and finished with its result still to be taken.
ENUM(eFACILITYSTATS, std::int32_t, WAIT, USE, COMPLETE)

ENUM(eGuerrillaCampaignType, std::int32_t, None, GC_StageClear_ExpRateUP, GC_StageClear_GoldRateUP,
     GC_StageClear_ItemCntUP, GC_StageClear_APRateDown, GC_StageClear_FavorRateUP, GC_Upgrade_ExpRateUP,
     GC_Upgrade_PriceRateDown, GC_Upgrade_SucNorRateDown, GC_ItemSell_PriceRateUp, GC_Arena_CoinRateUP)
