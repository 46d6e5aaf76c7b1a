#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/net/CallCarrier.h"

// Servers inside this process, for runs without a network. Only bytes pass between them and the clients, and what they
// say arrives at the earliest in the frame after the call that caused it. While one exists, all clients connect to it.
class LoopbackServer : public CallNetwork {
 public:
  using Bytes = std::vector<std::uint8_t>;
  struct Request {
    std::uint16_t id = 0;
    Bytes bytes;  // the id included
    SendContext context;
    std::uint16_t port = 0;         // of the listener
    CallMessage Arguments() const;  // standing behind the id
  };
  using Handler = std::function<void(const Request&)>;

  LoopbackServer();
  ~LoopbackServer() override;
  LoopbackServer(const LoopbackServer&) = delete;
  LoopbackServer& operator=(const LoopbackServer&) = delete;

  // Clients reach a server by address and port. It takes only those of its protocol version, if it has one.
  void Listen(const std::string& address, std::uint16_t port, std::optional<Id16> version = {});
  void Answer(std::uint16_t id, Handler handler);  // it calls Send; one handler each
  void AnswerOthers(Handler handler);

  void Send(const CallMessage& call, const SendContext& context = {});  // to the client heard last
  void Drop();                                                          // its connection is lost

  bool refusesNextJoin = false;
  bool answersJoins = true;
  bool holdsBack = false;  // what it sends waits until this is off

  std::vector<Request> requests;                             // all it got
  std::vector<Bytes> disconnects;                            // every comment, also of clients that never connected
  std::vector<std::pair<std::string, std::uint16_t>> joins;  // where clients tried to connect

  std::unique_ptr<CallCarrier> Connect(const JoinParams& params) override;
  void OnDisconnect(const LeaveParams& params) override { disconnects.push_back(params.comment); }

 private:
  class Line;
  struct Listener {
    std::string address;
    std::uint16_t port;
    std::optional<Id16> version;
  };
  void Receive(Line& line, const SendContext& context, const CallMessage& message);

  std::vector<Listener> listeners_;
  std::map<std::uint16_t, Handler> handlers_;
  Handler others_;
  std::vector<Line*> lines_;  // the connections that stand, the one heard last at the end
};
