/*
 * Keeps a clip's position going, whether it is heard or not. On the card the position follows what
 * the card has played; off it, elapsed time is added. Sound starts a CardVoice at the current
 * position and LeaveCard drops it, so a voice can come and go without losing its place.
 */
#include "engine/audio/SoundVoice.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/SoundCard.h"
#include "engine/audio/SoundData.h"

SoundVoice::SoundVoice(SoundClip& clip, float scale, int priority)
    : clip_(&clip), data_(clip.data()), scale_(scale), priority_(priority), ended_(!data_) {
  if (data_ && clip.loading() == SoundClip::Loading::Unpacked) data_->Unpack();
}

SoundVoice::~SoundVoice() = default;

bool SoundVoice::ended() const {
  // Data that was dropped or replaced no longer matches the voice's own, which ends it.
  return ended_ || !clip_ || clip_->data() != data_;
}

void SoundVoice::Advance(float seconds, bool loops) {
  constexpr double kRounding = 1e-4;
  loops_ = loops;
  if (ended()) return;
  if (card_) {
    card_->Feed(loops);
    position_ = card_->position();
    ended_ = card_->ended();
    return;
  }
  position_ += seconds;
  if (position_ + kRounding < data_->length()) return;
  ended_ = !loops;
  // A loop keeps what ran over the end: 2.3 seconds into a clip of 2 becomes about 0.3.
  position_ = loops ? std::fmod(position_ + kRounding, data_->length()) : data_->length();
}

void SoundVoice::Sound(float volume) {
  if (ended()) return;
  if (!card_) {
    card_ = std::make_unique<CardVoice>(data_, position_);
    // Fed at once, as Play starts nothing while the queue is empty.
    card_->Feed(loops_);
  }
  card_->Play(volume);
}

void SoundVoice::Pause() {
  if (card_) card_->Pause();
}

void SoundVoice::LeaveCard() {
  card_.reset();
}

void SoundVoice::AddSamples(std::vector<float>& sum, int channel, float volume) const {
  if (ended()) return;
  // A reader of its own, so that the card's keeps its reading place.
  if (!reader_) reader_ = std::make_unique<SoundReader>(data_);
  auto from = static_cast<std::int64_t>(position_ * data_->rate);
  std::vector<std::int16_t> samples = reader_->Read(from, static_cast<std::int64_t>(sum.size()));
  auto step = static_cast<std::size_t>(data_->channels);
  // A channel that doesn't exist becomes the nearest one: 1 of a mono sound gives 0.
  std::size_t first = std::min(static_cast<std::size_t>(std::max(channel, 0)), step - 1);
  for (std::size_t i = 0; first + i * step < samples.size(); ++i)
    sum[i] += volume * static_cast<float>(samples[first + i * step]) / 32'768;
}
