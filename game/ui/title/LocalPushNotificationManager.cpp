#include "game/ui/title/LocalPushNotificationManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(LocalPushNotificationManager)

void LocalPushNotificationManager::RemoveAllNotification() {
  NOT_BUILT;
}
void LocalPushNotificationManager::SetFCMSubscribe() {
  NOT_BUILT;
}
void LocalPushNotificationManager::SetFCMUnSubscribe() {
  NOT_BUILT;
}
void LocalPushNotificationManager::SetFCMSubscribeNightPush() {
  NOT_BUILT;
}
void LocalPushNotificationManager::SetFCMUnSubscribeNightPush() {
  NOT_BUILT;
}
void LocalPushNotificationManager::SendPushToken() {
  NOT_BUILT;
}
