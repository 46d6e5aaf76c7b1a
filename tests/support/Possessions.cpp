/*
 * Flattens an account into a map from a thing's name to its number, so that two moments, or memory
 * and disk, can be compared entry by entry. OwnedNow takes the records from the live model and
 * OwnedOnDisk builds them anew from the preferences. Both pass them through All and AddIds,
 * because the keys must be spelled alike: a key that differs in one source would look like a loss.
 * WhatIsMissing then walks the earlier map and tells of decreases.
 */
#include "tests/support/Possessions.h"

#include "engine/services/Preferences.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/StageClearData.h"
#include "game/data/StoredKeys.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/state/GameInfo.h"

// Loads records 0 to count - 1 into new objects, so the live model isn't touched. T needs a
// default constructor and LoadData(index).
template <class T>
static RecordList<T> Stored(const char* count) {
  RecordList<T> list;
  for (int i = 0, size = Preferences::GetInt(count); i < size; ++i)
    list.emplace_back(std::make_shared<T>())->LoadData(i);
  return list;
}

static Possessions All(const UserData& user, const RecordList<CharData>& heroines,
                       const RecordList<WeaponData>& weapons, const RecordList<CardData>& cards,
                       const RecordList<GemData>& gems, const RecordList<ItemData>& items,
                       const RecordList<StageClearData>& stages) {
  // Weapons, cards and gems carry their uid in the key, so losing one and gaining another of the
  // same kind still shows as a loss.
  Possessions all;
  for (int goods = 0; goods < +eGOODSTYPE::COUNT; ++goods)
    all[std::string(NameOf(static_cast<eGOODSTYPE>(goods)))] = user.Goods[goods];
  all["level"] = user.Level;
  // The grade outweighs the level, so a heroine who goes from grade 1 level 40 (1040) to grade 2
  // level 1 (2001) has lost nothing. This holds while levels stay below 1000.
  for (const auto& one : heroines) all["heroine " + std::to_string(one->TableID)] += 1000 * one->Grade + one->Level;
  for (const auto& one : weapons)
    all["weapon " + std::to_string(one->TableID) + " uid " + std::to_string(one->WeaponUID)] += 1;
  for (const auto& one : cards)
    all["card " + std::to_string(one->TableID) + " uid " + std::to_string(one->CardUID)] += 1;
  for (const auto& one : gems) all["gem " + std::to_string(one->TableID) + " uid " + std::to_string(one->GemUID)] += 1;
  // Stacks of one item add up: 3 and 4 give 7.
  for (const auto& one : items) all["item " + std::to_string(one->TableID)] += one->Count;
  for (const auto& one : stages) all["stage " + std::to_string(one->TableID)] += 1;
  return all;
}

static void AddIds(Possessions& all, const std::string& kind, const std::vector<int>& ids) {
  for (int id : ids) all[kind + std::to_string(id)] += 1;
}

// The key of each count and the prefix of its ids. The order must be that of `lists` in OwnedNow,
// which is matched by index; the prefix also names the entries in the map.
static const std::pair<const char*, const char*> kLists[] = {{"CostumeList_Count", "CostumeList_"},
                                                             {"RoomFigureList_Count", "RoomFigureList_"},
                                                             {"RoomThemaList_Count", "RoomThemaList_"},
                                                             {"RoomFuncList_Count", "RoomFuncList_"},
                                                             {"RoomActionList_Count", "RoomActionList_"}};

Possessions OwnedNow() {
  GameInfo& info = GameInfo::Instance();
  Possessions all = All(info.UserData(), info.CharList(), info.WeaponList(), info.CardList(), info.GemList(),
                        info.ItemList(), info.StageClearList());
  const std::vector<int>* lists[] = {&info.CostumeList(), &info.RoomFigureList(), &info.RoomThemaList(),
                                     &info.RoomFuncList(), &info.RoomActionList()};
  for (std::size_t i = 0; i < std::size(lists); ++i) AddIds(all, kLists[i].second, *lists[i]);
  return all;
}

Possessions OwnedOnDisk() {
  UserData user;
  user.LoadData();
  Possessions all = All(user, Stored<CharData>("CharList_Count"), Stored<WeaponData>("WeaponList_Count"),
                        Stored<CardData>("CardList_Count"), Stored<GemData>("GemList_Count"),
                        Stored<ItemData>("ItemList_Count"), Stored<StageClearData>("StageClearList_Count"));
  StoredKeys keys(true, "");
  for (const auto& [count, id] : kLists) {
    // Empty for each list, so that no ids of the list before are counted again.
    std::vector<int> ids;
    keys.Count(count, ids);
    keys.Each(id, ids);
    AddIds(all, id, ids);
  }
  return all;
}

// Something absent from `now` counts as 0. Gains and new things are not told, as only `before` is
// walked.
std::string WhatIsMissing(const Possessions& before, const Possessions& now) {
  std::string missing;
  for (const auto& [thing, count] : before) {
    if (thing == "AP" || thing == "BP") continue;
    const auto found = now.find(thing);
    const std::int64_t left = found == now.end() ? 0 : found->second;
    if (left < count) missing += thing + ": " + std::to_string(count) + " before, " + std::to_string(left) + " now; ";
  }
  return missing;
}
