/*
 * Opens the SDL window with its OpenGL context and keeps the resolution in step with it. The
 * constructor takes the resolution from the settings, and Open may then change it; if opening
 * fails, the error is logged and the rest works as without a window. Later changes come through
 * SetResolution or PlayerResized and reach the listeners through TellSize. The Screen functions at
 * the end pass on to the engine's current Window, so they need a running engine.
 */
#include "engine/render/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/services/Preferences.h"

REGISTER_ENGINE_PART(Window, Window)

Window::Window() : width_(Engine::Current().settings().width), height_(Engine::Current().settings().height) {
  if (Engine::Current().settings().window) Open(Engine::Current().settings());
}

Window::~Window() {
  // The context goes before the window it was made for.
  if (context_) SDL_GL_DeleteContext(context_);
  if (window_) SDL_DestroyWindow(window_);
  if (Engine::Current().settings().window) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// PlayerResized writes these, FittingSize reads them at the next start.
constexpr const char *kWidthKey = "Window_Width", *kHeightKey = "Window_Height";

// The saved size counts only if the settings let the window fit and the first display tells its
// usable area; otherwise the size is that of the settings, uncut.
Vec2 Window::FittingSize(const EngineSettings& settings) {
  SDL_Rect room;
  int width = settings.width, height = settings.height;
  if (settings.fitsWindow && SDL_GetDisplayUsableBounds(0, &room) == 0) {
    width = Preferences::GetInt(kWidthKey, width);
    height = Preferences::GetInt(kHeightKey, height);
    // Cut to fit, a wide window would be a square on an upright screen.
    if (width > room.w || height > room.h) width = room.w, height = room.h;
  }
  return {static_cast<float>(width), static_cast<float>(height)};
}

void Window::Open(const EngineSettings& settings) {
  // Keeps SDL from also reporting a touch as a mouse event, or a mouse press as a touch.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return LogError(std::string("no window: ") + SDL_GetError());
  // SDL reads these when it creates the window and the context, so they come first.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // pictures are drawn elsewhere and copied here
  const Vec2 size = FittingSize(settings);
  window_ =
      SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.x),
                       static_cast<int>(size.y), SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
  context_ = window_ ? SDL_GL_CreateContext(window_) : nullptr;
  if (context_) {
    SDL_GL_SetSwapInterval(1);
    if (settings.fitsWindow)
      PlayerResized(windowSize());
    else
      knownSize_ = windowSize();
    return;
  }
  LogError(std::string("no window: ") + SDL_GetError());
  if (window_) SDL_DestroyWindow(window_);
  window_ = nullptr;
}

Vec2 Window::windowSize() const {
  int width = width_, height = height_;
  if (window_) SDL_GetWindowSize(window_, &width, &height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

bool Window::hidden() const {
  return window_ && SDL_GetWindowFlags(window_) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN);
}

Vec2 Window::pixelSize() const {
  int width = width_, height = height_;
  if (window_) SDL_GL_GetDrawableSize(window_, &width, &height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

void Window::SetResolution(int width, int height, bool fullScreen, int) {
  if (width <= 0 || height <= 0) return LogError("a screen needs a width and a height");
  fullScreen_ = fullScreen;
  if (window_) {
    // The desktop's own mode and refresh rate stay: the picture is scaled to it.
    SDL_SetWindowFullscreen(window_, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    if (!fullScreen) SDL_SetWindowSize(window_, width, height);
    knownSize_ = windowSize();
  }
  if (!fullScreen && Engine::Current().settings().fitsWindow) {
    // Emptied, or PlayerResized would take the size for known and leave the resolution as it was.
    knownSize_ = {};
    return PlayerResized({static_cast<float>(width), static_cast<float>(height)});
  }
  // In this case the resolution is exactly what was asked, even if the full screen has another
  // size.
  const bool same = width == width_ && height == height_;
  width_ = width;
  height_ = height;
  if (!same) TellSize();
}

// The next start opens the window in that size. Small windows show a larger picture, scaled down: screens take its
// pixels for interface units, of which there are 1280 x 720 at least.
void Window::PlayerResized(Vec2 size) {
  // Full screen keeps the resolution that SetResolution gave it.
  if (fullScreen_ || size == knownSize_ || size.x < 1 || size.y < 1) return;
  constexpr float kLargestScale = 4;  // a card's textures end somewhere
  knownSize_ = size;
  Preferences::SetInt(kWidthKey, static_cast<int>(size.x));
  Preferences::SetInt(kHeightKey, static_cast<int>(size.y));
  // 640 x 360 gives 2 and so 1280 x 720; 200 x 400 would need 6.4, is held to 4 and gives 800 x
  // 1600.
  const float scale = std::min(std::max({1.0f, 1280 / size.x, 720 / size.y}), kLargestScale);
  width_ = static_cast<int>(std::lround(size.x * scale));
  height_ = static_cast<int>(std::lround(size.y * scale));
  TellSize();
}

void Window::WhenResized(Object* listener, std::function<void()> call) {
  listeners_.push_back({listener, std::move(call)});
}

void Window::TellSize() {
  std::erase_if(listeners_, [](const Listener& listener) { return !listener.object; });
  // The size is read anew each time, so a listener added by a call is told in the same round.
  for (std::size_t i = 0; i < listeners_.size(); ++i) {
    const Listener listener = listeners_[i];  // calls may add listeners
    if (listener.object) listener.call();
  }
}

void Window::Show() {
  if (window_) SDL_GL_SwapWindow(window_);
}

// What the game sees of it.

int Screen::Width() {
  return Window::Current().width();
}
int Screen::Height() {
  return Window::Current().height();
}
float Screen::Aspect() {
  // Divided as floats: 1280 x 720 gives 1.78, whole numbers would give 1.
  return static_cast<float>(Width()) / static_cast<float>(Height());
}
int Screen::WindowWidth() {
  return static_cast<int>(Window::Current().windowSize().x);
}
int Screen::WindowHeight() {
  return static_cast<int>(Window::Current().windowSize().y);
}
bool Screen::FullScreen() {
  return Window::Current().fullScreen();
}
void Screen::SetResolution(int width, int height, bool fullScreen, int refreshRate) {
  Window::Current().SetResolution(width, height, fullScreen, refreshRate);
}
void Screen::WhenResized(Object* listener, std::function<void()> call) {
  Window::Current().WhenResized(listener, std::move(call));
}
void Screen::TellSize() {
  Window::Current().TellSize();
}
