#include "game/battle/enemy/ai/BTBase.h"

#include "engine/base/Log.h"

REGISTER_CLASS(BTBase)

BTBase::BTBase() = default;
BTBase::~BTBase() = default;
bool BTBase::LoadBT(std::string) {
  NOT_BUILT;
  return {};
}
void BTBase::StartBT() {
  NOT_BUILT;
}
void BTBase::StopBT() {
  NOT_BUILT;
}
Vec3 BTBase::GetDirection() const {
  NOT_BUILT;
  return {};
}
Vec3 BTBase::GetRawDirection() const {
  NOT_BUILT;
  return {};
}
