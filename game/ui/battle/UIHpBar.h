#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/WorldSprite.h"

class Enemy;
class Unit;

// Where something floats over a unit's head: at its bone "hpbar" and so far from it, or, without that bone, so many of
// its heights above it.
Vec3 OverHead(const Unit& unit, Vec3 offset, float heights, bool offsetWithoutBone);
void FaceCamera(SceneObject& object);  // head down, as what is mirrored wants it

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

  void OnAfterFrame() override;

 private:
  void Redraw();
  void StayModest();
  Ref<Enemy> m_parent;
};
DESCRIBE(UIHpBar, sprBg, sprHp, sprShieldBg, sprShield)

// The mark over a boss.
class UIBoss : public Component {
  CLASS(UIBoss, Component)
 public:
  Part<WorldSprite> spr;

  void Init(Unit* parent);

  void OnAfterFrame() override;

 private:
  Ref<Enemy> mOwner;
};
DESCRIBE(UIBoss, spr)
