/*
 * Runs particle effects and ribbons through engine frames of 0.02 seconds and checks when their
 * particles and pieces appear and vanish. The effects start when their object is switched on and
 * clear when it is switched off. One test moves an effect by Advance instead, to show that the
 * result depends on seed and time and not on the size of the steps.
 */
#include <gtest/gtest.h>

#include "engine/effects/Particles.h"
#include "engine/effects/Ribbon.h"
#include "engine/scene/Engine.h"

namespace {

class EffectsTest : public testing::Test {
 protected:
  // The object is switched off before the effect is attached, so nothing plays until a test
  // switches it on. It emits for 0.4 seconds and a particle lives 0.3, so all is over after 0.7
  // seconds, or 35 frames.
  Particles& Burst() {
    SceneObject* object = NewObject("burst");
    object->SwitchOn(false);
    auto* burst = object->Attach<Particles>();
    burst->burst = 12;
    burst->perSecond = 30;
    burst->duration = 0.4f;
    burst->life = {0.3f, 0.3f};
    burst->speed = {2, 4};
    return *burst;
  }
  void Frames(int count) {
    while (count-- > 0) engine.Frame(0.02f);
  }
  Engine engine;
};

TEST_F(EffectsTest, ShowingAnEffectPlaysItAndHidingClearsIt) {
  Particles& burst = Burst();
  Frames(2);
  EXPECT_TRUE(burst.Seen().empty());
  burst.object().SwitchOn(true);
  Frames(2);
  EXPECT_GE(burst.Seen().size(), 12u);
  burst.Play();  // on every step: it still runs on
  Frames(1);
  // Three frames of 0.02 since the start: the call of Play in between didn't set the time back.
  EXPECT_NEAR(burst.time(), 0.06f, 1e-5f);
  burst.object().SwitchOn(false);
  EXPECT_TRUE(burst.Seen().empty());
  burst.object().SwitchOn(true);
  EXPECT_EQ(burst.time(), 0);
  Frames(36);
  EXPECT_FALSE(burst.playing());
  burst.Play();
  Frames(1);
  EXPECT_GE(burst.Seen().size(), 12u);
}

TEST_F(EffectsTest, ADelayedEffectPlaysLaterAndAsLong) {
  Particles& burst = Burst();
  burst.delay = 0.5f;
  burst.object().SwitchOn(true);
  // 24 frames are 0.48 seconds, just short of the delay, yet the waiting effect already counts as
  // playing. Three more reach 0.54, and the last 36 lead to 1.26, past the end at 0.5 + 0.7 = 1.2.
  Frames(24);
  EXPECT_TRUE(burst.Seen().empty());
  EXPECT_TRUE(burst.playing());
  Frames(3);
  EXPECT_GE(burst.Seen().size(), 12u);
  Frames(36);
  EXPECT_FALSE(burst.playing());
}

TEST_F(EffectsTest, TheSameSeedAndTimeGiveTheSamePicture) {
  Particles& burst = Burst();
  burst.randomSeedEachPlay = false;
  burst.rate = 0;
  burst.object().SwitchOn(true);
  auto replay = [&](std::vector<float> times) {
    // Needed because Play on a running effect just lets it run on; a replay has to start from
    // nothing.
    burst.Stop(true, true);
    burst.Play();
    for (float time : times) burst.Advance(time);
    return burst.Seen();
  };
  // The parts add up to the same 0.25 seconds.
  auto whole = replay({0.25f}), parts = replay({0.05f, 0.125f, 0.075f});
  ASSERT_EQ(whole.size(), parts.size());
  ASSERT_GE(whole.size(), 12u);
  for (std::size_t i = 0; i < 12; ++i) EXPECT_NEAR(Distance(whole[i].position, parts[i].position), 0, 1e-4f);
  burst.SetSeed(5);
  EXPECT_GT(Distance(replay({0.25f})[0].position, whole[0].position), 0.01f);
}

TEST_F(EffectsTest, RibbonsForgetAfterTheirLifetime) {
  SceneObject* blade = NewObject("blade");
  auto* ribbon = blade->Attach<Ribbon>();
  ribbon->lifetime = 0.2f;
  for (int i = 0; i < 30; ++i) {
    blade->SetPosition({static_cast<float>(i), 0, 0});
    Frames(1);
  }
  // 0.2 seconds of memory at one piece per frame of 0.02 make 10, give or take one at the edges.
  EXPECT_NEAR(static_cast<double>(ribbon->pieces().size()), 10, 1);
  // The blade rests for 0.3 seconds, longer than the lifetime, so the trail of its movement is
  // gone.
  Frames(15);
  EXPECT_LE(ribbon->pieces().size(), 1u);
  auto* beam = blade->Attach<Beam>();
  beam->SetPoint(1, {1, 2, 3});
  EXPECT_EQ(beam->points.size(), 2u);
}

}  // namespace
