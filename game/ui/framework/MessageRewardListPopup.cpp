#include "game/ui/framework/MessageRewardListPopup.h"

#include "game/state/GameInfo.h"
#include "game/ui/framework/UIRewardListPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"

template <class T>
static T* Opened(const char* name) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? dynamic_cast<T*>(lobby->ShowUI(name, true)) : nullptr;
}

void MessageRewardListPopup::RewardListMessage(const std::string& Title, const std::string& Msg,
                                               const std::vector<RewardData>& rewards,
                                               OnMessageRewardCallBack callback) {
  if (!LobbyUIManager::Instance()) return;
  auto* popup = Opened<UIRewardListPopup>("RewardListPopup");
  const std::vector<RewardData> shown = rewards;  // they may be the account's own
  GameInfo::Instance().RewardList() = shown;
  if (popup) popup->InitPopup(Title, Msg, shown, std::move(callback));
}

void MessageRewardSpecialPopup::RewardSpecialMessage(const std::string& Title, const std::string& Msg,
                                                     const RewardData& reward) {
  if (auto* popup = Opened<UIRewardSpecialPopup>("RewardSpecialPopup")) popup->InitPopup(Title, Msg, reward);
}
