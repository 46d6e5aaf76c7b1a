#include "game/battle/enemy/ai/BTCondition.h"

#include "engine/base/Log.h"

bool BTCondition::Set(std::string_view, const std::string*, std::string_view, std::string_view) {
  NOT_BUILT;
  return {};
}
void BTCondition::Set(eOwnerReferenceValue, Value, eCompareType) {
  NOT_BUILT;
}
Routine BTCondition::Invoke(BTRoot*) {
  NOT_BUILT;
  co_return;
}
BTNode::eBTState BTCondition::Ask(BTRoot&) {
  NOT_BUILT;
  return {};
}
BTNode::eBTState BTCondition::CheckBoolType(bool) const {
  NOT_BUILT;
  return {};
}
BTNode::eBTState BTCondition::CheckObjectType(const Unit*) const {
  NOT_BUILT;
  return {};
}
