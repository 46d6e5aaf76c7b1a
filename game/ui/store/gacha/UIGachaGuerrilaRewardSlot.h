#pragma once
#include <memory>

#include "game/data/ServerData.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIRewardListSlot.h"

struct GllaMissionData;
struct PktMsgType;

// What a number of draws earns for a time. A tap takes it once it is earned; otherwise it tells more of it.
class UIGachaGuerrilaRewardSlot : public FSlot, public RewardSlotOwner {
  CLASS(UIGachaGuerrilaRewardSlot, FSlot)
 public:
  Part<SceneObject> kReceiveObj, kReceiveEffObj;  // taken, and earned
  Part<AtlasSprite> kGoalSpr;
  Part<UIRewardListSlot> kRewardListSlot;

  void UpdateSlot(std::shared_ptr<GuerrillaMissionData> mission);
  void OnClick_Slot(const RewardData& reward, UIRewardListSlot& slot) override;

 private:
  RewardData Reward() const;
  void OnRewardGuerrillMission(int result, const PktMsgType* pktmsg);

  std::shared_ptr<GuerrillaMissionData> _guerrillaMissionData;
};
DESCRIBE(UIGachaGuerrilaRewardSlot, kReceiveObj, kReceiveEffObj, kGoalSpr, kRewardListSlot)
