#pragma once
#include <string>
#include <vector>

// Hands a file to whatever the player shares with. There is no answer.
class Share {
 public:
  virtual ~Share() = default;
  virtual void File(const std::string& path, const std::string& subject, const std::string& text) = 0;
};

// Players of a PC share files themselves: it shows them where the file lies.
class KeptShare : public Share {
 public:
  static KeptShare& Current();
  struct Shared {
    std::string path, subject, text;
  };
  std::vector<Shared> shared;
  void File(const std::string& path, const std::string& subject, const std::string& text) override;
};
