#pragma once
#include <dlfcn.h>

#include <cstdio>
#include <cstdlib>

#include "engine/scene/Engine.h"

// For tests that look at pictures: a software context draws them, without a display.
inline EngineSettings OffscreenWindow() {
  // Drivers forget some of their memory when they are unloaded; kept to the end, they hide nothing from the leak
  // checker.
  [[maybe_unused]] static void* drivers[] = {dlopen("/usr/lib/x86_64-linux-gnu/dri/swrast_dri.so", RTLD_NOW),
                                             dlopen("libEGL.so.1", RTLD_NOW)};
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  EngineSettings settings;
  settings.window = true;
  return settings;
}

// For pictures that people look at: GALLERY=1560x720 asks for a screen of that shape, any other text for the usual one.
inline EngineSettings GalleryWindow() {
  EngineSettings settings = OffscreenWindow();
  const char* shape = std::getenv("GALLERY");
  int width = 0, height = 0;
  if (shape && std::sscanf(shape, "%dx%d", &width, &height) == 2) settings.width = width, settings.height = height;
  return settings;
}
