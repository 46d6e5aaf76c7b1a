#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"

class SoundMixer;

// What sources play into; its volume, and those of the groups above it, hold for all of them.
class SoundGroup : public Asset {
 public:
  SoundMixer* mixer() const { return mixer_.get(); }
  float volume() const;  // as a factor, those above included

 private:
  friend class SoundMixer;
  Ref<SoundMixer> mixer_;
  Ref<SoundGroup> above_;
  std::string parameter_;  // changes its volume
  float decibels_ = 0;
};

// Groups with their volumes in decibels, and the parameters that change them. Its file is JSON:
// { "groups": [ { "name": "Master", "volume": 0 }, { "name": "Enemy", "under": "Master", "parameter": "EnemyVol" } ] }
class SoundMixer : public Asset {
 public:
  static constexpr float kSilence = -80;  // and below

  bool Fill(std::string_view text, std::string& error);  // false with the reason when the text is wrong

  std::vector<SoundGroup*> Groups(std::string_view name) const;   // all of that name, in order
  bool SetParameter(std::string_view parameter, float decibels);  // false for an unknown one

 private:
  std::vector<std::unique_ptr<SoundGroup>> groups_;
};
