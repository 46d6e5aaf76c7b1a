#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Graveyard.h"
#include "engine/object/Routines.h"
#include "engine/scene/Component.h"
#include "engine/scene/DelayedCalls.h"
#include "engine/scene/Scenes.h"

// How a run sees the machine. Tests run without a window and without sound, as fast as the machine allows.
struct EngineSettings {
  bool window = false;
  bool sound = false;
  int width = 1280, height = 720;
  bool fitsWindow = false;  // to the screen, and as the player left it
  std::string title;
  std::string dataFolder;     // for preferences, packages and files; empty: nothing is kept on disk
  std::string packageFolder;  // what ships with the application; empty: "packages" beside the program
};

// The order in which the parts are made, take their turns in each hook below, and go. A new part needs a place here.
enum class PartOrder : std::uint8_t {
  Animation,
  Assets,
  Conduct,
  Application,  // what the game adds
  Device,
  Effects,
  Input,
  Interface,
  Network,
  Physics,
  Preferences,
  Renderer,  // gives the frame to the window, and lets go of the graphics card before it closes
  Services,
  Sound,
  Web,
  Window
};

// A part of the engine that has its turn in each frame.
class EnginePart {
 public:
  virtual ~EnginePart() = default;
  virtual void ReadInput() {}          // first of all
  virtual void StepPhysics() {}        // in each fixed step, behind the fixed-step hooks; gives contact notices
  virtual void Animate() {}            // before the after-frame hooks
  virtual void Draw() {}               // behind the after-frame hooks
  virtual void EndFrame() {}           // when removed objects are gone
  virtual void SetBackground(bool) {}  // behind the components' hooks: the application may be ended from then on
};

// The frame loop and all that lives in it. There is one at a time.
class Engine {
 public:
  explicit Engine(EngineSettings settings = {});
  ~Engine();
  Engine(const Engine&) = delete;
  Engine& operator=(const Engine&) = delete;
  static Engine& Current();
  static bool Exists();

  const EngineSettings& settings() const { return settings_; }
  void Frame(float realSeconds);
  void SetBackground(bool background);
  void SetFocus(bool focus);
  void EndRun() { endsRun_ = true; }  // after this frame; the quitting hooks run when the engine goes
  bool runEnded() const { return endsRun_; }
  bool quitting() const { return quitting_; }

  template <class T>
  T& Part() {
    static const std::size_t place = PlaceOfPart(typeid(T));  // the same in each engine of a run
    return static_cast<T&>(*parts_[place].second);
  }

  Routines routines;
  DelayedCalls delayedCalls;

  // For the operations of SceneObject.h and Scenes.h.
  static SceneObject* MakeObject(std::string name);  // in no scene yet
  void Adopt(SceneObject& made);                     // a new root, of the scene loaded last, whose hooks run now
  void RemoveAtEnd(Object& object);
  void RemoveNow(Object& object);
  std::shared_ptr<SceneLoad> Load(std::string_view name, SceneLoad::Kind kind, bool hold);
  void Keep(SceneObject& object);
  void VisitRoots(const std::function<bool(SceneObject&)>& visit);

 private:
  friend class Component;
  friend class SceneObject;
  struct Scene {
    std::string name;
    std::vector<SceneObject*> roots;
  };
  struct HookList {
    std::vector<Component*> entries;  // none where one left during a pass
    bool hasGaps = false;
  };

  std::size_t PlaceOfPart(std::type_index type) const;
  void Enlist(Component& component);
  void Delist(Component& component);
  template <class F>
  void PassHook(Component::Hook hook, F call);
  void FirstFrame(Component& component);
  void FirstFrames();
  void FixedSteps();
  void FinishLoads();
  void Finish(SceneLoad& load);
  void CloseScene(std::size_t index);
  void RemoveOrdered();
  void DestroyHook(Component& component);
  void DestroyHooks(SceneObject& branch);
  void Bury(SceneObject& branch, std::vector<Object*>& grave);
  void Enroot(SceneObject& object);
  void Unroot(SceneObject& object);
  template <class F>
  void VisitComponents(F visit);

  EngineSettings settings_;
  std::vector<std::pair<std::type_index, std::unique_ptr<EnginePart>>> parts_;
  std::vector<Scene> scenes_;  // the first holds the kept objects
  std::size_t newest_ = 1;     // the scene loaded last
  std::vector<std::shared_ptr<SceneLoad>> loads_;
  std::vector<std::shared_ptr<SceneLoad>> arrived_;  // wait for the first-frame hooks
  HookList lists_[Component::kHooks];
  std::vector<Ref<Component>> firstFrames_;
  std::vector<Ref<Object>> ordered_;  // removals
  Graveyard graveyard_;
  bool endsRun_ = false, quitting_ = false;
};

bool AddEnginePart(PartOrder order, std::type_index type, std::function<std::unique_ptr<EnginePart>()> make);

// Every engine has one of these parts. Stands in the part's .cpp.
#define REGISTER_ENGINE_PART(T, order)               \
  [[maybe_unused]] static const bool registered##T = \
      AddEnginePart(PartOrder::order, typeid(T), [] { return std::make_unique<T>(); });
