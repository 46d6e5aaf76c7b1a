#pragma once
#include <string>
#include <string_view>

#include "engine/base/Describe.h"
#include "game/data/TableSheet.h"

// The sounds, and how many variations the voices have.
class SoundTable {
  DECLARE_SHEET(Sounds, Sound)
  DECLARE_SHEET(VoiceRndCounts, VoiceRndCount)
  DECLARE_SHEET(VoiceArenaTypes, VoiceArenaType)

 public:
  // None, with a reason, when anything in the text is wrong.
  static const SoundTable* Load(std::string_view text, const std::string& file, std::string& error);
};

struct SoundTable::Sound::Param {
  int ID{};
  int Type{};
  std::string Name;
  std::string Path;
  float Volume{};
};
DESCRIBE(SoundTable::Sound::Param, ID, Type, Name, Path, Volume)

struct SoundTable::VoiceRndCount::Param {
  int Group{};  // 1 heroines, 2 supporters, 3 monsters
  int ID{};     // the voice's kind
  int Value{};
  int Count{};  // recorded variations
};
DESCRIBE(SoundTable::VoiceRndCount::Param, Group, ID, Value, Count)

struct SoundTable::VoiceArenaType::Param {
  int CharID{};
  int Type{};  // 1 entry, 2 cheer
  int RndCnt{};
  int SameCnt{};
  std::string ConnectChar;  // comma-separated characters that the voice speaks of
};
DESCRIBE(SoundTable::VoiceArenaType::Param, CharID, Type, RndCnt, SameCnt, ConnectChar)
