/*
 * Reads the packed files of real units and checks that they fit together and that broken ones do
 * no harm. The first test compares the states of each controller with those of its event file,
 * then looks closely at one attack and its sounds. The second cuts files in half inside a package
 * of its own, and afterwards feeds shortened and altered bytes straight to the readers.
 */
#include <gtest/gtest.h>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataAsset.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/Packer.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshFile.h"
#include "engine/scene/Engine.h"
#include "game/battle/unit/AniEventFile.h"

namespace {

class UnitFilesTest : public testing::Test {
 protected:
  // Runs before the members are destroyed, so the packages close while the engine is still there.
  ~UnitFilesTest() override { CloseAllPackages(); }
  Engine engine;
  AssetPackage* units = AssetPackage::Open(PackageFolder() + "/unit");
};

// A state that the event file doesn't name can't be played, and one with another length would run its events wrongly.
TEST_F(UnitFilesTest, EveryClipHasItsStateInTheEventFile) {
  for (std::string unit : {"Veyra_G", "Hound", "Tyrant"}) {
    auto* states = units->Find<StateSet>(unit + ".controller");
    auto* bytes = units->Find<DataAsset>(unit + ".bytes");
    ASSERT_TRUE(states && bytes);
    AniEventFile events;
    std::string error;
    ASSERT_TRUE(events.Read(bytes->content, error)) << error;
    // Together with the search below this works both ways: no state of the controller is missing
    // in the event file, and equal counts leave no room for extra ones.
    EXPECT_EQ(events.states.size(), states->layers[0].size());
    for (const StateSet::State& state : states->layers[0]) {
      auto known = std::find_if(events.states.begin(), events.states.end(),
                                [&](auto& one) { return one.info.stateName == state.name; });
      // Has to stop the test here, as the lines below read through the iterator.
      ASSERT_NE(known, events.states.end()) << state.name;
      EXPECT_EQ(known->info.clipName, state.clip->name);
      // Frames over frames per second give seconds: 45 frames at 30 a second must match a clip of
      // 1.5 s.
      EXPECT_NEAR(known->info.endFrame / state.clip->frameRate, state.clip->length(), 1e-4f);
    }
    AniSoundFile sounds;
    EXPECT_TRUE(sounds.Read(units->Find<DataAsset>(unit + "_snd.bytes")->content, error));
  }
  AniEventFile events;
  std::string error;
  // The loop has already shown that this file can be read.
  events.Read(units->Find<DataAsset>("Veyra_G.bytes")->content, error);
  auto attack = std::find_if(events.states.begin(), events.states.end(),
                             [](auto& state) { return state.info.stateName == "Attack05"; });
  ASSERT_EQ(attack->events.size(), 4u);  // the blade's trail, the ground that breaks, the step, the blow
  EXPECT_EQ(attack->events[2].behaviour, eBehaviour::StepForward);
  EXPECT_EQ(attack->events[2].stepForwardDist, 1);
  EXPECT_EQ(attack->events[3].behaviour, eBehaviour::KnockBackAttack);
  EXPECT_EQ(attack->events[3].hitBoxPosition, (Vec3{0, 0.9f, 1.1f}));
  EXPECT_EQ(attack->events[3].hitBoxSize, (Vec3{1.8f, 1.6f, 2}));
  EXPECT_TRUE(attack->info.rotateToTarget);
  AniSoundFile sounds;
  sounds.Read(units->Find<DataAsset>("Veyra_G_snd.bytes")->content, error);
  auto heard = std::find_if(sounds.states.begin(), sounds.states.end(),
                            [](auto& state) { return state.info.stateName == "Attack05"; });
  ASSERT_EQ(heard->entries.size(), 1u);
  // The sound has to start on the same frame as the blade's trail.
  EXPECT_EQ(heard->entries[0].frame, attack->events[0].frame);
  EXPECT_EQ(heard->entries[0].voices, std::vector<std::string>{"1,30,-1"});
}

TEST_F(UnitFilesTest, DamagedFilesReadAsNoneAndAreNamed) {
  PackageWriter package;
  for (std::string name : {"Hound.mesh", "Monster.controller", "Human.controller"}) {
    std::string whole = units->ReadFile(name);
    package.Add(name, whole.substr(0, whole.size() / 2));
  }
  std::string error;
  // The package itself is well formed, as it was written after the cuts; it opens, and the damage
  // shows when a file is looked up.
  AssetPackage* damaged = AssetPackage::Open("damaged", package.Finish(error));
  ASSERT_TRUE(damaged);
  // Capturing starts just before the lookups, because it is they that must name the damaged files.
  testing::internal::CaptureStderr();
  EXPECT_EQ(damaged->Find("Hound.mesh"), nullptr);
  EXPECT_EQ(damaged->Find("Monster.controller"), nullptr);
  std::string said = testing::internal::GetCapturedStderr();
  EXPECT_NE(said.find("Hound.mesh"), said.npos);
  EXPECT_NE(said.find("Monster.controller"), said.npos);

  // Whatever is cut off or changed, nothing breaks.
  std::string events = units->ReadFile("Hound.bytes"), mesh = units->ReadFile("Bear.mesh");
  // Lengths of 0, 37, 74 and so on, all short of the whole. A failed read must also leave no
  // half-filled states behind.
  for (std::size_t length = 0; length < events.size(); length += 37) {
    AniEventFile file;
    EXPECT_FALSE(file.Read(events.substr(0, length), error));
    EXPECT_TRUE(file.states.empty());
  }
  // Starts behind the first four bytes. The step isn't a multiple of four, so the changes fall on
  // different bytes of a word: 4, 4103, 8202.
  for (std::size_t i = 4; i < mesh.size(); i += 4099) {
    std::string changed = mesh;
    // Flips all eight bits of one byte in a fresh copy, so there is one error at a time.
    changed[i] = static_cast<char>(~changed[i]);
    Mesh read;
    // The result isn't checked, since a changed byte may still make a readable mesh. It has to
    // return, whatever it finds.
    ReadMeshFile(read, changed, error);
  }
}

}  // namespace
