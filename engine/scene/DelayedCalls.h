#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Object.h"

// Calls that wait for their time.
class DelayedCalls {
 public:
  void Add(Object& host, std::string_view name, double due, std::function<void()> call);
  void Drop(const Object& host);
  void Drop(const Object& host, std::string_view name);
  void Make(double gameTime);  // those that are due, in the order of their time

 private:
  struct Call {
    Ref<Object> host;
    std::string name;
    double due;
    std::uint64_t number;  // in the order they were added
    std::function<void()> call;
  };
  std::vector<Call> calls_;
  std::uint64_t lastNumber_ = 0;
};
