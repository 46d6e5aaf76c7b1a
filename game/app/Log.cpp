/*
 * Fills colour, weight and size into a rich-text pattern, whose remaining {0} is left for the
 * text.
 */
#include "game/app/Log.h"

#include "engine/base/Text.h"

std::string Log::GetStringFormat(ColorType colour, bool bold, int size) {
  std::string name = colour == ColorType::Gray ? "grey" : LowerCase(NameOf(colour));
  if (name.empty()) name = "black";
  return Filled("<size={2}><color={0}>{1}</color></size>", {name, bold ? "<b>{0}</b>" : "{0}", std::to_string(size)});
}
