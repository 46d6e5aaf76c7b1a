/*
 * Looks up what the account has registered in the collection book and opens its pages, with the
 * group choosing the GameInfo store or the page. OpenBookEntry ties the others together: it stops
 * without a record, and otherwise passes the id on through UIValue. It then opens the page and
 * reports the entry as seen through MarkBookSeen.
 */
#include "game/ui/inventory/book/BookEntries.h"

#include "game/app/AppMgr.h"
#include "game/data/BookData.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/LobbyScreens.h"

std::shared_ptr<BookData> BookRecord(eBookGroup group, int id) {
  const GameInfo& info = GameInfo::Instance();
  if (group == eBookGroup::Weapon) return info.GetWeaponBookData(id);
  if (group == eBookGroup::Supporter) return info.GetCardBookData(id);
  if (group == eBookGroup::Monster) return info.GetMonsterBookData(id);
  return nullptr;
}

int BookRecords(eBookGroup group) {
  GameInfo& info = GameInfo::Instance();
  if (group == eBookGroup::Weapon) return static_cast<int>(info.WeaponBookList().size());
  if (group == eBookGroup::Supporter) return static_cast<int>(info.CardBookList().size());
  if (group == eBookGroup::Monster) return static_cast<int>(info.MonsterBookList().size());
  return 0;
}

const GameClientTable::Book::Param* BookRow(eBookGroup group, int id) {
  return Tables::Client().FindBook(
      [group, id](const GameClientTable::Book::Param& row) { return row.Group == +group && row.ItemID == id; });
}

void MarkBookSeen(eBookGroup group, int id, OnBookSeen callback) {
  const auto record = BookRecord(group, id);
  // A set NEW_CHK means that the entry was confirmed before; then, as without a record, no request
  // goes out and the callback isn't called.
  if (record && !record->IsOnFlag(eBookStateFlag::NEW_CHK))
    GameInfo::Instance().Send_ReqBookNewConfirm(+group, id, std::move(callback));
}

void OpenBookEntry(eBookGroup group, int id, OnBookSeen callback) {
  const char* page = group == eBookGroup::Weapon      ? "BookWeaponInfoPopup"
                     : group == eBookGroup::Supporter ? "BookCardInfoPopup"
                                                      : "BookMonsterInfoPopup";
  if (!BookRecord(group, id)) return;
  // The id has to be in UIValue before the screen opens, since the page reads it there through
  // ShownID.
  UIValue::Instance().SetValue(UIValue::EParamType::BookItemID, id);
  OpenScreen(page);
  MarkBookSeen(group, id, std::move(callback));
}

bool BookOpensEarly() {
  return Tables::Config().TestMode || AppMgr::Instance().Review;
}
