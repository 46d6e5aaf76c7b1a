#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Maths.h"
#include "engine/object/Class.h"
#include "tools/TemplateWriter.h"

struct Box {
  Vec2 centre, size;
};

// A widget of a screen, or a row, column or pile of them.
struct Piece {
  static constexpr float kRest = -1;  // a width or height that takes what the others leave

  Json json;
  std::string kind;  // the member that says what it is; none for a mere space
  Vec2 size{kRest, kRest};
  float gap = 0, pad = 0;
  std::vector<Piece> pieces;
  int number = -1;  // among its repetitions; -1: it stands there once

  bool isGroup() const { return kind == "row" || kind == "column" || kind == "pile"; }
  bool isPlaced() const { return static_cast<bool>(json["at"]); }  // by itself: no room is kept for it
};

// What a ".screen" says: its widgets, the room they take, their styles and colours, and what is wrong.
class ScreenForm {
 public:
  explicit ScreenForm(std::string file) : file_(std::move(file)) {}
  bool Read();
  Json root() const { return text_.root(); }

  void Fail(Json at, const std::string& reason);  // the first counts
  const std::string& error() const { return error_; }

  Piece PieceOf(Json json);
  Piece GroupOf(Json list, const std::string& kind, float gap, float pad = 0);  // none without a list
  struct Placed {
    const Piece* piece;
    Box box;
  };
  std::vector<Placed> Arrange(const Piece& group, Box room, std::string_view align);

  const ClassInfo* ClassOf(Json name, const std::string& usual);
  TextStyle StyleOf(Json text, std::string_view usual = "plain");
  std::string ColourOf(Json name);
  static Vec2 TabsOf(Json tabs);     // side by side, and one below the other
  static Vec2 ButtonsOf(Json json);  // the room of tabs or a toggle, without the caption beside them

  // What must be known of another template that is used.
  struct Used {
    Vec2 size{Piece::kRest, Piece::kRest};
    std::vector<const ClassInfo*> classes;
  };
  const Used& UsedOf(Json name);

 private:
  Vec2 UsualSize(const Piece& piece);
  static float Length(const Piece& group, float Vec2::*side, bool isSum);

  std::string file_, content_, error_;
  JsonText text_;
  std::map<std::string, Used> used_;
};

inline float RealOf(Json json, float otherwise = 0) {
  return static_cast<float>(json.AsReal(otherwise));
}
inline Vec2 VectorOf(Json json) {
  return {RealOf(json[std::size_t{0}]), RealOf(json[1])};
}
float ShareOf(std::string_view align);  // Left 0, Center 0.5, Right 1; so with "Top" before them
