#pragma once
#include "game/app/Singletons.h"

// What the device shows while the game isn't in front: notices of its own, and messages of the server.
class LocalPushNotificationManager : public MonoSingleton<LocalPushNotificationManager> {
  CLASS(LocalPushNotificationManager, MonoSingleton<LocalPushNotificationManager>)

  void RemoveAllNotification();
  void SendPushToken();    // tells the server how to reach this device
  void SetFCMSubscribe();  // to the topics of the service and its language
  void SetFCMUnSubscribe();
  void SetFCMSubscribeNightPush();
  void SetFCMUnSubscribeNightPush();
};
