#pragma once
#include <memory>
#include <vector>

#include "engine/net/CallTypes.h"

// What a connection has to tell, oldest first.
struct CallItem {
  enum class Kind : std::uint8_t { Joined, Refused, Call, Lost };
  Kind kind = Kind::Call;
  CallError error;
  ReceivedCall call;                // Call
  std::vector<std::uint8_t> reply;  // Joined, Refused: what the server says to it
};

// One connection, from its attempt to its end.
class CallCarrier {
 public:
  virtual ~CallCarrier() = default;  // breaks off
  virtual bool Send(const SendContext& context, const CallMessage& message) = 0;
  virtual void Leave(const LeaveParams& params) = 0;  // at once, without waiting
  virtual std::vector<CallItem> Take() = 0;           // what has arrived since the last time
  virtual bool Alive() const = 0;                     // false once it was lost, told or not
};

// What makes connections: the machine's network, or a server in the same process.
class CallNetwork {
 public:
  virtual ~CallNetwork() = default;
  virtual std::unique_ptr<CallCarrier> Connect(const JoinParams& params) = 0;  // none: it can't even start
  virtual void OnDisconnect(const LeaveParams&) {}  // of every client, also of those that never connected

  static CallNetwork& Current();
  static void Use(CallNetwork* network);  // none: the machine's
};
