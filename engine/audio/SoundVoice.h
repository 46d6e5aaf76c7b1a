#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/audio/SoundClip.h"

struct SoundData;
class SoundReader;
class CardVoice;

// One clip on its way. Where there is no sound card, or no room on it, it takes its time in silence.
class SoundVoice {
 public:
  SoundVoice(SoundClip& clip, float scale, int priority);
  ~SoundVoice();

  const SoundClip* clip() const { return clip_.get(); }
  int priority() const { return priority_; }
  float scale() const { return scale_; }
  bool ended() const;                            // also when its clip went or lost its data
  double position() const { return position_; }  // in seconds

  void Advance(float seconds, bool loops);
  void Sound(float volume);  // as a factor
  void Pause();
  void LeaveCard();

  // Adds the samples that sound now, of one channel, times volume.
  void AddSamples(std::vector<float>& sum, int channel, float volume) const;

 private:
  Ref<SoundClip> clip_;
  std::shared_ptr<SoundData> data_;
  float scale_;
  int priority_;
  double position_ = 0;
  bool loops_ = false, ended_ = false;
  std::unique_ptr<CardVoice> card_;
  mutable std::unique_ptr<SoundReader> reader_;  // for the samples
};
