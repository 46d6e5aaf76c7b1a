#pragma once
#include <array>
#include <bit>
#include <concepts>
#include <cstdint>
#include <cstring>
#include <string>
#include <vector>

// A 128-bit identifier, kept as its bytes on the wire.
struct Id16 {
  std::array<std::uint8_t, 16> bytes{};
  static Id16 Parse(const std::string& text);  // as Text() writes it; all zero when it is no such text
  std::string Text() const;                    // "00112233-4455-6677-8899-aabbccddeeff"
  friend auto operator<=>(const Id16&, const Id16&) = default;
};

template <class T>
concept CallNumber = std::is_arithmetic_v<T> && sizeof(T) <= 8;

// The bytes of one remote call, with a read position. Numbers are little-endian and stand without gaps.
// A reader says false when too few bytes are left; the value is then 0 or empty, and the position stays.
class CallMessage {
 public:
  static constexpr std::int64_t kLongestText = 1'048'576;

  CallMessage() = default;
  explicit CallMessage(std::vector<std::uint8_t> bytes) : bytes_(std::move(bytes)) {}

  const std::vector<std::uint8_t>& bytes() const { return bytes_; }
  std::size_t pos() const { return pos_; }
  std::size_t left() const { return bytes_.size() - pos_; }
  void SetPos(std::size_t pos) { pos_ = std::min(pos, bytes_.size()); }

  template <CallNumber T>
  bool Read(T& value) {
    value = {};
    if (left() < sizeof value) return false;
    if constexpr (std::same_as<T, bool>)
      value = bytes_[pos_] != 0;
    else
      std::memcpy(&value, &bytes_[pos_], sizeof value);
    pos_ += sizeof value;
    return true;
  }
  bool Read(Id16& value);
  bool Read(std::string& value);         // throws std::length_error when the length is impossible
  bool ReadScalar(std::int64_t& value);  // a number in as few bytes as it needs

  template <CallNumber T>
  void Write(T value) {
    Append(&value, sizeof value);
  }
  void Write(const Id16& value);
  void Write(const std::string& value);  // throws std::length_error above kLongestText characters
  void WriteScalar(std::int64_t value);

 private:
  static_assert(std::endian::native == std::endian::little, "numbers go out as they lie in memory");
  void Append(const void* data, std::size_t size) {
    auto first = static_cast<const std::uint8_t*>(data);
    bytes_.insert(bytes_.end(), first, first + size);
  }

  std::vector<std::uint8_t> bytes_;
  std::size_t pos_ = 0;
};
