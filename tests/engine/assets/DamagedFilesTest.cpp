/*
 * Damages real files of many kinds in four ways and checks that each copy reads as none, is
 * complained about by name and leaves an intact neighbour readable. The damaged copies go into a
 * package built in memory, so the content itself stays untouched. A second test writes a clip
 * whose key holds a NaN, a file of the right form with a value that must be refused.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/animation/ClipFile.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/Packer.h"
#include "engine/assets/PictureFiles.h"
#include "engine/scene/Engine.h"

// A file of each kind, whole, cut off and overwritten: a damaged one reads as none, is named, and harms nothing else.
// libsndfile forgets a few kilobytes of a sound that breaks off in its head.
extern "C" const char* __lsan_default_suppressions() {
  // The leak checker calls this function by its fixed name and ignores leaks whose stack matches
  // vorbis_info_init.
  return "leak:vorbis_info_init";
}

TEST(DamagedFiles, OfEveryKindReadAsNoneAndAreNamed) {
  Engine engine;
  struct Case {
    const char *package, *name;
  };
  const Case kCases[] = {{"unit", "Bear.prefab"},       {"unit", "Bear.mesh"},
                         {"unit", "Human.controller"},  {"builtin", "TitleView.anim"},
                         {"builtin", "Sprites.atlas"},  {"builtin", "title.look"},
                         {"builtin", "thing_fine.mat"}, {"builtin", "cursor.png"},
                         {"sound", "snd_ui_click.wav"}, {"sound", "snd_story_keyboard_eff_02.ogg"},
                         {"sound", "Master.mixer"},     {"font", "KOR.ttf"}};
  for (const Case& c : kCases) {
    AssetPackage* whole = AssetPackage::Open(PackageFolder() + "/" + c.package);
    ASSERT_TRUE(whole);
    const std::string file = whole->ReadFile(c.name), name = c.name;
    ASSERT_NE(file, "") << name;
    std::string overwritten = file.substr(0, 100'000);
    // Spoils the head alone: the first 64 bytes, or fewer if the file is shorter.
    for (std::size_t i = 0; i < std::min<std::size_t>(overwritten.size(), 64); ++i) overwritten[i] = 'x';
    PackageWriter writer;
    writer.Add("half-" + name, file.substr(0, std::min<std::size_t>(file.size() / 2, 100'000)));
    // Loses the last tenth: of 1000 bytes 900 remain, so the head is whole and the end is missing.
    writer.Add("end-" + name, file.substr(0, file.size() * 9 / 10));
    writer.Add("overwritten-" + name, overwritten);
    writer.Add("empty-" + name, "");
    writer.Add("sound.txt", "fine");
    std::string error;
    AssetPackage* package = AssetPackage::Open("damaged", writer.Finish(error));
    ASSERT_TRUE(package) << error;
    for (std::string damage : {"half-", "end-", "overwritten-", "empty-"}) {
      // Captured anew for each damage, so that a message cannot be credited to the wrong one.
      testing::internal::CaptureStderr();
      EXPECT_FALSE(package->Find(damage + name)) << damage + name;
      const std::string said = testing::internal::GetCapturedStderr();
      EXPECT_NE(said.find("damaged/" + damage + name + ": "), said.npos) << damage + name << " " << said;
    }
    EXPECT_TRUE(package->Find("sound.txt"));
    engine.Frame(0.02f);
  }
  CloseAllPackages();
}

TEST(DamagedFiles, AClipWithANumberThatIsNoneIsDamaged) {
  Engine engine;
  Clip clip;
  clip.tracks.resize(1);
  clip.tracks[0].positions = {{0, std::numeric_limits<float>::quiet_NaN(), 0}};
  PackageWriter writer;
  writer.Add("Broken.anim", ToClipFile(clip));
  std::string error;
  AssetPackage* package = AssetPackage::Open("etc", writer.Finish(error));
  ASSERT_TRUE(package) << error;
  EXPECT_FALSE(package->Find("Broken.anim"));
}
