#pragma once
#include <array>
#include <cstdint>
#include <unordered_map>

#include "engine/render/Picture.h"

class Mesh;
class Object;
class OffscreenTarget;
class Texture;

// What cameras draw into: several samples for each pixel, and the finished picture beside them.
struct TargetBuffers {
  int width = 0, height = 0;
  int quality = 0;                                   // that they were made for; the lowest has one sample a pixel
  std::uint32_t samples = 0, colour = 0, depth = 0;  // the frame buffer and its stores
  std::uint32_t finished = 0, picture = 0;           // the frame buffer and its texture
  void Make(int newWidth, int newHeight, bool smooth = true);  // smooth: with several samples
  void DrawIntoPicture();  // without samples of its own: saves a copy, but looks can't read what they change
  void Free();
  void Clear() const;                                    // to black
  void Finish() const;                                   // brings the samples into the picture
  Picture Read(int x, int y, int wide, int high) const;  // of the finished picture, as far as there is one
};

// What textures, meshes and targets have on the graphics card. They tell when they go; a changed one is sent anew.
class CardMemory {
 public:
  enum Sampling : std::uint8_t { Repeating, Clamped, Plain };  // plain: never looks at smaller copies

  CardMemory();
  ~CardMemory();
  static void Forget(const Object& asset) {
    if (current_) current_->Drop(asset);
  }
  static CardMemory* current() { return current_; }

  std::uint32_t Of(const Texture& texture, bool smaller = true);  // smaller: with its smaller copies, for far away
  std::uint32_t Of(const Mesh& mesh);                             // its vertex array
  TargetBuffers& Of(const OffscreenTarget& target);

  bool Use(const Texture* texture, bool repeats);  // as that of the next thing drawn; false when it has no picture yet
  void Use(std::uint32_t texture, std::uint32_t unit, Sampling sampling) const;
  void FillTarget() const;  // by the program in use, which needs no mesh

 private:
  struct Entry {
    std::uint32_t version = 0;
    std::uint32_t texture = 0;
    bool hasSmaller = false;
    std::uint32_t array = 0, vertices = 0, indices = 0;
    TargetBuffers target;
  };
  void Drop(const Object& asset);
  static void Free(Entry& entry);

  static CardMemory* current_;
  std::unordered_map<const Object*, Entry> entries_;
  std::array<std::uint32_t, 3> samplers_{};
  std::uint32_t emptyArray_ = 0;
};
