#pragma once
#include <memory>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/scene/Engine.h"
#include "engine/ui/Pointer.h"

class LayerCamera;
class Panel;
class ScreenScaler;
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
  void Build(int layer, DrawList& list);
  int RenderQueueOf(const Panel& panel);
  // For what stands among widgets without being one: raises its queue to that of its panel; false where that is hidden.
  bool FindPlace(const SceneObject& object, int& queue);

  // Widgets and areas are known here while they are live, panels from their creation to their end.
  void Enter(Widget& widget);
  void Leave(Widget& widget);
  void Enter(Panel& panel);
  void Leave(Panel& panel);
  void Enter(TapArea& area);
  void Leave(TapArea& area);
  void Enter(ScreenScaler& scaler);
  void Leave(ScreenScaler& scaler);
  const std::vector<ScreenScaler*>& scalers() const;
  void Enter(LayerCamera& camera);
  void Leave(LayerCamera& camera);
  LayerCamera* CameraOf(int layer) const;
  TapArea* AreaAt(const LayerCamera& camera, Vec2 pixels);  // the topmost one
  SceneObject* ObjectAt(Vec2 pixels);                       // the one that a press there reaches

  // The pointer, as the input part reports it: pixels from the lower left corner, ids of fingers from 0, -1 the mouse.
  void Press(Vec2 pixels, int id = -1);
  void Move(Vec2 pixels, int id = -1);
  void Release(Vec2 pixels, int id = -1);
  void Cancel(int id = -1);
  void Wheel(float notches);
  void TapAt(Vec2 pixels) { Press(pixels), Release(pixels); }

  SceneObject* RootObject() const;  // of the interface, that counts as under the pointer over empty screen
  SceneObject* selected() const;    // pressed last; none after a press on empty screen
  const std::shared_ptr<PointerTouch>& currentTouch() const;
  Vec3 WorldPoint(const PointerTouch& touch) const;  // where it is, in the world of the widgets

  void ReadInput() override;

  struct State;
  State& state() { return *state_; }

 private:
  struct Node;
  struct WidgetEntry;
  void BeginPass();
  const Node& Above(const SceneObject* object);
  void Settle(Node& node, const SceneObject& object);
  void SettleClip(Node& node, const Panel* above);
  void Update(WidgetEntry& entry);
  std::uint64_t SortKey(const WidgetEntry& entry) const;
  struct Finger;
  template <class F>
  void Tell(const std::shared_ptr<PointerTouch>& touch, SceneObject* object, F notice);
  void Follow(Finger& finger, Vec2 pixels);
  void Hover(Vec2 pixels);
  static void Append(const WidgetEntry& entry, DrawList& list);

  std::unique_ptr<State> state_;
};
