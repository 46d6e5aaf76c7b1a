#pragma once
#include "game/ui/framework/Screen.h"

struct CardData;

// What a supporter does for the heroine in whose first place it is. The widgets belong to a screen.
struct CardSkillView {
  const Part<SceneObject>& block;
  const Part<TextLabel>&name, &wake, &time, &text;

  void Show(const CardData* card) const;  // none, or one without such a skill: the block is gone
};

// What a supporter does in any place.
struct CardSubSkillView {
  const Part<TextLabel>&name, &level, &text;

  void Show(const CardData& card, int skillLevel) const;
};
