#pragma once
#include <bit>
#include <cstddef>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/object/FieldType.h"

class Component;

// First line of each class of the engine's and the game's trees: CLASS(PushButton, Widget). Overrides then call
// Base::Init(...), and nothing calls past the parent.
#define CLASS(T, B) \
 public:            \
  using Self = T;   \
  using Base = B;

// A value that operations called by text may take: none, a whole number, a real number or a text.
struct Argument {
  int whole = 0;
  float real = 0;
  std::string text;
};

// What is known of a component class at run time: how to make one, its fields and its operations, its bases' first.
struct ClassInfo {
  using Operation = std::function<void(Component&, const Argument&)>;

  std::string name;
  Component* (*make)() = nullptr;
  std::vector<Field> fields;
  std::map<std::string, Operation, std::less<>> operations;  // tap handlers, clip events, calls by name
  std::vector<std::type_index> bases;                        // nearest first

  const Field* FindField(std::string_view name) const;
  const Operation* FindOperation(std::string_view name) const;  // logs an unknown name once
};

// The class of that name; an unknown name gives none and is logged once.
const ClassInfo* FindClass(std::string_view name);
const ClassInfo* FindClass(std::type_index type);  // none when it isn't registered
const std::map<std::string, ClassInfo, std::less<>>& AllClasses();

bool AddClass(std::type_index type, ClassInfo info);  // two classes of one name end the program

template <class T, class Visit>
void VisitAllFields(Visit&& visit) {
  static_assert(std::is_same_v<typename T::Self, T>, "CLASS(...) is missing");
  if constexpr (!std::is_same_v<T, Component>) VisitAllFields<typename T::Base>(visit);
  if constexpr (Described<T>) VisitFields(Type<T>{}, visit);
}

template <class T, class Visit>
void VisitAllOperations(Visit&& visit) {
  if constexpr (!std::is_same_v<T, Component>) VisitAllOperations<typename T::Base>(visit);
  if constexpr (requires { VisitOperations(Type<T>{}, visit); }) VisitOperations(Type<T>{}, visit);
}

template <class T>
void AddBases(std::vector<std::type_index>& bases) {
  if constexpr (!std::is_same_v<T, Component>) {
    bases.emplace_back(typeid(typename T::Base));
    AddBases<typename T::Base>(bases);
  }
}

// Lets text call an operation with no argument, an int (enumerations too), a float or a text.
template <class T, class C, class Result, class... A>
ClassInfo::Operation OperationFor(Result (C::*operation)(A...)) {
  static_assert(sizeof...(A) <= 1, "operations called by name take one argument at most");
  return [operation](Component& component, [[maybe_unused]] const Argument& argument) {
    auto& self = static_cast<T&>(component);
    [[maybe_unused]] auto pass = [&]<class P>(Type<P>) -> std::decay_t<P> {
      using V = std::decay_t<P>;
      if constexpr (std::is_floating_point_v<V>)
        return argument.real;
      else if constexpr (std::is_arithmetic_v<V> || std::is_enum_v<V>)
        return static_cast<V>(argument.whole);
      else
        return argument.text;
    };
    (self.*operation)(pass(Type<A>{})...);
  };
}

template <class T>
Component* MakeComponent();

template <class T>
bool RegisterClass(const char* name) {
  static_assert(std::is_same_v<typename T::Self, T>, "CLASS(...) is missing");
  ClassInfo info;
  info.name = name;
  info.make = &MakeComponent<T>;
  VisitAllFields<T>([&]<class C, class F>(const char* field, F C::*member) {
    info.fields.push_back({field, OffsetOf<T>(member), &FieldTypeOf<F>()});
  });
  VisitAllOperations<T>(
      [&](const char* operation, auto member) { info.operations[operation] = OperationFor<T>(member); });
  AddBases<T>(info.bases);
  return AddClass(typeid(T), std::move(info));
}

// Stands in the class's .cpp, where all types of its fields are whole.
#define REGISTER_CLASS(T) [[maybe_unused]] static const bool registered##T = RegisterClass<T>(#T);
