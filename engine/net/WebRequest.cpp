/*
 * Turns each call of Web into a WebJob and passes it to the engine's WebLine, which returns the
 * request for the caller to hold. Request and job share one WebTransfer: progress comes back
 * through it from the line, and disposed goes the other way. The rest of the result is written
 * into the request by WebLine::Deliver.
 */
#include "engine/net/WebRequest.h"

#include <curl/curl.h>

#include "engine/net/WebLine.h"

WebRequest::WebRequest() = default;
WebRequest::~WebRequest() {
  // Letting go of the last pointer therefore cancels the request, so a caller must keep it until
  // it is done.
  Dispose();
}

float WebRequest::progress() const {
  return transfer_ ? transfer_->progress.load() : 0;
}

void WebRequest::Dispose() {
  if (transfer_) transfer_->disposed = true;
}

static std::shared_ptr<WebRequest> Start(WebJob job) {
  return Engine::Current().Part<WebLine>().Start(std::make_unique<WebJob>(std::move(job)));
}

std::shared_ptr<WebRequest> Web::Get(const std::string& address) {
  return Start({.address = address});
}

std::shared_ptr<WebRequest> Web::GetPicture(const std::string& address) {
  return Start({.address = address, .picture = true});
}

static std::string Escaped(const std::string& text) {
  char* escaped = curl_easy_escape(nullptr, text.c_str(), static_cast<int>(text.size()));
  std::string result = escaped ? escaped : "";
  curl_free(escaped);
  return result;
}

std::shared_ptr<WebRequest> Web::PostForm(const std::string& address, const Fields& fields) {
  std::string body;
  // Names and values are escaped apart from each other, so that only the joining signs stay bare:
  // a with "1 2" and b with "x&y" give a=1%202&b=x%26y.
  for (const auto& [name, value] : fields) body += (body.empty() ? "" : "&") + Escaped(name) + "=" + Escaped(value);
  return Start({.address = address, .body = body, .post = true});
}

std::shared_ptr<WebRequest> Web::Post(const std::string& address, const Fields& headers) {
  WebJob job{.address = address, .post = true};
  for (auto [name, value] : headers) {
    // A line break would begin another header.
    std::erase_if(name, [](char letter) { return letter == '\r' || letter == '\n'; });
    std::erase_if(value, [](char letter) { return letter == '\r' || letter == '\n'; });
    job.headers.emplace_back(name, value);
  }
  return Start(std::move(job));
}

std::string Web::LocalFile(const std::string& address) {
  constexpr std::string_view kLocal = "file://";
  if (!address.starts_with(kLocal)) return "";
  int length = 0;
  char* plain = curl_easy_unescape(nullptr, address.c_str() + kLocal.size(),
                                   static_cast<int>(address.size() - kLocal.size()), &length);
  std::string path(plain ? plain : "", static_cast<std::size_t>(length));
  curl_free(plain);
  return path;
}

std::shared_ptr<WebRequest> Web::Download(const std::string& address, const std::string& file,
                                          std::function<void()> whenDone) {
  return Start({.address = address, .file = file, .whenDone = std::move(whenDone)});
}
