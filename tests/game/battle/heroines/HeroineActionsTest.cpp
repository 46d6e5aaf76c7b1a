/*
 * Plays heroines' skills in a running first stage and checks what they do to the enemy, to her
 * place, health, speed and animations, and how they bear pauses, stuns and early key presses. Meet
 * has to come first: it starts the stage, gives her the skill and fills the pointers that the
 * other helpers use. A test then commands an action or presses a key, lets the run advance and
 * looks at the result.
 */
#include <gtest/gtest.h>

#include "engine/render/Look.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/player/PlayerMinion.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "tests/support/GameRun.h"

namespace {

using enum eActionCommand;

// These are the ids by which the stage and the account know a heroine. The skill ids given to Meet
// begin with them: 11107 belongs to kTomira, 11.
enum {
  kVeyra = 1,
  kNadrel = 2,
  kPendra = 3,
  kWessa = 4,
  kTiverne = 5,
  kQuelta = 6,
  kFerrow = 7,
  kDalva = 8,
  kHalvi = 10,
  kTomira = 11,
  kSoveth = 13
};

// What only some skills do; HeroineSkillsTest tries them all. A heroine in the first fight with a skill of her table,
// and an enemy at some distance that does nothing.
class HeroineActionsTest : public testing::Test {
 protected:
  void Meet(int heroineId, int skillId, float distance) {
    run.StartStage(1, heroineId);
    run.Stick(0, 1);
    // The stick stays pushed until the stage has a living enemy, and is let go so that she doesn't
    // walk on while the enemies appear.
    run.WaitFor([&] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(1.5f);  // they appear
    her = run.heroine();
    her->AddSelectSkillAction(*Tables::Game().FindCharacterSkillPassive(skillId), {});
    // The skill just added is the last in her list. The list keeps it; this is a borrowed pointer.
    skill = her->ListSelectSkill().back().get();
    skill->conditionActionCommand.clear();  // as out of a dash
    enemy = run.world()->EnemyMgr->GetNearestTarget(her, true, false, false, 0);
    ASSERT_TRUE(enemy);
    run.Seconds(2);
    // This stills all enemies, the chosen one included. Stopping the tree and skipping attacks
    // concerns what comes next, so an action that has already begun is cancelled as well.
    for (const Ref<Unit>& other : run.world()->EnemyMgr->listEnemy()) {
      other->StopBT();
      other->skipAttack = true;
      other->actionSystem()->CancelCurrentAction();
    }
    // She is put on the side of the smaller x, looking towards the enemy. Tests build on that: an
    // enemy drawn to her loses x, and she gets away from it by losing x herself.
    her->SetInitialPosition(At(enemy) - Vec3{distance, 0, 0}, LookRotation(Vec3::Right()));
    run.Seconds(0.3f);
  }
  // A failed ASSERT leaves only this helper and not the test that called it, which goes on with
  // the failure recorded.
  void Use() { ASSERT_TRUE(her->CommandAction(skill->actionCommand, nullptr)); }
  // Commands the evade right behind the dash, so that no enemy has to strike for it; Meet has made
  // them harmless.
  void Evade() {
    ASSERT_TRUE(her->CommandAction(Defence, nullptr));
    auto evade = std::make_shared<ActionParamExtreamEvade>(eAnimation::Dash, 0.0f, Vec3(), 0.0f);
    ASSERT_TRUE(her->CommandAction(ExtreamEvade, evade));
  }
  // Takes 0.3 of her original speed for longer than a test runs. The argument is the share she
  // should have left: 1 - 0.3 = 0.7 as a rule, but 1.5 - 0.3 = 1.2 in a rage, as the shares are
  // added and not multiplied.
  void SlowHer(float to = 0.7f) {
    constexpr float kForLong = 100;
    auto slow = std::make_shared<BuffEvent>();
    slow->SetBattleOptionData(std::make_shared<sBattleOptionData>());
    slow->Set(1, eEventSubject::Self, eEventType::EVENT_DEBUFF_SPEED_DOWN, her, 0.3f, 0, 0, kForLong, 0, 0, 0, {});
    her->OnEvent(slow);
    run.Seconds(0.1f);
    ASSERT_FLOAT_EQ(her->speed(), her->originalSpeed() * to);
  }
  bool Ends() {
    return run.WaitFor([&] { return !skill->isPlaying; }, 10);
  }

  static Vec3 At(const Unit* unit) { return unit->object().World().position; }
  float Gap() const { return Distance(At(her), At(enemy)); }
  // What she has played since, in turn.
  std::vector<eAnimation> Played(float seconds) {
    // Looks once a frame and notes an animation only when it differs from the last one noted. One
    // that goes on, or is played twice running, is therefore listed once.
    std::vector<eAnimation> all;
    for (; seconds > 0; seconds -= GameRun::kFrame) {
      run.Seconds(GameRun::kFrame);
      const eAnimation now = her->aniEvent()->curAniType();
      if (all.empty() || all.back() != now) all.push_back(now);
    }
    return all;
  }

  // The pointers below own nothing and are null until Meet has filled them.
  GameRun run;
  Player* her = nullptr;
  ActionSelectSkillBase* skill = nullptr;
  Unit* enemy = nullptr;
};

TEST_F(HeroineActionsTest, TomiraComesDownOnHerTarget) {
  Meet(kTomira, 11107, 5);
  const float before = enemy->curHp();
  Use();
  // She vanishes from 5 m away and has to be visible and on the ground again beside the enemy; the
  // damage may come up to half a second after she lands.
  run.Seconds(0.2f);
  EXPECT_FALSE(her->IsShowMesh);
  ASSERT_TRUE(run.WaitFor([&] { return her->IsShowMesh && her->isGrounded; }, 3));
  EXPECT_LT(Gap(), 1.5f);
  run.Seconds(0.5f);
  EXPECT_LT(enemy->curHp(), before);
}

TEST_F(HeroineActionsTest, WessasHoleDrawsEnemiesIn) {
  Meet(kWessa, 4106, 7);
  const float before = At(enemy).x;
  Evade();
  EXPECT_TRUE(her->ExtreamEvading);
  run.Seconds(3);
  // She stands 7 m away on the side of the smaller x, so a loss of more than 3 means that the
  // enemy was drawn towards her.
  EXPECT_LT(At(enemy).x, before - 3);
  run.Seconds(4);
  EXPECT_FALSE(her->ExtreamEvading);
}

TEST_F(HeroineActionsTest, HalviAnswersABlowFromWhereItsSenderStands) {
  Meet(kHalvi, 10103, 5);
  const Vec3 from = At(her);
  // The first use meets no blow: the skill must run out by itself and leave her where she was. The
  // second use is answered with a hit and must carry her to the enemy.
  Use();
  EXPECT_EQ(her->aniEvent()->curAniType(), eAnimation::Counter);
  ASSERT_TRUE(Ends()) << "nobody hit it";
  EXPECT_LT(Distance(At(her), from), 0.3f);

  const float before = enemy->curHp();
  ASSERT_TRUE(run.WaitFor([&] { return skill->PossibleToUse; }));
  Use();
  run.Seconds(0.1f);
  // The enemy is kept from attacking, so the skill is told of the hit directly.
  skill->OnUpdating(nullptr);  // a hit
  EXPECT_FALSE(her->IsShowMesh);
  ASSERT_TRUE(run.WaitFor([&] { return her->IsShowMesh; }, 3));
  EXPECT_LT(Gap(), 1.5f);
  EXPECT_TRUE(Ends());
  EXPECT_LT(enemy->curHp(), before);
}

TEST_F(HeroineActionsTest, ASecondBlowDoesntKeepHalviFromHerAnswer) {
  Meet(kHalvi, 10103, 5);
  Use();
  run.Seconds(0.1f);
  skill->OnUpdating(nullptr);
  // Shows her again in the middle of the answer, while the skill has her hidden. It must still
  // finish and bring her to the enemy.
  her->ShowMesh(true);  // as when she is hit
  EXPECT_TRUE(Ends());
  EXPECT_LT(Gap(), 2);  // her answer pushes it
}

TEST_F(HeroineActionsTest, HalviSpinsAsOftenAsTheSkillSays) {
  Meet(kHalvi, 10104, 5);
  Use();
  run.Seconds(2);
  skill->OnUpdating(nullptr);
  int spins = 1;  // the wind-up
  float before = 9;
  ASSERT_TRUE(run.WaitFor([&] {
    const AniEvent& ani = *her->aniEvent();
    const bool spinning = ani.curAniType() == eAnimation::ChargingAttack;
    // A new spin shows as a step back in the animation's time: 0.9 followed by 0.1 counts one.
    // While another animation plays, the last time is set to 9, so that the first frame of
    // spinning counts too.
    spins += spinning && ani.normalizedTime() < before;
    before = spinning ? ani.normalizedTime() : 9;
    return !skill->isPlaying;
  }));
  EXPECT_EQ(spins, skill->GetValue1());
}

TEST_F(HeroineActionsTest, HalvisEvadeSlowsThoseWhoAreNear) {
  Meet(kHalvi, 10106, 5);
  const float speed = enemy->aniEvent()->aniSpeed();
  Evade();
  run.Seconds(0.2f);
  EXPECT_LT(enemy->aniEvent()->aniSpeed(), speed);
  run.Seconds(12);
  EXPECT_NEAR(enemy->aniEvent()->aniSpeed(), speed, 0.01f);
}

TEST_F(HeroineActionsTest, DalvaLooksAtHerDronesTargetWhileItShoots) {
  Meet(kDalva, 8106, 5);
  her->OnEventAtkPressStart();
  // She is steered to three sides while the attack is held, and must go on facing the enemy
  // instead of the way she walks.
  for (const Vec3& stick : {Vec3(1, 0, 0), Vec3(-1, 0, 0), Vec3(0, -1, 0)}) {
    run.Stick(stick.x, stick.y);
    run.Seconds(0.6f);
    EXPECT_LT(Angle(her->object().Forward(), At(enemy) - At(her)), 20);
  }
}

TEST_F(HeroineActionsTest, AFloorHealsDalvaWhileSheStandsOnIt) {
  Meet(kDalva, 8106, 1.6f);
  // Lowers her health first, so that there is something to heal. Once she is 8 m away from the
  // floor her health must stay exactly the same, so nothing else may heal her meanwhile.
  her->SetHp(100);
  Evade();
  run.Seconds(3);
  const float healed = her->curHp();
  EXPECT_GT(healed, 100 + her->maxHp() * 0.05f);
  her->SetInitialPosition(At(her) - Vec3{8, 0, 0}, {});
  run.Seconds(1.5f);
  EXPECT_EQ(her->curHp(), healed);
}

// A dash as a blow is about to fall shows in the picture, and in a slowness that somebody's death keeps up.
TEST_F(HeroineActionsTest, APerfectEvadeBlursAndSlowsTheFight) {
  Meet(kPendra, 3106, 1.5f);
  // Meet has stilled the enemies, but this test needs a blow to evade, so attacks are allowed
  // again and the trees restarted.
  for (const Ref<Unit>& each : run.world()->EnemyMgr->listEnemy()) {
    each->skipAttack = false;
    each->ResetBT();
  }
  const RadialBlur* blur = run.world()->InGameCamera->Below<RadialBlur>(true);
  // Waits for the moment in which a blow can be evaded; a dash pressed at another time would be an
  // ordinary one.
  ASSERT_TRUE(run.WaitFor([&] { return run.world()->EnemyMgr->GetEvadedTarget(her) != nullptr; }));
  run.Press(eKeyKind::Dash);
  EXPECT_LT(Clock::Scale(), 0.5f);
  EXPECT_TRUE(blur->Live() && blur->strength > 0);
  GameRun::StrikeHeroine();
  run.Seconds(1.5f);
  EXPECT_EQ(Clock::Scale(), 0.5f);
  run.Seconds(1.5f);
  EXPECT_EQ(Clock::Scale(), 1);
  EXPECT_FALSE(blur->Live());
}

TEST_F(HeroineActionsTest, ABearFightsForNadrelAndLeaves) {
  Meet(kNadrel, 2106, 1.6f);
  const float before = enemy->curHp();
  Evade();
  run.Seconds(0.2f);
  auto bears = Scenes::FindAll<PlayerMinion>();
  ASSERT_EQ(bears.size(), 1u);
  const Ref<PlayerMinion> bear = bears[0];
  run.Seconds(9);
  EXPECT_LT(enemy->curHp(), before);
  run.Seconds(8);
  EXPECT_FALSE(bear->IsActivate());
}

TEST_F(HeroineActionsTest, FerrowsShadowFightsForHer) {
  Meet(kFerrow, 7106, 4);
  const float before = enemy->curHp();
  Evade();
  run.Seconds(2);
  Unit* shadow = her->GetClone(1);
  ASSERT_TRUE(shadow);
  EXPECT_TRUE(shadow->IsActivate());
  run.Seconds(5);
  EXPECT_LT(enemy->curHp(), before);
  run.Seconds(3);
  EXPECT_FALSE(shadow->IsActivate());

  // Called again, it walks up to its enemy as before.
  const Vec3 far = At(enemy) - Vec3{6, 0, 0};
  // Shows the clone of the same slot again, so the pointer from above still serves. It starts 6 m
  // from the enemy and must have left that place by more than 2 m.
  her->ShowClone(1, far, LookRotation(Vec3::Right()));
  her->AddAIToClone(1, "CharacterClone");
  run.Seconds(2);
  EXPECT_GT(Distance(At(shadow), far), 2);
}

TEST_F(HeroineActionsTest, FerrowStandsBehindWhoStruckHer) {
  Meet(kFerrow, 7108, 6);
  const float before = enemy->curHp();
  Use();
  run.Seconds(3);
  EXPECT_TRUE(her->IsShowMesh);
  EXPECT_LT(Gap(), 3);
  EXPECT_LT(enemy->curHp(), before);
}

TEST_F(HeroineActionsTest, PendraGoesOnIntoHerGroundSkillAsOftenAsSheIsAsked) {
  using enum eAnimation;
  Meet(kPendra, 3110, 3);
  ASSERT_TRUE(her->CommandAction(eActionCommand::Attack01, nullptr));
  ASSERT_TRUE(her->CommandAction(eActionCommand::GroundSkillCombo, nullptr));
  // Asks twice, now and 1.1 s later, and the list below accordingly has two combo steps between
  // the preparation and the finish.
  her->OnEventAtk();
  std::vector<eAnimation> played = Played(1.1f);
  her->OnEventAtk();
  for (eAnimation next : Played(4)) played.push_back(next);
  // The animation that ends the first list may also begin the second, so the doubling at the seam
  // is removed.
  played.erase(std::unique(played.begin(), played.end()), played.end());
  EXPECT_EQ(played, (std::vector{PrepareGroundSkillCombo, GroundSkillCombo01, GroundSkillCombo02,
                                 FinishGroundSkillCombo, Idle01}));
}

TEST_F(HeroineActionsTest, AChargeReleasedTooEarlyFiresNothing) {
  Meet(kPendra, 3104, 4);
  const float before = enemy->curHp();
  // The short charge must do nothing and the long one must hurt; 0.8 merely lies between the two
  // to tell them apart. The short one comes first, so the health noted above holds for both.
  for (float held : {0.6f, 1.0f}) {
    her->OnEventChargeAtkStart();
    ASSERT_TRUE(her->actionSystem()->IsCurrentAction(ChargingAttack));
    run.Seconds(held);
    her->OnEventChargeAtkEnd();
    run.Seconds(3);
    EXPECT_EQ(enemy->curHp() < before, held > 0.8f) << held;
  }
}

TEST_F(HeroineActionsTest, WhoLetsAChargeGoTooEarlyIsTold) {
  Meet(kPendra, 3104, 4);
  const Part<TextLabel>& notice = run.world()->UIPlay->m_screenEffect->kHUDLabel;
  // The long hold comes first, so a notice seen then can't be left over from the short one.
  for (float held : {1.4f, 0.6f}) {
    run.Press(eKeyKind::Attack, held);
    run.Seconds(0.1f);
    EXPECT_EQ(notice->text == "Hold the button longer to charge.", held < 1) << held;
    run.Seconds(3);
  }
}

// In the tower both are there, and have one button to charge with.
TEST_F(HeroineActionsTest, VeyraChargesBothLevelsWithQueltaBehindHer) {
  Meet(kVeyra, 1105, 4);
  run.account.server().AddChar(kQuelta);
  Player* next = GameSupport::CreatePlayer(run.account.info().GetCharDataByTableID(kQuelta), false, false);
  next->AddSelectSkillAction(*Tables::Game().FindCharacterSkillPassive(6105), {});
  // Quelta has a skill for the charge as well, but stays inactive: only Veyra is played.
  next->Deactivate();
  her->OnEventChargeAtkStart();
  run.Seconds(2);
  her->OnEventChargeAtkEnd();
  const auto clones = [&] {
    int shown = 0;
    // Goes through the slots up to the first without a clone. Clones stay in their slots when
    // hidden, so only active ones are counted.
    for (int i = 0; her->GetClone(i); ++i) shown += her->GetClone(i)->IsActivate();
    return shown;
  };
  ASSERT_TRUE(run.WaitFor([&] { return clones() > 0; }, 3));
  EXPECT_EQ(clones(), 3);  // one is her skill's
}

TEST_F(HeroineActionsTest, APauseDoesntFreeWhoIsStunned) {
  Meet(kSoveth, 13103, 4);
  const auto stun =
      AniEvent::CreateEvent(eBehaviour::StunAttack, 1, eHitDirection::None, eAttackDirection::Skip, 0, 0, 1);
  bool critical = false;
  eHitState state{};
  her->OnHit(*enemy, eToExecuteType::Unit, stun, 1, critical, state, nullptr, false);
  run.Seconds(0.2f);
  run.world()->Pause(true);
  run.world()->Pause(false);
  run.Press(eKeyKind::Dash);
  // The dash has to be ignored while the stun lasts. The same key works once no action is left,
  // which shows that the stun held her and not a dead key.
  EXPECT_TRUE(her->actionSystem()->IsCurrentAction(Hit));
  EXPECT_TRUE(run.WaitFor([&] { return !her->actionSystem()->currentAction(); }, 10));
  run.Press(eKeyKind::Dash);
  EXPECT_TRUE(her->actionSystem()->IsCurrentAction(Defence));
}

// She has let go of the button by the time the fight goes on.
TEST_F(HeroineActionsTest, APauseEndsACharge) {
  Meet(kSoveth, 13103, 4);
  her->OnEventChargeAtkStart();
  ASSERT_TRUE(her->actionSystem()->IsCurrentAction(ChargingAttack));
  run.Seconds(0.3f);
  // No release is ever sent, so the pause itself must end the charge; otherwise she would go on
  // charging with no button held.
  run.world()->Pause(true);
  run.world()->Pause(false);
  run.Seconds(0.1f);
  EXPECT_FALSE(her->actionSystem()->IsCurrentAction(ChargingAttack));
}

TEST_F(HeroineActionsTest, WhoWasSlowedStaysSoBehindACombo) {
  Meet(kSoveth, 13101, 3);
  SlowHer();
  her->OnEventAtk();
  run.Seconds(3);
  EXPECT_FLOAT_EQ(her->speed(), her->originalSpeed() * 0.7f);
}

TEST_F(HeroineActionsTest, WhoWasSlowedIsSoAgainBehindHerRage) {
  Meet(kQuelta, 6101, 3);
  SlowHer();
  // Gives her plenty of skill points, so that the ultimate can't fail for want of them.
  her->AddSp(1e4f);
  her->OnEventUltimateSkill();
  ASSERT_TRUE(her->UsingUltimateSkill);
  ASSERT_TRUE(run.WaitFor([&] { return !her->UsingUltimateSkill; }));
  EXPECT_FLOAT_EQ(her->speed(), her->originalSpeed() * 0.7f);
}

TEST_F(HeroineActionsTest, HerRageKeepsItsSpeedWhateverSlowsHer) {
  Meet(kQuelta, 6101, 3);
  her->AddSp(1e4f);
  her->OnEventUltimateSkill();
  ASSERT_TRUE(run.WaitFor([&] { return her->speed() > her->originalSpeed(); }));
  EXPECT_FLOAT_EQ(her->speed(), her->originalSpeed() * 1.5f);
  // The slowness is taken from the raised speed, 1.5 - 0.3 = 1.2, while the animation, which the
  // rage doesn't quicken, drops from 1 to 0.7. When the rage is over, only the slowness is left.
  SlowHer(1.2f);
  EXPECT_FLOAT_EQ(her->aniEvent()->aniSpeed(), 0.7f);
  ASSERT_TRUE(run.WaitFor([&] { return !her->UsingUltimateSkill; }));
  EXPECT_FLOAT_EQ(her->speed(), her->originalSpeed() * 0.7f);
}

TEST_F(HeroineActionsTest, TheEndOfASupportersPictureUnlocksOnlyHerUltimate) {
  run.Grow(kVeyra, 10);  // with a supporter
  Meet(kVeyra, 1101, 3);
  InputController& input = *her->Input();
  run.world()->UIPlay->StartSupporterSkill();
  ASSERT_TRUE(input.IsLocked(InputController::ELockBtnFlag::USKILL));
  EXPECT_NE(run.world()->UIPlay->m_screenEffect->kSupporterSkillName->text, "");  // what she does
  // A lock of the test's own is set while the picture still holds one. The picture's end may lift
  // no more than its own part, so attacks must still be locked 5 s later.
  input.LockBtnFlag(InputController::LOCK_ALL);
  run.Seconds(5);
  EXPECT_TRUE(input.IsLocked(InputController::ELockBtnFlag::ATTACK));
  input.LockBtnFlag(InputController::ELockBtnFlag::NONE);
  EXPECT_FALSE(input.IsLocked(InputController::ELockBtnFlag::USKILL));
}

TEST_F(HeroineActionsTest, AnUltimateThatIsPressedAsASkillEndsComesRightBehindIt) {
  Meet(kVeyra, 1101, 3);
  her->AddSp(1e4f);
  Use();
  run.WaitFor([&] { return her->aniEvent()->curAniType() == eAnimation::RushAttackRepeatFinish; });
  // One second into the last animation the skill is still the current action, so the press has to
  // be remembered. The pause that follows lasts longer than the 0.6 s allowed below, and must not
  // make it lapse.
  run.Seconds(1);
  run.Press(eKeyKind::USkill);
  EXPECT_TRUE(her->actionSystem()->IsCurrentSkillAction());
  run.world()->Pause(true);
  run.Seconds(1);
  run.world()->Pause(false);
  EXPECT_TRUE(run.WaitFor([&] { return her->actionSystem()->IsCurrentUSkillAction(); }, 0.6f));
}

TEST_F(HeroineActionsTest, SuchAPressIsForgottenWhenTheFightChangesMeanwhile) {
  // Presses the ultimate amid a skill, applies the change, ends the skill and tells whether the
  // ultimate still follows. The lambda captures by reference, so it may be defined before Meet as
  // long as it is called after.
  const auto pressedAmidASkill = [&](const std::function<void()>& change) {
    her->AddSp(1e4f);
    Use();
    run.Seconds(0.1f);
    for (int presses = 0; presses < 3; ++presses) her->OnEventUltimateSkill();
    run.Seconds(0.1f);
    EXPECT_TRUE(her->actionSystem()->IsCurrentSkillAction());
    change();
    her->actionSystem()->CancelCurrentAction();
    return run.WaitFor([&] { return her->actionSystem()->IsCurrentUSkillAction(); }, 0.6f);
  };
  Meet(kVeyra, 1101, 3);
  EXPECT_FALSE(pressedAmidASkill([&] {
    her->Input()->Pause(true);
    run.Seconds(0.1f);
    her->Input()->Pause(false);
  })) << "a cut scene";
  EXPECT_FALSE(pressedAmidASkill([&] { her->UseSp(her->curSp()); })) << "her skill points are spent";
  EXPECT_FALSE(pressedAmidASkill([&] { run.StrikeAllEnemies(); })) << "nobody is left";
}

TEST_F(HeroineActionsTest, APauseDoesntCutABlowOfHersShort) {
  Meet(kTiverne, 5101, 1.6f);
  her->OnEventAtk();
  ASSERT_EQ(her->aniEvent()->curAniType(), eAnimation::Attack01);
  // The pause falls 0.06 s into the blow. Unlike a charge that is still held, a blow under way has
  // to survive it.
  run.Seconds(0.06f);
  run.world()->Pause(true);
  run.world()->Pause(false);
  run.Seconds(0.1f);
  EXPECT_TRUE(her->actionSystem()->IsCurrentAction(eActionCommand::Attack01));
}

TEST_F(HeroineActionsTest, APauseDoesntCutAChargedBlowShort) {
  Meet(kPendra, 3104, 4);
  her->OnEventChargeAtkStart();
  run.Seconds(1);
  // The button is released before the pause, after a charge long enough to fire, so the pause
  // finds a blow and no longer a charge.
  her->OnEventChargeAtkEnd();
  run.Seconds(0.1f);
  run.world()->Pause(true);
  run.world()->Pause(false);
  run.Seconds(0.1f);
  EXPECT_TRUE(skill->isPlaying);
}

}  // namespace
