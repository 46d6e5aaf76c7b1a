#include "game/ui/title/IAPManager.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/offline/NetLocalSvr.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/WaitPopup.h"

REGISTER_CLASS(IAPManager)

using Product = GameTable::Store::Param;

// What is paid and not credited yet. A row alone: the store was asked, and hasn't answered.
constexpr char kReceipt[] = "IAPBuyReceipt", kRow[] = "IAPBuyStoreID";
// Receipts that were credited or refused, the last first. The store tells of them until it has heard that we know.
constexpr char kSettled[] = "IAPSettledReceipts";

static bool IsPaid() {
  return !Preferences::GetText(kReceipt).empty();
}

static std::string MarkOf(const std::string& receipt) {
  return std::to_string(std::hash<std::string>()(receipt));
}

static bool IsSettled(const std::string& receipt) {
  const std::vector<std::string> marks = Split(Preferences::GetText(kSettled), ' ');
  return std::ranges::find(marks, MarkOf(receipt)) != marks.end();
}

static void SettleReceipt() {
  constexpr std::size_t kLength = 1000;  // some fifty receipts
  if (!IsPaid()) return;
  const std::string marks = MarkOf(Preferences::GetText(kReceipt)) + ' ' + Preferences::GetText(kSettled);
  Preferences::SetText(kSettled, marks.substr(0, kLength));
  Preferences::Erase(kReceipt);
}

static std::string IdOf(const Product& product) {
  const bool forMoney = product.PurchaseType == +eREWARDTYPE::GOODS && product.PurchaseIndex == +eGOODSTYPE::GOODS;
  return forMoney ? Replaced(product.AOS_ID, " ", "") : "";
}

static const Product* FindProduct(const std::string& id) {
  return Tables::Game().FindStore([&](const Product& row) { return !id.empty() && IdOf(row) == id; });
}

// The row that was asked for, or the first one of that product.
static int RowOf(const std::string& productID) {
  const Product* row = Tables::Game().FindStore(Preferences::GetInt(kRow));
  if (!row || IdOf(*row) != productID) row = FindProduct(productID);
  return row ? row->ID : 0;
}

void IAPManager::OnCreated() {
  Base::OnCreated();
  KeepAcrossScenes();
}

void IAPManager::Init() {
  _ProductIds.clear();
  for (const Product& row : Tables::Game().Stores)
    if (std::string id = IdOf(row); !id.empty() && std::ranges::find(_ProductIds, id) == _ProductIds.end())
      _ProductIds.push_back(std::move(id));
  Services::Current().store->Init(_ProductIds,
                                  {{}, {}, Bound(this, &IAPManager::OnBought), Bound(this, &IAPManager::OnFailed)});
}

bool IAPManager::IAPNULL_CHECK() const {
  return !_ProductIds.empty() && Services::Current().store->Product(_ProductIds.front());
}

std::string IAPManager::GetPrice(const std::string& productID) const {
  const std::string id = Replaced(productID, " ", "");
  const Product* product = FindProduct(id);
  const bool given = product && (GameInfo::Instance().netFlag() || NetLocalSvr::Gives(*product));
  return given ? Services::Current().store->Product(id).value_or("") : "";
}

std::string IAPManager::PriceText(const std::string& productID) const {
  constexpr int kFree = 57040;
  const std::string price = GetPrice(productID);
  return price == "0.00" ? Text(kFree) : price;
}

// ---- A purchase: the row is noted, the store is paid, the receipt is noted, the server credits it

void IAPManager::Buy(const Product& product, OnReceiveCallBack credited, OnIAPCallBack failed) {
  if (IsBuying) return;
  IsBuying = true;
  WaitPopup::Show(false);
  _credited = std::move(credited);
  _failed = std::move(failed);
  _wanted = &product;
  if (GetPrice(product.AOS_ID).empty()) return Fail();
  if (!IsPaid()) return AskStore();
  Run(Credit(), "Credit");
}

void IAPManager::AskStore() {
  const Product& product = *std::exchange(_wanted, nullptr);
  Preferences::SetInt(kRow, product.ID);
  Services::Current().store->Buy(IdOf(product));
}

// Asked or not: an interrupted purchase is reported after the next start. One receipt has room; others come again.
bool IAPManager::OnBought(const std::string& productID, const std::string& receipt) {
  if (receipt == Preferences::GetText(kReceipt) || IsSettled(receipt)) return true;
  if (IsPaid()) return false;
  Preferences::SetInt(kRow, RowOf(productID));
  Preferences::SetText(kReceipt, receipt);
  const bool kept = Preferences::Wait();
  m_Receipt = receipt;
  if (IsBuying) Run(Credit(), "Credit");
  return kept;
}

void IAPManager::OnFailed(const std::string&, const std::string&) {
  if (IsBuying) Fail();
}

bool IAPManager::CreditWaiting(OnReceiveCallBack credited) {
  if (IsBuying || !IsPaid()) return false;
  IsBuying = true;
  _credited = std::move(credited);
  _failed = {};
  Run(Credit(), "Credit");
  return true;
}

Routine IAPManager::Credit() {
  co_yield Until([] { return !GameInfo::Instance().IsProtocolData(); });
  GameInfo::Instance().Send_ReqStorePurchaseInApp(Preferences::GetText(kReceipt), Preferences::GetInt(kRow),
                                                  Bound(this, &IAPManager::OnCredited));
}

// The receipt goes in the frame that brings the goods: on disk there are both, or neither.
void IAPManager::OnCredited(int result, const PktMsgType* reply) {
  if (result != 0) return Fail();
  if (_wanted) {
    SettleReceipt();
    return AskStore();
  }
  ForgetPurchase();
  if (const auto credited = std::exchange(_credited, {})) credited(0, reply);
}

void IAPManager::Fail() {
  if (!IsPaid()) Preferences::Erase(kRow);
  FailToUnLock();
  if (const auto failed = std::exchange(_failed, {})) failed();
}

void IAPManager::FailToUnLock() {
  WaitPopup::Hide();
  _wanted = nullptr;  // else a later credit would ask the player's money for it
  IsBuying = false;
}

void IAPManager::EraseAllButPurchases() {
  const std::string receipt = Preferences::GetText(kReceipt), settled = Preferences::GetText(kSettled);
  const int row = Preferences::GetInt(kRow);
  Preferences::EraseAll();
  if (!settled.empty()) Preferences::SetText(kSettled, settled);
  if (receipt.empty()) return;
  Preferences::SetText(kReceipt, receipt);
  Preferences::SetInt(kRow, row);
}

void IAPManager::ForgetPurchase() {
  SettleReceipt();
  Preferences::Erase(kRow);
  Preferences::Flush();
  m_Receipt.clear();
  FailToUnLock();
}
