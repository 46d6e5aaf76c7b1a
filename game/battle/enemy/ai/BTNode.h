#pragma once
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Routine.h"

class ActionBase;
class BTRoot;
class Unit;
enum class eActionCommand : std::int32_t;
enum class eDirection : std::int32_t;
struct IActionBaseParam;

// The member of that name, or of that number. False, and value untouched, for anything else.
template <class E>
bool MemberByText(std::string_view text, E& value) {
  int number = 0;
  if (FromName(text, value)) return true;
  if (!ToNumber(text, number)) return false;
  value = static_cast<E>(number);
  return true;
}

// A step of a behaviour tree. It is made once and run again and again, as a part of the tree's one routine.
class BTNode : public std::enable_shared_from_this<BTNode> {
 public:
  enum class eBTState : std::int32_t { Success, Fail, Running };

  BTNode(std::string name, Unit* owner);
  virtual ~BTNode();
  void AddChild(std::shared_ptr<BTNode> node) { m_listChild.push_back(std::move(node)); }

  virtual Routine Invoke(BTRoot* root) = 0;

  eBTState btState{};  // of its latest run

 protected:
  std::string m_name;
  Ref<Unit> m_owner;
  std::vector<std::shared_ptr<BTNode>> m_listChild;
};

// Runs its children until one fails.
class BTSequence : public BTNode {
 public:
  using BTNode::BTNode;
  Routine Invoke(BTRoot* root) override;
};

// Runs its children until one succeeds.
class BTSelector : public BTNode {
 public:
  using BTNode::BTNode;
  Routine Invoke(BTRoot* root) override;
};

// Runs all its children again and again, while its unit is active.
class BTRoot : public BTSelector {
 public:
  struct RandomValue {
    int Value = 0;  // 1 to 100
    int Check = 0;  // what the conditions of this pass added up
  };

  BTRoot(std::string name, Unit* owner);
  void InitRandomValues();
  Routine Invoke(BTRoot* root) override;

  std::array<RandomValue, 5> RandomValues;

 private:
  std::size_t mEndInvokeCount = 0;  // the child to run next
  int mPassFrame = -1;              // in which the latest pass began
};

// Commands an action and waits for its end.
class BTAction : public BTNode {
 public:
  using BTNode::BTNode;
  bool Set(std::string_view command, std::string_view direction, float minValue, float maxValue,
           std::string_view distCommand, std::string_view posByTargetDir, bool lookAtByRotation);
  void Set(eActionCommand command);
  Routine Invoke(BTRoot* root) override;

 private:
  eActionCommand mActionCommand{};
  Ref<ActionBase> mAction;
  eDirection mDirection{};
  float mMinValue = 0, mMaxValue = 0;
  eActionCommand mDistActionCommand{};
  bool mPosByTargetDir = false, mbLookAtByRotate = false;
};

// Takes an action away from its unit.
class BTRemoveAction : public BTNode {
 public:
  using BTNode::BTNode;
  bool Set(std::string_view command);
  Routine Invoke(BTRoot* root) override;

 private:
  eActionCommand actionCommand{};
};

// Keeps its unit busy near the target for a while.
class BTHangingAround : public BTNode {
 public:
  using BTNode::BTNode;
  // No directions: any.
  bool Set(float minDuration, float maxDuration, std::string_view distCommand, std::string_view randomCheckDist,
           const std::vector<eDirection>& directions, std::string_view turn);
  Routine Invoke(BTRoot* root) override;

 private:
  Ref<ActionBase> m_actionHangingAround;
  std::shared_ptr<IActionBaseParam> m_param;
};

ENUM(eOwnerCallFunc, std::int32_t, None, SetTargetToPlayer, SetTargetToOtherObject)

class BTCallFunc : public BTNode {
 public:
  using BTNode::BTNode;
  bool Set(std::string_view function);
  void Set(eOwnerCallFunc function) { m_eCallFunc = function; }
  Routine Invoke(BTRoot* root) override;

 private:
  eOwnerCallFunc m_eCallFunc{};
};

// Succeeds once per cool time, which its unit's own time counts.
class BTCoolTime : public BTNode {
 public:
  using BTNode::BTNode;
  void Set(float coolTime);
  Routine Invoke(BTRoot* root) override;

 private:
  Routine Count(std::shared_ptr<BTNode> self);

  float m_coolTime = 0, m_curTime = 0;  // seconds
  RoutineHandle m_count;                // runs on the unit, also while the tree stands still
};

// Waits while its unit carries out a command.
class BTWaitAction : public BTNode {
 public:
  using BTNode::BTNode;
  void Set(std::string_view command);
  Routine Invoke(BTRoot* root) override;

 private:
  eActionCommand mActionCommand{};
};
