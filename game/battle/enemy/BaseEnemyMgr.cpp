#include "game/battle/enemy/BaseEnemyMgr.h"

#include "engine/base/Log.h"
#include "game/battle/world/EnvObject.h"

REGISTER_CLASS(BaseEnemyMgr)

void BaseEnemyMgr::Init() {
  NOT_BUILT;
}
void BaseEnemyMgr::Clear() {
  NOT_BUILT;
}
void BaseEnemyMgr::Active() {
  NOT_BUILT;
}
void BaseEnemyMgr::AddEnemy(Unit*) {
  NOT_BUILT;
}
void BaseEnemyMgr::AddStageBOSet(int) {
  NOT_BUILT;
}
Enemy* BaseEnemyMgr::CreateEnemy(const GameClientTable::Monster::Param&) {
  NOT_BUILT;
  return nullptr;
}
Enemy* BaseEnemyMgr::CreateEnemyWithoutAddEnemy(const GameClientTable::Monster::Param&) {
  NOT_BUILT;
  return nullptr;
}
Enemy* BaseEnemyMgr::GetDeactivateEnemy(int) {
  NOT_BUILT;
  return nullptr;
}
void BaseEnemyMgr::SpawnEnemy() {
  NOT_BUILT;
}
void BaseEnemyMgr::SkipSpawnEnemy() {
  NOT_BUILT;
}
void BaseEnemyMgr::DeactivateEnemy() {
  NOT_BUILT;
}
bool BaseEnemyMgr::IsHoldSpawn() const {
  NOT_BUILT;
  return {};
}
void BaseEnemyMgr::PauseAll(Unit*) {
  NOT_BUILT;
}
void BaseEnemyMgr::ResumeAll() {
  NOT_BUILT;
}
void BaseEnemyMgr::DieAll() {
  NOT_BUILT;
}
void BaseEnemyMgr::ShowAll(bool) {
  NOT_BUILT;
}
void BaseEnemyMgr::SetSpeedRateAll(float) {
  NOT_BUILT;
}
void BaseEnemyMgr::ChangeAllEnemiesLayer(eLayer, eGrade) {
  NOT_BUILT;
}
void BaseEnemyMgr::AllEnemyRetarget() {
  NOT_BUILT;
}
bool BaseEnemyMgr::IsAllMonsterDeactive() const {
  NOT_BUILT;
  return {};
}
bool BaseEnemyMgr::IsAllMonsterDie() const {
  NOT_BUILT;
  return {};
}
void BaseEnemyMgr::GetStartPoint(Vec3&, Quat&) {
  NOT_BUILT;
}
const sDefaultSetting* BaseEnemyMgr::GetCurAreaDefaultCameraSettingOrNull() {
  NOT_BUILT;
  return nullptr;
}
std::vector<Vec3> BaseEnemyMgr::GetEdgePoints() {
  NOT_BUILT;
  return {};
}
void BaseEnemyMgr::InitEnvObjects() {
  NOT_BUILT;
}
const BaseEnemyMgr::UnitList& BaseEnemyMgr::GetActiveEnvObjects() {
  NOT_BUILT;
  return listFind;
}
void BaseEnemyMgr::AddDropItem(DropItem*) {
  NOT_BUILT;
}
void BaseEnemyMgr::CollectDropItem() {
  NOT_BUILT;
}
bool BaseEnemyMgr::IsEmptyEnemy(Unit*) {
  NOT_BUILT;
  return {};
}
BaseEnemyMgr::UnitList& BaseEnemyMgr::GetActiveEnemies(Unit*) {
  NOT_BUILT;
  return listFind;
}
BaseEnemyMgr::UnitList& BaseEnemyMgr::GetNearActiveEnemies(Unit*, float, Vec3) {
  NOT_BUILT;
  return listFind;
}
BaseEnemyMgr::UnitList& BaseEnemyMgr::GetAllActiveUnit(Unit*) {
  NOT_BUILT;
  return listFind;
}
BaseEnemyMgr::UnitList& BaseEnemyMgr::GetAllUnit(Unit*) {
  NOT_BUILT;
  return listFind;
}
void BaseEnemyMgr::SortListTargetByNearDistance(Unit*, UnitList&) {
  NOT_BUILT;
}
void BaseEnemyMgr::SortListTargetByNearDistance(Unit*, std::vector<Ref<UnitCollider>>&) {
  NOT_BUILT;
}
Unit* BaseEnemyMgr::GetNearestTarget(Unit*, bool, bool, bool, float) {
  NOT_BUILT;
  return nullptr;
}
Unit* BaseEnemyMgr::GetNearestTarget(Unit*, UnitList&) {
  NOT_BUILT;
  return nullptr;
}
Unit* BaseEnemyMgr::GetNearestTarget(Unit*, float, float) {
  NOT_BUILT;
  return nullptr;
}
Unit* BaseEnemyMgr::GetEvadedTarget(Unit*) {
  NOT_BUILT;
  return nullptr;
}
bool BaseEnemyMgr::HasFloatingEnemy() const {
  NOT_BUILT;
  return {};
}
Vec3 BaseEnemyMgr::GetCenterPosOfEnemies(Unit*) {
  NOT_BUILT;
  return {};
}
