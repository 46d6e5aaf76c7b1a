/*
 * Keeps what is known of each registered class, to be found by name or by C++ type. AddClass fills
 * both maps, mostly from the static initialisers that REGISTER_CLASS makes; the map by name owns
 * the entries and the one by type points into it.
 */
#include "engine/object/Class.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <unordered_map>

#include "engine/base/Log.h"

// A static within a function is made at its first use, so registration works in whatever order the
// .cpp files are initialised.
static std::map<std::string, ClassInfo, std::less<>>& Classes() {
  static std::map<std::string, ClassInfo, std::less<>> classes;
  return classes;
}

static std::unordered_map<std::type_index, const ClassInfo*>& ClassesByType() {
  static std::unordered_map<std::type_index, const ClassInfo*> classes;
  return classes;
}

bool AddClass(std::type_index type, ClassInfo info) {
  std::string name = info.name;
  auto [place, added] = Classes().emplace(name, std::move(info));
  if (!added) {  // objects of the one would be copied as objects of the other
    std::fprintf(stderr, "Two classes are named %s.\n", name.c_str());
    std::abort();
  }
  // The nodes of a std::map don't move, so this pointer holds while more classes are added.
  ClassesByType().emplace(type, &place->second);
  return true;
}

const ClassInfo* FindClass(std::string_view name) {
  auto found = Classes().find(name);
  if (found != Classes().end()) return &found->second;
  // An empty name counts as no class at all and isn't logged.
  if (!name.empty()) LogErrorOnce("there is no class " + std::string(name));
  return nullptr;
}

const ClassInfo* FindClass(std::type_index type) {
  auto found = ClassesByType().find(type);
  return found == ClassesByType().end() ? nullptr : found->second;
}

const std::map<std::string, ClassInfo, std::less<>>& AllClasses() {
  return Classes();
}

const Field* ClassInfo::FindField(std::string_view field) const {
  auto found = std::find_if(fields.begin(), fields.end(), [&](const Field& f) { return f.name == field; });
  return found == fields.end() ? nullptr : &*found;
}

const ClassInfo::Operation* ClassInfo::FindOperation(std::string_view operation) const {
  auto found = operations.find(operation);
  if (found != operations.end()) return &found->second;
  LogErrorOnce(name + " has no operation " + std::string(operation));
  return nullptr;
}
