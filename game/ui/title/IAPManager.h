#pragma once
#include <functional>
#include <string>

#include "game/app/Singletons.h"

// Purchases for real money.
class IAPManager : public MonoSingleton<IAPManager> {
  CLASS(IAPManager, MonoSingleton<IAPManager>)
 public:
  using OnIAPCallBack = std::function<void()>;

  bool IsBuying = false;  // a purchase is in progress
  const std::string& Receipt() const { return m_Receipt; }

  bool IAPNULL_CHECK() const;  // the store answered: there are prices, and purchases can be made
  void Init();                 // offers the products of the store's table
  void BuyIAPProduct(const std::string& buyID, OnIAPCallBack successCallback, OnIAPCallBack failedCallback);
  std::string GetPrice(const std::string& productID);  // as the device's store writes it
  void FailToUnLock();                                 // lets the player go on after a purchase that came to nothing
  void ResetReceipt() { m_Receipt.clear(); }
  void ForgetPurchase();  // the server has credited or refused it: it isn't sent again

 private:
  std::string m_Receipt;
};
