#pragma once
#include <string>

// How a thing looks on a slot, by its kind and grade.
struct SlotLook {
  std::string frame, background;
  std::string count;
  std::string icon;  // none for goods, whose icon is a sprite
  std::string grade;
  bool inactive = false;  // the player has it, or can't use it

  static SlotLook Plain(std::string background, std::string icon);
  static SlotLook Graded(int grade, std::string icon);  // weapons and cards, at level 1
  static SlotLook Simple(int grade, std::string count, std::string icon);
  static std::string LevelText(int level);
};
