#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// What the numbers and names in table rows mean.

ENUM(eCHARSKILLPASSIVETYPE, std::int32_t, UPGRADE_NORMAL, UPGRADE_ULTIMATE, SELECT_NORMAL, SELECT_ULTIMATE,
     CONDITION_SKILL, _MAX_)

ENUM(eCHARSKILLCONDITION, std::int32_t, NONE, ASSIST_CARD_CNT, PROTECT_CARD_CNT, DOMINATE_CARD_CNT, MAIN_ASSIST_CARD,
     MAIN_PROTECT_CARD, MAIN_DOMINATE_CARD, ANY_CARD_CNT, _MAX_)

ENUM(eGEMCOLOR, std::int32_t, _NONE_, _START_COLOR_, GREEN_HP = 1, RED_ATK, BLUE_DEF, YELLOW_CRI, RAINBOW,
     _END_COLOR_ = 5, _GEMCOLOR_MAX_)

ENUM(eCARDTYPE, std::int32_t, NONE, ASSIST, PROTECT, DOMINATE, COUNT, ALL = 99)

ENUM(eITEMTYPE, std::int32_t, MATERIAL, USE, EVENT)

// Numbered anew within each item type.
ENUM(eITEMSUBTYPE, std::int32_t, MATERIAL_WEAPON_LEVELUP, MATERIAL_CARD_LEVELUP, MATERIAL_GOLD_BAR,
     MATERIAL_MIX_CARD_SLVUP, MATERIAL_MIX_WEAPON_SLVUP, MATERIAL_FACILITY_UPGRADE, MATERIAL_CHAR_WAKEUP_BASE,
     MATERIAL_WEAPON_WAKEUP_BASE, MATERIAL_CHRWPN_WAKEUP_TYPE, MATERIAL_CHRWPN_WAKEUP_SPECIAL, MATERIAL_FACILITY_TIME,
     MATERIAL_CARD_SLVUP, MATERIAL_WEAPON_SLVUP, MATERIAL_GEM_WAKEUP, MATERIAL_CARD_WAKEUP_BASE,
     MATERIAL_CARD_WAKEUP_TYPE, MATERIAL_CARD_WAKEUP_SPECIAL, MATERIAL_BADGE_LEVELUP, MATERIAL_BADGE_INIT_LV,
     MATERIAL_ARENA_ATKBUFF, MATERIAL_ARENA_DEFBUFF, MATERIAL_SPECIAL_CHANGE, MATERIAL_SPECIAL_RESET,
     MATERIAL_FRIEND_METAL, MATERIAL_FRIEND_FIBER, MATERIAL_CHAR_TOKEN, MATERIAL_FRIEND_CHAR_USE, USE_AP_CHARGE = 0,
     USE_BP_CHARGE, USE_GACHA_TICKET, USE_STORE_PACKAGE, USE_SELECT_ITEM, USE_RANDOM_ITEM, USE_PROMOTION_ITEM,
     USE_PACKAGE_ITEM, EVENT_GACHA_TICKET = 0)

ENUM(eUIMOVEFUNCTIONTYPE, std::int32_t, NONE, UIPANEL, UIPOPUP, WEBVIEW)

ENUM(eSTAGE_CONDI, std::int32_t, NONE, ASSIST_CARD_CNT, PROTECT_CARD_CNT, DOMINATE_CARD_CNT, _STAGE_CONDI_MAX_,
     INFLUENCE_CONDI = 11, NOT_CHECK_CONDI = 99)

ENUM(eStageClearCondition, std::int32_t, NONE, STAGE_CLEAR, MAX_COMBO_COUNT, REMAIN_HP_PERCENTAGE, CLEAR_TIME,
     HIT_COUNT, NPC_REMAIN_HP_PERCENTAGE, NPC_HIT_COUNT)

ENUM(eCompareType, std::int32_t, None, Equal, NotEqual, Less, LessEqual, Greater, GreaterEqual)

ENUM(eBuffDebuffType, std::int32_t, None, Buff, Debuff)

ENUM(eBuffIconType, std::int32_t, Debuff_Temp3 = -18, Debuff_Freeze, Debuff_Confusion, Debuff_DebuffTimePromote,
     Debuff_CriDmg, Debuff_WeaponSkill, Debuff_SupporterSkill, Debuff_Recovery, Debuff_Nomove, Debuff_Noattack,
     Debuff_HPMinus, Debuff_Flame, Debuff_Def, Debuff_Cri, Debuff_Bleeding, Debuff_Speed, Debuff_Atk, Debuff_Addiction,
     None, Buff_Atk, Buff_Speed, Buff_Cri, Buff_Def, Buff_HPPlus, Buff_Recovery, Buff_SupporterSkill, Buff_WeaponSkill,
     Buff_Superarmor, Buff_Invin, Buff_CriDmg, Buff_DebuffTimeReduce, Buff_Temp1, Buff_Temp2, Buff_Temp3)

ENUM(eBuffEffectType, std::int32_t, NONE, Buff_SkillSlot, Buff_MaxAP, Buff_BonusDrop, Buff_CharExpAll)

ENUM(eMISSIONTYPE, std::int32_t, _NONE_, WM_Con_WpnUpgrade, WM_Con_SptUpgrade, WM_Con_GemUpgrade, WM_Con_MainStageClear,
     WM_Con_DailyStageClear, WM_Con_DailyLogin, WM_Con_ItemSell, WM_Con_StageGetItem, WM_Con_GachaGetItem,
     WM_Con_SendFriendPoint, WM_Con_FacilityGetItem, _MAX_)

ENUM(eMailType, std::int32_t, Rank = 1, Login, Weekly, InitReward, ArenaReward, Pass_N, Pass_S, MonthlyFee,
     MonthlyFee_P, Message = 99, StringNumber)

ENUM(eEventRewardKind, std::int32_t, _NONE_, RESET_LOTTERY, MISSION, EXCHANGE, _MAX_)

ENUM(eEventState, std::int32_t, EventEnd = -2, EventNotStart, EventNone, EventOnlyReward, EventPlaying)

ENUM(eArenaRewardType, std::int32_t, NONE, RANK, GRADE)

ENUM(eThrowType, std::int32_t, Throw, Kick, ThrowIdle, KickIdle)

ENUM(eRoomActionType, std::int32_t, _ACTION_TYPE_NONE_, FACE, BODY, _ACTION_TYPE_MAX_)

ENUM(eTutorialState, std::int32_t, TUTORIAL_STATE_Init, TUTORIAL_STATE_CardEquip, TUTORIAL_STATE_CardLevelUp,
     TUTORIAL_STATE_Stage2Join, TUTORIAL_STATE_Stage2Clear, TUTORIAL_STATE_SkillSpt, TUTORIAL_STATE_SkillEquip,
     TUTORIAL_STATE_Stage3Join, TUTORIAL_STATE_Stage3Clear, TUTORIAL_STATE_Gacha, TUTORIAL_STATE_Mail,
     TUTORIAL_STATE_EndTutorial, TUTORIAL_FLAG = 1000)

// The second part of a badge option's EffectType.
ENUM(eBadgeOptType, std::int32_t, None, CoinCostdown, CoinEffUp, CheerAddRate, CheerRegenRate, CheerEffUp,
     WinRecoveryHP, CriResistUp, CriDefUp, StartCharUp, MidCharUp, LastCharUp, CharHPUp, CharATKUp, CharDEFUp,
     CharCRIUp)
