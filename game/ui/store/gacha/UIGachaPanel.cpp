/*
 * Runs the draw screen: it gathers the offers that are open, shows the selected one and carries a
 * draw from the tap to its cut scene. TakeOffers rebuilds tabs, tickets and wishes, and Renewal
 * does so each time before it shows the tab. A draw goes from SendStoreDisplayID through the buy
 * popup to OnMsg_Purchase, and the answer goes through OnNetPurchase and TakeDraws to PlayDraw.
 * These steps share _sendstoreid, which OnEnabled resets to -1. Store IDs and display row IDs are
 * different numbers, and DisplayOf leads from the first to the second.
 */
#include "game/ui/store/gacha/UIGachaPanel.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/MissionData.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/net/records/StoreRecords.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UIBannerSlot.h"
#include "game/ui/store/BuyPopup.h"
#include "game/ui/store/TimedWares.h"
#include "game/ui/store/gacha/UIGachaTicketListSlot.h"

REGISTER_CLASS(UIGachaPanel)

using EParamType = UIValue::EParamType;
using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;

constexpr int kOfThisScreen = 0;  // a display row's PanelType

// Several display rows may name one store; the first in the table is taken.
static const DisplayGoods* DisplayOf(int storeid) {
  const auto& rows = Tables::Client().StoreDisplayGoodss;
  const auto found = std::ranges::find(rows, storeid, &DisplayGoods::StoreID);
  return found == rows.end() ? nullptr : &*found;
}

static bool IsPaidWith(const DisplayGoods& display, eGOODSTYPE goods) {
  const GameTable::Store::Param* store = Tables::Game().FindStore(display.StoreID);
  return store && store->PurchaseIndex == +goods;
}

// ---- What is offered

void UIGachaPanel::OnCreated() {
  Base::OnCreated();
  _BannerListInstance->Shows(this, &UIGachaPanel::TabCount, &UIGachaPanel::FillTab);
  _TicketGachaListInstance->Shows(this, &UIGachaPanel::TicketCount, &UIGachaPanel::FillTicket);
  _DesireListInstance->Shows(this, &UIGachaPanel::WishCount, &UIGachaPanel::FillWish);
}

void UIGachaPanel::OnEnabled() {
  // Nothing has been drawn since the screen came up, so SameDraw has nothing to repeat.
  _sendstoreid = -1;
  Base::OnEnabled();
}

void UIGachaPanel::InitComponent() {
  // The table order is kept here untouched; OrderTickets builds the sorted list from it each time.
  _oriticketgachalist = Tables::Client().FindAllStoreDisplayGoods(
      [](const DisplayGoods& row) { return row.PanelType == kOfThisScreen && row.Type == "TICKET"; });
  TakeOffers(UIValue::Instance().GetValueOr(EParamType::GachaTab, std::string(), true));
  for (const Part<FList>* list : {&_BannerListInstance, &_TicketGachaListInstance, &_DesireListInstance})
    (*list)->UpdateList(true);
}

// What runs now. The first tab is selected unless there is one of that type.
void UIGachaPanel::TakeOffers(const std::string& selected) {
  MakeTabs();
  // A type that isn't found, the empty one of a first visit included, selects tab 0. With no tabs
  // at all _selectTab is 0 as well, so users must still compare it with TabCount().
  const auto tab = std::ranges::find(_gachatablist, selected, &GachaTabParam::Type);
  _selectTab = tab == _gachatablist.end() ? 0 : static_cast<int>(tab - _gachatablist.begin());
  OrderTickets();
  MakeWishes();
}

// Both draws, or none.
static void NameDraws(int store1, int store2, int& display1, int& display2) {
  const DisplayGoods* first = DisplayOf(store1);
  const DisplayGoods* second = DisplayOf(store2);
  // With one of the two missing, both targets keep what they had, so a tab doesn't end up with
  // half a pair.
  if (!first || !second) return;
  display1 = first->ID;
  display2 = second->ID;
}

// Those of the server come first, the last of them at the top.
void UIGachaPanel::MakeTabs() {
  _gachatablist.clear();
  for (const GameClientTable::GachaTab::Param& row : Tables::Client().GachaTabs)
    _gachatablist.push_back(
        {{}, {}, 0, row.Type, row.Category, row.TabIcon, row.BGTaxture, row.StoreID1, row.StoreID2, 0, 0});

  const DateTime now = GameSupport::GetCurrentServerTime();
  for (const auto& offer : GameInfo::Instance().ServerData().GachaCategoryList) {
    // Both ends count as open: an offer is still listed at exactly its EndDate and dropped after
    // it.
    if (offer->Type.empty() || now < offer->StartDate || now > offer->EndDate) continue;
    GachaTabParam tab{offer->StartDate, offer->EndDate, -1, offer->Type, 0, offer->UrlBtnImage, offer->UrlBGImage};
    // The server sends store IDs, but the tab's StoreID fields receive the IDs of display rows,
    // which is what the buttons and the mission lookup expect.
    NameDraws(offer->StoreID1, offer->StoreID2, tab.StoreID1, tab.StoreID2);
    NameDraws(offer->StoreID3, offer->StoreID4, tab.StoreID3, tab.StoreID4);
    _gachatablist.insert(_gachatablist.begin(), std::move(tab));
  }
}

// First those whose tickets the player has.
void UIGachaPanel::OrderTickets() {
  _ticketgachalist.clear();
  std::vector<const DisplayGoods*> others;
  // Rows are taken in pairs, one slot for two draws. An odd row at the end is left out: of five
  // rows, 0 to 3 are used. So the result has an even length, on which FillTicket relies.
  for (std::size_t i = 0; i + 1 < _oriticketgachalist.size(); i += 2) {
    const GameTable::Store::Param* store = Tables::Game().FindStore(_oriticketgachalist[i]->StoreID);
    if (!store) continue;
    // The ticket of the first row decides for the pair. Within each block the table order stays.
    auto& block = GameInfo::Instance().GetItemIDCount(store->PurchaseIndex) > 0 ? _ticketgachalist : others;
    block.insert(block.end(), {_oriticketgachalist[i], _oriticketgachalist[i + 1]});
  }
  _ticketgachalist.insert(_ticketgachalist.end(), others.begin(), others.end());
}

void UIGachaPanel::FillTab(int index, UIBannerSlot& slot) {
  slot.UpdateSlot(UIBannerSlot::ePosType::Gacha, index, _gachatablist[index]);
}

void UIGachaPanel::FillTicket(int index, UIGachaTicketListSlot& slot) {
  // Slot 3 shows rows 6 and 7.
  const std::size_t first = static_cast<std::size_t>(index) * 2;
  slot.UpdateSlot(index, _ticketgachalist[first], _ticketgachalist[first + 1]);
}

void UIGachaPanel::SetSeleteTab(int tab) {
  // Selecting the current tab again does nothing, which spares a rebuild and keeps its clip from
  // starting over.
  if (tab == _selectTab || tab < 0 || tab >= TabCount()) return;
  _selectTab = tab;
  Renewal(true);
}

// ---- The selected tab

void UIGachaPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The type is copied, because MakeTabs clears the list that it comes from before the tab is
  // looked up again. Going by type and not by number keeps the selection when offers open or close
  // and the tabs move.
  TakeOffers(_selectTab < TabCount() ? std::string(_gachatablist[_selectTab].Type) : "");
  for (const Part<FList>* list : {&_BannerListInstance, &_TicketGachaListInstance, &_DesireListInstance})
    (*list)->RefreshNotMove();
  // Everything that only some tabs use is hidden first; ShowDraws and the mission code then show
  // just what they fill.
  for (const Part<UIGachaBtnUnit>& button : kGachaBtnUnitList) button.Show(false);
  for (const auto& part : {kGachaGaugeObj, kGuerrillaReward1, kGuerrillaReward2}) part.Show(false);
  if (_selectTab >= TabCount()) return;

  const GachaTabParam& tab = _gachatablist[_selectTab];
  const bool tickets = tab.Type == "TICKET", desire = tab.Type == "DESIRE", basic = !tickets && !desire;
  kTicket.Show(tickets);
  kDesireShopObj.Show(desire);
  kBasciGacha.Show(basic);
  for (const Part<SceneObject>& part : kTicketTypeOffObjs) part.Show(basic);
  if (desire) ShowDesire(tab);
  if (basic) ShowBasic(tab, bChildren);
}

void UIGachaPanel::ShowBasic(const GachaTabParam& tab, bool animated) {
  constexpr int kShowsDraw = 2;  // clip
  const bool named = tab.NamesDraws();
  kBasicSpr.Show(!named);
  kBasicTex.Show(named);
  kDate.Show(named);
  if (named) {
    ShowServerPicture(*kBasicTex, tab.BGTaxture, true);
    // One minute is taken off for display only: an end of 12:00 is passed on as 11:59, the last
    // full minute of the offer.
    FLocalizeString::SetLabel(kDateLabel, GameSupport::GetEndTime(tab.EndDate.AddMinutes(-1), true));
  } else {
    kBasicSpr->sprite = tab.BGTaxture;
  }
  ShowDraws(tab);
  // Has to follow ShowDraws, since it reads the draw from the first button.
  ShowOffer();
  if (animated) PlayAnimtion(kShowsDraw);
}

const DisplayGoods* UIGachaPanel::FirstDraw() const {
  return kGachaBtnUnitList.empty() ? nullptr : kGachaBtnUnitList[0]->StoreDisplayTable();
}

// Draws of a kind name what they give more often: their list begins with it.
void UIGachaPanel::ShowOffer() {
  const DisplayGoods* draw = FirstDraw();
  const GameTable::Store::Param* store = draw ? Tables::Game().FindStore(draw->StoreID) : nullptr;
  kNameLabel.Show(store != nullptr);
  kDescLabel.Show(store != nullptr);
  if (!store) return;
  const auto drawn = RowsOfGroup(store->ProductIndex);
  // A group with fewer than two rows gives empty names, so the description still gets both of its
  // arguments.
  const auto name = [&drawn](std::size_t place) {
    return place < drawn.size() ? GameSupport::GetProductName(RewardOf(*drawn[place])) : std::string();
  };
  FLocalizeString::SetLabel(kNameLabel, draw->Name);
  FLocalizeString::SetLabel(kDescLabel, draw->Description, {name(0), name(1)});
}

// Gives each button its draw and, where there is one, the ticket row that can replace it. Tabs
// that name their draws bring the rows along; the others look them up by type and category.
void UIGachaPanel::ShowDraws(const GachaTabParam& tab) {
  const auto show = [this](std::size_t button, int draw, int ticket) {
    // Draws beyond the number of buttons are dropped.
    if (button >= kGachaBtnUnitList.size()) return;
    kGachaBtnUnitList[button].Show(true);
    kGachaBtnUnitList[button]->InitGachaBtnUnit(draw, ticket, true);
  };
  if (tab.NamesDraws()) {
    show(0, tab.StoreID1, tab.StoreID3);
    show(1, tab.StoreID2, tab.StoreID4);
    return SetGachaGuerrillaMission(tab);
  }
  const auto rows = Tables::Client().FindAllStoreDisplayGoods([&tab](const DisplayGoods& row) {
    return row.PanelType == kOfThisScreen && row.Type == tab.Type && row.Category == tab.Category;
  });
  // Two rows are simply the two draws, with 0 for no ticket. Fewer than two leave the buttons
  // hidden.
  if (rows.size() == 2)
    for (std::size_t i = 0; i < rows.size(); ++i) show(i, rows[i]->ID, 0);
  if (rows.size() <= 2) return;

  std::vector<int> draws, tickets;
  // With more rows, those bought with CASH are the draws and the rest their tickets, matched by
  // order. Rows cash A, cash B, ticket A, ticket B give button 0 the two A rows and button 1 the
  // two B rows. Both kinds therefore need the same order in the table.
  for (const DisplayGoods* row : rows) (IsPaidWith(*row, eGOODSTYPE::CASH) ? draws : tickets).push_back(row->ID);
  for (std::size_t i = 0; i < draws.size(); ++i) show(i, draws[i], i < tickets.size() ? tickets[i] : 0);
}

void UIGachaPanel::ShowDesire(const GachaTabParam& tab) {
  const std::int64_t points = GameInfo::Instance().UserData().Goods[+eGOODSTYPE::DESIREPOINT];
  const int most = Tables::Config().LimitMaxDP;
  kDesireBGSpr->sprite = tab.BGTaxture;
  // Converted to float before dividing, so that 150 of 300 points fills half the gauge and not
  // none of it.
  kDesireGaugeUnit->InitGaugeUnit(static_cast<float>(points) / static_cast<float>(most));
  kDesireGaugeUnit->SetText(Text(Phrase::kOfSoMany, {points, most}));
  kDesireGaugeMaxEff.Show(points >= most);
}

// What has a date is offered while the draws that it belongs to run.
static bool IsWishOpen(const GameTable::Store::Param& product) {
  constexpr int kWithItsDraws = 2;
  if (product.SaleType != kWithItsDraws) return true;
  const DateTime now = GameSupport::GetCurrentServerTime();
  // The store IDs here are those the server sent, not the display IDs that a tab holds, so they
  // can be compared with ConnectStoreID directly.
  return FirstRecord(GameInfo::Instance().ServerData().GachaCategoryList, [&](const GachaCategoryData& draws) {
           return (draws.StoreID1 == product.ConnectStoreID || draws.StoreID2 == product.ConnectStoreID) &&
                  draws.StartDate <= now && now <= draws.EndDate;
         }) != nullptr;
}

void UIGachaPanel::MakeWishes() {
  constexpr int kWishes = 13;  // a Category
  _desirelist.clear();
  for (const DisplayGoods& row : Tables::Client().StoreDisplayGoodss) {
    if (row.Type != "DESIRE" || row.Category != kWishes || !GameSupport::IsShowStoreDisplay(row)) continue;
    const GameTable::Store::Param* product = Tables::Game().FindStore(row.StoreID);
    if (product && IsWishOpen(*product)) _desirelist.push_back(product);
  }
}

void UIGachaPanel::FillWish(int index, UIDesireShopListSlot& slot) {
  slot.UpdateSlot(_desirelist[static_cast<std::size_t>(index)]);
}

// Missions that count these draws for a time.
void UIGachaPanel::SetGachaGuerrillaMission(const GachaTabParam& tab) {
  // The tab's StoreID1 is a display row ID, hence the step through the display table to the store.
  const DisplayGoods* display = Tables::Client().FindStoreDisplayGoods(tab.StoreID1);
  const GameTable::Store::Param* store = display ? Tables::Game().FindStore(display->StoreID) : nullptr;
  if (!store) return;
  RecordList<GuerrillaMissionData> missions;
  int goal = 0, progress = 0;
  for (const auto& mission : GameInfo::Instance().ServerData().GuerrillaMissionList) {
    // Condition is matched with ProductIndex, the group drawn from, so draws of different sizes
    // from the same group share these missions.
    if (mission->Type != "GM_BuyStoreGacha_Cnt" || mission->Condition != store->ProductIndex) continue;
    missions.push_back(mission);
    // The gauge runs to the largest goal. With missions for 10 and 30 draws and 12 draws made, it
    // shows 12 of 30.
    goal = std::max(goal, mission->Count);
    const auto counted = FirstRecord(GameInfo::Instance().GllaMissionList(),
                                     [&](const GllaMissionData& one) { return one.GroupID == mission->GroupID; });
    if (counted) progress = std::max(progress, counted->Count);
  }
  // A goal of 0 or less would make the division below meaningless, so no gauge is shown then.
  if (missions.empty() || goal <= 0 || !GameSupport::IsGuerrillaMissionTimeCheck(*missions.back())) return;
  // More draws than needed still read as a full gauge: 35 of 30 becomes 30 of 30.
  progress = std::min(progress, goal);
  kGachaGaugeObj.Show(true);
  kGachaGauge->InitGaugeUnit(static_cast<float>(progress) / static_cast<float>(goal));
  kGachaGauge->SetText(Text(Phrase::kOfSoMany, {progress, goal}));
  ShowGuerrillaRewards(missions);
}

// There is room for two.
void UIGachaPanel::ShowGuerrillaRewards(const RecordList<GuerrillaMissionData>& missions) {
  // The two layouts exclude each other. With three or more missions neither is shown, and the
  // gauge stands alone.
  kGuerrillaReward1.Show(missions.size() == 1);
  kGuerrillaReward2.Show(missions.size() == 2);
  if (missions.size() == 1) kGurrillaRewardListSlot1->UpdateSlot(missions[0]);
  if (missions.size() != 2) return;
  for (std::size_t i = 0; i < std::min(missions.size(), kGurrillaRewardListSlot2.size()); ++i)
    kGurrillaRewardListSlot2[i]->UpdateSlot(missions[i]);
}

// ---- A draw: pressed, confirmed, answered and played

void UIGachaPanel::OnClick_GachaBtnUnit(int index) {
  if (index < 0 || index >= static_cast<int>(kGachaBtnUnitList.size())) return;
  const UIGachaBtnUnit& button = *kGachaBtnUnitList[index];
  // The ticket row goes first, so a tap pays with tickets whenever the button was set up with
  // them.
  const DisplayGoods* display =
      button.StoreTicketDisplayTable() ? button.StoreTicketDisplayTable() : button.StoreDisplayTable();
  if (display) SendStoreDisplayID(display->ID);
}

void UIGachaPanel::OnClick_PercentageBtn() {
  const DisplayGoods* display = FirstDraw();
  if (!display || !_manager) return;
  // Must be set before the popup opens, since the popup reads the store from here while it is
  // being set up.
  UIValue::Instance().SetValue(EParamType::GachaDetailStoreID, display->StoreID);
  _manager->ShowUI("GachaDetailPopup", true);
}

// Checks whether the draw can be made and asks the player to confirm it. Nothing is sent yet; that
// happens in OnMsg_Purchase once the popup calls back.
void UIGachaPanel::SendStoreDisplayID(int displayid) {
  enum { kDrawsOf = 112, kPay = 113, kForFree = 114 };
  if (!GameSupport::IsCheckInven()) return;
  const DisplayGoods* display = Tables::Client().FindStoreDisplayGoods(displayid);
  const GameTable::Store::Param* store = display ? Tables::Game().FindStore(display->StoreID) : nullptr;
  if (!store) return;

  const bool sale = GameSupport::IsStoreSaleApply(store->ID);
  // Only a discount of 100 makes a draw free; at 99 the goods are still checked. Free draws and
  // the tutorial skip that check, as the player may not have the price.
  const bool free = sale && GameSupport::GetStoreDiscountRate(store->ID) == 100;
  if (!free && !GameSupport::IsTutorial() && !GameSupport::IsCheckGoods(*store)) return;

  // Kept before the popup opens, because OnMsg_Purchase takes no arguments. The store ID also
  // serves PlayDraw and SameDraw later.
  _bsendfree = free;
  _sendstoreid = store->ID;
  BuyPopup::Show(Text(kDrawsOf, {Text(display->Name), Text(display->Count)}), Text(free ? kForFree : kPay), free, sale,
                 static_cast<eREWARDTYPE>(store->PurchaseType), static_cast<eGOODSTYPE>(store->PurchaseIndex),
                 GameSupport::PriceOf(*store), Bound(this, &UIGachaPanel::OnMsg_Purchase), {});
}

// Whoever has used up the tickets of a draw can have the same one for crystals or gold.
static const DisplayGoods* PayableDraw(const DisplayGoods* display) {
  const GameTable::Store::Param* store = display ? Tables::Game().FindStore(display->StoreID) : nullptr;
  // A draw that isn't paid with an item, or for which enough are left, stays as it is. At a price
  // of 10, holding 10 keeps the ticket draw, while 9 starts the search for another.
  if (!store || store->PurchaseType != +eREWARDTYPE::ITEM ||
      GameInfo::Instance().GetItemIDCount(store->PurchaseIndex) >= GameSupport::PriceOf(*store))
    return display;
  const DisplayGoods* other = Tables::Client().FindStoreDisplayGoods([store](const DisplayGoods& row) {
    const GameTable::Store::Param* each =
        row.PanelType == kOfThisScreen ? Tables::Game().FindStore(row.StoreID) : nullptr;
    // The same draw means the same product type, group and amount; only the payment differs.
    // Without such a row the ticket draw is returned, and SendStoreDisplayID then checks the
    // goods.
    return each && each->PurchaseType == +eREWARDTYPE::GOODS && each->ProductType == store->ProductType &&
           each->ProductIndex == store->ProductIndex && each->ProductValue == store->ProductValue;
  });
  return other ? other : display;
}

const DisplayGoods* UIGachaPanel::SameDraw() const {
  // -1 means that nothing has been sent since the screen came up.
  return _sendstoreid == -1 ? nullptr : PayableDraw(DisplayOf(_sendstoreid));
}

void UIGachaPanel::ReGacha() {
  if (const DisplayGoods* display = SameDraw()) SendStoreDisplayID(display->ID);
}

void UIGachaPanel::OnMsg_Purchase() {
  // A snapshot of the cards known before this draw, taken before the request goes out. TakeDraws
  // needs it to tell which cards are new.
  CardBookList.clear();
  for (const auto& card : GameInfo::Instance().CardBookList()) CardBookList.emplace_back(card->TableID, 0);
  GameInfo::Instance().Send_ReqStorePurchase(_sendstoreid, _bsendfree, Bound(this, &UIGachaPanel::OnNetPurchase));
}

static void TakeRewards(const PktInfoStorePurchase& reply) {
  GameInfo& info = GameInfo::Instance();
  // Reset first, because a reply without these points would otherwise leave those of the previous
  // draw.
  info.RewardGachaSupporterPoint = info.RewardGachaDesirePoint = 0;
  for (const PktInfoProductPack::Goods& goods : reply.products_.goodsInfos_) {
    if (goods.type_ == eGOODSTYPE::SUPPORTERPOINT) info.RewardGachaSupporterPoint = static_cast<int>(goods.value_);
    if (goods.type_ == eGOODSTYPE::DESIREPOINT) info.RewardGachaDesirePoint = static_cast<int>(goods.value_);
  }
  info.RewardList().clear();
  // Counts from 0 in the order of the reply: with lotterySpecialGetIdx at 3, the fourth entry gets
  // the flag. This has to be settled before the rewards are shuffled, as the index means nothing
  // afterwards.
  int place = 0;
  for (const PktInfoProductPack::Lottery& drawn : reply.products_.lotteryInfos_)
    info.RewardList().emplace_back(static_cast<std::int64_t>(drawn.uid_), +drawn.tp_, static_cast<int>(drawn.idx_),
                                   drawn.value_, place++ == reply.products_.lotterySpecialGetIdx);
}

// The first one, which is the surest to be good, comes last.
static void Shuffle(std::vector<RewardData>& rewards) {
  std::vector<RewardData> shuffled;
  for (const RewardData& reward : rewards) {
    const int last = std::max(static_cast<int>(shuffled.size()), 0);
    shuffled.insert(shuffled.begin() + Random::Whole(0, last), reward);
  }
  rewards = std::move(shuffled);
}

bool UIGachaPanel::TakeDraws(const PktMsgType* pktmsg, const std::vector<CardBookData>& precardbooklist) {
  // With netFlag off, the reply isn't read and the rewards already in RewardList are used.
  if (GameInfo::Instance().netFlag()) {
    const auto* reply = dynamic_cast<const PktInfoStorePurchase*>(pktmsg);
    // An answer of another type ends here, before the reward list is touched, and no scene is
    // played.
    if (!reply) return false;
    TakeRewards(*reply);
  }
  std::vector<RewardData>& rewards = GameInfo::Instance().RewardList();
  Shuffle(rewards);
  // A card is new if its Index is missing from the snapshot. Other rewards keep the flag that they
  // came with.
  for (RewardData& reward : rewards)
    if (reward.GetRewardType() == eREWARDTYPE::CARD)
      reward.bNew = std::ranges::find(precardbooklist, reward.Index, &CardBookData::TableID) == precardbooklist.end();
  return true;
}

void UIGachaPanel::OnNetPurchase(int result, const PktMsgType* pktmsg) {
  // The rewards must be in place before the scene starts. A failed purchase changes nothing here.
  if (result == 0 && TakeDraws(pktmsg, CardBookList)) PlayDraw();
}

void UIGachaPanel::PlayDraw() {
  enum { kOne = 1, kFive, kTen, kGold };
  const DisplayGoods* display = DisplayOf(_sendstoreid);
  if (!display) return;
  DirectorUIManager& scenes = DirectorUIManager::Instance();
  // Types 1 to 3 are passed on as they are, so 2 plays PlayGacha(2). Type 4 plays the gold scene,
  // and any other number, such as 0 or 5, the restoration scene.
  if (display->DrtType >= kOne && display->DrtType <= kTen)
    scenes.PlayGacha(display->DrtType);
  else if (display->DrtType == kGold)
    scenes.PlayGachaGold();
  else
    scenes.PlayGachaRestoration();
  RenewLobby({"TopPanel", "GoodsPopup"});
  // The draw may have used up tickets, so the offers are gathered again and the ticket pairs
  // sorted by what is left.
  Renewal(true);
}
