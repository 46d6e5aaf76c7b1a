#pragma once
#include "engine/net/LoopbackServer.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/RC_MarshalerEx.h"

// The login server and the lobby server of one player, inside the test. It answers what leads into the lobby and back
// after a loss, and every other request with its reply whose records are empty; a test says otherwise with
// server.line.Answer(id, ...). Client and server share bytes, never records.
class GameServer {
 public:
  static constexpr const char* kLoginAddress = "login.test";
  static constexpr const char* kLobbyAddress = "lobby.test";
  static constexpr std::uint16_t kLoginPort = 20'000, kLobbyPort = 30'000;

  GameServer();

  LoopbackServer line;

  // What the player gets at the log-in: one character with its weapon. Without a character the first pick follows.
  PktInfoLoginCommon common;
  PktInfoDetailUser account;
  PktInfoUserDataChange changes;
  bool isFirstLogin = false;
  Id16 creditKey{{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16}};

  // Errors in place of the answer; 0 for none.
  std::uint64_t moveError = 0, creditKeyError = 0, reconnectError = 0;
  // How often each answer is sent, and the request at which the connection is lost instead; 0 for none.
  int answers = 1;
  std::uint16_t losesLineAt = 0;

  // One call: its id, then its arguments.
  template <class... Arguments>
  void Send(std::uint16_t id, const Arguments&... arguments) {
    CallMessage message;
    message.Write(id);
    (RC_MarshalerEx::Write(message, arguments), ...);
    Send(message);
  }
  void Send(const CallMessage& call);
  // The request's argument, as the server reads it.
  template <class T>
  static T Read(const LoopbackServer::Request& request) {
    CallMessage message = request.Arguments();
    T record{};
    RC_MarshalerEx::Read(message, record);
    return record;
  }
  // The call that answers a request, 0 when there is none. An item can be used with four replies; this is the first.
  static std::uint16_t ReplyTo(std::uint16_t request);
  void SendEmpty(std::uint16_t id);  // a call with empty records
  // Answers a request with its own argument.
  void Echo(std::uint16_t request, std::uint16_t reply);
  int Count(std::uint16_t id) const;   // how often it was asked
  std::vector<int> Farewells() const;  // the byte with which each connection was left
  const LoopbackServer::Request& Last() const { return line.requests.back(); }
};
