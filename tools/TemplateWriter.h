#pragma once
#include <string>
#include <string_view>

#include "tools/RecordWriter.h"

struct TextStyle {
  int size;
  bool bold;
  std::string colour;
};

// Writes the template of a screen, object by object.
class TemplateWriter : public RecordWriter {
 public:
  struct Head {
    std::string name;
    Vec2 at;
    bool isOn = true;
    std::string_view use = "";
  };

  // Its children come first, for the components may refer to what lies in them.
  void Object(const Head& head, const Part& components, const Part& children = {}, const Part& members = {});

  // Usual components.
  void Widget(Vec2 size, int depth, std::string_view colour = "");  // the fields that all widgets have
  void Sprite(std::string_view sprite, Vec2 size, int depth, std::string_view colour = "");
  void Label(Json text, Vec2 size, const TextStyle& style, int depth, std::string_view align = "Center",
             const Part& fields = {});
  void Localized(Json text);  // a number is the id of a text, an empty text is written by code
  void TapArea(Vec2 size, std::string_view scrolls = "", int depth = 0);
  void Button(const std::string& target, std::string_view operation, int argument = 0);

  const std::string& path() const { return path_; }  // of the object that is written
  std::string PathOf(std::string_view child) const { return path_ + (path_.empty() ? "" : "/") + std::string(child); }

 private:
  std::string path_;
};
