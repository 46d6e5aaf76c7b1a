/*
 * Drives the sources: ReadInput moves them on by real time, and Draw shares out the card. Draw
 * gathers the voices of sources that aren't paused and lets the first 48 by priority sound; the
 * others leave the card but keep their place.
 */
#include "engine/audio/SoundOutput.h"

#include <algorithm>

#include "engine/audio/SoundCard.h"
#include "engine/audio/SoundSource.h"
#include "engine/audio/SoundVoice.h"
#include "engine/scene/Clock.h"

REGISTER_ENGINE_PART(SoundOutput, Sound)

SoundOutput::SoundOutput() {
  if (Engine::Current().settings().sound) SoundCard::Open();
}

SoundOutput::~SoundOutput() {
  SoundCard::Close();
}

void SoundOutput::ReadInput() {
  for (SoundSource* source : sources_) source->Advance(Clock::RealFrameTime());
}

void SoundOutput::Draw() {
  constexpr std::size_t kMostHeard = 48;
  struct Heard {
    SoundVoice* voice;
    float volume;
  };
  std::vector<Heard> all;
  bool open = SoundCard::IsOpen();
  for (SoundSource* source : sources_) {
    source->VisitVoices([&](SoundVoice& voice) {
      if (!open)
        voice.LeaveCard();
      else if (source->paused_)
        voice.Pause();
      else
        all.push_back({&voice, source->Loudness() * voice.scale()});
    });
  }
  // By now every voice has left the card, which Seek needs because it closes the old context.
  if (!open && Engine::Current().settings().sound) SoundCard::Seek();
  // Stable, so that voices of equal priority keep their order and don't take turns from frame to
  // frame.
  std::stable_sort(all.begin(), all.end(),
                   [](const Heard& a, const Heard& b) { return a.voice->priority() < b.voice->priority(); });
  for (std::size_t i = 0; i < all.size(); ++i) {
    if (i < kMostHeard)
      all[i].voice->Sound(all[i].volume);
    else
      all[i].voice->LeaveCard();
  }
}
