#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"

// The sounds, and how many variations the voices have.
class SoundTable {
 public:
  struct Sound {
    struct Param {
      int ID{};
      int Type{};
      std::string Name;
      std::string Path;
      float Volume{};
    };
  };
  struct VoiceRndCount {
    struct Param {
      int Group{};  // 1 heroines, 2 supporters, 3 monsters
      int ID{};     // the voice's kind
      int Value{};
      int Count{};  // recorded variations
    };
  };
  struct VoiceArenaType {
    struct Param {
      int CharID{};
      int Type{};  // 1 entry, 2 cheer
      int RndCnt{};
      int SameCnt{};
      std::string ConnectChar;  // comma-separated characters that the voice speaks of
    };
  };
  std::vector<Sound::Param> Sounds;
  std::vector<VoiceRndCount::Param> VoiceRndCounts;
  std::vector<VoiceArenaType::Param> VoiceArenaTypes;

  // By key: a sound's ID, a variation's Group, an arena voice's CharID.
  const Sound::Param* FindSound(int KeyValue) const;
  const Sound::Param* FindSound(const std::function<bool(const Sound::Param&)>& match) const;
  std::vector<const Sound::Param*> FindAllSound(const std::function<bool(const Sound::Param&)>& match) const;
  const VoiceRndCount::Param* FindVoiceRndCount(int KeyValue) const;
  const VoiceRndCount::Param* FindVoiceRndCount(const std::function<bool(const VoiceRndCount::Param&)>& match) const;
  std::vector<const VoiceRndCount::Param*> FindAllVoiceRndCount(
      const std::function<bool(const VoiceRndCount::Param&)>& match) const;
  const VoiceArenaType::Param* FindVoiceArenaType(int KeyValue) const;
  const VoiceArenaType::Param* FindVoiceArenaType(const std::function<bool(const VoiceArenaType::Param&)>& match) const;
  std::vector<const VoiceArenaType::Param*> FindAllVoiceArenaType(
      const std::function<bool(const VoiceArenaType::Param&)>& match) const;

  // None, with a reason, when anything in the text is wrong.
  static const SoundTable* Load(std::string_view text, const std::string& file, std::string& error);
};
DESCRIBE(SoundTable::Sound::Param, ID, Type, Name, Path, Volume)
DESCRIBE(SoundTable::VoiceRndCount::Param, Group, ID, Value, Count)
DESCRIBE(SoundTable::VoiceArenaType::Param, CharID, Type, RndCnt, SameCnt, ConnectChar)
