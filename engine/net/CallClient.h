#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/net/CallProxy.h"
#include "engine/net/CallStub.h"
#include "engine/net/CallTypes.h"

class CallCarrier;
struct CallItem;

// One connection to one server, which may be made again and again. Events and calls come out of Pump alone, and what a
// server answers comes at the earliest in the frame after the question.
class CallClient {
 public:
  using Bytes = std::vector<std::uint8_t>;

  CallClient();
  ~CallClient();
  CallClient(const CallClient&) = delete;
  CallClient& operator=(const CallClient&) = delete;

  void Attach(CallProxy& proxy);  // for the whole run
  void Attach(CallStub& stub);    // calls are offered in this order

  bool Connect(const JoinParams& params);      // true: the attempt has started
  void Disconnect(const LeaveParams& params);  // at once; nothing undelivered is delivered any more
  bool HasServer() const;                      // joined and not lost
  bool Send(const std::vector<HostId>& hosts, const SendContext& context, const CallMessage& message);

  // Delivers what waits now, oldest first. Handlers may disconnect and connect this client and others; after that the
  // rest of this pump is dropped.
  void Pump();

  // One handler each; a later one replaces the earlier.
  std::function<void(const CallError&, const Bytes& reply)> onJoinServerComplete;
  std::function<void(const CallError&)> onLeaveServer;
  std::function<void(const std::string&)> onServerOnline, onServerOffline;
  std::function<void(HostId sender, const CallContext&, const Bytes&)> onReceiveUserMessage;
  std::function<void(HostId member, HostId group, int members, const Bytes&)> onP2PMemberJoin;
  std::function<void(HostId member, HostId group, int members)> onP2PMemberLeave;
  std::function<void(const CallError&)> onError, onWarning, onInformation;
  std::function<void(HostId, const std::string& what)> onException;
  std::function<void(std::uint16_t id)> onNoRmiProcessed;
  std::function<void(CallErrorType)> onChangeServerUdp;

 private:
  void DeliverWaiting();
  void Deliver(CallItem& item);
  void Offer(ReceivedCall& call);

  std::vector<CallStub*> stubs_;
  std::unique_ptr<CallCarrier> carrier_;
  bool joined_ = false;
  bool leaveWaits_ = false;  // a clean one
  bool pumping_ = false;
  int connectFrame_ = -1;
  unsigned turn_ = 0;  // counts connects and disconnects
};
