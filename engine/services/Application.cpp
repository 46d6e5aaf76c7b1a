/*
 * Keeps the settings of the running application in an engine part, so they last as long as the
 * engine and the next one starts from the defaults. The functions reach them through Current() and
 * need an engine to exist.
 */
#include "engine/services/Application.h"

#include <SDL2/SDL.h>

#include <algorithm>

#include "engine/scene/Engine.h"

namespace {
struct Conduct : EnginePart {
  int frameRate = 60;
  int quality = 2;
  bool goesOnWhenHidden = false;
  bool neverSleeps = false;
  bool hasFocus = true;
  std::function<bool()> stays;
};
Conduct& Current() {
  return Engine::Current().Part<Conduct>();
}
}  // namespace
REGISTER_ENGINE_PART(Conduct, Conduct)

void Application::SetFrameRate(int framesPerSecond) {
  // Zero and negative rates become 1.
  Current().frameRate = std::max(framesPerSecond, 1);
}
int Application::FrameRate() {
  return Current().frameRate;
}
void Application::SetQuality(int quality) {
  Current().quality = std::clamp(quality, 0, 2);
}
int Application::Quality() {
  return Current().quality;
}
void Application::SetGoOnWhenHidden(bool goOn) {
  Current().goesOnWhenHidden = goOn;
}
bool Application::GoesOnWhenHidden() {
  return Current().goesOnWhenHidden;
}

void Application::SetNeverSleep(bool never) {
  Current().neverSleeps = never;
  // Without a window the wish is only noted, and SDL is left alone.
  if (!Engine::Current().settings().window) return;
  if (never)
    SDL_DisableScreenSaver();
  else
    SDL_EnableScreenSaver();
}
bool Application::NeverSleeps() {
  return Current().neverSleeps;
}

void Application::SetFocus(bool focus) {
  Current().hasFocus = focus;
}
bool Application::HasFocus() {
  return Current().hasFocus;
}

void Application::CloseWindow() {
  // A copy, because stays may itself call ObjectToClosing, which would replace the function while
  // it runs. The run ends if there is none or it returns false.
  const std::function<bool()> stays = Current().stays;
  if (!stays || !stays()) Engine::Current().EndRun();
}
void Application::ObjectToClosing(std::function<bool()> stays) {
  Current().stays = std::move(stays);
}
