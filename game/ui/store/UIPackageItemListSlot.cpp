/*
 * Fills one row of a package's contents and keeps its reward, so that a click can open the
 * details.
 */
#include "game/ui/store/UIPackageItemListSlot.h"

#include "game/data/GameTable_Stores.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"

REGISTER_CLASS(UIPackageItemListSlot)

void UIPackageItemListSlot::UpdateSlot(const GameTable::Random::Param& row) {
  _rewarddata = RewardOf(row);
  GameSupport::UpdateSlotByRewardData(_rewarddata, *kItemFrameSpr, *kItemGradeSpr, *kItemBGSpr, *kItemCountLabel,
                                      *kItemIconTex, kItemGoodsSpr.get());
  // This and the frame's sprite have to come after the shared call, which is handed both parts and
  // may set them itself.
  kItemCountLabel.Show(false);  // the name tells how many
  kItemFrameSpr->sprite = "itembgSlot_size";
  FLocalizeString::SetLabel(kTextLabel, GameSupport::GetProductName(_rewarddata));
}

void UIPackageItemListSlot::OnClick_Slot() {
  if (_rewarddata.GetRewardType() != eREWARDTYPE::GOODS) GameSupport::OpenRewardTableDataInfoPopup(_rewarddata);
}
