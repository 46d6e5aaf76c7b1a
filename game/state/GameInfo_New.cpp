/*
 * Keeps lists of the ids marked as new and carries them from one run to the next in Preferences.
 * AddNew changes only the list in memory; Save writes it out, Load replaces it with what was
 * written, and Delete empties both. Cards, weapons, gems, items and badges go by uid and get their
 * methods from the MARKS macro, which also sets the New flag on the owned record. That works only
 * for records already in their lists, so load those first.
 */
#include "engine/base/Text.h"
#include "engine/services/Preferences.h"
#include "game/data/BadgeData.h"
#include "game/data/CardData.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/StoredKeys.h"
#include "game/data/WeaponData.h"
#include "game/state/GameInfo.h"

// Each kind keeps its marks under "N..._Count" and one key for each, numbered from 0.

template <class Id>
static bool IsNew(const std::vector<Id>& marks, Id id) {
  // An id of 0 stands for nothing and is never new, whatever the list holds.
  return id != 0 && std::find(marks.begin(), marks.end(), id) != marks.end();
}
template <class Id>
static void AddNew(std::vector<Id>& marks, Id id) {
  if (!IsNew(marks, id)) marks.push_back(id);
}

static void Write(const std::string& key, std::int64_t uid) {
  // A uid has 64 bits and is kept as text; a table id fits SetInt. The type of the id picks the
  // overload.
  Preferences::SetText(key, std::to_string(uid));
}
static void Write(const std::string& key, int tableid) {
  Preferences::SetInt(key, tableid);
}
static bool Read(const std::string& key, std::int64_t& uid) {
  long long number = 0;
  // A missing or unreadable entry gives false and leaves uid untouched.
  if (!ToNumber(Preferences::GetText(key), number)) return false;
  uid = number;
  return true;
}
static bool Read(const std::string& key, int& tableid) {
  // Written even if the key is missing, so the caller must go by the result.
  tableid = Preferences::GetInt(key);
  return Preferences::Has(key);
}

template <class Id>
static void Load(std::vector<Id>& marks, const std::string& countKey, const std::string& entryKey) {
  marks.clear();
  // The stored count limits the loop, so it goes through SaneCount before it is used.
  int count = StoredKeys::SaneCount(Preferences::GetInt(countKey));
  // An entry that can't be read is skipped: with a count of 3 and entry 1 missing, the list holds
  // entries 0 and 2.
  for (int i = 0; i < count; ++i)
    if (Id id; Read(entryKey + std::to_string(i), id)) marks.push_back(id);
}
template <class Id>
static void Save(const std::vector<Id>& marks, const std::string& countKey, const std::string& entryKey) {
  // Going from five marks to three leaves the keys 3 and 4 behind, but Load stops at this count
  // and doesn't see them.
  Preferences::SetInt(countKey, static_cast<int>(marks.size()));
  for (std::size_t i = 0; i < marks.size(); ++i) Write(entryKey + std::to_string(i), marks[i]);
}
template <class Id>
static void Delete(std::vector<Id>& marks, const std::string& countKey, const std::string& entryKey) {
  // The list in memory decides what is erased, so marks that were saved but not loaded stay
  // stored.
  if (marks.empty()) return;
  Preferences::Erase(countKey);
  // Needs the size of the list, which is why clear() comes last.
  for (std::size_t i = 0; i < marks.size(); ++i) Preferences::Erase(entryKey + std::to_string(i));
  marks.clear();
}

// The operations of one kind. Owned things show their mark themselves, as Get##KIND##Data finds them.
#define MARKS(KIND, list, COUNT_KEY, ENTRY_KEY)                  \
  void GameInfo::AddNew##KIND(std::int64_t uid) {                \
    AddNew(list, uid);                                           \
  }                                                              \
  bool GameInfo::IsNew##KIND(std::int64_t uid) const {           \
    return IsNew(list, uid);                                     \
  }                                                              \
  void GameInfo::LoadNew##KIND() {                               \
    Load(list, COUNT_KEY, ENTRY_KEY);                            \
    for (std::int64_t uid : list)                                \
      if (auto owned = Get##KIND##Data(uid)) owned->New = true;  \
  }                                                              \
  void GameInfo::SaveNew##KIND() {                               \
    Save(list, COUNT_KEY, ENTRY_KEY);                            \
    for (std::int64_t uid : list)                                \
      if (auto owned = Get##KIND##Data(uid)) owned->New = true;  \
  }                                                              \
  void GameInfo::DeleteNew##KIND() {                             \
    for (std::int64_t uid : list)                                \
      if (auto owned = Get##KIND##Data(uid)) owned->New = false; \
    Delete(list, COUNT_KEY, ENTRY_KEY);                          \
  }
// The key texts are what earlier runs have stored, so changing one loses the saved marks. In each
// DeleteNew the flags are taken back before Delete empties the list that names them.
MARKS(Card, _newcardlist, "NCardList_Count", "NCardList_CardUID_")
MARKS(Weapon, _newweaponlist, "NWeaponList_Count", "NWeaponList_WeaponUID_")
MARKS(Gem, _newgemlist, "NGemList_Count", "NGemList_GemUID_")
MARKS(Item, _newitemlist, "NItemList_Count", "NItemList_ItemUID_")
MARKS(Badge, _newbadgelist, "NBadgeList_Count", "NBadgeList_BadgeUID_")

// Profile icons are known by table id.
void GameInfo::AddNewIcon(int tableid) {
  AddNew(_newiconlist, tableid);
}
bool GameInfo::IsNewIcon(int tableid) const {
  return IsNew(_newiconlist, tableid);
}
void GameInfo::LoadNewIcon() {
  // Unlike the other kinds, loading and saving set no New flag here; IsNewIcon answers from the
  // list.
  Load(_newiconlist, "NIconList_Count", "NIconList_TableID_");
}
void GameInfo::SaveNewIcon() {
  Save(_newiconlist, "NIconList_Count", "NIconList_TableID_");
}
void GameInfo::DeleteNewIcon() {
  // An icon can also be an owned item, whose flag is cleared while the list still has its id. The
  // int picks the search by table id, which finds the first stack only.
  for (int tableid : _newiconlist)
    if (std::shared_ptr<ItemData> stack = GetItemData(tableid)) stack->New = false;
  Delete(_newiconlist, "NIconList_Count", "NIconList_TableID_");
}
