/*
 * Answers HTTP requests on a loopback port, one connection after the other, on a thread of its
 * own. The constructor binds, listens and sets the address before that thread starts. The answer
 * function runs on the server's thread, so what it shares with the test needs guarding.
 */
#pragma once
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <string>
#include <thread>

// A web server on this machine: answer gets the whole request and gives the whole reply.
class WebServer {
 public:
  explicit WebServer(std::function<std::string(const std::string& request)> answer)
      : answer_(std::move(answer)), socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof place;
    if (bind(socket_, reinterpret_cast<sockaddr*>(&place), size) != 0 || listen(socket_, 8) != 0) abort();
    // The port was left 0 for the system to choose, so it has to be asked for.
    getsockname(socket_, reinterpret_cast<sockaddr*>(&place), &size);
    address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
    thread_ = std::thread([this] { Serve(); });
  }
  ~WebServer() {
    // Wakes the accept that Serve waits in, which ends its loop. The socket is closed only after
    // the join, when the thread no longer uses it.
    shutdown(socket_, SHUT_RDWR);
    thread_.join();
    close(socket_);
  }

  static std::string Reply(const std::string& content, const std::string& status = "200 OK") {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(content.size()) +
           "\r\n\r\n" + content;
  }

  std::string address;  // without a last "/"

 private:
  void Serve() {
    for (int line; (line = accept(socket_, nullptr, nullptr)) >= 0; close(line)) {
      std::string request(10'000, 0), reply;
      // One recv of at most 10'000 bytes makes the request; a failed one gives an empty request,
      // which is answered too.
      request.resize(static_cast<std::size_t>(std::max<ssize_t>(recv(line, request.data(), request.size(), 0), 0)));
      reply = answer_(request);
      for (std::size_t sent = 0; sent < reply.size();) {
        // A send may take only a part, hence the loop. Without MSG_NOSIGNAL a client that has hung
        // up would end the whole program by a signal.
        ssize_t count = send(line, reply.data() + sent, reply.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) break;
        sent += static_cast<std::size_t>(count);
      }
    }
  }

  std::function<std::string(const std::string&)> answer_;
  int socket_;
  std::thread thread_;
};
