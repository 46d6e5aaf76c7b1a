/*
 * Keeps OpenGL's copies of textures, meshes and targets, one entry for each asset by its address.
 * The Of methods make a copy when it is first asked for and send it again when the asset's version
 * or size has changed; Drop has to run before an address can be used by another asset. A target is
 * drawn into its samples, Finish merges them into the picture, and only then can it be shown or
 * read. All of it needs a current OpenGL context.
 */
#include "engine/render/CardMemory.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>

#include "engine/render/Mesh.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/services/Application.h"

CardMemory* CardMemory::current_ = nullptr;

static std::uint32_t Sampler(GLint wrap, GLint smaller, float sharper) {
  std::uint32_t sampler = 0;
  glGenSamplers(1, &sampler);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, wrap);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, wrap);
  glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, smaller);
  glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  // A bias below 0 picks a larger picture of the mipmap chain, which looks sharper.
  glSamplerParameterf(sampler, GL_TEXTURE_LOD_BIAS, -sharper);
  return sampler;
}

// Sampling indexes this array, so the order must be that of its values. The last sampler does
// without mipmaps, since targets have none and would be incomplete textures with the other two.
CardMemory::CardMemory()
    : samplers_{Sampler(GL_REPEAT, GL_LINEAR_MIPMAP_LINEAR, 0.3f),
                Sampler(GL_CLAMP_TO_EDGE, GL_LINEAR_MIPMAP_LINEAR, 0.5f), Sampler(GL_CLAMP_TO_EDGE, GL_LINEAR, 0)} {
  // Core OpenGL draws only with a vertex array bound, even when nothing is read from it.
  glGenVertexArrays(1, &emptyArray_);
  current_ = this;
}

CardMemory::~CardMemory() {
  for (auto& [asset, entry] : entries_) Free(entry);
  current_ = nullptr;
}

void CardMemory::Drop(const Object& asset) {
  auto found = entries_.find(&asset);
  if (found == entries_.end()) return;
  Free(found->second);
  entries_.erase(found);
}

// OpenGL ignores 0 in these deletes, so an entry may hold just a texture, a mesh or a target.
void CardMemory::Free(Entry& entry) {
  glDeleteTextures(1, &entry.texture);
  glDeleteVertexArrays(1, &entry.array);
  glDeleteBuffers(1, &entry.vertices);
  glDeleteBuffers(1, &entry.indices);
  entry.target.Free();
}

std::uint32_t CardMemory::Of(const Texture& texture, bool smaller) {
  if (const auto* target = dynamic_cast<const OffscreenTarget*>(&texture)) return Of(*target).picture;
  Entry& entry = entries_[&texture];
  if (entry.version != texture.version()) {
    // The entry keeps its old version, so the next call tries again.
    if (texture.picture().empty()) return 0;
    if (!entry.texture) glGenTextures(1, &entry.texture);
    glBindTexture(GL_TEXTURE_2D, entry.texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.width(), texture.height(), 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 texture.picture().pixels.data());
    texture.LetGo();
    entry.version = texture.version();
    entry.hasSmaller = false;
  }
  // Made only when asked for, and again after each new picture.
  if (smaller && !entry.hasSmaller) {
    glBindTexture(GL_TEXTURE_2D, entry.texture);
    glGenerateMipmap(GL_TEXTURE_2D);
    entry.hasSmaller = true;
  }
  return entry.texture;
}

std::uint32_t CardMemory::Of(const Mesh& mesh) {
  Entry& entry = entries_[&mesh];
  if (entry.version == mesh.version()) return entry.array;
  if (!entry.array) {
    glGenVertexArrays(1, &entry.array);
    glGenBuffers(1, &entry.vertices);
    glGenBuffers(1, &entry.indices);
  }
  auto size = [](const auto& list) { return static_cast<GLsizeiptr>(list.size() * sizeof(list[0])); };
  // Bound first, since it remembers the index buffer and, with each pointer call, the vertex
  // buffer bound at that time.
  glBindVertexArray(entry.array);
  glBindBuffer(GL_ARRAY_BUFFER, entry.vertices);
  glBufferData(GL_ARRAY_BUFFER, size(mesh.vertices), mesh.vertices.data(), GL_STATIC_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, entry.indices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, size(mesh.indices), mesh.indices.data(), GL_STATIC_DRAW);

  auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
  constexpr GLsizei kStep = sizeof(MeshVertex);
  for (GLuint i = 0; i < 6; ++i) glEnableVertexAttribArray(i);
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, kStep, at(offsetof(MeshVertex, position)));
  glVertexAttribPointer(1, 3, GL_FLOAT, GL_FALSE, kStep, at(offsetof(MeshVertex, normal)));
  glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, kStep, at(offsetof(MeshVertex, uv)));
  // Bytes reach the shader as 0 to 1, 255 being 1, and so do the weights; the bones between them
  // stay whole numbers.
  glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, kStep, at(offsetof(MeshVertex, colour)));
  glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, kStep, at(offsetof(MeshVertex, bones)));
  glVertexAttribPointer(5, 4, GL_UNSIGNED_BYTE, GL_TRUE, kStep, at(offsetof(MeshVertex, weights)));
  entry.version = mesh.version();
  return entry.array;
}

TargetBuffers& CardMemory::Of(const OffscreenTarget& target) {
  TargetBuffers& buffers = entries_[&target].target;
  // A new size makes new buffers, and what was drawn before is lost.
  if (buffers.width != target.width() || buffers.height != target.height())
    buffers.Make(target.width(), target.height());
  return buffers;
}

void CardMemory::Use(std::uint32_t texture, std::uint32_t unit, Sampling sampling) const {
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(GL_TEXTURE_2D, texture);
  glBindSampler(unit, samplers_[sampling]);
}

bool CardMemory::Use(const Texture* texture, bool repeats) {
  glActiveTexture(GL_TEXTURE0);  // a new texture is sent by way of it
  // Null gives false here and number 0 below, so the result tells the caller that there is nothing
  // to show.
  const bool isTarget = dynamic_cast<const OffscreenTarget*>(texture);
  const std::uint32_t number = texture ? Of(*texture) : 0;
  Use(number, 0, isTarget ? Plain : repeats ? Repeating : Clamped);
  return number;
}

void CardMemory::FillTarget() const {
  glBindVertexArray(emptyArray_);
  // No buffer feeds this: the vertex shader has to place the three corners from their number
  // alone.
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

// Targets.

void TargetBuffers::Make(int newWidth, int newHeight, bool smooth) {
  Free();
  width = newWidth;
  height = newHeight;
  GLint most = 0;
  glGetIntegerv(GL_MAX_SAMPLES, &most);
  quality = Application::Quality();
  // 0 means plain storage. Otherwise 4 samples at most: a card that can do 8 gives 4, one that can
  // do 2 gives 2.
  const GLsizei count = quality == 0 || !smooth ? 0 : std::min(most, 4);

  glGenRenderbuffers(1, &colour);
  glBindRenderbuffer(GL_RENDERBUFFER, colour);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, count, GL_RGBA8, width, height);
  glGenRenderbuffers(1, &depth);
  glBindRenderbuffer(GL_RENDERBUFFER, depth);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, count, GL_DEPTH_COMPONENT24, width, height);
  glGenFramebuffers(1, &samples);
  glBindFramebuffer(GL_FRAMEBUFFER, samples);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colour);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
  // New storage holds anything until it is cleared; this colour serves the second clear below too.
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);

  glGenTextures(1, &picture);
  glBindTexture(GL_TEXTURE_2D, picture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  glGenFramebuffers(1, &finished);
  glBindFramebuffer(GL_FRAMEBUFFER, finished);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
  glClear(GL_COLOR_BUFFER_BIT);
}

void TargetBuffers::DrawIntoPicture() {
  // Needs a depth buffer made without extra samples, as all attachments must have the same count.
  // It may run once after Make, since samples is then the same framebuffer as finished.
  glDeleteFramebuffers(1, &samples);
  glDeleteRenderbuffers(1, &colour);
  colour = 0;
  samples = finished;
  glBindFramebuffer(GL_FRAMEBUFFER, finished);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
}

// After DrawIntoPicture both framebuffers have one number, and OpenGL ignores the second delete.
void TargetBuffers::Free() {
  glDeleteFramebuffers(1, &samples);
  glDeleteFramebuffers(1, &finished);
  glDeleteRenderbuffers(1, &colour);
  glDeleteRenderbuffers(1, &depth);
  glDeleteTextures(1, &picture);
  *this = {};
}

void TargetBuffers::Clear() const {
  glBindFramebuffer(GL_FRAMEBUFFER, samples);
  glClearColor(0, 0, 0, 1);
  // Colour only: the depth buffer keeps what it holds.
  glClear(GL_COLOR_BUFFER_BIT);
}

void TargetBuffers::Finish() const {
  // After DrawIntoPicture the picture already has everything.
  if (samples == finished) return;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, samples);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, finished);
  // Merges the samples of each pixel into one, which needs equal sizes on both sides.
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

Picture TargetBuffers::Read(int x, int y, int wide, int high) const {
  // Worked out before x and y are raised to 0, or the part would grow: x = -10 with wide 30 ends
  // at 20, not at 30.
  const int right = std::min(x + wide, width), top = std::min(y + high, height);
  x = std::max(x, 0);
  y = std::max(y, 0);
  if (!finished || right <= x || top <= y) return {};
  Picture picture(right - x, top - y);
  // Reads the merged picture, so Finish has to come first when there are separate samples.
  glBindFramebuffer(GL_READ_FRAMEBUFFER, finished);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(x, y, right - x, top - y, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
  return picture;
}
