// Members by name, texts, numbers, routines and binary data.
#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/actions/ActionCommands.h"
#include "game/battle/unit/Animations.h"
#include "game/data/GameTableEnums.h"

// The lookups below differ only in the enumeration and the word for the log. An unknown name is
// logged and gives an empty optional.
template <class E>
static std::optional<E> Named(std::string_view name, const char* what) {
  if (E value; FromName(name, value)) return value;
  LogErrorOnce("there is no " + std::string(what) + " \"" + std::string(name) + "\"");
  return std::nullopt;
}
std::optional<eActionCommand> Utility::GetActionCommandByString(std::string_view name) {
  return Named<eActionCommand>(name, "action command");
}
std::optional<eStageClearCondition> Utility::GetStageClearConditionByString(std::string_view name) {
  return Named<eStageClearCondition>(name, "stage clear condition");
}
std::optional<eCompareType> Utility::GetCompareTypeByString(std::string_view name) {
  return Named<eCompareType>(name, "comparison");
}
std::optional<eBipedIK> Utility::GetBipedIKByString(std::string_view name) {
  return Named<eBipedIK>(name, "inverse-kinematics handle");
}
std::optional<eAnimation> Utility::GetAnimationByString(std::string_view name) {
  return Named<eAnimation>(name, "animation");
}
std::optional<eFaceAnimation> Utility::GetFaceAnimationByString(std::string_view name) {
  return Named<eFaceAnimation>(name, "face animation");
}

std::string Utility::AppendString(std::initializer_list<std::string_view> texts) {
  std::string joined;
  for (std::string_view text : texts) joined += text;
  return joined;
}

std::string Utility::GetNameFromPath(std::string_view path) {
  return GetStringLastIndexOf(path, '/');
}
// Only the part before the first slash: "ui/icons/a.png" gives "ui". A path without a slash comes
// back whole.
std::string Utility::GetFolderFromPath(std::string_view path) {
  return std::string(path.substr(0, path.find('/')));
}
// Cuts at the last occurrence: "a.b.c" at a dot gives "a.b". Text without the character stays
// whole, so DeleteExt leaves such names alone.
std::string Utility::GetStringFirstIndexOf(std::string_view text, char character) {
  return std::string(text.substr(0, text.rfind(character)));
}
std::string Utility::GetStringLastIndexOf(std::string_view text, char character) {
  return std::string(text.substr(text.rfind(character) + 1));  // the whole text when there is none
}
void Utility::DeleteExt(std::string& text) {
  text = GetStringFirstIndexOf(text, '.');
}

bool Utility::SafeTryParse(std::string_view text, float& value) {
  return ToNumber(Trimmed(text), value);
}
float Utility::SafeParse(std::string_view text) {
  float value = 0;
  if (!SafeTryParse(text, value)) LogErrorOnce("this is no number: \"" + std::string(text) + "\"");
  return value;
}
bool Utility::SafeTryIntParse(std::string_view text, int& value) {
  std::string trimmed = Trimmed(text);
  if (ToNumber(trimmed, value)) return true;
  float real;  // "7.0" and "1e3" are whole numbers too
  // 7.5 differs from its truncated 7, and NaN from itself. The bound is 2 to the 31st, since
  // casting a float that large to int is undefined.
  if (!ToNumber(trimmed, real) || real != std::trunc(real) || std::abs(real) >= 2147483648.0f) return false;
  value = static_cast<int>(real);
  return true;
}
int Utility::SafeIntParse(std::string_view text) {
  int value = 0;
  if (!SafeTryIntParse(text, value)) LogErrorOnce("this is no whole number: \"" + std::string(text) + "\"");
  return value;
}

// Emptying the caller's handle keeps a second call from halting the routine again.
void Utility::StopRoutine(Component& host, RoutineHandle& routine) {
  if (routine) host.Halt(routine);
  routine = {};
}

// t grows before the callback, so four steps from 0 to 100 report 25, 50, 75 and 100, not 0. Taken
// by value, the callback lives in the coroutine's frame across the waits.
Routine Utility::UpdateRoutineValue(std::function<void(int)> callback, float start, float end, float duration) {
  float t = 0;
  while (t < 1) {
    t += Clock::kStepTime / duration;
    callback(static_cast<int>(Lerp(start, end, t)));
    co_yield NextStep();
  }
}

// Lowest byte first: 0x1234 with size 2 becomes 34 12. Bytes past the end are dropped, yet the
// answer is still size, which may be 8 at most because of the shift.
int Utility::PutBytes(std::uint64_t value, std::size_t size, Bytes& destination, std::size_t offset) {
  for (std::size_t i = 0; i < size && offset + i < destination.size(); ++i)
    destination[offset + i] = static_cast<std::uint8_t>(value >> (8 * i));
  return static_cast<int>(size);
}

// Reverses PutBytes. Missing bytes count as zero and offset still moves by size: 34 12 read with
// size 4 gives 0x1234.
std::uint64_t Utility::TakeBytes(const Bytes& bytes, std::size_t& offset, std::size_t size) {
  std::uint64_t value = 0;
  for (std::size_t i = 0; i < size && offset + i < bytes.size(); ++i)
    value |= static_cast<std::uint64_t>(bytes[offset + i]) << (8 * i);
  offset += size;
  return value;
}

Utility::Bytes Utility::TakeBlock(const Bytes& bytes, std::size_t& offset, std::size_t size) {
  std::size_t from = std::min(offset, bytes.size()), to = std::min(from + size, bytes.size());
  Bytes block(bytes.begin() + static_cast<std::ptrdiff_t>(from), bytes.begin() + static_cast<std::ptrdiff_t>(to));
  // Pads with zeros: 5 bytes read from offset 3 with size 4 give two bytes and two zeros.
  block.resize(size);
  offset += size;
  return block;
}

// The four bytes are reinterpreted, not converted: 0x3F800000 becomes 1.0.
float Utility::ToFloat(const Bytes& bytes, std::size_t& offset) {
  return std::bit_cast<float>(Take<std::uint32_t>(bytes, offset));
}

// Unlike TakeBlock it doesn't pad, so a text at the buffer's end can be shorter than length.
std::string Utility::ToString(const Bytes& bytes, std::size_t& offset, std::size_t length) {
  std::size_t from = std::min(offset, bytes.size()), to = std::min(from + length, bytes.size());
  offset += length;
  return {bytes.begin() + static_cast<std::ptrdiff_t>(from), bytes.begin() + static_cast<std::ptrdiff_t>(to)};
}

std::string Utility::ReadString(const Bytes& bytes, std::size_t& offset, Encoding encoding) {
  // The prefix counts bytes, not characters.
  std::size_t length = ToUInt16(bytes, offset);
  std::string read = ToString(bytes, offset, length);
  if (encoding == Encoding::Utf8) return read;
  std::u16string units;
  // Low byte first: 41 00 42 00 gives "AB", and an odd last byte is ignored. The unsigned casts
  // prevent sign extension into the high half.
  for (std::size_t i = 0; i + 1 < read.size(); i += 2)
    units.push_back(
        static_cast<char16_t>(static_cast<unsigned char>(read[i]) | static_cast<unsigned char>(read[i + 1]) << 8));
  return FromUnits(units);
}
