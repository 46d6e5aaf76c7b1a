#include "engine/audio/SoundClip.h"

#include "engine/base/Log.h"

struct SoundData {};
SoundClip::~SoundClip() = default;
SoundClip* SoundClip::Load(std::string, std::vector<std::uint8_t>) {
  NOT_BUILT;
  return nullptr;
}
float SoundClip::length() const {
  return 0;
}
void SoundClip::DropData() {
  NOT_BUILT;
}
