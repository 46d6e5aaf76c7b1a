/*
 * Builds a shader program at the first request for its pixel code and traits, and later hands back
 * the same one, already in use. The simple For chooses the corner code and what goes before the
 * pixel code. The one with a view calls it first and then sets the camera's values, unless the
 * program already has those of that view.
 */
#include "engine/render/Programs.h"

#include "engine/render/CameraView.h"
#include "engine/render/Lighting.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SeeThrough.h"
#include "engine/services/Application.h"

// The key holds the address of the pixel code and not its text, so callers must pass the
// ShaderCode constants themselves.
Program& Programs::For(const char* pixelCode, int traits) {
  const bool cheaper =
      pixelCode == ShaderCode::kLevel || pixelCode == ShaderCode::kToon || pixelCode == ShaderCode::kOutline;
  // The traits change before the lookup, so programs for quality 0 are kept apart from those for
  // higher levels.
  if (Application::Quality() == 0) traits |= Program::Low | (cheaper ? Program::Lit : 0);
  auto& program = programs_[{pixelCode, traits}];
  if (program) return program->Use(), *program;
  const bool flat = pixelCode == ShaderCode::kFlat;
  const bool screen = pixelCode == ShaderCode::kSky || pixelCode == ShaderCode::kGlow || pixelCode == ShaderCode::kLook;
  const bool lit = !flat && !screen && pixelCode != ShaderCode::kShadow;
  const std::string seen = ShaderCode::kSeen;
  program = std::make_unique<Program>(flat     ? ShaderCode::kFlatCorner
                                      : screen ? ShaderCode::kScreenCorner
                                               : seen + ShaderCode::kModelCorner,
                                      lit ? seen + ShaderCode::kLight + pixelCode : pixelCode, traits);
  program->Use();
  // These are texture units. A uniform keeps its value with its program, so setting them once is
  // enough.
  program->Set("uTexture", 0);
  program->Set("uShadow", 1);
  program->Set("uLookup", 1);
  program->Set("uMirror", 2);
  program->Set("uGlow", 2);
  return *program;
}

Program& Programs::For(const char* pixelCode, int traits, const CameraView& view) {
  Program& program = For(pixelCode, traits | (view.mirrored ? Program::Mirrored : 0));
  // The exchange stores the new number and returns the old one. A view's values must be final
  // before a program first takes them, as the same number does not send them again.
  if (std::exchange(program.view, view.number) == view.number) return program;
  program.Set("uView", view.view);
  program.Set("uProjection", view.projection);
  program.Set("uAspect", view.aspect);
  program.Set("uEye", view.eye);
  program.Set("uForward", view.forward);
  program.Set("uFlatView", view.camera.orthographic ? 1 : 0);
  program.Set("uShadowMatrix", view.shadows.matrix);
  SetSurroundings(program, view);
  // This is how far the near plane lies along the view's forward direction: a camera at z 5
  // looking along z with a near plane of 0.1 gives 5.1.
  if (view.mirrored)
    program.Set("uNearest", Dot(view.camera.object().World().position, view.forward) + view.camera.nearPlane);
  if (view.through && view.through->whom) program.Set("uSeen", view.through->Place());
  return program;
}
