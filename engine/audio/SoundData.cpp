/*
 * Decodes sound files held in memory, by means of libsndfile. ReadSound opens a decoder just to
 * check the file and to note its channels, rate and length. A SoundReader then delivers 16-bit
 * samples: from the unpacked ones if there are some, otherwise from a decoder of its own, opened
 * at the first reading.
 */
#include "engine/audio/SoundData.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>

// A sound file that is read out of memory.
struct SoundReader::Decoder {
  // Only a reference: the string must outlive the decoder. In SoundReader, data_ stands before
  // decoder_ and so is destroyed after it.
  const std::string& bytes;
  sf_count_t at = 0;
  SF_INFO info{};
  SNDFILE* file;

  explicit Decoder(const std::string& source) : bytes(source) {
    SF_VIRTUAL_IO io{&Size, &Seek, &Read, &Write, &Tell};
    file = sf_open_virtual(&io, SFM_READ, &info, this);
    if (!file) return;
    // Decoded values may go beyond full scale; clipping keeps them from wrapping round into loud
    // cracks.
    sf_command(file, SFC_SET_CLIPPING, nullptr, SF_TRUE);
    // Float files hold values of about -1 to 1, which would be next to silence as whole numbers
    // without scaling.
    sf_command(file, SFC_SET_SCALE_FLOAT_INT_READ, nullptr, SF_TRUE);
  }
  ~Decoder() {
    if (file) sf_close(file);
  }
  bool BrokeOff();
  // The library keeps this object's address for its callbacks, so a copy would leave it with the
  // wrong one.
  Decoder(const Decoder&) = delete;
  Decoder& operator=(const Decoder&) = delete;

  static Decoder& Of(void* self) { return *static_cast<Decoder*>(self); }
  static sf_count_t Size(void* self) { return static_cast<sf_count_t>(Of(self).bytes.size()); }
  static sf_count_t Tell(void* self) { return Of(self).at; }
  static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
  static sf_count_t Seek(sf_count_t offset, int from, void* self) {
    sf_count_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? Of(self).at : Size(self);
    return Of(self).at = std::clamp<sf_count_t>(base + offset, 0, Size(self));
  }
  static sf_count_t Read(void* to, sf_count_t count, void* self) {
    // Never reads past the end of the bytes; 0 tells the library that the file is over.
    count = std::clamp<sf_count_t>(count, 0, Size(self) - Of(self).at);
    if (count > 0) std::memcpy(to, &Of(self).bytes[Of(self).at], static_cast<std::size_t>(count));
    Of(self).at += count;
    return count;
  }
};

// The library takes a WAV file that broke off for a shorter one, and believes what a FLAC file says of its length.
bool SoundReader::Decoder::BrokeOff() {
  constexpr std::size_t kHeader = 8, kFill = 1;
  if (bytes.starts_with("RIFF")) {
    std::uint32_t size = 0;
    std::memcpy(&size, &bytes[4], sizeof size);
    // The size in the file leaves out the first 8 bytes, and one missing fill byte is forgiven:
    // with a size of 1000, 1007 bytes pass and 1006 don't.
    return size != ~0u && size + kHeader > bytes.size() + kFill;  // ~0: unknown when it was begun
  }
  if ((info.format & SF_FORMAT_TYPEMASK) != SF_FORMAT_FLAC) return false;
  std::int16_t last[2];
  // Reads the very last frame, which works only if the file really goes that far.
  return sf_seek(file, info.frames - 1, SEEK_SET) < 0 || sf_readf_short(file, last, 1) != 1;
}

std::shared_ptr<SoundData> ReadSound(std::string file, std::string& error) {
  constexpr double kLongest = 3'600;
  auto data = std::make_shared<SoundData>();
  data->file = std::move(file);
  SoundReader::Decoder decoder(data->file);
  data->channels = decoder.info.channels;
  data->rate = decoder.info.samplerate;
  data->frames = decoder.info.frames;
  // The order of the checks matters: BrokeOff needs an open file and at least one frame, and has
  // room for two channels only.
  if (!decoder.file)
    error = sf_strerror(nullptr);
  else if (data->channels > 2)
    error = "more than two channels";
  else if (data->rate <= 0 || data->frames <= 0 || data->length() > kLongest)
    error = "an impossible length";
  else if (decoder.BrokeOff())
    error = "the file broke off";
  else
    return data;
  return nullptr;
}

void SoundData::Unpack() {
  if (!samples.empty()) return;
  // This pointer owns nothing, so the reader doesn't delete the object when it goes.
  SoundReader reader(std::shared_ptr<SoundData>(std::shared_ptr<SoundData>(), this));
  samples = reader.Read(0, frames);
}

SoundReader::SoundReader(std::shared_ptr<SoundData> data) : data_(std::move(data)) {}
SoundReader::~SoundReader() = default;

std::vector<std::int16_t> SoundReader::Read(std::int64_t from, std::int64_t frames) {
  // From may be at most the sound's length, where nothing is left to read.
  frames = std::clamp<std::int64_t>(frames, 0, data_->frames - from);
  auto channels = static_cast<std::size_t>(data_->channels);
  auto count = static_cast<std::size_t>(frames) * channels;
  if (!data_->samples.empty()) {
    // There may be fewer samples than the file promised, so start and count are both limited to
    // what is there.
    std::size_t first = std::min(static_cast<std::size_t>(from) * channels, data_->samples.size());
    count = std::min(count, data_->samples.size() - first);
    auto start = data_->samples.begin() + static_cast<std::ptrdiff_t>(first);
    return {start, start + static_cast<std::ptrdiff_t>(count)};
  }
  if (!decoder_) decoder_ = std::make_unique<Decoder>(data_->file);
  // Seeks only when this reading doesn't follow the last one, which keeps streaming cheap.
  if (!decoder_->file || (from != next_ && sf_seek(decoder_->file, from, SEEK_SET) < 0)) return {};
  std::vector<std::int16_t> samples(count);
  sf_count_t read = sf_readf_short(decoder_->file, samples.data(), frames);
  next_ = from + read;
  samples.resize(static_cast<std::size_t>(read) * channels);
  return samples;
}
