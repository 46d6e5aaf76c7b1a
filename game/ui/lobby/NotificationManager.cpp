#include "game/ui/lobby/NotificationManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(NotificationManager)

void NotificationManager::Init() {
  NOT_BUILT;
}
void NotificationManager::CheckNotification(eTYPE) {
  NOT_BUILT;
}
void NotificationManager::CheckALLFriend() {
  NOT_BUILT;
}
