#pragma once
#include <algorithm>

#include "engine/net/CallMessage.h"
#include "game/net/records/PktMsgType.h"
#include "game/net/records/eVQNErrNum.h"

// Reads and writes whatever the servers' messages are made of. Records go field by field, as their DESCRIBE lists them;
// that code is built once for each record, behind WIRE_RECORD (Wire.h).
// Drop a record whose reading failed: handed on, its missing lists would look like empty ones.
class RC_MarshalerEx {
 public:
  // Numbers, texts and identifiers.
  template <class T>
  requires requires(CallMessage& message, T& value) { message.Read(value); }
  static bool Read(CallMessage& message, T& value) { return message.Read(value); }
  template <class T>
  requires requires(CallMessage& message, const T& value) { message.Write(value); }
  static void Write(CallMessage& message, const T& value) { message.Write(value); }

  template <class T>
  requires std::derived_from<T, PktMsgType>
  static bool Read(CallMessage& message, T& record);
  template <class T>
  requires std::derived_from<T, PktMsgType>
  static void Write(CallMessage& message, const T& record);

  // One byte whatever the enumeration's width, so that -1 comes back as 255.
  template <class E>
  requires std::is_enum_v<E>
  static bool Read(CallMessage& message, E& value) {
    std::conditional_t<std::same_as<E, eVQNErrNum>, std::uint64_t, std::uint8_t> number;
    bool ok = Read(message, number);
    value = static_cast<E>(number);
    return ok;
  }
  template <class E>
  requires std::is_enum_v<E>
  static void Write(CallMessage& message, E value) {
    using Number = std::conditional_t<std::same_as<E, eVQNErrNum>, std::uint64_t, std::uint8_t>;
    Write(message, static_cast<Number>(value));
  }

  template <class T>
  static bool Read(CallMessage& message, std::vector<T>& list) {
    return ReadList(message, list);
  }
  template <class T>
  static void Write(CallMessage& message, const std::vector<T>& list) {
    WriteList(message, list);
  }

  template <class T, std::size_t N>
  static bool Read(CallMessage& message, std::array<T, N>& items) {
    return std::all_of(items.begin(), items.end(), [&](T& item) { return Read(message, item); });
  }
  template <class T, std::size_t N>
  static void Write(CallMessage& message, const std::array<T, N>& items) {
    for (const T& item : items) Write(message, item);
  }

  // A message that ends before the count gives an empty list, and reading goes on.
  // What was read before a failure stays.
  template <class T>
  static bool ReadList(CallMessage& message, std::vector<T>& list) {
    list.clear();
    if (message.left() == 0) return true;
    std::uint16_t count;
    if (!Read(message, count)) return false;
    list.reserve(std::min<std::size_t>(count, message.left()));
    for (; count > 0; --count) {
      if (Read(message, list.emplace_back())) continue;
      list.pop_back();
      return false;
    }
    return true;
  }
  template <class T>
  static void WriteList(CallMessage& message, const std::vector<T>& list) {
    std::size_t count = std::min<std::size_t>(list.size(), 0xFFFF);
    Write(message, static_cast<std::uint16_t>(count));
    for (std::size_t i = 0; i < count; ++i) Write(message, list[i]);
  }
};
