#pragma once
#include <functional>

#include "engine/object/Object.h"
#include "engine/render/Picture.h"

// The picture that the player sees. Without a window it has the size from the engine's settings and nothing is drawn.
namespace Screen {
int Width();  // in pixels of the present resolution, which the window may show larger or smaller
int Height();
float Aspect();
int WindowWidth();  // of the window, or of the whole display in full screen
int WindowHeight();
bool FullScreen();
void SetResolution(int width, int height, bool fullScreen, int refreshRate = 0);

// Called at every new size until the listener is removed. TellSize calls all now.
void WhenResized(Object* listener, std::function<void()> call);
void TellSize();

// The finished frame, everything included: after drawing, before the next frame. Empty without a window.
Picture Read();
Picture Read(int x, int y, int width, int height);
}  // namespace Screen
