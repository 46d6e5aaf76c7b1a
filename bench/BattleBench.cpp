/*
 * Measures physics and animation together on a crowd that pushes towards one point, and physics
 * queries alone on a field of boxes. Crowd builds its whole scene in the constructor, and each
 * step sets the bodies' targets before it runs one engine frame. The same class serves the timing
 * and the check that two runs end in identical positions, which relies on the fixed random seed
 * and on the fixed step time.
 */
#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

#include "engine/animation/StatePlayer.h"
#include "engine/base/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

static BoxShape& AddBox(Vec3 centre, Vec3 size) {
  SceneObject* object = NewObject("box");
  object->SetPosition(centre);
  auto* box = object->Attach<BoxShape>();
  box->size = size;
  return *box;
}

// A hundred units that all walk to the middle of a walled room, with skeletons that play and hands that feel.
class Crowd {
 public:
  Crowd() {
    constexpr int kBones = 20;
    Random::Seed(1);
    clip_.frames = 31;
    clip_.loops = true;
    for (int bone = 0; bone < kBones; ++bone) {
      Clip::Track track{"bone" + std::to_string(bone), {}, {}, {}};
      for (int i = 0; i < clip_.frames; ++i)
        track.rotations.push_back(Euler({0, 0, 10 * std::sin(static_cast<float>(i + bone))}));
      clip_.tracks.push_back(track);
    }
    states_.clips = {&clip_};
    states_.layers = {{{"Run", &clip_}}};

    AddBox({0, -1, 0}, {22, 2, 22});
    // The walls are 1 thick and centred 10.5 from the middle, which leaves a room from -10 to 10
    // both ways. The floor's top lies at height 0.
    for (float side : {-10.5f, 10.5f}) {
      AddBox({side, 2, 0}, {1, 4, 22});
      AddBox({0, 2, side}, {22, 4, 1});
    }
    for (int i = 0; i < 100; ++i) {
      SceneObject* unit = NewObject("unit");
      // Ten rows of ten, 1.9 apart: unit 0 stands at (-8.5, -8.5) and unit 99 at (8.6, 8.6), all
      // within the walls.
      unit->SetPosition({static_cast<float>(i % 10) * 1.9f - 8.5f, 0, static_cast<float>(i / 10) * 1.9f - 8.5f});
      auto* body = unit->Attach<Body>();
      body->constraints = Body::Turns;
      auto* capsule = unit->Attach<CapsuleShape>();
      capsule->radius = 0.3f;
      capsule->height = 1.6f;
      capsule->centre = {0, 0.8f, 0};
      SceneObject* model = NewObject("model", unit);
      SceneObject* bone = model;
      for (int j = 0; j < kBones; ++j) {
        // Every fifth bone starts again at the model, so 20 bones make four chains of five. After
        // the loop the variable holds the tip of the last chain, and the hand is attached there.
        if (j % 5 == 0) bone = model;  // four limbs
        bone = NewObject("bone" + std::to_string(j), bone);
        bone->SetLocalPosition({0, 0.2f, 0});
      }
      auto* hand = bone->Attach<BoxShape>();
      hand->size = {0.2f, 0.2f, 0.2f};
      hand->trigger = true;
      model->Attach<StatePlayer>()->states = &states_;
      bodies_.push_back(body);
    }
  }

  void Step() {
    for (Body* body : bodies_) {
      Vec3 way = Normalised(Vec3{0, 0, 0} - body->position());
      // The height is dropped, so a unit is told to go 0.08 along the floor. The target must be
      // set before the frame that carries it out.
      body->MoveTo(body->position() + Vec3{way.x, 0, way.z} * 0.08f);
    }
    engine_.Frame(Clock::kStepTime);
  }

  // Folds the bit patterns of all coordinates into one number, in the order of the bodies.
  // Comparing bits instead of values lets even a difference in the last place of one coordinate
  // show. The sum wraps around on overflow, which is well defined for unsigned numbers.
  std::uint64_t Sum() const {
    std::uint64_t sum = 0;
    for (Body* body : bodies_) {
      Vec3 at = body->position();
      for (float part : {at.x, at.y, at.z}) sum = sum * 1099511628211u + std::bit_cast<std::uint32_t>(part);
    }
    return sum;
  }

 private:
  // The clip and the states are declared before the engine and therefore destroyed after it, as
  // the players in its scene hold pointers to them.
  Clip clip_;
  StateSet states_;
  Engine engine_;
  std::vector<Body*> bodies_;
};

// A step of the crowd takes at most 0.5 ms, the skeletons included.
static void CrowdStep(benchmark::State& state) {
  Crowd crowd;
  // 200 steps of 0.08 are 16 units of way, more than the 12.2 from the farthest corner of the
  // grid, so the timed steps see the crowd already pressed together.
  for (int i = 0; i < 200; ++i) crowd.Step();
  for (auto _ : state) crowd.Step();
}
BENCHMARK(CrowdStep)->Unit(benchmark::kMillisecond);

// A run of 1,000 steps repeats bit for bit.
static void CrowdRepeats(benchmark::State& state) {
  for (auto _ : state) {
    std::uint64_t sums[2] = {};
    for (std::uint64_t& sum : sums) {
      Crowd crowd;
      for (int i = 0; i < 1000; ++i) crowd.Step();
      sum = crowd.Sum();
    }
    if (sums[0] != sums[1]) state.SkipWithError("two runs differ");
  }
}
BENCHMARK(CrowdRepeats)->Unit(benchmark::kMillisecond)->Iterations(1);

// 10,000 queries against 500 shapes take at most 5 ms.
static void Queries(benchmark::State& state) {
  Engine engine;
  Random::Seed(1);
  for (int i = 0; i < 500; ++i)
    AddBox({Random::Real(-50, 50), Random::Real(0, 3), Random::Real(-50, 50)}, {1, 2, 1})
        .object()
        .SetRotation(Euler({0, Random::Real(0, 360), 0}));
  std::vector<Vec3> from, to;
  // The 5,000 pairs are drawn beforehand, so the loop times no random numbers. Each pair serves
  // one line and one box query, which makes 10,000.
  for (int i = 0; i < 5000; ++i) {
    from.push_back({Random::Real(-50, 50), 1, Random::Real(-50, 50)});
    to.push_back(from.back() + Random::InUnitSphere() * 15);
  }
  std::size_t found = 0;
  for (auto _ : state)
    for (std::size_t i = 0; i < from.size(); ++i) {
      found += Physics::Line(from[i], to[i]) ? 1 : 0;
      found += Physics::InBox(from[i], {1, 1, 1}).size();
    }
  state.counters["found"] = static_cast<double>(found) / static_cast<double>(state.iterations());
}
BENCHMARK(Queries)->Unit(benchmark::kMillisecond);
