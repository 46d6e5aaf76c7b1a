#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

// Messages that a server sends to the device. Answers come later, on the main thread.
class Push {
 public:
  virtual ~Push() = default;
  std::function<void(const std::string& token)> onToken;
  std::function<void(const std::string& text)> onMessage;
  bool tokenAtStart = false;

  virtual void Check(std::function<void(const std::string& status)> answer) = 0;  // "available" when it is
  virtual void Start() = 0;
  virtual void Subscribe(const std::string& topic) = 0;
  virtual void Unsubscribe(const std::string& topic) = 0;  // of a topic never subscribed: nothing
};

class LocalPush : public Push {
 public:
  static LocalPush& Current();
  std::string status = "missing";  // "available": it starts and has a token
  std::string token = "local-token";

  std::set<std::string> topics;
  std::vector<std::string> asked;  // "start", "+topic", "-topic"

  void Check(std::function<void(const std::string& status)> answer) override;
  void Start() override;
  void Subscribe(const std::string& topic) override;
  void Unsubscribe(const std::string& topic) override;
};
