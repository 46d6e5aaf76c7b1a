/*
 * Runs a bare unit on a physical floor, frame by frame, and checks its jumps, steps, death,
 * armour, choice of targets, events and stats. The fixture builds the camera and the floor; Place
 * assembles a unit from its parts, then initialises and activates it. Tests of movement give an
 * order, let Steps run the physics and read back the place, the collider and the body. Those of
 * armour, sorting, events and stats run no frames, as their results are there when the call
 * returns.
 */
#include <gtest/gtest.h>

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Engine.h"
#include "game/app/Layers.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/Unit2ndStatsTable.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"

namespace {

// A body without a model that notes what it is told.
class Sparring : public Unit {
  CLASS(Sparring, Unit)
 public:
  Sparring() { withoutAniEvent = true; }
  void SetData(int) override {
    m_maxHp = m_curHp = 100;
    m_originalSpeed = m_curSpeed = 5;
  }
  void SetHp(float hp) { m_curHp = hp; }
  void SetShield(float shield) { m_curShield = shield; }
  void SetGrade(eGrade grade) { m_grade = grade; }
  bool OnEvent(const std::shared_ptr<BaseEvent>& event) override {
    // The base class isn't called, so an event is noted here and does nothing else to the unit.
    told.push_back(event->eventType);
    return true;
  }
  UnitCollider* GetMainTargetCollider(bool, float, bool, bool) override {
    return mainTarget() ? mainTarget()->MainCollider.get() : nullptr;
  }
  UnitList GetEnemyList(bool) override { return enemies; }

  std::vector<eEventType> told;
  UnitList enemies;
};

class UnitBodyTest : public testing::Test {
 protected:
  UnitBodyTest() {
    SetUpLayerTable();
    NewObject("Camera")->Attach<SceneCamera>()->isMain = true;
    // Two high and centred at -1, so the top of the floor lies at 0, the height at which the tests
    // place their units.
    Box("Floor", eLayer::Floor, {0, -1, 0}, {40, 2, 40})->tag = "Floor";
    World::Instance();
  }
  static SceneObject* Box(const char* name, eLayer layer, Vec3 place, Vec3 size) {
    SceneObject* box = NewObject(name);
    box->layer = +layer;
    box->SetPosition(place);
    box->Attach<BoxShape>()->size = size;
    return box;
  }
  static Sparring* Place(Vec3 position, eLayer layer = eLayer::Player) {
    SceneObject* object = NewObject("Sparring");
    object->layer = +layer;
    object->SetPosition(position);
    object->Attach<Body>();
    CapsuleShape* capsule = object->Attach<CapsuleShape>();
    capsule->radius = 0.3f;
    capsule->height = 1.6f;
    // Half the height up, which puts the object's origin at the feet.
    capsule->centre = {0, 0.8f, 0};
    object->Attach<CmptMovement>();
    object->Attach<CmptRotateByDirection>();
    object->Attach<CmptJump>();
    auto* unit = object->Attach<Sparring>();
    unit->Init(1, eCharacterType::Character, "");
    unit->Activate();
    return unit;
  }
  void Steps(int count) {
    // Fifty steps make one second.
    for (int i = 0; i < count; ++i) engine.Frame(0.02f);
  }
  static Vec3 At(const Unit* unit) { return unit->object().World().position; }

  // Members are built before the constructor's body runs, so the engine is there when the camera
  // and the floor are made.
  Engine engine;
};

TEST_F(UnitBodyTest, AUnitJumpsAndLandsOnTheFloorAgain) {
  Sparring* unit = Place({});
  Steps(10);
  EXPECT_TRUE(unit->isGrounded);
  // Measured once the unit has settled, since the physics may rest it slightly off 0.
  const float ground = At(unit).y;

  unit->OnJump(6, false, false);
  Steps(10);
  EXPECT_FALSE(unit->isGrounded);
  EXPECT_GT(At(unit).y, ground + 0.5f);
  EXPECT_GT(unit->cmptJump()->highest(), 0);
  Steps(150);
  EXPECT_TRUE(unit->isGrounded);
  EXPECT_NEAR(At(unit).y, ground, 0.05f);
  EXPECT_TRUE(unit->rigidBody()->gravityOn);
  // Landing has to undo what the jump changed, or the next jump would start with the wrong power.
  EXPECT_EQ(unit->cmptJump()->jumpPower(), unit->cmptJump()->originalJumpPower());
}

TEST_F(UnitBodyTest, AHopTooLowToLeaveTheFloorEndsOnTheGround) {
  Sparring* unit = Place({});
  Steps(10);
  // Too weak to lift the unit clear, so the jump can't count on seeing it leave the floor and
  // touch it again.
  unit->OnJump(0.1f, false, false);
  Steps(20);
  EXPECT_TRUE(unit->isGrounded);
}

TEST_F(UnitBodyTest, AUnitWalksTurnsAndStaysWhereItIsHeld) {
  Sparring* unit = Place({});
  Steps(5);
  for (int i = 0; i < 50; ++i) {
    unit->cmptMovement()->UpdatePosition(Vec3::Right(), unit->speed(), true);
    unit->cmptRotate()->UpdateRotation(Vec3::Right(), false, 3);
    Steps(1);
  }
  // Speed 5 for 50 frames of 0.02 s: 5 * 50 * 0.02 = 5.
  EXPECT_NEAR(At(unit).x, 5, 0.2f);
  EXPECT_LT(Angle(unit->object().Forward(), Vec3::Right()), 2);

  unit->holdPositionRef = 1;
  const float before = At(unit).x;
  // Unheld, this frame would move it by 5 * 0.02 = 0.1, a hundred times the tolerance below.
  unit->cmptMovement()->UpdatePosition(Vec3::Right(), unit->speed(), true);
  Steps(1);
  EXPECT_NEAR(At(unit).x, before, 0.001f);
}

TEST_F(UnitBodyTest, AFastUnitDoesNotPassAThinWall) {
  Box("Wall", eLayer::Wall, {0, 1, 3}, {10, 4, 0.1f});
  Sparring* unit = Place({});
  Steps(5);
  // From one side of the wall to the other in a single move: no frame finds the two touching, so
  // the path between has to be checked. The wall ends at 3.05.
  unit->object().SetPosition({0, At(unit).y, 6});
  Steps(2);
  EXPECT_LT(At(unit).z, 3.1f);

  unit->EnableRayCastCol(false);  // a teleport may
  unit->object().SetPosition({0, At(unit).y, 6});
  // Back on before the next frame, which must not take the jump just made for a passage through
  // the wall.
  unit->EnableRayCastCol(true);
  Steps(2);
  EXPECT_GT(At(unit).z, 5);
}

TEST_F(UnitBodyTest, ALungeEndsBeforeItsTargetOrPassesThroughIt) {
  Sparring* unit = Place({});
  Sparring* target = Place({0, 0, 2}, eLayer::Enemy);
  unit->SetMainTarget(target);
  Steps(5);
  unit->OnStepForward(0.2f, 4, false, 0);
  Steps(20);
  // The lunge of 4 would carry it past the target at 2. Two radii of 0.3 make 0.6, and 0.8 of that
  // is the gap left between the centres: 2 - 0.48 = 1.52.
  EXPECT_NEAR(At(unit).z, 2 - 0.8f * 0.6f, 0.2f);

  unit->OnStepForward(0.2f, 4, true, 0);
  // Off from the very call, before any frame runs, and on again once the step is over.
  EXPECT_FALSE(unit->MainCollider->IsEnable());
  Steps(20);
  EXPECT_GT(At(unit).z, At(target).z + 1);
  EXPECT_TRUE(unit->MainCollider->IsEnable());
  EXPECT_FALSE(unit->rigidBody()->kinematic);
}

TEST_F(UnitBodyTest, WhoLeavesInAPassingLungeCanBeHitWhenItComesBack) {
  Sparring* unit = Place({});
  unit->SetMainTarget(Place({0, 0, 2}, eLayer::Enemy));
  Steps(5);
  unit->OnStepForward(0.2f, 4, true, 0);
  // Only 0.04 s of the step's 0.2 s, so it is cut short and its own end can't switch the collider
  // on again.
  Steps(2);
  unit->Deactivate();
  unit->Activate();
  EXPECT_TRUE(unit->MainCollider->IsEnable());
}

TEST_F(UnitBodyTest, TheEndOfAStepIsToldEvenToWhoIsHeld) {
  Sparring* unit = Place({});
  int ends = 0;
  unit->StartStepForward(0.1f, Vec3{0, 0, 1}, [&] { ++ends; });
  EXPECT_EQ(ends, 0);
  Steps(10);
  EXPECT_EQ(ends, 1);
  EXPECT_NEAR(At(unit).z, 1, 0.25f);
  unit->holdPositionRef = 1;
  unit->StartStepForward(0.1f, Vec3{0, 0, 5}, [&] { ++ends; });
  // No frame has run: for a held unit the callback comes within the call itself. Whoever waits for
  // the end of a step would otherwise wait as long as the hold lasts.
  EXPECT_EQ(ends, 2);
}

TEST_F(UnitBodyTest, TheDeadLieInNobodysWayUntilTheyAreRevived) {
  Sparring* unit = Place({});
  unit->OnDie();
  EXPECT_EQ(unit->curHp(), 0);
  EXPECT_FALSE(unit->MainCollider->IsEnable());
  EXPECT_TRUE(unit->rigidBody()->kinematic);
  // Health comes first, so that Activate finds a living unit.
  unit->SetHp(100);
  unit->Activate();
  EXPECT_TRUE(unit->MainCollider->IsEnable());
  EXPECT_TRUE(unit->isGrounded);
  EXPECT_FALSE(unit->rigidBody()->kinematic);
}

TEST_F(UnitBodyTest, OnlyTheLatestRaiseOfSuperArmourIsTakenBack) {
  Sparring* unit = Place({});
  // What comes back is a ticket for RestoreSuperArmor; 0 means that the raise was refused.
  const std::uint32_t first = unit->SetSuperArmor(eSuperArmor::Lv1);
  const std::uint32_t second = unit->SetSuperArmor(eSuperArmor::Invincible);
  EXPECT_EQ(unit->SetSuperArmor(eSuperArmor::Lv2), 0u);  // lower: refused
  // This ticket is out of date since the second raise, so it changes nothing.
  unit->RestoreSuperArmor(first);
  EXPECT_EQ(unit->CurrentSuperArmor, eSuperArmor::Invincible);
  unit->RestoreSuperArmor(second);
  // The latest ticket leads to None and not back to Lv1, the level it had replaced.
  EXPECT_EQ(unit->CurrentSuperArmor, eSuperArmor::None);

  unit->SetShield(10);  // never less than the second level
  EXPECT_EQ(unit->SetSuperArmor(eSuperArmor::Lv1), 0u);
  EXPECT_EQ(unit->CurrentSuperArmor, eSuperArmor::Lv2);
}

TEST_F(UnitBodyTest, TheNearerAndBetterFacedTargetComesFirst) {
  Sparring* unit = Place({});
  Sparring* behind = Place({0, 0, -1}, eLayer::Enemy);
  Sparring* ahead = Place({0, 0, 2}, eLayer::Enemy);
  Unit::UnitList targets{behind, ahead};
  unit->SortTargetListByNearDistance(targets);
  // The one behind is half as far away, yet facing counts for enough to put the other first, if
  // barely: 1 against 0.95.
  EXPECT_EQ(targets[0], ahead);
  EXPECT_NEAR(ahead->compareScore, 1.0f, 0.01f);
  EXPECT_NEAR(behind->compareScore, 0.95f, 0.01f);
  EXPECT_TRUE(unit->IsTargetInAttackRange(ahead->MainCollider.get(), eAttackDirection::Angle, 90, 3));
  EXPECT_FALSE(unit->IsTargetInAttackRange(behind->MainCollider.get(), eAttackDirection::Angle, 90, 3));
  // For Back the angle and range of 0 shut nobody out; being behind is enough.
  EXPECT_TRUE(unit->IsTargetInAttackRange(behind->MainCollider.get(), eAttackDirection::Back, 0, 0));
}

TEST_F(UnitBodyTest, EachAttackerClaimsAPlaceOfItsOwn) {
  Sparring* target = Place({});
  Sparring* first = Place({0, 0, 5}, eLayer::Enemy);
  Sparring* second = Place({0, 0, 6}, eLayer::Enemy);
  int a = -1, b = -1;
  const Vec3 way = first->GetTargetDirection(target, &a);
  // The way points from the target out to the attacker at z 5, not from the attacker to the
  // target.
  EXPECT_LT(Angle(way, Vec3::Forward()), 1);
  second->GetTargetDirection(target, &b);
  EXPECT_NE(a, b);
  first->SetHp(0);  // the dead give theirs back
  int c = -1;
  second->GetTargetDirection(target, &c);
  // The place that the first one held is free again, so the second one gets it in exchange for its
  // own.
  EXPECT_EQ(c, a);
}

TEST_F(UnitBodyTest, EventsReachThoseWhomTheirSubjectNames) {
  const auto type = eEventType::EVENT_SKILL_DOWN_ATTACK;
  Sparring* sender = Place({});
  std::vector<Sparring*> enemies;
  for (float z : {2.0f, 3.0f, 4.0f, 5.0f}) enemies.push_back(Place({0, 0, z}, eLayer::Enemy));
  sender->enemies.assign(enemies.begin(), enemies.end());
  const auto told = [&] {
    std::string counts;
    // Reading empties the list, so each send starts from zero. The result is the sender's count, a
    // colon and one digit for each enemy from near to far.
    for (Sparring* unit : enemies) counts += std::to_string(std::exchange(unit->told, {}).size());
    return std::to_string(std::exchange(sender->told, {}).size()) + ":" + counts;
  };
  const auto send = [&](int subjects, float limit = 0) {
    auto event = std::make_shared<BaseEvent>();
    event->eventType = type;
    event->eventSubject = static_cast<eEventSubject>(subjects);
    event->sender = sender;
    event->battleOptionData->targetValue = limit;
    EventMgr::Instance().SendEvent(event);
    return told();
  };

  EXPECT_EQ(send(+eEventSubject::Self | +eEventSubject::MainTarget | +eEventSubject::Caster), "1:0000");  // no target
  sender->SetMainTarget(enemies[1]);
  // The second enemy is the main target. The sender now hears it twice instead of once.
  EXPECT_EQ(send(+eEventSubject::Self | +eEventSubject::MainTarget | +eEventSubject::Caster), "2:0100");
  // With a limit of 2 the main target and the first enemy are told; with 1 it is the main target
  // alone, though another stands nearer. A limit of 0 means no limit.
  EXPECT_EQ(send(+eEventSubject::ActiveEnemies, 2), "0:1100");
  EXPECT_EQ(send(+eEventSubject::ActiveEnemies, 1), "0:0100");
  EXPECT_EQ(send(+eEventSubject::ActiveEnemies), "0:1111");

  sender->SetListTarget({enemies[0], enemies[2], enemies[3]});
  enemies[2]->SetHp(0);
  enemies[3]->IsShow = false;
  // Of the three in the list one is dead and one isn't shown, which leaves the first.
  EXPECT_EQ(send(+eEventSubject::HitTargetList), "0:1000");
  EXPECT_EQ(send(+eEventSubject::HitTargetDie), "0:0010");
  // Here the sender is told of the death, and not the dead one.
  EXPECT_EQ(send(+eEventSubject::OnHitTargetDie), "1:0000");
  EXPECT_EQ(send(+eEventSubject::FireProjectile | +eEventSubject::Lobby), "0:0000");
}

TEST_F(UnitBodyTest, SecondaryStatsRaiseEachOther) {
  using Stats = Unit2ndStatsTable;
  Sparring* unit = Place({});
  Sparring* boss = Place({0, 0, 3}, eLayer::Enemy);
  boss->SetGrade(eGrade::Boss);
  Stats stats;
  stats.AddStat(Stats::eAddType::Weapon, Stats::GetSubjectType("AllMob"), Stats::eIncreaseType::Damage, 100);
  stats.AddStat(Stats::eAddType::Skill, Stats::eSubjectType::BossMob, Stats::eIncreaseType::Damage, 200);
  stats.AddStat(Stats::eAddType::Skill, Stats::eSubjectType::BossMob, Stats::eIncreaseType::Defence, 500);
  // Values count in thousandths, and the two bonuses multiply: 1000 * 1.1 * 1.2 = 1320, where
  // adding them would give 1300.
  EXPECT_FLOAT_EQ(stats.CalcAttackPower(unit, boss, 1000), 1320);
  EXPECT_FLOAT_EQ(stats.CalcAttackPower(boss, unit, 1000), 1100);
  // The defence applies when the boss is the attacker: 1000 * (1 - 0.5) = 500. The line below
  // swaps the two, and nothing is taken off.
  EXPECT_FLOAT_EQ(stats.CalcDamageDown(boss, unit, 1000), 500);
  EXPECT_FLOAT_EQ(stats.CalcDamageDown(unit, boss, 1000), 1000);
  stats.RemoveStatByAddType(Stats::eAddType::Skill);
  // The weapon's tenth stays, as it was added under another type.
  EXPECT_FLOAT_EQ(stats.CalcAttackPower(unit, boss, 1000), 1100);
}

}  // namespace
