#pragma once
#include "game/data/RecordList.h"
#include "game/ui/framework/Screen.h"

struct GemData;
struct WeaponData;

// What the screens of a heroine's weapons share. Their widgets belong to the screens.

// A weapon's places for gems: those that its grade ever gives, with a lock on those that awakenings will open.
struct GemSockets {
  const std::vector<Part<TextureView>>& gems;
  const std::vector<Part<PushButton>>& buttons;
  const std::vector<Part<AtlasSprite>>& locks;

  void Show(const WeaponData* weapon) const;                                       // none: no places
  void Show(const WeaponData* weapon, const RecordList<GemData>& gemsInIt) const;  // of another player
};
void ChangeGem(const WeaponData* weapon, int socket);  // opens the choice, or says why it can't

// What a weapon does in a fight, and what that costs.
struct WeaponSkillView {
  const Part<TextLabel>&name, &level, &text;
  const Part<AtlasSprite>& sign;  // of its cost
  const Part<TextLabel>& points;

  void Show(const WeaponData* weapon) const;
};
