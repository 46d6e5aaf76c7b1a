#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// The bytes of a sound file, and its samples once they were unpacked.
struct SoundData {
  std::string file;
  int channels = 0;  // 1 or 2
  int rate = 0;      // frames a second; a frame has one sample for each channel
  std::int64_t frames = 0;
  std::vector<std::int16_t> samples;

  double length() const { return rate > 0 ? static_cast<double>(frames) / rate : 0; }
  void Unpack();
};

// None, with the reason, when the bytes are no sound.
std::shared_ptr<SoundData> ReadSound(std::string file, std::string& error);

// Reads samples from any place of a sound, cheaply when one reading follows the other.
class SoundReader {
 public:
  explicit SoundReader(std::shared_ptr<SoundData> data);
  ~SoundReader();
  const SoundData& data() const { return *data_; }

  // At most so many frames from there on; fewer at the end.
  std::vector<std::int16_t> Read(std::int64_t from, std::int64_t frames);

 private:
  friend std::shared_ptr<SoundData> ReadSound(std::string file, std::string& error);
  struct Decoder;
  std::shared_ptr<SoundData> data_;
  std::unique_ptr<Decoder> decoder_;
  std::int64_t next_ = 0;
};
