/*
 * Turns a described record into text by recursion. RecordText picks a form by type at compile time
 * and calls itself for list items and for each field that VisitFields hands over. A nested record
 * therefore needs its own DESCRIBE.
 */
#pragma once
#include <array>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/Describe.h"

// A record in one line, for logs: "{tableID_:7, type_:8}".
template <class T>
std::string RecordText(const T& value);

// Calls RecordText ahead of its body, so it needs the declaration above.
template <class List>
std::string ListText(const List& list) {
  std::string text;
  for (const auto& item : list) text += (text.empty() ? "" : ", ") + RecordText(item);
  return "[" + text + "]";
}

template <class T>
struct ListKind : std::false_type {};
template <class T>
struct ListKind<std::vector<T>> : std::true_type {};
template <class T, std::size_t N>
struct ListKind<std::array<T, N>> : std::true_type {};

template <class T>
std::string RecordText(const T& value) {
  if constexpr (std::is_same_v<T, std::string>) {
    return value;
  } else if constexpr (std::is_enum_v<T>) {
    return std::to_string(static_cast<long long>(value));
  } else if constexpr (std::is_arithmetic_v<T>) {
    // Small integers are promoted first, so a uint8_t of 7 prints as 7 and not as a character; a
    // bool prints as 0 or 1.
    return std::to_string(value);
  } else if constexpr (ListKind<T>::value) {
    return ListText(value);
  } else {
    std::string text;
    VisitFields(Type<T>{}, [&](const char* name, auto field) {
      text += (text.empty() ? "" : ", ") + std::string(name) + ":" + RecordText(value.*field);
    });
    return "{" + text + "}";
  }
}
