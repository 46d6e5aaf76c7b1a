/*
 * Two static entry points that show rewards in the lobby, a whole list or a single one.
 */
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/data/RewardData.h"

using OnMessageRewardCallBack = std::function<void()>;

// Shows in the lobby what the player got.
class MessageRewardListPopup {
 public:
  static void RewardListMessage(const std::string& Title, const std::string& Msg,
                                const std::vector<RewardData>& rewards, OnMessageRewardCallBack callback = {});
};

// For a single reward, on a screen of its own; there is no callback to carry on with.
class MessageRewardSpecialPopup {
 public:
  static void RewardSpecialMessage(const std::string& Title, const std::string& Msg, const RewardData& reward);
};
