/*
 * Opens a lobby screen and hands it the texts and rewards to show. The list version also leaves
 * its rewards in GameInfo, even if the screen couldn't be opened; without a lobby it returns at
 * once and the callback never runs.
 */
#include "game/ui/framework/MessageRewardListPopup.h"

#include "game/state/GameInfo.h"
#include "game/ui/framework/UIRewardListPopup.h"
#include "game/ui/lobby/LobbyScreens.h"

void MessageRewardListPopup::RewardListMessage(const std::string& Title, const std::string& Msg,
                                               const std::vector<RewardData>& rewards,
                                               OnMessageRewardCallBack callback) {
  if (!LobbyUIManager::Instance()) return;
  auto* popup = dynamic_cast<UIRewardListPopup*>(OpenScreen("RewardListPopup"));
  const std::vector<RewardData> shown = rewards;  // they may be the account's own
  // The copy above is needed because rewards may refer to this very list, which is overwritten
  // here.
  GameInfo::Instance().RewardList() = shown;
  if (popup) popup->InitPopup(Title, Msg, shown, std::move(callback));
}

void MessageRewardSpecialPopup::RewardSpecialMessage(const std::string& Title, const std::string& Msg,
                                                     const RewardData& reward) {
  if (auto* popup = dynamic_cast<UIRewardSpecialPopup*>(OpenScreen("RewardSpecialPopup")))
    popup->InitPopup(Title, Msg, reward);
}
