#pragma once
#include "game/ui/framework/Screen.h"
#include "game/ui/inventory/UIUserCharListSlot.h"

struct TimeAttackClearData;

// Where screens tell the player's record of a stage against the clock.
struct TimeAttackRecordView {
  Part<SceneObject> on, off;  // with a record, and without
  Part<UIUserCharListSlot> character;
  Part<TextLabel> time, date, keptFor;

  // The record that still counts, or none.
  const TimeAttackClearData* Show(const TimeAttackClearData* record) const;
};
