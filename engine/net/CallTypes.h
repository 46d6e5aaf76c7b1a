#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/net/CallMessage.h"

using HostId = std::uint32_t;
constexpr HostId kNoHost = 0;
constexpr HostId kServerHost = 1;

ENUM(CallEncryption, std::uint8_t, None, Strong)
ENUM(CallCompression, std::uint8_t, None, Zip)

// How a call travels. Who wants more copies a shared one and changes the copy.
struct SendContext {
  bool reliable = true;
  CallEncryption encryption = CallEncryption::None;
  CallCompression compression = CallCompression::None;

  static const SendContext& Reliable();
  static const SendContext& Secure();
  friend bool operator==(const SendContext&, const SendContext&) = default;
};

// What came of a connection. Type None: all is well, or it ended as wanted.
ENUM(CallErrorType, std::uint8_t, None, WrongVersion, Unreachable, Refused, Distrusted, Lost, Broken)
struct CallError {
  CallErrorType type = CallErrorType::None;
  std::string text;
};

struct JoinParams {
  Id16 version;  // of the protocol; a server takes only its own
  std::string address;
  std::uint16_t port = 0;
  bool closeSilent = false;      // connections that stop answering
  bool recoverByItself = false;  // not done: who wants to go on connects again
};

struct LeaveParams {
  int gracefulMilliseconds = 0, sleepMilliseconds = 0;
  std::vector<std::uint8_t> comment;  // for the server
};

// One call as it arrived; the message stands at its id.
struct ReceivedCall {
  HostId sender = kServerHost;
  bool relayed = false;
  CallEncryption encryption = CallEncryption::None;
  CallCompression compression = CallCompression::None;
  CallMessage message;
};

// What a handler learns of its call.
struct CallContext {
  HostId sender = kNoHost;
  bool relayed = false;
  const void* hostTag = nullptr;
  CallEncryption encryption = CallEncryption::None;
  CallCompression compression = CallCompression::None;

  CallContext() = default;
  CallContext(const ReceivedCall& received, const void* tag)
      : sender(received.sender),
        relayed(received.relayed),
        hostTag(tag),
        encryption(received.encryption),
        compression(received.compression) {}
};

struct BeforeCallSummary {
  std::uint16_t id = 0;
  std::string name;
  HostId host = kNoHost;
  const void* hostTag = nullptr;
};
struct AfterCallSummary : BeforeCallSummary {
  std::uint32_t milliseconds = 0;
};
