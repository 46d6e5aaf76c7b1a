/*
 * Plays generated tones through a SoundSource and moves time on by engine frames, so that the
 * length of a sound can be checked without waiting for it. The tests follow a source through
 * playing, pausing, layering, switching off and losing its clip, and then look at its spectrum.
 * The last one works on a mixer alone and checks how the volumes of nested groups combine.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/audio/SoundSource.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "tests/support/WaveFile.h"

namespace {

class SoundTest : public testing::Test {
 protected:
  // Runs when the engine member already exists, so the object has a scene to go to. Playing by
  // itself is turned off, which leaves the start of each sound to the test.
  SoundTest() {
    source = NewObject("speaker")->Attach<SoundSource>();
    source->playOnLive = false;
  }
  static std::unique_ptr<SoundClip> Clip(const std::string& file) {
    auto clip = std::make_unique<SoundClip>();
    std::string error;
    EXPECT_TRUE(clip->Fill(file, error)) << error;
    return clip;
  }
  // One second is 50 frames of 0.02. Rounding matters because 0.9f is slightly less than 0.9 and
  // cutting off could lose a frame.
  void Seconds(float seconds) {
    for (int i = 0; i < std::lround(seconds * 50); ++i) engine.Frame(0.02f);
  }

  // Declared before the engine and therefore destroyed after it, so the clips outlast the source
  // that plays them.
  std::unique_ptr<SoundClip> second = Clip(Tone(1)), third = Clip(Tone(1.0f / 3));
  Engine engine;
  SoundSource* source;
};

TEST_F(SoundTest, ClipsSoundAsLongAsTheyLastInRealTime) {
  EXPECT_FLOAT_EQ(second->length(), 1);
  // Game time stands still from here on; the sound must run on regardless. It ends after 45 + 5 =
  // 50 frames, its full second.
  Clock::SetScale(0);
  source->clip = second.get();
  source->Play();
  EXPECT_TRUE(source->Sounding());
  Seconds(0.9f);
  EXPECT_TRUE(source->Sounding());
  Seconds(0.1f);
  EXPECT_FALSE(source->Sounding());
  source->loops = true;
  source->Play();
  Seconds(2.5f);
  EXPECT_TRUE(source->Sounding());
  // 2.5 seconds in a loop of one second leave it half a second into the third round.
  EXPECT_NEAR(source->position(), 0.5f, 0.01f);
}

TEST_F(SoundTest, PausedClipsGoOnWhereTheyStood) {
  source->clip = second.get();
  source->Play();
  Seconds(0.5f);
  source->Pause();
  EXPECT_FALSE(source->Sounding());
  Seconds(5);
  source->Play();
  EXPECT_NEAR(source->position(), 0.5f, 0.01f);
  // Play after Pause goes on from the old place, but Play on a sounding clip starts it over.
  source->Play();
  EXPECT_EQ(source->position(), 0);
}

TEST_F(SoundTest, LayersLieOverTheClipAndStopWithIt) {
  source->Layer(third.get());
  source->Layer(second.get());
  EXPECT_FALSE(source->clip);
  // By now the layer of a third of a second is over and the longer one still sounds. Neither of
  // them became the source's clip.
  Seconds(0.5f);
  EXPECT_TRUE(source->Sounding());
  source->Stop();
  EXPECT_FALSE(source->Sounding());
}

TEST_F(SoundTest, AnObjectThatGoesOffIsSilentForGoodUnlessItPlaysWhenLive) {
  source->clip = second.get();
  source->Play();
  for (bool playsOnLive : {false, true}) {
    source->playOnLive = playsOnLive;
    source->object().SwitchOn(false);
    EXPECT_FALSE(source->Sounding());
    // Playing while switched off must not be saved up: after switching on, sound comes back only
    // through playOnLive.
    source->Play();
    EXPECT_FALSE(source->Sounding());
    source->object().SwitchOn(true);
    EXPECT_EQ(source->Sounding(), playsOnLive);
  }
}

TEST_F(SoundTest, AClipWithoutItsDataFallsSilent) {
  source->clip = second.get();
  source->Play();
  second->DropData();
  EXPECT_FALSE(source->Sounding());
  source->clip = third.get();
  source->Play();
  // Here the clip itself goes, not just its data. The source must fall silent, and the Play that
  // follows has to cope with a clip that no longer exists.
  third.reset();
  EXPECT_FALSE(source->Sounding());
  source->Play();
  SoundClip broken;
  std::string error;
  EXPECT_FALSE(broken.Fill("no sound", error));
  EXPECT_NE(error, "");
}

TEST_F(SoundTest, TheSpectrumShowsTheToneThatSounds) {
  auto tone = Clip(Tone(1, 1'000));
  SoundSource::Bins bins;
  for (auto window : {SoundSource::Window::Rectangular, SoundSource::Window::BlackmanHarris}) {
    source->Layer(tone.get(), 0.5f);
    Seconds(0.1f);
    source->Spectrum(bins, 0, window);
    // The tone of 1,000 peaks in bin 20, so the bins lie about 50 apart. Bin 40, at twice the
    // pitch, must stay near 0.
    EXPECT_EQ(std::max_element(bins.begin(), bins.end()) - bins.begin(), 20);
    // The first factor is the layer's volume; the product is about 0.488. Both windows have to
    // give the same height.
    EXPECT_NEAR(bins[20], 0.5f * 32'000 / 32'768, 0.01f);
    EXPECT_NEAR(bins[40], 0, 0.001f);
    source->Stop();
  }
  source->Spectrum(bins);
  EXPECT_EQ(bins, SoundSource::Bins{});
}

TEST_F(SoundTest, GroupsMultiplyTheirVolumes) {
  SoundMixer mixer;
  std::string error;
  ASSERT_TRUE(mixer.Fill(R"({"groups": [{"name": "Master", "volume": -20},
                             {"name": "Enemy", "under": "Master", "parameter": "EnemyVol"}]})",
                         error));
  ASSERT_EQ(mixer.Groups("Enemy").size(), 1u);
  SoundGroup* enemy = mixer.Groups("Enemy")[0];
  // Volumes are set in decibels and read as factors: -20 is 10^(-20/20) = 0.1. Another -20 on the
  // group below makes 0.1 * 0.1 = 0.01, and -80 counts as full silence.
  EXPECT_NEAR(enemy->volume(), 0.1f, 1e-5f);
  EXPECT_TRUE(mixer.SetParameter("EnemyVol", -20));
  EXPECT_NEAR(enemy->volume(), 0.01f, 1e-5f);
  mixer.SetParameter("EnemyVol", -80);
  EXPECT_EQ(enemy->volume(), 0);
  EXPECT_FALSE(mixer.SetParameter("Unknown", 0));
  EXPECT_FALSE(SoundMixer().Fill(R"({"groups": [{"name": "a", "under": "b"}]})", error));
}

}  // namespace
