/*
 * Answers questions about the picture's size from the engine's settings, which are read at each
 * call and not kept here. The window is reported as being just as large as the picture.
 */
#include "engine/render/Screen.h"

#include "engine/base/Log.h"
#include "engine/scene/Engine.h"

int Screen::Width() {
  return Engine::Current().settings().width;
}
int Screen::Height() {
  return Engine::Current().settings().height;
}
float Screen::Aspect() {
  // Both sides are cast to keep the fraction: 1920 by 1080 gives 1.78, where whole numbers would
  // give 1.
  return static_cast<float>(Width()) / static_cast<float>(Height());
}
int Screen::WindowWidth() {
  return Width();
}
int Screen::WindowHeight() {
  return Height();
}
bool Screen::FullScreen() {
  NOT_BUILT;
  return false;
}
void Screen::SetResolution(int, int, bool, int) {
  NOT_BUILT;
}
void Screen::NeverSleep(bool) {
  NOT_BUILT;
}
void Screen::WhenResized(Object*, std::function<void()>) {
  NOT_BUILT;
}
void Screen::TellSize() {
  NOT_BUILT;
}
Picture Screen::Read() {
  return Read(0, 0, Width(), Height());
}
Picture Screen::Read(int, int, int, int) {
  NOT_BUILT;
  return {};
}
