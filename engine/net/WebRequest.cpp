#include "engine/net/WebRequest.h"

#include "engine/base/Log.h"

WebRequest::~WebRequest() = default;
void WebRequest::Dispose() {
  disposed_ = true;
}
std::shared_ptr<WebRequest> Web::Get(const std::string&) {
  NOT_BUILT;
  return std::make_shared<WebRequest>();
}
std::shared_ptr<WebRequest> Web::GetPicture(const std::string&) {
  NOT_BUILT;
  return std::make_shared<WebRequest>();
}
std::shared_ptr<WebRequest> Web::PostForm(const std::string&, const Fields&) {
  NOT_BUILT;
  return std::make_shared<WebRequest>();
}
std::shared_ptr<WebRequest> Web::Post(const std::string&, const Fields&) {
  NOT_BUILT;
  return std::make_shared<WebRequest>();
}
std::shared_ptr<WebRequest> Web::Download(const std::string&, const std::string&, std::function<void(WebRequest&)>) {
  NOT_BUILT;
  return std::make_shared<WebRequest>();
}
