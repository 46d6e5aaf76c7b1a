#pragma once
#include <memory>
#include <optional>

#include "engine/base/Enum.h"
#include "game/data/GameTable.h"

class FComponent;
class TextLabel;
class Texture;
struct EventSetData;

// What the screens of events have in common.

ENUM(eEventStageType, std::int32_t, EVENT, ARENA_PROLOGUE)        // UIValue's EventStagePopupType
ENUM(eRulePopupType, std::int32_t, NONE, EVENT_RULE, ARENA_RULE)  // UIValue's RulePopupType

// Whether the event can be visited. If not, the player is told why.
bool IsEventOpen(int event);

// The event that the player visits, for a panel that opens. None when the server has taken it back: then the player is
// told so, and the panel gives way to the list of all ways.
std::shared_ptr<EventSetData> VisitedEvent(FComponent& panel);

// How often the reward at a place of an exchange event's step can still be had. None: the account doesn't know the
// step.
std::optional<int> ExchangesLeft(int event, int step, int place);

// Until when its stages are open, or behind that its prizes can be taken.
void ShowEventEnd(TextLabel& label, const GameTable::EventSet::Param& event);

void ShowEventRules();
Texture* ItemPicture(int item);  // none for an unknown one
