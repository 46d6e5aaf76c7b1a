/*
 * Carries a sale from the price shown to the message after it, for popups that say through Offered
 * what is for sale. Renewal adds up what it brings, OnClick_SellBtn checks and perhaps asks,
 * SellItemList sends the request, and OnNetSell refreshes the screens and closes once the result
 * is 0. _receiveGold links the two ends: Renewal computes it and ShowSellMessage tells it.
 */
#include "game/ui/inventory/UISellPopupBase.h"

#include <algorithm>

#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

using Kind = OwnedThing::Kind;

void UISellPopupBase::Renewal(bool bChildren) {
  constexpr int kQuestions[] = {1089, 1090, 1091, 1092, 1467};  // by kind
  Base::Renewal(bChildren);
  const Sale sale = Offered();
  if (sale.kind == Kind::TabType_None) return;
  std::int64_t points = 0;
  std::string name;
  _receiveGold = 0;
  for (const std::int64_t uid : sale.uids) {
    const OwnedThing thing = OwnedThing::Find(sale.kind, uid);
    // Widened to 64 bits before multiplying, so that a large stack can't overflow: a price of 120
    // for 30 pieces adds 3600. With several uids the name left for the label is that of the last
    // one.
    _receiveGold += std::int64_t{thing.price} * sale.count;
    points += thing.points;
    name = thing ? Text(thing.name) : "";
  }
  FLocalizeString::SetLabel(kNameLabel, kQuestions[+sale.kind], {name});
  kPointUnit.Show(sale.kind == Kind::TabType_Weapon || sale.kind == Kind::TabType_Card);
  kPointUnit->InitGoodsUnit(eGOODSTYPE::SUPPORTERPOINT, points, false, false);
  const bool isBadge = sale.kind == Kind::TabType_Badge;
  kGoldUnit->InitGoodsUnit(isBadge ? eGOODSTYPE::BATTLECOIN : eGOODSTYPE::GOLD, _receiveGold, false, false);
}

void UISellPopupBase::OnClick_SellBtn() {
  enum { kBadgesAreGone = 3044, kValuable = 3129, kValuableGrade = 3 };
  if (bClose()) return;
  const Sale sale = Offered();
  const auto ask = [this](int question) {
    MessagePopup::OKCANCEL(eTEXTID::TITLE_SELL, question, Bound(this, &UISellPopupBase::SellItemList));
  };
  bool valuable = false;
  for (const std::int64_t uid : sale.uids) {
    const OwnedThing thing = OwnedThing::Find(sale.kind, uid);
    // One thing that can't be spared stops the whole sale, before anything is asked.
    if (thing && !thing.spare) return;
    valuable |= thing.grade >= kValuableGrade;
  }
  if (sale.kind == Kind::TabType_Badge) return ask(kBadgesAreGone);
  if (valuable) return ask(kValuable);
  SellItemList();
}

void UISellPopupBase::SellItemList() {
  const Sale sale = Offered();
  // The sale is captured by value, so the answer is handled with the very things that were sent,
  // whatever is selected by then.
  OwnedThing::Sell(sale.kind, sale.uids, sale.count, Bound(this, [this, sale](int result, const PktMsgType*) {
                     if (result == 0) OnNetSell(sale);
                   }));
}

void UISellPopupBase::OnNetSell(const Sale& sale) {
  RenewLobby({"TopPanel", "GoodsPopup"});
  OnSold(sale);
  ShowSellMessage(sale.kind);
  OnClickClose();
}

void UISellPopupBase::ShowSellMessage(OwnedThing::Kind kind) {
  enum { kGold = 3048, kBattleCoins = 3169 };
  Toast(kind == Kind::TabType_Badge ? kBattleCoins : kGold, {_receiveGold});
  _receiveGold = 0;
}
