#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Enum.h"

class UINoticePopup;

// Short announcements in the lobby, one after another; a tap leads to what they tell of.
class NoticePopup {
 public:
  NESTED_ENUM(eTYPE, std::int32_t, TEXT, SPR, TEX)  // without an icon, with a sprite, with a texture
  NESTED_ENUM(eRUNTYPE, std::int32_t, NONE, CHARWEAPON, CHARSKILL, CHARCARD)

  // res: the icon's name; value1, value2: unique id and table id of the character it is about.
  static void ShowText(eTYPE type, const std::string& text, const std::string& res, eRUNTYPE runtype,
                       std::int64_t value1, int value2);
  static UINoticePopup* GetNoticePopup();
  static void ShowMessagePopup();
};
