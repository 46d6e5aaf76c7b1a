/*
 * Draws the depth of shadow-throwing models, as seen from the sun, into one square texture, and
 * leaves in the view the matrix and texel size for looking it up. Draw picks the sun, gathers
 * casters, puts a ball around what the camera sees of them and fits the sun's view to that ball.
 * It leaves its own framebuffer and viewport bound, so the next pass has to set its own. Use then
 * binds the texture for reading.
 */
#include "engine/render/ShadowMap.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>

#include "engine/render/CameraView.h"
#include "engine/render/ModelDrawing.h"
#include "engine/render/ModelPart.h"
#include "engine/render/Programs.h"
#include "engine/render/ProjectedShadow.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/Shown.h"
#include "engine/services/Application.h"

namespace {

constexpr int kShadowSize = 2048;
constexpr float kShadowReach = 45;  // metres from the camera

// A ball around what a camera sees down to a depth.
struct SeenBall {
  Vec3 centre;
  float radius = 0;

  SeenBall(const SceneCamera& camera, float depth) {
    Vec3 corners[8];
    // Bit 0 is right, bit 1 top, bit 2 far: 5 is the lower right corner at depth.
    for (int i = 0; i < 8; ++i)
      corners[i] = camera.ViewportToWorld(i & 1 ? 1 : 0, i & 2 ? 1 : 0, i & 4 ? depth : camera.nearPlane);
    for (Vec3 corner : corners) centre += corner / 8;
    for (Vec3 corner : corners) radius = std::max(radius, Distance(corner, centre));
    // Rounded up to eighths so that tiny changes don't alter the texel size: 10.03 becomes 10.125.
    // The lower limit keeps SunView from dividing by zero.
    radius = std::max(std::ceil(radius * 8) / 8, 0.01f);
  }
};

// How the sun sees a ball.
struct SunView {
  float texel;  // in the world
  Vec3 toBall;  // from where the sun's picture begins
  Matrix view, projection;

  SunView(const SeenBall& ball, Quat turn, float before) : texel(ball.radius * 2 / kShadowSize) {
    // Moved by whole texels only: edges don't swim when the camera moves.
    Vec3 centre = Inverse(turn) * ball.centre;
    // Whole steps in the sun's own axes; with a radius of 32 a texel is 64 / 2048 = 0.03125.
    centre.x = std::floor(centre.x / texel) * texel;
    centre.y = std::floor(centre.y / texel) * texel;
    const float depth = std::max(ball.radius * 2, before);
    toBall = turn * Vec3{0, 0, depth};
    view = Inverse(Matrix(Place{turn * (centre - Vec3{0, 0, depth}), turn, {1, 1, 1}}));
    // The ball ends at depth + radius, so one radius is left to spare.
    projection = Orthographic(ball.radius, ball.radius, 0, depth + ball.radius * 2);
  }
};

// A part without the flag still counts if it is below the parent of some live ShadowTexture.
bool ThrowsShadow(const ModelPart& part) {
  if (part.castsShadow) return true;
  const auto& figures = Shown::Of<ShadowTexture>().all();
  return std::any_of(figures.begin(), figures.end(), [&](const ShadowTexture* shadow) {
    const SceneObject* figure = shadow->object().parent();
    return figure && part.object().IsBelow(*figure);
  });
}

// The first live sun that casts shadows and shares a layer with the camera, or null.
const SceneLight* SunOf(const SceneCamera& camera) {
  for (const SceneLight* light : Shown::Of<SceneLight>().all())
    if (light->kind == SceneLight::Kind::Sun && light->castsShadow && light->layers & camera.layers) return light;
  return nullptr;
}

// The pointers lead into view.models, which must not change while they are in use.
std::vector<const DrawnModel*> CastersOf(const CameraView& view) {
  std::vector<const DrawnModel*> casters;
  for (const DrawnModel& model : view.models)
    if (view.shadows.sun->layers >> model.part.object().layer & 1 && ThrowsShadow(model.part))
      casters.push_back(&model);
  return casters;
}

// What the camera sees, but only as deep as there is something to see.
SeenBall SeenOf(const CameraView& view, const std::vector<const DrawnModel*>& casters) {
  const SceneCamera& camera = view.camera;
  float deepest = camera.nearPlane;
  for (const DrawnModel* model : casters)
    deepest = std::max(deepest, Dot(model->box.Centre() - view.eye, view.forward) + Length(model->box.HalfSize()));
  // A caster 20 ahead with a half size of 3 needs a depth of 23. Orthographic cameras aren't held
  // to kShadowReach.
  return {camera, std::min({deepest, camera.farPlane, camera.orthographic ? camera.farPlane : kShadowReach})};
}

}  // namespace

ShadowMap::ShadowMap() {
  glGenTextures(1, &picture_);
  glBindTexture(GL_TEXTURE_2D, picture_);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, kShadowSize, kShadowSize, 0, GL_DEPTH_COMPONENT, GL_FLOAT,
               nullptr);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  // Makes a read answer how much of the light passes instead of giving the depth, as
  // sampler2DShadow requires.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
  glGenFramebuffers(1, &buffer_);
  glBindFramebuffer(GL_FRAMEBUFFER, buffer_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, picture_, 0);
  // There is no colour attachment to draw to or read from.
  glDrawBuffer(GL_NONE);
  glReadBuffer(GL_NONE);
}

void ShadowMap::Use() const {
  glActiveTexture(GL_TEXTURE1);
  glBindTexture(GL_TEXTURE_2D, picture_);
  // A sampler object on this unit would override the texture's comparison settings.
  glBindSampler(1, 0);
}

void ShadowMap::Draw(CameraView& view, Programs& programs) {
  // A sun that the view already has is kept.
  if (!view.shadows.sun) view.shadows.sun = SunOf(view.camera);
  if (!view.shadows.sun || Application::Quality() == 0) return;
  const std::vector<const DrawnModel*> casters = CastersOf(view);
  if (casters.empty()) return;

  constexpr float kBefore = 60;  // metres toward the sun in which models throw shadows into what is seen
  const SunView sun(SeenOf(view, casters), view.shadows.sun->object().World().rotation,
                    view.camera.orthographic ? 0 : kBefore);
  Matrix half;  // from -1..1 to the texture's 0..1
  // Column by column, the last four being the shift: -1 becomes 0 and 1 stays 1.
  half.m = {0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0.5f, 0.5f, 0.5f, 1};
  view.shadows.matrix = half * sun.projection * sun.view;
  view.shadows.texel = sun.texel;

  glBindFramebuffer(GL_FRAMEBUFFER, buffer_);
  glViewport(0, 0, kShadowSize, kShadowSize);
  glDepthMask(GL_TRUE);
  glEnable(GL_DEPTH_TEST);
  glClear(GL_DEPTH_BUFFER_BIT);
  // Casters nearer to the sun than the picture's start are pressed flat onto it instead of being
  // cut off.
  glEnable(GL_DEPTH_CLAMP);
  glEnable(GL_POLYGON_OFFSET_FILL);
  // Pushes stored depths away from the sun, more on steep faces, so that lit surfaces don't shade
  // themselves.
  glPolygonOffset(2, 4);
  for (const int traits : {0, +Program::Skinned}) {
    Program& program = programs.For(ShaderCode::kShadow, traits);
    program.Set("uView", sun.view);
    program.Set("uProjection", sun.projection);
  }
  const SeenSides sides(sun.projection * sun.view);
  for (const DrawnModel* model : casters) {
    // Beside the seen space; what lies before it still counts.
    Bounds box = model->box;
    // Stretched along the light, so that a caster between the sun and the picture passes the test.
    box.Include(box.Centre() + sun.toBall);
    if (!sides.Touch(box)) continue;
    const Mesh& mesh = *model->part.mesh;
    SetMesh(programs.For(ShaderCode::kShadow, model->traits()), mesh, model, {});
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(mesh.indices.size()), GL_UNSIGNED_INT, nullptr);
  }
  glDisable(GL_POLYGON_OFFSET_FILL);
  glDisable(GL_DEPTH_CLAMP);
}
