/*
 * Fires projectiles in a small staged battle and checks whom they hit, how often and when they
 * end. Shot and Enemy build the two sides out of bare objects and Fire launches at a given target;
 * the last test loads prefabs instead and fires them the same way. Layers decide what can touch
 * what, so the collisions of the projectile layer are switched on before a shot flies. Results are
 * read from OnHitFunc, from IsActivate or from the counter on the player.
 */
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/ProjectileMgr.h"
#include "game/rules/GameSupport.h"
#include "tests/support/BattleStage.h"

namespace {

struct ProjectileTest : BattleStage {
  ProjectileTest() {
    if (!world->ProjectileMgr) world->ProjectileMgr = std::make_shared<ProjectileMgr>();
    player->object().layer = +eLayer::Player;
    player->object().tag = "Player";
    Physics::SetLayersCollide(+eLayer::Projectile, +eLayer::Enemy, true);
  }
  ToldPlayer* Enemy(Vec3 place) {
    SceneObject* object = NewObject("Enemy");
    object->layer = +eLayer::Enemy;
    object->SetPosition(place);
    object->Attach<CapsuleShape>()->centre = {0, 1, 0};
    auto* enemy = object->Attach<ToldPlayer>();
    enemy->SetHp(100, 100);
    auto* collider = object->Attach<UnitCollider>();
    collider->Init();
    collider->Owner = enemy;
    enemy->MainCollider = collider;
    enemy->ListCollider = {collider};
    return enemy;
  }
  Projectile* Shot(Projectile::eType type) {
    SceneObject* object = NewObject("Shot");
    SceneObject* look = NewObject("main", object);
    look->layer = object->layer = +eLayer::Projectile;
    auto* box = look->Attach<BoxShape>();
    box->trigger = true;
    box->size = {0.3f, 0.3f, 0.3f};
    // The Projectile is attached and filled while its object hangs under a switched-off holder.
    // Hung back under nothing, it goes live with main, type and damageType already set.
    SceneObject* holder = NewObject("Holder");
    holder->SwitchOn(false);
    object->HangUnder(holder);
    auto* shot = object->Attach<Projectile>();
    shot->main = look;
    shot->type = type;
    shot->damageType = Projectile::eDamageType::Once;
    object->HangUnder(nullptr);
    return shot;
  }
  void Fire(Projectile& shot, Unit* target) {
    sProjectileInfo info;
    // Shots start one unit up, at the height of the capsule's centre that Enemy sets, so a level
    // flight meets the middle of the body.
    info.addedPosition = {0, 1, 0};
    shot.Fire(player, eToExecuteType::Unit, std::make_shared<sEvent>(), info, target, -1);
  }
};

TEST_F(ProjectileTest, AFastShotHitsWhatStandsInItsWay) {
  ToldPlayer* enemy = Enemy({0, 0, 6});
  Projectile* shot = Shot(Projectile::eType::Forward);
  shot->value1 = 60;
  shot->duration = 0.2f;  // 6 metres a step
  std::vector<Unit*> hit;
  shot->OnHitFunc = [&](Unit* unit) { return hit.push_back(unit), true; };
  Fire(*shot, enemy);
  EXPECT_TRUE(shot->IsActivate());
  EXPECT_EQ(world->ProjectileMgr->GetProjectile({0, 1, 0}, 10).size(), 1u);
  Seconds(0.5f);
  EXPECT_EQ(hit, std::vector<Unit*>{enemy});
  EXPECT_FALSE(shot->IsActivate());
  // The shot ended on the near side of the enemy at z 6, so it was stopped at the hit and not
  // carried on by its stride.
  EXPECT_LT(shot->object().World().position.z, 6);
  // The same object is fired once more: a spent shot can be used again and must count a new hit on
  // the enemy it already struck, although its damage type is Once.
  Fire(*shot, enemy);
  Seconds(0.5f);
  EXPECT_EQ(hit.size(), 2u);
}

TEST_F(ProjectileTest, ABombGoesOffAtArmsLength) {
  ToldPlayer* enemy = Enemy({0, 0, 0.6f});
  Projectile *bomb = Shot(Projectile::eType::Forward), *blast = Shot(Projectile::eType::Effect);
  bomb->child = blast;
  bomb->value1 = 60;
  bomb->duration = 0.2f;
  blast->duration = 1;
  blast->passEnemy = true;
  Fire(*bomb, enemy);
  Seconds(0.1f);
  // Only 0.1 of the bomb's 0.2 seconds has passed, so it was the touch that set off the child and
  // not the end of the flight.
  EXPECT_TRUE(blast->main->ownSwitch());
}

TEST_F(ProjectileTest, AShotBendsOntoItsTargetAndEndsWithItsOwner) {
  ToldPlayer* enemy = Enemy({5, 0, 5});
  Projectile* shot = Shot(Projectile::eType::Homing);
  shot->value1 = 12;
  player->aim = enemy->MainCollider;
  int hits = 0;
  shot->OnHitFunc = [&](Unit*) { return ++hits, true; };
  Fire(*shot, enemy);
  Seconds(2);
  EXPECT_EQ(hits, 1);

  // Far out of reach, so that no hit can end the second shot and its end can be laid to the
  // owner's hp of 0.
  enemy->object().SetPosition({0, 0, 500});
  Fire(*shot, enemy);
  Seconds(0.2f);
  EXPECT_TRUE(shot->IsActivate());
  player->SetHp(0, 1000);
  Seconds(0.06f);
  EXPECT_FALSE(shot->IsActivate());
}

TEST_F(ProjectileTest, ACutSceneClearsTheShotsButThoseMarked) {
  ToldPlayer* enemy = Enemy({0, 0, 500});
  Projectile* shots[] = {Shot(Projectile::eType::Effect), Shot(Projectile::eType::Effect),
                         Shot(Projectile::eType::Effect)};
  for (Projectile* shot : shots) {
    shot->duration = 10;
    Fire(*shot, enemy);
  }
  shots[2]->DontDestroyOnPlayDirector = true;
  world->ProjectileMgr->DestroyAllProjectile(true);
  Seconds(0.06f);
  EXPECT_FALSE(shots[0]->IsActivate() || shots[1]->IsActivate());
  EXPECT_TRUE(shots[2]->IsActivate());
}

// The shots that all may use, each fired at an enemy six metres ahead.
TEST_F(ProjectileTest, EachCommonShotHurtsItsTarget) {
  OpenPackages({"effect", "projectile"});
  Physics::SetLayersCollide(+eLayer::Projectile, +eLayer::Floor, true);
  SceneObject* floor = NewObject("Floor");
  floor->layer = +eLayer::Floor;
  floor->SetPosition({0, -1, 0});
  floor->Attach<BoxShape>()->size = {60, 2, 60};
  struct Case {
    const char* name;
    float away;
    int fewest, most;
  };
  for (const Case& shot : {Case{"Shot_Bolt", 6, 1, 1},
                           {"Shot_Bomb", 8, 1, 2},
                           {"Shot_Blast", 0.5f, 1, 1},
                           {"Shot_Seeker", 6, 1, 1},
                           {"Shot_Hunter", 6, 1, 1},
                           {"Shot_Comet", 6, 1, 1},
                           {"Shot_Field", 0.5f, 6, 8},
                           {"Shot_Strike", 6, 1, 1}}) {
    SCOPED_TRACE(shot.name);
    ToldPlayer* enemy = Enemy({0, 0, shot.away});
    player->aim = enemy->MainCollider;
    Projectile* fired = GameSupport::CreateProjectile("Projectile/" + std::string(shot.name) + ".prefab");
    ASSERT_TRUE(fired);
    // The count is kept on the player who fires and adds up, so it goes back to 0 before each
    // shot.
    player->struck = 0;
    Fire(*fired, enemy);
    Seconds(5);
    EXPECT_GE(player->struck, shot.fewest);
    EXPECT_LE(player->struck, shot.most);
    EXPECT_FALSE(fired->IsActivate());
    // Removed, or the next shot could meet this enemy as well as its own.
    RemoveNow(&enemy->object());
  }
}

}  // namespace
