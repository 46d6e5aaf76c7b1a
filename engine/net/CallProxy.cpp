/*
 * Sends a call through the attached client and tells NotifySend only of those that went out.
 */
#include "engine/net/CallProxy.h"

#include "engine/net/CallClient.h"

bool CallProxy::Send(const std::vector<HostId>& hosts, const SendContext& context, const CallMessage& message,
                     std::string_view name, std::uint16_t id) {
  if (!client_ || !client_->Send(hosts, context, message)) return false;
  NotifySend(hosts, name, id);
  return true;
}
