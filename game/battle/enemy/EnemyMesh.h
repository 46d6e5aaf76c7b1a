#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

class Unit;
class UnitCollider;
struct sEvent;

// A piece of an enemy's model that can be broken off: an arm, a horn.
class EnemyMesh : public Component {
  CLASS(EnemyMesh, Component)
 public:
  std::vector<Ref<UnitCollider>> ListCollider;

  void Init(Unit* owner);
  void OnFirstFrame() override;
  void Activate();
  void Deactivate();
  bool IsActivate() const;

 private:
  void Set(bool whole);

  Ref<Unit> mOwner;
  std::vector<Ref<SceneObject>> mListRelatedBone;
  std::vector<std::shared_ptr<sEvent>> mListRelatedAniEvt;
};
DESCRIBE(EnemyMesh, ListCollider)
