#pragma once
#include <vector>

#include "engine/render/Screen.h"
#include "engine/scene/Engine.h"

struct SDL_Window;

// The window with its graphics context, and the resolution that the game draws in. Without a window it only knows the
// resolution.
class Window : public EnginePart {
 public:
  Window();
  ~Window() override;
  static Window& Current() { return Engine::Current().Part<Window>(); }

  bool open() const { return window_; }
  int width() const { return width_; }
  int height() const { return height_; }
  Vec2 windowSize() const;  // in the units of the pointer's positions
  Vec2 pixelSize() const;   // of what it shows
  bool fullScreen() const { return fullScreen_; }
  bool hidden() const;

  void SetResolution(int width, int height, bool fullScreen, int refreshRate);
  void PlayerResized(Vec2 size);  // the window has a new size: the resolution follows
  void WhenResized(Object* listener, std::function<void()> call);
  void TellSize();
  void Show();  // what was drawn into the window's own frame

 private:
  struct Listener {
    Ref<Object> object;
    std::function<void()> call;
  };
  void Open(const EngineSettings& settings);
  static Vec2 FittingSize(const EngineSettings& settings);

  SDL_Window* window_ = nullptr;
  void* context_ = nullptr;
  int width_, height_;
  Vec2 knownSize_;  // the window's, as the resolution was made for it
  bool fullScreen_ = false;
  std::vector<Listener> listeners_;
};
