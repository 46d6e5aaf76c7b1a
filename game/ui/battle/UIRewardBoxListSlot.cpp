/*
 * Shows a reward either in a closed box or already unpacked. UpdateSlot copies the reward and
 * fills the item slot in both cases, so Open just has to make it visible and start the box's
 * tweens. The box object switches itself off after Opendelay, by a delayed call that UpdateSlot
 * drops when the slot is used again.
 */
#include "game/ui/battle/UIRewardBoxListSlot.h"

#include "game/state/GameInfo.h"

REGISTER_CLASS(UIRewardBoxOpen)
REGISTER_CLASS(UIRewardBoxListSlot)

void UIRewardBoxOpen::OnEnabled() {
  // Both tweens go back to their start at each enabling, so a box used again doesn't keep its
  // opened look.
  boxScale->ToStart();
  slotScale->ToStart();
}

void UIRewardBoxOpen::OpenBox() {
  boxScale->Restart();
  slotScale->Restart();
  Later("CloseBox", Opendelay, &UIRewardBoxOpen::CloseBox);
}

void UIRewardBoxListSlot::UpdateSlot(int index, int boxtype, const RewardData* rewarddata) {
  _index = index;
  kHeartSpr.Show(false);
  kMonthSpr.Show(false);
  // Without a reward the slot keeps its former content, apart from the two marks hidden above.
  if (!rewarddata) return;
  _rewarddata = *rewarddata;
  _bopen = _rewarddata.bNew;
  kOpen->DropCalls("CloseBox");  // the slot may have shown another one
  kOpen.Show(!_bopen);
  kBoxSpr.Show(!_bopen);
  kBoxSpr->sprite = boxtype != 0 ? "icon_box2" : "icon_box";
  kItemListSlot->SetActive(_bopen);
  FillItem();
  if (!_bopen) return;
  kItemListSlot->object().SetLocalScale(Vec3::One());
  kHeartSpr.Show(_rewarddata.ChangeGrade);
  kMonthSpr.Show(_rewarddata.MonthGrade);
}

void UIRewardBoxListSlot::FillItem() {
  constexpr auto kResult = UIItemListSlot::ePosType::Result;
  const GameInfo& info = GameInfo::Instance();
  auto show = [&](auto thing) {
    // Something that GameInfo doesn't find leaves the item slot untouched.
    if (thing) kItemListSlot->UpdateSlot(kResult, _index, std::move(thing));
  };
  switch (_rewarddata.GetRewardType()) {
    case eREWARDTYPE::GOODS:
      return kItemListSlot->UpdateSlot(kResult, _index, _rewarddata, false);
    case eREWARDTYPE::WEAPON:
      return show(info.GetWeaponData(_rewarddata.UID));
    case eREWARDTYPE::GEM:
      return show(info.GetGemData(_rewarddata.UID));
    case eREWARDTYPE::CARD:
      return show(info.GetCardData(_rewarddata.UID));
    case eREWARDTYPE::ITEM:
      if (auto item = info.GetItemData(_rewarddata.UID))
        kItemListSlot->UpdateSlot(kResult, _index, std::move(item), _rewarddata.Value);
      return;
    default:
      return;
  }
}

void UIRewardBoxListSlot::Open() {
  _bopen = true;
  kItemListSlot->SetActive(true);
  kOpen->OpenBox();
}
