
#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

void Unit::CreateClone(int) {
  NOT_BUILT;
}
void Unit::CreateClone(int, const std::shared_ptr<CharData>&, const std::shared_ptr<WeaponData>&,
                       const std::shared_ptr<WeaponData>&) {
  NOT_BUILT;
}
void Unit::CreateMonsterClone(int) {
  NOT_BUILT;
}
void Unit::InitClone(Unit*, const std::string&) {
  NOT_BUILT;
}
void Unit::ShowClone(int, Vec3, Quat) {
  NOT_BUILT;
}
void Unit::HideClone(int) {
  NOT_BUILT;
}
void Unit::HideAllClone() {
  NOT_BUILT;
}
Unit* Unit::GetClone(int) const {
  NOT_BUILT;
  return {};
}
Unit* Unit::GetDeactivateClone(int) const {
  NOT_BUILT;
  return {};
}
int Unit::GetDeactivateCloneIndex(int) const {
  NOT_BUILT;
  return {};
}
int Unit::GetActivateCloneCount() const {
  NOT_BUILT;
  return {};
}
void Unit::SetCloneAttackPowerRate(int, float) {
  NOT_BUILT;
}
void Unit::SetCloneShader(int, Shader*) {
  NOT_BUILT;
}
void Unit::ChangeCloneWeapon(int, std::int64_t) {
  NOT_BUILT;
}
void Unit::ChangeCloneWeaponByWeaponIndex(int, int) {
  NOT_BUILT;
}
void Unit::AddAIToClone(int, const std::string&) {
  NOT_BUILT;
}
void Unit::AddAIController(const std::string&) {
  NOT_BUILT;
}
void Unit::CheckCloneAI() {
  NOT_BUILT;
}
float Unit::PlayCloneAni(int, eAnimation, bool) {
  NOT_BUILT;
  return {};
}
float Unit::PlayAllCloneAni(eAnimation) {
  NOT_BUILT;
  return {};
}
