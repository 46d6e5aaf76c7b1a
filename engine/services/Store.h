#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

class Store;

struct StoreListener {
  std::function<void(Store&)> ready;
  std::function<void(const std::string& reason)> initFailed;
  // Says whether the purchase is dealt with; one that isn't comes again after the next start.
  std::function<bool(const std::string& productId, const std::string& receipt)> bought;
  std::function<void(const std::string& productId, const std::string& reason)> buyFailed;  // a cancel too
};

// Products for real money. Answers come later, on the main thread.
class Store {
 public:
  virtual ~Store() = default;
  virtual void Init(std::vector<std::string> productIds, StoreListener listener) = 0;  // again at any time
  virtual void Buy(const std::string& productId) = 0;
  virtual std::optional<std::string> Product(const std::string& productId) const = 0;  // its price as a text
};

// Sells everything and takes no money.
class LocalStore : public Store {
 public:
  static LocalStore& Current();
  enum class Outcome { Sell, Fail, Cancel };
  bool available = true;                // false: every start fails
  Outcome outcome = Outcome::Sell;      // of what is bought next
  std::vector<std::string> unfinished;  // reported as bought right after the next start, as after a crash

  std::vector<std::vector<std::string>> inits;  // what was asked
  std::vector<std::string> purchases;

  void Init(std::vector<std::string> productIds, StoreListener listener) override;
  void Buy(const std::string& productId) override;
  std::optional<std::string> Product(const std::string& productId) const override;

 private:
  void Sell(const std::string& productId);
  std::vector<std::string> products_;
  StoreListener listener_;
  int start_ = 0, receipts_ = 0;
  bool ready_ = false;
};
