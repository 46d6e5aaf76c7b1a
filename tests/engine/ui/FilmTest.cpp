/*
 * Plays a film of three pictures in fixed time steps and notes which picture shows before each
 * step.
 */
#include <gtest/gtest.h>

#include "engine/scene/Engine.h"
#include "engine/ui/FilmView.h"

namespace {

TEST(FilmTest, AFilmShowsItsPicturesOneAfterAnotherAndTellsItsEnd) {
  Engine engine;
  Film film;
  for (int width : {1, 2, 3}) film.frames.push_back({Picture(width, 1), 0.1f});
  auto* view = NewObject("Film")->Attach<FilmView>();
  int ends = 0;
  view->atEnd = [&] { ++ends; };
  view->film = &film;
  view->Play();
  std::string seen;
  // Steps of 0.05 s show a 0.1 s picture twice, and the third stays after the end.
  for (int frame = 0; frame < 8; ++frame) {
    seen += std::to_string(view->texture->width());
    engine.Frame(0.05f);
  }
  EXPECT_EQ(seen, "11223333");
  EXPECT_EQ(ends, 1);
}

}  // namespace
