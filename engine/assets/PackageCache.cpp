#include "engine/assets/PackageCache.h"

#include "engine/base/Log.h"

PackageRequest::~PackageRequest() = default;
float PackageRequest::progress() const {
  NOT_BUILT;
  return 0;
}
void PackageRequest::Dispose() {
  NOT_BUILT;
}
bool PackageCache::Ready() {
  NOT_BUILT;
  return true;
}
std::shared_ptr<PackageRequest> PackageCache::Fetch(const std::string&, int) {
  NOT_BUILT;
  return std::make_shared<PackageRequest>();
}
std::shared_ptr<PackageRequest> PackageCache::OpenFile(const std::string&) {
  NOT_BUILT;
  return std::make_shared<PackageRequest>();
}
void PackageCache::Forget(std::string_view) {
  NOT_BUILT;
}
void PackageCache::ForgetAll() {
  NOT_BUILT;
}
