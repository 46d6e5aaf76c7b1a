/*
 * Fetches packages into a disk cache and hands each out as a request that is either over at once
 * or waits for a download. Fetch tries a local file first, then the kept copy, then the server.
 * Open and TakeDownload fill the request with a package or an error.
 */
#include "engine/assets/PackageCache.h"

#include <filesystem>

#include "engine/assets/DataFiles.h"
#include "engine/net/WebRequest.h"

namespace fs = std::filesystem;

PackageRequest::~PackageRequest() {
  Dispose();
}

float PackageRequest::progress() const {
  return done_ ? 1 : download_ ? download_->progress() : 0;
}

bool PackageRequest::unwritten() const {
  return download_ && download_->unwritten();
}

void PackageRequest::Dispose() {
  download_.reset();
}

bool PackageCache::Ready() {
  return true;
}

// Sets done_ only on success and leaves error_ alone, so that the caller decides what a failure
// means: Fetch downloads anew, OpenFile reports it.
void PackageRequest::Open(const std::string& file, const std::string& name) {
  package_ = AssetPackage::Open(file);
  if (package_) package_->name = name;
  done_ = package_.get();
}

void PackageRequest::TakeDownload(const std::string& file, const std::string& name) {
  error_ = download_->error();
  if (error_.empty()) {
    if (file.empty())
      package_ = AssetPackage::Open(name, download_->bytes());
    else
      Open(file, name);
    if (!package_) error_ = "the package " + name + " is damaged";
  }
  done_ = true;
  std::error_code error;
  // A broken file left here would be found as a kept copy by the next Fetch.
  if (!error_.empty() && !file.empty()) fs::remove(file, error);
}

// The last part of an address names the package; it must be fit to name a file.
static std::string NameOf(std::string_view address) {
  // Cut first, as a query may hold slashes too: "a/ui.pack?x=1/2" gives "ui.pack".
  address = address.substr(0, address.find_first_of("?#"));
  std::string name(address.substr(address.rfind('/') + 1));
  // Either would lead out of the package's own folder, and Forget would delete too much.
  return name == "." || name == ".." ? "" : name;
}

std::shared_ptr<PackageRequest> PackageCache::Fetch(const std::string& address, int version) {
  auto request = std::make_shared<PackageRequest>();
  std::string name = NameOf(address), folder = "packages/" + name;
  if (name.empty()) {
    request->error_ = "no package is named by " + address;
    request->done_ = true;
    return request;
  }
  if (const std::string local = Web::LocalFile(address); !local.empty()) {
    Forget(name);  // a copy from a server would only fill the disk
    return OpenFile(local);
  }
  // Without a folder this stays empty, and the package is opened from the downloaded bytes in
  // memory.
  std::string file = DataFiles::MakeFolder(folder) ? DataFiles::FullPath(folder + "/" + std::to_string(version)) : "";
  std::error_code error;
  if (!file.empty() && fs::exists(file, error)) {
    request->Open(file, name);
    if (request->done()) return request;
    fs::remove(file, error);  // damaged: it is downloaded anew
  }
  // Letting go of the request disposes of its download, which then never calls.
  auto taken = [to = request.get(), file, name] { to->TakeDownload(file, name); };
  // TakeDownload reads download_, so the callback must not run before this assignment.
  request->download_ = Web::Download(address, file, taken);
  return request;
}

std::shared_ptr<PackageRequest> PackageCache::OpenFile(const std::string& path) {
  auto request = std::make_shared<PackageRequest>();
  // An absolute path replaces the folder before it.
  fs::path file = fs::path(PackageFolder()) / path;
  request->Open(file.string(), file.filename().string());
  if (!request->done()) request->error_ = "the package " + file.string() + " can't be opened";
  request->done_ = true;
  return request;
}

void PackageCache::Forget(std::string_view name) {
  if (std::string known = NameOf(name); !known.empty()) DataFiles::Delete("packages/" + known);
}

void PackageCache::ForgetAll() {
  DataFiles::Delete("packages");
}
