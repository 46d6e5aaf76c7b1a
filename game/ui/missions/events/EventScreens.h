#pragma once
#include "engine/base/Enum.h"

// What the screens of events have in common.

ENUM(eEventStageType, std::int32_t, EVENT, ARENA_PROLOGUE)        // UIValue's EventStagePopupType
ENUM(eRulePopupType, std::int32_t, NONE, EVENT_RULE, ARENA_RULE)  // UIValue's RulePopupType

// Whether the event can be visited. If not, the player is told why.
bool IsEventOpen(int event);
