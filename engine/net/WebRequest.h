#pragma once
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/render/Picture.h"

struct WebTransfer;

// A request to a web server, or a file:// address. It ends between two frames, also while the time stands still; an
// error status of the server is a failure like a broken line. There is no time limit and no second try.
class WebRequest {
 public:
  WebRequest();
  ~WebRequest();  // disposes of it
  bool done() const { return done_; }
  float progress() const;                               // 0 to 1
  const std::string& error() const { return error_; }   // empty when fine
  bool unwritten() const { return unwritten_; }         // it failed as its file can't be written: the disk may be full
  const std::string& text() const { return content_; }  // the same bytes, whatever they are
  const std::string& bytes() const { return content_; }
  const Picture& picture() const { return picture_; }  // of GetPicture
  void Dispose();                                      // ends it; it never becomes done then

 private:
  friend class Web;
  friend class WebLine;
  std::string content_, error_;
  Picture picture_;
  std::shared_ptr<WebTransfer> transfer_;
  bool done_ = false, unwritten_ = false;
};

// Several requests may run at once.
class Web {
 public:
  using Fields = std::vector<std::pair<std::string, std::string>>;
  static std::shared_ptr<WebRequest> Get(const std::string& address);
  static std::shared_ptr<WebRequest> GetPicture(const std::string& address);
  static std::shared_ptr<WebRequest> PostForm(const std::string& address, const Fields& fields);
  static std::shared_ptr<WebRequest> Post(const std::string& address, const Fields& headers);  // with an empty body

  // The file that a file:// address names; empty for a server's.
  static std::string LocalFile(const std::string& address);

  // Into a file in place of bytes(), which is whole or not there at all. whenDone is never called once the request was
  // disposed of.
  static std::shared_ptr<WebRequest> Download(const std::string& address, const std::string& file,
                                              std::function<void()> whenDone);
};
