#include "game/ui/missions/events/EventScreens.h"

#include "game/data/GameTableEnums.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"

bool IsEventOpen(int event) {
  constexpr int kNoSuchEvent = 3054, kEventToCome = 3052;
  if (!GameInfo::Instance().GetEventSetData(event)) {
    Toast(kNoSuchEvent);
    return false;
  }
  const int state = GameSupport::GetJoinEventState(event);
  if (state < 0) Toast(state == +eEventState::EventNotStart ? kEventToCome : Refusal::kEventIsOver);
  return state >= 0;
}
