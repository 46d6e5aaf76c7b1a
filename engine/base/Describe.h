#pragma once
#include <cstddef>
#include <type_traits>

// Names a type exactly, so that a derived class isn't taken for its described base.
template <class T>
struct Type {
  using type = T;
};

// Stands right behind T and lists its fields once, in the order they are declared in, which is also the wire order.
// VisitFields(Type<T>{}, visitor) then calls visitor("name", &T::name) for each. Carries 640 names.
#define DESCRIBE(T, ...)                                                \
  template <class Visit>                                                \
  constexpr void VisitFields(Type<T>, [[maybe_unused]] Visit&& visit) { \
    __VA_OPT__(DESCRIBE_E3(DESCRIBE_1(T, __VA_ARGS__)))                 \
  }

// The same for operations that tables, templates and clips call by name.
#define OPERATIONS(T, ...)                                                  \
  template <class Visit>                                                    \
  constexpr void VisitOperations(Type<T>, [[maybe_unused]] Visit&& visit) { \
    __VA_OPT__(DESCRIBE_E3(DESCRIBE_1(T, __VA_ARGS__)))                     \
  }

// Eight names a step: one name a step costs ten times the memory in every file that sees the records.
#define DESCRIBE_1(T, a, ...) \
  visit(#a, &T::a);           \
  __VA_OPT__(DESCRIBE_2(T, __VA_ARGS__))
#define DESCRIBE_2(T, a, ...) \
  visit(#a, &T::a);           \
  __VA_OPT__(DESCRIBE_3(T, __VA_ARGS__))
#define DESCRIBE_3(T, a, ...) \
  visit(#a, &T::a);           \
  __VA_OPT__(DESCRIBE_4(T, __VA_ARGS__))
#define DESCRIBE_4(T, a, ...) \
  visit(#a, &T::a);           \
  __VA_OPT__(DESCRIBE_5(T, __VA_ARGS__))
#define DESCRIBE_5(T, a, ...) \
  visit(#a, &T::a);           \
  __VA_OPT__(DESCRIBE_6(T, __VA_ARGS__))
#define DESCRIBE_6(T, a, ...) \
  visit(#a, &T::a);           \
  __VA_OPT__(DESCRIBE_7(T, __VA_ARGS__))
#define DESCRIBE_7(T, a, ...) \
  visit(#a, &T::a);           \
  __VA_OPT__(DESCRIBE_8(T, __VA_ARGS__))
#define DESCRIBE_8(T, a, ...) \
  visit(#a, &T::a);           \
  __VA_OPT__(DESCRIBE_AGAIN DESCRIBE_PARENS(T, __VA_ARGS__))
#define DESCRIBE_AGAIN() DESCRIBE_1
#define DESCRIBE_PARENS ()
#define DESCRIBE_E3(...) DESCRIBE_E2(DESCRIBE_E2(DESCRIBE_E2(DESCRIBE_E2(__VA_ARGS__))))
#define DESCRIBE_E2(...) DESCRIBE_E1(DESCRIBE_E1(DESCRIBE_E1(DESCRIBE_E1(__VA_ARGS__))))
#define DESCRIBE_E1(...) DESCRIBE_E0(DESCRIBE_E0(DESCRIBE_E0(DESCRIBE_E0(__VA_ARGS__))))
#define DESCRIBE_E0(...) __VA_ARGS__

template <class T>
concept Described = requires {
  VisitFields(Type<T>{}, [](const char*, auto) {});
};

// False when a field was forgotten (unless it hides in padding). Readers assert it, so that a short list can't go
// unseen.
template <class T>
constexpr bool DescribesAll() {
  std::size_t end = std::is_polymorphic_v<T> ? sizeof(void*) : 0;
  VisitFields(Type<T>{}, [&]<class C, class F>(const char*, F C::*) {
    end = (end + alignof(F) - 1) / alignof(F) * alignof(F) + sizeof(F);
  });
  return std::is_empty_v<T> || (end + alignof(T) - 1) / alignof(T) * alignof(T) == sizeof(T);
}
