/*
 * Looks up places by index, and gives null for an unknown index, an empty entry or a place without
 * its own list.
 */
#include "game/ui/character/PositionList.h"

REGISTER_CLASS(PositionList)

SceneObject* PositionList::GetGameObject(int index) const {
  const bool known = index >= 0 && index < static_cast<int>(kList.size());
  return known ? kList[index].get() : nullptr;
}

PositionList* PositionList::GetPosition(int index) const {
  const SceneObject* place = GetGameObject(index);
  return place ? place->Own<PositionList>() : nullptr;
}
