#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "engine/render/Matrix.h"

// A program on the graphics card. Values that it doesn't know are passed over.
class Program {
 public:
  // What its code asks for by "#ifdef", in place of a value: drawing in software pays for each branch that it leaves
  // out.
  enum Trait : int {
    Low = 1,
    Textured = 2,
    Skinned = 4,
    Outline = 8,
    Blurs = 16,
    Clipped = 32,
    Dodges = 64,
    Circle = 128,
    Letters = 256,
    Ground = 512,
    Mirrored = 1024,
    Lit = 2048,  // at the corners, in place of each pixel
    Gaps = 4096,
    Lamps = 8192  // some shine on it
  };

  Program(std::string_view vertexCode, std::string_view pixelCode, int traits);
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  void Use();
  void Set(const char* name, int value);
  void Set(const char* name, float value);
  void Set(const char* name, Vec2 value);
  void Set(const char* name, Vec3 value);
  void Set(const char* name, Colour value);
  void Set(const char* name, const Matrix& value) { Set(name, &value, 1); }
  void Set(const char* name, const Matrix* values, int count);

  std::uint64_t view = 0;  // the renderer's last one whose values it has

 private:
  int Find(const char* name);
  std::uint32_t program_ = 0;
  std::map<std::string, int, std::less<>> places_;
};

// The engine's own code for the graphics card. Each piece is whole but for what stands before it here.
namespace ShaderCode {
extern const char* const kSeen;          // from where and through which fog: stands before models' corners and pixels
extern const char* const kModelCorner;   // places a corner of a model
extern const char* const kFlatCorner;    // one of the triangles in a draw list
extern const char* const kScreenCorner;  // one of three that cover the target
extern const char* const kLight;         // sun, shadows, lamps, fog: stands before the next five
extern const char* const kToon;
extern const char* const kLevel;
extern const char* const kPlain;
extern const char* const kDissolve;
extern const char* const kRim;
extern const char* const kOutline;
extern const char* const kShadow;
extern const char* const kSky;
extern const char* const kFlat;  // widgets, letters and effects
extern const char* const kGlow;  // of the bright places in a finished picture, by its smaller copies
extern const char* const kLook;  // what is done to a finished picture
}  // namespace ShaderCode
