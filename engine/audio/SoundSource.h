#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundMixer.h"
#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class SoundVoice;

// Plays sounds, the same for every listener's place. It follows real time: the time scale doesn't touch it. Without a
// sound card all goes its way in silence.
class SoundSource : public Component {
  CLASS(SoundSource, Component)
 public:
  NESTED_ENUM(Window, std::uint8_t, Rectangular, BlackmanHarris)
  using Bins = std::array<float, 128>;

  Ref<SoundClip> clip;
  float volume = 1;  // 0 to 1; a change is heard at once
  bool loops = false;
  bool muted = false;
  int priority = 128;     // 0 is kept longest when too many sounds play
  Ref<SoundGroup> group;  // none: straight out
  bool playOnLive = true;

  void Play();                                   // the clip from its start, or from where it stood when paused
  void Layer(SoundClip* once, float scale = 1);  // over whatever plays, at scale x volume; several may overlap
  void Pause();                                  // layers too
  void Resume();
  void Stop();             // layers too
  bool Sounding() const;   // the clip or a layer; false while paused
  float position() const;  // of the clip, in seconds

  // How strong the frequencies are that sound now, from 0 up to half the sample rate; all 0 when silent.
  void Spectrum(Bins& out, int channel = 0, Window window = Window::Rectangular) const;

  SoundSource();
  ~SoundSource() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class SoundOutput;
  void Advance(float seconds);
  float Loudness() const;
  void VisitVoices(const std::function<void(SoundVoice&)>& visit) const;

  std::unique_ptr<SoundVoice> main_;
  std::vector<std::unique_ptr<SoundVoice>> layers_;
  bool paused_ = false;
};
