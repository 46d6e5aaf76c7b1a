#pragma once
#include <span>
#include <string_view>

#include "engine/net/CallTypes.h"

class CallClient;

// Base of the classes that read calls and hand them to their handlers: one for each protocol.
class CallStub {
 public:
  virtual ~CallStub() = default;
  virtual std::span<const std::uint16_t> GetRmiIDList() const = 0;
  virtual int GetRmiIDCount() const { return static_cast<int>(GetRmiIDList().size()); }

  // True when the call is one of its own, whatever the handler said. Otherwise the read position is as it was.
  virtual bool ProcessReceivedMessage(ReceivedCall& received, const void* hostTag) = 0;
  virtual void NotifyCall(std::uint16_t /*id*/, std::string_view /*name*/, std::string_view /*arguments*/) {}

  bool notify = false;   // NotifyCall gets every call
  bool profile = false;  // the hooks around handlers run

  static std::int64_t ClockMilliseconds();
};
