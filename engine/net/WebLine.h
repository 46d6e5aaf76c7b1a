#pragma once
#include <atomic>
#include <mutex>
#include <thread>

#include "engine/net/WebRequest.h"
#include "engine/scene/Engine.h"

// What a request and its job know of each other across threads.
struct WebTransfer {
  std::atomic<float> progress = 0;
  std::atomic<bool> disposed = false;
};

struct WebJob {
  std::string address;
  Web::Fields headers;
  std::string body;
  bool post = false, picture = false;
  std::string file;  // to write to; empty: into content
  std::string part;  // its name until it is whole
  std::function<void()> whenDone;

  std::shared_ptr<WebTransfer> transfer = std::make_shared<WebTransfer>();
  std::weak_ptr<WebRequest> request;  // touched on the main thread only
  std::string content, error;
  bool unwritten = false;
  Picture decoded;
};

// Runs the requests in a thread of its own and hands over results between two frames. Files are read when their turn
// comes in the frame: runs in simulated time stay the same each time.
class WebLine : public EnginePart {
 public:
  ~WebLine() override;
  std::shared_ptr<WebRequest> Start(std::unique_ptr<WebJob> job);
  void ReadInput() override;

 private:
  struct Transfer;
  void Run();
  void Begin(std::unique_ptr<WebJob> job);
  void End(Transfer& transfer, int result);
  static void ReadLocal(WebJob& job);
  static void Finish(WebJob& job);
  static void Deliver(WebJob& job);

  using Jobs = std::vector<std::unique_ptr<WebJob>>;
  Jobs local_;
  int started_ = 0;
  std::thread thread_;
  void* multi_ = nullptr;
  std::vector<std::unique_ptr<Transfer>> running_;  // the thread's own

  std::mutex lock_;
  Jobs coming_, finished_;
  std::atomic<bool> ends_ = false;
};
