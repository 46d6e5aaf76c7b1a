/*
 * Makes a clip from the bytes of a sound file: over ten seconds it is marked as streamed,
 * otherwise for unpacking.
 */
#include "engine/audio/SoundClip.h"

#include "engine/assets/AssetKind.h"
#include "engine/audio/SoundData.h"

static bool Load(SoundClip& clip, AssetFile& file, std::string& error) {
  return clip.Fill(std::move(file.content), error);
}
REGISTER_ASSET_KIND(SoundClip, Load, ".ogg", ".wav", ".flac", ".mp3")

bool SoundClip::Fill(std::string file, std::string& error) {
  constexpr double kLongestUnpacked = 10;
  data_ = ReadSound(std::move(file), error);
  if (!data_) return false;
  loading_ = data_->length() > kLongestUnpacked ? Loading::Streamed : Loading::Unpacked;
  return true;
}

float SoundClip::length() const {
  return data_ ? static_cast<float>(data_->length()) : 0;
}

// Voices share the data and keep it alive, but end as soon as the clip's pointer differs from
// theirs.
void SoundClip::DropData() {
  data_.reset();
}
