/*
 * Plays one clip as the main voice and any number of layers over it. While enabled, a source is
 * enlisted with SoundOutput, which moves its voices on through Advance and brings them to the
 * card. Pausing is only a flag here: it stops Advance, and the card is told at the next Draw.
 * Spectrum reads the samples from the voices themselves, so it works without a card.
 */
#include "engine/audio/SoundSource.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/audio/SoundOutput.h"
#include "engine/audio/SoundVoice.h"

DESCRIBE(SoundSource, clip, volume, loops, muted, priority, group, playOnLive)
OPERATIONS(SoundSource, Play, Pause, Resume, Stop)
REGISTER_CLASS(SoundSource)

SoundSource::SoundSource() = default;
SoundSource::~SoundSource() = default;

void SoundSource::OnEnabled() {
  Engine::Current().Part<SoundOutput>().Enlist(*this);
  if (playOnLive) Play();
}

void SoundSource::OnDisabled() {
  Engine::Current().Part<SoundOutput>().Delist(*this);
  // Drops all voices, so enabling it again starts the clip anew or leaves it silent, as playOnLive
  // says.
  Stop();
}

void SoundSource::Play() {
  if (!Live() || !clip) return;
  // Goes on only when paused in the same clip before its end. Otherwise a new voice replaces the
  // old one, so a second Play starts over.
  bool goesOn = paused_ && main_ && !main_->ended() && main_->clip() == clip;
  paused_ = false;
  if (!goesOn) main_ = std::make_unique<SoundVoice>(*clip, 1, priority);
}

void SoundSource::Layer(SoundClip* once, float scale) {
  if (!Live() || !once) return;
  layers_.push_back(std::make_unique<SoundVoice>(*once, scale, priority));
}

void SoundSource::Pause() {
  paused_ = true;
}

void SoundSource::Resume() {
  paused_ = false;
}

void SoundSource::Stop() {
  main_.reset();
  layers_.clear();
  paused_ = false;
}

bool SoundSource::Sounding() const {
  // Advance removes layers that ended, so any that are left count as sounding.
  return !paused_ && ((main_ && !main_->ended()) || !layers_.empty());
}

float SoundSource::position() const {
  return main_ && !main_->ended() ? static_cast<float>(main_->position()) : 0;
}

void SoundSource::Advance(float seconds) {
  if (paused_) return;
  // Only the main voice may loop; a layer plays once and is then removed.
  VisitVoices([&](SoundVoice& voice) { voice.Advance(seconds, loops && &voice == main_.get()); });
  std::erase_if(layers_, [](const auto& layer) { return layer->ended(); });
}

float SoundSource::Loudness() const {
  return muted ? 0 : std::clamp(volume, 0.0f, 1.0f) * (group ? group->volume() : 1);
}

void SoundSource::VisitVoices(const std::function<void(SoundVoice&)>& visit) const {
  if (main_) visit(*main_);
  for (auto& layer : layers_) visit(*layer);
}

static float WindowAt(SoundSource::Window window, std::size_t i, std::size_t count) {
  if (window == SoundSource::Window::Rectangular) return 1;
  float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(count);
  // The Blackman-Harris window: almost 0 at the edges and 1 in the middle. It makes peaks wider,
  // but far less of a tone leaks into distant bins.
  return 0.35875f - 0.48829f * std::cos(angle) + 0.14128f * std::cos(2 * angle) - 0.01168f * std::cos(3 * angle);
}

// A pure tone of full strength gives 1 in its bin.
void SoundSource::Spectrum(Bins& out, int channel, Window window) const {
  out = {};
  if (!Sounding()) return;
  // Two samples for each bin: 256 samples at 48000 a second make bins 187.5 Hz apart.
  constexpr std::size_t kSamples = 2 * std::tuple_size_v<Bins>;
  std::vector<float> samples(kSamples);
  VisitVoices([&](SoundVoice& voice) { voice.AddSamples(samples, channel, muted ? 0 : voice.scale() * volume); });

  float windowSum = 0;
  for (std::size_t i = 0; i < kSamples; ++i) {
    float factor = WindowAt(window, i, kSamples);
    samples[i] *= factor;
    windowSum += factor;
  }
  // One full wave in 256 steps, made once. Since it repeats, the remainder finds any angle: bin 3
  // at sample 100 is step 300, the same as 44. A quarter of the wave further on lies the cosine.
  static const std::vector<float> sine = [] {
    std::vector<float> values;
    for (std::size_t i = 0; i < kSamples; ++i)
      values.push_back(std::sin(2 * std::numbers::pi_v<float> * static_cast<float>(i) / kSamples));
    return values;
  }();
  for (std::size_t bin = 0; bin < out.size(); ++bin) {
    float real = 0, imaginary = 0;
    for (std::size_t i = 0; i < kSamples; ++i) {
      real += samples[i] * sine[(bin * i + kSamples / 4) % kSamples];
      imaginary += samples[i] * sine[bin * i % kSamples];
    }
    // A tone adds up to only half the window's sum, hence the 2; dividing by that sum makes both
    // windows comparable.
    out[bin] = 2 * std::hypot(real, imaginary) / windowSum;
  }
}
