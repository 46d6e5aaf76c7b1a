/*
 * Shows what a draw brought and leads from there to the greeting of new cards, to another draw or
 * back to the lobby. InitComponent reads GameInfo's RewardList, decides whether a greeting is due
 * and picks the buttons accordingly; Renewal then fills in the points, the price of a repeat and
 * the item slots. Two members outlive a single opening: the remembered marks of new rewards and
 * the flag that the desire effect was shown. Both belong to one draw, so closing and drawing again
 * must each reset them before the next rewards are displayed.
 */
#include <algorithm>

#include "game/app/ResourceMgr.h"
#include "game/data/CardData.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/story/cutscene/LobbyCurtain.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/store/gacha/UIGachaPanel.h"

using EParamType = UIValue::EParamType;

// All that came of a draw. New cards greet the player before it can be closed.
class UIGachaResultPopup : public FComponent, public ItemSlotOwner {
  CLASS(UIGachaResultPopup, FComponent)
 public:
  Part<TextLabel> kNewCardLabel;
  Part<PushButton> kBackBtn, kNextBtn, kCloseBtn, kReBtn;
  Part<UIGoodsUnit> kRePrice;
  Part<SceneObject> kMileage;
  Part<UIGoodsUnit> kPointGoodsUnit;
  Part<SceneObject> kDesire;
  Part<UIGoodsUnit> kDesireGoodsUnit;
  Part<SceneObject> kDesirePointMaxObj;
  std::vector<Part<UIItemListSlot>> kItemList;
  Part<UIItemListSlot> kSingleItem;  // in the middle, when it is all that came
  Part<TextLabel> kSingleNameLabel;

  void OnClick_NextBtn();
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_ReBtn();
  void DesireEffectHide();

  void OnClickClose() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  // The back key is refused while the new card label is up; a popup without that label has nothing
  // to wait for.
  bool IsBackButton() const override { return !kNewCardLabel || !kNewCardLabel->object().Live(); }

 private:
  void MakeDesireEffect();
  void ShowReward(UIItemListSlot& slot, int index, const RewardData& reward);

  std::vector<bool> _newlist;  // which were new: greeting the player ends that
  // Made at the first chance and then kept; it can stay null, so each use tests it.
  Ref<SceneObject> DesireEff;
  bool _bIsActiveEff = false;  // it was shown for this draw
};
DESCRIBE(UIGachaResultPopup, kNewCardLabel, kBackBtn, kNextBtn, kCloseBtn, kReBtn, kRePrice, kMileage, kPointGoodsUnit,
         kDesire, kDesireGoodsUnit, kDesirePointMaxObj, kItemList, kSingleItem, kSingleNameLabel)
OPERATIONS(UIGachaResultPopup, OnClick_NextBtn, OnClick_BackBtn, OnClick_ReBtn, DesireEffectHide)
REGISTER_CLASS(UIGachaResultPopup)

void UIGachaResultPopup::MakeDesireEffect() {
  // An effect from an earlier opening is reused, switched off until InitComponent decides to show
  // it.
  if (DesireEff) return DesireEff->SwitchOn(false);
  if (!_manager || !_manager->GetUI("GoodsPopup")) return;
  constexpr float kHigh = 0.9f * 360;  // of half the screen
  DesireEff = ResourceMgr::Instance().Instantiate("effect", "Effect/UI/prf_fx_ui_desiregacha_marble.prefab", true);
  if (!DesireEff) return;
  // Parent first: the local position below is measured from the popup.
  DesireEff->HangUnder(&object(), false);
  DesireEff->SetLocal({{0, kHigh, 0}, {}, Vec3::One()});
}

void UIGachaResultPopup::InitComponent() {
  MakeDesireEffect();
  const GameInfo& info = GameInfo::Instance();
  const std::vector<RewardData>& rewards = GameInfo::Instance().RewardList();
  // Only new cards call for a greeting. A new weapon gets its mark in the list but leaves the
  // close buttons available.
  const bool greets = std::ranges::any_of(
      rewards, [&](const RewardData& reward) { return reward.bNew && info.GetCardData(reward.UID); });
  // Copied only while empty. When InitComponent runs again after the greetings, bNew is gone from
  // the rewards and the close buttons appear, yet the slots still show their marks from this copy.
  if (_newlist.empty())
    for (const RewardData& reward : rewards) _newlist.push_back(reward.bNew);

  kNewCardLabel.Show(greets);
  kNextBtn.Show(greets);
  kBackBtn.Show(!greets);
  kCloseBtn.Show(!greets);
  kReBtn.Show(!greets && !GameSupport::IsTutorial() && !(_manager && _manager->IsActiveUI("PackagePopup")));
  LobbyCurtain::ShowCursor();
  // The exchange stands last, so the flag is set only when there are points and an effect to show.
  // A second InitComponent for the same draw finds it set and leaves the effect off.
  if (info.RewardGachaDesirePoint > 0 && DesireEff && !std::exchange(_bIsActiveEff, true)) DesireEff->SwitchOn(true);
}

void UIGachaResultPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  GameInfo& info = GameInfo::Instance();
  const int supporter = info.RewardGachaSupporterPoint, desire = info.RewardGachaDesirePoint;
  kMileage.Show(supporter != 0);
  kPointGoodsUnit->InitGoodsUnit(eGOODSTYPE::SUPPORTERPOINT, supporter, false, false);
  kDesire.Show(desire != 0);
  kDesireGoodsUnit->InitGoodsUnit(eGOODSTYPE::DESIREPOINT, desire, false, false);
  // Needs both: this draw gave desire points, and the player's total has reached the limit.
  kDesirePointMaxObj.Show(desire != 0 &&
                          info.UserData().Goods[+eGOODSTYPE::DESIREPOINT] >= Tables::Config().LimitMaxDP);

  const auto* draws = _manager ? _manager->GetActiveUI<UIGachaPanel>("GachaPanel") : nullptr;
  // The price comes from the panel's last draw by way of its store row; if any link is missing,
  // the price is hidden.
  const auto* again = draws ? draws->SameDraw() : nullptr;
  const auto* price = again ? Tables::Game().FindStore(again->StoreID) : nullptr;
  kRePrice.Show(price);
  if (price) kRePrice->InitGoodsUnit(*price);

  // The number of rewards differs between draws: after ten and then one, nine old slots would
  // otherwise stay visible.
  for (const Part<UIItemListSlot>& slot : kItemList) slot.Show(false);
  const std::vector<RewardData>& rewards = info.RewardList();
  const bool single = rewards.size() == 1;
  kSingleItem.Show(single);
  kSingleNameLabel.Show(single);
  if (single) {
    FLocalizeString::SetLabel(kSingleNameLabel, GameSupport::GetProductName(rewards.front()));
    return ShowReward(*kSingleItem, 0, rewards.front());
  }
  // Rewards beyond the last slot aren't displayed: twelve rewards and ten slots show the first
  // ten.
  for (std::size_t i = 0; i < std::min(rewards.size(), kItemList.size()); ++i)
    ShowReward(*kItemList[i], static_cast<int>(i), rewards[i]);
}

void UIGachaResultPopup::ShowReward(UIItemListSlot& slot, int index, const RewardData& reward) {
  constexpr auto kResult = UIItemListSlot::ePosType::Result;
  const GameInfo& info = GameInfo::Instance();
  slot.object().SwitchOn(true);
  slot.ParentGO = &object();
  const eREWARDTYPE type = reward.GetRewardType();
  // The UID is looked up in the collection that fits the type; for items the value goes along as
  // well. A reward of another type leaves the slot switched on but not updated.
  if (type == eREWARDTYPE::WEAPON) slot.UpdateSlot(kResult, index, info.GetWeaponData(reward.UID));
  if (type == eREWARDTYPE::GEM) slot.UpdateSlot(kResult, index, info.GetGemData(reward.UID));
  if (type == eREWARDTYPE::CARD) slot.UpdateSlot(kResult, index, info.GetCardData(reward.UID));
  if (type == eREWARDTYPE::ITEM) slot.UpdateSlot(kResult, index, info.GetItemData(reward.UID), reward.Value);
  // The index counts in both RewardList and _newlist. With a shorter or cleared list the slot
  // simply isn't marked as new.
  slot.SetActiveNew(index < static_cast<int>(_newlist.size()) && _newlist[index]);
}

void UIGachaResultPopup::DesireEffectHide() {
  if (DesireEff) DesireEff->SwitchOn(false);
}

void UIGachaResultPopup::OnClick_NextBtn() {
  if (bClose()) return;
  DesireEffectHide();
  DirectorUIManager::Instance().PlayGachaNewCardGreeings();
}

void UIGachaResultPopup::OnClick_ReBtn() {
  if (bClose()) return;
  DesireEffectHide();
  auto* draws = _manager ? _manager->GetActiveUI<UIGachaPanel>("GachaPanel") : nullptr;
  if (!draws) return;
  // Without this the next draw would keep the marks of this one, since InitComponent fills the
  // list only when it is empty. It happens after the panel was found, so a popup that stays open
  // keeps its marks.
  _newlist.clear();
  _bIsActiveEff = false;
  SetUIActive(false, true);
  draws->ReGacha();
}

void UIGachaResultPopup::OnClickClose() {
  constexpr int kDrawLesson = 10, kLessonBehindIt = 9;
  if (bClose()) return;
  DesireEffectHide();
  _newlist.clear();
  _bIsActiveEff = false;
  Base::OnClickClose();
  // Only the tutorial's state 10 goes on from here; any other closing ends above. State and step
  // are stored before the popup is opened, so that it can read them.
  if (!GameSupport::IsTutorial() || GameInfo::Instance().UserData().GetTutorialState() != kDrawLesson) return;
  UIValue::Instance().SetValue(EParamType::TutorialState, kLessonBehindIt);
  UIValue::Instance().SetValue(EParamType::TutorialStep, kLessonBehindIt);
  if (_manager) _manager->ShowUI("TutorialPopup", false);
}
