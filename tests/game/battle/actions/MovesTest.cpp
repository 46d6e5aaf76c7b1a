/*
 * Drives one unit through dashes, jumps, walking, ground blows and air blows, frame by frame, and
 * checks where it gets to and that nothing of a move stays on it. The fixture puts the unit on the
 * floor, and its helpers send each command with the parameter type that belongs to it. The tests
 * then let time pass with Seconds or Until and read position, animation and armour. Blows are
 * timed on a clock of the fixture that runs while the combo test plays its presses.
 */
#include "engine/physics/Physics.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionMoveByDirection.h"
#include "game/battle/actions/ActionUpperJump.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "tests/game/battle/actions/MoveStage.h"

namespace {

using enum eActionCommand;

// Takes fixed numbers instead of a table row, so the tests can reckon with them: the distances
// they expect are multiples of the speed 5.
class FreeMover : public Unit {
  CLASS(FreeMover, Unit)
 public:
  void SetData(int) override {
    m_folder = "Character";
    m_maxHp = m_curHp = 100;
    m_originalSpeed = m_curSpeed = 5;
  }
};

class ThreeBlows : public ActionComboAttack {
  CLASS(ThreeBlows, ActionComboAttack)
 public:
  std::vector<float> begun;  // when each step began
  // Points to the time of the fixture. It must be set before the first blow, since StartAttack
  // reads it unchecked.
  float* clock = nullptr;

  // The base comes first, so that the three animations replace whatever it has filled in. Their
  // number gives the combo its three steps.
  void Init(int tableId, const SkillRows& rows) override {
    Base::Init(tableId, rows);
    attackAnimations = mOriginalAtkAnis = {eAnimation::Attack01, eAnimation::Attack06, eAnimation::Attack03};
  }
  // One entry for each step begun, so the size of the list is the number of blows.
  void StartAttack() override {
    Base::StartAttack();
    begun.push_back(*clock);
  }
};

class AirBlows : public ActionJumpComboAttack {
  CLASS(AirBlows, ActionJumpComboAttack)
};

class MovesTest : public MoveStage {
 protected:
  // The components and actions are attached before the unit is initialised and activated. The last
  // 0.2 s let it come to rest on the floor, so that tests start from a settled height near 0.
  MovesTest() {
    SceneObject* made = Body("Unit/Character/Veyra_G/Veyra_G.prefab");
    // The body may bring these two itself; a second one isn't wanted.
    if (!made->Own<CmptJump>()) made->Attach<CmptJump>();
    if (!made->Own<CmptMovement>()) made->Attach<CmptMovement>();
    dash = made->Attach<ActionDash>();
    made->Attach<ActionUpperJump>();
    made->Attach<ActionMoveByDirection>();
    made->Attach<AirBlows>();
    combo = made->Attach<ThreeBlows>();
    combo->clock = &time;
    unit = made->Attach<FreeMover>();
    unit->Init(0, eCharacterType::Character, "");
    unit->Activate();
    Seconds(0.2f);
  }
  Vec3 Position() const { return unit->object().World().position; }
  bool Acts() const { return unit->actionSystem()->currentAction(); }
  // Null if the unit refuses the command, which TwoDashesInARow relies on.
  ActionBase* Dash(eDirection direction) {
    return unit->CommandAction(Defence, std::make_shared<ActionParamAI>(direction));
  }
  ActionBase* Jump() {
    using enum ActionParamUpperJump::eCheckFallingType;
    return unit->CommandAction(UpperJump, std::make_shared<ActionParamUpperJump>(12.0f, IsFfalling, false));
  }
  ActionBase* Move(Vec3 stick) {
    return unit->CommandAction(MoveByDirection, std::make_shared<ActionParamMoveByDirection>(stick, true));
  }
  // What a move may change while it runs has to be back as it was. The collision of the two layers
  // is asked of the physics as a whole, not of this unit, so a dash that left it off would concern
  // other units too.
  void ExpectFree() {
    EXPECT_FALSE(Acts());
    EXPECT_TRUE(unit->IsShowMesh);
    EXPECT_FALSE(unit->TemporaryInvincible);
    EXPECT_EQ(unit->CurrentSuperArmor, eSuperArmor::None);
    EXPECT_TRUE(Physics::LayersCollide(+eLayer::Player, +eLayer::Enemy));
  }

  // Seconds doesn't advance it; the loop of the combo test does.
  float time = 0;
  FreeMover* unit = nullptr;
  ActionDash* dash = nullptr;
  ThreeBlows* combo = nullptr;
};

TEST_F(MovesTest, ADashIsShortAndInvincible) {
  ASSERT_TRUE(Dash(eDirection::Forward));
  EXPECT_FALSE(unit->IsShowMesh);
  Seconds(0.1f);
  EXPECT_EQ(unit->CurrentSuperArmor, eSuperArmor::Invincible);
  EXPECT_TRUE(Until([&] { return !Acts(); }, 3));
  // The speed 5, times 5, for 0.2 s makes 5 units. The dash back takes 3 instead of 5 and so makes
  // 3, measured from where this one ended.
  EXPECT_NEAR(Position().z, 5 * 5 * 0.2f, 0.6f);
  ExpectFree();

  // Without a direction it goes back, and less far
  const float from = Position().z;
  unit->CommandAction(Defence, nullptr);
  EXPECT_TRUE(Until([&] { return !Acts(); }, 3));
  EXPECT_NEAR(Position().z - from, -5 * 3 * 0.2f, 0.5f);
  EXPECT_EQ(dash->CurAni, eAnimation::BackDash);
}

TEST_F(MovesTest, AWallEndsADash) {
  SceneObject* wall = NewObject("Wall");
  wall->layer = +eLayer::Wall;
  // The wall is 0.4 thick around z = 1.1, so its near side is at 0.9. A free dash would go 5
  // units; here the unit has to stay where it is.
  wall->SetPosition({0, 1, 1.1f});
  wall->Attach<BoxShape>()->size = {10, 4, 0.4f};
  engine.Frame(0.02f);
  Dash(eDirection::Forward);
  Seconds(0.5f);
  EXPECT_NEAR(Position().z, 0, 0.05f);
}

TEST_F(MovesTest, TwoDashesInARow) {
  Dash(eDirection::Forward);
  EXPECT_TRUE(dash->IsPossibleToDashAttack());
  EXPECT_FALSE(Dash(eDirection::Forward)) << "before the cut frame";
  // Two frames beyond the cut frame, from which the next dash is accepted.
  Seconds(unit->aniEvent()->GetCutFrameLength(eAnimation::Dash) + 0.04f);
  EXPECT_TRUE(Dash(eDirection::Forward));
  EXPECT_FALSE(dash->IsPossibleToDashAttack());
  Seconds(unit->aniEvent()->GetCutFrameLength(eAnimation::Dash) + 0.04f);
  // Past the cut frame again, and still refused: a chain holds two dashes.
  EXPECT_FALSE(Dash(eDirection::Forward));

  unit->actionSystem()->CancelCurrentAction();  // as a hit does
  EXPECT_TRUE(Dash(eDirection::Forward));
  EXPECT_TRUE(dash->IsPossibleToDashAttack()) << "a new chain";
}

TEST_F(MovesTest, AJumpLands) {
  ASSERT_TRUE(Jump());
  // Without this a jump that never left the floor would pass the checks for landing.
  EXPECT_TRUE(Until([&] { return Position().y > 1; }, 2));
  EXPECT_TRUE(Until([&] { return !Acts(); }, 5));
  EXPECT_TRUE(unit->isGrounded);
  EXPECT_NEAR(Position().y, 0, 0.05f);
  ExpectFree();
}

TEST_F(MovesTest, TheStickWalksAndRuns) {
  // The y of the stick becomes z in the world. A length of 200 runs at the full speed 5, while 50
  // walks at 0.65 of it, 3.25 units in a second.
  Move({0, 200, 0});
  Seconds(1);
  EXPECT_NEAR(Position().z, 5, 0.3f);
  EXPECT_EQ(unit->aniEvent()->curAniType(), eAnimation::Run);
  unit->actionSystem()->currentAction()->OnUpdating(std::make_shared<ActionParamMoveByDirection>(Vec3{50, 0, 0}));
  Seconds(1);
  EXPECT_NEAR(Position().x, 5 * 0.65f, 0.3f);
  EXPECT_EQ(unit->aniEvent()->curAniType(), eAnimation::Walk);
  // A stick at rest ends the action by itself; nobody cancels it.
  unit->actionSystem()->currentAction()->OnUpdating(std::make_shared<ActionParamMoveByDirection>(Vec3()));
  Seconds(0.1f);
  ExpectFree();
}

TEST_F(MovesTest, EachPressReservesTheNextBlow) {
  // Starts the combo at time 0, hands in each press once its time has come and returns how many
  // blows began. The limit of 10 s ends the loop if the combo doesn't.
  auto play = [&](std::vector<float> presses) {
    combo->begun.clear();
    time = 0;
    unit->CommandAction(Attack01, nullptr);
    std::size_t next = 0;
    for (; Acts() && time < 10; time += 0.02f) {
      // The increment is never zero here; it stands in the condition to use up the press, so at
      // most one is handed in per frame.
      if (next < presses.size() && time >= presses[next] && ++next) combo->OnUpdating(nullptr);
      engine.Frame(0.02f);
    }
    return combo->begun.size();
  };
  const float cut = unit->aniEvent()->GetCutFrameLength(eAnimation::Attack01);
  // The presses at 0.04 and 0.08 must both fall into the first step.
  ASSERT_GT(cut, 0.1f);
  EXPECT_EQ(play({}), 1u);
  EXPECT_EQ(play({0.04f, 0.08f}), 2u) << "two presses in a step reserve one";
  EXPECT_NEAR(combo->begun[1], cut, 0.05f);
  EXPECT_EQ(play({cut + 0.04f}), 2u);
  EXPECT_NEAR(combo->begun[1], cut + 0.06f, 0.05f) << "at once, behind the cut frame";
  // The first two presses bring the second and the third blow; the two late ones change nothing.
  EXPECT_EQ(play({0.04f, cut + 0.1f, 2 * cut + 0.2f, 2 * cut + 0.4f}), 3u) << "nothing follows the last blow";
  EXPECT_EQ(combo->CurrentAttackIndex, 0);
}

TEST_F(MovesTest, TheAirComboFallsAndLands) {
  ASSERT_TRUE(Jump());
  ASSERT_TRUE(Until([&] { return Position().y > 1.5f; }, 2));
  ASSERT_TRUE(unit->CommandAction(JumpAttack, nullptr));
  const float height = Position().y;
  Seconds(0.2f);
  EXPECT_NEAR(Position().y, height, 0.3f) << "she hovers";
  EXPECT_TRUE(Until([&] { return !Acts(); }, 5));
  EXPECT_TRUE(unit->isGrounded);
  ExpectFree();
}

TEST_F(MovesTest, AMoveCanBeCancelledAtAnyMoment) {
  // All moves run on the same unit without a new start between them, so whatever one leaves behind
  // also upsets those after it.
  const std::function<void()> moves[] = {
      [&] { Dash(eDirection::Forward); }, [&] { unit->CommandAction(Defence, nullptr); },  [&] { Jump(); },
      [&] { Move({0, -200, 0}); },        [&] { unit->CommandAction(Attack01, nullptr); },
  };
  for (std::size_t move = 0; move < std::size(moves); ++move)
    for (float moment : {0.0f, 0.1f, 0.3f, 0.6f, 1.0f}) {
      SCOPED_TRACE("move " + std::to_string(move) + " after " + std::to_string(moment));
      moves[move]();
      Seconds(moment);
      // A short move may have ended by itself by now; cancelling then has to be harmless as well.
      unit->actionSystem()->CancelCurrentAction();
      ExpectFree();
      EXPECT_TRUE(Until([&] { return unit->isGrounded; }, 3)) << "she hangs in the air";
      Seconds(0.5f);  // a step forward that has begun is taken to its end
      const Vec3 place = Position();
      Seconds(0.2f);
      EXPECT_NEAR(Distance(Position(), place), 0, 0.05f) << "she goes on moving";
    }
}

}  // namespace
