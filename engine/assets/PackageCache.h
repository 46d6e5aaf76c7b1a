#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/assets/AssetPackage.h"

class WebRequest;

// A package on its way. It ends with a package or with an error; disposed of or forgotten before, it ends with neither.
class PackageRequest {
 public:
  ~PackageRequest();
  float progress() const;  // 0 to 1
  bool done() const { return done_; }
  const std::string& error() const { return error_; }  // empty when fine
  bool unwritten() const;                              // it can't be kept: the disk may be full
  AssetPackage* package() const { return package_.get(); }
  void Dispose();

 private:
  friend class PackageCache;
  void Open(const std::string& file, const std::string& name);
  void TakeDownload(const std::string& file, const std::string& name);

  std::shared_ptr<WebRequest> download_;
  Ref<AssetPackage> package_;
  std::string error_;
  bool done_ = false;
};

// Downloaded packages, kept on disk under the last part of their address and their version. Those with a file://
// address are read where they lie.
class PackageCache {
 public:
  static bool Ready();
  static std::shared_ptr<PackageRequest> Fetch(const std::string& address, int version);  // kept ones are only opened
  static std::shared_ptr<PackageRequest> OpenFile(const std::string& path);  // of those that ship beside the program
  static void Forget(std::string_view name);                                 // all its versions
  static void ForgetAll();
  static void Compress(bool) {}  // they are kept as they came, which is compressed as far as it pays
};
