/*
 * Describes book entries as plain data, with a common base for the row id and state bits and one
 * type for each book.
 */
#pragma once
#include "game/data/AccountEnums.h"
#include "game/net/records/BookRecords.h"

class StoredKeys;

// Entries of the collection books: things that were owned or met once.
struct BookData {
  int TableID{};
  int StateFlag{};  // a bit for each eBookStateFlag

  BookData() = default;
  BookData(int tableid, int state) : TableID(tableid), StateFlag(state) {}

  void DoOnFlag(eBookStateFlag flag);
  void DoOffFlag(eBookStateFlag flag);
  bool IsOnFlag(eBookStateFlag flag) const;
  // Not virtual: a type that adds fields hides it and has to call it itself, as CardBookData does.
  void Stored(StoredKeys& key);

  static int CompareFuncTableID(const BookData& a, const BookData& b);
};

struct CardBookData : BookData {
  int FavorLevel{};
  int FavorExp{};

  using BookData::BookData;
  void SetPktData(const PktInfoCardBook::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};

// Adds no fields, so the inherited Stored covers its whole state.
struct WeaponBookData : BookData {
  using BookData::BookData;
  void SetPktData(const PktInfoWeaponBook::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
};

struct MonsterBookData : BookData {
  using BookData::BookData;
  void SetPktData(const PktInfoMonsterBook::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
};
