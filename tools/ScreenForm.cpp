/*
 * Turns a parsed screen description into sized and placed widgets. PieceOf and GroupOf call each
 * other down the nested lists and measure on the way back up, where a negative side means that the
 * widget takes what its neighbours leave. Arrange then works the other way: given one group and a
 * box, it places that group's direct pieces, and the caller repeats this for the groups inside.
 * Read has to succeed first. Failures don't stop the work, which goes on with fallback values, so
 * results count only while error() is empty.
 */
#include "tools/ScreenForm.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>

#include "engine/assets/PackSources.h"
#include "tools/JsonLine.h"

static const std::map<std::string, TextStyle, std::less<>> kTextStyles = {
    {"plain", {20, false, "#D6E2F2"}}, {"small", {17, false, "#A9BCD8"}}, {"note", {17, false, "#FFD257"}},
    {"strong", {21, true, "#F0F7FF"}}, {"big", {27, true, "#F0F7FF"}},    {"huge", {36, true, "#F0F7FF"}}};
static const std::map<std::string, std::string, std::less<>> kColours = {
    {"white", "#FFFFFF"}, {"bright", "#F0F7FF"}, {"soft", "#D6E2F2"}, {"dim", "#A9BCD8"},
    {"gold", "#FFD257"},  {"blue", "#6BD8FF"},   {"green", "#7CE8A8"}};

bool ScreenForm::Read() {
  if (!ReadSource(file_, content_))
    error_ = "it can't be read";
  else
    text_.Parse(content_, error_);
  return error_.empty();
}

// Later failures are often consequences of the first, so that one is kept and the rest are
// dropped.
void ScreenForm::Fail(Json at, const std::string& reason) {
  if (error_.empty()) error_ = "line " + std::to_string(LineOf(at, root(), content_)) + ": " + reason;
}

// ---- Measuring

Piece ScreenForm::PieceOf(Json json) {
  static const std::array kKinds{"row",     "column", "pile",  "text", "button", "icon", "sprite",
                                 "picture", "gauge",  "goods", "tabs", "toggle", "list", "use"};
  // The order of kKinds decides when a record has two of these members: one with both "text" and
  // "sprite" is a text.
  const auto kind = std::find_if(kKinds.begin(), kKinds.end(), [&](const char* name) { return json[name]; });
  Piece piece;
  if (kind != kKinds.end()) {
    piece.kind = *kind;
  } else if (json.size() > 0 && !json["width"] && !json["height"]) {
    Fail(json, "\"" + std::string(json.NameAt(0)) + "\" is no widget");
  }
  const float pad = RealOf(json["pad"], json["back"] ? 12 : 0);
  if (piece.isGroup()) piece = GroupOf(json[piece.kind], piece.kind, RealOf(json["gap"], 10), pad);
  // GroupOf left the bare list here. The whole record replaces it, so that "at", "align" and the
  // like can be found later.
  piece.json = json;
  piece.pad = pad;
  if (!piece.isGroup()) piece.size = UsualSize(piece);
  // "size" overrides the usual size, and a single "width" or "height" overrides that: a button
  // with "size": [100, 40] and "width": 120 becomes 120 by 40.
  if (json["size"]) piece.size = VectorOf(json["size"]);
  piece.size = {RealOf(json["width"], piece.size.x), RealOf(json["height"], piece.size.y)};
  return piece;
}

Piece ScreenForm::GroupOf(Json list, const std::string& kind, float gap, float pad) {
  Piece group{list, kind, {}, gap, pad, {}};
  if (list && list.kind() != Json::Kind::List) Fail(list, "\"" + kind + "\" is a list of widgets");
  for (std::size_t i = 0; i < list.size(); ++i) {
    const Piece piece = PieceOf(list[i]);
    // A repeated widget is measured once and copied; "times": 3 gives the numbers 0, 1 and 2.
    // Without "times" the number stays -1.
    const auto times = static_cast<int>(list[i]["times"].AsWhole(1));
    for (int number = 0; number < times; ++number) {
      group.pieces.push_back(piece);
      if (list[i]["times"]) group.pieces.back().number = number;
    }
  }
  group.size = {Length(group, &Vec2::x, kind == "row"), Length(group, &Vec2::y, kind == "column")};
  return group;
}

// That of all together, or kRest when one of them takes the rest.
float ScreenForm::Length(const Piece& group, float Vec2::*side, bool isSum) {
  // Starting one gap below zero leaves gaps only between the pieces: widths of 100 and 50 with a
  // gap of 10 give 160.
  float sum = -group.gap, most = 0;
  for (const Piece& piece : group.pieces) {
    // A space counts only along its row or column. Across it, its unsaid side is kRest and would
    // make the whole group take the rest.
    if (piece.isPlaced() || (piece.kind.empty() && !isSum)) continue;
    if (piece.size.*side < 0) return Piece::kRest;
    sum += piece.size.*side + group.gap;
    most = std::max(most, piece.size.*side);
  }
  return (isSum ? std::max(sum, 0.0f) : most) + 2 * group.pad;
}

Vec2 ScreenForm::UsualSize(const Piece& piece) {
  constexpr float kRest = Piece::kRest, kLine = 1.4f;
  const Json json = piece.json;
  if (piece.kind == "text")
    return {kRest, std::ceil(static_cast<float>(StyleOf(json).size) * kLine) * RealOf(json["lines"], 1)};
  if (piece.kind == "button") return {220, 54};
  if (piece.kind == "icon") return {44, 44};
  if (piece.kind == "gauge") return {kRest, 14};
  if (piece.kind == "goods") return {200, 36};
  if (piece.kind == "tabs" || piece.kind == "toggle") {
    const Json caption = json["caption"];
    const Vec2 buttons = ButtonsOf(json);
    return caption ? Vec2{caption[1] ? buttons.x + RealOf(caption[1]) : kRest, buttons.y} : buttons;
  }
  return piece.kind == "use" ? UsedOf(json["use"]).size : Vec2{kRest, kRest};
}

Vec2 ScreenForm::TabsOf(Json tabs) {
  const auto count = static_cast<float>(tabs["tabs"].size());
  // At least 1, because callers divide by it. Five tabs with "across": 3 give 3 columns and 2
  // rows.
  const float across = std::max(std::floor(RealOf(tabs["across"], count)), 1.0f);
  return {across, std::ceil(count / across)};
}

Vec2 ScreenForm::ButtonsOf(Json json) {
  const Vec2 count = json["tabs"] ? TabsOf(json) : Vec2{1, 1}, usual = json["tabs"] ? Vec2{158, 54} : Vec2{112, 44};
  const Vec2 each = json["each"] ? VectorOf(json["each"]) : usual;
  return {each.x * count.x, each.y * count.y};
}

// ---- Placing

float ShareOf(std::string_view align) {
  return align.ends_with("Left") ? 0 : align.ends_with("Right") ? 1 : 0.5f;
}

// The first pass finds what the fixed pieces leave, the second hands it out. In a row 300 wide
// with a gap of 10, a piece of 100 leaves 190 for one that takes the rest. The result points into
// group.pieces, so the group must outlive it.
std::vector<ScreenForm::Placed> ScreenForm::Arrange(const Piece& group, Box room, std::string_view align) {
  room.size = room.size - Vec2{2 * group.pad, 2 * group.pad};
  const bool isRow = group.kind == "row", isPile = group.kind == "pile";
  float Vec2::*along = isRow ? &Vec2::x : &Vec2::y;
  float left = room.size.*along + group.gap;
  int takers = 0;
  for (const Piece& piece : group.pieces) {
    if (piece.isPlaced() || isPile) continue;
    left -= group.gap + std::max(piece.size.*along, 0.0f);
    takers += piece.size.*along < 0;
  }
  if (left < -0.5f)
    Fail(group.json, "the contents are " + std::to_string(std::lround(-left)) + (isRow ? " too wide" : " too high"));
  const float each = takers > 0 ? left / static_cast<float>(takers) : 0;
  // With no taker, a row puts the spare room where the alignment says, while a column is centred
  // in height whatever the alignment.
  float from = takers > 0 ? 0 : left * (isRow ? ShareOf(align) : 0.5f);

  std::vector<Placed> placed;
  for (const Piece& piece : group.pieces) {
    const Vec2 size{piece.size.x < 0 ? room.size.x : piece.size.x, piece.size.y < 0 ? room.size.y : piece.size.y};
    Box box{room.centre, size};
    const Vec2 over = size - room.size;
    if (!piece.isPlaced() && std::max(over.x, over.y) > 0.5f)
      Fail(piece.json, "it is " + std::to_string(std::lround(std::max(over.x, over.y))) + " larger than its room");
    if (piece.isPlaced()) {
      box.centre += VectorOf(piece.json["at"]);
    } else if (isPile) {
      if (group.json["align"]) box.centre.x += (room.size.x - size.x) * (ShareOf(align) - 0.5f);
    } else {
      if (piece.size.*along < 0) box.size.*along = each;
      if (!isRow) box.centre.x += (room.size.x - size.x) * (ShareOf(align) - 0.5f);
      // Boxes are kept by their centres, and y grows upwards, hence the minus for columns. The
      // first piece of 100 in a row of 300 gets -100, so its left edge is at -150.
      box.centre.*along += (isRow ? 1.0f : -1.0f) * (from + (box.size.*along - room.size.*along) / 2);
      from += box.size.*along + group.gap;
    }
    placed.push_back({&piece, box});
  }
  return placed;
}

// ---- Names

const ClassInfo* ScreenForm::ClassOf(Json name, const std::string& usual) {
  if (const ClassInfo* info = FindSourceClass(name.AsText(usual))) return info;
  Fail(name ? name : root(), "there is no class " + std::string(name.AsText(usual)));
  return nullptr;
}

TextStyle ScreenForm::StyleOf(Json text, std::string_view usual) {
  const auto found = kTextStyles.find(text["style"].AsText(usual));
  if (found == kTextStyles.end()) Fail(text["style"], "there is no such text style");
  TextStyle style = found == kTextStyles.end() ? TextStyle() : found->second;
  style.size = static_cast<int>(text["fontSize"].AsWhole(style.size));
  if (text["colour"]) style.colour = ColourOf(text["colour"]);
  return style;
}

std::string ScreenForm::ColourOf(Json name) {
  const std::string colour(name.AsText());
  const auto found = kColours.find(colour);
  if (found != kColours.end()) return found->second;
  if (!colour.empty() && !colour.starts_with('#')) Fail(name, "there is no colour " + colour);
  return colour;
}

// A template takes the room of its plate or tap area.
const ScreenForm::Used& ScreenForm::UsedOf(Json name) {
  const std::string called(name.AsText());
  if (const auto known = used_.find(called); known != used_.end()) return known->second;
  // The entry is made before the template is read, so one that uses itself finds it instead of
  // recursing for ever. A failed template keeps this entry too and is reported once. References
  // into a std::map stay valid while nested calls add more.
  Used& used = used_[called];
  const std::filesystem::path folder = std::filesystem::path(file_).parent_path();
  std::string content, error;
  JsonText text;
  const auto read = [&](const char* ending) {
    return ReadSource((folder / (called + ending)).string(), content) ||
           ReadSource((folder / "../builtin/Screens" / (called + ending)).string(), content);
  };
  const bool isScreen = read(".screen");
  if ((!isScreen && !read(".prefab")) || !text.Parse(content, error)) {
    Fail(name, "there is no template " + called);
    return used;
  }
  const Json root = text.root();
  if (isScreen) {
    used.size = VectorOf(root["slot"]);
    used.classes.push_back(ClassOf(root["class"], "UI" + called));
  } else if (root["use"]) {
    used = UsedOf(root["use"]);
  }
  for (std::size_t i = 0; i < root["components"].size(); ++i) {
    const Json component = root["components"][i];
    if (component["class"].AsText() == "UprightPlace") continue;  // another window's size
    // This may add a null for an unknown class, so users of the list have to check.
    used.classes.push_back(ClassOf(component["class"], ""));
    if (component["width"]) used.size = {RealOf(component["width"]), RealOf(component["height"])};
    if (component["size"]) used.size = VectorOf(component["size"]);
  }
  return used;
}
