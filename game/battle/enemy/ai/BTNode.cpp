#include "game/battle/enemy/ai/BTNode.h"

#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

BTNode::BTNode(std::string name, Unit* owner) : m_name(std::move(name)), m_owner(owner) {}
BTNode::~BTNode() = default;

Routine BTSequence::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}

Routine BTSelector::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}

BTRoot::BTRoot(std::string name, Unit* owner) : BTSelector(std::move(name), owner) {}
void BTRoot::InitRandomValues() {
  NOT_BUILT;
}
Routine BTRoot::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}

bool BTAction::Set(std::string_view, std::string_view, float, float, std::string_view, std::string_view, bool) {
  NOT_BUILT;
  return {};
}
void BTAction::Set(eActionCommand) {
  NOT_BUILT;
}
Routine BTAction::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}

bool BTRemoveAction::Set(std::string_view) {
  NOT_BUILT;
  return {};
}
Routine BTRemoveAction::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}

bool BTHangingAround::Set(float, float, std::string_view, std::string_view, const std::string*, std::string_view) {
  NOT_BUILT;
  return {};
}
Routine BTHangingAround::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}

bool BTCallFunc::Set(std::string_view) {
  NOT_BUILT;
  return {};
}

void BTCoolTime::Set(float) {
  NOT_BUILT;
}
Routine BTCoolTime::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}
Routine BTCoolTime::Count(std::shared_ptr<BTNode>) {
  NOT_BUILT;
  co_return;
}

void BTWaitAction::Set(std::string_view) {
  NOT_BUILT;
}
Routine BTWaitAction::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}
