/*
 * Notes the maker's screen object as the cell's parent, then leaves the parts to the base.
 */
#include "game/ui/framework/FSlot.h"

#include "engine/ui/TemplateMaker.h"
#include "game/ui/framework/FUnit.h"

REGISTER_CLASS(FSlot)
REGISTER_CLASS(FUnit)

Vec2 FSlot::MakeParts(TemplateMaker& maker) {
  ParentGO = &maker.screen().object();
  return Base::MakeParts(maker);
}
