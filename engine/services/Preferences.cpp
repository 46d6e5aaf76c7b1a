#include "engine/services/Preferences.h"

#include <map>
#include <variant>

using Value = std::variant<std::int32_t, float, std::string>;

static std::map<std::string, Value, std::less<>>& Values() {
  static std::map<std::string, Value, std::less<>> values;
  return values;
}

template <class T>
static T Get(std::string_view key, T otherwise) {
  auto found = Values().find(key);
  const T* value = found == Values().end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : otherwise;
}

static void Set(std::string_view key, Value value) {
  Values().insert_or_assign(std::string(key), std::move(value));
}

bool Preferences::Has(std::string_view key) {
  return Values().contains(key);
}
std::int32_t Preferences::GetInt(std::string_view key, std::int32_t otherwise) {
  return Get(key, otherwise);
}
float Preferences::GetFloat(std::string_view key, float otherwise) {
  return Get(key, otherwise);
}
std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
  return Get(key, std::string(otherwise));
}
void Preferences::SetInt(std::string_view key, std::int32_t value) {
  Set(key, value);
}
void Preferences::SetFloat(std::string_view key, float value) {
  Set(key, value);
}
void Preferences::SetText(std::string_view key, std::string_view value) {
  Set(key, std::string(value));
}
void Preferences::Erase(std::string_view key) {
  if (auto found = Values().find(key); found != Values().end()) Values().erase(found);
}
void Preferences::EraseAll() {
  Values().clear();
}
void Preferences::Flush() {}
bool Preferences::Wait() {
  return true;
}
