#pragma once
#include <string>
#include <vector>

#include "game/app/Singletons.h"
#include "game/ui/framework/FLocalizeString.h"

struct PktMsgType;

// What the device shows while the game isn't in front: notices of its own, made when the player leaves and taken back
// when she returns, and messages from the server, by the topics that the device subscribes to. The options switch each.
class LocalPushNotificationManager : public MonoSingleton<LocalPushNotificationManager> {
  CLASS(LocalPushNotificationManager, MonoSingleton<LocalPushNotificationManager>)
 public:
  NESTED_ENUM(eLocalPushMessageType, std::int32_t, NONE, AP, CHAR_MSG, _MAX_)
  using Topics = std::vector<std::string>;

  void RemoveAllNotification();
  void AddScheduleNotification(eLocalPushMessageType id, const std::string& title, const std::string& text, int hours,
                               int minutes, int seconds);  // from now on
  void SendPushToken();  // tells the server how to reach this device, once for each token

  // Topics exist for phones, in Japan and elsewhere; that of the night is for those who want to sleep then.
  void ChooseTopics();  // those that the options ask for, and no others
  void SetFCMSubscribe();
  void SetFCMSubscribeIfOn();  // if the player wants to hear of events
  void SetFCMSubscribeNightPush();
  void SetFCMUnSubscribe();
  Routine Async_SetFCMUnSubscribe();  // a second later
  void SetFCMUnSubscribeNightPush();
  void SetFCMSubscribeGlobal(Topics& topicList, eLANGUAGE language, bool isDev);  // which they append to the list
  void SetFCMSubscribeGlobalWithNight(int offset, Topics& topicList, eLANGUAGE language, bool isDev);
  void OnSetSubscribe(const Topics& topicList);  // past the device's own service

  void OnNet_RefrashUserInfo(int result, const PktMsgType* reply);

  void OnCreated() override;
  void OnBackground(bool background) override;

 private:
  void OnChecked(const std::string& status);
  void OnTokenReceived(const std::string& token);
  void OnPushNotifiTokenSet(int result, const PktMsgType* reply);
  Routine SendPostRequest(Topics topicList);
  void ScheduleNotices();

  std::string m_fcmToken;  // never kept on the device: whoever has it can write to the player
};
