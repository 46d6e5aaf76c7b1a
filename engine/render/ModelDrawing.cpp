/*
 * Draws one piece of a model with OpenGL, and for toon shaders an outline around it. DrawModel
 * chooses a program by the shader's kind and the item's traits, hands over light, bones and the
 * material's values, sets blending and depth, and draws. The outline comes second and relies on
 * the depth and culling state that DrawModel has set. An item needs a material that has a shader.
 */
#include "engine/render/ModelDrawing.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/render/CameraView.h"
#include "engine/render/CardMemory.h"
#include "engine/render/Lighting.h"
#include "engine/render/ModelPart.h"
#include "engine/render/Programs.h"
#include "engine/render/ShadowMap.h"
#include "engine/services/Application.h"

void SetMix(Shader::Mix mix) {
  if (mix == Shader::Mix::Solid) return glDisable(GL_BLEND);
  glEnable(GL_BLEND);
  const GLenum below = mix == Shader::Mix::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
  // Alpha has factors of its own. Add leaves the target's alpha alone, while Blend lets cover
  // build up: 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75.
  glBlendFuncSeparate(GL_SRC_ALPHA, below, mix == Shader::Mix::Add ? GL_ZERO : GL_ONE, below);
}

void SetMesh(Program& program, const Mesh& mesh, const DrawnModel* model, const Matrix& place) {
  glBindVertexArray(CardMemory::current()->Of(mesh));
  if (model && !model->pose.empty())
    program.Set("uBones", model->pose.data(), static_cast<int>(std::min(model->pose.size(), Mesh::kMostBones)));
  else
    program.Set("uBones", model ? Matrix(model->part.object().World()) : place);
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
  // The whole mesh is drawn when it has no pieces, and also when the piece's number is beyond the
  // last one.
  Mesh::Piece range{0, static_cast<std::uint32_t>(mesh.indices.size())};
  if (piece < mesh.pieces.size()) range = mesh.pieces[piece];
  // The count is in indices but the start is in bytes: a piece that begins at index 36 starts at
  // byte 144.
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(range.indices), GL_UNSIGNED_INT,
                 reinterpret_cast<const void*>(std::size_t{range.firstIndex} * 4));
}

// The model's far side, a little larger.
static void DrawOutline(const DrawnItem& item, const CameraView& view, Programs& programs) {
  const Material& material = *item.material;
  Colour colour = material.GetColour("_OutlineColor");
  // The outline fades along with the figure, and is left out once either alpha reaches 0.
  colour.a *= material.GetColour("_Color").a;
  const float width = material.GetNumber("_Outline");
  if (colour.a <= 0 || width <= 0) return;
  Program& program = programs.For(ShaderCode::kOutline, item.traits() | Program::Outline, view);
  SetMesh(program, *item.outline, item.model, item.place);
  program.Set("uTint", colour);
  program.Set("uOutline", width * 0.0035f);
  SetMix(colour.a < 1 ? Shader::Mix::Blend : Shader::Mix::Solid);
  // With the near faces left out, only the far side of the swollen shape is drawn. The model's own
  // depth covers its middle, so a rim remains.
  glCullFace(GL_FRONT);
  DrawPiece(*item.outline, item.piece);
  glCullFace(GL_BACK);
}

void DrawModel(const DrawnItem& item, const CameraView& view, Programs& programs, const ShadowMap& shadows) {
  const Material& material = *item.material;
  const Shader& shader = *material.shader();
  // The answer decides the Textured trait, so it is needed before the program is chosen.
  const bool textured = CardMemory::current()->Use(material.mainTexture(), true);
  const bool ground = item.IsGround() && Application::Quality() > 0;
  const int traits = item.traits() | (textured ? Program::Textured : 0) | (ground ? Program::Ground : 0) |
                     (LampsOn(item.layer) ? Program::Lamps : 0);
  Program& program = programs.For(CodeFor(shader.kind), traits, view);
  SetLight(program, item, view);
  if (ground) {
    program.Set("uWet", material.GetNumber("_Wet"));
    program.Set("uTarget", view.mirror);
  }
  SetMesh(program, *item.mesh, item.model, item.place);
  shadows.Use();

  const bool dissolves = shader.kind == Shader::Kind::Dissolve;
  // Dissolving shaders keep their tint under another name.
  program.Set("uTint", material.GetColour(dissolves ? "_Main_Tex_Color" : "_Color"));
  program.Set("uWhole", material.GetNumber("_Dissolve_power"));
  program.Set("uLitColour", material.GetColour("_HColor"));
  program.Set("uShadeColour", material.GetColour("_SColor"));
  program.Set("uRimColour", material.GetColour("_RimColor"));
  program.Set("uRim", Vec2{material.GetNumber("_RimMin"), material.GetNumber("_RimMax")});
  Colour emission = material.GetColour("_EmissionColor");
  // The strength travels in the colour's alpha.
  emission.a = material.GetNumber("_Emission_power");
  program.Set("uEmission", emission);

  const bool mixed = item.IsMixed();
  // A solid shader has to blend while its item is mixed; the others keep their own way.
  SetMix(mixed && shader.mix == Shader::Mix::Solid ? Shader::Mix::Blend : shader.mix);
  // A figure hides its own far side, also while it fades; glass and light don't hide anything.
  const bool glass = shader.mix == Shader::Mix::Blend && item.queue >= 3000 && shader.kind != Shader::Kind::Toon;
  // Looks at the shader's own mix, so a solid figure that blends for now still writes depth. The
  // mask isn't put back afterwards; each call sets it afresh.
  glDepthMask(shader.mix == Shader::Mix::Add || glass ? GL_FALSE : GL_TRUE);
  glEnable(GL_CULL_FACE);
  glCullFace(GL_BACK);
  glDepthFunc(shader.above ? GL_ALWAYS : GL_LEQUAL);
  DrawPiece(*item.mesh, item.piece);
  // Put back before the outline, which must be hidden by the model even if that was drawn above
  // everything.
  glDepthFunc(GL_LEQUAL);
  if (shader.kind == Shader::Kind::Toon && !view.mirrored) DrawOutline(item, view, programs);
}
