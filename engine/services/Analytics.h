#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

// What players do, counted elsewhere.
class Analytics {
 public:
  // In order; one name may stand several times.
  using Values = std::vector<std::pair<std::string, std::variant<std::int64_t, std::string>>>;

  virtual ~Analytics() = default;
  virtual void Event(const std::string& name, Values values) = 0;
  virtual void LoginEvent() = 0;
  virtual void Collect(bool collect) = 0;
};

class KeptAnalytics : public Analytics {
 public:
  static KeptAnalytics& Current();
  std::vector<std::pair<std::string, Values>> events;  // a login is "login"
  bool collects = true;

  void Event(const std::string& name, Values values) override;
  void LoginEvent() override { Event("login", {}); }
  void Collect(bool collect) override { collects = collect; }
};
