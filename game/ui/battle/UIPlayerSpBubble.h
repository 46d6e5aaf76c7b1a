#pragma once
#include "game/ui/framework/Screen.h"

// One bubble of the bar of skill points.
class UIPlayerSpBubble : public FUnit {
  CLASS(UIPlayerSpBubble, FUnit)
 public:
  Part<AtlasSprite> sprNormal;
  Part<SceneObject> psOn, psPossibleSkill;  // when it is full; while a weapon's skill can be paid

  bool OnPossibleSkill() const { return mOnPossibleSkill; }
  void Init();
  void Off() { Init(); }
  void Fill(float amount, bool checkFillAmount);
  void On(bool possibleSkill, bool full);

 private:
  bool mOnPossibleSkill = false, on = false;
};
DESCRIBE(UIPlayerSpBubble, sprNormal, psOn, psPossibleSkill)
