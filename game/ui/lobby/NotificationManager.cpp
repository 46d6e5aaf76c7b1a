#include "game/ui/lobby/NotificationManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(NotificationManager)

void NotificationManager::CheckNotification(eTYPE) {
  NOT_BUILT;
}
void NotificationManager::CheckALLFriend() {
  NOT_BUILT;
}
