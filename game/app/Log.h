#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Enum.h"
#include "engine/base/Maths.h"

// The game's own log, which prints nothing. Errors go to LogError.
class Log {
 public:
  NESTED_ENUM(ColorType, std::int32_t, Black, Yellow, Aqua, Green, Lightblue, Navy, Blue, Gray, Orange, Red)
  static constexpr ColorType defaultColor = ColorType::Aqua;
  static constexpr bool defaultBold = false;
  static constexpr int defaultSize = 12;

  template <class... T>
  static void Show(const T&... /*what, the object it is about, colour, bold, size*/) {}

  // A pattern whose "{0}" takes the text.
  static std::string GetStringFormat(ColorType colour, bool bold, int size);
};
