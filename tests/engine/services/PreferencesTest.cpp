/*
 * Tests the stored preferences across runs, where a run is the lifetime of an Engine on a data
 * folder. Most tests write in one engine, end it and read with another on the same folder; two of
 * them fork a child and kill it, so that no destructor can help. Others overwrite the file or
 * forbid it to grow, then check what can still be read and what is reported. Blocks end one engine
 * before the next opens the store.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "engine/scene/Engine.h"
#include "engine/services/PreferenceFile.h"
#include "engine/services/Preferences.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using namespace std::chrono;

// Parent and child read the same steady clock, so their stamps can be compared. The remainder
// keeps the number below a thousand million, which fits into 32 bits.
std::int32_t Milliseconds() {
  return static_cast<std::int32_t>(duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count() %
                                   1'000'000'000);
}

TEST(PreferencesTest, ValuesOutliveTheRun) {
  TemporaryFolder folder;
  // The length is given because the text holds a zero byte, where a plain C string would end. The
  // accented letter takes two bytes in UTF-8, which makes five.
  std::string text("a\0é\n", 5);
  {
    Engine engine({.dataFolder = folder.path});
    Preferences::SetInt("int", -5);
    Preferences::SetFloat("float", 0.1f);
    Preferences::SetText("text", text);
    Preferences::SetText("gone", "x");
    // The frame comes between setting and erasing, so the key has to be removed even after a frame
    // had the chance to store it.
    engine.Frame(0.02f);
    Preferences::Erase("gone");
    Preferences::Erase("never there");
    EXPECT_FALSE(Preferences::Has("gone"));
    // A value of another type counts as absent, so the fallback comes back.
    EXPECT_EQ(Preferences::GetInt("text", 3), 3);
  }
  {
    // Without the data folder nothing of the first run is seen.
    Engine other;
    EXPECT_FALSE(Preferences::Has("int"));
  }
  {
    Engine engine({.dataFolder = folder.path});
    EXPECT_EQ(Preferences::GetInt("int"), -5);
    EXPECT_EQ(Preferences::GetFloat("float"), 0.1f);
    EXPECT_EQ(Preferences::GetText("text"), text);
    EXPECT_FALSE(Preferences::Has("gone"));
    // Only what is set after the erasing may reach the next run.
    Preferences::EraseAll();
    Preferences::SetInt("new", 1);
  }
  Engine engine({.dataFolder = folder.path});
  EXPECT_FALSE(Preferences::Has("int"));
  EXPECT_TRUE(Preferences::Has("new"));
}

// The child writes two keys a frame, always alike, until it is killed.
TEST(PreferencesTest, KilledAtAnyMomentTheStoreOpensWhole) {
  TemporaryFolder folder;
  std::int32_t last = 0;
  for (int i = 0; i < 20; ++i) {
    // The first 19 rounds kill after 5 to 77 milliseconds, to hit the child at different points of
    // its work. The last gives it 1300, time enough to be writing steadily.
    int lifetime = i == 19 ? 1300 : 5 + i * 4;
    pid_t child = fork();
    if (child == 0) {
      Engine engine({.dataFolder = folder.path});
      while (true) {
        Preferences::SetInt("first", Milliseconds());
        // The text repeats the number just read back, so a store that holds only half of a change
        // shows up as two values that differ.
        Preferences::SetText("second", std::to_string(Preferences::GetInt("first")));
        if (i % 2) Preferences::Flush();
        engine.Frame(0.001f);
        std::this_thread::sleep_for(milliseconds(1));
      }
    }
    std::this_thread::sleep_for(milliseconds(lifetime));
    kill(child, SIGKILL);
    // The child must be gone before the parent opens the same store.
    waitpid(child, nullptr, 0);
    std::int32_t killed = Milliseconds();
    Engine engine({.dataFolder = folder.path});
    std::int32_t first = Preferences::GetInt("first");
    // A child killed before its first write leaves 0 and the fallback "0", which agree too.
    EXPECT_EQ(Preferences::GetText("second", "0"), std::to_string(first));
    // A later round may add nothing, but it must not bring back an older value.
    EXPECT_GE(first, last);
    last = first;
    if (lifetime > 1000) {
      // Once the child has had time to start, the stored value may be at most a second old.
      EXPECT_LT(killed - first, 1000);
    }
  }
  EXPECT_FALSE(std::filesystem::exists(folder.path + "/preferences.broken"));
}

TEST(PreferencesTest, WaitingAndLeavingPutAllOnDisk) {
  TemporaryFolder folder;
  int pipes[2];
  ASSERT_EQ(pipe(pipes), 0);
  pid_t child = fork();
  if (child == 0) {
    Engine engine({.dataFolder = folder.path});
    Preferences::SetText("receipt", "paid");
    bool stored = Preferences::Wait();
    Preferences::SetInt("left", 1);
    // Nothing waits after the second value, so going to the background has to store it.
    engine.SetBackground(true);
    // The byte tells the parent that both values were handled. The pause then keeps the child from
    // leaving normally, so its engine's destructor can't do the storing.
    if (write(pipes[1], &stored, 1) == 1) pause();
  }
  bool stored = false;
  EXPECT_EQ(read(pipes[0], &stored, 1), 1);
  EXPECT_TRUE(stored);
  kill(child, SIGKILL);
  waitpid(child, nullptr, 0);
  Engine engine({.dataFolder = folder.path});
  EXPECT_EQ(Preferences::GetText("receipt"), "paid");
  EXPECT_EQ(Preferences::GetInt("left"), 1);
}

// What can still be read is there again, and each damaged copy is kept.
TEST(PreferencesTest, ADamagedStoreIsSetAside) {
  TemporaryFolder folder;
  const std::string file = folder.path + "/preferences";
  constexpr int kItems = 2000;
  {
    Engine engine({.dataFolder = folder.path});
    for (int i = 0; i < kItems; ++i) Preferences::SetText("Item_" + std::to_string(i), std::string(50, 'x'));
  }
  // Opening for reading and writing keeps the rest of the file, which writing alone would cut to
  // nothing. The damage covers the 4096 bytes from 20480 on, and the stream closes at the end of
  // the statement.
  std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(5 * 4096) << std::string(4096, '\xff');

  testing::internal::CaptureStderr();
  {
    Engine engine({.dataFolder = folder.path});
    EXPECT_TRUE(Preferences::WasDamaged());
    int left = 0;
    for (int i = 0; i < kItems; ++i) left += Preferences::Has("Item_" + std::to_string(i));
    // More than 1800 of the 2000 items have to survive.
    EXPECT_GT(left, kItems * 9 / 10);
  }
  EXPECT_NE(testing::internal::GetCapturedStderr().find(file), std::string::npos);
  EXPECT_TRUE(std::filesystem::exists(file + ".broken"));

  // Now nothing of the file can be read: the store starts empty, and the second damaged copy gets
  // a name of its own beside the first.
  folder.Write("preferences", std::string(5000, 'x'));
  {
    Engine engine({.dataFolder = folder.path});
    EXPECT_FALSE(Preferences::Has("Item_1"));
    Preferences::SetInt("x", 1);
  }
  EXPECT_TRUE(std::filesystem::exists(file + ".broken2"));
  Engine engine({.dataFolder = folder.path});
  EXPECT_TRUE(Preferences::Has("x"));
  EXPECT_FALSE(Preferences::WasDamaged());
}

TEST(PreferencesTest, WhatADamagedStoreLostIsThereAsTheLastRunFoundIt) {
  TemporaryFolder folder;
  const std::string file = folder.path + "/preferences";
  constexpr int kItems = 2000;
  auto left = [] {
    int count = 0;
    for (int i = 0; i < kItems; ++i) count += Preferences::Has("Item_" + std::to_string(i));
    return count;
  };
  {
    Engine engine({.dataFolder = folder.path});
    for (int i = 0; i < kItems; ++i) Preferences::SetText("Item_" + std::to_string(i), std::string(50, 'x'));
  }
  {
    // This run opens the store while it is whole and finds all items; the recoveries below rest on
    // that.
    Engine engine({.dataFolder = folder.path});
    Preferences::SetText("Item_0", "new");
  }
  std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(5 * 4096) << std::string(4096, '\xff');
  {
    Engine engine({.dataFolder = folder.path});
    EXPECT_TRUE(Preferences::WasDamaged());
    EXPECT_EQ(left(), kItems);
    // The last run found the old text, so "new" has to come from the part of the file that can
    // still be read.
    EXPECT_EQ(Preferences::GetText("Item_0"), "new");
  }
  folder.Write("preferences", std::string(5000, 'x'));
  Engine engine({.dataFolder = folder.path});
  EXPECT_EQ(left(), kItems);
}

TEST(PreferencesTest, AFullDiskIsKnownAndWrittenOnceThereIsRoom) {
  TemporaryFolder folder;
  // Writing beyond the limit raises this signal, which ends the process by default. Once ignored,
  // the write fails with an error instead, as on a full disk.
  signal(SIGXFSZ, SIG_IGN);
  rlimit usual{};
  getrlimit(RLIMIT_FSIZE, &usual);
  {
    Engine engine({.dataFolder = folder.path});
    // Only the soft limit drops to 0; the hard one stays, so the limit can be raised again.
    const rlimit full{0, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    Preferences::SetInt("earned", 1);
    EXPECT_FALSE(Preferences::Wait());
    EXPECT_FALSE(Preferences::Kept());
    setrlimit(RLIMIT_FSIZE, &usual);
    // The value isn't set again: the store has to remember what it couldn't write.
    EXPECT_TRUE(Preferences::Wait());
    EXPECT_TRUE(Preferences::Kept());
  }
  Engine engine({.dataFolder = folder.path});
  EXPECT_EQ(Preferences::GetInt("earned"), 1);
}

TEST(PreferencesTest, ASecondRunKnowsThatItKeepsNothing) {
  TemporaryFolder folder;
  Engine engine({.dataFolder = folder.path});
  EXPECT_TRUE(Preferences::Kept());
  // The engine still holds this file, so a second opening must fail. The callback accepts whatever
  // it is told and ignores it.
  const PreferenceFile second(folder.path + "/preferences", [](auto&&...) {});
  EXPECT_FALSE(second.open());
}

}  // namespace
