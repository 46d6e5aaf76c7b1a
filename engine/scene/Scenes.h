#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

// A scene on its way in or out. Held back, its progress stops at 0.9 until it is released.
class SceneLoad {
 public:
  float progress() const { return progress_; }
  bool done() const { return progress_ >= 1; }  // its objects are there and had their first-frame hooks
  void Release() { held_ = false; }

  enum class Kind { Open, Add, Close };

 private:
  friend class Engine;
  std::string name_;
  Kind kind_ = Kind::Open;
  float progress_ = 0;
  bool held_ = false;
};

namespace Scenes {
// Says how a scene is built, in code. Others are templates of the built-in assets, "Scenes/" and their name.
void Define(std::string name, std::function<void()> build);

// In the background, from the next frame on. Open replaces all scenes: the old objects are gone before the new ones
// are made. Add loads beside them, Close unloads one.
std::shared_ptr<SceneLoad> Open(std::string_view name, bool hold = false);
std::shared_ptr<SceneLoad> Add(std::string_view name, bool hold = false);
std::shared_ptr<SceneLoad> Close(std::string_view name);

// This root object survives the change of scenes with all below it.
void Keep(SceneObject& object);

// Visits the root objects of all scenes, the kept ones last; visit says whether to go on.
void VisitRoots(const std::function<bool(SceneObject&)>& visit);

// First match in all scenes and among kept objects, switched-off ones included.
SceneObject* ObjectNamed(std::string_view name);

template <class T>
T* Find() {
  T* found = nullptr;
  VisitRoots([&](SceneObject& root) { return !(found = root.Below<T>(true)); });
  return found;
}

// Live ones only.
template <class T>
std::vector<T*> FindAll() {
  std::vector<T*> found;
  VisitRoots([&](SceneObject& root) {
    std::vector<T*> below = root.BelowAll<T>();
    found.insert(found.end(), below.begin(), below.end());
    return true;
  });
  return found;
}
}  // namespace Scenes
