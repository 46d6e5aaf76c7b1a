#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/base/Enum.h"

struct SoundData;

// A piece of sound. It plays nothing by itself: sources do.
class SoundClip : public Asset {
 public:
  NESTED_ENUM(Loading, std::uint8_t, Unpacked, CompressedInMemory, Streamed)

  // From the bytes of a sound file (Ogg, WAV, FLAC, MP3); false with the reason when they are none.
  bool Fill(std::string file, std::string& error);

  float length() const;  // in seconds; 0 once its data was dropped
  Loading loading() const { return loading_; }
  void DropData();  // sources that play it fall silent

  const std::shared_ptr<SoundData>& data() const { return data_; }  // for the players

 private:
  Loading loading_ = Loading::Unpacked;
  std::shared_ptr<SoundData> data_;
};
