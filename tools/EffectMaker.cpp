/*
 * Makes new effects out of existing ones by copying their JSON and changing colours and sizes on
 * the way. MakeEffects goes through the lines of one source, reads the prefab that each is like
 * and hands both to Copy. Copy walks down the whole tree and passes the values to be changed to
 * CopyLit and CopyScaled. The first line that fails ends the work.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>

#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "engine/base/Json.h"
#include "engine/base/Maths.h"
#include "engine/base/Text.h"
#include "tools/JsonCopy.h"

// An ".effects" makes variants of other effects, a line each:
//   {"Hit_Fire": {"like": "Burst", "tint": ["#FFE9A8", "#FF5A2C"], "size": 1.3}}
// becomes "Hit_Fire.prefab". "like" lies in the same folder. All its particles begin in the first colour and end in the
// second one, as solid or faint as they were; lamps and surroundings take the second one, as bright as they were.

namespace {

// The two tints are the first and the last colour; an empty one changes nothing. They are views
// into the text of the ".effects", which has to live as long as the variant.
struct Variant {
  std::array<std::string_view, 2> tint;
  float size = 1;
};

bool ReadText(const std::filesystem::path& file, JsonText& text, std::string& error) {
  std::string content;
  if (ReadSource(file.string(), content)) return text.Parse(content, error);
  error = "there is no " + file.filename().string();
  return false;
}

// Takes a number or a record of numbers: at size 1.5, {"min": 1, "max": 2} becomes {"min": 1.5,
// "max": 3}.
void CopyScaled(Json value, float size, JsonWriter& writer) {
  if (value.kind() != Json::Kind::Record) return writer.Value(static_cast<float>(value.AsReal()) * size);
  writer.BeginRecord();
  for (std::size_t i = 0; i < value.size(); ++i) {
    writer.Name(value.NameAt(i));
    writer.Value(static_cast<float>(value[i].AsReal()) * size);
  }
  writer.End();
}

// Multiplies the tint by the old colour, so a dim lamp stays dim: 0.5, 0.5, 0.5 under a tint of 1,
// 0.4, 0.2 gives 0.5, 0.2, 0.1. Alpha stays the old one. If either text isn't a colour, the old
// text is kept.
void CopyLit(std::string_view brightness, std::string_view tint, JsonWriter& writer) {
  Colour own, colour;
  if (!ToColour(brightness, own) || !ToColour(tint, colour)) return writer.Value(brightness);
  colour = colour * own;
  writer.BeginList();
  for (float part : {colour.r, colour.g, colour.b, own.a}) writer.Value(part);
  writer.End();
}

bool TakesLight(Json component) {
  return component["class"].AsText() == "Surroundings" || component["kind"].AsText() == "Lamp";
}

void Copy(Json value, const Variant& variant, JsonWriter& writer) {
  if (value.kind() != Json::Kind::Record && value.kind() != Json::Kind::List) return CopyValue(value, writer);
  // Asked anew for each record, so a "size" in a record nested inside the particles isn't scaled.
  const bool record = value.kind() == Json::Kind::Record, particles = record && value["class"].AsText() == "Particles";
  const bool lit = record && !variant.tint[1].empty() && TakesLight(value);
  record ? writer.BeginRecord() : writer.BeginList();
  for (std::size_t i = 0; i < value.size(); ++i) {
    const std::string_view name = record ? value.NameAt(i) : std::string_view();
    if (record) writer.Name(name);
    // Goes by the value, not the name: whatever begins with "#" directly in a lit record is
    // tinted.
    if (lit && value[i].AsText().starts_with('#')) {
      CopyLit(value[i].AsText(), variant.tint[1], writer);
      continue;
    }
    // The place in variant.tint, or -1 for members that aren't one of the two colours.
    const int colour = name == "startColour" ? 0 : name == "endColour" ? 1 : -1;
    if (particles && colour >= 0 && !variant.tint[colour].empty()) {
      constexpr std::size_t kOpaque = 7;  // "#RRGGBB"; what follows is the alpha
      const std::string_view old = value[i].AsText();
      // The tint "#FFE9A8" over "#FFFFFF80" gives "#FFE9A880". An alpha in the tint itself is cut
      // off.
      writer.Value(std::string(variant.tint[colour].substr(0, kOpaque)) +
                   std::string(old.size() > kOpaque ? old.substr(kOpaque) : ""));
    } else if (particles && (name == "size" || name == "speed" || name == "radius")) {
      // All three grow by the same factor: at 1.3 a speed of 2 becomes 2.6.
      CopyScaled(value[i], variant.size, writer);
    } else {
      Copy(value[i], variant, writer);
    }
  }
  writer.End();
}

bool MakeEffects(const PackSource& source, PackageWriter& package, std::string& error) {
  namespace fs = std::filesystem;
  JsonText text;
  auto fail = [&](std::string_view line, const std::string& reason) {
    // The reason may be error itself. That works because the new text is complete before it is
    // assigned.
    error = source.file + ": " + std::string(line) + ": " + reason;
    return false;
  };
  if (!ReadText(source.file, text, error)) return fail("it can't be read", error);
  const std::string folder = fs::path(source.path).parent_path().generic_string() + "/";
  for (std::size_t i = 0; i < text.root().size(); ++i) {
    const std::string name(text.root().NameAt(i));
    const Json line = text.root()[i];
    JsonText like;
    if (!ReadText(fs::path(source.file).parent_path() / (std::string(line["like"].AsText()) + ".prefab"), like, error))
      return fail(name, error);
    JsonWriter writer;
    Copy(like.root(),
         {{line["tint"][0].AsText(), line["tint"][1].AsText()}, static_cast<float>(line["size"].AsReal(1))}, writer);
    // Add refuses a name that is already taken, so a variant can't replace another file.
    if (!package.Add(folder + name + ".prefab", writer.text())) return fail(name, "there is a file of that name");
  }
  return true;
}
REGISTER_CONVERTER(MakeEffects, ".effects")

}  // namespace
