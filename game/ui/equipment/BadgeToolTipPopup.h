#pragma once
#include "engine/base/Enum.h"
#include "game/data/RecordList.h"

class SceneObject;
struct BadgeData;
enum class eContentsPosKind : std::uint8_t;

// What the badges of one team add, beside the object that was tapped. Opens in the lobby only.
class BadgeToolTipPopup {
 public:
  NESTED_ENUM(eToolTipDir, std::int32_t, LEFT, RIGHT, NONE)

  // Of the list only those count that are placed in poskind.
  static void Show(const RecordList<BadgeData>& badgeList, SceneObject* target, eToolTipDir dir,
                   eContentsPosKind poskind);
};
