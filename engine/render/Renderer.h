#pragma once
#include <memory>
#include <vector>

#include "engine/render/CardMemory.h"
#include "engine/scene/Engine.h"

class SceneCamera;
struct CameraView;
struct DrawnItem;
struct DrawnOnce;

// Draws what the cameras see: first into textures, then to the screen. Without a window it draws nothing.
class Renderer : public EnginePart {
 public:
  Renderer();
  ~Renderer() override;
  static Renderer& Current() { return Engine::Current().Part<Renderer>(); }

  void Draw() override;
  void EndFrame() override;  // shows the frame, when all who wanted to read it have
  void DrawNow(const SceneCamera& camera);
  Picture ReadScreen(int x, int y, int width, int height);

  void Add(DrawnOnce once);

 private:
  struct Tools;  // what lies on the graphics card

  bool Ready();
  TargetBuffers& ScreenBuffers();
  void DrawScene(const std::vector<SceneCamera*>& cameras);
  void DrawCamera(const SceneCamera& camera, TargetBuffers& buffers);
  void DrawMirror(const CameraView& view, const std::vector<DrawnItem>& items, const TargetBuffers& buffers);
  void DrawSky(const CameraView& view);

  std::unique_ptr<Tools> tools_;
  TargetBuffers screen_;
  TargetBuffers scene_;   // at the lowest level: smaller, without the interface
  TargetBuffers mirror_;  // what wet ground shows
  std::vector<DrawnOnce> once_;
};
