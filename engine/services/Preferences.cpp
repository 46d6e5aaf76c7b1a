/*
 * Answers all reads from a map in memory and passes changes on to a PreferenceFile. PreferencePart
 * fills the map when a run starts; setters change it at once and list the entry, and the end of
 * the frame hands the listed entries over as one batch. The map has no lock: the writer thread
 * gets copies and never touches it, so the functions here must not be called from several threads
 * at once.
 */
#include "engine/services/Preferences.h"

#include <filesystem>
#include <memory>
#include <unordered_map>

#include "engine/scene/Engine.h"
#include "engine/services/PreferenceFile.h"

namespace {

struct Entry {
  PreferenceValue value;
  bool changed = false;  // since the last batch
};

struct Hash {
  using is_transparent = void;
  // Together with is_transparent this lets find take a string_view without building a string.
  std::size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
};

using Entries = std::unordered_map<std::string, Entry, Hash, std::equal_to<>>;

struct Store {
  Entries entries;
  // Points into the map, which keeps its elements in place when it grows. A listed entry mustn't
  // be erased before HandOver has taken it.
  std::vector<Entries::value_type*> changed;
  std::unique_ptr<PreferenceFile> file;  // none when the run keeps nothing

  void Set(Entries::value_type& entry, PreferenceValue value) {
    entry.second.value = std::move(value);
    // An entry is listed once however often it changes: set to 1, 2 and 3 in one frame, it goes
    // out once, as 3.
    if (!file || std::exchange(entry.second.changed, true)) return;
    changed.push_back(&entry);
  }

  void HandOver() {
    if (changed.empty()) return;
    PreferenceFile::Batch batch;
    batch.reserve(changed.size());
    for (Entries::value_type* entry : std::exchange(changed, {})) {
      batch.emplace_back(entry->first, entry->second.value);
      entry->second.changed = false;
      // An erased key stays in the map without a value until here, so that its deletion gets into
      // the batch.
      if (entry->second.value.index() == 0) entries.erase(entries.find(entry->first));
    }
    // There is a file whenever something is listed, as Set lists nothing without one.
    file->Write(std::move(batch));
  }
};

Store& TheStore() {
  static Store store;
  return store;
}

// Opens the store with the run, and hands over what each frame wrote.
class PreferencePart : public EnginePart {
 public:
  PreferencePart() {
    Store& store = TheStore();
    // The store is static and outlives a run, so the values of the last one must go.
    store.entries.clear();
    const std::string& folder = Engine::Current().settings().dataFolder;
    if (folder.empty()) return;
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    store.file = std::make_unique<PreferenceFile>(folder + "/preferences", [&](std::string key, PreferenceValue value) {
      store.entries[std::move(key)].value = std::move(value);
    });
  }
  ~PreferencePart() override {
    // Also empties the list of changes, whose pointers would dangle once the next run clears the
    // map.
    Preferences::Wait();
    TheStore().file.reset();
  }
  void EndFrame() override { TheStore().HandOver(); }
  void SetBackground(bool background) override {
    // Blocks until the writer is done or has failed, as no further frame may come to hand the
    // changes over.
    if (background) Preferences::Wait();
  }
};
REGISTER_ENGINE_PART(PreferencePart, Preferences)

template <class T>
const T* Find(std::string_view key) {
  const Entries& entries = TheStore().entries;
  auto found = entries.find(key);
  // A value of another type counts as missing: after SetFloat("x", 1), GetInt("x", 7) gives 7.
  return found == entries.end() ? nullptr : std::get_if<T>(&found->second.value);
}

template <class T, class V>
void Set(std::string_view key, V value) {
  Entries& entries = TheStore().entries;
  auto found = entries.find(key);
  if (found == entries.end()) found = entries.emplace(std::string(key), Entry()).first;
  const T* old = std::get_if<T>(&found->second.value);
  // Writing the same value again costs no disk access, but a change of type is a change even if
  // the number is equal.
  if (!old || *old != value) TheStore().Set(*found, T(value));
}

}  // namespace

bool Preferences::Has(std::string_view key) {
  const Entries& entries = TheStore().entries;
  auto found = entries.find(key);
  return found != entries.end() && found->second.value.index() != 0;
}
std::int32_t Preferences::GetInt(std::string_view key, std::int32_t otherwise) {
  const auto* value = Find<std::int32_t>(key);
  return value ? *value : otherwise;
}
float Preferences::GetFloat(std::string_view key, float otherwise) {
  const auto* value = Find<float>(key);
  return value ? *value : otherwise;
}
std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
  const auto* value = Find<std::string>(key);
  return value ? *value : std::string(otherwise);
}
void Preferences::SetInt(std::string_view key, std::int32_t value) {
  Set<std::int32_t>(key, value);
}
void Preferences::SetFloat(std::string_view key, float value) {
  Set<float>(key, value);
}
void Preferences::SetText(std::string_view key, std::string_view value) {
  Set<std::string>(key, value);
}

void Preferences::Erase(std::string_view key) {
  Store& store = TheStore();
  auto found = store.entries.find(key);
  if (found == store.entries.end()) return;
  store.Set(*found, {});
  // Without a file no HandOver will remove the entry, so it goes now.
  if (!store.file) store.entries.erase(found);
}

void Preferences::EraseAll() {
  Store& store = TheStore();
  // Set changes values and the list but not the map itself, so the loop stays valid.
  for (auto& entry : store.entries) store.Set(entry, {});
  if (!store.file) store.entries.clear();
}

void Preferences::Flush() {
  if (TheStore().file) TheStore().file->Hurry();
}

bool Preferences::Wait() {
  Store& store = TheStore();
  if (!store.file) return true;
  // Takes along what the unfinished frame has set so far, as a batch of its own.
  store.HandOver();
  return store.file->Wait();
}

bool Preferences::Kept() {
  const std::unique_ptr<PreferenceFile>& file = TheStore().file;
  return !file || (file->open() && !file->fails());
}
bool Preferences::WasDamaged() {
  return TheStore().file && TheStore().file->damaged();
}
