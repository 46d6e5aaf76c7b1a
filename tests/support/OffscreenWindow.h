#pragma once
#include <dlfcn.h>

#include <cstdlib>

#include "engine/scene/Engine.h"

// For tests that look at pictures: a software context draws them, without a display.
inline EngineSettings OffscreenWindow() {
  // The driver forgets some of its memory when it is unloaded; kept to the end, it hides nothing from the leak checker.
  [[maybe_unused]] static void* driver = dlopen("/usr/lib/x86_64-linux-gnu/dri/swrast_dri.so", RTLD_NOW);
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  EngineSettings settings;
  settings.window = true;
  return settings;
}
