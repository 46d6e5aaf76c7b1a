#pragma once
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Reads a binary file whose numbers have their lowest byte first. Once it runs past the end, fine says no and all that
// is read is zero.
class ByteReader {
 public:
  explicit ByteReader(std::string_view bytes) : bytes_(bytes) {}
  bool fine() const { return fine_; }
  bool atEnd() const { return at_ == bytes_.size(); }
  void Fail() { fine_ = false; }

  template <class T>
  T Take() {
    static_assert(std::is_trivially_copyable_v<T>);
    T value{};
    Copy(&value, sizeof value);
    return value;
  }
  // A count of what follows, each entry of which takes some bytes: a wrong one fails before memory is asked for.
  std::size_t TakeCount(std::size_t bytesEach) {
    auto count = Take<std::int32_t>();
    if (count >= 0 && static_cast<std::size_t>(count) <= (bytes_.size() - at_) / bytesEach)
      return static_cast<std::size_t>(count);
    Fail();
    return 0;
  }
  std::string TakeText() { return TakeBytes(TakeCount(1)); }
  std::string TakeBytes(std::size_t count) {
    if (count > bytes_.size() - at_) Fail();
    if (!fine_) return {};
    std::string text(bytes_.substr(at_, count));
    at_ += count;
    return text;
  }
  template <class T>
  std::vector<T> TakeList() {
    static_assert(std::is_trivially_copyable_v<T>);
    std::vector<T> list(TakeCount(sizeof(T)));
    Copy(list.data(), list.size() * sizeof(T));
    return list;
  }

 private:
  void Copy(void* to, std::size_t count) {
    if (count > bytes_.size() - at_) Fail();
    if (!fine_ || count == 0) return;
    std::memcpy(to, bytes_.data() + at_, count);
    at_ += count;
  }

  std::string_view bytes_;
  std::size_t at_ = 0;
  bool fine_ = true;
};

class ByteWriter {
 public:
  template <class T>
  void Put(T value) {
    static_assert(std::is_trivially_copyable_v<T>);
    bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
  }
  void PutText(std::string_view text) {
    Put(static_cast<std::int32_t>(text.size()));
    bytes += text;
  }
  template <class T>
  void PutList(const std::vector<T>& list) {
    static_assert(std::is_trivially_copyable_v<T>);
    Put(static_cast<std::int32_t>(list.size()));
    bytes.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T));
  }

  std::string bytes;
};
