/*
 * Turns a JSON asset into a behaviour tree for the owning unit and runs that tree as a routine.
 * LoadBT reads the settings first, then AddChildren and AddNodes call each other down through the
 * nested nodes. One error string is passed through them all; once it is filled the loops stop and
 * the new tree is dropped. StartBT needs a loaded tree to run anything, and shares with StopBT the
 * handle of the running walk.
 */
#include "game/battle/enemy/ai/BTBase.h"

#include <algorithm>
#include <vector>

#include "engine/assets/DataAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/enemy/ai/BTCondition.h"
#include "game/battle/enemy/ai/BTInput.h"
#include "game/battle/enemy/ai/BTNode.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(BTBase)

BTBase::BTBase() = default;
BTBase::~BTBase() = default;

// A damaged file is told by its name and gives no tree at all: the unit stands.
bool BTBase::LoadBT(std::string name) {
  // The owner is looked up before anything else because every node is built with a pointer to it.
  // Without one the file isn't even loaded.
  mOwner = Own<Unit>();
  const std::string path = "AI/" + name + ".json";
  const auto* file = mOwner ? ResourceMgr::Instance().LoadFromAssetBundle<DataAsset>("ai", path) : nullptr;
  if (!file) return false;

  JsonText text;
  std::string error;
  if (text.Parse(file->content, error)) {
    const Json tree = text.root()[0];
    if (!tree) return false;
    // The tree grows apart from mBTRoot and is stored only when no error came up, so a half-built
    // tree is never run.
    auto root = std::make_shared<BTRoot>("Root", mOwner.get());
    if (ReadSettings(tree, error)) AddChildren(*root, tree["Node"], error);
    if (error.empty()) mBTRoot = root;
  }
  if (!error.empty()) LogErrorOnce(path + ": " + error);
  return mBTRoot != nullptr;
}

bool BTBase::ReadSettings(Json tree, std::string& error) {
  const std::string_view target = tree["TargetOnStart"].AsText();
  if (!target.empty() && !MemberByText(target, targetOnStart))
    error = "unknown TargetOnStart \"" + std::string(target) + "\"";

  // These are set back to their defaults first, so a file without CheckAggro doesn't keep the
  // values of an earlier load. targetOnStart, by contrast, keeps its value when the file names
  // none.
  CheckAggro = false;
  AggroHpPercentage = 0.6f;
  AggroEndTime = 3;
  if (const std::string_view aggro = tree["CheckAggro"].AsText(); !aggro.empty()) {
    // The text "true, 50, 5" means from 50 percent of HP down, for 5 seconds, and is stored as 0.5
    // and 5. A plain "true" keeps 60 percent and 3 seconds.
    const std::vector<std::string> parts = Split(aggro, ',');
    float percent = AggroHpPercentage * 100;
    if ((parts.size() > 2 && !ToNumber(Trimmed(parts[2]), AggroEndTime)) ||
        (parts.size() > 1 && !ToNumber(Trimmed(parts[1]), percent)))
      error = "CheckAggro \"" + std::string(aggro) + "\" holds no number";
    AggroHpPercentage = percent / 100;
    CheckAggro = parts[0] == "true";
  }

  attackImpossibleTime = static_cast<float>(tree["AttackImpossibleTime"].AsReal());
  const double least = tree["AttackImpossibleTimeMin"].AsReal(), most = tree["AttackImpossibleTimeMax"].AsReal();
  // A fixed time wins over the range. A range of 1.5 to 3 becomes the whole numbers 15 to 30, and
  // a roll of 22 gives 2.2 seconds. If the least is above the most, it is lowered to the most.
  if (attackImpossibleTime == 0 && most > 0) {  // in steps of a tenth
    const int from = static_cast<int>(least * 10), to = static_cast<int>(most * 10);
    attackImpossibleTime = static_cast<float>(Random::Whole(std::min(from, to), to)) / 10;
  }
  return error.empty();
}

// Objects of named nodes, in a list or in an object.
void BTBase::AddChildren(BTNode& parent, Json list, std::string& error) {
  if (list.kind() != Json::Kind::List && list.kind() != Json::Kind::Record) error = "a node without \"Node\"";
  for (std::size_t i = 0; i < list.size() && error.empty(); ++i) {
    const Json nodes = list[i];
    if (nodes.kind() == Json::Kind::List) error = "a list where named nodes are expected";
    if (nodes.kind() != Json::Kind::Record) continue;
    for (std::size_t k = 0; k < nodes.size() && error.empty(); ++k)
      if (auto node = AddNodes(std::string(nodes.NameAt(k)), nodes[k], error)) parent.AddChild(std::move(node));
  }
}

std::shared_ptr<BTNode> BTBase::AddNodes(const std::string& name, Json node, std::string& error) {
  Unit* owner = mOwner.get();
  auto text = [&](const char* key) { return node[key].AsText(); };
  auto number = [&](const char* key) { return static_cast<float>(node[key].AsReal()); };
  // Turns the answer of a node's Set into either the node or an error that bears the node's name.
  // A new kind of node whose Set can fail should be returned through this.
  auto made = [&]<class T>(std::shared_ptr<T> ready, bool understood) -> std::shared_ptr<BTNode> {
    if (!understood) error = "node \"" + name + "\" has an unknown name or a damaged number";
    return understood ? ready : nullptr;
  };

  const std::string_view type = text("Type");
  if (type == "Sequence" || type == "Selector") {
    std::shared_ptr<BTNode> group;
    if (type == "Sequence")
      group = std::make_shared<BTSequence>(name, owner);
    else
      group = std::make_shared<BTSelector>(name, owner);
    // The group is returned even if a child failed: the error, not the pointer, is what makes
    // LoadBT drop the tree. A group without a "Node" list or object is itself an error.
    AddChildren(*group, node["Node"], error);
    return group;
  }
  if (type == "Condition") {
    auto condition = std::make_shared<BTCondition>(name, owner);
    const Json value = node["Value"];
    const std::string given(value.AsText());
    // Numbers and flags must be written in quotes, as "50" or "true". A bare 50 isn't text, so the
    // condition gets no value and will always fail when asked, though the file still loads.
    const bool usable = !value || value.kind() == Json::Kind::Text;
    return made(condition,
                condition->Set(text("Reference"), usable ? &given : nullptr, text("Compare"), text("Param")));
  }
  if (type == "Action") {
    auto action = std::make_shared<BTAction>(name, owner);
    const bool turns = static_cast<int>(number("LookAtByRotation")) != 0;
    return made(action, action->Set(text("Command"), text("Direction"), number("MinValue"), number("MaxValue"),
                                    text("DistCommand"), text("PosByTargetDir"), turns));
  }
  if (type == "RemoveAction") {
    auto removal = std::make_shared<BTRemoveAction>(name, owner);
    return made(removal, removal->Set(text("Command")));
  }
  if (type == "HangingAround") {
    auto hanging = std::make_shared<BTHangingAround>(name, owner);
    std::vector<eDirection> directions;
    if (node["Direction"])
      for (const std::string& piece : Split(text("Direction"), ','))
        FromName(Trimmed(piece), directions.emplace_back(eDirection::None));
    return made(hanging, hanging->Set(number("MinDuration"), number("MaxDuration"), text("DistCommand"),
                                      text("RandomCheckDist"), directions, text("Turn")));
  }
  if (type == "CallFunc") {
    auto call = std::make_shared<BTCallFunc>(name, owner);
    return made(call, call->Set(text("Func")));
  }
  if (type == "CoolTime") {
    auto coolTime = std::make_shared<BTCoolTime>(name, owner);
    coolTime->Set(number("CoolTime"));
    return coolTime;
  }
  if (type == "WaitAction") {
    auto wait = std::make_shared<BTWaitAction>(name, owner);
    wait->Set(text("Command"));
    return wait;
  }
  if (type == "Input") {
    auto input = std::make_shared<BTInput>(name, owner);
    return made(input,
                input->Set(text("Direction"), text("Button"), text("Repeat"), text("WaitTime"), text("WaitCutFrame"),
                           text("WaitAni"), text("Highest"), text("MinChargeTime"), text("MaxChargeTime")));
  }
  // An unknown or absent type ends here without an error, so the rest of the tree loads without
  // this node and whatever is nested in it.
  return nullptr;
}

// A walk in progress is stopped first, so two never drive the unit at once. The root is also
// handed to its own Invoke, since nodes such as BTCondition receive it to reach the shared random
// values.
void BTBase::StartBT() {
  if (mCr) StopBT();
  IsStop = false;
  if (mBTRoot) Run(mBTRoot->Invoke(mBTRoot.get()), mCr);
}

// Does nothing when no walk is running, so callers may stop twice in a row, as Enemy::Flinch does.
// The tree itself is kept, and StartBT can run it again.
void BTBase::StopBT() {
  if (!mCr) return;
  IsStop = true;
  mBTRoot->InitRandomValues();
  HaltAll();
  mCr = {};
}

// Gives a zero vector without an owner, so callers can't count on a unit-length direction.
Vec3 BTBase::GetDirection() const {
  return mOwner ? mOwner->object().Forward() : Vec3{};
}

Vec3 BTBase::GetRawDirection() const {
  return GetDirection();
}
