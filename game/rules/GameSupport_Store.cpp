/*
 * Decides whether goods of the store are on sale, how much of a sale is left, whether they are
 * shown, and whether the player must agree before paying. A sale is judged by joining two records
 * by store id: the sale from the server data and the account's own purchase record. The display
 * rules build on that answer, so a product of sale type 1 isn't shown once its sale no longer
 * applies. The payment part runs in two steps, first a question where one is due, then a handler
 * that opens the screen and remembers the answer.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/data/StoreData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/store/UIPackagePopup.h"

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;

// ---- Sales, and how much of them is used up

static std::shared_ptr<StoreSaleData> SaleOf(int storeid) {
  return FirstRecord(GameInfo::Instance().ServerData().StoreSaleList,
                     [storeid](const StoreSaleData& sale) { return sale.TableID == storeid; });
}

// With LimitType 0 the sale applies again once the server's clock has passed the time in the
// purchase record. Other types count: with LimitValue 3 and TypeVal 2 it applies, at 3 it doesn't.
// Without a purchase record nothing has been used up yet.
bool GameSupport::IsStoreSaleApply(int storeid) {
  const std::shared_ptr<StoreSaleData> sale = SaleOf(storeid);
  if (!sale) return false;
  const std::shared_ptr<StoreData> bought = GameInfo::Instance().GetStoreData(storeid);
  if (!bought) return true;
  // GetCurrentRealServerTime stays on the server's clock. GetCurrentServerTime is shifted to the
  // player's zone and would move this moment by hours.
  if (sale->LimitType == 0) return bought->GetTime() < GetCurrentRealServerTime();
  return bought->TypeVal < sale->LimitValue;
}

// What is left of a counted sale: LimitValue 5 with TypeVal 2 gives 3, and 5 without a purchase
// record. Zero has several meanings, used up, no sale, or a sale limited by time, so it can't
// replace IsStoreSaleApply.
int GameSupport::GetLimitedCnt(int storeID) {
  const std::shared_ptr<StoreSaleData> sale = SaleOf(storeID);
  if (!sale || sale->LimitType == 0) return 0;
  const std::shared_ptr<StoreData> bought = GameInfo::Instance().GetStoreData(storeID);
  return static_cast<int>(sale->LimitValue - (bought ? bought->TypeVal : 0));
}

DateTime GameSupport::SaleReturns(int storeid) {
  const std::shared_ptr<StoreSaleData> sale = SaleOf(storeid);
  const std::shared_ptr<StoreData> bought = GameInfo::Instance().GetStoreData(storeid);
  // The tests for sale and bought stand first because the next line reads bought. In the other
  // cases the caller gets an empty time.
  const bool isUsedUp = sale && sale->LimitType == 0 && bought && !IsStoreSaleApply(storeid);
  return isUsedUp ? bought->SaleReturns() : DateTime{};
}

int GameSupport::GetStoreDiscountRate(int storeid) {
  const std::shared_ptr<StoreSaleData> sale = SaleOf(storeid);
  return sale ? sale->DiscountRate : 0;
}

// Products of another sale type than 1, and ids that the table doesn't have, pass without a sale.
bool GameSupport::IsStoreCountFlag(int storeID) {
  const GameTable::Store::Param* product = Tables::Game().FindStore(storeID);
  return !product || !IsExclusiveSaleOrSeason(product->SaleType) || IsStoreSaleApply(storeID);
}

bool GameSupport::IsHaveStoreData(int storeid) {
  return GameInfo::Instance().GetStoreData(storeid) != nullptr;
}

bool GameSupport::IsExclusiveSaleOrSeason(int saleType) {
  return saleType == 1;
}

// ---- What the store shows

static bool IsHidden(const std::string& condition, int value) {
  GameInfo& info = GameInfo::Instance();
  // Each test says when goods are hidden: with a value of 10 a player of level 9 doesn't see them,
  // one of level 10 does.
  if (condition == "HCT_RankLess") return info.UserData().Level < value;
  if (condition == "HCT_HaveChar") return info.GetCharDataByTableID(value) != nullptr;
  if (condition == "HCT_HaveUserMark") return info.IsUserMark(value);
  if (condition == "HCT_HaveCostume ") return info.HasCostume(value);  // the tables write it with the blank
  // Other texts hide nothing, which matters because the same field may hold an hour for
  // IsStoreGoodsTimeExpire.
  return false;
}

bool GameSupport::IsShowStoreDisplay(const DisplayGoods& displaydata) {
  if (displaydata.ShowHaveStoreID != 0 && !IsHaveStoreData(displaydata.ShowHaveStoreID)) return false;
  // Having this purchase record switches the hide condition off, but the sale check in the last
  // line still applies.
  const bool always = displaydata.HideHaveStoreID != 0 && IsHaveStoreData(displaydata.HideHaveStoreID);
  if (!always && IsHidden(displaydata.HideConType, displaydata.HideConValue)) return false;
  return IsStoreCountFlag(displaydata.StoreID);
}

// In place of a condition there may be the last hour in which it is shown.
bool GameSupport::IsStoreGoodsTimeExpire(const DisplayGoods& param) {
  // Just the success of the parsing counts, so the name of a condition passes at once.
  // "2030010518" is good until 18:59:59 of that day. True means still offered, against what the
  // name suggests; a number too short to hold an hour gives false.
  int number = 0;
  return !ToNumber(param.HideConType, number) || GetTimeWithString(param.HideConType, true) > GetCurrentServerTime();
}

// ---- The tabs of the gacha screen

static bool Offers(const GachaCategoryData& tab, int storeid) {
  return tab.StoreID1 == storeid || tab.StoreID2 == storeid || tab.StoreID3 == storeid || tab.StoreID4 == storeid;
}

// True while a tab that hasn't ended offers the product. The current time is in the player's zone,
// so EndDate has to be in it too.
bool GameSupport::IsStoreGoodsTimeExpireByGachaCategoryData(const DisplayGoods& param) {
  const DateTime now = GetCurrentServerTime();
  return FirstRecord(GameInfo::Instance().ServerData().GachaCategoryList, [&](const GachaCategoryData& tab) {
           return tab.EndDate > now && Offers(tab, param.StoreID);
         }) != nullptr;
}

// Takes the first tab that lists the id, even one that has ended, as EndDate isn't looked at here.
std::shared_ptr<GachaCategoryData> GameSupport::GetGachaCategoryData(int StoreID) {
  return FirstRecord(GameInfo::Instance().ServerData().GachaCategoryList,
                     [StoreID](const GachaCategoryData& tab) { return Offers(tab, StoreID); });
}

// ---- What is sold for money

static std::string AgreementKey() {
  // The enumerator's name is the stored key, so renaming it would lose the agreements already
  // given.
  return std::string(NameOf(SAVETYPE::ADULTCERTIFICATION));
}

// When the question is asked, the screen isn't opened here; that is left to the yes handler.
static void ShowAfterAgreement(const std::string& screen, MessagePopup::OnClick yes) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  // The question is due only in Japan and while the key is unset. What counts is that the key
  // exists, not its value.
  if (AppMgr::Configuration().m_ServiceType != Config::eServiceType::Japan || Preferences::Has(AgreementKey()))
    lobby->ShowUI(screen, true);
  else
    MessagePopup::CYNCheck(1195, 1196, 1197, 1198, std::move(yes));
}

// With the box ticked the player isn't asked again.
static void OnAgreed(const std::string& screen) {
  OpenScreen(screen);
  const UIMessagePopup* question = MessagePopup::GetMessagePopup();
  // A kSelect of 0 is the ticked state. Without the popup or its toggle nothing is saved, and the
  // question comes again next time.
  if (question && question->kCheckToggle && question->kCheckToggle->kSelect == 0)
    Preferences::SetInt(AgreementKey(), 1);
}

void GameSupport::PaymentAgreement_Cash() {
  ShowAfterAgreement("CashBuyPopup", OnMsg_PaymentAgreement_Cash_Yes);
}
void GameSupport::OnMsg_PaymentAgreement_Cash_Yes() {
  OnAgreed("CashBuyPopup");
}

void GameSupport::PaymentAgreement_Package(int packageStoreId, const std::string& uiName) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  FComponent* shop = lobby ? lobby->GetUI("PackagePopup") : nullptr;  // made at the first visit
  // The id has to be in the popup before the call below, which may show it at once. A cast of null
  // gives null, so this is skipped while the popup doesn't exist.
  if (auto* packages = dynamic_cast<UIPackagePopup*>(shop)) packages->PackageStoreID = packageStoreId;
  ShowAfterAgreement(uiName, OnMsg_PaymentAgreement_Package_Yes);
}
void GameSupport::OnMsg_PaymentAgreement_Package_Yes() {
  OnAgreed("PackagePopup");
}
