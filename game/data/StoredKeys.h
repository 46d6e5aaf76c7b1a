#pragma once
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <string>
#include <type_traits>
#include <vector>

struct DateTime;

// The preference keys of one stored record. A record names its keys once, in one function; the same lines write and
// read them:
//   void ItemData::Stored(StoredKeys& key) { key("UID_", ItemUID); key("TableID_", TableID); }
class StoredKeys {
 public:
  // Keys run "ItemData_UID_" and the number; a record that exists once has no number.
  StoredKeys(bool loading, std::string record, int number)
      : loading(loading), record_(std::move(record)), number_(std::to_string(number)) {}
  StoredKeys(bool loading, std::string record) : loading(loading), record_(std::move(record)) {}

  const bool loading;

  template <class T>
  void operator()(const char* key, T& value) {
    Value(record_ + key + number_, value);
  }
  // Reads as otherwise, not as 0, when the key is missing.
  template <class T>
  void operator()(const char* key, T& value, const std::type_identity_t<T>& otherwise) {
    if (loading && !Has(key))
      value = otherwise;
    else
      (*this)(key, value);
  }

  // One member of a list: "ItemData_Slot_" with the number, "_" and the member's index.
  template <class T>
  void Item(const char* key, int index, T& value) {
    Value(ItemKey(key, index), value);
  }
  void Item(const char* key, int index, int& value, int otherwise);
  template <class List>
  void Each(const char* key, List& list) {
    for (int i = 0; i < static_cast<int>(std::size(list)); ++i) Item(key, i, list[i]);
  }

  // A list's length under a key of its own; on loading the list gets that many new members.
  template <class List>
  void Count(const char* key, List& list) {
    int count = static_cast<int>(std::size(list));
    (*this)(key, count);
    if (loading) list = List(static_cast<std::size_t>(SaneCount(count)));
  }

  // No account holds more: a damaged count must not fill the memory.
  static int SaneCount(int stored) { return stored < 0 || stored > 100'000 ? 0 : stored; }

  bool Has(const char* key) const;
  bool HasItem(const char* key, int index) const;

 private:
  std::string ItemKey(const char* key, int index) const;
  void Value(const std::string& key, int& value) const;
  void Value(const std::string& key, std::uint32_t& value) const;
  // Its low half stands under the key, and under "..._High" the rest of a number that needs it.
  void Value(const std::string& key, std::int64_t& value) const;
  void Value(const std::string& key, std::uint64_t& value) const;
  void Value(const std::string& key, bool& value) const;
  void Value(const std::string& key, std::string& value) const;
  void Value(const std::string& key, DateTime& value) const;  // to the second
  void Value(const std::string& key, std::vector<std::uint8_t>& value) const;
  template <class E>
  requires std::is_enum_v<E>
  void Value(const std::string& key, E& value) const {
    int number = static_cast<int>(value);
    Value(key, number);
    value = static_cast<E>(number);
  }

  std::string record_;
  std::string number_;
};

// Defines SaveData and LoadData of a record that names its keys in Stored; they begin with its class.
#define SAVE_AND_LOAD(T)                \
  void T::SaveData(int num) {           \
    StoredKeys key(false, #T "_", num); \
    Stored(key);                        \
  }                                     \
  void T::LoadData(int num) {           \
    StoredKeys key(true, #T "_", num);  \
    Stored(key);                        \
  }
