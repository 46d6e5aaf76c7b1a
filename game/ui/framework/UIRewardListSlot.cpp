/*
 * Draws one reward and decides who answers a tap: first an owner that answers all, then nobody for
 * goods or slots without a popup, then any other owner, and last the general info popup.
 */
#include "game/ui/framework/UIRewardListSlot.h"

#include "game/rules/GameSupport.h"

REGISTER_CLASS(UIRewardListSlot)

void UIRewardListSlot::UpdateSlot(const RewardData* rewardData, bool bshowpopup, bool binactive) {
  _showpopup = bshowpopup;
  // Reset first, so that a slot reused with null doesn't answer for its former reward.
  _rewarddata.reset();
  if (rewardData) _rewarddata = *rewardData;
  if (rewardData)
    GameSupport::UpdateSlotByRewardData(*rewardData, *kFrmGradeSpr, *kGradeSpr, *kBGSpr, *kCountLabel, *kIconTex,
                                        nullptr, kGoodsUnit.get(), nullptr);
  IsInActive(binactive);
}

void UIRewardListSlot::OnClick_Slot() {
  if (!_rewarddata) return;
  auto* owner = ParentGO ? ParentGO->Own<RewardSlotOwner>() : nullptr;
  if (owner && owner->AnswersAll()) return owner->OnClick_Slot(*_rewarddata, *this);
  if (!_showpopup || _rewarddata->GetRewardType() == eREWARDTYPE::GOODS) return;
  if (owner) return owner->OnClick_Slot(*_rewarddata, *this);
  GameSupport::OpenRewardTableDataInfoPopup(*_rewarddata);
}
