#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Picture.h"

// The most that a picture, or all frames of an animation together, may have: beyond it a file is damaged.
constexpr std::uint64_t kMostPixels = 1ull << 27;

// Reads and writes picture files. Pictures have their lowest row first, whatever the file's order is.
bool DecodePicture(std::string_view file, Picture& picture, std::string& error);  // PNG, JPEG, or a GIF's first frame
std::string ToPng(const Picture& picture);
std::string ToJpeg(const Picture& picture, int quality = 75);

class Texture;

// The texture takes the picture's size; it goes blank, and the answer is false, when the file can't be read.
bool DecodeInto(Texture& texture, std::string_view file);

struct GifFrame {
  Picture picture;
  float delay = 0;  // seconds
};
std::vector<GifFrame> DecodeGif(std::string_view file);  // whole pictures; empty on failure

// Joins pictures into an animation that repeats for ever, with one colour table for all.
class GifWriter {
 public:
  explicit GifWriter(float framesPerSecond = 6);
  ~GifWriter();
  void Add(const Picture& frame);  // its first row is the uppermost here: flip a screen's picture before
  std::string Finish();            // the file; empty without a frame

 private:
  struct Frames;
  std::unique_ptr<Frames> frames_;
};

Picture Resized(const Picture& picture, int width, int height);  // bilinear
Picture Flipped(const Picture& picture);                         // top to bottom
