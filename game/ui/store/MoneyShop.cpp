/*
 * Holds the checks, legal notices and price button for selling against real money. The two checks
 * answer in opposite senses: Answers is true when selling may go on, IsSwitchedOff is true when it
 * may not, and both put up the message themselves. A price button takes its text from IAPManager
 * and remembers whether there was one, which Sells() reports afterwards.
 */
#include "game/ui/store/MoneyShop.h"

#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UITopPanel.h"
#include "game/ui/title/IAPManager.h"

REGISTER_CLASS(UIMoneyPriceUnit)

constexpr int kNotice = 50;  // title

bool MoneyShop::Answers() {
  constexpr int kNoStore = 3197;
  if (IAPManager::Instance().IAPNULL_CHECK()) return true;
  MessagePopup::OK(kNotice, kNoStore);
  return false;
}

// When this returns true the screen is already told to close, so the caller has nothing left to
// set up.
bool MoneyShop::IsSwitchedOff(FComponent& screen) {
  constexpr int kMoves = 6016, kMoveNow = 6017, kMoveFirst = 6018;
  if (!AppMgr::Instance().DisablePurchase) return false;
  if (GameInfo::Instance().IsServerRelocate)
    MessagePopup::OK(kNotice, kMoves);
  else
    MessagePopup::OK(eTEXTID::OK, kMoveFirst, kMoveNow, [] {
      // The panel is looked up when the player answers, not when the message opens; if it isn't
      // shown by then, nothing happens.
      if (auto* top = ShownScreen<UITopPanel>("TopPanel")) top->OnClick_ServerRelocate();
    });
  screen.OnClickClose();
  return true;
}

bool MoneyShop::IsSoldOut(int storeid) {
  // Without store data for the id the answer is false, and the sale rule isn't asked at all.
  return GameSupport::IsHaveStoreData(storeid) && !GameSupport::IsStoreSaleApply(storeid);
}

// ---- What the law wants to be told

void MoneyShop::ShowLawButtons(const Part<PushButton>& payment, const Part<PushButton>& commerce) {
  const bool japan = AppMgr::Configuration().m_ServiceType == Config::eServiceType::Japan;
  payment.Show(japan);
  commerce.Show(japan);
}

static void ShowLaw(int title, const std::string& address) {
  // During a purchase the tap is dropped without a word; an empty address gets a toast instead of
  // a web page.
  if (IAPManager::Instance().IsBuying) return;
  if (address.empty()) return Toast(Refusal::kNotThereYet);
  GameSupport::OpenWebView(Text(title), address);
}

void MoneyShop::ShowPaymentLaw() {
  constexpr int kPaymentServices = 504;
  ShowLaw(kPaymentServices, Tables::Config().WebCashpaymentmethod);
}
void MoneyShop::ShowCommerceLaw() {
  constexpr int kCommercialTransactions = 505;
  ShowLaw(kCommercialTransactions, Tables::Config().WebSpecifiedCommercialTransactionsAct);
}

// ---- A price

void UIMoneyPriceUnit::ShowPrice(const GameTable::Store::Param& product) {
  const std::string price = IAPManager::Instance().PriceText(product.AOS_ID);
  // An empty price text means that the product can't be sold here. Exactly one of the three plates
  // is on after either method, so a button can go from bought back to priced.
  _sells = !price.empty();
  kPriceOnObj.Show(_sells);
  kPriceOffObj.Show(!_sells);
  kBuyDimdObj.Show(false);
  kBuyLabel.Show(_sells);
  FLocalizeString::SetLabel(kBuyLabel, price);
}

void UIMoneyPriceUnit::ShowBought(const std::string& text) {
  // Sells() must turn false too, or a bought product would still count as one with a price.
  _sells = false;
  kPriceOnObj.Show(false);
  kPriceOffObj.Show(false);
  kBuyDimdObj.Show(true);
  kBuyLabel.Show(true);
  FLocalizeString::SetLabel(kBuyLabel, text);
}
