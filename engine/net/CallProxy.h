#pragma once
#include <span>
#include <string_view>
#include <vector>

#include "engine/net/CallTypes.h"

class CallClient;

// Base of the classes that write calls: one for each protocol.
class CallProxy {
 public:
  virtual ~CallProxy() = default;
  virtual std::span<const std::uint16_t> GetRmiIDList() const = 0;
  virtual int GetRmiIDCount() const { return static_cast<int>(GetRmiIDList().size()); }
  virtual void NotifySend(const std::vector<HostId>&, std::string_view /*name*/, std::uint16_t /*id*/) {}

  // True when the message went on its way. Unattached or unconnected: false, and nothing else.
  virtual bool Send(const std::vector<HostId>& hosts, const SendContext& context, const CallMessage& message,
                    std::string_view name, std::uint16_t id);

 private:
  friend class CallClient;
  CallClient* client_ = nullptr;
};
