#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/app/Singletons.h"
#include "game/data/GameTable.h"
#include "game/net/connection/ProtocolData.h"

// Purchases for real money, one at a time: paid in the device's store, then credited by the server, which sees the
// receipt. What is paid stands in the preferences until the server has answered, so that a later run goes on with it.
class IAPManager : public MonoSingleton<IAPManager> {
  CLASS(IAPManager, MonoSingleton<IAPManager>)
 public:
  using OnIAPCallBack = std::function<void()>;

  bool IsBuying = false;  // a purchase is in progress
  const std::string& Receipt() const { return m_Receipt; }

  void Init();                 // offers the products of the store's table
  bool IAPNULL_CHECK() const;  // the store answered: there are prices, and purchases can be made
  std::string GetPrice(const std::string& productID) const;   // as the device's store writes it; empty: it isn't sold
  std::string PriceText(const std::string& productID) const;  // for players

  // One of both answers. What was paid earlier and isn't credited yet comes first.
  void Buy(const GameTable::Store::Param& product, OnReceiveCallBack credited, OnIAPCallBack failed);
  bool CreditWaiting(OnReceiveCallBack credited);  // what an earlier run paid; false when there is nothing

  // Starting over takes everything from the device but what was paid on it.
  static void EraseAllButPurchases();
  void ForgetPurchase();  // the server has credited or refused it: it isn't sent again
  void FailToUnLock();    // lets the player go on after a purchase that came to nothing

  void OnCreated() override;

 private:
  bool OnBought(const std::string& productID, const std::string& receipt);
  void OnFailed(const std::string& productID, const std::string& reason);
  Routine Credit();
  void OnCredited(int result, const PktMsgType* reply);
  void AskStore();
  void Fail();

  std::vector<std::string> _ProductIds;
  std::string m_Receipt;
  const GameTable::Store::Param* _wanted = nullptr;  // to be paid once an earlier purchase is credited
  OnReceiveCallBack _credited;
  OnIAPCallBack _failed;
};
