/*
 * Draws the cameras' views into buffers and brings the finished picture to the window. Draw sorts
 * the cameras, DrawScene picks the buffers for each, and DrawCamera collects one view's items and
 * draws its shadows and mirror image before the view itself. The picture stays in screen_ until
 * EndFrame copies it to the window, which leaves time for ReadScreen in between. DrawNow draws one
 * camera outside this order. What lies on the card hangs on tools_, which Ready makes once a
 * window is open.
 */
#include "engine/render/Renderer.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/render/CameraView.h"
#include "engine/render/DrawOnce.h"
#include "engine/render/Lighting.h"
#include "engine/render/LookDrawing.h"
#include "engine/render/ModelDrawing.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/Programs.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/ShadowMap.h"
#include "engine/render/Shown.h"
#include "engine/render/TriangleDrawing.h"
#include "engine/render/Window.h"
#include "engine/services/Application.h"

REGISTER_ENGINE_PART(Renderer, Renderer)

struct Renderer::Tools {
  // Members are destroyed in reverse order, so the memory, being first, outlasts the others.
  CardMemory memory;
  Programs programs;
  ShadowMap shadows;
  TriangleDrawing triangles;
  LookDrawing looks;
};

Renderer::Renderer() = default;

Renderer::~Renderer() {
  // The buffers are made only after Ready has made tools_, so without it there is nothing to free.
  if (!tools_) return;
  screen_.Free();
  scene_.Free();
  mirror_.Free();
}

// Window comes behind this part, so the first drawing makes what it needs.
bool Renderer::Ready() {
  if (!Window::Current().open()) return false;
  if (!tools_) tools_ = std::make_unique<Tools>();
  return true;
}

// Draw empties this list when it ends and DrawNow does not, so a camera drawn out of turn leaves
// the clearing to the frame.
void Renderer::Add(DrawnOnce once) {
  once_.push_back(std::move(once));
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
  // Queued items are dropped even when nothing is drawn, or the list would grow for as long as the
  // window is hidden.
  if (!Ready() || Window::Current().hidden()) return once_.clear();
  std::vector<SceneCamera*> cameras = Shown::Of<SceneCamera>().all();
  std::stable_sort(cameras.begin(), cameras.end(), [](const SceneCamera* a, const SceneCamera* b) {
    // Cameras with a texture go first, so that those on the screen can show its new picture in the
    // same frame: one with a texture and depth 5 comes before a screen camera of depth -1. The
    // stable sort keeps the listed order among equal depths.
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
  // Stretches the small scene over the full-size buffers. Clearing the flag makes this happen once
  // and sends later screen cameras straight to screen_. Only colour is copied, not depth.
  const auto enlarge = [&] {
    smaller = false;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, scene_.samples);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, screen_.samples);
    glBlitFramebuffer(0, 0, scene_.width, scene_.height, 0, 0, screen_.width, screen_.height, GL_COLOR_BUFFER_BIT,
                      GL_LINEAR);
  };
  for (const SceneCamera* camera : cameras) {
    // The first orthographic camera on the screen counts as the start of the interface. The scene
    // must be enlarged before it, or the copy would cover what it drew.
    if (smaller && !camera->target && camera->orthographic) enlarge();
    DrawCamera(*camera, camera->target ? tools_->memory.Of(*camera->target) : smaller ? scene_ : screen_);
  }
  // Without an orthographic screen camera the scene has not reached the screen yet.
  if (smaller) enlarge();
}

void Renderer::DrawNow(const SceneCamera& camera) {
  // Unlike Draw, this does not clear the screen buffers first, so what they hold remains except
  // where the camera clears or covers it.
  if (Ready()) DrawCamera(camera, camera.target ? tools_->memory.Of(*camera.target) : ScreenBuffers());
  if (tools_ && !camera.target) screen_.Finish();
}

void Renderer::EndFrame() {
  if (!tools_) return;
  const Vec2 window = Window::Current().pixelSize();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, screen_.finished);
  // Framebuffer 0 is the window's own. The copy stretches the picture to the window's pixels, for
  // instance from 1280 by 720 to 1920 by 1080.
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glBlitFramebuffer(0, 0, screen_.width, screen_.height, 0, 0, static_cast<GLint>(window.x),
                    static_cast<GLint>(window.y), GL_COLOR_BUFFER_BIT, GL_LINEAR);
  Window::Current().Show();
}

// One camera.

static constexpr int kMirrorQuality = 2;  // lower levels see the sky's colours in wet ground

void Renderer::DrawCamera(const SceneCamera& camera, TargetBuffers& buffers) {
  if (buffers.width <= 0 || buffers.height <= 0) return;
  CameraView view(camera);
  const std::vector<DrawnItem> items = view.Collect(once_, tools_->triangles.list);
  // Collect is handed the triangle list, so it is sent after that and before the mirror image or
  // the view draws from it.
  tools_->triangles.Send();
  tools_->shadows.Draw(view, tools_->programs);
  // The mirror image takes a second pass over the items, so it is drawn only if something shows
  // it. Only then does the view get a mirror size.
  if (Application::Quality() >= kMirrorQuality && !camera.orthographic &&
      std::any_of(items.begin(), items.end(), [](const DrawnItem& item) { return item.Mirrors(); })) {
    DrawMirror(view, items, buffers);
    view.mirror = {static_cast<float>(buffers.width), static_cast<float>(buffers.height)};
  }

  // DrawMirror binds a framebuffer and viewport of its own, so those of this camera have to be set
  // after it.
  glBindFramebuffer(GL_FRAMEBUFFER, buffers.samples);
  glViewport(0, 0, buffers.width, buffers.height);
  if (camera.multisample)
    glEnable(GL_MULTISAMPLE);
  else
    glDisable(GL_MULTISAMPLE);
  // Clearing depth obeys the depth mask, so writing must be on before glClear.
  glDepthMask(GL_TRUE);
  glClearColor(camera.background.r, camera.background.g, camera.background.b, camera.background.a);
  // With Sky only depth is cleared: DrawSky later fills the colours where nothing solid stands.
  if (camera.clear != SceneCamera::Clear::Nothing) glClear(GL_DEPTH_BUFFER_BIT);
  if (camera.clear == SceneCamera::Clear::Colour) glClear(GL_COLOR_BUFFER_BIT);

  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glFrontFace(GL_CW);
  bool sky = camera.clear == SceneCamera::Clear::Sky;  // only where nothing solid stands before it
  for (const DrawnItem& item : items) {
    // Mixed items and triangle calls need the sky behind them already, so it is drawn just before
    // the first of these. This relies on the solid items coming first in the list.
    if (sky && (item.call || item.queue >= kFirstMixed)) sky = false, DrawSky(view);
    if (item.call)
      tools_->triangles.Draw(*item.call, view, tools_->programs);
    else
      DrawModel(item, view, tools_->programs, tools_->shadows);
  }
  if (sky) DrawSky(view);
  glDisable(GL_DEPTH_TEST);
  glDepthMask(GL_TRUE);
  glDisable(GL_CULL_FACE);
  tools_->looks.Draw(camera, buffers, tools_->programs);
  if (camera.target) buffers.Finish();
}

// What stands on the ground, as wet ground shows it: upside down, in a picture of half the size.
void Renderer::DrawMirror(const CameraView& view, const std::vector<DrawnItem>& items, const TargetBuffers& buffers) {
  // A side of one pixel would halve to 0, so each keeps at least one.
  const int width = std::max(buffers.width / 2, 1), height = std::max(buffers.height / 2, 1);
  if (mirror_.width != width || mirror_.height != height) mirror_.Make(width, height, false);
  CameraView below(view.camera);
  below.mirrored = true;
  // Elements 4 to 7 are the column that multiplies y, so a point at height 2 is drawn where one at
  // -2 would be. The eye is turned over in the same way.
  for (std::size_t i = 4; i < 8; ++i) below.view.m[i] = -below.view.m[i];  // where y was, there is -y
  below.eye.y = -below.eye.y;
  // The shadows are already drawn for the real view, so the mirrored one takes them over.
  below.shadows = view.shadows;

  glBindFramebuffer(GL_FRAMEBUFFER, mirror_.samples);
  glViewport(0, 0, width, height);
  glDepthMask(GL_TRUE);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glClear(GL_DEPTH_BUFFER_BIT);
  // Turning the picture over reverses the winding of every triangle, so front faces run the other
  // way here. DrawCamera sets the usual order again.
  glFrontFace(GL_CCW);
  DrawSky(below);
  glEnable(GL_CLIP_DISTANCE0);  // the sky has no corners to cut off
  glEnable(GL_CLIP_DISTANCE1);
  for (const DrawnItem& item : items) {
    if (item.call)
      tools_->triangles.Draw(*item.call, below, tools_->programs);
    else if (!item.IsGround())
      DrawModel(item, below, tools_->programs, tools_->shadows);
  }
  glDisable(GL_CLIP_DISTANCE0);
  glDisable(GL_CLIP_DISTANCE1);
  mirror_.Finish();
  // Unit 2 is where Programs points uMirror. The mipmaps are made for the texture bound to the
  // active unit, so that call has to follow directly, before unit 0 becomes active again.
  tools_->memory.Use(mirror_.picture, 2, CardMemory::Clamped);
  glGenerateMipmap(GL_TEXTURE_2D);
  glActiveTexture(GL_TEXTURE0);
}

void Renderer::DrawSky(const CameraView& view) {
  Program& program = tools_->programs.For(ShaderCode::kSky);
  Matrix turn = view.view;
  // Without the shift only the camera's rotation counts, so the sky does not move as the camera
  // travels.
  turn.m[12] = turn.m[13] = turn.m[14] = 0;
  program.Set("uToWorld", Inverse(view.projection * turn));
  SetSky(program, view);
  glDisable(GL_BLEND);
  glDisable(GL_CULL_FACE);
  tools_->memory.FillTarget();
}

Picture Renderer::ReadScreen(int x, int y, int width, int height) {
  if (!tools_) return {};
  Picture picture = screen_.Read(x, y, width, height);
  // Every fourth byte is alpha. Drawing may leave other values there, but a picture of the screen
  // is to be opaque.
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
