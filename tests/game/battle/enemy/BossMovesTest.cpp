/*
 * Puts bosses near the heroine and gives them one command after another, then checks where they
 * stand, what they show and whom they hurt. A test changes table rows before the spawn. Do gives a
 * command and waits for the action to end; where something shows only during the move, the test
 * gives the command itself and looks at the boss through the condition handed to Until. The
 * heroine, the manager and the clock come from EnemyStage and are shared by the steps of a test,
 * so a step that needs a clean start resets positions and damages first.
 */
#include "game/battle/actions/ActionHit.h"
#include "game/battle/enemy/EnemyGate.h"
#include "game/battle/enemy/EnemyMesh.h"
#include "game/battle/enemy/EnemyParts.h"
#include "game/battle/unit/AniEvent.h"
#include "tests/game/battle/enemy/EnemyStage.h"

namespace {

// Bosses do only what they are told.
struct BossMovesTest : EnemyStage {
  // The row is changed before Spawn, and the boss then gets two seconds on the stage before a test
  // commands it.
  Enemy* Put(int id, Vec3 position) {
    Row(id).AI = "";
    Enemy* boss = Spawn(id, position);
    Seconds(2);
    return boss;
  }
  // Until it has ended what it was told.
  bool Do(Enemy* boss, eActionCommand command, float seconds = 40, ActionParam param = nullptr) {
    // True means only that no action is running any more: a command that started nothing ends in
    // the same way, so the tests check the effect as well.
    boss->CommandAction(command, std::move(param));
    return Until([&] { return !boss->actionSystem()->currentAction(); }, seconds);
  }
  // The share is one of the full HP, not of what is left: 0.7 takes an unhurt boss down to 30
  // percent.
  void Hurt(Enemy* boss, float share) { boss->SubHp(boss->maxHp() * share, false); }
  static Vec3 Of(const Unit* unit) { return unit->object().World().position; }
  static float HeightOf(const Unit* unit) { return Of(unit).y; }
};

TEST_F(BossMovesTest, FromTheAirItBreathesAndDivesAndLandsAgain) {
  Enemy* behimos = Put(305, {0, 0, 5});
  for (eActionCommand command : {eActionCommand::BehimosBreath, eActionCommand::BehimosDownhill}) {
    float highest = 0;
    bool unhurt = false;
    // Not through Do, because height and invincibility have to be watched while the move is still
    // running.
    behimos->CommandAction(command, nullptr);
    ASSERT_TRUE(Until(
        [&] {
          // The condition also collects: it keeps the greatest height and remembers whether the
          // boss was invincible at any look, since both are over by the time the action ends.
          highest = std::max(highest, HeightOf(behimos));
          unhurt |= behimos->TemporaryInvincible;
          return !behimos->actionSystem()->currentAction();
        },
        60))
        << +command;
    EXPECT_GT(highest, 4);
    EXPECT_TRUE(unhurt);
    // What the move switched on for the flight has to be off again after the landing, otherwise
    // nobody could hurt the boss from then on.
    EXPECT_FALSE(behimos->TemporaryInvincible);
    EXPECT_TRUE(behimos->isGrounded);
    EXPECT_NEAR(HeightOf(behimos), 0, 0.1f);
  }
}

TEST_F(BossMovesTest, ItLosesItsWingsOnce) {
  auto* behimos = dynamic_cast<EnemyParts*>(Put(305, {0, 0, 5}));
  ASSERT_TRUE(behimos);
  EXPECT_TRUE(behimos->hasParts());
  // No command follows: the loss of HP alone has to take the parts off, within a tenth of a
  // second.
  Hurt(behimos, 0.7f);
  Seconds(0.1f);
  EXPECT_FALSE(behimos->hasParts());
  // Fetched before the move is played, so that the last check can ask this very object whether the
  // second command started it.
  ActionBase* broken = behimos->actionSystem()->GetAction(eActionCommand::BrokenWings);
  EXPECT_TRUE(Do(behimos, eActionCommand::BrokenWings));
  behimos->CommandAction(eActionCommand::BrokenWings, nullptr);
  EXPECT_FALSE(broken->isPlaying);
}

TEST_F(BossMovesTest, TheLegsTurnStepByStepAndTheArmsBreakOff) {
  // Put clears only the row of the id it is given, so the row of the turret needs the same before
  // the legs are made.
  Row(3061).AI = "";
  Enemy* legs = Put(306, {0, 0, 6});
  auto* turret = dynamic_cast<EnemyParts*>(legs->child());
  ASSERT_TRUE(turret);
  auto facing = [&] { return legs->object().Forward(); };
  legs->object().SetRotation(Euler({0, 180 - 20, 0}));  // hardly off: it stays
  Vec3 before = facing();
  ASSERT_TRUE(Do(legs, eActionCommand::TBossLegFollowTarget));
  EXPECT_LT(Angle(facing(), before), 1);
  // From 60 degrees to 180 there are 120 to go, yet one command may turn the legs by 45.5 at most.
  // They need several commands to come round.
  legs->object().SetRotation(Euler({0, 60, 0}));
  before = facing();
  ASSERT_TRUE(Do(legs, eActionCommand::TBossLegFollowTarget));
  EXPECT_GT(Angle(facing(), before), 30);
  EXPECT_LE(Angle(facing(), before), 45.5f);

  // Remembered before the attack: while it runs the turret has no parent, and afterwards it has to
  // hang on this same object again.
  SceneObject* hangsOn = turret->object().parent();
  EXPECT_EQ(hangsOn->name, "turret");
  turret->CommandAction(eActionCommand::Attack06, nullptr);
  Seconds(0.3f);
  EXPECT_EQ(turret->object().parent(), nullptr);
  // The turret is loose now, so moving the legs doesn't carry it along. It has to follow the place
  // it hung on by itself, to within 0.3 m.
  legs->object().SetPosition(Of(legs) + Vec3{3, 0, 0});  // they walk on under it
  Seconds(0.1f);
  EXPECT_LT(Distance(Of(turret), hangsOn->World().position), 0.3f);
  // No time passes between the cancelling and the checks, so the cancelling itself has to hang the
  // turret back. That is why the distance allowed is smaller here.
  turret->actionSystem()->CancelCurrentAction();
  EXPECT_EQ(turret->object().parent(), hangsOn);
  EXPECT_LT(Distance(Of(turret), hangsOn->World().position), 0.01f);

  EXPECT_TRUE(turret->hasParts());
  // The legs take the damage and the turret loses its parts.
  Hurt(legs, 0.6f);
  Seconds(0.1f);
  EXPECT_FALSE(turret->hasParts());
  legs->CommandAction(eActionCommand::Die, nullptr);
  EXPECT_TRUE(Until([&] { return !legs->IsActivate(); }, 8));
}

TEST_F(BossMovesTest, AGateLosesHpAndStandsUntilItFalls) {
  // Made without Spawn, so the test has to place and activate the gate itself, in this order.
  Enemy* gate = manager->CreateEnemy(Row(401));
  ASSERT_TRUE(dynamic_cast<EnemyGate*>(gate));
  gate->SetInitialPosition({0, 0, 1.8f}, Euler({0, 180, 0}));
  gate->Activate();
  Seconds(0.5f);
  for (int blow = 0; blow < 3; ++blow) {
    her->CommandAction(eActionCommand::Attack01, nullptr);
    Seconds(1);
    // A blow takes HP but must not start a hit action, nor push the gate from its place, which is
    // checked after the third blow.
    EXPECT_FALSE(gate->actionSystem()->IsCurrentHitAction());
  }
  EXPECT_LT(gate->curHp(), gate->maxHp());
  EXPECT_LT(Distance(Of(gate), Vec3{0, 0, 1.8f}), 0.05f);
  gate->SubHp(1e6f, false);
  gate->CommandAction(eActionCommand::Die, nullptr);
  EXPECT_TRUE(Until([&] { return !gate->IsActivate(); }, 8));
}

TEST_F(BossMovesTest, TheChainBringsHerAndMinionsHideTheirMistress) {
  // The rows of those who will be called are cleared before the Summon, so that they don't act on
  // their own while they are counted.
  for (int id : {104, 121}) Row(id).AI = "";
  Enemy* grisel = Put(307, {0, 0, 8});
  // Measured before the throw: the distance has to shrink by more than 2 m, so from 8 m to less
  // than 6.
  const float away = Distance(Of(grisel), Of(her));
  ASSERT_TRUE(Do(grisel, eActionCommand::ThrowChain));
  EXPECT_FALSE(her->damages.empty());
  EXPECT_LT(Distance(Of(grisel), Of(her)), away - 2);

  for (int time = 0; time < 2; ++time) {
    grisel->CommandAction(eActionCommand::Summon, nullptr);
    // She hides only in the course of the move. Without this wait the later one for her return
    // could be met before she had gone.
    ASSERT_TRUE(Until([&] { return !grisel->IsShow; }));
    Seconds(1);
    int minions = 0;
    for (const Ref<Unit>& unit : Unit::UnitList(manager->listEnemy()))
      if (unit != grisel && unit->IsActivate()) {
        // Counted and killed in one go. Their death is what brings her back, so the wait for
        // IsShow below would run out if one of them were left alive.
        ++minions;
        unit->CommandAction(eActionCommand::Die, nullptr);
      }
    EXPECT_EQ(minions, 4);
    ASSERT_TRUE(Until([&] { return grisel->IsShow; }));
    Seconds(1);
  }
  EXPECT_FALSE(grisel->actionSystem()->HasAction(eActionCommand::Summon)) << "twice is all";
}

TEST_F(BossMovesTest, TheCreatureLosesTheArmThatWasHitMoreOften) {
  Row(104).AI = "";
  Enemy* creature = Put(308, {0, 0, 6});
  EnemyMesh* left = creature->GetEnemyMeshByName("mon_L_arm");
  EnemyMesh* right = creature->GetEnemyMeshByName("mon_R_arm");
  ASSERT_TRUE(left && right);
  // Only the right arm gets a count, on its first collider, so the first BrokenArm has to take it
  // and the second the one that is left.
  right->ListCollider[0]->HitCount = 3;
  ASSERT_TRUE(Do(creature, eActionCommand::BrokenArm));
  EXPECT_TRUE(left->IsActivate());
  EXPECT_FALSE(right->IsActivate());
  ASSERT_TRUE(Do(creature, eActionCommand::BrokenArm));
  EXPECT_FALSE(left->IsActivate());
  // With both arms gone the command must not get stuck: nothing may be running after one second.
  EXPECT_TRUE(Do(creature, eActionCommand::BrokenArm, 1));

  ASSERT_TRUE(Do(creature, eActionCommand::Summon));
  EXPECT_TRUE(creature->SummoningMinion);
  EXPECT_FALSE(creature->IsAllMinionDead());
  // Given while the minions are still alive: becoming groggy has to break off the summoning, clear
  // its flag and take the shield down to zero.
  creature->CommandAction(eActionCommand::ToGroggy, nullptr);
  EXPECT_TRUE(Until([&] { return creature->actionSystem()->IsCurrentHitAction(); }, 2));
  EXPECT_EQ(creature->curShield(), 0);
  EXPECT_FALSE(creature->SummoningMinion);
}

TEST_F(BossMovesTest, HalviStrikesFromBehindSpinsAndGetsFaster) {
  Enemy* halvi = Put(101, {0, 0, 6});
  // These moves are added by hand. Attach finds a component by its name, and the cast holds only
  // as long as each name is that of an action.
  for (const char* move : {"ActionHalviHideAndAttack", "ActionHalviStatSpeedUp", "ActionHalviWheelAttack"})
    halvi->actionSystem()->AddAction(static_cast<ActionBase*>(halvi->object().Attach(move)), 0, {});

  // She looks along +z, so behind her back means a smaller z: it has to appear at her place minus
  // 5 m.
  her->object().SetRotation(LookRotation({0, 0, 1}));
  halvi->CommandAction(eActionCommand::HideAndAttack, nullptr);
  ASSERT_TRUE(Until([&] { return halvi->TemporaryInvincible; }));
  EXPECT_FALSE(halvi->IsShowMesh);
  ASSERT_TRUE(Until([&] { return halvi->IsShowMesh; }));
  EXPECT_LT(Distance(Of(halvi), Of(her) - Vec3{0, 0, 5}), 0.5f);
  ASSERT_TRUE(Until([&] { return !halvi->actionSystem()->currentAction(); }));
  // Five metres behind her would be z = -13, beyond the wall, so it has to come out 5 m before her
  // instead: -8 + 5 = -3.
  her->SetInitialPosition({0, 0, -8}, {});  // her back to the wall
  halvi->CommandAction(eActionCommand::HideAndAttack, nullptr);
  ASSERT_TRUE(Until([&] { return halvi->TemporaryInvincible; }) && Until([&] { return halvi->IsShowMesh; }));
  EXPECT_LT(Distance(Of(halvi), Vec3{0, 0, -3}), 0.5f);
  ASSERT_TRUE(Until([&] { return !halvi->actionSystem()->currentAction(); }));
  // Turned by 135 degrees, 5 m make about 3.5 along each axis. Behind her that is z = 13 and
  // before her x = 13, both past the wall at 10, so neither place will do.
  her->SetInitialPosition({9.5f, 0, 9.5f}, Euler({0, 135, 0}));  // in a corner: walls behind her and before her
  halvi->CommandAction(eActionCommand::HideAndAttack, nullptr);
  ASSERT_TRUE(Until([&] { return halvi->TemporaryInvincible; }) && Until([&] { return halvi->IsShowMesh; }));
  EXPECT_LT(std::max(Of(halvi).x, Of(halvi).z), 10) << "it stands in a wall";
  ASSERT_TRUE(Until([&] { return !halvi->actionSystem()->currentAction(); }));

  // Only the ratio to the speed before is checked, whatever the table says: a speed of 5 would
  // have to become 6.
  const float speed = halvi->speed();
  ASSERT_TRUE(
      Do(halvi, eActionCommand::StatSpeedUp, 5, std::make_shared<ActionParamAI>(eDirection::None, 0.25f, 0.25f)));
  EXPECT_NEAR(halvi->speed() / speed, 1.2f, 0.01f);

  int spins = 0;
  eAnimation last{};
  halvi->CommandAction(eActionCommand::WheelAttack, nullptr);
  ASSERT_TRUE(Until(
      [&] {
        const eAnimation now = halvi->aniEvent()->curAniType();
        // Counts the changes into Attack03, not the looks that find it. Attack03, Attack03,
        // Idle01, Attack03 would make two, which is the gap the test forbids.
        spins += now == eAnimation::Attack03 && last != now;
        last = now;
        return !halvi->actionSystem()->currentAction();
      },
      20));
  EXPECT_EQ(spins, 1) << "one after the other, without another in between";
}

TEST_F(BossMovesTest, AHeroineWhoStandsStillIsHit) {
  const struct {
    int boss;
    eActionCommand command;
    float away;
  } cases[] = {{309, eActionCommand::HideAndAttack, 6},
               {309, eActionCommand::WheelAttack, 3},
               {307, eActionCommand::ThrowChain, 4},
               {307, eActionCommand::ThrowChain, 8}};
  for (const auto& [id, command, away] : cases) {
    Enemy* boss = Put(id, {0, 0, away});
    int hits = 0;
    constexpr int kTimes = 4;
    for (int i = 0; i < kTimes; ++i) {
      // Both are put back before each try, because the last one may have moved them and the
      // distance is what is being tested.
      her->SetInitialPosition({}, {});
      boss->SetInitialPosition({0, 0, away}, LookRotation({0, 0, -1}));
      Seconds(1);
      // Cleared only after the second of rest, so that a late hit of the last try doesn't count
      // for this one.
      her->damages.clear();
      EXPECT_TRUE(Do(boss, command));
      // One for each try, however often she was struck in it. Three tries out of four have to hit.
      hits += !her->damages.empty();
    }
    EXPECT_GE(hits, kTimes - 1) << id << " " << NameOf(command) << " from " << away << " m";
    // Removed at once, because the next case puts its own boss on the stage, often with the same
    // id.
    RemoveNow(&boss->object());
  }
}

}  // namespace
