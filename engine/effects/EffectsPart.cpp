/*
 * Advances the live effects and turns them into triangles for a camera. Add picks the effects to
 * draw, a helper for each kind appends vertices and indices to the shared DrawList, and EndCall
 * wraps the new indices into one draw call with the effect's material. The lists hold plain
 * pointers, so an effect has to be taken out before it dies, as Particles does in OnDisabled.
 * Indices count from the start of the whole list, so each helper notes the vertex count before it
 * adds its own.
 */
#include "engine/effects/EffectsPart.h"

#include <algorithm>
#include <cmath>

#include "engine/effects/Particles.h"
#include "engine/effects/Ribbon.h"
#include "engine/render/Material.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "engine/services/Application.h"
#include "engine/ui/Interface.h"
#include "engine/ui/LayerCamera.h"

REGISTER_ENGINE_PART(EffectsPart, Effects)

static EffectsPart* current = nullptr;

EffectsPart::EffectsPart() {
  current = this;
}

EffectsPart::~EffectsPart() {
  current = nullptr;
}

// Needs a living EffectsPart: the constructor sets the pointer and the destructor clears it.
EffectsPart& EffectsPart::Current() {
  return *current;
}

void EffectsPart::Animate() {
  for (Particles* one : particles) one->Go(Clock::FrameTime() * one->rate);
  for (Ribbon* ribbon : ribbons) ribbon->Advance();
  for (BladeArc* arc : arcs) {  // slow when the particles beside it are
    auto* beside = arc->object().Own<Particles>();
    arc->time += Clock::FrameTime() * (beside ? beside->rate : 1);
  }
}

// Drawing.

// Corners of a picture, or of a tile in it.
struct Cut {
  Vec2 from{0, 0}, to{1, 1};
};

// Tiles are counted from the upper left, row by row, while v grows upwards. With 4 by 4 tiles a
// startFrame of 0.25 is tile 4: column 0, row 1, so the cut runs from (0, 0.5) to (0.25, 0.75). A
// startFrame of 1 wraps round to tile 0.
static Cut TileOf(const Particles& source) {
  const int across = std::max(source.tilesAcross, 1), down = std::max(source.tilesDown, 1);
  const int tile =
      static_cast<int>(std::lround(source.startFrame * static_cast<float>(across * down))) % (across * down);
  const Vec2 size{1 / static_cast<float>(across), 1 / static_cast<float>(down)};
  const float left = static_cast<float>(tile % across) * size.x, top = 1 - static_cast<float>(tile / across) * size.y;
  return {{left, top - size.y}, {left + size.x, top}};
}

// right and up are half the width and half the height, so the corners lie one of each away from
// the centre.
static void AddQuad(DrawList& list, Vec3 centre, Vec3 right, Vec3 up, std::uint32_t colour, const Cut& cut) {
  auto first = static_cast<std::uint32_t>(list.vertices.size());
  list.vertices.push_back({centre - right - up, cut.from, colour});
  list.vertices.push_back({centre - right + up, {cut.from.x, cut.to.y}, colour});
  list.vertices.push_back({centre + right + up, cut.to, colour});
  list.vertices.push_back({centre + right - up, {cut.to.x, cut.from.y}, colour});
  list.indices.insert(list.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

// All triangles since the last call become one.
static void EndCall(DrawList& list, std::uint32_t firstIndex, const Ref<Material>& material, int queue) {
  auto indices = static_cast<std::uint32_t>(list.indices.size()) - firstIndex;
  // An effect that added no triangles gets no draw call.
  if (indices == 0) return;
  DrawCall call;
  call.material = material;
  call.queue = queue;
  if (material) call.texture = material->mainTexture();
  call.firstIndex = firstIndex;
  call.indices = indices;
  list.calls.push_back(call);
}

static void AddParticles(const Particles& source, const Place& eye, DrawList& list) {
  // The quarter turn about x lays the quad's up along the object's z axis, which is why up is
  // scaled by scale.z below.
  const Quat facing = source.lies ? source.object().World().rotation * Euler({90, 0, 0}) : eye.rotation;
  Vec3 right = facing * Vec3::Right(), up = facing * Vec3::Up();
  if (source.lies) {  // as wide and as long as its object: their sizes hold its greatest scale
    const Vec3 scale = source.object().World().scale;
    // With scale (2, 1, 4) a particle of size 1 arrives here with size 4; the factors 0.5 and 1
    // make it 2 wide and 4 long. The floor avoids a division by 0.
    const float greatest = std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z), 1e-6f});
    right = right * (std::abs(scale.x) / greatest);
    up = up * (std::abs(scale.z) / greatest);
  }
  const Cut cut = TileOf(source);
  for (const Particles::Particle& particle : source.Seen()) {
    float half = particle.size / 2;
    Vec3 across = right * half, along = up * half;
    if (source.stretch > 0) {
      // Only the part of the velocity within the quad's plane can be seen. A particle that barely
      // moves in it has no usable direction and stays an unstretched square.
      Vec3 seenWay{Dot(particle.velocity, right), Dot(particle.velocity, up), 0};
      float length = Length(seenWay);
      if (length > 1e-3f) {
        Vec3 way = (right * seenWay.x + up * seenWay.y) / length;
        Vec3 side = (right * seenWay.y - up * seenWay.x) / length;
        across = side * half;
        // The whole length is size plus speed times stretch: size 0.2, speed 5 and stretch 0.1
        // give 0.2 + 0.5 = 0.7.
        along = way * (half + length * source.stretch / 2);
      }
    } else if (particle.turn != 0) {
      Quat turned = AxisAngle(facing * Vec3::Forward(), particle.turn);
      across = turned * across;
      along = turned * along;
    }
    // Shifts the quad towards the eye along the line of sight. A particle exactly at the eye
    // stays, as the zero vector normalises to zero.
    const Vec3 nearer = Normalised(eye.position - particle.position) * source.before;
    AddQuad(list, particle.position + nearer, across, along, Packed(particle.colour), cut);
  }
}

// A band through points that turns its face to the eye.
template <class Point, class Width, class Tint>
static void AddBand(std::size_t count, Vec3 eye, DrawList& list, Point point, Width width, Tint tint) {
  // One point has no direction, and count - 1 below would be 0 or wrap round.
  if (count < 2) return;
  auto first = static_cast<std::uint32_t>(list.vertices.size());
  for (std::size_t i = 0; i < count; ++i) {
    Vec3 at = point(i);
    // The direction runs from the point before to the point after; at both ends the point itself
    // takes the place of the missing one.
    Vec3 way = point(std::min(i + 1, count - 1)) - point(i > 0 ? i - 1 : 0);
    // At right angles to both the band and the line of sight. Where these are parallel, or the
    // neighbours coincide, the side is zero and the band has no width.
    Vec3 side = Normalised(Cross(way, eye - at)) * (width(i) / 2);
    float along = static_cast<float>(i) / static_cast<float>(count - 1);
    std::uint32_t colour = Packed(tint(i));
    list.vertices.push_back({at - side, {along, 0}, colour});
    list.vertices.push_back({at + side, {along, 1}, colour});
    if (i == 0) continue;
    // The first vertex of the newest pair; last - 2 and last - 1 are the pair before. For i = 1
    // and first = 0 the triangles are 0, 1, 3 and 0, 3, 2.
    std::uint32_t last = first + static_cast<std::uint32_t>(i) * 2;
    list.indices.insert(list.indices.end(), {last - 2, last - 1, last + 1, last - 2, last + 1, last});
  }
}

static void AddRibbon(const Ribbon& ribbon, Vec3 eye, DrawList& list) {
  const auto& pieces = ribbon.pieces();
  double now = Clock::GameTime();
  // The share of its life a piece has behind it. An infinite lifetime gives 0, which keeps the
  // starting width and colour; shares above 1 are clamped by Lerp.
  auto age = [&](std::size_t i) {
    return std::isinf(ribbon.lifetime) ? 0
                                       : static_cast<float>(now - pieces[i].time) / std::max(ribbon.lifetime, 1e-3f);
  };
  AddBand(
      pieces.size(), eye, list, [&](std::size_t i) { return pieces[i].position; },
      [&](std::size_t i) { return Lerp(ribbon.width, ribbon.endWidth, age(i)); },
      [&](std::size_t i) { return Lerp(ribbon.colour, ribbon.endColour, age(i)); });
}

// Older pieces are dimmer and narrower: what is left of them hugs the way of the tip.
static void AddArc(const BladeArc& arc, DrawList& list) {
  // Points come in twos, the middle and then the tip, in the object's own space, so the arc moves
  // with the object.
  std::size_t count = arc.points.size() / 2;
  auto first = static_cast<std::uint32_t>(list.vertices.size());
  std::uint32_t made = 0;
  for (std::size_t i = 0; i < count; ++i) {
    float at = static_cast<float>(i) / static_cast<float>(std::max<std::size_t>(count - 1, 1));
    // Pairs appear one after another over arc.seconds and each lasts arc.lasts. With 0.2, 0.3 and
    // a time of 0.35 the first has age 1.17 and is gone, while the last has 0.5.
    float age = (arc.time - at * arc.seconds) / std::max(arc.lasts, 1e-3f);
    if (age < 0 || age > 1) continue;
    Vec3 middle = arc.object().ToWorld(arc.points[i * 2]), tip = arc.object().ToWorld(arc.points[i * 2 + 1]);
    std::uint32_t colour = Packed(Lerp(arc.colour, arc.endColour, age));
    // The inner edge moves up to nine tenths of the way to the tip, so a thin strip is left at the
    // end.
    list.vertices.push_back({Lerp(middle, tip, age * 0.9f), {0.5f, 0}, colour});
    list.vertices.push_back({tip, {0.5f, 0.6f}, colour});
    if (made++ == 0) continue;
    // Counted by the pairs really added, not by i, because skipped pairs leave no vertices.
    std::uint32_t last = first + made * 2 - 2;
    list.indices.insert(list.indices.end(), {last - 2, last - 1, last + 1, last - 2, last + 1, last});
  }
}

void EffectsPart::AddTriangles(const SceneCamera& camera, DrawList& list) {
  // Layer cameras get nothing here; effects among widgets come through AddAmongWidgets.
  if (!dynamic_cast<const LayerCamera*>(&camera)) Add(camera, list, false);
}

void EffectsPart::Add(const SceneCamera& camera, DrawList& list, bool amongWidgets) {
  const Place& eye = camera.object().World();
  std::vector<std::pair<float, const Particles*>> far;
  for (const Particles* one : particles)
    if (one->playing() && one->level <= Application::Quality() && camera.Sees(one->object()))
      far.emplace_back(-Distance(one->object().World().position, eye.position), one);
  // Distances are negated, so the farthest source comes first and nearer ones are drawn over it.
  // Equal distances keep their order in the list. Only whole sources are sorted, not the particles
  // within one.
  std::stable_sort(far.begin(), far.end(), [](auto& a, auto& b) { return a.first < b.first; });

  auto draw = [&](const auto& effect, auto add) {
    int queue = effect.material ? effect.material->queue() : DrawCall().queue;
    // Asked before anything is added, so a refused effect leaves the list untouched.
    if (amongWidgets && !Interface::Current().FindPlace(effect.object(), queue)) return;
    auto firstIndex = static_cast<std::uint32_t>(list.indices.size());
    add();
    EndCall(list, firstIndex, effect.material, queue);
  };
  for (auto& [distance, one] : far) draw(*one, [&] { AddParticles(*one, eye, list); });
  for (const Ribbon* ribbon : ribbons)
    if (camera.Sees(ribbon->object())) draw(*ribbon, [&] { AddRibbon(*ribbon, eye.position, list); });
  for (const BladeArc* arc : arcs)
    if (camera.Sees(arc->object())) draw(*arc, [&] { AddArc(*arc, list); });
  for (const Beam* beam : beams)
    if (camera.Sees(beam->object()))
      draw(*beam, [&] {
        AddBand(
            beam->points.size(), eye.position, list, [&](std::size_t i) { return beam->points[i]; },
            [&](std::size_t) { return beam->width; }, [&](std::size_t) { return beam->colour; });
      });
}
