#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/base/Enum.h"
#include "game/net/records/PktMsgType.h"

// Ends a request: result 0 is success, and the reply is none where it has no record.
using OnReceiveCallBack = std::function<void(int result, const PktMsgType* reply)>;

// The protocol of a queued request.
ENUM(ePacketType, std::int32_t, None, Global, Login, Lobby, Battle, Product)

// One queued request: it carries a record or a number, never both.
struct ProtocolData {
  ePacketType PacketType{};
  int PacketID{};  // of the call in its protocol
  std::shared_ptr<PktMsgType> PktMsgData;
  std::int64_t PktNumData{};  // -1 beside a record
  OnReceiveCallBack ReceiveCallBack;

  ProtocolData() = default;
  ProtocolData(ePacketType type, int id, std::shared_ptr<PktMsgType> record, OnReceiveCallBack callback)
      : PacketType(type),
        PacketID(id),
        PktMsgData(std::move(record)),
        PktNumData(-1),
        ReceiveCallBack(std::move(callback)) {}
  ProtocolData(ePacketType type, int id, std::int64_t number, OnReceiveCallBack callback)
      : PacketType(type), PacketID(id), PktNumData(number), ReceiveCallBack(std::move(callback)) {}
};

// Where a server is reached.
struct NetConnectInfo {
  std::string ipAddr_;
  std::uint16_t port_{};
};
