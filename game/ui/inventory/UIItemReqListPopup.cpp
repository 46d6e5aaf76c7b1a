/*
 * Lists what a step costs in a popup and runs the caller's callback when the player agrees.
 * ShowItemReqListPopup looks the popup up in the lobby and hands it texts, cost and callback; the
 * cost is turned into _rewardDataList, and the list draws its rows from that through the two
 * functions bound in OnCreated. The colours only inform: a yes runs the callback even when
 * something is short, so that decision stays with the callback.
 */
#include "game/app/AppMgr.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/inventory/ItemReqListPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"

// What a step needs, each thing in red that the player has too little of.
class UIItemReqListPopup : public FComponent {
  CLASS(UIItemReqListPopup, FComponent)
 public:
  using OnClickOKCallBack = ItemReqListPopup::OnClickOKCallBack;

  Part<TextLabel> kTitleLabel, kDescLabel;
  Part<FList> _ItemListInstance;

  void InitItemReqListPopup(const std::string& title, const std::string& desc,
                            const GameTable::ItemReqList::Param& cost, OnClickOKCallBack callback);
  void OnClick_YesBtn();
  void OnClick_NoBtn() { OnClickClose(); }

  void OnCreated() override;

 private:
  void SetItemReqList(const GameTable::ItemReqList::Param& cost);
  int _GetItemElementCount() { return static_cast<int>(_rewardDataList.size()); }
  void _UpdateItemListSlot(int index, UIRewardListSlot& slot);

  std::vector<RewardData> _rewardDataList;
  OnClickOKCallBack CallBackOK;
};
DESCRIBE(UIItemReqListPopup, kTitleLabel, kDescLabel, _ItemListInstance)
OPERATIONS(UIItemReqListPopup, OnClick_YesBtn, OnClick_NoBtn)
REGISTER_CLASS(UIItemReqListPopup)

UIItemReqListPopup* ItemReqListPopup::GetItemReqListPopupPopup() {
  // Outside the lobby scene this gives null, and ShowItemReqListPopup then does nothing: no popup
  // appears and the callback is never run.
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || AppMgr::Instance().SceneType != AppMgr::eSceneType::Lobby) return nullptr;
  return dynamic_cast<UIItemReqListPopup*>(lobby->GetUI("ItemReqListPopup"));
}

void ItemReqListPopup::ShowItemReqListPopup(const UIText& title, const UIText& desc,
                                            const GameTable::ItemReqList::Param& cost, OnClickOKCallBack callback) {
  if (UIItemReqListPopup* popup = GetItemReqListPopupPopup())
    popup->InitItemReqListPopup(title, desc, cost, std::move(callback));
}

void UIItemReqListPopup::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->Shows(this, &UIItemReqListPopup::_GetItemElementCount, &UIItemReqListPopup::_UpdateItemListSlot);
}

void UIItemReqListPopup::InitItemReqListPopup(const std::string& title, const std::string& desc,
                                              const GameTable::ItemReqList::Param& cost, OnClickOKCallBack callback) {
  SetUIActive(true, true);
  FLocalizeString::SetLabel(kTitleLabel, title);
  FLocalizeString::SetLabel(kDescLabel, desc);
  CallBackOK = std::move(callback);
  SetItemReqList(cost);
}

void UIItemReqListPopup::SetItemReqList(const GameTable::ItemReqList::Param& cost) {
  constexpr std::size_t kFitsTheView = 4;
  std::vector<int> ids, counts;
  GameSupport::SetMatList(cost, ids, counts);
  // The rows have to be complete before UpdateList below, since the list asks _GetItemElementCount
  // for their number. Items come first, then gold, then cash, and a price of 0 gets no row.
  _rewardDataList.clear();
  for (std::size_t i = 0; i < ids.size(); ++i) _rewardDataList.emplace_back(+eREWARDTYPE::ITEM, ids[i], counts[i]);
  if (cost.Gold > 0) _rewardDataList.emplace_back(+eREWARDTYPE::GOODS, +eGOODSTYPE::GOLD, cost.Gold);
  if (cost.GoodsValue > 0) _rewardDataList.emplace_back(+eREWARDTYPE::GOODS, +eGOODSTYPE::CASH, cost.GoodsValue);
  _ItemListInstance->SetListInactive();
  // Up to four rows are centred, more start at the left so that the list scrolls from its first
  // row. Three items and gold make 4 and are centred; with cash added they are 5 and go left.
  _ItemListInstance->ScrollView->contentAlign = _rewardDataList.size() <= kFitsTheView ? Pivot::Center : Pivot::Left;
  _ItemListInstance->UpdateList(true);
}

void UIItemReqListPopup::_UpdateItemListSlot(int index, UIRewardListSlot& slot) {
  const RewardData& needed = _rewardDataList[index];
  slot.UpdateSlot(&needed, false, false);
  GameInfo& info = GameInfo::Instance();
  const bool isItem = needed.GetRewardType() == eREWARDTYPE::ITEM;
  // Index means two things: the item's table id for an item, the kind of goods for gold and cash.
  const std::int64_t owned = isItem ? info.GetItemIDCount(needed.Index) : info.UserData().Goods[needed.Index];
  // Having exactly enough is green: 5 owned of 5 needed is green, 4 of 5 is red. Items show both
  // numbers, goods only the needed one.
  const eTEXTID colour = owned < needed.Value ? eTEXTID::RED_TEXT_COLOR : eTEXTID::GREEN_TEXT_COLOR;
  const std::string amount =
      isItem ? Text(Phrase::kOwnedOfNeeded, {owned, needed.Value}) : std::to_string(needed.Value);
  FLocalizeString::SetLabel(slot.kCountLabel, +colour, {amount});
}

void UIItemReqListPopup::OnClick_YesBtn() {
  if (bClose()) return;
  // The copy is taken and the popup closed before the call, because the callback may show this
  // same popup again. That would replace CallBackOK while it runs, and a close afterwards would
  // hide the new question.
  const OnClickOKCallBack callback = CallBackOK;
  OnClickClose();
  if (callback) callback();  // may ask for the next step
}
