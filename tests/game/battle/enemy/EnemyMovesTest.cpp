/*
 * Commands single enemies and checks each move's effect and what it leaves behind: place, mesh,
 * invincibility, and whether the layers of heroine and enemies collide. Put takes an enemy from
 * the table; Copy builds one from the body of a heroine and gives it one action. Most tests give a
 * command, wait through Until for a state in the middle or for Does to turn false, and then
 * compare. The collision of the layers is shared by all, so a move that doesn't restore it would
 * spoil what comes after.
 */
#include <set>

#include "engine/physics/Physics.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/unit/AniEvent.h"
#include "tests/game/battle/enemy/EnemyStage.h"

namespace {

// Moves one by one: the enemies do only what they are told.
struct EnemyMovesTest : EnemyStage {
  Enemy* Put(int id, Vec3 position) {
    Row(id).AI = "";
    Enemy* enemy = Spawn(id, position);
    Seconds(2);
    return enemy;
  }
  // Veyra's body as an enemy that knows one move.
  Enemy* Copy(const char* move, Vec3 position) {
    SceneObject* body = ResourceMgr::Instance().Instantiate("unit", "Unit/Character/Veyra_G/Veyra_G.prefab");
    // The heroine's own Unit and actions have to go before the new ones are attached, otherwise
    // the body would have two sets of them.
    for (Unit* own : body->OwnAll<Unit>()) RemoveNow(own);
    for (ActionBase* own : body->OwnAll<ActionBase>()) RemoveNow(own);
    body->layer = +eLayer::Enemy;
    body->Attach(move);
    Row(101).AI = "";
    auto* enemy = body->Attach<Enemy>();
    enemy->Init(101, eCharacterType::Monster, "");
    enemy->SetInitialPosition(position, LookRotation(Her() - position));
    enemy->Activate();
    // It didn't come from the manager, so it has to be entered in its list by hand.
    manager->AddEnemy(enemy);
    Seconds(0.1f);
    return enemy;
  }
  Vec3 Her() const { return her->object().World().position; }
  static Vec3 Of(const Unit* unit) { return unit->object().World().position; }
  static bool Does(const Unit* unit) { return unit->actionSystem()->currentAction(); }
  // This holds for the two layers as a whole, not for one enemy.
  static bool TheyTouch() { return Physics::LayersCollide(+eLayer::Player, +eLayer::Enemy); }
};

TEST_F(EnemyMovesTest, ItAppearsBehindHerBackAndVanishesToTheFarthestCorner) {
  Enemy* stag = Put(109, {1, 0, 6});
  // With her looking along +z, the place behind her back is 1 m towards -z.
  her->object().SetRotation(LookRotation({0, 0, 1}));
  stag->CommandAction(eActionCommand::TeleportForward, nullptr);
  EXPECT_TRUE(Until([&] { return stag->TemporaryInvincible; }));
  EXPECT_FALSE(TheyTouch());
  EXPECT_TRUE(Until([&] { return !Does(stag); }));
  EXPECT_NEAR(Distance(Of(stag), Her() - Vec3{0, 0, 1}), 0, 0.25f);
  // More than 0.95 means that it looks at her with an error of less than about 18 degrees.
  EXPECT_GT(Dot(stag->object().Forward(), Normalised(Her() - Of(stag))), 0.95f);
  EXPECT_FALSE(stag->TemporaryInvincible);
  EXPECT_TRUE(TheyTouch());

  // From (3, 4) the corner at (-9, -9) is 17.7 m away, the one at (9, -9) 14.3 and the one at (-9,
  // 9) 13, so only the first is right.
  her->SetInitialPosition({3, 0, 4}, {});
  stag->CommandAction(eActionCommand::TeleportBack, nullptr);
  EXPECT_TRUE(Until([&] { return !Does(stag); }));
  EXPECT_LT(Distance(Of(stag), Vec3{-9, 0, -9}), 0.5f);
  EXPECT_TRUE(stag->IsShowMesh);
}

TEST_F(EnemyMovesTest, AHeldOneStaysAndAnInterruptedOneCanBeHitAgain) {
  Enemy* stag = Put(109, {0, 0, 6});
  const Vec3 from = Of(stag);
  // While this is above zero neither teleport may move it; the same command works again once it is
  // back at 0.
  stag->holdPositionRef = 1;
  for (eActionCommand command : {eActionCommand::TeleportForward, eActionCommand::TeleportBack}) {
    stag->CommandAction(command, nullptr);
    Seconds(2);
    EXPECT_LT(Distance(Of(stag), from), 0.1f);
  }
  stag->holdPositionRef = 0;
  stag->CommandAction(eActionCommand::TeleportForward, nullptr);
  ASSERT_TRUE(Until([&] { return stag->TemporaryInvincible; }));
  // Cancelled in mid-teleport. The checks follow without a frame between, so the cancelling itself
  // has to bring back the mesh, the collisions and the chance to be hit.
  stag->actionSystem()->CancelCurrentAction();
  EXPECT_FALSE(stag->TemporaryInvincible);
  EXPECT_TRUE(stag->IsShowMesh);
  EXPECT_TRUE(TheyTouch());
}

TEST_F(EnemyMovesTest, EachOfEqualBlowsHits) {
  Enemy* enemy = Put(111, {0, 0, 1.5f});
  for (int i = 0; i < 4; ++i) {
    SCOPED_TRACE(i);
    // Emptied before each blow, so that a later one can't pass on the damage of the first. A blow
    // that still remembered whom it had struck would fail from the second round on.
    her->damages.clear();
    enemy->CommandAction(eActionCommand::Attack01, nullptr);
    EXPECT_TRUE(Until([&] { return !Does(enemy); }));
    EXPECT_FALSE(her->damages.empty());
  }
}

TEST_F(EnemyMovesTest, ItsMinionsComeAroundItAndComeBackOnceTheyAreDead) {
  Row(107).AI = "";
  Enemy* matron = Put(203, {0, 0, 4});
  // Reads the list anew at each call, so it shows who is alive now; the dead drop out because they
  // are no longer active.
  auto pups = [&] {
    std::vector<Unit*> out;
    for (const Ref<Unit>& unit : manager->listEnemy())
      if (unit->tableId() == 107 && unit->IsActivate()) out.push_back(unit.get());
    return out;
  };
  EXPECT_TRUE(pups().empty());
  matron->CommandAction(eActionCommand::Summon, nullptr);
  ASSERT_TRUE(Until([&] { return pups().size() == 3; }));
  for (Unit* pup : pups()) {
    // They stand in a ring 2 m around her and look outwards: the direction from her to the pup has
    // to be that of its own gaze.
    EXPECT_NEAR(Distance(Of(pup), Of(matron)), 2, 0.4f);
    EXPECT_GT(Dot(pup->object().Forward(), Normalised(Of(pup) - Of(matron))), 0.9f);
  }
  EXPECT_TRUE(matron->SummoningMinion);
  EXPECT_FALSE(manager->GetDeactivateEnemy(107)) << "spawn points don't take them";

  Seconds(3);
  const auto before = pups();
  // As long as the first three live, a second call must not start; a tenth of a second later
  // nothing may be running.
  matron->CommandAction(eActionCommand::Summon, nullptr);
  Seconds(0.1f);
  EXPECT_FALSE(Does(matron)) << "they are still there";
  for (Unit* pup : before) pup->CommandAction(eActionCommand::Die, nullptr);
  // The flag goes out some time after the deaths. The next call has to wait for that, or it would
  // be turned down like the one before.
  ASSERT_TRUE(Until([&] { return !matron->SummoningMinion; }));
  matron->CommandAction(eActionCommand::Summon, nullptr);
  EXPECT_TRUE(Until([&] { return pups().size() == 3; }));
}

TEST_F(EnemyMovesTest, CallersThatCallEachOtherAreMadeOnce) {
  // 114 names itself and 119, and 119 names 114 back. Following these names without end is what
  // must not happen: two enemies are expected, one of each. The empty entry and the x must do no
  // harm either.
  Row(114).MinionId = "114, 119,, x";
  Row(119).MinionId = "114";
  ASSERT_TRUE(Put(114, {0, 0, 4}));
  EXPECT_EQ(manager->listEnemy().size(), 2u);
}

// As "gives" in a .unit asks for it: {"Attack01": [25]}
TEST_F(EnemyMovesTest, ABlowBurnsWhomItHits) {
  constexpr int kBurn = 25;
  const_cast<GameClientTable::BattleOptionSet::Param*>(Tables::Client().FindBattleOptionSet(kBurn))->BORandomStart = -1;
  Enemy* hound = Put(105, {0, 0, 1.5f});
  auto* bite = hound->actionSystem()->GetAction<ActionEnemyBase>(eActionCommand::Attack01);
  bite->BOSetIds = {kBurn};
  // Called again because the ids were changed after the action had been set up.
  bite->Init(0, {});
  EXPECT_FALSE(her->HasBuffIcon(eBuffIconType::Debuff_Flame));
  hound->CommandAction(eActionCommand::Attack01, nullptr);
  EXPECT_TRUE(Until([&] { return her->HasBuffIcon(eBuffIconType::Debuff_Flame); }, 3));
  // The burn has to land on the one who is struck, not on the one who strikes.
  EXPECT_FALSE(hound->HasBuffIcon(eBuffIconType::Debuff_Flame));

  // Nothing is set by hand here: both blows have to hold their set from the data they were made
  // of.
  const Enemy* leader = Put(201, {0, 0, 5});
  for (eActionCommand blow : {eActionCommand::Attack02, eActionCommand::Attack03})
    EXPECT_EQ(leader->actionSystem()->GetAction<ActionEnemyBase>(blow)->BOSetIds, std::vector{301}) << "of its text";
}

TEST_F(EnemyMovesTest, AGuardAnswersTheFirstBlow) {
  Enemy* doorman = Put(112, {0, 0, 1.7f});
  doorman->CommandAction(eActionCommand::Defence, nullptr);
  Seconds(1);
  EXPECT_EQ(doorman->aniEvent()->curAniType(), eAnimation::Defence);
  // A guard that nobody strikes has to end by itself, and without a blow of its own.
  EXPECT_TRUE(Until([&] { return !Does(doorman); }, 3)) << "nobody strikes it";
  EXPECT_TRUE(her->damages.empty());

  doorman->CommandAction(eActionCommand::Defence, nullptr);
  Seconds(0.2f);
  her->LookAtTarget(Of(doorman));
  her->CommandAction(eActionCommand::Attack01, nullptr);
  // Read after her command but before any time has passed, so it is still the HP before the blow.
  // The guard answers, yet the blow costs it something.
  const float whole = doorman->curHp();
  EXPECT_TRUE(Until([&] { return doorman->aniEvent()->curAniType() == eAnimation::CounterAttack; }, 2));
  EXPECT_LT(doorman->curHp(), whole);
  EXPECT_TRUE(Until([&] { return !her->damages.empty(); }, 2));
}

TEST_F(EnemyMovesTest, ASkillHoldsItDownUntilTheStrongBlow) {
  Enemy* hound = Copy("ActionForPlayerSkill", {0, 0, 2});
  using Param = ActionParamForPlayerSkill;
  // The state Down in the parameter is what lays it on the ground; the blows below then go to this
  // same running action.
  hound->CommandAction(eActionCommand::ActionForPlayerSkill, std::make_shared<Param>(her, Param::eState::Down));
  ActionBase* hold = hound->actionSystem()->currentAction();
  ASSERT_TRUE(hold);
  auto hit = [&](eBehaviour behaviour) {
    // Handed to the running action and not given as a new command, which might replace the hold.
    // The animation has to change within the call itself, before a frame has run.
    hold->OnUpdating(std::make_shared<ActionParamHit>(her, behaviour, 0.0f, eHitDirection::None, 0, false, 0.0f,
                                                      eHitState::Fail, EAttackAttr::NORMAL));
    EXPECT_EQ(hound->aniEvent()->curAniType(), eAnimation::DownHit);
    Seconds(1.2f);
  };
  for (int i = 0; i < 3; ++i) {
    hit(eBehaviour::Attack);
    EXPECT_EQ(hound->aniEvent()->curAniType(), eAnimation::DownIdle);
  }
  // While it is held down it must not die, and the lock has to be gone once the strong blow has
  // ended the hold.
  EXPECT_TRUE(hound->isLockDie());
  hit(eBehaviour::StrongAttack);
  EXPECT_TRUE(Until([&] { return !Does(hound); }, 3));
  EXPECT_FALSE(hound->isLockDie());
}

TEST_F(EnemyMovesTest, HeroinesMovesAreMadeByEnemiesToo) {
  const struct {
    const char* move;
    eActionCommand command;
  } cases[] = {{"ActionEnemyVeyraBrandish", eActionCommand::ChargingAttack2},
               {"ActionEnemyVeyraCloneAttack", eActionCommand::ChargingAttack},
               {"ActionEnemyWessaTeleportAttack", eActionCommand::TeleportAttack},
               {"ActionEnemyNadrelWhirlWind", eActionCommand::ChargingAttack},
               {"ActionEnemyVeyraJumpDownAttack", eActionCommand::HoldingDefBtnAttack},
               {"ActionEnemyWessaJumpDownAttack", eActionCommand::HoldingDefBtnAttack},
               {"ActionEnemyNadrelJumpThrowAttack", eActionCommand::HoldingDefBtnAttack},
               {"ActionEnemyPendraJumpSlowFallingAttack", eActionCommand::HoldingDefBtnAttack}};
  // Each copy knows one move only and is removed afterwards, so what one leaves behind, in the
  // air, unseen or without collisions, is reported under its own name.
  for (const auto& one : cases) {
    Enemy* copy = Copy(one.move, {0, 0, 5});
    EXPECT_EQ(copy->actionSystem()->GetAction(one.command)->GetAtkRange(), 2);
    copy->CommandAction(one.command, nullptr);
    EXPECT_TRUE(Until([&] { return !Does(copy); }, 12)) << one.move;
    EXPECT_TRUE(copy->isGrounded) << one.move;
    EXPECT_TRUE(copy->IsShowMesh) << one.move;
    EXPECT_TRUE(TheyTouch()) << one.move;
    RemoveNow(&copy->object());
  }
}

TEST_F(EnemyMovesTest, ACopysJumpEndsOnHer) {
  Enemy* copy = Copy("ActionEnemyVeyraJumpDownAttack", {0, 0, 6});
  copy->CommandAction(eActionCommand::HoldingDefBtnAttack, nullptr);
  Seconds(0.1f);
  // The mesh is already hidden a tenth of a second in; the jump starts 6 m away and has to come
  // down within 1.5 m of her.
  EXPECT_FALSE(copy->IsShowMesh);
  ASSERT_TRUE(Until([&] { return !Does(copy); }));
  EXPECT_LT(Distance(Of(copy), Her()), 1.5f);
}

}  // namespace
