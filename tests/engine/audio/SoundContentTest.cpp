/*
 * Checks the game's real sound content instead of made-up data. It decodes the clips in the sound
 * folder, gathers their file names and looks up the names used by the sound table among them; then
 * it loads the mixer and looks for the groups by name.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundMixer.h"
#include "engine/base/Json.h"
#include "tests/support/ContentFolder.h"

static std::string Content(const std::filesystem::path& path) {
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

TEST(SoundContent, EveryClipIsReadableAndTheTableNamesOnlyThese) {
  std::set<std::string> names;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(ContentFolder() / "sound")) {
    if (!entry.is_regular_file() || entry.path().extension() == ".mixer") continue;
    std::string error;
    EXPECT_TRUE(SoundClip().Fill(Content(entry.path()), error)) << entry.path() << ": " << error;
    // Keeps the name without its folder, so the table's paths are compared by their last part
    // alone.
    names.insert(entry.path().filename());
  }
  JsonText table;
  std::string error;
  ASSERT_TRUE(table.Parse(Content(ContentFolder() / "system/Table/Sound/Sounds.json"), error)) << error;
  Json rows = table.root()["rows"];
  // An empty table would skip the loop below and pass unnoticed.
  EXPECT_GT(rows.size(), 0u);
  for (std::size_t i = 0; i < rows.size(); ++i) {
    std::filesystem::path path = rows[i][3].AsText();
    EXPECT_TRUE(names.contains(path.filename())) << path;
  }
}

TEST(SoundContent, TheMixerHasTheGroupsOfTheGame) {
  SoundMixer mixer;
  std::string error;
  ASSERT_TRUE(mixer.Fill(Content(ContentFolder() / "sound/Mixer/Master.mixer"), error)) << error;
  // Exactly one is asked for, so a doubled name fails as well as a missing one.
  for (const char* name : {"Player", "Enemy", "BGM", "UI", "Voice", "FX", "DirectorBGM", "DirectorFX"})
    EXPECT_EQ(mixer.Groups(name).size(), 1u) << name;
  EXPECT_TRUE(mixer.SetParameter("EnemyVol", -10));
}
