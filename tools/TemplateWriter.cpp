/*
 * Writes screen objects as nested records, with shorthands for common components. Object calls the
 * parts it is given while its own record is open, so what they write lands inside it, and Object
 * calls made from the children part build the tree. The path of the current object is shared state
 * that such nested calls extend and restore.
 */
#include "tools/TemplateWriter.h"

#include <cmath>

void TemplateWriter::Object(const Head& head, const Part& components, const Part& children, const Part& members) {
  // The path is longer while the parts run, so "Panel" inside "Screen" sees Screen/Panel, and is
  // put back for the next sibling.
  const std::string above = path_;
  path_ = PathOf(head.name);
  Record([&] {
    Member("name", head.name);
    if (!head.use.empty()) Member("use", head.use);
    Member("position", Vec3{std::round(head.at.x), std::round(head.at.y), 0});
    if (!head.isOn) Member("switchedOn", false);
    if (members) members();
    if (children) List("children", children);
    if (components) List("components", components);
  });
  path_ = above;
}

void TemplateWriter::Widget(Vec2 size, int depth, std::string_view colour) {
  // Cut, not rounded as positions are: 99.8 is written as 99.
  Member("width", static_cast<int>(size.x));
  Member("height", static_cast<int>(size.y));
  Member("depth", depth);
  if (!colour.empty()) Member("colour", colour);
}

void TemplateWriter::Sprite(std::string_view sprite, Vec2 size, int depth, std::string_view colour) {
  Component("AtlasSprite", [&] {
    Member("sprite", sprite);
    Member("style", "Sliced");
    Widget(size, depth, colour);
  });
}

void TemplateWriter::Label(Json text, Vec2 size, const TextStyle& style, int depth, std::string_view align,
                           const Part& fields) {
  Component("TextLabel", [&] {
    if (!text.AsText().empty()) Member("text", text.AsText());
    Member("fontSize", style.size);
    Member("bold", style.bold);
    Member("pivot", align);
    Widget(size, depth, style.colour);
    // A caller that passes fields takes over manyLines as well, since the default is left out
    // then.
    fields ? fields() : Member("manyLines", false);
  });
  Localized(text);
}

void TemplateWriter::Localized(Json text) {
  // A plain text that isn't empty gets no component here, as Label has written it already.
  if (text.kind() == Json::Kind::Whole)
    Component("FLocalizeLabel", [&] { Member("Key", text); });
  else if (text.AsText().empty())
    Component("FLocalizeText");
}

void TemplateWriter::TapArea(Vec2 size, std::string_view scrolls, int depth) {
  Component("TapArea", [&] {
    Member("size", size);
    if (!scrolls.empty()) Member("scrolls", scrolls);
    if (depth != 0) Member("depth", depth);
  });
}

void TemplateWriter::Button(const std::string& target, std::string_view operation, int argument) {
  const auto handler = [&] {
    Member("target", target);
    Member("operation", operation);
    Member("argument", argument);
  };
  Component("PushButton", [&] { Record("onTap", [&] { List("list", [&] { Record(handler); }); }); });
}
