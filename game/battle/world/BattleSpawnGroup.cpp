/*
 * Runs one wave of enemies, from counting what it needs to telling when it is beaten. Init orders
 * the points and counts monsters; Active lets each point pick its enemy and then takes one of two
 * paths. Without a boss the points spawn at once. With one, a coroutine shows an optional warning,
 * spawns the boss, waits for its entrance scene, and the other points follow when that ends. The
 * end of the wave is read from the points, which track their own enemies.
 */
#include "game/battle/world/BattleSpawnGroup.h"

#include "game/app/InputController.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/EnemyGate.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/BattleSpawnPoint.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/BattleConfig.h"
#include "game/data/FSaveData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(BattleSpawnGroup)

constexpr float kBossWarning = 1;  // seconds

// ---- Set-up

static const GameClientTable::Monster::Param* RowOf(const BattleSpawnPoint& point) {
  return Tables::Client().FindMonster(point.kMonsterID);
}

void BattleSpawnGroup::Init(BattleArea* area) {
  mWorldStage = dynamic_cast<WorldStage*>(World::Current());
  mBattleArea = area;
  // Empty references must go first, as the search and the count below dereference each point.
  Clean();
  // The boss comes last.
  const auto boss =
      std::find_if(kSpawnPointList.begin(), kSpawnPointList.end(), [](const Ref<BattleSpawnPoint>& point) {
        const auto* row = RowOf(*point);
        return row && !row->BossAppear.empty();
      });
  // Moves the boss to the end and keeps the order of the rest: a, Boss, c, d becomes a, c, d,
  // Boss.
  if (boss != kSpawnPointList.end()) std::rotate(boss, boss + 1, kSpawnPointList.end());

  // Both totals start afresh, so a second Init doesn't count the points twice.
  monsterCount = 0;
  m_dicMonsterInfo.clear();
  for (const Ref<BattleSpawnPoint>& point : kSpawnPointList) {
    const int count = point->GetMaxMonsterCount();
    AddMonsterInfo(point->kMonsterID, count);
    monsterCount += count;
    if (point->GateObjTableId <= 0) continue;
    AddMonsterInfo(point->GateObjTableId, 1);
    ++monsterCount;
  }
}

// The limit applies when an id comes again: with a limit of 10, counts of 6 and 7 for one id give
// 10, not 13. A first count is stored as it is, and a limit below 1 means none.
void BattleSpawnGroup::AddMonsterInfo(int id, int count) {
  const auto [entry, isNew] = m_dicMonsterInfo.emplace(id, count);
  if (isNew) return;
  entry->second += count;
  const World* world = World::Current();
  const int most = world ? world->EnemyMgr->MaxSpawnMonsterCount : 0;
  if (most >= 1) entry->second = std::clamp(entry->second, 1, most);
}

// Unlike monsterCount, this leaves the gates out.
int BattleSpawnGroup::GetTotalMonsterCount() const {
  int count = 0;
  for (const Ref<BattleSpawnPoint>& point : kSpawnPointList)
    if (point) count += point->GetMaxMonsterCount();
  return count;
}

// Reads the grade from the table, so it works before the points have picked their enemies.
bool BattleSpawnGroup::HasBossMonster() const {
  return std::any_of(kSpawnPointList.begin(), kSpawnPointList.end(), [](const Ref<BattleSpawnPoint>& point) {
    const auto* row = point ? RowOf(*point) : nullptr;
    return row && row->Grade == +eGrade::Boss;
  });
}

// ---- The wave comes

void BattleSpawnGroup::Active() {
  m_waiting = false;
  m_bossAppearSpawnPoint = nullptr;
  World* world = World::Current();
  if (!world) return;
  Player* player = world->Player.get();
  if (player) {
    player->ClearEnemyNavigators();
    player->ClearGateNavigator();
  }

  // Init makes each point pick an enemy, which is how a boss is found here. With several bosses
  // the last one in the list gets the entrance.
  for (const Ref<BattleSpawnPoint>& point : kSpawnPointList) {
    point->Init();
    if (player && point->GateObj) player->AddGateNavigator(point->GateObj.get());
    Enemy* enemy = point->kMonsterObj.get();
    if (!enemy || enemy->grade() != eGrade::Boss) continue;
    m_bossAppearSpawnPoint = point;
    mBoss = enemy;
  }
  // Init has left the picked enemies active. They are switched off after the last point has
  // picked, because StartSpawn asks the manager again for a deactivated one.
  for (const Ref<BattleSpawnPoint>& point : kSpawnPointList)
    if (point->kMonsterObj) point->kMonsterObj->Deactivate();

  if (m_bossAppearSpawnPoint) {
    mBossAppearDirector = world->GetDirector("BossAppear");
    // A scenario delays the entrance: StartBossAppear then runs as its callback instead of at
    // once.
    const int scenario = world->StageData ? world->StageData->ScenarioID_BeforeBossAppear : 0;
    if (mWorldStage && scenario >= 1)
      mWorldStage->ShowScenario(scenario, Bound(this, &BattleSpawnGroup::StartBossAppear));
    else
      StartBossAppear();
    return;
  }
  // A wave without points has nothing to spawn, so the manager is told of a skip instead.
  if (kSpawnPointList.empty()) return world->EnemyMgr->SkipSpawnEnemy();
  CameraSetting();
  for (const Ref<BattleSpawnPoint>& point : kSpawnPointList) point->Spawn();
}

void BattleSpawnGroup::StartBossAppear() {
  if (GameUIManager* ui = GameUIManager::Instance()) ui->HideUI("GameOffPopup", false);
  Run(SpawnEnemyWithBoss(), "SpawnEnemyWithBoss");
}

static bool PlaysSkill(const Player& player) {
  const ActionSystem* actions = player.actionSystem().get();
  const auto* skill = actions ? dynamic_cast<ActionSelectSkillBase*>(actions->currentAction()) : nullptr;
  return skill && skill->isPlaying;
}

// The world is held by a Ref across the waits, while the player and her input are fetched again
// after them, since either may be gone by then.
Routine BattleSpawnGroup::SpawnEnemyWithBoss() {
  const Ref<World> world = World::Current();
  const Place bossPlace = m_bossAppearSpawnPoint->object().World();
  world->InGameCamera->TurnToTarget(bossPlace.position, kBossWarning, true);
  bool paused = false;

  // The story has announced the boss already, or a warning does.
  const bool told = world->StageData && world->StageData->ScenarioID_BeforeBossAppear > 0;
  if (!told && world->Player) {
    ActionSystem* actions = world->Player->actionSystem().get();
    // A charge attack is broken off, but a skill already playing may finish before the input is
    // paused.
    if (actions && dynamic_cast<ActionChargeAttack*>(actions->currentAction())) actions->CancelCurrentAction();
    while (world->Player && PlaysSkill(*world->Player)) co_yield NextFrame();

    InputController* input = world->Player ? world->Player->Input().get() : nullptr;
    // Input that somebody else has paused is left alone; paused records that this routine did it
    // and has to undo it.
    if (input && !input->isPause) {
      input->Pause(true);
      input->LockPause = paused = true;
    }
    world->UIPlay->m_screenEffect->ShowBossWarning(kBossWarning);
    co_yield Seconds(kBossWarning);
  }

  EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_ENEMY_BOSS_APPEAR, mBoss.get());
  if (world->Player && BattleAround::IsTutorialAt(0)) world->Player->AddSp(Tables::Battle().USMaxSP);
  if (InputController* input = paused && world->Player ? world->Player->Input().get() : nullptr) {
    // The lock is lifted before the pause is, the reverse of taking it.
    input->LockPause = false;
    input->Pause(false);
  }

  world->BossSpawnPosition = bossPlace.position;
  world->BossSpawnRotation = bossPlace.rotation;
  m_bossAppearSpawnPoint->Spawn();

  // The others come when its cut scene is over.
  while (WaitsForEntrance()) co_yield NextStep();
  // The others wait for the callback if the entrance scene is really running. Without a scene, or
  // when the boss can no longer play it, they start right away.
  if (mBossAppearDirector && Director::CurrentPlaying == mBossAppearDirector)
    mBossAppearDirector->SetCallbackOnEnd3(Bound(this, &BattleSpawnGroup::StartSpawnWithBoss));
  else
    StartSpawnWithBoss();
}

// Looks the scene up anew at each step, because Spawn may have bound another enemy to the point.
// The world's scene comes before the boss's own. Waiting ends when there is no scene, when it
// plays, or when the boss is past appearing.
bool BattleSpawnGroup::WaitsForEntrance() {
  const Enemy* boss = m_bossAppearSpawnPoint->kMonsterObj.get();  // another one of its kind than before, perhaps
  const World* world = World::Current();
  mBossAppearDirector = world ? world->GetDirector("BossAppear") : nullptr;
  if (!mBossAppearDirector && boss) mBossAppearDirector = boss->GetDirector("BossAppear");
  return mBossAppearDirector && Director::CurrentPlaying != mBossAppearDirector && BossIsToAppear();
}

// Its action of appearing plays its cut scene, if it can.
bool BattleSpawnGroup::BossIsToAppear() const {
  const BattleSpawnPoint& point = *m_bossAppearSpawnPoint;
  // An empty list means the spawn is still delayed, so waiting goes on. A skipped spawn also
  // leaves it empty but marks the point as spawned; IsAllMonsterDie is then true and the wait ends
  // instead of hanging.
  if (point.ListSpawnEnemy.empty()) return !point.IsAllMonsterDie();
  const ActionSystem* actions = point.kMonsterObj ? point.kMonsterObj->actionSystem().get() : nullptr;
  return actions && actions->IsCurrentAction(eActionCommand::Appear);
}

void BattleSpawnGroup::StartSpawnWithBoss() {
  constexpr float kLessonSeconds = 8;
  World* world = World::Current();
  if (mBossAppearDirector) mBossAppearDirector->SetCallbackOnEnd3({});  // a second boss may enter by the same scene
  if (world && BattleAround::IsTutorialAt(0)) world->ShowTutorialHUD(3, kLessonSeconds);  // of the ultimate skill
  // The boss's point has spawned already; a second Spawn would send another enemy.
  for (const Ref<BattleSpawnPoint>& point : kSpawnPointList)
    if (point && point != m_bossAppearSpawnPoint) point->Spawn();
  CameraSetting();
}

void BattleSpawnGroup::CameraSetting() {
  World* world = World::Current();
  if (!UseCameraSetting || !world) return;
  // The default mode is given 0.2 as its duration, the other modes 0.
  SetCameraOfPlace(*world->InGameCamera, CameraMode == eCameraMode::DEFAULT ? 0.2f : 0);
  KeepCameraOfPlace();
}

// ---- Its end

bool BattleSpawnGroup::IsMonsterActive() const {
  const World* world = World::Current();
  if (m_waiting || (world && world->EnemyMgr->WaitForSpawn)) return true;
  // With Hp timing a point stops holding the wave once its enemies are beaten. With Deactivate it
  // holds on until its latest enemy and its gate are inactive too. A point that got no enemy
  // doesn't hold it at all.
  return std::any_of(kSpawnPointList.begin(), kSpawnPointList.end(), [this](const Ref<BattleSpawnPoint>& point) {
    if (!point || !point->kMonsterObj) return false;
    if (!point->IsAllMonsterDie()) return true;
    if (spawnTimingType != eSpawnTimingType::Deactivate) return false;
    // The next area uses both again.
    return point->kMonsterObj->IsActivate() || (point->GateObj && point->GateObj->IsActivate());
  });
}

// A point that hasn't spawned yet counts as alive, so a wave still to come isn't taken for a
// beaten one. An empty wave counts as dead.
bool BattleSpawnGroup::IsAllMonsterDie() const {
  return std::all_of(kSpawnPointList.begin(), kSpawnPointList.end(),
                     [](const Ref<BattleSpawnPoint>& point) { return !point || point->IsAllMonsterDie(); });
}

void BattleSpawnGroup::Deactivate() {
  // Marked as spawned with an empty list, a point that never started counts as beaten, so a wave
  // that is passed over doesn't look unfinished.
  for (const Ref<BattleSpawnPoint>& point : kSpawnPointList)
    if (point) point->SetSpawned();
  object().SwitchOn(false);
}

void BattleSpawnGroup::Clean() {
  std::erase_if(kSpawnPointList, [](const Ref<BattleSpawnPoint>& point) { return !point; });
}
