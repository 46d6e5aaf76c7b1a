/*
 * Keeps one connection at a time and turns what its carrier hands over into handler calls. Connect
 * and Disconnect act at once, while results wait for Pump, which takes the carrier's items and
 * routes them: joins, refusals and losses to the event handlers, calls to the stubs in turn. Both
 * count up turn_, so a pump under way notices when a handler has changed the connection.
 */
#include "engine/net/CallClient.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/net/CallCarrier.h"
#include "engine/scene/Clock.h"

CallClient::CallClient() = default;
CallClient::~CallClient() = default;

void CallClient::Attach(CallProxy& proxy) {
  proxy.client_ = this;
}

void CallClient::Attach(CallStub& stub) {
  stubs_.push_back(&stub);
}

bool CallClient::Connect(const JoinParams& params) {
  ++turn_;
  joined_ = leaveWaits_ = false;
  connectFrame_ = Clock::FrameNumber();
  carrier_.reset();
  carrier_ = CallNetwork::Current().Connect(params);
  return carrier_ != nullptr;
}

void CallClient::Disconnect(const LeaveParams& params) {
  ++turn_;
  // Or-ing keeps a leave that still waits when Disconnect runs twice; the next pump reports it
  // with error type None.
  leaveWaits_ |= joined_;
  joined_ = false;
  if (carrier_) carrier_->Leave(params);
  carrier_.reset();
  CallNetwork::Current().OnDisconnect(params);
}

bool CallClient::HasServer() const {
  return joined_ && carrier_ && carrier_->Alive();
}

bool CallClient::Send(const std::vector<HostId>& hosts, const SendContext& context, const CallMessage& message) {
  // Only the server can be reached: hosts {2, 3} gives false, hosts {1, 2} sends one message, to
  // the server.
  if (!HasServer() || std::find(hosts.begin(), hosts.end(), kServerHost) == hosts.end()) return false;
  return carrier_->Send(context, message);
}

void CallClient::Pump() {
  if (std::exchange(pumping_, true)) return;  // a handler restarted the routine that pumps
  DeliverWaiting();
  pumping_ = false;
}

void CallClient::DeliverWaiting() {
  // Once a handler connects or disconnects, turn_ differs from this copy, and the items left over
  // belong to a connection that is gone.
  unsigned turn = turn_;
  if (std::exchange(leaveWaits_, false) && onLeaveServer) onLeaveServer({});
  // A pump may run inside the very call that connects, before the caller has taken note of it.
  if (turn != turn_ || !carrier_ || connectFrame_ == Clock::FrameNumber()) return;
  for (CallItem& item : carrier_->Take()) {
    Deliver(item);
    if (turn != turn_) return;
  }
}

void CallClient::Deliver(CallItem& item) {
  // Handlers may bind others in their own place.
  switch (item.kind) {
    case CallItem::Kind::Joined:
    case CallItem::Kind::Refused:
      joined_ = item.kind == CallItem::Kind::Joined;
      if (auto handler = onJoinServerComplete) handler(item.error, item.reply);
      break;
    case CallItem::Kind::Call:
      Offer(item.call);
      break;
    case CallItem::Kind::Lost:
      joined_ = false;
      if (auto handler = onLeaveServer) handler(item.error);
      break;
  }
}

void CallClient::Offer(ReceivedCall& call) {
  try {
    for (CallStub* stub : stubs_) {
      if (stub->ProcessReceivedMessage(call, nullptr)) return;
      // Back to the id, where the next stub or the read below starts.
      call.message.SetPos(0);
    }
    std::uint16_t id = 0;
    call.message.Read(id);
    if (auto handler = onNoRmiProcessed) handler(id);
  } catch (const std::length_error& error) {  // a text of impossible length
    if (auto handler = onException) handler(call.sender, error.what());
  }
}
