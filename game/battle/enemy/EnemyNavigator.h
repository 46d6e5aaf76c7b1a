/*
 * Declares the marker that points its owner to a target, with the state that its steps and its
 * colouring routine share.
 */
#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

class Material;
class ModelPart;
class Player;
class Unit;

// An arrow that circles the heroine and points at a target off screen.
class EnemyNavigator : public Component {
  CLASS(EnemyNavigator, Component)
 public:
  Ref<Unit> Target;

  void OnCreated() override;
  void Init(Player* owner, Colour defaultColor, float y);
  void Show(bool show);
  bool HasTarget() const { return static_cast<bool>(Target); }
  void SetTarget(Unit* target);
  void OnFixedStep() override;

 private:
  Routine ChangingColor(float atkStartLength);
  void SetColor(Colour colour);

  Ref<Player> mOwner;
  // Offset from the owner, before turning to the target: y is the height, z the distance ahead.
  Vec3 mRelativePos;
  Colour mDefaultColor{1, 1, 1, 1};
  bool mChangingColor = false;
  std::vector<Ref<ModelPart>> mListRenderer;
  std::vector<Ref<Material>> mListMtrl;
  // The state last applied to the meshes; Show does nothing if it is asked for the same again.
  bool mbShow = false;
};
