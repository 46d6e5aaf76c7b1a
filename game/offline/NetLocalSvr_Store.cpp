/*
 * Settles a store purchase against the local account. Proc_Purchase checks that the price can be
 * paid, has AddStoreProduct give the product, and only then records the purchase and takes
 * payment, so a refused product costs nothing. Gacha and package products are spread over the rows
 * of a random group, and those rows end in AddProduct. What was given gathers in the account's
 * RewardList, which is cleared for each purchase and also tells whether a gacha gave something.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ItemData.h"
#include "game/data/RewardData.h"
#include "game/data/ServerData.h"
#include "game/data/StoreData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"

// Picks a row by weight: the roll goes down by each Prob it passes until it falls inside one. With
// weights 10, 30 and 60, a roll of 25 passes the first, becomes 15 and lands in the second.
const GameTable::Random::Param* NetLocalSvr::GetStoreDropRandom(const DropTableList& list) {
  int sum = 0;
  for (const GameTable::Random::Param* row : list) sum += row->Prob;
  int roll = Random::Whole(0, sum);
  for (const GameTable::Random::Param* row : list) {
    if (roll < row->Prob) return row;
    roll -= row->Prob;
  }
  // The first row stands in when none took the roll. An empty list gives null, which
  // Purchase_Random rules out before it dereferences the result.
  return list.empty() ? nullptr : list.front();
}

void NetLocalSvr::Purchase_Random(int groupid, int count, std::vector<RewardData>& rewardlist, bool changeGrade) {
  const DropTableList rows = RowsOfGroup(groupid);
  if (rows.empty()) return;
  for (int i = 0; i < count; ++i) {
    const GameTable::Random::Param& row = *GetStoreDropRandom(rows);
    auto uid = AddProduct(row.ProductType, row.ProductIndex, row.ProductValue);
    // A refused product, such as a heroine already owned, is neither listed nor drawn again, so
    // fewer than count rewards may come. Goods pass, since their -1 comes inside a filled
    // optional.
    if (!uid) continue;
    auto type = static_cast<eREWARDTYPE>(row.ProductType);
    bool isGraded = type != eREWARDTYPE::GOODS && type != eREWARDTYPE::CHAR && type != eREWARDTYPE::COSTUME;
    rewardlist.emplace_back(*uid, row.ProductType, row.ProductIndex, row.ProductValue, changeGrade && isGraded);
  }
}

bool NetLocalSvr::Purchase_Package(int packageid, std::vector<RewardData>& rewardlist) {
  const DropTableList rows = RowsOfGroup(packageid);
  for (const GameTable::Random::Param* row : rows) {
    // A gacha row names a further group in ProductIndex and the number of draws from it in
    // ProductValue.
    if (row->ProductType == +eREWARDTYPE::GACHA)
      Purchase_Random(row->ProductIndex, row->ProductValue, rewardlist, false);
    else if (auto uid = AddProduct(row->ProductType, row->ProductIndex, row->ProductValue))
      rewardlist.emplace_back(*uid, row->ProductType, row->ProductIndex, row->ProductValue, false);
  }
  // Tells only that the group has rows, even if each thing in it was refused.
  return !rows.empty();
}

static bool IsPaidInGoods(const GameTable::Store::Param& row) {
  return row.PurchaseType == +eREWARDTYPE::GOODS;
}
// Such a row passes IsPaidInGoods too, so code that takes goods has to rule out money first.
static bool IsPaidInMoney(const GameTable::Store::Param& row) {
  return IsPaidInGoods(row) && row.PurchaseIndex == +eGOODSTYPE::GOODS;
}
static bool IsGoodsType(int type) {
  return type >= 0 && type < +eGOODSTYPE::COUNT;
}

static std::shared_ptr<StoreSaleData> SaleOf(GameInfo& account, int storeid) {
  return FirstRecord(account.ServerData().StoreSaleList,
                     [storeid](const StoreSaleData& sale) { return sale.TableID == storeid; });
}

constexpr int kByTime = 0;  // a sale's LimitType; its limit is in minutes

// Uses up a sale: until its time has passed, or once more of its number.
static void RecordPurchase(GameInfo& account, const GameTable::Store::Param& row) {
  std::shared_ptr<StoreData> bought = account.GetStoreData(row.ID);
  if (!bought) bought = account.StoreList().emplace_back(std::make_shared<StoreData>(row.ID, 0));
  const std::shared_ptr<StoreSaleData> sale = SaleOf(account, row.ID);
  // A timed sale gets its next time only while it applies, so a purchase made during the wait
  // doesn't push that time back. A LimitValue of 60 sets it an hour from now.
  if (!sale || sale->LimitType != kByTime)
    ++bought->TypeVal;
  else if (GameSupport::IsStoreSaleApply(row.ID))
    bought->SetTime(GameSupport::GetCurrentRealServerTime().AddMinutes(sale->LimitValue));
}

static bool CanBuy(GameInfo& account, const GameTable::Store::Param& row) {
  const int price = GameSupport::PriceOf(row);
  if (!account.UserData().IsGoods(eGOODSTYPE::DESIREPOINT, row.NeedDesirePoint)) return false;
  if (row.PurchaseType == +eREWARDTYPE::ITEM) return account.GetItemIDCount(row.PurchaseIndex) >= price;
  if (!IsPaidInGoods(row) || IsPaidInMoney(row)) return true;
  // The range is checked first because the index is cast to a goods type right after.
  return IsGoodsType(row.PurchaseIndex) &&
         account.UserData().IsGoods(static_cast<eGOODSTYPE>(row.PurchaseIndex), price);
}

void NetLocalSvr::DrawGacha(const GameTable::Store::Param& row) {
  GameInfo& account = Account();
  std::vector<RewardData>& rewards = account.RewardList();
  int draws = row.ProductValue;
  // Reported before draws is lowered below, so the special draws count for the mission as well.
  SetClearMission(eMISSIONTYPE::WM_Con_GachaGetItem, draws);
  if (row.Value1 > 0) {
    Purchase_Random(row.Value1, 1, rewards, false);
    --draws;
  }
  // Value2 is a chance in percent for one draw from group Value3. If ProductValue is 10, Value1 is
  // set and this chance hits, the two special draws leave 8 for the ordinary group.
  if (row.Value2 >= 1 && Random::Whole(0, 100) < row.Value2) {
    Purchase_Random(row.Value3, 1, rewards, true);
    --draws;
  }
  Purchase_Random(row.ProductIndex, draws, rewards, false);
  bool bringsPoints = row.BonusGoodsType == +eGOODSTYPE::SUPPORTERPOINT;
  account.RewardGachaSupporterPoint = bringsPoints ? row.BonusGoodsValue : 0;
}

// Draws that were paid bring points for wishes, each of them, up to a limit.
static void AddDesirePoints(GameInfo& account, const GameTable::Store::Param& row) {
  const std::int64_t held = account.UserData().Goods[+eGOODSTYPE::DESIREPOINT];
  // Held points above the limit leave no room instead of a negative one. With a limit of 300 and
  // 295 held, ten draws at 1 point each bring 5.
  const std::int64_t room = std::max<std::int64_t>(Tables::Config().LimitMaxDP - held, 0);
  const bool draws = row.ProductType == +eREWARDTYPE::GACHA;
  const std::int64_t points = draws ? std::min<std::int64_t>(room, row.GetableDP * row.ProductValue) : 0;
  account.RewardGachaDesirePoint = static_cast<int>(points);
  account.UserData().AddGoods(eGOODSTYPE::DESIREPOINT, points);
}

// What comes for the heroines and costumes of a package that the account owns already.
static int CrystalsInPlace(const GameInfo& account, const GameTable::Store::Param& package) {
  int crystals = 0;
  for (const GameTable::Random::Param* thing : RowsOfGroup(package.ProductIndex)) {
    if (thing->ProductType == +eREWARDTYPE::CHAR && account.GetCharDataByTableID(thing->ProductIndex))
      crystals += package.Value1;
    if (thing->ProductType == +eREWARDTYPE::COSTUME && account.HasCostume(thing->ProductIndex))
      crystals += package.Value2;
  }
  return crystals;
}

// False when the account gets nothing for it: what it owns already, or what can't be had offline.
bool NetLocalSvr::AddStoreProduct(const GameTable::Store::Param& row) {
  GameInfo& account = Account();
  std::vector<RewardData>& rewards = account.RewardList();
  if (row.ProductType == +eREWARDTYPE::GACHA) {
    DrawGacha(row);
    return !rewards.empty();
  }
  if (row.ProductType == +eREWARDTYPE::PACKAGE) {
    // Counted before the package is given, because afterwards its new heroines and costumes would
    // look owned already.
    const int crystals = CrystalsInPlace(account, row);
    const bool isGiven = Purchase_Package(row.ProductIndex, rewards);
    if (crystals > 0) AddReward(+eREWARDTYPE::GOODS, +eGOODSTYPE::CASH, crystals);
    return isGiven;
  }
  if (row.ProductType == +eREWARDTYPE::GOODS && row.ProductIndex == +eGOODSTYPE::CASH)
    account.UserData().HardCash += row.ProductValue;
  return AddReward(row.ProductType, row.ProductIndex, row.ProductValue);
}

// A package that waits for a higher rank isn't given before.
static bool IsShown(const GameTable::Store::Param& row) {
  using Shown = GameClientTable::StoreDisplayGoods::Param;
  const Shown* shown =
      Tables::Client().FindStoreDisplayGoods([&](const Shown& each) { return each.StoreID == row.ID; });
  return !shown || GameSupport::IsShowStoreDisplay(*shown);
}

bool NetLocalSvr::Gives(const GameTable::Store::Param& row) {
  // Leans on the order of eREWARDTYPE: a type placed before ITEM is let through here.
  const bool isKept = row.ProductType <= +eREWARDTYPE::ITEM || row.ProductType == +eREWARDTYPE::PACKAGE;
  return isKept && GameSupport::IsStoreSaleApply(row.ID) && IsShown(row);
}

void NetLocalSvr::Proc_Purchase(int storeid, bool bfree, OnReceiveCallBack callback) {
  GameInfo& account = Account();
  const GameTable::Store::Param* row = Tables::Game().FindStore(storeid);
  if (!row || (!bfree && !CanBuy(account, *row))) return Answer(callback, 1);

  account.RewardList().clear();
  // Nothing has been recorded or charged yet, so the purchase ends here without a cost.
  if (!AddStoreProduct(*row)) return Done(callback);
  // Read before RecordPurchase changes the store record, so the price is worked out on the record
  // that CanBuy saw.
  const int price = GameSupport::PriceOf(*row);
  RecordPurchase(account, *row);
  // Free and money purchases return before AddDesirePoints, so an earlier purchase's points would
  // otherwise remain here.
  account.RewardGachaDesirePoint = 0;
  if (bfree || IsPaidInMoney(*row)) return Done(callback);

  // Spent before new points are added, since the spending makes room under the limit.
  account.UserData().SubGoods(eGOODSTYPE::DESIREPOINT, row->NeedDesirePoint);
  AddDesirePoints(account, *row);
  if (IsPaidInGoods(*row))
    account.UserData().SubGoods(static_cast<eGOODSTYPE>(row->PurchaseIndex), price);
  else if (row->PurchaseType == +eREWARDTYPE::ITEM)
    SpendItem(row->PurchaseIndex, price);
  if (IsGoodsType(row->BonusGoodsType))
    account.UserData().AddGoods(static_cast<eGOODSTYPE>(row->BonusGoodsType), row->BonusGoodsValue);
  Done(callback);
}
