/*
 * Runs the game: it owns the engine parts, the scenes with their root objects, and the lists of
 * components that have a hook. Frame goes through them in a fixed order: input, loads, fixed
 * steps, frame hooks, drawing and then the removals. Objects come in through Adopt, which gives
 * them a scene and lets their components settle; components enter the hook lists by Enlist and
 * leave by Delist. RemoveNow runs the last hooks and buries an object, whose memory is kept until
 * the graveyard is freed. Loads wait in a list until FinishLoads builds or closes scenes.
 */
#include "engine/scene/Engine.h"

#include <algorithm>
#include <cassert>

#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/services/Application.h"

namespace {

Engine* current = nullptr;

struct PartKind {
  std::type_index type;
  std::function<std::unique_ptr<EnginePart>()> make;
};
std::multimap<PartOrder, PartKind>& PartKinds() {
  // Made at first use, because registrations may run while other files' static variables are still
  // being set up.
  static std::multimap<PartOrder, PartKind> kinds;
  return kinds;
}

std::map<std::string, std::function<void()>, std::less<>>& SceneBuilders() {
  static std::map<std::string, std::function<void()>, std::less<>> builders;
  return builders;
}

}  // namespace

bool AddEnginePart(PartOrder order, std::type_index type, std::function<std::unique_ptr<EnginePart>()> make) {
  PartKinds().emplace(order, PartKind{type, std::move(make)});
  return true;
}

Engine::Engine(EngineSettings settings) : settings_(std::move(settings)), scenes_(2) {
  assert(!current && "there is one engine at a time");
  // Set before the parts are made, since their constructors may ask for it, as Window's does for
  // the settings.
  current = this;
  Clock::Restart();
  for (auto& [order, kind] : PartKinds()) parts_.emplace_back(kind.type, kind.make());
}

Engine::~Engine() {
  quitting_ = true;
  VisitComponents([](Component& component) { component.OnQuitting(); });
  // Last hooks may still make objects, in any scene.
  for (bool again = true; std::exchange(again, false);)
    for (std::size_t i = 0; i < scenes_.size(); ++i)
      for (; !scenes_[i].roots.empty(); again = true) RemoveNow(*scenes_[i].roots.back());
  graveyard_.Free(routines);
  // Only after the objects, so that last hooks can use the parts, and before current is emptied,
  // since Window's destructor asks for it.
  parts_.clear();
  current = nullptr;
}

Engine& Engine::Current() {
  assert(current && "no engine runs");
  return *current;
}

bool Engine::Exists() {
  return current;
}

std::size_t Engine::PlaceOfPart(std::type_index type) const {
  auto found = std::find_if(parts_.begin(), parts_.end(), [&](auto& part) { return part.first == type; });
  assert(found != parts_.end() && "the part isn't registered");
  return static_cast<std::size_t>(found - parts_.begin());
}

void Engine::Frame(float realSeconds) {
  Clock::BeginFrame(realSeconds);
  routines.BeginFrame(Clock::GameTime());

  for (auto& [type, part] : parts_) part->ReadInput();
  FinishLoads();
  FirstFrames();
  // Only after FirstFrames: whoever sees progress 1 finds the new scene with its first frames
  // done.
  for (auto& load : std::exchange(arrived_, {})) load->progress_ = 1;
  FixedSteps();
  PassHook(Component::kFrame, [](Component& component) { component.OnFrame(); });
  routines.ResumeInFrame();
  delayedCalls.Make(Clock::GameTime());
  // For what the hooks and calls above have made, before it is animated and drawn.
  FirstFrames();
  for (auto& [type, part] : parts_) part->Animate();
  PassHook(Component::kAfterFrame, [](Component& component) { component.OnAfterFrame(); });
  for (auto& [type, part] : parts_) part->Draw();
  routines.ResumeAfterDrawing();
  RemoveOrdered();
  graveyard_.Free(routines);
  for (auto& [type, part] : parts_) part->EndFrame();
}

void Engine::FixedSteps() {
  // At scale 1, a frame of 0.05 s with nothing left over gives two steps and carries 0.01 over.
  while (Clock::BeginStep()) {
    routines.BeginStep();
    PassHook(Component::kFixedStep, [](Component& component) { component.OnFixedStep(); });
    for (auto& [type, part] : parts_) part->StepPhysics();
    routines.ResumeAfterStep();
    Clock::EndStep();
  }
}

void Engine::SetBackground(bool background) {
  VisitComponents([&](Component& component) { component.OnBackground(background); });
  for (auto& [type, part] : parts_) part->SetBackground(background);
}

void Engine::SetFocus(bool focus) {
  Application::SetFocus(focus);
  VisitComponents([&](Component& component) { component.OnFocus(focus); });
}

template <class F>
void Engine::VisitComponents(F visit) {
  // Collected first, because a visit may add or remove objects; those removed meanwhile are passed
  // over.
  std::vector<Ref<Component>> all;
  VisitRoots([&](SceneObject& root) {
    for (Component* component : root.BelowAll<Component>(true))
      if (component->created_) all.emplace_back(component);
    return true;
  });
  for (Ref<Component>& component : all)
    if (component) visit(*component);
}

// Hooks.

void Engine::Enlist(Component& component) {
  for (int hook = 0; hook < Component::kHooks; ++hook) {
    if (!(component.hooks_ & 1 << hook)) continue;
    lists_[hook].entries.push_back(&component);
    component.listed_[hook] = static_cast<std::uint32_t>(lists_[hook].entries.size());
  }
  // One that is switched off and on before its first frame is waiting already.
  if (component.hadFirstFrame_ || component.awaitsFirstFrame_) return;
  component.awaitsFirstFrame_ = true;
  firstFrames_.emplace_back(&component);
}

void Engine::Delist(Component& component) {
  for (int hook = 0; hook < Component::kHooks; ++hook) {
    if (!component.listed_[hook]) continue;
    // Emptied, not erased: PassHook may be in the middle of the list, and listed_ of the others
    // has to stay true.
    lists_[hook].entries[component.listed_[hook] - 1] = nullptr;
    lists_[hook].hasGaps = true;
    component.listed_[hook] = 0;
  }
}

void Engine::FirstFrame(Component& component) {
  component.awaitsFirstFrame_ = false;
  // One that isn't live now is queued again by its next Enlist.
  if (component.hadFirstFrame_ || !component.Live()) return;
  component.hadFirstFrame_ = true;
  component.OnFirstFrame();
}

void Engine::FirstFrames() {
  // The size is read anew, so components that become live in a first frame have theirs in this
  // round.
  for (std::size_t i = 0; i < firstFrames_.size(); ++i)
    if (Component* component = firstFrames_[i].get()) FirstFrame(*component);
  firstFrames_.clear();
}

// Those that become live during the pass have their turn in the next one.
template <class F>
void Engine::PassHook(Component::Hook hook, F call) {
  HookList& list = lists_[hook];
  for (std::size_t i = 0, count = list.entries.size(); i < count; ++i) {
    if (list.entries[i] && !list.entries[i]->hadFirstFrame_) FirstFrame(*list.entries[i]);
    if (list.entries[i]) call(*list.entries[i]);
  }
  if (!list.hasGaps) return;
  std::erase(list.entries, nullptr);
  // Packed, a, gap, c becomes a, c, and the place of c goes from 3 to 2.
  for (std::size_t i = 0; i < list.entries.size(); ++i)
    list.entries[i]->listed_[hook] = static_cast<std::uint32_t>(i + 1);
  list.hasGaps = false;
}

// Objects.

SceneObject* Engine::MakeObject(std::string name) {
  return new SceneObject(std::move(name));
}

void Engine::Enroot(SceneObject& object) {
  object.scene_ = static_cast<std::int16_t>(newest_);
  scenes_[newest_].roots.push_back(&object);
}

void Engine::Unroot(SceneObject& object) {
  std::erase(scenes_[object.scene_].roots, &object);
  object.scene_ = -1;
}

void Engine::Adopt(SceneObject& made) {
  Enroot(made);
  made.MarkLive();
  made.SettleBranch();
}

void Engine::RemoveAtEnd(Object& object) {
  // Nothing changes for the object until then; ordered twice, it is still removed once.
  ordered_.emplace_back(&object);
}

void Engine::RemoveOrdered() {
  for (std::size_t i = 0; i < ordered_.size(); ++i)
    if (Object* object = ordered_[i].object()) RemoveNow(*object);
  ordered_.clear();
}

void Engine::RemoveNow(Object& object) {
  // dying_ stops a hook below from removing the same object again.
  if (object.removed() || object.dying_) return;
  object.dying_ = true;
  std::vector<Object*> grave;
  if (auto* branch = dynamic_cast<SceneObject*>(&object)) {
    // The hooks run while the branch still hangs in its place, OnDisabled before OnDestroyed, so
    // they can reach parents and neighbours.
    branch->SwitchOn(false);
    DestroyHooks(*branch);
    branch->Detach();
    Bury(*branch, grave);
  } else if (auto* component = dynamic_cast<Component*>(&object)) {
    component->SwitchOn(false);
    DestroyHook(*component);
    // Switching off leaves routines running, so they are ended here.
    component->HaltAll();
    if (component->above_) {
      std::erase(component->object().components_, component);
      // Tells a DestroyHooks walk over this object that its list has changed.
      ++component->object().listVersion_;
    }
    grave.push_back(component);
  } else {
    grave.push_back(&object);
  }
  for (Object* buried : grave) Graveyard::MarkRemoved(*buried);
  graveyard_.Bury(std::move(grave));
}

void Engine::DestroyHook(Component& component) {
  // The flag falls first, so OnDestroyed runs once even if the walk starts anew.
  if (std::exchange(component.created_, false)) component.OnDestroyed();
}

// Hooks may remove or add objects: the walk then starts anew.
void Engine::DestroyHooks(SceneObject& branch) {
  for (std::size_t i = 0; i < branch.components_.size();) {
    std::uint16_t version = branch.listVersion_;
    DestroyHook(*branch.components_[i]);
    i = version == branch.listVersion_ ? i + 1 : 0;
  }
  for (std::size_t i = 0; i < branch.children_.size();) {
    std::uint16_t version = branch.listVersion_;
    DestroyHooks(*branch.children_[i]);
    i = version == branch.listVersion_ ? i + 1 : 0;
  }
}

void Engine::Bury(SceneObject& branch, std::vector<Object*>& grave) {
  grave.push_back(&branch);
  for (Component* component : branch.components_) grave.push_back(component);
  for (SceneObject* child : branch.children_) Bury(*child, grave);
}

// Scenes. The kept objects are the first; the others come and go, and keep their place while they last.

static constexpr std::size_t kKept = 0;

void Engine::VisitRoots(const std::function<bool(SceneObject&)>& visit) {
  for (std::size_t i = 1; i <= scenes_.size(); ++i) {
    // With three scenes the order is 1, 2, 0: the kept objects come last.
    const auto& roots = scenes_[i % scenes_.size()].roots;
    for (std::size_t j = 0; j < roots.size(); ++j)
      if (!visit(*roots[j])) return;
  }
}

void Engine::Keep(SceneObject& object) {
  // Objects below a parent, outside the scenes or already kept are left as they are.
  if (object.parent() || object.scene_ < 0 || object.scene_ == static_cast<int>(kKept)) return;
  Unroot(object);
  object.scene_ = kKept;
  scenes_[kKept].roots.push_back(&object);
}

std::shared_ptr<SceneLoad> Engine::Load(std::string_view name, SceneLoad::Kind kind, bool hold) {
  auto load = std::make_shared<SceneLoad>();
  load->name_ = name;
  load->kind_ = kind;
  load->held_ = hold;
  loads_.push_back(load);
  return load;
}

void Engine::FinishLoads() {
  // Taken out first, because building a scene may ask for further loads, which then wait for the
  // next frame.
  for (auto& load : std::exchange(loads_, {})) {
    load->progress_ = 0.9f;
    if (load->held_) {
      // A held load stays at 0.9 and is looked at again in the next frame.
      loads_.push_back(load);
      continue;
    }
    Finish(*load);
    arrived_.push_back(load);
  }
}

void Engine::Finish(SceneLoad& load) {
  if (load.kind_ == SceneLoad::Kind::Close) {
    for (std::size_t i = 1; i < scenes_.size(); ++i)
      if (scenes_[i].name == load.name_) return CloseScene(i);
    return LogError("no scene is open by the name " + load.name_);
  }
  if (load.kind_ == SceneLoad::Kind::Open)
    for (std::size_t i = 1; i < scenes_.size(); ++i) CloseScene(i);

  // A closed scene's place is used again: with 0, 1 and 2 in use, closing 1 sends the next scene
  // to 1.
  auto unused = std::find_if(scenes_.begin() + 1, scenes_.end(),
                             [](const Scene& scene) { return scene.name.empty() && scene.roots.empty(); });
  // Taken before emplace_back, which makes the iterator invalid; if no place is unused, this is
  // the new last one.
  newest_ = static_cast<std::size_t>(unused - scenes_.begin());
  if (unused == scenes_.end()) scenes_.emplace_back();
  scenes_[newest_].name = load.name_;
  auto builder = SceneBuilders().find(load.name_);
  // A builder goes before a template of the same name. Its objects land in this scene, as Enroot
  // uses newest_.
  if (builder != SceneBuilders().end()) return builder->second();
  if (!BuildSceneFromTemplate(load.name_)) LogError("there is no scene " + load.name_);
}

void Engine::CloseScene(std::size_t index) {
  while (!scenes_[index].roots.empty()) RemoveNow(*scenes_[index].roots.back());
  scenes_[index].name.clear();
  if (newest_ != index) return;
  // The highest place with a name takes over, or 1 if there is none.
  newest_ = 1;
  for (std::size_t i = 1; i < scenes_.size(); ++i)
    if (!scenes_[i].name.empty()) newest_ = i;
}

void Scenes::Define(std::string name, std::function<void()> build) {
  SceneBuilders().insert_or_assign(std::move(name), std::move(build));
}

std::shared_ptr<SceneLoad> Scenes::Open(std::string_view name, bool hold) {
  return Engine::Current().Load(name, SceneLoad::Kind::Open, hold);
}
std::shared_ptr<SceneLoad> Scenes::Add(std::string_view name, bool hold) {
  return Engine::Current().Load(name, SceneLoad::Kind::Add, hold);
}
std::shared_ptr<SceneLoad> Scenes::Close(std::string_view name) {
  return Engine::Current().Load(name, SceneLoad::Kind::Close, false);
}
void Scenes::Keep(SceneObject& object) {
  Engine::Current().Keep(object);
}
void Scenes::VisitRoots(const std::function<bool(SceneObject&)>& visit) {
  Engine::Current().VisitRoots(visit);
}

SceneObject* Scenes::ObjectNamed(std::string_view name) {
  SceneObject* found = nullptr;
  VisitRoots([&](SceneObject& root) {
    // The root itself goes before what is below it, and the first match ends the visit; kept
    // objects are searched last.
    found = root.name == name ? &root : root.FindBelow(name);
    return !found;
  });
  return found;
}
