/*
 * Plays sounds, music and voices from packages that the fixture writes itself and reads the
 * outcome from each channel's source. The constructor puts the options at half and adds a sound
 * table, tones and voice lines; the tests then call SoundManager or VoiceMgr and let time pass
 * with Seconds. The options are reached through a shared instance, so the destructor puts them
 * back with Init.
 */
#include <gtest/gtest.h>

#include "engine/assets/Packer.h"
#include "engine/audio/SoundSource.h"
#include "engine/scene/Engine.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "tests/support/WaveFile.h"

namespace {

using Channel = SoundManager::eSoundType;
using Voice = SoundManager::eVoiceType;

class SoundManagerTest : public testing::Test {
 protected:
  SoundManagerTest() {
    FSaveData& options = FSaveData::Instance();
    options.Init();
    options.SoundBG = options.SoundVoice = 5;  // half
    // Id 3 names a file that is in no package, which separates a known sound without its file from
    // an unknown id such as 99.
    Add("system", "System/Table/Sound.asset", R"({"Sounds": {"columns": ["ID", "Type", "Path", "Volume"],
      "rows": [[1, 2, "hit.wav", 0.5], [2, 1, "music.wav", 0.5], [3, 2, "missing.wav", 1]]},
      "VoiceRndCounts": {"columns": ["Group", "ID", "Count"], "rows": [[1, 2, 1], [2, 1, 1]]}})");
    // The tones differ in length, 0.5 against 5, so a test can tell by length() which file a clip
    // came from.
    Add("sound", "Sound/hit.wav", Tone(0.5f), "Sound/music.wav", Tone(5));
    Add("voicechar01", "VoiceChar01/C_12_GradeUp_1.ogg", Tone(1), "VoiceChar01/C_12_GradeUp_3.ogg", Tone(1));
    Add("voicesupporter01", "VoiceSupporter01/S_4_Greetings_1.ogg", Tone(1));
  }
  ~SoundManagerTest() override { FSaveData::Instance().Init(); }

  void Add(const std::string& name, const std::string& path, const std::string& content, const std::string& path2 = {},
           const std::string& content2 = {}) {
    PackageWriter writer;
    std::string error;
    writer.Add(path, content);
    if (!path2.empty()) writer.Add(path2, content2);
    AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(name, writer.Finish(error)));
  }
  SoundManager& sound() { return SoundManager::Instance(); }
  SoundSource& Source(Channel channel) { return *sound().GetAudioSource(channel); }
  // Runs whole frames of 0.05 s, so up to a frame more than asked may pass. Tests should keep that
  // distance from the limit they check.
  void Seconds(float seconds) {
    for (; seconds > 0; seconds -= 0.05f) engine.Frame(0.05f);
  }

  Engine engine;
};

TEST_F(SoundManagerTest, SoundsPlayOnTheirChannelAsLoudAsTheOptionsSay) {
  // Primary follows an option at half, so 0.5 becomes 0.25, while Story passes the volume on
  // unchanged.
  EXPECT_EQ(sound().GetVolume(Channel::Primary, 0.5f), 0.25f);
  EXPECT_EQ(sound().GetVolume(Channel::Story, 0.5f), 0.5f);
  // Numbers below and above the real channels must give nothing, not reach outside the list of
  // sources.
  EXPECT_FALSE(sound().GetAudioSource(static_cast<Channel>(12)));
  EXPECT_FALSE(sound().GetAudioMixer(static_cast<Channel>(-1)));

  auto played = sound().PlaySnd(Channel::Monster, 1, 0.5f);
  ASSERT_TRUE(played && played->clip);
  EXPECT_EQ(played->volume, 0.25f);
  EXPECT_TRUE(Source(Channel::Monster).Sounding());
  // An unknown id or channel gives null, but id 3 gives a result without a clip. Callers therefore
  // have to check both, as the assertion above does.
  EXPECT_FALSE(sound().PlaySnd(Channel::Monster, 99));
  EXPECT_FALSE(sound().PlaySnd(static_cast<Channel>(12), 1));
  EXPECT_FALSE(sound().PlaySnd(Channel::Player, 3)->clip);

  sound().PlayDelayedSnd(Channel::FX, 0.5f, 1);
  // The delay is 0.5 s: silence after 0.4 s, sound after about 0.6 s, while the half-second tone
  // is still running.
  Seconds(0.4f);
  EXPECT_FALSE(Source(Channel::FX).Sounding());
  Seconds(0.2f);
  EXPECT_TRUE(Source(Channel::FX).Sounding());
  sound().PlayUISnd(99);
  EXPECT_FALSE(Source(Channel::UI).Sounding());
}

TEST_F(SoundManagerTest, ClipsAreKeptByNameUntilTheSceneChanges) {
  sound().AddAudioClip("ArmorHit", 1, 1);
  SoundClip* first = sound().GetSnd("ArmorHit");
  ASSERT_TRUE(first);
  // The name is already taken, so this call must leave the first clip in place. Only after Release
  // can the same name stand for the music.
  sound().AddAudioClip("ArmorHit", "Sound/music.wav", 1);
  EXPECT_EQ(sound().GetSnd("ArmorHit"), first);
  sound().PlaySnd(Channel::Player, "ArmorHit");
  EXPECT_TRUE(Source(Channel::Player).Sounding());
  sound().PlaySnd(Channel::UI, "unknown");
  sound().Release();
  EXPECT_FALSE(sound().GetSnd("ArmorHit"));
  sound().AddAudioClip("ArmorHit", "Sound/music.wav", 1);
  EXPECT_GT(sound().GetSnd("ArmorHit")->length(), 4);

  // Three looping sounds get a source and the fourth finds none left, so asking for d yields null.
  for (const char* name : {"a", "b", "c", "d"}) {
    sound().AddAudioClip(name, 1, 1);
    sound().PlayFxLoopSnd(name, 0.5f);
  }
  EXPECT_TRUE(sound().GetFxLoopSndSrc("c")->Sounding());
  EXPECT_FALSE(sound().GetFxLoopSndSrc("d"));
  // The last argument stops the loop, but c keeps its source and can be started on it again.
  sound().PlayFxLoopSnd("c", 1, true);
  EXPECT_FALSE(sound().GetFxLoopSndSrc("c")->Sounding());
  sound().PlayFxLoopSnd("c", 1);
  EXPECT_TRUE(sound().GetFxLoopSndSrc("c")->Sounding());
}

TEST_F(SoundManagerTest, MusicIsKnownByTheIdItWasStartedWith) {
  // -10 is the id while no music is set; StopBgm goes back to it.
  EXPECT_EQ(sound().BGMID(), -10);
  sound().PlayBgm(2, 0.5f);
  EXPECT_EQ(sound().BGMID(), 2);
  EXPECT_EQ(Source(Channel::Primary).volume, 0.25f);
  sound().PauseBgm();
  EXPECT_FALSE(Source(Channel::Primary).Sounding());
  sound().PlayBgm(2, "theme");  // from its start
  EXPECT_TRUE(Source(Channel::Primary).Sounding());
  EXPECT_EQ(Source(Channel::Primary).volume, 0.125f);
  sound().StopBgm();
  EXPECT_EQ(sound().BGMID(), -10);
  EXPECT_FALSE(Source(Channel::Primary).Sounding());
}

TEST_F(SoundManagerTest, VoicesAreFoundByWhoSpeaksAndWhat) {
  VoiceMgr& voices = VoiceMgr::Instance();
  // Without a variant number one is picked within the table's count, which is 1 in both rows.
  // Variants 1 and 3 have files here, so a clip shows that the pick stayed in range.
  EXPECT_TRUE(voices.PlayChar(eVOICECHAR::GradeUp, 12)->clip);
  EXPECT_EQ(Source(Channel::Voice).volume, 0.25f);  // the option counts twice
  Seconds(0.6f);
  EXPECT_EQ(voices.PlayChar(eVOICECHAR::GradeUp, 12, 3)->clip->name, "C_12_GradeUp_3.ogg");
  // 1.2 s after the first line began its one second would be over, so what still sounds is the
  // second line, 0.6 s into its own.
  Seconds(0.6f);
  EXPECT_TRUE(Source(Channel::Voice).Sounding());        // the new line took the place of the old one
  EXPECT_FALSE(voices.PlayChar(eVOICECHAR::Death, 12));  // no variant is known
  // A variant given by number skips the search for one, so there is a result, only without a clip.
  EXPECT_FALSE(voices.PlayChar(eVOICECHAR::Death, 12, 1)->clip);
  EXPECT_EQ(voices.PlayMonster(eVOICEMONSTER::Test, 5, 2)->name, "VoiceMonster01/M_1_Test_2.ogg");

  EXPECT_TRUE(voices.PlaySupporter(eVOICESUPPORTER::Greetings, 4)->clip);
  AppMgr::Instance().SetSceneType(AppMgr::eSceneType::Stage);
  // The same call gave a clip a moment ago; in a stage whose game has ended the supporter keeps
  // silent.
  World::Instance().IsEndGame = true;
  EXPECT_FALSE(voices.PlaySupporter(eVOICESUPPORTER::Greetings, 4));
}

}  // namespace
