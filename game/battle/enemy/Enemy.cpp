#include "game/battle/enemy/Enemy.h"

#include "engine/base/Log.h"
#include "engine/render/ModelPart.h"
#include "game/battle/actions/ActionParams.h"
#include "game/battle/enemy/EnemyMesh.h"

REGISTER_CLASS(Enemy)

Enemy::Enemy() = default;
Enemy::~Enemy() = default;
void Enemy::SetData(int) {
  NOT_BUILT;
}
void Enemy::Init(int, eCharacterType, const std::string&) {
  NOT_BUILT;
}
void Enemy::LoadShieldEffects() {
  NOT_BUILT;
}
void Enemy::SetStats() {
  NOT_BUILT;
}
void Enemy::SetParent(Enemy*) {
  NOT_BUILT;
}
void Enemy::SetChild(Enemy*) {
  NOT_BUILT;
}
void Enemy::Activate() {
  NOT_BUILT;
}
void Enemy::Deactivate() {
  NOT_BUILT;
}
void Enemy::Reborn() {
  NOT_BUILT;
}
void Enemy::OnDie() {
  NOT_BUILT;
}
void Enemy::StartDropItem() {
  NOT_BUILT;
}
void Enemy::OnFixedStep() {
  NOT_BUILT;
}
void Enemy::SetAttackImpossibleTime() {
  NOT_BUILT;
}
EnemyMesh* Enemy::GetEnemyMeshByName(const std::string&) const {
  NOT_BUILT;
  return nullptr;
}
bool Enemy::IsAllMinionDead() const {
  NOT_BUILT;
  return {};
}
void Enemy::AddBOSet(int) {
  NOT_BUILT;
}
void Enemy::ExecuteBattleOption(eBOTimingType, int, bool, bool, Projectile*) {
  NOT_BUILT;
}
bool Enemy::OnEvent(const std::shared_ptr<BaseEvent>&) {
  NOT_BUILT;
  return {};
}
eTargetOnStart Enemy::GetTargetOnStart() const {
  NOT_BUILT;
  return {};
}
UnitCollider* Enemy::GetMainTargetCollider(bool, float, bool, bool) {
  NOT_BUILT;
  return nullptr;
}
void Enemy::Retarget() {
  NOT_BUILT;
}
bool Enemy::OnAttack(AniEventRef, float, bool) {
  NOT_BUILT;
  return {};
}
bool Enemy::OnHit(Unit&, eToExecuteType, AniEventRef, float, bool&, eHitState&, Projectile*, bool) {
  NOT_BUILT;
  return {};
}
void Enemy::SubHp(float, bool) {
  NOT_BUILT;
}
