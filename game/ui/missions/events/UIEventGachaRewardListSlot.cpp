/*
 * Fills one slot of a prize list from a row of the reward table. UpdateSlot stores the row, the
 * count and the reward built from them, and only then calls SetSlotItem, which draws from these
 * fields; a click later reads the same ones. PrizesOf supplies the rows for one event and step.
 */
#include "game/ui/missions/events/UIEventGachaRewardListSlot.h"

#include "game/data/GameTable_Events.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

REGISTER_CLASS(UIEventGachaRewardListSlot)

std::vector<const GameTable::EventResetReward::Param*> PrizesOf(int event, int step) {
  return Tables::Game().FindAllEventResetReward(
      [=](const GameTable::EventResetReward::Param& row) { return row.EventID == event && row.RewardStep == step; });
}

void UIEventGachaRewardListSlot::UpdateSlot(const Row* row, int itemCount, bool isTable) {
  // Without a row the slot keeps what it showed before.
  if (!row) return;
  RewardData = row;
  m_itemCount = itemCount;
  reward = {row->ProductType, row->ProductIndex, row->ProductValue};
  kRare.Show(row->ResetFlag == 1);
  kNormal.Show(row->ResetFlag != 1);
  SetSlotItem(isTable);
}

void UIEventGachaRewardListSlot::SetSlotItem(bool isTable) {
  for (const auto& sprite : {kNewSpr, kLockSpr, kSelSpr}) sprite.Show(false);
  kSortLabel.Show(false);
  GameSupport::UpdateSlotByRewardData(reward, *kFrmGradeSpr, *kGradeSpr, *kBGSpr, *kCountLabel, *kIconTex,
                                      kIconSpr.get(), nullptr, nullptr);
  // This comes after the shared helper, which is handed the same label, so that this text is the
  // one that stays.
  FLocalizeString::SetLabel(kCountLabel, +eTEXTID::GOODSTEXT, {RewardData->ProductValue});
  FLocalizeString::SetLabel(kNameLabel, GameSupport::GetProductName(reward));

  // A full box shows the row's own count as what is left. Otherwise, with none left of 5, the
  // label reads 0/5 with the 0 in red, and kInActiveSpr is shown.
  const int left = isTable ? RewardData->RewardCnt : m_itemCount;
  kInActiveSpr.Show(left < 1);
  FLocalizeString::SetLabel(kcountLabel, left < 1 ? "[ff0000]{0}[-]/{1}" : "{0}/{1}", {left, RewardData->RewardCnt});
}

void UIEventGachaRewardListSlot::OnClick_ItemSlot() {
  // Rewards of type GOODS open no info popup.
  if (RewardData && reward.GetRewardType() != eREWARDTYPE::GOODS) GameSupport::OpenRewardTableDataInfoPopup(reward);
}
