/*
 * Describes the fields of a type at run time, so that code which does not know the type can read,
 * write and copy them. FieldsOf takes the members from VisitFields and gives each its offset and
 * the description of its type. FieldTypeOf keeps one description per type, made by MakeFieldType,
 * which chooses a Kind and sets the functions that belong to it. Lists point on to their element
 * and records to their fields, so nested values can be walked. Functions of other kinds stay null:
 * look at kind before calling one.
 */
#pragma once
#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/base/Maths.h"
#include "engine/object/Object.h"

class Asset;
struct Field;

// What templates, copies and editors need to know of a field's type, without knowing the type.
struct FieldType {
  enum class Kind : std::uint8_t { Other, Bool, Whole, Real, Text, Vec2, Vec3, Quat, Colour, Reference, List, Record };

  Kind kind = Kind::Other;       // Other: never stored, keeps its default
  bool holdsReferences = false;  // itself or anywhere in it
  // Null for a type that cannot be assigned by copy.
  void (*copy)(void* to, const void* from) = nullptr;

  // Whole: numbers and enumerations of any width.
  std::int64_t (*getWhole)(const void* value) = nullptr;
  void (*setWhole)(void* value, std::int64_t whole) = nullptr;
  const std::vector<EnumMember>* (*members)() = nullptr;  // of an enumeration

  // Reference: the type referred to; the value is a RefBase.
  const std::type_info* target = nullptr;
  bool (*accepts)(Object* object) = nullptr;
  bool toAsset = false;
  bool isPart = false;  // made from the declaration where a template lacks it

  // List: of any length, or of a fixed one.
  const FieldType* element = nullptr;
  std::size_t (*size)(const void* list) = nullptr;
  bool (*resize)(void* list, std::size_t size) = nullptr;  // false for a fixed list of another length
  void* (*at)(void* list, std::size_t index) = nullptr;

  // Record: a described struct.
  const std::vector<Field>* fields = nullptr;
};

struct Field {
  std::string_view name;
  std::ptrdiff_t offset;
  const FieldType* type;

  // The pointer must be to the very T whose FieldsOf gave this field: void* forgets the type, and
  // a base may lie elsewhere in T.
  void* In(void* object) const { return static_cast<char*>(object) + offset; }
  const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

// Where a member lies in T; works for members of T's bases too.
template <class T, class C, class F>
std::ptrdiff_t OffsetOf(F C::*member) {
  // The cast adds the place of base C within T, and the bits of the member pointer are taken as a
  // byte offset: a member at 4 in a base at 16 gives 20.
  return std::bit_cast<std::ptrdiff_t>(static_cast<F T::*>(member));
}

template <class T>
inline constexpr bool kIsRef = false;
template <class T>
inline constexpr bool kIsRef<Ref<T>> = true;
// A specialization for Ref does not match classes derived from it, so Part needs its own.
template <class T>
inline constexpr bool kIsRef<Part<T>> = true;
template <class T>
inline constexpr bool kIsPart = false;
template <class T>
inline constexpr bool kIsPart<Part<T>> = true;
template <class T>
inline constexpr bool kIsVector = false;
// Without vector<bool>, whose [] gives a temporary proxy, while at needs the address of a real
// element.
template <class T>
inline constexpr bool kIsVector<std::vector<T>> = !std::is_same_v<T, bool>;
template <class T>
inline constexpr bool kIsArray = false;
template <class T, std::size_t N>
inline constexpr bool kIsArray<std::array<T, N>> = true;

template <class F>
const FieldType& FieldTypeOf();

template <class T>
const std::vector<Field>& FieldsOf() {
  // Built on the first call. A described type must not contain itself through a list, or this
  // would be entered again before it is done; a reference is fine, as it takes only the typeid of
  // its target.
  static const std::vector<Field> fields = [] {
    std::vector<Field> all;
    VisitFields(Type<T>{}, [&]<class C, class F>(const char* name, F C::*member) {
      all.push_back({name, OffsetOf<T>(member), &FieldTypeOf<F>()});
    });
    return all;
  }();
  return fields;
}

template <class F>
FieldType MakeFieldType() {
  using Kind = FieldType::Kind;
  FieldType type;
  if constexpr (std::is_copy_assignable_v<F>)
    type.copy = [](void* to, const void* from) { *static_cast<F*>(to) = *static_cast<const F*>(from); };
  // Comes before the integral test, which bool would pass too.
  if constexpr (std::is_same_v<F, bool>) {
    type.kind = Kind::Bool;
  } else if constexpr (std::is_same_v<F, float> || std::is_same_v<F, Fraction>) {
    type.kind = Kind::Real;
  } else if constexpr (std::is_same_v<F, std::string>) {
    type.kind = Kind::Text;
  } else if constexpr (std::is_same_v<F, Vec2>) {
    type.kind = Kind::Vec2;
  } else if constexpr (std::is_same_v<F, Vec3>) {
    type.kind = Kind::Vec3;
  } else if constexpr (std::is_same_v<F, Quat>) {
    type.kind = Kind::Quat;
  } else if constexpr (std::is_same_v<F, Colour>) {
    type.kind = Kind::Colour;
  } else if constexpr (std::is_integral_v<F> || std::is_enum_v<F>) {
    type.kind = Kind::Whole;
    type.getWhole = [](const void* value) { return static_cast<std::int64_t>(*static_cast<const F*>(value)); };
    // Narrows without a check, so the caller must keep the range: 300 put into a uint8_t becomes
    // 44.
    type.setWhole = [](void* value, std::int64_t whole) { *static_cast<F*>(value) = static_cast<F>(whole); };
    if constexpr (std::is_enum_v<F>) type.members = [] { return &Members<F>(); };  // needs its whole declaration
  } else if constexpr (kIsRef<F>) {
    type.kind = Kind::Reference;
    type.holdsReferences = true;
    type.isPart = kIsPart<F>;
    using Target = std::remove_pointer_t<decltype(std::declval<F>().get())>;
    type.target = &typeid(Target);
    // Refuses null too, since dynamic_cast of null gives null.
    type.accepts = [](Object* object) { return dynamic_cast<Target*>(object) != nullptr; };
    type.toAsset = std::is_base_of_v<Asset, Target>;
  } else if constexpr (kIsVector<F> || kIsArray<F>) {
    type.kind = Kind::List;
    type.element = &FieldTypeOf<typename F::value_type>();
    type.holdsReferences = type.element->holdsReferences;
    type.size = [](const void* list) { return static_cast<const F*>(list)->size(); };
    type.at = [](void* list, std::size_t index) -> void* { return &(*static_cast<F*>(list))[index]; };
    // A vector takes the new size and succeeds; an array stays as it is, so one of 3 asked for 4
    // returns false.
    type.resize = [](void* list, std::size_t size) {
      if constexpr (kIsVector<F>) static_cast<F*>(list)->resize(size);
      return static_cast<F*>(list)->size() == size;
    };
  } else if constexpr (Described<F>) {
    type.kind = Kind::Record;
    type.fields = &FieldsOf<F>();
    for (const Field& field : *type.fields) type.holdsReferences |= field.type->holdsReferences;
  }
  return type;
}

template <class F>
const FieldType& FieldTypeOf() {
  // Lives to the end of the program, so the addresses kept in Field and element stay valid.
  static const FieldType type = MakeFieldType<F>();
  return type;
}
