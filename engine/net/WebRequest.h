#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/render/Picture.h"

// A request to a web server, or a file:// address. It ends between two frames, also while the time stands still; an
// error status of the server is a failure like a broken line. There is no time limit and no second try.
class WebRequest {
 public:
  ~WebRequest();
  bool done() const { return done_; }
  float progress() const { return progress_; }          // 0 to 1
  const std::string& error() const { return error_; }   // empty when fine
  const std::string& text() const { return content_; }  // the same bytes, whatever they are
  const std::string& bytes() const { return content_; }
  const Picture& picture() const { return picture_; }  // of GetPicture
  void Dispose();                                      // ends it; it is never done then

 private:
  friend class Web;
  friend class WebLine;
  std::string content_, error_;
  Picture picture_;
  std::atomic<float> progress_ = 0;
  std::atomic<bool> disposed_ = false;
  bool done_ = false;
};

// Several requests may run at once. Letting go of a request disposes of it.
class Web {
 public:
  using Fields = std::vector<std::pair<std::string, std::string>>;
  static std::shared_ptr<WebRequest> Get(const std::string& address);
  static std::shared_ptr<WebRequest> GetPicture(const std::string& address);
  static std::shared_ptr<WebRequest> PostForm(const std::string& address, const Fields& fields);
  static std::shared_ptr<WebRequest> Post(const std::string& address, const Fields& headers);  // with an empty body

  // Into a file in place of bytes(). Whole or not there at all; whenDone is called on the main thread.
  static std::shared_ptr<WebRequest> Download(const std::string& address, const std::string& file,
                                              std::function<void(WebRequest&)> whenDone);
};
