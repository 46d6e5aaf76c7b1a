/*
 * Turns the field list of a record into its reader, its writer and a text of its layout, and
 * registers the three with a factory. All of them go through VisitFields, so they agree on the
 * order that DESCRIBE gives. WIRE_RECORD ties this together: it instantiates Read and Write for
 * other files to link against and adds the record during static initialization.
 */
#pragma once
#include "engine/base/Describe.h"
#include "game/net/records/RC_MarshalerEx.h"
#include "game/net/records/WireRecords.h"

// Builds the reader and writer of each record. Included only by the .cpp files that name their records with
// WIRE_RECORD.

template <class T>
requires std::derived_from<T, PktMsgType>
bool RC_MarshalerEx::Read(CallMessage& message, T& record) {
  // Stops the build when a new field isn't described, since it would otherwise be skipped on the
  // wire without notice.
  static_assert(DescribesAll<T>(), "a field is missing in DESCRIBE");
  bool ok = true;
  // After the first failure no further field is read: the rest keep their earlier values, and the
  // record shouldn't be used.
  VisitFields(Type<T>{}, [&](const char*, auto field) { ok = ok && Read(message, record.*field); });
  return ok;
}

template <class T>
requires std::derived_from<T, PktMsgType>
void RC_MarshalerEx::Write(CallMessage& message, const T& record) {
  VisitFields(Type<T>{}, [&](const char*, auto field) { Write(message, record.*field); });
}

// What T is on the wire, in the letters of WireRecord.
template <class T>
struct WireLayout {
  static std::string Text() {
    if constexpr (std::same_as<T, bool>) {
      return "b";
    } else if constexpr (std::same_as<T, std::string>) {
      return "s";
    } else if constexpr (std::same_as<T, Id16>) {
      return "88";
    } else if constexpr (Described<T>) {
      // Nested records are joined without a mark: PktInfoTimeAtkRankStage simply ends in "84" for
      // its header_.
      std::string text;
      VisitFields(Type<T>{}, [&]<class C, class F>(const char*, F C::*) { text += WireLayout<F>::Text(); });
      return text;
    } else {
      // An enum counts as one byte, except eVQNErrNum, which keeps its full size.
      return std::to_string(std::is_enum_v<T> && !std::same_as<T, eVQNErrNum> ? 1 : sizeof(T));
    }
  }
};
template <class T>
struct WireLayout<std::vector<T>> {
  // Shows one element, whatever the list's length: PktInfoStoreSale gives "[84]".
  static std::string Text() { return "[" + WireLayout<T>::Text() + "]"; }
};
template <class T, std::size_t N>
struct WireLayout<std::array<T, N>> {
  static std::string Text() {
    std::string text;
    // The length is fixed, so there are no brackets: three numbers of four bytes give "444".
    for (std::size_t i = 0; i < N; ++i) text += WireLayout<T>::Text();
    return text;
  }
};

template <class T>
WireRecord MakeWireRecord() {
  // The casts aren't checked, so read and write may only get a record of the type that make of the
  // same entry creates.
  return {
      []() -> std::unique_ptr<PktMsgType> { return std::make_unique<T>(); },
      [](CallMessage& message, PktMsgType& record) { return RC_MarshalerEx::Read(message, static_cast<T&>(record)); },
      [](CallMessage& message, const PktMsgType& record) {
        RC_MarshalerEx::Write(message, static_cast<const T&>(record));
      },
      WireLayout<T>::Text};
}

#define WIRE_RECORD(T)                                         \
  template bool RC_MarshalerEx::Read(CallMessage&, T&);        \
  template void RC_MarshalerEx::Write(CallMessage&, const T&); \
  WIRE_RECORD_LINE(__LINE__, #T, MakeWireRecord<T>())
// This extra step expands __LINE__ before ## joins it. Without it each variable would have the
// same name; with it, a source line can hold just one WIRE_RECORD.
#define WIRE_RECORD_LINE(line, name, record) WIRE_RECORD_ADDED(line, name, record)
#define WIRE_RECORD_ADDED(line, name, record) \
  [[maybe_unused]] static const bool added_##line = AddWireRecord(name, record);
