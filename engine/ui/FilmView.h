#pragma once
#include <functional>
#include <vector>

#include "engine/ui/TextureView.h"

// Pictures that follow each other. Its file, "Roll.film", is a GIF under a name that tells it from a picture.
class Film : public Asset {
 public:
  struct Frame {
    Picture picture;
    float delay = 0;  // seconds until the next one
  };
  std::vector<Frame> frames;
};

// Plays a film, in real time. It stops at the film's end, unless atEnd plays it anew.
class FilmView : public TextureView {
  CLASS(FilmView, TextureView)
 public:
  Ref<Film> film;
  std::function<void()> atEnd;

  void Play();  // from the first picture
  void Stop() { plays_ = false; }

  void OnFrame() override;

 private:
  Texture shown_;
  std::size_t frame_ = 0;
  float passed_ = 0;  // on the present picture
  bool plays_ = false;
};
