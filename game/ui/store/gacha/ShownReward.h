#pragma once
#include <vector>

#include "game/data/RewardData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIValue.h"

// The reward that the cut scene of a draw is at, or none.
inline const RewardData* ShownReward() {
  const std::vector<RewardData>& rewards = GameInfo::Instance().RewardList();
  const int index = UIValue::Instance().GetValueOr(UIValue::EParamType::GachaRewardIndex, -1);
  return index >= 0 && index < static_cast<int>(rewards.size()) ? &rewards[index] : nullptr;
}
