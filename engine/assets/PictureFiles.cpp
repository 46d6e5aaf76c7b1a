#include "engine/assets/PictureFiles.h"

#include "engine/base/Log.h"

struct GifWriter::Frames {};
GifWriter::GifWriter(float) {}
GifWriter::~GifWriter() = default;
void GifWriter::Add(const Picture&) {
  NOT_BUILT;
}
std::string GifWriter::Finish() {
  NOT_BUILT;
  return {};
}
std::vector<GifFrame> DecodeGif(std::string_view) {
  NOT_BUILT;
  return {};
}
bool DecodePicture(std::string_view, Picture&, std::string&) {
  NOT_BUILT;
  return false;
}
bool DecodeInto(Texture&, std::string_view) {
  NOT_BUILT;
  return false;
}
std::string ToPng(const Picture&) {
  NOT_BUILT;
  return {};
}
std::string ToJpeg(const Picture&, int) {
  NOT_BUILT;
  return {};
}
Picture Resized(const Picture&, int, int) {
  NOT_BUILT;
  return {};
}
Picture Flipped(const Picture&) {
  NOT_BUILT;
  return {};
}
