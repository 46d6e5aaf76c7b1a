#pragma once
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Screens and the wire count and cut them in 16-bit units, and only these operations know how.
std::size_t UnitCount(std::string_view text);
std::string FirstUnits(std::string_view text, std::size_t count);  // never half a character
std::u16string ToUnits(std::string_view text);                     // a broken sequence becomes U+FFFD
std::string FromUnits(std::u16string_view units);
std::u32string ToCodePoints(std::string_view text);

std::vector<std::string> Split(std::string_view text, char separator);
std::string Replaced(std::string text, std::string_view what, std::string_view by);
std::string Trimmed(std::string_view text);
std::string LowerCase(std::string_view text);  // ASCII letters only
std::string UpperCase(std::string_view text);

// "{0}" to "{9}" are replaced by the arguments, "{{" and "}}" by one brace. Places without an argument stay as they
// are.
std::string Filled(std::string_view pattern, const std::vector<std::string>& arguments);

// Numbers read and written with "." whatever the system's language is. Text that is no number leaves value alone.
bool ToNumber(std::string_view text, int& value);
bool ToNumber(std::string_view text, long long& value);
bool ToNumber(std::string_view text, float& value);
std::string ToText(float value);

// "#RRGGBB" or "#RRGGBBAA". Other text leaves the colour alone.
struct Colour;
bool ToColour(std::string_view text, Colour& colour);

std::string ToBase64(const std::vector<unsigned char>& bytes);
bool FromBase64(std::string_view text, std::vector<unsigned char>& bytes);
