#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <fstream>
#include <random>
#include <thread>

#include "engine/base/Text.h"
#include "game/data/CharData.h"
#include "game/data/ItemData.h"
#include "game/data/WeaponData.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/TemporaryFolder.h"

// Each purchase changes gold, items, weapons and the comment together, so that a half-written account shows.
static constexpr std::int64_t kGold = 5'000'000'000'000, kPrice = 3000;
static constexpr const char* kFolderVariable = "KILLED_CLIENT_FOLDER";

static std::int64_t Milliseconds() {
  auto now = std::chrono::steady_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

// How many purchases the stored account has seen; -1 when its parts don't agree.
static int Purchases(OfflineAccount& run) {
  GameInfo& account = run.info();
  int count = 0;
  if (run.result != 0 || account.CharList().size() != 1 || !ToNumber(account.UserData().UserWord, count)) return -1;
  bool agrees = run.Goods(eGOODSTYPE::GOLD) == kGold - count * kPrice && account.GetItemIDCount(1001) == 10 * count &&
                account.WeaponList().size() == static_cast<std::size_t>(count + 1) &&
                account.GetWeaponData(account.CharList().front()->EquipWeaponUID);
  for (auto& weapon : account.WeaponList()) agrees &= weapon->TableData && weapon->Level == 1;
  return agrees ? count : -1;
}

static void MakeAccount(const std::string& folder) {
  OfflineAccount run(folder);
  GameInfo& account = run.info();
  account.Send_ReqAddCharacter(1, run.Answer());
  account.Send_ReqSetTutorialVal(11, 1, run.Answer());
  run.Goods(eGOODSTYPE::GOLD) = kGold;
  account.ItemList().clear();
  run.server().Proc_ReqUserSetCommentMsg("0", run.Answer());
}

// The client that is killed: it buys in each frame, and notes when a frame has ended.
TEST(KilledClient, DISABLED_Buys) {
  const char* folder = std::getenv(kFolderVariable);
  ASSERT_TRUE(folder);
  OfflineAccount run(folder);
  std::ofstream notes(std::string(folder) + "/notes");
  for (int count = Purchases(run) + 1; count > 0 && run.info().WeaponList().size() < 2000; ++count) {
    run.server().AddWeapon(1001);
    run.info().Send_ReqStorePurchase(202, false, run.Answer());
    run.server().Proc_ReqUserSetCommentMsg(std::to_string(count), run.Answer());
    run.engine.Frame(0.016f);
    notes << count << ' ' << Milliseconds() << std::endl;
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}

static pid_t StartClient(const std::string& folder) {
  setenv(kFolderVariable, folder.c_str(), 1);
  const char* arguments[] = {"tests", "--gtest_also_run_disabled_tests", "--gtest_filter=KilledClient.DISABLED_Buys",
                             nullptr};
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
  pid_t client = 0;
  int error = posix_spawn(&client, "/proc/self/exe", &actions, nullptr, const_cast<char**>(arguments), environ);
  posix_spawn_file_actions_destroy(&actions);
  return error == 0 ? client : 0;
}

// KILLS=200 in the environment kills it more often.
TEST(KilledClient, LeavesAWholeAccountThatIsAtMostASecondOld) {
  TemporaryFolder folder;
  MakeAccount(folder.path);
  std::mt19937 random(7);
  int kills = std::getenv("KILLS") ? std::atoi(std::getenv("KILLS")) : 20;
  int purchases = 0;
  for (int kill = 0; kill < kills; ++kill) {
    std::filesystem::remove(folder.path + "/notes");
    pid_t client = StartClient(folder.path);
    ASSERT_NE(client, 0);
    for (int i = 0; i < 2000 && !std::filesystem::exists(folder.path + "/notes"); ++i)
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
    std::this_thread::sleep_for(std::chrono::milliseconds(random() % 1300));
    std::int64_t end = Milliseconds();
    ::kill(client, SIGKILL);
    waitpid(client, nullptr, 0);

    int saved = purchases, number;  // what a second was enough for
    std::int64_t time;
    std::ifstream notes(folder.path + "/notes");
    while (notes >> number >> time)
      if (time < end - 1000) saved = number;
    OfflineAccount run(folder.path);
    int found = Purchases(run);
    ASSERT_GE(found, saved) << "after kill " << kill;
    purchases = found;
  }
  EXPECT_GT(purchases, 0);
}
