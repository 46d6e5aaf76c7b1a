#include "engine/render/ModelPart.h"
#include "game/battle/enemy/Enemy.h"

// A body that only takes hits: nothing of a unit is set up.
class EnemyHitBoxOnly : public Unit {
  CLASS(EnemyHitBoxOnly, Unit)
 public:
  void SetData(int) override {}
  void OnCreated() override {}
  void Init(int, eCharacterType, const std::string&) override {}
};
REGISTER_CLASS(EnemyHitBoxOnly)

// The summoned creature, whose head is a point of its model.
class EnemyGriselCreature : public Enemy {
  CLASS(EnemyGriselCreature, Enemy)
 public:
  ::Part<SceneObject> HeadPos;

  Vec3 GetHeadPos(float) const override { return HeadPos->World().position; }
};
DESCRIBE(EnemyGriselCreature, HeadPos)
REGISTER_CLASS(EnemyGriselCreature)
