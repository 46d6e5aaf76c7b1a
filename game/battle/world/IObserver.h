#pragma once
#include "engine/base/Enum.h"

ENUM(eObserverMsg, std::int32_t, PASS_PORTAL = 5)

// Is told when something has happened that it waits for.
class IObserver {
 public:
  virtual ~IObserver() = default;
  virtual void OnNotify(eObserverMsg msg) = 0;
};
