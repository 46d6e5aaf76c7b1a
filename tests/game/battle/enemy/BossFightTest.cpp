/*
 * Plays whole stages through GameRun with scripted hands and checks how hard they are: who dodges
 * should come through cheaply, who stands still should pay for it. Hands works the keys for one
 * frame at a time, Advance picks the enemy for it, FightOnce and PlayOnce repeat this until the
 * boss or the stage is done, and Mean averages their Outcomes over several seeds. Her losses are
 * read and healed every frame in these two, so a fight goes on past the point where she would have
 * died. Other tests watch the camera, the marks on the ground and the thieves.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <iterator>
#include <sstream>
#include <vector>

#include "engine/input/Input.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Beginner.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "tests/support/GameRun.h"

namespace {

struct Duel {
  int stage, boss, level;  // hers, if she played each stage before once
  float costs = 0.6f;      // who stands still: so many healths of hers at least, of that boss alone
};
// GoogleTest names the cases after this text, so it must consist of letters, digits and
// underscores and differ within a suite: Stage10Boss307 and Stage10Boss308.
std::ostream& operator<<(std::ostream& out, const Duel& duel) {
  return out << "Stage" << duel.stage << "Boss" << duel.boss;
}

// The seconds that it takes, the shares of them that the boss is stunned and in the picture, what she loses, in healths
// of hers, and whether the stage was won.
struct Outcome {
  float time = 0, stunned = 0, hurt = 0, seen = 0, won = 0;
  // Shares that sum to 1 make this a mean: two of three fights won, at a third each, give a won of
  // 0.67.
  void Add(const Outcome& other, float share) {
    time += share * other.time;
    stunned += share * other.stunned;
    hurt += share * other.hurt;
    seen += share * other.seen;
    won += share * other.won;
  }
};

// She strikes all the time, and never dies. Who dodges runs after the boss and dashes just before a blow lands.
class BossFight : public testing::TestWithParam<Duel> {
 public:
  // Null also stands for a boss that is there but inactive or without hit points; the loop in
  // FightOnce ends by that.
  static Enemy* Find(int id) {
    if (!GameRun::heroine()) return nullptr;
    for (const Ref<Unit>& unit : GameRun::world()->EnemyMgr->listEnemy()) {
      auto* enemy = dynamic_cast<Enemy*>(unit.get());
      if (enemy && enemy->tableId() == id && enemy->IsActivate() && enemy->curHp() > 0) return enemy;
    }
    return nullptr;
  }
  // An enemy counts only within a distance of 6, while it isn't reeling from a hit itself and its
  // current animation can be evaded.
  static bool IsThreatened(Player& her) {
    return std::ranges::any_of(GameRun::world()->EnemyMgr->listEnemy(), [&](const Ref<Unit>& unit) {
      return unit && unit->IsActivate() && unit->curHp() > 0 && unit->GetDistance(&her) < 6 &&
             !unit->actionSystem()->IsCurrentHitAction() &&
             unit->aniEvent()->IsPossibleToEvade(unit->aniEvent()->curAniType());
    });
  }
  static void Hold(eKeyKind button, bool down) {
    Input::InjectKey(AppMgr::Instance().CustomInput->GetKeyMapping(button)->GetPCKey(), down);
  }
  // The height is left out, and within a distance of 3 the zero vector lets go of the stick, so
  // she doesn't push on into the boss.
  static void RunTo(GameRun& run, const Unit& boss) {
    const Vec3 way = boss.object().World().position - GameRun::heroine()->object().World().position;
    Run(run, Length(Vec3{way.x, 0, way.z}) > 3 ? Normalised(Vec3{way.x, 0, way.z}) : Vec3{});
  }
  // The stick is read relative to the camera, so the world direction is split along the camera's
  // right and its level forward. A right of (1, 0, 0) gives a forward of (0, 0, 1), and running to
  // (0, 0, 1) becomes a stick of (0, 1). Forward is built from right and normalised, so a tilted
  // camera doesn't shorten it.
  static void Run(GameRun& run, Vec3 to) {
    const Vec3 right = GameRun::world()->InGameCamera->object().World().rotation * Vec3{1, 0, 0};
    run.Stick(Dot(to, right), Dot(to, Normalised(Vec3{-right.z, 0, right.x})));
  }
  // One step of hers, against that enemy.
  struct Hands {
    bool dodges;
    int dashes = 0, steps = 0;
    // Lets exactly one frame pass, which the callers rely on when they add kFrame to their time.
    // Without dodges it leaves the stick as it finds it, so Advance can steer her beforehand.
    void Move(GameRun& run, const Unit& enemy) {
      constexpr int kDash = 20;                                // steps
      const Vec3 out = dodges ? Beginner::WayOut(4) : Vec3{};  // a blow may carry her back into it
      const bool threatened = dodges && (Beginner::WayOut(2) != Vec3{} || IsThreatened(*run.heroine()));
      if (dodges) RunTo(run, enemy);
      // Must follow RunTo: the later call sets the stick, so getting out goes before the chase.
      if (out != Vec3{}) Run(run, out);
      // Counts down from 20 once a threat is seen, and a new threat can't restart it before it is
      // back at 0. The dash key is down for the first four steps, at 20 to 17, and must come up
      // before it can be pressed anew.
      if (dashes > 0 || threatened) dashes = dashes > 0 ? dashes - 1 : kDash;
      Hold(eKeyKind::Dash, dashes > kDash - 4);
      // Taps: four steps down, eight up. The count stands still while she dashes or leaves a mark,
      // because steps++ is reached only if both conditions before it hold.
      Hold(eKeyKind::Attack, dashes == 0 && out == Vec3{} && steps++ % 12 < 4);
      run.Seconds(GameRun::kFrame);
    }
    // Injected keys and the stick keep their last state, so whoever stops calling Move has to let
    // go of them.
    void Rest(GameRun& run) const {
      for (eKeyKind button : {eKeyKind::Dash, eKeyKind::Attack}) Hold(button, false);
      run.Stick(0, 0);
    }
  };
  // Healing her after each reading lets the losses add up beyond one health: half a health lost
  // three times makes 1.5.
  static float Hurt(Player& her) {  // since the last time, in healths of hers
    const float lost = 1 - her.curHp() / her.maxHp();
    her.AddHp(eToExecuteType{}, her.maxHp());
    return lost;
  }

  static Unit* Nearest(bool huntsThieves) {
    constexpr int kThief = 132;
    constexpr float kFar = 100;
    Unit* nearest = nullptr;
    // A thief counts as 100 nearer for who hunts them: at a distance of 30 it comes to -70 and
    // goes before an enemy at 2.
    const auto away = [&](const Unit& unit) {
      return unit.GetDistance(GameRun::heroine()) - (huntsThieves && unit.tableId() == kThief ? kFar : 0);
    };
    for (const Ref<Unit>& unit : GameRun::world()->EnemyMgr->listEnemy())
      if (unit && unit->IsActivate() && unit->curHp() > 0 && unit->object().layer == +eLayer::Enemy &&
          (!nearest || away(*unit) < away(*nearest)))
        nearest = unit.get();
    return nearest;
  }
  // Lets one frame pass on either path, as PlayOnce counts on.
  static void Advance(GameRun& run, Hands& hands) {
    Unit* enemy = Nearest(hands.dodges);
    if (!enemy) {
      // Nearest skips enemies that are inactive or on another layer, so finding none doesn't mean
      // that none is alive; in that case she only waits.
      if (run.EnemiesAlive() == 0) run.FightOn();
      return run.Seconds(GameRun::kFrame);
    }
    const bool far = enemy->GetDistance(run.heroine()) > 6;  // those who stand wait for nobody
    if (far) RunTo(run, *enemy);
    hands.Move(run, *enemy);
    // Who stands still was steered only to come near; without this she would keep running with the
    // stick as RunTo left it.
    if (!hands.dodges) run.Stick(0, 0);
  }
  // One fight may go well or badly by luck. FIGHTS=5 in the environment plays five.
  template <class F>
  static Outcome Mean(F fight) {
    // Three fights unless FIGHTS says otherwise. Text that isn't a number reads as 0 and is raised
    // to 1, so the share never divides by zero. The seeds are 1, 2, 3 and so on, the same ones for
    // who dodges and who stands.
    const char* fights = std::getenv("FIGHTS");
    const int count = fights ? std::max(std::atoi(fights), 1) : 3;
    Outcome mean;
    for (int seed = 1; seed <= count; ++seed) mean.Add(fight(seed), 1.0f / static_cast<float>(count));
    return mean;
  }

  static Outcome Play(int stage, int level, int heroine, bool dodges) {
    return Mean([=](int seed) { return PlayOnce(seed, stage, level, heroine, dodges); });
  }
  static Outcome PlayOnce(int seed, int stage, int level, int heroine, bool dodges) {
    GameRun run(seed);
    run.Grow(heroine, level);
    run.account.Goods(eGOODSTYPE::AP) = 100;
    run.StartStage(stage, heroine);
    Outcome outcome;
    Hands hands{dodges};
    // Ends with the stage, or after 240 seconds of play if nobody decides it.
    for (; !run.world()->IsEndGame && outcome.time < 240; outcome.time += GameRun::kFrame) {
      outcome.hurt += Hurt(*run.heroine());
      Advance(run, hands);
    }
    hands.Rest(run);
    // A stage can end without being won, so the result panel is what tells a victory; it has ten
    // seconds to open.
    outcome.won = run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }, 10) ? 1 : 0;
    std::cout << "Stage" << stage << " level " << level << " heroine " << heroine
              << (dodges ? " dodges: " : " stands: ") << outcome.time << " s, hurt " << 100 * outcome.hurt << "%, "
              << (outcome.won > 0 ? "won" : "lost") << std::endl;
    return outcome;
  }

  // Those whom HEROINES names in the environment.
  static std::vector<int> Named() {
    const char* heroines = std::getenv("HEROINES");
    std::istringstream text(heroines ? heroines : "");
    // Reading stops at the first word that isn't a number: "1 3 x 5" names 1 and 3. Without the
    // variable the list is empty.
    return {std::istream_iterator<int>(text), {}};
  }

  static Outcome Fight(const Duel& duel, int heroine, bool dodges) {
    return Mean([=](int seed) { return FightOnce(seed, duel, heroine, dodges); });
  }
  // Measures only the time in which the boss stands, not the way to it, and leaves won at 0, since
  // it doesn't wait for the end of the stage.
  static Outcome FightOnce(int seed, const Duel& duel, int heroine, bool dodges) {
    GameRun run(seed);
    run.Grow(heroine, duel.level);
    run.account.Goods(eGOODSTYPE::AP) = 100;
    run.StartStage(duel.stage, heroine);
    // FightOn is called at each check until the boss is found, so that the stage moves on to it.
    run.WaitFor([&] { return Find(duel.boss) || GameRun::FightOn(); }, 400);
    Outcome outcome;
    Hands hands{dodges};
    // Looks the boss up anew each frame instead of keeping the pointer, as it may fall during
    // Move.
    while (Enemy* boss = Find(duel.boss)) {
      auto* hit = boss->actionSystem()->GetCurrentAction<ActionHit>();
      if (hit && hit->State == ActionHit::eState::Stun) outcome.stunned += GameRun::kFrame;
      outcome.hurt += Hurt(*run.heroine());
      if (boss->isVisible) outcome.seen += GameRun::kFrame;
      hands.Move(run, *boss);
      outcome.time += GameRun::kFrame;
      if (outcome.time > 300) break;
    }
    // Turns seconds into shares: 30 seconds stunned in a fight of 120 make 0.25.
    outcome.stunned /= outcome.time;
    outcome.seen /= outcome.time;
    hands.Rest(run);
    std::cout << duel << " heroine " << heroine << (dodges ? " dodges: " : " stands: ") << outcome.time
              << " s, stunned " << 100 * outcome.stunned << "%, seen " << 100 * outcome.seen << "%, hurt "
              << 100 * outcome.hurt << "%" << std::endl;
    return outcome;
  }
};

// HEROINES="1 3" in the environment lets those two fight, and only tells how it went.
TEST_P(BossFight, WhoDodgesWinsAndWhoStandsStillHardlyDoes) {
  // With HEROINES set, the fights only print their results, and the return below skips all
  // expectations.
  for (int id : Named())
    for (bool dodges : {false, true}) Fight(GetParam(), id, dodges);
  if (!Named().empty()) return;
  const Outcome stands = Fight(GetParam(), 1, false), dodges = Fight(GetParam(), 1, true);
  EXPECT_GT(stands.hurt, GetParam().costs);
  EXPECT_LT(dodges.hurt, 0.6f);
  EXPECT_LT(stands.stunned, 0.4f);
  EXPECT_GT(dodges.seen, 0.6f);  // one of them flies
  EXPECT_GT(dodges.time, 30);
  EXPECT_LT(dodges.time, 180);
}
// Stage 10 is listed once for each of its two bosses, with 0.2 in place of the usual 0.6 as the
// least that each must cost her.
INSTANTIATE_TEST_SUITE_P(Story, BossFight,
                         testing::Values(Duel{5, 301, 4}, Duel{6, 306, 5}, Duel{7, 305, 5}, Duel{8, 309, 6},
                                         Duel{10, 307, 7, 0.2f}, Duel{10, 308, 7, 0.2f}, Duel{105, 301, 11},
                                         Duel{110, 302, 14}, Duel{205, 303, 16}, Duel{206, 306, 17}, Duel{207, 305, 17},
                                         Duel{209, 309, 18}, Duel{210, 304, 19}),
                         testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(TrialsAndEvent, BossFight,
                         testing::Values(Duel{80001, 301, 6}, Duel{80002, 301, 9}, Duel{80003, 302, 12},
                                         Duel{80004, 307, 9, 0.2f}, Duel{80004, 308, 9, 0.2f},
                                         Duel{80005, 307, 12, 0.2f}, Duel{80005, 308, 12, 0.2f},
                                         Duel{80006, 307, 15, 0.2f}, Duel{80006, 308, 15, 0.2f}, Duel{70003, 301, 5},
                                         Duel{70103, 301, 10}, Duel{70203, 303, 14}),
                         testing::PrintToStringParamName());

TEST(StageFight, WhoShootsDoesNotWinStandingStill) {
  EXPECT_GT(BossFight::Fight({5, 301, 4}, 3, false).hurt, 0.5f);
  EXPECT_LT(BossFight::Fight({5, 301, 4}, 3, true).hurt, 0.4f);
}

TEST(StageFight, TheViewTurnsToABossBehindHerUnlessTheMouseDoes) {
  GameRun run;
  run.StartStage(5);
  ASSERT_TRUE(run.WaitFor([&] { return BossFight::Find(301) || GameRun::FightOn(); }, 400));
  Enemy& boss = *BossFight::Find(301);
  run.Seconds(8);  // its entrance is over
  // From here on the boss is to stay as it is, so that only the camera decides whether it is seen.
  boss.StopBT();
  const Vec3 ahead = boss.object().Forward();
  Input::SetCursorLocked(true);
  for (const bool turnsByHand : {true, false}) {
    // Six ahead of the boss and facing the same way, she has it at her back.
    run.heroine()->SetInitialPosition(boss.object().World().position + ahead * 6, LookRotation(ahead));
    run.world()->InGameCamera->SetInitialDefaultMode();
    run.heroine()->SetMainTarget(&boss);
    for (float time = 0; time < 5; time += GameRun::kFrame) {
      // A little in each frame keeps the mouse in use all the time; the second round leaves it
      // alone, and the view has five seconds to turn.
      if (turnsByHand) Input::InjectAxis("MouseX", 0.02f);
      run.Seconds(GameRun::kFrame);
    }
    EXPECT_EQ(boss.isVisible, !turnsByHand);
  }

  // Who flees from it runs straight on.
  run.heroine()->SetInitialPosition(boss.object().World().position + ahead * 2, LookRotation(ahead));
  run.world()->InGameCamera->SetInitialDefaultMode();
  run.heroine()->SetMainTarget(&boss);
  run.Stick(0, 1);
  run.Seconds(2);
  run.Stick(0, 0);
  EXPECT_LT(Angle(run.heroine()->object().Forward(), ahead), 10);
}

TEST(StageFight, TheViewComesAroundToWhomSheShootsUnlessTheMouseTurnsIt) {
  constexpr float kClick = 0.1f, kDrag = 0.02f;  // a jolt now and then, or all the time to one side
  struct {
    bool strikes;
    float jolt, drag;
    // The first case shows that the view stays if she doesn't shoot, the second that short jolts
    // don't stop it from turning, the third that a steady drag does.
    bool seen;
  } const cases[] = {{false, 0, 0, false}, {true, kClick, 0, true}, {true, 0, kDrag, false}};
  for (const auto& hand : cases) {
    GameRun run;
    run.StartStage(2, 3);
    ASSERT_TRUE(run.WaitFor([&] { return BossFight::Nearest(false) || GameRun::FightOn(); }));
    Enemy& enemy = *static_cast<Enemy*>(BossFight::Nearest(false));
    // The others go, so that she has nobody else to aim at.
    for (const Ref<Unit>& other : run.world()->EnemyMgr->listEnemy())
      if (other != &enemy) other->Deactivate();
    Input::SetCursorLocked(true);
    run.heroine()->SetInitialPosition({-14, 0, 0}, LookRotation({1, 0, 0}));
    run.world()->InGameCamera->SetInitialDefaultMode();
    for (int frame = 0; frame < 200; ++frame) {
      BossFight::Hold(eKeyKind::Attack, hand.strikes && frame % 12 < 4);
      // Each jolt is taken back four frames later, so twelve frames sum to 0, while the drag adds
      // up to 4 over the 200 frames.
      const float jolt = frame % 12 == 0 ? hand.jolt : frame % 12 == 4 ? -hand.jolt : 0;
      Input::InjectAxis("MouseX", jolt + hand.drag);
      // Healed and put back each frame, the enemy neither falls nor walks into the picture by
      // itself: it stays six behind her.
      enemy.AddHp(eToExecuteType{}, enemy.maxHp());
      enemy.SetInitialPosition({-20, 0, 1}, LookRotation({1, 0, 0}));
      run.Seconds(GameRun::kFrame);
    }
    EXPECT_EQ(enemy.isVisible, hand.seen) << hand.strikes << hand.drag;
    // Input is shared by all runs, so the next case must not start with a key or an axis still
    // held.
    BossFight::Hold(eKeyKind::Attack, false);
    Input::InjectAxis("MouseX", 0);
    Input::SetCursorLocked(false);
  }
}

// Before it bursts, everybody has the time to leave.
TEST(StageFight, TheGroundBurstsUnderWhoStandsAndStrikes) {
  for (const bool leaves : {false, true}) {
    GameRun run;
    run.Grow(1, 11);
    run.StartStage(105);
    BossFight::Hands stands{false};
    // Fights on standing until a mark lies under her, which is when WayOut first answers a
    // direction.
    const auto marked = [&] {
      BossFight::Advance(run, stands);
      return Beginner::WayOut(1) != Vec3{};
    };
    ASSERT_TRUE(run.WaitFor(marked, 60));
    stands.Rest(run);
    // The result is dropped on purpose: the call heals her and clears earlier losses, so that the
    // one below tells only what these 1.2 seconds cost.
    BossFight::Hurt(*run.heroine());
    if (leaves) BossFight::Run(run, Beginner::WayOut(1));
    if (leaves) run.Press(eKeyKind::Dash);
    run.Seconds(1.2f);
    EXPECT_EQ(BossFight::Hurt(*run.heroine()) > 0.05f, !leaves);
    run.Stick(0, 0);
  }
}

TEST(StageFight, ThievesGetAwayFromWhoStandsStill) {
  for (const int stage : {9, 208}) {
    GameRun run;
    run.Grow(1, 18);
    run.StartStage(stage);
    run.heroine()->SetInitialPosition({-14, 0, 9}, LookRotation({1, 0, 0}));
    const auto over = [&] {
      // Who doesn't dodge never looks at the enemy handed to Move, so she herself serves as one.
      // The Hands are new at each step and start at 0, so the attack key is held down, not tapped.
      BossFight::Hands{false}.Move(run, *run.heroine());
      return run.world()->IsEndGame;
    };
    EXPECT_TRUE(run.WaitFor(over, 60)) << stage;
    // The stage is over, but no result panel opens: it was lost.
    EXPECT_FALSE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }, 10)) << stage;
  }
}

TEST(StageFight, ThievesAreStoppedByWhoGoesAfterThem) {
  // With the usual three fights, more than 0.5 takes two victories, and more than 0.3 takes one.
  EXPECT_GT(BossFight::Play(9, 6, 1, true).won, 0.5f);
  EXPECT_GT(BossFight::Play(208, 18, 1, true).won, 0.3f);  // four of five, in the long run
}

// Whatever her weapon, and whoever shoots for her.
class AnyHeroine : public testing::TestWithParam<int> {};
TEST_P(AnyHeroine, LosesHardFightsStandingStillAndWinsThemByDodging) {
  constexpr std::pair<int, int> kStages[] = {{101, 9}, {202, 15}, {204, 16}};  // with her level
  Outcome stands, dodges;
  for (const auto& [stage, level] : kStages) {
    // One fight per stage with a fixed seed, each worth a third, so a bad stage can be made up for
    // by the other two.
    stands.Add(BossFight::PlayOnce(1, stage, level, GetParam(), false), 1.0f / std::size(kStages));
    dodges.Add(BossFight::PlayOnce(1, stage, level, GetParam(), true), 1.0f / std::size(kStages));
  }
  EXPECT_GT(stands.hurt, 1);
  EXPECT_LT(dodges.hurt, 0.9f);
}
// The end of Range is left out: heroines 1 to 13.
INSTANTIATE_TEST_SUITE_P(All, AnyHeroine, testing::Range(1, 14));

// Where no boss is, the others make sure that nobody wins standing still.
class HardStage : public testing::TestWithParam<std::pair<int, int>> {};  // with her level
TEST_P(HardStage, IsLostByStandingStill) {
  const auto [stage, level] = GetParam();
  // More than one whole health lost on average is what she could not have survived without the
  // healing.
  EXPECT_GT(BossFight::Play(stage, level, 1, false).hurt, 1);
}
INSTANTIATE_TEST_SUITE_P(All, HardStage,
                         testing::Values(std::pair{103, 10}, std::pair{104, 11}, std::pair{109, 13}, std::pair{201, 15},
                                         std::pair{204, 16}));

class FirstHardStage : public testing::TestWithParam<int> {};
// Each of the three stages is played at level 5, and only the one who dodges is held to the limit.
TEST_P(FirstHardStage, IsGentleForWhoComesFromTheFirstBoss) {
  EXPECT_LT(BossFight::Play(GetParam(), 5, 1, true).hurt, 0.8f);
}
INSTANTIATE_TEST_SUITE_P(All, FirstHardStage, testing::Values(101, 102, 103));

// STAGES="101:4 4:3" HEROINES="1 3" in the environment tells how those two fare in those stages at those levels.
TEST(StageFight, IsMeasuredWhereAsked) {
  const char* stages = std::getenv("STAGES");
  if (!stages) GTEST_SKIP() << "fights are measured with STAGES=\"101:4 4:3\"";
  std::istringstream text(stages);
  // stoi stops at the colon, so "101:4" gives stage 101, and the rest after it level 4. Without a
  // colon, find answers npos, which plus 1 wraps to 0, and the number serves as both: "7" is stage
  // 7 at level 7. Nothing is expected here; PlayOnce prints each fight.
  for (std::string each; text >> each;)
    for (int id : BossFight::Named().empty() ? std::vector{1} : BossFight::Named())
      for (bool dodges : {false, true})
        BossFight::Play(std::stoi(each), std::stoi(each.substr(each.find(':') + 1)), id, dodges);
}

}  // namespace
