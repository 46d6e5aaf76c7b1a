/*
 * Plays sound through OpenAL, with one device and context for all voices and one source for each
 * voice. A voice's buffers go round: Feed fills an unused one, queues it and notes in pieces_
 * which frame it starts at, then takes it back once it was played. Feed has to come before Play,
 * which starts a source only when something is queued.
 */
#include "engine/audio/SoundCard.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <chrono>
#include <future>
#include <string>

#include "engine/audio/SoundData.h"
#include "engine/base/Log.h"

static ALCdevice* device = nullptr;
static ALCcontext* context = nullptr;
static std::future<ALCdevice*> sought;  // on its way: the system may take long to answer

static bool Take(ALCdevice* opened) {
  device = opened;
  if (device) context = alcCreateContext(device, nullptr);
  return context && alcMakeContextCurrent(context);
}

bool SoundCard::Open() {
  if (Take(alcOpenDevice(nullptr))) return true;
  LogError("no sound card: the game stays silent");
  Close();
  return false;
}

void SoundCard::Seek() {
  using Time = std::chrono::steady_clock;
  constexpr std::chrono::seconds kPause(2);
  static Time::time_point next;
  if (context) {
    // A context that is still there belongs to a card that went away. It is closed, and the first
    // try is due at once.
    Close();
    next = Time::now();
  } else if (next == Time::time_point()) {
    return;  // there never was one
  }
  if (sought.valid()) {
    // Asks without waiting, so that a slow system doesn't hold up the frame.
    if (sought.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    if (!Take(sought.get())) Close();
  } else if (Time::now() >= next) {
    // Counted from the start of a try: one that fails quickly is still followed by a pause.
    next = Time::now() + kPause;
    sought = std::async(std::launch::async, [] { return alcOpenDevice(nullptr); });
  }
}

void SoundCard::Close() {
  // Waits for a try that is under way and takes its device, which would otherwise stay open.
  if (sought.valid()) device = sought.get();
  // The order matters: a context must not be current when it is destroyed, and a device closes
  // only after its contexts are gone.
  alcMakeContextCurrent(nullptr);
  if (context) alcDestroyContext(context);
  if (device) alcCloseDevice(device);
  context = nullptr;
  device = nullptr;
}

bool SoundCard::IsOpen() {
  if (!context) return false;
  ALCint connected = ALC_TRUE;
  if (alcIsExtensionPresent(device, "ALC_EXT_disconnect")) alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
  return connected;
}

CardVoice::CardVoice(std::shared_ptr<SoundData> data, double from)
    : reader_(std::make_unique<SoundReader>(data)), unused_(8), next_(static_cast<std::int64_t>(from * data->rate)) {
  alGenSources(1, &source_);
  alGenBuffers(static_cast<ALsizei>(unused_.size()), unused_.data());
  // Placed relative to the listener, the source stays with it wherever it is.
  alSourcei(source_, AL_SOURCE_RELATIVE, AL_TRUE);
}

CardVoice::~CardVoice() {
  alSourceStop(source_);
  // A buffer can't be deleted while a source holds it, so the queue is let go first.
  alSourcei(source_, AL_BUFFER, 0);
  for (const Piece& piece : pieces_) unused_.push_back(piece.buffer);
  alDeleteSources(1, &source_);
  alDeleteBuffers(static_cast<ALsizei>(unused_.size()), unused_.data());
}

void CardVoice::Feed(bool loops) {
  constexpr int kPiecesAtOnce = 2;  // so that a start doesn't cost a frame
  ALint played = 0;
  for (alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played); played > 0 && !pieces_.empty(); --played) {
    alSourceUnqueueBuffers(source_, 1, &pieces_.front().buffer);
    unused_.push_back(pieces_.front().buffer);
    pieces_.pop_front();
  }
  const SoundData& data = reader_->data();
  for (int i = 0; i < kPiecesAtOnce && !unused_.empty() && !fedAll_; ++i) {
    if (next_ >= data.frames && loops) next_ = 0;
    // A quarter of a second for each piece: at 44100 frames a second that is 11025, and eight
    // buffers hold two seconds.
    std::vector<std::int16_t> samples = reader_->Read(next_, data.rate / 4);
    if (samples.empty()) {
      // Nothing more to read ends a sound that doesn't loop. One that loops goes on from 0 in the
      // next round, unless even frame 0 gave nothing: then it ends too, instead of trying for
      // ever.
      fedAll_ = !loops || next_ == 0;
      next_ = data.frames;
      continue;
    }
    alBufferData(unused_.back(), data.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof samples[0]), data.rate);
    alSourceQueueBuffers(source_, 1, &unused_.back());
    pieces_.push_back({unused_.back(), next_});
    unused_.pop_back();
    next_ += static_cast<std::int64_t>(samples.size()) / data.channels;
  }
}

void CardVoice::Play(float volume) {
  alSourcef(source_, AL_GAIN, volume);
  ALint state = 0;
  alGetSourcei(source_, AL_SOURCE_STATE, &state);
  if (state != AL_PLAYING && !pieces_.empty()) alSourcePlay(source_);  // at first, after a pause or when it ran dry
}

void CardVoice::Pause() {
  alSourcePause(source_);
}

double CardVoice::position() const {
  const SoundData& data = reader_->data();
  ALint offset = 0;
  alGetSourcei(source_, AL_SAMPLE_OFFSET, &offset);
  // The offset counts from the start of the oldest queued piece and may reach into later ones. The
  // remainder brings a loop back: a piece from frame 900 of 1000 with offset 300 stands at 200.
  std::int64_t frame = pieces_.empty() ? next_ : pieces_.front().from + offset;
  return static_cast<double>(frame % data.frames) / data.rate;
}
