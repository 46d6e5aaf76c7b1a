/*
 * Keeps the preferences as rows of an SQLite database. The constructor opens and checks it, reads
 * or salvages the values, hands them to the caller and then starts the writer thread. From then on
 * only that thread uses the connection, until the destructor has joined it. Write queues batches
 * under lock_, Run takes all that wait, and Store puts them into one transaction; the counts of
 * batches handed over and stored tell Wait when it is done.
 */
#include "engine/services/PreferenceFile.h"

#include <sqlite3.h>

#include <chrono>
#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"

// Frames are gathered for so long before they are written together.
static constexpr std::chrono::milliseconds kPause(200);

// The copy of the last sound store: what a damaged one has lost is taken from there.
static constexpr const char* kLast = ".last";

// Only damage lets the file be set aside. A lock held by another run gives SQLITE_BUSY, and then
// the file must stay where it is.
static bool IsDamage(int code) {
  return code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_OK;
}

// Reads all rows in that order, up to the first that can't be read. What is there already stays.
static bool ReadRows(sqlite3* store, const char* order, std::map<std::string, PreferenceValue>& read) {
  const std::string statement = std::string("SELECT key, value FROM preferences ORDER BY key ") + order;
  sqlite3_stmt* rows = nullptr;
  if (sqlite3_prepare_v2(store, statement.c_str(), -1, &rows, nullptr) != SQLITE_OK) return false;
  auto text = [&](int column) {
    auto* from = reinterpret_cast<const char*>(sqlite3_column_text(rows, column));
    return std::string(from ? from : "", static_cast<std::size_t>(sqlite3_column_bytes(rows, column)));
  };
  while (sqlite3_step(rows) == SQLITE_ROW) {
    const int kind = sqlite3_column_type(rows, 1);
    // A key that is there keeps its value, so the source that is read first wins.
    const auto [entry, isNew] = read.try_emplace(text(0));
    if (!isNew) continue;
    PreferenceValue& value = entry->second;
    if (kind == SQLITE_INTEGER)
      value = sqlite3_column_int(rows, 1);
    else if (kind == SQLITE_FLOAT)
      value = static_cast<float>(sqlite3_column_double(rows, 1));
    else
      value = text(1);
  }
  // The loop ends alike on the last row and on an error; sqlite3_finalize returns the error of the
  // last step and so tells them apart.
  return sqlite3_finalize(rows) == SQLITE_OK;
}

// From both ends: a damaged page hides no more than itself.
static void Salvage(const std::string& path, std::map<std::string, PreferenceValue>& read) {
  sqlite3* store = nullptr;
  // Without the flag to create, a missing copy isn't made as an empty database. If the row for "m"
  // can't be read, the first pass brings the keys before it and the second those after it.
  if (sqlite3_open_v2(path.c_str(), &store, SQLITE_OPEN_READWRITE, nullptr) == SQLITE_OK)
    for (const char* order : {"ASC", "DESC"}) ReadRows(store, order, read);
  sqlite3_close(store);
}

PreferenceFile::PreferenceFile(std::string path,
                               const std::function<void(std::string key, PreferenceValue value)>& take)
    : path_(std::move(path)) {
  Values read;
  if (!Open(read)) {
    // Asked before Close, which gives up the connection that holds the code.
    const int code = store_ ? sqlite3_errcode(store_) : SQLITE_CANTOPEN;
    LogError("the preferences " + path_ + " can't be read: " + (code == SQLITE_OK ? "damaged" : sqlite3_errstr(code)));
    Close();
    read.clear();
    damaged_ = IsDamage(code);
    if (damaged_) {
      // The damaged file goes first because it is newer; the older copy only fills in the keys
      // that it lacks.
      Salvage(SetAside(), read);
      Salvage(path_ + kLast, read);
    }
    // The old file has been moved away, so this makes an empty one and adds nothing to what was
    // salvaged. If that fails too, the values are still handed out below, but nothing is written
    // in this run.
    if (damaged_ && !Open(read)) Close();
  } else if (!read.empty()) {
    // Only a store that passed its check and holds something replaces the copy; an empty one would
    // wipe out what it is kept for.
    KeepLast();
  }
  for (const auto& [key, value] : read) take(key, value);
  if (!store_) return;
  writer_ = std::thread([this] { Run(); });
  // Must follow the start of the thread, as Write drops batches without one. The salvaged values
  // go into the new file as one batch.
  if (damaged_) Write(Batch(read.begin(), read.end()));
}

PreferenceFile::~PreferenceFile() {
  if (writer_.joinable()) {
    {
      // Set under the lock, so the writer can't miss it between its test and its sleep. Joining
      // first lets it finish with the connection before Close.
      std::lock_guard guard(lock_);
      ends_ = true;
    }
    wake_.notify_all();
    writer_.join();
  }
  Close();
}

void PreferenceFile::Close() {
  sqlite3_close(store_);
  store_ = nullptr;
}

// Its new name: earlier copies stay.
std::string PreferenceFile::SetAside() {
  std::string copy = path_ + ".broken";
  // The first free name of ".broken", ".broken2", ".broken3" and so on.
  for (int number = 2; std::filesystem::exists(copy); ++number) copy = path_ + ".broken" + std::to_string(number);
  std::error_code error;
  // SQLite finds the log by the database's name, so it must move along: the salvage needs its
  // rows, and the new file mustn't meet an old log.
  for (const char* rest : {"", "-wal", "-shm"})
    std::filesystem::rename(path_ + rest, copy + rest, error);  // the last two may be missing
  return copy;
}

// The player's alone: no other user of the machine reads an account. A file that is there isn't opened for that, which
// would give up the lock on it.
static void KeepPrivate(const std::string& path) {
  std::error_code error;
  if (!std::filesystem::exists(path, error)) std::ofstream{path};
  std::filesystem::permissions(path, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write, error);
}

// By the database itself: whoever else closes its file gives up the lock on it.
void PreferenceFile::KeepLast() {
  const std::string last = path_ + kLast, next = last + ".new";
  std::error_code error;
  // VACUUM INTO refuses a target with content, such as a rest of an interrupted run. The empty
  // file made next is accepted, and has its permissions before any value is in it.
  std::filesystem::remove(next, error);
  KeepPrivate(next);
  char* statement = sqlite3_mprintf("VACUUM INTO %Q", next.c_str());
  if (Do(statement))
    std::filesystem::rename(next, last, error);
  else
    std::filesystem::remove(next, error);
  sqlite3_free(statement);
}

bool PreferenceFile::Do(const char* statement) {
  return sqlite3_exec(store_, statement, nullptr, nullptr, nullptr) == SQLITE_OK;
}

// A store that fails its check reads as damaged, though the error code says nothing then.
bool PreferenceFile::Open(Values& read) {
  KeepPrivate(path_);
  std::error_code error;
  // Asked first, since KeepPrivate would create a missing log.
  if (std::filesystem::exists(path_ + "-wal", error)) KeepPrivate(path_ + "-wal");
  if (sqlite3_open(path_.c_str(), &store_) != SQLITE_OK || sqlite3_db_readonly(store_, "main")) return false;
  sqlite3_busy_timeout(store_, 1000);
  // The exclusive mode comes before the first access and keeps the lock until the connection
  // closes, so a second run gives up after the second of waiting set above. FULL has each commit
  // synced to disk.
  if (!Do("PRAGMA locking_mode=EXCLUSIVE") || !Do("PRAGMA journal_mode=WAL") || !Do("PRAGMA synchronous=FULL") ||
      !Do("CREATE TABLE IF NOT EXISTS preferences(key TEXT PRIMARY KEY, value) WITHOUT ROWID"))
    return false;
  bool sound = false;
  auto check = [](void* result, int, char** texts, char**) {
    *static_cast<bool*>(result) = texts[0] && std::string_view(texts[0]) == "ok";
    return 0;
  };
  if (sqlite3_exec(store_, "PRAGMA quick_check(1)", check, &sound, nullptr) != SQLITE_OK || !sound) return false;

  return ReadRows(store_, "ASC", read);
}

void PreferenceFile::Write(Batch batch) {
  if (!writer_.joinable()) return;
  {
    std::lock_guard guard(lock_);
    waiting_.push_back(std::move(batch));
    ++handed_;
  }
  wake_.notify_all();
}

void PreferenceFile::Hurry() {
  {
    std::lock_guard guard(lock_);
    hurried_ = true;
  }
  wake_.notify_all();
}

bool PreferenceFile::Wait() {
  if (!writer_.joinable()) return false;
  std::unique_lock guard(lock_);
  hurried_ = true;
  // An old failure mustn't end the wait: the next try decides. With nothing outstanding the counts
  // are equal and it returns at once.
  failed_ = false;
  wake_.notify_all();
  written_.wait(guard, [&] { return stored_ == handed_ || failed_; });
  return !failed_;
}

bool PreferenceFile::fails() {
  std::lock_guard guard(lock_);
  return failed_;
}

void PreferenceFile::Run() {
  std::unique_lock guard(lock_);
  while (true) {
    wake_.wait(guard, [&] { return !waiting_.empty() || ends_; });
    if (waiting_.empty()) return;
    // Gathers what comes within 200 ms, about 12 frames at 60 a second, unless hurried or ending.
    // After a failure the queue isn't empty, so this is also the pause before the next try.
    wake_.wait_for(guard, kPause, [&] { return hurried_ || ends_; });
    std::vector<Batch> batches = std::exchange(waiting_, {});
    hurried_ = false;
    // Write must not have to wait for the disk, so the lock is free while storing.
    guard.unlock();
    bool fine = Store(batches);
    guard.lock();
    failed_ = !fine;
    if (fine) {
      stored_ += batches.size();
    } else {
      LogErrorOnce("the preferences " + path_ + " can't be written");
      // Failed batches go back in front of newer ones, so that the latest value of a key is still
      // written last.
      batches.insert(batches.end(), std::make_move_iterator(waiting_.begin()), std::make_move_iterator(waiting_.end()));
      waiting_ = std::move(batches);  // for the next try
    }
    written_.notify_all();
    // At the end a failed write is given up; trying on would keep the destructor waiting in join.
    if (!fine && ends_) return;
  }
}

bool PreferenceFile::Store(const std::vector<Batch>& batches) {
  sqlite3_stmt *set = nullptr, *erase = nullptr;
  bool fine =
      Do("BEGIN") &&
      sqlite3_prepare_v2(store_, "INSERT OR REPLACE INTO preferences VALUES(?, ?)", -1, &set, nullptr) == SQLITE_OK &&
      sqlite3_prepare_v2(store_, "DELETE FROM preferences WHERE key = ?", -1, &erase, nullptr) == SQLITE_OK;
  auto bindText = [](sqlite3_stmt* statement, int place, const std::string& text) {
    // SQLITE_STATIC makes no copy of the text; the batches outlive each step, so the pointers
    // hold.
    sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
  };
  for (const Batch& batch : batches)
    for (const auto& [key, value] : batch) {
      // Leaves only the inner loop, but the same test stops each later batch at its first value.
      if (!fine) break;
      sqlite3_stmt* statement = value.index() == 0 ? erase : set;
      bindText(statement, 1, key);
      if (auto* whole = std::get_if<std::int32_t>(&value)) sqlite3_bind_int(statement, 2, *whole);
      if (auto* real = std::get_if<float>(&value)) sqlite3_bind_double(statement, 2, *real);
      if (auto* text = std::get_if<std::string>(&value)) bindText(statement, 2, *text);
      fine = sqlite3_step(statement) == SQLITE_DONE;
      sqlite3_reset(statement);
    }
  sqlite3_finalize(set);
  sqlite3_finalize(erase);
  if (fine && Do("COMMIT")) return true;
  // Also after a failed COMMIT: a transaction left open would make the next BEGIN fail.
  Do("ROLLBACK");
  return false;
}
