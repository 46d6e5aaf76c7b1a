/*
 * Turns identifiers, numbers and texts into the bytes of a call and back. Reads move the position
 * only when the whole value is there, so a caller can tell a short message by the result. Texts
 * build on the scalar form: their length in bytes goes first, then their 16-bit units.
 */
#include "engine/net/CallMessage.h"

#include <stdexcept>

#include "engine/base/Text.h"

// Where the wire puts the bytes of the written form: the first three groups are little-endian numbers.
constexpr std::array<int, 16> kWrittenOrder = {3, 2, 1, 0, 5, 4, 7, 6, 8, 9, 10, 11, 12, 13, 14, 15};

static int HexDigit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  if (c >= 'a' && c <= 'f') return c - 'a' + 10;
  if (c >= 'A' && c <= 'F') return c - 'A' + 10;
  return -1;
}

Id16 Id16::Parse(const std::string& text) {
  // 32 digits and 4 dashes.
  if (text.size() != 36) return {};
  Id16 id;
  std::size_t at = 0;
  for (std::size_t i = 0; i < 16; ++i) {
    if ((i == 4 || i == 6 || i == 8 || i == 10) && text[at++] != '-') return {};
    int high = HexDigit(text[at++]), low = HexDigit(text[at++]);
    if (high < 0 || low < 0) return {};
    // The text's leading "00112233" ends up as the bytes 33 22 11 00.
    id.bytes[kWrittenOrder[i]] = static_cast<std::uint8_t>(high * 16 + low);
  }
  return id;
}

std::string Id16::Text() const {
  std::string text;
  for (std::size_t i = 0; i < 16; ++i) {
    if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
    std::uint8_t byte = bytes[kWrittenOrder[i]];
    text += "0123456789abcdef"[byte >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}

bool CallMessage::Read(Id16& value) {
  value = {};
  if (left() < value.bytes.size()) return false;
  std::memcpy(value.bytes.data(), &bytes_[pos_], value.bytes.size());
  pos_ += value.bytes.size();
  return true;
}

void CallMessage::Write(const Id16& value) {
  Append(value.bytes.data(), value.bytes.size());
}

// Seven bits a byte, lowest first; bit 7 says that more follow. In the last byte bit 6 is the sign.
bool CallMessage::ReadScalar(std::int64_t& value) {
  value = 0;
  std::uint64_t bits = 0;
  // Ten groups of seven bits cover 64 bits, and the largest shift, 63, stays below the width of
  // the type.
  for (std::size_t i = 0; i < 10 && i < left(); ++i) {
    std::uint8_t byte = bytes_[pos_ + i];
    if (byte & 0x80) {
      bits |= std::uint64_t{byte & 0x7Fu} << 7 * i;
      continue;
    }
    bits |= std::uint64_t{byte & 0x3Fu} << 7 * i;
    value = static_cast<std::int64_t>(byte & 0x40 ? ~bits : bits);
    pos_ += i + 1;
    return true;
  }
  return false;
}

void CallMessage::WriteScalar(std::int64_t value) {
  // A negative number goes out as its complement, so small ones stay short: -1 becomes 0 and is
  // written as the single byte 40 (hex).
  auto bits = static_cast<std::uint64_t>(value < 0 ? ~value : value);
  // The last byte has room for six bits only, beside the sign. So 300 gives AC 02, and 100, which
  // needs a seventh bit, gives E4 00 (hex).
  for (; bits >= 0x40; bits >>= 7) Write(static_cast<std::uint8_t>((bits & 0x7F) | 0x80));
  Write(static_cast<std::uint8_t>(bits | (value < 0 ? 0x40 : 0)));
}

bool CallMessage::Read(std::string& value) {
  value.clear();
  std::size_t start = pos_;
  std::int64_t size = 0;
  if (!ReadScalar(size)) return false;
  if (size < 0 || size > kLongestText) throw std::length_error("a text of impossible length in a message");
  // An odd number of bytes can't be whole units. Either way the position returns to before the
  // length, not just behind it.
  if (left() < static_cast<std::size_t>(size) || size % 2 != 0) {
    pos_ = start;
    return false;
  }
  std::u16string units(static_cast<std::size_t>(size) / 2, u'\0');
  // An empty text may stand at the very end, where bytes_[pos_] doesn't exist.
  if (size > 0) std::memcpy(units.data(), &bytes_[pos_], static_cast<std::size_t>(size));
  pos_ += static_cast<std::size_t>(size);
  value = FromUnits(units);
  return true;
}

void CallMessage::Write(const std::string& value) {
  std::u16string units = ToUnits(value);
  if (units.size() > kLongestText) throw std::length_error("a text too long for a message");
  // The length counts bytes, not units: two units are announced as 4.
  WriteScalar(static_cast<std::int64_t>(units.size()) * 2);
  Append(units.data(), units.size() * 2);
}
