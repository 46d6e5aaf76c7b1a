/*
 * Shows one kind of ticket with up to two draws, a pair of display rows handed in by the panel.
 * Each row leads to a store row, which gives the number of draws, the price and the ticket's item.
 * Presses go back to the panel as the display row's ID.
 */
#include "game/ui/store/gacha/UIGachaTicketListSlot.h"

#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/store/Sales.h"
#include "game/ui/store/gacha/UIGachaPanel.h"

REGISTER_CLASS(UIGachaTicketListSlot)

// Texts

void UIGachaTicketListSlot::UpdateSlot(int, const DisplayGoods* data1, const DisplayGoods* data2) {
  _datalist = {data1, data2};
  if (!data1) return;
  kBasicSpr->sprite = data1->Icon;
  FLocalizeString::SetLabel(kGachaTicketDescLabel, data1->Description);
  // A starting value: InitBtn replaces it when a draw is paid with an item.
  FLocalizeString::SetLabel(kGoodsTextLabel, Phrase::kOwned, {0});
  for (std::size_t i = 0; i < std::min(kNoLabel.size(), _datalist.size()); ++i) InitBtn(i);
}

void UIGachaTicketListSlot::InitBtn(std::size_t index) {
  const auto* store = _datalist[index] ? Tables::Game().FindStore(_datalist[index]->StoreID) : nullptr;
  if (!store) return;
  FLocalizeString::SetLabel(kNoLabel[index], std::to_string(store->ProductValue));
  if (index < kTextLabel.size()) FLocalizeString::SetLabel(kTextLabel[index], Sale::kDraws);
  // Covered until proven affordable: with 7 tickets and a price of 10 it stays covered, with 10 it
  // opens. A price that isn't an item leaves the cover on.
  if (index < kDisabledSpr.size()) kDisabledSpr[index].Show(true);
  if (store->PurchaseType != +eREWARDTYPE::ITEM) return;
  const int owned = GameInfo::Instance().GetItemIDCount(store->PurchaseIndex);
  if (index < kDisabledSpr.size()) kDisabledSpr[index].Show(owned < GameSupport::PriceOf(*store));
  FLocalizeString::SetLabel(kGoodsTextLabel, Phrase::kOwned, {owned});
  const GameTable::Item::Param* ticket = Tables::Game().FindItem(store->PurchaseIndex);
  if (index == 0 && ticket) kTicketTex->texture = LoadIcon("Item/" + ticket->Icon);
}

void UIGachaTicketListSlot::OnClick_GachaBtnUnit(int index) {
  auto* screen = ParentGO ? ParentGO->Own<UIGachaPanel>() : nullptr;
  const bool isButton = index >= 0 && index < static_cast<int>(_datalist.size());
  // The second row may be null, and then its button does nothing.
  if (screen && isButton && _datalist[index]) screen->SendStoreDisplayID(_datalist[index]->ID);
}

void UIGachaTicketListSlot::OnClick_PercentageBtn() {
  if (!_datalist[0]) return;
  // Set before the popup opens, so that it can read it. This is the store row's ID, not the
  // display row's that the buttons send.
  UIValue::Instance().SetValue(UIValue::EParamType::GachaDetailStoreID, _datalist[0]->StoreID);
  if (FManager* screens = FManager::Current()) screens->ShowUI("GachaDetailPopup", true);
}
