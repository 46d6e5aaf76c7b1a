#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

struct Picture;
struct StoredFile;
struct hb_blob_t;

// A type face from the bytes of a font file. What it lacks is taken from the default font.
class Font : public Asset {
 public:
  Font();  // without letters
  explicit Font(const std::string& path, int face = 0);
  ~Font() override;
  bool Load(std::string file, int face = 0);  // the bytes of a font file; false when they are none
  bool Load(const StoredFile& file);
  bool usable() const;

  static Font& Default();  // of this system: Latin, Korean, Japanese and Chinese
  static Font& DefaultBold();

  // For labels. Measures are shares of the font size; advance and shift lead to the next letter and to this one's
  // place.
  struct Letter {
    std::uint32_t glyph = 0, character = 0;  // its number in the font, and that of its character in the text
    float advance = 0;
    Vec2 shift;
  };
  bool Has(char32_t character) const;
  void Shape(std::u32string_view text, std::vector<Letter>& letters) const;
  // Draws a letter of that many pixels; corner: from the pen to the picture's lower left corner. Empty for spaces.
  Picture Draw(std::uint32_t glyph, int pixels, int& left, int& bottom) const;
  std::uint32_t number() const { return number_; }  // of all fonts of a run

 private:
  struct Face;
  bool Open(hb_blob_t* blob, int face);
  std::unique_ptr<Face> face_;
  std::uint32_t number_;
};
