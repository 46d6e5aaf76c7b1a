#pragma once
#include <functional>
#include <memory>

#include "game/data/GameClientTable.h"
#include "game/data/SharedEnums.h"

struct BookData;
struct PktMsgType;

// The collection book lists weapons, supporters and monsters. The account has a record of each that was owned or met.

std::shared_ptr<BookData> BookRecord(eBookGroup group, int id);  // none: not registered yet
int BookRecords(eBookGroup group);                               // how many there are
const GameClientTable::Book::Param* BookRow(eBookGroup group, int id);

using OnBookSeen = std::function<void(int result, const PktMsgType* reply)>;
void MarkBookSeen(eBookGroup group, int id, OnBookSeen callback = {});   // once, for a registered entry
void OpenBookEntry(eBookGroup group, int id, OnBookSeen callback = {});  // its page; nothing without a record

bool BookOpensEarly();  // test builds and those that a store reviews show what players have to earn
