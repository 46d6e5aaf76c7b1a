/*
 * Keeps local notices and push topics in step with the player's options. In the builds that use
 * push, the service is checked and started, and the token it delivers triggers a fresh choice of
 * topics; SendPushToken reports that token to the game's server. Going to the background chooses
 * the topics again and schedules the notices, and returning drops both. Old topics are left before
 * new ones are joined, so a change of language, time zone or option doesn't leave the device
 * listening to the former ones.
 */
#include "game/ui/title/LocalPushNotificationManager.h"

#include "engine/base/Log.h"
#include "engine/net/WebRequest.h"
#include "engine/scene/Clock.h"
#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/net/records/LoginRecords.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(LocalPushNotificationManager)

constexpr char kChannel[] = "Veltharn";
constexpr char kServerToken[] = "FCM_PUSH_TOKEN_SERVER";  // a mark of the token that the server knows

static bool IsService(Config::eServiceType type) {
  return AppMgr::Configuration().m_ServiceType == type;
}
static bool IsJapan() {
  return IsService(Config::eServiceType::Japan);
}
static bool IsGlobal() {
  return IsService(Config::eServiceType::Global);
}

void LocalPushNotificationManager::OnCreated() {
  Base::OnCreated();
  KeepAcrossScenes();
  Services& services = Services::Current();
  // Every notice scheduled below names this channel, so it is registered first.
  services.notices->AddChannel(
      {kChannel, "Veltharn_Local_Notification", "High", "Defailt Veltharn Local Notification Channel"});
  if (IsJapan() || IsGlobal()) services.push->Check(Bound(this, &LocalPushNotificationManager::OnChecked));
}

void LocalPushNotificationManager::OnChecked(const std::string& status) {
  if (status != "available") return LogError("messages from the server won't reach this device: " + status);
  Services& services = Services::Current();
  // The handler must be in place before Start, or a token that comes at once would be missed.
  services.push->onToken = Bound(this, &LocalPushNotificationManager::OnTokenReceived);
  services.push->tokenAtStart = true;
  services.push->Start();
  services.analytics->Collect(true);
}

// ---- Leaving and returning

void LocalPushNotificationManager::OnBackground(bool background) {
  const AppMgr::eSceneType scene = AppMgr::Instance().SceneType;
  // The notices read the account's main character and AP, so the title and the time before any
  // scene are passed over.
  if (scene == AppMgr::eSceneType::None || scene == AppMgr::eSceneType::Title) return;
  if (!background) return RemoveAllNotification();
  const GameInfo& info = GameInfo::Instance();
  // Stands after the branch for returning, which therefore clears the notices even without a
  // connection.
  if (info.netFlag() && !info.IsConnect()) return;
  ChooseTopics();
  const FSaveData& options = FSaveData::Instance();
  // Topics depend on bPushEvent, but both local notices, the character's greeting included, depend
  // on bPushAP.
  if (options.bPushAll && options.bPushAP) ScheduleNotices();
}

static bool IsAtNight(DateTime time) {
  const GameConfig& config = Tables::Config();
  // Joined by "or" because the night runs across midnight: with a start of 21 and an end of 8,
  // both 23:00 and 3:00 are night.
  return time.hour() > config.NightPushStartTime || time.hour() < config.NightPushEndTime;
}

void LocalPushNotificationManager::ScheduleNotices() {
  constexpr int kFullAgain = 3148;
  const GameConfig& config = Tables::Config();
  const auto schedule = [this](eLocalPushMessageType id, int text, TimeSpan delay) {
    // What counts is the hour at which the notice would appear, not the present one. Leaving at
    // 20:00 with a delay of six hours means 2:00, and the notice is dropped rather than postponed.
    if (!FSaveData::Instance().bPushNigth && IsAtNight(DateTime::Now() + delay)) return;
    AddScheduleNotification(id, "", Text(text), 0, 0, static_cast<int>(delay.TotalSeconds()));
  };

  const std::vector<int>& greetings = config.CharLoginMsgStringIdx;
  const auto character = GameInfo::Instance().GetMainChar();
  // The character's table ID is the index into the greetings; one beyond the list gets no
  // greeting.
  if (character && character->TableID < static_cast<int>(greetings.size()))
    schedule(eLocalPushMessageType::CHAR_MSG, greetings[character->TableID],
             TimeSpan::Seconds(3'600.0 * config.CharLoginMsgAddHour));

  // The time until AP is full: 30 missing at 300 seconds each gives 9000 seconds, two and a half
  // hours. Nothing is scheduled when AP is full or above the maximum.
  const std::int64_t missing = GameSupport::GetMaxAP(true) - GameInfo::Instance().UserData().Goods[+eGOODSTYPE::AP];
  if (missing > 0)
    schedule(eLocalPushMessageType::AP, kFullAgain,
             TimeSpan::Seconds(static_cast<double>(missing) * config.APUpdateTimeSec));
}

void LocalPushNotificationManager::AddScheduleNotification(eLocalPushMessageType, const std::string& title,
                                                           const std::string& text, int hours, int minutes,
                                                           int seconds) {
  // The three parts add up: 1 hour, 30 minutes and 0 seconds is due in 90 minutes.
  const DateTime due = DateTime::Now().AddHours(hours).AddMinutes(minutes).AddSeconds(seconds);
  Services::Current().notices->Schedule({title, text, due, kChannel});
}

void LocalPushNotificationManager::RemoveAllNotification() {
  SetFCMUnSubscribe();
  SetFCMUnSubscribeNightPush();
  Services::Current().notices->CancelAll();
}

// ---- Topics

using Topics = LocalPushNotificationManager::Topics;

static std::string Suffix(bool isDev) {
  return isDev ? "_dev" : "";
}
static bool IsDev() {
  return !AppMgr::Configuration().m_LivePush;
}

static std::string PartOf(eLANGUAGE language) {
  // Indexed by the value of eLANGUAGE, so the order must match it. A new language needs an entry
  // here and in AppendInAllLanguages, or its topics would be joined and not left again.
  static constexpr const char* kParts[] = {"ko", "ja", "en", "zhs", "zht", "es"};
  return kParts[+language];
}

static void AppendInAllLanguages(Topics& topics, const std::string& head) {
  // Twelve topics for each head: six languages, each with and without the suffix of development
  // builds.
  for (const bool isDev : {false, true})
    for (const char* language : {"zht", "zhs", "en", "ja", "ko", "es"})
      topics.push_back(head + language + Suffix(isDev));
}

static Topics Broadcasts() {
  if (IsJapan()) return {"allUsers", "allUsers_dev", "all", "all_dev", "AOS", "AOS_dev", "android", "android_dev"};
  Topics topics;
  // Must cover whatever SetFCMSubscribe can join by day, in every language, since the language may
  // have changed since then. A name added there belongs here too.
  if (IsGlobal())
    for (const char* head : {"all_", "aos_", "/topics/aos_"}) AppendInAllLanguages(topics, head);
  return topics;
}

static void Subscribe(const std::string& topic) {
  Services::Current().push->Subscribe(topic);
}
static void Unsubscribe(const Topics& topics) {
  for (const std::string& topic : topics) Services::Current().push->Unsubscribe(topic);
}

void LocalPushNotificationManager::SetFCMSubscribe() {
  if (IsJapan()) {
    for (const char* topic : {"all", "android"}) Subscribe(topic + Suffix(IsDev()));
  } else if (IsGlobal() && FSaveData::Instance().bPushNigth) {
    Topics topics;
    SetFCMSubscribeGlobal(topics, FLocalizeString::Language, IsDev());
  } else {
    SetFCMSubscribeNightPush();
  }
}

void LocalPushNotificationManager::ChooseTopics() {
  SetFCMUnSubscribe();
  SetFCMUnSubscribeNightPush();
  SetFCMSubscribeIfOn();
}

void LocalPushNotificationManager::SetFCMSubscribeIfOn() {
  const FSaveData& options = FSaveData::Instance();
  if (options.bPushAll && options.bPushEvent) SetFCMSubscribe();
}

void LocalPushNotificationManager::SetFCMSubscribeGlobal(Topics& topicList, eLANGUAGE language, bool isDev) {
  const std::string end = PartOf(language) + Suffix(isDev);
  Subscribe("all_" + end);
  Subscribe("/topics/aos_" + end);
  Subscribe("aos_" + end);
  topicList.insert(topicList.end(), {"all_" + end, "aos_" + end});
}

void LocalPushNotificationManager::SetFCMSubscribeNightPush() {
  if (!IsGlobal()) return;
  // With the option on, the zone's topics are left, so that the device isn't in both kinds.
  if (FSaveData::Instance().bPushNigth) return SetFCMUnSubscribeNightPush();
  Topics topics;
  SetFCMSubscribeGlobalWithNight(DateTime::ZoneOffset().hours(), topics, FLocalizeString::Language, IsDev());
}

void LocalPushNotificationManager::SetFCMSubscribeGlobalWithNight(int offset, Topics& topicList, eLANGUAGE language,
                                                                  bool isDev) {
  // In a zone nine hours ahead, a live build in Japanese joins "all_night_9_ja".
  topicList.push_back("all_night_" + std::to_string(offset) + "_" + PartOf(language) + Suffix(isDev));
  Subscribe(topicList.back());
}

void LocalPushNotificationManager::SetFCMUnSubscribe() {
  Unsubscribe(Broadcasts());
}

Routine LocalPushNotificationManager::Async_SetFCMUnSubscribe() {
  const double due = Clock::RealTime() + 1;
  // Waits one second of real time without blocking the frames in between.
  co_yield Until([due] { return Clock::RealTime() >= due; });
  SetFCMUnSubscribe();
}

void LocalPushNotificationManager::SetFCMUnSubscribeNightPush() {
  constexpr int kWest = -12, kEast = 14;  // the zones of the world
  if (!IsGlobal()) return;
  Topics topics;
  // The device may have joined in another zone or language, and the earlier topic isn't
  // remembered. So all 27 offsets are gone through with 12 names each, 324 in total.
  for (int offset = kWest; offset <= kEast; ++offset)
    AppendInAllLanguages(topics, "all_night_" + std::to_string(offset) + "_");
  Unsubscribe(topics);
}

// ---- The device's address

void LocalPushNotificationManager::OnTokenReceived(const std::string& token) {
  if (token.empty()) return;
  // Leaving comes before joining; the other way round, the topics just chosen would be dropped
  // again. This also cancels the scheduled notices.
  RemoveAllNotification();
  SetFCMSubscribeIfOn();
  m_fcmToken = token;
}

static std::string MarkOf(const std::string& token) {
  return std::to_string(std::hash<std::string>()(token));
}

void LocalPushNotificationManager::SendPushToken() {
  // The token is sent only when its hash differs from the one noted after the server's last
  // answer, so an unchanged token costs no request.
  if (m_fcmToken.empty() || Preferences::GetText(kServerToken) == MarkOf(m_fcmToken)) return;
  GameInfo::Instance().Send_ReqPushNotifiTokenSet(m_fcmToken,
                                                  Bound(this, &LocalPushNotificationManager::OnPushNotifiTokenSet));
}

void LocalPushNotificationManager::OnPushNotifiTokenSet(int, const PktMsgType* reply) {
  // The mark is made from the token in the reply, not from m_fcmToken. Without a reply of this
  // type nothing is noted, and the next SendPushToken tries again.
  if (const auto* known = dynamic_cast<const PktInfoPushNotiSetToken*>(reply))
    Preferences::SetText(kServerToken, MarkOf(known->token_.str_));
}

void LocalPushNotificationManager::OnSetSubscribe(const Topics& topicList) {
  // Without a token there is no device to name in the address.
  if (!m_fcmToken.empty() && !topicList.empty()) Run(SendPostRequest(topicList));
}

// The list is taken by value: the routine goes on over many frames, when the caller's list may be
// gone.
Routine LocalPushNotificationManager::SendPostRequest(Topics topicList) {
  const Config& config = AppMgr::Configuration();
  const std::string device = config.PushTopicAddr + "/iid/v1/" + m_fcmToken + "/rel/topics/";
  const Web::Fields headers = {{"authorization", "key=" + config.GetPushServerKey()}};
  for (const std::string& topic : topicList) {
    // One request at a time; the next topic follows when this one is done, whatever its outcome.
    const std::shared_ptr<WebRequest> request = Web::Post(device + topic, headers);
    while (!request->done()) co_yield NextFrame();
  }
}

// ---- What a request for the account's data brought

void LocalPushNotificationManager::OnNet_RefrashUserInfo(int result, const PktMsgType*) {
  // After a failed request the two bars keep what they show.
  if (result == 0) RenewLobby({"TopPanel", "GoodsPopup"});
}
