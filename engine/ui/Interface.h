#pragma once
#include <memory>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/scene/Engine.h"
#include "engine/ui/Pointer.h"

class LayerCamera;
class Panel;
class TextEntry;
class Widget;
class WorldSprite;

// All live widgets: brings them into drawing order, and the pointer to them.
class Interface : public EnginePart {
 public:
  Interface();
  ~Interface() override;
  static Interface& Current() { return Engine::Current().Part<Interface>(); }

  Vec2 ScreenSize() const;  // pixels
  void ScreenResized();     // recomputes all scalers and anchors; raised by the window, or by the game

  // What the renderer draws: the widgets of a camera's layer, in its world units.
  const DrawList& Build(const LayerCamera& camera);
  const DrawList& BuildWorldSprites(int layer);

  // The pointer, as the input part reports it: pixels from the lower left corner, ids of fingers from 0, -1 the mouse.
  void Press(Vec2 pixels, int id = -1);
  void Move(Vec2 pixels, int id = -1);
  void Release(Vec2 pixels, int id = -1);
  void Cancel(int id = -1);
  void Wheel(float notches);
  void TapAt(Vec2 pixels) { Press(pixels), Release(pixels); }

  SceneObject* RootObject() const;  // of the interface, that counts as under the pointer over empty screen
  std::shared_ptr<const PointerTouch> currentTouch() const;

  void ReadInput() override;

  struct State;
  State& state() { return *state_; }

 private:
  std::unique_ptr<State> state_;
};
