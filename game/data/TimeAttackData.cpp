/*
 * Keeps time-attack records and rankings, filled from packets or from stored keys. A ranking is
 * stored under the number it is given, its users under numbers made from the stage id and their
 * place in the list, and a user's character, weapon and cards under numbers derived from those.
 * Table rows aren't stored but found again by id, so the tables must be set before anything is
 * loaded.
 */
#include "game/data/TimeAttackData.h"

#include "engine/services/Preferences.h"
#include "game/data/KnownRecord.h"
#include "game/data/StoredKeys.h"
#include "game/data/TeamData.h"
#include "game/rules/GameSupport.h"

TimeAttackClearData::TimeAttackClearData(int tableid)
    : TableID(tableid), TableData(Tables::Game().FindStage(tableid)) {}

void TimeAttackClearData::SetPktData(const PktInfoTimeAtkStageRec::Piece& pkt) {
  HighestScoreRemainTime = GameSupport::GetLocalTimeByServerTime(pkt.delTime_);
  CharCUID = pkt.charUID_;
  TableID = pkt.stageTID_;
  HighestScore = pkt.timeRecord_Ms_;
  TableData = Tables::Game().FindStage(TableID);
}

void TimeAttackClearData::Stored(StoredKeys& key) {
  key("TableID_", TableID);
  key("HighestScore_", HighestScore);
  key("CharCUID_", CharCUID);
  key("HighestScoreRemainTime_", HighestScoreRemainTime);
  // Comes last, since TableID has to be read before its row can be found.
  if (key.loading) TableData = Tables::Game().FindStage(TableID);
}

SAVE_AND_LOAD(TimeAttackClearData)

static void SetCharacter(CharData& character, const PktInfoTimeAtkRankStage::Piece& pkt) {
  character.TableID = pkt.charID_;
  character.EquipCostumeID = pkt.costumeID_;
  character.Level = pkt.charLv_;
  character.Grade = pkt.charGrade_;
  character.TableData = Tables::Game().FindCharacter(character.TableID);
}

void TimeAttackRankUserData::SetPktData(const PktInfoTimeAtkRankStage::Piece& pkt, int rank) {
  Rank = rank;
  UUID = pkt.uuid_;
  UserNickName = pkt.nickName_;
  UserRank = pkt.userLv_;
  UserMark = pkt.markID_;
  HighestScore = pkt.timeRecord_Ms_;
  bDetail = false;
  // A new character drops whatever build an earlier detail packet gave the old one.
  CharData = std::make_shared<::CharData>();
  SetCharacter(*CharData, pkt);
}

void TimeAttackRankUserData::SetPktData(const PktInfoTimeAtkRankerDetailAck& pkt) {
  bDetail = true;
  if (!CharData) CharData = std::make_shared<::CharData>();
  SetCharacter(*CharData, pkt.simpleInfo_);
  const PktInfoConPosCharDetail& build = pkt.charInfo_;
  CharData->CostumeStateFlag = build.skinStateFlag_;
  CharData->CostumeColor = build.costumeClr_;
  // The character may be one that already has skills. SetSkills appends, so without this a second
  // detail packet would double them.
  CharData->PassvieList.clear();
  ForeignBuild::SetSkills(*CharData, build.sklIDs_);
  ForeignBuild::SetWeapon(WeaponData, MainGemList, build.wpns_[0]);
  SubWeaponData = nullptr;
  ForeignBuild::SetWeapon(SubWeaponData, SubGemList, build.wpns_[1]);
  ForeignBuild::SetCards(*CharData, CardList, build.cards_);
}

// A user's cards have numbers of their own, below all that the account's cards and other users' take.
static int CardNumber(int number, int slot) {
  // Three numbers for each user, without overlap: user 1203 takes -3610 to -3612, and user 1204
  // starts at -3613.
  return -(number * 3 + slot + 1);
}

void TimeAttackRankUserData::Stored(StoredKeys& key, int index) {
  // The key TableID_ holds the rank here, not a stage. UUID, bDetail, the gems and the second
  // weapon aren't stored, so a newly loaded user starts without them.
  key.Item("TableID_", index, Rank);
  key.Item("HighestScore_", index, HighestScore);
  key.Item("UserNickName_", index, UserNickName);
  key.Item("UserMark_", index, UserMark);
  key.Item("UserRank_", index, UserRank);
}

void TimeAttackRankUserData::SaveData(int base, int index) {
  StoredKeys key(false, "TimeAttackRankUserData_", base);
  Stored(key, index);
  int hasCharacter = CharData != nullptr, hasWeapon = WeaponData != nullptr;
  // A fourth card would take the number of the next user's first: slot 3 of user 1203 comes to
  // -3613.
  int cards = static_cast<int>(std::min<std::size_t>(CardList.size(), 3));
  key.Item("CharData_Is_", index, hasCharacter);
  key.Item("WeaponData_Is_", index, hasWeapon);
  key.Item("CardData_Count_", index, cards);
  int number = base + index;
  if (CharData) CharData->SaveData(number);
  if (WeaponData) WeaponData->SaveData(number);
  for (int slot = 0; slot < cards; ++slot) {
    // An empty slot is saved as a blank card, so that no older card under this number comes back;
    // LoadData makes it null again.
    const std::shared_ptr<CardData>& card = CardList[slot];
    (card ? *card : CardData()).SaveData(CardNumber(number, slot));
  }
}

void TimeAttackRankUserData::LoadData(int base, int index) {
  StoredKeys key(true, "TimeAttackRankUserData_", base);
  Stored(key, index);
  int hasCharacter, hasWeapon, cards;
  key.Item("CharData_Is_", index, hasCharacter);
  key.Item("WeaponData_Is_", index, hasWeapon);
  key.Item("CardData_Count_", index, cards);
  int number = base + index;
  CharData = hasCharacter == 1 ? std::make_shared<::CharData>() : nullptr;
  if (CharData) CharData->LoadData(number);
  WeaponData = hasWeapon == 1 ? std::make_shared<::WeaponData>() : nullptr;
  if (WeaponData) WeaponData->LoadData(number);
  // A stored weapon can fail IsKnown with the tables now in use. Cards that fail it below leave
  // null, so the ones after them keep their slots.
  if (WeaponData && !IsKnown(*WeaponData)) WeaponData = nullptr;
  CardList.clear();
  for (int slot = 0; slot < std::min(cards, 3); ++slot) {
    auto card = std::make_shared<CardData>();
    card->LoadData(CardNumber(number, slot));
    CardList.push_back(card->TableID == 0 || !IsKnown(*card) ? nullptr : std::move(card));
  }
}

TimeAttackRankData::TimeAttackRankData(int tableid) : TableID(tableid), TableData(Tables::Game().FindStage(tableid)) {}

void TimeAttackRankData::SetPktData(const PktInfoTimeAtkRankingHeader::Piece& pkt) {
  TableID = pkt.stageID_;
  UpdateTM = pkt.updateTM_;
  TableData = Tables::Game().FindStage(TableID);
}

void TimeAttackRankData::SaveData(int num) {
  StoredKeys key(false, "TimeAttackRankData_", num);
  key("TableID_", TableID);
  int count = static_cast<int>(RankUserList.size());
  key("RankUserList_Count", count);
  // Users go under the stage id, not num: stage 12 gives base 1200. The numbers of two stages stay
  // apart as long as a list has at most 100 users.
  for (int i = 0; i < count; ++i) RankUserList[i]->SaveData(TableID * 100, i);
}

void TimeAttackRankData::LoadData(int num) {
  StoredKeys key(true, "TimeAttackRankData_", num);
  // Read first, because both the row and the base of the users' numbers depend on it. UpdateTM
  // isn't stored, so it stays as it was.
  key("TableID_", TableID);
  TableData = Tables::Game().FindStage(TableID);
  int count;
  key("RankUserList_Count", count);
  RankUserList.clear();
  for (int i = 0; i < StoredKeys::SaneCount(count); ++i)
    RankUserList.emplace_back(std::make_shared<TimeAttackRankUserData>())->LoadData(TableID * 100, i);
}
