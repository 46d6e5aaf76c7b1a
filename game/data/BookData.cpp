/*
 * Keeps the entries of the card, weapon and monster books, each a table row id with a word of
 * state bits. SetPktData fills an entry from a server record, while Stored names the keys for both
 * saving and loading. Changing a flag only touches memory.
 */
#include "game/data/BookData.h"

#include "game/data/CompareGradeLevel.h"
#include "game/data/StoredKeys.h"
#include "game/rules/GameSupport.h"

// The bit helper works on an unsigned local copy, so the result has to be written back or the
// entry would keep its old state.
static void SetFlag(BookData& book, eBookStateFlag flag, bool on) {
  auto flags = static_cast<std::uint32_t>(book.StateFlag);
  GameSupport::_DoOnOffBitIdx(flags, +flag, on);
  book.StateFlag = static_cast<int>(flags);
}

void BookData::DoOnFlag(eBookStateFlag flag) {
  SetFlag(*this, flag, true);
}
void BookData::DoOffFlag(eBookStateFlag flag) {
  SetFlag(*this, flag, false);
}
bool BookData::IsOnFlag(eBookStateFlag flag) const {
  return GameSupport::_IsOnBitIdx(static_cast<std::uint32_t>(StateFlag), +flag);
}

void BookData::Stored(StoredKeys& key) {
  key("TableID_", TableID);
  key("StateFlag_", StateFlag);
}

int BookData::CompareFuncTableID(const BookData& a, const BookData& b) {
  return Compare(a.TableID, b.TableID);
}

void CardBookData::SetPktData(const PktInfoCardBook::Piece& pkt) {
  TableID = pkt.tableID_;
  FavorExp = pkt.favorExp_;
  FavorLevel = pkt.favorLv_;
  StateFlag = pkt.stateFlag_;
}

void CardBookData::Stored(StoredKeys& key) {
  // Stored is not virtual, so the base keys are handled only because of this call.
  BookData::Stored(key);
  key("FavorLevel_", FavorLevel);
  key("FavorExp_", FavorExp);
}

void WeaponBookData::SetPktData(const PktInfoWeaponBook::Piece& pkt) {
  TableID = pkt.tableID_;
  StateFlag = pkt.stateFlag_;
}

void MonsterBookData::SetPktData(const PktInfoMonsterBook::Piece& pkt) {
  TableID = pkt.tableID_;
  StateFlag = pkt.stateFlag_;
}

SAVE_AND_LOAD(CardBookData)
SAVE_AND_LOAD(WeaponBookData)
SAVE_AND_LOAD(MonsterBookData)
