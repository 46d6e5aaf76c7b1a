#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <memory>

#include "engine/input/Input.h"
#include "engine/render/ModelPart.h"
#include "engine/render/RunLoop.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

namespace {

// Walks around the middle of the scene; the pointer or the arrow keys turn it.
class Turntable : public Component {
  CLASS(Turntable, Component)
 public:
  void OnFrame() override {
    float turn = Clock::FrameTime() * 12;
    if (Input::Held(Key::kLeft)) turn += Clock::FrameTime() * 90;
    if (Input::Held(Key::kRight)) turn -= Clock::FrameTime() * 90;
    if (Input::Held(Key::kMouse)) turn = Input::Axis("MouseX") * 4;
    angle_ += turn;
    const Quat side = Euler({14, angle_, 0});
    object().SetPosition(Vec3{0, 1, 0} - side * Vec3{0, 0, 7});
    object().SetRotation(side);
    if (Input::WentDown(Key::kEscape)) Engine::Current().EndRun();
  }

 private:
  float angle_ = 0;
};

// What the window shows until the title stands.
struct Demo {
  std::unique_ptr<Mesh> ground = std::make_unique<Mesh>(), things = std::make_unique<Mesh>();
  Material stone{"Level/Lit"};

  void Build() {
    auto* camera = NewObject("Camera")->Attach<SceneCamera>();
    camera->isMain = true;
    camera->fieldOfView = 55;
    camera->object().Attach<Turntable>();
    SceneObject* sun = NewObject("Sun");
    sun->SetRotation(Euler({50, -35, 0}));
    sun->Attach<SceneLight>()->colour = {1, 0.96f, 0.88f, 1};

    ground->AddPlate({}, {80, 80}, {}, {{0.75f, 0.76f, 0.72f, 1}});
    for (int i = 0; i < 9; ++i) {
      const auto step = static_cast<float>(i);
      const Vec3 at = Euler({0, step * 40, 0}) * Vec3{0, 0, 3};
      const float height = 0.6f + std::fmod(step * 0.37f, 1.0f) * 1.6f;
      things->AddBox(at + Vec3{0, height / 2, 0}, {0.8f, height, 0.8f}, Euler({0, step * 55, 0}),
                     {{0.5f + 0.05f * step, 0.6f, 0.95f - 0.06f * step, 1}});
    }
    things->AddBall({0, 0.8f, 0}, {0.8f, 0.8f, 0.8f}, {}, {{0.95f, 0.85f, 0.6f, 1}});
    for (Mesh* mesh : {ground.get(), things.get()}) {
      auto* part = NewObject("Thing")->Attach<ModelPart>();
      part->mesh = mesh;
      part->materials = {&stone};
    }
  }
};

std::string DataFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* home = std::getenv("HOME");
  const std::filesystem::path folder = data ? data : std::filesystem::path(home ? home : ".") / ".local/share";
  return (folder / "client").string();
}

}  // namespace

int main() {
  EngineSettings settings;
  settings.window = settings.sound = true;
  settings.title = "Client";
  settings.dataFolder = DataFolder();
  Demo demo;
  Engine engine(settings);
  demo.Build();
  RunFrames(engine);
}
