#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

// Accounts of other services, told apart by number. Answers come later, on the main thread.
class SignIn {
 public:
  using Answer = std::function<void(bool ok, const std::string& id)>;  // ok without an id occurs

  virtual ~SignIn() = default;
  virtual void Setup(int service, const std::string& key, std::function<void()> whenReady) = 0;
  virtual bool Ready(int service) const = 0;  // at the earliest in the frame after Setup
  virtual std::optional<std::string> CurrentId(int service) const = 0;
  virtual void Enter(int service, Answer answer) = 0;
  virtual void Leave(int service) = 0;
  virtual void ActivateApp() = 0;  // at the start and at every return

  bool logsAppEvents = false, collectsAdvertiserId = false;
};

class LocalSignIn : public SignIn {
 public:
  static LocalSignIn& Current();
  enum class Outcome { Ok, OkWithoutId, Cancelled, Error };
  Outcome outcome = Outcome::Ok;

  std::vector<int> asked;  // the services that were to be entered
  int activations = 0;

  void Setup(int service, const std::string& key, std::function<void()> whenReady) override;
  bool Ready(int service) const override;
  std::optional<std::string> CurrentId(int service) const override;
  void Enter(int service, Answer answer) override;
  void Leave(int service) override;
  void ActivateApp() override { ++activations; }

 private:
  std::map<int, int> setUp_;  // in which frame
  std::map<int, std::string> current_;
};
