#include "engine/audio/SoundSource.h"

#include "engine/base/Log.h"

class SoundVoice {};
REGISTER_CLASS(SoundSource)
SoundSource::SoundSource() = default;
SoundSource::~SoundSource() = default;
void SoundSource::Play() {
  NOT_BUILT;
}
void SoundSource::Layer(SoundClip*, float) {
  NOT_BUILT;
}
void SoundSource::Pause() {
  NOT_BUILT;
}
void SoundSource::Resume() {
  NOT_BUILT;
}
void SoundSource::Stop() {
  NOT_BUILT;
}
bool SoundSource::Sounding() const {
  return false;
}
float SoundSource::position() const {
  return 0;
}
void SoundSource::Spectrum(Bins& out, int, Window) const {
  out = {};
}
void SoundSource::OnEnabled() {}
void SoundSource::OnDisabled() {}
