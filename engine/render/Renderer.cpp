#include "engine/render/Renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <deque>

#include "engine/render/DrawOnce.h"
#include "engine/render/Look.h"
#include "engine/render/ModelPart.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/ProjectedShadow.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/SeeThrough.h"
#include "engine/render/ShaderCode.h"
#include "engine/render/Shown.h"
#include "engine/render/TriangleSource.h"
#include "engine/render/Window.h"
#include "engine/services/Application.h"

REGISTER_ENGINE_PART(Renderer)

namespace {

constexpr int kShadowSize = 2048;
constexpr float kShadowReach = 45;  // metres from the camera
constexpr int kFirstMixed = 2500;   // queues from here on are drawn from far to near
constexpr float kLowShare = 0.66f;  // of the screen's width and height, for the scene at the lowest level

Vec3 Rgb(Colour colour, float factor = 1) {
  return Vec3{colour.r, colour.g, colour.b} * factor;
}

// The live sun that shines on one of these layers. One that is made for few layers goes before one for all.
const SceneLight* SunOn(std::uint32_t layers) {
  const SceneLight* sun = nullptr;
  for (const SceneLight* light : Shown::Of<SceneLight>().all())
    if (light->kind == SceneLight::Kind::Sun && light->layers & layers &&
        (!sun || std::popcount(light->layers) < std::popcount(sun->layers)))
      sun = light;
  return sun;
}

// Without a sun, one that shines over the shoulder stands in for it.
void SetSun(Program& program, const SceneLight* sun, float intensity) {
  program.Set("uSun", Normalised(sun ? -sun->object().Forward() : Vec3{0.35f, 0.8f, -0.45f}));
  program.Set("uSunColour", Rgb(sun ? sun->colour : Colour{1, 0.97f, 0.9f, 1}, intensity));
}

const Surroundings& PresentSurroundings() {
  static const Surroundings* usual = new Surroundings;  // never freed: others may refer to it to the very end
  const auto& all = Shown::Of<Surroundings>().all();
  return all.empty() ? *usual : *all.back();
}

// The six sides of what a camera sees, pointing inward.
struct Sides {
  std::array<std::array<float, 4>, 6> planes;
  explicit Sides(const Matrix& toClip) {
    const auto& m = toClip.m;
    for (std::size_t i = 0; i < 3; ++i)
      for (std::size_t j = 0; j < 4; ++j) {
        planes[i * 2][j] = m[j * 4 + 3] + m[j * 4 + i];
        planes[i * 2 + 1][j] = m[j * 4 + 3] - m[j * 4 + i];
      }
  }
  bool Touch(const Bounds& box) const {
    for (const auto& plane : planes) {
      const Vec3 inmost{plane[0] > 0 ? box.high.x : box.low.x, plane[1] > 0 ? box.high.y : box.low.y,
                        plane[2] > 0 ? box.high.z : box.low.z};
      if (plane[0] * inmost.x + plane[1] * inmost.y + plane[2] * inmost.z + plane[3] < 0) return false;
    }
    return true;
  }
};

// A ball around what a camera sees down to a depth.
struct SeenBall {
  Vec3 centre;
  float radius = 0;

  SeenBall(const SceneCamera& camera, float depth) {
    Vec3 corners[8];
    for (int i = 0; i < 8; ++i)
      corners[i] = camera.ViewportToWorld(i & 1 ? 1 : 0, i & 2 ? 1 : 0, i & 4 ? depth : camera.nearPlane);
    for (Vec3 corner : corners) centre += corner / 8;
    for (Vec3 corner : corners) radius = std::max(radius, Distance(corner, centre));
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
    centre.x = std::floor(centre.x / texel) * texel;
    centre.y = std::floor(centre.y / texel) * texel;
    const float depth = std::max(ball.radius * 2, before);
    toBall = turn * Vec3{0, 0, depth};
    view = Inverse(Matrix(Place{turn * (centre - Vec3{0, 0, depth}), turn, {1, 1, 1}}));
    projection = Orthographic(ball.radius, ball.radius, 0, depth + ball.radius * 2);
  }
};

std::uint32_t Sampler(GLint wrap, GLint smaller, float sharper) {
  std::uint32_t sampler = 0;
  glGenSamplers(1, &sampler);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, wrap);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, wrap);
  glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, smaller);
  glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glSamplerParameterf(sampler, GL_TEXTURE_LOD_BIAS, -sharper);
  return sampler;
}

void SetMix(Shader::Mix mix) {
  if (mix == Shader::Mix::Solid) return glDisable(GL_BLEND);
  glEnable(GL_BLEND);
  const GLenum below = mix == Shader::Mix::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
  glBlendFuncSeparate(GL_SRC_ALPHA, below, mix == Shader::Mix::Add ? GL_ZERO : GL_ONE, below);
}

}  // namespace

struct Renderer::Model {
  const ModelPart& part;
  std::vector<Matrix> pose;  // empty for a stiff mesh
  Bounds box;

  explicit Model(const ModelPart& from) : part(from), pose(from.Pose()), box(from.WorldBounds(pose)) {}
  int traits() const { return pose.empty() ? 0 : Program::Skinned; }
};

struct Renderer::Item {
  int queue = 0;
  float distance = 0;
  const DrawCall* call = nullptr;  // else a piece of a mesh:
  const Mesh* mesh = nullptr;
  std::size_t piece = 0;
  const Material* material = nullptr;
  const Model* model = nullptr;  // none: drawn once, at this place:
  Matrix place;
  int layer = 0;
  bool takesShadow = true;
  bool hasGaps = false;

  int traits() const { return (model ? model->traits() : 0) | (hasGaps ? Program::Gaps : 0); }
  bool IsGround() const { return !call && material->Has("_Wet"); }
  bool Mirrors() const { return IsGround() && material->GetNumber("_Wet") > 0; }
  bool IsMixed() const {
    return material->shader()->mix != Shader::Mix::Solid || material->GetColour("_Color").a < 0.999f;
  }
};

struct Renderer::View {
  std::uint64_t number;
  const SceneCamera& camera;
  Matrix view, projection;
  Vec3 eye, forward;
  float aspect;
  std::deque<Model> models;  // on its layers, also beside the picture: their shadows may fall into it
  Matrix shadowMatrix;
  float shadowTexel = 0;  // 0: there are no shadows
  const SceneLight* shadowSun = nullptr;
  bool mirrored = false;  // seen in the ground
  const SeeThrough* through;
  Vec2 mirror;  // size of the picture that has such a one; 0: none

  View(std::uint64_t count, const SceneCamera& from)
      : number(count),
        camera(from),
        view(from.ViewMatrix()),
        projection(from.ProjectionMatrix()),
        eye(from.object().World().position),
        forward(from.object().Forward()),
        aspect(from.Aspect()),
        through(from.Own<SeeThrough>()) {}
};

Renderer::Renderer() = default;

Renderer::~Renderer() {
  if (!memory_) return;
  screen_.Free();
  scene_.Free();
  mirror_.Free();
}

// Window comes behind this part, so the first drawing makes what it needs.
bool Renderer::Ready() {
  if (!Window::Current().open()) return false;
  if (memory_) return true;
  memory_ = std::make_unique<CardMemory>();
  glGenVertexArrays(1, &emptyArray_);
  repeating_ = Sampler(GL_REPEAT, GL_LINEAR_MIPMAP_LINEAR, 0.3f);
  clamped_ = Sampler(GL_CLAMP_TO_EDGE, GL_LINEAR_MIPMAP_LINEAR, 0.5f);
  plain_ = Sampler(GL_CLAMP_TO_EDGE, GL_LINEAR, 0);
  MakeFlatArray();
  MakeShadowMap();
  return true;
}

void Renderer::MakeFlatArray() {
  glGenVertexArrays(1, &flatArray_);
  glGenBuffers(1, &flatVertices_);
  glGenBuffers(1, &flatIndices_);
  glBindVertexArray(flatArray_);
  glBindBuffer(GL_ARRAY_BUFFER, flatVertices_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, flatIndices_);
  auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
  for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(DrawVertex), at(offsetof(DrawVertex, position)));
  glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(DrawVertex), at(offsetof(DrawVertex, uv)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(DrawVertex), at(offsetof(DrawVertex, colour)));
}

void Renderer::MakeShadowMap() {
  glGenTextures(1, &shadowMap_);
  glBindTexture(GL_TEXTURE_2D, shadowMap_);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, kShadowSize, kShadowSize, 0, GL_DEPTH_COMPONENT, GL_FLOAT,
               nullptr);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
  glGenFramebuffers(1, &shadowBuffer_);
  glBindFramebuffer(GL_FRAMEBUFFER, shadowBuffer_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadowMap_, 0);
  glDrawBuffer(GL_NONE);
  glReadBuffer(GL_NONE);
}

Program& Renderer::ProgramFor(const char* pixelCode, int traits) {
  if (Application::Quality() == 0) traits |= Program::Low | (pixelCode == ShaderCode::kLevel ? Program::Lit : 0);
  auto& program = programs_[{pixelCode, traits}];
  if (program) return program->Use(), *program;
  const bool flat = pixelCode == ShaderCode::kFlat;
  const bool screen = pixelCode == ShaderCode::kSky || pixelCode == ShaderCode::kLook;
  const bool lit = !flat && !screen && pixelCode != ShaderCode::kShadow;
  program = std::make_unique<Program>(flat     ? ShaderCode::kFlatCorner
                                      : screen ? ShaderCode::kScreenCorner
                                               : ShaderCode::kModelCorner,
                                      lit ? std::string(ShaderCode::kLight) + pixelCode : pixelCode, traits);
  program->Use();
  program->Set("uTexture", 0);
  program->Set("uShadow", 1);
  program->Set("uLookup", 1);
  program->Set("uMirror", 2);
  return *program;
}

Program& Renderer::ProgramFor(const char* pixelCode, int traits, const View& view) {
  Program& program = ProgramFor(pixelCode, traits | (view.mirrored ? Program::Mirrored : 0));
  if (std::exchange(program.view, view.number) == view.number) return program;
  program.Set("uView", view.view);
  program.Set("uProjection", view.projection);
  program.Set("uAspect", view.aspect);
  program.Set("uEye", view.eye);
  program.Set("uForward", view.forward);
  program.Set("uFlatView", view.camera.orthographic ? 1 : 0);
  program.Set("uShadowMatrix", view.shadowMatrix);
  const Surroundings& around = PresentSurroundings();
  program.Set("uSky", Rgb(around.sky, around.ambient));
  program.Set("uGround", Rgb(around.ground, around.ambient));
  Colour fog = around.fogColour;
  if (!Fog::On() || view.camera.orthographic) fog.a = 0;
  program.Set("uFog", fog);
  program.Set("uFogRange", Vec2{around.fogStart, around.fogEnd});
  if (view.through && view.through->whom) program.Set("uSeen", view.through->Place());
  return program;
}

TargetBuffers& Renderer::ScreenBuffers() {
  if (screen_.width != Screen::Width() || screen_.height != Screen::Height() ||
      screen_.quality != Application::Quality()) {
    screen_.Make(Screen::Width(), Screen::Height());
    if (screen_.quality == 0) screen_.DrawIntoPicture();
  }
  return screen_;
}

void Renderer::Draw() {
  if (!Ready() || Window::Current().hidden()) return once_.clear();
  std::vector<SceneCamera*> cameras = Shown::Of<SceneCamera>().all();
  std::stable_sort(cameras.begin(), cameras.end(), [](const SceneCamera* a, const SceneCamera* b) {
    if (!a->target != !b->target) return !b->target;
    return a->depth < b->depth;
  });
  ScreenBuffers().Clear();
  DrawScene(cameras);
  screen_.Finish();
  once_.clear();
}

// At the lowest level the scene is drawn smaller than the interface before it.
void Renderer::DrawScene(const std::vector<SceneCamera*>& cameras) {
  bool smaller = Application::Quality() == 0;
  if (smaller) {
    const int width = static_cast<int>(static_cast<float>(screen_.width) * kLowShare);
    const int height = static_cast<int>(static_cast<float>(screen_.height) * kLowShare);
    if (scene_.width != width || scene_.height != height) scene_.Make(width, height);
    scene_.Clear();
  }
  const auto enlarge = [&] {
    smaller = false;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, scene_.samples);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, screen_.samples);
    glBlitFramebuffer(0, 0, scene_.width, scene_.height, 0, 0, screen_.width, screen_.height, GL_COLOR_BUFFER_BIT,
                      GL_LINEAR);
  };
  for (const SceneCamera* camera : cameras) {
    if (smaller && !camera->target && camera->orthographic) enlarge();
    DrawCamera(*camera, camera->target ? memory_->Of(*camera->target) : smaller ? scene_ : screen_);
  }
  if (smaller) enlarge();
}

void Renderer::DrawNow(const SceneCamera& camera) {
  if (Ready()) DrawCamera(camera, camera.target ? memory_->Of(*camera.target) : ScreenBuffers());
  if (memory_ && !camera.target) screen_.Finish();
}

void Renderer::EndFrame() {
  if (!memory_) return;
  const Vec2 window = Window::Current().pixelSize();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, screen_.finished);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glBlitFramebuffer(0, 0, screen_.width, screen_.height, 0, 0, static_cast<GLint>(window.x),
                    static_cast<GLint>(window.y), GL_COLOR_BUFFER_BIT, GL_LINEAR);
  Window::Current().Show();
}

// One camera.

static constexpr int kMirrorQuality = 2;  // lower levels see the sky's colours in wet ground

void Renderer::DrawCamera(const SceneCamera& camera, TargetBuffers& buffers) {
  if (buffers.width <= 0 || buffers.height <= 0) return;
  View view(++views_, camera);
  std::vector<Item> items = Collect(view);
  FillFlat();
  DrawShadows(view);
  if (Application::Quality() >= kMirrorQuality && !camera.orthographic &&
      std::any_of(items.begin(), items.end(), [](const Item& item) { return item.Mirrors(); })) {
    DrawMirror(view, items, buffers);
    view.mirror = {static_cast<float>(buffers.width), static_cast<float>(buffers.height)};
  }

  glBindFramebuffer(GL_FRAMEBUFFER, buffers.samples);
  glViewport(0, 0, buffers.width, buffers.height);
  if (camera.multisample)
    glEnable(GL_MULTISAMPLE);
  else
    glDisable(GL_MULTISAMPLE);
  glDepthMask(GL_TRUE);
  glClearColor(camera.background.r, camera.background.g, camera.background.b, camera.background.a);
  if (camera.clear != SceneCamera::Clear::Nothing) glClear(GL_DEPTH_BUFFER_BIT);
  if (camera.clear == SceneCamera::Clear::Colour) glClear(GL_COLOR_BUFFER_BIT);

  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glFrontFace(GL_CW);
  bool sky = camera.clear == SceneCamera::Clear::Sky;  // only where nothing solid stands before it
  for (const Item& item : items) {
    if (sky && (item.call || item.queue >= kFirstMixed)) sky = false, DrawSky(view);
    if (item.call) {
      DrawFlat(*item.call, view);
    } else {
      DrawModel(item, view);
      if (item.material->shader()->kind == Shader::Kind::Toon) DrawOutline(item, view);
    }
  }
  if (sky) DrawSky(view);
  glDisable(GL_DEPTH_TEST);
  glDepthMask(GL_TRUE);
  glDisable(GL_CULL_FACE);
  ApplyLooks(camera, buffers);
  if (camera.target) buffers.Finish();
}

static const Material& UsualMaterial() {
  static const Material* usual = new Material("Level/Lit");
  return *usual;
}

void Renderer::AddItem(const View& view, Item item, Vec3 centre, std::vector<Item>& items) {
  if (!item.material || !item.material->shader()) item.material = &UsualMaterial();
  item.distance = Dot(centre - view.eye, view.forward);
  item.queue = item.material->queue();
  if (item.queue < kFirstMixed && item.IsMixed()) item.queue = kFirstMixed;
  items.push_back(std::move(item));
}

// At the lowest level, figures are drawn in fewer triangles where that moves their outline by less than a pixel.
const Mesh& Renderer::MeshFor(const Model& model, const View& view) {
  const Mesh& mesh = *model.part.mesh;
  if (Application::Quality() > 0 || view.camera.orthographic || model.pose.empty()) return mesh;
  const float distance = Distance(model.box.Centre(), view.eye) - Length(model.box.HalfSize());
  const float height = view.camera.TargetSize().y * (view.camera.target ? 1 : kLowShare);
  return distance * view.camera.HalfAtOneMetre() * 2 / height > Mesh::kCoarseness ? mesh.Coarse() : mesh;
}

void Renderer::AddModels(View& view, std::vector<Item>& items) {
  const Sides sides(view.projection * view.view);
  for (const ModelPart* part : Shown::Of<ModelPart>().all()) {
    if (!part->mesh || part->mesh->indices.empty() || !view.camera.Sees(part->object())) continue;
    const Model& model = view.models.emplace_back(*part);
    if (!sides.Touch(model.box)) continue;
    const Mesh& mesh = MeshFor(model, view);
    const bool hasGaps = view.through && view.through->Covers(model.box, part->object().layer);
    for (std::size_t i = 0; i < std::max<std::size_t>(mesh.pieces.size(), 1); ++i) {
      Item item;
      item.mesh = &mesh;
      item.piece = i;
      if (!part->materials.empty()) item.material = part->materials[std::min(i, part->materials.size() - 1)].get();
      item.model = &model;
      item.hasGaps = hasGaps;
      item.layer = part->object().layer;
      item.takesShadow = part->takesShadow;
      AddItem(view, std::move(item), model.box.Centre(), items);
    }
  }
}

void Renderer::AddOnce(const View& view, std::vector<Item>& items) const {
  for (const Once& once : once_) {
    if (!once.mesh || !once.material || !(view.camera.layers >> once.layer & 1)) continue;
    if (once.forOne && once.camera != &view.camera) continue;
    Item item;
    item.mesh = once.mesh.get();
    item.piece = once.piece;
    item.material = once.material.get();
    item.place = once.place;
    item.layer = once.layer;
    AddItem(view, std::move(item), once.place.Point(once.mesh->bounds().Centre()), items);
  }
}

// At the lowest level, in place of shadows: figures darken the ground below them.
void Renderer::AddFootShadows(const View& view) {
  constexpr float kGround = 0.03f, kRadius = 0.62f, kHighest = 3;
  constexpr int kCorners = 12;
  std::vector<Vec3> places;
  for (const Model& model : view.models) {
    Vec3 centre = model.box.Centre();
    const float height = model.box.low.y;
    centre.y = kGround;
    const bool known = std::any_of(places.begin(), places.end(), [&](Vec3 at) { return Distance(at, centre) < 0.4f; });
    if (model.pose.empty() || known || height < -0.5f || height > kHighest) continue;
    places.push_back(centre);
    const auto first = static_cast<std::uint32_t>(flat_.vertices.size());
    const float dark = 0.5f * (1 - std::max(height, 0.0f) / kHighest);
    flat_.vertices.push_back({centre, {}, Packed({0.05f, 0.03f, 0.12f, dark})});
    for (std::uint32_t i = 0; i < kCorners; ++i) {
      const Vec3 out = Euler({0, 360.0f / kCorners * static_cast<float>(i), 0}) * Vec3{0, 0, kRadius};
      flat_.vertices.push_back({centre + out, {}, Packed({0.05f, 0.03f, 0.12f, 0})});
      flat_.indices.insert(flat_.indices.end(), {first, first + 1 + i, first + 1 + (i + 1) % kCorners});
    }
  }
  if (flat_.indices.empty()) return;
  DrawCall call;
  call.queue = kFirstMixed;
  call.indices = static_cast<std::uint32_t>(flat_.indices.size());
  flat_.calls.push_back(call);
}

// All that the camera draws, in the order it is drawn.
std::vector<Renderer::Item> Renderer::Collect(View& view) {
  std::vector<Item> items;
  AddModels(view, items);
  AddOnce(view, items);
  flat_.Clear();
  if (Application::Quality() == 0 && !view.camera.orthographic) AddFootShadows(view);
  for (TriangleSource* source : Shown::Of<TriangleSource>().all()) source->AddTriangles(view.camera, flat_);
  for (const DrawCall& call : flat_.calls) {
    Item item;
    item.call = &call;
    item.queue = call.queue;
    if (call.indices) items.push_back(std::move(item));
  }

  // Near things first hide what lies behind them; mixed ones need what lies behind them to be there.
  std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) {
    if (a.queue != b.queue) return a.queue < b.queue;
    if (!a.call != !b.call) return !a.call;
    if (a.call) return false;
    return a.queue < kFirstMixed ? a.distance < b.distance : a.distance > b.distance;
  });
  return items;
}

static bool ThrowsShadow(const ModelPart& part) {
  if (part.castsShadow) return true;
  const auto& figures = Shown::Of<ShadowTexture>().all();
  return std::any_of(figures.begin(), figures.end(), [&](const ShadowTexture* shadow) {
    const SceneObject* figure = shadow->object().parent();
    return figure && part.object().IsBelow(*figure);
  });
}

// The sun's own picture of what it shines on: how far its light gets. It covers what the camera sees nearby.
void Renderer::DrawShadows(View& view) {
  const SceneCamera& camera = view.camera;
  for (const SceneLight* light : Shown::Of<SceneLight>().all())
    if (light->kind == SceneLight::Kind::Sun && light->castsShadow && light->layers & camera.layers && !view.shadowSun)
      view.shadowSun = light;
  if (!view.shadowSun || Application::Quality() == 0) return;
  std::vector<const Model*> casters;
  for (const Model& model : view.models)
    if (view.shadowSun->layers >> model.part.object().layer & 1 && ThrowsShadow(model.part)) casters.push_back(&model);
  if (casters.empty()) return;

  // Only as deep as there is something to see.
  float deepest = camera.nearPlane;
  for (const Model* model : casters)
    deepest = std::max(deepest, Dot(model->box.Centre() - view.eye, view.forward) + Length(model->box.HalfSize()));
  const SeenBall ball(camera,
                      std::min({deepest, camera.farPlane, camera.orthographic ? camera.farPlane : kShadowReach}));

  constexpr float kBefore = 60;  // metres toward the sun in which models throw shadows into what is seen
  const SunView sun(ball, view.shadowSun->object().World().rotation, camera.orthographic ? 0 : kBefore);
  Matrix half;  // from -1..1 to the texture's 0..1
  half.m = {0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0.5f, 0.5f, 0.5f, 1};
  view.shadowMatrix = half * sun.projection * sun.view;
  view.shadowTexel = sun.texel;

  glBindFramebuffer(GL_FRAMEBUFFER, shadowBuffer_);
  glViewport(0, 0, kShadowSize, kShadowSize);
  glDepthMask(GL_TRUE);
  glEnable(GL_DEPTH_TEST);
  glClear(GL_DEPTH_BUFFER_BIT);
  glEnable(GL_DEPTH_CLAMP);
  glEnable(GL_POLYGON_OFFSET_FILL);
  glPolygonOffset(2, 4);
  for (const int traits : {0, +Program::Skinned}) {
    Program& program = ProgramFor(ShaderCode::kShadow, traits);
    program.Set("uView", sun.view);
    program.Set("uProjection", sun.projection);
  }
  const Sides sides(sun.projection * sun.view);
  for (const Model* model : casters) {
    // Beside the seen space; what lies before it still counts.
    Bounds box = model->box;
    box.Include(box.Centre() + sun.toBall);
    if (!sides.Touch(box)) continue;
    const Mesh& mesh = *model->part.mesh;
    SetMesh(ProgramFor(ShaderCode::kShadow, model->traits()), mesh, model, {});
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(mesh.indices.size()), GL_UNSIGNED_INT, nullptr);
  }
  glDisable(GL_POLYGON_OFFSET_FILL);
  glDisable(GL_DEPTH_CLAMP);
}

// What stands on the ground, as wet ground shows it: upside down, in a picture of half the size.
void Renderer::DrawMirror(const View& view, const std::vector<Item>& items, const TargetBuffers& buffers) {
  const int width = std::max(buffers.width / 2, 1), height = std::max(buffers.height / 2, 1);
  if (mirror_.width != width || mirror_.height != height) mirror_.Make(width, height, false);
  View below(++views_, view.camera);
  below.mirrored = true;
  for (std::size_t i = 4; i < 8; ++i) below.view.m[i] = -below.view.m[i];  // where y was, there is -y
  below.eye.y = -below.eye.y;
  below.shadowMatrix = view.shadowMatrix;
  below.shadowTexel = view.shadowTexel;
  below.shadowSun = view.shadowSun;

  glBindFramebuffer(GL_FRAMEBUFFER, mirror_.samples);
  glViewport(0, 0, width, height);
  glDepthMask(GL_TRUE);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glClear(GL_DEPTH_BUFFER_BIT);
  glFrontFace(GL_CCW);
  DrawSky(below);
  glEnable(GL_CLIP_DISTANCE0);  // the sky has no corners to cut off
  for (const Item& item : items) {
    if (item.call)
      DrawFlat(*item.call, below);
    else if (!item.IsGround())
      DrawModel(item, below);
  }
  glDisable(GL_CLIP_DISTANCE0);
  mirror_.Finish();
  glActiveTexture(GL_TEXTURE2);
  glBindTexture(GL_TEXTURE_2D, mirror_.picture);
  glBindSampler(2, clamped_);
  glGenerateMipmap(GL_TEXTURE_2D);
  glActiveTexture(GL_TEXTURE0);
}

// Binds the mesh and says where it stands: as its model does, or without one at a place.
void Renderer::SetMesh(Program& program, const Mesh& mesh, const Model* model, const Matrix& place) {
  glBindVertexArray(memory_->Of(mesh));
  if (model && !model->pose.empty())
    program.Set("uBones", model->pose.data(), static_cast<int>(std::min(model->pose.size(), Mesh::kMostBones)));
  else
    program.Set("uBones", model ? Matrix(model->part.object().World()) : place);
}

// The sun and the nearest lamps that shine on its layer.
void Renderer::SetLight(Program& program, const Item& item, const View& view) {
  const auto& lights = Shown::Of<SceneLight>().all();
  const std::uint32_t layer = 1u << (item.layer & 31);
  const SceneLight* sun = SunOn(layer);
  SetSun(program, sun, sun ? sun->intensity : lights.empty() ? 1.0f : 0.0f);
  const bool shadowed = view.shadowTexel > 0 && item.takesShadow && sun == view.shadowSun;
  program.Set("uShadowTexel", shadowed ? view.shadowTexel : 0.0f);

  std::vector<const SceneLight*> lamps;
  for (const SceneLight* light : lights)
    if (light->kind == SceneLight::Kind::Lamp && light->layers & layer) lamps.push_back(light);
  const Vec3 place = item.model ? item.model->box.Centre() : item.place.Point({});
  std::stable_sort(lamps.begin(), lamps.end(), [&](const SceneLight* a, const SceneLight* b) {
    return Distance(a->object().World().position, place) < Distance(b->object().World().position, place);
  });
  constexpr std::size_t kLamps = 4;
  static const char* const kPlaces[kLamps] = {"uLamps[0]", "uLamps[1]", "uLamps[2]", "uLamps[3]"};
  static const char* const kColours[kLamps] = {"uLampColours[0]", "uLampColours[1]", "uLampColours[2]",
                                               "uLampColours[3]"};
  const std::size_t count = std::min(lamps.size(), kLamps);
  program.Set("uLampCount", static_cast<int>(count));
  for (std::size_t i = 0; i < count; ++i) {
    const Vec3 at = lamps[i]->object().World().position;
    program.Set(kPlaces[i], Colour{at.x, at.y, at.z, std::max(lamps[i]->range, 0.01f)});
    program.Set(kColours[i], Rgb(lamps[i]->colour, lamps[i]->intensity));
  }
}

bool Renderer::BindTexture(const Texture* texture, bool repeats) {
  glActiveTexture(GL_TEXTURE0);
  const bool isTarget = dynamic_cast<const OffscreenTarget*>(texture);
  const std::uint32_t number = texture ? memory_->Of(*texture) : 0;
  glBindTexture(GL_TEXTURE_2D, number);
  glBindSampler(0, isTarget ? plain_ : repeats ? repeating_ : clamped_);
  return number;
}

static const char* CodeFor(Shader::Kind kind) {
  switch (kind) {
    case Shader::Kind::Toon:
      return ShaderCode::kToon;
    case Shader::Kind::Level:
      return ShaderCode::kLevel;
    case Shader::Kind::Dissolve:
      return ShaderCode::kDissolve;
    case Shader::Kind::Rim:
      return ShaderCode::kRim;
    default:
      return ShaderCode::kPlain;
  }
}

static void DrawPiece(const Mesh& mesh, std::size_t piece) {
  Mesh::Piece range{0, static_cast<std::uint32_t>(mesh.indices.size())};
  if (piece < mesh.pieces.size()) range = mesh.pieces[piece];
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(range.indices), GL_UNSIGNED_INT,
                 reinterpret_cast<const void*>(std::size_t{range.firstIndex} * 4));
}

void Renderer::DrawModel(const Item& item, const View& view) {
  const Material& material = *item.material;
  const Shader& shader = *material.shader();
  const bool textured = BindTexture(material.mainTexture(), true);
  const bool ground = item.IsGround() && Application::Quality() > 0;
  Program& program = ProgramFor(
      CodeFor(shader.kind), item.traits() | (textured ? Program::Textured : 0) | (ground ? Program::Ground : 0), view);
  SetLight(program, item, view);
  if (ground) {
    program.Set("uWet", material.GetNumber("_Wet"));
    program.Set("uTarget", view.mirror);
  }
  SetMesh(program, *item.mesh, item.model, item.place);
  glActiveTexture(GL_TEXTURE1);
  glBindTexture(GL_TEXTURE_2D, shadowMap_);
  glBindSampler(1, 0);

  const bool dissolves = shader.kind == Shader::Kind::Dissolve;
  program.Set("uTint", material.GetColour(dissolves ? "_Main_Tex_Color" : "_Color"));
  program.Set("uWhole", material.GetNumber("_Dissolve_power"));
  program.Set("uLitColour", material.GetColour("_HColor"));
  program.Set("uShadeColour", material.GetColour("_SColor"));
  program.Set("uRimColour", material.GetColour("_RimColor"));
  program.Set("uRim", Vec2{material.GetNumber("_RimMin"), material.GetNumber("_RimMax")});
  Colour emission = material.GetColour("_EmissionColor");
  emission.a = material.GetNumber("_Emission_power");
  program.Set("uEmission", emission);

  const bool mixed = item.IsMixed();
  SetMix(mixed && shader.mix == Shader::Mix::Solid ? Shader::Mix::Blend : shader.mix);
  // A figure hides its own far side, also while it fades; glass and light don't hide anything.
  const bool glass = shader.mix == Shader::Mix::Blend && item.queue >= 3000 && shader.kind != Shader::Kind::Toon;
  glDepthMask(shader.mix == Shader::Mix::Add || glass ? GL_FALSE : GL_TRUE);
  glEnable(GL_CULL_FACE);
  glCullFace(GL_BACK);
  glDepthFunc(shader.above ? GL_ALWAYS : GL_LEQUAL);
  DrawPiece(*item.mesh, item.piece);
  glDepthFunc(GL_LEQUAL);
}

// The model's far side, a little larger.
void Renderer::DrawOutline(const Item& item, const View& view) {
  const Material& material = *item.material;
  Colour colour = material.GetColour("_OutlineColor");
  colour.a *= material.GetColour("_Color").a;
  const float width = material.GetNumber("_Outline");
  if (colour.a <= 0 || width <= 0) return;
  Program& program = ProgramFor(ShaderCode::kOutline, item.traits() | Program::Outline, view);
  SetMesh(program, *item.mesh, item.model, item.place);
  program.Set("uTint", colour);
  program.Set("uOutline", width * 0.0035f);
  SetMix(colour.a < 1 ? Shader::Mix::Blend : Shader::Mix::Solid);
  glCullFace(GL_FRONT);
  DrawPiece(*item.mesh, item.piece);
  glCullFace(GL_BACK);
}

void Renderer::DrawSky(const View& view) {
  const Surroundings& around = PresentSurroundings();
  Program& program = ProgramFor(ShaderCode::kSky);
  Matrix turn = view.view;
  turn.m[12] = turn.m[13] = turn.m[14] = 0;
  program.Set("uToWorld", Inverse(view.projection * turn));
  program.Set("uSkyColour", around.sky);
  program.Set("uHorizon", around.horizon);
  program.Set("uGroundColour", around.ground);
  const SceneLight* sun = SunOn(view.camera.layers);
  SetSun(program, sun, sun ? std::min(sun->intensity, 1.0f) : 1.0f);
  glDisable(GL_BLEND);
  glDisable(GL_CULL_FACE);
  glBindVertexArray(emptyArray_);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

// Triangles of widgets and effects.

void Renderer::FillFlat() {
  if (flat_.vertices.empty()) return;
  auto size = [](const auto& list) { return static_cast<GLsizeiptr>(list.size() * sizeof(list[0])); };
  glBindVertexArray(flatArray_);
  glBindBuffer(GL_ARRAY_BUFFER, flatVertices_);
  glBufferData(GL_ARRAY_BUFFER, size(flat_.vertices), flat_.vertices.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, size(flat_.indices), flat_.indices.data(), GL_STREAM_DRAW);
}

void Renderer::DrawFlat(const DrawCall& call, const View& view) {
  const Material* material = call.material.get();
  const Shader* shader = material ? material->shader() : nullptr;
  const Texture* texture = call.texture ? call.texture.get() : material ? material->mainTexture() : nullptr;
  const float blur = material && call.look != DrawCall::Look::Letters ? material->GetNumber("_Distance") : 0;
  int traits = BindTexture(texture, false) ? Program::Textured : 0;
  if (blur > 0) traits |= Program::Blurs;
  if (call.clip.width > 0) traits |= Program::Clipped;
  if (call.look == DrawCall::Look::Letters) traits |= Program::Letters;
  if (shader && shader->kind == Shader::Kind::ColourDodge) traits |= Program::Dodges;
  if (shader && shader->kind == Shader::Kind::Circle) traits = (traits & Program::Clipped) | Program::Circle;
  Program& program = ProgramFor(ShaderCode::kFlat, traits, view);
  program.Set("uHasAlpha", dynamic_cast<const OffscreenTarget*>(texture) ? 1 : 0);
  program.Set("uTint", material ? material->GetColour("_Color") : Colour());
  program.Set("uBlur", blur);
  program.Set("uHardness", material ? material->GetNumber("_Hardness") : 0.0f);
  program.Set("uClip", Colour{call.clip.x, call.clip.y, call.clip.x + call.clip.width, call.clip.y + call.clip.height});
  program.Set("uSoftness", call.softness);
  SetMix(shader && shader->mix == Shader::Mix::Add ? Shader::Mix::Add : Shader::Mix::Blend);
  glDepthMask(GL_FALSE);
  glDisable(GL_CULL_FACE);
  glBindVertexArray(flatArray_);
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.indices), GL_UNSIGNED_INT,
                 reinterpret_cast<const void*>(std::size_t{call.firstIndex} * 4));
}

// Looks.

namespace {

// All looks that lie over the scene, as one.
struct LookSum {
  bool any = false;
  Colour filter;
  float bloom = 0, vignette = 0, lookupAmount = 0;
  const Texture* lookup = nullptr;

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
    lookup = grading->lookup.get();
    lookupAmount = grading->lookupAmount * weight;
  }
};

}  // namespace

void Renderer::ApplyLooks(const SceneCamera& camera, TargetBuffers& buffers) {
  const LookPass* pass = camera.Own<LookPass>();
  const RadialBlur* blur = camera.Own<RadialBlur>();
  const bool blurs = blur && blur->Live() && blur->strength > 0;
  LookSum sum;
  if (pass && pass->Live())
    for (const LookBlend* blend : Shown::Of<LookBlend>().all())
      if (blend->look && blend->weight > 0 && pass->layers >> blend->object().layer & 1)
        sum.Add(*blend->look, Clamp01(blend->weight));
  if ((!sum.any && !blurs) || Application::Quality() == 0) return;

  buffers.Finish();
  glActiveTexture(GL_TEXTURE1);
  glBindTexture(GL_TEXTURE_2D, sum.lookup ? memory_->Of(*sum.lookup, false) : 0);
  glBindSampler(1, plain_);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, buffers.picture);
  glBindSampler(0, sum.bloom > 0 ? clamped_ : plain_);
  if (sum.bloom > 0) glGenerateMipmap(GL_TEXTURE_2D);
  glBindFramebuffer(GL_FRAMEBUFFER, buffers.samples);
  glDisable(GL_BLEND);
  const int traits = (blurs ? Program::Blurs : 0) | (sum.lookup ? Program::Textured : 0);
  Program& program = ProgramFor(ShaderCode::kLook, traits);
  program.Set("uPicture", 0);
  program.Set("uFilter", sum.filter);
  program.Set("uBloom", sum.bloom);
  program.Set("uVignette", sum.vignette);
  program.Set("uLookupAmount", sum.lookupAmount);
  program.Set("uBlur", blurs ? Vec2{blur->strength, blur->distance} : Vec2());
  glBindVertexArray(emptyArray_);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

// Reading back.

Picture ReadBack(const TargetBuffers& buffers, int x, int y, int width, int height) {
  const int right = std::min(x + width, buffers.width), top = std::min(y + height, buffers.height);
  x = std::max(x, 0);
  y = std::max(y, 0);
  if (!buffers.finished || right <= x || top <= y) return {};
  Picture picture(right - x, top - y);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, buffers.finished);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(x, y, right - x, top - y, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
  return picture;
}

Picture Renderer::ReadScreen(int x, int y, int width, int height) {
  if (!memory_) return {};
  Picture picture = ReadBack(screen_, x, y, width, height);
  for (std::size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;
  return picture;
}

Picture Screen::Read() {
  return Read(0, 0, Width(), Height());
}
Picture Screen::Read(int x, int y, int width, int height) {
  return Renderer::Current().ReadScreen(x, y, width, height);
}

void SceneCamera::DrawNow() {
  Renderer::Current().DrawNow(*this);
}

void DrawOnce(Mesh& mesh, std::size_t piece, Material& material, const Matrix& place, int layer, SceneCamera* camera) {
  Renderer::Current().Add({&mesh, &material, place, piece, layer, camera, camera != nullptr});
}
