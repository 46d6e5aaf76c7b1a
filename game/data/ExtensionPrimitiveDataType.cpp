/*
 * Shortens a number to whole thousands, millions or billions.
 */
#include "game/data/ExtensionPrimitiveDataType.h"

#include <cstdlib>

std::string ExtensionPrimitiveDataType::ToKMB(int number) {
  // Widened first, because the lowest int has no positive int.
  long long size = std::llabs(number);
  if (size <= 999) return std::to_string(number);
  std::string sign = number < 0 ? "-" : "";
  // The rest is cut off, not rounded: -1999 gives "-1K".
  if (size <= 999'999) return sign + std::to_string(size / 1'000) + "K";
  if (size <= 999'999'999) return sign + std::to_string(size / 1'000'000) + "M";
  return sign + std::to_string(size / 1'000'000'000) + "B";
}
