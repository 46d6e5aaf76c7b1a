/*
 * Gives the records their bit operations on 32-bit and 64-bit words, by mask or by index. The
 * index forms turn the index into a mask that wraps at the word's width. The flag forms check the
 * range first, so they refuse an index that the others would wrap.
 */
#include "game/net/records/PktMsgType.h"

PktMsgType::~PktMsgType() = default;

// Masking keeps the shift below the word's width, since a shift by 32 or more is undefined. Index
// 33 becomes 33 & 31 = 1 and gives 2.
static std::uint32_t Bit32(int index) {
  return std::uint32_t{1} << (index & 31);
}
// The one must be 64 bits wide before the shift, or bits above 31 would be lost.
static std::uint64_t Bit64(int index) {
  return std::uint64_t{1} << (index & 63);
}

bool PktMsgType::IsOnBitIdx_Func(std::uint64_t value, int index) {
  return _IsOnBitIdx(value, index);
}
void PktMsgType::DoOnBitIdx_Func(std::uint64_t& value, int index) {
  _DoOnBitIdx(value, index);
}
void PktMsgType::DoOffBitIdx_Func(std::uint64_t& value, int index) {
  _DoOffBitIdx(value, index);
}

bool PktMsgType::IsOnFlagIdx(std::uint32_t flags, int index) {
  return index >= 0 && index < 32 && _IsOnBitIdx(flags, index);
}
void PktMsgType::DoOnFlagIdx(std::uint32_t& flags, int index) {
  if (index >= 0 && index < 32) _DoOnBitIdx(flags, index);
}

// All bits of check must be on: 6 against 3 fails because bit 0 is missing. A check of 0 is true
// for any value.
bool PktMsgType::_IsOnBit(std::uint32_t value, std::uint32_t check) {
  return (value & check) == check;
}
bool PktMsgType::_IsOnBit(std::uint64_t value, std::uint64_t check) {
  return (value & check) == check;
}
void PktMsgType::_DoOnBit(std::uint32_t& value, std::uint32_t on) {
  value |= on;
}
void PktMsgType::_DoOnBit(std::uint64_t& value, std::uint64_t on) {
  value |= on;
}
void PktMsgType::_DoOffBit(std::uint32_t& value, std::uint32_t off) {
  value &= ~off;
}
void PktMsgType::_DoOffBit(std::uint64_t& value, std::uint64_t off) {
  value &= ~off;
}

bool PktMsgType::_IsOnBitIdx(std::uint32_t value, int index) {
  return (value & Bit32(index)) != 0;
}
bool PktMsgType::_IsOnBitIdx(std::uint64_t value, int index) {
  return (value & Bit64(index)) != 0;
}
void PktMsgType::_DoOnBitIdx(std::uint32_t& value, int index) {
  value |= Bit32(index);
}
void PktMsgType::_DoOnBitIdx(std::uint64_t& value, int index) {
  value |= Bit64(index);
}
void PktMsgType::_DoOffBitIdx(std::uint32_t& value, int index) {
  value &= ~Bit32(index);
}
void PktMsgType::_DoOffBitIdx(std::uint64_t& value, int index) {
  value &= ~Bit64(index);
}
