#pragma once
#include <string>
#include <vector>

#include "engine/ui/TemplateMaker.h"

constexpr Colour kBrightText{0.94f, 0.97f, 1, 1}, kDimText{0.62f, 0.71f, 0.84f, 1};

// "kLevelUpBtn", "OnClick_LevelUpBtn" and "BtnLevelUp" are all "LevelUp", "kGems2.kLevelLabel" is "Level 3".
std::string CoreOf(std::string name);
std::string WordsOf(const std::string& core);  // "LevelUp" reads "Level Up"
bool Mentions(std::string_view text, std::initializer_list<std::string_view> words);

// A piece of the layout: an object, and the room it takes around its place.
struct TemplateMaker::Block {
  enum class Kind { Heading, Paragraph, Bar, Big, Icon, Value, Control, Button };
  SceneObject* object;
  Vec2 size;
  Kind kind;
  std::string field;
};

struct TemplateMaker::Filling {
  ScreenPart* part;
  const ScreenPlan* plan;
  SceneObject* content;
  bool isScreen;
  std::vector<Block> blocks;
  struct FieldButton {
    PushButton* button;
    std::string core;
    int index;
    bool bound = false;
  };
  std::vector<FieldButton> buttons;
  std::vector<std::pair<std::string, bool>> corner;  // operations of the close and back buttons; true: back
  std::vector<std::string> unitTaps;                 // of a unit, without a button field
  bool hasHeading = false;
  SceneObject* title = nullptr;                            // the holder of a field that is the window's title
  std::vector<std::pair<std::string, ScreenPart*>> units;  // by their fields

  void Add(SceneObject& object, Vec2 size, Block::Kind kind, const std::string& field) {
    blocks.push_back({&object, size, kind, field});
  }
};
