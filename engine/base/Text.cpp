/*
 * Decodes, cuts, converts and parses UTF-8 text. UTF-8 is read through TakeCodePoint, which
 * shortens the view it is given by at least one byte, so the loops around it end. Bytes it can't
 * decode become U+FFFD instead of an error, while the number, colour and Base64 readers return
 * false and leave their output untouched. The functions share no changing state.
 */
#include "engine/base/Text.h"

#include <algorithm>
#include <charconv>
#include <cstdint>

#include "engine/base/Maths.h"

static constexpr char32_t kBroken = 0xFFFD;

// Takes one character from the front of text.
static char32_t TakeCodePoint(std::string_view& text) {
  // The caller makes sure that text is not empty. The leading one bits of this byte give the
  // length; 0 marks a byte that can't start a character.
  auto first = static_cast<unsigned char>(text[0]);
  std::size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
  if (length == 0 || length > text.size()) {
    text.remove_prefix(1);
    return kBroken;
  }
  // The shifted mask keeps just the payload bits of the first byte. E2 82 AC has length 3 and
  // grows from 2 to 0x82 to 0x20AC.
  char32_t point = length == 1 ? first : first & (0x7Fu >> length);
  for (std::size_t i = 1; i < length; ++i) {
    auto byte = static_cast<unsigned char>(text[i]);
    if (byte >> 6 != 2) {
      // The offending byte stays in text, as it may start the next character.
      text.remove_prefix(i);
      return kBroken;
    }
    point = point << 6 | (byte & 0x3Fu);
  }
  text.remove_prefix(length);
  // A form longer than needed is broken too: C0 80 would give 0, below the 0x80 that two bytes
  // have to reach.
  static constexpr char32_t kSmallest[] = {0, 0, 0x80, 0x800, 0x10000};
  bool surrogate = point >= 0xD800 && point < 0xE000;
  return point < kSmallest[length] || point > 0x10FFFF || surrogate ? kBroken : point;
}

static void Append(std::string& text, char32_t point) {
  auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
  if (point < 0x80) {
    add(point);
  } else if (point < 0x800) {
    add(0xC0 | point >> 6);
    add(0x80 | (point & 0x3F));
  } else if (point < 0x10000) {
    add(0xE0 | point >> 12);
    add(0x80 | (point >> 6 & 0x3F));
    add(0x80 | (point & 0x3F));
  } else {
    add(0xF0 | point >> 18);
    add(0x80 | (point >> 12 & 0x3F));
    add(0x80 | (point >> 6 & 0x3F));
    add(0x80 | (point & 0x3F));
  }
}

std::size_t UnitCount(std::string_view text) {
  std::size_t count = 0;
  while (!text.empty()) count += TakeCodePoint(text) >= 0x10000 ? 2 : 1;
  return count;
}

std::string FirstUnits(std::string_view text, std::size_t count) {
  std::string_view rest = text;
  std::size_t taken = 0;
  while (!rest.empty()) {
    std::string_view behind = rest;
    taken += TakeCodePoint(behind) >= 0x10000 ? 2 : 1;
    // A pair that would cross the limit is left out whole: "a" and U+1F600 cut to 2 units give
    // "a".
    if (taken > count) break;
    rest = behind;
  }
  // Cut from the original bytes, so broken sequences within the limit stay as they were.
  return std::string(text.substr(0, text.size() - rest.size()));
}

std::u16string ToUnits(std::string_view text) {
  std::u16string units;
  while (!text.empty()) {
    char32_t point = TakeCodePoint(text);
    if (point < 0x10000) {
      units += static_cast<char16_t>(point);
    } else {
      // 0xD7C0 is 0xD800 less 0x10000 >> 10, which saves a subtraction. U+1F600 gives 0xD83D and
      // 0xDE00.
      units += static_cast<char16_t>(0xD7C0 + (point >> 10));
      units += static_cast<char16_t>(0xDC00 + (point & 0x3FF));
    }
  }
  return units;
}

std::string FromUnits(std::u16string_view units) {
  std::string text;
  for (std::size_t i = 0; i < units.size(); ++i) {
    char32_t unit = units[i];
    if (unit < 0xD800 || unit >= 0xE000) {
      Append(text, unit);
    } else if (unit < 0xDC00 && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000) {
      // ++i takes the second half as well. 0xD83D and 0xDE00 give 0x10000 + 0xF400 + 0x200 =
      // 0x1F600.
      Append(text, 0x10000 + ((unit - 0xD800) << 10) + (units[++i] - 0xDC00u));
    } else {
      Append(text, kBroken);
    }
  }
  return text;
}

std::u32string ToCodePoints(std::string_view text) {
  std::u32string points;
  while (!text.empty()) points += TakeCodePoint(text);
  return points;
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  while (true) {
    std::size_t end = text.find(separator);
    // With no separator left, end is npos and substr takes the rest, so empty text still gives one
    // empty part.
    parts.emplace_back(text.substr(0, end));
    if (end == text.npos) return parts;
    text.remove_prefix(end + 1);
  }
}

std::string Replaced(std::string text, std::string_view what, std::string_view by) {
  // An empty text is found at every position, and with an empty replacement the search would never
  // move on.
  if (what.empty()) return text;
  // Stepping over the inserted text keeps it from being searched, so replacing "a" by "aa" ends.
  for (std::size_t at = 0; (at = text.find(what, at)) != text.npos; at += by.size()) text.replace(at, what.size(), by);
  return text;
}

std::string Trimmed(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n";
  std::size_t first = text.find_first_not_of(kBlanks);
  if (first == text.npos) return {};
  return std::string(text.substr(first, text.find_last_not_of(kBlanks) - first + 1));
}

std::string LowerCase(std::string_view text) {
  std::string lower(text);
  for (char& c : lower)
    if (c >= 'A' && c <= 'Z') c = static_cast<char>(c - 'A' + 'a');
  return lower;
}

std::string UpperCase(std::string_view text) {
  std::string upper(text);
  for (char& c : upper)
    if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 'a' + 'A');
  return upper;
}

std::string Filled(std::string_view pattern, const std::vector<std::string>& arguments) {
  std::string text;
  for (std::size_t i = 0; i < pattern.size(); ++i) {
    char c = pattern[i];
    bool doubled = (c == '{' || c == '}') && i + 1 < pattern.size() && pattern[i + 1] == c;
    bool place =
        c == '{' && i + 2 < pattern.size() && pattern[i + 1] >= '0' && pattern[i + 1] <= '9' && pattern[i + 2] == '}';
    // arguments.size() means no usable place, so a number without an argument takes the same
    // branch and its brace is copied.
    std::size_t index = place ? static_cast<std::size_t>(pattern[i + 1] - '0') : arguments.size();
    if (index < arguments.size()) {
      text += arguments[index];
      // Together with the loop's ++i this passes all three characters of the place. Braces inside
      // the argument are not read again.
      i += 2;
    } else {
      text += c;
      if (doubled) ++i;
    }
  }
  return text;
}

template <class Number>
static bool Parse(std::string_view text, Number& value) {
  // from_chars accepts no leading plus sign.
  if (!text.empty() && text[0] == '+') text.remove_prefix(1);
  Number parsed{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), parsed);
  // The number has to reach the end of the text, so "12a" is refused.
  if (error != std::errc() || end != text.data() + text.size()) return false;
  value = parsed;
  return true;
}

bool ToNumber(std::string_view text, int& value) {
  return Parse(text, value);
}
bool ToNumber(std::string_view text, long long& value) {
  return Parse(text, value);
}
bool ToNumber(std::string_view text, float& value) {
  return Parse(text, value);
}

std::string ToText(float value) {
  char text[64];
  // Without a precision, to_chars writes the shortest form that reads back as the same float,
  // which fits well into 64 characters.
  return std::string(text, std::to_chars(text, text + sizeof text, value).ptr);
}

bool ToColour(std::string_view text, Colour& colour) {
  if (text.empty() || text[0] != '#' || (text.size() != 7 && text.size() != 9)) return false;
  // Alpha stays 1 when only six digits follow the "#".
  float channels[4] = {0, 0, 0, 1};
  for (std::size_t i = 0; i * 2 + 1 < text.size(); ++i) {
    unsigned channel = 0;
    const char* from = text.data() + i * 2 + 1;
    // Both digits have to be read: "1G" stops after one and is refused.
    if (std::from_chars(from, from + 2, channel, 16).ptr != from + 2) return false;
    channels[i] = static_cast<float>(channel) / 255;
  }
  colour = {channels[0], channels[1], channels[2], channels[3]};
  return true;
}

static constexpr std::string_view kBase64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string ToBase64(const std::vector<unsigned char>& bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (std::size_t i = 0; i < bytes.size(); i += 3) {
    std::size_t given = std::min<std::size_t>(3, bytes.size() - i);
    std::uint32_t group = 0;
    for (std::size_t j = 0; j < 3; ++j) group = group << 8 | (j < given ? bytes[i + j] : 0u);
    // One byte fills two digits and two bytes fill three; "=" makes up the four. The single byte
    // 0x4D becomes "TQ==".
    for (std::size_t j = 0; j < 4; ++j) text += j <= given ? kBase64[group >> (18 - 6 * j) & 63] : '=';
  }
  return text;
}

bool FromBase64(std::string_view text, std::vector<unsigned char>& bytes) {
  if (text.size() % 4 != 0) return false;
  std::vector<unsigned char> read;
  for (std::size_t i = 0; i < text.size(); i += 4) {
    std::string_view group = text.substr(i, 4);
    // Only the last group may be filled up. "=" anywhere else is not in kBase64, so the search
    // below refuses it.
    std::size_t filling = i + 4 < text.size() ? 0 : group.ends_with("==") ? 2 : group.ends_with("=") ? 1 : 0;
    std::uint32_t value = 0;
    for (std::size_t j = 0; j < 4; ++j) {
      std::size_t digit = j < 4 - filling ? kBase64.find(group[j]) : 0;
      if (digit == kBase64.npos) return false;
      value = value << 6 | static_cast<std::uint32_t>(digit);
    }
    // "TQ==" has a filling of 2, so its value 0x4D0000 yields one byte, 0x4D.
    for (std::size_t j = 0; j < 3 - filling; ++j) read.push_back(static_cast<unsigned char>(value >> (16 - 8 * j)));
  }
  bytes = std::move(read);
  return true;
}
