/*
 * Gathers the looks over the scene into one sum and redraws the camera's picture through it in a
 * single pass. Draw first brings the samples into the finished picture, since both the glow and
 * the last pass read from there, and then draws back into the samples' frame buffer. If no look
 * and no blur applies, it leaves before touching the card.
 */
#include "engine/render/LookDrawing.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/render/CardMemory.h"
#include "engine/render/Look.h"
#include "engine/render/Programs.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/Shown.h"
#include "engine/render/Texture.h"
#include "engine/services/Application.h"

namespace {

// All looks that lie over the scene, as one.
struct LookSum {
  bool any = false;
  Colour filter;
  float bloom = 0, vignette = 0, lookupAmount = 0;
  const Texture* lookup = nullptr;

  // Bloom and vignette take the greatest weight, not the total: 0.3 and 0.8 give 0.8. Filters are
  // mixed one after the other, so their order in the list matters.
  void Add(const Look& look, float weight) {
    auto active = [&](Look::Kind kind) {
      const Look::Setting* setting = look.Find(kind);
      return setting && setting->active ? setting : nullptr;
    };
    any = true;
    if (active(Look::Kind::Bloom)) bloom = std::max(bloom, weight);
    if (active(Look::Kind::Vignette)) vignette = std::max(vignette, weight);
    const Look::Setting* grading = active(Look::Kind::Grading);
    if (!grading) return;
    filter = Lerp(filter, grading->filter, weight);
    if (!grading->lookup) return;
    // Look-up textures aren't mixed: a later one replaces the earlier and its amount.
    lookup = grading->lookup.get();
    lookupAmount = grading->lookupAmount * weight;
  }
};

}  // namespace

void LookDrawing::DrawGlow(const TargetBuffers& buffers, Programs& programs) {
  constexpr int kSmaller = 4;
  // A picture of 1920 by 1080 gets a glow of 480 by 270; the lower bound keeps tiny ones from a
  // size of 0.
  const int width = std::max(buffers.width / kSmaller, 1), height = std::max(buffers.height / kSmaller, 1);
  if (glow_.width != width || glow_.height != height) {
    glow_.Make(width, height, false);
    glow_.DrawIntoPicture();
  }
  CardMemory::current()->Use(buffers.picture, 0, CardMemory::Clamped);  // behind Make, which uses pictures of its own
  // Works on the texture just bound, and must run again for each picture, as the smaller copies
  // don't follow its changes by themselves.
  glGenerateMipmap(GL_TEXTURE_2D);
  glBindFramebuffer(GL_FRAMEBUFFER, glow_.samples);
  glViewport(0, 0, width, height);
  programs.For(ShaderCode::kGlow);
  CardMemory::current()->FillTarget();
  // Draw fills the whole target next, so the quarter-size viewport must not stay.
  glViewport(0, 0, buffers.width, buffers.height);
}

void LookDrawing::Draw(const SceneCamera& camera, const TargetBuffers& buffers, Programs& programs) {
  const LookPass* pass = camera.Own<LookPass>();
  const RadialBlur* blur = camera.Own<RadialBlur>();
  bool blurs = blur && blur->Live() && blur->strength > 0;
  LookSum sum;
  if (pass && pass->Live())
    for (const LookBlend* blend : Shown::Of<LookBlend>().all())
      if (blend->look && blend->weight > 0 && pass->layers >> blend->object().layer & 1)
        sum.Add(*blend->look, Clamp01(blend->weight));
  if (Application::Quality() == 0) {  // only what tells the player something: a picture in other colours
    blurs = false;
    // Filter, bloom and vignette fall back to their defaults, so no glow is drawn either.
    sum = {.any = sum.lookup != nullptr, .lookupAmount = sum.lookupAmount, .lookup = sum.lookup};
  }
  if (!sum.any && !blurs) return;

  buffers.Finish();
  CardMemory& memory = *CardMemory::current();
  // Without smaller copies: the look-up pictures lie side by side, and shrinking would mix colours
  // across their edges.
  const std::uint32_t lookup = sum.lookup ? memory.Of(*sum.lookup, false) : 0;
  glDisable(GL_BLEND);
  if (sum.bloom > 0) {
    // This also leaves the finished picture bound to unit 0, which the other branch does itself.
    DrawGlow(buffers, programs);
    memory.Use(glow_.picture, 2, CardMemory::Plain);
  } else {
    memory.Use(buffers.picture, 0, CardMemory::Plain);
  }
  memory.Use(lookup, 1, CardMemory::Plain);
  // DrawGlow leaves its own frame buffer bound.
  glBindFramebuffer(GL_FRAMEBUFFER, buffers.samples);
  const int traits = (blurs ? Program::Blurs : 0) | (sum.lookup ? Program::Textured : 0);
  Program& program = programs.For(ShaderCode::kLook, traits);
  program.Set("uPicture", 0);
  program.Set("uFilter", sum.filter);
  program.Set("uBloom", sum.bloom);
  program.Set("uVignette", sum.vignette);
  program.Set("uLookupAmount", sum.lookupAmount);
  program.Set("uBlur", blurs ? Vec2{blur->strength, blur->distance} : Vec2());
  memory.FillTarget();
}
