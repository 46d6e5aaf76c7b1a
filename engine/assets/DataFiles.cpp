/*
 * Turns names inside the data folder into system paths and does the file work on them. The
 * functions of DataFiles that take a name pass it through FullPath first and treat an empty path
 * as a refusal. Read and Write then hand the path to ReadFileAt and WriteFileAt, which take it as
 * it is. The folder is asked from the engine's settings at each call, so nothing is remembered
 * here.
 */
#include "engine/assets/DataFiles.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/scene/Engine.h"

namespace fs = std::filesystem;

std::string DataFiles::Folder() {
  // Before an engine exists there are no settings to ask, so the folder counts as missing.
  std::string folder = Engine::Exists() ? Engine::Current().settings().dataFolder : "";
  while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
  return folder;
}

std::string DataFiles::FullPath(std::string_view name) {
  std::string folder = Folder();
  if (folder.empty()) return {};
  // With the folder "/data/app", "/data/app/a.txt" loses 10 characters and becomes "a.txt". The
  // folder's own path is one shorter than that, which is why min is needed; it becomes the empty
  // name.
  if (name == folder || name.starts_with(folder + "/")) name.remove_prefix(std::min(folder.size() + 1, name.size()));
  fs::path path(name);
  // A name that is still absolute here lies elsewhere. A zero byte is refused because system calls
  // would end the path there. A ".." is refused in any place, even in "a/../b".
  bool leaves = path.is_absolute() || name.find('\0') != name.npos ||
                std::any_of(path.begin(), path.end(), [](const fs::path& part) { return part == ".."; });
  if (!leaves) return name.empty() ? folder : folder + "/" + std::string(name);
  LogError("a file name leads out of the data folder: " + std::string(name));
  return {};
}

bool DataFiles::Exists(std::string_view name) {
  std::error_code error;
  std::string path = FullPath(name);
  return !path.empty() && fs::exists(path, error);
}

bool DataFiles::MakeFolder(std::string_view name) {
  std::error_code error;
  std::string path = FullPath(name);
  if (path.empty()) return false;
  fs::create_directories(path, error);
  // create_directories returns false for a folder that is there already, so the result is asked
  // for separately.
  return fs::is_directory(path, error);
}

std::vector<std::string> DataFiles::List(std::string_view folder, std::string_view ending) {
  std::vector<std::string> names;
  std::error_code error;
  std::string path = FullPath(folder);
  if (path.empty()) return names;
  for (fs::directory_iterator at(path, error), end; !error && at != end; at.increment(error)) {
    std::string name = at->path().filename().string();
    if (at->is_regular_file(error) && name.ends_with(ending)) names.push_back(std::move(name));
  }
  // Directories are read in no particular order.
  std::sort(names.begin(), names.end());
  return names;
}

bool DataFiles::Read(std::string_view name, std::string& content) {
  std::string path = FullPath(name);
  return !path.empty() && ReadFileAt(path, content);
}

bool ReadFileAt(const std::string& path, std::string& content) {
  std::error_code error;
  if (!fs::is_regular_file(path, error)) return false;
  std::string read(fs::file_size(path, error), 0);
  // Reading goes into a string of its own, so a read that comes up short never touches the
  // caller's content.
  std::ifstream file(path, std::ios::binary);
  if (!file.read(read.data(), static_cast<std::streamsize>(read.size()))) return false;
  content = std::move(read);
  return true;
}

bool DataFiles::Write(std::string_view name, std::string_view content) {
  std::string path = FullPath(name);
  return !path.empty() && WriteFileAt(path, content);
}

bool WriteFileAt(const std::string& path, std::string_view content) {
  // The new content grows beside the target, in the same folder, so that the rename replaces the
  // old file in one step. Until then the old file stays as it was.
  std::string part = path + ".part";
  std::error_code error;
  fs::create_directories(fs::path(path).parent_path(), error);
  std::ofstream file(part, std::ios::binary | std::ios::trunc);
  file.write(content.data(), static_cast<std::streamsize>(content.size()));
  // Closing writes out what is still buffered. A full disk may show only now, so the stream is
  // checked after this.
  file.close();
  if (file) fs::rename(part, path, error);
  if (file && !error) return true;
  LogError("the file " + path + " can't be written");
  fs::remove(part, error);
  return false;
}

bool DataFiles::Delete(std::string_view name) {
  std::string path = FullPath(name);
  std::error_code error;
  // An empty name resolves to the data folder itself, which is turned down. remove_all counts what
  // it removed: 0 means there was nothing, and on an error it gives the largest number, so the
  // error has to be asked for too.
  return !path.empty() && path != Folder() && fs::remove_all(path, error) > 0 && !error;
}

DateTime DataFiles::CreationTime(std::string_view name) {
  struct statx about {};
  std::string path = FullPath(name);
  if (path.empty() || statx(AT_FDCWD, path.c_str(), 0, STATX_BTIME | STATX_MTIME, &about) != 0) return {};
  // Not every file system keeps the time of creation; the last change stands in for it.
  const auto& made = about.stx_mask & STATX_BTIME ? about.stx_btime : about.stx_mtime;
  std::time_t seconds = made.tv_sec;
  std::tm local{};
  localtime_r(&seconds, &local);
  // The offset from UTC is added to the seconds, so that the date shows local time: one hour east
  // adds 3600.
  return DateTime::Of(1970, 1, 1).AddSeconds(static_cast<double>(seconds + local.tm_gmtoff));
}

std::string PackageFolder() {
  const std::string& folder = Engine::Current().settings().packageFolder;
  if (!folder.empty()) return folder;
  std::error_code error;
  // For a program at "/opt/app/run" this gives "/opt/app/packages".
  return (fs::read_symlink("/proc/self/exe", error).parent_path() / "packages").string();
}
