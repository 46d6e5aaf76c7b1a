/*
 * Builds sprite and texture names for a slot from the grade of the thing, so each grade passed in
 * needs pictures with these names.
 */
#include "game/ui/framework/SlotLook.h"

#include "game/ui/framework/FLocalizeString.h"

std::string SlotLook::LevelText(int level) {
  return FLocalizeString::Instance().GetText(eTEXTID::LEVEL_TXT_NOW_LV, {level});
}

SlotLook SlotLook::Plain(std::string background, std::string icon) {
  return {"goodsfrm_1", std::move(background), "", std::move(icon)};
}

SlotLook SlotLook::Graded(int grade, std::string icon) {
  const std::string number = std::to_string(grade);
  // Values follow the field order of SlotLook. Grade 3 gives itemfrm_weapon_3, itembgSlot_weapon_3
  // and itemgrade_S_3.
  return {"itemfrm_weapon_" + number, "itembgSlot_weapon_" + number, LevelText(1), std::move(icon),
          "itemgrade_S_" + number};
}

SlotLook SlotLook::Simple(int grade, std::string count, std::string icon) {
  const std::string number = std::to_string(grade);
  return {"itemfrm_" + number, "itembgSlot_" + number, std::move(count), std::move(icon)};
}
