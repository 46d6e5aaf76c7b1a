#pragma once
#include <fstream>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/services/Services.h"

// A device's store as players know it: it takes money, and tells of each payment until the game has confirmed it, in
// later runs too. Its ledger is a file that a killed run leaves as it is.
class RememberingStore : public Store {
 public:
  explicit RememberingStore(std::string ledger) : ledger_(std::move(ledger)) {}
  static RememberingStore& Open(const std::string& ledger) {
    Services::Current().store = std::make_unique<RememberingStore>(ledger);
    return static_cast<RememberingStore&>(*Services::Current().store);
  }
  bool hears = true;  // false: the run ends before a confirmation arrives

  void Init(std::vector<std::string> productIds, StoreListener listener) override {
    products_ = std::move(productIds);
    listener_ = std::move(listener);
    Services::Current().Later([this] {
      ready_ = true;
      for (const auto& [receipt, payment] : Payments(ledger_))
        if (!payment.second) Tell(payment.first, receipt);
    });
  }
  void Buy(const std::string& productId) override {
    Services::Current().Later([this, productId] {
      const std::string receipt = "receipt-" + std::to_string(Payments(ledger_).size());
      Write("paid " + receipt + " " + productId);
      Services::Current().Later([this, productId, receipt] { Tell(productId, receipt); });
    });
  }
  std::optional<std::string> Product(const std::string&) const override {
    return ready_ ? std::optional<std::string>("$ 1") : std::nullopt;
  }

  // By receipt: the product, and whether the game has confirmed it.
  static std::map<std::string, std::pair<std::string, bool>> Payments(const std::string& ledger) {
    std::map<std::string, std::pair<std::string, bool>> payments;
    std::ifstream lines(ledger);
    std::string what, receipt, product;
    while (lines >> what >> receipt >> product) payments[receipt] = {product, what == "told"};
    return payments;
  }

 private:
  void Tell(const std::string& productId, const std::string& receipt) {
    if (listener_.bought(productId, receipt) && hears) Write("told " + receipt + " " + productId);
  }
  void Write(const std::string& line) const { std::ofstream(ledger_, std::ios::app) << line + "\n"; }

  std::string ledger_;
  std::vector<std::string> products_;
  StoreListener listener_;
  bool ready_ = false;
};
