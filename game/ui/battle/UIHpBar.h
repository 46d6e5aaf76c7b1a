#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/WorldSprite.h"

class Enemy;
class Unit;

// The bar of hit points over an enemy's head.
class UIHpBar : public Component {
  CLASS(UIHpBar, Component)
 public:
  Part<WorldSprite> sprBg, sprHp, sprShieldBg, sprShield;

  void Init(Unit* parent);
  void Show(bool show) { object().SwitchOn(show); }
  void AddHp(float addHp);
  void SubHp(float subHp);
  void UpdateShield();

 private:
  Ref<Enemy> m_parent;
};
DESCRIBE(UIHpBar, sprBg, sprHp, sprShieldBg, sprShield)

// The mark over a boss.
class UIBoss : public Component {
  CLASS(UIBoss, Component)
 public:
  Part<WorldSprite> spr;

  void Init(Unit* parent);

 private:
  Ref<Enemy> mOwner;
};
DESCRIBE(UIBoss, spr)
