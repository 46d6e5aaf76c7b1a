#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

class TemplateMaker;

// What the fields and operations of a screen don't tell about it.
class ScreenPlan {
 public:
  ScreenPlan& Title(std::string text) { return title = std::move(text), *this; }
  ScreenPlan& Title(int textId) { return Title(TextOf(textId)); }
  ScreenPlan& Length(std::string list, int count) { return lengths[std::move(list)] = count, *this; }
  // One button for each argument from 0.
  ScreenPlan& Taps(std::string operation, int buttons) { return taps[std::move(operation)] = buttons, *this; }
  ScreenPlan& NoButton(std::string operation) { return Taps(std::move(operation), 0); }
  ScreenPlan& Cell(std::string list, std::string className) {
    return cells[std::move(list)] = std::move(className), *this;
  }
  // What a label, a button or the button of an operation says, or the caption beside a value: a text of the game by its
  // id, or words that are the same in every language. Tab bars and switches take several.
  ScreenPlan& Text(std::string field, std::string text) { return texts[std::move(field)] = std::move(text), *this; }
  ScreenPlan& Text(std::string field, int textId) { return Text(std::move(field), TextOf(textId)); }
  ScreenPlan& Texts(std::string field, const std::vector<int>& textIds) {
    std::string all;
    for (int id : textIds) all += (all.empty() ? "" : "|") + TextOf(id);
    return Text(std::move(field), std::move(all));
  }
  ScreenPlan& Size(std::string field, int width, int height) {
    return sizes[std::move(field)] = {float(width), float(height)}, *this;
  }
  // These fields lie below one object of that name, which code switches on and off; it is bound to a field of that
  // name.
  ScreenPlan& Group(std::string name, std::vector<std::string> fields) {
    return groups[std::move(name)] = std::move(fields), *this;
  }
  // Fields and groups of which only one is seen at a time: they share a place.
  ScreenPlan& Either(std::vector<std::string> parts) { return either.push_back(std::move(parts)), *this; }
  // The same, and a tab bar shows the one of its selected tab.
  ScreenPlan& Pages(std::string tabBar, std::vector<std::string> parts) {
    pages[std::move(tabBar)] = parts;
    return Either(std::move(parts));
  }
  ScreenPlan& Absent(std::string field) { return absent.push_back(std::move(field)), *this; }  // stays unbound
  ScreenPlan& Clips(int count) { return clips.resize(static_cast<std::size_t>(count)), *this; }
  ScreenPlan& Clips(std::vector<std::string> names) { return clips = std::move(names), *this; }   // 0 opens, 1 closes
  ScreenPlan& ClipCall(std::string operation) { return clipCall = std::move(operation), *this; }  // amid its own clips
  ScreenPlan& FullScreen() { return fullScreen = true, *this; }  // no window around it: parts over the 3D scene

  std::string title;
  std::map<std::string, int, std::less<>> lengths, taps;
  std::map<std::string, std::string, std::less<>> cells, texts;
  std::map<std::string, Vec2, std::less<>> sizes;
  std::map<std::string, std::vector<std::string>, std::less<>> groups, pages;
  std::vector<std::vector<std::string>> either;
  std::vector<std::string> absent;
  std::vector<std::string> clips{"open", "close"};
  std::string clipCall;
  bool fullScreen = false;

 private:
  // As the game's label dresser reads it.
  static std::string TextOf(int id) { return "#" + std::to_string(id); }
};

// Base of all whose template can be made from their fields: screens, their units and the cells of lists.
class ScreenPart : public Component {
  CLASS(ScreenPart, Component)
 public:
  virtual void Plan(ScreenPlan&) const {}

  // Makes what it needs below its object, binds its fields to it, and says how much room it takes around its object's
  // place. The base lays out all declared fields. Classes that want more do it here: a list makes its view and its
  // cell, a tab bar its tabs, a cell remembers the screen it belongs to.
  virtual Vec2 MakeParts(TemplateMaker& maker);

  // A tab bar's pages, as Pages(...) of the plan names them.
  virtual void TakePages(const std::vector<SceneObject*>&) {}
};
