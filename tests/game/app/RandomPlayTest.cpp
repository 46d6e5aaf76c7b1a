/*
 * Plays the client as a chain of child processes and checks that none crashes, gets stuck or loses
 * what the player owns. The outer test draws a seed and a length for each life and hands them over
 * in an environment variable; RunLife starts this same program with the disabled test, where Life
 * plays and compares possessions between taps. One life passes its state to the next through files
 * in the data folder, among them `owned`, `tapped` and `clock`. Its verdict comes back as the exit
 * status and in `errors`.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <malloc.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <sstream>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/WeaponData.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "tests/support/Asked.h"
#include "tests/support/OffscreenWindow.h"
#include "tests/support/Possessions.h"
#include "tests/support/RandomHand.h"
#include "tests/support/TemporaryFolder.h"

// The whole client in the hands of somebody who taps at random. Each life is a process of its own, which ends at a
// random moment; the next one goes on with its data folder.
//   TAPS=10000 SEED=7 ACCOUNT=/some/folder KEEP=/tmp/run build/release/tests --gtest_filter=RandomPlay.*
// KEEP names the folder that stays, with what was done in `journal`, the memory at each visit home, and what was wrong
// in `errors`. DRAWN=1 draws it, too, which takes longer.
namespace {

constexpr const char* kLife = "RANDOM_LIFE";  // "folder seed taps start"

long ResidentKilobytes() {
  long pages = 0;
  // The second number is the resident size, so the first is read and overwritten. The result is in
  // units of 1000 bytes.
  std::ifstream("/proc/self/statm") >> pages >> pages;
  return pages * sysconf(_SC_PAGESIZE) / 1000;
}

// One client, from its start to its end.
class Life {
 public:
  Life(const std::string& folder, std::uint64_t seed, DateTime start)
      : folder_(folder), journal_(folder + "/journal", std::ios::app), hand_(seed, start) {
    SetClock(start, {});
    EngineSettings settings = std::getenv("DRAWN") ? OffscreenWindow() : EngineSettings();
    settings.dataFolder = folder;
    settings.width = 640, settings.height = 360;
    engine_ = std::make_unique<Engine>(settings);
    Random::Seed(seed);
    AppMgr::Instance();
    Scenes::Open("Title");
    Read("owned", left_);
    Read("tapped", hand_.tapped);
  }

  void Play(int taps) {
    for (int tap = 0; tap < taps && !engine_->runEnded(); ++tap) {
      WaitForScene();
      done_ = hand_.Act();
      journal_ << tap << ' ' << done_ << std::endl;
      LookAtAccount(tap % 10 == 0);
      const std::string scene = RandomHand::Scene();
      if (scene != scene_) {
        scene_ = scene;
        since_ = tap;
        journal_ << "  " << scene_ << std::endl;
      } else if (tap - since_ > 80) {
        // After more than 80 taps in one scene a way out must exist: a scene entered at tap 5 is
        // tested at tap 86, then after another 81. A text from the hand is the fault and ends this
        // life.
        since_ = tap;
        const std::string end = hand_.LookForWayOut();
        if (!end.empty()) return Fault(end);
      }
      if (tap % 60 != 59) continue;
      if (const std::string end = hand_.GoHome(); !end.empty()) return Fault(end);
      journal_ << "is at home, with " << mallinfo2().uordblks / 1000 << " kB of " << ResidentKilobytes() << std::endl;
      hand_.GoSomewhere();
    }
  }

  // As a kill does once the disk has caught up, or by closing the window.
  void End(bool killed) {
    if (loggedIn_) Write("owned", OwnedNow());
    Write("tapped", hand_.tapped);
    std::ofstream(folder_ + "/clock") << hand_.now().ticks;
    // _exit runs no destructors, so what must survive comes first: the files above are closed by
    // now, and Wait lets the preferences be written.
    Preferences::Wait();
    if (killed) _exit(faults_);
    engine_.reset();
  }
  int faults() const { return faults_; }

 private:
  template <class Counts>
  void Read(const std::string& name, Counts& counts) {
    std::ifstream file(folder_ + "/" + name);
    for (std::string line; std::getline(file, line);) {
      // The count comes first because names may hold spaces: "3 old sword" becomes counts["old
      // sword"] = 3.
      const std::size_t space = line.find(' ');
      counts[line.substr(space + 1)] = static_cast<typename Counts::mapped_type>(std::stoll(line.substr(0, space)));
    }
  }
  template <class Counts>
  void Write(const std::string& name, const Counts& counts) {
    std::ofstream file(folder_ + "/" + name);
    for (const auto& [what, count] : counts) file << count << ' ' << what << '\n';
  }
  void Fault(const std::string& text) {
    ++faults_;
    std::cerr << "FAULT " << text << std::endl;
  }

  // Files are read at real pace.
  void WaitForScene() {
    for (int frame = 0; RandomHand::Loads() && !engine_->runEnded(); ++frame) {
      // 20,000 frames of 0.03 s are 600 seconds of game time.
      if (frame > 20'000) return Fault("loads for ever: " + RandomHand::Scene());
      hand_.Wait(0.03f);
      if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Title) usleep(500);
    }
  }

  // `last_` is what was owned at the previous look, `left_` what the next login must find again.
  // The first look after a login may find more than was left but not less; later looks note each
  // change in the journal, and a tap that merely closes something may cause none.
  void LookAtAccount(bool thoroughly) {
    if (RandomHand::Loads()) return;  // on the way to the title the game lets go of it
    GameInfo& info = GameInfo::Instance();
    if (!Preferences::Has("CharList_Count")) {  // the player has erased it
      left_.clear();
      loggedIn_ = false;
      std::filesystem::remove(folder_ + "/owned");
    }
    if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Title) {
      if (std::exchange(loggedIn_, false)) left_ = last_;
      return;
    }
    const Possessions now = OwnedNow();
    if (!std::exchange(loggedIn_, true)) {
      if (const std::string missing = WhatIsMissing(left_, now); !missing.empty())
        Fault("gone since the last run: " + missing);
    } else {
      // Losses are found by walking the old counts and gains by walking the new; a thing absent
      // from one side counts as 0 there, so 3 and then none gives "-3".
      std::string changes;
      for (const auto& [thing, count] : last_)
        if (const auto found = now.find(thing); (found == now.end() ? 0 : found->second) < count)
          changes += thing + " -" + std::to_string(count - (found == now.end() ? 0 : found->second)) + "; ";
      for (const auto& [thing, count] : now)
        if (const auto found = last_.find(thing); (found == last_.end() ? 0 : found->second) < count)
          changes += thing + " +" + std::to_string(count - (found == last_.end() ? 0 : found->second)) + "; ";
      if (!changes.empty()) journal_ << "  * " << changes << std::endl;
      if (!changes.empty() && done_.ends_with(RandomHand::kClosing)) Fault(done_ + " changes " + changes);
    }
    last_ = now;
    for (const auto& [thing, count] : now)
      if (count < 0) Fault("negative: " + thing + " " + std::to_string(count));
    for (const auto& heroine : info.CharList()) {
      if (heroine->EquipWeaponUID && !info.GetWeaponData(heroine->EquipWeaponUID)) Fault("a worn weapon is gone");
      for (std::int64_t card : heroine->EquipCard)
        if (card && !info.GetCardData(card)) Fault("a worn card is gone");
    }
    if (!thoroughly) return;
    const Possessions stored = OwnedOnDisk();
    // Compared both ways, so a thing saved but not owned is a fault as well.
    if (const std::string unsaved = WhatIsMissing(now, stored) + WhatIsMissing(stored, now); !unsaved.empty())
      Fault("not as saved: " + unsaved);
  }

  std::string folder_, scene_, done_;
  std::ofstream journal_;
  RandomHand hand_;
  std::unique_ptr<Engine> engine_;
  Possessions left_, last_;
  bool loggedIn_ = false;
  int faults_ = 0, since_ = 0;
};

TEST(RandomPlay, DISABLED_Life) {
  const char* life = std::getenv(kLife);
  ASSERT_TRUE(life);
  std::istringstream words(life);
  std::string folder;
  std::uint64_t seed = 0;
  int taps = 0;
  DateTime start;
  // Split at blanks, so the folder's path must not contain one.
  words >> folder >> seed >> taps >> start.ticks;
  // SIGALRM ends the process after 900 seconds, and the parent sees a status other than 0.
  alarm(900);  // a frame that never ends
  Life client(folder, seed, start);
  client.Play(taps);
  // Seeds that 3 doesn't divide end by _exit inside End, with their faults as exit status; the
  // expectation below is reached by the others alone.
  client.End(seed % 3 != 0);
  EXPECT_EQ(client.faults(), 0);
}

// Returns the raw status of waitpid: 0 for an exit with code 0, something else after a failed test
// or a signal, and -1 if the start failed.
int RunLife(const std::string& folder, const std::string& life) {
  setenv(kLife, life.c_str(), 1);
  for (const char* part : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(part);  // its test may stand in another
  const char* arguments[] = {"tests", "--gtest_also_run_disabled_tests", "--gtest_filter=RandomPlay.DISABLED_Life",
                             nullptr};
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
  posix_spawn_file_actions_addopen(&actions, STDERR_FILENO, (folder + "/errors").c_str(), O_WRONLY | O_CREAT | O_APPEND,
                                   0644);
  pid_t client = 0;
  int status = -1;
  if (posix_spawn(&client, "/proc/self/exe", &actions, nullptr, const_cast<char**>(arguments), environ) == 0)
    waitpid(client, &status, 0);
  posix_spawn_file_actions_destroy(&actions);
  return status;
}

TEST(RandomPlay, BringsNoCrashNoDeadEndAndNoLoss) {
  TemporaryFolder temporary;
  const std::string folder = Asked("KEEP", temporary.path), account = Asked("ACCOUNT", "");
  const int taps = Asked("TAPS", 150);
  std::mt19937_64 random(static_cast<unsigned>(Asked("SEED", 1)));
  std::filesystem::create_directories(folder);
  if (!account.empty())
    std::filesystem::copy(account, folder,
                          std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
  DateTime now = DateTime::Of(2026, 12, 24, 12);
  for (int done = 0; done < taps;) {
    // A life has 50 to 649 taps, cut to what is left: of 150, a first life of 80 leaves at most
    // 70.
    const int next = std::min(taps - done, static_cast<int>(50 + random() % 600));
    const std::uint64_t seed = random() % 1'000'000;
    const std::string life =
        folder + " " + std::to_string(seed) + " " + std::to_string(next) + " " + std::to_string(now.ticks);
    std::ofstream(folder + "/journal", std::ios::app) << "--- " << life << std::endl;
    std::ofstream(folder + "/errors", std::ios::app) << "--- " << life << std::endl;
    EXPECT_EQ(RunLife(folder, life), 0) << life;
    // If a life dies before writing its clock, the file still holds that of an earlier life; with
    // no file at all `now` keeps its value.
    std::ifstream(folder + "/clock") >> now.ticks;
    now = now.AddMinutes(static_cast<double>(random() % 900));  // the player sleeps, or comes back at once
    done += next;
  }
  std::ifstream errors(folder + "/errors");
  std::string text;
  // The headers written before each life are skipped; anything else on stderr, not just a FAULT,
  // fails the test.
  for (std::string line; std::getline(errors, line);)
    if (!line.starts_with("---")) text += line + "\n";
  EXPECT_EQ(text, "");
}

}  // namespace
