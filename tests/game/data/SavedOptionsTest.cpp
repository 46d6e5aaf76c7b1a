/*
 * Checks that options, the record of an interrupted stage and a patch's package list survive in
 * Preferences, and that two small tables load and can be searched. Where a record must come back,
 * one object writes it and a second reads it, so values still in memory can't stand in for stored
 * ones. The literal keys pin the stored layout. The first three tests work on the account fixture;
 * the last needs no account.
 */
#include "engine/services/Application.h"
#include "game/data/CommandCheckListTable.h"
#include "game/data/FPatchSaveData.h"
#include "game/data/FSaveData.h"
#include "game/data/SoundTable.h"
#include "tests/support/AccountFixture.h"

using SavedOptionsTest = AccountFixture;

TEST_F(SavedOptionsTest, OptionsComeBackOnceTheyWereSaved) {
  FSaveData options;
  EXPECT_FLOAT_EQ(options.GetBGVolume(), 0.4f);
  EXPECT_FLOAT_EQ(options.GetSensitivity(), 15);
  options.SoundBG = 5;
  options.AutoTargeting = false;
  options.SaveLocalData();
  // These go straight to the store, past the first object, so only the construction of the next
  // one can pick them up. The word TRUE must read as true.
  Preferences::SetText("FSaveData_PushAP", "TRUE");
  Preferences::SetInt("FSaveData_Graphic", 1);
  FSaveData again;
  EXPECT_EQ(again.SoundBG, 5);
  EXPECT_FALSE(again.AutoTargetingSkill);
  EXPECT_TRUE(again.bPushAP);
  EXPECT_EQ(Application::Quality(), 1);
}

TEST_F(SavedOptionsTest, AnInterruptedStageCanBeContinuedFromItsProgressOn) {
  Add(tables.Stages, 101).StageType = +eSTAGETYPE::STAGE_MAIN_STORY;
  Add(tables.Stages, 601).StageType = +eSTAGETYPE::STAGE_TIMEATTACK;
  user.SetTutorial(11, 0);
  FSaveData options;
  // A time attack leaves no record, while the main story stage below does. The character number
  // exceeds 32 bits and is kept as text.
  options.SaveStageData(5'000'000'000, 601, 0);
  EXPECT_FALSE(Preferences::Has("SAVE_STAGE_ID_"));

  options.SaveStageData(5'000'000'000, 101, 1);
  EXPECT_EQ(Preferences::GetText("SAVE_STAGE_CHAR_UID_"), "5000000000");
  // Starting a stage is not enough to continue it; progress must have been reported first.
  EXPECT_FALSE(options.IsContinueStage());
  options.UpdateSaveStageData(2, 0, {.hp = 50, .gold = 3});
  EXPECT_TRUE(options.IsContinueStage());
  EXPECT_EQ(Preferences::GetFloat("SAVE_STAGE_PLAYER_HP_"), 50);
  for (int id : {8, 8}) options.AddUsedBOSetId(id);
  EXPECT_EQ(Preferences::GetInt("SAVE_STAGE_USED_BOSETID_COUNT_"), 1);

  FSaveData afterRestart;
  // The new object has to go on from the stored count of 1. Places are numbered from 1, so 9 takes
  // place 2 and 8 stays in place 1.
  afterRestart.AddUsedBOSetId(9);
  EXPECT_EQ(Preferences::GetInt("SAVE_STAGE_USED_USED_BOSETID_1_"), 8);
  EXPECT_EQ(Preferences::GetInt("SAVE_STAGE_USED_USED_BOSETID_2_"), 9);
  afterRestart.RemoveStageData(false);
  EXPECT_FALSE(afterRestart.IsContinueStage());
  EXPECT_FALSE(Preferences::Has("SAVE_STAGE_USED_USED_BOSETID_2_"));

  // The count is far beyond the IDs ever added and must give an empty list, not two billion
  // entries.
  Preferences::SetInt("SAVE_STAGE_USED_BOSETID_COUNT_", 2'000'000'000);
  EXPECT_TRUE(options.GetSavedStage().usedBOSetIds.empty()) << "a damaged count";
}

TEST_F(SavedOptionsTest, ThePatchIsKeptPackageByPackage) {
  JsonText manifest;
  std::string error;
  ASSERT_TRUE(manifest.Parse(R"({"version": {"version": "7"},
      "packages": [{"name": "ui", "version": 3, "size": 4000000000}, {"name": "unit"}]})",
                             error));
  FPatchSaveData offered;
  offered.ParseJson(manifest.root());
  EXPECT_EQ(offered.mPackageList.at(0).mSize, 4'000'000'000);
  offered.SavePatchData();
  FPatchSaveData held;
  ASSERT_TRUE(held.IsPatchData());
  held.LoadPatchData();
  EXPECT_EQ(held.mPatchVerstion, "7");
  ASSERT_EQ(held.mPackageList.size(), 2u);
  EXPECT_EQ(held.mPackageList[0].mVersion, 3);
  EXPECT_EQ(held.mPackageList[1].mName, "unit");
  held.DeletePatchData();
  EXPECT_FALSE(Preferences::Has("PATCHVERSION") || Preferences::Has("PACKAGE_NAME1") ||
               Preferences::Has("PACKAGECOUNT"));

  // An empty package list must not wipe the two packages read before.
  ASSERT_TRUE(manifest.Parse(R"({"packages": []})", error));
  offered.ParseJson(manifest.root());
  EXPECT_EQ(offered.mPackageList.size(), 2u);
}

TEST(SystemTables, AreReadAndAskedBySheet) {
  std::string error;
  const SoundTable* sounds = SoundTable::Load(
      R"({"VoiceRndCounts": {"columns": ["Group", "ID", "Count"], "rows": [[1, 40, 3], [2, 40, 5]]}})", "Sound", error);
  ASSERT_TRUE(sounds) << error;
  // Both rows have ID 40, so the 2 is matched against Group.
  EXPECT_EQ(sounds->FindVoiceRndCount(2)->Count, 5);
  EXPECT_FALSE(SoundTable::Load(R"({"Voices": {"columns": [], "rows": []}})", "Sound", error));
  EXPECT_NE(error.find("Voices"), std::string::npos);

  const CommandCheckListTable* words =
      CommandCheckListTable::Load(R"({"Keywords": {"columns": ["keyword"], "rows": [["drop"]]}})", "Words", error);
  ASSERT_TRUE(words) << error;
  EXPECT_TRUE(words->FindString("drop"));
  EXPECT_FALSE(words->FindString("Drop"));
}
