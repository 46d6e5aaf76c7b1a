/*
 * Writes nested JSON by callbacks, so that the nesting of the calling code is the nesting of the
 * text. Member writes a name and passes its value to Entry, which picks the form by the type at
 * compile time and calls itself for the parts of vectors and containers. The text gathers in one
 * JsonWriter and is complete once the outermost callback has returned.
 */
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Json.h"
#include "engine/base/Maths.h"
#include "tools/JsonCopy.h"

// Writes templates, as nested as they are:
//   writer.Record([&] {
//     writer.Member("name", "Gate");
//     writer.List("components", [&] { writer.Component("SoundSource", [&] { writer.Member("volume", 0.5f); }); });
//   });
class RecordWriter {
 public:
  using Part = std::function<void()>;

  explicit RecordWriter(int indent = 0) : json_(indent) {}

  void Record(const Part& members);
  void Record(std::string_view name, const Part& members);
  void List(const Part& entries);
  void List(std::string_view name, const Part& entries);
  void Component(std::string_view className, const Part& fields = {});
  template <class T>
  void Member(std::string_view name, const T& value) {
    json_.Name(name);
    Entry(value);
  }
  template <class T>
  void Entry(const T& value) {
    // The order of the cases matters: a std::string could also be looped over, so it has to be
    // caught as text before the last case. There a vector of strings becomes a list of texts, and
    // a vector of vectors a list of lists.
    if constexpr (std::is_same_v<T, Json>)
      CopyValue(value, json_);
    else if constexpr (std::is_same_v<T, Vec2>)
      List([&] { Entry(value.x), Entry(value.y); });
    else if constexpr (std::is_same_v<T, Vec3>)
      List([&] { Entry(value.x), Entry(value.y), Entry(value.z); });
    else if constexpr (std::is_arithmetic_v<T> || std::is_convertible_v<T, std::string_view>)
      json_.Value(value);
    else
      List([&] {
        for (const auto& each : value) Entry(each);
      });
  }
  void CopyAll(Json list);                                                          // its entries
  void CopyMembers(Json record, std::initializer_list<std::string_view> but = {});  // all others

  const std::string& text() const { return json_.text(); }

 private:
  JsonWriter json_;
};
