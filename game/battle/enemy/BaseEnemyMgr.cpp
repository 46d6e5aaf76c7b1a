/*
 * Makes enemies from rows of the monster table, keeps them in a list whether active or not, and
 * passes orders to those that are out. An enemy is loaded, initialised and put to sleep in Create;
 * a spawner later finds it by table id through GetDeactivateEnemy and wakes it itself. How many
 * are out is a counter apart from the list: SpawnEnemy raises it and DeactivateEnemy lowers it, so
 * whoever wakes or retires an enemy has to report it, or IsHoldSpawn answers wrongly.
 */
#include "game/battle/enemy/BaseEnemyMgr.h"

#include <algorithm>

#include "game/app/AppMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/world/DropItem.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/EnvObject.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(BaseEnemyMgr)

// Of the arena: both fighters stand in its list.
class PVPEnemyMgr : public BaseEnemyMgr {
  CLASS(PVPEnemyMgr, BaseEnemyMgr)
 public:
  void OnCreated() override { maxMonsterCountInSpawnGroup = 1; }
};
REGISTER_CLASS(PVPEnemyMgr)

namespace {
constexpr int kMostCounted = 100;
}

void BaseEnemyMgr::Init() {
  WaitForSpawn = true;
}

// The count of those out and the waiting drop items keep their values.
void BaseEnemyMgr::Clear() {
  m_listEnemy.clear();
}

void BaseEnemyMgr::Active() {
  object().SwitchOn(true);
}

void BaseEnemyMgr::AddEnemy(Unit* enemy) {
  // Null and repeated units are dropped here, while CreateEnemy appends without looking, as what
  // it adds was made a moment ago.
  if (enemy && std::ranges::find(m_listEnemy, enemy) == m_listEnemy.end()) m_listEnemy.emplace_back(enemy);
}

void BaseEnemyMgr::AddStageBOSet(int) {}

// ---- Making and using again

Enemy* BaseEnemyMgr::Create(const GameClientTable::Monster::Param& param) {
  const bool android = param.Platform == 1 && AppMgr::Instance().ResPlatform() == AppMgr::eResPlatform::aos;
  // The suffix goes before the extension: ModelPb "a/b" becomes "Unit/a/b_aos.prefab" where the
  // row asks for it and "Unit/a/b.prefab" elsewhere.
  const std::string path = "Unit/" + param.ModelPb + (android ? "_aos" : "") + ".prefab";
  auto* enemy = ResourceMgr::Instance().CreateFromAssetBundle<Enemy>("unit", path);
  if (!enemy) return nullptr;
  enemy->Init(param.ID, eCharacterType::Monster, "");
  enemy->Deactivate();
  return enemy;
}

// The parent stays out of the list, but its child is made by CreateEnemy and does get in. As the
// child's row may name a child of its own, this runs down the chain, which therefore has to end.
Enemy* BaseEnemyMgr::CreateEnemyWithoutAddEnemy(const GameClientTable::Monster::Param& param) {
  Enemy* enemy = Create(param);
  if (!enemy || param.Child <= 0) return enemy;
  const GameClientTable::Monster::Param* childRow = GameInfo::Instance().GetMonsterData(param.Child);
  Enemy* child = childRow ? CreateEnemy(*childRow) : nullptr;
  if (!child) return nullptr;
  // Linked both ways: the child's object hangs under the parent, and the parent passes pause,
  // resume, retargeting and death on to it.
  child->SetParent(enemy);
  enemy->SetChild(child);
  return enemy;
}

Enemy* BaseEnemyMgr::CreateEnemy(const GameClientTable::Monster::Param& param) {
  Enemy* enemy = CreateEnemyWithoutAddEnemy(param);
  if (enemy) m_listEnemy.emplace_back(enemy);
  return enemy;
}

// Minions wait for whoever calls them.
Enemy* BaseEnemyMgr::GetDeactivateEnemy(int tableId) {
  for (const Ref<Unit>& unit : m_listEnemy) {
    auto* enemy = dynamic_cast<Enemy*>(unit.get());
    if (!unit || unit->tableId() != tableId || unit->IsActivate() || (enemy && enemy->IsSummonEnemy)) continue;
    // It is handed out still inactive, so a second call before it is activated finds the same one.
    EffectManager::Instance().StopAllByParent(&unit->object());
    return enemy;
  }
  return nullptr;
}

void BaseEnemyMgr::SpawnEnemy() {
  WaitForSpawn = false;
  ++CurSpawnMonsterCount;
}

void BaseEnemyMgr::SkipSpawnEnemy() {
  WaitForSpawn = false;
}

void BaseEnemyMgr::DeactivateEnemy() {
  // Held at 0, so that a report too many can't make room for more than the maximum later.
  CurSpawnMonsterCount = std::clamp(CurSpawnMonsterCount - 1, 0, kMostCounted);
}

bool BaseEnemyMgr::IsHoldSpawn() const {
  // With a maximum of 3, the third one out holds the next back until a report brings the count to
  // 2.
  return MaxSpawnMonsterCount >= 1 && CurSpawnMonsterCount >= MaxSpawnMonsterCount;
}

// ---- All that are out

// The list may grow meanwhile.
template <class F>
void BaseEnemyMgr::EachActive(F call) {
  // Growth would invalidate the iterators, hence the copy. What is added meanwhile isn't called,
  // and whoever was deactivated by an earlier call is passed over when its turn comes.
  for (const Ref<Unit>& unit : UnitList(m_listEnemy))
    if (unit && unit->IsActivate()) call(*unit);
}

void BaseEnemyMgr::PauseAll(Unit* exceptUnit) {
  EachActive([&](Unit& unit) {
    if (&unit != exceptUnit) unit.Pause();
  });
}

void BaseEnemyMgr::ResumeAll() {
  EachActive([](Unit& unit) { unit.Resume(); });
}

void BaseEnemyMgr::DieAll() {
  EachActive([](Unit& unit) {
    if (unit.actionSystem()) unit.actionSystem()->CancelCurrentAction();
    unit.CommandAction(eActionCommand::Die, nullptr);
  });
}

void BaseEnemyMgr::ShowAll(bool show) {
  EachActive([&](Unit& unit) { unit.ShowMesh(show); });
}

void BaseEnemyMgr::SetSpeedRateAll(float aniSpeedRate) {
  EachActive([&](Unit& unit) { unit.SetSpeedRate(aniSpeedRate, true, true); });
}

void BaseEnemyMgr::ChangeAllEnemiesLayer(eLayer layer, eGrade exceptGrade) {
  // The inactive are changed, too, unlike in the orders above.
  for (const Ref<Unit>& unit : m_listEnemy)
    if (unit && unit->grade() != exceptGrade) unit->object().SetLayer(+layer);
}

void BaseEnemyMgr::AllEnemyRetarget() {
  // Copied, because another query during the loop would refill the list that the reference points
  // to.
  for (const Ref<Unit>& unit : UnitList(GetActiveEnemies(nullptr)))
    if (auto* enemy = dynamic_cast<Enemy*>(unit.get())) enemy->Retarget();
}

bool BaseEnemyMgr::IsAllMonsterDeactive() const {
  return std::ranges::none_of(m_listEnemy, [](const Ref<Unit>& unit) { return unit && unit->IsActivate(); });
}

// An enemy that is still dissolving counts as dead here but isn't yet inactive for the check
// above. Both are true of an empty list.
bool BaseEnemyMgr::IsAllMonsterDie() const {
  return std::ranges::none_of(m_listEnemy, [](const Ref<Unit>& unit) { return unit && unit->curHp() > 0; });
}

// ---- The level

void BaseEnemyMgr::GetStartPoint(Vec3& position, Quat& rotation) {
  // Without a start point both arguments stay as the caller filled them.
  if (!m_startPoint) return;
  position = m_startPoint->World().position;
  rotation = m_startPoint->World().rotation;
}

const sDefaultSetting* BaseEnemyMgr::GetCurAreaDefaultCameraSettingOrNull() {
  return nullptr;
}

std::vector<Vec3> BaseEnemyMgr::GetEdgePoints() {
  return {};
}

void BaseEnemyMgr::InitEnvObjects() {
  for (const Ref<EnvObject>& thing : envObjects) {
    if (!thing) continue;
    thing->Init(-1, eCharacterType::Other, "");
    thing->Activate();
  }
}

const BaseEnemyMgr::UnitList& BaseEnemyMgr::GetActiveEnvObjects() {
  mListTemp.clear();
  return mListTemp;
}

void BaseEnemyMgr::AddDropItem(DropItem* item) {
  if (std::ranges::find(m_listCurDropItem, item) == m_listCurDropItem.end()) m_listCurDropItem.emplace_back(item);
}

void BaseEnemyMgr::CollectDropItem() {
  // The list is emptied before the first item moves, so none is collected twice and items added
  // meanwhile wait for the next call.
  for (const Ref<DropItem>& item : std::exchange(m_listCurDropItem, {}))
    if (item) item->MoveToPlayer();
}
