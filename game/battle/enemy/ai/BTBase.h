#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

class BTNode;
class BTRoot;
class Unit;

// Whom a unit goes for when a spawn point brings it in.
ENUM(eTargetOnStart, std::int32_t, None, Player, OtherObject)

// Thinks for a unit with the behaviour tree of a file.
class BTBase : public Component {
  CLASS(BTBase, Component)
 public:
  using eTargetOnStart = ::eTargetOnStart;

  bool IsStop = false;
  float attackImpossibleTime = 0;  // seconds after its rebirth without attacks
  eTargetOnStart targetOnStart{};
  bool CheckAggro = false;         // a hit turns it on its attacker
  float AggroHpPercentage = 0.6f;  // from this share of its HP down
  float AggroEndTime = 3;          // seconds

  BTBase();
  ~BTBase() override;

  bool LoadBT(std::string name);  // false: the unit has no tree and stands
  void StartBT();
  void StopBT();
  Vec3 GetDirection() const;  // where its unit looks
  Vec3 GetRawDirection() const;
  BTRoot* root() const { return mBTRoot.get(); }

 private:
  // None, and no error, for a kind of node that is never built. An error stops the loading.
  std::shared_ptr<BTNode> AddNodes(const std::string& name, Json node, std::string& error);
  void AddChildren(BTNode& parent, Json list, std::string& error);
  bool ReadSettings(Json tree, std::string& error);

  Ref<Unit> mOwner;
  std::shared_ptr<BTRoot> mBTRoot;
  RoutineHandle mCr;
};
