/*
 * Plays the server's side of connections in memory. Connect makes a Line, which the client owns
 * and the server only points to; what the client sends runs straight through Receive into a
 * handler, and what the server says is queued in the Line until a later frame takes it. The order
 * of lines_ decides whom Send and Drop address. Either side may go first, since Break removes the
 * Line from the list and clears its way back to the server.
 */
#include "engine/net/LoopbackServer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"

// The client's end of a connection.
class LoopbackServer::Line : public CallCarrier {
 public:
  Line(LoopbackServer& server, std::uint16_t port) : server_(&server), port_(port) {}
  ~Line() override { Break(); }

  bool Send(const SendContext& context, const CallMessage& message) override {
    if (!Alive()) return false;
    server_->Receive(*this, context, message);
    return true;
  }
  void Leave(const LeaveParams&) override { Break(); }
  bool Alive() const override { return server_; }

  std::vector<CallItem> Take() override {
    std::vector<CallItem> items;
    // Counting stops at the first item that isn't ready, so a held call also keeps back whatever
    // was queued behind it and the order stays. Something added in frame 7 can be taken from frame
    // 8 on.
    std::size_t ready = 0;
    while (ready < waiting_.size() && waiting_[ready].frame < Clock::FrameNumber() && !Held(waiting_[ready].item))
      items.push_back(std::move(waiting_[ready++].item));
    waiting_.erase(waiting_.begin(), waiting_.begin() + static_cast<std::ptrdiff_t>(ready));
    return items;
  }

  void Add(CallItem item) { waiting_.push_back({Clock::FrameNumber(), std::move(item)}); }
  // Leaves waiting_ alone: what was queued before the end can still be taken, and since nothing is
  // held without a server, held calls come free too.
  void Break() {
    if (server_) std::erase(server_->lines_, this);
    server_ = nullptr;
  }

  std::uint16_t port() const { return port_; }

 private:
  struct Stamped {
    int frame;
    CallItem item;
  };
  bool Held(const CallItem& item) const { return server_ && server_->holdsBack && item.kind == CallItem::Kind::Call; }

  LoopbackServer* server_;  // none once the connection ended
  std::uint16_t port_;
  std::vector<Stamped> waiting_;
};

CallMessage LoopbackServer::Request::Arguments() const {
  CallMessage message(bytes);
  // SetPos stops at the end, so a request shorter than its id just has no arguments.
  message.SetPos(sizeof id);
  return message;
}

LoopbackServer::LoopbackServer() {
  CallNetwork::Use(this);
}

LoopbackServer::~LoopbackServer() {
  while (!lines_.empty()) lines_.back()->Break();
  CallNetwork::Use(nullptr);
}

void LoopbackServer::Listen(const std::string& address, std::uint16_t port, std::optional<Id16> version) {
  listeners_.push_back({address, port, version});
}

void LoopbackServer::Answer(std::uint16_t id, Handler handler) {
  handlers_[id] = std::move(handler);
}

void LoopbackServer::AnswerOthers(Handler handler) {
  others_ = std::move(handler);
}

std::unique_ptr<CallCarrier> LoopbackServer::Connect(const JoinParams& params) {
  joins.emplace_back(params.address, params.port);
  auto line = std::make_unique<Line>(*this, params.port);
  auto found = std::find_if(listeners_.begin(), listeners_.end(), [&](const Listener& listener) {
    return listener.address == params.address && listener.port == params.port;
  });

  CallItem item;
  // Refused until every check below has passed. An address where nobody listens is found out first
  // and doesn't use up refusesNextJoin.
  item.kind = CallItem::Kind::Refused;
  if (found == listeners_.end())
    item.error = {CallErrorType::Unreachable, "nobody listens at " + params.address};
  else if (std::exchange(refusesNextJoin, false))
    item.error = {CallErrorType::Refused, "the server takes nobody"};
  else if (found->version.value_or(params.version) != params.version)
    item.error = {CallErrorType::WrongVersion, "the server speaks another version of the protocol"};
  else
    item.kind = CallItem::Kind::Joined;

  lines_.push_back(line.get());
  // A refusal is told in any case; with answersJoins off, an accepted client hears nothing.
  if (item.kind == CallItem::Kind::Refused || answersJoins) line->Add(std::move(item));
  return line;
}

void LoopbackServer::Receive(Line& line, const SendContext& context, const CallMessage& message) {
  Request request{0, message.bytes(), context, line.port()};
  // With fewer than two bytes the id stays 0.
  CallMessage(request.bytes).Read(request.id);
  requests.push_back(request);
  // Moving the line to the end before the handler runs makes a Send inside the handler answer the
  // very client that called.
  std::erase(lines_, &line);
  lines_.push_back(&line);
  auto found = handlers_.find(request.id);
  const Handler& handler = found == handlers_.end() ? others_ : found->second;
  if (handler) handler(request);
}

void LoopbackServer::Send(const CallMessage& call, const SendContext& context) {
  if (lines_.empty()) return LogError("the server has no client to call");
  CallItem item;
  // Built anew from the bytes, so the message stands at its id wherever the position of the given
  // call was.
  item.call = {kServerHost, false, context.encryption, context.compression, CallMessage(call.bytes())};
  lines_.back()->Add(std::move(item));
}

void LoopbackServer::Drop() {
  if (lines_.empty()) return;
  Line& line = *lines_.back();
  // The line is taken off the list first, so nothing more is sent to it; the Lost item then goes
  // behind all that still waits.
  line.Break();
  CallItem item;
  item.kind = CallItem::Kind::Lost;
  item.error = {CallErrorType::Lost, "the server dropped the connection"};
  line.Add(std::move(item));
}
