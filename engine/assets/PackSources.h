#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct ClassInfo;

// Whatever a converter looks at, it looks at through these three. So the packer knows what its result follows from, and
// makes it anew when any of that changed, came or went.
bool ReadSource(const std::string& file, std::string& content);   // false leaves content alone
std::vector<std::string> ListSources(const std::string& folder);  // the names in it, sorted
const ClassInfo* FindSourceClass(std::string_view name);          // of a component that a file names; perhaps none

// For the packer.
namespace PackSources {
using Sums = std::map<std::string, std::string>;  // of all that was looked at: "file /home/...", "class Panel"

std::string SumOf(std::string_view bytes);
Sums SeenBy(const std::function<void()>& work);
bool AreUnchanged(const Sums& seen);  // what is asked for twice is looked at once, until Forget

// The files and folders that were looked at since the last call.
std::set<std::string> Forget();
}  // namespace PackSources
