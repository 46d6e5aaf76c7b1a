#include "game/ui/equipment/BadgeToolTipPopup.h"

#include "engine/base/Log.h"

void BadgeToolTipPopup::Show(const RecordList<BadgeData>&, SceneObject*, eToolTipDir, eContentsPosKind) {
  NOT_BUILT;
}
