/*
 * Uploads a camera's triangles to the graphics card and draws them one call at a time. The list is
 * filled first, Send copies it into the two buffers that the constructor made, and Draw then picks
 * a program from the call's look, material, texture and clip and draws its stretch of the indices.
 * A changed list needs another Send, since Draw reads only what is on the card.
 */
#include "engine/render/TriangleDrawing.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "engine/render/CameraView.h"
#include "engine/render/CardMemory.h"
#include "engine/render/ModelDrawing.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/Programs.h"

TriangleDrawing::TriangleDrawing() {
  glGenVertexArrays(1, &array_);
  glGenBuffers(1, &vertices_);
  glGenBuffers(1, &indices_);
  // The vertex array remembers the index buffer and the layout below, but not the GL_ARRAY_BUFFER
  // binding: Send has to repeat that one.
  glBindVertexArray(array_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
  auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
  for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(DrawVertex), at(offsetof(DrawVertex, position)));
  glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(DrawVertex), at(offsetof(DrawVertex, uv)));
  // Normalised: a colour byte of 255 reaches the shader as 1.0.
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(DrawVertex), at(offsetof(DrawVertex, colour)));
}

void TriangleDrawing::Send() const {
  if (list.vertices.empty()) return;
  auto size = [](const auto& list) { return static_cast<GLsizeiptr>(list.size() * sizeof(list[0])); };
  glBindVertexArray(array_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBufferData(GL_ARRAY_BUFFER, size(list.vertices), list.vertices.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, size(list.indices), list.indices.data(), GL_STREAM_DRAW);
}

void TriangleDrawing::Draw(const DrawCall& call, const CameraView& view, Programs& programs) const {
  const Material* material = call.material.get();
  const Shader* shader = material ? material->shader() : nullptr;
  const Texture* texture = call.texture ? call.texture.get() : material ? material->mainTexture() : nullptr;
  const float blur = material && call.look != DrawCall::Look::Letters ? material->GetNumber("_Distance") : 0;
  int traits = CardMemory::current()->Use(texture, false) ? Program::Textured : 0;
  if (blur > 0) traits |= Program::Blurs;
  if (call.clip.width > 0) traits |= Program::Clipped;
  if (call.look == DrawCall::Look::Letters) traits |= Program::Letters;
  if (shader && shader->kind == Shader::Kind::ColourDodge) traits |= Program::Dodges;
  // A circle keeps only its clipping: Textured, Clipped and Blurs become Clipped and Circle.
  if (shader && shader->kind == Shader::Kind::Circle) traits = (traits & Program::Clipped) | Program::Circle;
  Program& program = programs.For(ShaderCode::kFlat, traits, view);
  program.Set("uHasAlpha", dynamic_cast<const OffscreenTarget*>(texture) ? 1 : 0);
  program.Set("uTint", material ? material->GetColour("_Color") : Colour());
  program.Set("uBlur", blur);
  program.Set("uHardness", material ? material->GetNumber("_Hardness") : 0.0f);
  // As two corners: x 10, y 20, width 30, height 40 become 10, 20, 40, 60.
  program.Set("uClip", Colour{call.clip.x, call.clip.y, call.clip.x + call.clip.width, call.clip.y + call.clip.height});
  program.Set("uSoftness", call.softness);
  SetMix(shader && shader->mix == Shader::Mix::Add ? Shader::Mix::Add : Shader::Mix::Blend);
  glDepthMask(GL_FALSE);
  glDisable(GL_CULL_FACE);
  glBindVertexArray(array_);
  // The offset is in bytes, four for each index: firstIndex 6 starts at byte 24.
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.indices), GL_UNSIGNED_INT,
                 reinterpret_cast<const void*>(std::size_t{call.firstIndex} * 4));
}
