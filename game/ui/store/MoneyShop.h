#pragma once
#include <string>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

// What the screens that sell for money have in common. IAPManager makes the purchases.
class MoneyShop {
 public:
  static bool Answers();                          // the device's store does; otherwise it says that it can't be reached
  static bool IsSwitchedOff(FComponent& screen);  // on this server, for now: it says so, and closes the screen
  static bool IsSoldOut(int storeid);

  static void ShowLawButtons(const Part<PushButton>& payment, const Part<PushButton>& commerce);  // in Japan
  static void ShowPaymentLaw();
  static void ShowCommerceLaw();
};

// A button with the price that the device's store asks, or with the reason why there is none.
class UIMoneyPriceUnit : public FUnit {
  CLASS(UIMoneyPriceUnit, FUnit)
 public:
  Part<SceneObject> kPriceOnObj, kPriceOffObj;  // it can be paid; it isn't sold to this player
  Part<SceneObject> kBuyDimdObj;                // it was bought
  Part<TextLabel> kBuyLabel;

  void ShowPrice(const GameTable::Store::Param& product);
  void ShowBought(const std::string& text);
  bool Sells() const { return _sells; }

 private:
  bool _sells = false;
};
DESCRIBE(UIMoneyPriceUnit, kPriceOnObj, kPriceOffObj, kBuyDimdObj, kBuyLabel)
