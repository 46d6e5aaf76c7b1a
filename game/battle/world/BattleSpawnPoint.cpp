/*
 * Brings enemies of one id into the battle at this object's place, once or at intervals, with an
 * optional gate. Init picks an enemy and sets up the gate; Spawn starts a coroutine that shows the
 * gate, waits out the delay and calls StartSpawn. The first successful spawn of a repeating point
 * starts ReSpawn, which sends the next ones through the same path. mbSpawned and ListSpawnEnemy
 * are the record by which IsAllMonsterDie judges whether the point is beaten.
 */
#include "game/battle/world/BattleSpawnPoint.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/EnemyGate.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/Tables.h"
#include "game/story/cutscene/Director.h"

REGISTER_CLASS(BattleSpawnPoint)

static const Part<BaseEnemyMgr>& Enemies() {
  // The function returns a reference, so the empty answer has to outlive the call.
  static const Part<BaseEnemyMgr> none;
  const World* world = World::Current();
  return world ? world->EnemyMgr : none;
}

// Those of a repeating point don't all stand on one spot, but on its side of walls: behind one, nobody gets at them.
static Vec3 PlaceBeside(Vec3 position) {
  constexpr float kWaist = 1, kRoom = 1;  // metres
  const auto away = [] {
    // Offsets go in steps of half a metre: a draw of 3 gives 1.5 metres to one side or the other.
    const float distance = 0.5f * static_cast<float>(Random::Whole(0, 5));
    return Random::Whole(0, 2) == 0 ? -distance : distance;
  };
  Vec3 aside;
  aside.x = away();
  aside.z = away();
  // A zero offset has no direction to cast a ray in.
  if (aside == Vec3{}) return position;
  const Vec3 waist = position + Vec3::Up() * kWaist;
  // The ray goes a metre further than the offset, so a spot close in front of a wall is refused
  // too. The enemy then stands on the point itself.
  const RayHit wall = Physics::Ray(waist, Normalised(aside), Length(aside) + kRoom, 1u << +eLayer::Wall);
  return wall ? position : position + aside;
}

// No more enemies come.
static bool IsOver() {
  const World* world = World::Current();
  return !world || world->IsEndGame || (world->ClearMode == eClearMode::BossDie && world->IsBossDead);
}

// Two scenes at once would take the camera and the fight from each other.
static bool WaitsForItsEntrance(int monsterId) {
  // Enemies without an entrance scene of their own don't wait, even while another scene plays.
  const GameClientTable::Monster::Param* row = Director::IsPlaying ? Tables::Client().FindMonster(monsterId) : nullptr;
  return row && !row->BossAppear.empty();
}

int BattleSpawnPoint::GetMaxMonsterCount() const {
  // Without an interval the point sends a single enemy, whatever maxMonsterCount says.
  if (spawnIntervalTime <= 0) return 1;
  return maxMonsterCount == -1 ? Enemies()->MaxSpawnMonsterCount : maxMonsterCount;
}

void BattleSpawnPoint::Init() {
  ListSpawnEnemy.clear();
  kMonsterObj = Enemies()->GetDeactivateEnemy(kMonsterID);
  if (kMonsterObj) {
    kMonsterObj->SetData(kMonsterID);
    kMonsterObj->Activate();
  }

  GateObj = GateObjTableId > 0 ? dynamic_cast<EnemyGate*>(Enemies()->GetDeactivateEnemy(GateObjTableId)) : nullptr;
  if (!GateObj) return;
  GateObj->SetData(GateObjTableId);
  GateObj->SetSpawnPoint(this);
  GateObj->Activate();
  // Without a place of its own the gate stands where the enemies appear.
  const Place& place = GateObjPos ? GateObjPos->World() : object().World();
  GateObj->SetInitialPosition(place.position, place.rotation);
}

// ListSpawnEnemy keeps the former enemy, which is why IsAllMonsterDie looks at kMonsterObj
// separately.
void BattleSpawnPoint::ChangeEnemy(Enemy* enemy) {
  kMonsterObj = enemy;
}

void BattleSpawnPoint::Spawn() {
  const World* world = World::Current();
  if (!world || world->IsEndGame) return;
  // DelaySpawn plays the entrance of a gate that is inactive. Switching it off here makes it
  // appear at the start of the wave; later spawns find it active and skip that part.
  if (GateObj) GateObj->Deactivate();
  Run(DelaySpawn(startDealy), "DelaySpawn");
}

Routine BattleSpawnPoint::DelaySpawn(float delay) {
  if (GateObj && !GateObj->IsActivate()) {
    GateObj->Activate();
    const float appears = GateObj->PlayAniImmediate(eAnimation::Appear);
    for (float time = 0; time < appears;) {
      co_yield NextFrame();
      // Time spent in a cut scene doesn't count towards the gate's animation.
      if (!Director::IsPlaying) time += Clock::FrameTime();
    }
    // The gate may have gone during the waits.
    if (GateObj) GateObj->PlayAni(eAnimation::Idle01);
  }
  // The delay stands still while the manager holds spawning. A delay of 0 skips the loop without
  // losing a frame.
  for (float time = 0; time < delay;) {
    co_yield NextFrame();
    if (!Enemies()->IsHoldSpawn()) time += Clock::FrameTime();
  }
  while (WaitsForItsEntrance(kMonsterID)) co_yield NextFrame();
  StartSpawn();
}

void BattleSpawnPoint::StartSpawn() {
  if (IsOver()) return;
  // Picks again rather than relying on Init's choice, which Active has switched off since.
  kMonsterObj = Enemies()->GetDeactivateEnemy(kMonsterID);
  if (!kMonsterObj) {
    LogErrorOnce(object().name + ": no enemy " + std::to_string(kMonsterID) + " is left to appear");
    // The manager still hears of the enemy that doesn't come, and mbSpawned lets a point with an
    // empty list count as beaten; otherwise the wave would wait for it.
    Enemies()->SkipSpawnEnemy();
    mbSpawned = true;
    return;
  }
  kMonsterObj->SetData(kMonsterID);
  kMonsterObj->ShowMesh(true);
  kMonsterObj->myBattleSpawnPoint = this;
  kMonsterObj->SetGroundedRigidBody();

  const Place& place = object().World();
  kMonsterObj->SetInitialPosition(spawnIntervalTime > 0 ? PlaceBeside(place.position) : place.position, place.rotation);
  Activate();
  ListSpawnEnemy.push_back(kMonsterObj);
  Enemies()->SpawnEnemy();
  // Must be tested before mbSpawned is set: it makes the first spawn start the one repeating
  // routine, where later ones would each add another.
  if (spawnIntervalTime > 0 && !mbSpawned) Run(ReSpawn(), "ReSpawn");
  mbSpawned = true;
}

// Needs kMonsterObj and a world, both of which StartSpawn has checked.
void BattleSpawnPoint::Activate() {
  World* world = World::Current();
  Unit* target = nullptr;
  switch (kMonsterObj->GetTargetOnStart()) {
    case eTargetOnStart::OtherObject:
      target = world->EnemyMgr->otherObject.get();
      kMonsterObj->LockTarget = true;
      break;
    case eTargetOnStart::Player:
      target = world->Player.get();
      kMonsterObj->LockTarget = false;
      break;
    default:
      break;
  }
  kMonsterObj->SetMainTarget(target);
  kMonsterObj->Activate();
  // An enemy that is used again may still have an old action; it is cancelled before the command
  // to appear, the action that BossIsToAppear watches for.
  if (kMonsterObj->actionSystem()) kMonsterObj->actionSystem()->CancelCurrentAction();
  kMonsterObj->CommandAction(eActionCommand::Appear, {});
  if (world->Player) world->Player->SetEnemyNavigatorTarget(kMonsterObj.get());
}

Routine BattleSpawnPoint::ReSpawn() {
  float time = 0;
  while (true) {
    co_yield NextFrame();
    if (Enemies()->IsHoldSpawn()) continue;
    time += Clock::FrameTime();
    if (time < spawnIntervalTime) continue;
    time = 0;
    // An endless point stops with its gate. One that was set up without a gate goes on until the
    // battle is over.
    if (maxMonsterCount == -1 && GateObjTableId > 0 && (!GateObj || !GateObj->IsActivate() || GateObj->curHp() <= 0))
      co_return;
    // With a maximum of 3, the routine sends on at list sizes 1 and 2 and ends at 3.
    if (maxMonsterCount > 0 && static_cast<int>(ListSpawnEnemy.size()) >= GetMaxMonsterCount()) co_return;
    if (IsOver()) co_return;
    Run(DelaySpawn(0), "DelaySpawn");
  }
}

bool BattleSpawnPoint::IsAllMonsterDie() const {
  // Before its first spawn a point isn't beaten, though its list is empty.
  if (!mbSpawned) return false;
  // One who hides behind those that she has called comes back.
  auto fights = [](const Ref<Enemy>& enemy) { return enemy && enemy->curHp() > 0 && enemy->object().Live(); };
  if (std::any_of(ListSpawnEnemy.begin(), ListSpawnEnemy.end(), fights)) return false;
  if (ListSpawnEnemy.empty()) return true;  // it was skipped
  // Those who fall before the next one comes don't end a point that has more to send.
  if (maxMonsterCount > 0 && static_cast<int>(ListSpawnEnemy.size()) < GetMaxMonsterCount()) return false;
  if (fights(kMonsterObj)) return false;  // one changed into another
  if (GateObj && GateObj->curHp() > 0) return false;
  // A standing gate has been ruled out above, so a point with a gate is beaten here. Without a
  // gate an endless point isn't, as another enemy may follow.
  return GateObj || maxMonsterCount != -1;
}
