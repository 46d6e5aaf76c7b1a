#pragma once
#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <variant>
#include <vector>

struct sqlite3;

using PreferenceValue = std::variant<std::monostate, std::int32_t, float, std::string>;  // none: erased

// The preferences on disk. A thread of its own writes what it is handed: each batch whole or not at all.
class PreferenceFile {
 public:
  using Batch = std::vector<std::pair<std::string, PreferenceValue>>;

  // Hands out all values. A damaged file is set aside, and a new one begins with what can still be read of it; what is
  // missing then is as the last run found it.
  PreferenceFile(std::string path, const std::function<void(std::string key, PreferenceValue value)>& take);
  ~PreferenceFile();  // when all is written

  void Write(Batch batch);
  void Hurry();
  bool Wait();  // false when it can't be written

  bool open() const { return store_; }       // not while another run has it, or where nothing can be written
  bool fails();                              // what was written last isn't on disk: it may be full
  bool damaged() const { return damaged_; }  // it was, when this run began

 private:
  using Values = std::map<std::string, PreferenceValue>;
  bool Open(Values& read);
  void Close();
  std::string SetAside();
  void KeepLast();
  void Run();
  bool Store(const std::vector<Batch>& batches);
  bool Do(const char* statement);

  std::string path_;
  sqlite3* store_ = nullptr;
  std::mutex lock_;
  std::condition_variable wake_, written_;
  std::vector<Batch> waiting_;
  std::size_t handed_ = 0, stored_ = 0;  // batches
  bool damaged_ = false;
  bool hurried_ = false, failed_ = false, ends_ = false;
  std::thread writer_;
};
