#pragma once
#include <concepts>
#include <cstdint>
#include <limits>

// Base of every wire record.
struct PktMsgType {
  virtual ~PktMsgType() = default;

  static bool IsOnBitIdx_Func(std::uint64_t value, int index) { return _IsOnBitIdx(value, index); }
  static void DoOnBitIdx_Func(std::uint64_t& value, int index) { _DoOnBitIdx(value, index); }
  static void DoOffBitIdx_Func(std::uint64_t& value, int index) { _DoOffBitIdx(value, index); }

 protected:
  // The flag words of records: an index outside their 32 bits is never on and sets nothing.
  static bool IsOnFlagIdx(std::uint32_t flags, int index) {
    return index >= 0 && index < 32 && _IsOnBitIdx(flags, index);
  }
  static void DoOnFlagIdx(std::uint32_t& flags, int index) {
    if (index >= 0 && index < 32) _DoOnBitIdx(flags, index);
  }

  // Words of 32 or 64 bits. Beyond a word's last bit, indices begin again at its first.
  template <std::unsigned_integral Word>
  static bool _IsOnBit(Word value, Word check) {
    return (value & check) == check;
  }
  template <std::unsigned_integral Word>
  static void _DoOnBit(Word& value, Word on) {
    value |= on;
  }
  template <std::unsigned_integral Word>
  static void _DoOffBit(Word& value, Word off) {
    value &= ~off;
  }
  template <std::unsigned_integral Word>
  static bool _IsOnBitIdx(Word value, int index) {
    return _IsOnBit(value, Bit<Word>(index));
  }
  template <std::unsigned_integral Word>
  static void _DoOnBitIdx(Word& value, int index) {
    _DoOnBit(value, Bit<Word>(index));
  }
  template <std::unsigned_integral Word>
  static void _DoOffBitIdx(Word& value, int index) {
    _DoOffBit(value, Bit<Word>(index));
  }

 private:
  template <std::unsigned_integral Word>
  static Word Bit(int index) {
    return Word{1} << (index & (std::numeric_limits<Word>::digits - 1));
  }
};
