/*
 * Strikes a unit in various ways and checks that its reaction passes through the right states and
 * leaves it free again. In HitReactionTest, Strike takes hit points and hands the blow to
 * ActionHit, as an update of a running reaction or as a new command; the tests then watch state,
 * height and death. HitReactionPictures shows the same reactions if GALLERY is set. DebuffedEnemy
 * uses an enemy of a real stage instead and sends it debuff events, to see that it is held and let
 * go properly.
 */
#include "engine/effects/Particles.h"
#include "engine/physics/Body.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/Screen.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/HitFloat.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"
#include "tests/game/battle/actions/MoveStage.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

namespace {

using eState = ActionHit::eState;

// Answers from public fields what the reaction asks of its unit, so a test can switch knock-back
// type and immunity between two blows.
class StruckHound : public Unit {
  CLASS(StruckHound, Unit)
 public:
  eKnockBackType knockBackType = eKnockBackType::Normal;
  bool immune = false;
  int deaths = 0;

  void SetData(int) override {
    m_folder = "Monster";
    m_maxHp = m_curHp = 100;
  }
  eKnockBackType GetKnockBackType() const override { return knockBackType; }
  bool IsImmuneFloat() const override { return immune; }
  // Only lowers the hit points, and starts neither reaction nor death. 1000 against 100 leaves 0,
  // not -900.
  void Hurt(float damage) { m_curHp = std::max(0.0f, m_curHp - damage); }
};

// Takes the place of a real death and notes in which state each one begins, so tests can tell when
// and how the unit died.
class CountedDeath : public ActionBase {
  CLASS(CountedDeath, ActionBase)
 public:
  std::vector<ActionParamDie::eState> deaths;

  void Init(int tableId, const SkillRows& rows) override {
    Base::Init(tableId, rows);
    actionCommand = eActionCommand::Die;
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    const auto die = ParamAs<ActionParamDie>(param);
    // A command without death parameters counts as Normal.
    deaths.push_back(die ? die->state : ActionParamDie::eState::Normal);
  }
  // Leaves out the base on purpose to be seen here: none of its closing steps runs, only the flag
  // is cleared.
  void OnEnd() override { isPlaying = false; }
};

class HitReactionTest : public MoveStage {
 protected:
  explicit HitReactionTest(const EngineSettings& settings = {}) : MoveStage(settings) {
    SceneObject* made = Body("Unit/Monster/Hound/Hound.prefab");
    death = made->Attach<CountedDeath>();
    // Attached only if the prefab brings none, so the unit has a single jump component.
    if (!made->Own<CmptJump>()) made->Attach<CmptJump>();
    unit = made->Attach<StruckHound>();
    unit->Init(0, eCharacterType::Monster, "");
    unit->Activate();
    hit = unit->actionSystem()->GetAction<ActionHit>(eActionCommand::Hit);
    Seconds(0.2f);
  }

  // As units hand a landed hit on to their reaction.
  void Strike(eBehaviour behaviour, float damage = 1) {
    unit->Hurt(damage);
    auto param = std::make_shared<ActionParamHit>(nullptr, behaviour, 12.0f, eHitDirection::None, 0, false, 0.0f,
                                                  eHitState::Success, EAttackAttr::NORMAL);
    // A unit that is standing up no longer counts as reacting, so a blow then begins a new
    // reaction.
    const bool reacts = unit->actionSystem()->IsCurrentAction(eActionCommand::Hit) && hit->State != eState::StandUp;
    // In Normal only a plain Attack is passed to the running reaction; in the other states every
    // blow is. So an Attack on a floating unit updates Float, while an UpperAttack on a flinching
    // one starts over.
    if (reacts && (hit->State != eState::Normal || behaviour == eBehaviour::Attack)) {
      hit->OnUpdating(param);
    } else {
      // A running action may refuse to be replaced, even by Hit, so it is cancelled before the
      // command.
      unit->actionSystem()->CancelCurrentAction();
      unit->CommandAction(eActionCommand::Hit, param);
    }
  }
  // Asks for any current action, not just for Hit, so a death counts as well.
  bool Reacts() const { return unit->actionSystem()->currentAction(); }
  // Lists what a reaction may change on its unit. However it ends, all of this has to be back at
  // its usual value.
  void ExpectFree() {
    EXPECT_EQ(hit->State, eState::None);
    EXPECT_FALSE(hit->isPlaying);
    EXPECT_FALSE(unit->isLockDie());
    EXPECT_TRUE(unit->IsShowMesh);
    EXPECT_EQ(unit->CurrentSuperArmor, eSuperArmor::None);
    EXPECT_FLOAT_EQ(unit->aniEvent()->aniSpeed(), 1);
    EXPECT_EQ(unit->DownDuration, 3);
  }

  StruckHound* unit = nullptr;
  CountedDeath* death = nullptr;
  ActionHit* hit = nullptr;
};

TEST_F(HitReactionTest, EachAttackHasItsReactionAndTheUnitIsFreeAgain) {
  struct Case {
    eBehaviour behaviour;
    eKnockBackType knockBackType;
    // first is the state right after the blow, last the one seen before the action was over.
    eState first, last;
    float from, to;  // seconds
  };
  using enum eKnockBackType;
  // The same KnockBackAttack ends in KnockBack or, for a unit of type KnockDown, by standing up.
  // The narrow range for the stun expects about 5 s.
  const Case cases[] = {
      {eBehaviour::Attack, Normal, eState::Normal, eState::Normal, 0.1f, 1.5f},
      {eBehaviour::UpperAttack, Normal, eState::Float, eState::StandUp, 1, 8},
      {eBehaviour::DownAttack, Normal, eState::Down, eState::StandUp, 3, 6},
      {eBehaviour::KnockBackAttack, Normal, eState::KnockBack, eState::KnockBack, 0.1f, 3},
      {eBehaviour::KnockBackAttack, KnockDown, eState::KnockBack, eState::StandUp, 1, 6},
      {eBehaviour::StunAttack, Normal, eState::Stun, eState::Stun, 4.9f, 5.2f},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(std::string(NameOf(c.behaviour)) + " " + std::string(NameOf(c.knockBackType)));
    unit->knockBackType = c.knockBackType;
    Strike(c.behaviour);
    EXPECT_EQ(hit->State, c.first);
    eState last = hit->State;
    float time = 0;
    // The limit of 10 s lies above every range in the table, so a reaction that doesn't end fails
    // the test instead of hanging it.
    for (; Reacts() && time < 10; time += 0.02f) {
      // Taken before the frame, because State is None again once the reaction is over.
      last = hit->State;
      engine.Frame(0.02f);
    }
    EXPECT_EQ(last, c.last);
    EXPECT_GE(time, c.from);
    EXPECT_LE(time, c.to);
    ExpectFree();
    EXPECT_NEAR(unit->object().World().position.y, 0, 0.05f);
  }
}

TEST_F(HitReactionTest, AFloatingUnitIsJuggledFallsAndLies) {
  Strike(eBehaviour::UpperAttack);
  ASSERT_TRUE(Until([&] { return unit->object().World().position.y > 1; }));
  // Waits for the way down, so that staying at this height later shows the blow and not the first
  // throw.
  ASSERT_TRUE(Until([&] { return unit->isFalling; }));
  const float before = unit->object().World().position.y;
  Strike(eBehaviour::Attack);
  EXPECT_EQ(hit->State, eState::Float);
  Seconds(0.1f);
  EXPECT_GT(unit->object().World().position.y, before - 0.2f) << "it hops";

  Strike(eBehaviour::DownAttack);
  // The time limit is part of the check: the slam must bring it down within 0.9 s.
  EXPECT_TRUE(Until([&] { return unit->isGrounded; }, 0.9f)) << "slammed down";
  EXPECT_TRUE(Until([&] { return hit->IsDownState(); }, 2));
  Strike(eBehaviour::Attack);
  EXPECT_TRUE(hit->IsDownState()) << "a hit on the ground changes nothing";
  EXPECT_TRUE(Until([&] { return hit->State == eState::StandUp; }, 1));
  // Struck while standing up, it gets a fresh reaction, hence Normal and not another fall.
  Strike(eBehaviour::Attack);
  EXPECT_EQ(hit->State, eState::Normal);
}

TEST_F(HitReactionTest, WhoIsKilledInTheAirFallsFirst) {
  Strike(eBehaviour::UpperAttack);
  ASSERT_TRUE(Until([&] { return unit->object().World().position.y > 1; }));
  Strike(eBehaviour::Attack, 1000);
  // The hit points are at 0 already, but the death has to wait for the landing. It then begins
  // with Down, because the unit is lying there.
  EXPECT_TRUE(death->deaths.empty());
  EXPECT_TRUE(Until([&] { return !death->deaths.empty(); }));
  EXPECT_TRUE(unit->isGrounded);
  EXPECT_EQ(death->deaths, std::vector{ActionParamDie::eState::Down});
}

TEST_F(HitReactionTest, AKillingBlowGoesStraightToTheDeath) {
  Strike(eBehaviour::Attack, 1000);
  Seconds(0.1f);
  EXPECT_EQ(death->deaths, std::vector{ActionParamDie::eState::Normal});
}

TEST_F(HitReactionTest, AnyHitEndsAStunButNoneAGroggyOne) {
  Strike(eBehaviour::StunAttack);
  Seconds(0.5f);
  // The state is Stun, not Normal, so Strike passes this blow to the running reaction, which has
  // to change over by itself.
  Strike(eBehaviour::KnockBackAttack);
  Seconds(0.06f);
  EXPECT_EQ(hit->State, eState::KnockBack);
  // The unit must be free before the second half, or GroggyAttack would only update the old
  // reaction.
  ASSERT_TRUE(Until([&] { return !Reacts(); }));

  Strike(eBehaviour::GroggyAttack);
  Seconds(0.5f);
  Strike(eBehaviour::KnockBackAttack);
  Seconds(0.5f);
  // Groggy shares the state Stun, so the same knock-back that ended the first one must leave it as
  // it is.
  EXPECT_EQ(hit->State, eState::Stun);
}

TEST_F(HitReactionTest, AnImmuneUnitOnlyShowsIt) {
  // The Hit action still runs for a while, but State stays None and the unit stays on the ground.
  unit->immune = true;
  Strike(eBehaviour::UpperAttack);
  EXPECT_EQ(hit->State, eState::None);
  EXPECT_TRUE(Until([&] { return !Reacts(); }, 2));
  EXPECT_TRUE(unit->isGrounded);
}

TEST_F(HitReactionTest, AReactionCanBeCancelledAtAnyMoment) {
  for (eBehaviour behaviour : {eBehaviour::Attack, eBehaviour::UpperAttack, eBehaviour::DownAttack,
                               eBehaviour::KnockBackAttack, eBehaviour::StunAttack})
    for (float moment : {0.0f, 0.1f, 0.4f, 1.0f, 2.0f}) {
      SCOPED_TRACE(std::string(NameOf(behaviour)) + " after " + std::to_string(moment));
      // ExpectFree wants the usual 3 back, so the cancel has to undo this change too.
      if (behaviour == eBehaviour::DownAttack) unit->DownDuration = 5;  // a skill wants it to lie longer
      Strike(behaviour);
      Seconds(moment);
      unit->actionSystem()->CancelCurrentAction();
      ExpectFree();
      EXPECT_TRUE(Until([&] { return unit->isGrounded; }, 3)) << "it hangs in the air";
      Seconds(0.2f);
      // Asked a second time after the landing, to catch a leftover of the cancelled reaction that
      // changes the unit later.
      ExpectFree();
    }
}

// For people to look at: each reaction as six moments.
//   GALLERY=1 build/development/tests --gtest_filter=HitReactionPictures.*
class HitReactionPictures : public HitReactionTest {
 protected:
  // The window has to be chosen before the base builds the stage, so the variable is read here as
  // well as in the test. Without it the default settings are enough, as the test is skipped.
  HitReactionPictures() : HitReactionTest(std::getenv("GALLERY") ? OffscreenWindow() : EngineSettings()) {}
};

TEST_F(HitReactionPictures, EachReaction) {
  if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  auto* camera = NewObject("camera")->Attach<SceneCamera>();
  camera->isMain = true;
  camera->object().SetPosition({2.5f, 2, -7});
  camera->object().SetRotation(LookRotation(Vec3{0, 1, 0} - camera->object().World().position));
  NewObject("sun")->Attach<SceneLight>()->object().SetRotation(Euler({48, 28, 0}));
  NewObject("sky")->Attach<Surroundings>();
  Mesh plate;
  plate.AddPlate({}, {60, 60});
  Material ground("Level/Lit");
  auto* floor = NewObject("plate")->Attach<ModelPart>();
  floor->mesh = &plate;
  floor->materials = {&ground};
  for (const eBehaviour behaviour : {eBehaviour::Attack, eBehaviour::KnockBackAttack, eBehaviour::DownAttack,
                                     eBehaviour::UpperAttack, eBehaviour::StunAttack}) {
    // A reaction may have carried the unit away, so each one starts again at the spot the camera
    // looks at.
    unit->SetInitialPosition({}, {});
    Strike(behaviour);
    // The pauses add up: the pictures are taken about 0.08, 0.28, 0.68, 1.38, 2.38 and 3.78 s
    // after the blow. The file names carry the single pause, not the sum.
    for (const float pause : {0.08f, 0.2f, 0.4f, 0.7f, 1.0f, 1.4f}) {
      Seconds(pause);
      KeepPicture(Screen::Read(), "reaction_" + std::string(NameOf(behaviour)) + std::to_string(pause).substr(0, 4));
    }
    Until([this] { return !Reacts(); });
  }
  // The floor points to the mesh and material above, which are locals, so it has to go before they
  // do.
  RemoveNow(&floor->object());
}

// An enemy of the first fight, and what is done to it. With GALLERY=1 also in pictures.
struct DebuffedEnemy : testing::Test {
  DebuffedEnemy() {
    run.StartStage(1);
    // Puts the heroine into the first battle area and then waits until its enemies are there,
    // since there is nobody to choose before that.
    run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(0)->object().World().position, {});
    run.WaitFor([&] { return run.EnemiesAlive() > 0; });
    run.Seconds(1.6f);  // they appear
    enemy = run.world()->EnemyMgr->GetNearestTarget(run.heroine(), true, false, false, 0);
    // Where the enemy stood before any debuff. The camera, the heroine's place and the check for
    // movement all refer to it.
    there = enemy->object().World().position;
    const Vec3 eye = there + Vec3{1.6f, 1.8f, -3.4f}, way = there + Vec3{0, 0.9f, 0} - eye;
    if (seen) run.world()->InGameCamera->SetFixedMode(eye, EulerAngles(LookRotation(way)), 45, false);
  }
  // Sends the enemy a debuff under its own id, so that two of the same kind can run side by side.
  // An effect of 0 is the default.
  void Send(int id, eEventType debuff, float seconds, int effect = 0) {
    auto event = std::make_shared<BuffEvent>();
    event->Set(id, eEventSubject::Self, debuff, enemy, 0, 0, 0, seconds, 0, effect, 0, eBuffIconType::Debuff_Freeze);
    auto option = std::make_shared<sBattleOptionData>();
    option->buffDebuffType = eBuffDebuffType::Debuff;
    option->effType = +EffectManager::eType::Each_Monster_Normal_Hit;
    event->SetBattleOptionData(option);
    EventMgr::Instance().SendEvent(event);
  }

  // Must stay above run, whose initializer uses it: members are initialized in the order of their
  // declaration.
  const bool seen = std::getenv("GALLERY");
  GameRun run{1, seen};
  Unit* enemy = nullptr;
  Vec3 there;
};

TEST_F(DebuffedEnemy, StandsStillInIceUntilItIsStruck) {
  Send(1, eEventType::EVENT_DEBUFF_FREEZE, 6);
  run.Seconds(0.6f);
  if (seen) KeepPicture(Screen::Read(), "frozen");
  EXPECT_LE(enemy->aniEvent()->aniSpeed(), 0);
  EXPECT_LT(Distance(enemy->object().World().position, there), 0.3f);

  // To the side of the enemy and turned towards it, so that the attack reaches it.
  run.heroine()->SetInitialPosition(there - Vec3{1.4f, 0, 0}, LookRotation(Vec3::Right()));
  run.Press(eKeyKind::Attack);
  // The ice would last 6 s. If the enemy moves within a second from here, it is the blow that has
  // freed it.
  EXPECT_TRUE(run.WaitFor([&] { return enemy->aniEvent()->aniSpeed() > 0; }, 1));
  EXPECT_FALSE(enemy->HasDebuff());
  run.Seconds(0.3f);
  if (seen) KeepPicture(Screen::Read(), "frozen_struck");
}

TEST_F(DebuffedEnemy, ShowsThatItIsHeldUntilTheLastHoldIsOver) {
  constexpr int kBound = 129;
  auto isMarked = [&] {
    const auto effects = enemy->object().BelowAll<Particles>();
    // Only a looping effect that is playing counts as the mark; effects that play once don't.
    return std::ranges::any_of(effects, [](const Particles* effect) { return effect->loops && effect->playing(); });
  };
  EXPECT_FALSE(isMarked());
  // This hold brings the effect but ends after 0.5 s, while the other lasts 1.5 s without one. At
  // 1 s the mark must still be there for the second hold, and at 2 s it must be gone with the
  // count back at 0.
  Send(1, eEventType::EVENT_DEBUFF_HOLD_POSITION, 0.5f, kBound);
  Send(2, eEventType::EVENT_DEBUFF_HOLD_POSITION, 1.5f);
  run.Seconds(1);
  EXPECT_TRUE(isMarked());
  run.Seconds(1);
  EXPECT_FALSE(isMarked());
  EXPECT_EQ(enemy->holdPositionRef, 0);
}

TEST_F(DebuffedEnemy, StandsOnItsFeetAgainIfItsHoldEndsInACutScene) {
  // Keeps the enemy alive through the skill, since its body is looked at afterwards.
  enemy->LockDie(true);
  Send(1, eEventType::EVENT_DEBUFF_HOLD_POSITION, 1.5f);
  // Plenty of points, so that the skill can be used at once.
  run.heroine()->AddSp(1e4f);
  run.Press(eKeyKind::USkill);
  run.Seconds(0.5f);
  ASSERT_TRUE(Director::IsPlaying);
  // The hold of 1.5 s is still on when the scene begins, and the body is kinematic. Hold and scene
  // end at different times, and after both the body must be free again, whichever was last.
  EXPECT_TRUE(enemy->rigidBody()->kinematic);
  ASSERT_TRUE(run.WaitFor([] { return !Director::IsPlaying; }, 20));
  run.Seconds(1);
  EXPECT_EQ(enemy->holdPositionRef, 0);
  EXPECT_FALSE(enemy->rigidBody()->kinematic);
}

}  // namespace
