/*
 * Times three jobs on data made up in memory: opening and closing a package, copying a tree of
 * objects read from JSON text, and setting thousands of integer preferences before an engine
 * frame. Each benchmark builds its engine and its input once, ahead of the timed loop. In the
 * first two the timer stops while a frame of zero length runs, and for the removal of the copy
 * too, so that only the package or the copy counts. In the third the frame is part of the measured
 * work.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/AssetPackage.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Packer.h"
#include "engine/base/Json.h"
#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"

namespace {

class Gadget : public Component {
  CLASS(Gadget, Component)
 public:
  float width = 1, height = 1, alpha = 1;
  int depth = 0, style = 0;
  bool on = true;
  Vec2 pivot;
  Vec3 offset;
  Colour colour;
  std::string sprite;
  Ref<Gadget> next;
  std::vector<Ref<SceneObject>> shown;
};

}  // namespace
DESCRIBE(Gadget, width, height, alpha, depth, style, on, pivot, offset, colour, sprite, next, shown)
REGISTER_CLASS(Gadget)

// A package of 1,000 assets opens within 5 ms.
static void OpenPackage(benchmark::State& state) {
  Engine engine;
  PackageWriter writer;
  for (int i = 0; i < 1000; ++i) writer.Add("Folder/Asset_" + std::to_string(i) + ".bytes", std::string(100, 'x'));
  std::string error, packed = writer.Finish(error);
  for (auto _ : state) {
    AssetPackage::Open("etc", packed)->Close();
    state.PauseTiming();
    engine.Frame(0);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenPackage)->Unit(benchmark::kMillisecond);

// A template of 60 objects, two components each with a dozen fields, is copied within 0.1 ms.
static void CopyTemplate(benchmark::State& state) {
  Engine engine;
  std::string gadget = R"({"class": "Gadget", "sprite": "ui_button_blue", "next": "", "shown": ["", ""]})";
  std::string text = R"({"components": [)" + gadget + "," + gadget + R"(], "children": [)";
  // The root and 59 children make 60 objects, each with two gadgets, so one copy makes 120
  // components.
  for (int i = 1; i < 60; ++i) text += R"({"name": "Child", "components": [)" + gadget + "," + gadget + "]},";
  std::string error;
  SceneObject* root = ObjectTemplate::Read(text + "]}", "Screen", nullptr, error);
  if (!root) return state.SkipWithError(error.c_str());
  for (auto _ : state) {
    SceneObject* copy = Copy(*root);
    state.PauseTiming();
    RemoveNow(copy);
    engine.Frame(0);
    state.ResumeTiming();
  }
  RemoveNow(root);
}
BENCHMARK(CopyTemplate)->Unit(benchmark::kMicrosecond);

// An account of 17,000 keys is written again after each request, nearly all of it unchanged.
static void RewriteAccount(benchmark::State& state) {
  Engine engine;
  std::vector<std::string> keys;
  for (int i = 0; i < 17'000; ++i) keys.push_back("Account_Item_" + std::to_string(i));
  int request = 0;
  for (auto _ : state) {
    ++request;
    // Only keys 0, 1000, and so on up to 16000 take the new number, so after the first round 17 of
    // the 17,000 values differ from what was set before. The other calls repeat the value 7.
    for (std::size_t i = 0; i < keys.size(); ++i) Preferences::SetInt(keys[i], i % 1000 ? 7 : request);
    engine.Frame(0.02f);
  }
}
BENCHMARK(RewriteAccount)->Unit(benchmark::kMillisecond);
