#include "engine/audio/SoundMixer.h"

#include "engine/base/Log.h"

SoundMixer* SoundMixer::Load(std::string, std::string_view) {
  NOT_BUILT;
  return nullptr;
}
SoundMixer::~SoundMixer() = default;
float SoundGroup::volume() const {
  return 1;
}
std::vector<SoundGroup*> SoundMixer::Groups(std::string_view) const {
  return {};
}
bool SoundMixer::SetParameter(std::string_view, float) {
  NOT_BUILT;
  return false;
}
bool SoundMixer::GetParameter(std::string_view, float&) const {
  return false;
}
