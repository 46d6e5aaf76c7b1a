#pragma once
#include "game/app/Singletons.h"

// Purchases for real money.
class IAPManager : public MonoSingleton<IAPManager> {
  CLASS(IAPManager, MonoSingleton<IAPManager>)

  bool IsBuying = false;
  void Init();  // offers the products of the store's table
};
