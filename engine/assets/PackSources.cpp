/*
 * Notes which files, folders and classes a piece of work looks at, with a SHA-256 sum of each, and
 * later tells whether they are still the same. While SeenBy runs its work, ReadSource, ListSources
 * and FindSourceClass add what they find to its record. AreUnchanged compares such a record with
 * the present state and remembers that state until Forget. All of this lies in plain globals
 * without a lock, so it belongs on one thread, and one SeenBy must not run inside another.
 */
#include "engine/assets/PackSources.h"

#include <openssl/sha.h>

#include <algorithm>
#include <filesystem>

#include "engine/assets/DataFiles.h"
#include "engine/base/Text.h"
#include "engine/object/Class.h"

namespace fs = std::filesystem;

namespace {

// Each kind ends with the space at which AreUnchanged splits a key, so names may hold spaces
// themselves: "file a b.png" is the file "a b.png".
const std::string kFile = "file ", kFolder = "folder ", kClass = "class ";

PackSources::Sums* seen = nullptr;  // by the work that is watched
PackSources::Sums known;            // for AreUnchanged
// Files and folders that were there when looked at, whether for a record or for a comparison.
std::set<std::string> paths;

bool ReadNames(const std::string& folder, std::string& names) {
  std::vector<std::string> all;
  std::error_code error;
  for (const auto& entry : fs::directory_iterator(folder, error)) all.push_back(entry.path().filename().string());
  // Sorted, so that the sum doesn't hang on the directory's order. The names are joined with "/",
  // which no file name can contain.
  std::sort(all.begin(), all.end());
  for (const std::string& name : all) names += (names.empty() ? "" : "/") + name;
  return !error;
}

// What converters ask of a class: its fields with their kinds, and its operations.
bool ReadClass(const std::string& name, std::string& text) {
  const auto found = AllClasses().find(name);
  if (found == AllClasses().end()) return false;
  for (const Field& field : found->second.fields) {
    text += std::string(field.name);
    // Follows a type down through its elements, so that a change in what a list holds changes the
    // sum too.
    for (const FieldType* type = field.type; type; type = type->element)
      text += " " + std::to_string(static_cast<int>(type->kind)) + (type->isPart ? " part" : "");
    text += "\n";
  }
  for (const auto& [operation, call] : found->second.operations) text += operation + "()\n";
  return true;
}

bool Look(const std::string& kind, const std::string& name, std::string& content, std::string& sum) {
  const bool isThere = kind == kFile     ? ReadFileAt(name, content)
                       : kind == kFolder ? ReadNames(name, content)
                                         : ReadClass(name, content);
  // No real sum reads "none", so a source that appears later, or goes away, counts as changed.
  sum = isThere ? PackSources::SumOf(content) : "none";
  if (isThere && kind != kClass) paths.insert(name);
  return isThere;
}

bool LookAndNote(const std::string& kind, const std::string& name, std::string& content) {
  std::string sum;
  const bool isThere = Look(kind, name, content, sum);
  // A source that is read again keeps the sum of its first reading.
  if (seen) seen->emplace(kind + name, sum);
  return isThere;
}

}  // namespace

bool ReadSource(const std::string& file, std::string& content) {
  return LookAndNote(kFile, file, content);
}

std::vector<std::string> ListSources(const std::string& folder) {
  std::string names;
  // A missing folder and an empty one both give no names.
  return LookAndNote(kFolder, folder, names) && !names.empty() ? Split(names, '/') : std::vector<std::string>();
}

const ClassInfo* FindSourceClass(std::string_view name) {
  std::string text;
  // Describes a class only once for each record. One that doesn't exist is noted too, so its later
  // arrival counts as a change.
  if (seen && !seen->contains(kClass + std::string(name))) LookAndNote(kClass, std::string(name), text);
  const auto found = AllClasses().find(name);
  return found == AllClasses().end() ? nullptr : &found->second;
}

std::string PackSources::SumOf(std::string_view bytes) {
  constexpr char kDigits[] = "0123456789abcdef";
  unsigned char digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest);
  std::string sum;
  // Two digits for each byte, the higher half first: 175 gives "af".
  for (const unsigned char byte : digest) sum += {kDigits[byte / 16], kDigits[byte % 16]};
  return sum;
}

PackSources::Sums PackSources::SeenBy(const std::function<void()>& work) {
  Sums sums;
  seen = &sums;
  work();
  // sums is about to leave this function, so nothing may be noted in it any more.
  seen = nullptr;
  return sums;
}

bool PackSources::AreUnchanged(const Sums& before) {
  return std::all_of(before.begin(), before.end(), [](const auto& source) {
    // Looks at each source once, however many records name it. A change after that look shows only
    // when Forget has been called.
    const auto [present, isNew] = known.try_emplace(source.first);
    const std::size_t space = source.first.find(' ') + 1;
    if (std::string content; isNew)
      Look(source.first.substr(0, space), source.first.substr(space), content, present->second);
    return present->second == source.second;
  });
}

std::set<std::string> PackSources::Forget() {
  known.clear();
  // Hands over the gathered paths and leaves the set empty for the next round.
  return std::exchange(paths, {});
}
