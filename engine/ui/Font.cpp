/*
 * Reads font files with two libraries over the same bytes: HarfBuzz turns text into glyph numbers
 * and places, FreeType draws a glyph as a picture. Each way of loading makes a blob and hands it
 * to a Face, which owns it along with both libraries' objects. A font that didn't open has no
 * letters, shapes nothing and draws empty pictures.
 */
#include "engine/ui/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>
#include <hb.h>

#include <array>
#include <filesystem>

#include "engine/assets/AssetKind.h"
#include "engine/base/Log.h"
#include "engine/render/Picture.h"

// The drawer reads the blob's bytes in place, so the blob must live at least as long.
struct Font::Face {
  hb_blob_t* blob = nullptr;
  hb_font_t* shaper = nullptr;
  FT_Face drawer = nullptr;
  // Font units in one em: an advance of 500 in a font of 1000 is 0.5 of the font size.
  float unitsPerSize = 1;
  int pixels = 0;  // that the drawer is set to

  bool Open(int index);
  ~Face();
};

static FT_Library Library() {
  static FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

// Needs the blob to be set. The shaper is made only after the drawer has opened, so a drawer means
// that both are there.
bool Font::Face::Open(int index) {
  unsigned length = 0;
  const char* bytes = hb_blob_get_data(blob, &length);
  if (!length || FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(bytes), static_cast<FT_Long>(length),
                                    index, &drawer)) {
    drawer = nullptr;
    return false;
  }
  hb_face_t* face = hb_face_create(blob, static_cast<unsigned>(index));
  shaper = hb_font_create(face);
  unitsPerSize = static_cast<float>(hb_face_get_upem(face));
  // The shaper holds a reference of its own to the face.
  hb_face_destroy(face);
  return true;
}

// The drawer goes before the bytes that it reads. The other two calls accept null, as a failed
// Open leaves the shaper.
Font::Face::~Face() {
  if (drawer) FT_Done_Face(drawer);
  hb_font_destroy(shaper);
  hb_blob_destroy(blob);
}

static std::uint32_t NextNumber() {
  static std::uint32_t last = 0;
  return ++last;
}

Font::Font() : face_(std::make_unique<Face>()), number_(NextNumber()) {}

// Whether all tables that a font file lists lie in it. The library opens fonts that broke off, and lacks their letters.
static bool HasAllTables(std::string_view file, int face) {
  auto number = [&](std::size_t at, std::size_t bytes) {
    std::size_t value = 0;
    // Numbers are big-endian. Bytes beyond the end read as 0xFF, so a table record that lies
    // wholly beyond it can't pass the check below.
    for (std::size_t i = at; i < at + bytes; ++i) value = value << 8 | (i < file.size() ? std::uint8_t(file[i]) : 0xFF);
    return value;
  };
  constexpr std::size_t kFaces = 12, kTables = 12, kTable = 16;
  // A collection lists where its faces begin: the entry of face 2 stands at byte 12 + 4 * 2 = 20.
  // Another file holds one face, from byte 0.
  const std::size_t start = file.starts_with("ttcf") ? number(kFaces + 4 * static_cast<std::size_t>(face), 4) : 0;
  const std::size_t count = number(start + 4, 2);
  for (std::size_t i = 0; i < count; ++i) {
    const std::size_t table = start + kTables + i * kTable;
    // A record has the table's offset at its byte 8 and the length at byte 12.
    if (number(table + 8, 4) + number(table + 12, 4) > file.size()) return false;
  }
  return true;
}

// Takes over the caller's reference to the blob, even when it fails. The new Face drops what was
// loaded before; without a drawer the font is unusable.
bool Font::Open(hb_blob_t* blob, int face) {
  face_ = std::make_unique<Face>();
  // Glyph numbers of the old bytes mean nothing in the new ones, so the font gets another number.
  number_ = NextNumber();
  face_->blob = blob;
  unsigned length = 0;
  const char* bytes = hb_blob_get_data(blob, &length);
  return HasAllTables({bytes, length}, face) && face_->Open(face);
}

bool Font::Load(std::string file, int face) {
  // The blob points into this string, which therefore stays on the heap until the last reference
  // goes and the callback deletes it.
  auto* kept = new std::string(std::move(file));
  return Open(hb_blob_create(kept->data(), static_cast<unsigned>(kept->size()), HB_MEMORY_MODE_READONLY, kept,
                             [](void* bytes) { delete static_cast<std::string*>(bytes); }),
              face);
}

bool Font::Load(const StoredFile& file) {
  hb_blob_t* archive = hb_blob_create_from_file(file.archive.c_str());  // mapped: only what is used gets read
  hb_blob_t* part =
      hb_blob_create_sub_blob(archive, static_cast<unsigned>(file.start), static_cast<unsigned>(file.length));
  // The part holds its own reference to the archive's blob.
  hb_blob_destroy(archive);
  return Open(part, 0);
}

static bool LoadFont(Font& font, AssetFile& file, std::string& error) {
  if (file.stored ? font.Load(file.stored) : font.Load(std::move(file.content))) return true;
  error = "it is no font, or a damaged one";
  return false;
}
REGISTER_ASSET_KIND(Font, LoadFont, ".ttf", ".otf", ".ttc")

Font::Font(const std::string& path, int face) : face_(std::make_unique<Face>()), number_(NextNumber()) {
  face_->blob = hb_blob_create_from_file(path.c_str());  // mapped: only what is used gets read
  // A failure here shows only in usable().
  face_->Open(face);
}

Font::~Font() = default;

bool Font::usable() const {
  return face_->drawer;
}

static std::string FirstFile(std::initializer_list<const char*> paths) {
  for (const char* path : paths)
    if (std::filesystem::exists(path)) return path;
  LogErrorOnce("this system has none of the usual fonts");
  return {};
}

// Opened at the first call and kept for the run. If no file is found, the path is empty and the
// font unusable.
Font& Font::Default() {
  static Font font(FirstFile({"/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
                              "/usr/share/fonts/noto-cjk/NotoSansCJK-Regular.ttc",
                              "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"}));
  return font;
}

Font& Font::DefaultBold() {
  static Font font(FirstFile({"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc",
                              "/usr/share/fonts/noto-cjk/NotoSansCJK-Bold.ttc",
                              "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf"}));
  return font;
}

bool Font::Has(char32_t character) const {
  return usable() && FT_Get_Char_Index(face_->drawer, character);
}

// Appends to letters and doesn't clear them. Glyphs and characters needn't match one to one: a
// ligature gives a single letter, which carries the index of its first character.
void Font::Shape(std::u32string_view text, std::vector<Letter>& letters) const {
  if (!usable()) return;
  // One buffer serves all calls and fonts, so only one thread at a time may shape.
  static hb_buffer_t* buffer = hb_buffer_create();
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()), static_cast<int>(text.size()), 0,
                      static_cast<int>(text.size()));
  // Script and direction are guessed once for the whole text.
  hb_buffer_guess_segment_properties(buffer);
  hb_shape(face_->shaper, buffer, nullptr, 0);
  unsigned count = 0;
  const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  const float size = face_->unitsPerSize;
  for (unsigned i = 0; i < count; ++i)
    letters.push_back({glyphs[i].codepoint,
                       glyphs[i].cluster,
                       static_cast<float>(places[i].x_advance) / size,
                       {static_cast<float>(places[i].x_offset) / size, static_cast<float>(places[i].y_offset) / size}});
}

Picture Font::Draw(std::uint32_t glyph, int pixels, int& left, int& bottom) const {
  left = bottom = 0;
  if (!usable()) return {};
  if (face_->pixels != pixels) FT_Set_Pixel_Sizes(face_->drawer, 0, static_cast<FT_UInt>(pixels));
  face_->pixels = pixels;
  if (FT_Load_Glyph(face_->drawer, glyph, FT_LOAD_RENDER | FT_LOAD_TARGET_LIGHT)) return {};
  const FT_GlyphSlot slot = face_->drawer->glyph;
  const int width = static_cast<int>(slot->bitmap.width), height = static_cast<int>(slot->bitmap.rows);
  left = slot->bitmap_left;
  // From the baseline to the lowest row: a top of 12 and a height of 15 give -3, three pixels
  // below it.
  bottom = slot->bitmap_top - height;
  Picture picture(width, height);
  for (int y = 0; y < height; ++y) {
    // Rows lie pitch bytes apart, which can be more than the width. The top row goes to the
    // picture's last one.
    const unsigned char* row = slot->bitmap.buffer + y * slot->bitmap.pitch;
    for (int x = 0; x < width; ++x) {
      std::uint8_t* pixel = picture.At(x, height - 1 - y);
      // White throughout; the glyph's coverage becomes the alpha.
      pixel[0] = pixel[1] = pixel[2] = 255;
      pixel[3] = row[x];
    }
  }
  return picture;
}
