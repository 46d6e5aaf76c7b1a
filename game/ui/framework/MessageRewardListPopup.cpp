#include "game/ui/framework/MessageRewardListPopup.h"

#include "engine/base/Log.h"

void MessageRewardListPopup::RewardListMessage(const std::string&, const std::string&, const std::vector<RewardData>&,
                                               OnMessageRewardCallBack) {
  NOT_BUILT;
}
void MessageRewardSpecialPopup::RewardSpecialMessage(const std::string&, const std::string&, const RewardData&) {
  NOT_BUILT;
}
