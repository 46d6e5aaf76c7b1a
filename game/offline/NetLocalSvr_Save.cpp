/*
 * Stores the account under named keys and reads it back. VisitLists names the lists once and
 * StoredLists works in either direction, so saving and loading keep to the same keys. After
 * loading, records that the tables call for are added, and the places of the cards and the number
 * of mails are worked out from the lists. Records that the tables don't know wait in memory from a
 * load to the next save.
 */
#include <algorithm>

#include "engine/services/Preferences.h"
#include "game/data/AchieveData.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/KnownRecord.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/StoreData.h"
#include "game/data/StoredKeys.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserBattleData.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/state/GameInfo.h"

namespace {

// Writes or reads whole lists: their length, then their records by number.
struct StoredLists {
  StoredKeys keys;
  explicit StoredLists(bool loading) : keys(loading, "") {}

  // The unknown records are kept once for each record type, not in the object, so the one that
  // saves finds what the one that loaded has left. Two lists of the same record type would mix
  // theirs.
  template <class T>
  void operator()(const char* count, RecordList<T>& list) {
    // What the tables lack, since a later version brought it, is stored again behind the rest.
    static RecordList<T> unknown;
    // A copy of the pointers, so that saving the unknown records doesn't put them into the
    // account's own list.
    RecordList<T> all = list;
    if (!keys.loading) all.insert(all.end(), unknown.begin(), unknown.end());
    keys.Count(count, all);
    int number = 0;
    for (std::shared_ptr<T>& record : all) {
      if (keys.loading) record = std::make_shared<T>();
      keys.loading ? record->LoadData(number++) : record->SaveData(number++);
    }
    if (!keys.loading) return;
    // With five records of which the third is unknown, the account gets 1, 2, 4 and 5, and the
    // third waits. The next save writes five again, with that one at the end.
    const auto rest = std::ranges::stable_partition(all, [](const auto& record) { return IsKnown(*record); });
    list.assign(all.begin(), rest.begin());
    unknown.assign(rest.begin(), rest.end());
  }
  void operator()(const char* count, const char* id, std::vector<int>& ids) {
    keys.Count(count, ids);
    keys.Each(id, ids);
  }
};

// The lists of the account and the names of their keys.
void VisitLists(GameInfo& account, StoredLists& visit) {
  // These names are the stored format: under a changed one, what was saved before would no longer
  // be found.
  visit("Store_Count", account.StoreList());
  visit("AchieveList_Count", account.AchieveList());
  visit("CharList_Count", account.CharList());
  visit("WeaponList_Count", account.WeaponList());
  visit("GemList_Count", account.GemList());
  visit("CardList_Count", account.CardList());
  visit("ItemList_Count", account.ItemList());
  visit("CostumeList_Count", "CostumeList_", account.CostumeList());
  visit("FacilityList_Count", account.FacilityList());
  visit("StageClearList_Count", account.StageClearList());
  visit("WeaponBookList_Count", account.WeaponBookList());
  visit("CardBookList_Count", account.CardBookList());
  visit("MonsterBookList_Count", account.MonsterBookList());
  visit("TimeAttackClearList_Count", account.TimeAttackClearList());
  visit("TimeAttackRankList_Count", account.TimeAttackRankList());
  visit("RoomActionList_Count", "RoomActionList_", account.RoomActionList());
  visit("RoomThemaList_Count", "RoomThemaList_", account.RoomThemaList());
  visit("RoomFigureList_Count", "RoomFigureList_", account.RoomFigureList());
  visit("RoomFuncList_Count", "RoomFuncList_", account.RoomFuncList());
  visit("RoomUserMark_Count", "UserMarkList_", account.UserMarkList());
  visit("RoomThemeSlotList_Count", account.RoomThemeSlotList());
  visit("RoomThemeFigureSlotList_Count", account.RoomThemeFigureSlotList());
  visit("MailList_Count", account.MailList());
  visit("EventSetDataList_Count", account.EventSetDataList());
}

// Where a card is stands with its holder only.
void PlaceCards(GameInfo& account) {
  for (const std::shared_ptr<CardData>& card : account.CardList())
    if (card->TableData) card->Type = card->TableData->Type;
  // Needs the cards, characters and facilities loaded. A slot with 0 holds no card.
  for (const std::shared_ptr<CharData>& character : account.CharList())
    for (int slot = 0; slot < 3; ++slot)
      if (std::int64_t uid = character->EquipCard[slot])
        if (std::shared_ptr<CardData> card = account.GetCardData(uid))
          card->SetPos(character->CUID, +eContentsPosKind::CHAR, slot);
  for (const std::shared_ptr<FacilityData>& facility : account.FacilityList())
    if (std::shared_ptr<CardData> card = account.GetCardData(facility->EquipCardUID))
      card->SetPos(facility->TableID, +eContentsPosKind::FACILITY, 0);
}

}  // namespace

// Regist and LoadLocalData both add the facilities, so an empty facility list marks a cleared
// account, which must not overwrite a stored one.
void NetLocalSvr::SaveLocalData() {
  GameInfo& account = Account();
  account.ClearProtocolData();
  // On the way to the title the account is empty already; it is stored as it was left.
  if (account.FacilityList().empty() && Preferences::GetInt("FacilityList_Count") > 0) return;
  StoredLists lists(false);
  lists.keys("TestCharUID", _testcharuid);
  lists.keys("TestItemUID", _testitemuid);
  account.ServerData().SaveData();
  account.UserData().SaveData();
  account.WeekMissionData().SaveData();
  account.UserBattleData().SaveData();
  lists.keys.Each("ArenaTeam_", account.TeamcharList());
  VisitLists(account, lists);
}

void NetLocalSvr::LoadLocalData() {
  GameInfo& account = Account();
  StoredLists lists(true);
  int charuid = 0, itemuid = 0;
  lists.keys("TestCharUID", charuid);
  lists.keys("TestItemUID", itemuid);
  // The larger value wins, so loading can raise these numbers but not lower them: 7 in memory and
  // 12 stored give 12.
  _testcharuid = std::max(_testcharuid, charuid);
  _testitemuid = std::max(_testitemuid, itemuid);
  account.ServerData().LoadData();
  account.UserData().LoadData();
  account.WeekMissionData().LoadData();
  account.UserBattleData().LoadData();
  // The team is stored without a count, so its three places must exist before they are read.
  account.TeamcharList().resize(3);
  lists.keys.Each("ArenaTeam_", account.TeamcharList());
  VisitLists(account, lists);
  // These come after the lists, whose loading replaces their content: what was added earlier would
  // be lost, and the search for gaps would not see the stored records.
  AddFacilities();
  AddAchievements();
  AddEvents();
  PlaceCards(account);
  account.LoadNewCard();
  account.LoadNewWeapon();
  account.LoadNewGem();
  account.LoadNewItem();
  // The number is not stored but follows from the list.
  account.MailTotalCount = static_cast<int>(account.MailList().size());
}
