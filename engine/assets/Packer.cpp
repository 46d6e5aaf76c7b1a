#include "engine/assets/Packer.h"

#include <zip.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <vector>

#include "engine/assets/DataFiles.h"
#include "engine/base/Text.h"

namespace fs = std::filesystem;

static std::map<std::string, PackConverter>& Converters() {
  static std::map<std::string, PackConverter> converters;
  return converters;
}

bool AddConverter(PackConverter convert, std::initializer_list<const char*> endings) {
  for (const char* ending : endings) Converters().emplace(ending, convert);
  return true;
}

std::string PackSource::PathAs(std::string_view ending) const {
  return fs::path(path).replace_extension(ending).generic_string();
}

bool PackageWriter::Add(const std::string& path, std::string content) {
  std::string name = LowerCase(path.substr(path.rfind('/') + 1));
  return folders_.emplace(name, path).second && files_.emplace(path, std::move(content)).second;
}

// What is packed already would only cost time.
static bool WorthPacking(const std::string& path) {
  static const char* const kPacked[] = {".png", ".jpg", ".jpeg", ".gif", ".ogg", ".mp4", ".ttf"};
  return std::none_of(std::begin(kPacked), std::end(kPacked),
                      [&](const char* ending) { return LowerCase(path).ends_with(ending); });
}

std::string PackageWriter::Finish(std::string& error) const {
  constexpr std::time_t kSomeDay = 946'728'000;  // of no meaning, but always the same
  constexpr int kQuickly = 1;                    // a tenth larger than at the usual level, in a quarter of the time
  zip_error_t failure;
  zip_error_init(&failure);
  zip_source_t* archive = zip_source_buffer_create(nullptr, 0, 0, &failure);
  zip_t* zip = archive ? zip_open_from_source(archive, ZIP_CREATE | ZIP_TRUNCATE, &failure) : nullptr;
  if (!zip) {
    error = zip_error_strerror(&failure);
    if (archive) zip_source_free(archive);
    return {};
  }
  zip_source_keep(archive);
  for (const auto& [path, content] : files_) {
    zip_source_t* source = zip_source_buffer(zip, content.data(), content.size(), 0);
    zip_int64_t place = zip_file_add(zip, path.c_str(), source, ZIP_FL_ENC_UTF_8);
    if (place < 0) {
      zip_source_free(source);
      continue;
    }
    auto index = static_cast<zip_uint64_t>(place);
    zip_file_set_mtime(zip, index, kSomeDay, 0);
    zip_set_file_compression(zip, index, WorthPacking(path) ? ZIP_CM_DEFLATE : ZIP_CM_STORE, kQuickly);
  }
  std::string packed;
  bool whole = zip_get_num_entries(zip, 0) == static_cast<zip_int64_t>(files_.size()) && zip_close(zip) == 0;
  if (!whole) {
    error = zip_strerror(zip);
    zip_discard(zip);
  } else if (zip_source_open(archive) == 0) {
    zip_source_seek(archive, 0, SEEK_END);
    packed.resize(static_cast<std::size_t>(std::max<zip_int64_t>(zip_source_tell(archive), 0)));
    zip_source_seek(archive, 0, SEEK_SET);
    if (zip_source_read(archive, packed.data(), packed.size()) != static_cast<zip_int64_t>(packed.size()))
      packed.clear();
    zip_source_close(archive);
  }
  zip_source_free(archive);
  if (packed.empty() && error.empty()) error = "the archive can't be made";
  return packed;
}

static std::string ReadWhole(const fs::path& path) {
  std::string content;
  ReadFileAt(path.string(), content);
  return content;
}

static PackConverter ConverterOf(const fs::path& file) {
  for (auto& [ending, convert] : Converters())
    if (file.generic_string().ends_with(ending)) return convert;
  return nullptr;
}

static bool AddFolder(const fs::path& folder, const std::string& path, PackageWriter& package, std::string& error) {
  std::vector<fs::path> inside;
  for (const auto& entry : fs::directory_iterator(folder)) inside.push_back(entry.path());
  std::sort(inside.begin(), inside.end());
  for (const fs::path& file : inside) {
    std::string name = file.filename().string();
    if (name.starts_with('.')) continue;
    bool fine = true;
    if (PackConverter convert = ConverterOf(file))
      fine = convert({file.string(), path + name}, package, error);
    else if (fs::is_directory(file))
      fine = AddFolder(file, path + name + "/", package, error);
    else
      fine = package.Add(path + name, ReadWhole(file));
    if (fine) continue;
    if (error.empty()) error = file.string() + ": its package has a file of that name already";
    return false;
  }
  return true;
}

std::string PackFolder(const std::string& folder, std::string& error) {
  PackageWriter package;
  return AddFolder(folder, "", package, error) ? package.Finish(error) : std::string();
}

bool PackContent(const std::string& content, const std::string& packages, std::string& error) {
  fs::create_directories(packages);
  for (const auto& entry : fs::directory_iterator(content)) {
    if (!entry.is_directory() || fs::is_empty(entry)) continue;
    std::string name = LowerCase(entry.path().filename().string());
    std::string packed = PackFolder(entry.path().string(), error);
    if (packed.empty()) {
      error = name + ": " + error;
      return false;
    }
    fs::path target = fs::path(packages) / name, part = target.string() + ".part";
    if (fs::exists(target) && fs::file_size(target) == packed.size() && ReadWhole(target) == packed) continue;
    std::ofstream file(part, std::ios::binary | std::ios::trunc);
    file << packed;
    file.close();
    if (!file) {
      error = part.string() + " can't be written";
      return false;
    }
    fs::rename(part, target);
  }
  return true;
}
