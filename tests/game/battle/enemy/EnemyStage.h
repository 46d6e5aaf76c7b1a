/*
 * Builds a walled yard of box colliders with a heroine who records damage, lets tests put monsters
 * of the table into it and runs the engine frame by frame. The constructor's order matters:
 * packages and layers come before the first prefab, and the world gets its manager and player
 * before an enemy is spawned. Spawn takes enemies from that manager, so a deactivated one can come
 * back. The yard stands still until Seconds or Until run frames of 0.02 s.
 */
#pragma once
#include <gtest/gtest.h>

#include <vector>

#include "engine/assets/DataFiles.h"
#include "engine/base/Random.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/Tables.h"
#include "tests/support/OfflineAccount.h"

// A heroine who takes hits for ever and counts them.
class TrainingHeroine : public Player {
  CLASS(TrainingHeroine, Player)
 public:
  // The base version isn't called, so damage that comes this way leaves her health as it was,
  // however long a fight lasts.
  void SubHp(float damage, bool) override { damages.push_back(damage); }
  std::vector<float> damages;
};

// Its area ends 9 metres from the middle.
class YardEnemyMgr : public BaseEnemyMgr {
  CLASS(YardEnemyMgr, BaseEnemyMgr)
 public:
  std::vector<Vec3> GetEdgePoints() override { return {{-9, 0, -9}, {9, 0, -9}, {-9, 0, 9}, {9, 0, 9}}; }
};

// A walled yard with a heroine in the middle, and enemies of the sample content, who think for themselves.
class EnemyStage : public testing::Test {
 protected:
  EnemyStage() {
    Random::Seed(7);
    for (const char* name : {"unit", "etc", "item", "effect", "projectile", "ai", "ui"})
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(PackageFolder() + "/" + name));
    SetUpLayerTable();

    AddBox("Floor", eLayer::Floor, {0, -1, 0}, {24, 2, 24});
    // The walls are 1 thick and centred at 10.5, so their inner faces are at 10, one metre beyond
    // the manager's area. At a length of 22 they reach from -11 to 11 and close the corners.
    for (float side : {-10.5f, 10.5f}) {
      AddBox("Wall", eLayer::Wall, {side, 2, 0}, {1, 6, 22});
      AddBox("Wall", eLayer::Wall, {0, 2, side}, {22, 6, 1});
    }
    World& world = World::Instance();
    manager = NewObject("level")->Attach<YardEnemyMgr>();
    world.EnemyMgr = manager;
    SceneObject* body = ResourceMgr::Instance().Instantiate("unit", "Unit/Character/Veyra_G/Veyra_G.prefab");
    // The units that come with the prefab go first, so that they don't stay on the body beside the
    // TrainingHeroine.
    for (Unit* own : body->OwnAll<Unit>()) RemoveNow(own);
    her = body->Attach<TrainingHeroine>();
    auto record = std::make_shared<CharData>();
    record->Init(1, 1);
    her->SetCharData(record);
    her->Init(1, eCharacterType::Character, "");
    her->Activate();
    world.Player = her;
  }
  ~EnemyStage() override { CloseAllPackages(); }

  static void AddBox(const char* name, eLayer layer, Vec3 centre, Vec3 size) {
    SceneObject* box = NewObject(name);
    box->tag = name;
    box->layer = +layer;
    box->SetPosition(centre);
    box->Attach<BoxShape>()->size = size;
  }

  // The monster of that row, with changes: Row(102).AI = "No_Such_Tree".
  static GameClientTable::Monster::Param& Row(int id) {
    // This changes the table's own row and no copy, so whatever reads the row later sees the
    // change. The result of the search is dereferenced unchecked: the id must exist.
    return const_cast<GameClientTable::Monster::Param&>(*Tables::Client().FindMonster(id));
  }

  // As spawn points do, but without the scene in which a boss enters.
  Enemy* Spawn(int id, Vec3 position) {
    Row(id).BossAppear.clear();
    // A deactivated enemy of that id is used before a new one is made, so a second Spawn may
    // return a pointer the test already has.
    Enemy* enemy = manager->GetDeactivateEnemy(id);
    if (!enemy) enemy = manager->CreateEnemy(Row(id));
    if (!enemy) return nullptr;
    enemy->SetData(id);
    enemy->SetInitialPosition(position, LookRotation(her->object().World().position - position));
    enemy->Activate();
    manager->SpawnEnemy();
    enemy->actionSystem()->CancelCurrentAction();
    enemy->CommandAction(eActionCommand::Appear, nullptr);
    return enemy;
  }

  // Rounds up to whole frames: Seconds(0.05f) runs three, at 0, 0.02 and 0.04.
  void Seconds(float seconds) {
    for (float time = 0; time < seconds; time += 0.02f) account.engine.Frame(0.02f);
  }
  template <class F>
  bool Until(F condition, float seconds = 10) {  // false if it doesn't come true in time
    // The condition is asked before each frame, so one that already holds costs no time. It is
    // asked once more for the result, and so mustn't change by being asked.
    for (; seconds > 0 && !condition(); seconds -= 0.02f) account.engine.Frame(0.02f);
    return condition();
  }

  OfflineAccount account;
  YardEnemyMgr* manager = nullptr;
  TrainingHeroine* her = nullptr;
};
