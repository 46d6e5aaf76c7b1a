/*
 * Decodes GIF files into films and plays them by real time, one picture at a time through a single
 * texture. After the end the last picture stays.
 */
#include "engine/ui/FilmView.h"

#include "engine/assets/AssetKind.h"
#include "engine/assets/PictureFiles.h"
#include "engine/scene/Clock.h"

REGISTER_CLASS(FilmView)

static bool LoadFilm(Film& film, AssetFile& file, std::string& error) {
  for (GifFrame& frame : DecodeGif(file.content)) film.frames.push_back({std::move(frame.picture), frame.delay});
  if (film.frames.empty()) error = "the film can't be read";
  return !film.frames.empty();
}
REGISTER_ASSET_KIND(Film, LoadFilm, ".film")

void FilmView::Play() {
  frame_ = 0;
  passed_ = 0;
  plays_ = film && !film->frames.empty();
  if (!plays_) return;
  shown_.Set(film->frames.front().picture);
  texture = &shown_;
}

void FilmView::OnFrame() {
  if (!plays_ || !film) return;
  const std::size_t before = frame_;
  passed_ += Clock::RealFrameTime();
  // A late frame can skip pictures: with delays of 0.1, 0.25 seconds lead two pictures on and
  // leave 0.05.
  while (frame_ < film->frames.size() && passed_ >= std::max(film->frames[frame_].delay, 0.01f))
    passed_ -= std::max(film->frames[frame_++].delay, 0.01f);
  if (frame_ < film->frames.size()) {
    if (frame_ != before) shown_.Set(film->frames[frame_].picture);
    return;
  }
  // Cleared before the call, so that a Play inside atEnd holds.
  plays_ = false;
  if (atEnd) atEnd();
}
