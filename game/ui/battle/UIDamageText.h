#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/TextLabel.h"

class Unit;

// A number that floats at a unit which was hit. Each unit has a few, which are used again and again.
class UIDamageText : public Component {
  CLASS(UIDamageText, Component)
 public:
  Part<TextLabel> normalDamage, criticalDamage, charDamage;  // charDamage: the heroine's own
  float durationTime_ = 1;
  bool IsHide = true;  // it is free

  void ShowDamage(Unit* parent, bool isPlayer, bool critical, int damage);
  void HideDamage();

 private:
  Ref<Unit> m_parent;
};
DESCRIBE(UIDamageText, normalDamage, criticalDamage, charDamage, durationTime_)

// The same for one that was healed.
class UIRecoveryText : public Component {
  CLASS(UIRecoveryText, Component)
 public:
  Part<TextLabel> lbChar;
  float durationTime_ = 1;
  bool IsHide = true;

  void ShowRecovery(Unit* parent, bool isPlayer, int recovery);

 private:
  Ref<Unit> m_parent;
};
DESCRIBE(UIRecoveryText, lbChar, durationTime_)
