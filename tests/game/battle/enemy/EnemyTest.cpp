/*
 * Sets monsters of the rows 101, 102 and 301 into the yard and watches their position, health,
 * action and AI while simulated time passes. Row 101 keeps its own tree and serves as the
 * opponent, while 102 loses its tree and serves as a target that stays put. The last test leaves
 * the yard aside: it runs the packer as a process of its own on a tree file and reads what that
 * prints.
 */
#include <cstdio>

#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/unit/AniEvent.h"
#include "tests/game/battle/enemy/EnemyStage.h"
#include "tests/support/TemporaryFolder.h"

namespace {

struct EnemyTest : EnemyStage {
  EnemyTest() {
    // The rows are changed before a test spawns anything, and the health of 200 is what later
    // expectations compare with.
    Row(101).MaxHP = 200;
    Row(102).MaxHP = 200;
    Row(102).AI = "No_Such_Tree";
  }
};

TEST_F(EnemyTest, ItComesStrikesAndIsUsedAgainOnceItDied) {
  Enemy* hound = Spawn(101, {0, 0, 8});
  ASSERT_TRUE(hound);
  EXPECT_FALSE(manager->IsAllMonsterDeactive());
  Seconds(12);
  EXPECT_LT(Distance(hound->object().World().position, her->object().World().position), 3.5f);
  EXPECT_FALSE(her->damages.empty());

  const float speed = hound->speed();
  auto slowed = std::make_shared<BuffEvent>();
  // Takes half of its speed with a duration of 0, so the slowness is still there when the enemy
  // dies. Only then does the last expectation show that being used again clears it.
  slowed->Set(1, eEventSubject::Self, eEventType::EVENT_STAT_SPEED_DOWN, her, 0.5f, 0, 0, 0, 0, 0, 0, {});
  hound->OnEvent(slowed);
  EXPECT_FLOAT_EQ(hound->speed(), speed / 2) << "for good";

  // Death has two stages: after 0.1 s its health is 0 and the manager counts nobody as alive, but
  // the body is still active. Within 4 more seconds it is deactivated, and from then on Spawn can
  // take it again.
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
  EXPECT_FLOAT_EQ(hound->speed(), speed) << "it is another one";
}

TEST_F(EnemyTest, TakenAwayWhileItDissolvesItComesBackWhole) {
  Enemy* hound = Spawn(101, {0, 0, 8});
  const auto whole = hound->aniEvent()->GetAllMtrl();
  manager->DieAll();
  // Waits at most 200 frames, or 4 s, for the dissolving to swap the materials. The enemy must
  // still be active after that, or the Deactivate below would interrupt nothing.
  for (int i = 0; i < 200 && hound->aniEvent()->GetAllMtrl() == whole; ++i) Seconds(0.02f);
  ASSERT_TRUE(hound->IsActivate());
  Seconds(0.1f);
  hound->Deactivate();
  EXPECT_EQ(hound->aniEvent()->GetAllMtrl(), whole);
}

TEST_F(EnemyTest, HersBlowsMakeItFlinchAndKillIt) {
  Enemy* hound = Spawn(102, {0, 0, 1.6f});
  Seconds(1.5f);
  her->CommandAction(eActionCommand::Attack01, nullptr);
  bool flinched = false;
  // Goes frame by frame for 0.8 s, since a flinch may begin and end between two looks that lie
  // further apart.
  for (int i = 0; i < 40; ++i) {
    account.engine.Frame(0.02f);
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

TEST_F(EnemyTest, AsLongAsItReelsItDecidesNothing) {
  Enemy* hound = Spawn(101, {0, 0, 5});
  Seconds(2);
  auto blow = std::make_shared<sEvent>();
  // The second blow falls 0.1 s after the first, so it can strike an enemy that still reels. The
  // AI has to be stopped after either, and to run again within 3 s of the last.
  for (eBehaviour behaviour : {eBehaviour::Attack, eBehaviour::KnockBackAttack}) {
    blow->behaviour = behaviour;
    bool isCritical = false;
    eHitState state = eHitState::Success;
    hound->OnHit(*her, eToExecuteType::Unit, blow, 1, isCritical, state, nullptr, false);
    Seconds(0.1f);
    EXPECT_TRUE(hound->actionSystem()->IsCurrentHitAction());
    EXPECT_TRUE(hound->AI()->IsStop) << NameOf(behaviour);
  }
  EXPECT_TRUE(Until([&] { return !hound->AI()->IsStop; }, 3));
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
  // Five in a row at x = -4, -2, 0, 2 and 4, so they start 2 m apart and have to converge on her.
  for (int i = 0; i < 5; ++i) pack.push_back(Spawn(101, {static_cast<float>(i * 2 - 4), 0, 8}));
  int crowded = 0, strikes = 0;
  float nearest = 9;
  for (int step = 0; step < 1000; ++step) {
    account.engine.Frame(0.02f);
    int now = 0;
    for (Enemy* one : pack) {
      now += one->actionSystem()->IsCurrentAnyAttackAction();
      // Distances count only in the second half of the 20 s, when the pack has had time to gather
      // around her.
      if (step > 500)
        for (Enemy* other : pack)
          if (other != one)
            nearest = std::min(nearest, Distance(one->object().World().position, other->object().World().position));
    }
    // A frame is crowded when three or more attack in it. Fewer than 150 of the 1000 may be, so
    // attacks may overlap for a while but not as a rule.
    crowded += now > 2;
    strikes += now > 0;
  }
  EXPECT_GT(strikes, 50);
  EXPECT_LT(crowded, 150);
  EXPECT_GT(nearest, 0.9f);
}

// Some of the places around her lie in the wall then.
TEST_F(EnemyTest, NobodyRunsOnTheSpotBeforeAHeroineInACorner) {
  // The walls begin at 10, so she stands 0.4 m from two of them and outside the manager's area,
  // which ends at 9.
  her->SetInitialPosition({9.6f, 0, 9.6f}, {});
  std::vector<Enemy*> pack;
  for (int i = 0; i < 3; ++i) pack.push_back(Spawn(101, {static_cast<float>(i * 2), 0, 4}));
  Seconds(8);
  // Three times over, each enemy must be seen doing something other than running to its target
  // within 6 s. One that ran on the spot would use up the time.
  for (int time = 0; time < 3; ++time)
    for (Enemy* one : pack)
      EXPECT_TRUE(Until([&] { return !one->actionSystem()->IsCurrentAction(eActionCommand::MoveToTarget); }, 6));
}

// It looks over the crate, and would run against it for ever.
TEST_F(EnemyTest, ABossGoesAroundACrateThatIsInItsWay) {
  // The crate fills z from 1.6 to 2.8 and x from -0.7 to 0.7, straight between her at 0 and the
  // boss at 4.4, and is 0.8 high.
  AddBox("Crate", eLayer::EnvObject, {0, 0.4f, 2.2f}, {1.4f, 0.8f, 1.2f});
  Enemy* boss = Spawn(301, {0, 0, 4.4f});
  EXPECT_TRUE(Until([&] { return boss->actionSystem()->IsCurrentAnyAttackAction(); }, 15));
}

// ---- The packer

std::string ErrorOfTree(const std::string& text) {
  // Packs a folder whose one file is this tree and returns all that the packer printed. popen
  // reads standard output alone, so 2>&1 adds the errors; an empty result means that it had no
  // complaint.
  TemporaryFolder folder;
  folder.Write("content/ai/AI/Wrong.tree", text);
  Engine engine;
  const std::string command =
      PackageFolder() + "/../pack " + folder.path + "/content " + folder.path + "/packages 2>&1";
  std::string told;
  FILE* output = popen(command.c_str(), "r");
  // The letter is an int because EOF must differ from every char value.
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
