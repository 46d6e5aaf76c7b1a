#pragma once
#include <memory>

// What travels with a command. Receivers ignore one of another type.
struct IActionBaseParam {
  virtual ~IActionBaseParam() = default;
};
using ActionParam = std::shared_ptr<IActionBaseParam>;
