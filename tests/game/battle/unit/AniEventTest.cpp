/*
 * Tests how AniEvent plays animations and sets off what is placed on their frames, such as blows,
 * sounds and trails, and how it colours a model and gives the colours back. The tests place a
 * fighter through Fight, play an animation and run the engine in small steps. Strikes serves many
 * of them: it takes over OnAttack and notes when the blows fall. The events a test gets from a
 * unit are the unit's own, so a changed frame or flag counts from then on.
 */
#include <algorithm>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/DataAsset.h"
#include "engine/effects/Particles.h"
#include "engine/effects/Ribbon.h"
#include "engine/render/Material.h"
#include "engine/scene/Clock.h"
#include "game/app/SoundManager.h"
#include "game/battle/unit/AfterImageComponent.h"
#include "tests/game/battle/unit/Fight.h"

namespace {

class AniEventTest : public Fight {
 protected:
  // When its attacks strike, in seconds from the start of the animation.
  std::vector<double> Strikes(TestFighter* unit, eAnimation type, float frame, double seconds) {
    std::vector<double> strikes;
    // Times come from the step clock, not from counted frames: at 10 frames a second a blow must
    // still be placed to within 0.021 seconds, far less than one frame.
    double start = Clock::StepClock();
    unit->aniEvent()->OnAttack = [&](auto&&...) {
      strikes.push_back(Clock::StepClock() - start);
      return true;
    };
    unit->aniEvent()->PlayAni(type);
    for (double t = 0; t < seconds; t += static_cast<double>(frame)) engine.Frame(frame);
    // The handler refers to variables of this call, so it must be gone before they are.
    unit->aniEvent()->OnAttack = {};
    return strikes;
  }
};

TEST_F(AniEventTest, AnAttackStrikesAtItsTimeAtEveryFrameRate) {
  TestFighter* her = Heroine();
  ASSERT_TRUE(her);
  std::shared_ptr<sEvent> blow = her->aniEvent()->GetFirstAttackEvent(eAnimation::Attack01);
  ASSERT_TRUE(blow);
  // The rates lie on both sides of 50, where a frame is 0.02 seconds long.
  for (float rate : {10.0f, 24.0f, 30.0f, 50.0f, 60.0f, 144.0f}) {
    std::vector<double> strikes = Strikes(her, eAnimation::Attack01, 1 / rate, 0.9);
    ASSERT_EQ(strikes.size(), 1u) << rate;
    // Event frames count thirty to the second, so frame 6 would strike at 0.2 seconds. The
    // tolerance is a little more than 0.02.
    EXPECT_NEAR(strikes[0], static_cast<double>(blow->frame) / 30, 0.021) << rate;
  }
  // Twice as fast at double speed, and not at all in a pause.
  her->aniEvent()->SetAniSpeed(2, true);
  EXPECT_NEAR(Strikes(her, eAnimation::Attack01, 0.02f, 0.5)[0], static_cast<double>(blow->frame) / 60, 0.021);
  her->aniEvent()->SetAniSpeed(0, true);
  EXPECT_TRUE(Strikes(her, eAnimation::Attack01, 0.02f, 1).empty());
}

TEST_F(AniEventTest, AnAttackWindowStrikesInEachStepUntilItCloses) {
  TestFighter* her = Heroine();
  std::shared_ptr<sEvent> blow = her->aniEvent()->GetFirstAttackEvent(eAnimation::Attack01);
  // The window runs from 6 / 30 = 0.2 to 12 / 30 = 0.4 seconds, so there are blows at 0.20, 0.22
  // and on to 0.40, eleven in all.
  blow->frame = 6;
  blow->atkEndFrame = 12;
  std::vector<double> strikes = Strikes(her, eAnimation::Attack01, 0.02f, 0.7);
  EXPECT_EQ(strikes.size(), 11u);  // 0.2 seconds, both ends included

  // Without this, PlayAni would let an animation that is still under way go on instead of starting
  // it again.
  her->aniEvent()->StopAni(eAnimation::Attack01);
  // The flag silences the event without taking it out of the list.
  blow->SkipCheckEvent = true;
  EXPECT_TRUE(Strikes(her, eAnimation::Attack01, 0.02f, 0.7).empty());
  blow->SkipCheckEvent = false;
  her->aniEvent()->StopAni(eAnimation::Attack01);
  her->aniEvent()->PlayAni(eAnimation::Attack01, false, 0, 0.5f);  // behind the window
  // No step has run since PlayAni, so the start position alone has to settle this.
  EXPECT_TRUE(her->aniEvent()->IsAfterLastAttackEvent());
}

TEST_F(AniEventTest, ALoopStrikesInEachRound) {
  TestFighter* her = Heroine();
  AniEvent& ani = *her->aniEvent();
  const Clip* fall = ani.GetAniClip(eAnimation::Jump02);
  ASSERT_TRUE(fall && fall->loops);
  // One event strikes and must do so in each round; the other carries a sound that is to play a
  // single time.
  auto once = std::make_shared<sEvent>(), always = std::make_shared<sEvent>();
  always->behaviour = eBehaviour::Attack;
  once->soundEffs = {{"nothing", 1, true}};
  // This is the unit's own list, so what is put in takes part in the next playing without being
  // loaded.
  EventList* events = ani.GetAniEventByStateName("Jump02");
  events->insert(events->end(), {always, once});
  double length = static_cast<double>(fall->length());
  // Three and a half lengths hold three full rounds and the start of a fourth: four blows, but a
  // loop count of 3. A loop is still Playing then, as it has no End of its own.
  EXPECT_EQ(Strikes(her, eAnimation::Jump02, 0.02f, length * 3.5).size(), 4u);
  EXPECT_TRUE(once->soundEffs[0].playAtOnce);  // not again since the first round
  EXPECT_EQ(ani.curLoopCount(), 3);
  EXPECT_EQ(ani.IsAniPlaying(eAnimation::Jump02), eAniPlayingState::Playing);
}

TEST_F(AniEventTest, PlayingStatesAndLengths) {
  TestFighter* her = Heroine();
  AniEvent& ani = *her->aniEvent();
  float length = ani.PlayAni(eAnimation::Attack01);
  EXPECT_FLOAT_EQ(length, ani.GetAniLength(eAnimation::Attack01));
  EXPECT_EQ(ani.IsAniPlaying(eAnimation::Attack01), eAniPlayingState::Playing);
  EXPECT_EQ(ani.IsEndCutFrame(eAnimation::Attack01), eAniPlayingState::Playing);
  // The cut frame comes before the end of the clip, so for a while one question is answered with
  // End and the other still with Playing.
  for (float t = 0; t < ani.GetCutFrameLength(eAnimation::Attack01); t += 0.02f) Steps(1);
  EXPECT_EQ(ani.IsEndCutFrame(eAnimation::Attack01), eAniPlayingState::End);
  EXPECT_EQ(ani.IsAniPlaying(eAnimation::Attack01), eAniPlayingState::Playing);
  ani.PlayAni(eAnimation::Attack01);  // goes on
  // A restart would have put the time back to 0.
  EXPECT_GT(ani.normalizedTime(), 0.2f);
  // A full length of steps comes on top of those already run, which leads safely past the end.
  Steps(static_cast<int>(length / 0.02f));
  EXPECT_EQ(ani.IsAniPlaying(eAnimation::Attack01), eAniPlayingState::End);

  ani.PlayAni(eAnimation::Attack03, true, 0.15f);
  // While one animation passes into the next, the state is neither Playing nor End.
  EXPECT_EQ(ani.IsAniPlaying(eAnimation::Attack03), eAniPlayingState::Blending);
  // A length of 0 says that nothing plays, yet the type becomes the current one; curAniType alone
  // is no proof of a running animation.
  EXPECT_EQ(ani.PlayAni(eAnimation::AcrossArea2_5), 0);  // she can't
  EXPECT_EQ(ani.curAniType(), eAnimation::AcrossArea2_5);
}

TEST_F(AniEventTest, ADodgeCountsShortlyBeforeTheBlow) {
  TestFighter* hound = Hound();
  AniEvent& ani = *hound->aniEvent();
  std::shared_ptr<sEvent> bite = ani.GetFirstAttackEvent(eAnimation::Attack01);
  ASSERT_TRUE(bite);
  // With the bite on frame 20, the dodge is refused up to about frame 9.5 and accepted roughly one
  // step later. A step of 0.02 seconds is 0.6 frames, so the chance opens about ten frames, a
  // third of a second, ahead of the blow.
  bite->frame = 20;
  ani.PlayAni(eAnimation::Attack01);
  while (ani.GetCurrentFrame() < 9.5f) {
    EXPECT_FALSE(ani.IsPossibleToEvade(eAnimation::Attack01));
    Steps(1);
  }
  Steps(1);
  EXPECT_EQ(ani.IsPossibleToEvade(eAnimation::Attack01), bite);
  // Once the blow has started it is too late to dodge it, though the frame is the same.
  bite->startEvent = true;
  EXPECT_NE(ani.IsPossibleToEvade(eAnimation::Attack01), bite);
}

TEST_F(AniEventTest, ABlowLeavesItsTrailInTheAir) {
  TestFighter* her = Heroine();
  AniEvent& ani = *her->aniEvent();
  EventList* events = ani.GetAniEventByStateName("Attack01");
  auto shows = std::find_if(events->begin(), events->end(), [](auto& event) { return !event->effects.empty(); });
  ASSERT_NE(shows, events->end());
  const sEffect& trail = *(*shows)->effects[0];
  ASSERT_TRUE(trail.ps && trail.ps->Own<BladeArc>());
  ani.PlayAni(eAnimation::Attack01);
  // The trail's object exists from the start but sleeps until the frame of its event.
  EXPECT_FALSE(trail.ps->object().Live());
  while (ani.GetCurrentFrame() < (*shows)->frame) Steps(1);
  EXPECT_TRUE(trail.ps->object().Live());
  // It doesn't hang below her in the scene, so it stays where the blow was when she moves on.
  EXPECT_FALSE(trail.ps->object().IsBelow(her->object()));
  // It is put away with the animation.
  ani.PlayAni(eAnimation::Idle01);
  EXPECT_FALSE(trail.ps->object().Live());
}

TEST_F(AniEventTest, NoAfterImageWaitsForOneWhoLeft) {
  TestFighter* her = Heroine();
  auto* images = her->object().Attach<AfterImageComponent>();
  images->Play(her->aniEvent()->listSkinnedMesh(), 0.3f, 0.03f, 0.6f, {});
  Steps(5);
  EXPECT_TRUE(images->IsShowing());
  her->Deactivate();
  her->Activate();
  // Leaving ends the after-images for good; coming back doesn't resume them.
  EXPECT_FALSE(images->IsShowing());
}

TEST_F(AniEventTest, WhatIsMissingOrDamagedIsNamedAndTheFightGoesOn) {
  TestFighter* hound = Hound();
  AniEvent& ani = *hound->aniEvent();
  std::size_t states = ani.dicAniEvent().size();
  // What is reported goes to stderr, so it is captured here and searched at the end for the name
  // of each thing that failed.
  testing::internal::CaptureStderr();
  DataAsset damaged;
  damaged.content = "no events";
  ani.LoadEvent(&damaged, &damaged);
  // Damaged data leaves the events loaded earlier as they were.
  EXPECT_EQ(ani.dicAniEvent().size(), states);
  EXPECT_FALSE(ani.LoadEvent(nullptr, nullptr));
  sEffect effect;
  EXPECT_FALSE(ani.LoadEffect(effect, "Effect/NoSuchSpark.prefab,None,0|0|0,0|0|0,False"));
  // Two fields where the line above has five: the line is refused as a whole and reported with its
  // text.
  EXPECT_FALSE(ani.LoadEffect(effect, "Effect/Common/Burst.prefab,None"));
  sSndEffect sound;
  EXPECT_FALSE(AniEvent::LoadSndEff(sound, "Fx/no_such_sound.wav,0.5,True"));
  // Even when the file isn't found, the name is filled in, without folder and ending, and so is
  // the once mark.
  EXPECT_EQ(sound.name, "no_such_sound");
  EXPECT_TRUE(sound.once);
  std::string said = testing::internal::GetCapturedStderr();
  for (const char* name : {"Hound.bytes", "Hound_snd.bytes", "NoSuchSpark", "Burst.prefab,None", "no_such_sound"})
    EXPECT_NE(said.find(name), said.npos) << name;

  // The effect and the sound that failed to load go into a real event of the attack. Playing it
  // must do no harm, and the bite still strikes once.
  auto event = std::make_shared<sEvent>();
  event->effects.push_back(std::make_shared<sEffect>(effect));
  event->soundEffs.push_back(sound);
  ani.GetAniEventByStateName("Attack01")->push_back(event);
  EXPECT_EQ(Strikes(hound, eAnimation::Attack01, 0.02f, 1.5).size(), 1u);
}

TEST_F(AniEventTest, AFlashEndsWithTheModelsOwnColours) {
  TestFighter* hound = Hound();
  AniEvent& ani = *hound->aniEvent();
  ASSERT_FALSE(ani.ListMtrl.empty());
  // The colour before the first flash is what each later check expects back.
  Colour own = ani.GetShaderColor("_RimColor", 0), red{1, 0, 0, 1}, blue{0, 0, 1, 1};
  ani.PlayAni(eAnimation::Idle01);
  ani.SetFlash(red, 1, 0.9f, 0.1f);
  EXPECT_EQ(ani.GetShaderColor("_RimColor", 0), red);
  Steps(2);
  ani.SetFlash(blue, 1, 0.9f, 0.1f);
  EXPECT_EQ(ani.GetShaderColor("_RimColor", 0), blue);
  // Six steps, 0.12 seconds, have passed since the red flash of 0.1 seconds began, but only 0.08
  // since the blue one. Its end must not cut the blue one short; three more steps bring blue to
  // 0.14 and the model's own colour back.
  Steps(4);
  EXPECT_EQ(ani.GetShaderColor("_RimColor", 0), blue);
  Steps(3);
  EXPECT_EQ(ani.GetShaderColor("_RimColor", 0), own);
  ani.SetFlash(red, 1, 0.9f, 0.1f);
  // A unit that leaves in the middle of a flash gets its colour back at once, with no step run.
  hound->Deactivate();
  EXPECT_EQ(ani.GetShaderColor("_RimColor", 0), own) << "it may come back";
  // Each model has materials of its own.
  TestFighter* other = Hound({2, 0, 0});
  ani.SetShaderColor("_Color", red);
  EXPECT_NE(other->aniEvent()->GetShaderColor("_Color", 0), red);
  ani.RestoreOriginalColor();
  EXPECT_NE(ani.GetShaderColor("_Color", 0), red);
  // An unknown property gives a default colour, not an error.
  EXPECT_EQ(ani.GetShaderColor("_NoSuchColour", 0), Colour());
}

// A piece that flew off took its colours along, and each of the others got its neighbour's.
TEST_F(AniEventTest, WhatIsLeftOfAModelKeepsItsColours) {
  AniEvent& ani = *Heroine()->aniEvent();
  ASSERT_GT(ani.ListMtrl.size(), 2u);
  const Colour red{1, 0, 0, 1}, green{0, 1, 0, 1};
  const Ref<Material> lost = ani.ListMtrl[0], left = ani.ListMtrl[1];
  lost->Set("_Color", red);
  left->Set("_Color", green);
  // Red and green count as the original colours from here on, so this has to come before the
  // removal.
  ani.BackupOriginalShaderProperties(true);
  // The second material now moves up to the first place. Restored by place alone, it would turn
  // red; it must stay green.
  ani.RemoveMtrl(lost.get());
  ani.RestoreOriginalColor();
  EXPECT_EQ(left->GetColour("_Color"), green);
}

}  // namespace
