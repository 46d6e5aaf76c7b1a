#include <gtest/gtest.h>

#include <cstdio>

#include "engine/assets/DataFiles.h"
#include "engine/base/Random.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// Takes hits for ever and counts them.
class Target : public Player {
  CLASS(Target, Player)
 public:
  void SubHp(float, bool) override { hits.push_back(Clock::StepClock()); }
  std::vector<double> hits;
};

class EnemyTest : public testing::Test {
 protected:
  EnemyTest() {
    Random::Seed(7);
    for (const char* name : {"unit", "etc", "item", "effect", "ai", "ui"})
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(PackageFolder() + "/" + name));
    SetUpLayerTable();
    GameTable::Character::Param& row = tables.Characters.emplace_back();
    row.ID = 1;
    row.Model = "Character/Veyra";
    row.HP = 5000;
    row.ATK = 100;
    row.MoveSpeed = 5.5f;
    Tables::SetGame(tables);
    AddMonster(101, "Monster/Hound/Hound", "Enemy_Melee");
    AddMonster(102, "Monster/Hound/Hound", "No_Such_Tree");
    Tables::SetClient(clientTables);
    config.MinDmgRndRatio = config.MaxDmgRndRatio = 1;
    Tables::SetBattle(config);

    SceneObject* floor = NewObject("Floor");
    floor->tag = "Floor";
    floor->layer = +eLayer::Floor;
    floor->SetPosition({0, -1, 0});
    floor->Attach<BoxShape>()->size = {60, 2, 40};
    World& world = World::Instance();
    manager = NewObject("level")->Attach<BaseEnemyMgr>();
    world.EnemyMgr = manager;
    her = ResourceMgr::Instance().Instantiate<Player>("unit", "Unit/Character/Veyra_G/Veyra_G.prefab");
    auto record = std::make_shared<CharData>();
    record->Init(1, 1);
    her->SetCharData(record);
    her->Init(1, eCharacterType::Character, "");
    her->Activate();
    world.Player = her;
  }
  ~EnemyTest() override { CloseAllPackages(); }

  void AddMonster(int id, const char* model, const char* ai) {
    GameClientTable::Monster::Param& row = clientTables.Monsters.emplace_back();
    row.ID = id;
    row.ModelPb = model;
    row.AI = ai;
    row.MaxHP = 200;
    row.Grade = +eGrade::Normal;
    row.AttackPower = 30;
    row.MoveSpeed = 3.2f;
    row.BackwardSpeed = 1.5f;
    row.Scale = 1;
    row.Hit_01 = row.Hit_02 = row.Hit_03 = row.Hit_04 = "Hit";
  }

  // As spawn points do.
  Enemy* Spawn(int id, Vec3 position) {
    Enemy* enemy = manager->GetDeactivateEnemy(id);
    if (!enemy) enemy = manager->CreateEnemy(*Tables::Client().FindMonster(id));
    if (!enemy) return nullptr;
    enemy->SetData(id);
    enemy->SetInitialPosition(position, LookRotation(her->object().World().position - position));
    enemy->Activate();
    manager->SpawnEnemy();
    enemy->actionSystem()->CancelCurrentAction();
    enemy->CommandAction(eActionCommand::Appear, nullptr);
    return enemy;
  }

  void Seconds(float seconds) {
    for (float time = 0; time < seconds; time += 0.02f) engine.Frame(0.02f);
  }

  Engine engine;
  GameTable tables;
  GameClientTable clientTables;
  BattleConfig config;
  BaseEnemyMgr* manager = nullptr;
  Player* her = nullptr;
};

TEST_F(EnemyTest, ItComesStrikesAndIsUsedAgainOnceItDied) {
  Enemy* hound = Spawn(101, {0, 0, 8});
  ASSERT_TRUE(hound);
  EXPECT_FALSE(manager->IsAllMonsterDeactive());
  const float whole = her->curHp();
  Seconds(12);
  EXPECT_LT(Distance(hound->object().World().position, her->object().World().position), 3.5f);
  EXPECT_LT(her->curHp(), whole);

  manager->DieAll();
  Seconds(0.1f);
  EXPECT_EQ(hound->curHp(), 0);
  EXPECT_TRUE(manager->IsEmptyEnemy(nullptr));
  EXPECT_FALSE(manager->IsAllMonsterDeactive()) << "it still lies there";
  Seconds(4);
  EXPECT_TRUE(manager->IsAllMonsterDeactive());
  EXPECT_EQ(manager->curSpawnMonsterCount(), 0);

  EXPECT_EQ(Spawn(101, {0, 0, 5}), hound);
  EXPECT_EQ(hound->curHp(), 200);
}

TEST_F(EnemyTest, HersBlowsMakeItFlinchAndKillIt) {
  Enemy* hound = Spawn(102, {0, 0, 1.6f});
  Seconds(1.5f);
  her->CommandAction(eActionCommand::Attack01, nullptr);
  bool flinched = false;
  for (int i = 0; i < 40; ++i) {
    engine.Frame(0.02f);
    flinched |= hound->actionSystem()->IsCurrentHitAction();
  }
  EXPECT_LT(hound->curHp(), 200);
  EXPECT_TRUE(flinched);
  for (int blow = 0; blow < 12 && hound->curHp() > 0; ++blow) {
    her->CommandAction(eActionCommand::Attack01, nullptr);
    Seconds(1);
  }
  EXPECT_EQ(hound->curHp(), 0);
  Seconds(5);
  EXPECT_FALSE(hound->IsActivate());
}

TEST_F(EnemyTest, WithoutAUsableTreeItStands) {
  Enemy* hound = Spawn(102, {0, 0, 5});
  const Vec3 from = hound->object().World().position;
  Seconds(5);
  EXPECT_TRUE(hound->IsActivate());
  EXPECT_LT(Distance(hound->object().World().position, from), 0.2f);
}

TEST_F(EnemyTest, ManyDontStrikeAtOnceNorStandInsideOneAnother) {
  std::vector<Enemy*> pack;
  for (int i = 0; i < 5; ++i) pack.push_back(Spawn(101, {static_cast<float>(i * 2 - 4), 0, 8}));
  int most = 0, strikes = 0;
  float nearest = 9;
  for (int step = 0; step < 1000; ++step) {
    engine.Frame(0.02f);
    int now = 0;
    for (Enemy* one : pack) {
      now += one->actionSystem()->IsCurrentAnyAttackAction();
      if (step > 500)
        for (Enemy* other : pack)
          if (other != one)
            nearest = std::min(nearest, Distance(one->object().World().position, other->object().World().position));
    }
    most = std::max(most, now);
    strikes += now > 0;
  }
  EXPECT_GT(strikes, 50);
  EXPECT_LT(most, 5);
  EXPECT_GT(nearest, 0.45f);
}

// ---- The packer

std::string ErrorOfTree(const std::string& text) {
  TemporaryFolder folder;
  folder.Write("content/ai/AI/Wrong.tree", text);
  Engine engine;
  const std::string command =
      PackageFolder() + "/../pack " + folder.path + "/content " + folder.path + "/packages 2>&1";
  std::string told;
  FILE* output = popen(command.c_str(), "r");
  for (int letter; (letter = std::fgetc(output)) != EOF;) told += static_cast<char>(letter);
  pclose(output);
  return told;
}

TEST(TreeFileTest, UnknownNamesAreRefusedWithFileAndLine) {
  const struct {
    const char *step, *reason;
  } cases[] = {{"do Dance", "no command \"Dance\""},
               {"IsHungry", "no condition IsHungry"},
               {"InAttackRange Bite", "no command Bite"},
               {"roam 1-2 Up", "no direction Up"},
               {"CurHp <= few", "no number"}};
  for (const auto& one : cases) {
    const std::string told = ErrorOfTree("{\"rows\": [\n  [\"do Attack01\"],\n  [\"" + std::string(one.step) + "\"]]}");
    EXPECT_NE(told.find("Wrong.tree: line 3"), std::string::npos) << told;
    EXPECT_NE(told.find(one.reason), std::string::npos) << told;
  }
  EXPECT_EQ(ErrorOfTree("{\"rows\": [[\"do Attack01\"]]}"), "");
}

}  // namespace
