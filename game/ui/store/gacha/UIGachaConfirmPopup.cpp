/*
 * Looks up the reward that ShownReward() gives among the things the player owns, then shows its
 * grade, its name and whether it is new. InitComponent does the lookup, keeps the name and starts
 * the clip; Renewal writes the kept name into the labels, so it depends on InitComponent having
 * run. Without a reward both leave the popup as it is.
 */
#include "game/data/CardData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/WeaponData.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/story/cutscene/LobbyCurtain.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/store/gacha/ShownReward.h"

// Names a reward of a draw while its cut scene opens it.
class UIGachaConfirmPopup : public FComponent {
  CLASS(UIGachaConfirmPopup, FComponent)
 public:
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kNameBGLabel, kNameLabel;
  Part<SceneObject> kNew;

  void OnClick_SkipBtn() { DirectorUIManager::Instance().SkipGacha(); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  bool IsBackButton() const override { return false; }

 private:
  // Filled by InitComponent and read by Renewal.
  std::string itemName;
};
DESCRIBE(UIGachaConfirmPopup, kGradeSpr, kNameBGLabel, kNameLabel, kNew)
OPERATIONS(UIGachaConfirmPopup, OnClick_SkipBtn)
REGISTER_CLASS(UIGachaConfirmPopup)

void UIGachaConfirmPopup::InitComponent() {
  enum { kPlainClip, kRareClip };
  const RewardData* reward = ShownReward();
  if (!reward) return;
  int grade = 0;
  // Generic because the four getters return different types, which share TableData with a Grade
  // and a Name. If nothing is found, grade stays 0, so no grade picture is chosen and the plain
  // clip plays.
  const auto take = [&](const auto& owned) {
    if (!owned || !owned->TableData) return;
    grade = owned->TableData->Grade;
    itemName = Text(owned->TableData->Name);
  };
  const GameInfo& info = GameInfo::Instance();
  const eREWARDTYPE type = reward->GetRewardType();
  if (type == eREWARDTYPE::CARD) take(info.GetCardData(reward->UID));
  if (type == eREWARDTYPE::WEAPON) take(info.GetWeaponData(reward->UID));
  if (type == eREWARDTYPE::GEM) take(info.GetGemData(reward->UID));
  if (type == eREWARDTYPE::ITEM) take(info.GetItemData(reward->UID));

  // Gems and items get no grade picture, and they count as rare one grade earlier.
  const bool isSmall = type == eREWARDTYPE::GEM || type == eREWARDTYPE::ITEM;
  kGradeSpr.Show(!isSmall);
  if (!isSmall && grade > 0) ShowGrade(kGradeSpr, grade);
  kNew.Show(reward->bNew);
  // A gem of grade 3 plays kRareClip, while a card of grade 3 plays kPlainClip and needs grade 4
  // for the other.
  PlayAnimtion(grade >= (isSmall ? 3 : 4) ? kRareClip : kPlainClip);
  LobbyCurtain::ShowCursor();
}

void UIGachaConfirmPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!ShownReward()) return;
  FLocalizeString::SetLabel(kNameBGLabel, itemName);
  FLocalizeString::SetLabel(kNameLabel, itemName);
}
