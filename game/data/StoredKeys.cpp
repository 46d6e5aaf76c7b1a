/*
 * Moves single values between variables and the preferences. The flag loading sets the direction,
 * so one list of keys can both save and load a record. Preferences are used here only for ints and
 * texts, so wider numbers are split and other types become text.
 */
#include "game/data/StoredKeys.h"

#include "engine/base/DateTime.h"
#include "engine/base/Text.h"
#include "engine/services/Preferences.h"

std::string StoredKeys::ItemKey(const char* key, int index) const {
  // With record "A_", key "On_", number "2" and index 3 this gives "A_On_2_3"; without a number it
  // gives "A_On_3".
  return record_ + key + number_ + (number_.empty() ? "" : "_") + std::to_string(index);
}

bool StoredKeys::HasItem(const char* key, int index) const {
  return Preferences::Has(ItemKey(key, index));
}
bool StoredKeys::Has(const char* key) const {
  return Preferences::Has(record_ + key + number_);
}

// The fallback matters only for loading; saving goes to the overload without it.
void StoredKeys::Item(const char* key, int index, int& value, int otherwise) {
  if (loading)
    value = Preferences::GetInt(ItemKey(key, index), otherwise);
  else
    Item(key, index, value);
}

void StoredKeys::Value(const std::string& key, int& value) const {
  if (loading)
    value = Preferences::GetInt(key);
  else
    Preferences::SetInt(key, value);
}

void StoredKeys::Value(const std::string& key, std::uint32_t& value) const {
  // Passes through int with its bits unchanged: 4294967295 is stored as -1 and comes back as
  // 4294967295.
  int number = static_cast<int>(value);
  Value(key, number);
  value = static_cast<std::uint32_t>(number);
}

// The low 32 bits go under the key itself and the rest under "_High", which exists only when the
// value doesn't fit an int. 3000000000 is stored as low -1294967296 and high 0; loading takes the
// low part as unsigned and gets 3000000000 again.
void StoredKeys::Value(const std::string& key, std::int64_t& value) const {
  std::string high = key + "_High";
  auto low = static_cast<std::int32_t>(value);
  if (loading) {
    low = Preferences::GetInt(key);
    value = low;
    // Without a high part the low one is the whole value, sign included, so -1 stays -1.
    if (Preferences::Has(high))
      value = static_cast<std::int64_t>(Preferences::GetInt(high)) * (1LL << 32) + static_cast<std::uint32_t>(low);
    return;
  }
  Preferences::SetInt(key, low);
  // A high part left by an earlier, larger value has to go, or loading would add it to the new
  // one.
  if (value != low)
    Preferences::SetInt(high, static_cast<std::int32_t>(value >> 32));
  else if (Preferences::Has(high))
    Preferences::Erase(high);
}

void StoredKeys::Value(const std::string& key, std::uint64_t& value) const {
  auto number = static_cast<std::int64_t>(value);
  Value(key, number);
  value = static_cast<std::uint64_t>(number);
}

void StoredKeys::Value(const std::string& key, bool& value) const {
  // Any text but "true", in whatever case, loads as false.
  if (loading)
    value = LowerCase(Preferences::GetText(key)) == "true";
  else
    Preferences::SetText(key, value ? "True" : "False");
}

void StoredKeys::Value(const std::string& key, std::string& value) const {
  if (loading)
    value = Preferences::GetText(key);
  else
    Preferences::SetText(key, value);
}

void StoredKeys::Value(const std::string& key, DateTime& value) const {
  if (loading)
    value = DateTime::Parse(Preferences::GetText(key));
  else
    Preferences::SetText(key, value.Text());
}

void StoredKeys::Value(const std::string& key, std::vector<std::uint8_t>& value) const {
  // Bytes are kept as Base64, since the store takes them only as text.
  if (!loading) return Preferences::SetText(key, ToBase64(value));
  value.clear();
  FromBase64(Preferences::GetText(key), value);
}
