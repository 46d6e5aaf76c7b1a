/*
 * Times a frame of a crowded interface together with the gathering of its triangles, without
 * drawing them. The camera and the panels hang under one root, and each panel holds a hundred
 * cells, each made of a sprite and a label. A third of the cells move before every frame, so there
 * are always changed positions to work through.
 */
#include <benchmark/benchmark.h>

#include "engine/ui/AtlasSprite.h"
#include "engine/ui/Interface.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/TextLabel.h"

// A screen with 2,000 widgets, a third of them moving, up to the first drawing call.
static void DrawsAFullScreen(benchmark::State& state) {
  Engine engine;
  SceneObject* root = NewObject("UIRoot");
  root->SetLayer(LayerCamera::kInterface);
  root->Attach<ScreenScaler>();
  auto* camera = NewObject("Camera", root)->Attach<LayerCamera>();
  std::vector<SceneObject*> movers;
  SceneObject* panel = nullptr;
  for (int i = 0; i < 1000; ++i) {
    if (i % 100 == 0) {
      panel = NewObject("panel", root);
      panel->Attach<Panel>()->depth = i;
    }
    SceneObject* cell = NewObject("cell", panel);
    // A grid of 40 columns and 25 rows: cell 41 is in column 1 of row 1, at (-570, -322).
    cell->SetLocalPosition({static_cast<float>(i % 40 * 30 - 600), static_cast<float>(i / 40 * 28 - 350), 0});
    auto* sprite = cell->Attach<AtlasSprite>();
    sprite->atlas = &Atlas::House();
    sprite->sprite = "cell";
    sprite->style = ImageWidget::Style::Sliced;
    sprite->SetSize(28, 26);
    auto* label = NewObject("label", cell)->Attach<TextLabel>();
    label->fontSize = 12;
    label->SetText("Item " + std::to_string(i));
    if (i % 3 == 0) movers.push_back(cell);
  }
  DrawList list;
  float way = 0;
  for (auto _ : state) {
    way += 0.1f;
    for (SceneObject* cell : movers) {
      const Vec3 at = cell->local().position;
      // The sine is added to the present height, so a cell goes up and comes back within about 63
      // frames instead of drifting away.
      cell->SetLocalPosition({at.x, at.y + std::sin(way), 0});
    }
    engine.Frame(0.016f);
    // Without this the triangles of all rounds would pile up, and the counters below would not
    // show a single frame.
    list.Clear();
    camera->AddTriangles(*camera, list);
    benchmark::DoNotOptimize(list.vertices.data());
  }
  state.counters["calls"] = static_cast<double>(list.calls.size());
  state.counters["corners"] = static_cast<double>(list.vertices.size());
}
BENCHMARK(DrawsAFullScreen)->Unit(benchmark::kMillisecond);
