#pragma once
#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/TextLabel.h"

class Unit;

// A number that floats at a unit. Each unit has a few, which are used again and again.
class UIFloatingText : public Component {
  CLASS(UIFloatingText, Component)
 public:
  float durationTime_ = 1;
  bool IsHide = true;  // it is free

  void OnAfterFrame() override;
  void OnDisabled() override { Hide(); }  // its timer ends with the panel

 protected:
  void Show(Unit* parent, TextLabel* style, const std::string& text);
  void Hide();

 private:
  Routine HideLater();
  void Follow();
  Ref<Unit> m_parent;
  Ref<TextLabel> m_lbCurrent;  // the style in use
};
DESCRIBE(UIFloatingText, durationTime_)

// What a hit took.
class UIDamageText : public UIFloatingText {
  CLASS(UIDamageText, UIFloatingText)
 public:
  Part<TextLabel> normalDamage, criticalDamage, charDamage;  // charDamage: the heroine's own

  void ShowDamage(Unit* parent, bool isPlayer, bool critical, int damage);
  void HideDamage() { Hide(); }

  void OnCreated() override;
};
DESCRIBE(UIDamageText, normalDamage, criticalDamage, charDamage)

// What a heal gave.
class UIRecoveryText : public UIFloatingText {
  CLASS(UIRecoveryText, UIFloatingText)
 public:
  Part<TextLabel> lbChar;

  void ShowRecovery(Unit* parent, bool isPlayer, int recovery);

  void OnCreated() override;
};
DESCRIBE(UIRecoveryText, lbChar)
