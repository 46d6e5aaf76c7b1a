#pragma once
#include <cstdlib>

#include "engine/scene/Engine.h"

// For tests that look at pictures: a software context draws them, without a display.
inline EngineSettings OffscreenWindow() {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  EngineSettings settings;
  settings.window = true;
  return settings;
}
