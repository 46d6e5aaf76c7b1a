#pragma once
#include <deque>
#include <memory>
#include <vector>

struct SoundData;
class SoundReader;

// The machine's sound card. Without one, or while it is unplugged, nothing is heard and all else goes on.
namespace SoundCard {
bool Open();  // false with a logged reason
void Close();
bool IsOpen();
void Seek();  // each frame without an open one, when no voice is on it: takes one that went away back once it is there
}  // namespace SoundCard

// A sound that the card plays. It is handed over piece by piece, two seconds ahead: a long frame doesn't interrupt it.
class CardVoice {
 public:
  CardVoice(std::shared_ptr<SoundData> data, double from);
  ~CardVoice();

  void Feed(bool loops);  // every frame
  void Play(float volume);
  void Pause();
  double position() const;  // in seconds
  bool ended() const { return fedAll_ && pieces_.empty(); }

 private:
  struct Piece {
    unsigned buffer;
    std::int64_t from;
  };
  std::unique_ptr<SoundReader> reader_;
  std::deque<Piece> pieces_;
  std::vector<unsigned> unused_;
  std::int64_t next_;
  bool fedAll_ = false;
  unsigned source_ = 0;
};
