#include "game/ui/title/IAPManager.h"

#include "engine/base/Log.h"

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
