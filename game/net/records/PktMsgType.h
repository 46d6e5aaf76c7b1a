#pragma once
#include <cstdint>

// Base of every wire record.
struct PktMsgType {
  virtual ~PktMsgType();

  static bool IsOnBitIdx_Func(std::uint64_t value, int index);
  static void DoOnBitIdx_Func(std::uint64_t& value, int index);
  static void DoOffBitIdx_Func(std::uint64_t& value, int index);

 protected:
  // The flag words of records: an index outside their 32 bits is never on and sets nothing.
  static bool IsOnFlagIdx(std::uint32_t flags, int index);
  static void DoOnFlagIdx(std::uint32_t& flags, int index);

  static bool _IsOnBit(std::uint32_t value, std::uint32_t check);
  static bool _IsOnBit(std::uint64_t value, std::uint64_t check);
  static void _DoOnBit(std::uint32_t& value, std::uint32_t on);
  static void _DoOnBit(std::uint64_t& value, std::uint64_t on);
  static void _DoOffBit(std::uint32_t& value, std::uint32_t off);
  static void _DoOffBit(std::uint64_t& value, std::uint64_t off);
  static bool _IsOnBitIdx(std::uint32_t value, int index);
  static bool _IsOnBitIdx(std::uint64_t value, int index);
  static void _DoOnBitIdx(std::uint32_t& value, int index);
  static void _DoOnBitIdx(std::uint64_t& value, int index);
  static void _DoOffBitIdx(std::uint32_t& value, int index);
  static void _DoOffBitIdx(std::uint64_t& value, int index);
};
