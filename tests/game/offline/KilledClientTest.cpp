/*
 * Starts this test binary again as a client that buys in each frame, kills it with SIGKILL after a
 * random delay, and then opens its folder to judge the stored account. The client is the disabled
 * test Buys; StartClient picks it by a filter and hands it the folder in an environment variable.
 * Two files in that folder outlive the client: the ledger of what the store was paid, and the
 * notes, which pair each purchase count with a time. From the notes the parent learns which count
 * was over a second old at the kill, and the account may not have fallen behind it.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <chrono>
#include <cstdlib>
#include <fstream>
#include <future>
#include <random>
#include <thread>

#include "engine/base/Text.h"
#include "game/data/CharData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/ui/title/IAPManager.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/RememberingStore.h"
#include "tests/support/TemporaryFolder.h"

// Each purchase changes gold, items, weapons and the comment together, so that a half-written account shows.
static constexpr std::int64_t kGold = 5'000'000'000'000, kPrice = 3000;
static constexpr const char* kFolderVariable = "KILLED_CLIENT_FOLDER";

// Client and parent compare these numbers, which works because on Linux the steady clock is one
// for all processes and no change of the wall time moves it.
static std::int64_t Milliseconds() {
  auto now = std::chrono::steady_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

static std::string LedgerOf(const std::string& folder) {
  return folder + "/ledger";
}

// Crystals for money: all that the store was paid must have come, and each once.
static void ExpectWhatWasPaid(OfflineAccount& run, const std::string& folder) {
  constexpr int kCrystals = 300;
  RememberingStore::Open(LedgerOf(folder));
  const std::size_t payments = RememberingStore::Payments(LedgerOf(folder)).size();
  for (int i = 0; i < 3; ++i) {  // one may be noted, and another one told anew
    IAPManager::Instance().Init();
    for (int frame = 0; frame < 3; ++frame) run.engine.Frame(0.02f);
    IAPManager::Instance().CreditWaiting({});
    for (int frame = 0; frame < 3; ++frame) run.engine.Frame(0.02f);
  }
  // The account began with no crystals, so four payments must give exactly 1200: less means that
  // one was lost, more that one was credited twice.
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), static_cast<std::int64_t>(payments) * kCrystals);
}

// How many purchases the stored account has seen; -1 when its parts don't agree.
static int Purchases(OfflineAccount& run) {
  // The comment holds the count that the rest is measured by. At "3", gold must be 9000 below
  // kGold, item 1001 must number 30, and there must be four weapons, one of them the heroine's
  // own.
  GameInfo& account = run.info();
  int count = 0;
  if (run.result != 0 || account.CharList().size() != 1 || !ToNumber(account.UserData().UserWord, count)) return -1;
  bool agrees = run.Goods(eGOODSTYPE::GOLD) == kGold - count * kPrice && account.GetItemIDCount(1001) == 10 * count &&
                account.WeaponList().size() == static_cast<std::size_t>(count + 1) &&
                account.GetWeaponData(account.CharList().front()->EquipWeaponUID);
  for (auto& weapon : account.WeaponList()) agrees &= weapon->TableData && weapon->Level == 1;
  return agrees ? count : -1;
}

// Sets the zero point that Purchases and ExpectWhatWasPaid count from: full gold, no crystals, no
// items and the comment "0".
static void MakeAccount(const std::string& folder) {
  OfflineAccount run(folder);
  GameInfo& account = run.info();
  account.Send_ReqAddCharacter(1, run.Answer());
  account.Send_ReqSetTutorialVal(11, 1, run.Answer());
  run.Goods(eGOODSTYPE::GOLD) = kGold;
  run.Goods(eGOODSTYPE::CASH) = 0;
  account.ItemList().clear();
  run.server().Proc_ReqUserSetCommentMsg("0", run.Answer());
}

// The client that is killed: it buys in each frame, and notes when a frame has ended.
TEST(KilledClient, DISABLED_Buys) {
  const char* folder = std::getenv(kFolderVariable);
  ASSERT_TRUE(folder);
  OfflineAccount run(folder);
  std::ofstream notes(std::string(folder) + "/notes");
  constexpr int kCash300 = 2011;
  IAPManager& shop = IAPManager::Instance();
  RememberingStore::Open(LedgerOf(folder));
  shop.Init();
  run.engine.Frame(0.016f);
  shop.CreditWaiting({});
  // Goes on from the stored count. An account whose parts disagree gives -1, so count starts at 0
  // and nothing is bought.
  for (int count = Purchases(run) + 1; count > 0 && run.info().WeaponList().size() < 2000; ++count) {
    if (!shop.IsBuying) shop.Buy(*Tables::Game().FindStore(kCash300), {}, {});
    run.server().AddWeapon(1001);
    run.info().Send_ReqStorePurchase(202, false, run.Answer());
    run.server().Proc_ReqUserSetCommentMsg(std::to_string(count), run.Answer());
    run.engine.Frame(0.016f);
    // std::endl flushes each line; one left in the stream's buffer would die with the process.
    notes << count << ' ' << Milliseconds() << std::endl;
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}

static pid_t StartClient(const std::string& folder) {
  setenv(kFolderVariable, folder.c_str(), 1);
  for (const char* part : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(part);  // its test may stand in another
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

// Lets it buy for a while and kills it. Gives the moment.
static std::int64_t Kill(pid_t client, const std::string& notes, int milliseconds) {
  // The notes appear once the client has opened its account, so the delay counts from there and
  // not from the spawn. The wait gives up after about ten seconds.
  for (int i = 0; i < 2000 && !std::filesystem::exists(notes); ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
  // Read before the signal, so the client lived at least until this moment and has had its full
  // second.
  const std::int64_t end = Milliseconds();
  ::kill(client, SIGKILL);
  // Also makes sure that the process is gone before its folder is opened again.
  waitpid(client, nullptr, 0);
  return end;
}

// Four clients live at a time, since they mostly wait. KILLS=200 in the environment kills them more often.
TEST(KilledClient, LeavesAWholeAccountThatIsAtMostASecondOld) {
  struct Client {
    TemporaryFolder folder;
    std::string notes = folder.path + "/notes";
    int purchases = 0;
    std::future<std::int64_t> end;
  };
  std::array<Client, 4> clients;
  for (const Client& client : clients) MakeAccount(client.folder.path);
  std::mt19937 random(7);
  const int rounds = (std::getenv("KILLS") ? std::atoi(std::getenv("KILLS")) : 20) / static_cast<int>(clients.size());
  for (int round = 0; round < rounds; ++round) {
    for (Client& client : clients) {
      // Kill takes this file as the sign that the client is up, so the one from the last round has
      // to go first.
      std::filesystem::remove(client.notes);
      const pid_t process = StartClient(client.folder.path);
      ASSERT_NE(process, 0);
      client.end = std::async(std::launch::async, Kill, process, client.notes, static_cast<int>(random() % 1300));
    }
    for (Client& client : clients) {
      const std::int64_t end = client.end.get();
      // Starts from what the last round found, so an account that falls back fails even if this
      // client noted nothing. With end at 50000, the note "12 48900" counts and "13 49200"
      // doesn't.
      int saved = client.purchases, number;  // what a second was enough for
      std::int64_t time;
      std::ifstream notes(client.notes);
      while (notes >> number >> time)
        if (time < end - 1000) saved = number;
      OfflineAccount run(client.folder.path);
      const int found = Purchases(run);
      ASSERT_GE(found, saved) << "in round " << round;
      client.purchases = found;
      ExpectWhatWasPaid(run, client.folder.path);
    }
  }
  for (const Client& client : clients) EXPECT_GT(client.purchases, 0);
}
