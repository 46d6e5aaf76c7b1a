#include "game/ui/title/IAPManager.h"

#include "engine/base/Log.h"
#include "engine/services/Preferences.h"
#include "game/ui/framework/WaitPopup.h"

REGISTER_CLASS(IAPManager)

bool IAPManager::IAPNULL_CHECK() const {
  NOT_BUILT;
  return false;
}

void IAPManager::Init() {
  NOT_BUILT;
}

void IAPManager::BuyIAPProduct(const std::string&, OnIAPCallBack, OnIAPCallBack) {
  NOT_BUILT;
}

std::string IAPManager::GetPrice(const std::string&) {
  NOT_BUILT;
  return {};
}

void IAPManager::FailToUnLock() {
  WaitPopup::Hide();
  IsBuying = false;
}

void IAPManager::ForgetPurchase() {
  Preferences::Erase("IAPBuyReceipt");
  Preferences::Erase("IAPBuyStoreID");
  Preferences::Flush();
  ResetReceipt();
  FailToUnLock();
}
