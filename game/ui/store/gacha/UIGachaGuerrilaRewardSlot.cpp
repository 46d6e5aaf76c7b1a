/*
 * Shows one reward of a mission that counts draws, and requests it from the server when it can be
 * taken. UpdateSlot keeps the mission and compares it with the player's progress in the same
 * group; the two marks that it sets then decide what a tap does. UpdateSlot has to come first with
 * a mission that isn't null, since the other methods read the kept one.
 */
#include "game/ui/store/gacha/UIGachaGuerrilaRewardSlot.h"

#include "game/data/MissionData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UIGachaGuerrilaRewardSlot)

RewardData UIGachaGuerrilaRewardSlot::Reward() const {
  return {_guerrillaMissionData->RewardType, _guerrillaMissionData->RewardIndex, _guerrillaMissionData->RewardValue};
}

void UIGachaGuerrilaRewardSlot::UpdateSlot(std::shared_ptr<GuerrillaMissionData> mission) {
  _guerrillaMissionData = std::move(mission);
  const GuerrillaMissionData& shown = *_guerrillaMissionData;
  const RewardData reward = Reward();
  kRewardListSlot->ParentGO = &object();
  kRewardListSlot->UpdateSlot(&reward, true, false);
  // The goal is part of the picture's name, so a mission for 30 draws needs ico_GachaGauge_30.
  kGoalSpr->sprite = "ico_GachaGauge_" + std::to_string(shown.Count);
  // Missions of one group share a single progress record. Without a record neither mark is shown.
  const auto progress = FirstRecord(GameInfo::Instance().GllaMissionList(),
                                    [&](const GllaMissionData& one) { return one.GroupID == shown.GroupID; });
  const bool reached = progress && progress->Count >= shown.Count;
  // Step is the place in the group that is next to be taken. With enough draws and Step 2, the
  // mission of order 1 shows as taken, order 2 as ready, and order 3 shows neither.
  kReceiveObj.Show(reached && shown.GroupOrder < progress->Step);
  kReceiveEffObj.Show(reached && shown.GroupOrder == progress->Step);
}

void UIGachaGuerrilaRewardSlot::OnClick_Slot(const RewardData& reward, UIRewardListSlot&) {
  // The mark set by UpdateSlot is the test here: if it isn't showing, the tap opens the
  // description of the reward instead.
  if (!kReceiveEffObj || !kReceiveEffObj->Live()) return GameSupport::OpenRewardTableDataInfoPopup(reward);
  GameInfo::Instance().Send_ReqRewardGllaMission(_guerrillaMissionData->GroupID,
                                                 Bound(this, &UIGachaGuerrilaRewardSlot::OnRewardGuerrillMission));
}

void UIGachaGuerrilaRewardSlot::OnRewardGuerrillMission(int result, const PktMsgType*) {
  constexpr int kMissionReward = 3122;
  // On a failed request nothing is announced and the marks stay as they are.
  if (result != 0) return;
  // The callback renews the panel, which fills the slots again with the new progress.
  MessageRewardListPopup::RewardListMessage(Text(+eTEXTID::REWARD_POPUP_TITLE), Text(kMissionReward), {Reward()},
                                            [] { RenewLobby({"GachaPanel"}); });
}
