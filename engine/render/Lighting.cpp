/*
 * Hands the scene's lights and surroundings to a shader program as uniforms. SetLight picks one
 * sun and up to four near lamps for an item, SetSky does the same for the background with a sun
 * alone, and SetSurroundings gives ambient light and fog. Live lights and surroundings come from
 * the Shown lists at the time of the call, so nothing is kept between draws.
 */
#include "engine/render/Lighting.h"

#include <algorithm>
#include <bit>
#include <vector>

#include "engine/render/CameraView.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/ShaderCode.h"
#include "engine/render/Shown.h"

static Vec3 Rgb(Colour colour, float factor = 1) {
  return Vec3{colour.r, colour.g, colour.b} * factor;
}

// The last one in the list wins; the defaults serve while there is none.
static const Surroundings& PresentSurroundings() {
  static const Surroundings* usual = new Surroundings;  // never freed: others may refer to it to the very end
  const auto& all = Shown::Of<Surroundings>().all();
  return all.empty() ? *usual : *all.back();
}

// Fewer layer bits win: a sun on one layer beats one on all 32. On a tie the earlier in the list
// stays.
const SceneLight* SunOn(std::uint32_t layers) {
  const SceneLight* sun = nullptr;
  for (const SceneLight* light : Shown::Of<SceneLight>().all())
    if (light->kind == SceneLight::Kind::Sun && light->layers & layers &&
        (!sun || std::popcount(light->layers) < std::popcount(sun->layers)))
      sun = light;
  return sun;
}

// The mask keeps the shift within 32 bits, so layer 33 counts as layer 1.
bool LampsOn(int layer) {
  const auto& lights = Shown::Of<SceneLight>().all();
  return std::any_of(lights.begin(), lights.end(), [&](const SceneLight* light) {
    return light->kind == SceneLight::Kind::Lamp && light->layers >> (layer & 31) & 1;
  });
}

// Without a sun, one that shines over the shoulder stands in for it.
static void SetSun(Program& program, const SceneLight* sun, float intensity) {
  // Forward is the way the light travels; the uniform points back towards the sun.
  program.Set("uSun", Normalised(sun ? -sun->object().Forward() : Vec3{0.35f, 0.8f, -0.45f}));
  program.Set("uSunColour", Rgb(sun ? sun->colour : Colour{1, 0.97f, 0.9f, 1}, intensity));
}

void SetSurroundings(Program& program, const CameraView& view) {
  const Surroundings& around = PresentSurroundings();
  program.Set("uSky", Rgb(around.sky, around.ambient));
  program.Set("uGround", Rgb(around.ground, around.ambient));
  Colour fog = around.fogColour;
  // An alpha of 0 turns the fog off without a program of its own.
  if (!Fog::On() || view.camera.orthographic) fog.a = 0;
  program.Set("uFog", fog);
  program.Set("uFogRange", Vec2{around.fogStart, around.fogEnd});
}

void SetLight(Program& program, const DrawnItem& item, const CameraView& view) {
  const auto& lights = Shown::Of<SceneLight>().all();
  const std::uint32_t layer = 1u << (item.layer & 31);
  const SceneLight* sun = SunOn(layer);
  SetSun(program, sun, sun ? sun->intensity : lights.empty() ? 1.0f : 0.0f);
  // The shadows were made for one sun, so an item lit by another must not take them.
  const bool shadowed = view.shadows.texel > 0 && item.takesShadow && sun == view.shadows.sun;
  program.Set("uShadowTexel", shadowed ? view.shadows.texel : 0.0f);

  std::vector<const SceneLight*> lamps;
  for (const SceneLight* light : lights)
    if (light->kind == SceneLight::Kind::Lamp && light->layers & layer) lamps.push_back(light);
  const Vec3 place = item.model ? item.model->box.Centre() : item.place.Point({});
  // Stable, so that lamps equally far away keep their list order and the choice of four doesn't
  // waver.
  std::stable_sort(lamps.begin(), lamps.end(), [&](const SceneLight* a, const SceneLight* b) {
    return Distance(a->object().World().position, place) < Distance(b->object().World().position, place);
  });
  constexpr std::size_t kLamps = 4;
  static const char* const kPlaces[kLamps] = {"uLamps[0]", "uLamps[1]", "uLamps[2]", "uLamps[3]"};
  static const char* const kColours[kLamps] = {"uLampColours[0]", "uLampColours[1]", "uLampColours[2]",
                                               "uLampColours[3]"};
  const std::size_t count = std::min(lamps.size(), kLamps);
  // Of six lamps the nearest four are set. With two, the last two places keep what an earlier draw
  // left there, so the count must go along.
  program.Set("uLampCount", static_cast<int>(count));
  for (std::size_t i = 0; i < count; ++i) {
    const Vec3 at = lamps[i]->object().World().position;
    program.Set(kPlaces[i], Colour{at.x, at.y, at.z, std::max(lamps[i]->range, 0.01f)});
    program.Set(kColours[i], Rgb(lamps[i]->colour, lamps[i]->intensity));
  }
}

void SetSky(Program& program, const CameraView& view) {
  const Surroundings& around = PresentSurroundings();
  program.Set("uSkyColour", around.sky);
  program.Set("uHorizon", around.horizon);
  program.Set("uGroundColour", around.ground);
  const SceneLight* sun = SunOn(view.camera.layers);
  SetSun(program, sun, sun ? std::min(sun->intensity, 1.0f) : 1.0f);
}
